/*
 * Shows one piece of equipment that the draw favours, with its icon, tier, name and stats.
 * RefreshDetail narrows the active group to its rarest items through FindBest, lets ChooseNext
 * pick among them and fills the widgets. Without a group or a known item it returns false before
 * it touches them.
 */
#include "lobby/gacha/screen/LobbyGachaEquipment.h"

#include <algorithm>

#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyGachaEquipment)

namespace vyr {

void LobbyGachaEquipment::InitDetail() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 30, 1.3f, nullptr, false);
    _icon->SetTouchable(false);
}

// The rarest of those in favour.
static std::vector<const EquipmentInfo*> FindBest(const GachaInfo::PickUpGroup& group) {
    // Holds items of one rarity at a time. Rarities 2, 3, 3, 1 leave both 3s: the first clears the
    // 2, and the 1 is skipped, as is an id that the table doesn't have.
    std::vector<const EquipmentInfo*> best;
    for (const GachaInfo::PickUpGood& pickUp : group.PickUpGoods) {
        const EquipmentInfo* gear = InfoManager::EquipmentInfos().Find(pickUp.Good.TypeValue);
        if (!gear || (!best.empty() && gear->Rarity < best[0]->Rarity)) continue;
        if (!best.empty() && gear->Rarity > best[0]->Rarity) best.clear();
        best.push_back(gear);
    }
    return best;
}

bool LobbyGachaEquipment::RefreshDetail() {
    const GachaInfo::PickUpGroup* group = Group();
    std::vector<const EquipmentInfo*> best = group ? FindBest(*group) : std::vector<const EquipmentInfo*>();
    if (best.empty()) return false;
    // A non-empty best proves that group is set and has a first good.
    int32_t school = group->PickUpGoods[0].Good.TypeValue2;
    const EquipmentInfo& gear = *best[size_t(ChooseNext(int(best.size())))];
    ShowSchool(school);
    _icon->Set(GoodType::EquipmentPiece, gear.ClassId, school, 1);
    _icon->SetCountText("");
    EquipmentRules::ShowEquipmentTier(gear.Tier, *tierSprite, *tierLabel, true);
    nameLabel->SetText(GameTexts::GetGoodName(GoodType::EquipmentPiece, gear.ClassId, school));
    ShowStats(gear.ClassId);
    return true;
}

void LobbyGachaEquipment::ShowStats(int32_t classId) {
    const EquipmentInfo& gear = *InfoManager::EquipmentInfos().At(classId);
    int shown = 0;
    for (StatType type : EnumMembers<StatType>()) {
        float value = type == StatType::None ? 0 : EquipmentRules::GetEquipmentStat(gear, type);
        // A stat of zero takes no label, and once the labels are full the rest are passed over.
        // With two stats, the loop below turns off labels 2 and 3.
        if (value == 0 || shown == statLabels.Count()) continue;
        statLabels[shown++].SetText(FormatText("{0} : {1:n0}", GameTexts::GetStatName(type), value));
    }
    for (int i = 0; i < statLabels.Count(); i++) statLabels[i].SetActive(i < shown);
}

}  // namespace vyr
