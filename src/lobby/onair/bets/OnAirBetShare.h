// How many of all cheers go to one school, and what its supporters get.
//
//   Children<OnAirBetShare> NAMED(shares, 2);
//   OnAirBetShare::Show(shares, {answer.BettingCnt_1, answer.BettingCnt_2}, std::nullopt);
#pragma once
#include <array>
#include <optional>

#include "engine/Component.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class OnAirBetShare : public Component {
  public:
    // The winner is 0 or 1; none: nobody has won yet.
    static void Show(const Children<OnAirBetShare>& shares, std::array<int32_t, 2> bets,
                     std::optional<int> winner);

    Child<Widget> NAMED(groundSprite);
    Child<Label> NAMED(rateLabel);
    Child<Object> NAMED(prizeObj);
    Child<Label> NAMED(prizeLabel, Inside(prizeObj));

  private:
    void Set(float rate, bool isLess, std::optional<bool> isWon);
};

}  // namespace vyr
