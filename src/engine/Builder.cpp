/*
 * Turns component types into live objects: it makes an object under its parent, constructs the
 * component while its layout values can be read, and follows the component's wires to build the
 * members in turn. Each build has its own Builder, which gathers new objects, components, open
 * links and errors. Finish then resolves the links and either destroys all that is new and throws
 * one DataError, or attaches click handlers, tells the engine and wakes the parts. Copies end the
 * same way, but their wires are mapped from the pattern's instead of being built.
 */
#include "engine/Builder.h"

#include <unordered_map>

#include "core/common/Errors.h"
#include "core/common/Numbers.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"

namespace engine {

Object* Builder::_object = nullptr;
const LayoutScope* Builder::_scope = nullptr;

// Hands over the object that Construct has set and clears it, so a second call during the same
// construction gets null.
Object* Builder::TakeObject() { return std::exchange(_object, nullptr); }

// --- what may be asked for

Component& Builder::AddComponent(Object& object, const ComponentType& type) {
    if (object.IsDestroyed())
        throw ArgumentError(std::string(type.Name) + " can't be added to " + object.Name() +
                            ", which is destroyed");
    Builder builder;
    Component* component = builder.BuildComponent(object, type);
    builder.Finish(object);
    // A failed build has noted its error, so Finish throws before a null pointer could be used
    // here.
    return *component;
}

void Builder::BuildScene(Object& root, std::span<const TypeGetter> types) {
    // One builder for all the types: links wait until Finish, so one type may link to another that
    // is built after it.
    Builder builder;
    for (TypeGetter type : types) {
        Object& object = builder.NewObject(std::string(type().Name), root);
        builder.BuildComponent(object, type());
    }
    builder.Finish(root);
}

Component& Builder::BuildTemplate(Object& root, const ComponentType& type, const std::string& name) {
    Builder builder;
    Object& object = builder.NewObject(name.empty() ? std::string(type.Name) : name, root);
    object._isTemplate = true;
    // This node comes after those taken from the parent and before the type's own, which Construct
    // appends; in that order they take precedence.
    if (const LayoutNode* node = name.empty() ? nullptr : Engine::Get<Layouts>().OfClass(name))
        object._layout.push_back(node);
    Component* component = builder.BuildComponent(object, type);
    builder.Finish(object);
    return *component;
}

Referable* Builder::MakeChoice(Wire& wire, TypeGetter type) {
    if (std::find(wire._types.begin(), wire._types.end(), type) == wire._types.end()) {
        throw ArgumentError(std::string(type().Name) + " is none of the choices for " + wire._name + " of " +
                            wire._owner->Path());
    }
    // The old choice goes first, with its whole object: it bears the same name, and BuildMember
    // refuses a second child of that name.
    if (Component* old = static_cast<Component*>(wire._target.Get())) old->GetObject()->Destroy();
    Builder builder;
    wire._target = AnyRef(builder.BuildMember(wire, 0, type));
    builder.Finish(*wire._owner->GetObject());
    return wire._target.Get();
}

// --- objects and components

// What a wire points to is an object, or a component on it.
Object* Builder::ObjectOf(const Wire& wire, Referable* target) {
    // Null leaves here too, so a target that is not built gives no object.
    if (!target || wire._types[0] == &TypeOf<Object>) return static_cast<Object*>(target);
    return static_cast<Component*>(target)->GetObject();
}

// A component above may have a place for it in this object, too.
bool Builder::Declares(const Object& object, std::string_view member) {
    // A wire with Inside puts its member into the object of the surrounding wire, any other into
    // the object of its owner.
    auto isHere = [&](const Wire& wire) {
        const Wire* around = wire._option.Inside;
        if (!around) return wire._owner->GetObject() == &object;
        return ObjectOf(*around, around->_target.Get()) == &object;
    };
    for (const Object* holder = &object; holder; holder = holder->Parent()) {
        for (const Component* component : holder->Components()) {
            for (const Wire* wire = component->_wires; wire; wire = wire->_next) {
                std::string_view name = wire->_option.Called ? wire->_option.Called : wire->_name;
                if (member == name && isHere(*wire)) return true;
            }
        }
    }
    return false;
}

Object& Builder::MakeOrnament(const std::string& name, Object& parent, const LayoutNode* node) {
    Object& object = *Object::Create(name, &parent);
    if (node) object._layout.push_back(node);
    return object;
}

Object& Builder::NewObject(const std::string& name, Object& parent, const std::string& list) {
    Object* object = new Object(name);
    object->Attach(parent);
    object->_layer = parent._layer;
    // For each node of the parent, what it says of the single member goes ahead of what it says of
    // the list, so values under teamBoxes0 win over those under teamBoxes.
    for (const LayoutNode* node : parent._layout) {
        if (const LayoutNode* child = node->FindChild(name)) object->_layout.push_back(child);
        if (const LayoutNode* child = list.empty() ? nullptr : node->FindChild(list))
            object->_layout.push_back(child);
    }
    _objects.push_back(object);
    return *object;
}

// What layout files say about the object itself. Those further up speak first.
void Builder::ReadPlace(Object& object) {
    if (object._layout.empty()) return;
    Place(object);
    Reading reading(object._layout);
    // Set only when a node has the key, so silence in the layout leaves the object's angles as
    // they are; Place does likewise.
    if (FindAuthored("angles")) object.SetLocalAngles(Authored("angles", glm::vec3(0)));
    object._layer = Authored("layer", object._layer);
    object._isActiveSelf = Authored("active", object._isActiveSelf);
}

void Builder::Place(Object& object) {
    Reading reading(object._layout);
    if (FindAuthored("position")) object.SetLocalPosition(Authored("position", glm::vec3(0)));
    if (FindAuthored("scale")) object.SetLocalScale(Authored("scale", glm::vec3(1)));
    if (!FindAuthored("leastWidth")) return;
    float width = 1080 * Engine::Get<Layouts>().Shape();
    // Shrinks but does not enlarge: with Shape() at 0.5 the width is 540, and a leastWidth of 720
    // gives a scale of 0.75. Text that does not parse falls back to the width itself, which gives
    // 1. The result replaces a "scale" set above.
    float scale = std::min(1.0f, width / Authored("leastWidth", width));
    object.SetLocalScale({scale, scale, 1});
}

Component* Builder::Construct(Object& object, const ComponentType& type) {
    if (const LayoutNode* own = Engine::Get<Layouts>().OfClass(type.Name)) {
        _hasLayout = true;
        // The class's own node is added at the end and only once, so nodes that are already there
        // override it.
        if (std::find(object._layout.begin(), object._layout.end(), own) == object._layout.end())
            object._layout.push_back(own);
    }
    // Kept and put back below, also after an exception, so that a construction nested in another
    // one does not lose the outer object.
    Object* outerObject = std::exchange(_object, &object);
    // Makes the object's nodes the scope that Authored reads from, so it has to stand before Make.
    Reading reading(object._layout);
    Component* component = nullptr;
    try {
        component = type.Make();
    } catch (const std::exception& error) {
        // A constructor that throws becomes one entry in the list, so the other parts are still
        // built and their errors come out together with this one.
        _errors.push_back(object.Path() + " (" + std::string(type.Name) + "): " + error.what());
    }
    _object = outerObject;
    if (!component) return nullptr;
    component->_type = &type;
    // Joins the object's list only now; while its constructor runs, a search through the object's
    // components does not find it.
    object._components.push_back(component);
    object._changes++;
    _components.push_back(component);
    return component;
}

Component* Builder::BuildComponent(Object& object, const ComponentType& type) {
    if (!type.Make) {
        _errors.push_back(object.Path() + ": " + std::string(type.Name) +
                          " is abstract; name the classes that there are");
        return nullptr;
    }
    // A type that is still being built further up would recurse without end. The chain holds only
    // the types on the way down to here, so two siblings of one type are no conflict.
    if (std::find(_chain.begin(), _chain.end(), &type) != _chain.end()) {
        _errors.push_back(object.Path() + ": " + std::string(type.Name) +
                          " contains itself; what an owner hands over is a Ref, not a Child");
        return nullptr;
    }
    Component* component = Construct(object, type);
    if (!component) return nullptr;
    // After Construct, which may have added the class's own node, and before BuildMembers, because
    // new children take over the layer of their parent.
    ReadPlace(object);
    _chain.push_back(&type);
    BuildMembers(*component);
    _chain.pop_back();
    return component;
}

void Builder::BuildMembers(Component& owner) {
    // The order of the wires matters: a member that stands inside another needs that one's target,
    // so the surrounding wire has to come earlier.
    for (Wire* wire = owner._wires; wire; wire = wire->_next) {
        switch (wire->_kind) {
            case Wire::Kind::Child:
            case Wire::Kind::Template: wire->_target = AnyRef(BuildMember(*wire, 0, wire->_types[0])); break;
            case Wire::Kind::Children:
                for (size_t i = 0; i < wire->_types.size(); i++)
                    wire->_targets.emplace_back(BuildMember(*wire, int(i), wire->_types[i]));
                break;
            case Wire::Kind::Beside: {
                const ComponentType& type = wire->_types[0]();
                // Uses a component of this type that is already on the object, the last one if
                // there are several, and builds one only when there is none.
                Component* there = nullptr;
                for (Component* component : owner.GetObject()->Components()) {
                    if (type.Is(*component)) there = component;
                }
                wire->_target = AnyRef(there ? there : BuildComponent(*owner.GetObject(), type));
                break;
            }
            // Put off until Finish, since the target may not be built yet.
            case Wire::Kind::Link: _links.push_back(wire); break;
            case Wire::Kind::Choice: break;  // on demand
        }
    }
}

// Inside a list of others, each member of a list has one of them to itself.
Object* Builder::ParentFor(Wire& wire, int index) {
    const Wire* around = wire._option.Inside;
    if (!around) return wire._owner->GetObject();
    Referable* target = around->_target.Get();
    // Member 2 of a list goes into _targets[2] of the surrounding list. A surrounding wire that is
    // no list gives its single target for each index, and a list that is too short gives null,
    // which fails below.
    if (index < int(around->_targets.size())) target = around->_targets[index].Get();
    if (!target) {
        std::string which = around->_name + (index > 0 ? std::to_string(index) : "");
        Fail(wire, "stands inside " + which + ", which is not built before it");
        return nullptr;
    }
    return ObjectOf(*around, target);
}

Referable* Builder::BuildMember(Wire& wire, int index, TypeGetter type) {
    Object* parent = ParentFor(wire, index);
    if (!parent) return nullptr;
    std::string name = wire._option.Called ? wire._option.Called : wire._name, list;
    // From "teamBoxes" and index 0 this leaves "teamBoxes" in list and "teamBoxes0" in name.
    if (wire._kind == Wire::Kind::Children) list = std::exchange(name, name + std::to_string(index));
    // Has to run before NewObject attaches the new object, which would otherwise be found as its
    // own double.
    for (const Object* sibling : parent->Children()) {
        if (sibling->Name() == name && wire._kind != Wire::Kind::Children)
            return Fail(wire, "would be the second \"" + name + "\" there");
    }
    Object& object = NewObject(name, *parent, list);
    // Set before the layout is read, so "active" in a file overrides StartsOff. The field is
    // written directly, as waking is left to Finish.
    object._isActiveSelf = !wire._option.StartsOff;
    object._isTemplate = wire._kind == Wire::Kind::Template;
    if (type != &TypeOf<Object>) return BuildComponent(object, type());
    // A bare object has no BuildComponent to read its place, so it is done here.
    ReadPlace(object);
    return &object;
}

// Gives null, so that a caller can note the error and return in one statement.
std::nullptr_t Builder::Fail(const Wire& wire, const std::string& what) {
    _errors.push_back(wire._owner->Path() + ": " + wire._name + " " + what);
    return nullptr;
}

// --- links

namespace {

// The object itself counts if it is a template; null means that none is around it.
const Object* TemplateAround(const Object* object) {
    while (object && !object->IsTemplate()) object = object->Parent();
    return object;
}

// Counts the steps from a up to the first object that b is below, then those from b up to the same
// one: two children of one parent are 2 apart. Without a common top, both whole ways up are added.
int Distance(const Object& a, const Object& b) {
    int up = 0;
    const Object* top = &a;
    for (; top && !b.IsBelow(*top); top = top->Parent()) up++;
    for (const Object* object = &b; object && object != top; object = object->Parent()) up++;
    return up;
}

void Collect(Object& object, std::vector<Object*>& all) {
    all.push_back(&object);
    for (Object* child : object.Children()) Collect(*child, all);
}

}  // namespace

// A pattern that stands in no scene finds what lies outside of it when a copy enters one.
static bool IsOutsideOfScenes(const Object& object) {
    const Object* top = &object;
    while (top->Parent()) top = top->Parent();
    return top->IsTemplate();
}

void Builder::FindLinks() {
    // After an error the search is left out, since parts that failed to build would only look like
    // missing targets.
    if (_links.empty() || !_errors.empty()) return;
    std::vector<Object*> all;
    Object* top = _links[0]->_owner->GetObject();
    while (top->Parent()) top = top->Parent();
    // Parent() ends at this top, but _parent may still lead to a root that holds other trees; then
    // these are searched as well. One list serves all the links.
    for (Object* object : top->_parent ? top->_parent->Children() : std::vector<Object*>{top})
        Collect(*object, all);
    for (Wire* link : _links) FindLink(*link, all);
}

void Builder::FindLink(Wire& link, const std::vector<Object*>& all) {
    struct Candidate {
        Object* Where;
        Referable* Target;
    };
    std::string_view name = link._option.Called ? link._option.Called : link._name;
    const Object& owner = *link._owner->GetObject();
    bool isNode = link._types[0] == &TypeOf<Object>;

    std::vector<Candidate> found;
    // Turns true with the first candidate of the wanted name. Those gathered before are dropped
    // then and later ones of other names ignored, so a name counts for more than nearness.
    bool areNamed = false;
    auto consider = [&](Object* object, Referable* target) {
        const Object* around = TemplateAround(object);
        // A component is not its own target, and what stands in a template is hidden from owners
        // outside of that template.
        if (target == link._owner || (around && !owner.IsBelow(*around))) return;
        bool isNamed = object->Name() == name;
        if (isNamed && !areNamed) found.clear();
        areNamed |= isNamed;
        if (isNamed == areNamed) found.push_back({object, target});
    };
    for (Object* object : all) {
        if (isNode && object->Name() == name) consider(object, object);
        for (Component* component : object->Components()) {
            if (!isNode && link._types[0]().Is(*component)) consider(object, component);
        }
    }

    std::string wanted = isNode ? "object \"" + std::string(name) + "\"" : std::string(link._types[0]().Name);
    if (found.empty()) {
        if (!IsOutsideOfScenes(owner)) Fail(link, "finds no " + wanted + " in this scene");
        return;
    }
    int nearest = std::numeric_limits<int>::max();
    // Only the nearest stay: distances 2 and 4 leave one target, while 2 and 2 leave two, which is
    // an error rather than a choice by order.
    for (const Candidate& candidate : found) nearest = std::min(nearest, Distance(owner, *candidate.Where));
    std::erase_if(found,
                  [&](const Candidate& candidate) { return Distance(owner, *candidate.Where) > nearest; });
    if (found.size() > 1) {
        return void(Fail(
            link, "finds several " + wanted + ": " + found[0].Where->Path() + ", " + found[1].Where->Path()));
    }
    link._target = AnyRef(found[0].Target);
}

// --- the end

void Builder::AttachHandlers(Component& owner) {
    for (Wire* wire = owner._wires; wire; wire = wire->_next) {
        if (!wire->_clicked) continue;
        auto attach = [&](const AnyRef& target, int index) {
            // Null for a choice that is not made yet or a pattern's link that found nothing; then
            // there is nothing to attach to.
            if (auto* box = static_cast<TouchBox*>(target.Get())) {
                // The handler keeps the wire's address, so it may run only while the owner, whose
                // wire it is, exists.
                box->AddDeclared(owner, [wire, index](TouchBox& sender) { wire->_clicked(sender, index); });
            }
        };
        if (wire->_kind != Wire::Kind::Children) attach(wire->_target, 0);
        for (size_t i = 0; i < wire->_targets.size(); i++) attach(wire->_targets[i], static_cast<int>(i));
    }
}

void Builder::Finish(Object& top, const Object* pattern) {
    // Before the check for errors, because a link that finds no target adds one.
    FindLinks();
    if (!_errors.empty()) {
        // Taken down in reverse order of making, components before objects. What was there before
        // the build stays.
        for (size_t i = _components.size(); i-- > 0;) _components[i]->Destroy();
        for (size_t i = _objects.size(); i-- > 0;) _objects[i]->Destroy();
        std::string list;
        for (const std::string& error : _errors) list += (list.empty() ? "" : "\n") + error;
        throw DataError(list);
    }
    // Needs the links to be found, since the handlers go to the wires' targets.
    for (Component* component : _components) AttachHandlers(*component);
    // A component without a layout that is added to an existing object and makes no new ones is
    // not reported at all.
    if (pattern)
        Engine::TellCopied(*pattern, top);
    else if (!_objects.empty() || _hasLayout)
        Engine::TellBuilt(top, _objects);
    Wake();
}

// Parents first: what stands on an object that was there before, then the new objects below it.
void Builder::Wake() {
    // Held as Refs, because waking one part may destroy others that are still waiting; those are
    // skipped.
    std::vector<Ref<Component>> components(_components.begin(), _components.end());
    std::vector<Ref<Object>> objects(_objects.begin(), _objects.end());
    for (const Ref<Component>& component : components) {
        if (Component* there = component.Get(); there && there->GetObject()->IsActive())
            there->RefreshRunning();
    }
    for (const Ref<Object>& object : objects) {
        if (Object* there = object.Get()) there->RefreshActive();
    }
    // A pass of its own, so that BecomeReady is called only after all new parts have been
    // refreshed.
    for (const Ref<Component>& component : components) {
        if (Component* there = component.Get()) there->BecomeReady();
    }
}

// --- copies

AnyRef Builder::Copies::Of(const AnyRef& original) const {
    // A target outside of the pattern is not in the map and stays, so the copy shares it with the
    // original.
    auto found = All.find(original.Get());
    return found == All.end() ? original : AnyRef(found->second);
}

// "MailRow" gives "MailRow0", "MailRow1" and so on: the first number that is free there.
static std::string NameOfCopy(const std::string& pattern, const Object& parent) {
    // The underscore keeps numbers apart: copies of "Row1" become "Row1_0" and "Row1_1", not
    // "Row10" and "Row11".
    std::string stem = pattern + (!pattern.empty() && std::isdigit(uint8_t(pattern.back())) ? "_" : "");
    // One place more than there are children, so at least one number is free. Higher numbers in
    // use can be ignored.
    std::vector<bool> isTaken(parent.Children().size() + 1);
    for (const Object* child : parent.Children()) {
        if (!child->Name().starts_with(stem)) continue;
        std::optional<size_t> index =
            TryParseInteger<size_t>(std::string_view(child->Name()).substr(stem.size()));
        if (index && *index < isTaken.size()) isTaken[*index] = true;
    }
    return stem + std::to_string(std::find(isTaken.begin(), isTaken.end(), false) - isTaken.begin());
}

Referable* Builder::Copy(const Object& pattern, Object& parent, const Referable& wanted) {
    Builder builder;
    Copies copies;
    std::string name = NameOfCopy(pattern._name, parent);
    Object& object = builder.CopyObject(pattern, parent, copies);
    object._name = std::move(name);
    object._isTemplate = false;
    object.ResetPlace();
    // Parts on the pattern's own layer move to that of the new parent; parts on another layer keep
    // theirs.
    for (Object* copy : builder._objects) {
        if (copy->_layer == pattern._layer) copy->_layer = parent._layer;
    }
    // Starts when the whole tree is copied, since a wire may point to any object or component in
    // it.
    for (const auto& [source, copy] : copies.Components) {
        builder.CopyMembers(*source, *copy, copies);
        for (Wire* wire = copy->_wires; wire; wire = wire->_next) {
            // A link that has no target is searched for again from where the copy stands; the
            // others keep the one they were given.
            if (wire->_kind == Wire::Kind::Link && wire->_target.Key() == 0) builder._links.push_back(wire);
        }
    }
    // Runs when all wires of the copy are mapped, but before Finish resolves open links and wakes
    // anything.
    for (const auto& [source, copy] : copies.Components) copy->OnCopy(*source);
    builder.Finish(object, &pattern);
    // The wanted part has to be the pattern's object or something on or below it. If its
    // constructor failed, it is missing from the map, but Finish has thrown by then.
    return copies.All.at(&wanted);
}

Object& Builder::CopyObject(const Object& source, Object& parent, Copies& copies) {
    Object& copy = NewObject(source._name, parent);
    copies.All[&source] = &copy;
    copy._tag = source._tag;
    // Replaces the layer, and the next line the layout nodes, that NewObject took from the new
    // parent: a copy keeps the pattern's values wherever it is put.
    copy._layer = source._layer;
    copy._layout = source._layout;
    copy._isActiveSelf = source._isActiveSelf;
    copy._isTemplate = source._isTemplate;
    copy._isPlaced = source._isPlaced;
    copy._fitsParent = source._fitsParent;
    copy._position = source._position;
    copy._rotation = source._rotation;
    copy._scale = source._scale;
    for (const Component* component : source._components) {
        // Only the component itself is made, not its members: these come from the source's
        // children below, and building them here would double them.
        Component* made = Construct(copy, *component->_type);
        if (!made) continue;
        made->_isEnabled = component->_isEnabled;
        copies.All[component] = made;
        copies.Components.emplace_back(component, made);
    }
    for (const Object* child : source._children) CopyObject(*child, copy, copies);
    return copy;
}

void Builder::CopyMembers(const Component& source, Component& copy, const Copies& copies) {
    const Wire* from = source._wires;
    // Pairs the wires by their place in the chain, which relies on both components, being of one
    // type, declaring them in the same order.
    for (Wire* to = copy._wires; from && to; from = from->_next, to = to->_next) {
        to->_target = copies.Of(from->_target);
        for (const AnyRef& target : from->_targets) to->_targets.push_back(copies.Of(target));
    }
    // Handlers that were declared by somebody outside go on reaching him.
    if (auto* box = dynamic_cast<const TouchBox*>(&source)) {
        for (const TouchBox::Declared& declared : box->_declared) {
            // An owner that was copied as well has its handlers attached by Finish to the new box;
            // taking them over here would make clicks on the copy reach the original owner too.
            // Handlers of an owner that is gone are dropped.
            if (declared.Owner && !copies.All.contains(declared.Owner.Get())) {
                static_cast<TouchBox&>(copy).AddDeclared(*declared.Owner, declared.Clicked);
            }
        }
    }
}

}  // namespace engine
