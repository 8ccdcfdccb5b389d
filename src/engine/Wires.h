// The members by which a component declares what its scene contains. The builder makes the objects, named
// like the members, wires everything up and only then wakes it. In constructors they are still empty.
//
//   Child<Label> NAMED(timeLabel);                      an object "timeLabel" with a label, below this one
//   Child<Object> NAMED(root);                          one without a component
//   Child<Label> NAMED(front, Inside(clipPanel));       below another member's object, declared before
//   Child<Object> NAMED(head, Called("Bip001 Head"));   with a name of its own
//   Child<Alarm> NAMED(alarm, StartsOff);               switched off: it wakes at its first On()
//   Beside<ScrollView> NAMED(scrollView);               a component on this component's own object
//   Children<TeamBox> NAMED(teamBoxes, 2);              objects "teamBoxes0" and "teamBoxes1"
//   Children<Label> NAMED(names, 2, Inside(teamBoxes)); "names0" in "teamBoxes0", "names1" in "teamBoxes1"
//   Children<Page> NAMED(pages, Each<Home, Shop>());      one of each class, in this order
//   Choice<Page> NAMED(page, Each<Home, Shop>());         none at first: page.Make<Shop>() builds it
//   Template<Card> NAMED(cardPattern);                  hidden, for MakeInstance(cardPattern, parent)
//   Link<StarChecker> NAMED(checker);                   made by somebody else in this scene
//   Click NAMED(openButton, &ScoreBoard::ClickOpen);    a touch box with its handler
//   Clicks NAMED(tabs, 4, &ScoreBoard::ClickTab);       "tabs0" to "tabs3": the handler gets the index
//
// A link is found by its type; among several by its name; among several of that name, the nearest. From a
// pattern (GetTemplate) to the screen around its copies it is found when a copy is made. What an owner hands
// over (Init(this)) is no wire but a plain Ref. Forward declarations of the classes are enough.
#pragma once
#include <array>
#include <functional>
#include <initializer_list>
#include <span>
#include <string>
#include <vector>

#include "engine/Ref.h"

#define NAMED(name, ...) \
    name { this, #name __VA_OPT__(, ) __VA_ARGS__ }

namespace engine {

class Component;
class ComponentType;
class Object;
class TouchBox;

template <class T>
const ComponentType& TypeOf();
using TypeGetter = const ComponentType& (*)();

template <class... T>
std::array<TypeGetter, sizeof...(T)> Each() {
    return {&TypeOf<T>...};
}

class Wire;

struct WireOption {
    const Wire* Inside = nullptr;
    const char* Called = nullptr;
    bool StartsOff = false;
};
inline WireOption Inside(const Wire& wire) { return {.Inside = &wire}; }
inline WireOption Called(const char* name) { return {.Called = name}; }
inline constexpr WireOption StartsOff{.StartsOff = true};

// One declared member, without its type.
class Wire {
  public:
    Wire(const Wire&) = delete;
    Wire& operator=(const Wire&) = delete;
    const char* Name() const { return _name; }

  protected:
    enum class Kind : uint8_t { Child, Beside, Children, Choice, Template, Link };
    using Options = std::initializer_list<WireOption>;
    using Handler = std::function<void(TouchBox&, int index)>;

    Wire(Component* owner, const char* name, Kind kind, std::span<const TypeGetter> types, Options options);
    Wire(Component* owner, const char* name, Kind kind, TypeGetter type, Options options)
        : Wire(owner, name, kind, std::span(&type, 1), options) {}
    ~Wire();
    void SetCount(int count);  // so many of the first type; the layout may say otherwise

    Referable* Get() const { return _target.Get(); }
    Referable& Need() const {
        Referable* target = _target.Get();
        if (!target) ThrowEmpty();
        return *target;
    }
    Referable& NeedAt(int index) const;
    Referable* MakeChoice(TypeGetter type);
    [[noreturn]] void ThrowEmpty() const;

    AnyRef _target;                // of Children the first
    std::vector<AnyRef> _targets;  // of Children only
    Handler _clicked;

  private:
    friend class Builder;
    Component* _owner;
    const char* _name;
    Wire* _next = nullptr;
    std::vector<TypeGetter> _types;
    WireOption _option;
    Kind _kind;
};

// What Child, Beside, Link and Choice have in common: they are used like a pointer. An empty one converts to
// none, and using it throws an error that names the member.
template <class T>
class SingleWire : public Wire {
  public:
    T* Get() const { return static_cast<T*>(Wire::Get()); }
    T& operator*() const { return static_cast<T&>(Need()); }
    T* operator->() const { return &**this; }
    operator T*() const { return Get(); }

  protected:
    using Wire::Wire;
};

template <class T>
class Child : public SingleWire<T> {
  public:
    Child(Component* owner, const char* name, const auto&... options)
        : SingleWire<T>(owner, name, Wire::Kind::Child, &TypeOf<T>, {options...}) {}
};

template <class T>
class Beside : public SingleWire<T> {
  public:
    Beside(Component* owner, const char* name)
        : SingleWire<T>(owner, name, Wire::Kind::Beside, &TypeOf<T>, {}) {}
};

template <class T>
class Link : public SingleWire<T> {
  public:
    Link(Component* owner, const char* name, const auto&... options)
        : SingleWire<T>(owner, name, Wire::Kind::Link, &TypeOf<T>, {options...}) {}
};

template <class T>
class Template : public SingleWire<T> {
  public:
    Template(Component* owner, const char* name, const auto&... options)
        : SingleWire<T>(owner, name, Wire::Kind::Template, &TypeOf<T>, {options...}) {}
};

template <class T>
class Choice : public SingleWire<T> {
  public:
    Choice(Component* owner, const char* name, std::span<const TypeGetter> types, const auto&... options)
        : SingleWire<T>(owner, name, Wire::Kind::Choice, types, {options...}) {}
    // Builds this one, awake when the owner is, and destroys the one before.
    template <class U>
    U* Make() {
        return static_cast<U*>(this->MakeChoice(&TypeOf<U>));
    }
};

template <class T>
class Children : public Wire {
  public:
    // The layout may set another count.
    Children(Component* owner, const char* name, int count, const auto&... options)
        : Children(Options{options...}, owner, name, count) {}
    Children(Component* owner, const char* name, std::span<const TypeGetter> types, const auto&... options)
        : Wire(owner, name, Kind::Children, types, {options...}) {}

    int Count() const { return static_cast<int>(_targets.size()); }
    size_t size() const { return _targets.size(); }
    T& operator[](int index) const { return static_cast<T&>(NeedAt(index)); }

    class Iterator {
      public:
        Iterator(const Children* list, int at) : _list(list), _at(at) {}
        T& operator*() const { return (*_list)[_at]; }
        Iterator& operator++() { return _at++, *this; }
        bool operator==(const Iterator& other) const { return _at == other._at; }

      private:
        const Children* _list;
        int _at;
    };
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, Count()}; }

  protected:
    Children(Options options, Component* owner, const char* name, int count)
        : Wire(owner, name, Kind::Children, &TypeOf<T>, options) {
        SetCount(count);
    }
};

// A handler takes nothing, or the touch box that was clicked: its object's name may tell which one it is.
class Click : public SingleWire<TouchBox> {
  public:
    template <class Owner, class Class>
    Click(Owner* owner, const char* name, void (Class::*handler)(), const auto&... options)
        : Click(Options{options...}, owner, name, static_cast<void (Component::*)()>(handler)) {}
    template <class Owner, class Class>
    Click(Owner* owner, const char* name, void (Class::*handler)(TouchBox&), const auto&... options)
        : Click(Options{options...}, owner, name, static_cast<void (Component::*)(TouchBox&)>(handler)) {}
    Click(Component* owner, const char* name, std::function<void()> handler, const auto&... options)
        : Click(Options{options...}, owner, name, std::move(handler)) {}

  private:
    Click(Options options, Component* owner, const char* name, void (Component::*handler)());
    Click(Options options, Component* owner, const char* name, void (Component::*handler)(TouchBox&));
    Click(Options options, Component* owner, const char* name, std::function<void()> handler);
};

class Clicks : public Children<TouchBox> {
  public:
    template <class Owner, class Class>
    Clicks(Owner* owner, const char* name, int count, void (Class::*handler)(int), const auto&... options)
        : Clicks(Options{options...}, owner, name, count, static_cast<void (Component::*)(int)>(handler)) {}

  private:
    Clicks(Options options, Component* owner, const char* name, int count, void (Component::*handler)(int));
};

}  // namespace engine
