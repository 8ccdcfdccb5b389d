/*
 * Joins a battle without a match to the hud and screen managers it is linked with. InitDetail
 * prepares both, and the two overrides after it pass skill sprites and skill names on to them.
 */
#include "tools/effects/SkillDirectionEditorBattle.h"

#include "match/court/camera/BattleCamera.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleScreenManager.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::SkillDirectionEditorBattle)

namespace vyr {

void SkillDirectionEditorBattle::InitDetail() {
    UseShow = UseVoice = true;
    hudManager->Init(nullptr, *uiCamera, *battleCamera->mainCamera);
    // The callback captures this, so the battle must still exist whenever the screen manager asks
    // for the time scale.
    screenManager->Init([this] { return GetSpeedModeTimeScale(); });
}

Routine SkillDirectionEditorBattle::PlaySkillSprites(const SkillSpriteInfo* spriteInfo, float hitTime,
                                                     bool endFlash,
                                                     const std::vector<ShowDataSound>* sounds) {
    return screenManager->PlaySkillSprites(spriteInfo, hitTime, endFlash, sounds);
}

void SkillDirectionEditorBattle::BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                                        const ShowDataHudNameText& data) {
    hudManager->ShowSkillNameText(targetUnit, skillInfo, data);
}

}  // namespace vyr
