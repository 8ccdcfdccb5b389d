// What takes the match over for a while: shows of skills, shots that circle a unit, cards that clash. Each
// gives back what it has taken, whatever ends it.
#include "MatchGame.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Scene.h"
#include "engine/media/Media.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/Timeline.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/camera/BattleRotateCamera.h"
#include "match/court/place/CourtPlace.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleScreenManager.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/hud/BattleTargetChoice.h"
#include "match/play/BattleCrowd.h"
#include "tables/ReadRow.h"
#include "ui/figure/GraphicLevelManager.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

// Puts a short story stage into play and checks what shows do to a match, from skill timelines and
// circling shots to camera moves and clashing cards. The constructor brings the match to the state
// the tests start from, Show plays a row of show elements on one unit of team 1, and ExpectUsual
// tells whether the match is back in its normal state. Tests that let a rally go on wait with
// PlayUntil. Those that look at one part alone pause the match first and set places, scores or
// calls by hand, so that play does not change them in between.
class MatchShowsTest : public MatchGame {
  protected:
    BattleManager* match;
    BattleUnit* unit;  // of the player, on the court

    MatchShowsTest() {
        EnterStage(ShortStage);
        Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
        match = BattleManager::GetInstance();
        // Begin alone is not enough. ExpectUsual demands an unlocked screen, so a test that
        // started while the screen is still locked would blame its show for it.
        PlayUntil([&] { return match->Match.SetFirstServeTeam != 0 && !FrontUiManager::IsScreenLocked(); });
        unit = match->GetCourtTeamUnits(1)[0];
    }

    // Wraps the given elements in a complete SkillDirection row, so that a test writes down just
    // the elements it is about. The skill info is that of 4081 whatever is shown; what happens
    // depends on the row.
    void Show(const std::string& shows) {
        _direction = ReadRow<SkillDirectionInfo>("<SkillDirection ClassId='1' AniSpeed='1'><Show>" + shows +
                                                 "</Show></SkillDirection>");
        unit->PlaySkillDirection(UnitAniType::SpikeHit, InfoManager::SkillInfos().At(4081), *_direction, 0,
                                 true);
    }
    const std::vector<Ref<Object>>& Bones() const {
        return unit->UnitAnimator()->SkinnedMeshRenderer()->Bones();
    }
    // Looks the timeline up by its path anew at each call, so null means that it is gone, and the
    // call can serve as the condition of PlayUntil. A show with another file name would not be
    // found here.
    static Timeline* Stage() {
        Object* stage = Scenes::FindObject("BattleManager/skill_meteor");
        return stage ? stage->GetComponent<Timeline>() : nullptr;
    }
    // Reads the state as it is now and runs no frame, so after a Stop the caller first has to let
    // a few frames pass. A show that takes something not listed here needs a check of its own, as
    // the camera's background does further down.
    void ExpectUsual() const {
        EXPECT_FALSE(match->IsPause);
        EXPECT_FALSE(FrontUiManager::IsScreenLocked());
        EXPECT_TRUE(match->scoreBoard->IsActive());
        EXPECT_TRUE(match->hudManager->IsShowDebugText());
        // A speed above zero is enough; the exact scale is left open, as it is no concern of the
        // shows.
        EXPECT_GT(Clock::Scale(), 0);
        EXPECT_FALSE(match->screenManager->IsPlaying()) << "cards could not be touched";
        EXPECT_FALSE(match->rotateCamera->IsActive());
        EXPECT_EQ(match->battleCamera->mainCamera->Layers, MatchCameraLayers);
    }

  private:
    // Held by the fixture so that the row outlives the call that starts the show, which runs on
    // over later frames. The next Show replaces the row and frees the one before.
    std::unique_ptr<SkillDirectionInfo> _direction;
};

// Goes through four ends of a timeline: it runs out, the unit is stopped, there is no timeline of
// that name, and the match is left.
TEST_F(MatchShowsTest, ASkillHoldsTheMatchAndBorrowsItsFigures) {
    // This has to be a copy. Bones returns a reference to the renderer's own list, and a reference
    // would change along with it, so that the comparisons below would hold whatever happens.
    std::vector<Ref<Object>> own = Bones();
    Show("<SkillTimeline FileName='skill_meteor' TimelineType='UseAll'/>");
    Frames(5);
    ASSERT_TRUE(Stage());
    EXPECT_TRUE(match->IsPause);
    EXPECT_TRUE(FrontUiManager::IsScreenLocked());
    EXPECT_FALSE(match->scoreBoard->IsActive());
    // The figure hangs on other bones while the timeline runs. The same comparison after the end
    // shows that it has its own ones back.
    EXPECT_FALSE(Bones() == own);
    for (const Camera* camera : Stage()->GetObject()->GetComponentsInChildren<Camera>(true))
        EXPECT_TRUE(camera->Effect != nullptr) << "it shines like the court";
    PlayUntil([] { return !Stage(); });
    EXPECT_TRUE(Bones() == own);
    ExpectUsual();

    // Stopped on the way.
    Show("<SkillTimeline FileName='skill_meteor' TimelineType='UseAll'/>");
    Frames(5);
    ASSERT_TRUE(Stage());
    // Stop comes while the timeline is still there, as the check above makes sure; otherwise this
    // would only repeat the first case.
    unit->Stop(false);
    Frames(2);
    EXPECT_FALSE(Stage());
    EXPECT_TRUE(Bones() == own);
    ExpectUsual();

    // With nothing to play there is no end that could give the match back. So the state is checked
    // right after the call, without a frame in between: the pause must not be left behind.
    Show("<SkillTimeline FileName='no such show' TimelineType='UseAll'/>");
    EXPECT_FALSE(match->IsPause);
    ExpectUsual();

    // Left while it runs: the next scene begins as usual.
    Show("<SkillTimeline FileName='skill_meteor' TimelineType='Normal'/>");
    Frames(5);
    // ExpectUsual cannot be used after this, since it reads the match that is being left. The
    // screen lock is asked of FrontUiManager, which outlasts the scene; a lock kept by the show
    // would block the lobby.
    match->GotoLobbyHome();
    PlayToLobby(SceneType::LobbyHome);
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
}

// Here the shows set the clock's scale to zero instead of pausing the match. Frames go on
// nevertheless, and a shot has to come to its end by them although game time stands still.
TEST_F(MatchShowsTest, ShotsAndCutInsStopTheClockUntilTheyEnd) {
    const char* shot = "<CameraMoving RotateTime='1' RotateDeg='90' Height='1' Distance='4'/>";
    Show(shot);
    Frames(5);
    EXPECT_EQ(Clock::Scale(), 0);
    EXPECT_TRUE(match->rotateCamera->IsActive());
    // The second shot begins while the first holds the clock at zero. If it took that zero for the
    // usual scale and gave it back at its end, the clock would stand still for good and
    // ExpectUsual would fail.
    Show(shot);  // another one takes over
    PlayUntil([&] { return !match->rotateCamera->IsActive(); });
    ExpectUsual();

    // The same cut-in ends once by itself and once by Stop, and both ways must lead to the same
    // state.
    for (bool isStopped : {false, true}) {
        Show("<ScreenSprite SpriteId='1'/>");
        Frames(2);
        EXPECT_EQ(Clock::Scale(), 0);
        EXPECT_FALSE(match->hudManager->IsShowDebugText());
        if (isStopped)
            unit->Stop(false);
        else
            PlayUntil([] { return Clock::Scale() > 0; });
        Frames(2);
        ExpectUsual();
    }

    // Two frames are enough for layers and background to change, while the times given are meant
    // to last far longer. So Stop falls in the middle of both effects and has to undo them itself.
    Show("<BattleCamera LayerMask='BattleUnit' BackColor='000000' ColorTime='3'/><Zoom ShowTime='9'/>");
    Frames(2);
    EXPECT_EQ(match->battleCamera->mainCamera->Layers, LayerBit(CameraLayer::BattleUnit));
    EXPECT_EQ(match->battleCamera->mainCamera->Background, Color(0, 0, 0)) << "the hall shines through";
    unit->Stop(false);
    Frames(20);
    ExpectUsual();
    // ExpectUsual does not look at the background, so it is compared here with that of the gym,
    // the place this stage is played in.
    EXPECT_EQ(match->battleCamera->mainCamera->Background, CourtPlace::Of(CourtPlace::Gym).Background.Above);

    // Leaves in the middle of a shot, with the scale at zero. That the lobby is reached at all is
    // the whole check.
    Show(shot);
    Frames(5);
    match->GotoLobbyHome();
    PlayToLobby(SceneType::LobbyHome);
}

// Each wait begins where the one before has ended, so together they check an order: ball, first
// point, scorer, nobody, and then a player again. If the camera left out one of these, its wait
// would not be fulfilled.
TEST_F(MatchShowsTest, TheCameraFollowsServerBallAndScorer) {
    BattleCamera& camera = *match->battleCamera;
    auto isFollowing = [&](const Object* object) { return camera.FollowTarget() == object; };
    PlayUntil([&] { return isFollowing(match->Ball()->flyTran); });  // the serve
    PlayUntil([&] { return match->Match.Scores[0] + match->Match.Scores[1] > 0; });
    PlayUntil([&] {  // not after each point, and a ball that is given away has no scorer
        const BattleUnit* scorer = match->GetUnit(match->LastScoreData.UnitId);
        return scorer && isFollowing(scorer->GetObject());
    });
    PlayUntil([&] { return isFollowing(nullptr); });  // glides back
    // The player is followed by the pelvis of the figure, not by the unit's object as the scorer
    // is. That tells the two apart, even if it is the same unit.
    PlayUntil([&] {
        return std::ranges::any_of(match->Units(), [&](const auto& entry) {
            return isFollowing(entry.second->UnitAnimator()->PelvisTran());
        });
    });
}

// The unit stands far out on the left, at x = -9. No frame runs between the calls and the check,
// so LookFromSide itself has to put the camera where its target is in the picture, and not leave
// that to a later glide.
TEST_F(MatchShowsTest, AServeIsInThePictureWhenTheCameraComesBackFromBehind) {
    BattleCamera& camera = *match->battleCamera;
    match->SetPause(true);
    unit->SetScenePosition({-9, 0, 0});
    camera.LookFromBehind(false);
    camera.Follow(unit->GetObject(), true);
    camera.LookFromSide();
    EXPECT_GT(camera.mainCamera->ToViewport(unit->ScenePosition()).x, 0.1f);
}

// Not half beside it, while the camera looks after the ball.
TEST_F(MatchShowsTest, WhoseCardIsAwaitedStandsInThePicture) {
    BattleCamera& camera = *match->battleCamera;
    match->SetPause(true);
    // Pausing the match holds the camera as well, so it is released on its own: it has to move
    // while the players stay where they are put.
    camera.SetPause(false);
    unit->SetScenePosition({-8.5f, 0, -3});
    Object* ball = Object::Create("ball");  // that nobody holds
    ball->SetPosition({-4, 2.5f, 0});
    camera.Follow(nullptr, true);
    camera.KeepInSight(ball);
    // Across the picture, from 0 at the left edge to 1 at the right one.
    auto place = [&](const Object& object) { return camera.mainCamera->ToViewport(object.Position()).x; };
    engine->Frames(90);
    // Makes sure of the starting point: with the ball alone in mind the camera leaves the unit at
    // the very edge. Without this the check after KeepClear could pass though KeepClear did
    // nothing.
    ASSERT_LT(place(*unit->GetObject()), 0.06f) << "as long as it is nobody's turn";
    camera.KeepClear(unit->GetObject(), 0.7f);
    engine->Frames(90);
    EXPECT_GT(place(*unit->GetObject()), 0.08f);
    // The other side is bounded too, since a camera that turned to the unit alone would lose the
    // ball on the right.
    EXPECT_LT(place(*ball), 0.9f);
}

TEST_F(MatchShowsTest, WhoHasWonAGreatPointStandsInTheMiddleWhereverTheBallIs) {
    BattleCamera& camera = *match->battleCamera;
    match->SetPause(true);
    camera.SetPause(false);
    Object* ball = Object::Create("ball");
    ball->SetPosition({5, 1, 0});
    camera.Follow(unit->GetObject(), true);
    camera.KeepInSight(ball);
    glm::vec3 team(-4, 0, -2);
    // Comes after Follow and KeepInSight and has to outweigh both. The ball at x = 5 would draw
    // the view to the right, yet the team's place at x = -4 must end within 0.02 of the middle.
    camera.ShowTeam(team);
    engine->Frames(90);
    glm::vec3 place = camera.mainCamera->ToViewport(team);
    EXPECT_NEAR(place.x, 0.5f, 0.02f);
    EXPECT_NEAR(place.y, 0.26f, 0.02f) << "above the banner";
    // Takes the team back. KeepInSight is not called again, so the ball can return into the
    // picture only if the camera has kept it in mind meanwhile.
    camera.ShowTeam({});
    engine->Frames(90);
    EXPECT_LT(camera.mainCamera->ToViewport(ball->Position()).x, 0.9f);
}

// The last point of a set is a great one.
TEST_F(MatchShowsTest, WhoHasMadeAGreatPointStandsBeforeHisTeamAndAllOfThemAreSeen) {
    // 1.2 seconds in steps of a thirtieth make 36 frames: time for players and camera to reach
    // their places. The show must still be on afterwards, so it is asserted a second time.
    constexpr float seconds = 1.2f, step = 1 / 30.0f;
    PlayUntil([&] { return match->battleCamera->IsShowingTeam(); });
    engine->Frames(int(seconds / step), step);
    ASSERT_TRUE(match->battleCamera->IsShowingTeam());
    const uint8_t team = match->GetScoreTeam();
    // Makes one rule serve both halves of the court, with the net at x = 0. On the left a player
    // at x = -4 gives -1 * -4 = 4, well behind the net; one who had strayed to x = 0.5 would give
    // -0.5 and fail.
    const float side = match->GetCurrentCourtType(team) == BattleCourt::CourtType::Right ? 1 : -1;
    auto onCourt = match->GetCourtTeamUnits(team);
    std::vector<BattleUnit*> people(onCourt.begin(), onCourt.end());
    // Sorted by z, lowest first, so that people[0] is the one who stands before the others.
    std::ranges::sort(people, {}, [](const BattleUnit* player) { return player->ScenePosition().z; });
    const BattleUnit* scorer = match->GetUnit(match->LastScoreData.UnitId);
    // The last one to act may belong to the team that lost the point, for instance by hitting out.
    // Then he is not among these people, and nobody in particular has to stand in front.
    if (scorer->Team == team) EXPECT_EQ(people[0], scorer);
    for (const BattleUnit* player : people) {
        glm::vec3 place = player->ScenePosition(), seen = match->battleCamera->mainCamera->ToViewport(place);
        EXPECT_GT(side * place.x, 0.9f) << "behind the net";
        EXPECT_TRUE(seen.x > 0.1f && seen.x < 0.9f && seen.y > 0.2f && seen.y < 0.6f) << seen.x << " " << seen.y;
        for (const BattleUnit* other : people)
            EXPECT_TRUE(other == player || glm::distance(other->ScenePosition(), place) > 0.7f);
    }
}

// A player of team 1 hits out and the point goes to team 2, which makes it 0:1. In a broadcast the
// crowd has to cheer for that as well, instead of the "oh" that is counted below it.
TEST_F(MatchShowsTest, ABroadcastIsGladWithBothTeams) {
    match->SetPause(true);
    // The match was begun as a story; only its type is changed here, to have the crowd react as in
    // a broadcast.
    BattleEntry::Now().BattleType = BattleType::OnAir;
    StartLog& started = Engine::Get<Media>().GetStartLog();
    // The log holds what has been started since the match began. Without clearing it, earlier
    // cheers would be counted too.
    started.Clear();
    match->LastScoreData.Set(BattleScoreType::AttackLineOut, unit->Id, 0);
    RoutineHandle show;
    // The counts follow without a frame in between, so the sound has to start in the first stretch
    // of the routine, before it waits for the first time.
    match->StartRoutine(show, match->NoticeActionScoreDetailPrevMoveBall({0, 1}));
    EXPECT_EQ(started.Count(StartKind::Sound, "crowd_cheer_start"), 1);
    EXPECT_EQ(started.Count(StartKind::Sound, "crowd_oh_start"), 0);
}

// Nobody who has missed the ball is glad over "Point Won".
TEST_F(MatchShowsTest, TheBannerIsThatOfWhoHasWonThePoint) {
    const std::string banner = "BattleManager/rootPanel/scoreShows0/";
    match->SetPause(true);
    // A unit of byTeam hits the ball out, and a and b are the points after that. The labels are
    // read while the handle still lives, and both come back in one string, "name, text".
    auto score = [&](uint8_t byTeam, uint8_t a, uint8_t b) {
        match->LastScoreData.Set(BattleScoreType::AttackLineOut, match->GetCourtTeamUnits(byTeam)[0]->Id, 0);
        RoutineHandle show;
        match->StartRoutine(show, match->NoticeActionScoreDetailPrevMoveBall({a, b}));
        return TextOf(banner + "nameLabel") + ", " + TextOf(banner + "textLabel");
    };
    std::string own = match->scoreBoard->GetTeamName(1), other = match->scoreBoard->GetTeamName(2),
                name = LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit->ClassId());
    // Team 2 hits out at 1:0, so the banner bears the name of team 1 and the text begins with the
    // side that made the fault.
    EXPECT_TRUE(score(2, 1, 0).starts_with(own + ", " + other + ": "));
    // Now team 1 hits out for 1:1. The fault is by the fixture's own unit, whose name stands on
    // the banner, and the text begins with its team.
    EXPECT_TRUE(score(1, 1, 1).starts_with(name + ", " + own + ": "));
}

// Compares effects with sounds: a serve shows one effect and may bring one of the three sounds. If
// it started both "hit_serve" and "ball_medium", two would be heard for one serve.
TEST_F(MatchShowsTest, ATouchOfTheBallIsHeardOnce) {
    const StartLog& started = Engine::Get<Media>().GetStartLog();
    auto serves = [&] { return started.Count(StartKind::Effect, "hit_serve"); };
    PlayUntil([&] { return serves() > 0; });
    int heard = 0;
    for (const char* sound : {"hit_serve", "ball_medium", "ball_soft"})
        heard += started.Count(StartKind::Sound, sound);
    EXPECT_EQ(heard, serves());
}

TEST_F(MatchShowsTest, TheCrowdGaspsOnceInARallyAndNeverCallsTheSameTwiceInARow) {
    constexpr int rallies = 20;
    match->SetPause(true);
    StartLog& started = Engine::Get<Media>().GetStartLog();
    started.Clear();
    match->crowd->Begin(CourtPlace::Of(CourtPlace::Hall));
    for (int i = 0; i < rallies; i++) {
        match->crowd->Clap(i > rallies / 2);
        // Two gasps are asked for in each round, the second 0.4 seconds after the first, and 0.8
        // seconds pass before the next round. That makes 40 calls, of which 20 may be heard.
        for (int times : {1, 2}) {
            match->crowd->Gasp();
            engine->Frames(4 * times, 0.1f);
        }
    }
    EXPECT_EQ(started.Count(StartKind::Sound, "crowd_gasp"), rallies);
    std::vector<std::string> calls;
    for (const StartLog::Entry& entry : started.Entries()) {
        // Calls are told by how their names begin. Gasps are left out, since one lying between two
        // equal calls would hide the repetition.
        bool isCall = std::ranges::any_of(std::array{"claps_", "chant_", "drum_rhythm", "horn_"},
                                          [&](const char* start) { return entry.Name.starts_with(start); });
        if (isCall) calls.push_back(entry.Name);
    }
    // An empty list has no equal neighbours either, so the next check means something only if
    // there were calls: at least 5 in 20 rallies.
    EXPECT_GE(calls.size(), size_t(rallies / 4));
    EXPECT_EQ(std::ranges::adjacent_find(calls), calls.end());
}

// Goes down from the best level and up again, so the effect has to be taken off the camera and
// also be put back. What is expected comes from the manager, so the test holds on a device that
// cannot do it at any level.
TEST_F(MatchShowsTest, BrightThingsShineWhereTheDeviceCanDoIt) {
    const Camera& camera = *match->battleCamera->mainCamera;
    for (GraphicLevel level : {GraphicLevel::Best, GraphicLevel::Poor, GraphicLevel::Best}) {
        GraphicLevelManager::SetLevel(level);
        Frames(2);
        bool canShine = GraphicLevelManager::CanUseGraphicContent(GraphicContentType::BattleBloom);
        EXPECT_EQ(camera.Effect != nullptr, canShine) << EnumName(level);
    }
}

TEST_F(MatchShowsTest, ATargetIsChosenByAFinger) {
    BattleTargetChoice& choice = *match->skillContainer->targetChoice;
    auto targets = match->GetCourtTeamUnits(2);
    BattleUnit* chosen = nullptr;
    choice.Start(*unit, *InfoManager::SkillInfos().At(6061), {targets.begin(), targets.end()},
                 [&](BattleUnit& touched) { chosen = &touched; });
    Frames(30);
    // Positive x is the right half of the court, where those stand who can be chosen.
    EXPECT_EQ(match->battleCamera->FollowTarget()->Position(), glm::vec3(6, 0, 0));
    // The choice has a camera of its own. Points to touch have to be reckoned with that one, as
    // the match camera would place the same unit elsewhere on the screen.
    const auto& camera = *choice.GetObject()->Find("unitCamera")->GetComponent<engine::Camera>();
    // Aims 0.8 above the unit's feet, at the body. Frames run after both press and release, so
    // that the two are seen one after the other and make a tap.
    auto touch = [&](const BattleUnit& who) {
        glm::vec3 point = camera.ToScreen(who.ScenePosition() + glm::vec3(0, 0.8f, 0));
        Engine::Get<Input>().Press(0, glm::vec2(point));
        Frames(2);
        Engine::Get<Input>().Release(0);
        Frames(2);
    };
    touch(*unit);
    EXPECT_FALSE(chosen) << "not one of those that can be chosen";
    touch(*targets[0]);
    ASSERT_TRUE(chosen);
    EXPECT_EQ(chosen->Team, 2) << "perhaps one who stands before him";
    EXPECT_FALSE(choice.IsActive());
}

// Their places there are too large to be counted with, and the frame never ended.
TEST_F(MatchShowsTest, NamesOfThoseAboveTheCameraStackNowhere) {
    match->SetPause(true);
    Frames(1);
    std::vector<uint32_t> ids;
    const Object& camera = *match->battleCamera->mainCamera->GetObject();
    for (BattleUnit* player : match->GetCourtTeamUnits(1)) {
        ids.push_back(player->Id);
        glm::vec3 name = player->UnitAnimator()->GetBone("Bip001 Head")->Position() + glm::vec3(0, 0.9f, 0);
        glm::vec3 above = camera.Position() + camera.Up() * 20.0f;
        // Moves the unit by the way its name has to go, so that the name ends 20 above the camera.
        // If the name is at height 2.5 and the goal at 25, the unit rises by 22.5. That point has
        // no depth before the camera, and dividing by a depth near zero makes its place on the
        // screen huge.
        player->GetObject()->SetPosition(player->GetObject()->Position() + above - name);
    }
    match->hudManager->PlayShowUnits(ids, false);
    // Coming back from these frames is the real check; the line below is reached only then.
    Frames(3);
    EXPECT_TRUE(IsShown("BattleManager/rootPanel/hudManager"));
}

TEST_F(MatchShowsTest, CardsClashWhenTheShowOfTheirSkillIsOver) {
    constexpr int32_t meteor = 4081;
    auto hasIt = [](const BattleUnit* player) { return player->GetSkillDirection(meteor) != nullptr; };
    // Searches the whole team, since not every unit has a show for this skill. One must have it,
    // as the result is used unchecked. It need not be on the court, which is why the unit is shown
    // first.
    unit = *std::ranges::find_if(match->GetTeamUnits(1), hasIt);
    unit->Show();
    unit->PlaySkillDirection(UnitAniType::SpikeHit, InfoManager::SkillInfos().At(meteor),
                             *unit->GetSkillDirection(meteor), 0, true);
    const BattleUnit& blocker = *match->GetCourtTeamUnits(2)[0];
    // Asked for while the timeline is still running. The cards have to wait: after 20 frames they
    // are still invisible, and they appear once the stage is gone.
    match->PlaySkillCardShow({unit->Id, unit->ClassId(), meteor, 1}, {blocker.Id, blocker.ClassId(), 5001, 1},
                             1);
    const Widget& cards = *match->skillCardShow->GetObject()->GetComponent<Widget>();
    Frames(20);
    EXPECT_TRUE(Stage());
    EXPECT_EQ(cards.Alpha(), 0);
    PlayUntil([] { return !Stage(); });
    PlayUntil([&] { return cards.Alpha() == 1; });
    PlayUntil([&] { return !match->skillCardShow->IsActive(); });
}

TEST(TimerGaugeColorTest, GoesFromGreenOverYellowToRed) {
    // Shares of the time left, with the colour as bytes. 1, 0.5 and 0 are the three main colours,
    // and the other two lie halfway between: red at 0.75 is (97 + 255) / 2 = 176, green at 0.25 is
    // (252 + 78) / 2 = 165.
    const std::tuple<float, int, int, int> cases[] = {{1, 97, 255, 217},
                                                      {0.75f, 176, 253, 170},
                                                      {0.5f, 255, 252, 124},
                                                      {0.25f, 255, 165, 101},
                                                      {0, 255, 78, 79}};
    for (auto [part, red, green, blue] : cases) {
        Color color = BattleSkillContainer::GetTimerGaugeColor(part);
        EXPECT_EQ(
            std::tuple(std::lround(color.r * 255), std::lround(color.g * 255), std::lround(color.b * 255)),
            std::tuple(long(red), long(green), long(blue)))
            << part;
    }
}

}  // namespace
}  // namespace vyr
