// What is said in a channel of the chat: the last messages, and new ones as they come.
#pragma once
#include "data/enums/ChatChannelType.h"
#include "engine/Component.h"
#include "lobby/chat/MessageRows.h"

namespace vyr {

class PopupChatMessageObj;
class PopupChatPlayerSelect;
struct ChatMessage;

class PopupChatNormal : public Component {
  public:
    void Init();
    void Set(ChatChannelType channel);  // at each opening of the popup
    void Show();
    void Hide();
    void ResetChatScroll();

  private:
    void UpdateMessage();
    void ClickMessage(uint64_t messageId);
    void PlacePlayerSelect();
    void ForgetSelected();
    void ClickCloseWarning();

    ChatChannelType _channel{};
    MessageRows<PopupChatMessageObj, uint64_t> _chatObjList;
    uint64_t _selectedId = 0;  // of the message whose player has the menu; 0: none

    Child<Object> NAMED(warningObj);
    Click NAMED(closeWarningButton, &PopupChatNormal::ClickCloseWarning, Inside(warningObj));
    Child<ScrollView> NAMED(scrollView);
    Template<PopupChatMessageObj> NAMED(messagePattern, Inside(scrollView));
    Child<PopupChatPlayerSelect> NAMED(playerSelect, Inside(scrollView), StartsOff);
};

}  // namespace vyr
