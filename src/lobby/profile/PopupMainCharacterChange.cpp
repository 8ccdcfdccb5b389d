/*
 * Lets the player choose another leader and sends the order for it. Taps come from the list into
 * ClickUnit, and _selectUnitInfo carries the choice to the picture, the name and finally the
 * order. Reporting the change and closing are left to ResultPlayerSetLeaderUnit, which is handed
 * to Ask together with the order.
 */
#include "lobby/profile/PopupMainCharacterChange.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/profile/LeaderUnitList.h"
#include "net/packets/PlayerPackets.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/Portraits.h"
#include "ui/figure/TeamColors.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupMainCharacterChange)

namespace vyr {

void PopupMainCharacterChange::InitDetail() {
    leaders->Init(Bound(this, &PopupMainCharacterChange::ClickUnit), true);
}

void PopupMainCharacterChange::ShowDetail() {
    // Set before the refresh below, which dereferences it without a test.
    _selectUnitInfo = &LeaderUnitList::Leader();
    leaders->Show(_selectUnitInfo);
    RefreshMainCharacterTexture();
}

// The choice stays when another one can't be taken; only its frame goes.
void PopupMainCharacterChange::ClickUnit(const UnitInfo* unit) {
    leaders->Select(unit);
    if (!unit) return;
    _selectUnitInfo = unit;
    RefreshMainCharacterTexture();
}

void PopupMainCharacterChange::RefreshMainCharacterTexture() {
    mainCharacterTypeBg->SetName(GradeGround::Behind(_selectUnitInfo->Type));
    mainCharacterTexture->SetTexture(
        Portraits::WholeUnit(*_selectUnitInfo, TeamColors::MyShirt(_selectUnitInfo->ClassId)));
    selectCharacterName->SetText(
        LanguageManager::GetTypeText(LanguageType::UnitName, _selectUnitInfo->ClassId));
}

void PopupMainCharacterChange::ClickChangeBtn() {
    // Choosing the present leader sends nothing and leaves the popup open for another choice.
    if (MyPlayer()->LeaderUnitClassId == _selectUnitInfo->ClassId)
        return FrontUiManager::ShowToast(LanguageKey::DuplecateMainUnitChange);
    RequestPlayerSetLeaderUnit order;
    order.LeaderUnitClassId = _selectUnitInfo->ClassId;
    Ask(this, order, &PopupMainCharacterChange::ResultPlayerSetLeaderUnit);
}

void PopupMainCharacterChange::ResultPlayerSetLeaderUnit() {
    // The callback is optional and gets the ImgId, whereas the order carries the ClassId.
    if (_values.changed) _values.changed(_selectUnitInfo->ImgId);
    Close();
}

}  // namespace vyr
