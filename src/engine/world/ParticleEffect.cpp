/*
 * Plays effects as a small state machine and draws them from the time played. Start, Stop and
 * Pause change the state, OnAnimate moves the time on and ends what doesn't loop, and Draw turns
 * the time into a part from 0 to 1. With that part it draws either the effect's look, flat in an
 * interface, or a ring of sparks in the world. MakeEffect sets up a new one that is stopped.
 */
#include "engine/world/ParticleEffect.h"

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/Clock.h"
#include "engine/draw/Painter.h"
#include "engine/media/Media.h"
#include "engine/world/Facing.h"
#include "engine/world/Material.h"

COMPONENT(engine::ParticleEffect)

namespace engine {

template <class Action>
void ParticleEffect::ForAll(bool withChildren, Action action) {
    if (!withChildren) return action(*this);
    for (ParticleEffect* effect : GetObject()->GetComponentsInChildren<ParticleEffect>(true)) action(*effect);
}

// Only a stopped effect begins at 0 and is logged; a paused one keeps its time. One that neither
// loops nor has a duration is logged but stays stopped. Inactive ones are passed over here,
// although ForAll reaches them.
void ParticleEffect::Start() {
    if (_state == State::Playing || !IsActive()) return;
    if (_state == State::Stopped) {
        _time = 0;
        Engine::Get<Media>().LogStart(StartKind::Effect, Name, *GetObject());
    }
    _state = Loops || Duration > 0 ? State::Playing : State::Stopped;
}

void ParticleEffect::Play(bool withChildren) {
    ForAll(withChildren, [](ParticleEffect& effect) { effect.Start(); });
}

void ParticleEffect::Stop(bool withChildren) {
    ForAll(withChildren, [](ParticleEffect& effect) { effect._state = State::Stopped; });
}

void ParticleEffect::Pause(bool withChildren) {
    ForAll(withChildren, [](ParticleEffect& effect) {
        // A stopped effect must not become paused, or the next Play would go on from its old time
        // instead of from the start.
        if (effect.IsPlaying()) effect._state = State::Paused;
    });
}

void ParticleEffect::SetSpeed(float speed, bool withChildren) {
    ForAll(withChildren, [=](ParticleEffect& effect) { effect.Speed = speed; });
}

void ParticleEffect::OnDisable() { _state = State::Stopped; }

void ParticleEffect::OnAnimate() {
    if (_state != State::Playing) return;
    // A negative speed counts as 0, so time never runs back. The time of a looping effect keeps
    // growing, and Draw cuts it into rounds.
    _time += (IsRealTime ? Clock::RealDelta() : Clock::Delta()) * std::max(Speed, 0.0f);
    if (!Loops && _time >= Duration) _state = State::Stopped;
}

// The state and the time are not taken over, so copying a playing effect doesn't start the copy.
// The look is shared, not copied.
void ParticleEffect::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const ParticleEffect& other = static_cast<const ParticleEffect&>(original);
    Name = other.Name, HasLabel = other.HasLabel, Duration = other.Duration, Lifetime = other.Lifetime,
    Loops = other.Loops;
    Speed = other.Speed, IsRealTime = other.IsRealTime, StartColor = other.StartColor;
    Look = other.Look, Area = other.Area, Stretch = other.Stretch;
}

void ParticleEffect::Draw(Painter& painter, const View& view) {
    if (_state == State::Stopped || Alpha <= 0) return;
    // The lower bounds keep the divisions below away from zero. A loop with a Lifetime of 0.6 is
    // at 0.5 after 1.5 seconds, because 0.3 remain after two rounds; a single effect with a
    // Duration of 2 is at 0.25 after half a second.
    float length = Loops ? std::max(Lifetime, 0.2f) : std::max(Duration, 1e-3f);
    float part = Loops ? std::fmod(_time, length) / length : std::min(_time / length, 1.0f);
    // Seen from straight ahead, as in an interface. Those that lie in the world below a camera are made for
    // one, too: there they are so much smaller as pixels are.
    constexpr float PixelSize = 0.05f;
    bool isFlat =
        view.Eye.w == 0 && (std::abs(view.Eye.z) > 0.999f ||
                            (std::abs(view.Eye.y) > 0.999f && GetObject()->WorldScale().x < PixelSize));
    isFlat ? DrawFlat(painter, view, part) : DrawSparks(painter, view, part);
}

// Between widgets.
void ParticleEffect::DrawFlat(Painter& painter, const View& view, float part) {
    constexpr glm::vec2 Small{100, 100};
    if (!Look) return;
    Clipped clipped(*this, painter, view);
    glm::vec3 middle = GetObject()->Position();
    Color tint = StartColor * (SharedMaterial() ? SharedMaterial()->Tint() : Color());
    tint.a *= Alpha;
    glm::mat4 place = glm::translate(glm::mat4(1), middle);
    // Seen from above or below, the object's rotation and scale count as well; seen along z only
    // its position does. The stretch is multiplied last, so it works along the effect's own axes.
    if (std::abs(view.Eye.y) > 0.999f)
        place = glm::scale(place * glm::mat4_cast(GetObject()->Rotation()), GetObject()->WorldScale());
    place = glm::scale(place, glm::vec3(Stretch, 1));
    DrawEffect(*Look, {painter, OrderAt(middle, view), painter.PlaneOf(place),
                       (Area == glm::vec2(0) ? Small : Area) / 2.0f, _time, part, Loops, tint,
                       HasLabel ? std::string_view(Name) : std::string_view()});
}

// Sparks that fly out of a ring, over and over in one that loops.
void ParticleEffect::DrawSparks(Painter& painter, const View& view, float part) {
    const Object& object = *GetObject();
    glm::vec3 middle = object.Position(), right = SideOf(view, middle, {0, 1, 0}),
              up = glm::cross(ToEye(view, middle), right);
    // Sparks start fast and slow down: halfway through, out is already 0.75. A single burst fades
    // to nothing, while a loop goes only from 0.8 to 0.4 of its opacity.
    float radius = 0.5f * object.WorldScale().x, out = 1 - (1 - part) * (1 - part);
    Color color = StartColor;
    color.a *= Loops ? 0.8f - 0.4f * part : 1 - part * part;

    std::vector<Vertex> corners;
    // Adds one spark as two triangles, broad at its inner end and a tenth as wide at the outer.
    // Lengths are in radii, so sparks grow with the object.
    auto add = [&](float angle, float from, float to, float width) {
        glm::vec3 ray = right * std::cos(angle) + up * std::sin(angle),
                  side = glm::cross(ToEye(view, middle), ray) * (width * radius);
        glm::vec3 a = middle + ray * (from * radius), b = middle + ray * (to * radius);
        for (glm::vec3 corner : {a - side, a + side, b, b + side * 0.1f, a - side, b - side * 0.1f})
            corners.push_back({corner, {}, color});
    };
    // Eight sparks stand an eighth of a turn apart, and the ring turns a little with part.
    // Halfway, each reaches from 0.625 to 1.0125 radii and is 0.063 wide to either side.
    for (int i = 0; i < 8; ++i)
        add(i * 0.7853982f + part, 0.25f + 0.5f * out, 0.45f + 0.75f * out, 0.09f * (1.2f - part));
    DrawTriangles(painter, view, corners, {});
    if (!HasLabel) return;
    Clipped clipped(*this, painter, view);
    DrawLetters(painter, view, OrderAt(middle, view), Name, middle, 0.26f * object.WorldScale().x,
                Color{1, 1, 1, color.a}, true);
}

ParticleEffect* MakeEffect(std::string name, Object* parent) {
    Object* object = Object::Create(name, parent);
    if (parent) object->SetLayer(parent->Layer());
    ParticleEffect* effect = object->AddComponent<ParticleEffect>();
    // Length and colour are looked up before the name is moved away; after that only effect->Name
    // may be used.
    effect->Duration = Engine::Get<Media>().GetLengths().Seconds(LengthKind::Effect, name);
    effect->StartColor = Lerp(Color::FromName(name), Color{}, 0.35f);
    effect->Name = std::move(name);
    effect->Look = &Engine::Get<EffectLooks>().Of(effect->Name);
    // Each effect gets its own material, so tinting one leaves the others alone. From queue 3000
    // on, GetPaint doesn't let it hide others.
    auto material = std::make_shared<Material>();
    material->Queue = 3000;
    effect->SetSharedMaterial(std::move(material));
    return effect;
}

}  // namespace engine
