// What the court draws by chance for the ball: where, how fast, and who moves along.
#include "court/Court.h"

namespace vyr {
namespace {

using ::testing::ElementsAre;
using ::testing::UnorderedElementsAre;
using TargetType = TossDirectionInfo::TargetType;

TEST(BattleGround, AreasOfTheCourt) {
    struct Case {
        int32_t Team, Position;
        float xMin, xMax, yMin, yMax;
    };
    // Positions 1 to 3 lie far from the net at x 0, positions 4 to 6 close to it, in three strips
    // of 2.838 along y. Team 2 counts from the opposite end: its position 1 is at y 1.376 to
    // 4.214, that of team 1 at -4.3 to -1.462.
    const Case cases[] = {{1, 1, -8, -3.62f, -4.3f, -1.462f},    {1, 3, -8, -3.62f, 1.376f, 4.214f},
                          {1, 4, -3.62f, -0.7f, 1.376f, 4.214f}, {1, 5, -3.62f, -0.7f, -1.462f, 1.376f},
                          {1, 6, -3.62f, -0.7f, -4.3f, -1.462f}, {2, 1, 3.62f, 8, 1.376f, 4.214f},
                          {2, 2, 3.62f, 8, -1.462f, 1.376f},     {2, 4, 0.7f, 3.62f, -4.3f, -1.462f},
                          {2, 6, 0.7f, 3.62f, 1.376f, 4.214f}};
    BattleGround::SetBattleData();
    for (const Case& test : cases) {
        for (bool isReverse : {false, true}) {  // then the other team has it
            // 3 - Team swaps 1 and 2. With both the team and the flag turned, the same area must
            // come out.
            const QzRect& area = BattleGround::GetPositionRect(isReverse ? 3 - test.Team : test.Team,
                                                               test.Position, isReverse);
            EXPECT_NEAR(area.xMin(), test.xMin, 1e-5f);
            EXPECT_NEAR(area.xMax(), test.xMax, 1e-5f);
            EXPECT_NEAR(area.yMin(), test.yMin, 1e-5f);
            EXPECT_NEAR(area.yMax(), test.yMax, 1e-5f);
        }
    }
    EXPECT_EQ(BattleGround::GetServePosition(2, false), Vec2(9, 0));
    EXPECT_EQ(BattleGround::GetInOutPosition(1, true), glm::vec3(6, 0, -20));
    EXPECT_THROW(BattleGround::GetPositionRect(1, 7, false), IndexError);
    // The layout is shared by the whole program, so the battle's data must be put back at the end,
    // or later tests would measure the lobby.
    BattleGround::SetLobbyData();
    EXPECT_EQ(BattleGround::GetServePosition(1, false), Vec2(-7, 0));
    EXPECT_NEAR(BattleGround::GetPositionRect(1, 5, false).xMin(), -2.82f, 1e-5f);
    BattleGround::SetBattleData();
}

class BallTargets : public CourtTest {};

TEST_F(BallTargets, TheSameBallDrawsTheSame) {
    Begin();
    // Uses up some numbers before the seed is set. SetRandomBall has to start the sequence afresh,
    // so 0 and 5 earlier draws must lead to the same places.
    auto draw = [&](int32_t before) {
        for (int i = 0; i < before; i++) court.NextRandom(10);
        court.SetRandomBall({.Seed = 77, .LastSkillClassId = 31});
        std::vector<float> drawn;
        for (bool forceBack : {false, true}) {
            Vec2 spot = court.GetRandomBallPosition(2, 2, forceBack);
            drawn.insert(drawn.end(), {spot.x, spot.y});
        }
        drawn.push_back(court.GetRandomFailedBallPosition(1, true).x);
        drawn.push_back(court.GetRandomSuccessNetBallPosition(1).z);
        return drawn;
    };
    std::vector<float> first = draw(0);
    EXPECT_EQ(draw(5), first);
    EXPECT_EQ(court.LastSkillClassId, 31);

    // The draws themselves are fixed, too: so many, in this order.
    court.SetRandomBall({.Seed = 77});
    // A second generator with the same seed keeps step with the court's. It draws as many numbers
    // as each method should, 3 + 18 + 2 = 23; one more or less in any of them and the comparison
    // at the end fails. Whoever changes a method's number of draws shifts everything drawn after
    // it.
    SeededRandom same(77);
    court.GetRandomBallPosition(1, 5, false);
    for (int i = 0; i < 3; i++) same.Next(10);
    court.GetRandomFailedBallPosition(1, true);
    for (int i = 0; i < 6 * 3; i++) same.Next(10);
    court.GetRandomSuccessNetBallPosition(1);
    for (int i = 0; i < 2; i++) same.Next(10);
    EXPECT_EQ(court.NextRandom(1000000), same.Next(1000000));
    // A fraction is drawn as a whole number of ten-thousandths: 0.5 to 0.8 becomes 5000 to 8000,
    // then times 0.0001.
    EXPECT_EQ(court.NextRandom(0.5f, 0.8f), static_cast<float>(same.Next(5000, 8000)) * 0.0001f);
}

TEST_F(BallTargets, BallsLandWhereTheyShould) {
    Begin();
    for (bool isReverse : {false, true}) {
        court.IsReverseCourt = isReverse;
        // Multiplied with x it turns the reversed court back, so that one set of limits serves
        // both directions.
        float side = isReverse ? -1.0f : 1.0f;  // of team 2
        const QzRect& half = BattleGround::GetGround(2, isReverse);
        for (int i = 0; i < 200; i++) {
            uint8_t position = static_cast<uint8_t>(i % 6 + 1);
            Vec2 spot = court.GetRandomBallPosition(2, position, false);
            // Even a spot in the front row keeps 1.1 away from the net.
            EXPECT_GE(spot.x * side, 1.1f);
            EXPECT_TRUE(BattleGround::GroundRect().IsInRect(spot));
            const QzRect& area = BattleGround::GetPositionRect(2, position, isReverse);
            // The far edge of the area, but no more than 8. For a front position that is 2.16 +
            // 1.46 = 3.62, so a ball forced back lands behind the front row.
            float back = std::min(std::abs(area.xMid()) + 0.5f * area.width, 8.0f);
            EXPECT_GE(court.GetRandomBallPosition(2, position, true).x * side, back - 1e-4f);

            // Team 1 makes the mistake, so the ball leaves the court on the side of team 2:
            // outside that half, and more than 4 past the net.
            Vec2 out = court.GetRandomFailedBallPos(1);
            EXPECT_FALSE(half.IsInRect(out));
            EXPECT_GT(out.x * side, 4);
            // A ball that touches the net but gets over falls short, inside the half and less than
            // 4.35 from the net. Here the scene's z is the court's y.
            glm::vec3 net = court.GetRandomSuccessNetBallPosition(1);
            EXPECT_TRUE(half.IsInRect(net.x, net.z) && net.x * side < 4.35f);
        }
    }
}

TEST_F(BallTargets, WhoMovesAlongWithAToss) {
    Begin();
    // Units are passed by index from 0, while the answers are positions from 1: index 4 is the
    // unit in position 5.
    auto positions = [&](size_t tosser, size_t attacker, TargetType type, int32_t limit = 0) {
        std::vector<int> found;
        for (BattleUnit* unit :
             court.GetTossTargetUnitList(Unit(1, tosser), &Unit(1, attacker), type, limit)) {
            found.push_back(unit->RotatePosition);
        }
        return found;
    };
    EXPECT_THAT(positions(0, 4, TargetType::Attacker), ElementsAre(5));
    // The tosser in position 1 is not part of the list.
    EXPECT_THAT(positions(0, 4, TargetType::AllAlly), ElementsAre(2, 3, 4, 5, 6));
    // The neighbours beside the attacker in the same row: 4 and 6 for position 5, but only 5 for
    // position 4 at the end of the row.
    EXPECT_THAT(positions(0, 4, TargetType::AttackerSide), ElementsAre(4, 6));
    EXPECT_THAT(positions(0, 3, TargetType::AttackerSide), ElementsAre(5));
    EXPECT_THAT(positions(0, 1, TargetType::AttackerSide), ElementsAre(3))
        << "the tosser stands on the other side";
    EXPECT_THAT(positions(0, 1, TargetType::AttackerLine), ElementsAre(3));
    EXPECT_THAT(positions(4, 0, TargetType::FrontAlly), ElementsAre(4, 6));
    // From position 4 this finds 6 at the other end of the front row and leaves out 5 in the
    // middle.
    EXPECT_THAT(positions(3, 0, TargetType::FrontSideAlly), ElementsAre(6));
    EXPECT_THAT(positions(0, 1, TargetType::None), ElementsAre());
    // The limit cuts the list. The 0 used above means no limit, and 9 is more than there are, so
    // all five stay.
    EXPECT_EQ(positions(0, 4, TargetType::AllAlly, 1).size(), 1u);
    EXPECT_EQ(positions(0, 4, TargetType::AllAlly, 9).size(), 5u);
}

TEST_F(BallTargets, WhoGetsThePoint) {
    Begin();
    uint32_t scorer = Unit(2, 1).Id;
    court.SetScoreData(BattleScoreType::Attack, scorer, 31);
    EXPECT_EQ(court.GetScoreTeam(), 2);
    // A ball into the net is the scorer's own fault, so the other team gets the point.
    court.SetScoreData(BattleScoreType::AttackNet, scorer, 31);
    EXPECT_EQ(court.GetScoreTeam(), 1);
    // No unit has this id, so no team can be found either.
    court.SetScoreData(BattleScoreType::Attack, 999, 31);
    EXPECT_EQ(court.GetScoreTeam(), BattleBase::NoTeam);
}

}  // namespace
}  // namespace vyr
