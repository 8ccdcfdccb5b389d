/*
 * Runs coroutines on behalf of components and resumes each when what it waits for has come about.
 * Start gives a routine its first stretch at once; later Step and StepEndOfFrame walk the list,
 * and Advance resumes those whose wait is over and notes the new wait. Ending marks an entry and
 * frees its coroutine, but the entry stays until no walk is left, so that routines can start and
 * stop others while the list is being walked. Ids only grow, which keeps the list sorted for Find.
 */
#include "engine/Routines.h"

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Component.h"

namespace engine {

namespace {

// Sums of frame lengths miss round numbers by a little.
constexpr double Tolerance = 1e-5;

}  // namespace

Routines::~Routines() {
    // The size is read anew each round, since freeing a routine may run code that adds to the
    // list.
    for (size_t i = 0; i < _entries.size(); i++) End(*_entries[i]);
}

void Routines::Start(Component& owner, RoutineHandle& handle, Routine routine,
                     std::function<Routine()> lambda) {
    // Emptied first, so that a refused start doesn't leave the handle on an earlier routine.
    handle = {};
    if (!owner.IsActive() || owner.IsDestroyed()) {
        Log::Warning("a routine was not started, because its object is switched off: " + owner.Path());
        return;
    }
    if (routine._promise && routine._promise->_needsLambda) {
        throw ArgumentError(
            "a routine made by a lambda would outlive it: hand the lambda over without calling it (" +
            owner.Path() + ")");
    }
    auto entry = std::make_unique<Entry>();
    entry->Id = ++_lastId;
    entry->Owner = &owner;
    entry->Lambda = std::move(lambda);
    // The stored lambda is called, not the parameter: a coroutine made by a lambda reaches the
    // captures through the lambda object, which must therefore live as long. The entry is on the
    // heap and stays in place when the list grows.
    entry->Routine = entry->Lambda ? entry->Lambda() : std::move(routine);
    // Handle and list entry are in place before the first stretch, so the routine can already be
    // found and stopped from inside it.
    handle._id = entry->Id;
    owner._routineCount++;
    _entries.push_back(std::move(entry));
    _passes++;  // keeps the entry in its place if it ends meanwhile
    Advance(*_entries.back());
    _passes--;
}

Routines::Entry* Routines::Find(RoutineHandle handle) const {
    // With ids 3, 5 and 8, a handle of 4 lands on 5; the ids differ, so nothing is found.
    auto found = std::lower_bound(_entries.begin(), _entries.end(), handle._id,
                                  [](const auto& entry, uint64_t id) { return entry->Id < id; });
    return found != _entries.end() && (*found)->Id == handle._id && !(*found)->HasEnded ? found->get()
                                                                                        : nullptr;
}

bool Routines::IsRunning(RoutineHandle handle) const { return Find(handle); }

void Routines::Stop(RoutineHandle handle) {
    if (Entry* entry = Find(handle)) End(*entry);
}

void Routines::StopAll(Component& owner) {
    for (size_t i = 0; i < _entries.size(); i++) {
        if (_entries[i]->Owner == &owner && !_entries[i]->HasEnded) End(*_entries[i]);
    }
}

// One that is on the stack is freed when it comes back from there.
void Routines::End(Entry& entry) {
    // The owner's count drops only once, although a routine that stops itself comes here twice:
    // from Stop, and from Advance when its stretch is over.
    if (!entry.HasEnded) {
        entry.HasEnded = _hasEnded = true;
        entry.Owner->_routineCount--;
    }
    if (entry.IsOnStack) return;
    Routine routine = std::move(entry.Routine);  // its guards may call back into this list
    routine.Reset();
}

void Routines::Advance(Entry& entry) {
    bool goesOn = false;
    entry.IsOnStack = true;
    try {
        goesOn = entry.Routine.Next();
    } catch (...) {
        // goesOn is still false here, so an exception ends this routine and leaves the others
        // alone.
        Engine::LogException(entry.Owner->Path() + " routine");
    }
    entry.IsOnStack = false;
    if (!goesOn || entry.HasEnded) return End(entry);
    const Wait& wait = entry.Routine.GetWait();
    entry.Frame = Clock::Frame();
    // A wait of 0.5 seconds begun at 10 is due at 10.5. The other kinds of wait don't read Due.
    entry.Due = wait._seconds + (wait._kind == Wait::Kind::RealSeconds ? Clock::RealTime() : Clock::Time());
}

bool Routines::IsDue(const Entry& entry) const {
    if (entry.Routine.IsReady()) return true;
    const Wait& wait = entry.Routine.GetWait();
    // A wait of 0 seconds, too, lasts until the frame number has changed.
    bool isNewFrame = entry.Frame != Clock::Frame();
    switch (wait._kind) {
        case Wait::Kind::Frame: return isNewFrame;
        case Wait::Kind::Seconds: return isNewFrame && Clock::Time() + Tolerance >= entry.Due;
        case Wait::Kind::RealSeconds: return isNewFrame && Clock::RealTime() + Tolerance >= entry.Due;
        case Wait::Kind::Until: return isNewFrame && wait._until();
        // Needs no new frame: it is over as soon as the handle finds nothing, whether that routine
        // finished or was stopped.
        case Wait::Kind::Routine: return !IsRunning(wait._routine);
        case Wait::Kind::EndOfFrame: return false;
    }
    return false;
}

template <class Test>
void Routines::AdvanceAll(Test isDue) {
    _passes++;
    size_t count = _entries.size();  // those started meanwhile have had their first stretch
    for (size_t i = 0; i < count; i++) {
        Entry& entry = *_entries[i];
        // One on the stack is in the middle of its stretch, and a coroutine may only be resumed
        // while it is suspended.
        if (entry.HasEnded || entry.IsOnStack) continue;
        bool goesOn = true;
        try {
            goesOn = isDue(entry);
        } catch (...) {
            Engine::LogException(entry.Owner->Path() + " routine's condition");
            End(entry);
            continue;
        }
        if (goesOn) Advance(entry);
    }
    _passes--;
    if (_passes == 0) std::erase_if(_entries, [](const auto& entry) { return entry->HasEnded; });
}

void Routines::Step() {
    _hasEnded = false;
    AdvanceAll([this](const Entry& entry) { return IsDue(entry); });
    // Whoever waited for one that has ended goes on in the same frame.
    while (std::exchange(_hasEnded, false)) {
        // Needed when the waiting one comes first: A with id 1 waits for B with id 2, so the walk
        // passes A before B ends, and this round resumes it. Timed waits are left out.
        AdvanceAll([this](const Entry& entry) {
            return entry.Routine.IsReady() ||
                   (entry.Routine.GetWait()._kind == Wait::Kind::Routine && IsDue(entry));
        });
    }
}

void Routines::StepEndOfFrame() {
    AdvanceAll([](const Entry& entry) {
        return !entry.Routine.IsReady() && entry.Routine.GetWait()._kind == Wait::Kind::EndOfFrame;
    });
}

}  // namespace engine
