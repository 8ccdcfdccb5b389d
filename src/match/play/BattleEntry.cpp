/*
 * Keeps the choice of match while scenes change: a start fills it in and opens the loading screen,
 * and from then on the loading screen and the match read it. StartBattle and SetReplay each set
 * the season and the replay flags anew. The last two methods drive a handshake: StartInit comes
 * before the match's set-up, ShowLoadingStart once the loading screen is done.
 */
#include "match/play/BattleEntry.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "net/NetworkManager.h"

namespace vyr {

void BattleEntry::StartBattle(const BattleStart& start) {
    static_cast<BattleStart&>(*this) = start;
    IsReplayMode = IsOnTop = false;
    ReplayNotices.clear();
    SeasonId = 0;
    ConnectionId = NetworkManager::GetInstance()->ConnectionId();
    // Of a match that was left before. But an opponent who has been found may have gone since.
    if (BattleType != BattleType::RealPvp || IsBattleLogin) MyPlayer()->Settlement = {};
    _isRequestBattleReconnect = true;
    bool isForSeason = BattleType == BattleType::Pvp || BattleType == BattleType::DailyMatch ||
                       BattleType == BattleType::RealPvp;
    if (!isForSeason) return GameManager::ChangeScene(SceneType::BattleLoading);
    auto content = MyPlayer()->ClientRankContentList.At(BattleType);
    // The scene changes only in the answer, because SeasonId must stand before the match is
    // loaded.
    content->RefreshCurrentSeason([this, content](bool isSuccess) {
        if (!isSuccess) return GameManager::RestartGame();
        SeasonId = content->GetSeason()->SeasonId;
        GameManager::ChangeScene(SceneType::BattleLoading);
    });
}

void BattleEntry::SetReplay(DateTime startTime, vyr::BattleType battleType, int32_t stageClassId,
                            Notices notices) {
    // Read before the assignment below, which replaces the whole base and would lose it.
    int32_t dayDungeonId = DayDungeonId;
    static_cast<BattleStart&>(*this) = {
        .BattleType = battleType, .StageClassId = stageClassId, .DayDungeonId = dayDungeonId};
    SeasonId = 0;
    IsReplayMode = true;
    IsOnTop = false;
    _replayStartDate = startTime;
    ReplayStartTime = InfoManager::ToSteady(startTime);
    ReplayNotices = std::move(notices);
}

void BattleEntry::CatchUpReplay() {
    // Taking the earlier start means that the replay can only jump ahead, not back.
    ReplayStartTime = std::min(ReplayStartTime, InfoManager::ToSteady(_replayStartDate));
}

void BattleEntry::StartReplay(DateTime startTime, vyr::BattleType battleType, int32_t stageClassId,
                              Notices notices) {
    SetReplay(startTime, battleType, stageClassId, std::move(notices));
    GameManager::ChangeScene(SceneType::BattleLoading);
}

void BattleEntry::StartVirtualReplay(DateTime startTime, Notices notices) {
    SetReplay(startTime, vyr::BattleType::OnAir, 0, std::move(notices));
    // Has to follow SetReplay, which clears it.
    IsOnTop = true;
    GameManager::AddScene(SceneType::BattleLoading, {}, {});
}

void BattleEntry::StartInit() {
    IsShowLoadingStart = false;
    InitProgress = 0;
}

void BattleEntry::ShowLoadingStart() {
    IsShowLoadingStart = true;
    // Cleared just before the loading screen waits for it; a true left by an earlier match would
    // end that wait at once.
    IsShowLoadingComplete = false;
}

}  // namespace vyr
