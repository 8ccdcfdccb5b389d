// A control that the tutorial may ask the player to press. Screens and popups name theirs when they set
// themselves up; once the tutorial is over that does nothing.
//
//   TutoButton::InitTutoButton(startButton->GetObject(), TutoButton::Type::LobbyGameReadyBattle);
#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "data/tables/TutorialInfo.h"
#include "engine/Ref.h"
#include "engine/draw/Color.h"

namespace engine {
class Object;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class TutoButton {
  public:
    using Type = TutorialInfo::TutoButtonType;

    // What is named once keeps its type. The others are shown with it.
    static void InitTutoButton(Object* control, Type type, std::vector<Object*> subObjects = {});
    // Rows and cards are used again for something else.
    static void InitTutoButton(Object* control, Type type, bool isIt);

    TutoButton() = default;
    TutoButton(Object* control, Type type, std::vector<Object*> subObjects);

    Type ButtonType{};
    Ref<Object> Control;  // none when it has gone
    std::vector<Ref<Object>> SubObjectList;

    bool IsShown() const;          // it is there, and can be seen
    Rect WorldRect() const;        // in the units of the interface
    Rect GetTouchRect() const;     // pixels of the screen; empty when no camera shows it
    bool CheckHit(Type buttonType, glm::vec2 touchScreenPos) const;
    void BringIntoSight() const;   // a list around it moves
    void PlayTouchEvent() const;   // as a click would

  private:
    Ref<TouchBox> _box;
};

}  // namespace vyr
