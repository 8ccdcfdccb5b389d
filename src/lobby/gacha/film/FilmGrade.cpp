/*
 * Turns a unit type, a skill rarity or a gear tier into the colours, stars and level by which the
 * clips are painted. Types become a variant first, which picks a row of a fixed table; rarities
 * have their own table, and tiers mix most of their colours from a single one. Numbers out of
 * range are clamped to the nearest end, so there is a grade for any input.
 */
#include "lobby/gacha/film/FilmGrade.h"

#include <algorithm>

namespace vyr {

static constexpr FilmGrade Make(uint32_t main, uint32_t light, uint32_t pale, uint32_t deep, uint32_t hall,
                                uint32_t crowd, int stars, int level) {
    return {Color::Hex(main),
            Color::Hex(light),
            Color::Hex(pale),
            Color::Hex(deep),
            Color::Hex(hall),
            Color::Hex(crowd),
            stars,
            level};
}

static constexpr FilmGrade Grades[] = {
    Make(0xC9A274, 0xFFC98A, 0xFFF3DF, 0x4B2A16, 0x2F55A8, 0x5A78BC, 1, 1),   // Normal
    Make(0x5697D1, 0xA9DBFF, 0xEFF9FF, 0x1C3F73, 0x3A70BA, 0x6C92C8, 2, 2),   // Buff
    Make(0xA27EFF, 0xD3C1FF, 0xF6F1FF, 0x42308F, 0x4E5CBE, 0x7F8CCB, 3, 2),   // Special
    Make(0xFFB84D, 0xFFE2A6, 0xFFFAEC, 0x8A4A1C, 0x3A5AB2, 0x6D84C4, 4, 2),   // Legend
    Make(0x7C88C4, 0xC3CBF2, 0xF3F5FF, 0x2A2E4A, 0x454E86, 0x757EAC, 5, 2),   // VyrTV
    Make(0xFF53C9, 0xFFB0E6, 0xFFF0FA, 0x7C1C77, 0x7650B4, 0xA48CCB, 6, 3),   // Iconic
    Make(0x1ACA84, 0xA5F5D2, 0xEEFFF7, 0x0C6044, 0x2A7C98, 0x6A9DB8, 7, 3)};  // Fan

// The numbers are rows of Grades counted from 1, so both must keep the same order. Normal has no
// case and gets 1 with whatever else isn't listed.
int FilmGrade::VariantOf(UnitType type) {
    switch (type) {
        case UnitType::Buff: return 2;
        case UnitType::Special: return 3;
        case UnitType::Legend: return 4;
        case UnitType::VyrTV: return 5;
        case UnitType::Iconic: return 6;
        case UnitType::Fan: return 7;
        default: return 1;
    }
}

// Clamping comes before the subtraction: 0 becomes 1 and reads the first row, 9 becomes 7 and
// reads the last. The reference stays valid, since the table is static.
const FilmGrade& FilmGrade::OfVariant(int variant) { return Grades[std::clamp(variant, 1, 7) - 1]; }
const FilmGrade& FilmGrade::Of(UnitType type) { return OfVariant(VariantOf(type)); }

FilmGrade FilmGrade::OfRarity(int rarity) {
    static constexpr FilmGrade Rarities[] = {
        Make(0xC58350, 0xEBC19D, 0xFFF6EC, 0x5A3A22, 0x5E76B4, 0x7F93C4, 1, 1),
        Make(0xB9C6DA, 0xE3EBF7, 0xFFFFFF, 0x55637E, 0x5E76B4, 0x7F93C4, 2, 1),
        Make(0xFFC34B, 0xFFE29B, 0xFFFAE8, 0x8A5A10, 0x7E5AD0, 0xA48CCB, 3, 2),
        Make(0xFF693C, 0xFFC34B, 0xFFF3E4, 0x8A2412, 0x7E5AD0, 0xA48CCB, 4, 3)};
    return Rarities[std::clamp(rarity, 1, 4) - 1];
}

FilmGrade FilmGrade::OfTier(int tier) {
    static constexpr uint32_t Frames[] = {0xA5B4B4, 0x8CCB6C, 0x5AC3FF, 0xB478FF,
                                          0xFFC34B, 0xFF693C, 0xFFF04B};
    // Has to come before the tier is used as an index and as the number of stars. Tier 4 reads the
    // fourth frame colour, goes halfway to white for Light and 60% to black for Deep, and gets
    // level 2; tiers 5 to 7 get level 3.
    tier = std::clamp(tier, 1, 7);
    Color main = Color::Hex(Frames[tier - 1]), blue = Color::Hex(0x4E7CC8);
    return {main,
            Lerp(main, {1, 1, 1}, 0.5f),
            Lerp(main, {1, 1, 1}, 0.85f),
            Lerp(main, {0, 0, 0}, 0.6f),
            Lerp(blue, main, 0.15f),
            Color::Hex(0x7F9BD4),
            tier,
            tier < 3   ? 1
            : tier < 5 ? 2
                       : 3};
}

}  // namespace vyr
