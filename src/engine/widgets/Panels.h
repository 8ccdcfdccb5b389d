// All panels of the program in their order, and what has to be settled each frame before anything is drawn.
#pragma once
#include <vector>

#include "engine/Engine.h"
#include "engine/Event.h"
#include "engine/Ref.h"

namespace engine {

class Panel;
class UiElement;

class Panels : public Service {
  public:
    static constexpr int FirstQueue = 3000;  // of the lowest panel

    void Add(Panel& panel);
    void Remove(Panel& panel);
    const std::vector<Panel*>& Sorted();   // running ones, the lowest first
    void AddHomeless(UiElement& element);  // its panel goes: it looks for another one
    // Of the uppermost widget among all panels that stand as high as this one: what lies over all of them.
    int LastQueueBeside(const Panel& panel) const;
    void OrderChanged() { _isOrdered = false; }
    void DepthChanged() { _isSorted = _isOrdered = false; }
    uint64_t NextNumber() { return ++_lastNumber; }  // for what is drawn in the order of its creation

    Event<> Ordered;  // the queues have changed: what keeps beside a widget follows before anything is drawn

    // Gives each group of like widgets its queue.
    void OnDraw() override;

  private:
    std::vector<Panel*> _panels;
    std::vector<Ref<UiElement>> _homeless;
    bool _isSorted = true, _isOrdered = true;
    uint64_t _lastNumber = 0;
};

}  // namespace engine
