// The goods that the server has drawn for the player's store today. They are fetched in DayFetches.cpp.
#pragma once
#include "client/Waiting.h"
#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ClientStoreRandomGoodsInstance {
  public:
    Dict<int32_t, std::shared_ptr<StoreRandomGoodsInstance>> RandomGoodList{Present};  // by store row
    DateTime CheckDate;                                                                // the day they are for

    void RefreshCheck(std::function<void(bool)> end);  // fetches them anew on another day

    // Others for this tab today, for so many rubies. The old ones stay until the new ones come.
    static void ForceChange(StoreTabType tab, int32_t price);

  private:
    Waiting<bool> _fetch;
};

}  // namespace vyr
