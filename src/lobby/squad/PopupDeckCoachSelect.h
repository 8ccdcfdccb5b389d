// Chooses the coach of a squad among those that the player has.
//
//   PopupManager::Show<PopupDeckCoachSelect>({.deck = deck, .refresh = Bound(this, &Page::RefreshCoach)});
#pragma once
#include <memory>
#include <vector>

#include "lobby/squad/PopupDeckCoachSelectObj.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonCoachIcon;
class PopupDeckCoachSelectObj;

class PopupDeckCoachSelect : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<DeckInstance> deck;
        bool isDetailLocked = false;          // no way to the coaches' own screens
        std::function<void()> refresh;        // at each closing
        std::function<void()> backRefreshed;  // after a coach's own screen
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    void Refresh();
    void RefreshSelectObj();
    void SelectCoach(uint64_t coachId);
    void SelectCoachDetail(uint64_t coachId);
    void BackRefresh();
    void ClickChangeBtn();
    void ChangeCoach();

    Values _values;
    uint64_t _selectCoachId = 0;
    std::vector<uint64_t> _coachIds;  // one for each of the cards
    Rows<PopupDeckCoachSelectObj> _objs;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
    Template<PopupDeckCoachSelectObj> NAMED(objPattern, Inside(grid));
    Child<Label> NAMED(buffLabel);  // what the chosen one does for the squad
    Click NAMED(changeButton, &PopupDeckCoachSelect::ClickChangeBtn);
    Click NAMED(closeButton, &PopupDeckCoachSelect::Close);
};

}  // namespace vyr
