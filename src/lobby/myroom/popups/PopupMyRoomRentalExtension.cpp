/*
 * Fills the popup with the room's rental period, its price and what the player holds of the same
 * property, all looked up from the room id. Confirming only runs the caller's callback; neither
 * the price nor the balance is compared here.
 */
#include "lobby/myroom/popups/PopupMyRoomRentalExtension.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::PopupMyRoomRentalExtension)

namespace vyr {

void PopupMyRoomRentalExtension::SetDetail(const Values& values) {
    _values = values;
    const MyRoomInfo::RoomData& room = InfoManager::MyRoomInfo().RoomDatas.At(values.roomId);
    // The price type serves as the id of a Property good, so name, icon and owned count all speak
    // of the same thing.
    int32_t type = int32_t(room.OpenPriceType);
    std::string name = GameTexts::GetGoodName(GoodType::Property, type, 0);
    std::string period = TimeTexts::GetTimeStringFormatOne(TimeSpan::FromHours(room.OpenHours));
    textLabel->SetText(LanguageManager::GetText(LanguageKey::MyRoomRentalExtensionText, period));
    needCountTextLabel->SetText(LanguageManager::GetText(LanguageKey::PricePropertyCountText, name));
    haveCountTextLabel->SetText(LanguageManager::GetText(LanguageKey::CurrentPropertyCountText, name));
    needCountLabel->SetText(FormatText("{0:n0}", room.OpenPriceValue));
    haveCountLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(GoodType::Property, type, 0)));
    for (Sprite& sprite : priceTypeSprites)
        sprite.SetName(RewardDisplay::GetGoodImgName(GoodType::Property, type, 0));
    LayOutAgain(*GetObject());
}

void PopupMyRoomRentalExtension::ClickRentalExtensionBtn() {
    // Copied before the call, so the callable lives on even if _values is replaced while it runs.
    // An empty one makes the button do nothing.
    if (auto extend = _values.extend) extend();
}

}  // namespace vyr
