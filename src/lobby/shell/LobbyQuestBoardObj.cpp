/*
 * Draws one row from a list of quests. Set colours it, picks the quest that the row speaks of, and
 * writes a text with a count. A normal quest shows its own progress; a daily or weekly list shows
 * how many of its quests are done, or a countdown once their rewards have been taken. Set clears
 * _isResetTimer first and only StartResetTimer sets it, so OnStep leaves a row with a count alone.
 */
#include "lobby/shell/LobbyQuestBoardObj.h"

#include <algorithm>

#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/stat/ScrollUiLabel.h"

COMPONENT(vyr::LobbyQuestBoardObj)

namespace vyr {

using QuestCategory = QuestInfo::QuestCategory;
using QuestType = QuestInfo::QuestType;

constexpr Color IconColor = Color::Hex(0x37354B), IconReadyColor = Color::Hex(0x2E78D7);
constexpr Color RowColor{1, 1, 1}, RowReadyColor = Color::Hex(0xFEE36D);

static const QuestInfo& InfoOf(const QuestInstance& quest) {
    return *InfoManager::QuestInfos().At(quest.ClassId);
}

// The one for all others of the day or week.
static bool IsForAll(const QuestInfo& info) {
    return info.Type == QuestType::DailyQuestClear || info.Type == QuestType::WeeklyQuestClear;
}

// The one that the row speaks of: that for all others, or the first whose reward waits, or that is not done.
static const QuestInstance& FindShown(const QuestLists::Quests& quests) {
    auto rank = [](const auto& entry) {
        const QuestInstance& quest = *entry.second;
        const QuestInfo& info = InfoOf(quest);
        bool isOfPeriod = info.Category == QuestCategory::Daily || info.Category == QuestCategory::Weekly;
        // In a daily or weekly list the quest for all others scores 1 and the rest 0. Otherwise a
        // waiting reward and being in play each add 1. max_element returns the first of the
        // highest, so scores of 0, 1, 1 pick the second entry, and the order of the list matters.
        return isOfPeriod ? int{IsForAll(info)} : quest.CanTakeReward() + quest.IsPlaying();
    };
    // The list must not be empty, or there is nothing to dereference; Set returns before that.
    return *std::ranges::max_element(quests, {}, rank)->second;
}

static const char* IconOf(QuestCategory category) {
    if (category == QuestCategory::Daily) return "icon_quest_home_1";
    return category == QuestCategory::Weekly ? "icon_quest_home_3" : "icon_quest_home_2";
}

void LobbyQuestBoardObj::Set(const QuestLists::Quests& quests) {
    _isResetTimer = false;
    // The parent is switched rather than the row itself, so what surrounds the row goes with it.
    GetObject()->Parent()->SetActive(quests.Count() > 0);
    if (quests.Count() == 0) return;

    // A waiting reward on any quest of the list colours the row, even when its text speaks of
    // another quest.
    bool isReady =
        std::ranges::any_of(quests, [](const auto& entry) { return entry.second->CanTakeReward(); });
    icon->SetColor(isReady ? IconReadyColor : IconColor);
    bgSprite->SetColor(isReady ? RowReadyColor : RowColor);

    const QuestInstance& shown = FindShown(quests);
    const QuestInfo& info = InfoOf(shown);
    icon->SetName(IconOf(info.Category));
    if (info.Category == QuestCategory::Normal)
        return SetProgress(GameTexts::GetQuestText(info, false), shown.Progress, info.Count);

    // The quest for all others is not counted, and the 1 taken off relies on the list holding
    // exactly one. In a list of 6, with 2 rewarded and 1 finished, the row shows 3/5.
    int32_t rewarded = 0, finished = 0, count = int32_t(quests.Count()) - 1;
    for (const auto& [classId, quest] : quests) {
        if (IsForAll(InfoOf(*quest))) continue;
        rewarded += quest->State == QuestState::EndReward;
        finished += quest->State == QuestState::Finish;
    }
    // Finished quests whose rewards still wait don't count here, so 5/5 stays until the last
    // reward is taken. A list with nothing but the quest for all others has a count of 0 and goes
    // straight to the timer.
    if (rewarded >= count) return StartResetTimer(info.Category);
    bool isWeekly = info.Category == QuestCategory::Weekly;
    SetProgress(
        LanguageManager::GetText(isWeekly ? LanguageKey::QuestTextWeekly : LanguageKey::QuestTextDaily),
        rewarded + finished, count);
}

void LobbyQuestBoardObj::SetProgress(std::string_view text, int32_t done, int32_t count) {
    // StartResetTimer switches this label off, so it has to be switched on again here.
    progressLabel->On();
    progressLabel->SetText(FormatText("{0}/{1}", done, count));
    ScrollUiLabel::GetInstance()->PlayLabel(*questText, text);
}

// ---- the time until there are new ones ----

void LobbyQuestBoardObj::StartResetTimer(QuestCategory category) {
    DateTime today = InfoManager::Now().Date();
    // The week turns at the start of day 0. On day 3 this adds 4 days, and on day 0 a full 7, so
    // the reset always lies ahead.
    int days = category == QuestCategory::Weekly ? 7 - int(today.DayOfWeek()) : 1;
    _resetTime = today.AddDays(days);
    _isResetTimer = true;
    progressLabel->Off();
    OnStep();
}

void LobbyQuestBoardObj::OnStep() {
    if (!_isResetTimer) return;
    TimeSpan left = _resetTime - InfoManager::Now();
    // The text is written only when the whole second differs from the last one shown, not at every
    // step. std::exchange stores the new value while handing back the old one for the comparison.
    if (int64_t seconds = left.Ticks() / TimeSpan::TicksPerSecond;
        seconds != std::exchange(_shownSeconds, seconds)) {
        std::string time = TimeTexts::GetTimeString(left);
        ScrollUiLabel::GetInstance()->PlayLabel(
            *questText, LanguageManager::GetText(LanguageKey::QuestResetTimeLabel, time));
    }
}

}  // namespace vyr
