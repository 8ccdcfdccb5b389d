/*
 * Switches between three views: the list of recipes, one recipe and the recycling. Changes of view
 * go through UpdateSceneState, which records the state, turns the views on and off and shows the
 * active one. Taps in the list and the end of a recipe's time come back here as callbacks bound in
 * InitDetail. A scene argument can open a recipe directly.
 */
#include "lobby/store/goodsmake/LobbyGoodMakeManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/world/Timeline.h"
#include "lobby/store/goodsmake/LobbyGoodMakeDetail.h"
#include "lobby/store/goodsmake/LobbyGoodMakeSchedule.h"
#include "lobby/store/goodsmake/recycle/LobbyGoodMakeRecycle.h"
#include "ui/front/FrontUiManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyGoodMakeManager)

namespace vyr {

ShowLobbyContainerType LobbyGoodMakeManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyGoodMakeManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::Make); }

void LobbyGoodMakeManager::InitDetail() {
    schedule->Init(Bound(this, &LobbyGoodMakeManager::ClickSchedule),
                   Bound(this, &LobbyGoodMakeManager::ClickRecycle));
    detail->Init(Bound(this, &LobbyGoodMakeManager::ScheduleRefresh));
    recycle->Init();
    // The list is shown before the argument is looked at, so it remains if the wanted recipe isn't
    // found or is already over.
    UpdateSceneState(SceneState::Schedule, true);
    auto* arg = GetSceneArg<SceneLobbyGoodsMakeArg>();
    if (!arg) return;
    uint32_t wanted = arg->InitScheduleId;
    for (const auto& one : MyPlayer()->GoodMakeScheduleList) {
        if (one->Id == wanted) return OpenSchedule(one, false);  // the whole screen comes in now
    }
}

void LobbyGoodMakeManager::BackDetail() {
    // From the list, back leaves the scene. From a recipe or the recycling it leads to the list,
    // and with None it does nothing.
    if (_currentSceneState == SceneState::Schedule) return LobbyScene::BackDetail();
    if (_currentSceneState != SceneState::None) ScheduleRefresh();
}

void LobbyGoodMakeManager::UpdateSceneState(SceneState state, bool isEntered) {
    _currentSceneState = state;
    schedule->SetActive(state == SceneState::Schedule);
    detail->SetActive(state == SceneState::Detail);
    recycle->SetActive(state == SceneState::Recycle);
    // A view is shown after it was made active. The detail must have its schedule by now, which
    // OpenSchedule sees to.
    if (state == SceneState::Schedule) schedule->Show();
    if (state == SceneState::Detail) detail->Show();
    if (state == SceneState::Recycle) recycle->Show(isEntered);
    // A mere refresh ends here, so the entry animation doesn't play again over a view that was
    // already open.
    if (!isEntered) return;
    if (state == SceneState::Detail)
        PlayEntry(_detailEntry, UiTimelineInfo::CustomType::GoodMakeDetail, *detail);
    if (state == SceneState::Recycle)
        PlayEntry(_recycleEntry, UiTimelineInfo::CustomType::GoodMakeRecycle, *recycle);
}

void LobbyGoodMakeManager::PlayEntry(Ref<Timeline>& entry, UiTimelineInfo::CustomType type, Component& view) {
    // The timeline is made at the first entry and kept through the reference in the caller's
    // member. If none could be made, the view appears without it.
    if (!entry) entry = UiTimelineDirector::MakeCustomDirector(type, view.GetObject());
    if (entry) entry->Play();
}

void LobbyGoodMakeManager::OpenSchedule(const std::shared_ptr<GoodsMakeScheduleInstance>& chosen,
                                        bool isEntered) {
    // The list is filtered when it is shown, so a recipe may have ended since. Stopping before Set
    // leaves the detail and the current view as they were.
    if (InfoManager::Now() > chosen->EndDate)
        return FrontUiManager::ShowToast(LanguageKey::GoodMakeScheduleEnd);
    detail->Set(chosen);
    UpdateSceneState(SceneState::Detail, isEntered);
}

}  // namespace vyr
