/*
 * Keeps the tree of objects and passes what happens in it on to their components. Whether an
 * object is active is stored, worked out from its own switch and its parent's state, so
 * RefreshActive has to follow a move or a switch. Attach and Detach only change the tree and count
 * it in the parent's _changes, by which a running RefreshActive notices. Destroying goes in steps:
 * switch off, run hooks, leave the parent, end references, and delete later.
 */
#include "engine/Object.h"

#include "core/common/Errors.h"
#include "engine/Builder.h"
#include "engine/Component.h"
#include "engine/Scene.h"

namespace engine {

template <>
const ComponentType& TypeOf<Object>() {
    static const ComponentType type{.Name = "Object"};
    return type;
}

static uint64_t objectsMade = 0;
uint64_t Scenes::ObjectsMade() { return objectsMade; }

Object::Object(std::string name) : _name(std::move(name)) { objectsMade++; }

Object::~Object() {
    // An object owns its components and all below it. The parent's list isn't touched here, so
    // Destroy has to detach the object first.
    for (Component* component : _components) delete component;
    for (Object* child : _children) delete child;
}

Object* Object::Create(std::string name, Object* parent) {
    Object* object = new Object(std::move(name));
    object->Attach(Scenes::ParentOr(parent));
    object->_layer = parent ? parent->_layer : 0;
    object->RefreshActive();
    return object;
}

// --- life

void Object::Destroy() {
    // The top object of a scene stays, and a second call, as from one of the hooks below, does
    // nothing.
    if (_isBeingDestroyed || _scene) return;
    _isBeingDestroyed = true;
    // The flag just set makes this switch the object off with all below it, while it still stands
    // in the tree.
    RefreshActive();
    RunDestroyHooks();
    Detach();
    // After the hooks, which can thus still reach these objects through references.
    ForgetAll();
    Scenes::DeleteLater(this);
}

void Object::RunDestroyHooks() {
    _isBeingDestroyed = true;
    for (size_t i = 0; i < _components.size(); i++) _components[i]->Finish();
    for (size_t i = 0; i < _children.size(); i++) _children[i]->RunDestroyHooks();
}

void Object::ForgetAll() {
    _isBeingDestroyed = true;
    for (Component* component : _components) component->Forget();
    for (Object* child : _children) child->ForgetAll();
    Forget();
}

void Object::KeepAcrossScenes() {
    // First to the top of its own scene, which turns its place in the world into a local one;
    // Attach then keeps the local place.
    SetParentKeepingPlace(nullptr);
    Attach(*Scenes::All().front()->_root);
    RefreshActive();
}

// --- names

std::string Object::Path() const {
    Object* parent = Parent();
    return parent ? parent->Path() + "/" + _name : _name;
}

void Object::SetLayerOfAll(int layer) {
    _layer = layer;
    for (Object* child : _children) child->SetLayerOfAll(layer);
}

Scene* Object::GetScene() const {
    const Object* top = this;
    while (top->_parent) top = top->_parent;
    return top->_scene;
}

Object* Object::Find(std::string_view name) const {
    if (_name == name) return const_cast<Object*>(this);
    for (const Object* child : _children) {
        if (Object* found = child->Find(name)) return found;
    }
    return nullptr;
}

Object* Object::FindPath(std::string_view path) const {
    if (path.empty()) return const_cast<Object*>(this);
    size_t slash = path.find('/');
    std::string_view rest = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    for (const Object* child : _children) {
        if (child->_name != path.substr(0, slash)) continue;
        // Children may share a name: if the first "Unit" has no "Bip001", the next "Unit" is
        // tried. Behind the last name the rest is empty, and the child returns itself.
        if (Object* found = child->FindPath(rest)) return found;
    }
    return nullptr;
}

// --- switched on and off

void Object::SetActive(bool active) {
    _isActiveSelf = active;
    RefreshActive();
}

// Hooks may change anything here: children and components that come meanwhile get their turn, and a hook
// that switches this object again has done all that was left to do.
void Object::RefreshActive() {
    // The top object of a scene has no parent to ask and follows its scene. Any other without a
    // parent is inactive.
    bool active = _scene
                      ? _scene->_isLive
                      : _isActiveSelf && !_isTemplate && !_isBeingDestroyed && _parent && _parent->_isActive;
    if (active == _isActive) return;
    _isActive = active;
    auto forEach = [this, active](auto& list, auto refresh) {
        for (size_t i = 0; i < list.size() && _isActive == active;) {
            uint32_t before = _changes;
            refresh(*list[i]);
            // A hook has changed the lists, so i may now stand for something else: begin again.
            // Children that are done already return at once.
            i = before == _changes ? i + 1 : 0;
        }
    };
    forEach(_components, [](Component& component) { component.RefreshRunning(); });
    forEach(_children, [](Object& child) { child.RefreshActive(); });
    // Last, so that components of children switched on here get ready before this object's own.
    if (active) forEach(_components, [](Component& component) { component.BecomeReady(); });
}

// --- the tree

Object* Object::Parent() const { return _parent && !_parent->_scene ? _parent : nullptr; }

void Object::Detach() {
    if (!_parent) return;
    std::erase(_parent->_children, this);
    _parent->_changes++;
    _parent = nullptr;
}

void Object::Attach(Object& parent) {
    // Both checks come before Detach, so a refused move leaves the object where it was. A circle
    // would keep the loops that climb to the top from ending.
    if (parent._isBeingDestroyed)
        throw ArgumentError(_name + " can't be put below " + parent._name + ", which is destroyed");
    if (parent.IsBelow(*this)) throw ArgumentError(_name + " can't be put below itself");
    Detach();
    _parent = &parent;
    parent._children.push_back(this);
    parent._changes++;
    MarkMoved();
}

void Object::SetParent(Object* parent) {
    if (!parent) {
        Scene* scene = GetScene();
        parent = (scene ? scene : Scenes::Active())->_root;
    }
    if (parent == _parent) return;
    Attach(*parent);
    // Before the hooks, so OnParentChange already finds the active state that belongs to the new
    // parent.
    RefreshActive();
    TellOfParent();
}

void Object::TellOfParent() {
    for (size_t i = 0; i < _components.size(); i++) {
        if (_components[i]->_isAwake) _components[i]->Call(&Component::OnParentChange, "OnParentChange");
    }
    for (size_t i = 0; i < _children.size(); i++) _children[i]->TellOfParent();
}

void Object::SetParentKeepingPlace(Object* parent) {
    glm::vec3 position = Position(), scale = WorldScale();
    glm::quat rotation = Rotation();
    SetParent(parent);
    SetPosition(position);
    SetRotation(rotation);
    // _parent, not parent: that may be null, which SetParent has replaced by the top of the scene.
    glm::vec3 above = _parent->WorldScale();
    // A world scale of 2 below a parent of 4 needs 0.5 here. Where the parent is flat, no scale
    // could bring the size back, and 0 avoids the division.
    for (int i = 0; i < 3; i++) scale[i] = above[i] != 0 ? scale[i] / above[i] : 0;
    SetLocalScale(scale);
}

void Object::SetParentAtOrigin(Object* parent) {
    SetParent(parent);
    ResetPlace();
}

bool Object::IsBelow(const Object& other) const {
    for (const Object* object = this; object; object = object->_parent) {
        if (object == &other) return true;
    }
    return false;
}

Object* Object::GetChild(int index) const {
    if (index < 0 || index >= ChildCount()) ThrowIndex(index, ChildCount());
    return _children[index];
}

void Object::SetSiblingIndex(int index) {
    if (!_parent) return;
    std::vector<Object*>& siblings = _parent->_children;
    std::erase(siblings, this);
    // The object is out of the list by now, so the last place is the number of the others: of four
    // siblings, index 9 becomes 3.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    _parent->_changes++;
}

// --- components

Component& Object::AddComponent(const ComponentType& type) { return Builder::AddComponent(*this, type); }

Component* Object::FindComponent(Test test) const {
    for (Component* component : _components) {
        if (test(*component)) return component;
    }
    return nullptr;
}

Component* Object::FindAbove(Test test) const {
    // Climbs by _parent, not Parent(), so the top object of the scene is searched as well.
    for (const Object* object = this; object; object = object->_parent) {
        if (Component* found = object->FindComponent(test)) return found;
    }
    return nullptr;
}

bool Object::FindBelow(Test test, bool inactiveToo, bool firstOnly, std::vector<Component*>& found) const {
    // Nothing below an inactive object is active, so the whole branch is left out.
    if (!inactiveToo && !_isActive) return false;
    for (Component* component : _components) {
        if (!test(*component)) continue;
        found.push_back(component);
        if (firstOnly) return true;
    }
    for (const Object* child : _children) {
        // True means stop, and comes only with firstOnly; otherwise the search goes through all
        // children and the answer is in found.
        if (child->FindBelow(test, inactiveToo, firstOnly, found)) return true;
    }
    return false;
}

}  // namespace engine
