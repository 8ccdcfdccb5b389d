// A box with a check mark that a click sets or clears. Of those in one group only one is set.
#pragma once
#include "engine/Event.h"
#include "engine/widgets/Widget.h"

namespace engine {

class TouchBox;

class Toggle : public Widget {
  public:
    Event<> Changed;

    bool Value() const { return _value; }
    void SetValue(bool value);
    int Group() const { return _group; }  // 0: none
    void SetGroup(int group) { _group = group; }

    void OnWake() override;
    void Draw(const Brush& brush) const override;
    std::string Caption() const override { return _value ? "on" : "off"; }
    void OnCopy(const Component& original) override;

  private:
    Beside<TouchBox> NAMED(_touches);
    bool _value = Authored("value", false);
    int _group = Authored("group", 0);
};

}  // namespace engine
