// The menu of what a list can be sorted by.
//
//   orderType->Init([this] { orderTypeButton->On(); }, Bound(this, &List::ChooseType));
//   orderType->Show({"Level", "Name"}, _current);
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Panel;
}

namespace vyr {

class PickButton;

class LobbyCharacterInvenOrderType : public Component {
  public:
    void Init(std::function<void()> closeAction, std::function<void(int index)> clickAction);
    void Show(const std::vector<std::string>& names, int current);
    void Close();

  private:
    void ClickOrderType(int index);

    std::function<void()> _closeAction;
    std::function<void(int index)> _clickAction;
    Rows<PickButton> _btns;

    Beside<Panel> NAMED(_panel);
    Click NAMED(blind, &LobbyCharacterInvenOrderType::Close);  // a tap beside it closes it
    Child<Object> NAMED(menuObj);
    Template<PickButton> NAMED(btnPattern, Inside(menuObj));
};

}  // namespace vyr
