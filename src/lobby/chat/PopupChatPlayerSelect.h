// What can be done about somebody who has written: look at the profile, or hear no more of that player.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "net/chat/ChatRecords.h"

namespace engine {
class Label;
class Panel;
}  // namespace engine

namespace vyr {
using namespace engine;

class PopupChatPlayerSelect : public Component {
  public:
    void Init(std::function<void()> hidden) { _hidden = std::move(hidden); }
    void Show(const ChatUser& player);
    void Hide();

  private:
    bool IsBlocked() const;
    void ClickProfileBtn();
    void ClickBlockBtn();

    ChatUser _player;
    std::function<void()> _hidden;

    Beside<Panel> NAMED(_panel);  // above the messages
    Click NAMED(blind, &PopupChatPlayerSelect::Hide);  // a tap beside it
    Click NAMED(profileButton, &PopupChatPlayerSelect::ClickProfileBtn);
    Click NAMED(blockButton, &PopupChatPlayerSelect::ClickBlockBtn);
    Child<Label> NAMED(blockLabel, Inside(blockButton));
};

}  // namespace vyr
