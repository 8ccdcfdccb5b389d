// What drops more often in a mode of the game, and until when.
#pragma once
#include <memory>

#include "data/records/ScheduleInstances.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class PopupDropEventObj;

class PopupDropEvent : public PopupBase {
  public:
    using Values = uint32_t;  // the id of the schedule
    void SetDetail(const Values& scheduleId);
    void ShowDetail() override;

  private:
    Routine CoRemainTimeCheck();

    std::shared_ptr<DropEventScheduleInstance> _schedule;  // none: it was taken back meanwhile
    Rows<PopupDropEventObj> _objList;

    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(remainTimeLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupDropEventObj> NAMED(_objPref, Inside(objGrid));
    Click NAMED(closeButton, &PopupDropEvent::Close);
};

class PopupDropEventObj : public Component {
  public:
    void Set(const DropEventScheduleInstance::DropBonus& bonus);

  private:
    Ref<CommonItemIcon> _itemIcon;
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(bonusPercentLabel);
};

}  // namespace vyr
