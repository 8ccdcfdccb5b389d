// Raises a level with experience drinks, of a player or a coach: by hand, or by a plan for so many levels.
//
// While a drink is held the gauge and the stats show what will be. When it is let go the server is asked, and
// when both its answer and the gauge have arrived, they show as they are.
#pragma once
#include <optional>

#include "client/rules/PotionPlans.h"
#include "data/enums/ResultCode.h"
#include "engine/Tween.h"
#include "lobby/character/detail/Grower.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {

class CommonEffect;
class ExpTableInfo;
class LobbyCharacterUpgradeLevelObj;
struct Gains;

class LobbyCharacterUpgradeLevel : public LobbyCharacterUpgrade {
  public:
    CLASS_ENUM(AutoLevelUpType, int32_t, Able, LackPotion, NeedPlayerLevelUp, MaxLevel)

    CharacterUpgradeType UpgradeType() const override { return CharacterUpgradeType::Level; }
    void InitDetail() override;
    void ShowDetail() override;
    void ShowTimeLineEndEffectDetail() override;
    void HideDetail() override;

  private:
    void RefreshDetail();
    void RefreshWhenIdle();
    void ResetPotions();
    bool IsPotionHeld() const;
    const ExpTableInfo& ExpTable() const;
    int32_t CapLevel() const;  // the team's level, as it is now

    // ---- the gauge ----
    void SetExp(int32_t exp);
    void TweenExp(int32_t exp);
    void ShowLevelUp(int32_t exp);
    void PlayLevelUpEffect();

    // ---- by hand ----
    void ShowUse(int32_t classId, int32_t count);
    Routine CoShowUse(int32_t exp);
    void UseExpPotion(int32_t classId, int32_t count);
    void EndUse();

    // ---- by a plan ----
    void ClickAutoLevelUpBtn();
    void AutoLevelUp(PotionPlans::PotionCounts plan);
    void AutoLevelUpStepCheck();
    Routine CoShowAutoResult(Grower before);
    void Refused(ResultCode code);

    void ClickLevelResetBtn();
    void RequestLevelReset();
    void ResultLevelReset(const Gains& gains);

    struct Use {  // by one of them, whoever shows meanwhile
        Grower Before;
        PotionPlans::PotionCounts Plan{};
        int Index = 0;
    };
    std::optional<Use> _auto;
    RoutineHandle _coShowAutoResult;
    Grower _beforeUse;  // by hand, until its result shows
    int _waiting = 0;   // for so many answers
    int _flying = 0;    // drinks on their way to the gauge
    int _showing = 0;   // changes with whom it shows: what was on its way to another one is dropped

    AutoLevelUpType _autoLevelUpType{};
    int32_t _shownExp = 0, _showLevel = 0;
    Tween _expTween;
    Ref<CommonEffect> _autoEffect, _autoGlow, _autoClick, _levelUpEffect;

    Child<ProgressBar> NAMED(expGauge);
    Child<Label> NAMED(levelProgressLabel);
    Child<Label> NAMED(stepLabel);
    Child<Label> NAMED(capLabel);
    Children<LobbyCharacterUpgradeLevelObj> NAMED(potionObjs, 4);
    Click NAMED(levelResetButton, &LobbyCharacterUpgradeLevel::ClickLevelResetBtn);
    Click NAMED(autoLevelUpButton, &LobbyCharacterUpgradeLevel::ClickAutoLevelUpBtn);
};

}  // namespace vyr
