// Looks at the home's room from above. It glides in when the screen opens; a finger moves it, two make it
// see more or less.
#pragma once
#include <glm/vec3.hpp>

#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Camera;
class MeshRenderer;
}  // namespace engine

namespace vyr {
using namespace engine;

class MyHomeCamera : public Component {
  public:
    void Init();
    void StartMoving(int touchId);  // a finger has come down; a unit below it is tapped
    void SetOrthoSize(float size);  // half the height of what it sees
    void Zoom(float spread);        // as far as fingers that have moved apart so much, in screens
    glm::vec3 ClampPosition(glm::vec3 position) const;  // so that the room stays in sight

    // Where a point of the screen lies in this object's plane once the camera has glided in. It is told from
    // the middle, to the right and up, in lines of an interface of 1080.
    static glm::vec3 PlaceOf(glm::vec2 point);
    static float UnitsPerLine();

    Child<Camera> NAMED(camera);  // moves in the plane of this object

  private:
    Rect GetPosRect() const;
    void MoveTo(glm::vec3 position);
    Routine CoPlayMoving(int touchId);
    Routine CoPlayScaling();

    Child<MeshRenderer> NAMED(_sky, Inside(camera));
    float _size = 0;
    RoutineHandle _coPlayMoving, _coPlayScaling;
};

}  // namespace vyr
