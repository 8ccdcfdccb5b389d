/*
 * Compares what was drawn, part by part, and asks the input what a touch would hit, then writes
 * one sentence for each fault. The text checks take the drawn parts in their order, where a later
 * part lies over an earlier one, and measure how much of the letters' area is lost. The button
 * checks start from the running touch boxes and use the drawn parts just to tell whether a button
 * has a picture. They scroll lists for a moment and put them back.
 */
#include "engine/widgets/Faults.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Screen.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Camera.h"

namespace engine {

// Digits go wherever they stand: "list/item12/text" and "list/item3/text" both become
// "list/item/text", but names that differ in nothing but a number become alike too.
std::string PathOfAll(std::string path) {
    std::erase_if(path, [](char letter) { return letter >= '0' && letter <= '9'; });
    return path;
}

namespace {

// Sides below 0 count as 0; otherwise two negative ones would multiply to a positive area.
float SizeOf(Rect area) { return std::max(0.0f, area.width) * std::max(0.0f, area.height); }

// Where areas overlap, the shared part counts once for each of them.
float SizeOf(const std::vector<Rect>& areas) {
    float sum = 0;
    for (Rect area : areas) sum += SizeOf(area);
    return sum;
}

std::string Quoted(const DrawnPart& part) { return part.Subject + " \"" + part.Text + "\""; }

// --- texts

// Without the edges over which a finger brings the rest into view.
Rect WindowOf(const DrawnPart& part) {
    constexpr float Far = 1e6f;
    const Object* object = Scenes::FindObject(part.Subject);
    const ScrollView* view = object ? ScrollView::Around(*object) : nullptr;
    Rect window = part.Clip;
    // Each test names the one direction that keeps the clip on this axis, so a view that is
    // neither vertical nor horizontal opens both. Without a view the clip stays as it is.
    if (view && view->Direction != ScrollDirection::Vertical) window.x = -Far, window.width = 2 * Far;
    if (view && view->Direction != ScrollDirection::Horizontal) window.y = -Far, window.height = 2 * Far;
    return window;
}

// Labels whose height follows the text are cut only where their code says after how many lines.
bool IsShortened(const DrawnPart& part) {
    const Object* object = Scenes::FindObject(part.Subject);
    const Label* label = object ? object->GetComponent<Label>() : nullptr;
    // Label::Layout() sets no height for such labels, which leaves the limit on lines to cut them.
    return label && label->Overflow() == TextOverflow::ResizeHeight;
}

bool BreaksWord(const DrawnPart& part) {
    const Object* object = Scenes::FindObject(part.Subject);
    const Label* label = object ? object->GetComponent<Label>() : nullptr;
    return label && label->BreaksWord();
}

void CheckRoom(const DrawnPart& text, std::vector<std::string>& faults) {
    constexpr float Lost = 0.1f;  // so much of the letters may be missing: outlines, and what swings
    if (text.IsTextCut && !IsShortened(text)) faults.push_back(Quoted(text) + " is cut");
    if (BreaksWord(text)) faults.push_back(Quoted(text) + " breaks within a word");
    std::vector<Rect> seen = text.Letters;
    const Rect window = WindowOf(text);
    for (Rect& letter : seen) letter = Intersect(letter, window);
    // The areas of the letters are added up, not counted one by one: of 1000 units at least 900
    // must lie in the window, so a single short letter may be missing from a long text.
    if (SizeOf(seen) < SizeOf(text.Letters) * (1 - Lost))
        faults.push_back(Quoted(text) + " runs out of the picture");
}

// Whether the lower text can be seen through what was drawn since.
bool IsHidden(std::span<const DrawnPart> between, Rect place) {
    constexpr float Dims = 0.5f;
    for (const DrawnPart& part : between) {
        for (const DrawnPart::Ground& ground : part.Grounds) {
            // The middle of the place stands for all of it.
            if (ground.Opacity >= Dims &&
                ground.Area.Contains(place.x + place.width / 2, place.y + place.height / 2))
                return true;
        }
    }
    return false;
}

// Popups, hints and what covers the whole screen open over others, and buttons may float over a choice.
bool MayHide(const DrawnPart& part) {
    for (std::string_view look :
         {"kit/popup", "kit/tooltip", "kit/toast", "kit/button", "kit/pager", "kit/dim"}) {
        // Just the beginning has to fit, so "kit/button:on" passes as "kit/button".
        if (part.Text.starts_with(look)) return true;
    }
    return false;
}

// Goes upwards from the text and stops at the first part that settles the matter, so a text gets
// one fault of this kind at most. Each part is judged alone: two that hide a fifth of the letters
// each are both passed over.
void CheckCover(const DrawnPart& text, std::span<const DrawnPart> above, std::vector<std::string>& faults) {
    constexpr float Solid = 0.85f, Lost = 0.25f;
    const float screen = float(Screen::Width()) * float(Screen::Height());
    for (const DrawnPart& part : above) {
        float hidden = 0;
        for (const DrawnPart::Ground& ground : part.Grounds) {
            Rect covered = Intersect(ground.Area, part.Clip);
            // What lies under something nearly as large as the screen is not judged, however thin
            // that ground is. This has to come before the test of opacity.
            if (SizeOf(covered) > screen * 0.9f) return;
            // This goes by the whole area of the text and ignores opacity, so even a faint popup
            // over more than a quarter of it ends the search.
            if (MayHide(part) && SizeOf(Intersect(covered, text.Area)) > SizeOf(text.Area) * Lost) return;
            if (ground.Opacity < Solid) continue;
            for (Rect letter : text.Letters)
                hidden += SizeOf(Intersect(Intersect(letter, text.Clip), covered));
        }
        if (hidden <= SizeOf(text.Letters) * Lost) continue;
        if (!MayHide(part)) faults.push_back(Quoted(part) + " hides " + Quoted(text));
        return;
    }
}

void CheckLetters(std::span<const DrawnPart> drawn, std::vector<std::string>& faults) {
    constexpr float Readable = 0.1f;
    // Indexes rather than the parts, since the pairs below need what was drawn between two texts.
    std::vector<size_t> texts;
    for (size_t i = 0; i < drawn.size(); i++) {
        if (drawn[i].Letters.empty() || drawn[i].Text.empty()) continue;  // figures bear numbers
        CheckRoom(drawn[i], faults);
        CheckCover(drawn[i], drawn.subspan(i + 1), faults);
        texts.push_back(i);
    }
    for (size_t a = 0; a < texts.size(); a++) {
        const DrawnPart& lower = drawn[texts[a]];
        for (size_t b = a + 1; b < texts.size(); b++) {
            const DrawnPart& upper = drawn[texts[b]];
            // Spares most pairs the comparison of each letter with each other one.
            if (Intersect(lower.Area, upper.Area).IsEmpty()) continue;
            float covered = 0;
            for (Rect under : lower.Letters) {
                for (Rect over : upper.Letters) {
                    Rect both = Intersect(Intersect(under, over), lower.Clip);
                    // The span starts behind the lower text and includes the upper one, whose own
                    // ground may hide what is below: for parts 3 and 5 it holds 4 and 5.
                    if (SizeOf(both) == 0 || IsHidden(drawn.subspan(texts[a] + 1, texts[b] - texts[a]), both))
                        continue;
                    covered += SizeOf(both);
                }
            }
            if (covered > SizeOf(lower.Letters) * Readable)
                faults.push_back(Quoted(upper) + " lies over " + Quoted(lower));
        }
    }
}

// --- buttons

glm::vec2 MiddleOf(const TouchBox& box, const Camera& camera) {
    return glm::vec2(camera.ToScreen(box.GetObject()->ToWorld({box.Middle(), 0})));
}

// What a finger reaches in the middle of a button.
const TouchBox* Reached(const TouchBox& box) {
    // Null means that no camera draws the layer or that the touch hits nothing; CheckButtons()
    // reports both alike.
    const Camera* camera = Camera::Drawing(box.GetObject()->Layer());
    return camera ? Input::BoxAt(MiddleOf(box, *camera)) : nullptr;
}

// Its list stands where its middle can be seen, while this lives.
class InView {
  public:
    explicit InView(const TouchBox& box) : _list(ScrollView::Around(*box.GetObject())) {
        // The place has to be noted before ScrollTo() changes it.
        if (_list) _start = _list->GetObject()->LocalPosition();
        ScrollTo(box);
    }
    ~InView() {
        // The next button, and whoever called, find the list where it was.
        if (_list) _list->MoveTo(_start);
    }
    // A copy would put the list back a second time, and the first time too early.
    InView(const InView&) = delete;

  private:
    Ref<ScrollView> _list;
    glm::vec3 _start{0.0f};
};

bool CoversScreen(const TouchBox& box) {
    const Camera* camera = Camera::Drawing(box.GetObject()->Layer());
    if (!camera) return false;
    Rect area = box.Area();
    auto corner = [&](float x, float y) { return camera->ToScreen(box.GetObject()->ToWorld({x, y, 0})); };
    // Two opposite corners are enough for an area that is not turned. Each may miss the rim by one
    // pixel.
    glm::vec3 low = corner(area.x, area.y), high = corner(area.Right(), area.Top());
    return low.x <= 1 && low.y <= 1 && high.x >= float(Screen::Width()) - 1 &&
           high.y >= float(Screen::Height()) - 1;
}

// Where something can be touched: what cameras of a higher depth see lies over all else.
bool IsBelow(const TouchBox& box, const TouchBox& other) {
    const Camera *own = Camera::Drawing(box.GetObject()->Layer()),
                 *others = Camera::Drawing(other.GetObject()->Layer());
    // With the same camera, or where one of them has none, the boxes settle it between themselves.
    if (own == others || !own || !others) return box.IsBelow(other);
    std::vector<Camera*> cameras = Camera::Running();
    return std::ranges::find(cameras, own) < std::ranges::find(cameras, others);
}

// Areas without a picture stand behind others.
bool IsSeen(const std::string& path, const std::set<std::string>& drawn) {
    auto first = drawn.lower_bound(path);
    // Drawn objects further down count for the button as well. The slash keeps "row/item10" from
    // passing as a child of "row/item1".
    return first != drawn.end() && (*first == path || first->starts_with(path + "/"));
}

// In a high row half a card tells that more of them follow. Tabs are to be seen at once.
bool IsCutAtTheRim(const TouchBox& box) {
    constexpr float LowestCards = 120;
    const ScrollView* view = ScrollView::Around(*box.GetObject());
    if (!view || view->Direction != ScrollDirection::Horizontal) return false;
    const Panel& panel = *view->GetPanel();
    if (panel.Area().height >= LowestCards || std::abs(panel.ClipOffset().x) >= 1) return false;
    Rect area = AreaIn(*box.GetObject(), view->GetObject());
    // With the right rim at 400, a tab from 350 to 450 is cut. One from 400 to 500 is wholly
    // outside and one from 300 to 401 counts as fitting.
    return area.x < panel.Area().Right() - 1 && area.Right() > panel.Area().Right() + 1;
}

void CheckButtons(std::span<const DrawnPart> parts, std::vector<std::string>& faults) {
    std::set<std::string> drawn;
    for (const DrawnPart& part : parts) drawn.insert(part.Subject);
    const TouchBox* cover = nullptr;  // the uppermost
    std::vector<Ref<TouchBox>> buttons;
    for (TouchBox* box : TouchBox::Running()) {
        // Such a box is a cover even if it listens to clicks, and is never tested as a button.
        if (CoversScreen(*box)) {
            if (!cover || IsBelow(*cover, *box)) cover = box;
        } else if (!box->Clicked.IsEmpty()) {
            buttons.push_back(box);
        }
    }
    std::set<std::string> seen;  // one row of a list speaks for all
    for (const Ref<TouchBox>& button : buttons) {
        // Scrolling for earlier buttons may have changed the objects, so the Ref is tested again
        // before use.
        if (!button || (cover && IsBelow(*button, *cover))) continue;
        std::string path = button->GetObject()->Path();
        // Stands before the lines that skip rows alike, so each tab is looked at, and before
        // InView scrolls the row.
        if (IsCutAtTheRim(*button)) faults.push_back(path + " is cut at the rim of its row");
        bool isInList = ScrollView::Around(*button->GetObject());
        // In a list the first of the rows that share a PathOfAll() is tested, whether drawn or
        // not, since it may wait outside the window. Elsewhere a button without a picture is left
        // out.
        if (isInList ? !seen.insert(PathOfAll(path)).second : !IsSeen(path, drawn)) continue;
        // Lives to the end of this round, so Reached() asks while the list is scrolled, and each
        // way out of the round puts it back.
        InView inView(*button);
        const TouchBox* reached = Reached(*button);
        if (reached == button.Get()) continue;
        faults.push_back(path + " can't be touched in its middle: " +
                         (reached ? reached->GetObject()->Path() + " lies over it"
                                  : "it is hidden or outside of the screen"));
    }
}

}  // namespace

std::vector<std::string> FindFaults() {
    std::vector<std::string> faults;
    // Taken before CheckButtons() moves any list, so both checks judge the same picture.
    std::vector<DrawnPart> drawn = Engine::Get<Display>().ListDrawn();
    CheckLetters(drawn, faults);
    CheckButtons(drawn, faults);
    return faults;
}

}  // namespace engine
