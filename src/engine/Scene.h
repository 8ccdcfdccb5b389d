// Scenes: trees of objects that are loaded by name, alone or on top of others.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Event.h"
#include "engine/Object.h"
#include "engine/Wires.h"

namespace engine {

class Scene {
  public:
    ~Scene();
    const std::string& Name() const { return _name; }
    const std::vector<Object*>& Objects() const;  // the top ones
    Object* Find(std::string_view name) const;    // at any depth, inactive too
    Object* FindPath(std::string_view path) const;

  private:
    friend class Object;
    friend class Builder;
    friend class Scenes;
    friend Component& GetTemplate(const ComponentType& type, const std::string& name);
    explicit Scene(std::string name);
    std::string _name;
    Object* _root;
    bool _isLive = false;  // built, and awake
};

// Everything built at run time without a parent belongs to the active scene, which is the one loaded last.
class Scenes {
  public:
    // A scene has one top object for each class, named after it.
    template <class... Roots>
    static void Define(std::string name) {
        Define(std::move(name), {&TypeOf<Roots>...});
    }
    static bool IsDefined(std::string_view name);
    static std::vector<std::string> Names();

    // Builds it at once, then unloads the others. DataError with the whole list when something that it
    // declares is missing or ambiguous: nothing has changed then.
    static Scene* Load(std::string_view name);
    static Scene* LoadOnTop(std::string_view name);
    // The same at the start of the next frame; errors are logged.
    static void LoadSoon(std::string_view name, bool onTop, std::function<void()> loaded = nullptr,
                         std::function<void()> failed = nullptr);
    static void ForgetAwaited();  // nothing of that is loaded any more
    static void Unload(std::string_view name);  // the one of this name loaded last

    static Scene* Active();
    static void SetActive(Scene& scene);
    static Scene* Find(std::string_view name);  // loaded
    static const std::vector<Scene*>& All();    // loaded, in this order; the first keeps what survives
    // "ScoreBoard/openButton" or a longer path, in any scene; the latest scene first.
    static Object* FindObject(std::string_view path);

    static Event<const std::string&>& Unloaded();  // with the scene's name
    // At the end of this frame what has been freed goes back to the system; else the heap keeps what lies between things
    // that stay. For changes of much that nobody plays in: it takes a millisecond, and memory that is used again costs more.
    static void ReturnMemory();
    static uint64_t ObjectsMade();                 // so far: lists must not make new ones while they scroll

  private:
    friend class Component;
    friend class Engine;
    friend class Object;
    friend Component& GetTemplate(const ComponentType& type, const std::string& name);
    class State;
    static State& GetState();
    static void Define(std::string name, std::vector<TypeGetter> roots);
    static Scene* Load(std::string_view name, bool onTop);
    friend Object* MakeInstance(const Object& pattern, Object* parent);
    friend Component* MakeInstance(const Component& pattern, Object* parent);
    static Object& ParentOr(Object* parent);  // none: the top of the active scene
    static void DestroyObjects(Scene& scene);
    static void UnloadScene(Scene& scene);
    static void DeleteLater(Object* object);
    static void DeleteLater(Component* component);
    static void LoadAwaited();
    static bool HasDestroyed();
    static void DeleteDestroyed();
    static void Clear();
};

// The pattern of a class, built at its first use and never awake itself. With a name it is a pattern of its
// own, with the layout file of that name: GetTemplate<Effect>("90297").
Component& GetTemplate(const ComponentType& type, const std::string& name = {});
template <class T>
T* GetTemplate(const std::string& name = {}) {
    return static_cast<T*>(&GetTemplate(TypeOf<T>(), name));
}

// A copy of a pattern or of a live object: with what was authored and set on its widgets, but without
// run-time state. References into the copied tree lead into the copy. It has a reset place, its parent's
// layer, and the pattern's name with its index among the copies there: "MailRow0".
Object* MakeInstance(const Object& pattern, Object* parent);
Component* MakeInstance(const Component& pattern, Object* parent);
template <class T>
T* MakeInstance(const T* pattern, Object* parent) {
    if (!pattern) ThrowEmptyRef(typeid(T), true);
    return static_cast<T*>(MakeInstance(static_cast<const Component&>(*pattern), parent));
}

}  // namespace engine
