#include "engine/widgets/Placement.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <unordered_set>
#include <vector>

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/Builder.h"
#include "engine/draw/Screen.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Dressing.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/PopupGround.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Table.h"
#include "engine/world/Camera.h"

namespace engine {

namespace {

// What has no layout: sizes in units of the interface.
constexpr glm::vec2 LabelSize{225, 39}, PictureSize{84, 84}, NodeSize{100, 100}, FieldSize{225, 45};
constexpr float Gap = 12, Padding = 12;
constexpr float GroupRatio = 2.2f;  // width to height that groups strive for

// What an object is for the layout, with all that stands below it.
struct Kind {
    bool IsInterface = false;
    bool IsWorld = false;    // a model or camera, on it or below
    bool HasCamera = false;  // moving it would move all that is seen
};

Kind KindOf(const Object& object) {
    Kind kind;
    for (const Component* component : object.Components()) {
        bool isPanel = dynamic_cast<const Panel*>(component);
        kind.IsInterface |= dynamic_cast<const UiElement*>(component) ||
                            dynamic_cast<const TouchBox*>(component) ||
                            dynamic_cast<const ScrollView*>(component) ||
                            dynamic_cast<const Grid*>(component) || dynamic_cast<const Table*>(component);
        kind.HasCamera |= dynamic_cast<const Camera*>(component) != nullptr;
        kind.IsWorld |= kind.HasCamera || (dynamic_cast<const Visible*>(component) && !isPanel);
    }
    for (const Object* child : object.Children()) {
        Kind below = KindOf(*child);
        kind.IsInterface |= below.IsInterface;
        kind.IsWorld |= below.IsWorld;
        kind.HasCamera |= below.HasCamera;
    }
    return kind;
}

// An object in the plan: what its cell decides on.
struct Thing {
    Object* Target = nullptr;
    bool IsNew = false;       // its place and size are still to be set
    bool HasPlace = false;    // somebody else has given it one
    bool IsGround = false;    // lies below what it stands in
    bool IsAtOrigin = false;  // of the object around, wherever its area lies: its window or its camera moves
};

std::optional<float> AuthoredEdge(const char* key) {
    return FindAuthored(key) ? std::optional(Authored(key, 0.0f)) : std::nullopt;
}

// One to four numbers: all edges; upper and lower, then left and right; or upper, right, lower, left.
void ReadPadding(Cell& cell) {
    std::optional<std::string> text = FindAuthored("padding");
    if (!text) return;
    float edges[4];
    int count = 0;
    for (std::string_view rest = Trim(*text); !rest.empty() && count < 5; rest = Trim(rest)) {
        size_t end = std::min(rest.find(' '), rest.size());
        std::optional<float> number = TryParseFloat<float>(rest.substr(0, end));
        if (!number || count == 4) return LogBadAuthored("padding");
        edges[count++] = *number;
        rest.remove_prefix(end);
    }
    if (count == 0) return LogBadAuthored("padding");
    auto edge = [&](int i) { return edges[i < count ? i : count == 1 ? 0 : i - 2 < count ? i - 2 : 0]; };
    cell.Sides[Cell::Down].Before = edge(0);
    cell.Sides[Cell::Across].After = edge(1);
    cell.Sides[Cell::Down].After = edge(2);
    cell.Sides[Cell::Across].Before = edge(3);
}

// width="300", "rest": what is left, or "fit": as its parts or letters need.
void ReadLength(Cell::Side& side, const char* key, float natural, float letters) {
    std::optional<std::string> text = FindAuthored(key);
    side.TakesRest = text == "rest";
    side.Size = !text            ? natural
                : side.TakesRest ? Undecided
                : text == "fit"  ? letters
                                 : Authored(key, natural);
}

void ReadCell(Cell& cell, glm::vec2 size, const Label* label = nullptr) {
    Cell::Side &across = cell.Sides[Cell::Across], &down = cell.Sides[Cell::Down];
    glm::vec2 letters = label && !label->GetText().empty() ? label->WholeSize() + 3.0f : glm::vec2(Undecided);
    ReadLength(across, "width", size.x > 0 ? size.x : Undecided, letters.x);
    ReadLength(down, "height", size.y > 0 ? size.y : Undecided, letters.y);
    across.Low = AuthoredEdge("left"), across.High = AuthoredEdge("right");
    down.Low = AuthoredEdge("top"), down.High = AuthoredEdge("bottom");
    cell.How = Authored("flow", cell.How);
    cell.Aligned = Authored("align", cell.Aligned);
    cell.Gap = Authored("gap", cell.Gap);
    cell.IsOver = Authored("over", cell.IsOver);
    if (cell.How == Flow::Grid) cell.Columns = Authored("columns", 2);
    ReadPadding(cell);
}

class Plan {
  public:
    // Without `made` a copy is fitted into another room: its looks stay, all places are new.
    explicit Plan(const std::vector<Object*>* made) : _isFitting(!made) {
        if (made) _made.insert(made->begin(), made->end());
    }

    // The cell of an object, and in it those of all that it holds. Where no file places it, it has a size by
    // itself.
    Cell CellOf(Object& object, const Letters& around, bool isFree);
    Cell CellOfTop(Object& object, bool isFree);  // nothing moves this one
    Cell CellOfMany(const std::vector<Object*>& objects);
    // Puts it all there. The corner and the origin are those of the room, y downwards, in the units around.
    void Apply(const Cell& cell, glm::vec2 corner, glm::vec2 origin);
    // The origin of a screen is told by its camera, that of others by their pivot.
    void ApplyTop(const Cell& cell, std::optional<glm::vec2> origin);
    // In the order of the plan, so that what is named later lies over what was named before.
    void SetRanks(const Cell& top);

    // They are no part of what is seen, and laid out by themselves.
    const std::vector<Object*>& Patterns() const { return _patterns; }

  private:
    bool IsNew(const Object& object) const { return _isFitting || _made.contains(&object); }
    void AddParts(Cell& cell, Object& object, const Letters& letters, bool isFree);
    void AddElement(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters);
    void AddObject(std::vector<Cell>& cells, Object& object, const Letters& letters, bool isFree);
    void AddBox(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters);
    void AddOthers(Cell& cell, Object& object, const Letters& letters, bool hasElements, bool isFree);
    std::vector<Cell> CellsOf(const std::vector<Object*>& objects, const Letters& letters, bool takesAll);
    Dressed DressIt(Object& object, const Letters& around, bool isNew);
    void AddCaption(Cell& cell, const Dressed& dressed);
    Cell CellOfOrnament(Object& object, glm::vec2 size, bool isGround = false);
    int Add(const Thing& thing) { return _things.push_back(thing), int(_things.size()) - 1; }
    glm::vec2 ApplyTo(const Thing& thing, glm::vec2 at, const Cell& cell, glm::vec2 origin);
    void Collect(const Cell& cell, std::vector<Widget*>& widgets) const;

    bool _isFitting;
    std::unordered_set<const Object*> _made, _done;
    std::vector<Thing> _things;
    std::vector<Object*> _patterns;
};

// --- what stands in what

// Sizes of what no file mentions. Lists and panels take what is left.
glm::vec2 FreeSizeOf(const Object& object) {
    const Widget* widget = object.GetComponent<Widget>();
    if (object.GetComponent<Panel>() || object.GetComponent<Grid>() || object.GetComponent<Table>())
        return {Undecided, Undecided};
    if (dynamic_cast<const Label*>(widget)) return LabelSize;
    if (dynamic_cast<const Sprite*>(widget) || dynamic_cast<const Picture*>(widget)) return PictureSize;
    return widget && typeid(*widget) != typeid(Widget) ? FieldSize : NodeSize;
}

// As wide as its parts need to stand in a few lines.
float FreeWidthOf(const std::vector<Cell>& parts) {
    float area = 0, widest = 0;
    for (const Cell& part : parts) {
        if (part.IsOver) continue;
        float width = part.Wanted(Cell::Across), height = part.Wanted(Cell::Down);
        if (width == Undecided) width = 450;
        if (height == Undecided) height = 300;
        area += (width + Gap) * (height + Gap);
        widest = std::max(widest, width);
    }
    return std::max(widest, std::sqrt(area * GroupRatio)) + 2 * Padding;
}

Cell Plan::CellOf(Object& object, const Letters& around, bool isFree) {
    Builder::Reading reading(object.Layout());
    bool isNew = IsNew(object);
    Dressed dressed = DressIt(object, around, isNew && !_isFitting);
    Thing thing{.Target = &object, .IsNew = isNew};
    thing.HasPlace = FindAuthored("position") || (object.IsPlaced() && !_isFitting);
    Cell cell{.Gap = Gap, .Scale = object.LocalScale().x != 0 ? object.LocalScale().x : 1};
    const Widget* widget = object.GetComponent<Widget>();
    bool isSized = isNew && !_isFitting && widget && widget->IsSized();
    glm::vec2 size = isSized ? widget->Size() : dressed.Size;
    if (widget && FindAuthored("size")) size = Authored("size", size);
    ReadCell(cell, size, dynamic_cast<const Label*>(widget));
    cell.IsOver |= (thing.HasPlace && isNew) || object.GetComponent<PopupGround>();
    if (const auto* view = object.GetComponent<ScrollView>()) {
        thing.IsAtOrigin = !thing.HasPlace;
        cell.Sides[Cell::Across].Scrolls = view->Direction != ScrollDirection::Vertical;
        cell.Sides[Cell::Down].Scrolls = view->Direction != ScrollDirection::Horizontal;
    }
    cell.What = Add(thing);
    bool isOwnGround = dressed.Ground && dressed.Ground->Parent() == &object;
    if (isOwnGround) cell.Parts.push_back(CellOfOrnament(*dressed.Ground, glm::vec2(Undecided), true));
    AddCaption(cell, dressed);
    AddParts(cell, object, dressed.Inner, isFree);
    if (isFree) {
        glm::vec2 size = FreeSizeOf(object);
        for (Cell::Axis axis : {Cell::Across, Cell::Down}) {
            Cell::Side& side = cell.Sides[axis];
            if (cell.Wanted(axis) == Undecided && !side.TakesRest && !(side.Low && side.High))
                side.Size = size[axis];
        }
    }
    if (!dressed.Ground || isOwnGround) return cell;

    // The ground of a list stands around it, and has its edges.
    Cell ground;
    std::swap(ground.Sides, cell.Sides);
    std::swap(ground.IsOver, cell.IsOver);
    for (Cell::Axis axis : {Cell::Across, Cell::Down})
        cell.Sides[axis].Scrolls = std::exchange(ground.Sides[axis].Scrolls, false);
    ground.Parts.push_back(CellOfOrnament(*dressed.Ground, glm::vec2(Undecided)));
    ground.Parts.push_back(std::move(cell));
    return ground;
}

Dressed Plan::DressIt(Object& object, const Letters& around, bool isNew) {
    Dressed dressed = Dress(object, around, isNew);
    if (isNew) _made.insert({dressed.Ground, dressed.Sign, dressed.Caption});
    return dressed;
}

// It fills what it belongs to, or stands in a row with others.
Cell Plan::CellOfOrnament(Object& object, glm::vec2 size, bool isGround) {
    Cell cell{.IsOver = size == glm::vec2(Undecided),
              .What = Add({.Target = &object, .IsNew = IsNew(object)})};
    _things.back().IsGround = isGround;
    cell.Sides[Cell::Across].Size = size.x;
    cell.Sides[Cell::Down].Size = size.y;
    return cell;
}

// The sign stands before the caption, both together in the middle.
void Plan::AddCaption(Cell& cell, const Dressed& dressed) {
    const Label* label = dressed.Caption ? dressed.Caption->GetComponent<Label>() : nullptr;
    if (!label && !dressed.Sign) return;
    float letters = label ? float(label->FontSize()) : 36;
    Cell line{.How = Flow::Row, .Aligned = Align::Center, .Gap = 9, .IsOver = true};
    line.Sides[Cell::Across].Before = line.Sides[Cell::Across].After = label ? 12 : 0;
    if (dressed.Sign) line.Parts.push_back(CellOfOrnament(*dressed.Sign, glm::vec2(letters * 1.3f)));
    if (label) {
        float width = dressed.Sign ? label->WholeSize().x + 3 : Undecided;
        line.Parts.push_back(CellOfOrnament(*dressed.Caption, {width, letters * 1.4f}));
    }
    cell.Parts.push_back(std::move(line));
}

void Plan::AddParts(Cell& cell, Object& object, const Letters& letters, bool isFree) {
    // The object's own file arranges its parts; those further up set values, and add what it does not know.
    bool hasElements = false;
    for (size_t i = object.Layout().size(); i-- > 0;) {
        for (const LayoutNode& node : object.Layout()[i]->Children) AddElement(cell, node, object, letters);
        hasElements |= !object.Layout()[i]->Children.empty();
    }
    AddOthers(cell, object, letters, hasElements, isFree);
}

// An element stands for a member, for all members of a list, or for something of its own.
void Plan::AddElement(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters) {
    bool isThere = false;
    std::vector<Object*> children = owner.Children();  // ornaments come meanwhile
    for (Object* child : children) {
        bool isMeant = std::ranges::count(child->Layout(), &node) > 0 && child->Tag() != OrnamentTag;
        isThere |= isMeant;
        if (!isMeant || child->IsTemplate() || !_done.insert(child).second) continue;
        AddObject(cell.Parts, *child, letters, false);
    }
    if (isThere) return;
    if (node.IsBox()) return AddBox(cell, node, owner, letters);
    if (Builder::Declares(owner, node.Name)) {  // it is made later, and finds its room free
        LayoutScope scope{&node};
        Builder::Reading reading(scope);
        ReadCell(cell.Parts.emplace_back(), glm::vec2(Undecided));
    } else if (!node.IsInherited) {
        Log::Error(node.Where + ": there is no \"" + node.Name + "\" in " + owner.Path());
    }
}

// Boxes only arrange what the owner holds. Those that can be seen have an object for that.
void Plan::AddBox(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters) {
    LayoutScope scope{&node};
    Builder::Reading reading(scope);
    bool isText = node.Kind == "Text", isSeen = isText;
    for (const char* key : {"style", "sprite", "sign", "text", "key"})
        isSeen |= FindAuthored(key).has_value();
    Object* ornament = isSeen ? FindOrnament(owner, node.Name, &node) : nullptr;
    bool isNew = isSeen && !ornament;
    if (isNew) {
        ornament = &MakeOrnament(owner, node.Name, &node);
        if (isText) ornament->AddComponent<Label>();
        _made.insert(ornament);
    }
    if (ornament && node.Children.empty())
        return void(cell.Parts.push_back(CellOf(*ornament, letters, false)));

    Cell box{.How = TryParseEnum<Flow>(node.Kind).value_or(Flow::Box), .Gap = Gap};
    Letters inner = letters;
    glm::vec2 size{Undecided};
    if (ornament) {
        Dressed dressed = DressIt(*ornament, letters, isNew);
        inner = dressed.Inner;
        size = dressed.Size;
        Cell ground = CellOfOrnament(*ornament, glm::vec2(Undecided));
        AddCaption(ground, dressed);
        box.Parts.push_back(std::move(ground));
    }
    ReadCell(box, size);
    for (const LayoutNode& child : node.Children) AddElement(box, child, owner, inner);
    cell.Parts.push_back(std::move(box));
}

// What no file mentions. Plain objects have room too, for what the code may put there.
std::vector<Cell> Plan::CellsOf(const std::vector<Object*>& objects, const Letters& letters, bool takesAll) {
    std::vector<Cell> cells;
    for (Object* object : objects) {
        if (object->IsTemplate()) _patterns.push_back(object);
        if (object->IsTemplate() || object->Tag() == OrnamentTag || !_done.insert(object).second) continue;
        if (takesAll || KindOf(*object).IsInterface) AddObject(cells, *object, letters, true);
    }
    return cells;
}

// Things of the world stay where they are; what they hold of the interface has all the room.
void Plan::AddObject(std::vector<Cell>& cells, Object& object, const Letters& letters, bool isFree) {
    Kind kind = KindOf(object);
    if ((kind.IsWorld && !kind.IsInterface) || (_isFitting && !object.IsActiveSelf())) return;
    cells.push_back(CellOf(object, letters, isFree && !kind.HasCamera));
    if (!kind.HasCamera) return;
    _things[size_t(cells.back().What)].IsAtOrigin = true;
    cells.back().IsOver = true;
}

Cell Plan::CellOfMany(const std::vector<Object*>& objects) {
    return {.How = Flow::Wrap, .Gap = Gap, .Parts = CellsOf(objects, {}, false)};
}

Cell Plan::CellOfTop(Object& object, bool isFree) {
    Cell cell = CellOf(object, {}, isFree);
    for (Thing& thing : _things) thing.HasPlace |= thing.Target == &object;
    return cell;
}

void Plan::AddOthers(Cell& cell, Object& object, const Letters& letters, bool hasElements, bool isFree) {
    // What came later without a file was put there by the code.
    if (_isFitting && !FindAuthored("flow")) return;
    std::vector<Object*> children = object.Children();
    std::vector<Cell> others = CellsOf(children, letters, !hasElements && !KindOf(object).IsWorld);
    if (others.empty()) return;
    Cell* place = &cell;
    if (hasElements && cell.How == Flow::Box) {
        place = &cell.Parts.emplace_back(Cell{.How = Flow::Wrap, .Gap = Gap, .IsOver = true});
        for (Cell::Side& side : place->Sides) side.Before = side.After = Padding;
    } else if (!hasElements && !FindAuthored("flow")) {
        cell.How = Flow::Wrap;
        if (!FindAuthored("padding")) {
            for (Cell::Side& side : cell.Sides) side.Before = side.After = Padding;
        }
        Cell::Side& across = cell.Sides[Cell::Across];
        if (isFree && across.Size == Undecided && !across.TakesRest) across.Size = FreeWidthOf(others);
        auto* widget = object.GetComponent<Widget>();
        if (isFree && widget && typeid(*widget) == typeid(Widget))
            widget->SetFrame(Widget::FrameKind::Group, 0);
    }
    for (Cell& other : others) place->Parts.push_back(std::move(other));
}

// --- places and sizes

void Plan::Apply(const Cell& cell, glm::vec2 corner, glm::vec2 origin) {
    glm::vec2 at = corner + cell.Corner();
    if (cell.What >= 0) {
        origin = ApplyTo(_things[size_t(cell.What)], at, cell, origin);
        at = {0, 0};
    }
    for (const Cell& part : cell.Parts) Apply(part, at, origin);
}

void Plan::ApplyTop(const Cell& cell, std::optional<glm::vec2> origin) {
    for (Thing& thing : _things) thing.IsAtOrigin |= origin && &thing == &_things[size_t(cell.What)];
    Apply(cell, -cell.Corner(), origin.value_or(glm::vec2(0)));
}

glm::vec2 PivotOf(const Object& object) {
    Pivot pivot = Pivot::Center;
    if (const auto* widget = object.GetComponent<Widget>())
        pivot = widget->GetPivot();
    else if (const auto* grid = object.GetComponent<Grid>())
        pivot = grid->Corner;
    else if (object.GetComponent<Table>())
        pivot = Pivot::TopLeft;
    glm::vec2 part = PartOf(pivot);
    return {part.x, 1 - part.y};
}

// Returns the object's origin, from the corner of its area and in its own units.
glm::vec2 Plan::ApplyTo(const Thing& thing, glm::vec2 at, const Cell& cell, glm::vec2 around) {
    Object& object = *thing.Target;
    glm::vec2 size = cell.Size() / cell.Scale, origin = PivotOf(object) * size;
    if (thing.IsAtOrigin) {
        origin = around - at;
        if (thing.IsNew) object.SetLocalPosition(object.LocalPosition());
    } else if (thing.IsNew && !thing.HasPlace) {
        glm::vec2 place = at + origin * cell.Scale - around;
        object.SetLocalPosition({place.x, -place.y, object.LocalPosition().z});
    }
    if (!thing.IsNew) return origin;
    Rect area{-origin.x, origin.y - size.y, size.x, size.y};
    Widget* widget = object.GetComponent<Widget>();
    if (widget && widget->Size() != size) widget->SetSize(size.x, size.y);
    Panel* panel = object.GetComponent<Panel>();
    if (panel && (panel->IsClipping() || object.GetComponent<ScrollView>()))
        panel->SetClipRegion({area.x + area.width / 2, area.y + area.height / 2}, size);
    if (auto* grid = object.GetComponent<Grid>()) grid->SetRoom(area);
    return origin;
}

void Plan::Collect(const Cell& cell, std::vector<Widget*>& widgets) const {
    auto isGround = [&](const Cell& part) { return part.What >= 0 && _things[size_t(part.What)].IsGround; };
    for (const Cell& part : cell.Parts) {
        if (isGround(part)) Collect(part, widgets);
    }
    if (cell.What >= 0) {
        const Thing& thing = _things[size_t(cell.What)];
        Widget* widget = thing.IsNew ? thing.Target->GetComponent<Widget>() : nullptr;
        if (widget) widgets.push_back(widget);
    }
    for (const Cell& part : cell.Parts) {
        if (!isGround(part)) Collect(part, widgets);
    }
}

void SpreadRanks(const std::vector<Widget*>& widgets) {
    std::vector<uint64_t> ranks;
    for (const Widget* widget : widgets) ranks.push_back(widget->Rank());
    std::sort(ranks.begin(), ranks.end());
    for (size_t i = 0; i < widgets.size(); i++) widgets[i]->SetRank(ranks[i]);
}

void Plan::SetRanks(const Cell& top) {
    std::vector<Widget*> widgets;
    Collect(top, widgets);
    SpreadRanks(widgets);
}

// --- the room

// What the camera of the interface shows, in the units of an object.
Rect ScreenAround(const Object& object) {
    const Camera* found = nullptr;
    for (const Camera* camera : Camera::All()) {
        bool fits = camera->IsOrthographic && !camera->Target && camera->Sees(object.Layer()) &&
                    camera->IsEnabled() && camera->GetObject()->IsActiveSelf();
        if (fits && (!found || camera->IsRunning())) found = camera;  // that of a new scene does not run yet
    }
    if (!found)
        return {-float(Screen::Width()) / 2, -float(Screen::Height()) / 2, float(Screen::Width()),
                float(Screen::Height())};
    glm::vec3 low = object.ToLocal(found->FromViewport({0, 0, 0})),
              high = object.ToLocal(found->FromViewport({1, 1, 0}));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// What a parent has for each of its children, if it knows.
std::optional<glm::vec2> RoomIn(const Object* parent) {
    if (!parent) return std::nullopt;
    if (const auto* grid = parent->GetComponent<Grid>()) return grid->RoomForEach();
    const Panel* window = parent->GetComponent<Panel>();
    const UiElement* element = window && window->IsClipping() ? window : ElementOn(*parent);
    if (!element) return std::nullopt;
    Rect area = element->Area();
    return glm::vec2(area.width, area.height);
}

// Above the screen there is nothing; anything else stands around its own origin.
bool IsScreen(const Object& object) { return !object.Parent() && !object.IsTemplate(); }

void LayOut(Object& top, std::vector<Object*> made) {
    Widget* widget = top.GetComponent<Widget>();
    bool isSized = widget && widget->IsSized();
    if (!isSized) made.push_back(&top);
    Plan plan(&made);
    Rect screen = ScreenAround(top);
    bool isScreen = IsScreen(top);
    Cell cell = plan.CellOfTop(top, !isScreen && top.Layout().empty());
    glm::vec2 room(screen.width, screen.height);
    if (!isScreen) room = RoomIn(top.Parent()).value_or(room);
    if (isSized && !std::ranges::count(made, &top)) room = widget->Size() * glm::vec2(top.LocalScale());
    top.SetFitsParent(!isScreen &&
                      (cell.Wanted(Cell::Across) == Undecided || cell.Wanted(Cell::Down) == Undecided));
    Arrange(cell, room);
    plan.SetRanks(cell);
    plan.ApplyTop(cell, isScreen ? std::optional(glm::vec2(-screen.x, screen.Top())) : std::nullopt);
    for (Object* pattern : plan.Patterns()) LayOut(*pattern, made);
}

// The top objects of a scene. Those without a file share the screen.
void LayOutScene(Object& root, const std::vector<Object*>& made) {
    std::vector<Object*> free;
    for (Object* top : std::vector<Object*>(root.Children())) {
        if (!KindOf(*top).IsInterface) continue;
        if (top->Layout().empty())
            free.push_back(top);
        else
            LayOut(*top, made);
    }
    if (free.size() == 1) return LayOut(*free[0], made);
    if (free.empty()) return;
    Plan plan(&made);
    Rect screen = ScreenAround(*free[0]);
    Cell cell = plan.CellOfMany(free);
    Arrange(cell, {screen.width, screen.height});
    plan.SetRanks(cell);
    plan.Apply(cell, {0, 0}, {-screen.x, screen.Top()});
    for (Object* pattern : plan.Patterns()) LayOut(*pattern, made);
}

void Fit(Object& object, glm::vec2 room, bool isWhole) {
    Plan plan(nullptr);
    Cell cell = plan.CellOfTop(object, false);
    if (isWhole) {
        room *= glm::vec2(object.LocalScale());
        for (Cell::Axis axis : {Cell::Across, Cell::Down})
            cell.Sides[axis] = {
                .Size = room[axis], .Before = cell.Sides[axis].Before, .After = cell.Sides[axis].After};
    }
    Arrange(cell, room);
    plan.ApplyTop(cell, std::nullopt);
}

// Copies are made in the order of the tree, but drawn in that of the layout.
void CopyRanks(const Object& pattern, const Object& copy) {
    std::vector<Widget*> from = pattern.GetComponentsInChildren<Widget>(true),
                         to = copy.GetComponentsInChildren<Widget>(true);
    if (from.size() != to.size()) return;
    std::vector<std::pair<uint64_t, Widget*>> order;
    for (size_t i = 0; i < from.size(); i++) order.emplace_back(from[i]->Rank(), to[i]);
    std::sort(order.begin(), order.end());
    for (size_t i = 0; i < order.size(); i++) to[i] = order[i].second;
    SpreadRanks(to);
}

}  // namespace

void Placement::OnBuilt(Object& top, const std::vector<Object*>& made) {
    if (_isWorking) return;
    _isWorking = true;
    try {
        bool isScene = !top.Children().empty() && !top.Children()[0]->Parent();
        if (isScene)
            LayOutScene(top, made);
        else if (KindOf(top).IsInterface || !top.Layout().empty())
            LayOut(top, made);
    } catch (...) {
        Engine::LogException("the layout of " + top.Path());
    }
    _isWorking = false;
}

void Placement::OnCopied(const Object& pattern, Object& copy) {
    CopyRanks(pattern, copy);
    std::optional<glm::vec2> room = copy.FitsParent() ? RoomIn(copy.Parent()) : std::nullopt;
    if (room && !_isWorking) Fit(copy, *room, false);
}

void LayOutAgain(Object& object) {
    if (const Widget* widget = object.GetComponent<Widget>()) Fit(object, widget->Size(), true);
}

}  // namespace engine
