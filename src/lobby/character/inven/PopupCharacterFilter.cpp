/*
 * Lets the player edit a copy of the opener's filters and writes it back only after OK. SetDetail
 * makes the copy and one column per filter type; the columns share that copy, so their taps change
 * it directly and the popup has nothing to collect. ClickOkBtn merely sets a flag and closes;
 * CloseDetail, which any closing is meant to reach, does the writing.
 */
#include "lobby/character/inven/PopupCharacterFilter.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/inven/FilterValues.h"

COMPONENT(vyr::PopupCharacterFilter)
COMPONENT(vyr::PopupCharacterFilterGroupObj)
COMPONENT(vyr::PopupCharacterFilterObj)

namespace vyr {

void PopupCharacterFilter::SetDetail(const Values& values) {
    constexpr float Edges = 63, Column = 333;
    constexpr int FewestColumns = 2;
    _values = values;
    _isApplied = false;
    titleLabel->SetText(values.title.empty() ? LanguageManager::GetText(LanguageKey::Filter) : values.title);
    // Without filters from the opener the copy is empty, and so there are no columns.
    _chosen = std::make_shared<UnitOrder::Filters>(values.filters ? *values.filters : UnitOrder::Filters());
    std::vector<CharacterFilterType> types;
    for (const auto& [type, chosen] : *_chosen) types.push_back(type);
    int count = static_cast<int>(types.size());
    // Three columns give 63 + 3 * 333 = 1062; one or none still gets the width of two, 729.
    GetComponent<Sprite>()->SetWidth(Edges + Column * static_cast<float>(std::max(FewestColumns, count)));
    _groups.Show(*groupPattern, count, [&](int i, PopupCharacterFilterGroupObj& group) {
        group.Set(_chosen, types[static_cast<size_t>(i)]);
    });
    LayOutAgain(*GetObject());
}

void PopupCharacterFilter::ClickOkBtn() {
    _isApplied = true;
    Close();
}

void PopupCharacterFilter::CloseDetail() {
    // Reading the flag also clears it, so one OK is applied once.
    if (!std::exchange(_isApplied, false)) return;
    // Written into the opener's own object before refresh runs, so that refresh already sees the
    // new choice.
    if (_values.filters) *_values.filters = *_chosen;
    if (_values.refresh) _values.refresh();
}

// ---- a column ----

void PopupCharacterFilterGroupObj::Set(std::shared_ptr<UnitOrder::Filters> filters,
                                       CharacterFilterType type) {
    _filters = std::move(filters);
    _type = type;
    titleLabel->SetText(FilterValues::TitleOf(type));
    std::vector<FilterValues::Entry> entries = FilterValues::Of(type);
    _filterValues.clear();
    for (const FilterValues::Entry& entry : entries) _filterValues.push_back(entry.Value);
    // One button more than there are values: button 0 is "all", and button i stands for entries[i
    // - 1].
    _objs.Show(*filterPattern, static_cast<int>(entries.size()) + 1,
               [&](int i, PopupCharacterFilterObj& obj) {
                   obj.Init(i, [this](int index) { ClickFilter(index); });
                   if (i == 0) return obj.Set(LanguageManager::GetText(LanguageKey::FilterAll));
                   const FilterValues::Entry& entry = entries[static_cast<size_t>(i - 1)];
                   obj.Set(entry.Name, entry.Picture);
               });
    RefreshFilter();
    scrollView->ResetPosition();
}

void PopupCharacterFilterGroupObj::ClickFilter(int index) {
    std::vector<int32_t>& chosen = _filters->At(_type);
    // Tapping "all" empties the choice. Any other button toggles its value: with {2, 5} chosen,
    // tapping 5 erases it and leaves {2}; tapping it again erases nothing, so 5 is added.
    if (index == 0)
        chosen.clear();
    else if (int32_t value = _filterValues[static_cast<size_t>(index - 1)]; std::erase(chosen, value) == 0)
        chosen.push_back(value);
    RefreshFilter();
}

void PopupCharacterFilterGroupObj::RefreshFilter() {
    const std::vector<int32_t>& chosen = _filters->At(_type);
    // "All" is lit exactly when nothing is chosen, so it goes out with the first value and comes
    // back when the last one is removed.
    _objs[0].SetOn(chosen.empty());
    for (size_t i = 0; i < _filterValues.size(); i++)
        _objs[static_cast<int>(i) + 1].SetOn(std::ranges::count(chosen, _filterValues[i]) > 0);
}

void PopupCharacterFilterObj::SetOn(bool isOn) {
    SetSelected(isOn);
    checkSprite->SetActive(isOn);
}

}  // namespace vyr
