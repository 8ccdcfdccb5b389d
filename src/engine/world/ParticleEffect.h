// A short burst or a lasting glow: what stands here for the effects of the game.
#pragma once
#include <string>

#include "engine/world/EffectLook.h"
#include "engine/world/Renderer.h"

namespace engine {

class ParticleEffect : public Renderer {
  public:
    std::string Name;
    bool HasLabel = false;             // its name stands in the picture
    const EffectLook* Look = nullptr;  // in the interface; in the world all are sparks
    glm::vec2 Area{0.0f};              // of what it belongs to there, in the world; 0: something small
    glm::vec2 Stretch{1};              // there: less high than wide, it lies on the floor
    float Alpha = 1;                   // of that, too
    float Duration = 1;                // seconds, at speed 1
    float Lifetime = 0.6f;             // of one particle
    bool Loops = false;
    float Speed = 1;
    bool IsRealTime = false;  // whatever the time scale
    Color StartColor;

    // With those in the objects below, inactive ones too, unless told otherwise.
    void Play(bool withChildren = true);  // from the start, or on after a pause
    void Stop(bool withChildren = true);
    void Pause(bool withChildren = true);
    void SetSpeed(float speed, bool withChildren = true);

    bool IsPlaying() const { return _state == State::Playing; }
    bool IsPaused() const { return _state == State::Paused; }
    float Time() const { return _time; }  // played since the start, at its speed

    void OnAnimate() override;
    void OnDisable() override;  // switched off it stops
    void OnCopy(const Component& original) override;
    void Draw(Painter& painter, const View& view) override;

  private:
    enum class State { Stopped, Playing, Paused };
    void Start();
    void DrawFlat(Painter& painter, const View& view, float part);
    void DrawSparks(Painter& painter, const View& view, float part);
    template <class Action>
    void ForAll(bool withChildren, Action action);

    State _state = State::Stopped;
    float _time = 0;
};

// With its length, and a material of its own in the queue of what is see-through. It waits for Play.
ParticleEffect* MakeEffect(std::string name, Object* parent);

}  // namespace engine
