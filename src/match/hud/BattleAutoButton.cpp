/*
 * Switches automatic play on and off, or tells why it cannot be. SetAuto and SetLock change the
 * state and the look; a press while unlocked is what also saves the choice.
 */
#include "match/hud/BattleAutoButton.h"

#include "app/GameManager.h"
#include "client/rules/StageOrder.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::BattleAutoButton)

namespace vyr {

void BattleAutoButton::SetAuto(bool isAuto) {
    _isAuto = isAuto;
    bgImg->SetName(isAuto ? "Button_Auto_Active" : "Button_Auto");
}

void BattleAutoButton::SetLock(LockType lockType) {
    _lockType = lockType;
    bgImg->SetAlpha(IsLock() ? 0.5f : 1);
    lockSprite->SetActive(IsLock());
    // This turns automatic play off without touching the saved setting. Unlocking does not turn it
    // on again, so that takes a call of SetAuto.
    if (IsLock()) SetAuto(false);
}

void BattleAutoButton::PressSelf() {
    switch (_lockType) {
        case LockType::Unlock:
            // Flipped before it is saved, so the new state is what gets stored.
            SetAuto(!_isAuto);
            return GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, _isAuto);
        case LockType::NotOpen: {
            // The toast names the stage that opens the button, taken from the constants.
            int32_t stage = ClientConstantInfo::Battle.EnableAutoStageClassId;
            return FrontUiManager::ShowToast(
                FormatText(LanguageManager::GetText(LanguageKey::LockContentStage),
                           StageOrder::GetStageTextByStageClassId(stage)));
        }
        case LockType::UnableStage:
            return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::BattleBtnLock));
    }
}

}  // namespace vyr
