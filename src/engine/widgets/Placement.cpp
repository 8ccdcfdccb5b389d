#include "engine/widgets/Placement.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include <glm/common.hpp>

#include "engine/draw/Screen.h"
#include "engine/input/TouchBox.h"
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

// All sizes are those of a screen with 720 lines, before the scale that makes everything fit.
constexpr glm::vec2 LabelSize{150, 26}, ButtonSize{120, 36}, SpriteSize{56, 56}, NodeSize{80, 26},
    CellSize{150, 90};
constexpr float Gap = 6, Strip = 16, ScreenHeight = 720;
constexpr float Scales[] = {1.5f, 1.25f, 1, 0.85f, 0.7f, 0.6f, 0.5f};  // smaller ones can hardly be read
constexpr float SmallestScale = 0.1f;
constexpr float Ratios[] = {2, 1, 4};

// What a part of the tree is for the placement.
struct Found {
    Object* Target = nullptr;
    Widget* Shown = nullptr;  // the widget on the object
    Panel* Window = nullptr;
    Grid* Cells = nullptr;
    bool HasTouchBox = false, IsList = false, IsPopup = false;
    bool IsScrolled = false;   // stays at the origin: its window alone has a place
    bool IsInterface = false;  // it, or something below it, is
    bool IsWorld = false;      // a model or camera, on it or below
    bool HasCamera = false;    // on it or below: moving it would move all that is seen
    bool WasPlaced = false;
    uint64_t LowestRank = 0;  // of the widgets on it and below; 0: there are none
    std::vector<Found> Parts;

    bool IsGroup() const { return !Parts.empty(); }
};

Found Look(Object& object) {
    Found found{.Target = &object, .WasPlaced = object.IsPlaced()};
    for (Component* component : object.Components()) {
        if (auto* widget = dynamic_cast<Widget*>(component)) found.Shown = widget;
        if (auto* panel = dynamic_cast<Panel*>(component)) found.Window = panel;
        if (auto* grid = dynamic_cast<Grid*>(component)) found.Cells = grid;
        found.HasTouchBox |= dynamic_cast<TouchBox*>(component) != nullptr;
        found.IsScrolled |= dynamic_cast<ScrollView*>(component) != nullptr;
        found.IsList |= found.IsScrolled || dynamic_cast<Table*>(component);
        found.IsPopup |= dynamic_cast<PopupGround*>(component) != nullptr;
        found.HasCamera |= dynamic_cast<Camera*>(component) != nullptr;
        found.IsWorld |= found.HasCamera || (dynamic_cast<Visible*>(component) && !found.Window);
    }
    found.IsList |= found.Cells != nullptr;
    if (found.Shown) found.LowestRank = found.Shown->Rank();
    found.IsInterface = found.Shown || found.Window || found.HasTouchBox || found.IsList;
    for (Object* child : object.Children()) {
        found.Parts.push_back(Look(*child));
        found.IsInterface |= found.Parts.back().IsInterface;
        found.IsWorld |= found.Parts.back().IsWorld;
        found.HasCamera |= found.Parts.back().HasCamera;
        uint64_t rank = found.Parts.back().LowestRank;
        if (rank != 0 && (found.LowestRank == 0 || rank < found.LowestRank)) found.LowestRank = rank;
    }
    return found;
}

// A thing with a size and a place in its group, in lines of the screen.
struct Box {
    const Found* What = nullptr;
    glm::vec2 Size{0.0f};
    glm::vec2 Corner{0.0f};  // the upper left one, from that of the group, downwards
    glm::vec2 Cell{0.0f};    // of a list
    std::vector<Box> Parts;
};

// "tabs0", "tabs1": members of one list.
bool AreOfOneList(const Object& a, const Object& b) {
    auto stem = [](std::string_view name) { return name.substr(0, name.find_last_not_of("0123456789") + 1); };
    return stem(a.Name()) == stem(b.Name()) && stem(a.Name()) != a.Name();
}

class Layouter {
  public:
    // Units of the interface for a line of the screen, and the width : height that groups strive for.
    Layouter(float unit, float ratio) : _unit(unit), _ratio(ratio) {}

    Box MeasureAll(const Found& found, float width) const {
        Box box{&found};
        AddParts(box, found);
        box.Size = Wrap(box.Parts, width);
        return box;
    }

    Box MeasureGroup(const Found& found) const { return Measure(found, CellSize); }
    float Unit() const { return _unit; }

    static bool TakesRoom(const Found& part, const Found& group) {
        if (part.WasPlaced || part.Target->IsTemplate() || part.IsPopup) return false;
        return part.IsInterface || !group.IsWorld;
    }

    // Children of the group's object are placed around its origin, which lies at this point of the box.
    void PlaceParts(const Box& group, glm::vec2 origin, int level) const {
        for (const Box& part : group.Parts) Place(part, part.Corner - origin, level);
    }
    glm::vec2 OriginOf(const Box& box) const {
        if (box.What->Shown) {
            glm::vec2 pivot = PartOf(box.What->Shown->GetPivot());
            return {box.Size.x * pivot.x, box.Size.y * (1 - pivot.y)};
        }
        return box.What->IsList ? box.Cell * 0.5f : box.Size * 0.5f;
    }
    void Dress(const Box& box, glm::vec2 origin, int level) const;

  private:
    void AddParts(Box& group, const Found& found) const {
        glm::vec2 cell = CellSize;
        for (const Found& part : found.Parts) {
            if (part.Target->IsTemplate()) cell = Measure(part, CellSize).Size;
        }
        for (const Found& part : found.Parts) {
            if (!TakesRoom(part, found)) continue;
            if (part.HasCamera) {
                AddParts(group, part);  // stays where it is, and its parts stand among the others
            } else {
                group.Parts.push_back(Measure(part, cell));
            }
        }
    }

    Box Measure(const Found& found, glm::vec2 cell) const {
        Box box{&found};
        AddParts(box, found);
        if (!box.Parts.empty()) {
            box.Size = WrapToRatio(box.Parts) + glm::vec2(2 * Gap, 2 * Gap + Strip);
            for (Box& part : box.Parts) part.Corner += glm::vec2(Gap, Gap + Strip);
        } else if (found.IsList || (found.Window && !found.Shown)) {
            box.Cell = cell;
            box.Size = cell * 2.0f + Gap;
        } else {
            box.Size = NaturalSize(found);
        }
        if (found.Shown && found.Shown->IsSized()) box.Size = found.Shown->Size() / _unit;
        return box;
    }

    static glm::vec2 NaturalSize(const Found& found) {
        if (!found.Shown) return found.HasTouchBox ? ButtonSize : NodeSize;
        if (dynamic_cast<Sprite*>(found.Shown) || dynamic_cast<Picture*>(found.Shown))
            return found.HasTouchBox ? ButtonSize : SpriteSize;
        return dynamic_cast<Label*>(found.Shown) ? LabelSize : FieldSize;
    }

    // Line by line; returns the size of the whole.
    static glm::vec2 Wrap(std::vector<Box>& parts, float width) {
        glm::vec2 pen{0.0f}, size{0.0f};
        for (size_t i = 0; i < parts.size(); i++) {
            if (i > 0 && BeginsLine(parts, i, pen.x, width)) pen = {0, size.y + Gap};
            parts[i].Corner = pen;
            size = glm::max(size, pen + parts[i].Size);
            pen.x += parts[i].Size.x + Gap;
        }
        return size;
    }

    static bool BeginsLine(const std::vector<Box>& parts, size_t i, float used, float width) {
        auto object = [&](size_t at) -> const Object& { return *parts[at].What->Target; };
        if (used + parts[i].Size.x > width || parts[i].Parts.empty() != parts[i - 1].Parts.empty())
            return true;
        if (AreOfOneList(object(i - 1), object(i))) return false;
        float list = parts[i].Size.x;
        for (size_t next = i + 1; next < parts.size() && AreOfOneList(object(i), object(next)); next++)
            list += Gap + parts[next].Size.x;
        return used + list > width && list <= width;
    }

    glm::vec2 WrapToRatio(std::vector<Box>& parts) const {
        float widest = 0, all = 0;
        for (const Box& part : parts) widest = std::max(widest, part.Size.x), all += part.Size.x + Gap;
        float best = all, least = std::numeric_limits<float>::max();
        for (float width = widest; width < all * 1.2f; width *= 1.2f) {
            glm::vec2 size = Wrap(parts, width);
            float error = std::abs(std::log(size.x / size.y / _ratio));
            if (error < least) least = error, best = width;
        }
        return Wrap(parts, best);
    }

    void Place(const Box& box, glm::vec2 corner, int level) const {
        glm::vec2 origin = box.What->IsScrolled ? -corner : OriginOf(box), place = (corner + origin) * _unit;
        box.What->Target->SetLocalPosition({place.x, -place.y, 0});
        Dress(box, origin, level);
        PlaceParts(box, origin, level + 1);
    }

    static constexpr glm::vec2 FieldSize{150, 30};
    float _unit, _ratio;
};

// Its size, and a frame with its name when it has no picture of its own.
void Layouter::Dress(const Box& box, glm::vec2 origin, int level) const {
    const Found& found = *box.What;
    glm::vec2 size = box.Size * _unit;
    if (found.Cells) {
        found.Cells->GuessCells((box.Cell + Gap) * _unit);
        glm::vec2 start = (box.Cell * 0.5f - origin) * _unit;
        if (found.IsScrolled) found.Cells->Start = {start.x, -start.y};
    }
    if (found.Window && !found.Shown) {
        glm::vec2 middle = (box.Size * 0.5f - origin) * _unit;
        if (found.Window->IsClipping() || found.IsList)
            found.Window->SetClipRegion({middle.x, -middle.y}, size);
        return;
    }
    if (found.IsList) return;
    Widget* widget = found.Shown;
    if (!widget) {
        widget = found.Target->AddComponent<Widget>();
        // Below all that stands in it, but over the frames around it.
        if (found.LowestRank != 0)
            widget->SetRank(found.LowestRank - Widget::RankStep + uint64_t(std::min(level + 1, 63)));
        bool isButton = found.HasTouchBox && box.Parts.empty();
        widget->SetFrame(isButton            ? Widget::FrameKind::Button
                         : box.Parts.empty() ? Widget::FrameKind::Node
                                             : Widget::FrameKind::Group,
                         Strip * _unit);
    }
    if (!widget->IsSized()) widget->SetSize(size.x, size.y);
    auto* label = dynamic_cast<Label*>(widget);
    if (label && !label->HasFontSize()) label->SetFontSize(std::max(1, int((box.Size.y - 8) * _unit)));
}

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

// The parts of a group that is as large as it needs, around the origin of its object.
void PlaceAround(const Found& found, Rect screen, float unit) {
    Box box = Layouter(unit, 2).MeasureGroup(found);
    if (found.IsGroup() && box.Parts.empty()) return;  // all have their place
    float fit = std::min(
        {1.0f, screen.width * 0.9f / (box.Size.x * unit), screen.height * 0.9f / (box.Size.y * unit)});
    Layouter layouter(unit * fit, 2);
    box = layouter.MeasureGroup(found);
    glm::vec2 origin = layouter.OriginOf(box);
    layouter.Dress(box, origin, 0);
    layouter.PlaceParts(box, origin, 1);
}

// The parts of a whole screen, from its upper left corner. Returns the units that a line of it has now.
float PlaceOverScreen(const Found& found, Rect screen) {
    auto fill = [&](float scale, float ratio) {
        Layouter layouter(screen.height / ScreenHeight * scale, ratio);
        glm::vec2 room = glm::vec2(screen.width, screen.height) / layouter.Unit() - 2 * Gap;
        Box box = layouter.MeasureAll(found, room.x);
        bool fits = (box.Size.x <= room.x && box.Size.y <= room.y) || scale < SmallestScale;
        if (fits) {
            layouter.PlaceParts(box, glm::vec2(-screen.x, screen.Top()) / layouter.Unit() - Gap, 1);
        }
        return fits;
    };
    for (size_t i = 0;; i++) {
        float scale = i < std::size(Scales)
                          ? Scales[i]
                          : Scales[std::size(Scales) - 1] * std::pow(0.85f, float(i - std::size(Scales) + 1));
        for (float ratio : Ratios) {
            if (fill(scale, ratio)) return screen.height / ScreenHeight * scale;
        }
    }
}

// Groups that keep their place, patterns and popups are laid out by themselves.
void PlaceOthers(const Found& found, Rect screen, float unit) {
    for (const Found& part : found.Parts) {
        if (!part.IsInterface) continue;
        bool lacksWidget = part.HasTouchBox && !part.Shown && !part.Window;
        if (part.Target->IsTemplate() || part.IsPopup || (part.WasPlaced && (part.IsGroup() || lacksWidget)))
            PlaceAround(part, screen, unit);
        PlaceOthers(part, screen, unit);
    }
}

// The group that has a scene or group to itself, or none.
const Found* OnlyPart(const Found& found) {
    const Found* only = nullptr;
    for (const Found& part : found.Parts) {
        if (!Layouter::TakesRoom(part, found)) continue;
        if (only || !part.IsGroup() || part.Shown) return nullptr;
        only = &part;
    }
    return only;
}

}  // namespace

void Placement::OnBuilt(Object& top) {
    Found all = Look(top);
    if (!all.IsInterface) return;
    Rect screen = ScreenAround(top);
    if (top.Parent() || top.IsTemplate()) {
        float unit = screen.height / ScreenHeight;
        PlaceAround(all, screen, unit);
        return PlaceOthers(all, screen, unit);
    }
    // One thing that fills the scene needs no group of its own.
    const Found* found = &all;
    while (const Found* only = OnlyPart(*found)) found = only;
    PlaceOthers(all, screen, PlaceOverScreen(*found, screen));
}

}  // namespace engine
