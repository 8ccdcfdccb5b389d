// Makes goods out of others: recipes that are there for some time each, and the recycling of pieces.
//
//   lobby->AddLobbyScene(SceneType::LobbyGoodMake, SceneLobbyGoodsMakeArg{.InitScheduleId = schedule->Id});
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "data/tables/UiTimelineInfo.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Timeline;
}

namespace vyr {

class LobbyGoodMakeDetail;
class LobbyGoodMakeRecycle;
class LobbyGoodMakeSchedule;

// Owns the state that says which view is on, and decides what back and refresh do in it. The views
// don't know each other: they report through callbacks, and this class makes the change.
class LobbyGoodMakeManager : public LobbyScene {
  public:
    CLASS_ENUM(SceneState, int32_t, None, Schedule, Detail, Recycle)  // which of its views shows

    SceneType Type() const override { return SceneType::LobbyGoodMake; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }  // it would lie over the buttons
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "CRAFT"; }
    HelpType GetHelpType() const override { return HelpType::GoodMake; }
    void InitDetail() override;
    void BackDetail() override;
    // Shows the current view again with new data. Passing false keeps the state and skips the
    // entry animation.
    void CurrentRefresh() override { UpdateSceneState(_currentSceneState, false); }

  private:
    void UpdateSceneState(SceneState state, bool isEntered);
    void PlayEntry(Ref<Timeline>& entry, UiTimelineInfo::CustomType type, Component& view);
    // Serves both the way back and the end of a recipe's time. The list is filtered anew, so an
    // ended recipe drops out.
    void ScheduleRefresh() { UpdateSceneState(SceneState::Schedule, true); }
    void OpenSchedule(const std::shared_ptr<GoodsMakeScheduleInstance>& chosen, bool isEntered);
    // A tap counts as an entry, unlike a recipe opened by the scene argument, so the animation
    // plays.
    void ClickSchedule(const std::shared_ptr<GoodsMakeScheduleInstance>& chosen) {
        OpenSchedule(chosen, true);
    }
    void ClickRecycle() { UpdateSceneState(SceneState::Recycle, true); }

    SceneState _currentSceneState{};
    // One for each view that has an entry animation, empty until that view is first entered.
    Ref<Timeline> _detailEntry, _recycleEntry;

    Child<LobbyGoodMakeSchedule> NAMED(schedule, Inside(rootObj));
    Child<LobbyGoodMakeDetail> NAMED(detail, Inside(rootObj));
    Child<LobbyGoodMakeRecycle> NAMED(recycle, Inside(rootObj));
};

}  // namespace vyr
