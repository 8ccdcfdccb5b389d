// A row of which one entry is in view. It moves on every five seconds; a finger or the arrows move it, too.
// Below it stands a dot for each entry.
//
//   Child<HomeSlide> NAMED(slide);
//   auto* icon = slide->MakeEntry<LobbyHomeEventStageIcon>();   // with a touch box on its own object
//   slide->Show({icon->GetObject()});                           // in this order, from the first one on
#pragma once
#include <functional>
#include <vector>

#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "ui/Rows.h"

namespace engine {
class CenterOnChild;
class Panel;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class HomeSlideView : public Component {
  public:
    Beside<ScrollView> NAMED(scrollView);
    Beside<CenterOnChild> NAMED(center);
};

class HomeSlide : public Component {
  public:
    template <class T>
    T* MakeEntry() {
        T* entry = MakeInstance(GetTemplate<T>(), slideView->GetObject());
        WatchTouches(*entry->GetObject());
        return entry;
    }
    void Show(std::vector<Object*> entries);
    // So many entries of one kind; they are made, or go, as needed.
    template <class T, class Fill>
    void Show(std::vector<Ref<T>>& entries, size_t count, Fill fill) {
        while (entries.size() < count) entries.push_back(MakeEntry<T>());
        for (; entries.size() > count; entries.pop_back()) entries.back()->GetObject()->Destroy();
        std::vector<Object*> objects;
        for (size_t i = 0; i < count; i++) {
            fill(i, *entries[i]);
            objects.push_back(entries[i]->GetObject());
        }
        Show(std::move(objects));
    }
    void MoveTo(int index);
    int Focus() const { return _focus; }

    std::function<bool()> MayAdvance;  // none: always

    void OnWake() override;
    void OnEnable() override { Play(); }

    Child<HomeSlideView> NAMED(slideView);
    Child<Panel> NAMED(marks);  // above the entries

  private:
    int Count() const { return int(_entries.size()); }
    void WatchTouches(Object& entry);
    void Press(TouchBox& box, bool isPressed);
    void Play();
    Routine CoPlay();
    void Center(int index);
    void ShowAll();
    void TakeCentered(Object* entry);
    void ShowFocusedOnly();
    void RefreshMarks();
    void ClickMinusArrow() { MoveTo(_focus - 1); }
    void ClickPlusArrow() { MoveTo(_focus + 1); }

    std::vector<Ref<Object>> _entries;
    Rows<Sprite> _dots;
    int _focus = 0;
    RoutineHandle _coPlay;

    Child<Object> NAMED(dotGrid, Inside(marks));
    Template<Sprite> NAMED(dotPattern, Inside(dotGrid));
    Click NAMED(leftArrow, &HomeSlide::ClickMinusArrow, Inside(marks));
    Click NAMED(rightArrow, &HomeSlide::ClickPlusArrow, Inside(marks));
};

}  // namespace vyr
