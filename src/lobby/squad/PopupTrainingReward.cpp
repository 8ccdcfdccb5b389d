/*
 * Plays out what a finished training has gained, then passes on to the common reward display.
 * SetDetail keeps the values and writes the time, ShowDetail fills the squad and the player, and
 * CoPlay runs their animations one after another. While it runs, _isPlaying shuts both buttons and
 * the back key. CloseDetail hands over the remaining goods together with the callback to run
 * afterwards.
 */
#include "lobby/squad/PopupTrainingReward.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TrainingInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/PopupTrainingRewardSimple.h"
#include "match/result/BattleOutcome.h"
#include "match/result/BattleResultPlayer.h"
#include "match/result/BattleResultSquad.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupTrainingReward)

namespace vyr {

// An id without an entry counts as a gain of 0, so a member who earned nothing still gets his
// place in the lineup.
static int32_t GainOf(const Dict<uint64_t, int32_t>& gains, uint64_t id) {
    const int32_t* gain = gains.Find(id);
    return gain ? *gain : 0;
}

void PopupTrainingReward::SetDetail(const Values& values) {
    _values = values;
    homeButton->SetActive(values.hasHomeButton);
    TimeSpan longest = TimeSpan::FromMinutes(InfoManager::TrainingInfo().MaxTotalMinutes);
    trainingTimeLabel->SetText(
        FormatText("{0} : {1} / {2}", LanguageManager::GetText(LanguageKey::TrainingTime),
                   values.time >= longest ? "MAX" : TimeTexts::GetTimeString(values.time),
                   TimeTexts::GetTimeString(longest)));
}

// Not before its parts are awake.
void PopupTrainingReward::ShowDetail() {
    ShowSquad();
    BattleOutcome outcome;
    outcome.Gains = _values.gains;
    player->Set(outcome);
    StartRoutine(CoPlay());
}

void PopupTrainingReward::ShowSquad() {
    ResultLineup lineup;
    // Without a deck for auto training the lineup stays empty, but it is still set, so the squad
    // gets a defined state.
    if (const auto* deck = MyPlayer()->DeckList.Find(DeckType::AutoTraining)) {
        lineup.SchoolId = (*deck)->School;
        for (uint64_t id : (*deck)->UnitIds)
            lineup.Members.push_back({MyPlayer()->GetUnit(id), GainOf(_values.gains.UnitExp, id)});
        lineup.Coach = MyPlayer()->GetCoach((*deck)->CoachId);
        lineup.CoachGainedExp = GainOf(_values.gains.CoachExp, (*deck)->CoachId);
    }
    squad->Set(lineup);
    squad->ShowExp(true);
}

// A screen that opened above it has ended the show.
void PopupTrainingReward::OnEnable() {
    // The flag is still set only if CoPlay did not reach its end, and the show then runs again
    // from the start. Before the first CoPlay it is false, so enabling starts nothing.
    if (_isPlaying) StartRoutine(CoPlayAgain());
}

Routine PopupTrainingReward::CoPlayAgain() {
    co_await NextFrame();
    co_await CoPlay();
}

Routine PopupTrainingReward::CoPlay() {
    LockButtons(true);
    co_await squad->CoEnter();
    co_await squad->CoCountExp();
    co_await player->CoCountExp();
    co_await player->CoCountGold();
    LockButtons(false);
}

void PopupTrainingReward::LockButtons(bool isLocked) {
    // The flag is written only here, so it changes together with the buttons; PressBackKey and
    // OnEnable go by it.
    _isPlaying = isLocked;
    homeButton->SetEnabled(!isLocked);
    nextButton->SetEnabled(!isLocked);
}

void PopupTrainingReward::PressBackKey() {
    if (!_isPlaying) Close();
}

void PopupTrainingReward::ClickHomeBtn() {
    PopupManager::ShowAddPopup<PopupTrainingRewardSimple>(
        {.isRestart = true, .ok = Bound(this, &PopupTrainingReward::GoHome)});
}

void PopupTrainingReward::GoHome() {
    // Takes the place of the caller's callback, so that one no longer runs. It must be set before
    // Close, because CloseDetail hands over whatever is stored.
    _values.closed = Bound(LobbyManager::GetInstance(), &LobbyManager::GoToLobbyHome);
    Close();
}

// What the squad has found follows: only experience and gold were counted up.
void PopupTrainingReward::CloseDetail() {
    Gains found;
    for (const RewardGoodShowData& good : _values.gains.Goods) {
        // Any PlayerValue is left out, but of the Property goods only gold; other properties stay
        // in the list.
        bool isExp = good.Reward.Type == GoodType::PlayerValue;
        bool isGold = good.Reward.Type == GoodType::Property &&
                      good.Reward.TypeValue == static_cast<int32_t>(PropertyType::Gold);
        if (!isExp && !isGold) found.Goods.push_back(good);
    }
    // The exchange empties the stored callback, so it is handed over only once.
    FrontUiManager::ShowCommonReward(found, std::exchange(_values.closed, nullptr));
}

}  // namespace vyr
