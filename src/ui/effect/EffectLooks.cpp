/*
 * Picks a shape and a tint for an effect from words in its file name. Two tables are searched one
 * after the other and independently, each from its top, and the first entry found anywhere in the
 * name wins.
 */
#include "ui/effect/EffectLooks.h"

namespace vyr {

// The first word that the name has decides, of shapes and of colours.
EffectLook EffectLook::Of(std::string_view fileName, bool isLooping) {
    // The order of the table decides, not the place in the name, so longer words must stand before
    // shorter ones they contain: "level_glow" gives Rays only because it comes before "glow", and
    // "gacha_character_" would never be reached below "gacha_character".
    static constexpr std::pair<std::string_view, EffectShape> Shapes[] = {
        {"battle_start", EffectShape::Banner},
        {"battle_duece", EffectShape::Banner},
        {"deuce_", EffectShape::Banner},
        {"clear_glow", EffectShape::Rays},
        {"level_glow", EffectShape::Rays},
        {"card_select", EffectShape::Twinkle},  // it outlives the card
        {"star_looping", EffectShape::Twinkle},
        {"hub_", EffectShape::Twinkle},
        {"finger", EffectShape::Hand},
        {"cup_looping", EffectShape::Twinkle},
        {"confetti", EffectShape::Confetti},
        {"fanfare", EffectShape::Confetti},
        {"ribbons", EffectShape::Confetti},
        {"smoke", EffectShape::Smoke},
        {"dust", EffectShape::Smoke},
        {"twinkle", EffectShape::Twinkle},
        {"particle", EffectShape::Twinkle},
        {"gacha_character_", EffectShape::Confetti},
        {"gacha_character", EffectShape::Twinkle},
        {"_bg", EffectShape::Rays},
        {"_back", EffectShape::Rays},
        {"ring", EffectShape::Ring},
        {"hit", EffectShape::Ring},
        {"glow", EffectShape::Glow},
        {"select", EffectShape::Glow},
        {"focus", EffectShape::Glow},
        {"frame", EffectShape::Glow},
        {"click", EffectShape::Burst},
        {"auto_button", EffectShape::Twinkle},
        {"tired", EffectShape::Smoke},
        {"room_sleep", EffectShape::Sleep},
        {"room_work", EffectShape::Work},
        {"room_expand", EffectShape::Build},
        {"room_complete", EffectShape::Confetti}};
    // Here, too, the upper entry wins: a name with both "legend" and "fire" gets 0xFF693C. The
    // underscore in "_air" keeps words such as "hair" from matching.
    static constexpr std::pair<std::string_view, uint32_t> Colors[] = {
        {"unlock", 0xFFCB45}, {"tired", 0xBCD0F2},   {"buff", 0x8CCB6C},      {"special", 0xB478FF},
        {"iconic", 0xFFC34B}, {"legend", 0xFF693C},  {"live", 0x4BA7FF},      {"_air", 0x4BA7FF},
        {"fan", 0xFF8FB2},    {"red", 0xFF5468},     {"bad", 0x8390A8},       {"miss", 0x8390A8},
        {"fail", 0x8390A8},   {"great", 0x53E0A4},   {"good", 0x53E0A4},      {"heal", 0x53E0A4},
        {"level", 0x5FC0FF},  {"lv_up", 0x5FC0FF},   {"wind", 0x9FE8FF},      {"fire", 0xFF7A3C},
        {"meteor", 0xFF7A3C}, {"thunder", 0xFFF04B}, {"guard", 0x5FC0FF},     {"wall", 0x5FC0FF},
        {"weak", 0x8353D8},   {"taunt", 0xFF5468},   {"dust", 0xE8D9C4},      {"floor", 0xE8D9C4},
        {"white", 0xFFFFFF},  {"sleep", 0xBCD0F2},   {"room_work", 0x7CFFB6}, {"expand", 0xFFCB45},
        {"normal", 0xBCD0F2}};

    EffectLook look;
    // Only a fallback, which any word found below replaces. An effect that does not loop falls
    // back to the shape EffectLook starts with.
    if (isLooping) look.Shape = EffectShape::Glow;
    for (const auto& [word, shape] : Shapes) {
        if (fileName.find(word) == std::string_view::npos) continue;
        look.Shape = shape;
        break;
    }
    // The shape has no say in this: "dust_fire" is Smoke by "dust", but takes 0xFF7A3C because
    // "fire" stands above "dust" among the colours. Without a match the tint stays as EffectLook
    // sets it.
    for (const auto& [word, color] : Colors) {
        if (fileName.find(word) == std::string_view::npos) continue;
        look.Tint = Color::Hex(color);
        break;
    }
    return look;
}

}  // namespace vyr
