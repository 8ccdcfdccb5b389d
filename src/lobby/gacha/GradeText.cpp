/*
 * Pairs the name of a grade with its colour, for unit types, skill rarities and gear tiers. Unit
 * types take their colour from InkOf, while skills and gear share InkOfStar.
 */
#include "lobby/gacha/GradeText.h"

#include "client/rules/EquipmentRules.h"
#include "data/records/GameTexts.h"

namespace vyr {

static Color InkOf(UnitType type) {
    switch (type) {
        case UnitType::Buff: return Color::Hex(0x8CCBFF);
        case UnitType::Special: return Color::Hex(0xB08CFF);
        case UnitType::Iconic: return Color::Hex(0xFF6FD3);
        case UnitType::Legend: return Color::Hex(0xFFB84D);
        case UnitType::VyrTV: return Color::Hex(0xB4BFF5);
        case UnitType::Fan: return Color::Hex(0x35D193);
        default: return Color::Hex(0xD8CABB);
    }
}

// Whatever lies outside 1 to 5 gets the default ink, 0 and negative numbers included.
static Color InkOfStar(int32_t rarity) {
    switch (rarity) {
        case 1: return Color::Hex(0xF0A35A);
        case 2: return Color::Hex(0xB9C6DA);
        case 3: return Color::Hex(0xFFC34B);
        case 4: return Color::Hex(0x62F04E);
        case 5: return Color::Hex(0x4FE9FF);
        default: return Color::Hex(0xFF6EB4);
    }
}

GradeText GradeText::Of(UnitType type) { return {GameTexts::GetUnitTypeName(type), InkOf(type)}; }

GradeText GradeText::OfSkill(int32_t rarity) {
    // Skills of rarity 4 and above skip the inks for 4 and 5 and take the default: 3 stays 3,
    // while 4 and 5 both become 6.
    return {GameTexts::GetSkillPieceRarityName(rarity), InkOfStar(rarity >= 4 ? 6 : rarity)};
}

GradeText GradeText::OfGear(int32_t tier) {
    // The tier itself is not shown: the name is its star value and the ink comes from its rarity,
    // two separate lookups.
    int32_t rarity = EquipmentRules::GetEquipmentRarity(tier);
    return {std::to_string(EquipmentRules::GetEquipmentStarValue(tier)), InkOfStar(rarity), rarity};
}

}  // namespace vyr
