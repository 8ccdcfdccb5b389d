/*
 * Gives orders to the units of a match in an engine stepped by hand, and checks how they walk,
 * act, play the shows of their skills and carry buffs. The fixture fills the tables, adds two
 * teams of seven to a UnitCourt and hands out their positions before a test begins. A test then
 * lets frames pass and reads the result from the unit, from the court's lists or from the log of
 * started effects and voices. The court's flags for pause, game state, shows and camera steer what
 * the units do, and the camera steps a show asks for end up in Shown.
 */
#include <gmock/gmock.h>

#include "core/common/Files.h"
#include "core/common/QzRandom.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/media/Media.h"
#include "engine/world/Animator.h"
#include "engine/world/ParticleEffect.h"
#include "match/League.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/court/BattleUnitBoneEffect.h"
#include "match/court/BattleUnitFocus.h"
#include "match/play/BattleBase.h"
#include "tables/ReadRow.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

using testing::ElementsAre;

// Units without ball and net, and the steps of a show that are asked of the court.
struct UnitCourt : BattleBase {
    // Filled in the order of the calls, so one comparison checks both the steps of a show and
    // their sequence.
    std::vector<std::string> Shown;
    std::vector<UnitAniType> Heard;
    // While this is set, a show that has played its last step goes on running and does not yet
    // reset the camera.
    bool IsCameraBusy = false;

    void HearFigure(UnitAniType aniType) override { Heard.push_back(aniType); }
    void SetLocalPlayDetail(VyrBattlePlay&) override {}
    bool IsShowLog() const override { return false; }
    bool IsAuto() const override { return true; }
    void InitForObjects() override {}
    Routine CoPlayLoading() override { return {}; }

    void BattleCameraZoom(float scale, float) override {
        Shown.push_back("zoom " + std::to_string(static_cast<int>(scale)));
    }
    void RotateCameraPlay(UnitAnimator&, const ShowDataCameraMoving&) override { Shown.push_back("circle"); }
    bool IsBattleCameraPlayingSkillDirection() const override { return IsCameraBusy; }
    void BattleCameraResetDefaultLayer() override { Shown.push_back("reset"); }
    Routine PlaySkillTimeline(Ref<BattleUnit>, int32_t skillClassId, const ShowDataSkillTimeline*,
                              bool isLeftHand, uint32_t) override {
        // The entry is made half a second of real time after the call, so a "zoom 1" listed behind
        // "timeline 11" proves that the show waited for this routine.
        co_await RealSeconds(0.5f);
        Shown.push_back("timeline " + std::to_string(skillClassId) + (isLeftHand ? " left" : ""));
    }
};

// Members are built from top to bottom, and the order matters: the tables are filled first, then
// the engine starts, and the log and the court are fetched after that.
class BattleUnits : public testing::Test {
  protected:
    static std::string ClientRows(const std::string& name) {
        auto file = ReadFile("assets/Client/Xml/clientdata_" + name + ".xml").value();
        std::string text(file.begin(), file.end());
        // Ten is the length of "<Category>", so the rows begin right behind the opening tag and
        // end before the closing one.
        size_t begin = text.find("<Category>") + 10;
        return text.substr(begin, text.find("</Category>") - begin);
    }
    // The rows are picked so that results don't depend on chance or on game data: voices play at
    // 100 or 0 percent, and class 101 is the first unit of team 1. Bone effect 7 also names a bone
    // that doesn't exist, which must not keep the other one from playing. Buffs 1 and 3 share a
    // group and differ in strength, so one can take the place of the other.
    League league{
        {{"commonani", ClientRows("commonani")},
         {"commonanieffect", "<CommonAniEffect/>"},
         {"battlemap", ""},
         {"unitmodel", ""},
         {"sound", ""},
         {"effecttext", ""},
         {"effect",
          R"(<Effect ClassId="1" PackageId="1" FileName="dust"/><Effect ClassId="2" PackageId="2" FileName="aura" IsLooping="true"/>)"},
         {"unitboneeffect",
          R"(<UnitBoneEffect ClassId="7"><BoneEffect EffectId="2" Bone="Bip001 Head" UseLocal="true" Offset="0,0,0" Rotation="0,0,0"/>
                                           <BoneEffect EffectId="2" Bone="no such bone" Offset="0,1,0" Rotation="0,0,0"/></UnitBoneEffect>)"},
         {"skillvoice",
          R"(<SkillVoice ClassId="101"><VoiceData SkillType="Serve" VoiceNames="here" PlayPercent="100"/>
                                       <VoiceData SkillType="Toss" VoiceNames="never" PlayPercent="0"/></SkillVoice>)"},
         {"skilldirection",
          R"(<SkillDirection ClassId="5" AniName="600003" AniSpeed="1"><Show><Zoom ShowTime="0.1" ZoomScale="9"/></Show></SkillDirection>)"},
         {"buff",
          R"(<Buff ClassId="1" GroupId="1" State="GoodBuff" UnitBoneEffectId="7"><EffectData Type="StatPerPower" PowerBase="10" PowerFactor="10"/></Buff>
                               <Buff ClassId="2" GroupId="2" State="BadBuff" IsHideBattleHud="true"><EffectData Type="StatAddPower" PowerBase="-5"/></Buff>
                               <Buff ClassId="3" GroupId="1" State="GoodBuff"><EffectData Type="StatPerPower" PowerBase="50" PowerFactor="0"/></Buff>
                               <Buff ClassId="4" GroupId="4" State="GoodBuff"><EffectData Type="DefenseFinalPer" PowerBase="2"/></Buff>)"}}};
    Engine engine;
    StartLog& started = Engine::Get<Media>().GetStartLog();
    UnitCourt& court = *Object::Create("court")->AddComponent<UnitCourt>();
    BattleUnit* unit;   // of team 1, at position 6: beside the net
    BattleUnit* enemy;  // of team 2, likewise

    BattleUnits() {
        BattleGround::SetBattleData();
        court.Init();
        for (uint32_t i = 0; i < 14; i++) {
            VyrBattleUnitArg arg;
            // Ids run from 1 to 14 across both teams, while the class starts again in each team: i
            // = 5 gives id 6 and class 106, i = 12 gives id 13 and class 206.
            arg.Id = i + 1;
            arg.Team = i < 7 ? 1 : 2;
            arg.ClassId = arg.Team * 100 + static_cast<int32_t>(i % 7) + 1;
            arg.Level = 1;
            arg.StartHealth = 100;
            arg.SuperSkillLevel = 1;
            court.AddUnit(arg, nullptr);
        }
        VyrBattleActionResultRotate rotate;
        // The place in the list is the position. Units 6 and 13 are sixth in theirs, and units 7
        // and 14 come seventh, on the bench.
        rotate.UnitsTeamA = {1, 2, 3, 4, 5, 6, 7};
        rotate.UnitsTeamB = {8, 9, 10, 11, 12, 13, 14};
        court.SetRotate(rotate);
        court.IsChangingCourt = false;
        unit = court.GetUnit(6);
        enemy = court.GetUnit(13);
        // A frame of length 0 lets the engine update the units once without any time passing.
        engine.Frame(0);
    }

    // How long it takes to get there.
    float RunTo(glm::vec3 place, float limit, bool isForced) {
        // Read right after the order, the time left is that of the whole run.
        unit->ForceMoveLimitTime(place, false, limit, 1, isForced);
        return unit->LeftMoveTime();
    }
    RoutineHandle Show(BattleUnit& who, const std::string& shows,
                       const std::string& attributes = "AniSpeed='1'") {
        // The row is kept in the fixture because a show goes on over many frames after this call
        // has returned. The next call replaces it.
        _direction = ReadRow<SkillDirectionInfo>("<SkillDirection ClassId='1' " + attributes + "><Show>" +
                                                 shows + "</Show></SkillDirection>");
        return who.PlaySkillDirection(UnitAniType::Receive, InfoManager::SkillInfos().At(11), *_direction);
    }

  private:
    std::unique_ptr<SkillDirectionInfo> _direction;
};

// ---- Walking ----

TEST_F(BattleUnits, RunToArriveInTimeOrStopOnTheWay) {
    struct Case {
        float Limit;
        bool IsForced;
        float Seconds, Way;
    };
    // The way over the ground is 2, as height doesn't count, and at 2.5 units a second it takes
    // 0.8 s. With a limit of 0.5 s the unit stops after 0.5 * 2.5 = 1.25, unless it is forced:
    // then it runs faster and covers all 2 in that time.
    for (const Case& c :
         {Case{1, false, 0.8f, 2}, Case{0.5f, false, 0.5f, 1.25f}, Case{0.5f, true, 0.5f, 2}}) {
        unit->SetScenePosition({-5, 0, 1});
        EXPECT_NEAR(RunTo({-3, 2, 1}, c.Limit, c.IsForced), c.Seconds, 1e-5f);
        EXPECT_EQ(unit->UnitAnimator()->LastPlayAni(), UnitAniType::Run);
        engine.Frames(50, 0.02f);
        EXPECT_LT(glm::distance(unit->ScenePosition(), glm::vec3(-5 + c.Way, 0, 1)), 1e-5f);
        EXPECT_TRUE(unit->UnitAnimator()->IsWaiting() && !unit->Move().IsMoving());
    }
    // From (-3, 0, 1) it is 5 units to the goal, and the factor 2 doubles the speed to 5 a second,
    // hence one second.
    EXPECT_NEAR(unit->GetMoveTimeToPosition({-3, 0, 6}, 2), 1, 1e-5f);
    // During a pause the order is accepted but the unit stays where the last case left it.
    court.IsPause = true;
    RunTo({0, 0, 0}, 1, true);
    engine.Frames(10);
    EXPECT_EQ(unit->ScenePosition(), glm::vec3(-3, 0, 1));
}

TEST_F(BattleUnits, StepAboutInTheirAreasDuringPlay) {
    std::vector<glm::vec3> before;
    auto moved = [&](uint32_t id) { return court.GetUnit(id)->ScenePosition() != before[id]; };
    auto wait = [&] {
        // An empty entry in front lets the ids, which start at 1, serve as the index.
        before = {{}};
        for (uint32_t id = 1; id <= 14; id++) before.push_back(court.GetUnit(id)->ScenePosition());
        engine.Frames(60);
    };
    wait();
    EXPECT_FALSE(moved(2) || moved(9)) << "the match has not begun";
    court.IsInitGame = true;
    // Stop(true) leaves the unit ready for its play, so it must keep still while its mates step
    // about.
    unit->Stop(true);
    wait();
    EXPECT_TRUE(moved(2) && moved(9));
    EXPECT_FALSE(moved(6)) << "ready to attack";
    EXPECT_FALSE(moved(7)) << "on the bench";

    engine.Frames(200);
    for (uint32_t id = 1; id <= 14; id++) {
        const BattleUnit& walker = *court.GetUnit(id);
        if (!walker.IsPlayingBattle) continue;
        float yaw = walker.UnitAnimator()->GetObject()->LocalAngles().y;
        // Team 1 looks along +x at a yaw of 90 and team 2 along -x at 270; up to 21 degrees to
        // either side are allowed.
        EXPECT_NEAR(yaw, walker.Team == 1 ? 90 : 270, 21) << id << " faces the net";
        const QzRect& area = BattleGround::GetPositionRect(walker.Team, walker.RotatePosition, false);
        EXPECT_TRUE(area.IsInRect({walker.ScenePosition().x, walker.ScenePosition().z})) << id;
    }
    EXPECT_THAT(court.Heard, testing::IsEmpty()) << "such steps squeak as little as one's own";
    RunTo({-3, 0, 1}, 1, true);
    EXPECT_THAT(court.Heard, ElementsAre(UnitAniType::Run));

    // The 90 frames let steps already begun come to an end, so that wait() would notice a new one.
    court.GameState = BattleGameState::ReadyServe;
    engine.Frames(90);
    wait();
    EXPECT_FALSE(moved(2) || moved(9));
}

TEST_F(BattleUnits, StepAsideFromAMateWhoStandsBeforeThem) {
    court.IsInitGame = true;
    for (uint32_t id = 1; id <= 6; id++) {
        court.GetUnit(id)->Stop(true);  // nobody else moves
    }
    BattleUnit& mate = *court.GetUnit(5);
    const QzRect& area = BattleGround::GetPositionRect(unit->Team, unit->RotatePosition, false);
    const QzRect& next = BattleGround::GetPositionRect(mate.Team, mate.RotatePosition, false);
    // Picks the edge of the unit's area that lies towards the mate's: the upper one if the mate's
    // area has the higher z, otherwise the lower one. Both are then put there, 0.2 apart.
    float border = area.yMid() < next.yMid() ? area.yMax() : area.y;
    unit->SetScenePosition({area.xMid(), 0, border});
    mate.SetScenePosition({area.xMid() + 0.2f, 0, border});
    unit->Stop(false);
    // Ten seconds are far more than the two seconds of frames below, so a step aside can't come
    // from the wait running out.
    unit->Move().SetWaitTime(10);
    float room = 0;
    for (int i = 0; i < 120; i++) {
        engine.Frame(1 / 60.0f);
        glm::vec3 way = unit->ScenePosition() - mate.ScenePosition();
        // Room is measured as an ellipse, longer along z: 1 unit apart in x counts as much as 1.9
        // in z. The largest value is kept, as the unit may come back later.
        room = std::max(room, std::hypot(way.x, way.z / 1.9f));
    }
    EXPECT_GE(room, 0.99f) << "though it was to stand a while";
}

TEST_F(BattleUnits, TurnRoundToWatchABallBehindThem) {
    const Object& figure = *unit->UnitAnimator()->GetObject();
    glm::vec3 behind = unit->ScenePosition() + glm::vec3(-3, 1, 0.5f), ahead = figure.Forward();
    for (bool isWatching : {true, false}) {
        for (int i = 0; i < 60; i++) {
            engine.Frame(1 / 60.0f);
            unit->TurnHead(behind, isWatching);
        }
        // The pelvis bone's own y axis is the front of the body. It turns away from the net, to x
        // < 0, while the figure as a whole keeps its direction, so the turn is made in the bones
        // alone.
        glm::vec3 front = unit->UnitAnimator()->PelvisTran()->ToWorldDirection({0, 1, 0});
        EXPECT_EQ(front.x < 0, isWatching) << "who plays next stands as his play needs it";
        EXPECT_EQ(figure.Forward(), ahead);
    }
}

TEST_F(BattleUnits, DiveSoThatTheHallSeesMoreThanTheirHead) {
    unit->SetScenePosition({-3, 0, 0});
    for (glm::vec3 way : {glm::vec3(0, 0, -2), glm::vec3(-0.2f, 0, 2), glm::vec3(1, 0, 1)}) {
        unit->LookForDive(unit->ScenePosition() + way);
        glm::vec3 ahead = unit->UnitAnimator()->GetObject()->Forward();
        EXPECT_GT(glm::dot(ahead, way), 0);
        // The first two balls lie almost along z, where a dive would point straight at them. An x
        // part above 0.5 keeps the body at least 30 degrees off that line, and the positive dot
        // product still brings it nearer to the ball.
        EXPECT_GT(std::abs(ahead.x), 0.5f);
    }
}

TEST_F(BattleUnits, WhoWalksOffIsGone) {
    unit->IsPlayingBattle = false;
    // A unit that no longer plays is switched off on arrival and not before: the forced run takes
    // half a second, which ends between the two checks.
    RunTo({-6, 0, -20}, 0.5f, true);
    engine.Frames(29);
    EXPECT_TRUE(unit->IsActive());
    engine.Frames(3);
    EXPECT_FALSE(unit->IsActive());
}

TEST_F(BattleUnits, MakeRoomForTheOneInFocus) {
    BattleUnit& mate = *court.GetUnit(5);
    // These places are 0.4, 0.3 and about 0.28 from the unit in focus, close enough to make the
    // mate give way.
    for (glm::vec3 place : {glm::vec3(-3, 0, 0.4f), glm::vec3(-3.3f, 0, 0), glm::vec3(-2.8f, 0, -0.2f)}) {
        unit->SetScenePosition({-3, 0, 0});
        mate.SetScenePosition(place);
        mate.Stop(false);
        engine.Frame(0);
        mate.UpdatedByFocusUnit(*unit);
        glm::vec3 step = mate.ToPos() - place, away = place - unit->ScenePosition();
        EXPECT_THAT(glm::length(step), testing::AllOf(testing::Ge(0.79f), testing::Le(1.21f)));
        // 0.7071 is the cosine of 45 degrees: the step goes as much sideways as away from the
        // unit.
        EXPECT_NEAR(glm::dot(glm::normalize(step), glm::normalize(away)), 0.7071f, 1e-3f) << "half aside";
        EXPECT_EQ(mate.UnitAnimator()->LastPlayAni(), UnitAniType::Run);
    }
    court.FocusUnit = unit;
    // The straight way along z = 0.1 would pass the unit at a distance of 0.1, so a nearest
    // distance above 0.4 shows a detour. The 125 frames last a little longer than the two seconds
    // allowed.
    mate.SetScenePosition({-5, 0, 0.1f});
    mate.ForceMoveLimitTime({-1, 0, 0.1f}, false, 2, 1, true);
    float nearest = 9;
    for (int i = 0; i < 125; i++) {
        engine.Frame(1 / 60.0f);
        nearest = std::min(nearest, glm::distance(mate.ScenePosition(), unit->ScenePosition()));
    }
    EXPECT_GT(nearest, 0.4f);
    EXPECT_LT(glm::distance(mate.ScenePosition(), glm::vec3(-1, 0, 0.1f)), 0.05f)
        << "and still gets there in time";
}

TEST_F(BattleUnits, TheShownOneBendsItsWayAroundMates) {
    BattleUnit& mate = *court.GetUnit(5);
    unit->SetScenePosition({-2, 0, -3});
    mate.SetScenePosition({-2, 0, 0});
    mate.Stop(true);
    glm::vec3 goal{-2, 0, 1.8f};
    // At this scale the 150 frames hold only a quarter of a second of game time, too little for
    // the 4.8 units to the goal at 2.5 a second. Arriving therefore shows that the unit on show
    // moves by the real clock.
    Clock::SetScale(0.1f);
    unit->ForceMoveLimitTime(goal, true, 3, 1, true);
    // Comes after the move order, with the same goal; the mate at z = 0 stands right on that way
    // and so is listed in TraceUnit.
    court.SetShowUnit(unit, goal);
    EXPECT_THAT(unit->TraceUnit, ElementsAre(Ref(&mate)));
    float widest = 0;
    for (int i = 0; i < 150; i++) {
        engine.Frame(1 / 60.0f);
        widest = std::max(widest, std::abs(unit->ScenePosition().x + 2));
    }
    EXPECT_GT(widest, 0.5f);
    EXPECT_LT(glm::distance(unit->ScenePosition(), goal), 0.01f) << "in real time";
    court.SetShowUnit(nullptr);
    EXPECT_TRUE(unit->TraceUnit.empty());
}

// ---- Acting ----

TEST_F(BattleUnits, KnowTheirPlacesAtTheNet) {
    BattleUnit& back = *court.GetUnit(1);
    // Front units attack from 1.2 before the net, back ones from 3.62, with the sign of x given by
    // the team. The z stays their own.
    EXPECT_NEAR(unit->GetPositionForAttack().x, -1.2f, 1e-5f);
    EXPECT_NEAR(enemy->GetPositionForAttack().x, 1.2f, 1e-5f);
    EXPECT_NEAR(back.GetPositionForAttack().x, -3.62f, 1e-5f);
    EXPECT_EQ(unit->GetPositionForAttack().z, unit->ScenePosition().z);
    unit->SetScenePosition({-2, 0, -3});
    // From z = -3 the near side is at -4.3 and the far side at 4.3.
    EXPECT_LT(glm::distance(unit->GetFrontSidePosition(false), glm::vec3(-1.2f, 0, -4.3f)), 1e-5f);
    EXPECT_LT(glm::distance(unit->GetTossTargetMovePosition(TossDirectionInfo::ToPosType::FrontFarSide),
                            glm::vec3(-1.2f, 0, 4.3f)),
              1e-5f);
    EXPECT_NEAR(unit->GetFarSidePosition().z, 4.3f, 1e-5f);
    EXPECT_EQ(unit->GetTossTargetMovePosition(TossDirectionInfo::ToPosType::None), unit->ScenePosition());
}

// Ball flights are aimed at these points.
TEST_F(BattleUnits, MeetTheBallWhereTheTableSays) {
    for (UnitAniType type :
         {UnitAniType::Receive, UnitAniType::HReceive, UnitAniType::LeftReceive, UnitAniType::TossHit,
          UnitAniType::JTossHit, UnitAniType::SpikeHit, UnitAniType::Block, UnitAniType::Serve}) {
        for (BattleUnit* player : {unit, enemy}) {
            player->Stop(false);
            player->ResetRotation();
            engine.Frame(0);
            // Time and place of the hit come from the client's own table, so the test fails if
            // animation and table drift apart.
            const CommonAniInfo::AniData& data = *player->GetCommonAniData(type);
            player->PlayAni(type);
            // Ten equal steps end exactly at the moment of the hit.
            engine.Frames(10, data.HitTime / 10);
            glm::vec3 ball = player->ScenePosition() +
                             player->GetWorldOffset({data.HitPos.x, data.HitPos.y, data.HitPos.z});
            float nearest = 9;
            // Some plays use one hand and some both, so the nearer hand is the one that counts.
            for (const char* part : {"Bip001 R Hand", "Bip001 L Hand"}) {
                nearest =
                    std::min(nearest, glm::distance(player->UnitAnimator()->GetBone(part)->Position(), ball));
            }
            EXPECT_LT(nearest, 0.12f) << EnumName(type) << " of team " << int(player->Team);
        }
    }
}

TEST_F(BattleUnits, ADelayedAnimationWaitsItsTurn) {
    unit->PlayAni(UnitAniType::Block, 0.15f);
    // While the block waits for its 0.15 s, this call must change nothing: the unit goes on
    // showing Wait and then plays Block.
    unit->PlayAni(UnitAniType::Receive);
    EXPECT_EQ(unit->UnitAnimator()->LastPlayAni(), UnitAniType::Wait);
    engine.Frames(10);
    EXPECT_EQ(unit->UnitAnimator()->LastPlayAni(), UnitAniType::Block);
    EXPECT_EQ(started.Count(StartKind::Effect, "dust"), 1) << "below the jump";
    // With the block already under way, a delay of 0 takes over at once.
    unit->PlayAni(UnitAniType::Receive, 0);
    EXPECT_EQ(unit->UnitAnimator()->LastPlayAni(), UnitAniType::Receive);
}

TEST_F(BattleUnits, AServeCarriesTheServerOn) {
    glm::vec3 before = unit->ScenePosition();
    unit->PlayAni(UnitAniType::Serve);
    engine.Frames(120);
    // The animation itself moves the unit 0.56 forward, scaled by PersonScale, and must leave it
    // on the floor.
    EXPECT_NEAR(unit->ScenePosition().x, before.x + 0.56f * BattleGround::PersonScale(), 0.03f);
    EXPECT_EQ(unit->ScenePosition().y, 0);
}

TEST_F(BattleUnits, BlockTogetherAsTheSkillSays) {
    auto jumpers = [&](int32_t skillClassId) {
        BattleUnit *sub = court.GetUnit(5), *third = court.GetUnit(4);
        for (BattleUnit* blocker : {unit, sub, third}) blocker->Stop(false);
        engine.Frame(0);
        // Clears what earlier calls started, so that the empty log below speaks for this block
        // alone.
        started.Clear();
        unit->PlayBlocking(skillClassId, 0.1f, sub, third);
        // The delay of 0.1 s has not run out after these frames; the 20 that follow take it well
        // past.
        engine.Frames(5);
        EXPECT_EQ(started.Entries().size(), 0u) << "not yet";
        engine.Frames(20);
        std::string out;
        for (BattleUnit* blocker : {unit, sub, third}) {
            UnitAniType last = blocker->UnitAnimator()->LastPlayAni();
            // One letter for each of the unit, sub and third, in that order: B for a block, C for
            // an animation of the skill, a dash for neither.
            out += last == UnitAniType::Block ? "B" : last == UnitAniType::Custom ? "C" : "-";
        }
        return out;
    };
    EXPECT_EQ(jumpers(0), "B--");
    EXPECT_EQ(jumpers(41), "B--");
    // Nobody jumps for this skill, yet it is still remembered as the last block.
    EXPECT_EQ(jumpers(43), "---") << "no mark";
    EXPECT_EQ(unit->LastBlockSkillClassId, 43);
}

// ---- Shows ----

TEST_F(BattleUnits, ShowWhatADirectionListsInItsOrder) {
    court.IsCameraBusy = true;
    RoutineHandle show =
        Show(*unit,
             "<Zoom ZoomScale='1'/><Zoom ShowTime='0.5' ZoomScale='2'/><Zoom ShowTime='0.5' ZoomScale='3'/>",
             "AniName='c_Receive' AniSpeed='2'");
    // Steps without a ShowTime are played inside the call, before the first frame.
    EXPECT_THAT(court.Shown, ElementsAre("zoom 1"));
    EXPECT_EQ(unit->UnitAnimator()->LastPlayAni(), UnitAniType::Custom);
    EXPECT_EQ(unit->UnitAnimator()->Animator()->Speed, 2);
    court.IsPause = true;
    engine.Frames(60);
    EXPECT_EQ(court.Shown.size(), 1u) << "its clock stands still";
    court.IsPause = false;
    // At this scale 32 frames give about 0.005 s of game time, so the steps at 0.5 s can come only
    // if the show counts real time.
    Clock::SetScale(0.01f);
    engine.Frames(32);
    EXPECT_THAT(court.Shown, ElementsAre("zoom 1", "zoom 2", "zoom 3")) << "whatever the time scale";
    // All steps are done, but the show holds on until the camera is free; only then does it reset
    // the camera and set the animator back to speed 1.
    EXPECT_TRUE(show.IsRunning());
    court.IsCameraBusy = false;
    engine.Frame(0.1f);
    EXPECT_FALSE(show.IsRunning());
    EXPECT_EQ(court.Shown.back(), "reset");
    EXPECT_EQ(unit->UnitAnimator()->Animator()->Speed, 1);

    court.Shown.clear();
    // A direction with no steps ends at once and must not even reset the camera. A hidden unit
    // starts no show either.
    EXPECT_FALSE(Show(*unit, "").IsRunning());
    EXPECT_TRUE(court.Shown.empty());
    unit->Hide();
    EXPECT_FALSE(Show(*unit, "<Zoom ShowTime='1'/>").IsRunning());
}

TEST_F(BattleUnits, OnlyOwnUnitsTakeOverTheScreen) {
    court.UseShow = true;
    unit->IsMyUnit = true;
    const char* shows = "<SkillTimeline FileName='x'/><Zoom ZoomScale='1'/><CameraMoving/>";
    // Forty frames outlast the half second of the timeline, so the first show is over before the
    // enemy's begins.
    for (BattleUnit* player : {unit, enemy}) Show(*player, shows), engine.Frames(40);
    // The enemy's show leaves out the timeline and the circling camera but keeps the zoom and the
    // reset.
    EXPECT_THAT(court.Shown, ElementsAre("timeline 11", "zoom 1", "circle", "reset", "zoom 1", "reset"));

    // What waits for a show goes on when something else stops it.
    RoutineHandle show = Show(*unit, shows);
    bool hasGoneOn = false;
    court.StartRoutine([&]() -> Routine {
        co_await show;
        hasGoneOn = true;
    });
    // A tenth of a second is less than the timeline takes, so the show is still running when
    // Stop(false) cuts it short.
    engine.Frame(0.1f);
    EXPECT_FALSE(hasGoneOn);
    unit->Stop(false);
    engine.Frame(0.1f);
    EXPECT_TRUE(hasGoneOn);
}

TEST_F(BattleUnits, EffectsTurnWithTheUnitAndFollowItsBones) {
    const char* shows =
        "<Effect EffectId='1' Offset='0,1,2' TeamRotation='30'/>"
        "<BoneEffect EffectId='2' BoneName='Bip001 Head' Offset='0,0.5,0' Rotation='0,0,0' "
        "FollowTime='0.5'/>";
    Show(*unit, shows);
    engine.Frame(0);
    const std::vector<Object*>& effects = VyrEffectManager::GetInstance()->GetObject()->Children();
    ASSERT_EQ(effects.size(), 2u);
    EXPECT_LT(glm::distance(effects[0]->Position(), unit->ScenePosition() + unit->GetWorldOffset({0, 1, 2})),
              1e-4f);
    // TeamRotation is mirrored between the teams: 90 + 30 = 120 for team 1, and 270 - 30 = 240 for
    // team 2 further down.
    EXPECT_NEAR(effects[0]->Angles().y, 120, 1e-3f);
    unit->SetScenePosition({-6, 0, 0});
    // The unit has been moved after the effect began, so the effect has to follow the bone to its
    // new place, at the same offset.
    engine.Frame(0.1f);
    engine.Frame(0);
    EXPECT_LT(glm::distance(effects[1]->Position(),
                            unit->UnitAnimator()->GetBone("Bip001 Head")->Position() + glm::vec3(0, 0.5f, 0)),
              1e-3f);
    // With the 0.1 s before, 0.6 s have now passed, more than the FollowTime of 0.5.
    engine.Frames(5, 0.1f);
    EXPECT_FALSE(effects[1]->IsActive());
    // Gives both effects time to finish, so the enemy's show uses the same two objects again and
    // the indices still fit.
    engine.Frames(10, 0.1f);
    Show(*enemy, shows);
    EXPECT_NEAR(effects[0]->Angles().y, 240, 1e-3f) << "the other way round";
    enemy->Hide();
    EXPECT_FALSE(effects[1]->IsActive()) << "gone with the unit";
}

TEST_F(BattleUnits, CallOutUnlessTheDirectionDoes) {
    BattleUnit& caller = *court.GetUnit(1);
    caller.PlayCommonVoice(SkillInfo::SkillType::Serve, nullptr);
    EXPECT_EQ(started.Count(StartKind::Voice, "here"), 0) << "the court is silent";
    court.UseVoice = true;
    caller.PlayCommonVoice(SkillInfo::SkillType::Serve, nullptr);
    // The voice for Toss has a chance of 0 percent, so it must stay silent.
    caller.PlayCommonVoice(SkillInfo::SkillType::Toss, nullptr);
    // This direction brings a voice of its own, which keeps the common one quiet.
    caller.PlayCommonVoice(SkillInfo::SkillType::Serve,
                           ReadRow<SkillDirectionInfo>("<D><Show><Voice FileName='own'/></Show></D>").get());
    // Unit 6 is of class 106, which has no row of voices, so the count stays at the one call that
    // spoke.
    unit->PlayCommonVoice(SkillInfo::SkillType::Serve, nullptr);
    EXPECT_EQ(started.Count(StartKind::Voice, "here"), 1);
    EXPECT_EQ(started.Count(StartKind::Voice, "never"), 0);
}

// ---- Stats, skills and buffs ----

TEST_F(BattleUnits, HealthWeighsOnAllStats) {
    EXPECT_EQ(unit->Health, unit->UnitInfo->BasicHealth) << "as the match counts";
    float full = unit->GetStat(StatType::Power);
    // The steps lie at 70 and 30, and the bound itself belongs to the better side: 70 still gives
    // full stats, 69.99 gives 0.9 of them, and 29.99 gives 0.8.
    for (auto [health, factor] :
         std::map<float, float>{{70, 1.0f}, {69.99f, 0.9f}, {30, 0.9f}, {29.99f, 0.8f}}) {
        unit->SetHealth(health);
        EXPECT_NEAR(unit->GetStat(StatType::Power), full * factor, 1e-3f) << health;
    }
}

TEST_F(BattleUnits, BuffsShowAndCount) {
    float plain = unit->GetStat(StatType::Power);
    bool isHudHidden = false;
    unit->SetBattleHudHideAction([&] { isHudHidden = true; });
    // Buff 1 adds 10 percent, hence the factor 1.1; 70 is the id by which it is later reset and
    // removed.
    unit->AddBuff(70, 1, 1, 3);
    EXPECT_NEAR(unit->GetStat(StatType::Power), plain * 1.1f, 0.5f);
    Ref<BattleUnitBoneEffect> aura = unit->BuffManager().Buffs.At(70u).BoneEffect;
    ASSERT_TRUE(aura && aura->IsPlaying());
    enemy->AddBuff(71, 1, 1, 3);
    // While the first aura is in use, another unit has to get an object of its own.
    EXPECT_NE(enemy->BuffManager().Buffs.At(71u).BoneEffect, aura);

    // Buff 70 keeps its id but becomes class 3, so 50 percent replace the 10 and are not added to
    // them. Buff 72 then takes off 5 after the percentage: for a power of 100 that makes 100 * 1.5
    // - 5 = 145.
    unit->ResetBuff({unit->Id, 70, 3, 1, 5});
    unit->AddBuff(72, 2, 1, 1);
    EXPECT_TRUE(isHudHidden);
    EXPECT_NEAR(unit->GetStat(StatType::Power), plain * 1.5f - 5, 0.5f);
    EXPECT_TRUE(unit->HasBuffState(BuffInfo::BuffState::BadBuff));
    EXPECT_EQ(unit->BuffManager().BuffVersion, 2);

    unit->RemoveBuff(72);
    unit->RemoveBuff(70);
    // The unit holds no buff 99; removing it must neither fail nor raise the version, which goes
    // from 2 to 4 for the two real removals.
    unit->RemoveBuff(99);
    EXPECT_NEAR(unit->GetStat(StatType::Power), plain, 1e-3f);
    EXPECT_FALSE(aura->IsPlaying() || unit->HasBuffState(BuffInfo::BuffState::GoodBuff));
    EXPECT_EQ(unit->BuffManager().BuffVersion, 4);
    court.GetUnit(2)->AddBuff(73, 1, 1, 1);
    // The aura freed by the first unit is handed to a third one, so a reference kept after removal
    // may point to somebody else's effect.
    EXPECT_EQ(court.GetUnit(2)->BuffManager().Buffs.At(73u).BoneEffect, aura) << "what is free is used again";
}

TEST_F(BattleUnits, TheRingBelowAUnitHasItsColour) {
    auto& focus = *Object::Create("focus")->AddComponent<BattleUnitFocus>();
    // Passing true includes inactive children, so the ring's effects are found whatever state they
    // are in.
    auto effects = focus.GetObject()->GetComponentsInChildren<ParticleEffect>(true);
    ASSERT_EQ(effects.size(), 4u);
    focus.Init();
    EXPECT_FALSE(focus.IsActive());
    focus.Show(*court.GetUnit(3));  // Paper
    engine.Frames(1);
    EXPECT_NEAR(focus.GetObject()->Position().x, court.GetUnit(3)->ScenePosition().x, 1e-3f);
    EXPECT_TRUE(effects[0]->IsPlaying() && effects[3]->IsPlaying());
    // The unit's colour goes to the last effect, while the second keeps its default colour.
    EXPECT_EQ(effects[3]->StartColor, Color::FromHex("5886FF"));
    EXPECT_EQ(effects[1]->StartColor, Color());
    focus.Hide();
    // A locked ring ignores Show and stays hidden.
    focus.SetLock(true);
    focus.Show(*unit);
    EXPECT_FALSE(focus.IsActive());
}

}  // namespace vyr

COMPONENT(vyr::UnitCourt)
