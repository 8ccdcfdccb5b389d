/*
 * Turns an action into a function of its progress, then either lets a tween run it or calls it
 * once with 1 for the end. The function remembers the value found when it was made, so an action
 * goes on from what earlier ones have left. Shaking goes its own way, since it depends on the
 * speed of the progress and ends where it began. The tweens belong to the object shown, so
 * cancelling that object's tweens ends them.
 */
#include "story/player/StageActions.h"

#include <algorithm>

#include "core/client/ToGlm.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/widgets/Label.h"
#include "story/player/TextObject.h"
#include "story/player/TextureObject.h"

namespace vyr {

namespace {

using ActionType = DialogueActions::ImageActionType;
using Change = std::function<void(float part)>;  // 0: as it was, 1: as the action wants it

// The start is read here and not at each step; from 100 to 300, half the way is 200. The object
// must outlive the function.
Change ChangePlace(Object* object, ActionType type, glm::vec3 to) {
    bool isPlace = type == ActionType::Position;
    glm::vec3 from = isPlace ? object->LocalPosition() : object->LocalScale();
    return [=](float part) {
        glm::vec3 now = from + (to - from) * part;
        isPlace ? object->SetLocalPosition(now) : object->SetLocalScale(now);
    };
}

template <class Shown>
Change FindChange(Shown& shown, const DialogueActions::IImageAction& action) {
    Object* object = shown.GetObject();
    ActionType type = action.ActionType;
    // The type also decides which class the action is cast to below, and the casts are unchecked.
    // A type must therefore come with the class that carries its kind of value.
    switch (type) {
        case ActionType::None:
        case ActionType::Shake:
        // Nothing remains of these for ShowEnd; Start sends a shake elsewhere before it gets here.
        case ActionType::Sprite: return [](float) {};
        case ActionType::Position:
        case ActionType::Scale:
            return ChangePlace(
                object, type,
                ToGlm(static_cast<const DialogueActions::ImageActionVector3&>(action).ToVector3));
        case ActionType::Color: {
            Color from = shown.GetColor(),
                  to = static_cast<const DialogueActions::ImageActionColor&>(action).ToColor;
            // Holds a reference to what is shown, which must live as long as the change may be
            // called.
            return [&shown, from, to](float part) { shown.SetColor(Lerp(from, to, part)); };
        }
        default: break;
    }
    // What is left has a single number as its goal.
    float to = static_cast<const DialogueActions::ImageActionFloat&>(action).ToFloat;
    if (type == ActionType::Rotate) {
        float from = object->LocalAngles().z;
        // Turns straight through the numbers and not the shorter way: from 350 to 10 it goes back
        // by 340.
        return [=](float part) { object->SetLocalAngles({0, 0, from + (to - from) * part}); };
    }
    float from = shown.GetActionStartValue(type);
    return [&shown, type, from, to](float part) { shown.SetActionValue(type, from + (to - from) * part); };
}

// The faster the change runs, the stronger it shakes: with an easing that slows down it dies away.
Tween StartShake(Object* owner, Object* shaken, const DialogueActions::BasicImageAction& action) {
    Vec3 most = static_cast<const DialogueActions::ImageActionVector3&>(action).ToVector3;
    auto shake = [shaken, most, seconds = action.PlayingTime, last = 0.0f](float part) mutable {
        // The part that an even run would cover in this frame. With 2 seconds and a frame of 0.02
        // it is 0.01; if the part grew by 0.03, the strength is 3.
        float evenStep = Clock::Delta() / seconds;
        // While the clock stands still the place is kept and nothing is divided by 0. Written this
        // way round, it also catches 0 / 0, which is not a number.
        if (!(evenStep > 0)) return;
        // The exchange gives back the part of the last call and stores this one for the next.
        float strength = (part - std::exchange(last, part)) / evenStep;
        shaken->SetLocalPosition({Random::Between(-1.0f, 1.0f) * most.x * strength,
                                  Random::Between(-1.0f, 1.0f) * most.y * strength, 0});
    };
    // Rest is at zero, so what is shaken cannot have a place of its own.
    return TweenValue(owner, 0, 1, action.PlayingTime, shake).Then([shaken] {
        shaken->SetLocalPosition({0, 0, 0});
    });
}

template <class Shown>
Tween Start(Shown& shown, Object* shaken, const DialogueActions::BasicImageAction& action) {
    if (action.ActionType == ActionType::Shake) return StartShake(shown.GetObject(), shaken, action);
    // The change is made at once, so its start is the value of now even if the tween is delayed
    // later. The clamp keeps an easing that overshoots from going past the goal.
    return TweenValue(
        shown.GetObject(), 0, 1, action.PlayingTime,
        [change = FindChange(shown, action)](float part) { change(std::clamp(part, 0.0f, 1.0f)); });
}

}  // namespace

Tween StartAction(TextureObject& image, const DialogueActions::BasicImageAction& action) {
    // The picture's Shaker moves and not its own object, so a change of position can run beside a
    // shake.
    return Start(image, image.Shaker, action);
}
Tween StartAction(TextObject& text, const DialogueActions::BasicImageAction& action) {
    return Start(text, text.label->GetObject(), action);
}

void ShowEnd(TextureObject& image, const DialogueActions::IImageAction& action) {
    FindChange(image, action)(1);
}
void ShowEnd(TextObject& text, const DialogueActions::IImageAction& action) { FindChange(text, action)(1); }

}  // namespace vyr
