// Recorded moves of objects. What they are stands in assets/lengths/timelines.txt:
//
//     MenuOpening = 0.6
//         Title: shift 0 0 40 0, 0.4 0 0 0            output "Title": from where it stands, at seconds x y z
//         Title: scale 0 0.5 0.5 0.5, 0.6 1 1 1
//         Ball: flight 0 0 2 0, 0.8 4 0 0               thrown from place to place
//         Hero: moves 0 c_Run, 0.3 c_SpikeReady        clips for the bones below it
//
//   timeline->SetAsset(TimelineAsset::Find("MenuOpening"));     // none when there is no such timeline
//   timeline->Bind("Title", titleObject);
//   timeline->Play();
#pragma once
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "engine/world/Skeleton.h"

namespace engine {

struct LengthEntry;

class TimelineAsset {
  public:
    enum class What { Shift, Position, Angles, Scale, Active, Moves, Flight };
    struct Key {
        float Time;
        glm::vec3 Value{0.0f};
        std::shared_ptr<const Clip> Moves;
    };
    struct Track {
        std::string Output;
        What Changes;
        std::vector<Key> Keys;
    };

    static std::shared_ptr<const TimelineAsset> Find(std::string_view name);

    const std::string& Name() const { return _name; }
    float Seconds() const { return _seconds; }
    const std::vector<Track>& Tracks() const { return _tracks; }
    std::vector<std::string> Outputs() const;  // each once

    // An object that the timeline brings.
    struct Part {
        std::string Output, Kind;
        float Number = 0;
        int Layer = -1;  // of a camera: the only one that it sees
        std::optional<Color> Background;
        std::string Picture;
    };
    const std::vector<Part>& Parts() const { return _parts; }

  private:
    void Read(const LengthEntry& entry, int depth);
    void ReadLine(const LengthEntry& entry, size_t detail);

    std::string _name;
    float _seconds = 0;
    std::vector<Track> _tracks;
    std::vector<Part> _parts;
};

class Timeline : public Component {
  public:
    bool IsManual = false;    // only SetTime and Evaluate move it
    bool IsRealTime = false;  // whatever the time scale

    // Outputs named like a path below this object are bound to that one; what was bound before is forgotten.
    // Without an asset it has no length and moves nothing.
    void SetAsset(std::shared_ptr<const TimelineAsset> asset);
    const std::shared_ptr<const TimelineAsset>& Asset() const { return _asset; }
    float Duration() const { return _asset ? _asset->Seconds() : 0; }
    // An output without an object, or one that the asset lacks, is left out.
    void Bind(std::string_view output, Object* target);

    void Play();  // from its time on, at the end from the start
    virtual void Stop();  // and back to the start
    bool IsPlaying() const { return _isPlaying; }
    float Time() const { return _time; }
    void SetTime(float seconds) { _time = seconds; }
    virtual void Evaluate();  // shows the pose of its time

    void OnWake() override;
    void OnAnimate() override;
    void OnDisable() override { _isPlaying = false; }
    void OnCopy(const Component& original) override;

  private:
    struct Binding {
        Ref<Object> Target;
        glm::vec3 Place{0.0f};  // where it stood when it was bound
        Skeleton Bones;         // only of a track with moves
    };
    void BindOwn();
    void Show(const TimelineAsset::Track& track, Binding& binding) const;

    std::shared_ptr<const TimelineAsset> _asset;
    std::vector<Binding> _bindings;  // one for each track
    float _time = 0;
    bool _isPlaying = false;
};

// The objects of a timeline that brings its own, below a new one with the timeline on it: "node", "bones"
// (see Pose.h), "camera DEGREES [LAYER [RRGGBB]]", "text", "ball RADIUS", "rays RADIUS RRGGBB", "band HEIGHT RRGGBB"
// and "picture HEIGHT [DRAWING [RRGGBB]]" as the first words say what an output is. All are on the layer that the last camera sees. "like NAME" after the
// seconds takes over all lines of another. None when there is no such timeline.
Timeline* MakeStage(std::string_view name, Object* parent);

}  // namespace engine
