// Matches against stored squads, by touches, against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzDragPanel.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/SeasonInstances.h"
#include "engine/Scene.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/pvp/LobbySquadPvPInfo.h"
#include "lobby/pvp/PopupPvPSeasonRanking.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/LobbySquadManager.h"
#include "net/packets/PvpPackets.h"
#include "net/web/RankMessages.h"
#include "server/league/Contests.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Plays through the screen for matches against stored squads: the greetings on entry, the season
// view, the squad view and the ranking. Open stops at the report of the defence, and
// CloseGreetings then clears the popups up to the season view, so the two are called in this
// order. Taps go to the screen, while the results are read from the game's records (Player) and
// the server's (Account). Squads are edited in the screen's TempDeck, which is apart from the deck
// the server keeps.
const std::string Root = "LobbySquadManager/rootObj/";
const std::string Parts = Root + "panel/";
const std::string SeasonView = Parts + "info/";

class PvpScreen : public GameTest {
  protected:
    PvpScreen() { GoToLobby(); }

    static ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
    PlayerAccount& Account() { return *server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now()); }
    // Found anew at each call, and valid only while the squad screen is in the scene, so call it
    // after Open.
    static LobbySquadManager& Screen() {
        return *Scenes::FindObject("LobbySquadManager")->GetComponent<LobbySquadManager>();
    }
    // For buttons that are not ready at once: waits until the path can be tapped and not merely
    // until it is shown.
    void TapSoon(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    // Up to where the squad at home has told how it did.
    void Open() {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad,
                                                   SceneLobbySquadArg{.InitBattleType = BattleType::Pvp});
        // The report of the defence is the last thing waited for. The frames after it give a help
        // popup time to come up, which would otherwise lie over the next taps.
        Until([] { return IsShown("PopupPvPDefRecords/nextButton"); });
        Frames(300);
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(300);
    }
    // The popups come one after another: the report, perhaps a reward, perhaps the season's
    // reward. The last two are closed only if they are there, so this also works when no season
    // has ended.
    void CloseGreetings() {
        TapSoon("PopupPvPDefRecords/nextButton");
        Frames(300);
        if (IsShown("FrontUiManager/popups/PopupReward/okButton")) {
            Tap("FrontUiManager/popups/PopupReward/okButton");
            Frames(300);
        }
        if (!IsShown("PopupSeasonReward")) return;
        Tap("PopupSeasonReward/nextButton");  // the show is cut short, and then over
        Frames(200);
        Tap("PopupSeasonReward/nextButton");
        Frames(300);
    }
};

TEST_F(PvpScreen, ASeasonGoesFromItsRewardToTheNextMatch) {
    Open();
    // A season id other than 0 means that a reward is still waiting; taking it must set the id
    // back to 0 in the game and mark the ended season on the server.
    EXPECT_NE(Player().PvP->RewardSeasonId, 0u);
    CloseGreetings();
    EXPECT_EQ(Player().PvP->RewardSeasonId, 0u);
    const EndedSeason& ended = **Account().Contests->EndedSeasons.Find(uint8_t(RankContentType::Pvp));
    EXPECT_TRUE(ended.IsRewarded);
    EXPECT_FALSE(Screen().IsSquadShown());

    Tap(SeasonView + "nextButton");
    Frames(30);
    EXPECT_TRUE(Screen().IsSquadShown());
    LobbyManager::GetInstance()->ClickBackBtn();  // one step only
    Frames(30);
    EXPECT_TRUE(IsShown(SeasonView + "nextButton"));
    Tap(SeasonView + "nextButton");
    Frames(30);
    const auto* target = Scenes::FindObject(Parts + "info")->GetComponent<LobbySquadPvPInfo>()->GetFocusPlayer();
    // The name is copied before the start, as the next scene takes the place of this one. The
    // match must then be against the very player who was in focus.
    std::string name = target->Name.OrEmpty();
    Tap(Root + "squadObj/start/startButton");
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
    EXPECT_EQ(Player().PvP->BattleTargetData->TargetPlayerName, name);
    EXPECT_EQ(Account().EnteredMatch, BattleType::Pvp);
    EXPECT_EQ(Player().DailyProperty->PvpTryCount, 1);
}

TEST_F(PvpScreen, ARefusedRewardStopsNothing) {
    // Set before the screen opens, so that it is in place whenever the reward is asked for.
    server->RefuseNext(PacketType::PvpGetReward, ResultCode::PvpSeasonError);
    Open();
    TapSoon("PopupPvPDefRecords/nextButton");
    Frames(300);
    if (IsShown("FrontUiManager/popups/PopupReward/okButton")) Tap("FrontUiManager/popups/PopupReward/okButton");
    // CloseGreetings does not fit here: the refusal brings a message in place of the season's
    // reward.
    TapSoon("PopupMessage/okButton");
    Frames(200);
    EXPECT_TRUE(CanTap(SeasonView + "nextButton"));
}

TEST_F(PvpScreen, TheDefenceIsKeptOnlyWhenItIsSaved) {
    Open();
    CloseGreetings();
    uint64_t first = Account().FindDeck(DeckType::PvpDef)->UnitIds.Items()[0];
    // Opens the defence squad, waits until TempDeck holds it, and taps the first two units so that
    // they change places. This alters TempDeck alone.
    auto exchange = [&] {
        Tap(Parts + "defDeckButton");
        Until([] { return Screen().IsSquadShown() && Screen().TempDeck->DeckType == DeckType::PvpDef; });
        Frames(60);
        Tap(Root + "squadObj/unitObjMains0");
        Tap(Root + "squadObj/unitObjMains1");
        EXPECT_NE(Screen().TempDeck->UnitIds.Items()[0], first);
    };
    exchange();
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsShown(SeasonView + "nextButton"); });
    // Going back throws the exchange away: the server still has the old unit in front.
    EXPECT_EQ(Account().FindDeck(DeckType::PvpDef)->UnitIds.Items()[0], first);

    exchange();
    // With the defence squad open, the same button saves instead of starting a match. That is why
    // EnteredMatch is checked below, and why TempDeck must be back at the normal squad.
    Tap(Root + "squadObj/start/startButton");
    Until([] { return IsShown(SeasonView + "nextButton"); });
    EXPECT_NE(Account().FindDeck(DeckType::PvpDef)->UnitIds.Items()[0], first);
    EXPECT_EQ(Screen().TempDeck->DeckType, DeckType::Normal_1);
    EXPECT_NE(Account().EnteredMatch, BattleType::Pvp);
}

TEST_F(PvpScreen, ARankingHasTwoPagesAndNoMore) {
    Open();
    CloseGreetings();
    Tap(SeasonView + "rankingButton");
    Frames(200);
    QzDragPanel& list =
        *Scenes::FindObject("PopupPvPSeasonRanking/rankingList/dragPanel")->GetComponent<QzDragPanel>();
    // A page has 50 ranks. Reaching the end of the first brings the second, which makes 100;
    // reaching the end again must add nothing.
    EXPECT_EQ(list.TotalCount(), 50);
    auto scrollDown = [&] {
        list.MoveByScroll(1);
        list.ScrollView()->Restrict();
        Frames(100);
    };
    scrollDown();
    Until([&] { return list.TotalCount() > 50; });
    EXPECT_EQ(list.TotalCount(), 100);
    scrollDown();
    EXPECT_EQ(Player().PvP->RankingList.size(), 100u);
    EXPECT_EQ(Player().PvP->RankingList[99]->Ranking, 100);
}

}  // namespace
}  // namespace vyr
