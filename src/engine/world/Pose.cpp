/*
 * Turns clips written as words and numbers into poses over time, and poses into the places and
 * turns of bones. Loading a clip fills its list of keys, and At blends up to four neighbouring
 * keys into one pose. Reach may then bend that pose towards a contact, moving the hips where a
 * limb is too short. Solve comes last, since it reads the finished pose and places two-part limbs
 * by geometry. Hands are stored relative to the shoulders and feet relative to the ground below
 * the hips, so whatever moves the hips has to work these out again.
 */
#include "engine/world/Pose.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>

#include "core/common/Errors.h"
#include "engine/media/Lengths.h"
#include "engine/media/Words.h"

namespace engine {
namespace {

// Stands in the order of the enum Bone, because BoneName uses the enum's value as the index.
constexpr std::string_view BoneNames[BoneCount] = {
    "Bip001",           "Bip001 Pelvis", "Bip001 Spine",      "Bip001 Head",      "Bip001 L UpperArm",
    "Bip001 L Forearm", "Bip001 L Hand", "Bip001 R UpperArm", "Bip001 R Forearm", "Bip001 R Hand",
    "Bip001 L Thigh",   "Bip001 L Calf", "Bip001 L Foot",     "Bip001 R Thigh",   "Bip001 R Calf",
    "Bip001 R Foot",    "Bip001 Prop1"};

constexpr glm::vec3 Up{0, 1, 0}, Ahead{0, 0, 1};

float Smooth(float t) { return t * t * (3 - 2 * t); }

glm::quat Yaw(const Pose& pose) { return glm::angleAxis(glm::radians(pose.Turn), Up); }

// The rightmost turn acts first: tilt, then lean, then yaw. Lean and tilt therefore stay relative
// to the way the figure faces.
glm::quat Trunk(const Pose& pose) {
    return Yaw(pose) * glm::angleAxis(glm::radians(pose.Lean), glm::vec3(1, 0, 0)) *
           glm::angleAxis(glm::radians(pose.Tilt), Ahead);
}

// The turn whose -x points along the bone and whose y points as far to the front as that allows.
glm::quat BoneTurn(glm::vec3 along, glm::vec3 front) {
    glm::vec3 x = -along;
    // Takes away the share of front that lies along the bone, so that y is at right angles to x.
    glm::vec3 y = front - x * glm::dot(front, x);
    // When front runs along the bone nearly nothing is left, and normalizing it would give no
    // usable numbers. Another direction at right angles to x stands in.
    if (glm::dot(y, y) < 1e-4f) y = glm::cross(x, glm::vec3(0.6f, 0, 0.8f));
    y = glm::normalize(y);
    // The third axis comes from the other two, which makes the matrix a pure rotation, as
    // quat_cast needs.
    return glm::quat_cast(glm::mat3(x, y, glm::cross(x, y)));
}

// Points closer together than 1e-4 have no usable direction, so the caller says what to take
// instead.
glm::vec3 Direction(glm::vec3 from, glm::vec3 to, glm::vec3 otherwise) {
    glm::vec3 way = to - from;
    float length = glm::length(way);
    return length > 1e-4f ? way / length : otherwise;
}

// A limb of two equal halves from `start` towards `end`, bent to the side of `bend`.
void PlaceLimb(Joints& joints, Bone first, glm::vec3 start, glm::vec3 end, float half, glm::vec3 bend,
               glm::vec3 front) {
    glm::vec3 along = Direction(start, end, -Up);
    // The upper limit keeps the root below positive and the joint slightly bent; the lower one
    // keeps the end off the start.
    float reach = std::clamp(glm::distance(start, end), 0.1f * half, 1.999f * half);
    // Only the part of bend across the limb counts. If bend lies along the limb, the middle goes
    // to the front.
    glm::vec3 side = Direction(along * glm::dot(bend, along), bend, front);
    // Start, middle and end form a triangle with two equal sides. With half 0.33 and reach 0.6 the
    // middle lies 0.3 along and sqrt(0.1089 - 0.09), about 0.14, to the side.
    glm::vec3 middle = start + along * (reach / 2) + side * std::sqrt(half * half - reach * reach / 4);
    // A target out of range is not met: the limb ends on the line towards it, at the clamped
    // distance.
    end = start + along * reach;
    int i = int(first);
    // Relies on the enum listing upper part, lower part and end of a limb in a row. The end has no
    // turn of its own and takes that of the lower part.
    joints[i] = {start, BoneTurn(Direction(start, middle, along), front)};
    joints[i + 1] = {middle, BoneTurn(Direction(middle, end, along), front)};
    joints[i + 2] = {end, joints[i + 1].Turn};
}

glm::vec3 Shoulders(const Pose& pose) { return pose.Hips + Trunk(pose) * (Up * BodySize::Trunk); }

// The neck follows 60 percent of the trunk's lean and tilt: a lean of 30 degrees alone bends it by
// 18.
glm::vec3 HeadPlace(const Pose& pose) {
    glm::quat half = glm::slerp(Yaw(pose), Trunk(pose), 0.6f);
    return Shoulders(pose) + half * (Up * BodySize::Neck);
}

// Moves the hips so that a limb that starts at `start` can reach `place`.
void BringWithinReach(Pose& pose, glm::vec3 start, glm::vec3 place, float length) {
    glm::vec3 way = place - start;
    float distance = glm::length(way);
    // Moves by just the excess: at distance 2 and length 0.5 the hips go 1.5 towards the place.
    // The start hangs on the hips and comes along.
    if (distance > length) pose.Hips += way * (1 - length / distance);
    // The hips stay above the ground even if the place is then still out of reach; PlaceLimb
    // shortens the way in that case.
    pose.Hips.y = std::max(pose.Hips.y, 0.2f);
}

// The side is 1 for the right shoulder and -1 for the left, and has to fit the hand that is
// passed.
void MoveHand(Pose& pose, glm::vec3 Pose::*hand, float side, glm::vec3 place, float weight) {
    glm::vec3 now = Shoulders(pose) + Yaw(pose) * (pose.*hand);
    glm::vec3 wanted = glm::mix(now, place, weight);
    glm::vec3 shoulder = Shoulders(pose) + Trunk(pose) * glm::vec3(side * BodySize::ShoulderWidth, 0, 0);
    // A little less than the two halves together, so the elbow doesn't lock.
    BringWithinReach(pose, shoulder, wanted, 1.96f * BodySize::Arm);
    // Must follow the move of the hips: the shoulders went with them, and the offset has to lead
    // from their new place to the same target.
    pose.*hand = glm::inverse(Yaw(pose)) * (wanted - Shoulders(pose));
}

// A touch by foot is always made with the right one. As with the hands, the target is fixed before
// the hips move and stored relative to them afterwards.
void MoveFoot(Pose& pose, glm::vec3 place, float weight) {
    glm::vec3 ground(pose.Hips.x, 0, pose.Hips.z);
    glm::vec3 wanted = glm::mix(ground + Yaw(pose) * pose.RightFoot, place, weight);
    BringWithinReach(pose, pose.Hips + Yaw(pose) * glm::vec3(BodySize::HipWidth, 0, 0), wanted,
                     1.96f * BodySize::Leg);
    pose.RightFoot = glm::inverse(Yaw(pose)) * (wanted - glm::vec3(pose.Hips.x, 0, pose.Hips.z));
}

void Meet(Pose& pose, TouchPart part, glm::vec3 place, float weight) {
    // Two hands hold the place between them, 0.05 to each side along the figure's own right.
    glm::vec3 apart = Yaw(pose) * glm::vec3(0.05f, 0, 0);
    switch (part) {
        case TouchPart::RightHand: MoveHand(pose, &Pose::RightHand, 1, place, weight); break;
        case TouchPart::LeftHand: MoveHand(pose, &Pose::LeftHand, -1, place, weight); break;
        case TouchPart::Hands:
            MoveHand(pose, &Pose::RightHand, 1, place + apart, weight);
            MoveHand(pose, &Pose::LeftHand, -1, place - apart, weight);
            // The left one may have moved the trunk
            MoveHand(pose, &Pose::RightHand, 1, place + apart, weight);
            break;
        case TouchPart::Head:
            // Shifts the whole figure so that the front of the head, not its centre, comes to the
            // place.
            pose.Hips += (place - HeadPlace(pose) - Yaw(pose) * (Ahead * BodySize::HeadRadius)) * weight;
            break;
        case TouchPart::Foot: MoveFoot(pose, place, weight); break;
        case TouchPart::None: return;
    }
    // Read after the part has moved, since the prop is stored as an offset from the left hand. At
    // weight 1 that offset leads exactly to the place.
    glm::vec3 hand = Shoulders(pose) + Yaw(pose) * pose.LeftHand;
    pose.Prop = glm::mix(pose.Prop, glm::inverse(Yaw(pose)) * (place - hand), weight);
}

std::optional<TouchPart> ParsePart(std::string_view word) {
    constexpr std::pair<std::string_view, TouchPart> parts[] = {
        {"none", TouchPart::None},   {"right", TouchPart::RightHand}, {"left", TouchPart::LeftHand},
        {"hands", TouchPart::Hands}, {"head", TouchPart::Head},       {"foot", TouchPart::Foot}};
    for (auto [name, part] : parts) {
        if (name == word) return part;
    }
    return {};
}

}  // namespace

std::string_view BoneName(Bone bone) { return BoneNames[int(bone)]; }

// The values are given by position, so they must keep the order of the fields in Pose; a new field
// also belongs in the product and in Mirrored. A blend is a sensible pose only if its weights add
// up to 1, or Arm, for one, would grow.
Pose operator+(const Pose& a, const Pose& b) {
    return {a.Hips + b.Hips,
            a.Lean + b.Lean,
            a.Tilt + b.Tilt,
            a.Turn + b.Turn,
            a.Nod + b.Nod,
            a.LeftHand + b.LeftHand,
            a.RightHand + b.RightHand,
            a.LeftFoot + b.LeftFoot,
            a.RightFoot + b.RightFoot,
            a.Prop + b.Prop,
            a.Arm + b.Arm,
            a.Look + b.Look};
}

Pose operator*(const Pose& a, float s) {
    return {a.Hips * s,     a.Lean * s,      a.Tilt * s,     a.Turn * s,      a.Nod * s,
            a.LeftHand * s, a.RightHand * s, a.LeftFoot * s, a.RightFoot * s, a.Prop * s,
            a.Arm * s,      a.Look * s};
}

// Lean and nod turn about the x axis and keep their sign; tilt, turn and look change theirs. The
// prop hangs on the left hand, which is now the former right one, so its offset is taken anew:
// with x at -0.26, 0.26 and 0 for left, right and prop, it becomes 0.52, and -0.26 + 0.52 is the
// mirrored 0.26.
Pose Mirrored(const Pose& pose) {
    auto flip = [](glm::vec3 place) { return glm::vec3(-place.x, place.y, place.z); };
    return {flip(pose.Hips),
            pose.Lean,
            -pose.Tilt,
            -pose.Turn,
            pose.Nod,
            flip(pose.RightHand),
            flip(pose.LeftHand),
            flip(pose.RightFoot),
            flip(pose.LeftFoot),
            flip(pose.LeftHand + pose.Prop - pose.RightHand),
            pose.Arm,
            -pose.Look};
}

std::shared_ptr<const Clip> Clip::Load(Lengths& lengths, std::string_view name, std::string_view fallback) {
    auto clip = std::make_shared<Clip>();
    clip->_name = name;
    const LengthEntry& entry = lengths.Get(LengthKind::Clip, name);
    clip->_seconds = entry.Seconds;
    // The entry "*" gives the length, while the moves come from the fallback if there is one.
    const LengthEntry* moves = entry.Name == "*" ? lengths.Find(LengthKind::Clip, fallback) : nullptr;
    clip->ReadMoves(lengths, moves ? *moves : entry, 0);
    // At counts on at least one key, so a clip without readable moves stands in the default pose.
    if (clip->_keys.empty()) clip->_keys.push_back({0, Pose{}});
    return clip;
}

// The words: "touch PART", "cycle" (the end goes over into the start), "like NAME" (its moves, stretched to
// this length).
void Clip::ReadMoves(Lengths& lengths, const LengthEntry& entry, int depth) {
    for (size_t i = 0; i < entry.Details.size(); ++i) ReadKey(entry, i);
    Words words(entry.Words);
    while (!words.AtEnd()) {
        std::string_view word = words.Next();
        if (word == "cycle") {
            _isCycle = true;
        } else if (word == "touch") {
            std::optional<TouchPart> part = ParsePart(words.Next());
            if (part)
                _touches = *part;
            else
                entry.LogUnreadable(entry.Line, "touch none, right, left, hands, head or foot");
        } else if (word == "like") {
            const LengthEntry* other = lengths.Find(LengthKind::Clip, words.Rest());
            // The limit on depth ends a chain of clips that refer to each other in a circle.
            if (!other || depth > 8) {
                entry.LogUnreadable(entry.Line, "there is no such clip");
                continue;
            }
            // Takes over the other's cycle and touch as well as its keys; a "touch" that comes
            // later in this entry replaces that one.
            ReadMoves(lengths, *other, depth + 1);
            // If the other lasts 2 seconds and this one 1, a key at 1.5 moves to 0.75. An other
            // without length is left unstretched.
            float stretch = other->Seconds > 0 ? entry.Seconds / other->Seconds : 1;
            for (Key& key : _keys) key.Time *= stretch;
        } else {
            entry.LogUnreadable(entry.Line, "unknown word " + std::string(word));
        }
    }
}

Pose ReadPose(std::string_view text) {
    // Starts from the default pose, so a line needs to name only what differs. A word given twice
    // counts the last time.
    Pose pose;
    Words words(text);
    while (!words.AtEnd()) {
        std::string_view word = words.Next();
        if (word == "hips")
            pose.Hips = words.Place();
        else if (word == "lean")
            pose.Lean = words.Number();
        else if (word == "tilt")
            pose.Tilt = words.Number();
        else if (word == "turn")
            pose.Turn = words.Number();
        else if (word == "nod")
            pose.Nod = words.Number();
        else if (word == "look")
            pose.Look = words.Number();
        else if (word == "arm")
            pose.Arm = words.Number();
        else if (word == "left")
            pose.LeftHand = words.Place();
        else if (word == "right")
            pose.RightHand = words.Place();
        else if (word == "lfoot")
            pose.LeftFoot = words.Place();
        else if (word == "rfoot")
            pose.RightFoot = words.Place();
        else if (word == "prop")
            pose.Prop = words.Place();
        else
            throw FormatError("unknown word " + std::string(word));
    }
    return pose;
}

void Clip::ReadKey(const LengthEntry& entry, size_t detail) {
    const LengthEntry::Detail& line = entry.Details[detail];
    // An unreadable line is logged and left out; the other keys still count.
    try {
        Key key{ParseFloat<float>(line.Name), ReadPose(line.Text)};
        // Equal times are refused too, because At divides by the time between neighbours.
        if (!_keys.empty() && key.Time <= _keys.back().Time) throw FormatError("times must grow");
        _keys.push_back(key);
    } catch (const Error& error) {
        entry.LogUnreadable(line.Line, error.what());
    }
}

// A smooth curve through the keys.
Pose Clip::At(float seconds) const {
    size_t count = _keys.size();
    float length = std::max(_seconds, 1e-3f);
    if (_isCycle && seconds >= length) seconds = std::fmod(seconds, length);
    // Without a cycle an index past either end means the end key. In a cycle it goes on into the
    // turn before or after, with the time shifted: of three keys in 2 seconds, key 3 is key 0 two
    // seconds later.
    auto key = [&](ptrdiff_t i) -> Key {
        if (!_isCycle) return _keys[std::clamp<ptrdiff_t>(i, 0, count - 1)];
        ptrdiff_t turns = i < 0 ? -1 : i / ptrdiff_t(count);
        Key at = _keys[i - turns * ptrdiff_t(count)];
        at.Time += turns * length;
        return at;
    };
    ptrdiff_t next = 0;
    while (next < ptrdiff_t(count) && _keys[next].Time <= seconds) ++next;
    // Before the first key and from the last one on, the pose holds still.
    if (!_isCycle && (next == 0 || next == ptrdiff_t(count))) return key(next).Value;
    // The moment lies between b and c; a and d only shape the slopes there.
    Key a = key(next - 2), b = key(next - 1), c = key(next), d = key(next + 1);
    float span = c.Time - b.Time, t = (seconds - b.Time) / span;
    // The slope at b follows the line from a to c, and that at c the line from b to d, allowing
    // for uneven times. At an end without a neighbour the slope is 0.
    float start = a.Time < b.Time ? span / (c.Time - a.Time) : 0,
          end = c.Time < d.Time ? span / (d.Time - b.Time) : 0;
    float h1 = t * t * (3 - 2 * t), h2 = t * (1 - t) * (1 - t) * start, h3 = t * t * (t - 1) * end;
    // The four weights add up to 1. Halfway between evenly spaced keys b and c get 0.5625 each, a
    // and d -0.0625 each.
    return b.Value * (1 - h1 - h3) + c.Value * (h1 + h2) + a.Value * -h2 + d.Value * h3;
}

void Clip::Reach(Pose& pose, float seconds, const Contact& touch) const {
    // The bend grows over at most 0.22 seconds, or from the clip's start if the touch comes
    // sooner, and fades over 0.25. For a touch at 0.5, the weight at 0.39 is one half.
    float apart = seconds - touch.Time, span = apart < 0 ? std::min(touch.Time, 0.22f) : 0.25f;
    float weight = 1 - std::min(std::abs(apart) / std::max(span, 1e-3f), 1.0f);
    if (weight > 0) Meet(pose, _touches, touch.Place, Smooth(weight));
}

Joints Solve(const Pose& pose) {
    Joints joints;
    glm::quat yaw = Yaw(pose), trunk = Trunk(pose);
    glm::vec3 front = yaw * Ahead, right = yaw * glm::vec3(1, 0, 0), trunkRight = trunk * glm::vec3(1, 0, 0);
    glm::vec3 shoulders = Shoulders(pose), ground(pose.Hips.x, 0, pose.Hips.z);
    glm::quat upright = BoneTurn(trunk * Up, trunk * Ahead);
    joints[int(Bone::Root)] = joints[int(Bone::Pelvis)] = {pose.Hips, upright};
    joints[int(Bone::Spine)] = {glm::mix(pose.Hips, shoulders, 0.5f), upright};
    // The head takes half of the trunk's lean and tilt, then adds its own look and nod.
    glm::quat look =
        glm::slerp(yaw, trunk, 0.5f) * glm::angleAxis(glm::radians(pose.Look), Up) *
        glm::angleAxis(glm::radians(pose.Nod), glm::vec3(1, 0, 0));
    joints[int(Bone::Head)] = {HeadPlace(pose), BoneTurn(look * Up, look * Ahead)};

    // Elbows point down, back and, by what is added below, outwards; knees point ahead.
    glm::vec3 elbows = -Up * 0.6f - front * 0.5f;
    // An arm grows gradually as its hand rises to 0.2 above the shoulders. With Arm 1.2 and the
    // hand at 0.1, each half is 1.1 times as long.
    auto arm = [&](glm::vec3 hand) {
        return BodySize::Arm * glm::mix(1.0f, pose.Arm, std::clamp(hand.y * 5, 0.0f, 1.0f));
    };
    PlaceLimb(joints, Bone::LeftUpperArm, shoulders - trunkRight * BodySize::ShoulderWidth,
              shoulders + yaw * pose.LeftHand, arm(pose.LeftHand), elbows - right * 0.7f, front);
    PlaceLimb(joints, Bone::RightUpperArm, shoulders + trunkRight * BodySize::ShoulderWidth,
              shoulders + yaw * pose.RightHand, arm(pose.RightHand), elbows + right * 0.7f, front);
    // Legs start from the yaw alone, so leaning the trunk doesn't swing the hip joints.
    PlaceLimb(joints, Bone::LeftThigh, pose.Hips - right * BodySize::HipWidth, ground + yaw * pose.LeftFoot,
              BodySize::Leg, front - right * 0.2f, front);
    PlaceLimb(joints, Bone::RightThigh, pose.Hips + right * BodySize::HipWidth, ground + yaw * pose.RightFoot,
              BodySize::Leg, front + right * 0.2f, front);
    // Has to come after the left arm: it uses where the hand really got to, which may fall short
    // of the pose.
    joints[int(Bone::Prop)] = {joints[int(Bone::LeftHand)].Place + yaw * pose.Prop, yaw};
    return joints;
}

}  // namespace engine
