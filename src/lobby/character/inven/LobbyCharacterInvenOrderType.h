// The menu of what a list can be sorted by.
//
//   orderType->Init([this] { orderTypeButton->On(); }, Bound(this, &List::RefreshOrderType));
//   orderType->Show({CharacterOrderType::Level, CharacterOrderType::Name}, _current);
#pragma once
#include <functional>
#include <vector>

#include "data/enums/ListOrderTypes.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Panel;
}

namespace vyr {

class PickButton;

class LobbyCharacterInvenOrderType : public Component {
  public:
    void Init(std::function<void()> closeAction, std::function<void(CharacterOrderType)> clickAction);
    void Show(std::vector<CharacterOrderType> types, CharacterOrderType current);
    void Close();

  private:
    void ClickOrderType(int index);

    std::function<void()> _closeAction;
    std::function<void(CharacterOrderType)> _clickAction;
    std::vector<CharacterOrderType> _types;
    Rows<PickButton> _btns;

    Beside<Panel> NAMED(_panel);
    Click NAMED(blind, &LobbyCharacterInvenOrderType::Close);  // a tap beside it closes it
    Child<Object> NAMED(menuObj);
    Template<PickButton> NAMED(btnPattern, Inside(menuObj));
};

}  // namespace vyr
