// The routines that run, in the order in which they were started.
#pragma once
#include <memory>
#include <vector>

#include "engine/Engine.h"
#include "engine/Ref.h"
#include "engine/Routine.h"

namespace engine {

class Routines : public Service {
  public:
    ~Routines() override;
    // Either a called routine, or a lambda that makes one and is kept as long as it runs.
    void Start(Component& owner, RoutineHandle& handle, Routine routine, std::function<Routine()> lambda);
    void Stop(RoutineHandle handle);
    void StopAll(Component& owner);
    bool IsRunning(RoutineHandle handle) const;

    void Step();            // all that have waited long enough
    void StepEndOfFrame();  // those that wait for the picture

  private:
    struct Entry {
        uint64_t Id;
        Component* Owner;
        std::function<engine::Routine()> Lambda;
        engine::Routine Routine;
        uint64_t Frame = 0;  // in which it began to wait
        double Due = 0;
        bool HasEnded = false, IsOnStack = false;
    };

    Entry* Find(RoutineHandle handle) const;
    bool IsDue(const Entry& entry) const;
    void Advance(Entry& entry);
    void End(Entry& entry);
    template <class Test>
    void AdvanceAll(Test isDue);

    std::vector<std::unique_ptr<Entry>> _entries;  // by id; ended ones leave after the pass
    uint64_t _lastId = 0;
    int _passes = 0;         // that walk the list now
    bool _hasEnded = false;  // one of them, since it was last asked
};

}  // namespace engine
