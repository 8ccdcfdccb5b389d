/*
 * Shows a plan of skill levels and hands it back to the caller when the player agrees. SetDetail
 * fills one row for each skill, adds up the gold on the way, and ShowGroup then lists the units
 * that share the pieces. Nothing is raised here: ClickLevelUpBtn passes the unit's id and the plan
 * to the callback and closes.
 */
#include "lobby/character/skill/PopupUnitSkillLevelUpAutoConfirm.h"

#include <algorithm>

#include "client/rules/UnitOrder.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/skill/PopupCustomSkill.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupUnitSkillLevelUpAutoConfirmObj)
COMPONENT(vyr::PopupUnitSkillLevelUpAutoConfirm)

namespace vyr {

void PopupUnitSkillLevelUpAutoConfirmObj::Set(const UnitInstance& unit, int32_t skillClassId,
                                              int32_t skillLevel, int32_t toLevel) {
    // A row can be filled many times, so the icon is made on the first call and kept.
    if (!_skillIcon)
        _skillIcon = MakeIcon<CommonSkillIcon>(
            iconObj, 10, 0.7f, [this](const UnitSkillInfo::SkillData* skill) { ClickIcon(skill); }, true);
    // Kept for ClickIcon, which runs later, when the unit passed in here is no longer at hand.
    _unit = unit.Info;
    _skillIcon->Shirt = TeamColors::ShirtOf(unit);
    _skillIcon->Set(unit.ClassId(), skillClassId, skillLevel);
    currLevelLabel->SetText(std::to_string(skillLevel));
    toLevelLabel->SetText(std::to_string(toLevel));
}

void PopupUnitSkillLevelUpAutoConfirmObj::ClickIcon(const UnitSkillInfo::SkillData* skill) {
    PopupManager::ShowAddPopup<PopupCustomSkill>({.unit = _unit, .skill = skill, .isOwnLevel = true});
}

static int32_t GetUseGold(int32_t skillClassId, int32_t currLevel, int32_t toLevel) {
    uint8_t rarity = InfoManager::SkillInfos().At(skillClassId)->Rarity;
    int32_t gold = 0;
    // A price belongs to the level that is left, so going from 3 to 5 adds the prices of levels 3
    // and 4. A level without a price adds nothing.
    for (int32_t level = currLevel; level < toLevel; level++) {
        if (const auto* price = InfoManager::SkillLevelUpInfo().GetLevelUpPrice(rarity, level))
            gold += price->NeedGold;
    }
    return gold;
}

void PopupUnitSkillLevelUpAutoConfirm::SetDetail(const Values& values) {
    _values = values;
    if (!_values.unit) return;
    // The rows ask by index, so the entries are copied into a vector.
    std::vector<std::pair<int32_t, int32_t>> plan(_values.plan.begin(), _values.plan.end());
    int32_t gold = 0;
    _skillObjs.Show(*skillPattern, static_cast<int>(plan.size()),
                    [&](int i, PopupUnitSkillLevelUpAutoConfirmObj& obj) {
                        auto [skillClassId, toLevel] = plan[static_cast<size_t>(i)];
                        int32_t level = _values.unit->GetSkillLevel(skillClassId);
                        obj.Set(*_values.unit, skillClassId, level, toLevel);
                        // The sum grows while the rows are filled, so the price can be set only
                        // after Show.
                        gold += GetUseGold(skillClassId, level, toLevel);
                    });
    skillView->ResetPosition();
    price->Set(PropertyType::Gold, gold);
    ShowGroup();
}

// All versions of the same player, the rarest first.
static std::vector<const UnitInfo*> UnitsWithSamePieces(const UnitInfo& unit) {
    std::vector<const UnitInfo*> units;
    for (const auto& [classId, info] : InfoManager::UnitInfos()) {
        if (info->IsUsable && info->IsShowBook() && info->GroupId == unit.GroupId) units.push_back(info);
    }
    // Sorts downwards by order type; among equals the higher ClassId comes first.
    std::ranges::sort(units, std::greater(), [](const UnitInfo* info) {
        return std::pair(UnitOrder::UnitOrderType(*info), info->ClassId);
    });
    return units;
}

void PopupUnitSkillLevelUpAutoConfirm::ShowGroup() {
    std::vector<const UnitInfo*> units = UnitsWithSamePieces(*_values.unit->Info);
    // Icons are added but not removed: after five units, a group of three leaves two icons
    // switched off for later use.
    while (_groupUnitIcons.size() < units.size()) {
        _groupUnitIcons.push_back(MakeIcon<CommonItemIcon>(groupGrid->GetObject(), 10, 0.5f, nullptr, true));
        _groupUnitIcons.back()->countLabel->Off();
    }
    for (size_t i = 0; i < _groupUnitIcons.size(); i++) {
        _groupUnitIcons[i]->SetActive(i < units.size());
        if (i < units.size()) _groupUnitIcons[i]->Set(GoodType::Unit, units[i]->ClassId, 0, 1);
    }
    // The grid is laid out after the icons are switched on or off, and the view goes back to its
    // start after that.
    groupGrid->Reposition();
    groupView->ResetPosition();
}

void PopupUnitSkillLevelUpAutoConfirm::ClickLevelUpBtn() {
    // The callback is taken out before the call, so a second click cannot carry out the plan
    // twice.
    if (auto ok = std::exchange(_values.ok, nullptr)) ok(_values.unit->Id(), _values.plan);
    Close();
}

}  // namespace vyr
