// What a player wears: six pieces of gear of the present tier. When all are on, they can be given for the
// next tier.
#pragma once
#include <memory>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonEffect;
class LobbyCharacterEquipmentIcon;
class TierStars;

class LobbyCharacterUpgradeEquipment : public LobbyCharacterUpgrade {
  public:
    CharacterUpgradeType UpgradeType() const override { return CharacterUpgradeType::Equipment; }
    void InitDetail() override;
    void ShowDetail() override { RefreshDetail(); }
    void ShowTimeLineEndEffectDetail() override;

  private:
    // The order counts: RefreshDetail takes every step from TierUp on to mean that all gear is
    // worn. A new step has to go on the right side of it.
    CLASS_ENUM(NextStep, int32_t, GetGear, Equip, TierUp, NeedRank, MaxTier)
    using UnitRecord = std::shared_ptr<const UnitInstance>;

    static NextStep NextOf(const UnitInstance& unit);
    // Asks the screen's manager each time, so two calls around a request can give different
    // records.
    UnitRecord Unit() const;
    void RefreshWhenIdle();
    void RefreshDetail();
    void ShowGlow();
    std::string TierUpText(const UnitInstance& unit) const;

    void ClickUnitEquipmentIcon(EquipType equipType);
    void ClickAutoEquipBtn();
    void EquipRefresh(UnitRecord before);

    void ClickTierUpBtn();
    void AskForTierUp();
    Routine CoRefreshTierUpUnit(UnitRecord before);

    // What the last RefreshDetail found; clicks and effects rely on it and don't work it out
    // again.
    NextStep _next{};
    // Empty until first needed, then kept and played again.
    Ref<CommonEffect> _autoEffect, _autoGlow, _tierUpEffect, _tierUpBackEffect, _tierUpFrontEffect;

    Child<TierStars> NAMED(tierStars);
    // InitDetail takes a type from AllEquipTypes for each of these, so there can't be more icons
    // than types.
    Children<LobbyCharacterEquipmentIcon> NAMED(equipmentIcons, 6);
    Click NAMED(autoEquipButton, &LobbyCharacterUpgradeEquipment::ClickAutoEquipBtn);
    Click NAMED(tierUpButton, &LobbyCharacterUpgradeEquipment::ClickTierUpBtn);
    Child<Label> NAMED(tierUpLabel, Inside(tierUpButton));
};

}  // namespace vyr
