/*
 * Shows a stat before and after a change. One Set takes sign and name from a small table, the
 * other from the stat type; both then share ShowValues for the numbers.
 */
#include "ui/stat/CommonStatObj3.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonStatObj3)

namespace vyr {

void CommonStatObj3::Set(ShowStat showStat, int32_t originValue, int32_t updateValue) {
    // Indexed by the number of ShowStat, so the entries must keep the order of that enum.
    static constexpr std::pair<const char*, LanguageKey> Looks[] = {
        {"", LanguageKey::None},
        {"stat_icon_level", LanguageKey::Level},
        {"stat_icon_atk", LanguageKey::StatAttack},
        {"stat_icon_def", LanguageKey::StatDefence},
        {"stat_icon_overall", LanguageKey::Overall}};
    const auto& [sprite, name] = Looks[size_t(showStat)];
    iconSprite->SetName(sprite);
    nameLabel->SetText(LanguageManager::GetText(name));
    ShowValues(originValue, updateValue);
}

void CommonStatObj3::Set(StatType type, int32_t originValue, int32_t updateValue) {
    ShowName(type);
    ShowValues(originValue, updateValue);
}

void CommonStatObj3::ShowValues(int32_t originValue, int32_t updateValue) {
    constexpr Color Gain{0.486f, 1, 0.714f}, Same{1, 1, 1};
    originLabel->SetText(FormatText("{0:n0}", originValue));
    updateLabel->SetText(FormatText("{0:n0}", updateValue));
    // Only a rise is green: 120 to 135 is, while 135 to 120 or no change stays white.
    updateLabel->SetColor(updateValue > originValue ? Gain : Same);
}

}  // namespace vyr
