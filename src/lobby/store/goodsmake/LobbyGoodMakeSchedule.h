// The recipes that are there now, and behind them the way to the recycling of pieces.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "ui/Rows.h"

namespace engine {
// Forward declarations are enough here, because the fields below name these widgets only as
// template arguments.
class Label;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class Countdown;
class GoodsMakeInfo;

// One recipe row. It starts nothing by itself: a tap on makeButton hands its recipe to the action
// that came with Init.
class LobbyGoodMakeScheduleObj : public Component {
  public:
    using Schedule = std::shared_ptr<GoodsMakeScheduleInstance>;
    using ClickAction = std::function<void(const Schedule&)>;
    // Has to run before the first tap, since calling an empty std::function throws.
    void Init(ClickAction clickAction) { _clickAction = std::move(clickAction); }
    void Set(const Schedule& schedule);

    // How long a recipe is there; those without an end have no such label.
    static void ShowTime(Object& holder, Countdown& time, DateTime end, std::function<void()> ended = {});
    static std::string RemainCountText(const GoodsMakeScheduleInstance& schedule);  // "Left : 2/3"

  private:
    void ShowNeeds(const GoodsMakeInfo& info);
    // The action gets a reference to the row's own field, so whoever keeps the recipe for later
    // must copy the pointer.
    void ClickMakeBtn() { _clickAction(_schedule); }

    // Shared, so the record lives at least as long as the row holds it.
    Schedule _schedule;
    ClickAction _clickAction;
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(remainCountLabel);
    Child<Object> NAMED(remainTimeObj);
    Child<Countdown> NAMED(remainTime, Inside(remainTimeObj));
    Child<Label> NAMED(overallLabel);  // of recipes that are made of players
    Child<Object> NAMED(materialObj);
    Child<ProgressBar> NAMED(materialProgress, Inside(materialObj));
    Child<Label> NAMED(materialLabel, Inside(materialObj));
    Click NAMED(makeButton, &LobbyGoodMakeScheduleObj::ClickMakeBtn);
};

// The row that leads to recycling. It stands for no recipe, so its action takes no argument.
class LobbyGoodMakeScheduleRecycleObj : public Component {
  public:
    void Init(std::function<void()> clickAction) { _clickAction = std::move(clickAction); }

  private:
    void ClickMakeBtn() { _clickAction(); }

    std::function<void()> _clickAction;
    Click NAMED(makeButton, &LobbyGoodMakeScheduleRecycleObj::ClickMakeBtn);
};

class LobbyGoodMakeSchedule : public Component {
  public:
    void Init(LobbyGoodMakeScheduleObj::ClickAction clickSchedule, std::function<void()> clickRecycle);
    void Show();

  private:
    LobbyGoodMakeScheduleObj::ClickAction _clickSchedule;
    // Recipe rows only; the recycle row is held apart in _pieceRecycleObj and doesn't count here.
    Rows<LobbyGoodMakeScheduleObj> _objList;
    Ref<LobbyGoodMakeScheduleRecycleObj> _pieceRecycleObj;

    Child<ScrollView> NAMED(scrollPanel);
    Child<Object> NAMED(objGrid, Inside(scrollPanel));
    Template<LobbyGoodMakeScheduleObj> NAMED(objPattern, Inside(objGrid));
    // Lies in the same grid as objPattern, so both kinds of row belong to one scrolled list.
    Template<LobbyGoodMakeScheduleRecycleObj> NAMED(recyclePattern, Inside(objGrid));
};

}  // namespace vyr
