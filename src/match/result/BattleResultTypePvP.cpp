/*
 * Plays the result of a match between players as one routine: a result popup, the MVP popup, then
 * the counting of experience and fan coins. ShowDetail fills squad and coins before the routine
 * starts and keeps the lineup in _lineup, which the MVP popup reads later. A defeat changes the
 * background, the paper and the squad's mood, but not the order of the show.
 */
#include "match/result/BattleResultTypePvP.h"

#include "client/scenes/SceneArgs.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultFanCoins.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultTypeRecord.h"
#include "match/result/PopupBattlePvPResult.h"
#include "match/result/PopupBattleResultMvp.h"
#include "match/result/StageExits.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/pieces/FallingPaper.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleResultTypePvP)

namespace vyr {

void BattleResultTypePvP::ShowDetail() {
    _lineup = ResultLineup::Of(Outcome());
    squad->Set(_lineup);
    squad->ShowExp(false);
    if (!Outcome().IsWin) ShowDefeat();
    fanCoins->Set(Outcome());
    StartRoutine(CoPlayShow());
}

void BattleResultTypePvP::ShowDefeat() {
    _ground->SetName("main/defeat_hall");
    paper->Off();
    squad->MakeSad();
}

Routine BattleResultTypePvP::CoPlayShow() {
    using Action = std::function<void()>;
    LockButtons(true);
    // The popup gets end as its closing callback, and awaiting it keeps the MVP popup from opening
    // on top of this one.
    co_await Finished([this](Action end) {
        PopupManager::Show<PopupBattlePvPResult>({&Outcome(), std::move(end)});
    });
    co_await Finished([this](Action end) { PopupBattleResultMvp::Show(_lineup, false, end); });
    co_await squad->CoCountExp();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    // The buttons open before the coins are counted, so the player can leave or look at the record
    // while they still run. CanFinish waits for the end of the count.
    LockButtons(false);
    co_await fanCoins->CoCountUp();
    CanFinish = true;
}

void BattleResultTypePvP::LockButtons(bool isLocked) {
    fanCoins->Lock(isLocked);
    for (TouchBox* button : {recordButton.Get(), nextButton.Get()}) button->SetEnabled(!isLocked);
}

// ---- Touches ----

void BattleResultTypePvP::ClickRecordBtn() {
    // Squad, coins and both buttons lie inside result, so this one call hides them all. HideRecord
    // brings them back when the record closes.
    result->Off();
    battleRecord->Show(Outcome(), Bound(this, &BattleResultTypePvP::HideRecord));
}

void BattleResultTypePvP::ClickNextBtn() {
    // The way out leads to the lobby that fits the battle type. Types without a case of their own
    // land in the squad lobby, opened for Pvp.
    switch (Outcome().Battle.BattleType) {
        case BattleType::RealPvp:
        case BattleType::FriendPvp: return StageExits::GoTo(SceneType::LobbyRealtimePvp);
        case BattleType::DailyMatch: return StageExits::GoTo(SceneType::LobbyGameDaily);
        default:
            return StageExits::GoTo(SceneType::LobbySquad,
                                    SceneLobbySquadArg{.InitBattleType = BattleType::Pvp});
    }
}

}  // namespace vyr
