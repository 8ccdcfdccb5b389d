/*
 * SetTabs keeps the tabs it has and makes or destroys only the difference. Taps go through Click,
 * which tells the listeners; both use the virtual Select, so what a derived row adds there happens
 * for them too.
 */
#include "ui/pieces/TabRow.h"

#include "engine/Scene.h"
#include "engine/widgets/Placement.h"
#include "ui/SoundManager.h"
#include "ui/pieces/Badge.h"

COMPONENT(vyr::TabRow)

namespace vyr {

void TabRow::SetTabs(const std::vector<std::string>& captions, const std::vector<std::string>& pictures) {
    // Taken from the end, so the index that each remaining tab got in Init still holds.
    while (_tabs.size() > captions.size()) {
        _tabs.back()->GetObject()->Destroy();
        _tabs.pop_back();
    }
    for (size_t i = 0; i < captions.size(); i++) {
        if (i == _tabs.size()) {
            _tabs.push_back(MakeInstance(tabPattern.Get(), GetObject()));
            _tabs[i]->Init(int(i), [this](int index) { Click(index); });
        }
        std::string picture = i < pictures.size() ? pictures[i] : "";
        _tabs[i]->Set(captions[i], picture);
        _tabs[i]->SetLocked(picture == Lock);
    }
    LayOutAgain(*GetObject());
    // The choice stays if its tab does: with 3 tabs left, 4 becomes 2, while -1 stays none.
    Select(std::min(_selected, Count() - 1));
}

void TabRow::Select(int index) {
    _selected = index;
    for (int i = 0; i < Count(); i++) (*this)[i].SetSelected(i == index);
}

void TabRow::Click(int index) {
    if (index == _selected) return TappedAgain.Run(index);
    SoundManager::PlaySfxFile("tab");
    // Before Chosen runs, so that listeners already find the new tab in Selected().
    Select(index);
    Chosen.Run(index);
}

void TabRow::SetBadge(int index, int count) { Badge::On(*(*this)[index].GetObject()).ShowCount(count); }

}  // namespace vyr
