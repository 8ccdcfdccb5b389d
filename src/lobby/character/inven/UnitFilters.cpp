/*
 * Keeps the chosen filter values and a row of chips that mirrors them. The popup and the chips
 * change the same shared values and then run the owner's action. The chips are redrawn only when
 * the owner reads Values, so that action has to lead to such a read, or old chips stay on screen.
 */
#include "lobby/character/inven/UnitFilters.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/inven/FilterValues.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::UnitFilters)

namespace vyr {

void UnitFilters::Init(std::function<void()> changed) {
    _changed = std::move(changed);
    _values = FilterValues::ForUnits();
}

void UnitFilters::ClickFilterBtn() {
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _values, .refresh = Bound(this, _changed)});
}

const UnitOrder::Filters& UnitFilters::Values() {
    ShowChips();
    return *_values;
}

// The first chip takes them all away: the row may be longer than what is seen of it.
void UnitFilters::ShowChips() {
    std::vector<std::pair<CharacterFilterType, int32_t>> chosen;
    for (const auto& [type, values] : *_values) {
        for (int32_t value : values) chosen.emplace_back(type, value);
    }
    // Reading Values often is cheap, and an unchanged choice keeps the row scrolled where it was.
    if (chosen == _chosen) return;
    _chosen = std::move(chosen);
    int count = static_cast<int>(_chosen.size());
    // Two chosen values make three chips, the clearing one and one for each; no values make none
    // at all.
    _chips.Show(*chipPattern, count > 0 ? count + 1 : 0, [&](int i, PickButton& chip) {
        chip.Init(i, [this](int index) { ClickChip(index); });
        chip.SetSelected(i > 0);
        if (i == 0) return chip.Set(LanguageManager::GetText(LanguageKey::FilterClear));
        const auto& [type, value] = _chosen[static_cast<size_t>(i - 1)];
        chip.Set(FilterValues::NameOf(type, value), "kit/glyph close/F156");
    });
    LayOutAgain(*chipRow);
    chipView->ResetPosition();
}

void UnitFilters::ClickChip(int index) {
    // Chip 0 empties every type but keeps the types themselves, since they are the popup's
    // columns. _chosen still matches the chips here, as it is only replaced in ShowChips.
    for (auto& [type, values] : *_values) {
        if (index == 0)
            values.clear();
        else if (type == _chosen[static_cast<size_t>(index - 1)].first)
            std::erase(values, _chosen[static_cast<size_t>(index - 1)].second);
    }
    _changed();
}

}  // namespace vyr
