// The serve game by touch: practice and challenge, from the rules to the way back.
#include "Game.h"
#include "PlayerState.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/shell/LobbyManager.h"
#include "minigame/MiniGameResults.h"
#include "minigame/MiniGameSlotGame.h"
#include "minigame/ServeStage.h"
#include "minigame/TimingRing.h"
#include "net/NetworkManager.h"
#include "server/minigame/MiniGames.h"
#include "tools/Explorer.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// ---- How the ball flies ----

using Grade = ServeFlight::HitResultType;
using ServeResult = ServeFlight::BallResultType;

// The serve starts on the negative side of x. Fly takes x = 0 as the plane of the net, so a good
// serve has to cross from negative to positive x.
constexpr glm::vec3 Hand{-8.9f, 1.1f, 2.2f};
// One frame at sixty per second. The flight tests and the frames of the running game share it, so
// less than this on the ring means that the best moment falls before the next frame ends.
constexpr float FlightStep = 1 / 60.0f;

// Gives back the flight just after the toss has begun and writes the numbers of the toss into the
// second parameter. Callers rely on one seed giving one toss: the grading test reads the speed
// from one call and strikes in a flight from another.
ServeFlight TossFrom(int32_t seed, ServeFlight::Toss& toss) {
    ServeFlight flight(seed);
    flight.Place = Hand;
    toss = flight.StartToss(ServeStage::TossedBallToPos, ServeStage::StrikeHeight);
    return flight;
}

// The grade of a touch so many seconds after the best moment.
Grade GradeOf(int32_t seed, float late) {
    // The swing itself takes time, so the best touch comes SwingTime before the ball is at the
    // strike height, that is at toss.Seconds - SwingTime. A negative offset means a touch that
    // came too early.
    ServeFlight::Toss toss;
    ServeFlight flight = TossFrom(seed, toss);
    // Steps of a millisecond, much finer than a frame, since the offsets under test would be
    // blurred by whole frames of about 17 milliseconds.
    for (float time = 0; time < toss.Seconds - ServeFlight::SwingTime + late; time += 0.001f)
        flight.Step(0.001f);
    return flight.GetHitResult(ServeStage::StrikeHeight);
}

// Each seed is tried early and late by the same amount, so the limits of the grades have to lie
// evenly around the best moment.
TEST(ServeFlightTest, TheMomentDecidesHowWellItIsStruck) {
    for (int32_t seed = 1; seed < 60; seed++) {
        SCOPED_TRACE(seed);
        ServeFlight::Toss toss;
        TossFrom(seed, toss);
        EXPECT_GT(toss.Seconds, 1);  // the arm is drawn back before the touch is due
        for (float side : {-1.0f, 1.0f}) {
            // A distance divided by the speed of the ball gives the seconds by which a touch may
            // be off. The factors then pick a point inside each grade: 0.8 of it is still perfect,
            // 1.35 is great and 2.1 is bad.
            float perfect = ServeFlight::HitPerfectDiff / toss.Speed;
            EXPECT_EQ(GradeOf(seed, side * perfect * 0.8f), Grade::Perfect);
            EXPECT_EQ(GradeOf(seed, side * perfect * 1.35f), Grade::Great);
            EXPECT_EQ(GradeOf(seed, side * perfect * 2.1f), Grade::Bad);
        }
        // A fixed time instead of a factor: three tenths of a second too late has to miss,
        // whatever the speed of this toss.
        EXPECT_EQ(GradeOf(seed, 0.3f), Grade::Miss);
    }
}

// What one flight leaves behind for the checks. HeightAtNet stays 0 if the ball never gets past
// the net, so a test for a minimum height fails for such a ball too.
struct Flown {
    glm::vec3 Landing{0.0f};
    float HeightAtNet = 0;
    bool TouchedNet = false, CameToRest = false;
    int Bounces = 0;
};

// Plays a whole serve without the screen: the toss up to its strike time, the strike with a given
// result, then the flight until the ball rolls. 1200 frames are twenty seconds; a ball that
// doesn't roll by then leaves CameToRest false instead of holding up the test.
Flown Fly(int32_t seed, ServeResult result) {
    ServeFlight::Toss toss;
    ServeFlight flight = TossFrom(seed, toss);
    for (float time = 0; time < toss.Seconds; time += FlightStep) flight.Step(FlightStep);
    flight.Strike(result, ServeStage::TargetCenterPos);
    Flown flown;
    for (int frame = 0; frame < 1200 && flight.State != ServeFlight::BallState::Rolling; frame++) {
        // Kept from before the step, because the crossing shows only in the change of sign between
        // two frames. The height noted is the one after that step.
        float x = flight.Place.x;
        ServeFlight::Touches touches = flight.Step(FlightStep);
        if (x < 0 && flight.Place.x >= 0) flown.HeightAtNet = flight.Place.y;
        // The counter moves only in frames that touch the ground, and only the first such frame
        // sets the landing place. Later bounces are counted but don't overwrite it.
        if (touches.Ground && flown.Bounces++ == 0) flown.Landing = flight.Place;
        flown.TouchedNet |= touches.Net;
    }
    flown.CameToRest = flight.State == ServeFlight::BallState::Rolling;
    return flown;
}

// Measured along the ground only: the height is left out, so a ball that lies lower or higher than
// the target's centre isn't taken for one that is off to the side.
float FromTarget(glm::vec3 place) {
    glm::vec3 way = place - ServeStage::TargetCenterPos;
    return std::hypot(way.x, way.z);
}

// The result is settled before the strike, and the flight has to look like it. Each of the five
// results is flown from the same toss, so the landing places differ only by what was drawn.
TEST(ServeFlightTest, TheBallDoesWhatWasDrawn) {
    for (int32_t seed = 1; seed < 40; seed++) {
        SCOPED_TRACE(seed);
        Flown hit = Fly(seed, ServeResult::NormalHit), bounce = Fly(seed, ServeResult::BallingHit),
              far = Fly(seed, ServeResult::HomeRunMiss), net = Fly(seed, ServeResult::NetMiss),
              missed = Fly(seed, ServeResult::Miss);
        EXPECT_LT(FromTarget(hit.Landing), 0.8f);
        EXPECT_GT(hit.HeightAtNet, 2.5f);
        EXPECT_GT(bounce.HeightAtNet, 2.5f);
        // The bouncing hit comes down between 2.3 and 3.7 away from the target, while the direct
        // one has to land within 0.8 of it.
        EXPECT_NEAR(FromTarget(bounce.Landing), 3, 0.7f);  // in front of it
        EXPECT_GT(far.Landing.x, ServeStage::TargetPos.x + 1);
        EXPECT_TRUE(net.TouchedNet);
        // A ball caught by the net falls back on the server's side, and a missed one comes down
        // near the hand, which is at x = -8.9.
        EXPECT_LT(net.Landing.x, 0);
        EXPECT_LT(missed.Landing.x, -7);
        for (const Flown& flown : {hit, bounce, far, net, missed}) EXPECT_TRUE(flown.CameToRest);
    }
}

// An answer that comes late finds it at rest.
TEST(ServeFlightTest, IsStruckFromWhereItLies) {
    ServeFlight::Toss toss;
    // Nobody strikes this toss, so it drops and runs on until it rolls.
    ServeFlight flight = TossFrom(7, toss);
    while (flight.State != ServeFlight::BallState::Rolling) flight.Step(FlightStep);
    // The strike has to bring the ball out of the rolling state. If it didn't, the loop below
    // would end at once with no touches counted.
    flight.Strike(ServeResult::NormalHit, ServeStage::TargetCenterPos);
    int touches = 0;
    while (flight.State != ServeFlight::BallState::Rolling) touches += flight.Step(FlightStep).Ground;
    EXPECT_EQ(touches, 4);
    EXPECT_GT(flight.Place.x, 0);
}

// ---- The game ----

const std::string ServeGame = "MiniGameManager/rootPanel/", ServeButton = ServeGame + "playBtn";

// Plays the serve game on the real screens against the test's own server. A test starts in the
// lobby, goes in with Enter, serves with two taps and ends with ExpectWorld, while Stored shows
// what the server made of it.
class MiniGameTest : public GameTest {
  protected:
    MiniGameTest() { GoToLobby(); }

    // Goes the way a player goes: the world scene, its next button, the info popup and then the
    // game. The choice between practice and challenge travels in the scene argument, and the last
    // wait ends when a serve can be started.
    void Enter(bool isChallenge) {
        SceneLobbyGameWorldArg world{SceneLobbyGameWorldArg::MiniGachaGame{isChallenge}};
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameWorld, world);
        Until([] {
            return IsCurrent(SceneType::LobbyGameWorld) && CanTap("LobbyGameWorldManager/rootObj/nextBtn");
        });
        Tap("LobbyGameWorldManager/rootObj/nextBtn");
        Until([] { return CanTap("PopupMiniGachaGameInfo/okBtn"); });
        Tap("PopupMiniGachaGameInfo/okBtn");
        Until([] { return CanTap(ServeButton); }, QuietFrame);
    }
    // Runs the game in flight frames, at most 3000 of them, which is fifty seconds of play. The
    // assertion leaves only this helper, so after a failure the calling test still runs on.
    void PlayUntil(const std::function<bool()>& isSo) {
        for (int frame = 0; !isSo(); frame++) {
            ASSERT_LT(frame, 3000);
            engine->Frame(FlightStep);
        }
    }
    // Looked up anew at each call, so it may be used only while the game scene is there; outside
    // of it there is no object to find.
    static const TimingRing& Ring() {
        return *Scenes::FindObject(ServeGame + "ballFocusObj")->GetComponent<TimingRing>();
    }
    // The first tap tosses the ball and the second strikes it. The wait between them ends in the
    // last frame before the best moment, which is why practice can expect 100% afterwards.
    void Serve() {
        Tap(ServeButton);
        PlayUntil([] { return Ring().SecondsLeft() < FlightStep; });
        Tap(ServeButton);
    }
    // The reels have to be stopped one after another, and each button is awaited before it is
    // tapped. The last touch, on the whole slot game, leads on from the result.
    void PlayReels() {
        const std::string reels = ServeGame + "slotGame/slotGameObjs";
        for (const char* reel : {"0", "1", "2"}) {
            std::string button = reels + reel + "/stopButton";
            PlayUntil([&] { return CanTap(button); });
            Tap(button);
        }
        PlayUntil([] { return CanTap(ServeGame + "slotGame/touchCollider"); });
        Tap(ServeGame + "slotGame/touchCollider");
    }
    // Leaving the game has to lead back to the world with the same mode chosen as before.
    void ExpectWorld(bool isChallenge) {
        Until([] { return IsCurrent(SceneType::LobbyGameWorld); });
        const auto* arg = GetSceneArg<SceneLobbyGameWorldArg>();
        EXPECT_EQ(std::get<SceneLobbyGameWorldArg::MiniGachaGame>(arg->EntranceData).InitChallenge,
                  isChallenge);
        // If the game left the suppression in place, this call would show nothing and the check
        // below would fail.
        FrontUiManager::ShowLoading();  // the game had suppressed it
        EXPECT_TRUE(FrontUiManager::GetInstance()->loading->IsActive());
        FrontUiManager::CloseLoading();
    }
    // A reference into the server's account, not the client's copy. Tests compare it with what the
    // screen did and also write to it, to make the server refuse.
    PlayerMiniGachaGameInstance& Stored() {
        return *server->Accounts().Get(MyPlayer()->Id, InfoManager::Now())->MiniGames->Serve;
    }
};

// Two struck serves and one that is let drop: after each of them the serve button comes back, and
// none of the three counts as a try on the server.
TEST_F(MiniGameTest, PracticeGoesOnUntilThePlayerLeaves) {
    Enter(false);
    int32_t tries = Stored().TryCount;
    for (int round = 0; round < 2; round++) {
        Serve();
        PlayUntil([] { return IsShown(ServeGame + "hitResultObj"); });
        PlayUntil([] { return IsShown(ServeGame + "hitResultObj/successLine"); });
        engine->Frames(110, FlightStep);
        EXPECT_EQ(TextOf(ServeGame + "hitResultObj/successLine/numberLabel"), "100%");
        EXPECT_FALSE(IsShown(ServeGame + "hitResultObj/bonusLine"));
        PlayUntil([] { return IsShown(ServeGame + "ballResultObj"); });
        PlayUntil([] { return CanTap(ServeButton); });
    }
    Tap(ServeButton);  // and nobody strikes it
    PlayUntil([] { return IsShown(ServeGame + "hitResultObj"); });
    PlayUntil([] { return CanTap(ServeButton); });
    EXPECT_EQ(Stored().TryCount, tries);
    Tap(ServeGame + "practice/backButton");
    ExpectWorld(false);
}

// The numbers are read before entering, so that whatever the way into the game might cost would
// show as well. One play takes one try and the points for a play.
TEST_F(MiniGameTest, AChallengeEndsWithWhatTheServerGave) {
    int32_t tries = Stored().TryCount, points = Stored().TryPoint;
    Enter(true);
    Serve();
    PlayReels();
    PlayUntil([] { return IsShown("PopupMiniGachaGameReward"); });
    EXPECT_EQ(Stored().TryCount, tries + 1);
    EXPECT_EQ(Stored().TryPoint, points - InfoManager::MiniGachaGameInfo().GaugePointForPlay);
    // An empty text means that no difference was found, so the client has booked the play in the
    // same way as the server.
    EXPECT_EQ(FindDifferences(*server), "");
    // The popup offers its two buttons at moments of its own, so both are tried in each frame
    // until the world is back. The limit keeps a stuck popup from running forever.
    for (int i = 0; i < 600 && !IsCurrent(SceneType::LobbyGameWorld); i++) {  // the first touches hurry it
        if (CanTap("PopupMiniGachaGameReward/starSkipObj")) Tap("PopupMiniGachaGameReward/starSkipObj");
        if (CanTap("PopupMiniGachaGameReward/nextButton")) Tap("PopupMiniGachaGameReward/nextButton");
        engine->Frame(ShortFrame);
    }
    ExpectWorld(true);
}

TEST_F(MiniGameTest, ARefusedServeLeadsBack) {
    Enter(true);
    // Taken away on the server only after entering, so that the refusal meets the serve and not
    // the way into the game.
    Stored().TryPoint = 0;
    Serve();
    Until([] { return CanTap("PopupMessage/okButton"); });
    Tap("PopupMessage/okButton");
    ExpectWorld(true);
}

TEST_F(MiniGameTest, StandsStillWithoutAConnectionAndBehindItsSettings) {
    constexpr const char* popup = "PopupMiniGachaGameSetting/gamePage/";
    Enter(true);
    Tap(ServeButton);
    // Half a second into the toss the ring is still running, which the comparisons below need.
    engine->Frames(30, FlightStep);
    // Compares the time left before and after three frames. Exact equality is meant: a ring that
    // stands still doesn't change its number at all.
    auto expectStill = [&](bool isStill) {
        float left = Ring().SecondsLeft();
        engine->Frames(3, FlightStep);
        EXPECT_EQ(Ring().SecondsLeft() == left, isStill);
    };
    NetworkManager& net = *NetworkManager::GetInstance();
    net.TellDisconnect();
    expectStill(true);
    net.TellReconnectComplete();
    expectStill(false);

    Engine::Get<Input>().PressKey(Key::Escape);
    engine->Frames(1, FlightStep);
    Engine::Get<Input>().ReleaseKey(Key::Escape);
    PlayUntil([&] { return CanTap(popup + std::string("giveUpButton")); });
    // Two things hold the game here, the lost connection and the open popup. The return of the
    // first must not let the ball fly on while the second remains.
    net.TellDisconnect();
    net.TellReconnectComplete();
    expectStill(true);  // the popup is still open

    // Read just before giving up, so the checks below measure that step alone: it uses up a try,
    // and the gold stays as it was.
    int32_t tries = Stored().TryCount, gold = MyPlayer()->Gold();
    Tap(popup + std::string("giveUpButton"));
    ExpectWorld(true);
    EXPECT_EQ(Stored().TryCount, tries + 1);
    EXPECT_EQ(MyPlayer()->Gold(), gold);
}

TEST_F(MiniGameTest, ATossWaitsForWhoIsAwayAndGivingUpTakesOneTry) {
    const std::string giveUp = "PopupMiniGachaGameSetting/gamePage/giveUpButton";
    Input& input = Engine::Get<Input>();
    Enter(true);
    int32_t tries = Stored().TryCount;
    Tap(ServeButton);
    engine->Frames(30, FlightStep);
    input.BackgroundChanged.Run(true);
    // Five seconds pass while the player is away. If the toss ran on, it would be over and the try
    // used, but the count on the server has to be unchanged.
    engine->Frames(300, FlightStep);  // by then the ball would lie
    input.BackgroundChanged.Run(false);
    EXPECT_EQ(Stored().TryCount, tries);

    // No key was pressed for this button: the settings are open when the player comes back.
    Tap(giveUp);
    PlayUntil([&] { return !IsShown(giveUp); });
    // Once giving up is under way, the key must not open the settings again, and the try must not
    // be taken twice.
    input.PressKey(Key::Escape);
    engine->Frames(1, FlightStep);
    input.ReleaseKey(Key::Escape);
    engine->Frames(1, FlightStep);
    EXPECT_FALSE(IsShown(giveUp));
    ExpectWorld(true);
    EXPECT_EQ(Stored().TryCount, tries + 1);
}

// The points are there from the lobby on, before the game has been entered.
TEST_F(MiniGameTest, HomeKnowsThePoints) {
    ASSERT_TRUE(MyPlayer()->PlayerMiniGachaGame);
    EXPECT_EQ(MyPlayer()->PlayerMiniGachaGame->TryPoint, 250);
}

TEST_F(MiniGameTest, EqualReelsAddTheirBonus) {
    EXPECT_EQ(MiniGameSlotGame::FindMatch({0, 1, 2}), nullptr);
    // The equal reels needn't be neighbours: 1, 0, 1 counts as a pair and adds 50 percent, three
    // of a kind add 200, and three different ones have no match at all.
    EXPECT_EQ(MiniGameSlotGame::FindMatch({1, 0, 1})->AddBonusCountPercent, 50);
    EXPECT_EQ(MiniGameSlotGame::FindMatch({3, 3, 3})->AddBonusCountPercent, 200);
}

TEST_F(MiniGameTest, ThePointsLeadToTheRewards) {
    PopupManager::Show(PopupType::MiniGachaGamePointGetWay);
    Explorer::Settle();
    EXPECT_EQ(TextOf("PopupMiniGachaGamePointGetWay/missionGrid/_objPref0/pointLabel"), "+5.0");
    Tap("PopupMiniGachaGamePointGetWay/rewardButton");
    Explorer::Settle();
    EXPECT_TRUE(IsShown("PopupMiniGachaGameRewardInfo/rewardObj"));
}

}  // namespace
}  // namespace vyr
