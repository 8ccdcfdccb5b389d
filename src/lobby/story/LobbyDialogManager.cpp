/*
 * Lists the episodes of a season, then the scenes of a chosen episode, and plays a scene again on
 * a tap. InitDetail fills the season tabs and goes through ShowStoryReplayList to ShowSeason,
 * whose cards lead on to ShowDialogList. Both lists leave out what the player's cleared stages
 * haven't opened yet, by the same test. _selectSeasonId holds the last season that had something
 * to show, and _currentShowType decides whether going back returns to the episodes or leaves to
 * the base class.
 */
#include "lobby/story/LobbyDialogManager.h"

#include <algorithm>
#include <vector>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/game/LobbyGameMirel.h"
#include "lobby/story/LobbyDialogCard.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyDialogManager)

namespace vyr {

namespace {

using LanguageType = LanguageManager::LanguageType;

// A ClearStageId of 0 means that the scene has no condition.
bool IsOpenDialog(const StoryReplayInfo::DialogData& data) {
    return data.ClearStageId == 0 ||
           StageClearInstance::IsClearedStage(MyPlayer()->StageClearList, data.ClearStageId);
}

std::vector<const StoryReplayInfo*> OpenEpisodes(int32_t seasonId) {
    std::vector<const StoryReplayInfo*> episodes;
    for (const auto& [classId, info] : InfoManager::StoryReplayInfos()) {
        // One open scene is enough to list an episode; ShowDialogList leaves out those still
        // closed.
        if (info->GetSeasonId() == seasonId && std::ranges::any_of(info->DialogDatas, IsOpenDialog))
            episodes.push_back(info);
    }
    return episodes;
}

bool IsSeasonOpen(int32_t seasonId) {
    // The id of the season's first stage: season 2 gives 2 * 100000 + 10101 = 210101. A season
    // whose first stage isn't in the table counts as closed.
    int32_t firstStage = seasonId * 100000 + 10101;
    return InfoManager::StageInfos().Contains(firstStage) &&
           StageClearInstance::IsOpenStage(MyPlayer()->StageClearList, firstStage);
}

}  // namespace

std::string LobbyDialogManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::StoryReplay);
}

void LobbyDialogManager::InitDetail() {
    int32_t last = ConstantInfo::GetOverrideConstValue(OverrideConstType::FinalSeasonId);
    std::vector<std::string> seasons;
    for (int32_t season = 1; season <= last; season++)
        seasons.push_back(LanguageManager::GetText(LanguageKey::StorySeasonBtnText, season));
    seasonTabs->SetTabs(seasons);
    // Tabs count from 0 and seasons from 1, so tab 0 is season 1.
    seasonTabs->Chosen.Add(this, [this](int index) { ShowSeason(index + 1); });
    ShowStoryReplayList();
}

void LobbyDialogManager::BackDetail() {
    _currentShowType == ShowType::Dialog ? ShowStoryReplayList() : LobbyScene::BackDetail();
}

void LobbyDialogManager::RefreshShowType(ShowType type) {
    _currentShowType = type;
    bool isEpisodes = type == ShowType::StoryReplay;
    // A single season leaves nothing to choose. The count is right only after SetTabs, so
    // InitDetail fills the tabs before it shows a list.
    seasonTabs->SetActive(isEpisodes && seasonTabs->Count() > 1);
    storyReplayObj->SetActive(isEpisodes);
    dialogObj->SetActive(!isEpisodes);
}

// ---- Episodes ----

void LobbyDialogManager::ShowStoryReplayList() {
    RefreshShowType(ShowType::StoryReplay);
    // Once a season is selected, its rows are still there, and coming back from the scenes only
    // has to switch them on.
    if (_selectSeasonId == 0) ShowSeason(1);
}

void LobbyDialogManager::ShowSeason(int32_t seasonId) {
    std::vector<const StoryReplayInfo*> episodes = OpenEpisodes(seasonId);
    if (episodes.empty())
        FrontUiManager::ShowToast(IsSeasonOpen(seasonId) ? LanguageKey::DialogueNotOpen
                                                         : LanguageKey::NeedClearPrevSeason);
    else
        _selectSeasonId = seasonId;
    // A season with nothing open doesn't change _selectSeasonId, so this puts the tab back: with
    // season 1 shown, a tap on a closed season 3 selects tab 0 again.
    seasonTabs->Select(_selectSeasonId - 1);
    if (episodes.empty()) return;
    _storyReplays.Show(
        *storyReplayPref, static_cast<int>(episodes.size()), [&](int i, LobbyDialogCard& card) {
            const StoryReplayInfo& info = *episodes[static_cast<size_t>(i)];
            // The last two digits of the id are the number shown, so an id ending in 03 reads as
            // 3.
            card.Set({.title = LanguageManager::GetText(LanguageKey::StoryReplayNum1, info.ClassId % 100),
                      .name = LanguageManager::GetTypeText(LanguageType::StoryReplayName, info.ClassId),
                      .imgId = info.ImgId,
                      .clicked = [this, &info] { ShowDialogList(info); }});
        });
    storyReplayScroll->ResetPosition();
}

// ---- Scenes ----

// Each keeps its number, also while one before it is closed.
void LobbyDialogManager::ShowDialogList(const StoryReplayInfo& info) {
    RefreshShowType(ShowType::Dialog);
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::StoryReplayName, info.ClassId));
    std::vector<int> open;
    for (size_t i = 0; i < info.DialogDatas.size(); i++) {
        if (IsOpenDialog(info.DialogDatas[i])) open.push_back(static_cast<int>(i));
    }
    _dialogs.Show(*dialogPref, static_cast<int>(open.size()), [&](int i, LobbyDialogCard& card) {
        // i counts the cards, index the scenes of the episode. With scenes 0 and 2 open, the
        // second card has i = 1 but index = 2, and its title says 3.
        int index = open[static_cast<size_t>(i)];
        const StoryReplayInfo::DialogData& data = info.DialogDatas[static_cast<size_t>(index)];
        card.Set({.title = LanguageManager::GetText(LanguageKey::StoryReplayNum2, index + 1),
                  .name = LanguageManager::GetTypeText(LanguageType::DialogName, data.DialogId),
                  .imgId = data.ImgId,
                  .clicked = [id = data.DialogId] { FrontUiManager::ShowDialogue(id, {}); }});
    });
    dialogScroll->ResetPosition();
}

}  // namespace vyr
