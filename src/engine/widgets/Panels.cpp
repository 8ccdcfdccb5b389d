#include "engine/widgets/Panels.h"

#include <algorithm>

#include "engine/widgets/Panel.h"

namespace engine {

void Panels::Add(Panel& panel) {
    _panels.push_back(&panel);
    _isSorted = _isOrdered = false;
}

void Panels::Remove(Panel& panel) {
    std::erase(_panels, &panel);
    _isOrdered = false;
}

const std::vector<Panel*>& Panels::Sorted() {
    if (!_isSorted) {
        std::sort(_panels.begin(), _panels.end(), [](const Panel* a, const Panel* b) {
            return a->_depth != b->_depth ? a->_depth < b->_depth : a->_number < b->_number;
        });
    }
    _isSorted = true;
    return _panels;
}

void Panels::AddAnchored(UiElement& element) { _anchored.push_back(&element); }
void Panels::AddHomeless(UiElement& element) { _homeless.push_back(&element); }

void Panels::OnDraw() {
    for (const Ref<UiElement>& element : std::exchange(_homeless, {})) {
        if (element) element->OnParentChange();
    }
    std::erase_if(_anchored, [](const Ref<UiElement>& element) { return !element; });
    for (size_t i = 0; i < _anchored.size(); i++) {
        if (UiElement* element = _anchored[i]; element->IsRunning()) element->UpdateAnchors();
    }
    if (_isOrdered) return;
    _isOrdered = true;
    int next = FirstQueue;
    for (Panel* panel : Sorted()) {
        if (panel->_firstQueue) {
            panel->AssignQueues(*panel->_firstQueue);
        } else {
            next = panel->AssignQueues(next);
        }
    }
}

}  // namespace engine
