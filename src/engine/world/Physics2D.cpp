/*
 * Runs a Box2D world in fixed steps and keeps it in line with the objects of the game. Circles
 * enter a list when enabled and get their bodies before the next steps, while walls make theirs at
 * once. In a frame with steps, changes to objects go into the bodies, the world moves, the results
 * go back to the objects, and only then are touches told.
 */
#include "engine/world/Physics2D.h"

#include <box2d/box2d.h>

#include "engine/Clock.h"
#include "engine/Engine.h"

COMPONENT(engine::CircleBody)
COMPONENT(engine::Wall)

namespace engine {

class PhysicsWorld : public Service, b2ContactListener {
  public:
    PhysicsWorld() { _world.SetContactListener(this); }

    b2World& Get() { return _world; }
    std::vector<CircleBody*>& Circles() { return _circles; }

    void OnAnimate() override {
        constexpr float Step = 1 / 60.0f;
        // Time too short for a step is carried over. A frame of 0.04 seconds makes two steps and
        // leaves about 0.0067; a frame without a step touches neither bodies nor objects.
        _left += Clock::Delta();
        if (_left < Step) return;
        for (CircleBody* circle : _circles) Prepare(*circle);
        for (; _left >= Step; _left -= Step) _world.Step(Step, 8, 3);
        for (CircleBody* circle : _circles) Show(*circle);
        TellTouches();
    }

    // Takes the pointer by reference to clear it, so a second call does nothing.
    static void Drop(b2Body*& body) {
        if (body) body->GetWorld()->DestroyBody(body);
        body = nullptr;
    }

  private:
    // A body is made anew when one of the four numbers differs from those it was made with, and
    // then starts at rest. If just the position differs from what Show left, something else moved
    // the object: the body is put there, keeps its speed, and is woken because Box2D doesn't move
    // sleeping ones.
    void Prepare(CircleBody& circle) {
        const float wanted[4] = {circle.Radius, circle.Mass, circle.Friction, circle.Bounce};
        if (!circle.IsSimulated || !std::equal(wanted, wanted + 4, circle._madeWith)) Drop(circle._body);
        if (!circle.IsSimulated) return;
        glm::vec3 place = circle.GetObject()->Position();
        if (!circle._body) {
            std::copy(wanted, wanted + 4, circle._madeWith);
            Make(circle, place);
        } else if (place != circle._shownAt) {
            circle._body->SetTransform({place.x, place.y}, circle._body->GetAngle());
            circle._body->SetAwake(true);
        }
    }

    void Make(CircleBody& circle, glm::vec3 place) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = {place.x, place.y};
        definition.angle = glm::radians(circle.GetObject()->Angles().z);
        definition.userData.pointer = reinterpret_cast<uintptr_t>(&circle);
        b2CircleShape shape;
        shape.m_radius = std::max(circle.Radius, 0.01f);
        b2FixtureDef fixture;
        fixture.shape = &shape;
        // Box2D works out mass from density and area, so the mass is divided by the circle's area.
        // A mass of 2 with a radius of 0.5 needs a density of about 2.55.
        fixture.density = std::max(circle.Mass, 1e-3f) / (b2_pi * shape.m_radius * shape.m_radius);
        fixture.friction = circle.Friction;
        fixture.restitution = circle.Bounce;
        circle._body = _world.CreateBody(&definition);
        circle._body->CreateFixture(&fixture);
    }

    void Show(CircleBody& circle) {
        if (!circle._body) return;
        Object& object = *circle.GetObject();
        b2Vec2 place = circle._body->GetPosition();
        object.SetPosition({place.x, place.y, object.Position().z});
        glm::vec3 angles = object.Angles();
        object.SetAngles({angles.x, angles.y, glm::degrees(circle._body->GetAngle())});
        // Read back rather than taken from the body, so that it equals exactly what Prepare will
        // read if nobody moves the object.
        circle._shownAt = object.Position();
    }

    // Called in the middle of a step, when Box2D allows no changes to bodies, so touches are only
    // noted. Bodies of walls carry no pointer, which leaves just pairs of circles.
    void BeginContact(b2Contact* contact) override {
        auto circle = [](b2Fixture* fixture) {
            return reinterpret_cast<CircleBody*>(fixture->GetBody()->GetUserData().pointer);
        };
        CircleBody *a = circle(contact->GetFixtureA()), *b = circle(contact->GetFixtureB());
        if (a && b) _touches.emplace_back(a, b);
    }

    // After the steps, because the handlers may remove bodies.
    void TellTouches() {
        // The list is emptied first, so handlers can't disturb the loop. Both are checked again
        // before the second call, as the first handler may have removed one.
        for (auto& [a, b] : std::exchange(_touches, {})) {
            if (a && b) a->Touched.Run(*b);
            if (a && b) b->Touched.Run(*a);
        }
    }

    b2World _world{{0, -9.81f}};
    std::vector<CircleBody*> _circles;
    std::vector<std::pair<Ref<CircleBody>, Ref<CircleBody>>> _touches;
    float _left = 0;
};

void SetGravity2D(glm::vec2 gravity) { Engine::Get<PhysicsWorld>().Get().SetGravity({gravity.x, gravity.y}); }

void CircleBody::OnEnable() { Engine::Get<PhysicsWorld>().Circles().push_back(this); }

void CircleBody::OnDisable() {
    PhysicsWorld::Drop(_body);
    std::erase(Engine::Get<PhysicsWorld>().Circles(), this);
}

void CircleBody::OnCopy(const Component& original) {
    const CircleBody& other = static_cast<const CircleBody&>(original);
    Radius = other.Radius, Mass = other.Mass, Friction = other.Friction, Bounce = other.Bounce,
    IsSimulated = other.IsSimulated;
}

// A running wall is built anew to take up its ends; otherwise they are just kept for OnEnable.
void Wall::Set(glm::vec2 from, glm::vec2 to) {
    _from = from, _to = to;
    if (!IsRunning()) return;
    OnDisable();
    OnEnable();
}

// Equal ends make no body. The ends are turned into world places here, once, so moving the object
// later leaves the wall where it was until it is set or enabled again. The body itself stays at
// the origin and is static, as a b2BodyDef is by default.
void Wall::OnEnable() {
    if (_from == _to) return;
    glm::vec3 from = GetObject()->ToWorld({_from, 0}), to = GetObject()->ToWorld({_to, 0});
    b2EdgeShape shape;
    shape.SetTwoSided({from.x, from.y}, {to.x, to.y});
    b2BodyDef definition;
    _body = Engine::Get<PhysicsWorld>().Get().CreateBody(&definition);
    _body->CreateFixture(&shape, 0);
}

void Wall::OnDisable() { PhysicsWorld::Drop(_body); }

void Wall::OnCopy(const Component& original) {
    const Wall& other = static_cast<const Wall&>(original);
    Set(other._from, other._to);
}

}  // namespace engine
