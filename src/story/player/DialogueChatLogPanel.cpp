/*
 * Shows what was said in a story as a column of bubbles. Each ShowLog adds only the lines that
 * came since the last one, counted by _nextLogIndex, then stacks all boxes anew and scrolls to the
 * end. Init has to come first, because names and texts are read through _manager.
 */
#include "story/player/DialogueChatLogPanel.h"

#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "story/player/DialogueChatLogBox.h"
#include "story/player/DialogueManager.h"

COMPONENT(vyr::DialogueChatLogPanel)

namespace vyr {

void DialogueChatLogPanel::Init(DialogueManager& manager) {
    _manager = &manager;
    Hide();
}

void DialogueChatLogPanel::ShowLog(const ChatList& chatList) {
    On();
    if (chatList.size() < _nextLogIndex) Clear();  // the story has begun anew
    AddDialog(chatList);
    PlaceBoxes();
}

void DialogueChatLogPanel::Clear() {
    for (const Ref<DialogueChatLogBox>& box : _chatLogBoxList) box->GetObject()->Destroy();
    _chatLogBoxList.clear();
    _nextLogIndex = 0;
}

void DialogueChatLogPanel::AddDialog(const ChatList& chatList) {
    const DialogueTextInfo& texts = *_manager->TextInfo;
    for (; _nextLogIndex < chatList.size(); _nextLogIndex++) {
        auto [nameId, textId] = chatList[_nextLogIndex];
        // Lines of one speaker in a row share a box, so an entry of the list need not make a new
        // one.
        if (!_chatLogBoxList.empty() && _chatLogBoxList.back()->NameId() == nameId) {
            _chatLogBoxList.back()->AddText(texts.GetText(textId));
            continue;
        }
        // The side follows the number of boxes, not the person: the first is left, the second
        // right, and somebody may change sides later.
        bool isLeft = _chatLogBoxList.size() % 2 == 0;
        auto* box = MakeInstance(chatLogBoxPref.Get(), scrollview->GetObject());
        box->Set(texts.GetName(nameId), texts.GetText(textId), isLeft);
        _chatLogBoxList.push_back(box);
    }
}

void DialogueChatLogPanel::PlaceBoxes() {
    constexpr float margin = 24, gap = 21;
    scrollview->Stop();
    scrollview->MoveBy(glm::vec3(scrollview->GetPanel()->ClipOffset(), 0));  // as before the first scrolling
    Rect window = scrollview->GetPanel()->Area();
    float y = window.Top() - margin;
    for (const Ref<DialogueChatLogBox>& box : _chatLogBoxList) {
        box->GetObject()->SetLocalPosition({window.x + window.width / 2, y, 0});
        y -= box->Height() + gap;
    }
    // How far the column reaches below the window: with the lower edge at -400 and y at -650,
    // everything moves up by 250. A column that fits gives a negative value and stays at the top.
    float hidden = window.y - y;
    if (hidden > 0) scrollview->MoveBy({0, hidden, 0});
}

}  // namespace vyr
