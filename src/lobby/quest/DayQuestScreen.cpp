/*
 * Runs a screen of missions grouped by day, while subclasses supply the days, the quests and the
 * final reward. Control comes together in ShowTab: a chosen tab, news about quests and the return
 * from another scene lead there, and it redraws the cards, the tab signs and the final reward.
 * Nothing about progress is stored here; it is asked again from the virtual methods on each
 * redraw. Tab indexes below the number of days are days, and the index after them is the final
 * reward.
 */
#include "lobby/quest/DayQuestScreen.h"

#include <algorithm>

#include "client/PlayerNews.h"
#include "client/rules/SceneShortcuts.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "engine/Bound.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/quest/QuestRewards.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/TabRow.h"

namespace vyr {

static void Toast(LanguageKey key) { FrontUiManager::ShowToast(LanguageManager::GetText(key)); }

ShowLobbyContainerType DayQuestScreen::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu;
}

// Opens on the first day that is not done.
void DayQuestScreen::InitDetail() {
    size_t days = GetDays().size(), first = 0;
    std::vector<std::string> captions, pictures(days);
    for (size_t day = 0; day < days; day++) captions.push_back(std::to_string(day + 1));
    // One tab more than there are days, with a picture and no caption. Both lists must stay
    // equally long, and this tab's index equals the number of days, by which ShowTab knows it.
    captions.emplace_back();
    pictures.emplace_back("gift");
    tabs->SetTabs(captions, pictures);
    tabs->Chosen.Add(this, &DayQuestScreen::ShowTab);
    while (first < days && IsDayDone(first)) first++;
    // With 7 days, 2 of them done and 5 open, this is min(2, 4), the third day. With all done and
    // progress 8 it is 7, the final tab; with progress 7 it stays on the last day. Progress 0
    // would give -1, which the outer max lifts to 0.
    tabs->Select(std::max(0, std::min(static_cast<int>(first), DayProgress() - 1)));
    PlayerNews::Listen(this, {PlayerPart::Quests}, &DayQuestScreen::Refresh);
}

void DayQuestScreen::SetBaseDetail() { Refresh(); }
void DayQuestScreen::Refresh() { ShowTab(tabs->Selected()); }

// A mission that has not begun counts as not done. A day without missions counts as done.
bool DayQuestScreen::IsDayDone(size_t day) const {
    return std::ranges::all_of(GetDays()[day].QuestDatas, [&](const auto& data) {
        Quest quest = FindQuest(data.QuestClassId);
        return quest && quest->State == QuestState::EndReward;
    });
}

bool DayQuestScreen::IsFinalRewardReady() const {
    size_t days = GetDays().size();
    for (size_t day = 0; day < days; day++) {
        if (!IsDayDone(day)) return false;
    }
    // Progress has to go past the last day: with 7 days it must be 8, even if the missions of day
    // 7 are done earlier.
    return DayProgress() > static_cast<int32_t>(days) && !IsFinished();
}

// What can be taken first, then what can be played, what is locked, and what is done.
std::vector<const GuideQuestInfo::QuestData*> DayQuestScreen::SortedQuests(size_t day) const {
    std::vector<const GuideQuestInfo::QuestData*> quests;
    for (const auto& data : GetDays()[day].QuestDatas) quests.push_back(&data);
    // Tuples compare from the left and false comes before true. A quest ready to take gives
    // (false, 0, false, id), one in play (false, 0, true, id), one locked until level 12 has 12 in
    // second place, and a done one starts with true. On a closed day quests count as missing, so
    // the class id alone decides.
    std::ranges::stable_sort(quests, {}, [&](const GuideQuestInfo::QuestData* data) {
        Quest quest = static_cast<int32_t>(day) < DayProgress() ? FindQuest(data->QuestClassId) : nullptr;
        const QuestInfo& info = *InfoManager::QuestInfos().At(data->QuestClassId);
        return std::tuple(quest && quest->State == QuestState::EndReward,
                          quest ? SceneShortcuts::CheckContentQuestUnlockLevel(info) : 0,
                          !quest || quest->State == QuestState::Playing, data->QuestClassId);
    });
    return quests;
}

void DayQuestScreen::ShowTab(int day) {
    size_t index = static_cast<size_t>(day);
    bool isFinal = index >= GetDays().size();
    dayLabel->SetText(isFinal ? LanguageManager::GetText(LanguageKey::FinalReward)
                              : LanguageManager::GetText(LanguageKey::DayCount, day + 1) + "!");
    auto quests = isFinal ? std::vector<const GuideQuestInfo::QuestData*>() : SortedQuests(index);
    // Cards are kept and reused: the row grows to the largest day seen so far, and spare cards are
    // switched off below. The final tab has no quests and so hides them all.
    while (_cards.size() < quests.size()) {
        _cards.push_back(MakeInstance(cardPattern.Get(), cardRow.Get()));
        _cards.back()->Init([this](DayQuestCard& card) { ClickCard(card); });
    }
    for (size_t i = 0; i < _cards.size(); i++) {
        _cards[i]->SetActive(i < quests.size());
        if (i < quests.size())
            _cards[i]->Set(*quests[i], FindQuest(quests[i]->QuestClassId), day < DayProgress());
    }
    LayOutAgain(*cardRow);
    finishButton->SetActive(isFinal);
    // Grey is just a color here; the button still takes clicks, so that ClickFinish can say what
    // is missing.
    finishButton->GetComponent<Sprite>()->SetColor(IsFinalRewardReady() ? Color() : Color{0.6f, 0.6f, 0.65f});
    RewardBtnGlow::Show(*finishButton, IsFinalRewardReady());
    ShowProgress();
    ShowFinalReward();
}

// Counts over all days, closed ones included: 7 days of 4 missions with 5 done give "5/28".
void DayQuestScreen::ShowProgress() {
    int32_t done = 0, all = 0;
    for (size_t day = 0; day < GetDays().size(); day++) {
        int ready = 0;
        for (const auto& data : GetDays()[day].QuestDatas) {
            Quest quest = FindQuest(data.QuestClassId);
            all++;
            done += quest && quest->State == QuestState::EndReward;
            ready += quest && quest->CanTakeReward();
        }
        int index = static_cast<int>(day);
        bool isOpen = index < DayProgress();
        const char* sign = !isOpen ? TabRow::Lock : IsDayDone(day) ? "selected" : "";
        (*tabs)[index].Set(isOpen ? std::to_string(index + 1) : "", sign);
        (*tabs)[index].SetLocked(!isOpen);
        // Rewards waiting on a closed day are not announced, since ClickCard would refuse them.
        tabs->SetBadge(index, isOpen ? ready : 0);
    }
    tabs->SetBadge(static_cast<int>(GetDays().size()), IsFinalRewardReady());
    totalLabel->SetText(FormatText("{0}/{1}", done, all));
    // Without missions the divisor would be 0; max makes it 1 and the bar stays empty.
    totalProgress->SetValue(static_cast<float>(done) / static_cast<float>(std::max(1, all)));
}

// ---- a mission ----

void DayQuestScreen::ClickCard(DayQuestCard& card) {
    // The day is checked before the reward: with progress 2 the third tab has index 2, and its
    // cards answer with a toast.
    if (tabs->Selected() >= DayProgress()) return Toast(LanguageKey::LackGuideMissionDay);
    Quest quest = card.GetQuest();
    if (quest && quest->CanTakeReward()) return TakeQuestRewards({quest}, nullptr, EventId());
    const QuestInfo& info = *InfoManager::QuestInfos().At(card.QuestClassId());
    if (const auto* way = InfoManager::QuestMoveSceneInfo().GetMoveSceneData(info.Type))
        QuestMoveSceneInfo::MoveScene(*way, Bound(this, &DayQuestScreen::Refresh));
}

// ---- the reward at the end ----

void DayQuestScreen::ClickFinish() {
    // Asked first, because IsFinalRewardReady is also false once the reward was taken, and the
    // player would then be told of something missing.
    if (IsFinished()) return Toast(LanguageKey::AlreadyGetReward);
    if (!IsFinalRewardReady()) return Toast(FinalRewardLock());
    TakeFinalReward();
}

}  // namespace vyr
