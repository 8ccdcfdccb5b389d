// The objects of a scene: a tree of named places with components on them.
#pragma once
#include <glm/ext/quaternion_float.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Ref.h"

namespace engine {

class Component;
class ComponentType;
class LayoutNode;
class Scene;

template <class T>
const ComponentType& TypeOf();  // defined by COMPONENT(T)

// Left-handed: x to the right, y up, z forward. Angles are in degrees, turned about z, then x, then y;
// a turn of 90 about y makes what looked forward look to the right.
class Object final : public Referable {
  public:
    // Without a parent it belongs to the active scene. Objects are deleted by the engine only.
    static Object* Create(std::string name, Object* parent = nullptr);

    // It leaves its parent at once, its destroy hooks run, and from then on every reference answers none.
    // The memory stays until the end of the frame: code may go on inside what it has just destroyed.
    void Destroy();
    void KeepAcrossScenes();  // from now on it belongs to no scene and lives as long as the program

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string Path() const;  // names from the top of its scene: "Battle/scoreBoard/openButton"
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }
    void SetLayer(int layer) { _layer = layer; }
    void SetLayerOfAll(int layer);  // of all below it too
    Scene* GetScene() const;
    bool IsTemplate() const { return _isTemplate; }  // a pattern for copies, never active itself
    bool IsPlaced() const { return _isPlaced; }      // somebody has given it a place
    const std::vector<const LayoutNode*>& Layout() const { return _layout; }  // what files say about it

    // A pattern whose copies become as large as the room where they are put.
    bool FitsParent() const { return _fitsParent; }
    void SetFitsParent(bool fits) { _fitsParent = fits; }

    // Switched off, it and all below get no steps, touches or drawing, and their routines end.
    void SetActive(bool active);
    void On() { SetActive(true); }
    void Off() { SetActive(false); }
    bool IsActiveSelf() const { return _isActiveSelf; }
    bool IsActive() const { return _isActive; }  // it and all above

    Object* Parent() const;
    void SetParent(Object* parent);              // keeps the local place; none: to the top of its scene
    void SetParentKeepingPlace(Object* parent);  // keeps the place in the world
    void SetParentAtOrigin(Object* parent);      // with its place reset
    bool IsBelow(const Object& other) const;     // or the same
    const std::vector<Object*>& Children() const { return _children; }
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Object* GetChild(int index) const;  // IndexError
    void SetSiblingIndex(int index);    // beyond the ends: first or last

    // Depth first, itself first, inactive ones too.
    Object* Find(std::string_view name) const;
    // Steps through children: "Unit/Bip001".
    Object* FindPath(std::string_view path) const;

    const std::vector<Component*>& Components() const { return _components; }
    Component& AddComponent(const ComponentType& type);
    template <class T>
    T* AddComponent() {
        return static_cast<T*>(&AddComponent(TypeOf<T>()));
    }
    template <class T>
    T* GetComponent() const {
        return Cast<T>(FindComponent(Is<T>));
    }
    template <class T>
    T* GetOrAddComponent() {
        T* found = GetComponent<T>();
        return found ? found : AddComponent<T>();
    }
    // Beginning with this object.
    template <class T>
    T* GetComponentInParents() const {
        return Cast<T>(FindAbove(Is<T>));
    }
    template <class T>
    T* GetComponentInChildren(bool inactiveToo = false) const {
        std::vector<Component*> found;
        FindBelow(Is<T>, inactiveToo, true, found);
        return found.empty() ? nullptr : Cast<T>(found[0]);
    }
    template <class T>
    std::vector<T*> GetComponentsInChildren(bool inactiveToo = false) const {
        std::vector<Component*> found;
        FindBelow(Is<T>, inactiveToo, false, found);
        std::vector<T*> list;
        for (Component* component : found) list.push_back(Cast<T>(component));
        return list;
    }

    const glm::vec3& LocalPosition() const { return _position; }
    const glm::quat& LocalRotation() const { return _rotation; }
    const glm::vec3& LocalScale() const { return _scale; }
    glm::vec3 LocalAngles() const;  // each from 0 to 360
    void SetLocalPosition(const glm::vec3& position);
    void SetLocalRotation(const glm::quat& rotation);
    void SetLocalScale(const glm::vec3& scale);
    void SetLocalAngles(const glm::vec3& degrees);
    void ResetPlace();  // position 0, no turn, scale 1

    glm::vec3 Position() const;
    glm::quat Rotation() const;
    glm::vec3 Angles() const;
    glm::vec3 WorldScale() const;
    void SetPosition(const glm::vec3& position);
    void SetRotation(const glm::quat& rotation);
    void SetAngles(const glm::vec3& degrees);
    glm::vec3 Forward() const;
    glm::vec3 Right() const;
    glm::vec3 Up() const;
    void LookAt(const glm::vec3& point, const glm::vec3& up = {0, 1, 0});
    void Turn(const glm::vec3& degrees);                     // about its own axes
    void TurnInWorld(const glm::vec3& axis, float degrees);  // about an axis of the world, on the spot

    const glm::mat4& WorldMatrix() const;  // kept until something moves
    uint32_t WorldVersion() const;         // another number whenever the matrix has changed
    glm::vec3 ToWorld(const glm::vec3& point) const;
    glm::vec3 ToLocal(const glm::vec3& point) const;
    glm::vec3 ToWorldDirection(const glm::vec3& direction) const;  // turned only
    glm::vec3 ToLocalDirection(const glm::vec3& direction) const;

  private:
    friend class Builder;
    friend class Component;
    friend class Engine;
    friend class Scene;
    friend class Scenes;
    using Test = bool (*)(const Component&);
    template <class T>
    static bool Is(const Component& component) {
        return dynamic_cast<const T*>(&component);
    }
    template <class T>
    static T* Cast(Component* component) {
        return dynamic_cast<T*>(component);
    }

    explicit Object(std::string name);
    ~Object();
    Component* FindComponent(Test test) const;
    Component* FindAbove(Test test) const;
    bool FindBelow(Test test, bool inactiveToo, bool firstOnly, std::vector<Component*>& found) const;
    void Attach(Object& parent);
    void Detach();
    void RefreshActive();
    void TellOfParent();
    void RunDestroyHooks();
    void ForgetAll();
    void MarkMoved();
    glm::mat4 LocalMatrix() const;

    std::string _name, _tag;
    Object* _parent = nullptr;
    std::vector<Object*> _children;
    std::vector<Component*> _components;
    Scene* _scene = nullptr;  // set on the top object of each scene only
    std::vector<const LayoutNode*> _layout;
    int _layer = 0;
    uint32_t _changes = 0;  // of children and components: loops over them begin again when it moves
    bool _isActiveSelf = true, _isActive = false, _isTemplate = false, _isPlaced = false;
    bool _isBeingDestroyed = false, _fitsParent = false;

    glm::vec3 _position{0.0f}, _scale{1.0f};
    glm::quat _rotation{1, 0, 0, 0};
    mutable glm::mat4 _world{1.0f};
    mutable uint32_t _worldVersion = 0;
    mutable bool _hasMoved = true;
};

template <>
const ComponentType& TypeOf<Object>();

}  // namespace engine
