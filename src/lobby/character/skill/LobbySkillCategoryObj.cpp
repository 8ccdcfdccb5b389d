/*
 * Draws one row of skill icons for a single skill type. Init stores the callbacks that Set hands
 * to the icons, so it has to come first. Set lays out the row for a unit, while Refresh only
 * updates the places that hold a skill and keeps their order.
 */
#include "lobby/character/skill/LobbySkillCategoryObj.h"

#include "core/common/Numbers.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/skill/LobbySkillIcon.h"

COMPONENT(vyr::LobbySkillCategoryObj)

namespace vyr {

static Color ColorOf(SkillInfo::SkillType type) {
    switch (type) {
        case SkillInfo::SkillType::Attack: return Color::Hex(0xFF7A66);
        case SkillInfo::SkillType::Receive: return Color::Hex(0x6DB1FF);
        case SkillInfo::SkillType::Block: return Color::Hex(0xFF8FA3);
        case SkillInfo::SkillType::Serve: return Color::Hex(0xFFC94D);
        case SkillInfo::SkillType::Toss: return Color::Hex(0x53D09A);
        default: return Color::Hex(0xB98AFF);
    }
}

void LobbySkillCategoryObj::Init(SkillInfo::SkillType type, std::function<void(LobbySkillIcon&)> clicked,
                                 std::function<void()> pressed) {
    _type = type;
    _clicked = std::move(clicked);
    _pressed = std::move(pressed);
    typeGround->SetColor(ColorOf(type));
    typeSprite->SetName("icon_" + ToLower(EnumName(type)));
    typeLabel->SetText(GameTexts::GetSkillTypeName(type));
}

void LobbySkillCategoryObj::Set(const std::shared_ptr<const UnitInstance>& unit,
                                const SkillRules::Skills& skills, int count) {
    constexpr float Scale = 0.656f;
    _icons.Show(
        *iconPref, count, [this](int, LobbySkillIcon& icon) { icon.Init(Scale, _clicked, _pressed); },
        [&](int i, LobbySkillIcon& icon) {
            // Emptying comes first, so nothing of a former unit stays behind. With 3 skills and a
            // count of 5, places 3 and 4 remain free.
            icon.SetEmpty();
            if (i < static_cast<int>(skills.size())) icon.Set(unit, skills[static_cast<size_t>(i)]);
        });
}

void LobbySkillCategoryObj::Refresh(const std::shared_ptr<const UnitInstance>& unit) {
    for (int i = 0; i < _icons.Count(); i++) {
        // The icon gets back the skill it already holds; its Set looks up the form that the unit
        // has reached by now, so a skill can move on to its next form here.
        if (_icons[i].UnitSkill()) _icons[i].Set(unit, _icons[i].UnitSkill());
    }
}

void LobbySkillCategoryObj::PlayLevelUpFinishEffect(const Dict<int32_t, uint8_t>& raised) {
    for (int i = 0; i < _icons.Count(); i++) {
        const UnitSkillInfo::SkillData* skill = _icons[i].UnitSkill();
        // OriginSkillClassId is shared by the forms of a skill, so the match also holds when
        // Refresh has already put a later form on the icon.
        if (skill && raised.Contains(skill->OriginSkillClassId)) _icons[i].PlayLevelUpFinishEffect();
    }
}

}  // namespace vyr
