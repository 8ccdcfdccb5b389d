/*
 * Shows the player's daily, weekly and normal missions in three tabs and lets their rewards be
 * taken singly or together. ShowTab sets the reset time and goes on to ShowList, which copies the
 * tab's quests into _quests, gives the list its new count, and then fills the panel for the reward
 * that asks for all others. News about quests comes in through Refresh and takes the same path
 * without the reset time. Taking goes through TakeQuestRewards, and the lists are redrawn when the
 * news arrives.
 */
#include "lobby/quest/LobbyQuestManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/quest/QuestRewards.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyQuestManager)

namespace vyr {

namespace {

// These are positions in the row of tabs, so they must match the order of captions given to
// SetTabs.
constexpr int DailyTab = 0, WeeklyTab = 1, NormalTab = 2;

// Needs a quest that is there and whose class is in the table; neither is checked.
const QuestInfo& InfoOf(const QuestRow::Quest& quest) {
    return *InfoManager::QuestInfos().At(quest->ClassId);
}

const QuestLists::Quests& QuestsOf(int tab) {
    const ClientPlayerInstance& player = *MyPlayer();
    if (tab == NormalTab) return player.NormalQuestList;
    return tab == WeeklyTab ? player.WeeklyQuestList : player.DailyQuestList;
}

// Such a quest asks for the others to be cleared. FindQuests keeps it out of the daily and weekly
// lists, and ShowAllClear shows it in a panel of its own.
bool IsForAllOthers(const QuestRow::Quest& quest) {
    QuestInfo::QuestType type = InfoOf(quest).Type;
    return type == QuestInfo::QuestType::DailyQuestClear || type == QuestInfo::QuestType::WeeklyQuestClear;
}

std::vector<QuestRow::Quest> FindQuests(int tab) {
    std::vector<QuestRow::Quest> quests;
    for (const auto& [classId, quest] : QuestsOf(tab)) {
        // Normal missions are listed while they are being played; daily and weekly ones stay in
        // the list after their reward was taken.
        if (tab == NormalTab ? quest->IsPlaying() : !IsForAllOthers(quest)) quests.push_back(quest);
    }
    QuestRow::Sort(quests);
    return quests;
}

// Counts from the start of today, so the result is a midnight still to come. In the weekly tab a
// DayOfWeek of 3 adds 4 days and 0 adds 7, which lands on the next day numbered 0.
DateTime NextReset(int tab) {
    DateTime today = InfoManager::Now().Date();
    return today.AddDays(tab == WeeklyTab ? 7 - static_cast<int>(today.DayOfWeek()) : 1);
}

}  // namespace

ShowLobbyContainerType LobbyQuestManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu;
}
std::string LobbyQuestManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::Mission); }

void LobbyQuestManager::InitDetail() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    tabs->SetTabs({text(LanguageKey::Daily), text(LanguageKey::Weekly), text(LanguageKey::Normal)});
    tabs->Chosen.Add(this, &LobbyQuestManager::ShowTab);
    questList->dragPanel->Init<QuestRow>(
        [this](int, QuestRow& row) {
            row.Init(Bound(this, &LobbyQuestManager::Take), Bound(this, &LobbyQuestManager::Refresh));
        },
        [this](int index, QuestRow& row) { row.Set(_quests[static_cast<size_t>(index)]); });
    for (int i = 0; i < allClearIconObjs.Count(); i++)
        _allClearIcons.push_back(MakeIcon<CommonItemIcon>(&allClearIconObjs[i], 6, 0.5f, nullptr, false));
    // Set before a tab is selected, since ShowTab starts this countdown.
    resetTime->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::ResetLeftText) + " " +
               TimeTexts::GetRemainTimeString(left);
    };
    leaderUnit->Init(nullptr);
    leaderUnit->SetMyLeader();
    auto* arg = GetSceneArg<SceneLobbyQuestArg>();
    // The argument counts tabs from 1: 1 opens the daily tab and 3 the normal one. A 0 would give
    // -1 and is lifted to the daily tab as well.
    tabs->Select(arg ? std::max(0, static_cast<int>(arg->InitTabType) - 1) : DailyTab);
    // Listening begins before the quests are started below, so that their news already finds this
    // screen.
    PlayerNews::Listen(this, {PlayerPart::Quests}, &LobbyQuestManager::Refresh);
    // What can begin now begins: the list hears of it.
    MyPlayer()->SetAbleNormalQuestStart(true);
    MyPlayer()->NormalQuestStart(nullptr);
}

void LobbyQuestManager::SetBaseDetail() { ShowTab(tabs->Selected()); }

// Keeps the place the list was scrolled to, as the player may be in the middle of it; ShowTab
// starts a new tab afresh.
void LobbyQuestManager::Refresh() { ShowList(false); }

void LobbyQuestManager::ShowTab(int tab) {
    resetObj->SetActive(tab != NormalTab);
    if (tab != NormalTab) StartResetTime();
    ShowList(true);
}

// After the last second it counts to the next one.
void LobbyQuestManager::StartResetTime() {
    // The end is worked out anew from the present time at each start, so a day's countdown is
    // followed by one to the next midnight.
    resetTime->Start(NextReset(tabs->Selected()), Bound(this, &LobbyQuestManager::StartResetTime));
}

void LobbyQuestManager::ShowList(bool refreshPosition) {
    // Has to come before SetCount, because the rows read _quests by index when they are filled.
    _quests = FindQuests(tabs->Selected());
    questList->SetCount(static_cast<int>(_quests.size()), refreshPosition);
    takeAllButton->SetActive(
        std::ranges::any_of(_quests, [](const QuestRow::Quest& quest) { return quest->CanTakeReward(); }));
    RewardBtnGlow::Show(*takeAllButton, takeAllButton->IsActive());
    // Badges are counted for all three tabs from the player's own lists, not from _quests, which
    // holds just the selected tab.
    for (int tab : {DailyTab, WeeklyTab, NormalTab})
        tabs->SetBadge(tab, QuestLists::CountReady(QuestsOf(tab)));
    ShowAllClear();
}

// ---- the reward for all of them ----

void LobbyQuestManager::ShowAllClear() {
    int tab = tabs->Selected();
    _allClear = nullptr;
    for (const auto& [classId, quest] : QuestsOf(tab)) {
        // The first match is kept. Without one the panel gives way to the leader, and the rest of
        // the method is skipped.
        if (!_allClear && IsForAllOthers(quest)) _allClear = quest;
    }
    allClearObj->SetActive(_allClear != nullptr);
    leaderObj->SetActive(!_allClear);
    if (!_allClear) return;
    const QuestInfo& info = InfoOf(_allClear);
    allClearLabel->SetText(
        LanguageManager::GetText(tab == DailyTab ? LanguageKey::Daily : LanguageKey::Weekly) +
        LanguageManager::GetText(LanguageKey::QuestAllClearTitleLabel));
    allClearTextLabel->SetText(GameTexts::GetQuestText(info, false));
    allClearProgressLabel->SetText(FormatText("{0}/{1}", _allClear->Progress, info.Count));
    // With progress 3 of 5 the bar stands at 0.6; max keeps a count of 0 from dividing by zero.
    allClearProgress->SetValue(static_cast<float>(_allClear->Progress) /
                               static_cast<float>(std::max(1, info.Count)));
    const auto& rewards = info.GetRewards(MyPlayer()->Level());
    for (size_t i = 0; i < _allClearIcons.size(); i++) {
        allClearIconObjs[static_cast<int>(i)].SetActive(i < rewards.size());
        if (i < rewards.size()) _allClearIcons[i]->Set(rewards[i]);
    }
    bool isDone = _allClear->State == QuestState::EndReward;
    allClearButtonLabel->SetText(
        LanguageManager::GetText(isDone ? LanguageKey::GetRewardCompleted : LanguageKey::GetReward));
    // Grey both before the quest is ready and after its reward was taken; the text above tells the
    // two apart. The color does not stop clicks.
    allClearButton->GetComponent<Sprite>()->SetColor(_allClear->CanTakeReward() ? Color()
                                                                                : Color{0.6f, 0.6f, 0.65f});
    RewardBtnGlow::Show(*allClearButton, _allClear->CanTakeReward());
}

void LobbyQuestManager::ClickAllClear() {
    if (_allClear) Take(_allClear);
}

// ---- taking: the lists hear what has changed ----

void LobbyQuestManager::Take(const QuestRow::Quest& quest) { TakeQuestRewards({quest}, nullptr); }
// Hands over the whole tab, quests that are not ready included. The daily or weekly quest for all
// others is not among them and has its own button.
void LobbyQuestManager::ClickTakeAll() { TakeQuestRewards(_quests, nullptr); }

}  // namespace vyr
