// A question of a story with its answers. Each leads to another scene.
#pragma once
#include <string>
#include <vector>

#include "engine/Component.h"
#include "story/script/DialogueInfo.h"

namespace engine {
class Label;
class Panel;
class Sprite;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueManager;

class DialogueSelectContent : public Component {
  public:
    void OnWake() override;
    void Set(const std::string& text);

    // Public because the box listens to its clicks, while the row itself listens to presses.
    Beside<TouchBox> NAMED(touches);

  private:
    Child<Sprite> NAMED(selectedImg);
    Child<Label> NAMED(textLabel);
};

class DialogueSelectBox : public Component {
  public:
    void Init(DialogueManager& manager);
    // The data are not copied and must live until an answer is chosen.
    void Set(const DialogueInfo::SelectSceneData* data);
    void Hide() { Off(); }

  private:
    // The index is that of the answer in the ContentList of the question shown.
    void SelectContent(int index);

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(questionObj);
    Child<Label> NAMED(textLabel, Inside(questionObj));
    Child<Object> NAMED(obj);
    Template<DialogueSelectContent> NAMED(contentPref);
    // Grows to the longest question so far; rows past the present answers are switched off.
    std::vector<Ref<DialogueSelectContent>> _contentList;
    Ref<DialogueManager> _manager;
    // Not owned, and null until the first Set.
    const DialogueInfo::SelectSceneData* _data = nullptr;
};

}  // namespace vyr
