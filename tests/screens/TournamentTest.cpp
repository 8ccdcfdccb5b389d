// A cup from the draw of its bracket to the show of the victory, with the program ended on the way.
#include "MatchGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleClearReport.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// Plays a cup by taps in the lobby against the test's server. A cup goes through Open, Choose, the
// OK of the message and then WinMatch for each round, which comes back to the tournament scene by
// itself. The tests compare the widgets with the tournament and the deck held by the client's
// player. One test ends the program between two rounds and moves the clock by a day, the other has
// the server refuse an edit of the deck.
class TournamentTest : public MatchGame {
  protected:
    const std::string Root = "LobbyGameTournamentManager/rootObj/", View = Root + "match/viewObj/";

    // The button has to be free for touches first; the 60 frames after that keep the tap from
    // falling into its very first moment.
    void TapWhenReady(const std::string& button) {
        Until([&] { return CanTap(button); });
        Frames(60);
        Tap(button);
    }
    void Open() {
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameTournament,
                                                      SceneLobbyGameTournament());
        Until([] { return IsCurrent(SceneType::LobbyGameTournament); });
        Frames(200);
        // The help does not come at each visit, so it is closed only if it is there.
        if (CanTap("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(100);
    }
    // Cups count from 0 here but from 1 in TournamentLevel: Choose(1) leads to level 2.
    void Choose(int cup) {
        TapWhenReady(Root + "selectLevel/levelView/levelRow/levelPattern" + std::to_string(cup) + "/cardButton");
    }
    void WinMatch() {
        TapWhenReady(View + "readyButton");
        TapWhenReady("PopupTournamentReady/startButton");
        Until([] { return IsCurrent(SceneType::LobbySquad); });
        Frames(200);
        if (CanTap("PopupHelp/closeButton")) TapWhenReady("PopupHelp/closeButton");  // at the first visit
        TapWhenReady("LobbySquadManager/rootObj/squadObj/start/startButton");
        // The instance is null until the match scene is there, and a win is reported only once the
        // match is running.
        PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
        BattleManager::GetInstance()->clearReport->ReportForcedWin();
        PlayToLobby(SceneType::LobbyGameTournament);
        Frames(200);
    }
    // Goes through the title and signs in again, so that whatever the cup shows afterwards has
    // outlived the end of the program.
    void EndAndStartProgram() {
        GameManager::RestartGame();
        Frames(2);
        GoToTitle();
        Tap("StartManager/startButton");
        Until([] { return IsCurrent(SceneType::LobbyHome); });
        Explorer::Settle();
    }
};

TEST_F(TournamentTest, ACupIsWonRoundByRound) {
    Open();
    Choose(1);  // it needs a victory in the first one
    EXPECT_FALSE(IsShown("PopupMessage"));
    Choose(0);
    TapWhenReady("PopupMessage/okButton");
    Until([&] { return IsShown(View + "readyButton"); });
    // Four schools make two rounds, 4 to 2 to 1, so the second WinMatch below wins the cup.
    EXPECT_EQ(MyPlayer()->Tournament->GetTournamentSchoolClassIds().size(), 4u);
    Frames(300);
    Tap(View + "resetButton");  // there is one a day
    EXPECT_TRUE(IsShown(View + "readyButton"));

    WinMatch();
    EXPECT_EQ(MyPlayer()->Tournament->Round, 1);
    EXPECT_FALSE(IsShown(Root + "match/win"));
    EndAndStartProgram();
    Open();
    WinMatch();
    EXPECT_TRUE(IsShown(Root + "match/win"));
    EXPECT_EQ(TextOf(Root + "match/win/tournamentNameLabel"), "Sprout Cup");
    // The show can be closed only once its touch hint has come.
    Until([&] { return IsShown(Root + "match/win/touchObj"); });
    Tap(Root + "match/win/closeArea");
    Until([&] { return IsShown(View + "readyButton"); });
    EXPECT_EQ(TextOf(View + "currentRoundLabel"), LanguageManager::GetText(LanguageKey::FinalWin));
    Open();
    EXPECT_FALSE(IsShown(Root + "match/win")) << "it was shown";

    // On the next day another cup can be entered, and the victory in the first has opened the one
    // that was refused at the start.
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    Frames(2);
    Explorer::Settle();
    if (CanTap("PopupMessage/okButton")) Tap("PopupMessage/okButton");  // a new day leads home
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
    Open();
    Choose(1);
    TapWhenReady("PopupMessage/okButton");
    Until([&] { return IsShown(View + "readyButton"); });
    EXPECT_EQ(MyPlayer()->Tournament->TournamentLevel, 2);
}

TEST_F(TournamentTest, ARefusedChangeOfTheSchoolLeavesTheSquadAsItWas) {
    Open();
    Choose(0);
    TapWhenReady("PopupMessage/okButton");
    Until([&] { return IsShown(View + "schoolChangeButton"); });
    Frames(300);
    int32_t school = MyPlayer()->DeckList.At(DeckType::Tournament_1)->School;
    // Set before the change is confirmed, so that it meets the very request that the change sends.
    server->RefuseNext(PacketType::DeckEdit, ResultCode::StateError);
    Tap(View + "schoolChangeButton");
    Until([] { return CanTap("PopupDeckSchoolSelect/changeButton"); });
    Frames(60);
    // Takes a school other than the present one, since the same one would be no change: row 1 for
    // school 1, else row 0.
    Tap("PopupDeckSchoolSelect/scrollView/grid/objPattern" + std::to_string(school == 1 ? 1 : 0));
    Tap("PopupDeckSchoolSelect/changeButton");
    TapWhenReady("PopupMessage/okButton");
    Until([] { return !IsShown("PopupDeckSchoolSelect"); });
    // The OK above confirmed the change; this message comes after the selection has closed and
    // tells of the refusal.
    Until([] { return CanTap("PopupMessage/okButton"); });
    EXPECT_EQ(MyPlayer()->DeckList.At(DeckType::Tournament_1)->School, school);
}

}  // namespace
}  // namespace vyr
