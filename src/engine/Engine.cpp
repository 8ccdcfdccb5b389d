/*
 * Owns the services and drives them and the components through each frame in a fixed order.
 * Services are kept in the order of their first use, which is also the order in which they are
 * called, and they are destroyed in reverse. Components enter the step lists when they first run
 * and leave them only when destroyed. Deletion waits for the end of the frame, so pointers in
 * those lists stay valid while hooks run.
 */
#include "engine/Engine.h"

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Random.h"
#include "engine/Routines.h"
#include "engine/Scene.h"
#include "engine/Tweens.h"
#include "engine/draw/Display.h"
#include "engine/input/Input.h"
#include "engine/widgets/Panels.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/WindowShape.h"

namespace engine {

Engine* Engine::_instance = nullptr;

Engine::Engine(EngineOptions options) : _options(std::move(options)) {
    if (_instance) throw ArgumentError("there is an engine already");
    // Must be set before the first Get below, because Add throws without an instance.
    _instance = this;
    Clock::Reset();
    Random::SetSeed(1);
    Scenes::All();
    Get<Routines>();
    Get<Tweens>();
    Get<Input>();
    Get<Placement>();
    Get<Panels>();
    Get<Display>();
    Get<WindowShape>();
}

Engine::~Engine() {
    // Scenes go while the services still exist, since components call on some of them as they end,
    // for instance to stop routines.
    Scenes::Clear();
    while (!_services.empty()) {
        // Its destructor may still ask for others, but not for itself.
        Entry last = std::move(_services.back());
        _services.pop_back();
        // The static place stays filled until the destructor is done, so a Get from inside it
        // makes no second one. Clearing it afterwards lets the next engine make its own.
        last.Service.reset();
        *last.Place = nullptr;
    }
    _instance = nullptr;
}

void Engine::Add(Service*& place, std::unique_ptr<Service> service) {
    if (!_instance) throw NullError("no engine is running");
    place = service.get();
    _instance->_services.push_back({&place, std::move(service)});
}

std::string Engine::AssetPath(const std::string& file) {
    return (_instance ? _instance->_options.Assets : "assets") + "/" + file;
}

void Engine::AddSteps(Component& component) {
    // A class without hooks of its own enters no list, so frames spend nothing on it.
    const ComponentType& type = component.GetType();
    if (type.HasStep) _instance->_stepping.push_back(&component);
    if (type.HasAnimate) _instance->_animating.push_back(&component);
    if (type.HasLateStep) _instance->_lateStepping.push_back(&component);
}

void Engine::ForServices(void (Service::*work)()) {
    // Goes by index because a hook may use a service for the first time, and the vector may then
    // move its entries.
    for (size_t i = 0; i < _services.size(); i++) {
        try {
            (_services[i].Service.get()->*work)();
        } catch (...) {
            LogException("the frame");
        }
    }
}

void Engine::ForComponents(std::vector<Component*>& components, void (Component::*hook)(), const char* name) {
    size_t count = components.size();  // those that wake meanwhile begin with the next frame
    for (size_t i = 0; i < count; i++) {
        // Components that were switched off or destroyed earlier in the frame are still listed;
        // this passes over them.
        if (components[i]->IsRunning()) components[i]->Call(hook, name);
    }
}

void Engine::TellBuilt(Object& top, const std::vector<Object*>& made) {
    for (size_t i = 0; i < _instance->_services.size(); i++)
        _instance->_services[i].Service->OnBuilt(top, made);
}

void Engine::TellCopied(const Object& pattern, Object& copy) {
    for (size_t i = 0; i < _instance->_services.size(); i++)
        _instance->_services[i].Service->OnCopied(pattern, copy);
}

void Engine::Frame(float seconds) {
    // Time moves first, so that everything in this frame reads the same moment.
    Clock::Advance(seconds);
    Scenes::LoadAwaited();
    ForServices(&Service::OnTouches);
    ForServices(&Service::OnWidgetEvents);
    ForComponents(_stepping, &Component::OnStep, "OnStep");
    Get<Routines>().Step();
    Get<Tweens>().Step();
    ForServices(&Service::OnAnimate);
    ForComponents(_animating, &Component::OnAnimate, "OnAnimate");
    ForComponents(_lateStepping, &Component::OnLateStep, "OnLateStep");
    ForServices(&Service::OnDraw);
    Get<Routines>().StepEndOfFrame();
    // Comes last, when no loop of this frame is going through the step lists any more.
    DeleteDestroyed();
}

void Engine::DeleteDestroyed() {
    while (Scenes::HasDestroyed()) {  // destructors may destroy more
        // The lists are cleared before the deletion, because IsDestroyed must read components that
        // still exist.
        for (std::vector<Component*>* list : {&_stepping, &_animating, &_lateStepping}) {
            std::erase_if(*list, [](const Component* component) { return component->IsDestroyed(); });
        }
        Scenes::DeleteDestroyed();
    }
}

void Engine::LogException(const std::string& where) {
    try {
        // Throws the current exception again to sort it by type. This needs one being handled:
        // called outside a catch block, it would end the program.
        throw;
    } catch (const std::exception& error) {
        Log::Error(where + ": " + error.what());
    } catch (...) {
        Log::Error(where + ": an unknown exception");
    }
}

namespace {

// Writes one line for an object, indented by two spaces a level, then those of its children, such
// as "  scoreBoard ScoreBoard (off)". A template is marked as such even if it is off as well.
void Dump(const Object& object, int depth, std::string& text) {
    text += std::string(depth * 2, ' ') + object.Name();
    for (const Component* component : object.Components())
        text += " " + std::string(component->GetType().Name);
    if (object.IsTemplate())
        text += " (template)";
    else if (!object.IsActiveSelf())
        text += " (off)";
    text += "\n";
    for (const Object* child : object.Children()) Dump(*child, depth + 1, text);
}

}  // namespace

std::string Engine::DumpTree() const {
    std::string text;
    for (const Scene* scene : Scenes::All()) {
        text += "[" + scene->Name() + "]\n";
        for (const Object* object : scene->Objects()) Dump(*object, 1, text);
    }
    return text;
}

}  // namespace engine
