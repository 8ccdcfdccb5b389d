/*
 * Builds scenes from their definitions, keeps the loaded ones in order and takes them down again;
 * it also keeps the patterns that copies are made from. What the static functions share lies in
 * one service, State, whose first scene stays while others come and go. Load builds the new tree,
 * unloads the old scenes and only then lets the new one wake. Deleting is put off: dead objects,
 * components and scenes are collected in lists, and DeleteDestroyed frees them later, so that code
 * still running in one of them keeps its ground.
 */
#include "engine/Scene.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Builder.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/TextTable.h"

namespace engine {

class Scenes::State : public Service {
  public:
    struct Definition {
        std::string Name;
        std::vector<TypeGetter> Roots;
    };
    struct Awaited {
        std::string Name;
        bool OnTop;
        std::function<void()> Loaded, Failed;
    };
    struct Pattern {
        const ComponentType* Type;
        std::string Name;
        Component* Made;
        // The TextTable's Version when the pattern was built; GetTemplate compares it with the
        // present one.
        int TextVersion;
    };

    State() : Patterns("templates") {
        // Index 0 belongs to this scene for good. Load, Find and Clear leave it in the list, so
        // Loaded is not empty and Active has something to fall back on.
        Loaded.push_back(new Scene("survivors"));
        Loaded[0]->_isLive = true;
        Loaded[0]->_root->RefreshActive();
        Active = Loaded[0];
    }

    const Definition* Find(std::string_view name) const {
        for (const Definition& definition : Definitions) {
            if (definition.Name == name) return &definition;
        }
        return nullptr;
    }

    std::vector<Definition> Definitions;
    std::vector<Scene*> Loaded;
    Scene* Active;
    std::vector<Awaited> AwaitedLoads;
    Event<const std::string&> Unloaded;
    // Not in Loaded, so FindObject doesn't come across patterns. Unlike the first scene it is not
    // set live here.
    Scene Patterns;
    std::vector<Pattern> Made;
    std::vector<Object*> DeadObjects;
    std::vector<Component*> DeadComponents;
    std::vector<Scene*> DeadScenes;
    bool ReturnsMemory = false;
};

// --- one scene

Scene::Scene(std::string name) : _name(std::move(name)), _root(new Object(_name)) { _root->_scene = this; }
Scene::~Scene() { delete _root; }

// The root itself is not among them; it bears the scene's name and holds the top objects.
const std::vector<Object*>& Scene::Objects() const { return _root->Children(); }

// Takes the first hit in the order of the top objects, so of two objects with the same name the
// one under the earlier top object wins.
Object* Scene::Find(std::string_view name) const {
    for (const Object* object : Objects()) {
        if (Object* found = object->Find(name)) return found;
    }
    return nullptr;
}

Object* Scene::FindPath(std::string_view path) const { return _root->FindPath(path); }

// --- all scenes

Scenes::State& Scenes::GetState() { return Engine::Get<State>(); }

void Scenes::Define(std::string name, std::vector<TypeGetter> roots) {
    // State::Find stops at the first match, so a second definition of the same name could not be
    // reached.
    if (IsDefined(name)) throw ArgumentError("the scene " + name + " is defined twice");
    GetState().Definitions.push_back({std::move(name), std::move(roots)});
}

bool Scenes::IsDefined(std::string_view name) { return GetState().Find(name); }

std::vector<std::string> Scenes::Names() {
    std::vector<std::string> names;
    for (const State::Definition& definition : GetState().Definitions) names.push_back(definition.Name);
    return names;
}

Scene* Scenes::Load(std::string_view name) { return Load(name, false); }
Scene* Scenes::LoadOnTop(std::string_view name) { return Load(name, true); }

Scene* Scenes::Load(std::string_view name, bool onTop) {
    State& state = GetState();
    const State::Definition* definition = state.Find(name);
    if (!definition) {
        std::string all;
        for (const std::string& each : Names()) all += " " + each;
        throw DataError("there is no scene \"" + std::string(name) + "\"; there are:" + all);
    }
    // Until it is built the scene belongs to this pointer: when BuildScene throws, the unfinished
    // tree is deleted, and neither the loaded list nor the active scene has changed.
    std::unique_ptr<Scene, void (*)(Scene*)> scene(new Scene(definition->Name),
                                                   [](Scene* unused) { delete unused; });
    Builder::BuildScene(*scene->_root, definition->Roots);

    // The old ones go before the new one wakes, so that both never work at the same time. What they still
    // make belongs to the new one.
    Clock::SetScale(1);
    // A copy, because UnloadScene takes scenes out of Loaded. It is made before the new scene is
    // added and leaves out index 0, so neither of these two is unloaded.
    std::vector<Scene*> old(state.Loaded.begin() + 1, state.Loaded.end());
    Scene* loaded = scene.release();
    state.Loaded.push_back(loaded);
    state.Active = loaded;
    while (!onTop && !old.empty()) {
        // Destroy hooks and listeners may have unloaded further scenes meanwhile, so each is
        // looked up again before its turn. The latest goes first: with A and B loaded, B, then A.
        if (std::count(state.Loaded.begin(), state.Loaded.end(), old.back())) UnloadScene(*old.back());
        old.pop_back();
    }
    loaded->_isLive = true;
    loaded->_root->RefreshActive();
    return loaded;
}

void Scenes::LoadSoon(std::string_view name, bool onTop, std::function<void()> loaded,
                      std::function<void()> failed) {
    GetState().AwaitedLoads.push_back({std::string(name), onTop, std::move(loaded), std::move(failed)});
}

void Scenes::ForgetAwaited() { GetState().AwaitedLoads.clear(); }

void Scenes::LoadAwaited() {
    // The list is taken out first, so a load requested while these run waits for the next call and
    // doesn't change the list under the loop.
    for (State::Awaited& awaited : std::exchange(GetState().AwaitedLoads, {})) {
        try {
            Load(awaited.Name, awaited.OnTop);
            if (awaited.Loaded) awaited.Loaded();
        } catch (...) {
            // An exception from Load ends this load only; the ones behind it are still tried.
            Engine::LogException("loading the scene " + awaited.Name);
            if (awaited.Failed) awaited.Failed();
        }
    }
}

void Scenes::Unload(std::string_view name) {
    Scene* scene = Find(name);
    if (!scene)
        return Log::Warning("the scene " + std::string(name) + " is not loaded, so it can't be unloaded");
    UnloadScene(*scene);
}

// Destroy hooks may make new objects here; and one that unloads its own scene is being destroyed already.
void Scenes::DestroyObjects(Scene& scene) {
    // Goes on until a round leaves the number of top objects as it was. If 3 are destroyed and
    // their hooks leave 1 new one, before goes from 3 to 1 to 0 and the loop stops. Waiting for an
    // empty list instead might never end while an object that is already being destroyed still
    // stands in it.
    for (size_t before = 0; before != scene.Objects().size();) {
        before = scene.Objects().size();
        // A copy of the list, because destroying changes the original. Refs rather than pointers,
        // because one object's hook may destroy another that is still to come, and that one is
        // then skipped.
        for (const Ref<Object>& object :
             std::vector<Ref<Object>>(scene.Objects().begin(), scene.Objects().end())) {
            if (object) object->Destroy();
        }
    }
}

void Scenes::UnloadScene(Scene& scene) {
    State& state = GetState();
    // Out of the list before any hook runs, so that Find no longer returns it. If it was active,
    // the latest remaining scene takes over, and objects that hooks make without a parent go
    // there.
    std::erase(state.Loaded, &scene);
    if (state.Active == &scene) state.Active = state.Loaded.back();
    DestroyObjects(scene);
    // Not deleted yet: its name is still needed for the event, and one of its own objects may have
    // asked for the unloading.
    state.DeadScenes.push_back(&scene);
    state.Unloaded.Run(scene._name);
}

Scene* Scenes::Active() { return GetState().Active; }
Object& Scenes::ParentOr(Object* parent) { return parent ? *parent : *Active()->_root; }
void Scenes::SetActive(Scene& scene) { GetState().Active = &scene; }

Scene* Scenes::Find(std::string_view name) {
    const std::vector<Scene*>& loaded = All();
    // Runs from the latest down to index 1. The first scene is therefore not found by name, and
    // Unload can't take it away.
    for (size_t i = loaded.size(); i-- > 1;) {
        if (loaded[i]->_name == name) return loaded[i];
    }
    return nullptr;
}

const std::vector<Scene*>& Scenes::All() { return GetState().Loaded; }
Event<const std::string&>& Scenes::Unloaded() { return GetState().Unloaded; }

namespace {

Object* FindBelow(const Object& object, std::string_view name, std::string_view rest) {
    if (object.Name() == name) {
        // Having the name is not enough. For "Panel/close", a Panel without a close below it is
        // passed over, and the search goes on among its children and then elsewhere.
        if (Object* found = object.FindPath(rest)) return found;
    }
    for (const Object* child : object.Children()) {
        if (Object* found = FindBelow(*child, name, rest)) return found;
    }
    return nullptr;
}

}  // namespace

Object* Scenes::FindObject(std::string_view path) {
    // Only the first part is searched for at any depth, the rest is a path from there: "A/b/c"
    // gives "A" and "b/c". Without a slash the whole path is the name.
    size_t slash = path.find('/');
    std::string_view rest = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    const std::vector<Scene*>& loaded = All();
    // Goes down to index 0, unlike Find, so objects in the first scene are found too, but last.
    for (size_t i = loaded.size(); i-- > 0;) {
        for (const Object* object : loaded[i]->Objects()) {
            if (Object* found = FindBelow(*object, path.substr(0, slash), rest)) return found;
        }
    }
    return nullptr;
}

// --- the end of objects

void Scenes::DeleteLater(Object* object) { GetState().DeadObjects.push_back(object); }
void Scenes::DeleteLater(Component* component) { GetState().DeadComponents.push_back(component); }

bool Scenes::HasDestroyed() {
    const State& state = GetState();
    return !state.DeadObjects.empty() || !state.DeadComponents.empty() || !state.DeadScenes.empty();
}

void Scenes::ReturnMemory() { GetState().ReturnsMemory = true; }

void Scenes::DeleteDestroyed() {
    State& state = GetState();
    // All three lists are taken out before anything is deleted, so a destructor that adds to them
    // doesn't disturb these loops. What it adds waits for the next call, which is why Clear
    // repeats this until nothing is left.
    auto components = std::exchange(state.DeadComponents, {});
    auto objects = std::exchange(state.DeadObjects, {});
    auto scenes = std::exchange(state.DeadScenes, {});
    for (Component* component : components) delete component;
    for (Object* object : objects) delete object;
    for (Scene* scene : scenes) delete scene;
#ifdef __GLIBC__
    // Comes after the deletions, so that what they freed can be given back too. A request counts
    // once; without glibc it has no effect.
    if (std::exchange(state.ReturnsMemory, false)) malloc_trim(0);
#endif
}

void Scenes::Clear() {
    State& state = GetState();
    // Waiting loads and listeners go first, so that the unloading below doesn't report to those
    // who had registered.
    state.AwaitedLoads.clear();
    state.Unloaded.Clear();
    while (state.Loaded.size() > 1) UnloadScene(*state.Loaded.back());
    // These two are emptied but not unloaded: UnloadScene needs a scene that remains to become the
    // active one, and Patterns is a part of State itself.
    for (Scene* scene : {state.Loaded[0], &state.Patterns}) {
        DestroyObjects(*scene);
    }
    while (HasDestroyed()) DeleteDestroyed();
}

// --- templates and copies

Component& GetTemplate(const ComponentType& type, const std::string& name) {
    Scenes::State& state = Scenes::GetState();
    int texts = Engine::Get<TextTable>().Version;
    auto isThis = [&](const auto& pattern) { return pattern.Type == &type && pattern.Name == name; };
    auto old = std::ranges::find_if(state.Made, isThis);
    if (old != state.Made.end()) {
        // One pattern is kept for each pair of class and name. If the texts have changed since it
        // was built, it is destroyed and built anew, so callers shouldn't hold on to the reference
        // beyond such a change.
        if (old->TextVersion == texts) return *old->Made;
        old->Made->GetObject()->Destroy();
        state.Made.erase(old);
    }
    Component& made = Builder::BuildTemplate(*state.Patterns._root, type, name);
    // Entered only after it has been built, so a BuildTemplate that throws leaves no entry behind.
    state.Made.push_back({&type, name, &made, texts});
    return made;
}

Object* MakeInstance(const Object& pattern, Object* parent) {
    return static_cast<Object*>(Builder::Copy(pattern, Scenes::ParentOr(parent), pattern));
}

// Copies the whole object that the component sits on, and returns the component's counterpart in
// the copy, not the object.
Component* MakeInstance(const Component& pattern, Object* parent) {
    return static_cast<Component*>(Builder::Copy(*pattern.GetObject(), Scenes::ParentOr(parent), pattern));
}

}  // namespace engine
