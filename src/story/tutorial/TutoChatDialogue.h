// One of the players speaks, at the foot of the screen, with his picture beside it.
#pragma once
#include "data/tables/TutorialInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class TutoChatDialogue : public Component {
  public:
    Routine Play(const TutorialInfo::TutoChatDialogue* data, bool isBeforeButton);

  private:
    void KeepTextBeside(float figureX);

    Child<Sprite> NAMED(bgSprite);
    Child<Picture> NAMED(imgTexture);
    Child<Sprite> NAMED(nameSprite);
    Child<Label> NAMED(nameLabel, Inside(nameSprite));
    Child<Label> NAMED(chatLabel);
    Child<Object> NAMED(nextArrow);
};

}  // namespace vyr
