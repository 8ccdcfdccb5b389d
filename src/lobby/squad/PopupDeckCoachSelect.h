// Chooses the coach of a squad among those that the player has.
//
//   PopupManager::Show<PopupDeckCoachSelect>({.deck = deck, .refresh = Bound(this, &Page::RefreshCoach)});
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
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
    Rows<PopupDeckCoachSelectObj> _objs;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
    Template<PopupDeckCoachSelectObj> NAMED(objPattern, Inside(grid));
    Child<Label> NAMED(buffLabel);  // what the chosen one does for the squad
    Click NAMED(changeButton, &PopupDeckCoachSelect::ClickChangeBtn);
    Click NAMED(closeButton, &PopupDeckCoachSelect::Close);
};

class PopupDeckCoachSelectObj : public Component {
  public:
    using CoachAction = std::function<void(uint64_t coachId)>;

    void Set(std::shared_ptr<const CoachInstance> coach, CoachAction clickAction,
             CoachAction clickDetailAction);
    uint64_t CoachId() const;
    void SetSelect(bool isSelected);

    void OnWake() override;

  private:
    void ClickDetailBtn() { _clickDetailAction(CoachId()); }

    std::shared_ptr<const CoachInstance> _coach;
    CoachAction _clickAction, _clickDetailAction;
    Ref<CommonCoachIcon> _icon;

    Beside<TouchBox> NAMED(_touches);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(buffLabel);
    Click NAMED(detailButton, &PopupDeckCoachSelectObj::ClickDetailBtn);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Sprite> NAMED(checkSprite, StartsOff);
};

}  // namespace vyr
