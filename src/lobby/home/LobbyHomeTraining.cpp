/*
 * Drives the board that shows the training match's score and the time trained, and hands out the
 * reward. StartCheck gets the training going and starts CoTimeCheck, which rewrites the time each
 * second and lights the reward sprite once enough minutes have passed. A tap leads through
 * TakeReward to ResultTakeReward, which calls StartCheck again before showing the gains. The time
 * isn't counted up but worked out from Training->StartDate whenever it is needed.
 */
#include "lobby/home/LobbyHomeTraining.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TrainingInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/PopupTrainingReward.h"
#include "lobby/squad/PopupTrainingRewardSimple.h"
#include "net/packets/TrainingPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomeTraining)

namespace vyr {

constexpr int32_t RewardGlow = 90086;

static bool HasSquad() { return MyPlayer()->IsExistDeck(DeckType::AutoTraining); }
static TimeSpan TrainedTime() { return InfoManager::Now() - MyPlayer()->Training->StartDate; }
// The limit itself counts: for 10 minutes this is false at 9:59 and true at exactly 10:00.
static bool HasTrained(int32_t minutes) {
    return TrainedTime().Ticks() >= minutes * TimeSpan::TicksPerMinute;
}

void LobbyHomeTraining::Init() {
    for (Label* label : {ATeamScoreLabel.Get(), BTeamScoreLabel.Get(), timeLabel.Get()}) label->SetText("");
    // Zeros for both teams: with a squad the labels read 0, without one they stay empty, and all
    // dots are unlit.
    ShowScore({}, {});
}

void LobbyHomeTraining::OnEnable() {
    // StartTimeCheck starts nothing while the board is inactive, so the clock is started here when
    // the board comes on.
    if (MyPlayer() && MyPlayer()->Training->IsPlayingTraining()) StartTimeCheck();
}

void LobbyHomeTraining::ShowScore(std::array<int, 2> points, std::array<int, 2> sets) {
    ATeamScoreLabel->SetText(HasSquad() ? std::to_string(points[0]) : "");
    BTeamScoreLabel->SetText(HasSquad() ? std::to_string(points[1]) : "");
    // Lights as many dots as sets were won, from the first on: with 2 sets, dots 0 and 1 are lit
    // and dot 2 is not.
    for (int i = 0; i < ATeamSetResultSprites.Count(); i++)
        ATeamSetResultSprites[i].SetName(i < sets[0] ? "kit/dot:sun" : "kit/dot");
    for (int i = 0; i < BTeamSetResultSprites.Count(); i++)
        BTeamSetResultSprites[i].SetName(i < sets[1] ? "kit/dot:sun" : "kit/dot");
}

// ---- the time ----

void LobbyHomeTraining::StartCheck(Action end) {
    if (!HasSquad()) return end();
    // Already training, so no request is sent; only the clock starts afresh.
    if (MyPlayer()->Training->IsPlayingTraining()) {
        StartTimeCheck();
        return end();
    }
    // Holds its own copy of end, because the refusal below needs one too. One of the two runs, and
    // LobbyHomeEntry's chain waits for it.
    auto started = [this, end] {
        StartTimeCheck();
        end();
    };
    // What follows must not wait for a squad that can't train.
    Ask(this, RequestTrainingStart(), std::function<void()>(started),
        [end](ResultCode code) { ShowRefusal(code, end); });
}

void LobbyHomeTraining::StartTimeCheck() {
    // Keeps it to one loop, however often this is called.
    _coTimeCheck.Stop();
    if (IsActive()) StartRoutine(_coTimeCheck, CoTimeCheck());
}

Routine LobbyHomeTraining::CoTimeCheck() {
    const TrainingInfo& info = InfoManager::TrainingInfo();
    const std::string title = LanguageManager::GetText(LanguageKey::TrainingTime);
    // A new run may follow a taken reward, so the old sign and its glow go first.
    rewardSprite->Off();
    if (_rewardEffect) _rewardEffect->Hide();
    while (true) {
        // The test for the inactive sprite makes the glow start once and not every second. It
        // stands before the break, so a squad already past the maximum still gets its sign. With
        // limits of 10 and 60 minutes, the sign comes at 10 and the loop ends at 60 with MAX.
        if (HasTrained(info.MinRewardMinutes) && !rewardSprite->IsActive()) {
            rewardSprite->On();
            CommonEffect::PlayAt(_rewardEffect, rewardSprite->GetObject(), RewardGlow);
        }
        if (HasTrained(info.MaxTotalMinutes)) break;
        timeLabel->SetText(title + " " + TimeTexts::GetTimeStringFormatOne(TrainedTime()));
        co_await Seconds(1);
    }
    timeLabel->SetText(title + " MAX");
}

// ---- the reward ----

static void OpenSquad() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbySquad, SceneLobbySquadArg{});
}

void LobbyHomeTraining::ClickSelf() {
    if (!HasSquad())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::AutoTrainingDeckEmpty));
    // The same limit as for the reward sprite, so a tap before the sign appears leads to the squad
    // screen instead.
    if (!HasTrained(InfoManager::TrainingInfo().MinRewardMinutes)) return OpenSquad();
    PopupManager::Show<PopupTrainingRewardSimple>({.ok = Bound(this, &LobbyHomeTraining::TakeReward)});
}

void LobbyHomeTraining::TakeReward() {
    TimeSpan time = TrainedTime();  // it begins anew with the answer
    Ask(this, RequestTrainingTakeReward(),
        [this, time](const Gains& gains) { ResultTakeReward(gains, time); });
}

void LobbyHomeTraining::ResultTakeReward(const Gains& gains, TimeSpan time) {
    // The popup opens from StartCheck's callback, so the gains are shown even if the training
    // can't start again. They are captured by copy, as the reference may be gone by then.
    StartCheck(Bound(this, [this, gains, time] {
        Engine::Get<HomeCourt>().LobbyHomeBattleShow(false);  // the popup has a court of its own
        PopupManager::Show<PopupTrainingReward>(
            {.gains = gains, .time = time, .closed = Bound(this, OpenSquad)});
    }));
}

}  // namespace vyr
