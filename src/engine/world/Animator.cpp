/*
 * Plays named states on a skeleton and blends from each into the next. Play finds a state and
 * Enter makes it current; OnAnimate then moves the time on, returns to the first state when one
 * without a loop is over, tells the handlers and has Apply show the pose. The pose shown last is
 * kept, because the next blend starts from it.
 */
#include "engine/world/Animator.h"

#include <glm/geometric.hpp>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/media/Media.h"

COMPONENT(engine::Animator)

namespace engine {

constexpr float BlendSeconds = 0.12f;  // from one state's moves into the next

void Animator::AddState(std::string name, std::string clip, bool loops) {
    _states.push_back({std::move(name), std::move(clip), {}, loops, {}, {}});
}

// Points into _states, so it holds only until a state is added.
const Animator::StateData* Animator::Find(std::string_view name) const {
    auto found = std::find_if(_states.begin(), _states.end(),
                              [&](const StateData& state) { return state.Name == name; });
    return found == _states.end() ? nullptr : &*found;
}

Animator::StateData& Animator::Need(std::string_view name) {
    const StateData* state = Find(name);
    if (!state) throw KeyError(Path() + " has no state " + std::string(name));
    return const_cast<StateData&>(*state);
}

// Loads the clip when it is first needed and keeps it; SetClip drops it, so the next call loads
// the new one.
const Clip& Animator::MovesOf(StateData& state) {
    const std::string& name = state.Clip.empty() ? state.OwnClip : state.Clip;
    if (!state.Moves) state.Moves = Clip::Load(Engine::Get<Media>().GetLengths(), name, state.OwnClip);
    return *state.Moves;
}

void Animator::SetClip(std::string_view name, std::string clip) {
    StateData& state = Need(name);
    if (state.Clip == clip) return;
    state.Clip = std::move(clip);
    state.Moves = nullptr;
}

std::string Animator::ClipOf(std::string_view name) const {
    const StateData* state = Find(name);
    return !state ? "" : state->Clip.empty() ? state->OwnClip : state->Clip;
}

float Animator::SecondsOf(std::string_view state) { return MovesOf(Need(state)).Seconds(); }

void Animator::SetTouch(std::string_view state, std::optional<Contact> touch) { Need(state).Touch = touch; }

void Animator::Play(std::string_view name, float part) {
    const StateData* state = Find(name);
    if (!state) {
        Log::Warning(Path() + " has no state " + std::string(name));
        return;
    }
    Engine::Get<Media>().LogStart(StartKind::Move, ClipOf(name), *GetObject());
    // The distance from the first element is the index, which stays right when the list grows.
    Enter(size_t(state - _states.data()), part);
}

void Animator::Enter(size_t state, float part) {
    _current = state;
    _seconds = part * MovesOf(_states[state]).Seconds();
    // Handlers are told in the next OnAnimate, so of two changes before it only the later one is
    // told.
    _isNew = true;
    // This may be a half-finished blend; starting from it avoids a jump when a change interrupts
    // another.
    _before = _shown;
    _sinceChange = 0;
}

const std::string& Animator::State() const {
    static const std::string none;
    return _states.empty() ? none : _states[_current].Name;
}

// Is 0 until the clip is loaded and 1 for a clip without length. In a loop it passes 1: 5 seconds
// into a clip of 2 give 2.5.
float Animator::Part() const {
    if (_states.empty() || !_states[_current].Moves) return 0;
    float length = _states[_current].Moves->Seconds();
    return length > 0 ? _seconds / length : 1;
}

void Animator::OnWake() {
    FindBones();
    Apply();
}

void Animator::OnAnimate() {
    if (_states.empty()) return;
    float step = (IsRealTime ? Clock::RealDelta() : Clock::Delta()) * std::max(Speed, 0.0f);
    _seconds += step;
    // Without Speed, so a blend takes its 0.12 seconds even on a figure that is slowed or stopped.
    _sinceChange += IsRealTime ? Clock::RealDelta() : Clock::Delta();
    if (!_states[_current].Loops && _seconds >= MovesOf(_states[_current]).Seconds()) {
        // The first state holds its end.
        if (_current != 0) Enter(0, 0);
    }
    if (_isNew) TellNew();
    Apply();
}

void Animator::TellNew() {
    // Cleared before the handlers run: if one calls Play, that state is shown in this frame and
    // told in the next.
    _isNew = false;
    glm::vec3 place = GetObject()->Position();
    std::string name = _states[_current].Name;  // the handlers may add states
    Entered.Run(name);
    if (IsDestroyed()) return;
    // After steps that carried the hips away, the figure may have been put there: they must not go twice.
    glm::vec3 moved = GetObject()->ToLocalDirection(GetObject()->Position() - place) /
                      std::max(GetObject()->WorldScale().x, 1e-6f);
    // From 3 units on it counts as a jump elsewhere. Below that, a figure moved on by 1 has its
    // old hips set back by 1, so the blend starts where they were seen.
    if (glm::length(moved) < 3) _before.Hips -= moved;
}

void Animator::Apply() {
    if (_states.empty() || IsDestroyed()) return;
    StateData& state = _states[_current];
    const Clip& clip = MovesOf(state);
    float seconds = state.Loops && clip.Seconds() > 0 ? std::fmod(_seconds, clip.Seconds()) : _seconds;
    _shown = clip.At(seconds);
    if (_sinceChange < BlendSeconds) {
        // After 0.03 seconds this is 0.25, still three quarters of the old pose.
        float part = _sinceChange / BlendSeconds;
        _shown = _before * (1 - part) + _shown * part;
    }
    if (state.Touch) clip.Reach(_shown, seconds, *state.Touch);
    // Mirrored only for showing: _shown stays as the clip has it, so the next blend mixes poses of
    // the same side.
    _skeleton.Show(IsMirrored ? Mirrored(_shown) : _shown);
}

// The current state and its time aren't taken over.
void Animator::OnCopy(const Component& original) {
    const Animator& other = static_cast<const Animator&>(original);
    Speed = other.Speed, IsRealTime = other.IsRealTime, IsMirrored = other.IsMirrored,
    _states = other._states;
}

}  // namespace engine
