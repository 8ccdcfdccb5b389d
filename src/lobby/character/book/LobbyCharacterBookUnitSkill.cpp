/*
 * Lists a unit's skills in groups, one below the other, each with a heading and a grid of icons.
 * The outer Set gathers the skills by kind, and the group's own Set builds the icons and works out
 * how high the group is. That height places the next group, so groups must be filled from first to
 * last. The page's timeline hides and shows the icon names through ShowSkillIconName, which
 * reaches only icons that Set has already made.
 */
#include "lobby/character/book/LobbyCharacterBookUnitSkill.h"

#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "lobby/character/skill/PopupCustomSkill.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterBookUnitSkill)
COMPONENT(vyr::LobbyCharacterBookUnitSkillObj)

namespace vyr {

using SkillType = SkillInfo::SkillType;
using UnitSkillType = UnitSkillInfo::UnitSkillType;

void LobbyCharacterBookUnitSkill::Set(const UnitInfo& unit) {
    struct Kind {
        std::string Name;
        SkillRules::Skills Skills;
    };
    std::vector<Kind> kinds = {{LanguageManager::GetText(LanguageKey::WildSkill),
                                SkillRules::GetUnitSkillList(unit, UnitSkillType::Wild)}};
    for (SkillType type : EnumMembers<SkillType>())
        kinds.push_back({GameTexts::GetSkillTypeName(type),
                         SkillRules::GetUnitSkillList(unit, UnitSkillType::Normal, type)});
    // Kinds without skills go before the rows are made, so that no heading stands over an empty
    // grid.
    std::erase_if(kinds, [](const Kind& kind) { return kind.Skills.empty(); });

    constexpr float Gap = 15;
    float y = 0;
    _groups.Show(*groupPattern, static_cast<int>(kinds.size()), [&](int i, LobbyCharacterBookUnitSkillObj& group) {
        const Kind& kind = kinds[static_cast<size_t>(i)];
        group.Set(kind.Name, unit, kind.Skills);
        // y runs downwards below zero. If the first group is 200 high, it sits at 0 and the second
        // at -215, the gap of 15 included. Height is right only after the group's Set.
        group.GetObject()->SetLocalPosition({0, y, 0});
        y -= group.Height() + Gap;
    });
}

void LobbyCharacterBookUnitSkill::ResetScroll() { scrollView->ResetPosition(); }

void LobbyCharacterBookUnitSkill::ShowSkillIconName(bool isShown) {
    for (int i = 0; i < _groups.Count(); i++) _groups[i].ShowSkillIconName(isShown);
}

// ---- one kind ----

void LobbyCharacterBookUnitSkillObj::Set(const std::string& name, const UnitInfo& unit,
                                         const SkillRules::Skills& skills) {
    constexpr float Scale = 0.8f, Head = 72;
    nameLabel->SetText(name);
    for (const UnitSkillInfo::SkillData* skill : skills) {
        auto* icon = MakeIcon<CommonSkillIcon>(iconGrid->GetObject(), 10, Scale, nullptr, true);
        // The unit is captured by reference and used at the time of the tap, so it must outlive
        // the icon. The entry must therefore be a lasting one, not a temporary copy.
        icon->SetClickAction([&unit](const UnitSkillInfo::SkillData* data) {
            PopupManager::Show<PopupCustomSkill>({.unit = &unit, .skill = data});
        });
        icon->Set(&unit, skill, 1);
        icon->SetShowExpProgressBar(false);
        _icons.push_back(icon);
    }
    iconGrid->Reposition();
    // Division rounded up: with four in a line, 4 skills give (4 + 3) / 4 = 1 line and 5 give (5 +
    // 3) / 4 = 2. Two lines make the group 72 plus two cells high.
    int lines = (static_cast<int>(skills.size()) + iconGrid->MaxPerLine - 1) / iconGrid->MaxPerLine;
    _widget->SetHeight(Head + static_cast<float>(lines) * iconGrid->CellHeight);
}

float LobbyCharacterBookUnitSkillObj::Height() const { return _widget->Height(); }

void LobbyCharacterBookUnitSkillObj::ShowSkillIconName(bool isShown) {
    for (const auto& icon : _icons) icon->nameLabel->SetActive(isShown);
}

}  // namespace vyr
