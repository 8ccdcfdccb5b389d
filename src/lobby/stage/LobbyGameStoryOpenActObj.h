// The banner that announces an act which has just opened.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class LobbyGameStoryOpenActObj : public Component {
  public:
    void Set(int32_t actClassId);
    Routine CoPlay();  // and is hidden again

    Child<Widget> NAMED(nameWidget);
    Child<Label> NAMED(numLabel, Inside(nameWidget));
    Child<Label> NAMED(nameLabel, Inside(nameWidget));

  private:
    Beside<Panel> NAMED(_panel);  // over the stages
    Ref<CommonEffect> _effect;
};

}  // namespace vyr
