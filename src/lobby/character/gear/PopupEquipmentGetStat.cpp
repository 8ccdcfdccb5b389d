/*
 * Fills the panel for one good, gear or piece: icon, two-line name, the number held and the stats.
 * Set can be called again whenever the good changes, and reads the player's count anew each time.
 */
#include "lobby/character/gear/PopupEquipmentGetStat.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/gear/GearStats.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupEquipmentGetStat)

namespace vyr {

void PopupEquipmentGetStat::Set(const RewardGoodFixed& item) {
    // Made at the first Set and reused later, so repeated calls don't stack icons on iconObj.
    if (!_itemIcon) _itemIcon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.75f, nullptr, false);
    _itemIcon->Set(item);
    _itemIcon->SetCountText("");
    nameLabel->SetText(FormatText("{0}\n({1})",
                                  LanguageManager::GetTypeText(LanguageType::EquipmentName, item.TypeValue),
                                  LanguageManager::GetTypeText(LanguageType::SchoolName, item.TypeValue2)));
    bool isPiece = item.Type == GoodType::EquipmentPiece;
    countIconSprite->SetName(isPiece ? "kit/glyph puzzle/F431" : "kit/glyph shield/F498");
    countLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(item)));
    // Only TypeValue goes in, so the stats shown don't differ by the school in TypeValue2.
    gearStats->Show(item.TypeValue);
}

}  // namespace vyr
