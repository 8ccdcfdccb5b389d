/*
 * Steps routines and passes control between them. A chain of routines that wait for each other
 * shares one root, which knows the innermost one and what it waits for; Next resumes that one
 * until a wait is set or the root ends. A called routine joins its caller's chain, and the caller
 * goes on in the same step when it ends. Frames that are running are never freed on the spot:
 * Reset and Cut leave a mark, and Next cleans up afterwards.
 */
#include "engine/Routine.h"

#include "core/common/Errors.h"
#include "engine/Component.h"
#include "engine/Routines.h"

namespace engine {

// --- RoutineHandle, Wait

bool RoutineHandle::IsRunning() const {
    // A handle may outlive the engine, so that is asked first.
    return _id != 0 && Engine::GetInstance() && Engine::Get<Routines>().IsRunning(*this);
}

void RoutineHandle::Stop() {
    if (IsRunning()) Engine::Get<Routines>().Stop(*this);
}

bool Wait::IsMet() const {
    // A condition already true, or a routine already over, costs no frame. The other kinds
    // suspend, even for 0 seconds.
    if (_kind == Kind::Routine) return !_routine.IsRunning();
    return _kind == Kind::Until && _until();
}

Wait Until(std::function<bool()> condition) { return Wait(std::move(condition)); }
Wait While(std::function<bool()> condition) {
    return Wait([condition = std::move(condition)] { return !condition(); });
}

// --- Routine

Routine::Routine(RoutinePromise* promise) : _promise(promise) { promise->_holder = this; }

Routine::Routine(Routine&& other) noexcept : _promise(std::exchange(other._promise, nullptr)) {
    if (_promise) _promise->_holder = this;
}

Routine& Routine::operator=(Routine&& other) noexcept {
    if (this == &other) return *this;
    Reset();
    _promise = std::exchange(other._promise, nullptr);
    if (_promise) _promise->_holder = this;
    return *this;
}

void Routine::Reset() {
    RoutinePromise* promise = std::exchange(_promise, nullptr);
    if (!promise) return;
    // Tells Next, if it is at work on this routine, that nobody holds it any more.
    promise->_holder = nullptr;
    if (!promise->IsOnStack()) promise->Handle().destroy();  // otherwise Next frees it
}

bool Routine::IsReady() const { return !_promise || !_promise->_root->_wait; }

const Wait& Routine::GetWait() const {
    // Stands in when no wait is set, as after a cut: go on in the next frame. Otherwise the result
    // lies in the routine's own frame and is valid until the next step.
    static const Wait frame;
    return IsReady() ? frame : *_promise->_root->_wait;
}

bool Routine::Next() {
    if (!_promise) return false;
    RoutinePromise& root = *_promise;  // this object may move or go while the routine runs
    if (root._isRunning) throw ArgumentError("a routine can't step itself");
    root._wait = nullptr;
    root._isRunning = true;
    while (!root._wait) {
        RoutinePromise& top = *root._top;
        top.Handle().resume();
        // If the innermost one has changed, the loop resumes the new one; if a wait was set, the
        // loop ends.
        if (&top != root._top || !top.Handle().done()) continue;  // it called another, or waits
        if (&top == &root) break;
        root._top = top._caller;
    }
    root._isRunning = false;

    if (root._wait && root._holder) {
        // Objects have gone whose member routines were at work: the outermost of these ends.
        RoutinePromise* cut = nullptr;
        for (RoutinePromise* promise = root._top; promise; promise = promise->_caller) {
            if (promise->_isCut) cut = promise;
        }
        // Worked out before Cut, which may free the root.
        bool goesOn = cut != &root;
        if (cut) cut->Cut();
        return goesOn;
    }
    // Copied out first, because the error lives in the frame that is destroyed below.
    std::exception_ptr error = root._error;
    if (root._holder) root._holder->_promise = nullptr;
    root.Handle().destroy();
    if (error) std::rethrow_exception(error);
    return false;
}

// --- between routines

void WaitAwaiter::await_suspend(std::coroutine_handle<>) { self->_root->_wait = &wait; }

void CallAwaiter::await_suspend(std::coroutine_handle<>) {
    RoutinePromise& inner = *called._promise;
    RoutinePromise* root = self->_root;
    // A routine stepped by hand may already wait deep inside a chain of its own. All of that chain
    // moves under the new root, and its pending wait is kept.
    root->_top = inner._top;
    root->_wait = inner._wait;  // of one that was stepped by hand before
    for (RoutinePromise* promise = inner._top; promise; promise = promise->_caller) promise->_root = root;
    inner._caller = self;
}

void CallAwaiter::await_resume() {
    // If the called routine was cut, its promise is gone and the caller goes on as if it had ended
    // normally.
    if (called._promise && called._promise->_error) std::rethrow_exception(called._promise->_error);
}

RoutinePromise::~RoutinePromise() { Unbind(); }

void RoutinePromise::Bind(Component& self) {
    _self = &self;
    _nextOfSelf = self._frames;
    if (_nextOfSelf) _nextOfSelf->_previousOfSelf = this;
    self._frames = this;
}

void RoutinePromise::Unbind() {
    // Cut and the destructor both come here, so the second call must do nothing.
    if (!_self) return;
    (_previousOfSelf ? _previousOfSelf->_nextOfSelf : _self->_frames) = _nextOfSelf;
    if (_nextOfSelf) _nextOfSelf->_previousOfSelf = _previousOfSelf;
    _self = nullptr;
}

bool RoutinePromise::IsOnStack() const {
    if (!_root->_isRunning) return false;
    // A routine that has just ended has left this chain, so its caller can free it although the
    // root is still running.
    for (const RoutinePromise* promise = _root->_top; promise; promise = promise->_caller) {
        if (promise == this) return true;
    }
    return false;
}

void RoutinePromise::Cut() {
    // Comes first, because a running frame can outlast its component until its next wait.
    Unbind();
    _isCut = true;
    if (IsOnStack()) return;  // Next cuts it when it waits
    if (_caller) {
        _root->_top = _caller;
        _root->_wait = nullptr;
    }
    if (_holder) _holder->_promise = nullptr;
    // Destroying the frame also destroys the routines it was waiting for, since it holds them in
    // its awaiters.
    Handle().destroy();
}

}  // namespace engine
