/*
 * Gives the stage screen the data of one day dungeon. The dungeon's class comes from the scene
 * argument and is looked up anew by each method, so nothing is kept here that could grow stale.
 * RefreshDetail shows the tries left; it also runs as the refresh action of the popup that sells
 * more.
 */
#include "lobby/stage/LobbyGameDayDungeonManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/PopupBuyTryCountConfirm.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGameDayDungeonManager)

namespace vyr {

int32_t LobbyGameDayDungeonManager::DungeonId() {
    const auto* arg = GetSceneArg<SceneLobbyGameDayDungeon>();
    // Without an argument it is 0, and methods that need the table entry then return early if
    // there is none.
    return arg ? arg->DayDungeonClassId : 0;
}

std::string LobbyGameDayDungeonManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::DayDungeon);
}

StageEntrance LobbyGameDayDungeonManager::Entrance(const StageInfo* stage) const {
    return {.Stage = stage, .DayDungeonId = DungeonId()};
}

std::vector<StageSetScreen::Acts> LobbyGameDayDungeonManager::Difficulties() const {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(DungeonId());
    if (!dungeon) return {};
    // One difficulty with a single act that holds all stages of the dungeon.
    return {{dungeon->StageIds.Items()}};
}

std::string LobbyGameDayDungeonManager::SetName() const {
    return LanguageManager::GetTypeText(LanguageType::DayDungeonName, DungeonId());
}

DateTime LobbyGameDayDungeonManager::EndDate() const { return TimeTexts::GetNextDay(InfoManager::Now()); }
LanguageKey LobbyGameDayDungeonManager::InfoText() const { return LanguageKey::DayDungeonTryCountInfoText; }

int32_t LobbyGameDayDungeonManager::TakeOpened() {
    return TakeArg(&SceneLobbyGameDayDungeon::OpenStageClassId);
}

void LobbyGameDayDungeonManager::RefreshDetail() {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(DungeonId());
    if (!dungeon) return;
    // The tries belong to the dungeon and not to a stage, so an entrance without a stage is enough
    // to count them. With 2 of 3 left the text ends in "2/3".
    tryCountLabel->SetText(FormatText("{0} {1}/{2}",
                                      LanguageManager::GetText(LanguageKey::DayDungeonLeftTryCount),
                                      Entrance(nullptr).LeftTryCount(), dungeon->MaxTryCount));
}

void LobbyGameDayDungeonManager::ShowBuyTryCount() {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(DungeonId());
    const auto& record = MyPlayer()->PlayerDayDungeon;
    if (!dungeon) return;
    // No record means that nothing was bought yet. With a limit of 2 the second purchase is still
    // offered, and after it only the toast comes.
    if (record && record->GetDungeonExtraBuyCount(DungeonId()) >= dungeon->MaxExtraTryCount)
        return FrontUiManager::ShowToast(LanguageKey::DayDungeonExtraBuyCntSoldOut);
    // The popup has to be shown first, since the next call fetches it to attach the refresh.
    PopupManager::ShowAddPopup<PopupBuyTryCountConfirm>(DungeonId());
    PopupManager::GetPopup<PopupBuyTryCountConfirm>()->SetRefreshAction(
        Bound(this, &LobbyGameDayDungeonManager::RefreshDetail));
}

void LobbyGameDayDungeonManager::BackDetail() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    // Laid over another scene, this one is just taken away and the scene below stays as it was.
    // Otherwise the world map is opened at this dungeon.
    if (lobby->AddSceneDict.Contains(Type())) return lobby->RemoveLobbyScene(Type());
    SceneLobbyGameWorldArg world;
    world.EntranceData = SceneLobbyGameWorldArg::DayDungeon{DungeonId()};
    lobby->ChangeLobbyScene(SceneType::LobbyGameWorld, world);
}

}  // namespace vyr
