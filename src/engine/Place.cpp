// Where an object is: its place within its parent, and in the world.
#include <glm/gtc/quaternion.hpp>

#include "engine/Angles.h"
#include "engine/Object.h"

namespace engine {

// The product works from right to left: first the turn about z, then about x, then about y.
// ToAngles takes apart just this order, so the two must change together. `half` holds whole
// angles; angleAxis halves them itself.
glm::quat FromAngles(const glm::vec3& degrees) {
    glm::vec3 half = glm::radians(degrees);
    return glm::angleAxis(half.y, glm::vec3(0, 1, 0)) * glm::angleAxis(half.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(half.z, glm::vec3(0, 0, 1));
}

static float Wrap(float degrees) {
    // fmod keeps the sign, so -450 becomes -90 and then 270. A tiny negative such as -1e-6 rounds
    // to exactly 360 in the addition; the last line makes that 0.
    degrees = std::fmod(degrees, 360.0f);
    if (degrees < 0) degrees += 360;
    return degrees >= 360 ? 0 : degrees;
}

// Reads the angles from where the turned axes point. Pitch lies between -90 and 90 before
// wrapping, so a pitch of 100 comes back as 80 with yaw and roll both 180: other numbers, the same
// rotation.
glm::vec3 ToAngles(const glm::quat& rotation) {
    glm::vec3 forward = rotation * glm::vec3(0, 0, 1), right = rotation * glm::vec3(1, 0, 0),
              up = rotation * glm::vec3(0, 1, 0);
    // Rounding can carry forward.y just past 1, where asin would give NaN.
    float pitch = std::asin(std::clamp(-forward.y, -1.0f, 1.0f));
    bool isUpright = std::abs(forward.y) < 0.99999f;
    // Looking straight up or down, only one of the other two turns can be told.
    float yaw = isUpright ? std::atan2(forward.x, forward.z) : std::atan2(-right.z, right.x);
    float roll = isUpright ? std::atan2(right.y, up.y) : 0;
    glm::vec3 degrees = glm::degrees(glm::vec3(pitch, yaw, roll));
    return {Wrap(degrees.x), Wrap(degrees.y), Wrap(degrees.z)};
}

void Object::MarkMoved() {
    if (_hasMoved) return;  // then all below are marked too
    _hasMoved = true;
    for (Object* child : _children) child->MarkMoved();
}

glm::mat4 Object::LocalMatrix() const {
    glm::mat4 matrix = glm::mat4_cast(_rotation);
    for (int i = 0; i < 3; i++) matrix[i] *= _scale[i];
    matrix[3] = glm::vec4(_position, 1);
    return matrix;
}

const glm::mat4& Object::WorldMatrix() const {
    if (_hasMoved) {
        // The parent's matrix is brought up to date first, so this leaves no unmarked object below
        // a marked one. MarkMoved's early return depends on that.
        _world = _parent ? _parent->WorldMatrix() * LocalMatrix() : LocalMatrix();
        _worldVersion++;
        _hasMoved = false;
    }
    return _world;
}

uint32_t Object::WorldVersion() const {
    WorldMatrix();
    return _worldVersion;
}

glm::vec3 Object::LocalAngles() const { return ToAngles(_rotation); }

void Object::SetLocalPosition(const glm::vec3& position) {
    // Set before the comparison: placing an object where it already is counts too.
    _isPlaced = true;
    if (position == _position) return;
    _position = position;
    MarkMoved();
}

void Object::SetLocalRotation(const glm::quat& rotation) {
    // Without this, rounding in repeated turns would add up and LocalMatrix would stretch the
    // object.
    _rotation = glm::normalize(rotation);
    MarkMoved();
}

void Object::SetLocalScale(const glm::vec3& scale) {
    if (scale == _scale) return;
    _scale = scale;
    MarkMoved();
}

void Object::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(FromAngles(degrees)); }

void Object::ResetPlace() {
    SetLocalPosition({0, 0, 0});
    SetLocalRotation({1, 0, 0, 0});
    SetLocalScale({1, 1, 1});
}

glm::vec3 Object::Position() const { return WorldMatrix()[3]; }

// Multiplied up through the parents, not read from the world matrix, whose columns also carry the
// scale.
glm::quat Object::Rotation() const { return _parent ? _parent->Rotation() * _rotation : _rotation; }

glm::vec3 Object::Angles() const { return ToAngles(Rotation()); }

glm::vec3 Object::WorldScale() const { return _parent ? _parent->WorldScale() * _scale : _scale; }

void Object::SetPosition(const glm::vec3& position) {
    SetLocalPosition(_parent ? _parent->ToLocal(position) : position);
}

void Object::SetRotation(const glm::quat& rotation) {
    SetLocalRotation(_parent ? glm::inverse(_parent->Rotation()) * rotation : rotation);
}

void Object::SetAngles(const glm::vec3& degrees) { SetRotation(FromAngles(degrees)); }

glm::vec3 Object::Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
glm::vec3 Object::Right() const { return Rotation() * glm::vec3(1, 0, 0); }
glm::vec3 Object::Up() const { return Rotation() * glm::vec3(0, 1, 0); }

void Object::LookAt(const glm::vec3& point, const glm::vec3& up) {
    glm::vec3 forward = point - Position();
    // Nearer than 1e-6 there is no direction to speak of, and the rotation stays as it is.
    if (glm::dot(forward, forward) < 1e-12f) return;
    forward = glm::normalize(forward);
    glm::vec3 right = glm::cross(up, forward);
    // Looking along `up` leaves no right side to compute. Straight up, (0, 0, -1) x (0, 1, 0)
    // gives (1, 0, 0), and straight down gives the same.
    if (glm::dot(right, right) < 1e-12f) right = glm::cross(glm::vec3(0, 0, forward.y > 0 ? -1 : 1), forward);
    right = glm::normalize(right);
    SetRotation(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

void Object::Turn(const glm::vec3& degrees) { SetLocalRotation(_rotation * FromAngles(degrees)); }

void Object::TurnInWorld(const glm::vec3& axis, float degrees) {
    // Multiplied from the left, the turn goes about an axis of the world; Turn multiplies from the
    // right and so uses the object's own axes. The axis may have any length but zero.
    SetRotation(glm::angleAxis(glm::radians(degrees), glm::normalize(axis)) * Rotation());
}

glm::vec3 Object::ToWorld(const glm::vec3& point) const { return WorldMatrix() * glm::vec4(point, 1); }

// A scale of 0 on one axis makes the determinant 0, and the matrix has no inverse. An even scale
// of 1e-7 gives 1e-21 and also takes the way without scale.
glm::vec3 Object::ToLocal(const glm::vec3& point) const {
    const glm::mat4& world = WorldMatrix();
    // Shrunk to nothing, only its place and turn are left to go by.
    if (std::abs(glm::determinant(glm::mat3(world))) < 1e-20f)
        return glm::inverse(Rotation()) * (point - Position());
    return glm::inverse(world) * glm::vec4(point, 1);
}

glm::vec3 Object::ToWorldDirection(const glm::vec3& direction) const { return Rotation() * direction; }
glm::vec3 Object::ToLocalDirection(const glm::vec3& direction) const {
    return glm::inverse(Rotation()) * direction;
}

}  // namespace engine
