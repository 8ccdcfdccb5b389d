/*
 * Lets the player choose how many of one stored kind to sell, and shows the matching text and
 * price. SetDetail reads the number held and sets up the chooser, whose changes then run
 * ShowSellCount. The button hands the kind and the count to the caller's callback and closes; the
 * stock is not changed here.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectSellConfirm.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "ui/ResourceManager.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::PopupMyRoomObjectSellConfirm)

namespace vyr {

void PopupMyRoomObjectSellConfirm::InitDetail() {
    countChooser->Changed.Add(this, &PopupMyRoomObjectSellConfirm::ShowSellCount);
}

void PopupMyRoomObjectSellConfirm::SetDetail(const Values& values) {
    // Stored first, because ShowSellCount finds the kind through it and the chooser may call that
    // method while it is being set.
    _values = values;
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(values.objectClassId);
    const auto* item = MyPlayer()->MyRoomInventoryList.Find(info.ClassId);
    // A kind without an entry in the inventory counts as zero held, which disables the button
    // below.
    int32_t held = item ? (*item)->StackCount : 0;
    ResourceManager::SetMyRoomObjectIconTexture(*iconTexture, info.ImgId);
    nameLabel->SetText(RoomObjectTexts::NameOf(info));
    haveRewardCountLabel->SetText(
        FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::HaveCount), held));
    btnPriceSprite->SetName(
        RewardDisplay::GetGoodImgName(GoodType::Property, int32_t(info.SellPropertyType), 0));
    countChooser->Set(1, held);
    sellButton->SetEnabled(held > 0);
    // Called directly too, so the text and the price are right even if setting the chooser reports
    // no change.
    ShowSellCount();
}

void PopupMyRoomObjectSellConfirm::ShowSellCount() {
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(_values.objectClassId);
    int32_t count = countChooser->Count();
    textLabel->SetText(
        LanguageManager::GetText(LanguageKey::SellConfirmDetailText, RoomObjectTexts::NameOf(info), count));
    // The price of one piece times the count: 250 each and 4 chosen make 1000.
    priceLabel->SetText(FormatText("{0:n0}", info.SellPropertyCount * count));
    // The price changes its width with the number of digits, so the button is laid out after the
    // new text is in.
    LayOutAgain(*sellButton->GetObject());
}

void PopupMyRoomObjectSellConfirm::ClickSellBtn() {
    if (auto sell = _values.sell) sell(_values.objectClassId, countChooser->Count());
    Close();
}

}  // namespace vyr
