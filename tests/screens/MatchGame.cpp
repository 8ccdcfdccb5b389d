/*
 * Enters the kinds of match that a story stage doesn't cover, each by the requests its own packets
 * define. An entry of the table pairs a match type and the screen its result leads to with a
 * function that talks to the server and returns the BattleStart to pass to Begin. Nothing is sent
 * while the table is built: the server's time, the decks and the opponents are those of the moment
 * Enter is called. The functions capture the fixture, so the table must not outlive the test that
 * asked for it.
 */
#include "MatchGame.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "lobby/battleroom/BattleRoomOrders.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/TournamentPackets.h"

namespace vyr {

void MatchGame::FindLiveOpponent() {
    // The deck type is read anew for each search. Get waits for the answer and records a failure
    // if the server refuses.
    RequestRealPvpStart start;
    start.DeckType = GameManager::GetLastDeckType(BattleType::RealPvp);
    Get<ResponseRealPvpStart>(start);
}

std::vector<MatchGame::Kind> MatchGame::Kinds() {
    return {
        {BattleType::DayDungeon, SceneType::LobbyGameDayDungeon,
         [this] {
             // The loop runs on after a hit, so if several dungeons are open today the last one is
             // entered, at its first stage. The ids are read back from the request, so the server
             // and the BattleStart name the same stage.
             DayOfWeek today = GameManager::ServerTime().DayOfWeek();
             RequestDayDungeonStageEnter enter;
             for (const auto& [id, dungeon] : InfoManager::DayDungeonInfos()) {
                 if (!dungeon->OpenDays.Contains(today)) continue;
                 enter.DungeonId = id;
                 enter.StageClassId = dungeon->StageIds[0];
             }
             Get<ResponseDayDungeonStageEnter>(enter);
             return BattleStart{.BattleType = BattleType::DayDungeon,
                                .StageClassId = enter.StageClassId,
                                .DayDungeonId = enter.DungeonId};
         }},
        {BattleType::Tournament, SceneType::LobbyGameTournament,
         [this] {
             // Get waits each time, so the match is asked for only after the reset to level 1 was
             // answered.
             RequestTournamentReset reset;
             reset.TournamentLevel = 1;
             Get<ResponseTournamentReset>(reset);
             RequestTournamentMatchStart start;
             start.DeckType = GameManager::GetLastDeckType(BattleType::Tournament);
             Get<ResponseTournamentMatchStart>(start);
             return BattleStart{.BattleType = BattleType::Tournament};
         }},
        {BattleType::DailyMatch, SceneType::LobbyGameDaily,
         [this] {
             // The first request goes out without a chosen school and serves to learn School1; the
             // same request then repeats with that choice.
             RequestDailyMatchGetInfo info;
             info.SelectSchool = Get<ResponseDailyMatchGetInfo>(info).School1;
             Get<ResponseDailyMatchGetInfo>(info);
             RequestDailyMatchStart start;
             start.UseDeckType = GameManager::GetLastDeckType(BattleType::DailyMatch);
             auto found = Get<ResponseDailyMatchStart>(start);
             // The opponent comes with the answer and isn't part of the BattleStart, so it is kept
             // with the player's records before the match begins.
             MyPlayer()->DailyMatch->TargetData = {found.TargetPlayerName, found.TargetPlayerTotalExp,
                                                   found.TargetDeck, found.TargetCoach, found.TargetUnits};
             return BattleStart{.BattleType = BattleType::DailyMatch};
         }},
        {BattleType::DailyStage, SceneType::LobbyGameDailyStage,
         [this] {
             RequestDailyStageStart start;
             start.SelectedSchool =
                 DailyStageInstance::GetCurrentMatchSchoolData(GameManager::ServerTime(), MyPlayer()->Level())
                     .School_1;
             Get<ResponseDailyStageStart>(start);
             // The school sent to the server is also noted on the client, so that both speak of
             // the same one.
             ClientDailyStageInstance::SetBattleSchoolId(start.SelectedSchool);
             return BattleStart{.BattleType = BattleType::DailyStage};
         }},
        {BattleType::Pvp, SceneType::LobbySquad,
         [this] {
             RequestPvpMatchStart start;
             start.SeasonId =
                 SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, GameManager::ServerTime());
             start.IsBot = true;
             start.TargetId = 3;
             start.DeckType = GameManager::GetLastDeckType(BattleType::Pvp);
             // The account's opponents are replaced by the single entry -3, the negative of the
             // TargetId 3 that is asked for as a bot. This must happen before the request on the
             // next line.
             server->Accounts().Get(GameManager::MyPlayerId(), GameManager::ServerTime())->Opponents = {-3};
             MyPlayer()->PvP->SetBattleTargetData(Get<ResponsePvpMatchStart>(start));
             return BattleStart{.BattleType = BattleType::Pvp, .IsSetPacketListener = true};
         }},
        {BattleType::RealPvp, SceneType::LobbyRealtimePvp,
         [this] {
             FindLiveOpponent();  // nobody else is there: a computer side comes
             return BattleStart{
                 .BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true};
         }},
        {BattleType::FriendPvp, SceneType::LobbyRealtimePvp,
         [this] {
             RequestBattleRoomOrderCreate create;
             create.UseDeckType = GameManager::GetLastDeckType(BattleType::FriendPvp);
             // Tell's result isn't used, so the two waits carry the order: everybody is ready,
             // then Start, then the room says that it has started.
             Tell(create);
             Until(BattleRoomOrders::IsEverybodyReady, LongFrame);  // a neighbour comes
             BattleRoomOrders::Start();
             Until([] { return BattleRoomOrders::Room().IsStarted; });
             return BattleStart{
                 .BattleType = BattleType::FriendPvp, .IsOnlineMode = true, .IsSetPacketListener = true};
         }},
    };
}

}  // namespace vyr
