/*
 * Turns an object and what it holds into a tree of cells, and later writes the room of those cells
 * back to the objects. CellOf dresses an object, reads its layout values and goes on into its
 * parts, while _done keeps an object from being placed twice. What a cell stands for lies in
 * _things, and the cell keeps the index in What; a negative one means that it only arranges
 * others. Apply and SetRanks look up these indices, so they need the same plan that built the
 * tree, and Apply needs cells that have been given their room.
 */
#include "engine/widgets/LayoutPlan.h"

#include <algorithm>
#include <cmath>

#include "core/common/Log.h"
#include "engine/Builder.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/CellValues.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutDraft.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/PopupGround.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Table.h"
#include "engine/world/Camera.h"

namespace engine {

// Flags are gathered from the whole tree below, so one object can be interface and world at once,
// such as a screen that holds both a camera and buttons.
PartKind PartKindOf(const Object& object) {
    PartKind kind;
    for (const Component* component : object.Components()) {
        bool isPanel = dynamic_cast<const Panel*>(component);
        kind.IsInterface |= dynamic_cast<const UiElement*>(component) ||
                            dynamic_cast<const TouchBox*>(component) ||
                            dynamic_cast<const ScrollView*>(component) ||
                            dynamic_cast<const Grid*>(component) || dynamic_cast<const Table*>(component);
        kind.HasCamera |= dynamic_cast<const Camera*>(component) != nullptr;
        // A panel that is Visible does not by that alone make its object a thing of the world.
        kind.IsWorld |= kind.HasCamera || (dynamic_cast<const Visible*>(component) && !isPanel);
    }
    for (const Object* child : object.Children()) {
        PartKind below = PartKindOf(*child);
        kind.IsInterface |= below.IsInterface;
        kind.IsWorld |= below.IsWorld;
        kind.HasCamera |= below.HasCamera;
    }
    return kind;
}

// --- what no file mentions

namespace {

// What has no layout: sizes in units of the interface.
constexpr glm::vec2 LabelSize{225, 39}, PictureSize{84, 84}, NodeSize{100, 100}, FieldSize{225, 45};
constexpr float Gap = 12, Padding = 12;
constexpr float GroupRatio = 2.2f;  // width to height that groups strive for

bool IsList(const Object& object) {
    return object.GetComponent<Panel>() || object.GetComponent<Grid>() || object.GetComponent<Table>();
}

bool IsPicture(const Object& object) {
    const Widget* widget = object.GetComponent<Widget>();
    return dynamic_cast<const Sprite*>(widget) || dynamic_cast<const Picture*>(widget);
}

// Sizes of what no file mentions. Lists and panels take what is left.
glm::vec2 FreeSizeOf(const Object& object) {
    const Widget* widget = object.GetComponent<Widget>();
    if (IsList(object)) return {Undecided, Undecided};
    if (IsPicture(object)) return PictureSize;
    if (dynamic_cast<const Label*>(widget)) return LabelSize;
    // The exact type is compared: a bare Widget, or none, counts as a plain node of 100 by 100,
    // while a class derived from it gets the size of a field.
    return widget && typeid(*widget) != typeid(Widget) ? FieldSize : NodeSize;
}

// As wide as its parts need to stand in a few lines.
float FreeWidthOf(const std::vector<Cell>& parts) {
    // Four pictures of 84 by 84 give 4 * 96 * 96 = 36864 with their gaps; times 2.2 the root is
    // about 285, and with padding the width is about 309. Three pictures and two gaps need 276, so
    // they stand in two lines. The widest part is the lower limit, so that it fits into a line.
    float area = 0, widest = 0;
    for (const Cell& part : parts) {
        if (part.IsOver) continue;
        float width = part.Wanted(Cell::Across), height = part.Wanted(Cell::Down);
        // Undecided is a marker and no length, so lists and panels enter the area with an assumed
        // room.
        if (width == Undecided) width = 450;
        if (height == Undecided) height = 300;
        area += (width + Gap) * (height + Gap);
        widest = std::max(widest, width);
    }
    return std::max(widest, std::sqrt(area * GroupRatio)) + 2 * Padding;
}

// Each axis is filled by itself, and only if nothing else decides it: no wanted size, no claim to
// the rest, and not held at both ends. A width from the file therefore stays when the height is
// still free.
void SetFreeSize(Cell& cell, glm::vec2 size) {
    for (Cell::Axis axis : {Cell::Across, Cell::Down}) {
        Cell::Side& side = cell.Sides[axis];
        if (cell.Wanted(axis) == Undecided && !side.TakesRest && !(side.Low && side.High))
            side.Size = size[axis];
    }
}

}  // namespace

// --- what stands in what

Cell LayoutPlan::CellOf(Object& object, const Letters& around, bool isFree) {
    // FindAuthored, Authored and ReadCell in the methods called below read from this layout as
    // long as the reading lives, so it has to be opened first.
    Builder::Reading reading(object.Layout());
    // IsNew is true for everything while fitting; the second test is what keeps a copy from being
    // dressed again.
    Dressed dressed = DressIt(object, around, IsNew(object) && !_isFitting);
    Cell cell = EmptyCellOf(object, dressed.Size);
    // A ground that is a child of the object becomes its first part, marked to lie below it. One
    // that stands elsewhere cannot be a part, so WithGround puts a cell around both at the end.
    bool isOwnGround = dressed.Ground && dressed.Ground->Parent() == &object;
    if (isOwnGround) cell.Parts.push_back(CellOfOrnament(*dressed.Ground, glm::vec2(Undecided), true));
    AddCaption(cell, dressed);
    AddParts(cell, object, dressed.Inner, isFree);
    if (isFree) SetFreeSize(cell, FreeSizeOf(object));
    return dressed.Ground && !isOwnGround ? WithGround(std::move(cell), *dressed.Ground) : cell;
}

Cell LayoutPlan::EmptyCellOf(Object& object, glm::vec2 size) {
    Thing thing{.Target = &object, .IsNew = IsNew(object)};
    // While fitting, an earlier placement does not count, or a copy would keep the places of its
    // former room. A position in the file counts in both cases.
    thing.HasPlace = &object == _top || FindAuthored("position") || (object.IsPlaced() && !_isFitting);
    const Widget* widget = object.GetComponent<Widget>();
    // Later sources win: first the size from the dressing, then that of a new widget which is
    // already sized, then the one in the file.
    if (widget && widget->IsSized() && thing.IsNew && !_isFitting) size = widget->Size();
    if (widget && FindAuthored("size")) size = Authored("size", size);
    // The scale of x serves both axes. ApplyTo divides by it, so 0 is replaced by 1.
    Cell cell{.Gap = Gap, .Scale = object.LocalScale().x != 0 ? object.LocalScale().x : 1};
    ReadCell(cell, size, dynamic_cast<const Label*>(widget));
    // Added to what ReadCell found: a new object with a place of its own leaves the flow of its
    // neighbours.
    cell.IsOver |= (thing.HasPlace && thing.IsNew) || object.GetComponent<PopupGround>();
    cell.IsOpen = IsList(object) || IsPicture(object);
    if (const auto* view = object.GetComponent<ScrollView>()) {
        thing.IsAtOrigin = !thing.HasPlace;
        // A direction that is neither Vertical nor Horizontal scrolls along both axes.
        cell.Sides[Cell::Across].Scrolls = view->Direction != ScrollDirection::Vertical;
        cell.Sides[Cell::Down].Scrolls = view->Direction != ScrollDirection::Horizontal;
    }
    // Add stores a copy, so the flags of the thing must be complete by now.
    cell.What = Add(thing);
    return cell;
}

// The ground of a list stands around it, and has its edges.
Cell LayoutPlan::WithGround(Cell list, Object& ground) {
    // The outer cell takes over the edges and the place in the flow, and the list inside is left
    // with default sides. Scrolling goes back to the list, since the ground has to stay still. The
    // ground needs no IsGround mark here: the outer cell has no widget, so standing first is
    // enough to get the lower rank.
    Cell whole{.IsOpen = true};
    std::swap(whole.Sides, list.Sides);
    std::swap(whole.IsOver, list.IsOver);
    for (Cell::Axis axis : {Cell::Across, Cell::Down})
        list.Sides[axis].Scrolls = std::exchange(whole.Sides[axis].Scrolls, false);
    whole.Parts.push_back(CellOfOrnament(ground, glm::vec2(Undecided)));
    whole.Parts.push_back(std::move(list));
    return whole;
}

Dressed LayoutPlan::DressIt(Object& object, const Letters& around, bool isNew) {
    Dressed dressed = Dress(object, around, isNew, &object == _top);
    // Must happen before cells are made for these ornaments, because CellOfOrnament asks IsNew.
    // Those that are missing enter as null, which does no harm, as only real objects are looked
    // up.
    if (isNew) _made.insert({dressed.Ground, dressed.Sign, dressed.Caption});
    return dressed;
}

// It fills what it belongs to, or stands in a row with others.
Cell LayoutPlan::CellOfOrnament(Object& object, glm::vec2 size, bool isGround) {
    // Undecided in both directions means filling the owner. With one known length, as for a
    // caption without a sign, the ornament stays in the flow.
    Cell cell{.IsOver = size == glm::vec2(Undecided),
              .What = Add({.Target = &object, .IsNew = IsNew(object)})};
    // This is the thing that Add has just appended; no other may be added in between.
    _things.back().IsGround = isGround;
    cell.Sides[Cell::Across].Size = size.x;
    cell.Sides[Cell::Down].Size = size.y;
    return cell;
}

// The sign stands before the caption, both together in the middle.
void LayoutPlan::AddCaption(Cell& cell, const Dressed& dressed) {
    const Label* label = dressed.Caption ? dressed.Caption->GetComponent<Label>() : nullptr;
    if (!label && !dressed.Sign) return;
    // The font size sets the measures: at 30 the sign is 39 by 39 and the caption 42 high. A sign
    // without a caption is reckoned with 36.
    float letters = label ? float(label->FontSize()) : 36;
    Cell line{.How = Flow::Row, .Aligned = Align::Center, .Gap = 9, .IsOver = true};
    line.Sides[Cell::Across].Before = line.Sides[Cell::Across].After = label ? 12 : 0;
    if (dressed.Sign) line.Parts.push_back(CellOfOrnament(*dressed.Sign, glm::vec2(letters * 1.3f)));
    if (label) {
        // Beside a sign the caption is just wider than its text, so that both can be centred as a
        // pair. Alone, its width stays undecided.
        float width = dressed.Sign ? label->WholeSize().x + 3 : Undecided;
        line.Parts.push_back(CellOfOrnament(*dressed.Caption, {width, letters * 1.4f}));
    }
    cell.Parts.push_back(std::move(line));
}

void LayoutPlan::AddParts(Cell& cell, Object& object, const Letters& letters, bool isFree) {
    // The object's own file arranges its parts; those further up set values, and add what it does not know.
    bool hasElements = false;
    // Runs from the last layout, the object's own, back to the first. With no layout the loop does
    // not run and all parts count as others.
    for (size_t i = object.Layout().size(); i-- > 0;) {
        for (const LayoutNode& node : object.Layout()[i]->Children) AddElement(cell, node, object, letters);
        hasElements |= !object.Layout()[i]->Children.empty();
    }
    // Has to come last: the children that elements named are in _done by now, and what remains is
    // what no file mentions.
    AddOthers(cell, object, letters, hasElements, isFree);
}

// An element stands for a member, for all members of a list, or for something of its own.
void LayoutPlan::AddElement(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters) {
    bool isThere = false;
    std::vector<Object*> children = owner.Children();  // ornaments come meanwhile
    for (Object* child : children) {
        bool isMeant = std::ranges::count(child->Layout(), &node) > 0 && child->Tag() != OrnamentTag;
        // Also set for templates and for children that are already placed. They get no cell here,
        // but the element is known and must not end as a box or an error.
        isThere |= isMeant;
        if (!isMeant || child->IsTemplate() || !_done.insert(child).second) continue;
        AddObject(cell.Parts, *child, letters, false);
    }
    if (isThere) return;
    // In a draft, elements that are no boxes go this way too, since there is no member that they
    // could stand for.
    if (node.IsBox() || _isDraft) return AddBox(cell, node, owner, letters);
    if (Builder::Declares(owner, node.Name)) {  // it is made later, and finds its room free
        LayoutScope scope{&node};
        Builder::Reading reading(scope);
        ReadCell(cell.Parts.emplace_back(), glm::vec2(Undecided));
    } else if (!node.IsInherited) {
        Log::Error(node.Where + ": there is no \"" + node.Name + "\" in " + owner.Path());
    }
}

// Boxes only arrange what the owner holds. Those that can be seen have an object for that.
void LayoutPlan::AddBox(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters) {
    LayoutScope scope{&node};
    Builder::Reading reading(scope);
    bool isText = node.Kind == "Text", isSeen = isText || !node.IsBox();
    for (const char* key : {"style", "sprite", "sign", "text", "key"})
        isSeen |= FindAuthored(key).has_value();
    // An ornament from an earlier run is found again by its node, so that laying out twice does
    // not make a second one.
    Object* ornament = isSeen ? FindOrnament(owner, node.Name, &node) : nullptr;
    bool isNew = isSeen && !ornament;
    if (isNew) {
        ornament = &MakeOrnament(owner, node.Name, &node);
        if (isText) ornament->AddComponent<Label>();
        if (!node.IsBox()) LayoutDraft::Furnish(*ornament);
        // Marked as made before DressIt or CellOf sees it; otherwise it would get neither looks
        // nor a size.
        _made.insert(ornament);
    }
    // Without children the ornament is treated like any other object. With children it is only the
    // ground of the box, and the children get cells next to it.
    if (ornament && node.Children.empty())
        return void(cell.Parts.push_back(CellOf(*ornament, letters, false)));

    // A kind that names no flow, such as that of a member in a draft, falls back to Box.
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
        box.IsOpen = IsPicture(*ornament);
    }
    ReadCell(box, size);
    // The owner stays the same at any depth of boxes, because members are looked up among its
    // children. Only the letters change, to those that suit the ground.
    for (const LayoutNode& child : node.Children) AddElement(box, child, owner, inner);
    cell.Parts.push_back(std::move(box));
}

// What no file mentions. Plain objects have room too, for what the code may put there.
std::vector<Cell> LayoutPlan::CellsOf(const std::vector<Object*>& objects, const Letters& letters,
                                      bool takesAll, bool isFree) {
    std::vector<Cell> cells;
    for (Object* object : objects) {
        // Templates get no cell, but are handed out through Patterns.
        if (object->IsTemplate()) _patterns.push_back(object);
        if (object->IsTemplate() || object->Tag() == OrnamentTag || !_done.insert(object).second) continue;
        if (takesAll || PartKindOf(*object).IsInterface) AddObject(cells, *object, letters, isFree);
    }
    return cells;
}

// Things of the world stay where they are; what they hold of the interface has all the room.
void LayoutPlan::AddObject(std::vector<Cell>& cells, Object& object, const Letters& letters, bool isFree) {
    PartKind kind = PartKindOf(object);
    // Objects that are switched off are passed over only while fitting, and there only if the plan
    // was not told to include them.
    if ((kind.IsWorld && !kind.IsInterface) || (!_isHiddenToo && !object.IsActiveSelf())) return;
    cells.push_back(CellOf(object, letters, isFree && !kind.HasCamera));
    // A list that WithGround has wrapped has an outer cell without an object, so there is no thing
    // to mark.
    if (!kind.HasCamera || cells.back().What < 0) return;
    _things[size_t(cells.back().What)].IsAtOrigin = true;
    cells.back().IsOver = true;
}

// The objects stand in wrapping lines with free sizes. Those without any interface are left out,
// and so are those that this plan has already placed.
Cell LayoutPlan::CellOfMany(const std::vector<Object*>& objects) {
    return {.How = Flow::Wrap, .Gap = Gap, .Parts = CellsOf(objects, {}, false, true)};
}

Cell LayoutPlan::CellOfTop(Object& object, bool isFree) {
    // Both fields are set before CellOf, which relies on them for the whole tree: the top counts
    // as placed, and a draft turns unknown elements into boxes.
    _top = &object;
    _isDraft = object.GetComponent<LayoutDraft>();
    return CellOf(object, {}, isFree);
}

// Whoever wrote the file wants to know what it leaves out.
void LayoutPlan::Warn(const Object& object, const std::vector<Cell>& others) const {
    std::string names;
    for (const Cell& other : others) {
        // Only new objects are named. The caller makes sure that there are elements, so a last
        // layout exists.
        if (other.What >= 0 && _things[size_t(other.What)].IsNew)
            names += " " + _things[size_t(other.What)].Target->Name();
    }
    if (!names.empty()) Log::Warning(object.Layout().back()->Where + " gives no place to" + names);
}

void LayoutPlan::FlowFreely(Cell& cell, Object& object, const std::vector<Cell>& parts, bool isFree) {
    // Padding, width and look are given only where nothing else has set them: the file's padding
    // stays, a known width stays, and only a widget of the bare class is shown as a group.
    cell.How = Flow::Wrap;
    if (!FindAuthored("padding")) {
        for (Cell::Side& side : cell.Sides) side.Before = side.After = Padding;
    }
    if (!isFree) return;
    Cell::Side& across = cell.Sides[Cell::Across];
    if (across.Size == Undecided && !across.TakesRest) across.Size = FreeWidthOf(parts);
    auto* widget = object.GetComponent<Widget>();
    if (widget && typeid(*widget) == typeid(Widget)) widget->ShowGroup();
}

void LayoutPlan::AddOthers(Cell& cell, Object& object, const Letters& letters, bool hasElements,
                           bool isFree) {
    // What came later without a file was put there by the code.
    if (_isFitting && !FindAuthored("flow")) return;
    std::vector<Object*> children = object.Children();
    // What stands in a button fills it.
    bool isInButton = letters.IsCentered && !hasElements && !FindAuthored("flow");
    // Plain children get room only if the file has no elements and nothing of the world is in the
    // object; otherwise just those with interface are taken.
    std::vector<Cell> others =
        CellsOf(children, letters, !hasElements && !PartKindOf(object).IsWorld, !isInButton);
    if (others.empty()) return;
    if (hasElements) Warn(object, others);
    Cell* place = &cell;
    // In a plain box the leftovers get a wrapping layer of their own over the rest, so that they
    // do not disturb what the file arranges. In a row or another flow they are appended after the
    // named elements.
    if (hasElements && cell.How == Flow::Box) {
        place = &cell.Parts.emplace_back(Cell{.How = Flow::Wrap, .Gap = Gap, .IsOver = true});
        for (Cell::Side& side : place->Sides) side.Before = side.After = Padding;
    } else if (!hasElements && !isInButton && !FindAuthored("flow")) {
        FlowFreely(cell, object, others, isFree);
    }
    // Moved only now, because Warn and FlowFreely still read them above.
    for (Cell& other : others) place->Parts.push_back(std::move(other));
}

// --- places and sizes

void LayoutPlan::Apply(const Cell& cell, glm::vec2 corner, glm::vec2 origin) {
    glm::vec2 at = corner + cell.Corner();
    if (cell.What >= 0) {
        // From here on the parts are measured in the object's own units, from the corner of its
        // area, so the corner starts again at zero. A cell without an object passes its corner and
        // the origin around on to its parts.
        origin = ApplyTo(_things[size_t(cell.What)], at, cell, origin);
        at = {0, 0};
    }
    for (const Cell& part : cell.Parts) Apply(part, at, origin);
}

void LayoutPlan::ApplyTop(const Cell& cell, std::optional<glm::vec2> origin) {
    if (origin) _things[size_t(cell.What)].IsAtOrigin = true;
    // Apply adds the cell's corner again, so the top begins at exactly zero.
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
    // Turned over, because cells count y downwards from the upper edge.
    return {part.x, 1 - part.y};
}

// Returns the object's origin, from the corner of its area and in its own units.
glm::vec2 LayoutPlan::ApplyTo(const Thing& thing, glm::vec2 at, const Cell& cell, glm::vec2 around) {
    Object& object = *thing.Target;
    // An area of 200 by 100 with its corner at (30, 20), a centred pivot and the origin around at
    // (150, 100) has its own origin at (100, 50). The place is (30 + 100 - 150, 20 + 50 - 100) =
    // (-20, -30), and the local position (-20, 30), as y goes upwards there. With a scale of 2 the
    // size is 100 by 50, and the place is the same.
    glm::vec2 size = cell.Size() / cell.Scale, origin = PivotOf(object) * size;
    if (thing.IsAtOrigin) {
        origin = (around - at) / cell.Scale;
        if (thing.IsNew) object.SetLocalPosition(object.LocalPosition());
    } else if (thing.IsNew && !thing.HasPlace) {
        glm::vec2 place = at + origin * cell.Scale - around;
        object.SetLocalPosition({place.x, -place.y, object.LocalPosition().z});
    }
    // Objects that are not new keep place and size, but their parts still need the origin.
    if (!thing.IsNew) return origin;
    // Seen from the pivot with y upwards, beginning at the lower left: 200 by 100 around its
    // centre gives (-100, -50, 200, 100).
    Rect area{-origin.x, origin.y - size.y, size.x, size.y};
    Widget* widget = object.GetComponent<Widget>();
    if (widget && widget->Size() != size) widget->SetSize(size.x, size.y);
    Panel* panel = object.GetComponent<Panel>();
    if (panel && (panel->IsClipping() || object.GetComponent<ScrollView>()))
        panel->SetClipRegion({area.x + area.width / 2, area.y + area.height / 2}, size);
    if (auto* grid = object.GetComponent<Grid>()) grid->SetRoom(area);
    return origin;
}

// Grounds come first, then the widget of the cell itself, then the other parts, so that a ground
// lies below its owner although it is a part of it. Widgets that are not new are left out and keep
// their ranks.
void LayoutPlan::Collect(const Cell& cell, std::vector<Widget*>& widgets) const {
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

// Only the ranks that these widgets already hold are dealt out anew, so none is taken from others:
// 7, 3, 5 become 3, 5, 7 in the given order.
void SpreadRanks(const std::vector<Widget*>& widgets) {
    std::vector<uint64_t> ranks;
    for (const Widget* widget : widgets) ranks.push_back(widget->Rank());
    std::sort(ranks.begin(), ranks.end());
    for (size_t i = 0; i < widgets.size(); i++) widgets[i]->SetRank(ranks[i]);
}

void LayoutPlan::SetRanks(const Cell& top) {
    std::vector<Widget*> widgets;
    Collect(top, widgets);
    SpreadRanks(widgets);
}

}  // namespace engine
