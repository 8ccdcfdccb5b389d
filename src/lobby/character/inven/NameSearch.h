// Finds characters by their names: a field to type in, and a button that empties it.
//
//   nameSearch->Init(Bound(this, &List::RefreshList));
//   if (nameSearch->Finds(name)) units.push_back(unit);
#pragma once
#include <functional>
#include <string>

#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {
using namespace engine;

class NameSearch : public Component {
  public:
    void Init(std::function<void()> changed);
    bool Finds(const std::string& name) const;  // anybody while nothing is typed

  private:
    void Refresh();
    void ClickReset();

    std::function<void()> _changed;

    Child<TextInput> NAMED(nameInput);
    Click NAMED(searchResetButton, &NameSearch::ClickReset, StartsOff);
};

}  // namespace vyr
