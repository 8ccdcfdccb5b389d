// Shows one of several texts; a click opens the list to choose from.
#pragma once
#include <string>
#include <vector>

#include "engine/Event.h"
#include "engine/widgets/Widget.h"

namespace engine {

class TouchBox;

class Dropdown : public Widget {
  public:
    Event<> Changed;

    const std::vector<std::string>& Items() const { return _items; }
    // The first one is chosen if the old choice is not among them.
    void SetItems(std::vector<std::string> items);
    int Index() const { return _index; }  // -1 without items
    void SetIndex(int index);
    std::string Value() const { return _index < 0 ? std::string() : _items[_index]; }
    void SetValue(const std::string& item);  // nothing happens when it is not there

    bool IsOpen() const { return _list; }
    void Open();
    void Close();

    void OnWake() override;
    void OnDisable() override;
    void Draw(const Brush& brush) const override;
    std::string Caption() const override { return Value(); }
    void OnCopy(const Component& original) override;

  private:
    Beside<TouchBox> NAMED(_touches);
    std::vector<std::string> _items;
    int _index = -1;
    Ref<Object> _list;  // while it is open: "list", with "item0" and so on below it
};

}  // namespace engine
