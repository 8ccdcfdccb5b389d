// A list or grid that scrolls over thousands of items with a few lines of views. What scrolls out of the
// window on one side comes in again on the other, and is told which item it shows now.
//
//   Child<QzDragPanel> NAMED(dragPanel);
//   dragPanel->Init<MailView>(nullptr, [this](int index, MailView& view) { view.Set(_mails[index]); });
//   dragPanel->SetTotalCount(_mails.Count(), true);
//
// The views are copies of dragObjectPref, or of the pattern of their class. Without gaps the list lays itself
// out by their size.
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"
#include "engine/Scene.h"
#include "engine/draw/Color.h"

namespace engine {
class Panel;
class ScrollView;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class QzDragPanel : public Component {
  public:
    // One of the views, and the item that it shows.
    struct QzDragPanelObject {
        Ref<Component> Obj;
        int ObjectIndex = 0;
    };

    // Set before Init. Places and gaps are those of the views; a line of a vertical list is a row.
    Ref<Object> objectsParent;  // without one the views stand in this object
    Ref<Object> dragObjectPref;
    Ref<Widget> _dummyWidget;                      // is put behind the last item
    int countInLine = Authored("countInLine", 1);  // 0: as many as fit, if it lays itself out
    int initX = Authored("initX", 0), initY = Authored("initY", 0);
    int gapX = Authored("gapX", 0), gapY = Authored("gapY", 0);

    // Makes the views. `initObject` is called once for each, `setObject` whenever it is to show another item,
    // and `getExtraLength` tells how much longer than the gap its line must be. Each may be none.
    template <class T>
    void Init(std::function<void(int, T&)> initObject, std::function<void(int, T&)> setObject,
              std::function<int(int, T&)> getExtraLength = nullptr) {
        const Object* pattern = dragObjectPref ? dragObjectPref.Get() : GetTemplate<T>()->GetObject();
        Callbacks callbacks;
        callbacks.Find = [](Object& object) -> Component* { return object.GetComponent<T>(); };
        if (initObject)
            callbacks.Init = [initObject](int index, Component& view) {
                initObject(index, static_cast<T&>(view));
            };
        if (setObject)
            callbacks.Set = [setObject](int index, Component& view) {
                setObject(index, static_cast<T&>(view));
            };
        if (getExtraLength) {
            callbacks.GetExtraLength = [getExtraLength](int index, Component& view) {
                return getExtraLength(index, static_cast<T&>(view));
            };
        }
        Init(*pattern, std::move(callbacks));
    }

    // With refreshPosition the list goes back to its start, otherwise it stays where it is.
    void SetTotalCount(int count, bool refreshPosition, int totalExtraLength = 0);
    void ResetData(bool refreshPosition);                       // shows the same items anew
    void ImmediateRefreshObjects();                             // all views anew at the present position

    void MoveByScroll(float fraction);  // of the whole way
    void MoveToRefresh(glm::vec3 way);
    void MoveToRefresh(int dataIndex);                      // to the line of that item
    float ScrollProgress() const;                           // 0 to 1
    float ScrollBarSize() const { return _scrollBarSize; }  // the visible part of the whole

    int TotalCount() const { return _totalCount; }
    const std::vector<QzDragPanelObject>& AllObjects() const { return _allObjects; }
    template <class T>
    std::vector<T*> GetAll() const {  // the views, shown or not
        std::vector<T*> views;
        for (const QzDragPanelObject& object : _allObjects)
            views.push_back(static_cast<T*>(object.Obj.Get()));
        return views;
    }

    Panel* GetPanel() const;
    engine::ScrollView* ScrollView() const;
    void SetEnableScrollView(bool isEnabled);

    void OnLateStep() override;
    void OnCopy(const Component& original) override;

    // ---- nobody uses these so far ----

    void ForceSetAllExtraLength(const std::vector<int>& sums);  // of each line with all before it
    void SetPanelDepth(int depth);

  private:
    struct Callbacks {
        std::function<Component*(Object&)> Find;
        std::function<void(int, Component&)> Init, Set;
        std::function<int(int, Component&)> GetExtraLength;
    };
    void Init(const Object& pattern, Callbacks callbacks);
    Object* ViewParent() const;
    void LayOutBySize(const Object& first);
    glm::vec2 LineSize() const;  // of views as large as they are
    void PutFirst();
    void FollowWindow();
    void MakeObjects(const Object& pattern, Object* first);
    void ScrollBack();
    void Listen();

    bool IsVertical() const;
    float Length() const;  // of the window, along the way it scrolls
    float Gap() const { return static_cast<float>(IsVertical() ? gapY : gapX); }
    float Offset() const;  // how far it has scrolled
    int LastLine() const { return (_totalCount - 1) / countInLine; }
    int ExtraBefore(int line) const;
    int GetLineCount() const;  // the line at the leading edge of the window
    int FirstIndexOf(size_t poolLine) const { return _allObjects[_lines[poolLine]].ObjectIndex; }

    void RefreshObjects();
    void NumberLines(size_t from, size_t to, int firstIndex);
    void SetObject(QzDragPanelObject& object);
    void SetExtraLength(const QzDragPanelObject& object);
    void Place(const QzDragPanelObject& object) const;
    void MoveTo(float offset);

    Beside<Panel> NAMED(_panel);
    Beside<engine::ScrollView> NAMED(_scrollView);
    Callbacks _callbacks;
    std::vector<QzDragPanelObject> _allObjects;  // line by line, as they were made
    std::vector<size_t> _lines;                  // where each line begins in them, in the order shown
    std::vector<int> _extraLengthSumLines;       // of each line of items with all before it
    int _mostExtraLength = 0;                    // none of them is above it
    int _totalCount = 0;
    float _viewScale = 1;  // below 1 when the list lays itself out in too small a window
    Rect _view;            // of such a list: the area of a view
    glm::vec4 _window{0.0f};  // and for which window it did so: middle and size
    float _totalMoveLength = 0;
    float _scrollBarSize = 1;
    glm::vec3 _initPanelPos{0.0f};
    bool _isListening = false;       // to the scroll view
    bool _isMoveScrollView = false;  // from the start of a drag until nothing moves any more
};

}  // namespace vyr
