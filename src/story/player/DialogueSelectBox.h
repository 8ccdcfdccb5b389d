// A question of a story with its answers. Each leads to another scene.
#pragma once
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
    Beside<TouchBox> NAMED(touches);
    Child<Sprite> NAMED(selectedImg);
    Child<Label> NAMED(textLabel);
};

class DialogueSelectBox : public Component {
  public:
    void Init(DialogueManager& manager);
    void Set(const DialogueInfo::SelectSceneData* data);
    void Hide() { Off(); }

  private:
    void SelectContent(int index);

    Beside<Panel> NAMED(_panel);
    Child<Label> NAMED(textLabel);
    Child<Object> NAMED(obj);
    Template<DialogueSelectContent> NAMED(contentPref);
    std::vector<Ref<DialogueSelectContent>> _contentList;
    Ref<DialogueManager> _manager;
    const DialogueInfo::SelectSceneData* _data = nullptr;
};

}  // namespace vyr
