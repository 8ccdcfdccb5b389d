// The tweens that run, in the order in which they were started.
#pragma once
#include <memory>
#include <vector>

#include "engine/Engine.h"
#include "engine/Object.h"
#include "engine/Tween.h"

namespace engine {

class Tweens : public Service {
  public:
    struct Entry {
        uint64_t Id = 0, Frame = 0;  // the frame in which it was started does not count
        Ref<Object> Target;
        const TweenProperty* Property = nullptr;
        std::function<void(float)> ValueStep;
        glm::vec4 From{0.0f}, To{0.0f};
        float Seconds = 0, Delay = 0;
        double Elapsed = 0;
        int Times = 1;
        bool ReturnsEachTime = false, IsRealTime = false, HasBegun = false, HasEnded = false;
        EaseType Type = EaseType::linear;
        AnimationCurve Curve;
        std::function<void()> Stepped, Ended;

        float Progress(bool& isOver) const;  // from 0 (From) to 1 (To)
    };

    Tween Start(Entry entry);
    Entry* Find(uint64_t id);
    void Cancel(uint64_t id);
    void CancelAll(const Object* target);
    void Step();

  private:
    void Advance(Entry& entry);

    std::vector<std::unique_ptr<Entry>> _entries;
    uint64_t _lastId = 0;
};

}  // namespace engine
