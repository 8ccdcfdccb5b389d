// Plays the moves of a figure by the names of states, and moves the bones that it finds below itself.
//
//   animator->AddState("wait", "c_Wait", true);
//   animator->AddState("spikehit", "c_SpikeHit");      // goes on with the first state when it is over
//   animator->Play("spikehit");
//   animator->Entered.Add([](const std::string& state) { if (state == "wait") … });
//
// Bones are objects named as in Pose.h; those that are missing are left out.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/world/Skeleton.h"

namespace engine {

class Animator : public Component {
  public:
    float Speed = 1;
    bool IsRealTime = false;  // whatever the time scale
    bool IsMirrored = false;  // left and right are exchanged

    // The first one is where a state goes that ends, and plays from the start.
    void AddState(std::string name, std::string clip, bool loops = false);
    bool HasState(std::string_view name) const { return Find(name) != nullptr; }
    void SetClip(std::string_view state, std::string clip);  // another clip in its place; "": its own again
    std::string ClipOf(std::string_view state) const;
    float SecondsOf(std::string_view state);

    // From its start, or from a part of its length. An unknown state is logged, and nothing changes.
    void Play(std::string_view state, float part = 0);
    const std::string& State() const;  // "" without states
    float Part() const;                // how much of the state's clip is played; above 1 when it loops
    bool IsPlaying(std::string_view state) const { return State() == state; }

    // A state has begun, by Play or because the one before it was over. Told when the animators move.
    Event<const std::string&> Entered;

    // Where the touching part must be at a time of the clip, in this object's axes; none: as the clip says.
    void SetTouch(std::string_view state, std::optional<Contact> touch);
    // This bone is turned by others from now on.
    void LeaveTurn(Bone bone) { _skeleton.LeaveTurn(bone); }

    Object* GetBone(Bone bone) const { return _skeleton.Get(bone); }
    void FindBones() { _skeleton.Find(*GetObject()); }  // again, after they were made or exchanged
    void Apply();  // moves them now: after Play, for a picture before the next frame

    void OnWake() override;
    void OnAnimate() override;
    void OnCopy(const Component& original) override;

  private:
    struct StateData {
        std::string Name, OwnClip, Clip;
        bool Loops = false;
        std::optional<Contact> Touch;
        std::shared_ptr<const engine::Clip> Moves;  // loaded at the first use
    };

    const StateData* Find(std::string_view name) const;
    StateData& Need(std::string_view name);
    const Clip& MovesOf(StateData& state);
    void Enter(size_t state, float part);
    void TellNew();

    std::vector<StateData> _states;
    size_t _current = 0;
    float _seconds = 0;    // in the current clip
    bool _isNew = true;    // the current state is yet to be told
    Pose _shown, _before;  // the last one; the one that the current state began with
    float _sinceChange = 1;
    Skeleton _skeleton;
};

}  // namespace engine
