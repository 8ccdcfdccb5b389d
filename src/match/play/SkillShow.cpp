// What the match scene shows of skills, substitutions, fans and tutorials, and what it hands on to its
// cameras and boards.
#include "app/SoundManager.h"
#include "match/court/BattleCamera.h"
#include "match/court/BattleRotateCamera.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleFocusUnitContainer.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleManager.h"

namespace vyr {

// ---- Skills ----

Routine BattleManager::NoticeActionUseSpecialDetail(VyrBattleActionResultUseSpecial) { return {}; }
Routine BattleManager::NoticeActionStartSpecialAttackDetail(VyrBattleActionResultStartSpecialAttack data) {
    _specialAttackSkillClassId = data.AttackSkillClassId;
    _specialAttackSkillUnitId = data.NextAttackUnitId;
    return {};
}
void BattleManager::ResetSpecialAttack() { _specialAttackSkillClassId = 0, _specialAttackSkillUnitId = 0; }
Routine BattleManager::NoticeActionFindTargetDetail(VyrBattleActionResultFindTarget) { return {}; }
Routine BattleManager::NoticeActionWarningDetail(VyrBattleActionResultWarning) { return {}; }
Routine BattleManager::NoticeActionOnlinePlayerDetail(VyrBattleActionResultOnlinePlayer) { return {}; }
void BattleManager::FinishSelect(const VyrBattleActionResultFinishSelect&) {}
void BattleManager::AddBuff(const VyrBattleActionResultAddBuff& data) { hudManager->ShowBuff(data); }
void BattleManager::UnitHealthUpdateDetail() { skillContainer->focusUnitContainer->RefreshHealth(); }

// ---- Substitutions ----

Routine BattleManager::NoticeActionReserveChange(VyrBattleActionResultReserveChange) { return {}; }
Routine BattleManager::NoticeActionChangeUnitDetail(VyrBattleActionResultChangeUnit) { return {}; }
void BattleManager::ShowUnitChangeBoard() {}

// ---- Fans ----

void BattleManager::RefreshFeverAlarm() {}
Routine BattleManager::NoticeActionFeverModeDetail(VyrBattleActionResultFeverMode) { return {}; }
Routine BattleManager::NoticeActionUnitFanDetail(const VyrBattleActionResultUnitFan*) { return {}; }
void BattleManager::BattleBallHitDetail(BattleUnit&, const SkillInfo&) {}
void BattleManager::ShowAddFanCoin(const BattleAddFanCoinData&) {}

// ---- Interface ----

void BattleManager::HideHuds() { hudManager->Hide(); }
void BattleManager::HideUi() {}
void BattleManager::ShowUi() {}

// ---- Tutorials ----

void BattleManager::SetTutorialData(const TutorialInfo::TutoBattleDetail&) {}
Routine BattleManager::RefreshTutorial(const TutorialInfo::TutoBattleDetail*) { return {}; }
void BattleManager::ReleaseTutoPause(TutorialInfo::BattleActionType) {}

// ---- Handed on ----

void BattleManager::PlayServeNetFailSound() {
    SoundManager::PlaySfxSound(ExceptionSfxType::RefereeWhistle02);
}
void BattleManager::PlaySkillCardShow(const SkillCardArg& left, const SkillCardArg& right, uint8_t winCard) {
    skillCardShow->PlayShow(left, right, winCard);
}
void BattleManager::BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                           const ShowDataHudNameText& data) {
    hudManager->ShowSkillNameText(targetUnit, skillInfo, data);
}
void BattleManager::RotateCameraPlay(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) {
    rotateCamera->Play(targetUnit, data);
}
void BattleManager::BattleCameraZoom(float scale, float time) { battleCamera->PlayZoom(scale, time); }
void BattleManager::BattleCameraZoomReset() { battleCamera->ResetZoom(); }
void BattleManager::BattleCameraFollow(Object* target, bool isIgnoreTimeScale) {
    battleCamera->Follow(target, isIgnoreTimeScale);
}
void BattleManager::BattleCameraFollowStop() { battleCamera->StopFollow(); }
void BattleManager::BattleCameraShake(float amount, float duration) {
    battleCamera->PlayShake(amount, duration, 60);
}
void BattleManager::BattleCameraShow(const ShowDataBattleCamera& data, float speedModeTimeScale) {
    battleCamera->PlayShowBattleCamera(data, speedModeTimeScale);
}
void BattleManager::BattleCameraResetDefaultLayer() { battleCamera->ResetDefaultLayer(); }
bool BattleManager::IsBattleCameraPlayingSkillDirection() const {
    return battleCamera->IsPlayingSkillDirection();
}
glm::vec3 BattleManager::GetBattleCameraForward() const { return battleCamera->GetObject()->Forward(); }

}  // namespace vyr
