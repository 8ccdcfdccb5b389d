// Makes the trees that components declare, and copies of them.
//
// A tree is made whole before anything in it wakes: objects and components, then links and handlers, then
// places for what has none. What can't be made is collected and thrown as one list; then nothing is left
// behind.
#pragma once
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/Component.h"
#include "engine/Layout.h"

namespace engine {

class Builder {
  public:
    // On an object that may be active already; the component and what it declares wake at the end.
    static Component& AddComponent(Object& object, const ComponentType& type);
    // One object for each type, named after it.
    static void BuildScene(Object& root, std::span<const TypeGetter> types);
    // With a name, the layout file of that name speaks before the one of the class.
    static Component& BuildTemplate(Object& root, const ComponentType& type, const std::string& name);
    // Returns what became of `wanted`, the pattern itself or a component on it.
    static Referable* Copy(const Object& pattern, Object& parent, const Referable& wanted);
    static Referable* MakeChoice(Wire& wire, TypeGetter type);

    // Whether a component there has a member of this name, built or not.
    static bool Declares(const Object& object, std::string_view member);
    static Object* ObjectOf(const Wire& wire, Referable* target);
    // The place and scale that its layout gives it on such a screen.
    static void Place(Object& object);
    // Something that only a layout file knows of. Components added to it read their values from this element.
    static Object& MakeOrnament(const std::string& name, Object& parent, const LayoutNode* node);

    // While a component is constructed: its object, and the layouts that speak of it.
    static Object* TakeObject();
    static const LayoutScope* Scope() { return _scope; }
    // Lets Authored look into these.
    class Reading {
      public:
        explicit Reading(const LayoutScope& scope) : _outer(std::exchange(_scope, &scope)) {}
        ~Reading() { _scope = _outer; }
        Reading(const Reading&) = delete;

      private:
        const LayoutScope* _outer;
    };

  private:
    struct Copies {
        std::vector<std::pair<const Component*, Component*>> Components;
        std::unordered_map<const Referable*, Referable*> All;
        AnyRef Of(const AnyRef& original) const;  // what was not copied stays what it is
    };

    // A member of a list also hears what files say about the whole list.
    Object& NewObject(const std::string& name, Object& parent, const std::string& list = {});
    void ReadPlace(Object& object);
    Component* Construct(Object& object, const ComponentType& type);
    Component* BuildComponent(Object& object, const ComponentType& type);
    void BuildMembers(Component& owner);
    Referable* BuildMember(Wire& wire, int index, TypeGetter type);
    Object* ParentFor(Wire& wire, int index);  // none: it can't be built
    std::nullptr_t Fail(const Wire& wire, const std::string& what);
    void FindLinks();
    void FindLink(Wire& link, const std::vector<Object*>& all);
    void AttachHandlers(Component& owner);
    void Finish(Object& top, const Object* pattern = nullptr);
    void Wake();

    Object& CopyObject(const Object& source, Object& parent, Copies& copies);
    void CopyMembers(const Component& source, Component& copy, const Copies& copies);

    static Object* _object;
    static const LayoutScope* _scope;

    std::vector<Object*> _objects;  // in the order in which they were made
    std::vector<Component*> _components;
    std::vector<Wire*> _links;
    std::vector<const ComponentType*> _chain;  // the classes around the one that is being built
    std::vector<std::string> _errors;
    bool _hasLayout = false;  // a file speaks of what is being built
};

}  // namespace engine
