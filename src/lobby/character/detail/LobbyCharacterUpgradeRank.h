// Raises the rank of a player or coach: how many of their pieces there are, and the show of the new star.
#pragma once
#include "core/common/Collections.h"
#include "lobby/character/detail/Grower.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;

class LobbyCharacterUpgradeRank : public LobbyCharacterUpgrade {
  public:
    CharacterUpgradeType UpgradeType() const override { return CharacterUpgradeType::Rank; }
    void InitDetail() override;
    void ShowDetail() override { RefreshDetail(); }
    void ShowTimeLineEndEffectDetail() override;

  private:
    void RefreshDetail();
    void RefreshWhenIdle();
    void ShowStars(int count);
    void ClickRankUpBtn();
    void ClickGainBtn();
    void PlayRankUpEffect();
    Routine CoPlayRankUpEffect(int oldRank);
    void ReviewCheck();

    Grower _who;  // as they were drawn last
    Ref<CommonItemIcon> _iconObj;
    Ref<CommonEffect> _gaugeEffect, _buttonEffect, _rankUpEffect, _rankUpBackEffect;
    Dict<int, Ref<CommonEffect>> _rankUpStarEffectList{Present};  // by the old rank
    RoutineHandle _show;

    Children<Sprite> NAMED(rankSprites, 6);
    Child<ProgressBar> NAMED(rankGauge);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
    Click NAMED(gainButton, &LobbyCharacterUpgradeRank::ClickGainBtn);
    Click NAMED(rankUpButton, &LobbyCharacterUpgradeRank::ClickRankUpBtn);
};

}  // namespace vyr
