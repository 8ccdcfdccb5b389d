// How a two-legged figure stands at a moment, and where that puts its bones. No objects, only mathematics.
#pragma once
#include <array>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Lengths;
struct LengthEntry;

enum class Bone {
    Root,
    Pelvis,
    Spine,
    Head,
    LeftUpperArm,
    LeftForearm,
    LeftHand,
    RightUpperArm,
    RightForearm,
    RightHand,
    LeftThigh,
    LeftCalf,
    LeftFoot,
    RightThigh,
    RightCalf,
    RightFoot,
    Prop,  // what it holds: a ball before and during a throw
    Count
};
constexpr int BoneCount = int(Bone::Count);
std::string_view BoneName(Bone bone);  // "Bip001 Head"

// All in the figure's axes: x to its right, y up, z ahead. Degrees.
struct Pose {
    glm::vec3 Hips{0, 0.64f, 0};
    // Of the trunk: ahead, to its left, about itself; of the head
    float Lean = 4, Tilt = 0, Turn = 0, Nod = 0;
    // From the middle of the shoulders
    glm::vec3 LeftHand{-0.26f, -0.42f, 0.12f}, RightHand{0.26f, -0.42f, 0.12f};
    glm::vec3 LeftFoot{-0.13f, 0, 0}, RightFoot{0.13f, 0, 0};  // from the ground below the hips
    glm::vec3 Prop{0, 0.14f, 0.03f};                           // from the left hand
    float Arm = 1;   // how much longer an arm is while its hand is above the shoulder
    float Look = 0;  // the head's turn, to its left

    friend Pose operator+(const Pose& a, const Pose& b);
    friend Pose operator*(const Pose& a, float s);
};
Pose Mirrored(const Pose& pose);  // left and right are exchanged
Pose ReadPose(std::string_view words);  // as in clips.txt; FormatError

// Which part meets the ball.
enum class TouchPart { None, RightHand, LeftHand, Hands, Head, Foot };

// A place (in the figure's axes) that a part of the figure must be at, at a time of the clip.
struct Contact {
    float Time = 0;
    glm::vec3 Place{0.0f};
};

// The moves that a name stands for: what the detail lines of its entry in clips.txt tell.
class Clip {
  public:
    // Of an unknown clip the length, the moves of `fallback` (the clip that its state has otherwise).
    static std::shared_ptr<const Clip> Load(Lengths& lengths, std::string_view name,
                                            std::string_view fallback = {});

    const std::string& Name() const { return _name; }
    float Seconds() const { return _seconds; }
    TouchPart Touches() const { return _touches; }
    Pose At(float seconds) const;
    // Bends it around the time of the touch
    void Reach(Pose& pose, float seconds, const Contact& touch) const;

  private:
    struct Key {
        float Time;
        Pose Value;
    };

    void ReadMoves(Lengths& lengths, const LengthEntry& entry, int depth);
    void ReadKey(const LengthEntry& entry, size_t detail);

    std::string _name;
    float _seconds = 1;
    TouchPart _touches = TouchPart::RightHand;
    bool _isCycle = false;
    std::vector<Key> _keys;
};

// A bone's place and turn in the figure's axes. The next bone lies along its -x, its front is its y.
struct Joint {
    glm::vec3 Place{0.0f};
    glm::quat Turn{1, 0, 0, 0};
};
using Joints = std::array<Joint, BoneCount>;

Joints Solve(const Pose& pose);

struct BodySize {
    static constexpr float HipWidth = 0.09f, Trunk = 0.46f, ShoulderWidth = 0.17f, Neck = 0.27f,
                           HeadRadius = 0.2f;
    static constexpr float Arm = 0.28f, Leg = 0.33f;  // each of the two halves
};

}  // namespace engine
