// Players whom the computer has made: they fill the rankings, and can be challenged. Number 1 is the best.
#pragma once
#include "server/account/PlayerAccount.h"

namespace vyr {

class Rivals {
  public:
    static constexpr uint32_t Count = 120;

    std::shared_ptr<PlayerAccount> Get(uint32_t number, DateTime now);  // none: there is no such one
    static uint32_t NumberAt(int32_t level);                            // who is about as far
    static std::string NameOf(uint32_t number);
    // Everybody wins more from day to day, the better ones faster.
    static int32_t GetPoints(uint32_t number, RankContentType content, DateTime now);

  private:
    Dict<uint32_t, std::shared_ptr<PlayerAccount>> _accounts;  // of those who were asked for
};

}  // namespace vyr
