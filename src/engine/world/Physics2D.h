// Round bodies that fall, roll and bounce in the plane of x and y.
//
//   CircleBody* ball = object->AddComponent<CircleBody>();
//   ball->Radius = 1.5f, ball->Mass = 2;
//   ball->Touched.Add([](CircleBody& other) { … });      // it began to touch another one
//   object->AddComponent<Wall>()->Set({0, 0}, {20, 0});
//
// All sizes are in the units of the world. Code may put a body somewhere else at any time.
#pragma once
#include <glm/vec2.hpp>

#include "engine/Component.h"
#include "engine/Event.h"

class b2Body;

namespace engine {

class PhysicsWorld;

class CircleBody : public Component {
  public:
    float Radius = 0.5f, Mass = 1, Friction = 0.4f, Bounce = 0;
    bool IsSimulated = true;  // off: it neither moves nor is touched

    Event<CircleBody&> Touched;

    void OnEnable() override;
    void OnDisable() override;
    void OnCopy(const Component& original) override;

  private:
    friend class PhysicsWorld;
    b2Body* _body = nullptr;
    float _madeWith[4] = {};  // radius, mass, friction, bounce
    glm::vec3 _shownAt{0.0f};
};

// A line that bodies don't pass, in the axes of its object.
class Wall : public Component {
  public:
    void Set(glm::vec2 from, glm::vec2 to);

    void OnEnable() override;
    void OnDisable() override;
    void OnCopy(const Component& original) override;

  private:
    friend class PhysicsWorld;
    glm::vec2 _from{0.0f}, _to{0.0f};
    b2Body* _body = nullptr;
};

void SetGravity2D(glm::vec2 gravity);  // (0, -9.81) at the start

}  // namespace engine
