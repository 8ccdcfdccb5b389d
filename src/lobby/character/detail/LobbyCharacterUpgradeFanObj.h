// A stat that fan coins raise: how high it is, what the fans have added, and what the next step costs.
#pragma once
#include <functional>

#include "data/records/RecordNames.h"
#include "data/tables/FanCoinStatInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyCharacterUpgradeFanObj : public Component {
  public:
    // Must come before a click can lead to an order, since calling an empty std::function throws.
    void Init(std::function<void(uint8_t statId)> clickLevelUpAction);
    void Set(const UnitInstance& unit, const FanCoinStatInfo::StatUp& stat);

  private:
    void ShowStat(const UnitInstance& unit, StatType type);
    void ShowNextStep(const UnitInstance& unit, int32_t level, int32_t highest);
    void ClickLevelUpBtn();

    std::function<void(uint8_t)> _clickLevelUpAction;
    // Set keeps it for the click, which happens long after the StatUp was passed in.
    uint8_t _statId = 0;
    // Written together by ShowNextStep and read by the click. They start as false, so a click
    // before the first Set does nothing.
    bool _isCanLevelUp = false, _isLackingCoins = false;

    Beside<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(statTypeSprite);
    Child<Label> NAMED(statTypeLabel);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(currentStatLabel);
    Child<Label> NAMED(currentStatPlusLabel);
    Child<ProgressBar> NAMED(currentStatProgress);
    // Holds the price and is switched off as a whole at the highest level, where there is no next
    // step to pay for.
    Child<Object> NAMED(priceObj);
    Child<Label> NAMED(needLevelUpFanCoinLabel, Inside(priceObj));
    Click NAMED(levelUpButton, &LobbyCharacterUpgradeFanObj::ClickLevelUpBtn);
    Child<Label> NAMED(levelUpBtnLabel, Inside(levelUpButton));
};

}  // namespace vyr
