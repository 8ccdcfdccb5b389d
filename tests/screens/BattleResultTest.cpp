// Results of matches, from the banner to the next screen, with made-up matches.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Faults.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultManager.h"
#include "match/result/ExpGain.h"
#include "match/result/PopupBattlePvPResult.h"
#include "match/result/PopupBattleResultMvp.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageExits.h"
#include "net/packets/RealPvpPackets.h"
#include "server/Peer.h"
#include "tools/MadeUpMatch.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"
#include "ui/ports/ShowPorts.h"

namespace vyr {
namespace {

// Plays matches that never took place through the result screens: a test builds an outcome with
// MakeUpMatch, hands it to BattleResultManager or straight to a popup, then runs frames and taps
// buttons as a player would. Nothing moves unless frames are run, so taps alternate with WaitFor,
// Seconds or Until, and checks follow the frames that bring about what they look at. Tests that
// need the server's answer change its account directly and wait for the client to hear of it.
// Smaller tests at the end skip the screens and ask the rules for advice and the best player by
// themselves.
class BattleResultTest : public GameTest {
  protected:
    // The log is cleared only after the lobby is up, so a later count of errors holds what the
    // test itself caused and nothing from starting the game.
    explicit BattleResultTest(EngineOptions options = {}) : GameTest(options) {
        Log::SetQuiet(true);
        GoToLobby();
        Log::Clear();
    }

    // To look at; the lobby stands behind it here, where otherwise a match would be. Its camera shows the band of
    // the banner, too.
    static void Picture(const std::string& name) {
        // Faults that name the lobby or the band are passed over, since neither belongs to the
        // view under test. Each other fault fails the test without ending it, so the picture is
        // still saved and can be looked at next to the message.
        for (const std::string& fault : FindFaults()) {
            if (fault.find("Lobby") == std::string::npos && fault.find("end_band") == std::string::npos)
                ADD_FAILURE() << name << ": " << fault;
        }
        Engine::Get<Display>().TakePicture()->SavePng(testing::TempDir() + "result_" + name + ".png");
    }
    // A missing object gives an empty name instead of a crash, so a comparison with a real sprite
    // name fails in a readable way. An object that does exist must have a Sprite.
    static std::string SpriteOf(const std::string& path) {
        Object* object = Scenes::FindObject(path);
        return object ? object->GetComponent<Sprite>()->Name() : "";
    }
    // Gives up after 400 frames of 0.05 seconds, which is 20 seconds of game time. The ASSERT
    // leaves only this helper, so after a failure the calling test goes on with its next line.
    void WaitFor(const std::string& path) {
        for (int frame = 0; !IsShown(path) && frame < 400; frame++) engine->Frame(0.05f);
        ASSERT_TRUE(IsShown(path)) << path;
    }
    // Game time, not real time, passes here, in steps of 0.05 seconds. A length between two steps
    // is rounded up to a whole frame: 0.12 runs three frames, at 0, 0.05 and 0.10.
    void Seconds(float seconds) {
        for (float time = 0; time < seconds; time += 0.05f) engine->Frame(0.05f);
    }
};

TEST_F(BattleResultTest, AWonStageLeadsThroughItsViewsToTheNextStage) {
    const std::string win = "BattleResultManager/rootObj/stage/stageWin/";
    BattleResultManager::ShowResult(MakeUpMatch(BattleType::Story, 110104));
    Seconds(1.8f);
    EXPECT_TRUE(BackKey::Ask(BackKeyOrder::BattleResult)) << "or it would offer to end the game";
    Picture("banner");
    // From here on the views follow one another, and each tap needs the view before it to have
    // settled. The stars take two taps: one while they are still being shown, which ends the show,
    // and one that really goes on.
    WaitFor(win + "stageWinStar");
    Seconds(1);
    EXPECT_FALSE(IsShown("BattleResultManager/endContainer")) << "the banner opens the view of the panel";
    EXPECT_EQ(TextOf(win + "stageWinStar/stageNumLabel"), "1-3 Hands You Can Trust");
    Tap(win + "stageWinStar/nextButton");
    EXPECT_TRUE(IsShown(win + "stageWinStar")) << "the first touch only hurries the show";
    Seconds(1);
    Picture("stars");
    Tap(win + "stageWinStar/nextButton");
    Seconds(4);
    Picture("rewards");
    Tap(win + "stageWinResult/resultReward/nextButton");
    Seconds(10);
    Picture("mvp");  // he stays until the player goes on
    Tap("PopupBattleResultMvp/nextButton");
    Seconds(0.9f);
    Picture("run");
    Seconds(7);
    // How many levels the player gains depends on the experience of the made-up match, so the
    // popups are closed until none is left. With no level gained the loop does nothing; an open
    // popup would stand over the units that are tapped next.
    while (IsShown("PopupPlayerLevelUp/okButton")) {
        Tap("PopupPlayerLevelUp/okButton");
        Seconds(1);
    }
    Picture("units");
    Tap(win + "stageWinResult/resultUnit/statisticsButton");
    Seconds(1);
    Picture("records");
    Tap(win + "stageWinResult/resultRecord/closeButton");
    Seconds(1);
    Tap(win + "stageWinResult/resultUnit/fanCoins/fanButton");
    Seconds(1);
    Picture("fans");
    Tap("PopupBattleResultFanCoin/okButton");
    Seconds(1);
    Tap(win + "stageWinResult/resultUnit/nextButton");
    Until([] { return IsCurrent(SceneType::LobbyGameStory); });
    // Counts over the whole walk, so an error logged by any of the views above shows up here even
    // if its screen looked right.
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

TEST_F(BattleResultTest, ALostStageOffersToGrowStronger) {
    const std::string lose = "BattleResultManager/rootObj/stage/stageLose/";
    // Paths are relative to the panel of the defeat. Each button is paired with the screen it has
    // to open; the last one sits inside the suggestion, one level deeper than the others.
    const std::pair<const char*, SceneType> ways[] = {
        {"moveGachaButton", SceneType::LobbyGacha},
        {"moveCharacterInvenButton", SceneType::LobbyCharacterInven},
        {"storyButton", SceneType::LobbyGameStory},
        {"suggestion/btnSprite", SceneType::LobbyCharacter}};
    // A tap leaves the result for another screen, so each way starts with a new defeat, shown from
    // wherever the one before has led. The story button is waited for in each pass as the sign
    // that the panel is up, whichever button is tapped then.
    for (auto [button, screen] : ways) {
        BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
        outcome.IsWin = false;
        BattleResultManager::ShowResult(outcome);
        WaitFor(lose + "storyButton");
        Seconds(1);
        Picture("lose");
        Tap(lose + button);
        Until([&] { return IsCurrent(screen); });
    }
}

// The same tests on a screen of 960 by 720, which is 4:3 and leaves the least room across, so
// labels that fit elsewhere may be cut here.
struct NarrowResultTest : BattleResultTest {
    NarrowResultTest() : BattleResultTest({.Width = 960, .Height = 720}) {}
    // The object is asserted first because the label is read through it. The text must not be
    // empty either: a label without text has nothing to cut, and would pass although the name
    // never arrived.
    static void ExpectWhole(const std::string& path) {
        const Object* object = Scenes::FindObject(path);
        ASSERT_TRUE(object) << path;
        EXPECT_NE(TextOf(path), "") << path;
        EXPECT_FALSE(object->GetComponent<Label>()->IsCut()) << path << ": " << TextOf(path);
    }
};

TEST_F(NarrowResultTest, AVictoryShowsLongNamesWhole) {
    const std::string stage = "BattleResultManager/rootObj/stage/";
    // Twelve times one of the widest letters, so a name that fits here leaves room for ordinary
    // names of the same length.
    MyPlayer()->Name = "WWWWWWWWWWWW";
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    // Replaces the goods of the made-up match by a single one, so the skill piece is certain to be
    // the reward with index 0 that is looked up below.
    outcome.Gains.Goods = {{{GoodType::SkillPiece, 5021, 203, 12}}};
    BattleResultManager::ShowResult(outcome);
    WaitFor(stage + "stageWin/stageWinStar");
    Seconds(2);
    ExpectWhole(stage + "stageWin/stageWinStar/myTeam/nameLabel");
    Tap(stage + "stageWin/stageWinStar/nextButton");
    Seconds(0.5f);
    // Whether the first tap hurried the show or already went on depends on how far the stars had
    // come after two seconds. The second tap is made only if the view is still there, as its
    // button would be gone otherwise.
    if (IsShown(stage + "stageWin/stageWinStar")) Tap(stage + "stageWin/stageWinStar/nextButton");
    const std::string reward = stage +
                               "stageWin/stageWinResult/resultReward/rewards/rewardGrid/"
                               "BattleResultTypeStageWinResultRewardObj0/rewardNameLabel";
    WaitFor(reward);
    ExpectWhole(reward);
}

TEST_F(NarrowResultTest, ADefeatTellsWhatAnotherTryTakes) {
    const std::string stage = "BattleResultManager/rootObj/stage/";
    MyPlayer()->Name = "WWWWWWWWWWWW";
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    outcome.IsWin = false;
    BattleResultManager::ShowResult(outcome);
    WaitFor(stage + "stageLose/storyButton");
    Seconds(1);
    ExpectWhole(stage + "stageLose/score/myTeam/nameLabel");
    // The expected text is built from the same key as the label, so the check holds in whatever
    // language is set. Both places in the text take 3 for this stage.
    EXPECT_EQ(TextOf(stage + "stageLose/retryButton/staminaObj/retryStaminaLabel"),
              LanguageManager::GetText(LanguageKey::StageStaminaShare, 3, 3));
}

TEST_F(BattleResultTest, AStageIsPlayedOnceMoreThroughTheSquad) {
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    outcome.IsWin = false;
    BattleResultManager::ShowResult(outcome);
    WaitFor("BattleResultManager/rootObj/stage/stageLose/retryButton");
    Seconds(1);
    Tap("BattleResultManager/rootObj/stage/stageLose/retryButton");
    Until([] { return IsCurrent(SceneType::LobbySquad); });
    // Loading is shown before the action runs, which is why a refusal has to take it away again.
    // The action comes from the scene argument that the retry button left for the squad screen, so
    // this works only once that screen is current.
    auto start = [] {  // as the squad's start button does
        FrontUiManager::ShowLoading();
        GetSceneArg<SceneLobbySquadArg>()->GameStartAction();
    };
    // This is the server's account, a different object from MyPlayer(). Taking the stamina away
    // here alone leaves the client believing that it can start, so the refusal has to come back
    // from the server.
    PlayerAccount& account = *server->Accounts().Get(GameManager::MyPlayerId(), GameManager::ServerTime());
    PropertyInstance& purse = *account.Player->Property;
    int32_t stamina = purse.GetProperty(PropertyType::StaminaFree);
    purse.SetProperty(PropertyType::StaminaFree, 0);
    start();
    Until([] { return IsShown("PopupMessage/okButton"); });
    EXPECT_FALSE(IsShown("FrontUiManager/loading")) << "a refusal leaves the screen usable";
    Seconds(1);
    Tap("PopupMessage/okButton");
    // With the stamina restored, the same action is run a second time. It must not be used up by
    // the refused attempt, or the player would be stuck in the squad screen.
    purse.SetProperty(PropertyType::StaminaFree, stamina);
    start();
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
}

// A match ends the lobby with its bars.
TEST_F(BattleResultTest, WhoIsOutOfStaminaBuysItAfterTheMatch) {
    LobbyPort::Get().Clear();
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    outcome.IsWin = false;
    BattleResultManager::ShowResult(outcome);
    WaitFor("BattleResultManager/rootObj/stage/stageLose/retryButton");
    Seconds(1);
    // Here it is the client's own purse that is emptied, so the shortage is noticed before a match
    // is asked for. The date is set to now as well, because GetStamina reckons with the time and
    // could otherwise count what has grown since an older date.
    MyPlayer()->Property->SetProperty(PropertyType::StaminaFree, 0);
    MyPlayer()->Property->StaminaDate = InfoManager::Now();
    int32_t rubies = MyPlayer()->Ruby();
    Tap("BattleResultManager/rootObj/stage/stageLose/retryButton");
    // Two popups follow each other: the message that stamina is short, then the confirmation of
    // the purchase. CanTap is waited for, not just the sight of the button, and a second more lets
    // the popup settle.
    for (const char* button : {"PopupMessage/okButton", "PopupBuyConfirm/buyButton"}) {
        Until([button] { return CanTap(button); });
        Seconds(1);
        Tap(button);
    }
    // Rubies go down only when the purchase has come through, so the stamina is looked at after
    // that and not right after the tap.
    Until([rubies] { return MyPlayer()->Ruby() < rubies; });
    EXPECT_GE(MyPlayer()->GetStamina(InfoManager::Now()), 60);
}

// In place of the popup that counts down.
struct NoCountDown : StageAutoStartPort {
    // Opened as it is built, so it has to exist before the result is shown and stay alive until
    // the next match loads. Restarting at once means that the test needs neither a tap nor a wait
    // for the timer.
    NoCountDown() { Open(); }
    void StartTimer(std::function<void()> restart) override { restart(); }
};

TEST_F(BattleResultTest, ARunThroughAStageGoesOnByItself) {
    NoCountDown port;
    ClientStageAutoRepeatInstance& run = *MyPlayer()->StageAutoRepeat;
    run.SetAutoRepeat(true);
    BattleResultManager::ShowResult(MakeUpMatch(BattleType::Story, 110104));
    // No button is touched between the result and the loading of the next match; reaching it
    // proves that the run itself went on. The win and its rewards must have been booked on the
    // way.
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; }, 0.05f);
    EXPECT_EQ(run.WinCount, 1);
    EXPECT_FALSE(run.GetRewardList().empty());
}

TEST_F(BattleResultTest, ALostMatchEndsTheRun) {
    ClientStageAutoRepeatInstance& run = *MyPlayer()->StageAutoRepeat;
    run.SetAutoRepeat(true);
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    outcome.IsWin = false;
    BattleResultManager::ShowResult(outcome);
    WaitFor("BattleResultManager/rootObj/stage/stageLose/storyButton");
    // The run is switched off by the defeat itself, before the player has chosen anything on the
    // panel. Its record stays, with the lost match counted.
    EXPECT_FALSE(run.IsAutoRepeat);
    EXPECT_EQ(run.LoseCount, 1);
}

TEST_F(BattleResultTest, ALeagueMatchTellsPointsAndRank) {
    // The popup shows differences without a sign: 1228 and 1216 give 12 points, 120 and 98 give 22
    // ranks. They are set before ShowResult, as the popup reads them when it comes up. The 5 of
    // the last set is padded to two digits, hence "05".
    BattleResultManager::SetSeasonResult(1228, 1216, 120, 98);
    BattleOutcome outcome = MakeUpMatch(BattleType::Pvp, 0);
    outcome.LastSetScores = {5, 25};
    outcome.IsWin = false;
    outcome.MvpUnitId = 0;  // one of the others
    BattleResultManager::ShowResult(outcome);
    WaitFor("PopupBattlePvPResult/okButton");
    Seconds(1);
    Picture("league");
    EXPECT_EQ(TextOf("PopupBattlePvPResult/lastPointScoreLabels0"), "05");
    EXPECT_EQ(TextOf("PopupBattlePvPResult/resultNormal/pointDiffLabel"), "12");
    EXPECT_EQ(TextOf("PopupBattlePvPResult/resultNormal/rankDiffLabel"), "22");
    Tap("PopupBattlePvPResult/okButton");
    Seconds(2);
    Picture("pvp");
    Tap("BattleResultManager/rootObj/pvp/result/recordButton");
    Seconds(0.5f);
    EXPECT_TRUE(BackKey::Ask(BackKeyOrder::BattleResult));  // closes the records, and no more
    Tap("BattleResultManager/rootObj/pvp/result/nextButton");
    Until([] { return IsCurrent(SceneType::LobbySquad); });
}

TEST_F(BattleResultTest, ALiveMatchTellsTheTierAndItsPoints) {
    ClientRankContentRealtimePvPInstance& content = *MyPlayer()->RealPvP;
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    // The league has no entry among the tiers; its index is one past that of the final tier. The
    // limits are read from the tables, so the cases below stay right when the points of a tier are
    // changed.
    int32_t top = info.FinalTier->TierIndex + 1, lastFull = info.Tiers.back().MaxPoint;
    int32_t full = info.Tiers.front().MaxPoint;
    struct Case {
        const char* Name;
        int32_t Tier, TierPoint, TierBefore;  // the season's, which is up to date already
        BattleOutcome::SeasonChange Change;
        bool IsWin;
        std::string Point, Difference, Arrow;
    };
    // When a tier is full, the season already says 0 points in tier 2, yet the popup tells of the
    // tier just filled: from full - 1 to full is 1 point up. Entering the league shows the 1,000
    // points the player has there. A defeat at 0 points in the first tier changes nothing, so it
    // shows a dash and no arrow.
    const Case cases[] = {
        {"within a tier", 2, 31, 2, {30, 31, 2, 2}, true, "31", "1", "up"},
        {"lost within a tier", 2, 29, 2, {30, 29, 2, 2}, false, "29", "1", "down"},
        {"nothing to lose", 1, 0, 1, {0, 0, 1, 1}, false, "0", "-", ""},
        {"a tier is full", 2, 0, 1, {full - 1, 0, 1, 2}, true, std::to_string(full), "1", "up"},
        {"into the league", top, 0, top - 1, {lastFull - 1, 1000, top - 1, top}, true, "1,000", "", "up"},
        {"in the league", top, 0, top, {1020, 1000, 7, 9}, false, "1,000", "20", "down"},
    };
    // One outcome serves all cases, with only the season's change and the result replaced. The
    // popup is given its address, so it must live as long as the popup does.
    BattleOutcome outcome = MakeUpMatch(BattleType::RealPvp, 0);
    for (const Case& entry : cases) {
        SCOPED_TRACE(entry.Name);
        auto season = std::make_shared<SeasonRealPvpInstance>();
        season->TierIndex = static_cast<uint8_t>(entry.Tier);
        season->TierPoint = static_cast<int16_t>(entry.TierPoint);
        // The player's season is brought up to date before the popup opens, as it would be after a
        // real match. What it was before reaches the popup through the outcome and
        // LastCheckTierIndex.
        content.SetSeason(season);
        content.LastCheckTierIndex = static_cast<uint8_t>(entry.TierBefore);
        outcome.Season = entry.Change;
        outcome.IsWin = entry.IsWin;
        PopupManager::Show<PopupBattlePvPResult>({&outcome, nullptr});
        Seconds(0.5f);
        const std::string panel = "PopupBattlePvPResult/resultRealTime/";
        EXPECT_TRUE(TextOf(panel + "pointLabel").ends_with(": " + entry.Point))
            << TextOf(panel + "pointLabel");
        // The two empty strings mean different things: an empty difference is not checked at all,
        // while an empty arrow demands that the sprite is hidden.
        if (!entry.Difference.empty()) EXPECT_EQ(TextOf(panel + "pointChangeLabel"), entry.Difference);
        EXPECT_EQ(IsShown(panel + "pointChangeSprite"), !entry.Arrow.empty());
        if (!entry.Arrow.empty()) EXPECT_EQ(SpriteOf(panel + "pointChangeSprite"), entry.Arrow);
        Picture("tier");
        Tap("PopupBattlePvPResult/okButton");
        Seconds(0.5f);
    }
}

// The match may have gone by then.
TEST_F(BattleResultTest, TierRewardsReachThePlayerWhereverHeIs) {
    int32_t gold = MyPlayer()->Gold();
    PlayerAccount& account = *server->Accounts().Get(GameManager::MyPlayerId(), GameManager::ServerTime());
    // The grant books the gold in the server's account only. Its result is what the push carries
    // to the client, just as after a real match, but with no result screen open to receive it.
    Grant grant(account, GameManager::ServerTime());
    grant.Give({GoodType::Property, int32_t(PropertyType::Gold), 0, 700});
    ResponseRealPvpTierStepReward push;
    push.Rewards = grant.Result();
    server->FindPeer(GameManager::MyPlayerId())->Push(push);
    // Waits for any change rather than for the right sum, so that gold booked twice or not in full
    // ends the wait and then fails the exact comparison.
    Until([&] { return MyPlayer()->Gold() != gold; });
    EXPECT_EQ(MyPlayer()->Gold(), gold + 700);
    EXPECT_EQ(MyPlayer()->RealPvP->TierRewardList.size(), 1u);
}

TEST_F(BattleResultTest, TheBestPlayerNeedNotBeOwned) {
    // The pair is copied and the class is read before the unit is removed, since the list no
    // longer knows it afterwards. The assertion makes sure that no second unit of the same class
    // is left, which would make him owned after all.
    auto [id, unit] = *MyPlayer()->UnitList.begin();
    int32_t stranger = unit->ClassId();
    MyPlayer()->UnitList.Remove(id);
    ASSERT_FALSE(MyPlayer()->GetUnitByClassId(stranger));
    PopupManager::Show<PopupBattleResultMvp>({.unitClassId = stranger, .schoolId = 8});
    WaitFor("PopupBattleResultMvp/nextButton");
    EXPECT_FALSE(IsShown("PopupBattleResultMvp/mvpRecord/recordWidget")) << "nothing is known of him";
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);

    // Whoever can rise no further has a full bar.
    const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    // At the total experience of a level just reached the bar would normally start anew at 0; at
    // the end of the table it must be exactly 1.
    EXPECT_EQ(ExpGain::PartOfLevel(levels, float(levels.LevelToTotalExp(1000))), 1);
}

struct OneDialogue : DialoguePort {
    OneDialogue() { Open(); }
    bool Play(int32_t id, std::function<void()> finish) override {
        // Only dialogue 4 exists. Returning false says that nothing will be played, and finish is
        // then neither kept nor called. For 4 it is kept, so the test decides when the dialogue
        // ends.
        if (id != 4) return false;
        Finish = std::move(finish);
        return true;
    }
    std::function<void()> Finish;
};

TEST_F(BattleResultTest, ThePanelFollowsTheDialogueOrComesAtOnceWithoutOne) {
    OneDialogue dialogues;
    const std::string star = "BattleResultManager/rootObj/stage/stageWin/stageWinStar";
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    outcome.ShowDialogId = 4;
    BattleResultManager::ShowResult(outcome);
    Until([&] { return dialogues.Finish != nullptr; }, 0.05f);
    // Three seconds are given in vain: the panel must not come by itself while the dialogue is
    // still running, only through Finish.
    Seconds(3);
    EXPECT_FALSE(IsShown(star));
    dialogues.Finish();
    WaitFor(star);

    outcome.ShowDialogId = 5;
    BattleResultManager::ShowResult(outcome);
    // The panel of the first result is still on the screen. It has to be seen to go first, or the
    // wait for the new one would be over at once with the old one.
    Until([&] { return !IsShown(star); }, 0.05f);
    WaitFor(star);
}

TEST_F(BattleResultTest, AWonTournamentMatchShowsItsRewards) {
    const std::string win = "BattleResultManager/rootObj/stage/stageWin/";
    BattleOutcome outcome = MakeUpMatch(BattleType::Tournament, 0);
    // Four goods, 101 to 104 with two pieces each, are added to those the match already has, so
    // the grid of rewards has several to show one after another.
    for (int32_t potion = 101; potion <= 104; potion++)
        outcome.Gains.Goods.push_back({{GoodType::StackItem, potion, 0, 2}});
    BattleResultManager::ShowResult(outcome);
    WaitFor(win + "stageWinResult/resultReward");
    // A tournament match goes straight to the rewards; the view of the stars belongs to stages.
    EXPECT_FALSE(IsShown(win + "stageWinStar"));
    Seconds(1);
    Tap(win + "stageWinResult/resultReward/nextButton");
    Seconds(1);
    Picture("cup_rewards");
    EXPECT_TRUE(IsShown(win + "stageWinResult/resultReward")) << "the first touch only hurries the show";
}

TEST_F(BattleResultTest, ALostTournamentMatchLeadsBackToTheTournament) {
    BattleOutcome outcome = MakeUpMatch(BattleType::Tournament, 0);
    outcome.IsWin = false;
    // One number for each set, naming the team that won it: the first set went to team 1, the
    // second to team 2. So the first sprite of the own side equals the second of the other side,
    // both won, and the own second one differs. The unequal pair also keeps missing sprites, whose
    // names are all empty, from passing.
    outcome.SetResults = {1, 2};
    BattleResultManager::ShowResult(outcome);
    WaitFor("BattleResultManager/rootObj/stage/tournamentLose/nextButton");
    Seconds(1);
    Picture("cup_defeat");
    const std::string score = "BattleResultManager/rootObj/stage/tournamentLose/score/";
    auto setOf = [&](const char* set) { return SpriteOf(score + set); };
    EXPECT_EQ(setOf("myTeam/setSprites0"), setOf("enemyTeam/setSprites1"));
    EXPECT_NE(setOf("myTeam/setSprites1"), setOf("enemyTeam/setSprites1"));
    EXPECT_EQ(TextOf(score + "enemyTeam/nameLabel"), "Danbi") << "a computer side has the name of its school";
    Tap("BattleResultManager/rootObj/stage/tournamentLose/nextButton");
    Until([] { return IsCurrent(SceneType::LobbyGameTournament); });
    // The tournament screen learns of the defeat through its scene argument; with the flag set it
    // would celebrate a win.
    EXPECT_FALSE(GetSceneArg<SceneLobbyGameTournament>()->IsShowWinScreen);
}

TEST_F(BattleResultTest, WhoOnlyWatchedGoesBackToWhereHeCameFrom) {
    BattleOutcome outcome = MakeUpMatch(BattleType::FriendPvp, 0);
    // The first player gets an id and a name that are not the own ones, which makes the player a
    // mere spectator. He is then led back without touching anything, and the short result opens
    // over the screen he came from.
    outcome.Players[0].DbId = 7;
    outcome.Players[0].Name = "Aram";
    BattleResultManager::ShowResult(outcome);
    Until([] { return IsCurrent(SceneType::LobbyRealtimePvp); }, 0.05f);
    Until([] { return IsShown("PopupBattleSimpleResult"); }, 0.05f);
    EXPECT_EQ(TextOf("PopupBattleSimpleResult/playerNameLabels0"), "Aram");

    BattleResultManager::ShowResult(MakeUpMatch(BattleType::OnAir, 0));
    Until([] { return IsCurrent(SceneType::LobbyOnAir); }, 0.05f);
    EXPECT_TRUE(GetSceneArg<SceneLobbyOnAir>()->ShowReplayEndPopup);
}

TEST_F(BattleResultTest, ASkippedDailyStageShowsItsRewardsAndTheSchoolsSquad) {
    const std::string result = "BattleResultManager/rootObj/stage/stageWin/stageWinResult/";
    // The skipped stage hands over its gains alone, without an outcome, so the school has to be
    // set beforehand for the view of the units to know whose squad to show.
    ClientDailyStageInstance::SetBattleSchoolId(2);
    BattleResultManager::ShowDailyStageSkipResult(MakeUpMatch(BattleType::DailyStage, 0).Gains);
    WaitFor(result + "resultReward");
    Seconds(3);
    Tap(result + "resultReward/nextButton");
    Seconds(8);
    while (IsShown("PopupPlayerLevelUp/okButton")) {
        Tap("PopupPlayerLevelUp/okButton");
        Seconds(1);
    }
    Picture("daily");
    EXPECT_FALSE(IsShown(result + "resultUnit/statisticsButton")) << "no match was played";
    Tap(result + "resultUnit/nextButton");
    Until([] { return IsCurrent(SceneType::LobbyGameDailyStage); });
}

TEST_F(BattleResultTest, ADayDungeonThatHasClosedMeanwhileLeadsToTheMap) {
    int32_t closed = 0;
    // Looks for a dungeon that is closed on the server's present day, so the test works on
    // different days with different ones. If several are closed, the last found is taken; 0 means
    // none.
    for (const auto& [id, dungeon] : InfoManager::DayDungeonInfos()) {
        if (!dungeon->OpenDays.Contains(GameManager::ServerTime().DayOfWeek())) closed = id;
    }
    if (closed == 0) GTEST_SKIP() << "all are open on Sundays";
    BattleOutcome outcome = MakeUpMatch(BattleType::DayDungeon, 500101);
    outcome.Battle.DayDungeonId = closed;
    outcome.IsWin = false;
    BattleResultManager::ShowResult(outcome);
    WaitFor("BattleResultManager/rootObj/stage/stageLose/storyButton");
    Seconds(1);
    Tap("BattleResultManager/rootObj/stage/stageLose/storyButton");
    WaitFor("PopupMessage/okButton");
    Seconds(1);
    Tap("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyGameWorld); });
}

TEST_F(BattleResultTest, AnEventThatHasEndedLeadsHome) {
    BattleOutcome outcome = MakeUpMatch(BattleType::Story, 110104);
    // The event with id 999 is not to be found. GoOn is called directly, without the result views,
    // because only the choice of the next screen matters here.
    outcome.Battle.ActEventId = 999;
    StageExits::GoOn(outcome);
    Seconds(1);
    Tap("PopupMessage/okButton");
    Until([] { return GameManager::CurrentScene() == SceneType::Lobby || IsCurrent(SceneType::LobbyHome); });
}

// Three of the own team, three of the other one: what each did, and how strong he is.
struct Played {
    uint16_t Points, Receives, Faults;
    int32_t Power;
};
// Ids follow the position, starting at 1, and the first three belong to the own team. An empty
// entry still takes a place, so the fourth is the first of the others. Units and records are
// joined by the same id, which has to agree in both lists.
static BattleOutcome OutcomeOf(const std::vector<Played>& played, bool isWin) {
    BattleOutcome outcome;
    outcome.IsWin = isWin;
    for (size_t i = 0; i < played.size(); i++) {
        uint32_t id = uint32_t(i + 1);
        outcome.Units.push_back(
            {.Id = id, .ClassId = int32_t(id), .Team = uint8_t(i < 3 ? 1 : 2), .Power = played[i].Power});
        VyrBattleUnitBasic basic;
        basic.Id = id;
        basic.Record.SetCount(BattleRecordDataType::ScoreAttack, played[i].Points);
        basic.Record.SetCount(BattleRecordDataType::Receive, played[i].Receives);
        basic.Record.SetCount(BattleRecordDataType::Fault, played[i].Faults);
        outcome.UnitRecords.push_back(basic);
    }
    return outcome;
}

TEST_F(BattleResultTest, ADefeatTellsWhatWouldHaveHelped) {
    auto adviceAfter = [](const std::vector<Played>& played, bool canGrow) {
        BattleOutcome lost = OutcomeOf(played, false);
        lost.LastSetScores = {2, 5};
        return ResultTexts::AdviceAfter(lost, canGrow);
    };
    auto text = [](auto... parts) { return LanguageManager::GetText(parts...); };
    // In the weak case the own team has power 10 against 20, so growing is advised, unless the
    // player can't grow. In the strong one it has 30 against 20, leaving only the cards. The nine
    // faults there belong to the other team and must not be blamed on the player.
    const std::vector<Played> weak = {{1, 0, 1, 10}, {}, {}, {5, 0, 0, 20}},
                              strong = {{1, 0, 0, 30}, {}, {}, {5, 0, 9, 20}};
    EXPECT_EQ(adviceAfter({{1, 0, 2, 10}}, true), text(LanguageKey::StageLoseFaults, 2));
    EXPECT_EQ(adviceAfter(weak, true), text(LanguageKey::StageLoseStronger));
    EXPECT_EQ(adviceAfter(weak, false), text(LanguageKey::StageLoseCards)) << "he can't do anything about it";
    EXPECT_EQ(adviceAfter(strong, true), text(LanguageKey::StageLoseCards));
    // The players that led to the advice about cards above now get another text: giving up goes
    // before all that the records say.
    BattleOutcome left = OutcomeOf(strong, false);
    left.IsGiveUp = true;
    EXPECT_EQ(ResultTexts::AdviceAfter(left, true), text(LanguageKey::StageLoseChatBoxText));
}

// Another rule here would praise one player, and pay another.
TEST(BattleOutcomeTest, TheBestPlayerIsTheOneThatTheMatchHasChosen) {
    // The first player leads in points and in power, so any rule that reckons by itself would pick
    // him. Without a chosen id nobody is returned, and with id 2 it is the weaker second player.
    BattleOutcome outcome = OutcomeOf({{9, 0, 0, 90}, {1, 0, 0, 10}, {0, 0, 0, 0}}, true);
    EXPECT_EQ(outcome.FindMvp(), nullptr);
    outcome.MvpUnitId = 2;
    ASSERT_TRUE(outcome.FindMvp());
    EXPECT_EQ(outcome.FindMvp()->Id, 2u);
}

}  // namespace
}  // namespace vyr
