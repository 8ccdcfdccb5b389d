/*
 * Carries a component through waking, running, stopping and destruction, calling its hooks on the
 * way. RefreshRunning compares what should run with what does and calls the hook for the
 * difference, while Finish takes the same state down for good. Routines are handed to the Routines
 * service with this component as owner.
 */
#include "engine/Component.h"

#include "core/common/Errors.h"
#include "engine/Builder.h"
#include "engine/Engine.h"
#include "engine/Routines.h"
#include "engine/Scene.h"

namespace engine {

Component::Component() : _object(Builder::TakeObject()) {
    if (!_object) throw ArgumentError("a component is made by its object: object->AddComponent<T>()");
}

Component::~Component() {
    while (_frames) _frames->Cut();
}

std::string Component::Path() const {
    return _object->Path() + " (" + std::string(_type ? _type->Name : "?") + ")";
}

void Component::Call(void (Component::*hook)(), const char* name) {
    try {
        (this->*hook)();
    } catch (...) {
        Engine::LogException(Path() + " " + name);
    }
}

void Component::SetEnabled(bool enabled) {
    _isEnabled = enabled;
    if (_isAwake) RefreshRunning();
}

void Component::RefreshRunning() {
    bool isActive = _object->_isActive && !IsDestroyed();
    if (isActive && !_isAwake) {
        _isAwake = true;
        Call(&Component::OnWake, "OnWake");
        // OnWake may have switched the object off or destroyed this component, so the answer is
        // worked out again.
        isActive = _object->_isActive && !IsDestroyed();
    }
    // Only the object counts here: a disabled component on an active object keeps its routines.
    if (!isActive) StopRoutines();
    bool isRunning = isActive && _isEnabled;
    if (isRunning == _isRunning) return;
    // Set before the hook is called, so that a hook that switches the component again compares
    // with the new state.
    _isRunning = isRunning;
    if (isRunning && !_isStepped) {
        _isStepped = true;
        Engine::AddSteps(*this);
    }
    if (isRunning)
        Call(&Component::OnEnable, "OnEnable");
    else
        Call(&Component::OnDisable, "OnDisable");
}

void Component::BecomeReady() {
    // The exchange stands last, so that a call that comes too early does not use up the one
    // OnReady.
    if (!_isAwake || !_object->_isActive || std::exchange(_isReady, true)) return;
    Call(&Component::OnReady, "OnReady");
}

void Component::Finish() {
    if (_isRunning) {
        _isRunning = false;
        Call(&Component::OnDisable, "OnDisable");
    }
    StopRoutines();
    while (_frames) _frames->Cut();
    if (_isAwake) Call(&Component::OnDestroy, "OnDestroy");
    _isAwake = false;
}

void Component::Destroy() {
    if (IsDestroyed() || _object->_isBeingDestroyed) return;
    std::erase(_object->_components, this);
    _object->_changes++;
    Finish();
    Forget();
    // The engine's step lists may still hold this pointer, and one of its own hooks may be the
    // caller, so the memory must outlast this call.
    Scenes::DeleteLater(this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    RoutineHandle handle;
    StartRoutine(handle, std::move(routine));
    return handle;
}

void Component::StartRoutine(RoutineHandle& handle, Routine routine) {
    Engine::Get<Routines>().Start(*this, handle, std::move(routine), nullptr);
}

RoutineHandle Component::StartRoutine(std::function<Routine()> routine) {
    RoutineHandle handle;
    StartRoutine(handle, std::move(routine));
    return handle;
}

void Component::StartRoutine(RoutineHandle& handle, std::function<Routine()> routine) {
    Engine::Get<Routines>().Start(*this, handle, {}, std::move(routine));
}

void Component::StopRoutines() {
    if (_routineCount > 0) Engine::Get<Routines>().StopAll(*this);
}

}  // namespace engine
