/*
 * Hands the player's daily, weekly and normal quests to their rows, whenever the board is enabled
 * and whenever quest news comes. A click on a row opens the quest screen at the matching tab, with
 * RefreshQuestBoard as the action for the return. Normal quests are sorted inside the player's own
 * list, so other readers of that list see the same order.
 */
#include "lobby/shell/LobbyQuestBoard.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestCategoryInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyQuestBoardObj.h"

COMPONENT(vyr::LobbyQuestBoard)

namespace vyr {

void LobbyQuestBoard::OnWake() {
    questContainerTitleLabel->SetText(LanguageManager::GetText(LanguageKey::QuestBoardTitleLabel));
    PlayerNews::Listen(this, {PlayerPart::Quests}, &LobbyQuestBoard::RefreshQuestBoard);
}

// Those of the story first, then those that are nearly done: on all boards alike, until new ones come.
static void OrderNormalQuests(ClientPlayerInstance& player) {
    // While the lock is set, the order stands still even if progress changes.
    if (player.QuestRefreshLock) return;
    auto rank = [](const std::shared_ptr<QuestInstance>& quest) {
        QuestInfo::QuestType type = InfoManager::QuestInfos().At(quest->ClassId)->Type;
        bool isStory = InfoManager::QuestCategoryInfo().GetCategoryType(type) ==
                       QuestCategoryInfo::CategoryType::StoryMode;
        // False sorts before true, so story quests lead. Progress is negated to put the higher one
        // first: 9 becomes -9 and comes before -4. The class id settles ties.
        return std::tuple(!isStory, -quest->Progress, quest->ClassId);
    };
    // The copied pointers keep the quests alive through Clear(). Adding them back in sorted order
    // relies on the list keeping the order of insertion.
    std::vector<std::shared_ptr<QuestInstance>> quests = player.NormalQuestList.Values();
    std::ranges::sort(quests, {}, rank);
    player.NormalQuestList.Clear();
    for (const auto& quest : quests) player.NormalQuestList.Add(quest->ClassId, quest);
    player.SetQuestRefreshLock(true);
}

void LobbyQuestBoard::RefreshQuestBoard() {
    if (!MyPlayer()) return;
    bool isPlaying = std::ranges::any_of(MyPlayer()->NormalQuestList,
                                         [](const auto& entry) { return entry.second->IsPlaying(); });
    // With no normal quest in play the row is hidden, and the list is neither sorted nor locked.
    normalButton->SetActive(isPlaying);
    if (isPlaying) {
        OrderNormalQuests(*MyPlayer());
        normalObj->Set(MyPlayer()->NormalQuestList);
    }
    dailyObj->Set(MyPlayer()->DailyQuestList);
    weeklyObj->Set(MyPlayer()->WeeklyQuestList);
    // Rows may have appeared or vanished above, so the layout follows them.
    LayOutAgain(*GetObject());
}

void LobbyQuestBoard::OpenLobbyQuestScene(QuestTabType tab) {
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyQuest, SceneLobbyQuestArg{tab},
                                               Bound(this, &LobbyQuestBoard::RefreshQuestBoard));
}

}  // namespace vyr
