// What can be done about somebody who has written: look at the profile, or hear no more of that player.
#pragma once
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
    void Show(const ChatUser& player);
    void Hide() { Off(); }

  private:
    bool IsBlocked() const;
    void ClickProfileBtn();
    void ClickBlockBtn();

    ChatUser _player;

    Beside<Panel> NAMED(_panel);  // above the messages
    Click NAMED(profileButton, &PopupChatPlayerSelect::ClickProfileBtn);
    Click NAMED(blockButton, &PopupChatPlayerSelect::ClickBlockBtn);
    Child<Label> NAMED(blockLabel, Inside(blockButton));
};

}  // namespace vyr
