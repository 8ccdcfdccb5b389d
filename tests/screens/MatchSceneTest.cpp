// Matches as the player enters them: from the loading screen to what the server says of their end.
#include "MatchGame.h"
#include "PlayerState.h"
#include "Rival.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerArrival.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/OnAirTimes.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/VyrBattleSchoolStat.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "lobby/onair/OnAirLiveScore.h"
#include "lobby/shell/LobbyManager.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleAutoButton.h"
#include "match/hud/BattleFocusUnitContainer.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/hud/PopupBattleSkillDetail.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "match/play/BattleReplayManager.h"
#include "match/play/BattleStars.h"
#include "match/result/BattleResultManager.h"
#include "match/rules/VyrBattleNotice.h"
#include "net/NetworkManager.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/TournamentPackets.h"
#include "net/web/OnAirMessages.h"
#include "server/match/MatchHall.h"
#include "tools/Explorer.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

using MatchSceneTest = MatchGame;

TEST_F(MatchSceneTest, AStageIsPlayedFromItsLoadingToItsReport) {
    constexpr int32_t fewPointsLost = 8;
    int32_t exp = MyPlayer()->TotalExp;
    // The shared stage table is changed in place, before the stage is entered. The 8 stands second
    // in the list, and its progress is read below at index 1.
    const_cast<StageInfo*>(InfoManager::StageInfos().At(ShortStage))->ClearStars = {1, fewPointsLost};
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    EXPECT_EQ(MyAccount().EnteredStage, ShortStage);
    BattleManager& match = *BattleManager::GetInstance();
    EXPECT_TRUE(match.IsAuto());
    const std::string board = "BattleManager/rootPanel/scoreBoard/";
    EXPECT_EQ(TextOf(board + "setLabel"), "1 SET");
    // Two points are few enough for the labels to be compared as "0" plus one digit.
    PlayUntil([&] { return match.Match.Scores[0] + match.Match.Scores[1] == 2; });
    // The labels are compared with the scores of the same frame and not with remembered ones, so
    // the wait also holds if another point falls while the board still counts.
    PlayUntil([&] {  // the board counts up after each point
        return std::ranges::all_of(std::array{0, 1}, [&](int team) {
            return TextOf(board + "teamBoxes" + std::to_string(team) + "/scoreLabel") ==
                   "0" + std::to_string(match.Match.Scores[static_cast<size_t>(team)]);
        });
    });
    // Check brings the progress up to date now. At 1:1 it must be 1, the opponent's points; a
    // count of the lead would give 0.
    match.stars->Check();
    EXPECT_EQ(match.stars->Progress().at(1), match.Match.Scores[1]) << "what was lost counts, not the lead";
    PlayUntil([&] { return match.IsEndGame(); });
    // The outcome is remembered here because PlayToLobby ends with the BattleManager gone, and the
    // reference to it must not be used after that.
    bool isWon = match.Match.SetResults[0] > match.Match.SetResults[1];
    EXPECT_EQ(match.Match.WinTeam, isWon ? 1 : 2);
    PlayToLobby(SceneType::LobbyGameStory);
    EXPECT_EQ(MyAccount().EnteredStage, 0);
    // Experience has to grow with a victory and to stay as it was after a defeat, so the check
    // holds whichever way the match ends.
    EXPECT_EQ(MyPlayer()->TotalExp > exp, isWon);
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

TEST_F(MatchSceneTest, ButtonsChangeSpeedAndCameraAndLeave) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    // The buttons are tried only when it is settled who serves first and the lock has gone, as a
    // locked screen would take the taps.
    PlayUntil([&] { return match.Match.IsMyTeamServe || match.Match.SetFirstServeTeam != 0; });
    PlayUntil([] { return !FrontUiManager::IsScreenLocked(); });  // by the effect of the start
    Tap("BattleManager/rootPanel/options/speedButton");
    EXPECT_TRUE(match.IsFastMode);
    // Fast mode multiplies the match's own time scale by 1.4. PlayToLobby later checks that the
    // clock is back at 1, so neither this nor the pause may outlast the match.
    EXPECT_FLOAT_EQ(Clock::Scale(), match.TimeScale() * 1.4f);
    Tap("BattleManager/rootPanel/options/cameraButton");
    EXPECT_EQ(match.options->CameraIndex(), 1);

    Tap("BattleManager/rootPanel/options/optionButton");
    EXPECT_TRUE(match.IsPause);
    EXPECT_EQ(Clock::Scale(), 0);
    // The clock stands at 0 but frames go on, so the popup can come in before its button is
    // tapped.
    Frames(60);
    Tap("PopupBattleSetting/gamePage/continueButton");
    Frames(60);
    EXPECT_FALSE(match.IsPause);

    match.options->SetLock(BattleOptions::ButtonType::Option, true);
    Tap("BattleManager/rootPanel/options/optionButton");
    EXPECT_FALSE(match.IsPause) << "a locked button only says so";
    // The lock covers the button only: the back key has to open the same menu. A frame runs
    // between press and release, so that the key is seen as held.
    Engine::Get<Input>().PressKey(Key::Escape);
    Frames(1);
    Engine::Get<Input>().ReleaseKey(Key::Escape);
    Frames(60);
    EXPECT_TRUE(match.IsPause);
    Tap("PopupBattleSetting/gamePage/giveUpButton");
    Frames(60);
    Tap("PopupMessage/okButton");
    PlayToLobby(SceneType::LobbyGameStory);
    // The server forgets the entered stage once the end was reported, so 0 here shows that giving
    // up has reached it.
    EXPECT_EQ(MyAccount().EnteredStage, 0);
}

// Whatever the court shows then: the end waits for none of it.
TEST_F(MatchSceneTest, AMatchEndsAtOnceWhenItIsGivenUp) {
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    const std::string card = "BattleManager/rootPanel/skillContainer/obj/cards0";
    // Set anew in each round below. The lambdas capture the variable by reference, so they follow
    // the current match, but they must not run before the first Begin.
    BattleManager* match = nullptr;
    auto canChoose = [&] { return match->IsWaitingSelect() && CanTap(card); };
    // Automatic play is off, so on its way to the wanted state the match would wait at each card.
    // Choosing the first one whenever it can be tapped keeps it moving.
    auto playTo = [&](BattleGameState state) {
        PlayUntil([&] {
            if (canChoose()) Tap(card);
            return match->GameState == state;
        });
    };
    // Starts the show on a unit directly instead of waiting until somebody plays the skill. Two
    // frames are enough for it to be under way when the match is given up.
    auto show = [&](int32_t skillClassId) {
        match->GetCourtTeamUnits(1)[0]->PlaySkillDirection(
            InfoManager::SkillInfos().At(skillClassId), *InfoManager::SkillDirectionInfos().At(skillClassId));
        engine->Frames(2, 0.06f);
    };
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"a card is to be chosen", [&] { PlayUntil(canChoose); }},
        {"one was chosen",
         [&] {
             PlayUntil(canChoose);
             Tap(card);
         }},
        {"a serve", [&] { playTo(BattleGameState::Serve); }},
        {"a point, with its scorer", [&] { playTo(BattleGameState::Score); }},
        {"a cut-in stops the clock", [&] { show(2051); }},
        {"a skill holds the match", [&] { show(4081); }},
        {"a substitution",
         [&] {
             // The unit at index 1 goes and the one at index 7 comes. The moment is reached when
             // the board that announces the change is visible, not when it was ordered.
             match->OrderChangeUnit(match->GetTeamUnits(1)[1]->Id, match->GetTeamUnits(1)[7]->Id);
             PlayUntil([&] {
                 if (canChoose()) Tap(card);
                 return IsShown("BattleManager/rootPanel/unitChangeBoard/boardsObj/boards0");
             });
         }},
        {"the last point is over, and the match is won", [&] {
             // Automatic play brings the end quickly. The local play can be finished while the
             // screen still shows the last point, so GiveUpGame meets a match that is already
             // decided.
             match->autoButton->SetAuto(true);
             PlayUntil([&] { return !match->LocalBattlePlay()->IsPlaying(); });
         }}};
    for (const auto& [name, reach] : moments) {
        SCOPED_TRACE(name);
        EnterStage(ShortStage);
        Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
        match = BattleManager::GetInstance();
        // Each round starts from the first wait for a serve, so that no moment depends on the
        // effects of the start.
        PlayUntil([&] { return match->GameState == BattleGameState::ReadyServe; });
        reach();
        match->GiveUpGame();
        // Three steps of 0.06 seconds, 0.18 in all, are what the match gets to end. A show that
        // had to run out first would take longer and fail here.
        engine->Frames(3, 0.06f);
        EXPECT_FALSE(match->Match.IsPlaying) << Report();
        PlayToLobby(SceneType::LobbyGameStory);
    }
}

// The serve waits for it, and nobody else would go on.
TEST_F(MatchSceneTest, ARefusedSubstitutionHoldsNobodyUp) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    // The order is given while the own team is about to serve, because that is the point at which
    // a substitution holds the match.
    PlayUntil([&] { return match.GameState == BattleGameState::ReadyServe && match.Match.IsMyTeamServe; });
    auto units = match.GetCourtTeamUnits(1);
    // Both units are on court, so the exchange can't be carried out. If the refused order stayed
    // pending, Serve would not be reached and PlayUntil would fail after its 12000 frames.
    match.OrderChangeUnit(units[0]->Id, units[1]->Id);  // who plays already
    PlayUntil([&] { return match.GameState == BattleGameState::Serve; });
    EXPECT_FALSE(match.IsChangingOrder());
}

TEST_F(MatchSceneTest, StandsStillUntilALostLineIsBackAndThePlayerToo) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    PlayUntil([&] { return match.Match.SetFirstServeTeam != 0 && !FrontUiManager::IsScreenLocked(); });
    constexpr int32_t special = 4081;
    // The skill is started by hand to have the screen locked at the moment the line goes.
    match.GetCourtTeamUnits(1)[0]->PlaySkillDirection(InfoManager::SkillInfos().At(special),
                                                      *InfoManager::SkillDirectionInfos().At(special));
    PlayUntil([] { return FrontUiManager::IsScreenLocked(); });
    LoseLine();  // while a skill holds the match
    // Counts the frames in which the match runs on although the line is lost. It isn't reset
    // later: up to three are allowed for the first loss, and up to five for both counted losses
    // together.
    int unheld = 0;
    PlayUntil([&] {
        unheld += !match.IsPause;
        return IsShown("PopupBattleSetting");
    });
    EXPECT_LE(unheld, 3);
    // The line is back by now, yet the match has to stay paused until the player says so.
    Frames(60);
    EXPECT_TRUE(match.IsPause);
    Tap("PopupBattleSetting/gamePage/continueButton");
    Frames(60);
    EXPECT_FALSE(match.IsPause);

    const std::string button = "BattleManager/rootPanel/memberChange/changeButton";
    // The button is used only between rotations, when the popup can be opened.
    PlayUntil([&] { return !match.IsRotating() && CanTap(button); });
    Tap(button);
    Frames(60);
    LoseLine();
    // Two waits are needed: right after the loss the old login may still count as complete, and a
    // single wait for it would be met before anything has happened.
    PlayUntil([] { return !SignManager::IsLoginComplete(); });
    PlayUntil([] { return SignManager::IsLoginComplete(); });
    Frames(60);
    EXPECT_TRUE(match.IsPause && IsShown("PopupBattleMemberChange")) << "it is open still";
    LoseLine();
    // Closing the popup would normally let the match go on. As the line was lost just before, the
    // pause has to pass over to the settings popup instead.
    PopupManager::CloseTop();
    PlayUntil([&] {
        unheld += !match.IsPause;
        return IsShown("PopupBattleSetting");
    });
    EXPECT_LE(unheld, 5);
    Frames(60);
    Tap("PopupBattleSetting/gamePage/continueButton");
    Frames(60);
    EXPECT_FALSE(match.IsPause);
}

TEST_F(MatchSceneTest, AnEventThatEndsDuringTheMatchIsNoDefeat) {
    constexpr int32_t eventStage = 600101;
    // The id is read while the event is still running; the list it comes from is emptied below.
    uint32_t event = MyPlayer()->GetActEventSchedule(GameManager::ServerTime())->Id;
    // EnterStage can't be used here, since the request must also name the event's schedule. The
    // same id goes into the BattleStart.
    RequestStageEnter enter;
    enter.StageClassId = eventStage;
    enter.DeckType = DeckType::Normal_1;
    enter.ActEventScheduleId = event;
    Get<ResponseStageEnter>(enter);
    Begin({.BattleType = BattleType::Story, .StageClassId = eventStage, .ActEventId = event});
    // Emptying the client's list once the match plays makes the event end in the middle of it.
    MyPlayer()->ActEventScheduleList.Clear();
    PlayUntil([] { return CanTap("PopupMessage/okButton"); });
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), LanguageManager::GetText(LanguageKey::ActEventScheduleEnd));
    Tap("PopupMessage/okButton");
    PlayUntil([] { return CanTap("PopupReward/okButton"); });  // what it has brought all the same
    // The reward popup gets time to finish its show before it is closed.
    Frames(300);
    Tap("PopupReward/okButton");
    // The way leads to the home screen, as the screen of an event that is over is no place to
    // return to.
    PlayToLobby(SceneType::LobbyHome);
}

// Then there is nothing to wait for, and nobody to answer who gives up.
TEST_F(MatchSceneTest, AMatchThatFailsLeadsHome) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    // Static, because the units keep its address: it has to live as long as they do, also when the
    // test stops early.
    static const UnitSkillInfo::UnitSkill none(0);
    for (VyrBattleUnitInstance* unit : BattleManager::GetInstance()->LocalBattlePlay()->GetAllUnits())
        unit->ClassSkills = &none;
    PlayUntil([] { return CanTap("PopupMessage/okButton"); });
    // The failure has to be logged once and not again in each further frame.
    EXPECT_EQ(Log::Count(LogLevel::Error), 1u);
    Tap("PopupMessage/okButton");
    PlayToLobby(SceneType::LobbyHome);
}

TEST_F(MatchSceneTest, ANewcomersFirstMatchWaitsUntilItsCardsAreExplained) {
    PlayerPrefs::SetLocalValue(PlayerPrefKey::FirstNewHelpCheck, "");
    // The marks are loaded again so that the changed setting counts; otherwise those loaded
    // earlier would still hold.
    InterfaceMarks::LoadInterfaceMarks();
    EnterStage(ShortStage);
    // Begin would not do here: it waits until the match plays, which isn't so before the help is
    // closed, and would run into the limit of frames.
    BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    PlayUntil([] { return IsShown("PopupHelp/closeButton"); });
    Frames(60);
    BattleManager& match = *BattleManager::GetInstance();
    EXPECT_TRUE(match.IsPause);
    EXPECT_FALSE(match.Match.IsPlaying);
    Tap("PopupHelp/closeButton");
    PlayUntil([&] { return match.Match.IsPlaying; });
    EXPECT_FALSE(match.IsPause);
    // Closing the help has to mark it as seen, or it would hold up the next match as well.
    EXPECT_FALSE(InterfaceMarks::IsShowFirstHelp(HelpType::Battle, 0));
}

TEST_F(MatchSceneTest, WaitsWhileTheProgramIsBehindOthers) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    // Runs the listeners directly with true for gone and false for back, as no real window changes
    // here.
    Engine::Get<Input>().BackgroundChanged.Run(true);
    PlayUntil([&] { return match.IsPause; });  // the effect of its start comes to an end first
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    // Coming back must not resume the match by itself; only the button below does.
    Engine::Get<Input>().BackgroundChanged.Run(false);
    Frames(60);
    EXPECT_TRUE(match.IsPause) << "until the player goes on";
    Tap("PopupBattleSetting/gamePage/continueButton");
    Frames(60);
    EXPECT_FALSE(match.IsPause);
}

// After a lost line the match that waits and a screen that was asked for come in the same frame.
TEST_F(MatchSceneTest, AScreenThatWasAboutToOpenStaysAway) {
    EnterStage(ShortStage);
    // The quest screen is asked for first and the match right after it. Begin returns only when a
    // match plays, so it would fail if the other screen took its place.
    Scenes::LoadSoon(EnumName(SceneType::LobbyQuest), true);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

TEST_F(MatchSceneTest, WithoutAMatchItsLoadingLeadsHome) {
    GameManager::ChangeScene(SceneType::BattleLoading);
    // The test starts in the lobby, so this first wait makes sure that the loading screen was
    // reached at all. Without it the second one could be met before anything has changed.
    PlayUntil([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
    PlayUntil([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

TEST_F(MatchSceneTest, DoesNotBeginWithoutThePlayer) {
    EnterStage(ShortStage);
    BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    // The manager exists some time before the match plays. The program goes to the background in
    // this gap, so neither Begin nor a wait for IsPlaying would be of use.
    PlayUntil([] { return BattleManager::GetInstance() != nullptr; });
    Engine::Get<Input>().BackgroundChanged.Run(true);  // while it loads
    PlayUntil([] { return IsShown("PopupBattleSetting"); });
    EXPECT_TRUE(BattleManager::GetInstance()->IsPause);
    // Having no serve yet shows that the match has not started behind the popup.
    EXPECT_NE(BattleManager::GetInstance()->GameState, BattleGameState::Serve);
}

TEST_F(MatchSceneTest, TheSidesChangeBetweenSets) {
    auto& stage = const_cast<StageInfo&>(*InfoManager::StageInfos().At(ShortStage));
    // Small limits bring the change of sides quickly, and they are set before the stage is
    // entered. Two sets are needed for the victory, which the check on the larger set result
    // confirms.
    stage.WinSetScore = 2, stage.WinScore = 3;
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    // A reference, so the waits see each new result. It points into the match and must not be used
    // after PlayToLobby.
    const auto& sets = match.Match.SetResults;
    BattleCourt::CourtType first = match.GetCurrentCourtType(1);
    PlayUntil([&] { return sets[0] + sets[1] == 1; });
    // A finished set isn't enough: the teams change over before the next serve, so their sides are
    // compared only at that serve.
    PlayUntil([&] { return match.GameState == BattleGameState::Serve; });
    EXPECT_NE(match.GetCurrentCourtType(1), first);
    EXPECT_EQ(TextOf("BattleManager/rootPanel/scoreBoard/setLabel"), "2 SET");
    EXPECT_EQ(match.GetCourtTeamUnits(1).size(), 6u);
    PlayUntil([&] { return match.IsEndGame(); });
    EXPECT_EQ(std::max(sets[0], sets[1]), 2);
    PlayToLobby(SceneType::LobbyGameStory);
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

TEST_F(MatchSceneTest, TheTeamRunsToWhoHasScored) {
    constexpr int32_t longStage = 110304;  // among so many points there is a great one
    EnterStage(longStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = longStage});
    BattleManager& match = *BattleManager::GetInstance();
    PlayUntil([&] {
        // No unit may belong to the last score, so the null check below has to come before the
        // scorer's team is read.
        const BattleUnit* scorer = match.GetUnit(match.LastScoreData.UnitId);
        // A point can also come from a mistake of the other side. Then the unit isn't of the team
        // that scores, and nobody runs to it.
        if (match.GameState != BattleGameState::Score || !scorer || scorer->Team != match.GetScoreTeam())
            return false;
        // The whole team on court has to be within a distance of 3. The scorer is among them, with
        // a distance of 0.
        return std::ranges::all_of(match.GetCourtTeamUnits(scorer->Team), [&](const BattleUnit* unit) {
            return glm::distance(unit->ScenePosition(), scorer->ScenePosition()) < 3;
        });
    });
    // After the celebration the match has to go on, to the next serve or to its end.
    PlayUntil([&] { return match.GameState == BattleGameState::Serve || match.IsEndGame(); });
}

TEST_F(MatchSceneTest, ThePlayerChoosesACardInTime) {
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    BattleSkillContainer& cards = *match.skillContainer;
    // The clock runs slower than 1 while the player chooses, so the scale tells that the cards are
    // not merely on their way in.
    PlayUntil([&] { return cards.IsPlaying() && Clock::Scale() < 1; });
    BattleUnit& unit = *cards.Unit();
    EXPECT_TRUE(unit.IsMyUnit);
    EXPECT_TRUE(match.IsWaitingSelect());
    Tap(*Scenes::FindObject("BattleManager/rootPanel/skillContainer/obj/cards0")
             ->GetComponentInChildren<TouchBox>());
    // The tap has to count at once, without waiting for the server or the next step of play.
    EXPECT_FALSE(cards.IsPlaying());
    EXPECT_FALSE(match.IsWaitingSelect());
    match.HideUi();  // as the show of a skill does
    match.ShowUi();
    // The wait ends either way, when the unit's panel has gone or when cards have wrongly come
    // back, and the next line tells the two apart.
    PlayUntil([&] { return !cards.focusUnitContainer->IsActive() || cards.IsPlaying(); });
    EXPECT_FALSE(cards.IsPlaying()) << "who has chosen does not stay on the screen";
    // The choice has reached the play itself once a skill class is noted for this unit.
    PlayUntil([&] { return match.GetSelectSkillClassId(unit.Id) != 0; });

    // Without a tap the time chooses.
    PlayUntil([&] { return cards.IsPlaying(); });
    // Nobody taps in this round, so the cards can only go because the time for choosing has run
    // out.
    PlayUntil([&] { return !cards.IsPlaying(); });
    match.autoButton->SetAuto(true);  // the rest is quicker so
    PlayUntil([&] { return match.IsEndGame(); });
    PlayToLobby(SceneType::LobbyGameStory);
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

// Also before the story has opened automatic play.
TEST_F(MatchSceneTest, ARunThatRepeatsAStagePlaysItself) {
    const std::string panel = "BattleManager/rootPanel/stageAutoRepeat/";
    // Without this cleared stage the automatic play counts as locked, and the setting is off as
    // well. The run has to switch it on against both.
    MyPlayer()->StageClearList.Remove(ClientConstantInfo::Battle.EnableAutoStageClassId);
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    MyPlayer()->StageAutoRepeat->SetAutoRepeat(true);
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    EXPECT_TRUE(match.IsAuto());
    PlayUntil([&] { return CanTap(panel + "repeatBtn"); });
    // Ending the run takes back what it had lent: automatic play stops and its button is locked
    // again.
    Tap(panel + "repeatBtn");
    EXPECT_FALSE(match.IsAuto());
    EXPECT_TRUE(match.autoButton->IsLock()) << "it was open for the run only";

    // The second tap doesn't start the run at once but opens its settings. Automatic play comes
    // back when they are confirmed and the pause is over.
    Tap(panel + "repeatBtn");
    PlayUntil([] { return CanTap("PopupStageAutoSetting/okButton"); });
    Tap("PopupStageAutoSetting/okButton");
    PlayUntil([&] { return !match.IsPause; });
    EXPECT_TRUE(match.IsAuto());
}

// No camera draws then.
TEST_F(MatchSceneTest, CardsComeAndGoWhileTheDeviceSleeps) {
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    BattleSkillContainer& cards = *match.skillContainer;
    FrontUiSleepMode& sleep = *FrontUiManager::GetInstance()->sleepMode;
    // The sleeping screen is shown first, and then the options of the match are told of it; the
    // cards have to come in under both.
    sleep.Show();
    match.options->SetSleepMode();
    PlayUntil([&] { return cards.IsPlaying() && Clock::Scale() < 1; });
    const BattleUnit& unit = *cards.Unit();
    // The popup is opened directly for a card, with any skill of the unit and a close that does
    // nothing. It has to come and go as well while no camera draws.
    PopupManager::Show<PopupBattleSkillDetail>(
        {.unit = unit.UnitInfo,
         .skill = unit.AllSkills.begin()->second.Data,
         .level = 1,
         .card = Scenes::FindObject("BattleManager/rootPanel/skillContainer/obj/cards0"),
         .close = [] {}});
    Frames(30);
    PopupManager::CloseTop();
    // Nobody can tap below the sleeping screen, so the choice is left to the clock.
    PlayUntil([&] { return !cards.IsPlaying(); });
    sleep.Hide();
    // The cards of the next choice have to be tappable again, which shows that sleeping has left
    // nothing out of place.
    PlayUntil(
        [&] { return cards.IsPlaying() && CanTap("BattleManager/rootPanel/skillContainer/obj/cards0"); });
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

TEST_F(MatchSceneTest, ACardThatIsHeldTellsWhatItDoesAndIsNotPlayed) {
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    const std::string card = "BattleManager/rootPanel/skillContainer/obj/cards0",
                      popup = "PopupBattleSkillDetail";
    PlayUntil([&] { return match.skillContainer->IsPlaying() && Clock::Scale() < 1 && CanTap(card); });
    // A touch of 0.3 seconds is still a tap and plays the card, while one of 0.8 seconds opens the
    // description. The limit between the two lies somewhere in that range.
    Hold(card, 0.3f);
    EXPECT_FALSE(IsShown(popup)) << "too short: it was played";
    PlayUntil([&] { return !match.skillContainer->IsPlaying(); });

    PlayUntil([&] { return match.skillContainer->IsPlaying() && Clock::Scale() < 1 && CanTap(card); });
    Hold(card, 0.8f);
    ASSERT_TRUE(IsShown(popup));
    // The card's place is read while the popup is open, and the copy has to lie less than 1 away
    // from it, so that it seems to be the same card.
    glm::vec3 place = Scenes::FindObject(card)->Position();
    EXPECT_TRUE(match.IsPause);
    EXPECT_LT(glm::distance(Scenes::FindObject(popup + "/cardObj")->Position(), place), 1)
        << "its copy covers it";
    // Closing the description ends its pause, but it must not be taken for a choice: the cards
    // still wait.
    Tap(popup + "/cardObj");
    Frames(30);
    EXPECT_FALSE(IsShown(popup));
    EXPECT_FALSE(match.IsPause);
    EXPECT_TRUE(match.skillContainer->IsPlaying()) << "it is still to be chosen";
}

TEST_F(MatchSceneTest, APlayerFromTheBenchComesOn) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    BattleManager& match = *BattleManager::GetInstance();
    // Before the first serving team is known and the lock has gone, the button can't be relied on.
    PlayUntil([&] { return match.Match.SetFirstServeTeam != 0 && !FrontUiManager::IsScreenLocked(); });
    const std::string popup = "PopupBattleMemberChange/";
    auto open = [&] {
        PlayUntil([&] {
            return !match.IsRotating() && CanTap("BattleManager/rootPanel/memberChange/changeButton");
        });
        Tap("BattleManager/rootPanel/memberChange/changeButton");
        Frames(60);
        EXPECT_TRUE(match.IsPause);
    };
    // Takes a place as the rotation counts it, from 1: place 5 is the widget memberObjs4.
    auto tapPlace = [&](int place) {
        Tap(*Scenes::FindObject(popup + "memberObjs" + std::to_string(place - 1) + "/iconObj")
                 ->GetComponentInChildren<TouchBox>());
    };
    // Set by hand, so that the popup shows the serving values whoever has the ball in this match.
    match.Match.IsMyTeamServe = true;
    open();
    EXPECT_NE(TextOf(popup + "memberObjs0/overallObj/atkLabel"), "") << "how well each of them serves";
    const BattleUnit* out = match.GetUnitByRotatePosition(1, 5);
    const BattleUnit* in = match.GetUnitByRotatePosition(1, 8);
    ASSERT_TRUE(out && in);
    // The first tap picks place 5 and the second drops it again. The pair is then chosen from the
    // bench's side, 8 before 5, and completing it closes the popup and lets the match go on.
    tapPlace(5);
    tapPlace(5);  // not so
    tapPlace(8);
    tapPlace(5);
    Frames(60);
    EXPECT_FALSE(match.IsPause);
    // The units are looked up again by id from here on, since the exchange takes place only later
    // in the play.
    uint32_t outId = out->Id, inId = in->Id;
    // The change may be in progress or already done when it is first noticed. The next wait then
    // demands the result: places 1 to 6 are on court, higher ones on the bench.
    PlayUntil([&] { return match.ChangeCourtUnitId() == outId || match.GetUnit(inId)->RotatePosition <= 6; });
    PlayUntil([&] { return match.GetUnit(inId)->RotatePosition <= 6; });
    EXPECT_GT(match.GetUnit(outId)->RotatePosition, 6);
}

TEST_F(MatchSceneTest, AStoredMatchPlaysAgainAndABroadcastIsJoinedWhereItStands) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage, .IsRecord = true});
    // Copies the scores in each frame, so that the last ones are still known when the manager has
    // gone together with the end. A test that read them afterwards would have no match to ask.
    auto playToEnd = [&](SceneType screen) {  // the match may go in the frame in which it ends
        std::array<uint8_t, 2> scores{};
        PlayUntil([&] {
            const BattleManager* match = BattleManager::GetInstance();
            if (match) scores = match->Match.Scores;
            return !match || match->IsEndGame();
        });
        PlayToLobby(screen);
        return scores;
    };
    std::array<uint8_t, 2> scores = playToEnd(SceneType::LobbyGameStory);

    BattleReplayManager& replays = BattleReplayManager::Now();
    // Reading the records again for the same player, as after a login, shows that the match was
    // stored and not just kept in memory.
    replays.Init(GameManager::PatchPath(), std::to_string(GameManager::MyPlayerId()));  // a new login
    ASSERT_TRUE(replays.GetLocalReplayData(1));
    EXPECT_EQ(replays.GetLocalReplayData(1)->StageClassId, ShortStage);
    // Just one match was recorded, so the second place has to be empty.
    EXPECT_TRUE(replays.GetLocalReplayNoticeList(2).empty());
    BattleEntry::Notices notices = replays.GetLocalReplayNoticeList(1);
    ASSERT_FALSE(notices.empty());

    // The given start decides where the replay stands: with the present time it runs from the
    // beginning, with an earlier one it is joined that much later.
    auto replay = [&](BattleType type, DateTime start) {
        BattleEntry::Now().StartReplay(start, type, 0, notices);
        PlayUntil(
            [] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    };
    replay(BattleType::Story, GameManager::ServerTime());
    // The stored notices have to lead to the same points as the match they were taken from.
    EXPECT_EQ(playToEnd(SceneType::LobbyGameStory), scores);

    // Adds up the notices' play times, including the one that brings the first point, and one
    // second more. With notices of 3, 4 and 5 seconds and the point in the third, the broadcast
    // would have begun 13 seconds ago.
    double seconds = 1;  // after the first point
    for (const auto& notice : notices) {
        seconds += notice->GetPlayTimeSeconds();
        auto isPoint = [](const auto& data) {
            // To yields null for a result of another kind, so only score results with a point in
            // them count.
            const auto* score = data.template To<VyrBattleActionResultScore>();
            return score && score->ScoreA + score->ScoreB > 0;
        };
        if (std::ranges::any_of(*notice, isPoint)) break;
    }
    replay(BattleType::OnAir, GameManager::ServerTime() - TimeSpan::FromSeconds(seconds));
    std::array<uint8_t, 2> joined{};
    // Notes the scores in passing, and is met once the match has left InitGame or has gone
    // already.
    auto look = [&] {
        const BattleManager* match = BattleManager::GetInstance();
        if (match) joined = match->Match.Scores;
        return !match || match->GameState != BattleGameState::InitGame;  // a short match may be over by then
    };
    PlayUntil(look);
    // The scores may come a little after the state has changed, so a few more frames are looked
    // at.
    for (int frame = 0; frame < 5; frame++) {
        Frames(1);
        look();
    }
    EXPECT_GT(joined[0] + joined[1], 0);
    // The device's clock jumps back by an hour in mid-broadcast. Playing on to the end shows that
    // the match doesn't wait for that hour to pass again.
    Clock::SetUtcNow(Clock::UtcNow().AddHours(-1));  // summer time ends
    playToEnd(SceneType::LobbyOnAir);

    replay(BattleType::OnAir, GameManager::ServerTime());
    Tap("BattleManager/rootPanel/options/chatButton");
    PlayUntil([] { return IsShown("PopupChat"); });
    PlayUntil([] { return BattleManager::GetInstance()->IsEndGame(); });
    // 200 steps of 0.06 seconds are 12 seconds after the end, in which the result must not push
    // the open chat away.
    engine->Frames(200, 0.06f);
    EXPECT_TRUE(IsShown("PopupChat")) << "he may be writing";
    PopupManager::CloseTop();
    PlayToLobby(SceneType::LobbyOnAir);
}

TEST_F(MatchSceneTest, AGameOfTheLeagueIsWatchedWhileItIsOnTheAir) {
    BattleReplayManager& onAir = BattleReplayManager::Now();
    const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();  // the home screen asked for it
    uint32_t season = info.Season->SeasonId, gameId = info.Games[1]->GameId;
    uint8_t today = static_cast<uint8_t>(info.CurrentDayId);
    DateTime start = OnAirTimes::GetCurrentStartGameDate(info);
    ASSERT_LT(GameManager::ServerTime(), start);
    // Turns a request with a callback into a call that waits. The callback writes to a local
    // variable, which is safe to refer to only because the function doesn't return before the
    // answer is there.
    auto end = [&](const std::function<void(OnAirData::End)>& ask) {
        std::optional<bool> result;
        ask([&](bool isSuccess) { result = isSuccess; });
        Until([&] { return result.has_value(); });
        return *result;
    };

    // Before it begins only yesterday's results are there.
    onAir.ShowOnAir(gameId);
    Frames(3);
    EXPECT_EQ(GameManager::CurrentScene(), SceneType::LobbyHome);
    EXPECT_TRUE(end([&](auto done) { onAir.RefreshDayResult(season, uint8_t(today - 1), done); }));
    ASSERT_TRUE(onAir.DayResult());
    // The server has no results for today yet. The refusal must also clear yesterday's, which are
    // still held from the request before.
    EXPECT_FALSE(end([&](auto done) { onAir.RefreshDayResult(season, today, done); }));
    EXPECT_FALSE(onAir.DayResult()) << "they would pass for today's";
    EXPECT_TRUE(onAir.IsRefreshDayResult(season, today));

    // The way to ten minutes after the start is measured in server time and then added to the
    // device's clock, so a difference between the two clocks doesn't matter.
    Clock::SetUtcNow(Clock::UtcNow() + (start.AddMinutes(10) - GameManager::ServerTime()));
    Frames(1);
    std::optional<BattleReplayPort::OnAirState> state;
    onAir.CheckOnAir([&](auto result) { state = result; });
    Until([&] { return state.has_value(); });
    ASSERT_EQ(*state, BattleReplayPort::OnAirState::Ready) << Report();
    EXPECT_EQ(onAir.DayResult()->GameResults.size(), info.Games.size());
    EXPECT_EQ(onAir.PrevDayResult()->GameResults.size(), info.Games.size());
    EXPECT_EQ(onAir.OnAirUnitRecords()->CheckDayId, today - 1);

    onAir.ShowOnAir(gameId);
    PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    const BattleManager& match = *BattleManager::GetInstance();
    // The match first catches up with what was played before the player came, and its scores say
    // nothing until it has left InitGame.
    PlayUntil([&] { return match.GameState != BattleGameState::InitGame; });
    // Ten minutes after the start some points must have been played. Won sets are added because
    // the points begin again at 0 with each set.
    EXPECT_GT(match.Match.Scores[0] + match.Match.Scores[1] + match.Match.SetResults[0], 5);
    EXPECT_TRUE(CanTap("BattleManager/rootPanel/options/chatButton"));
    // 600 steps of 0.06 seconds make 36 seconds, long enough for a drift to show. The label has to
    // agree with the server's clock and not with the frames counted: 636 seconds would read 10:36.
    engine->Frames(600, 0.06f);  // it runs a little faster or slower
    auto seconds = static_cast<int>((GameManager::ServerTime() - start).TotalSeconds());
    EXPECT_EQ(TextOf("BattleManager/rootPanel/scoreBoard/timeLabel"),
              FormatText("{0:00}:{1:00}", seconds / 60, seconds % 60));

    // The clock jumps ahead while no frame runs. The match then has 36 seconds of play to make up
    // for the three minutes.
    Clock::SetUtcNow(Clock::UtcNow().AddMinutes(3));  // the device sleeps
    engine->Frames(600, 0.06f);
    double passed = (GameManager::ServerTime() - start).TotalSeconds();
    EXPECT_EQ(TextOf("BattleManager/rootPanel/scoreBoard/timeLabel"),
              FormatText("{0:00}:{1:00}", static_cast<int>(passed) / 60, static_cast<int>(passed) % 60));
    // A second reckoning of the same game, from its data and the time passed. The sets must be
    // equal; the points may differ by one, as a rally can be just ending on the court.
    OnAirLiveScore live;
    live.Follow(*onAir.GetOnAirGameData(gameId), passed);
    for (size_t team = 0; team < 2; team++) {
        EXPECT_EQ(match.Match.SetResults[team], live.Sets[team]);
        EXPECT_NEAR(match.Match.Scores[team], live.Points[team], 1);
    }

    constexpr double loadSeconds = 4;
    // The sum stops before the notice that ends the first set, since the check comes before the
    // addition. It is the time at which that notice begins.
    double firstSet = 0;  // who comes at its end sees the next one
    for (const auto& notice : match.Notices()) {
        auto isEnd = [](const auto& data) {
            const auto* result = data.template To<VyrBattleActionResultSetResult>();
            return result && result->SetScoreA + result->SetScoreB > 0;
        };
        if (std::ranges::any_of(*notice, isEnd)) break;
        firstSet += notice->GetPlayTimeSeconds();
    }
    // Loading is reckoned with 4 seconds: if the set's last notice begins at 300 seconds, the
    // replay is given a start 296 seconds ago and gets there about when the court is ready.
    BattleEntry::Now().StartReplay(GameManager::ServerTime() - TimeSpan::FromSeconds(firstSet - loadSeconds),
                                   BattleType::OnAir, 0, {match.Notices()});
    // The old match is still there when the new one is asked for. The Ref becomes empty when it
    // goes, so the wait can't take the old match for the new one; the reference to it must not be
    // used from here on.
    Ref<BattleManager> before = BattleManager::GetInstance();
    PlayUntil([&] {
        const BattleManager* next = BattleManager::GetInstance();
        return !before && next && next->Match.IsPlaying && next->GameState != BattleGameState::InitGame;
    });
    const BattleManager::Standing& joined = BattleManager::GetInstance()->Match;
    // One set is over and no point of the next is played, so the match was joined in the second
    // set and not at the end of the first.
    EXPECT_EQ(joined.SetResults[0] + joined.SetResults[1], 1);
    EXPECT_EQ(joined.Scores[0] + joined.Scores[1], 0);
}

TEST_F(MatchSceneTest, ARefusedReportLeadsHome) {
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    // The server no longer knows of an entered stage, so it refuses the report that follows from
    // giving up.
    MyAccount().EnteredStage = 0;
    BattleManager::GetInstance()->GiveUpGame();
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(60);
    Tap("PopupMessage/okButton");
    // The refusal leads to the home screen and not to the story's, where a normal end would lead.
    PlayToLobby(SceneType::LobbyHome);
}

TEST_F(MatchSceneTest, AFirstClearOpensTheNextStageOfItsSet) {
    auto win = [&](const BattleStart& start, SceneType screen) {
        Begin(start);
        // The victory is reported without playing the match, since only the stage that it opens
        // matters here.
        BattleManager::GetInstance()->clearReport->ReportForcedWin();
        PlayUntil([] { return BattleResultManager::GetInstance() != nullptr; });
        // Read while the result is on the screen; PlayToLobby closes it.
        int32_t opened = BattleResultManager::GetInstance()->Outcome().OpenStageClassId;
        PlayToLobby(screen);
        return opened;
    };
    RequestDayDungeonStageEnter dungeon;
    dungeon.DungeonId = 3;  // on Wednesdays
    dungeon.StageClassId = 500301;
    Get<ResponseDayDungeonStageEnter>(dungeon);
    // The first clear of 500301 has to open 500302, the next stage of the same dungeon.
    EXPECT_EQ(win({.BattleType = BattleType::DayDungeon, .StageClassId = 500301, .DayDungeonId = 3},
                  SceneType::LobbyGameDayDungeon),
              500302);

    auto event = MyPlayer()->GetEventStageSchedule(GameManager::ServerTime());
    ASSERT_TRUE(event);
    MyPlayer()->EventStageClearList.GetOrAdd(event->Id);  // its screen has fetched them
    // The request is built by hand because it must carry the schedule of the event, which
    // EnterStage doesn't set.
    RequestStageEnter enter;
    enter.StageClassId = 700101;
    enter.DeckType = DeckType::Normal_1;
    enter.EventStageScheduleId = event->Id;
    Get<ResponseStageEnter>(enter);
    EXPECT_EQ(win({.BattleType = BattleType::Story, .StageClassId = 700101, .EventStageId = event->Id},
                  SceneType::LobbyGameEventStage),
              700102);
}

// The server plays it on while the player is away, and somebody sets the clock.
TEST_F(MatchSceneTest, ALiveMatchIsJoinedAgainAfterALostLine) {
    FindLiveOpponent();  // against the computer, as nobody else is here
    Begin({.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
    // Asks for the manager anew in each frame, since another one takes its place after the lost
    // line. More points than wanted are accepted, as the match doesn't stop for the test.
    auto playToPoint = [&](int points) {
        PlayUntil([&] {
            // Who leaves all cards to the clock is taken to have gone.
            const std::string card = "BattleManager/rootPanel/skillContainer/obj/cards0";
            if (IsShown(card) && CanTap(card)) Tap(card);
            BattleManager* match = BattleManager::GetInstance();
            return match && match->Match.IsPlaying &&
                   match->Match.Scores[0] + match->Match.Scores[1] >= points;
        });
    };
    const std::string card = "BattleManager/rootPanel/skillContainer/obj/cards0";
    PlayUntil([&] { return IsShown(card) && CanTap(card); });
    // Unlike in a match against the stage's team, the menu holds nothing up here: the card below
    // it can still be chosen.
    Tap("BattleManager/rootPanel/options/optionButton");
    Frames(20);
    EXPECT_TRUE(PopupManager::IsShowPopup());
    EXPECT_TRUE(CanTap(card)) << "the match goes on below its menu";
    PopupManager::CloseAll();

    // What must survive the lost line. One is taken before it and one after, and the two are
    // compared.
    struct Sight {
        int Tired = 0, Helped = 0;  // of the own team
        std::string Changes;        // that are left
        int Seconds = 0;
    };
    auto look = [] {
        const BattleManager& match = *BattleManager::GetInstance();
        Sight sight;
        for (const BattleUnit* unit : match.GetTeamUnits(match.Match.MyTeam)) {
            sight.Tired += unit->Health < 100;
            sight.Helped += !unit->BuffManager().Buffs.empty();
        }
        sight.Changes = TextOf("BattleManager/rootPanel/memberChange/changeButton/countLabel");
        std::string time = TextOf("BattleManager/rootPanel/scoreBoard/timeLabel");
        // Reads the label as minutes and seconds: stoi stops at the colon, so "02:15" gives 120 +
        // 15 = 135.
        sight.Seconds = 60 * std::stoi(time) + std::stoi(time.substr(time.find(':') + 1));
        return sight;
    };
    Ref<BattleManager> left = BattleManager::GetInstance();
    std::vector<uint32_t> players;  // the first six are on court
    // Liberos are left out, so the first of the list is an ordinary player on court and the last
    // one sits on the bench.
    for (const BattleUnit* unit : left->GetTeamUnits(1)) {
        if (unit->Position() != Position::Li) players.push_back(unit->Id);
    }
    left->OrderChangeUnit(players.front(), players.back());
    playToPoint(2);
    // The substitution is done only when play allows it. The match is followed point by point
    // until the count has left "6/6", but at most to the seventh point.
    for (int points = 3; look().Changes == "6/6" && points < 8; points++) playToPoint(points);
    const Sight before = look();
    // The comparison means something only if there is something to lose: tired units, active buffs
    // and one substitution used.
    EXPECT_GT(before.Tired, 0);
    EXPECT_GT(before.Helped, 0);
    EXPECT_EQ(before.Changes, "5/6");

    // The passing time is measured with RealTime, because the next line puts the UTC clock back by
    // an hour.
    double lostAt = Clock::RealTime();
    Clock::SetUtcNow(Clock::UtcNow().AddHours(-1));
    LoseLine();
    PlayUntil([&] {
        // Sending on a lost line has to do no harm for as long as the old match is still there.
        // The Ref turns empty when it has gone, which ends the wait.
        if (left) left->SendEmoticon(1);  // it goes on by itself, and would tell so
        return !left;
    });
    playToPoint(1);
    const Sight after = look();
    // The server has played on in the meantime, so tiredness and buffs may have grown but not
    // shrunk, while the used substitution must stay exactly as it was.
    EXPECT_GE(after.Tired, before.Tired);
    EXPECT_GE(after.Helped, before.Helped);
    EXPECT_EQ(after.Changes, before.Changes);
    // The shown time has to have advanced by as much as really passed, within 2 seconds, in spite
    // of the changed clock.
    EXPECT_NEAR(after.Seconds - before.Seconds, Clock::RealTime() - lostAt, 2);
    const auto& scores = BattleManager::GetInstance()->Match.Scores;
    // One more point shows that the joined match is played on and isn't just a picture of how it
    // stood.
    playToPoint(scores[0] + scores[1] + 1);
    EXPECT_TRUE(BattleManager::GetInstance()->IsRealPvp);
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    EXPECT_FALSE(PopupManager::IsShowPopup()) << "nobody says that it has ended";
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

// While the other one still loads nobody has been told who plays.
TEST_F(MatchSceneTest, ALiveMatchIsJoinedAgainBeforeItHasBegun) {
    // The rival gets a function that runs one frame of the game, so that things move on while it
    // waits.
    Rival rival(*server, InfoManager::Now(), [this] { engine->Frame(ShortFrame); });
    // The rival looks first, so that the player's search meets it and not a computer side.
    rival.LookForOpponent();
    FindLiveOpponent();
    LoseLine();
    PlayUntil([&] {
        // Who leaves all cards to the clock is taken to have gone.
        const std::string card = "BattleManager/rootPanel/skillContainer/obj/cards0";
        if (IsShown(card) && CanTap(card)) Tap(card);
        BattleManager* match = BattleManager::GetInstance();
        // The rival follows the match only once it exists on this side, so the line is lost while
        // the beginning is still open.
        if (match) rival.Watch();
        bool hasPoint = match && match->Match.Scores[0] + match->Match.Scores[1] > 0;
        // A message ends the wait too. The check below then fails with its text, instead of the
        // frames running out without a reason.
        return hasPoint || CanTap("PopupMessage/okButton");
    });
    EXPECT_FALSE(IsShown("PopupMessage")) << TextOf("PopupMessage/textLabel");
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

// The one that is about to load would run beside it.
TEST_F(MatchSceneTest, ALiveMatchIsJoinedAgainWhileItLoads) {
    LoseLineWhileLiveMatchLoads();
    // The test doesn't start the match again, so what plays now was joined by the game itself
    // after the login.
    PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
}

// His court is never ready for the first serve.
TEST_F(MatchSceneTest, ALiveMatchSaysWhomItWaitsFor) {
    Rival rival(*server, InfoManager::Now(), [this] { engine->Frame(ShortFrame); });
    rival.LookForOpponent();
    FindLiveOpponent();
    // Begin can't be used: the rival has to be served in each frame while both sides load.
    BattleEntry::Now().StartBattle(
        {.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
    const std::string text = "BattleManager/rootPanel/realPvPWait/obj/textLabel";
    PlayUntil([&] {
        BattleManager* match = BattleManager::GetInstance();
        // Once the match plays the rival is no longer served, so nothing more comes from that
        // side. The text that names it has to appear then.
        if (!match || !match->Match.IsPlaying) rival.WatchLoading();
        return IsShown(text);
    });
    EXPECT_EQ(TextOf(text), LanguageManager::GetText(LanguageKey::RealPvPEnemySelectWaitNetwork, "Juno"));
}

TEST_F(MatchSceneTest, ALiveMatchThatEndsDuringALostLineSaysSo) {
    FindLiveOpponent();
    Begin({.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
    LoseLine();
    // Given to the server directly in the player's name, as the lost line carries nothing. The
    // match is over before the game can ask for it again.
    server->Matches().Order(GameManager::MyPlayerId(), VyrBattleOrderGiveUp{});
    PlayUntil([] { return CanTap("PopupMessage/okButton"); });
    Tap("PopupMessage/okButton");
    PlayUntil([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
}

TEST_F(MatchSceneTest, ALiveMatchThatEndsEarlySaysWhy) {
    // Plays one live match to the end that the argument brings about, and reads the reason before
    // the way to the lobby closes the popup.
    auto play = [&](const std::function<void()>& end) {
        FindLiveOpponent();
        Begin({.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
        end();
        PlayUntil([] { return IsShown("PopupBattlePvPResult/reasonLabel"); });
        std::string reason = TextOf("PopupBattlePvPResult/reasonLabel");
        PlayToLobby(SceneType::LobbyRealtimePvp);
        return reason;
    };
    std::string me = MyPlayer()->Name.OrEmpty(), other;
    EXPECT_EQ(play([&] {
                  other = BattleManager::GetInstance()->Players().at(1).Name.OrEmpty();
                  server->Matches().Order(PlayerAccount::BotId, VyrBattleOrderGiveUp{});
              }),
              LanguageManager::GetText(LanguageKey::OnlineBattleGaveUp, other));
    // This time nothing is done at all. The player's cards are all left to the clock, and the
    // reason has to name the player and not the opponent.
    EXPECT_EQ(play([] {}), LanguageManager::GetText(LanguageKey::OnlineBattleNoCards, me))
        << "no card is chosen";
}

// An opponent may go while "Opponent found!" is still shown.
TEST_F(MatchSceneTest, ALiveMatchThatEndsBeforeItBeginsSaysSo) {
    FindLiveOpponent();
    server->Matches().Order(PlayerAccount::BotId, VyrBattleOrderGiveUp{});
    // Waits until the end has been settled on this side, so the match is started knowing that
    // there is nothing left to play.
    PlayUntil([] { return MyPlayer()->Settlement.BattleType == BattleType::RealPvp; });
    BattleEntry::Now().StartBattle(
        {.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
    PlayUntil([] { return CanTap("PopupMessage/okButton"); });
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), LanguageManager::GetText(LanguageKey::OnlineBattleNotBegun));
    Tap("PopupMessage/okButton");
    PlayUntil([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
    // What the client holds has to match the server's account after a match that had no court to
    // show its result.
    EXPECT_EQ(FindDifferences(*server), "");
}

// The server tells how it ends to nobody who has not asked yet how it stands.
TEST_F(MatchSceneTest, ALiveMatchThatEndsWhileItLoadsAgainGivesWhatItShould) {
    FindLiveOpponent();
    Begin({.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
    LoseLine();
    // The login is done and the old match has gone, but the new one isn't there yet: this is the
    // gap in which the end has to fall.
    PlayUntil([] { return BattleEntry::Now().IsBattleLogin && !BattleManager::GetInstance(); });
    // Read before the order is given, as the reward may come at any time after it.
    int32_t gold = MyPlayer()->Gold();
    server->Matches().Order(PlayerAccount::BotId, VyrBattleOrderGiveUp{});
    PlayUntil([&] { return MyPlayer()->Gold() > gold; });
    PlayUntil([] { return CanTap("PopupMessage/okButton"); });
    Tap("PopupMessage/okButton");
    PlayUntil([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
    EXPECT_EQ(FindDifferences(*server), "");
}

TEST_F(MatchSceneTest, ALiveMatchThatEndsDuringALostLineBeforeItsCourtIsThereSaysSo) {
    LoseLineWhileLiveMatchLoads();
    // The line went during loading, so there is no match on the screen that could report the end;
    // the message has to come without one.
    server->Matches().Order(GameManager::MyPlayerId(), VyrBattleOrderGiveUp{});
    PlayUntil([] { return CanTap("PopupMessage/okButton"); });
    Tap("PopupMessage/okButton");
    PlayUntil([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
}

TEST_F(MatchSceneTest, ALineThatIsLostOnTheWayIntoALiveMatchStillLeadsThere) {
    const std::string startButton = "LobbySquadManager/rootObj/squadObj/start/startButton";
    // Goes the player's way to the search, over the squad's screen and its button. The help may
    // come up there just the first time, so it is closed only if it is shown.
    auto search = [&] {
        LobbyManager::GetInstance()->ChangeLobbyScene(
            SceneType::LobbySquad, SceneLobbySquadArg{.InitBattleType = BattleType::RealPvp});
        Until([] { return IsCurrent(SceneType::LobbySquad); });
        Frames(200);
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Until([&] { return CanTap(startButton); });
        Tap(startButton);
        Until([] { return CanTap("PopupRealtimePvPLoading/cancelButton"); });
    };
    search();
    Tap("PopupRealtimePvPLoading/cancelButton");
    // LoseLine would first wait until no answer is outstanding. Here the line has to go directly
    // after the tap that cancels.
    NetworkManager::GetInstance()->Disconnect(DisconnectType::Normal);
    Until([] { return !IsShown("PopupRealtimePvPLoading"); });  // nobody looks for one any more
    // Nor may anybody take what comes for the login.
    Until([] { return PlayerArrival::Receiver() != MyPlayer(); });
    // A tap during the new login must not start another search, which the check on the loading
    // popup confirms.
    if (CanTap(startButton)) Tap(startButton);
    ListenerHandle other = NetworkManager::GetInstance()->SetListener([](const PacketPtr&) {});
    Until([] { return CanTap("PopupMessage/okButton"); });
    EXPECT_FALSE(IsShown("PopupRealtimePvPLoading"));
    // The empty handle takes the second listener away again before the test goes on.
    other = {};
    Tap("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyRealtimePvp); });

    search();
    // The line is lost between the found opponent and the start of the match. The search is over
    // by then, so only the login can lead the player in.
    PlayUntil([] { return IsShown("PopupRealtimePvPLoading/matchedObj"); });
    LoseLine();
    PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    EXPECT_FALSE(IsShown("PopupMessage")) << TextOf("PopupMessage/textLabel");
}

// Who isn't there loses by the clock, at times before two points are played.
struct LongPatience {
    // The exchange puts 3600 in place and keeps the former value in one step.
    int32_t Usual = std::exchange(ConstantInfo::Pvp.RealPvpDisconnectLoseTime, 3600);
    // The constant is shared beyond this test, so it is put back here, which also happens when a
    // failed ASSERT leaves the test early.
    ~LongPatience() { ConstantInfo::Pvp.RealPvpDisconnectLoseTime = Usual; }
};

TEST_F(MatchSceneTest, FriendsAreWatchedToTheEndOrNot) {
    LongPatience untilTheLastPoint;
    // The shared rule is changed before the first match is begun, so it holds for each of those
    // watched below.
    const_cast<BattleRuleInfo::Rule&>(InfoManager::BattleRuleInfo().Rules.At(BattleType::FriendPvp))
        .FinalScore = 3;
    uint32_t friendId = server->Accounts().Create("Mina")->Id;
    auto watch = [&] {
        DateTime now = GameManager::ServerTime();
        // The friend and a bot are the two sides. The player stands only in the last list, as one
        // who watches.
        server->Matches().Begin({{{server->Accounts().Get(friendId, now), DeckType::Normal_1},
                                  {PlayerAccount::MakeBot(2, 10, now), DeckType::Normal_1}}},
                                BattleType::FriendPvp, {GameManager::MyPlayerId()});
        Begin({.BattleType = BattleType::FriendPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
        // Returned as a Ref, so that the tests below notice when the match goes away instead of
        // holding a dead pointer.
        return Ref<BattleManager>(BattleManager::GetInstance());
    };
    Ref<BattleManager> match = watch();
    // The pause stops only this player's view. Notices keep coming, so the match can be over on
    // the server while the screen is still far from its end.
    match->SetPause(true);
    PlayUntil([&] {  // it may be over long before one has seen that
        const auto& told = *match->Notices().back();
        return std::ranges::any_of(told, [](auto& data) { return data.Type() == ActionResultType::EndGame; });
    });
    ASSERT_FALSE(match->IsEndGame());
    match->SetPause(false);
    // One who watches leaves without waiting for the rest to be shown: the end must not be reached
    // on the way to the lobby.
    match->GiveUpGame();
    PlayUntil([&] {
        EXPECT_FALSE(match && match->IsEndGame());
        return IsCurrent(SceneType::LobbyRealtimePvp);
    });

    match = watch();
    EXPECT_TRUE(match->IsMeWatching());
    EXPECT_FALSE(IsShown("BattleManager/rootPanel/emoticon/showButton"));
    PlayUntil([&] { return match->Match.Scores[0] + match->Match.Scores[1] >= 2; });
    EXPECT_EQ(match->GetCourtTeamUnits(1).size(), 6u);
    // Two points are played by now without cards, and no button for emoticons was there: both
    // belong to players only.
    EXPECT_FALSE(match->skillContainer->IsPlaying()) << "there is nothing to choose";
    PlayUntil([] { return IsShown("PopupBattleSimpleResult"); });
    EXPECT_EQ(TextOf("PopupBattleSimpleResult/playerNameLabels0"), "Mina");
    PlayToLobby(SceneType::LobbyRealtimePvp);
    // Reports finished copies of the daily quests; the player's own quests stay as they are.
    for (const auto& [id, quest] : *MyPlayer()->GetQuestList(QuestInfo::QuestCategory::Daily)) {
        auto fulfilled = std::make_shared<QuestInstance>(*quest);
        fulfilled->State = QuestState::Finish;
        FrontUiManager::AddQuestProgress({fulfilled});
    }
    // The result popup may be open in the lobby, and it is closed whenever it can be. The progress
    // of the quests has to show up after it and not be lost.
    Until([] {
        if (CanTap("PopupBattleSimpleResult/okButton")) Tap("PopupBattleSimpleResult/okButton");
        return IsShown("FrontUiManager/questProgress/line/ground");
    });

    match = watch();
    // The opponent's name is taken while the match still exists, for the comparison after its end.
    std::string other = match->Players().at(1).Name.OrEmpty();
    server->Matches().Order(PlayerAccount::BotId, VyrBattleOrderGiveUp{});
    PlayUntil([] { return IsShown("PopupBattleSimpleResult"); });
    EXPECT_EQ(TextOf("PopupBattleSimpleResult/reasonLabel"),
              LanguageManager::GetText(LanguageKey::OnlineBattleGaveUp, other));
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
}

TEST_F(MatchSceneTest, ATournamentMatchIsPlayedFromItsPopup) {
    const_cast<BattleRuleInfo::Rule&>(InfoManager::BattleRuleInfo().Rules.At(BattleType::Tournament))
        .FinalScore = 3;
    RequestTournamentReset reset;
    reset.TournamentLevel = 1;
    Get<ResponseTournamentReset>(reset);
    // Opens the popup and reads the opponent's strength only after its show has ended.
    auto rivalPower = [&] {
        PopupManager::Show(PopupType::TournamentReady);
        Until([] { return CanTap("PopupTournamentReady/startButton"); });
        Frames(60);
        return TextOf("PopupTournamentReady/teams/enemyAtkLabel");
    };
    std::string power = rivalPower();
    Tap("PopupTournamentReady/closeButton");
    Until([] { return !IsShown("PopupTournamentReady"); });
    auto collected = std::make_unique<VyrBattleSchoolStat>();
    StatMap<int32_t> stats;
    // Gives the player a large bonus for all schools between the two readings. If the popup
    // counted it for the opponent too, the second reading would differ from the first.
    stats.Set(StatType::Power, 1000);
    collected->AddStats(stats);
    MyPlayer()->VyrBattleSchoolStats.Set(VyrBattleSchoolStat::EverySchool, std::move(collected));
    EXPECT_EQ(rivalPower(), power) << "whatever the player has collected";
    Tap("PopupTournamentReady/startButton");
    // Both buttons belong to the squad's screen: first the help that covers it has to go, then the
    // match can be started.
    for (const char* button :
         {"PopupHelp/closeButton", "LobbySquadManager/rootObj/squadObj/start/startButton"}) {
        Until([=] { return CanTap(button); });  // the squad's screen explains itself once
        Frames(60);
        Tap(button);
    }
    PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    EXPECT_EQ(MyAccount().EnteredMatch, BattleType::Tournament);
    // The fans are counted while the match plays, before its reward can have arrived.
    int32_t fans = MyPlayer()->Property->GetProperty(PropertyType::FanCoin);
    PlayUntil([] { return BattleResultManager::GetInstance() != nullptr; });
    ASSERT_TRUE(BattleResultManager::GetInstance());
    const BattleOutcome& outcome = BattleResultManager::GetInstance()->Outcome();
    EXPECT_EQ(std::max(outcome.SetResults[0], outcome.SetResults[1]), 2) << "it has several sets";
    // The result and the match have to name the same best player, or the screen would show another
    // one than was paid for.
    EXPECT_EQ(outcome.FindMvp()->Id, BattleManager::GetInstance()->Match.MvpUnitId)
        << "for whom the server pays";
    int32_t won = outcome.RewardCount(GoodType::Property, int32_t(PropertyType::FanCoin));
    // The reward is checked on both sides: client and server must each hold the former count plus
    // what the result shows, so nothing is paid twice or left out.
    EXPECT_EQ(MyPlayer()->Property->GetProperty(PropertyType::FanCoin), fans + won);
    EXPECT_EQ(MyAccount().Player->Property->GetProperty(PropertyType::FanCoin), fans + won);
    // Only a victory leads to the next round; after a defeat the tournament stays at round 0.
    EXPECT_EQ(MyAccount().Tournament->Round, outcome.IsWin ? 1 : 0);
    PlayToLobby(SceneType::LobbyGameTournament);
}

TEST_F(MatchSceneTest, EveryKindOfMatchIsEnteredAndSettled) {
    for (const Kind& kind : Kinds()) {
        SCOPED_TRACE(EnumName(kind.Type));
        // Cleared for each kind, so the errors counted at the end belong to this match and not to
        // one before it.
        Log::Clear();
        // Enter runs first and sends its requests, and Begin starts the match with what it
        // returns.
        Begin(kind.Enter());
        EXPECT_EQ(BattleManager::GetInstance()->GetTeamUnits(2).empty(), false);
        // Giving up at once is enough here: the test is about the way in and the settlement, not
        // the play.
        BattleManager::GetInstance()->GiveUpGame();
        PlayToLobby(kind.Screen);
        EXPECT_TRUE(Explorer::Settle());  // what that screen asks for has come
        // The server must have closed the match, or the next kind would be entered while this one
        // is still open.
        EXPECT_EQ(MyAccount().EnteredMatch, BattleType::None);
        EXPECT_EQ(Log::Count(LogLevel::Error), 0u) << Report();
    }
}

}  // namespace
}  // namespace vyr
