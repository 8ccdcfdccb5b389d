// All that was said so far in a story, in bubbles: who speaks next stands on the other side.
#pragma once
#include <utility>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Panel;
class ScrollView;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueChatLogBox;
class DialogueManager;

class DialogueChatLogPanel : public Component {
  public:
    using ChatList = std::vector<std::pair<int32_t, int32_t>>;  // name and text of each line

    void Init(DialogueManager& manager);
    void ShowLog(const ChatList& chatList);  // with the newest in view
    void Hide() { Off(); }

  private:
    void AddDialog(const ChatList& chatList);  // those that are new in it
    void Clear();
    void PlaceBoxes();

    Beside<Panel> NAMED(_panel);
    Child<TouchBox> NAMED(cover);  // nothing behind it is touched
    Click NAMED(closeButton, &DialogueChatLogPanel::Hide);
    Child<ScrollView> NAMED(scrollview);
    Template<DialogueChatLogBox> NAMED(chatLogBoxPref);

    Ref<DialogueManager> _manager;
    std::vector<Ref<DialogueChatLogBox>> _chatLogBoxList;
    size_t _nextLogIndex = 0;
};

}  // namespace vyr
