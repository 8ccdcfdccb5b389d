// A kind of donation: what it costs, what it brings the clan and the player, and how often it is made at
// once.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanDonationInfo;
class CountChooser;

class LobbyClanWithClanShowTypeDonationObj : public Component {
  public:
    using Action = std::function<void(int32_t donationClassId, int32_t count, bool isFree)>;
    // The chosen count stays, unless it begins anew.
    void Set(const ClanDonationInfo& info, bool resetCount, Action donate);

    void OnReady() override;

  private:
    void ShowCount();
    void ShowReward(Label& label, GoodType type, int32_t typeValue, int32_t times) const;
    void ClickDonateBtn();

    const ClanDonationInfo* _info = nullptr;
    Action _donate;
    int32_t _maxCount = 0;            // that are left today
    int32_t _maxCountByProperty = 0;  // that the player can pay
    bool _isFree = false;

    Child<Sprite> NAMED(priceSprite);
    Child<Label> NAMED(pricePropertyTypeLabel);
    Child<Label> NAMED(priceLabel);
    Child<Label> NAMED(rewardClanGoldLabel);
    Child<Label> NAMED(rewardClanExpLabel);
    Child<Label> NAMED(rewardClanCoinLabel);
    Child<CountChooser> NAMED(countChooser);
    Click NAMED(donateButton, &LobbyClanWithClanShowTypeDonationObj::ClickDonateBtn);
    Child<Label> NAMED(donateBtnLabel, Inside(donateButton));
};

}  // namespace vyr
