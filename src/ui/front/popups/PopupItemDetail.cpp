/*
 * Describes one good in a popup: name, kind, text, the amount the player has, and tier and stats
 * for gear. SetDetail first fills the labels as for any good, and SetEquipment then replaces some
 * of them for gear. The helpers above it choose the words and fall back to general ones when a
 * good is neither character nor coach, or its id is not in the table.
 */
#include "ui/front/popups/PopupItemDetail.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupItemDetail)

namespace vyr {

void PopupItemDetail::InitDetail() {
    constexpr float IconScale = 0.9f;
    itemIcon->Init(
        1, IconScale, [] { return true; }, false);
}

// Their tables are asked for characters only: whoever shows other goods may have none loaded.
static const UnitInfo* UnitOf(const RewardGoodFixed& good) {
    bool isUnit =
        good.Type == GoodType::Unit || good.Type == GoodType::UnitOrPiece || good.Type == GoodType::UnitPiece;
    return isUnit ? InfoManager::UnitInfos().Find(good.TypeValue) : nullptr;
}

static const CoachInfo* CoachOf(const RewardGoodFixed& good) {
    bool isCoach = good.Type == GoodType::Coach || good.Type == GoodType::CoachOrPiece ||
                   good.Type == GoodType::CoachPiece;
    return isCoach ? InfoManager::CoachInfos().Find(good.TypeValue) : nullptr;
}

static std::string KindOf(const RewardGoodFixed& good) {
    const UnitInfo* unit = UnitOf(good);
    // At most one of the two is found, since no type of good belongs to both groups.
    const CoachInfo* coach = CoachOf(good);
    std::string kind = GameTexts::GetGoodTypeName(good.Type);
    if (!unit && !coach) return kind;
    return kind + " · " + GameTexts::GetUnitTypeName(unit ? unit->Type : coach->Type);
}

static std::string TextOf(const RewardGoodFixed& good) {
    auto school = [](int32_t id) { return LanguageManager::GetTypeText(LanguageType::SchoolName, id); };
    // A piece gets the general text of goods, not the school and position of its character. KindOf
    // makes no such difference and names the character's type for pieces, too.
    bool isPiece = good.Type == GoodType::UnitPiece || good.Type == GoodType::CoachPiece;
    if (const UnitInfo* unit = isPiece ? nullptr : UnitOf(good))
        return school(unit->School) + "\n" + GameTexts::GetPositionName(unit->Position);
    if (const CoachInfo* coach = isPiece ? nullptr : CoachOf(good)) return school(coach->School);
    return GameTexts::GetGoodText(good);
}

void PopupItemDetail::SetDetail(const Values& values) {
    const RewardGoodFixed& good = values.good;
    titleLabel->SetText(GameTexts::GetGoodName(good));
    typeLabel->SetText(KindOf(good));
    textLabel->SetText(TextOf(good));
    bool isEquipment = good.Type == GoodType::Equipment || good.Type == GoodType::EquipmentPiece;
    const EquipmentInfo* gear = isEquipment ? InfoManager::EquipmentInfos().Find(good.TypeValue) : nullptr;
    // Without a player the whole line is hidden, and the count below is not asked for.
    bool isCounted = MyPlayer() && Inventory::IsCounted(good);
    haveLabel->SetActive(isCounted);
    if (isCounted) {
        std::string count = FormatText("{0:n0}", MyPlayer()->GetGoodCount(good));
        haveLabel->SetText(LanguageManager::GetText(LanguageKey::HaveCount) + " [b][FFD45C]" + count);
    }
    // Must follow the labels above: for gear it writes over the type and the text. It also runs
    // for other goods, with null, to hide the rows of gear shown before.
    SetEquipment(gear);
    // Comes when the texts are set and the unused rows are off, so that the places fit what is
    // really shown.
    LayOutAgain(*GetObject());
    itemIcon->Set(good.Type, good.TypeValue, good.TypeValue2, 0);  // in its own size
}

void PopupItemDetail::SetEquipment(const EquipmentInfo* equipment) {
    tierSprite->SetActive(equipment);
    if (equipment) {
        EquipmentRules::ShowEquipmentTier(equipment->Tier, *tierSprite, *tierLabel, false);
        typeLabel->SetText(GameTexts::GetEquipTypeName(equipment->EquipType));
        textLabel->SetText(GameTexts::GetEquipTypeText(equipment->EquipType));
    }
    // No gear counts as no stats, so the loop hides every row and never reads through the null
    // pointer.
    size_t count = equipment ? equipment->Stats.size() : 0;
    for (int i = 0; i < MostStats; i++) {
        // One stat shows row 0 and hides row 1; a third stat would have no row and is left out.
        stats[i].SetActive(size_t(i) < count);
        if (size_t(i) >= count) continue;
        const EquipmentInfo::StatData& stat = equipment->Stats[i];
        statNameLabels[i].SetText(GameTexts::GetStatName(stat.StatType));
        // The cast cuts off the fraction: 12.7 reads +12.
        statValueLabels[i].SetText("+" + std::to_string(int(stat.StatPower)));
    }
}

}  // namespace vyr
