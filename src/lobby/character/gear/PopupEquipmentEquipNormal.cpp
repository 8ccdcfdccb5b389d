/*
 * Shows the gear that fits one place at the unit's tier, with the rank it needs and what the
 * player has of it. The icon is made at the first Show and used again after that; everything else
 * is read anew each time.
 */
#include "lobby/character/gear/PopupEquipmentEquipNormal.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupEquipmentEquipNormal)

namespace vyr {

void PopupEquipmentEquipNormal::Show(const UnitInstance& unit, EquipType place) {
    if (!_itemIcon) _itemIcon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.75f, nullptr, false);
    auto [classId, school] = unit.GetEquipTierClassKey(place);
    _itemIcon->Set(GoodType::Equipment, classId, school, 0);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::EquipmentName, classId));
    int32_t rank = EquipmentRules::GetEquipmentNeedRank(*InfoManager::EquipmentInfos().At(classId));
    needRankLabel->SetText(FormatText("{0}: {1}", LanguageManager::GetText(LanguageKey::NeedRank), rank));
    // Gear and its pieces are counted under the same class id and school, so only the GoodType
    // differs between the two calls below.
    auto count = [&, id = classId, of = school](GoodType type) {
        return FormatText("{0:n0}", MyPlayer()->GetGoodCount(type, id, of));
    };
    countLabel->SetText(count(GoodType::Equipment));
    pieceCountLabel->SetText(count(GoodType::EquipmentPiece));
}

}  // namespace vyr
