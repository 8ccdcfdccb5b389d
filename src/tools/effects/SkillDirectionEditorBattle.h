// A court without a match, on which units show their skills. Nobody serves, and nobody hears of orders.
#pragma once
#include "match/play/BattleBase.h"

namespace vyr {

class BattleCamera;
class BattleHudManager;
class BattleScreenManager;
class InterfaceCamera;

class SkillDirectionEditorBattle : public BattleBase {
  public:
    // SkillDirectionEditorManager holds the interface camera, the hud and the screen manager as
    // its own children, so the battle merely links to them. The battle camera is the battle's own
    // child.
    Link<InterfaceCamera> NAMED(uiCamera);
    Child<BattleCamera> NAMED(battleCamera);
    Link<BattleHudManager> NAMED(hudManager);
    Link<BattleScreenManager> NAMED(screenManager);

    void SetLocalPlayDetail(VyrBattlePlay& battlePlay) override {}
    bool IsShowLog() const override { return false; }
    bool IsAuto() const override { return true; }
    void InitDetail() override;
    void InitForObjects() override {}
    // An empty routine, as this court has no loading screen to play.
    Routine CoPlayLoading() override { return {}; }
    // The order is dropped: no rules run behind this court that could answer it.
    void SendOrder(const IVyrBattleOrder& order) override {}
    Routine PlaySkillSprites(const SkillSpriteInfo* spriteInfo, float hitTime, bool endFlash,
                             const std::vector<ShowDataSound>* sounds) override;
    void BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                const ShowDataHudNameText& data) override;
};

}  // namespace vyr
