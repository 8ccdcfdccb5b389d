// The ball flies where and when the match says, and ends every play that it begins.
#include "match/court/BattleBall.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/common/Log.h"
#include "court/Court.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {
namespace {

using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::Not;
using SkillType = SkillInfo::SkillType;
using TossState = SkillInfo::TossState;
using ReceiveState = SkillInfo::ReceiveState;

// Adds to the court a ball and the skills to stage it, with helpers that fly it directly or run a
// play until it is over. The court, its units and the engine come from CourtTest, and Frames steps
// a sixtieth of a second at a time, so 30 frames are half a second.
class BattleBallTest : public CourtTest {
  protected:
    BattleBallTest() : CourtTest(Documents()) {}

    // Tosses 121 to 124 are staged; 131 is a slow attack.
    static League::Documents Documents() {
        // Has to be static, as it runs for the base's constructor, when this object does not exist
        // yet.
        League::Documents documents = CourtDocuments();
        // unitSkills refers to the document just assigned, so rows appended below go straight into
        // it.
        std::string &skills = documents["skill"],
                    &unitSkills = documents["unitskill"] = League::Rows()["unitskill"];
        // Each toss points with its DirectionId at the direction of the same number below, and all
        // eight units from 101 to 108 are given it.
        for (int id : {121, 122, 123, 124}) {
            skills += "<Skill ClassId='" + std::to_string(id) +
                      "' GroupId='1' Type='Toss' BallSpeed='10' DirectionId='" + std::to_string(id) +
                      "' GravityScale='1'><Toss UseState='All' TossDirection='1'/></Skill>";
            for (int unit = 101; unit <= 108; unit++) {
                unitSkills += "<UnitSkill IsEnable='1' UnitClassId='" + std::to_string(unit) +
                              "' SkillClassId='" + std::to_string(id) + "' SkillType='Normal'/>";
            }
        }
        skills +=
            R"(<Skill ClassId="50001" GroupId="1" Type="Toss" BallSpeed="10" GravityScale="1"><Toss UseState="All"/></Skill>
                     <Skill ClassId="131" GroupId="1" Type="Attack" BallSpeed="0.5" GravityScale="1"><Attack/></Skill>
                     <Skill ClassId="153" GroupId="1" Type="Special"><Special><SpecialAttack ShowType="SideMoveAttack"><Attack/></SpecialAttack></Special></Skill>)";
        // 121 only makes the ball stay for half a second; the other three each name a show of
        // their own.
        documents["skilldirection"] =
            R"(<SkillDirection ClassId="121" AniSpeed="1"><Stay Time="0.5"/></SkillDirection>
                                         <SkillDirection ClassId="122" AniSpeed="1" CustomShow="QuickAttack"/>
                                         <SkillDirection ClassId="123" AniSpeed="1" CustomShow="FreakAttack"/>
                                         <SkillDirection ClassId="124" AniSpeed="1" CustomShow="MovingAttack"/>)";
        return documents;
    }

    BattleBall& Ball() const { return *court.Ball(); }
    float Alpha() const { return Ball().meshRenderer->SharedMaterial()->GetFloat("_Alpha"); }
    // The place is set first, because a flight starts from wherever the ball is. An air ball ends
    // its flight at the target, the other kind comes down, is judged and fades.
    void Fly(glm::vec3 from, glm::vec3 to, float seconds, bool isAirBall) {
        Ball().SetBallPosition(from);
        Ball().StartFlying(to, seconds, isAirBall);
    }
    // Frames until the play has ended; 0 when it does not.
    int PlayToItsEnd() {
        // One frame passes before the first question, so the smallest answer is 1 and 0 is free to
        // mean failure. The bound of 1200 frames, 20 s, turns a play that hangs into a failed test
        // instead of an endless one.
        engine.Frames(1);
        for (int frames = 1; frames < 1200; frames++) {
            if (!Ball().IsPlaying()) return frames;
            engine.Frames(1);
        }
        return 0;
    }
};

// ---- Flights ----

TEST_F(BattleBallTest, FliesExactlyToItsTargetWhateverTheFrames) {
    const glm::vec3 start(-3, 1, -1);
    // 0.13 s does not divide the 0.9 s: the seventh frame ends at 0.91. The ball must still stop
    // at the target and not a hundredth of a second past it.
    for (float frame : {1 / 60.0f, 0.04f, 0.13f}) {
        // The second target lies straight below the start and the third shares its x, so a flight
        // must also work without any way to go in one direction or across the floor at all.
        for (glm::vec3 target : {glm::vec3(5, 2.5f, 2), glm::vec3(-3, 0.5f, -1), glm::vec3(-3, 3, 4)}) {
            Fly(start, target, 0.9f, true);
            EXPECT_EQ(Ball().LeftTime, 0.9f);
            float time = 0;
            // The limit of 3 s ends the loop for a ball that does not stop; the upper bound below
            // then reports it.
            for (; Ball().IsMoving() && time < 3; time += frame) engine.Frame(frame);
            EXPECT_GE(time, 0.9f - 0.001f);
            EXPECT_LT(time, 0.9f + frame + 0.001f);
            EXPECT_LT(glm::distance(Ball().CurrentBallPos(), target), 0.001f) << frame;
            EXPECT_EQ(Ball().LeftTime, 0);
        }
    }
}

TEST_F(BattleBallTest, NeverLeavesTheWorldOfNumbers) {
    const glm::vec3 target(2, 1, 0);
    // Dividing by one of these would put infinity or NaN into the position, and from there into
    // each later frame. Such a flight is made very short instead and still reaches its target.
    for (float seconds : {0.0f, -0.4f, std::nanf("")}) {
        Fly({-2, 1, 0}, target, seconds, true);
        engine.Frames(1);
        EXPECT_TRUE(std::isfinite(Ball().CurrentBallPos().y)) << seconds;
        engine.Frames(2);
        EXPECT_FALSE(Ball().IsMoving());
        EXPECT_LT(glm::distance(Ball().CurrentBallPos(), target), 0.001f) << "a frame at least";
    }
    // A target that is no number, or an endless time, is refused. The flight begun before has used
    // 10 of its 30 frames and must finish at its own target.
    for (auto [to, seconds] : {std::pair{glm::vec3(std::nanf(""), 0, 0), 1.0f}, {target, INFINITY}}) {
        Fly({-2, 1, 0}, target, 0.5f, true);
        engine.Frames(10);
        Ball().StartFlying(to, seconds, false);
        engine.Frames(60);
        EXPECT_FALSE(Ball().IsMoving());
        EXPECT_LT(glm::distance(Ball().CurrentBallPos(), target), 0.001f) << "the flight before goes on";
    }
}

TEST_F(BattleBallTest, RisesAsHighAsIsGuaranteed) {
    const glm::vec3 start(0, 1, 0);
    Ball().SetBallPosition(start);
    EXPECT_EQ(Ball().GetFlyTimeForHeightGuarantee(0.5f), 0) << "it is higher already";
    // The time is chosen so that the arc just touches the height 5, although the target is on the
    // floor 3 away.
    float seconds = Ball().GetFlyTimeForHeightGuarantee(5);
    Ball().StartFlying({3, 0, 0}, seconds, true);
    float top = 0;
    while (Ball().IsMoving()) {
        // Short frames, so that the highest place seen lies close to the true top of the arc.
        engine.Frame(0.01f);
        top = std::max(top, Ball().CurrentBallPos().y);
    }
    EXPECT_NEAR(top, 5, 0.01f);
}

TEST_F(BattleBallTest, LandsIsJudgedAndFades) {
    Begin();
    struct Case {
        glm::vec3 Place;
        uint32_t Scorer;
        const char* Call;
        BattleScoreType How = BattleScoreType::Attack;
    };
    const uint32_t left = Unit(1, 0).Id, right = Unit(2, 0).Id;
    // The call depends on the place, on who played the ball and on how it scored. (8.3, 4.4) still
    // counts as in, while 8.5 in x or 4.6 in z is out. The last three share one place, (-4, 0):
    // out after an attack from the same side, in after one from the other side, and touched out
    // when a block sent it there.
    for (const Case& test : {Case{{4, 0, 0}, left, "referee Team_2 Ball_In"},
                             {{8.3f, 0, 4.4f}, left, "referee Team_2 Ball_In"},
                             {{8.5f, 0, 0}, left, "referee Team_2 TouchOut"},
                             {{4, 0, 4.6f}, left, "referee Team_2 TouchOut"},
                             {{-4, 0, 0}, left, "referee Team_1 Ball_Out"},
                             {{-4, 0, 0}, right, "referee Team_1 Ball_In"},
                             {{-4, 0, 0}, left, "referee Team_1 TouchOut", BattleScoreType::BlockOut}}) {
        court.Steps.clear();
        court.SetScoreData(test.How, test.Scorer, 31);
        Fly({0, 3, 0}, test.Place, 0.5f, false);
        engine.Frames(40);
        EXPECT_THAT(court.Steps, ElementsAre(test.Call));
    }
    court.Steps.clear();
    // Without a score there is nobody to judge for, so the referee stays silent.
    court.SetScoreData(BattleScoreType::None, 0, 0);
    Fly({0, 3, 0}, {4, 0, 0}, 0.5f, false);
    // 30 frames of flight and 57 on the floor, just short of a second. At 90 frames on the floor
    // the alpha is half gone, at 125 it is 0: the ball fades during its second second, and counts
    // as moving until then.
    engine.Frames(30 + 57);
    EXPECT_EQ(Alpha(), 1) << "for a second";
    engine.Frames(33);
    EXPECT_NEAR(Alpha(), 0.5f, 0.05f);
    EXPECT_TRUE(Ball().IsMoving());
    engine.Frames(35);
    EXPECT_EQ(Alpha(), 0);
    EXPECT_FALSE(Ball().IsMoving());
    EXPECT_THAT(court.Steps, ElementsAre()) << "no point, no call";
}

TEST_F(BattleBallTest, StaysInSightAfterThePointUntilSomebodyCarriesIt) {
    Begin();
    court.IsBallKept = true;
    Fly({0, 3, 0}, {9.5f, 0, -5}, 0.3f, false);
    // Flight, rest and fading time are over by now. Keeping the ball must not hold up the match,
    // so it no longer counts as moving although it is still seen.
    engine.Frames(150);
    EXPECT_FALSE(Ball().IsMoving()) << "the match goes on as soon as ever";
    engine.Frames(300);
    glm::vec3 place = Ball().CurrentBallPos();
    EXPECT_EQ(Alpha(), 1);
    EXPECT_EQ(place.y, 0);
    // It came down at 9.5 and -5 and has since moved inwards in both directions.
    EXPECT_LT(std::abs(place.x), 9.5f);
    EXPECT_GT(place.z, -5);

    const BattleUnit& unit = Unit(1, 0);
    Ball().ThrowTo(unit);
    engine.Frames(90);
    EXPECT_LT(glm::distance(Ball().CurrentBallPos(), unit.ScenePosition()), 1.6f);
    // A new flight must take the ball away from the unit that holds it; otherwise it would be
    // drawn back to the unit and miss the target.
    Ball().StartFlying({3, 1, 0}, 0.5f, true);
    engine.Frames(40);
    EXPECT_FALSE(Ball().IsMoving());
    EXPECT_LT(glm::distance(Ball().CurrentBallPos(), glm::vec3(3, 1, 0)), 0.001f) << "nobody holds it any more";
}

TEST_F(BattleBallTest, ReboundsFromTheWalls) {
    // The target lies behind the wall. The limit is checked after each frame and not just at the
    // end, so the ball may not even pass through for a moment.
    Fly({0, 3, 9}, {0, 1, 15}, 1, true);
    for (int i = 0; i < 60; i++) {
        engine.Frames(1);
        ASSERT_LE(Ball().CurrentBallPos().z, 9.7f);
    }
    Ball().StopFlying();
    // Unhindered it would be at x 20 after 18 frames.
    Fly({10, 1, 0}, {20, 0.5f, 0}, 0.3f, false);
    engine.Frames(30);
    EXPECT_LT(Ball().CurrentBallPos().x, 14.4f) << "if it is not too high";
}

TEST_F(BattleBallTest, StandsStillInPauseAndForOneQuestion) {
    Fly({0, 1, 0}, {3, 1, 0}, 1, true);
    court.SetPause(true);
    engine.Frames(10);
    // Compared exactly: no part of the ten frames may be taken off the flight.
    EXPECT_EQ(Ball().LeftTime, 1);
    court.SetPause(false);
    // The flag is used up by the first question, which says no, and the second says yes again.
    // IsMoving therefore changes something: one more call to it takes the skip away from whoever
    // was meant to see it.
    Ball().SetSkipBallMoving(true);
    EXPECT_FALSE(Ball().IsMoving());
    EXPECT_TRUE(Ball().IsMoving());
    Ball().SetSkipBallMoving(true);
    engine.Frames(1);
    EXPECT_EQ(Ball().LeftTime, 1) << "or for one frame";
    engine.Frames(1);
    EXPECT_LT(Ball().LeftTime, 1);
}

TEST_F(BattleBallTest, IsAsFastAsTheSkill) {
    Begin();
    const BattleUnit& unit = Unit(1, 0);
    EXPECT_EQ(Ball().GetBallSpeed(unit, 31), 12);
    // The skill's own 0.5 is too slow to be used, so it gets the general speed of attacks. An
    // unknown skill gets 1 and a line in the log, and the ball still flies.
    EXPECT_EQ(Ball().GetBallSpeed(unit, 131), BattleBase::GetRandomBallSpeed(SkillType::Attack));
    EXPECT_EQ(Ball().GetBallSpeed(unit, 999), 1);
    EXPECT_TRUE(Log::Contains("Not Found SkillInfo - skillId : 999"));
}

// ---- Plays ----

// Each result is played to its end; then the next unit is asked for its card, or the point has its reason.
TEST_F(BattleBallTest, PlaysEveryResultToItsEnd) {
    Begin();
    using Score = BattleScoreType;
    // The values are signs: multiplied with x they give a positive number on the right side of the
    // net, and Anywhere skips the check.
    enum Side { Left = -1, Anywhere, Right };
    struct Case {
        IBattleActionResult Action;
        // The kinds of card asked for, in this order. Empty means that the play ends in a point.
        std::vector<SkillType> Asked;
        Score Reason;
        Side Ends = Anywhere;
    };
    BattleUnit &server = Unit(1, 0), &setter = Unit(1, 4), &attacker = Unit(1, 3), &other = Unit(2, 1),
               &blocker = Unit(2, 3);
    std::vector<Case> cases;
    auto serve = [&](GameResultServe result, Score reason, std::vector<SkillType> asked,
                     Side ends = Anywhere) {
        cases.push_back(
            {VyrBattleActionResultServe{result, {server.Id, asked.empty() ? 0 : other.Id, 5, 0, 1}}, asked,
             reason, ends});
    };
    serve(GameResultServe::Failed, Score::ServiceLineOut, {}, Right);
    serve(GameResultServe::FailedNet, Score::ServiceNet, {}, Left);
    serve(GameResultServe::FailedHeadShot, Score::ServiceLineOut, {}, Left);
    serve(GameResultServe::SuccessNet, Score::ServiceAce, {}, Right);
    serve(GameResultServe::NetIn, Score::ServiceAce, {SkillType::Receive}, Right);
    serve(GameResultServe::ToReceive, Score::ServiceAce, {SkillType::Receive}, Right);
    serve(GameResultServe::ToFarReceive, Score::ServiceAce, {SkillType::Receive}, Right);
    serve(GameResultServe::ToFarReceiveOut, Score::ServiceLineOut, {SkillType::Receive}, Right);

    // A chance ball goes over the net to the other team, other passes to the setter. When the pass
    // fails, the receiver itself stands in as the next unit.
    auto receive = [&](GameResultReceive result, ReceiveState state, std::vector<SkillType> asked,
                       Score reason, Side ends) {
        const BattleUnit& next = result == GameResultReceive::ChanceBall ? other : setter;
        uint32_t nextId = asked.empty() ? Unit(1, 1).Id : next.Id;
        cases.push_back({VyrBattleActionResultReceive{.Result = result,
                                                      .ReceiveState = state,
                                                      .MainBlockerId = blocker.Id,
                                                      .Ball = {Unit(1, 1).Id, nextId, 6, 0, 11}},
                         asked, reason, ends});
    };
    // Four states with seven results each, 28 plays, as the state of the receiver may not decide
    // whether a play ends.
    for (ReceiveState state :
         {ReceiveState::Perfect, ReceiveState::Normal, ReceiveState::Far, ReceiveState::NoReceive}) {
        receive(GameResultReceive::Failed, state, {}, Score::Attack, Left);
        receive(GameResultReceive::LineOut, state, {}, Score::Attack, Left);
        receive(GameResultReceive::ChanceBall, state, {SkillType::Receive}, Score::None, Right);
        for (auto result : {GameResultReceive::ToToss, GameResultReceive::ToJToss, GameResultReceive::ToHToss,
                            GameResultReceive::ToFarToss}) {
            // A pass to the setter asks for two cards at once, the toss of this team and the block
            // of the other.
            receive(result, state, {SkillType::Toss, SkillType::Block}, Score::Attack, Left);
        }
    }

    // The side where the ball ends also picks the next unit: on the right it went over the net to
    // the other team, else the attacker gets it.
    auto toss = [&](GameResultToss result, TossState state, std::vector<SkillType> asked, Score reason,
                    Side ends = Left) {
        uint32_t nextId = ends == Right ? other.Id : attacker.Id;
        cases.push_back({VyrBattleActionResultToss{.Result = result,
                                                   .TossState = state,
                                                   .MainBlockerId = blocker.Id,
                                                   .SubBlockerId = Unit(2, 4).Id,
                                                   .BlockSkillClassId = 41,
                                                   .Ball = {setter.Id, nextId, 7, 0, 21}},
                         asked, reason, ends});
    };
    for (TossState state : {TossState::Stand, TossState::JToss, TossState::HToss, TossState::FarToss}) {
        toss(GameResultToss::Normal, state, {SkillType::Attack}, Score::Attack);
        toss(GameResultToss::ToReceive, state, {SkillType::Receive}, Score::Attack, Right);
        toss(GameResultToss::ToFarReceive, state, {SkillType::Receive}, Score::Attack, Right);
        toss(GameResultToss::Blocked, state, {}, Score::AttackBlock);
    }
    toss(GameResultToss::FailedReceive, TossState::HToss, {}, Score::Attack, Anywhere);

    // No receiver means a point: nobody is asked and the ball names 0.
    auto attack = [&](GameResultAttack result, int32_t block, const BattleUnit* receiver, Score reason,
                      Side ends = Right) {
        std::vector<SkillType> asked;
        if (receiver) asked = {SkillType::Receive};
        cases.push_back({VyrBattleActionResultAttack{result,
                                                     setter.Id,
                                                     21,
                                                     blocker.Id,
                                                     block,
                                                     {attacker.Id, receiver ? receiver->Id : 0, 8, 0, 31}},
                         asked, reason, ends});
    };
    // 0 is an attack without a block card, the others have one.
    for (int32_t block : {0, 41, 42, 43}) {
        attack(GameResultAttack::Blocked, block, nullptr, Score::AttackBlock, Left);
        attack(GameResultAttack::BlockOut, block, nullptr, Score::BlockOut, Anywhere);
        for (auto result : {GameResultAttack::ToPerfectReceive, GameResultAttack::ToReceive,
                            GameResultAttack::ToFarReceive}) {
            attack(result, block, &other, Score::Attack);
            // The receiver belongs to the attacking team here: the block sent the ball back, so it
            // ends on the left, and a point would be the block's.
            attack(result, block, &setter, Score::AttackBlock, Left);
        }
        attack(GameResultAttack::ToFarReceiveOut, block, &other, Score::AttackLineOut);
    }

    // Any error logged by one of the plays raises this count and stops the test at that play.
    size_t errors = Log::Count(LogLevel::Error);
    for (const Case& test : cases) {
        const std::string name = EnumName(test.Action.Type()) + " " + test.Action.ToString();
        // The play before has moved the units, so they go back to their places first.
        court.RefreshBattleUnitPosition();
        // All cases start from the same score, so that none inherits its reason from the play
        // before.
        court.SetScoreData(Score::Attack, attacker.Id, 31);
        // A serve starts in the server's hands. Each other play needs a ball already on its way to
        // the unit that plays it: 1 above the receiver, or 2 above the setter.
        if (test.Action.Type() != ActionResultType::Serve) {
            const auto* received = test.Action.To<VyrBattleActionResultReceive>();
            Fly({-6, 2, 0},
                received ? Unit(1, 1).ScenePosition() + glm::vec3(0, 1, 0)
                         : setter.ScenePosition() + glm::vec3(0, 2, 0),
                0.7f, true);
        }
        court.Orders.clear();
        court.NoticeAction(
            [&] {
                VyrBattleNotice notice(1);
                notice.AddData(test.Action);
                return notice;
            }(),
            0);
        // PlayToItsEnd takes a ball that is not playing for one that has finished. A serve
        // therefore gets 25 frames to get under way first.
        engine.Frames(test.Action.Type() == ActionResultType::Serve ? 25 : 1);
        ASSERT_NE(PlayToItsEnd(), 0) << name;
        ASSERT_EQ(Log::Count(LogLevel::Error), errors) << name << "\n" << Log::Lines().back().Text;

        std::vector<SkillType> asked;
        // Only requests for cards are gathered; other orders may stand between them.
        for (const IVyrBattleOrder& order : court.Orders) {
            if (const auto* card = order.To<VyrBattleOrderSelectCard>()) asked.push_back(card->SkillType);
        }
        EXPECT_EQ(asked, test.Asked) << name;
        ASSERT_FALSE(court.Orders.empty()) << name;
        // Ready has to be the last order, after the requests for cards.
        EXPECT_TRUE(court.Orders.back().To<VyrBattleOrderReady>()) << "the match waits for this: " << name;
        EXPECT_EQ(court.LastScoreData.Type, test.Reason) << name;
        while (Ball().IsMoving()) engine.Frames(1);
        // The ball may still fly when the play is over, so it comes to rest first. 0.3 beyond the
        // net on the wrong side is tolerated.
        if (test.Ends != Anywhere)
            EXPECT_GT(Ball().CurrentBallPos().x * static_cast<float>(test.Ends), -0.3f) << name;
        // The sum is finite only if all three parts are, as an infinity or NaN in one of them
        // carries through.
        EXPECT_TRUE(
            std::isfinite(Ball().CurrentBallPos().x + Ball().CurrentBallPos().y + Ball().CurrentBallPos().z))
            << name;
    }
}

TEST_F(BattleBallTest, ComesIntoTheHandsOffTheNetToo) {
    Begin();
    BattleUnit& receiver = Unit(2, 1);
    // Twelve seeds vary the way off the net, and even and odd ones turn the receiver to opposite
    // sides.
    for (int32_t seed = 1; seed <= 12; seed++) {
        court.RefreshBattleUnitPosition();
        receiver.LookAt(receiver.ScenePosition() + glm::vec3(0, 0, seed % 2 == 0 ? 1 : -1));
        VyrBattleActionResultServe serve{GameResultServe::NetIn, {Unit(1, 0).Id, receiver.Id, seed, 0, 1}};
        Tell(serve);
        engine.Frames(25);
        ASSERT_NE(PlayToItsEnd(), 0);
        while (Ball().IsMoving()) engine.Frames(1);
        Vec3 hand = receiver.GetCommonAniData(UnitAniType::HReceive)->HitPos;
        // The hand is given relative to the unit, so it must be turned with the unit before it is
        // added to its place. Without the turn the ball would miss receivers that look the other
        // way.
        glm::vec3 place = receiver.ScenePosition() + receiver.GetWorldOffset({hand.x, hand.y, hand.z});
        EXPECT_LT(glm::distance(place, Ball().CurrentBallPos()), 0.2f) << "seed " << seed;
    }
}

// A tutorial lets the rally go on while the match stands still; so only a match without one holds it.
TEST_F(BattleBallTest, PlaysWaitInPause) {
    Begin();
    Fly({-6, 2, 0}, Unit(1, 1).ScenePosition() + glm::vec3(0, 1, 0), 0.7f, true);
    Tell(VyrBattleActionResultReceive{.Result = GameResultReceive::ToToss,
                                      .ReceiveState = ReceiveState::Normal,
                                      .Ball = {Unit(1, 1).Id, Unit(1, 4).Id, 6, 0, 11}});
    engine.Frames(10);
    court.SetPause(true);
    // Ten seconds, longer than the play needs; it must still be running after them and then come
    // to its end once the pause is over.
    engine.Frames(600);
    EXPECT_TRUE(Ball().IsPlaying());
    court.SetPause(false);
    EXPECT_NE(PlayToItsEnd(), 0);
}

// Who joins a running match has not seen it fly.
TEST_F(BattleBallTest, FallsFromWhereItRests) {
    Begin();
    for (int32_t seed = 1; seed <= 8; seed++) {
        // Ends what is left from the seed before, so that the ball really rests at the given place
        // and the play finds no flight to wait for.
        Ball().StopFlying();
        Ball().SetBallPosition({-4, 2, 0});
        Tell(VyrBattleActionResultReceive{.Result = GameResultReceive::Failed,
                                          .ReceiveState = ReceiveState::Normal,
                                          .Ball = {Unit(1, 1).Id, Unit(1, 4).Id, seed, 0, 11}});
        ASSERT_NE(PlayToItsEnd(), 0) << "seed " << seed;
    }
}

TEST_F(BattleBallTest, GoesOnAfterAPlayThatCanNotBeShown) {
    Begin();
    VyrBattleBallData ball{Unit(1, 1).Id, Unit(1, 4).Id, 6, 0, 11};
    VyrBattleBallData unknownUnit = ball, unknownSkill = ball;
    unknownUnit.FromUnitId = 999;
    unknownSkill.LastSkillClassId = 999;
    // One play that can not be shown for each reason: a result left at its default, a striker
    // nobody knows, an unknown skill, and an action that is no play. Each must log exactly one
    // error and still send Ready, or the match would wait without end.
    for (IBattleActionResult action : {IBattleActionResult(VyrBattleActionResultReceive{.Ball = ball}),
                                       IBattleActionResult(VyrBattleActionResultToss{
                                           .Result = GameResultToss::Normal, .Ball = unknownUnit}),
                                       IBattleActionResult(VyrBattleActionResultAttack{
                                           .Result = GameResultAttack::Failed, .Ball = unknownSkill}),
                                       IBattleActionResult(VyrBattleActionResultWarning{})}) {
        court.Orders.clear();
        size_t errors = Log::Count(LogLevel::Error);
        Ball().Play(action);
        EXPECT_NE(PlayToItsEnd(), 0);
        EXPECT_EQ(Log::Count(LogLevel::Error), errors + 1) << action.ToString();
        ASSERT_EQ(court.Orders.size(), 1u);
        EXPECT_TRUE(court.Orders[0].To<VyrBattleOrderReady>());
    }
}

// One sees it together with those who wait for it.
TEST_F(BattleBallTest, APassStaysInThePicture) {
    Begin();
    // A pass far from the net may rise to 6.0, the others to 5.2.
    for (auto [result, highest] : {std::pair{GameResultReceive::ToToss, 5.2f},
                                   {GameResultReceive::ToJToss, 5.2f},
                                   {GameResultReceive::ToHToss, 5.2f},
                                   {GameResultReceive::ToFarToss, 6.0f}}) {
        for (int32_t seed = 1; seed <= 5; seed++) {
            court.RefreshBattleUnitPosition();
            Fly({-6, 2, 0}, Unit(1, 1).ScenePosition() + glm::vec3(0, 1, 0), 0.3f, true);
            Tell(VyrBattleActionResultReceive{.Result = result,
                                              .ReceiveState = ReceiveState::Normal,
                                              .Ball = {Unit(1, 1).Id, Unit(1, 4).Id, seed, 0, 11}});
            float height = 0;
            // Goes on until both the play and the flight are over, since the ball may reach its
            // top after the play has ended. 600 frames bound the loop.
            for (int frames = 0; frames < 600 && (Ball().IsPlaying() || Ball().IsMoving()); frames++) {
                engine.Frames(1);
                height = std::max(height, Ball().CurrentBallPos().y);
            }
            EXPECT_LT(height, highest) << EnumName(result) << ", seed " << seed;
        }
    }
}

// ---- Staged tosses ----

TEST_F(BattleBallTest, HoversWhereTheAttackerGetsIt) {
    Begin();
    Fly({-5, 2, 0}, Unit(1, 4).ScenePosition() + glm::vec3(0, 1, 0), 0.5f, true);
    Tell(VyrBattleActionResultToss{.Result = GameResultToss::Normal,
                                   .TossState = TossState::Stand,
                                   .Ball = {Unit(1, 4).Id, Unit(1, 3).Id, 7, 0, 121}});
    // 35 frames see the first flight of 30 to its end, so the time read next belongs to the toss.
    // When only 0.5 s are left, the way is done and the stay of toss 121 begins.
    engine.Frames(35);
    while (Ball().LeftTime > 0.5f) engine.Frames(1);
    glm::vec3 place = Ball().CurrentBallPos();
    // 28 frames are 0.47 s, still within the stay: the place must be exactly the same, yet the
    // ball counts as moving. Three more frames end it.
    engine.Frames(28);
    EXPECT_EQ(Ball().CurrentBallPos(), place);
    EXPECT_TRUE(Ball().IsMoving());
    engine.Frames(3);
    EXPECT_FALSE(Ball().IsMoving());
}

TEST_F(BattleBallTest, IsSetAsUsualToWhoIsFreeToAttack) {
    Begin();
    court.UseShow = true;
    BattleUnit &setter = Unit(1, 4), &attacker = Unit(1, 3);
    // These tosses name a show, and shows are switched on, but the ball's fourth value is 0 here
    // and not 31 as in the next test. The toss then has to come as a plain one.
    for (int32_t tossSkill : {122, 123, 124}) {
        court.RefreshBattleUnitPosition();
        Fly({-5, 2, 0}, setter.ScenePosition() + glm::vec3(0, 1, 0), 0.5f, true);
        Tell(VyrBattleActionResultToss{.Result = GameResultToss::Normal,
                                       .TossState = TossState::Stand,
                                       .Ball = {setter.Id, attacker.Id, 7, 0, tossSkill}});
        EXPECT_NE(PlayToItsEnd(), 0);
        while (Ball().IsMoving()) engine.Frames(1);
        // Within 1.5 across the floor and more than 1 above it: in reach of the attacker's raised
        // hand.
        glm::vec3 way = Ball().CurrentBallPos() - attacker.ScenePosition();
        EXPECT_LT(std::hypot(way.x, way.z), 1.5f) << tossSkill;
        EXPECT_GT(way.y, 1) << tossSkill;
        // Ends what the attacker is doing, so that the next toss does not find it still in motion.
        attacker.Stop(false);
    }
}

TEST_F(BattleBallTest, ComesIntoTheHandOfAStagedAttack) {
    Begin();
    court.UseShow = true;
    BattleUnit &setter = Unit(1, 4), &attacker = Unit(1, 3);
    struct Case {
        // 0 stands for a toss without a show; the special attack 153 is set in its place and
        // brings the side move.
        int32_t TossSkill;
        UnitAniType LastAni;  // of the attacker, before the attack is played
        // Whether the toss itself already shows the swing. If so, the ball must be at a hand when
        // it ends, and the attack must not swing again.
        bool IsSwingShown;
    };
    for (const Case& test : {Case{122, UnitAniType::FakeSpike, true},
                             {123, UnitAniType::SpikeReady, false},
                             {124, UnitAniType::SideSpikeHit, true},
                             {0, UnitAniType::SideSpikeHit, true}}) {
        court.RefreshBattleUnitPosition();
        court.SetSpecialAttack(test.TossSkill == 0 ? 153 : 0);
        Fly({-5, 2, 0}, setter.ScenePosition() + glm::vec3(0, 1, 0), 0.5f, true);
        Tell(VyrBattleActionResultToss{.Result = GameResultToss::Normal,
                                       .TossState = TossState::Stand,
                                       .Ball = {setter.Id, attacker.Id, 7, 31, test.TossSkill}});
        EXPECT_NE(PlayToItsEnd(), 0);
        while (Ball().IsMoving()) engine.Frames(1);
        EXPECT_EQ(attacker.UnitAnimator()->LastPlayAni(), test.LastAni) << test.TossSkill;
        // Either hand may strike, so the nearer one counts; 9 is just a start above the limit.
        float distance = 9;
        for (const char* bone : {"Bip001 L Hand", "Bip001 R Hand"}) {
            distance = std::min(distance, glm::distance(attacker.UnitAnimator()->GetBone(bone)->Position(),
                                                        Ball().CurrentBallPos()));
        }
        if (test.IsSwingShown) EXPECT_LT(distance, 0.4f) << test.TossSkill;

        // Set back to waiting, so that a swing begun by the attack is seen as a change of the last
        // animation.
        attacker.PlayAni(UnitAniType::Wait);
        Tell(VyrBattleActionResultAttack{.Result = GameResultAttack::Failed,
                                         .TossUnitId = setter.Id,
                                         .TossSkillId = test.TossSkill,
                                         .Ball = {attacker.Id, 0, 8, 0, 31}});
        engine.Frames(2);
        // Two conditions in one: after a swing already shown the unit keeps waiting, and for toss
        // 123 it must swing now.
        EXPECT_EQ(attacker.UnitAnimator()->LastPlayAni() == UnitAniType::Wait, test.IsSwingShown)
            << "it swings once: " << test.TossSkill;
        Ball().StopCoPlay();
        attacker.Stop(false);
    }
}

// ---- Blocks ----

TEST_F(BattleBallTest, BlockersStepToTheNetAndTheCardsMeet) {
    Begin();
    BattleUnit &attacker = Unit(1, 3), &main = Unit(2, 3), &sub = Unit(2, 4), &third = Unit(2, 5);
    for (bool isReverse : {false, true}) {
        court.IsReverseCourt = isReverse;
        court.RefreshBattleUnitPosition();
        engine.Frames(1);
        court.Steps.clear();
        // The sign of the side where team 2 stands; with it the same flight and places are checked
        // in mirror image.
        float x = isReverse ? -1 : 1, z = main.ScenePosition().z;
        Fly({-5 * x, 2, 0}, {-2 * x, 2.5f, 0}, 1, true);
        // The three blockers and their card are laid down before the attack is told, since its
        // play reads them.
        court.TempBlockData = {main.Id, sub.Id, third.Id, 41};
        Tell(VyrBattleActionResultAttack{
            GameResultAttack::Blocked, Unit(1, 4).Id, 21, main.Id, 41, {attacker.Id, 0, 8, 0, 31}});
        engine.Frames(1);
        // The main blocker goes to 1 from the net and keeps its z, so the others can be measured
        // from it.
        EXPECT_EQ(main.ToPos(), glm::vec3(x, 0, z));
        // The second blocker stands 1.9 beside the main one, on the side it came from, so the two
        // do not cross.
        float side = sub.ScenePosition().z > z ? 1.9f : -1.9f;
        EXPECT_FLOAT_EQ(sub.ToPos().x, x);
        EXPECT_FLOAT_EQ(sub.ToPos().z, z + side);
        // The third keeps 3 away from the middle of the pair: with the main blocker at z 0 and the
        // second at 1.9, that is 3.95 or -2.05.
        EXPECT_FLOAT_EQ(std::abs(third.ToPos().z - (z + side / 2)), 3);
        // The cards are named as seen from left to right. The winning block 41 is on the right and
        // wins as 2; on the reversed court it comes first and wins as 1.
        EXPECT_THAT(court.Steps, Contains(isReverse ? "cards 41 31 wins 1" : "cards 31 41 wins 2"))
            << "left and right on the screen";
        EXPECT_EQ(court.LatestBlockCardArg.SkillClassId, 41);
        EXPECT_FALSE(court.IsBlockReceive);
        Ball().StopCoPlay();
    }
}

}  // namespace
}  // namespace vyr
