/*
 * A wire joins its owner's list when it is constructed and keeps the types, options and click
 * handler it was declared with, but no object yet. Once a target has been set, components reach it
 * through the checks here, which turn a missing or destroyed one into an error with the member's
 * name and the owner's path.
 */
#include "engine/Wires.h"

#include "core/common/Errors.h"
#include "engine/Authored.h"
#include "engine/Builder.h"
#include "engine/Component.h"

namespace engine {

Wire::Wire(Component* owner, const char* name, Kind kind, std::span<const TypeGetter> types, Options options)
    : _owner(owner), _name(name), _types(types.begin(), types.end()), _kind(kind) {
    // Options are merged field by field, so their order is free, and of two of the same sort the
    // later one wins.
    for (const WireOption& option : options) {
        if (option.Inside) _option.Inside = option.Inside;
        if (option.Called) _option.Called = option.Called;
        if (option.StartsOff) _option.StartsOff = true;
    }
    // Appending keeps the order of declaration, so a wire named by Inside comes before the one
    // that lies in it.
    Wire** last = &owner->_wires;
    while (*last) last = &(*last)->_next;
    *last = this;
}

Wire::~Wire() = default;

void Wire::SetCount(int count) {
    // Clamping comes after the authored count is known, so a negative one gives an empty list.
    count = Authored(_name, count);
    _types.resize(std::clamp(count, 0, 10'000), _types[0]);
}

void Wire::ThrowEmpty() const {
    // A key without a living object means that there was one before.
    throw NullError(std::string(_name) + " of " + _owner->Path() +
                    (_target.Key() ? " was destroyed" : " is not set yet"));
}

Referable& Wire::NeedAt(int index) const {
    if (index < 0 || index >= static_cast<int>(_targets.size())) {
        throw IndexError(std::string(_name) + "[" + std::to_string(index) + "] of " + _owner->Path() +
                         ": there are " + std::to_string(_targets.size()));
    }
    Referable* target = _targets[index].Get();
    if (!target)
        throw NullError(std::string(_name) + "[" + std::to_string(index) + "] of " + _owner->Path() +
                        " was destroyed");
    return *target;
}

Referable* Wire::MakeChoice(TypeGetter type) { return Builder::MakeChoice(*this, type); }

Click::Click(Options options, Component* owner, const char* name, void (Component::*handler)())
    : SingleWire(owner, name, Kind::Child, &TypeOf<TouchBox>, options) {
    _clicked = [owner, handler](TouchBox&, int) { (owner->*handler)(); };
}
Click::Click(Options options, Component* owner, const char* name, void (Component::*handler)(TouchBox&))
    : SingleWire(owner, name, Kind::Child, &TypeOf<TouchBox>, options) {
    _clicked = [owner, handler](TouchBox& box, int) { (owner->*handler)(box); };
}
Click::Click(Options options, Component* owner, const char* name, std::function<void()> handler)
    : SingleWire(owner, name, Kind::Child, &TypeOf<TouchBox>, options) {
    _clicked = [handler = std::move(handler)](TouchBox&, int) { handler(); };
}

Clicks::Clicks(Options options, Component* owner, const char* name, int count,
               void (Component::*handler)(int))
    : Children(options, owner, name, count) {
    _clicked = [owner, handler](TouchBox&, int index) { (owner->*handler)(index); };
}

}  // namespace engine
