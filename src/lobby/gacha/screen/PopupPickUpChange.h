// All that a draw favours in turn. For rubies the player has any of them now.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/tables/GachaInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class Price;
class RowList;
struct GachaScheduleInstance;
struct ResponseGachaChangePickUp;

class PopupPickUpChangeObj : public Component {
  public:
    // Has to run once before the first Set, which only fills or hides the icons made here.
    void Init(std::function<void(int)> clickAction);
    void Set(int index, int32_t price, const GachaInfo::PickUpGroup& group);
    void SetCurrent(bool isCurrent);  // it is in favour now
    void SetNext(bool isNext);        // its turn comes next

  private:
    void ClickChangeBtn() { _clickAction(_index); }

    // Renewed by each Set, so a click reports the group that the row shows now.
    int _index = 0;
    std::function<void(int)> _clickAction;
    std::vector<Ref<CommonItemIcon>> _itemIconList;

    Child<Label> NAMED(nameLabel);
    Children<Object> NAMED(iconObjs, 5);
    Child<Object> NAMED(currentObj);
    Child<Object> NAMED(changeObj);
    Child<Price> NAMED(price, Inside(changeObj));
    Click NAMED(changeButton, &PopupPickUpChangeObj::ClickChangeBtn, Inside(changeObj));
    Child<Object> NAMED(nextObj);
};

class PopupPickUpChange : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<GachaScheduleInstance> schedule;
        // May be empty. It is called on the result of the request, just before the popup closes.
        std::function<void()> changed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    void Refresh();
    bool CanChange(int index) const;  // otherwise the player is told why
    void ClickPickUpChangeBtn(int index);
    void RequestGachaChangePickUp(int index);
    void ResultGachaChangePickUp();
    Routine CoTimeCheck();

    Values _values;
    // Found by the schedule's ClassId in SetDetail. The row callbacks read it, so it has to be
    // there before the list gets its count.
    const GachaInfo* _gachaInfo = nullptr;
    // Taken at each Refresh. The row marks, CanChange and the request all use this one value, so
    // they agree with what the player sees; negative when no group is current.
    int _currentIndex = -1;
    // Started by each ShowDetail; the routine closes the popup once the next turn has come.
    RoutineHandle _timeCheck;

    Child<Label> NAMED(titleLabel);
    Child<RowList> NAMED(groupList);
    Click NAMED(closeButton, &PopupPickUpChange::Close);
};

}  // namespace vyr
