/*
 * Changes a property of an object, or a number passed to a callback, over time. A Tween is just an
 * id: its setters look up the entry in the Tweens service and do nothing once the tween has ended
 * or its target is gone. Step moves the living entries on; Advance adds the time, gets the
 * progress, blends From and To with it, and hands the value to the property or the callback.
 * Cancelling only marks an entry, and Step removes it after its walk, so callbacks may cancel
 * tweens freely.
 */
#include "engine/Tween.h"

#include "core/common/Errors.h"
#include "engine/Clock.h"
#include "engine/Ease.h"
#include "engine/Tweens.h"

namespace engine {

namespace {

// Null while there is no engine, which turns calls on a handle into no-ops.
Tweens* Running() { return Engine::GetInstance() ? &Engine::Get<Tweens>() : nullptr; }

// Returns the same handle whether or not the entry was found, so settings can be chained without a
// check.
template <class Change>
Tween& With(Tween& tween, uint64_t id, Change change) {
    Tweens* tweens = Running();
    if (Tweens::Entry* entry = tweens ? tweens->Find(id) : nullptr) change(*entry);
    return tween;
}

}  // namespace

// --- the handle

Tween& Tween::Ease(EaseType type) {
    return With(*this, _id, [&](Tweens::Entry& entry) { entry.Type = type; });
}
Tween& Tween::Ease(AnimationCurve curve) {
    return With(*this, _id, [&](Tweens::Entry& entry) {
        // Progress reads Curve only under this type, so a later call with another type puts the
        // curve out of use.
        entry.Type = EaseType::animationCurve;
        entry.Curve = std::move(curve);
    });
}
Tween& Tween::Delay(float seconds) {
    return With(*this, _id, [&](Tweens::Entry& entry) { entry.Delay = std::max(0.0f, seconds); });
}
Tween& Tween::Repeat(int times) {
    return With(*this, _id, [&](Tweens::Entry& entry) {
        // Numbers below Forever are raised to it, so endless tweens have one value to compare
        // with.
        entry.Times = std::max(times, Forever);
        entry.ReturnsEachTime = false;
    });
}
Tween& Tween::ThereAndBack(int times) {
    return With(*this, _id, [&](Tweens::Entry& entry) {
        entry.Times = std::max(times, Forever);
        entry.ReturnsEachTime = true;
    });
}
Tween& Tween::RealTime() {
    return With(*this, _id, [&](Tweens::Entry& entry) { entry.IsRealTime = true; });
}
// There is room for one action, so a later call replaces it; it runs after the new value has been
// set.
Tween& Tween::OnStep(std::function<void()> action) {
    return With(*this, _id, [&](Tweens::Entry& entry) { entry.Stepped = std::move(action); });
}
Tween& Tween::Then(std::function<void()> action) {
    return With(*this, _id, [&](Tweens::Entry& entry) { entry.Ended = std::move(action); });
}

bool Tween::IsActive() const {
    Tweens* tweens = Running();
    return tweens && tweens->Find(_id);
}
void Tween::Cancel() {
    if (Tweens* tweens = Running()) tweens->Cancel(_id);
}
void Tween::CancelAll(const Object* target) {
    if (Tweens* tweens = Running()) tweens->CancelAll(target);
}

// --- what can be changed

namespace {

// Entries hold their values as four numbers, whatever they change; a single number lies in x.
glm::vec4 Number(float value) { return {value, 0, 0, 0}; }

constexpr TweenProperty position{
    [](Object& target) { return glm::vec4(target.LocalPosition(), 0); },
    [](Object& target, const glm::vec4& value) { target.SetLocalPosition(value); }};
constexpr TweenProperty scale{[](Object& target) { return glm::vec4(target.LocalScale(), 0); },
                              [](Object& target, const glm::vec4& value) { target.SetLocalScale(value); }};

template <int Axis>
constexpr TweenProperty positionAlong{[](Object& target) { return Number(target.LocalPosition()[Axis]); },
                                      [](Object& target, const glm::vec4& value) {
                                          // The position is read afresh at each step and only one
                                          // axis is replaced, so TweenX and TweenY can run on the
                                          // same object without undoing each other.
                                          glm::vec3 place = target.LocalPosition();
                                          place[Axis] = value.x;
                                          target.SetLocalPosition(place);
                                      }};
template <int Axis>
constexpr TweenProperty scaleAlong{[](Object& target) { return Number(target.LocalScale()[Axis]); },
                                   [](Object& target, const glm::vec4& value) {
                                       glm::vec3 size = target.LocalScale();
                                       size[Axis] = value.x;
                                       target.SetLocalScale(size);
                                   }};
constexpr TweenProperty turn{[](Object& target) { return Number(target.LocalAngles().z); },
                             [](Object& target, const glm::vec4& value) {
                                 glm::vec3 angles = target.LocalAngles();
                                 angles.z = value.x;
                                 target.SetLocalAngles(angles);
                             }};

}  // namespace

Tween StartTween(Object* target, const TweenProperty& property, const glm::vec4& to, float seconds) {
    Tweens::Entry entry;
    entry.Target = target;
    // Only the address is kept, so a property must outlive its tweens. The ones above are
    // constants that last as long as the program.
    entry.Property = &property;
    entry.From = property.Get(*entry.Target);
    entry.To = to;
    // A length of 0 takes the value to its goal at the first step after the delay.
    entry.Seconds = std::max(0.0f, seconds);
    return Engine::Get<Tweens>().Start(std::move(entry));
}

Tween TweenPosition(Object* target, const glm::vec3& to, float seconds) {
    return StartTween(target, position, glm::vec4(to, 0), seconds);
}
Tween TweenX(Object* target, float to, float seconds) {
    return StartTween(target, positionAlong<0>, Number(to), seconds);
}
Tween TweenY(Object* target, float to, float seconds) {
    return StartTween(target, positionAlong<1>, Number(to), seconds);
}
Tween TweenScale(Object* target, const glm::vec3& to, float seconds) {
    return StartTween(target, scale, glm::vec4(to, 0), seconds);
}
Tween TweenScaleX(Object* target, float to, float seconds) {
    return StartTween(target, scaleAlong<0>, Number(to), seconds);
}
Tween TweenScaleY(Object* target, float to, float seconds) {
    return StartTween(target, scaleAlong<1>, Number(to), seconds);
}
// The number runs straight from the present angle to the new one: from 350 to 10 it passes 180 and
// doesn't take the short way across 360.
Tween TweenTurn(Object* target, float toDegrees, float seconds) {
    return StartTween(target, turn, Number(toDegrees), seconds);
}

// Property stays null, which makes Advance call step instead. The target isn't changed here, but
// the tween ends with it. From is given, so it is not read again after a delay.
Tween TweenValue(Object* target, float from, float to, float seconds, std::function<void(float)> step) {
    Tweens::Entry entry;
    entry.Target = target;
    entry.ValueStep = std::move(step);
    entry.From = Number(from);
    entry.To = Number(to);
    entry.Seconds = std::max(0.0f, seconds);
    return Engine::Get<Tweens>().Start(std::move(entry));
}

// --- all of them

Tween Tweens::Start(Entry entry) {
    if (!entry.Target) throw NullError("a tween needs a living object");
    // Growing ids keep _entries sorted, which the binary search in Find needs.
    entry.Id = ++_lastId;
    entry.Frame = Clock::Frame();
    Tween tween;
    tween._id = entry.Id;
    _entries.push_back(std::make_unique<Entry>(std::move(entry)));
    return tween;
}

Tweens::Entry* Tweens::Find(uint64_t id) {
    auto found = std::lower_bound(_entries.begin(), _entries.end(), id,
                                  [](const auto& entry, uint64_t i) { return entry->Id < i; });
    bool isThere = found != _entries.end() && (*found)->Id == id && !(*found)->HasEnded && (*found)->Target;
    return isThere ? found->get() : nullptr;
}

void Tweens::Cancel(uint64_t id) {
    if (Entry* entry = Find(id)) entry->HasEnded = true;
}

void Tweens::CancelAll(const Object* target) {
    for (const auto& entry : _entries) {
        if (entry->Target == target) entry->HasEnded = true;
    }
}

void Tweens::Step() {
    // Tweens that callbacks start during the walk are appended and wait for the next Step. The
    // index and the entries on the heap stay good when the list grows.
    size_t count = _entries.size();
    for (size_t i = 0; i < count; i++) {
        Entry& entry = *_entries[i];
        if (!entry.HasEnded && entry.Target) Advance(entry);
    }
    // Those that were cancelled or lost their target leave here without the action given to Then.
    std::erase_if(_entries, [](const auto& entry) { return entry->HasEnded || !entry->Target; });
}

// How far it has come, after whole passes and a part of one.
float Tweens::Entry::Progress(bool& isOver) const {
    double time = Elapsed - Delay;
    double pass = ReturnsEachTime ? 2.0 * Seconds : Seconds;
    constexpr double tolerance = 1e-5;  // sums of frame lengths miss round numbers by a little
    // A pass of no length is over at once, even when repeated forever, and so fmod below never
    // gets a zero. With Seconds 0.5 and Times 2 the end is at 1; a time of 0.999995 already counts
    // as there.
    isOver = pass == 0 || (Times != Tween::Forever && time + tolerance >= pass * Times);
    // At the end the part is set outright: 1, or 0 for a tween that has come back to its start.
    float part =
        isOver ? (ReturnsEachTime ? 0.0f : 1.0f) : static_cast<float>(std::fmod(time, pass) / Seconds);
    // Folds the way back. With Seconds 2 a pass there and back takes 4; at time 3 the part is 1.5,
    // which becomes 0.5.
    if (part > 1) part = 2 - part;
    return Type == EaseType::animationCurve && !Curve.Keys().empty() ? Curve.Evaluate(part)
                                                                     : Ease(Type, part);
}

void Tweens::Advance(Entry& entry) {
    // No time is added in the frame of the start, so the first frame's length, most of which may
    // lie before the start, isn't counted.
    if (entry.Frame != Clock::Frame())
        entry.Elapsed += entry.IsRealTime ? Clock::RealDelta() : Clock::Delta();
    if (entry.Elapsed < entry.Delay) return;
    try {
        // After a delay the start value is read again, once, because the target may have moved
        // meanwhile: if it stood at 0 when the tween was made and is at 5 now, it sets out from 5
        // without a jump.
        bool begins = !std::exchange(entry.HasBegun, true);
        if (begins && entry.Delay > 0 && entry.Property) entry.From = entry.Property->Get(*entry.Target);
        bool isOver = false;
        float progress = entry.Progress(isOver);
        // The goal is taken as it is, since the sum may miss it by a rounding error.
        glm::vec4 value = progress == 1 ? entry.To : entry.From + (entry.To - entry.From) * progress;
        if (entry.Property)
            entry.Property->Set(*entry.Target, value);
        else
            entry.ValueStep(value.x);
        if (entry.Stepped) entry.Stepped();
        if (!isOver || entry.HasEnded || !entry.Target) return;  // what was called may have cancelled it
        // Marked before the action runs, so IsActive is already false inside it.
        entry.HasEnded = true;
        if (entry.Ended) entry.Ended();
    } catch (...) {
        // An exception ends this tween alone, and the walk goes on with the next. The callback may
        // have destroyed the target, hence the check before its path is used.
        entry.HasEnded = true;
        Engine::LogException((entry.Target ? entry.Target->Path() : "a destroyed object") + " tween");
    }
}

}  // namespace engine
