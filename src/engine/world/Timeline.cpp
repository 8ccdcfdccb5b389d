/*
 * Reads timelines from text and plays them on objects. A TimelineAsset holds tracks, which change
 * one property of one output over time, and parts, which say what objects to make. A Timeline
 * keeps one binding for each track at the same index; Evaluate goes through both together and
 * shows the value at the current time. Play and OnAnimate drive that time, or a caller does so
 * with SetTime and Evaluate. MakeStage builds the objects from the parts first and then puts a
 * Timeline on them, so that the outputs are found.
 */
#include "engine/world/Timeline.h"

#include <cmath>
#include <glm/common.hpp>

#include "core/common/Errors.h"
#include "engine/Clock.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "engine/media/Media.h"
#include "engine/media/Words.h"
#include "engine/world/Camera.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

COMPONENT(engine::Timeline)

namespace engine {
namespace {

using What = TimelineAsset::What;

// How strongly a flight is pulled down, in units per second squared; it sets the height of the arc
// in Show.
constexpr float Gravity = 10;

// The index of the word is taken as the enum value, so the words must stand in the order of
// TimelineAsset::What: "flight" is the seventh word and What::Flight has the value 6.
std::optional<What> ParseWhat(std::string_view word) {
    constexpr std::string_view words[] = {"shift", "position", "angles", "scale", "active", "moves", "flight"};
    auto found = std::find(std::begin(words), std::end(words), word);
    if (found == std::end(words)) return {};
    return What(found - std::begin(words));
}

}  // namespace

std::shared_ptr<const TimelineAsset> TimelineAsset::Find(std::string_view name) {
    const LengthEntry* entry = Engine::Get<Media>().GetLengths().Find(LengthKind::Timeline, name);
    if (!entry) return nullptr;
    auto asset = std::make_shared<TimelineAsset>();
    // Name and length are those of this entry, even when its lines come from another by "like".
    asset->_name = entry->Name;
    asset->_seconds = entry->Seconds;
    asset->Read(*entry, 0);
    return asset;
}

// Lines of the "like" timeline are read before the entry's own. As tracks are shown in order, an
// own track for the same output and property has the last word. The depth ends chains that lead
// back to themselves: at depth 8 the entry is logged as unreadable and goes on with its own lines.
void TimelineAsset::Read(const LengthEntry& entry, int depth) {
    Words words(entry.Words);
    if (!words.AtEnd()) {
        bool isLike = words.Next() == "like";
        const LengthEntry* other = Engine::Get<Media>().GetLengths().Find(LengthKind::Timeline, words.Rest());
        if (isLike && other && depth < 8)
            Read(*other, depth + 1);
        else
            entry.LogUnreadable(entry.Line, "expected \"like\" and another timeline");
    }
    for (size_t i = 0; i < entry.Details.size(); ++i) ReadLine(entry, i);
}

// Turns one line into a track when its first word is a property, and into a part when it is a kind
// of object. Each is added as the last step, so an error leaves out the whole line, is logged with
// its line number, and the other lines still count.
void TimelineAsset::ReadLine(const LengthEntry& entry, size_t detail) {
    const LengthEntry::Detail& line = entry.Details[detail];
    try {
        size_t space = line.Text.find(' ');
        std::string_view first = std::string_view(line.Text).substr(0, space);
        std::string_view rest =
            space == std::string::npos ? std::string_view() : std::string_view(line.Text).substr(space);
        std::optional<What> what = ParseWhat(first);
        if (!what) {
            for (std::string_view kind : {"node", "bones", "camera", "text", "ball", "rays", "band", "picture"}) {
                if (first != kind) continue;
                Part part{line.Name, std::string(kind)};
                Words words(rest);
                // Words are taken from left to right, and what is missing keeps its default.
                // "camera 40 3 101010" gives number 40, layer 3 and a background, while "camera
                // 40" leaves the layer at -1.
                if (!words.AtEnd()) part.Number = words.Number();
                if (kind == "rays" || kind == "band") part.Background = Color::FromHex(words.Next());
                if (kind == "picture") {
                    if (!words.AtEnd()) part.Picture = words.Next();
                    if (!words.AtEnd()) part.Background = Color::FromHex(words.Next());
                }
                if (!words.AtEnd()) part.Layer = ParseInteger<int>(words.Next());
                if (!words.AtEnd()) part.Background = Color::FromHex(words.Next());
                // MakeStage turns the layer into one bit of a 32 bit mask, so 31 is the highest.
                if (part.Layer > 31) throw FormatError("there are 32 layers");
                _parts.push_back(std::move(part));
                return;
            }
            throw FormatError("unknown word " + std::string(first));
        }
        Track track{line.Name, *what, {}};
        // One key for each stretch between commas, its time first: "0 0 40 0, 0.4 0 0 0" gives (0,
        // 40, 0) at 0 seconds and (0, 0, 0) at 0.4.
        while (!rest.empty()) {
            size_t comma = rest.find(',');
            Words words(rest.substr(0, comma));
            rest = comma == std::string_view::npos ? std::string_view() : rest.substr(comma + 1);
            Key key{words.Number()};
            if (*what == What::Moves)
                key.Moves = Clip::Load(Engine::Get<Media>().GetLengths(), words.Rest());
            else if (*what == What::Active)
                key.Value.x = words.Number();
            else
                key.Value = words.Place();
            // Show searches for the first later key and divides by the time between two keys, so
            // equal or falling times can't be let in.
            if (!track.Keys.empty() && key.Time <= track.Keys.back().Time)
                throw FormatError("times must grow");
            track.Keys.push_back(std::move(key));
        }
        // Show takes it for granted that there is at least one key.
        if (track.Keys.empty()) throw FormatError("no times");
        _tracks.push_back(std::move(track));
    } catch (const Error& error) {
        entry.LogUnreadable(line.Line, error.what());
    }
}

std::vector<std::string> TimelineAsset::Outputs() const {
    std::vector<std::string> outputs;
    // In the order in which the tracks first name them.
    for (const Track& track : _tracks) {
        if (std::find(outputs.begin(), outputs.end(), track.Output) == outputs.end())
            outputs.push_back(track.Output);
    }
    return outputs;
}

void Timeline::SetAsset(std::shared_ptr<const TimelineAsset> asset) {
    Stop();
    _asset = std::move(asset);
    // One binding for each track, all empty. Evaluate and Bind pair the two lists by index, so
    // they must always have the same length.
    _bindings.assign(_asset ? _asset->Tracks().size() : 0, {});
    BindOwn();
}

void Timeline::BindOwn() {
    if (!_asset) return;
    for (const std::string& output : _asset->Outputs()) {
        if (Object* own = GetObject()->FindPath(output)) Bind(output, own);
    }
}

// The objects below a copy are there only now.
void Timeline::OnWake() {
    // Looks again only when nothing at all is bound, so that targets given by Bind before waking
    // aren't replaced.
    if (std::none_of(_bindings.begin(), _bindings.end(),
                     [](const Binding& binding) { return binding.Target.Get(); }))
        BindOwn();
}

// An output may have several tracks, and all of them are bound. A null target takes the binding
// away. Without an asset there are no bindings, so the loop doesn't touch it.
void Timeline::Bind(std::string_view output, Object* target) {
    for (size_t i = 0; i < _bindings.size(); ++i) {
        const TimelineAsset::Track& track = _asset->Tracks()[i];
        if (track.Output != output) continue;
        // The place is the origin of a shift: an object at x = 5 with the value (0, 40, 0) is
        // shown at (5, 40, 0). Binding anew takes wherever it stands then as the origin.
        _bindings[i] = {target, target ? target->LocalPosition() : glm::vec3(0.0f), {}};
        if (target && track.Changes == What::Moves) _bindings[i].Bones.Find(*target);
    }
}

void Timeline::Play() {
    if (!_asset || !IsActive()) return;
    if (_time >= Duration()) _time = 0;
    // Logged only on a real start, not when Play is called while it plays.
    if (!_isPlaying) Engine::Get<Media>().LogStart(StartKind::Timeline, _asset->Name(), *GetObject());
    _isPlaying = true;
    // Shows the pose at once and not only at the next OnAnimate.
    Evaluate();
}

// Only the time goes back; the objects stay as they were last shown until the next Evaluate.
void Timeline::Stop() {
    _isPlaying = false;
    _time = 0;
}

void Timeline::OnAnimate() {
    if (!_isPlaying || IsManual) return;
    // Held at the length, so that the last pose is that of the exact end, however long the frame
    // was.
    _time = std::min(_time + (IsRealTime ? Clock::RealDelta() : Clock::Delta()), Duration());
    Evaluate();
    // Ends only after Evaluate has shown the final pose. The time stays at the end, which is how
    // Play knows to start over.
    if (_time >= Duration()) _isPlaying = false;
}

void Timeline::Evaluate() {
    // In the order of the tracks: when two set the same property of one object, the later one
    // stays.
    for (size_t i = 0; i < _bindings.size(); ++i) {
        if (_bindings[i].Target) Show(_asset->Tracks()[i], _bindings[i]);
    }
}

// Finds the two keys around the time and mixes their values. Before the first key that key's value
// holds, and after the last one that one's.
void Timeline::Show(const TimelineAsset::Track& track, Binding& binding) const {
    auto next = std::find_if(track.Keys.begin(), track.Keys.end(),
                             [&](const TimelineAsset::Key& key) { return key.Time > _time; });
    const TimelineAsset::Key& last = next == track.Keys.begin() ? *next : *std::prev(next);
    glm::vec3 value = last.Value;
    if (next != track.Keys.end() && next != track.Keys.begin()) {
        float done = _time - last.Time, whole = next->Time - last.Time;
        bool isFlight = track.Changes == What::Flight;
        // Moves other than a flight ease in and out: a quarter of the way in time is about 0.16 of
        // the way in value. A flight goes evenly, as a thrown thing does sideways.
        value = glm::mix(value, next->Value,
                         isFlight ? done / whole : glm::smoothstep(last.Time, next->Time, _time));
        // Zero at both keys and highest halfway: a flight of 0.8 seconds rises 5 * 0.4 * 0.4 = 0.8
        // above the straight line.
        if (isFlight) value.y += Gravity / 2 * done * (whole - done);
    }
    Object& target = *binding.Target;
    switch (track.Changes) {
        case What::Shift: target.SetLocalPosition(binding.Place + value); break;
        case What::Position:
        case What::Flight: target.SetLocalPosition(value); break;
        case What::Angles: target.SetLocalAngles(value); break;
        case What::Scale: target.SetLocalScale(value); break;
        // Uses the key itself and not the mixed value, so it switches just when a key is reached.
        case What::Active: target.SetActive(last.Value.x != 0); break;
        // Each key starts its clip from the beginning, without blending from the one before. Ahead
        // of the first key the difference is negative, and the clip waits at its start.
        case What::Moves: binding.Bones.Show(last.Moves->At(std::max(_time - last.Time, 0.0f))); break;
    }
}

void Timeline::OnCopy(const Component& original) {
    const Timeline& other = static_cast<const Timeline&>(original);
    IsManual = other.IsManual, IsRealTime = other.IsRealTime;
    // Bindings and time aren't copied, as the targets belong to the original; SetAsset looks for
    // outputs below the copy instead.
    SetAsset(other._asset);
}

// A ground that turns behind figures.
static Mesh RaysOf(float radius, Color color) {
    constexpr int count = 12;
    constexpr float turn = 6.2831853f / count;
    Mesh mesh;
    for (int i = 0; i < count; i++) {
        // Each ray fills half of its twelfth of the circle, 15 degrees, and leaves the other half
        // open.
        float from = turn * float(i), to = from + turn / 2;
        uint32_t first = uint32_t(mesh.Places.size());
        mesh.Places.insert(mesh.Places.end(), {{0, 0, 0},
                                               {std::cos(from) * radius, std::sin(from) * radius, 0},
                                               {std::cos(to) * radius, std::sin(to) * radius, 0}});
        mesh.Triangles.insert(mesh.Triangles.end(), {first, first + 1, first + 2});
    }
    mesh.Colors.assign(mesh.Places.size(), color);
    return mesh;
}

// Across the whole picture, for letters before it.
static Mesh BandOf(float height, Color color) {
    constexpr float side = 10;
    Mesh mesh;
    float top = height / 2;
    // Two triangles around the middle of the object, 20 units wide.
    mesh.Places = {{-side, -top, 0}, {-side, top, 0}, {side, top, 0}, {side, -top, 0}};
    mesh.Triangles = {0, 1, 2, 0, 2, 3};
    mesh.Colors.assign(mesh.Places.size(), color);
    return mesh;
}

Timeline* MakeStage(std::string_view name, Object* parent) {
    std::shared_ptr<const TimelineAsset> asset = TimelineAsset::Find(name);
    if (!asset) return nullptr;
    Object* stage = Object::Create(asset->Name(), parent);
    // Walks down a path and makes the steps that are missing: "A/B" makes A on the stage and B in
    // it. A path that is there already is reused, so several parts and tracks can share one
    // object.
    auto need = [&](std::string_view path) {
        Object* at = stage;
        while (!path.empty()) {
            size_t slash = path.find('/');
            std::string step(path.substr(0, slash));
            path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
            Object* next = at->FindPath(step);
            at = next ? next : Object::Create(step, at);
        }
        return at;
    };
    int layer = parent ? parent->Layer() : 0;
    for (const TimelineAsset::Part& part : asset->Parts()) {
        Object* object = need(part.Output);
        if (part.Kind == "bones") {
            MakeBones(object);
        } else if (part.Kind == "camera") {
            Camera* camera = object->AddComponent<Camera>();
            if (part.Number > 0) camera->FieldOfView = part.Number;
            // Also remembers the layer for the whole stage, so a later camera with a layer
            // overrides an earlier one. Layer 3 gives the mask 8.
            if (part.Layer >= 0) camera->Layers = 1u << (layer = part.Layer);
            camera->Background = part.Background;
        } else if (part.Kind == "text") {
            object->AddComponent<TextRenderer>();
        } else if (part.Kind == "ball") {
            constexpr int slices = 32;  // it may fill a third of the picture
            object->AddComponent<MeshRenderer>()->Mesh =
                std::make_shared<Mesh>(Mesh::Ball(part.Number > 0 ? part.Number : 0.2f, slices));
        } else if (part.Kind == "picture") {
            PictureRenderer* picture = object->AddComponent<PictureRenderer>();
            auto drawing = part.Picture.empty() ? nullptr : Engine::Get<Drawings>().Find(part.Picture);
            if (drawing) picture->SetPicture(std::make_shared<Texture>(std::move(drawing)));
            // Both sides get the same factor, so the height becomes the number and the proportions
            // stay: 200 by 100 with the number 2 becomes 4 by 2.
            picture->Size *= part.Number / picture->Size.y;
            picture->Tint = part.Background.value_or(Color());
        } else if (part.Kind == "rays" || part.Kind == "band") {
            auto make = part.Kind == "rays" ? RaysOf : BandOf;
            object->AddComponent<MeshRenderer>()->Mesh =
                std::make_shared<Mesh>(make(part.Number, part.Background.value_or(Color())));
        }
    }
    // Outputs that only tracks name need objects too. This has to come before the layer is set on
    // all of them and before SetAsset looks for them.
    for (const std::string& output : asset->Outputs()) need(output);
    stage->SetLayerOfAll(layer);
    Timeline* timeline = stage->AddComponent<Timeline>();
    // Binds the tracks to the objects just made. It doesn't start to play; that is left to the
    // caller.
    timeline->SetAsset(asset);
    return timeline;
}

}  // namespace engine
