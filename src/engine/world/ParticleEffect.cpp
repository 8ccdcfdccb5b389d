#include "engine/world/ParticleEffect.h"

#include <glm/geometric.hpp>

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
        if (effect.IsPlaying()) effect._state = State::Paused;
    });
}

void ParticleEffect::SetSpeed(float speed, bool withChildren) {
    ForAll(withChildren, [=](ParticleEffect& effect) { effect.Speed = speed; });
}

void ParticleEffect::OnDisable() { _state = State::Stopped; }

void ParticleEffect::OnAnimate() {
    if (_state != State::Playing) return;
    _time += (IsRealTime ? Clock::RealDelta() : Clock::Delta()) * std::max(Speed, 0.0f);
    if (!Loops && _time >= Duration) _state = State::Stopped;
}

void ParticleEffect::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const ParticleEffect& other = static_cast<const ParticleEffect&>(original);
    Name = other.Name, HasLabel = other.HasLabel, Duration = other.Duration, Lifetime = other.Lifetime,
    Loops = other.Loops;
    Speed = other.Speed, IsRealTime = other.IsRealTime, StartColor = other.StartColor;
}

// Sparks that fly out of a ring, over and over in one that loops.
void ParticleEffect::Draw(Painter& painter, const View& view) {
    if (_state == State::Stopped) return;
    const Object& object = *GetObject();
    glm::vec3 middle = object.Position(), right = SideOf(view, middle, {0, 1, 0}),
              up = glm::cross(ToEye(view, middle), right);
    // Between widgets the units are pixels: there all are of one size.
    bool isFlat = view.Eye.w == 0;
    float pixel = 1 / std::max(glm::length(view.ToPixel(middle + up) - view.ToPixel(middle)), 1e-4f);
    float radius = isFlat ? 34 * pixel : 0.5f * object.WorldScale().x;

    float length = Loops ? std::max(Lifetime, 0.2f) : std::max(Duration, 1e-3f);
    float part = Loops ? std::fmod(_time, length) / length : std::min(_time / length, 1.0f);
    float out = 1 - (1 - part) * (1 - part);
    Color color = Lerp(Color::FromName(Name), Color{}, 0.35f) * StartColor;
    color.a *= Loops ? 0.8f - 0.4f * part : 1 - part * part;

    std::vector<Vertex> corners;
    auto add = [&](float angle, float from, float to, float width) {
        glm::vec3 ray = right * std::cos(angle) + up * std::sin(angle),
                  side = glm::cross(ToEye(view, middle), ray) * (width * radius);
        glm::vec3 a = middle + ray * (from * radius), b = middle + ray * (to * radius);
        for (glm::vec3 corner : {a - side, a + side, b, b + side * 0.1f, a - side, b - side * 0.1f})
            corners.push_back({corner, {}, color});
    };
    for (int i = 0; i < 8; ++i)
        add(i * 0.7853982f + part, 0.25f + 0.5f * out, 0.45f + 0.75f * out, 0.09f * (1.2f - part));
    DrawTriangles(painter, view, corners, {});
    if (!HasLabel) return;
    Clipped clipped(*this, painter, view);
    DrawLetters(painter, view, OrderAt(middle, view), Name, middle,
                isFlat ? 13 * pixel : 0.26f * object.WorldScale().x, Color{1, 1, 1, color.a}, true);
}

ParticleEffect* MakeEffect(std::string name, Object* parent) {
    Object* object = Object::Create(name, parent);
    if (parent) object->SetLayer(parent->Layer());
    ParticleEffect* effect = object->AddComponent<ParticleEffect>();
    effect->Duration = Engine::Get<Media>().GetLengths().Seconds(LengthKind::Effect, name);
    effect->Name = std::move(name);
    auto material = std::make_shared<Material>();
    material->Queue = 3000;
    effect->SetSharedMaterial(std::move(material));
    return effect;
}

}  // namespace engine
