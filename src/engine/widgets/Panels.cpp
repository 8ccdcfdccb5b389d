/*
 * Keeps the panels in drawing order and shares out queue numbers from the lowest panel to the
 * highest. Sorted works out the places when they are stale. OnDraw first lets homeless elements
 * look for a panel, since that can change the order, then gives out queues anew if needed.
 */
#include "engine/widgets/Panels.h"

#include <algorithm>

#include "engine/widgets/Panel.h"

namespace engine {

void Panels::Add(Panel& panel) {
    _panels.push_back(&panel);
    _isSorted = _isOrdered = false;
}

// Taking one out leaves the others in order, so only the queues need renewing; the places keep a
// gap.
void Panels::Remove(Panel& panel) {
    std::erase(_panels, &panel);
    _isOrdered = false;
}

const std::vector<Panel*>& Panels::Sorted() {
    if (std::exchange(_isSorted, true)) return _panels;
    std::vector<std::pair<std::vector<int64_t>, Panel*>> keys;
    for (Panel* panel : _panels) keys.emplace_back(panel->OrderKey(), panel);
    std::sort(keys.begin(), keys.end());
    for (size_t i = 0; i < keys.size(); i++) {
        _panels[i] = keys[i].second;
        _panels[i]->_place = int(i);
        _panels[i]->_height = keys[i].first[0];
    }
    return _panels;
}

int Panels::LastQueueBeside(const Panel& panel) const {
    int last = panel._lastQueue;
    for (const Panel* other : _panels) {
        if (!panel._firstQueue && !other->_firstQueue && other->_height == panel._height)
            last = std::max(last, other->_lastQueue);
    }
    return last;
}

void Panels::AddHomeless(UiElement& element) { _homeless.push_back(&element); }

void Panels::OnDraw() {
    for (const Ref<UiElement>& element : std::exchange(_homeless, {})) {
        if (element) element->OnParentChange();
    }
    if (_isOrdered) return;
    _isOrdered = true;
    int next = FirstQueue;
    for (Panel* panel : Sorted()) {
        // A panel with a queue of its own leaves `next` alone, so those after it go on where the
        // others ended.
        if (panel->_firstQueue) {
            panel->AssignQueues(*panel->_firstQueue);
        } else {
            next = panel->AssignQueues(next);
        }
    }
    Ordered.Run();
}

}  // namespace engine
