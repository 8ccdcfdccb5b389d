/*
 * Lets the player enter a played stage again, in two steps. GoToSquad or GoToSquadAfterDefeat
 * first checks tries, opening day or stamina through GoIfReady and opens the squad screen; that
 * screen's start action then calls Start. Start sends a request to enter the stage, and the battle
 * begins only with the answer. StageAutoRun skips the first step and calls Start directly.
 */
#include "match/result/StageRetry.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SquadRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "match/play/BattleEntry.h"
#include "match/result/BattleOutcome.h"
#include "match/result/StageExits.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/StagePackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

namespace {

// Without tries left more of them may be sold.
bool HasTries(int32_t dayDungeonId) {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(dayDungeonId);
    const auto& played = MyPlayer()->PlayerDayDungeon;
    if (!dungeon || !played) return false;
    int32_t bought = played->GetDungeonExtraBuyCount(dayDungeonId);
    // Bought tries add to the limit: with MaxTryCount 3 and one bought, another entry is allowed
    // after 3 tries and refused after 4.
    if (played->GetDungeonTryCount(dayDungeonId) < bought + dungeon->MaxTryCount) return true;
    // More can be bought only up to MaxExtraTryCount. The popup offers that, but the answer is
    // still false, so the squad screen does not open this time.
    if (bought < dungeon->MaxExtraTryCount) {
        FrontUiManager::ShowCommonPopup(
            "", LanguageManager::GetText(LanguageKey::DayDungeonBuyTryCount),
            [dayDungeonId] { PopupManager::Show(PopupType::BuyTryCountConfirm, dayDungeonId); }, nullptr);
    } else {
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::DayDungeonTryCountZero));
    }
    return false;
}

void OpenSquad(const BattleOutcome& outcome, const StageInfo& stage) {
    const BattleStart& played = outcome.Battle;
    // The start action holds its own copy of the battle, since outcome may be gone when the player
    // presses start.
    StageExits::GoTo(SceneType::LobbySquad,
                     SceneLobbySquadArg{.InitBattleType = BattleType::Story,
                                        .StageInfoData = &stage,
                                        .ActEventId = played.ActEventId,
                                        .EventStageId = played.EventStageId,
                                        .DayDungeonId = played.DayDungeonId,
                                        .GameStartAction = [played] { StageRetry::Start(played); },
                                        .OpenStageClassId = outcome.OpenStageClassId,
                                        .OpenHiddenStageClassId = outcome.OpenHiddenStageClassId});
}

// The check for day dungeons is what differs between win and defeat: HasTries after a win, the
// opening day after a defeat. It is asked for day dungeons alone; other stages need stamina
// instead.
void GoIfReady(const BattleOutcome& outcome, bool (*isDungeonReady)(int32_t)) {
    const BattleStart& played = outcome.Battle;
    const StageInfo* stage = InfoManager::StageInfos().Find(played.StageClassId);
    if (!stage) return StageExits::GoHome();
    bool isReady = played.BattleType == BattleType::DayDungeon ? isDungeonReady(played.DayDungeonId)
                                                               : Supply::HasStamina(stage->Stamina);
    if (isReady) OpenSquad(outcome, *stage);
}

void EnterDayDungeon(const BattleStart& played) {
    RequestDayDungeonStageEnter order;
    order.DungeonId = played.DayDungeonId;
    order.StageClassId = played.StageClassId;
    Ask(
        order, [played] { BattleEntry::Now().StartBattle(played); },
        [](ResultCode code) {
            // A refusal because of the day gets the same reset that IsDayDungeonOpen uses, instead
            // of the usual message.
            if (code == ResultCode::DayDungeonNotEnterDay) return MyPlayer()->ResetDayDungeonStepCheck();
            ShowRefusal(code);
        });
}

void EnterStage(const BattleStart& played) {
    const StageInfo* stage = InfoManager::StageInfos().Find(played.StageClassId);
    RequestStageEnter order;
    order.StageClassId = played.StageClassId;
    // A stage missing from the tables falls back to the last deck of the story.
    order.DeckType = stage && SquadRules::IsUseTempDeck(*stage)
                         ? DeckType::Temp
                         : GameManager::GetLastDeckType(BattleType::Story);
    order.ActEventScheduleId = played.ActEventId;
    order.EventStageScheduleId = played.EventStageId;
    Ask(order, [played] { BattleEntry::Now().StartBattle(played); });
}

}  // namespace

void StageRetry::GoToSquad(const BattleOutcome& won) { GoIfReady(won, HasTries); }
void StageRetry::GoToSquadAfterDefeat(const BattleOutcome& lost) {
    GoIfReady(lost, StageExits::IsDayDungeonOpen);
}

void StageRetry::Start(const BattleStart& played) {
    FrontUiManager::CloseLoading();  // of the squad screen
    // Only the ids that name the stage are carried over; the other fields start at their defaults.
    // Every type but DayDungeon becomes Story.
    BattleStart next{.BattleType = BattleType::Story,
                     .StageClassId = played.StageClassId,
                     .ActEventId = played.ActEventId,
                     .EventStageId = played.EventStageId,
                     .DayDungeonId = played.DayDungeonId};
    if (played.BattleType != BattleType::DayDungeon) return EnterStage(next);
    next.BattleType = BattleType::DayDungeon;
    EnterDayDungeon(next);
}

}  // namespace vyr
