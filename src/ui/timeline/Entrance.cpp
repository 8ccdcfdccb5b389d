/*
 * Moves and fades the parts of a screen into their places, driven by the time of its timeline. The
 * first Evaluate, or one whose time has gone back, collects the parts; then they are placed by
 * time, and at the end they are let go. Rest puts the parts where they belong, so Stop and
 * OnDisable leave none half shown. Running entrances share one list, through which a later one
 * takes a part from an earlier one. SetTops must come before the time begins; PlayRows does that
 * itself.
 */
#include "ui/timeline/Entrance.h"

#include <algorithm>

#include "engine/Ease.h"
#include "engine/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

COMPONENT(vyr::Entrance)

namespace vyr {
namespace {

constexpr float MoveSeconds = 0.3f, SpreadSeconds = 0.15f;  // of one part, and from the first to the last
constexpr float FadeShare = 0.5f;                           // of these, until it can be seen whole
constexpr float SlideWay = 110, RiseWay = 45, RowWay = 30;
constexpr int MostRows = 24;

struct Entrances : Service {
    std::vector<Ref<Entrance>> Running;
};

// What holds other things and shows nothing itself.
bool IsGroup(const Object& object) {
    // The types are compared exactly: a class derived from Widget may draw something, so it is no
    // group.
    const UiElement* element = ElementOn(object);
    return !element || typeid(*element) == typeid(Panel) || typeid(*element) == typeid(Widget);
}

// What the camera sees, in the units of that object.
Rect ScreenIn(const Object& object) {
    const Panel* top = nullptr;
    const UiElement* element = object.GetComponentInChildren<UiElement>();
    // Goes up to the root and keeps the last panel found, the outermost. Without one the area is
    // empty, and AddBelow adds nothing.
    for (const Object* above = element ? element->GetObject() : nullptr; above; above = above->Parent()) {
        if (const Panel* panel = above->GetComponent<Panel>()) top = panel;
    }
    return top ? AreaIn(*top->GetObject(), &object) : Rect();
}

// From its nearest edge; what stands in the middle or fills most of the screen rises.
glm::vec3 WayOf(Rect part, Rect screen) {
    // On a screen 1000 wide, a part 200 wide that starts at 50 has 0.05 to its left, less than
    // 0.12, and comes from the left. One 700 wide counts as wide and does not slide sideways.
    constexpr float near = 0.12f, wide = 0.6f;
    float left = (part.x - screen.x) / screen.width, right = (screen.Right() - part.Right()) / screen.width,
          top = (screen.Top() - part.Top()) / screen.height;
    bool isWide = part.width > wide * screen.width;
    if (!isWide && std::min(left, right) < near) return {left < right ? -SlideWay : SlideWay, 0, 0};
    if (top < near && part.height < 0.3f * screen.height) return {0, RiseWay, 0};
    return {0, -RiseWay, 0};
}

}  // namespace

void Entrance::PlayRows() {
    _isOnlyRows = IsRealTime = true;
    SetAsset(TimelineAsset::Find(Name));
    SetTops({GetObject()});
    Play();
}

void Entrance::Evaluate() {
    // Time that goes back means a new run. Rest comes before Collect, so that the places read
    // there are the final ones and not those of a half-done move.
    if (!_hasBegun || Time() < _last) {
        Rest();
        Collect();
        _hasBegun = true;
    }
    _last = Time();
    ShowAt(Time());
    if (Time() >= Duration()) _parts.clear();
}

void Entrance::Stop() {
    Timeline::Stop();
    Rest();
}

void Entrance::OnDisable() {
    Timeline::OnDisable();
    Rest();
}

void Entrance::Rest() {
    ShowAt(Duration());
    _parts.clear();
    _hasBegun = false;
}

// ---- which parts there are ----

void Entrance::Collect() {
    std::vector<Ref<Entrance>>& running = Engine::Get<Entrances>().Running;
    // This one leaves the list too and returns only after its parts are added, so Add does not
    // take them from itself.
    std::erase_if(running, [this](const Ref<Entrance>& one) {
        return !one || one.Get() == this || one->_parts.empty();
    });
    for (Object* top : _tops) {
        if (!top || !top->IsActive()) continue;
        if (_isOnlyRows)
            AddRows(*top);
        else
            AddBelow(*top, 0);
    }
    running.emplace_back(this);
}

// Groups as large as the screen are layers of it: their parts come in one by one.
void Entrance::AddBelow(Object& group, int depth) {
    constexpr int deepest = 4;
    constexpr float layer = 0.5f;
    Rect screen = ScreenIn(group);
    if (screen.IsEmpty()) return;
    for (Object* child : std::vector<Object*>(group.Children())) {
        if (!child->IsActive() || child->IsTemplate()) continue;
        Rect area = AreaIn(*child, &group);
        bool isLayer = area.width * area.height > layer * screen.width * screen.height || !ElementOn(*child);
        bool isList = child->GetComponent<ScrollView>();
        if (isLayer && !isList && depth < deepest && IsGroup(*child)) {
            AddBelow(*child, depth + 1);
            continue;
        }
        // A ground that nearly fills the screen stays still, yet the rows of lists in it still
        // come in.
        bool isGround = area.width > 0.95f * screen.width && area.height > 0.8f * screen.height;
        if (!area.IsEmpty() && !isGround) {
            // Top left comes first: a part at 0.5 across and 0.2 down gets the order 0.35 and
            // starts after about 0.05 seconds.
            float across = (area.x + area.width / 2 - screen.x) / screen.width,
                  down = (screen.Top() - area.Top()) / screen.height;
            // Where a list stands is how far it has been scrolled.
            glm::vec3 way = isList ? glm::vec3(0) : WayOf(area, screen);
            Add(*child, way, std::clamp((across + down) / 2, 0.0f, 1.0f));
        }
        AddRows(*child);
    }
}

void Entrance::AddRows(Object& whole) {
    for (ScrollView* list : whole.GetComponentsInChildren<ScrollView>()) {
        Object* holder = list->GetObject();
        Rect window = list->GetPanel()->Area();
        auto seen = [&](const Object& row) {
            return row.IsActive() && !Intersect(AreaIn(row, list->GetObject()), window).IsEmpty();
        };
        auto rowsOf = [&](const Object& object) {
            std::vector<Object*> rows = object.Children();
            std::erase_if(rows, [&](Object* row) { return !seen(*row); });
            return rows;
        };
        // A single child that has children of its own is passed through, down to the level where
        // the rows are.
        std::vector<Object*> rows = rowsOf(*holder);
        while (rows.size() == 1 && !rows[0]->Children().empty()) rows = rowsOf(*rows[0]);
        if (rows.size() > MostRows) rows.resize(MostRows);
        // Dividing by at least 8 keeps a short list from spreading over the whole time: 4 rows get
        // 0.125 to 0.5.
        for (size_t i = 0; i < rows.size(); i++)
            Add(*rows[i], {0, -RowWay, 0}, float(i + 1) / float(std::max<size_t>(rows.size(), 8)));
    }
}

void Entrance::Add(Object& target, glm::vec3 way, float order) {
    // Another entrance puts the target where it belongs before its place is read below. Collect
    // has just dropped those that are gone, so no entry is empty here.
    for (const Ref<Entrance>& other : Engine::Get<Entrances>().Running) other->LetGo(target);
    Part part{&target, target.GetComponent<UiElement>(), way, order};
    part.Place = part.ShownPlace = target.LocalPosition();
    if (part.Element) part.Alpha = part.ShownAlpha = part.Element->Alpha();
    _parts.push_back(part);
}

void Entrance::LetGo(const Object& target) {
    auto part = std::ranges::find_if(_parts, [&](const Part& one) { return one.Target == &target; });
    if (part == _parts.end()) return;
    Show(*part, 1);
    _parts.erase(part);
}

// ---- their places ----

void Entrance::ShowAt(float time) {
    for (Part& part : _parts) {
        // A part of order 0.5 waits 0.075 seconds; at 0.225 it is half done.
        float done = std::clamp((time - part.Order * SpreadSeconds) / MoveSeconds, 0.0f, 1.0f);
        Show(part, time >= Duration() ? 1 : done);
    }
}

void Entrance::Show(Part& part, float done) {
    if (!part.Target) return;
    Object& target = *part.Target;
    // Somebody else has moved or faded it since.
    if (target.LocalPosition() != part.ShownPlace) part.Place = target.LocalPosition();
    if (part.Element && part.Element->Alpha() != part.ShownAlpha) part.Alpha = part.Element->Alpha();

    // At 1 the place is taken as it is, without rounding; before that, easeOutBack goes a little
    // past it and comes back.
    part.ShownPlace =
        done == 1 ? part.Place : part.Place + part.Way * (1 - Ease(EaseType::easeOutBack, done));
    // Whole at half of the move: done 0.25 gives half of Alpha.
    part.ShownAlpha = part.Alpha * std::min(done / FadeShare, 1.0f);
    target.SetLocalPosition(part.ShownPlace);
    if (part.Element) part.Element->SetAlpha(part.ShownAlpha);
}

}  // namespace vyr
