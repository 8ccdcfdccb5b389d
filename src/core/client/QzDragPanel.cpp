/*
 * Shows a long list through a small ring of views that are renumbered as it scrolls. Init makes
 * the views, then SetTotalCount works out the length of the way and fills them. During a drag and
 * its after-run OnLateStep calls RefreshObjects, which turns _lines round and gives the lines that
 * left on one side new items on the other. NumberLines fills and places them, and the running sums
 * in _extraLengthSumLines push later lines further on. How far the list has scrolled is read from
 * the object's distance to _initPanelPos.
 */
#include "core/client/QzDragPanel.h"

#include <algorithm>
#include <cmath>

#include "core/client/SceneObjectExtension.h"
#include "core/common/Errors.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

COMPONENT(vyr::QzDragPanel)

namespace vyr {

namespace {

constexpr int Spacing = 12;     // between views of a list that lays itself out
constexpr int LinesBefore = 3;  // kept ready on the side where the list came from
constexpr float LinesAhead = 2.5f;
constexpr int FewestLines = 4;  // beyond those that fill the window
constexpr int TooManyLines = 999;

}  // namespace

// --- set-up

bool QzDragPanel::IsVertical() const { return _scrollView->Direction == ScrollDirection::Vertical; }

float QzDragPanel::Length() const { return IsVertical() ? _panel->ClipSize().y : _panel->ClipSize().x; }

void QzDragPanel::Init(const Object& pattern, Callbacks callbacks) {
    if (_scrollView->Direction == ScrollDirection::Both)
        throw ArgumentError("QzDragPanel: a list scrolls one way only");
    // Must come before the position is stored as the new _initPanelPos below, or offsets would be
    // counted from a scrolled place.
    if (_isListening) ScrollBack();
    bool isFree = gapX == 0 && gapY == 0;
    Object* first = isFree ? MakeInstance(pattern, ViewParent()) : nullptr;
    if (first) LayOutBySize(*first);
    // Later code divides by both numbers. The gap is still zero here if the measured view had an
    // empty area, and the view made for measuring is then destroyed again.
    if (Gap() == 0 || countInLine <= 0) {
        if (first) first->Destroy();
        throw ArgumentError(Path() + ": " + (countInLine <= 0 ? "countInLine" : "gap") +
                            " must not be zero");
    }

    _callbacks = std::move(callbacks);
    _initPanelPos = GetObject()->LocalPosition();
    Listen();
    MakeObjects(pattern, first);
}

Object* QzDragPanel::ViewParent() const { return objectsParent ? objectsParent.Get() : GetObject(); }

// From the leading edge of the window, and in the middle of it the other way.
void QzDragPanel::LayOutBySize(const Object& first) {
    const Widget* widget = first.GetComponent<Widget>();
    Rect view = widget ? widget->Area() : AreaBelow(first);
    if (view.IsEmpty()) return;
    glm::vec2 window = _panel->ClipSize(), room(view.width + Spacing, view.height + Spacing);
    // A line of n views has only n - 1 spacings, hence the one added to the window: a width of 500
    // with views of 100 gives 512 / 112, so 4 in a line.
    float across = IsVertical() ? (window.x + Spacing) / room.x : (window.y + Spacing) / room.y;
    if (countInLine == 0) countInLine = std::max(1, static_cast<int>(across));
    _view = view;
    PutFirst();
}

glm::vec2 QzDragPanel::LineSize() const {
    glm::vec2 room(_view.width + Spacing, _view.height + Spacing);
    return room * glm::vec2(IsVertical() ? countInLine : 1, IsVertical() ? 1 : countInLine) -
           static_cast<float>(Spacing);
}

// A whole line must fit into the window.
void QzDragPanel::PutFirst() {
    glm::vec2 window = _panel->ClipSize(), line = LineSize();
    // Views are shrunk but never enlarged. A line of 436 in a window of 400 gives 0.917, and a
    // room of 112 then becomes a gap of 103, rounded up so that neighbours do not overlap.
    _viewScale = std::min({1.0f, window.x / line.x, window.y / line.y});
    gapX = static_cast<int>(std::ceil((_view.width + Spacing) * _viewScale));
    gapY = static_cast<int>(std::ceil((_view.height + Spacing) * _viewScale));
    glm::vec2 left = (window - line * _viewScale) * 0.5f;
    (IsVertical() ? left.y : left.x) = 0;
    glm::vec2 corner = _panel->ClipMiddle() + glm::vec2(-0.5f, 0.5f) * window;
    corner = ViewParent()->ToLocal(GetObject()->ToWorld({corner, 0}));
    // Views are placed by their origin, so the offset of their area from it is taken off, at the
    // scale in which they are shown.
    initX = static_cast<int>(corner.x + left.x - _view.x * _viewScale);
    initY = static_cast<int>(corner.y - left.y - _view.Top() * _viewScale);
    _window = {_panel->ClipMiddle(), window};
}

// Its room may grow when something beside it goes: then it begins at the new edge.
void QzDragPanel::FollowWindow() {
    if (_view.IsEmpty() || _window == glm::vec4(_panel->ClipMiddle(), _panel->ClipSize())) return;
    // Needs the old _window, which PutFirst overwrites below. The way is the content less the
    // window, so a window that grows by 50 leaves 50 less to scroll.
    _totalMoveLength += (IsVertical() ? _window.w : _window.z) - Length();
    _scrollBarSize = std::clamp(Length() / (Length() + _totalMoveLength), 0.0f, 1.0f);
    float scale = _viewScale;
    PutFirst();
    for (const QzDragPanelObject& object : _allObjects) Place(object);
    if (scale == _viewScale) return;
    for (const QzDragPanelObject& object : _allObjects)
        object.Obj->GetObject()->SetLocalScale(glm::vec3(_viewScale));
    if (_totalCount > 0) SetTotalCount(_totalCount, true);  // each line has another length
}

// A list that is made anew begins where it stood before anybody scrolled it.
void QzDragPanel::ScrollBack() {
    _scrollView->Stop();
    _scrollView->MoveBy(glm::vec3(_panel->ClipOffset(), 0) * GetObject()->LocalScale());
}

void QzDragPanel::Listen() {
    _scrollView->FindSeenPart = [this] {
        // Behind the last line the way goes on by one more, which holds nothing.
        float view = Length();
        float whole = std::max(view, std::abs(_totalMoveLength + view - Gap()) - Spacing);
        return engine::ScrollView::SeenPart{std::abs(Offset()) / whole, view / whole};
    };
    // A second Init replaces FindSeenPart above but must not add these listeners again, or each
    // move would refresh the list twice.
    if (std::exchange(_isListening, true)) return;
    _scrollView->DragStarted.Add([this] { _isMoveScrollView = true; });
    _scrollView->Moved.Add([this] { RefreshObjects(); });
    _scrollView->StoppedMoving.Add([this] {
        _isMoveScrollView = false;
        RefreshObjects();
    });
}

void QzDragPanel::MakeObjects(const Object& pattern, Object* first) {
    float gap = std::abs(Gap());
    // With a gap of 100 and a window of 850 this is 1100 / 100 + 4 = 15 lines.
    int lines = static_cast<int>((LinesAhead * gap + Length()) / gap) + FewestLines;
    if (lines >= TooManyLines) throw ArgumentError("QzDragPanel: gap is too small");

    for (const QzDragPanelObject& object : _allObjects) {
        if (object.Obj) object.Obj->GetObject()->Destroy();
    }
    _allObjects.clear();
    _lines.clear();
    for (int index = 0; index < lines * countInLine; index++) {
        // Scrolling reorders only these starting points. The views keep their places in
        // _allObjects, so the columns of a line stay next to each other there.
        if (index % countInLine == 0) _lines.push_back(_allObjects.size());
        Object* view = first ? std::exchange(first, nullptr) : MakeInstance(pattern, ViewParent());
        view->SetLocalScale(glm::vec3(_viewScale));
        Component* found = _callbacks.Find(*view);
        if (!found) throw DataError("QzDragPanel: the views of " + Path() + " lack their component");
        _allObjects.push_back({found, index});
        if (_callbacks.Init) _callbacks.Init(index, *found);
        Place(_allObjects.back());
    }
}

void QzDragPanel::OnCopy(const Component& original) {
    const QzDragPanel& from = static_cast<const QzDragPanel&>(original);
    countInLine = from.countInLine;
    initX = from.initX;
    initY = from.initY;
    gapX = from.gapX;
    gapY = from.gapY;
}

// --- what the views show, and where

int QzDragPanel::ExtraBefore(int line) const {
    size_t before = static_cast<size_t>(line) - 1;
    return line > 0 && before < _extraLengthSumLines.size() ? _extraLengthSumLines[before] : 0;
}

void QzDragPanel::Place(const QzDragPanelObject& object) const {
    int line = object.ObjectIndex / countInLine, column = object.ObjectIndex % countInLine;
    int along = static_cast<int>(Gap()) * line + ExtraBefore(line);
    glm::vec3 place = IsVertical() ? glm::vec3(initX + gapX * column, initY - along, 0)
                                   : glm::vec3(initX + along, initY - gapY * column, 0);
    object.Obj->GetObject()->SetLocalPosition(place);
}

void QzDragPanel::SetObject(QzDragPanelObject& object) {
    Object& view = *object.Obj->GetObject();
    // The end marker does not stay with a view that shows another item now.
    if (_dummyWidget && _dummyWidget->GetObject()->Parent() == &view) _dummyWidget->GetObject()->Off();
    if (object.ObjectIndex >= _totalCount) return view.Off();
    view.On();
    if (_callbacks.Set) _callbacks.Set(object.ObjectIndex, *object.Obj);
    if (_dummyWidget && object.ObjectIndex == _totalCount - 1) {
        Object& marker = *_dummyWidget->GetObject();
        marker.On();
        marker.SetParentAtOrigin(&view);
        marker.SetLocalPosition({static_cast<float>(gapX) - 10.5f, static_cast<float>(gapY) * -0.5f, 0});
    }
    SetExtraLength(object);
}

// The longest view of a line decides.
void QzDragPanel::SetExtraLength(const QzDragPanelObject& object) {
    int line = object.ObjectIndex / countInLine;
    int extra = _callbacks.GetExtraLength ? _callbacks.GetExtraLength(object.ObjectIndex, *object.Obj) : 0;
    int& sum = _extraLengthSumLines.at(static_cast<size_t>(line));
    // With 50 before this line and views that ask for 10 and 30, the sum becomes 60 and then 80.
    // It can only grow until ResetData clears it.
    sum = std::max(sum, ExtraBefore(line) + extra);
    _mostExtraLength = std::max(_mostExtraLength, sum);
}

void QzDragPanel::NumberLines(size_t from, size_t to, int firstIndex) {
    // Goes upwards through the items, because Place adds the sum of the line before, which
    // SetObject may have written just now. The range counts lines in the order shown and leaves
    // out its end.
    for (size_t line = from; line < to; line++) {
        for (int column = 0; column < countInLine; column++) {
            QzDragPanelObject& object = _allObjects[_lines[line] + static_cast<size_t>(column)];
            object.ObjectIndex = firstIndex++;
            SetObject(object);
            Place(object);
        }
    }
}

void QzDragPanel::ResetData(bool refreshPosition) {
    // At least one entry even for an empty list, which SetTotalCount relies on when it looks for
    // the largest. 8 items with 4 in a line get 3 entries, of which 2 are used.
    size_t lines = static_cast<size_t>(_totalCount / countInLine) + 1;
    if (refreshPosition) {
        _scrollView->Stop();
        GetObject()->SetLocalPosition(_initPanelPos);
        _panel->SetClipOffset({0, 0});
        _extraLengthSumLines.assign(lines, 0);
        return NumberLines(0, _lines.size(), 0);
    }
    // What stands before the views keeps its length.
    size_t kept = _lines.empty() ? 0 : std::min(lines, static_cast<size_t>(FirstIndexOf(0) / countInLine));
    // Cutting first and then growing sets the lines from the first view onwards to 0, so that
    // SetObject can also record a smaller length than before.
    _extraLengthSumLines.resize(kept);
    _extraLengthSumLines.resize(lines, 0);
    for (size_t line : _lines) {
        for (int column = 0; column < countInLine; column++)
            SetObject(_allObjects[line + static_cast<size_t>(column)]);
    }
}

void QzDragPanel::SetTotalCount(int count, bool refreshPosition, int totalExtraLength) {
    _totalCount = std::max(count, 0);
    ResetData(refreshPosition);
    if (totalExtraLength == 0) {
        // The largest and not the last, because lines that have not been shown yet still hold 0.
        totalExtraLength = *std::max_element(_extraLengthSumLines.begin(), _extraLengthSumLines.end());
    }
    float view = Length();
    // Counts one line more than there are. 10 items with 4 in a line, a gap of 100 and a window of
    // 250 give 4 * 100 - 250 = 150, and a bar of 250 / 400 = 0.625.
    _totalMoveLength = Gap() * static_cast<float>((count - 1) / countInLine + 2) - view +
                       static_cast<float>(totalExtraLength);
    _scrollBarSize = std::clamp(view / (view + _totalMoveLength), 0.0f, 1.0f);

    // Of a list that is now shorter than it was scrolled, nothing would be seen.
    if (Gap() > 0 && Offset() > std::max(_totalMoveLength, 0.0f)) {
        _scrollView->Stop();
        MoveByScroll(_totalMoveLength > 0 ? 1 : 0);
    }
}

void QzDragPanel::ForceSetAllExtraLength(const std::vector<int>& sums) {
    // The table has the size that the last ResetData gave it: surplus sums are ignored, and lines
    // without one get 0.
    for (size_t line = 0; line < _extraLengthSumLines.size(); line++) {
        _extraLengthSumLines[line] = line < sums.size() ? sums[line] : 0;
        _mostExtraLength = std::max(_mostExtraLength, _extraLengthSumLines[line]);
    }
}

// --- scrolling

float QzDragPanel::Offset() const {
    glm::vec3 way = GetObject()->LocalPosition() - _initPanelPos;
    return IsVertical() ? way.y : -way.x;
}

float QzDragPanel::ScrollProgress() const {
    return _totalMoveLength <= 0 ? 0 : std::clamp(Offset() / _totalMoveLength, 0.0f, 1.0f);
}

int QzDragPanel::GetLineCount() const {
    float gap = Gap(), offset = Offset();
    bool isForward = gap > 0;
    if (isForward ? offset <= gap : offset >= gap) return 0;
    // Extra lengths only bring the line nearer: the search begins where it would be with the most of them.
    float most = isForward ? static_cast<float>(_mostExtraLength) : 0;
    // Gives the first line that begins at or beyond the edge, so one cut by the edge is the line
    // before. With a gap of 100, an offset of 350 and sums of 20, 40 and 60 the search starts at
    // 2, which begins at 240, and ends at 3, which begins at 360.
    int line = std::max(1, static_cast<int>((offset - most) / gap));
    auto isReached = [&] {
        float end = gap * static_cast<float>(line) + static_cast<float>(ExtraBefore(line));
        return isForward ? end >= offset : end <= offset;
    };
    while (!isReached()) line++;
    return _totalCount > 0 ? std::min(line, _totalCount) : line;
}

void QzDragPanel::RefreshObjects() {
    if (_totalCount == 0 || _lines.empty()) return;
    int count = static_cast<int>(_lines.size());
    int first = FirstIndexOf(0), last = FirstIndexOf(_lines.size() - 1);
    // The upper limit keeps the last view line from running past the last item: with 30 lines of
    // items and 15 of views the first is at most 15.
    int line = std::clamp(GetLineCount() - LinesBefore, 0, std::max(0, LastLine() - count + 1));
    int target = line * countInLine;
    if (target == first) return;

    if (target + count * countInLine < first || last < target) {  // too far for any line to stay
        NumberLines(0, _lines.size(), target);
    } else if (target < first) {
        int moved = (first - target) / countInLine;
        std::rotate(_lines.begin(), _lines.end() - moved, _lines.end());
        NumberLines(0, static_cast<size_t>(moved), target);
    } else {
        int moved = (target - first) / countInLine;
        std::rotate(_lines.begin(), _lines.begin() + moved, _lines.end());
        NumberLines(_lines.size() - static_cast<size_t>(moved), _lines.size(), last + countInLine);
    }
}

void QzDragPanel::ImmediateRefreshObjects() {
    if (_totalCount == 0) return;
    // Sets every view again even if its item stays the same, unlike RefreshObjects. Starting two
    // lines early covers the line that the edge cuts.
    NumberLines(0, _lines.size(), std::max(0, GetLineCount() - 2) * countInLine);
}

void QzDragPanel::OnLateStep() {
    FollowWindow();
    if (_isMoveScrollView) RefreshObjects();
}

void QzDragPanel::MoveTo(float offset) {
    // The reverse of Offset: forward is up for a vertical list and to the left for a horizontal
    // one.
    _scrollView->MoveTo(_initPanelPos + (IsVertical() ? glm::vec3(0, offset, 0) : glm::vec3(-offset, 0, 0)));
}

void QzDragPanel::MoveByScroll(float fraction) {
    MoveTo(_totalMoveLength * fraction);
    RefreshObjects();
}

void QzDragPanel::MoveToRefresh(glm::vec3 way) {
    _scrollView->MoveBy(way);
    RefreshObjects();
}

// The last line stands at the end of the window, as after a finger's way.
void QzDragPanel::MoveToRefresh(int dataIndex) {
    _scrollView->Stop();
    float end = std::max(_totalMoveLength - Gap(), 0.0f);
    MoveTo(std::min(Gap() * static_cast<float>(dataIndex / countInLine), end));
    ImmediateRefreshObjects();
}

Panel* QzDragPanel::GetPanel() const { return _panel; }
engine::ScrollView* QzDragPanel::ScrollView() const { return _scrollView; }
void QzDragPanel::SetPanelDepth(int depth) { _panel->SetDepth(depth); }
void QzDragPanel::SetEnableScrollView(bool isEnabled) { _scrollView->SetEnabled(isEnabled); }

}  // namespace vyr
