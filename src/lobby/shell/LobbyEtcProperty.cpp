/*
 * Shows the icon and count of one currency, or hides itself for None; Show picks the currency, and
 * Refresh reads the player's count again.
 */
#include "lobby/shell/LobbyEtcProperty.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::LobbyEtcProperty)

namespace vyr {

void LobbyEtcProperty::Show(PropertyType type) {
    // Kept before the early return, so that Refresh does nothing after None.
    _type = type;
    SetActive(type != PropertyType::None);
    if (type == PropertyType::None) return;
    iconSprite->SetName(RewardDisplay::GetGoodImgName(GoodType::Property, int32_t(type), 0));
    Refresh();
}

void LobbyEtcProperty::Refresh() {
    if (_type == PropertyType::None) return;
    int32_t count = MyPlayer()->GetGoodCount(GoodType::Property, int32_t(_type), 0);
    countLabel->SetText(FormatText("{0:n0}", count));
}

}  // namespace vyr
