/*
 * Shows an owned piece with its stored and total counts, and offers placing and selling. Set fills
 * the card from an inventory entry, while IsSellable asks the player's current inventory, both for
 * the button's look and again at the click.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectInventoryObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupMyRoomObjectInventoryObj)

namespace vyr {

void PopupMyRoomObjectInventoryObj::Init(Action sell, Action install) {
    _sell = std::move(sell);
    _install = std::move(install);
}

void PopupMyRoomObjectInventoryObj::Set(const PopupMyRoomObjectInventory::InvenData& inven) {
    ShowObject(*inven.Info);
    countLabel->SetText(FormatText("{0}/{1}", inven.StackCount, inven.TotalCount));
    // Placing and selling need a piece in storage. At 0/3 the buttons give way to the sign that
    // all are placed.
    btnObj->SetActive(inven.StackCount > 0);
    installAllObj->SetActive(inven.StackCount == 0);
    sellButton->GetComponent<Sprite>()->SetName(IsSellable() ? "kit/button:steel" : "kit/button:grey");
    sellBtnLabel->SetText(
        LanguageManager::GetText(IsSellable() ? LanguageKey::MyRoomObjectSell : LanguageKey::CannotSell));
}

// What each room has of its own lies in no storage, and stays.
bool PopupMyRoomObjectInventoryObj::IsSellable() const {
    // Looks at the player's own inventory, not at the counts given to Set: a base piece can show
    // some in storage and yet have no entry here.
    const auto* item = MyPlayer()->MyRoomInventoryList.Find(Info().ClassId);
    return Info().SellPropertyType != PropertyType::None && item && (*item)->StackCount > 0;
}

void PopupMyRoomObjectInventoryObj::ClickSellBtn() {
    // The grey button still takes clicks, so a refusal is explained with a toast. The check also
    // covers stock that has changed since the card was filled.
    if (!IsSellable()) return FrontUiManager::ShowToast(LanguageKey::CannotSellText);
    _sell(Info().ClassId);
}

void PopupMyRoomObjectInventoryObj::ClickInstallBtn() { _install(Info().ClassId); }

}  // namespace vyr
