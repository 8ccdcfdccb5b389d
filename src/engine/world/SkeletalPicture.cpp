/*
 * Draws a character as a handful of flat ellipses and moves them with the time of one current
 * animation. SetAnimation replaces the entry with a fresh one, OnAnimate moves its time on, and
 * Draw derives the whole pose from that entry alone, so nothing about the pose is kept between
 * frames. An animation that doesn't loop hops until its length is reached; a loop, or an entry
 * that is complete, stands with the slow sway.
 */
#include "engine/world/SkeletalPicture.h"

#include "engine/Clock.h"
#include "engine/draw/Painter.h"
#include "engine/media/Media.h"
#include "engine/world/Facing.h"
#include "engine/world/Material.h"

COMPONENT(engine::SkeletalPicture)

namespace engine {

SkeletalPicture::SkeletalPicture() { OwnMaterial().Queue = 3000; }

void SkeletalPicture::SetAnimation(std::string animation, bool loops) {
    Media& media = Engine::Get<Media>();
    media.LogStart(StartKind::Move, animation, *GetObject());
    float seconds = media.GetLengths().Seconds(LengthKind::Clip, Character + "/" + animation);
    // The length has to be looked up before this line, as the name is moved away here.
    _entry = {std::move(animation), loops, 0, seconds};
}

void SkeletalPicture::OnAnimate() {
    // A negative speed counts as zero, so time never runs backwards.
    _entry.Time += Clock::Delta() * std::max(Speed, 0.0f);
    // Stops exactly at the length, which is enough for IsComplete, as that compares with >=.
    if (!_entry.Loops) _entry.Time = std::min(_entry.Time, _entry.Seconds);
}

void SkeletalPicture::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const SkeletalPicture& other = static_cast<const SkeletalPicture&>(original);
    // The entry comes along with its time, so the copy goes on from the same moment.
    Character = other.Character, Speed = other.Speed, _entry = other._entry;
}

// About three units high, standing on its object.
void SkeletalPicture::Draw(Painter& painter, const View& view) {
    const Object& object = *GetObject();
    // An entry that was never set has length 0 and counts as complete, so it doesn't hop.
    bool isMoving = !_entry.Loops && !_entry.IsComplete();
    // After an animation has ended its time stands still, and so does the sway.
    float swing = std::sin(_entry.Time * (isMoving ? 12.0f : 3.0f)),
          hop = isMoving ? std::abs(swing) * 0.35f : 0;
    std::vector<Vertex> corners;
    // A fan of 16 triangles, each from the middle to two neighbours on the rim. The angle -1 marks
    // the middle, and 0.3926991 is a sixteenth of a full turn: i = 4 begins at a quarter turn,
    // straight above the middle. The hop is added here, so all discs rise together.
    auto disc = [&](glm::vec2 middle, glm::vec2 radius, Color color) {
        for (int i = 0; i < 16; ++i) {
            for (float angle : {-1.0f, i * 0.3926991f, (i + 1) * 0.3926991f}) {
                glm::vec2 place =
                    angle < 0 ? middle : middle + glm::vec2(std::cos(angle), std::sin(angle)) * radius;
                corners.push_back({object.ToWorld({place.x, place.y + hop, 0}), {}, color});
            }
        }
    };
    Color fur = Color::FromName(Character), dark{0.15f, 0.12f, 0.2f};
    float breath = isMoving ? 0 : swing * 0.04f;
    // All discs lie at depth 0, so only their order in the list tells front from back: the face
    // comes after the head.
    disc({-0.45f, 2.75f + breath}, {0.2f, 0.4f}, fur);
    disc({0.45f, 2.75f + breath}, {0.2f, 0.4f}, fur);
    // The swing has opposite signs on the two sides, so one rises while the other sinks.
    disc({-0.95f, 1.1f + 0.3f * swing}, {0.3f, 0.2f}, fur);
    disc({0.95f, 1.1f - 0.3f * swing}, {0.3f, 0.2f}, fur);
    disc({0, 0.85f}, {0.85f, 0.85f + breath}, fur * Color::Grey(0.9f));
    disc({0, 2.0f + breath}, {0.8f, 0.7f}, fur);
    disc({-0.28f, 2.1f + breath}, {0.09f, 0.13f}, dark);
    disc({0.28f, 2.1f + breath}, {0.09f, 0.13f}, dark);
    disc({0, 1.8f + breath}, {0.16f, isMoving ? 0.12f : 0.04f}, dark);
    DrawTriangles(painter, view, corners, {});
    if (!Engine::GetInstance()->Options().ShowsNames) return;
    // The letters grow with the object: a world scale of 2 gives a size of 0.6.
    DrawLetters(painter, view, OrderAt(object.Position(), view), _entry.Animation,
                object.ToWorld({0, -0.25f, 0}), 0.3f * object.WorldScale().y, dark);
}

}  // namespace engine
