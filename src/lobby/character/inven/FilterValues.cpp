/*
 * Supplies the choices of each filter: the values that can be picked, with their names and
 * pictures, and the filter's title. Of takes the numbers from ValuesOf and passes each one with
 * its type through NameOf and PictureOf. Values of different enums all travel as int32_t, so a
 * number means something only together with its type, and a new type needs a case in ValuesOf,
 * NameOf and TitleOf. A type without a case gives an empty list or an empty text, not an error.
 */
#include "lobby/character/inven/FilterValues.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/StatLimits.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomObjectThemaInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "ui/figure/GradeGround.h"

namespace vyr {

namespace {

// Counts from 1 and includes last: 3 gives 1, 2, 3, and 0 gives an empty list.
std::vector<int32_t> Numbers(int32_t last) {
    std::vector<int32_t> numbers;
    for (int32_t number = 1; number <= last; number++) numbers.push_back(number);
    return numbers;
}

// Keeps the order of EnumMembers, which becomes the order of the choices.
template <NamedEnum E>
std::vector<int32_t> AllBut(E left) {
    std::vector<int32_t> values;
    for (E value : EnumMembers<E>()) {
        if (value != left) values.push_back(static_cast<int32_t>(value));
    }
    return values;
}

// From the common to the rare ones.
std::vector<int32_t> UnitTypes() {
    const auto& contents = MyPlayer()->ContentOpen;
    // If ContentOpen is null, the content counts as closed and the Fan type is left out.
    bool hasFans = contents && contents->IsOpenContent(SystemContent::FanCoin);
    std::vector<std::pair<int32_t, int32_t>> types;
    for (const auto& [type, points] : UnitInfo::UnitTypePoints) {
        // The points come first in the pair because the sort below goes by them; the type is only
        // carried along.
        if (type != UnitType::Fan || hasFans) types.emplace_back(points, static_cast<int32_t>(type));
    }
    // Stable, so types with equal points keep the order they have in UnitTypePoints.
    std::ranges::stable_sort(types, {}, &std::pair<int32_t, int32_t>::first);
    std::vector<int32_t> values;
    for (const auto& [points, type] : types) values.push_back(type);
    return values;
}

// Decides which choices a filter has and in what order. Some lists come from the tables or from
// the player's state, so they are built anew at each call.
std::vector<int32_t> ValuesOf(CharacterFilterType type) {
    std::vector<int32_t> values;
    switch (type) {
        case CharacterFilterType::School:
            for (const auto& [classId, school] : InfoManager::SchoolInfos()) {
                // Schools that aren't usable stay in the table but are not offered.
                if (school->IsUsable) values.push_back(classId);
            }
            return values;
        case CharacterFilterType::MyRoomObjectFilter:
            for (const auto& [classId, theme] : InfoManager::MyRoomObjectThemaInfos())
                values.push_back(classId);
            return values;
        case CharacterFilterType::Position: return AllBut(Position::None);
        case CharacterFilterType::Attribute: return AllBut(BattleAttribute::None);
        case CharacterFilterType::CharacterType: return UnitTypes();
        case CharacterFilterType::EquipmentType: return AllBut(EquipType::None);
        case CharacterFilterType::EquipmentTier: return Numbers(StatLimits::Game::MaxEquipmentTier());
        case CharacterFilterType::SkillRarity: return Numbers(StatLimits::Game::MaxSkillRarity());
        // Here the member left out is Assist, not a None as in the other enums.
        case CharacterFilterType::SkillType: return AllBut(SkillInfo::SkillType::Assist);
        // A single choice, a switch more than a list; NameOf puts the 1 into the OnlyLevel text.
        case CharacterFilterType::Level: return {1};
        case CharacterFilterType::Skill: return UnitOrder::SkillGroupFilterList();
        default: return values;
    }
}

std::string SkillRarityName(int32_t rarity) {
    constexpr LanguageKey Names[] = {LanguageKey::SkillGradeBronze, LanguageKey::SkillGradeSilver,
                                     LanguageKey::SkillGradeGold, LanguageKey::SkillGradeUnique};
    bool isKnown = 1 <= rarity && rarity <= static_cast<int32_t>(std::size(Names));
    // Rarities count from 1 and the array from 0, so 1 reads the first name and 4 the last. With 0
    // or 5 the text is empty, and the check keeps the index inside the array.
    return isKnown ? LanguageManager::GetText(Names[rarity - 1]) : "";
}

// Only two types have pictures; for the others the empty text stands for none.
std::string PictureOf(CharacterFilterType type, int32_t value) {
    switch (type) {
        case CharacterFilterType::CharacterType:  // as behind the portraits
            return GradeGround::Behind(static_cast<UnitType>(value));
        case CharacterFilterType::EquipmentTier:  // its stars begin anew with each rarity
            return "rarity_" + std::to_string(EquipmentRules::GetEquipmentRarity(value));
        default: return "";
    }
}

}  // namespace

// Keeps the order of ValuesOf and leaves out no value, even one whose name is empty.
std::vector<FilterValues::Entry> FilterValues::Of(CharacterFilterType type) {
    std::vector<Entry> entries;
    for (int32_t value : ValuesOf(type))
        entries.push_back({value, NameOf(type, value), PictureOf(type, value)});
    return entries;
}

std::shared_ptr<UnitOrder::Filters> FilterValues::ForUnits() {
    using enum CharacterFilterType;
    // A new object at each call, so two callers don't share what has been picked.
    auto filters = std::make_shared<UnitOrder::Filters>();
    // Enters these five types with an empty value each. The item filters, such as EquipmentTier,
    // are not among them.
    for (CharacterFilterType type : {School, Position, Attribute, CharacterType, Skill})
        filters->Set(type, {});
    return filters;
}

// Titles are not unique: EquipmentType and SkillType share one, and so do EquipmentTier and
// SkillRarity. They can't serve to tell filters apart.
std::string FilterValues::TitleOf(CharacterFilterType type) {
    switch (type) {
        case CharacterFilterType::School: return LanguageManager::GetText(LanguageKey::School);
        case CharacterFilterType::Position: return LanguageManager::GetText(LanguageKey::Position);
        case CharacterFilterType::Attribute: return LanguageManager::GetText(LanguageKey::Attribute);
        case CharacterFilterType::CharacterType: return LanguageManager::GetText(LanguageKey::UnitType);
        case CharacterFilterType::EquipmentType:
        case CharacterFilterType::SkillType: return LanguageManager::GetText(LanguageKey::Type);
        case CharacterFilterType::EquipmentTier:
        case CharacterFilterType::SkillRarity: return LanguageManager::GetText(LanguageKey::Rarity);
        case CharacterFilterType::Level: return LanguageManager::GetText(LanguageKey::Level);
        case CharacterFilterType::Skill: return LanguageManager::GetText(LanguageKey::Skill);
        case CharacterFilterType::MyRoomObjectFilter:
            return LanguageManager::GetText(LanguageKey::MyRoomObjectThema);
        default: return "";
    }
}

// The value is cast to the enum of the type without a check, so it has to come from the list of
// that same type.
std::string FilterValues::NameOf(CharacterFilterType type, int32_t value) {
    switch (type) {
        case CharacterFilterType::School:
            return LanguageManager::GetTypeText(LanguageType::SchoolName, value);
        case CharacterFilterType::Position: return GameTexts::GetPositionName(static_cast<Position>(value));
        case CharacterFilterType::Attribute:
            return GameTexts::GetAttributeName(static_cast<BattleAttribute>(value));
        case CharacterFilterType::CharacterType:
            return GameTexts::GetUnitTypeName(static_cast<UnitType>(value));
        case CharacterFilterType::EquipmentType:
            return GameTexts::GetEquipTypeName(static_cast<EquipType>(value));
        case CharacterFilterType::EquipmentTier:
            // The name is the star number, not the tier. As stars begin anew with each rarity, two
            // tiers can have the same name, and the picture tells them apart.
            return std::to_string(EquipmentRules::GetEquipmentStarValue(value));
        case CharacterFilterType::SkillRarity: return SkillRarityName(value);
        case CharacterFilterType::SkillType:
            return GameTexts::GetSkillTypeName(static_cast<SkillInfo::SkillType>(value));
        case CharacterFilterType::Level: return LanguageManager::GetText(LanguageKey::OnlyLevel, value);
        case CharacterFilterType::Skill:
            return LanguageManager::GetTypeText(LanguageType::SkillGoodTargetDesc, value);
        case CharacterFilterType::MyRoomObjectFilter:
            return LanguageManager::GetTypeText(LanguageType::MyRoomObjectThemaName, value);
        default: return "";
    }
}

}  // namespace vyr
