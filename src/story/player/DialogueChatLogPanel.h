// All that was said so far in a story.
#pragma once
#include <utility>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class DialogueManager;

class DialogueChatLogPanel : public Component {
  public:
    using ChatList = std::vector<std::pair<int32_t, int32_t>>;  // name and text of each line

    void Init(DialogueManager& manager);
    void AddDialog(const ChatList& chatList);  // those that are new in it
    void ShowLog(const ChatList& chatList);
    void Hide() { Off(); }

  private:
    Beside<Panel> NAMED(_panel);
    Ref<DialogueManager> _manager;
};

}  // namespace vyr
