#include "story/player/DialogueChatLogPanel.h"

#include "engine/widgets/Panel.h"
#include "story/player/DialogueManager.h"

COMPONENT(vyr::DialogueChatLogPanel)

namespace vyr {

void DialogueChatLogPanel::Init(DialogueManager& manager) {
    _manager = &manager;
    Hide();
}

void DialogueChatLogPanel::AddDialog(const ChatList&) {}

void DialogueChatLogPanel::ShowLog(const ChatList& chatList) {
    On();
    AddDialog(chatList);
}

}  // namespace vyr
