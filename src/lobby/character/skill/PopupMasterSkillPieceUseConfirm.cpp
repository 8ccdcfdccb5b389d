/*
 * Shows how many master pieces of which rarity would be used, and reports a yes only once it has
 * closed. The use button just sets a mark and closes; AfterCloseDetail then runs the callback if
 * the mark is set. Cancelling closes without the mark, so nothing is run.
 */
#include "lobby/character/skill/PopupMasterSkillPieceUseConfirm.h"

#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupMasterSkillPieceUseConfirm)

namespace vyr {

void PopupMasterSkillPieceUseConfirm::InitDetail() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.7f, nullptr, false);
    _icon->SetTouchable(false);
}

void PopupMasterSkillPieceUseConfirm::SetDetail(const Values& values) {
    _values = values;
    _isConfirmed = false;
    _icon->Set(GoodType::MasterSkillPiece, _values.rarity, 0, _values.count);
    textLabel->SetText(LanguageManager::GetText(LanguageKey::UseMasterSkillPieceConfirm, _values.count,
                                                GameTexts::GetMasterSkillPieceName(_values.rarity)));
}

void PopupMasterSkillPieceUseConfirm::ClickUseBtn() {
    _isConfirmed = true;
    Close();
}

void PopupMasterSkillPieceUseConfirm::AfterCloseDetail() {
    // The exchange clears the mark before the callback runs, so one yes counts once even if the
    // callback opens this popup again.
    if (std::exchange(_isConfirmed, false) && _values.use) _values.use();
}

}  // namespace vyr
