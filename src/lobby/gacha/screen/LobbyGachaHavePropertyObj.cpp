/*
 * One row of the money display: Set ties it to a property type, with its sprite and a paid or free
 * tag for rubies, and Refresh writes how much of that type the player has now.
 */
#include "lobby/gacha/screen/LobbyGachaHavePropertyObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/PropertyInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::LobbyGachaHavePropertyObj)

namespace vyr {

void LobbyGachaHavePropertyObj::Set(PropertyType type) {
    _propertyType = type;
    propertySprite->SetName(RewardDisplay::GetGoodImgName(GoodType::Property, static_cast<int32_t>(type), 0));
    bool isPaid = type == PropertyType::RubyPaid, isFree = type == PropertyType::RubyFree;
    typeLabel->SetActive(isPaid || isFree);
    // Other types get the free text and colour too, but their label is already off.
    typeLabel->SetText(LanguageManager::GetText(isPaid ? LanguageKey::Paid : LanguageKey::Free));
    typeLabel->SetColor(Color::Hex(isPaid ? 0xFFC34B : 0x5FD8FF));
    Refresh();
    // Last, so that the layout works with the new texts and count.
    LayOutAgain(*GetObject());
}

void LobbyGachaHavePropertyObj::Refresh() {
    countLabel->SetText(FormatText("{0:n0}", MyPlayer()->Property->GetProperty(_propertyType)));
}

}  // namespace vyr
