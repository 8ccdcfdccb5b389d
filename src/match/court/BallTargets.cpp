// What the court adds to a play by chance: where exactly the ball goes, and who moves along. The order of the
// draws is part of what every screen shows.
#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"

namespace vyr {

namespace {

constexpr float drawSteps = 10000;  // of a float, in each unit

int32_t ToSteps(float value) { return Truncate(value * drawSteps); }

}  // namespace

void BattleCourt::SetRandomBall(const VyrBattleBallData& ball) {
    LastSkillClassId = ball.LastSkillClassId;
    LastBallUnitId = ball.FromUnitId;
    // Starts the sequence anew from the ball's seed. From here on a result depends on how many
    // draws came before it, so adding, dropping or swapping a draw changes the ones that follow.
    _rand = SeededRandom(ball.Seed);
}

float BattleCourt::NextRandom(float max) { return static_cast<float>(_rand.Next(ToSteps(max))) * 0.0001f; }

float BattleCourt::NextRandom(float min, float max) {
    return static_cast<float>(_rand.Next(ToSteps(min), ToSteps(max))) * 0.0001f;
}

// ---- Where the ball goes ----

Vec2 BattleCourt::GetRandomBallPosition(uint8_t team, uint8_t rotation, bool forceBack) {
    auto getRand = [this](float min, float max) { return NextRandom(min, max); };
    return GetRandomBallPosition(team, rotation, GetCurrentCourtType(team), getRand, forceBack);
}

// Takes its numbers from getRand, so a caller can supply another source than the court's own
// sequence, which the overload above passes in.
Vec2 BattleCourt::GetRandomBallPosition(uint8_t team, uint8_t rotation, CourtType courtType,
                                        const GetRand& getRand, bool forceBack) {
    // True when team 1 plays on the right, and so also when the other team plays on the left.
    bool isReverse = (team == 1) == (courtType == CourtType::Right);
    const QzRect& cell = BattleGround::GetPositionRect(team, rotation, isReverse);
    // The range reaches 30% of the cell beyond both edges: a cell from 2 to 5 gives 1.1 to 5.9.
    float x = getRand(cell.x - 0.3f * cell.width, cell.x + cell.width + 0.3f * cell.width);
    float y = getRand(cell.y - 0.3f * cell.height, cell.y + cell.height + 0.3f * cell.height);
    float back = getRand(0.5f, 0.8f);  // drawn in any case
    // The net stands at x = 0, so the limit is a least distance from it. With forceBack it lies
    // between the cell's far edge and 0.3 widths behind it: middle 3.5, width 3 and back 0.5 give
    // 5.0.
    float limit = forceBack ? std::abs(cell.x + 0.5f * cell.width) + back * cell.width : 1.1f;
    x = courtType == CourtType::Left ? std::min(x, -limit) : std::max(x, limit);
    return BattleGround::GroundRect().GetFitPos({x, y});
}

// A place outside the enemy's half, 0.7 to 1.5 beyond a side line or the end line. It takes three
// draws whichever way it goes: the line first, then the two coordinates.
Vec2 BattleCourt::GetRandomFailedBallPos(uint8_t attackerTeam) {
    uint8_t team = VyrBattleFunc::GetEnemyTeam(attackerTeam);
    const QzRect& half = BattleGround::GetGround(team, IsReverseCourt);
    bool isLeft = GetCurrentCourtType(team) == CourtType::Left;
    int32_t side = NextRandom(3);
    if (side == 2) {  // beyond the end line
        float x = isLeft ? NextRandom(half.x - 1.5f, half.x - 0.7f)
                         : NextRandom(half.xMax() + 0.7f, half.xMax() + 1.5f);
        float y = NextRandom(half.y - 1.0f, half.yMax() + 1.0f);
        return {x, y};
    }
    float y = side == 0 ? NextRandom(half.yMax() + 0.7f, half.yMax() + 1.5f)
                        : NextRandom(half.y - 1.5f, half.y - 0.7f);
    // Beside a side line the ball comes down along the rear half of the court, up to 1 past the
    // end line.
    float x = isLeft ? NextRandom(half.x - 1.0f, half.xMid()) : NextRandom(half.xMid(), half.xMax() + 1.0f);
    return {x, y};
}

glm::vec3 BattleCourt::GetRandomFailedBallPosition(uint8_t attackerTeam, bool isNear) {
    Vec2 position = GetRandomFailedBallPos(attackerTeam);
    if (isNear) {
        Vec2 ball(_ball->CurrentBallPos().x, _ball->CurrentBallPos().z);
        // Keeps the nearest to the ball of six places, measured on the floor without height. The
        // five more cost fifteen further draws, made even if the first place was already the best.
        for (int i = 0; i < 5; i++) {
            Vec2 other = GetRandomFailedBallPos(attackerTeam);
            if (other.DistSQ(ball) < position.DistSQ(ball)) position = other;
        }
    }
    return GetBattlePosToWorldPos(position);
}

glm::vec3 BattleCourt::GetRandomSuccessNetBallPosition(uint8_t attackerTeam) {
    uint8_t team = VyrBattleFunc::GetEnemyTeam(attackerTeam);
    const QzRect& half = BattleGround::GetGround(team, IsReverseCourt);
    bool isLeft = GetCurrentCourtType(team) == CourtType::Left;
    // The half nearer to the net, kept 1 away from its bounds: for a left court from -9 to 0 that
    // is -3.5 to -1.
    float x = isLeft ? NextRandom(half.xMid() + 1.0f, half.xMax() - 1.0f)
                     : NextRandom(half.x + 1.0f, half.xMid() - 1.0f);
    float y = NextRandom(half.y + 1.0f, half.yMax() - 1.0f);
    return {x, 0, y};
}

Vec2 BattleCourt::GetRandomMovePosition(uint8_t team, uint8_t rotation) const {
    const QzRect& cell = BattleGround::GetPositionRect(team, rotation, IsReverseCourt);
    // Drawn from QzRandom and not from _rand, so that these moves leave the ball's seeded sequence
    // untouched. A tenth of the cell stays free at each edge.
    float x = QzRandom::Next(cell.x + 0.1f * cell.width, cell.xMax() - 0.1f * cell.width);
    float y = QzRandom::Next(cell.y + 0.1f * cell.height, cell.yMax() - 0.1f * cell.height);
    return {x, y};
}

// ---- How fast ----

float BattleCourt::GetRandomBallSpeed(SkillInfo::SkillType type) {
    switch (type) {
        case SkillInfo::SkillType::Serve: return 1.1f;
        case SkillInfo::SkillType::Receive:
        case SkillInfo::SkillType::Toss: return 3;
        case SkillInfo::SkillType::Attack: return 17;
        case SkillInfo::SkillType::Block: return 12;
        default: return 1;
    }
}

float BattleCourt::GetRandomBallFlyTime(glm::vec3 ballPos, glm::vec3 toPos, SkillInfo::SkillType type) {
    // An attack over a distance of 8.5 takes 8.5 / 17 = 0.5.
    return GetDistance(ballPos, toPos) / GetRandomBallSpeed(type);
}

// ---- Who moves along ----

// In the middle of a line both neighbours are beside one, on its ends the middle is.
static bool IsBeside(uint8_t position, uint8_t other) {
    // Positions 1 to 3 form one line and 4 to 6 the other. Since just one of the two may be a side
    // position, a unit is not beside itself.
    bool isOnCourt = position >= 1 && position <= 6 && other >= 1 && other <= 6;
    return isOnCourt && (position <= 3) == (other <= 3) &&
           BattleCourt::IsSide(position) != BattleCourt::IsSide(other);
}

std::vector<BattleUnit*> BattleCourt::GetTossTargetUnitList(const BattleUnit& tossUnit, BattleUnit* toUnit,
                                                            TossDirectionInfo::TargetType targetType,
                                                            int32_t limitTarget) {
    using TargetType = TossDirectionInfo::TargetType;
    uint8_t team = tossUnit.Team;
    auto isTarget = [&](const BattleUnit& unit) {
        bool isFront = IsFront(team, unit.RotatePosition);
        // The kinds that are measured from toUnit match nobody when it is null.
        switch (targetType) {
            case TargetType::AllAlly: return true;
            case TargetType::AttackerSide:
                return toUnit && IsBeside(toUnit->RotatePosition, unit.RotatePosition);
            case TargetType::AttackerLine:
                return toUnit && &unit != toUnit && isFront == IsFront(team, toUnit->RotatePosition);
            case TargetType::FrontAlly: return isFront;
            case TargetType::FrontSideAlly: return isFront && IsSide(unit.RotatePosition);
            default: return false;
        }
    };
    std::vector<BattleUnit*> units;
    if (targetType == TargetType::Attacker) {
        if (toUnit) units.push_back(toUnit);
    } else {
        for (BattleUnit* unit : GetCourtTeamUnits(team)) {
            if (unit != &tossUnit && isTarget(*unit)) units.push_back(unit);
        }
    }
    // A limit of 0 or less means no limit. Otherwise units are thrown out by chance, one draw for
    // each that is too many, and those left keep their order: five units with a limit of 2 cost
    // three draws.
    if (limitTarget > 0) {
        while (std::ssize(units) > limitTarget)
            units.erase(units.begin() + NextRandom(static_cast<int32_t>(units.size())));
    }
    return units;
}

BattleUnit* BattleCourt::GetRandomSideUnit(const BattleUnit& unit) {
    uint8_t position = VyrBattleFunc::GetRandomSideRotatePosition(_rand, unit.RotatePosition);
    std::span<BattleUnit* const> units = GetTeamUnits(unit.Team);
    // Rotation positions count from 1, the list from 0. Position 0, or one past the end of the
    // list, gives null.
    return position >= 1 && position <= units.size() ? units[position - 1u] : nullptr;
}

uint8_t BattleCourt::GetScoreTeam() const {
    const BattleUnit* scorer = GetUnit(LastScoreData.UnitId);
    if (!scorer) return NoTeam;
    // For a type that adds score the point goes to the unit's own team, for the others to its
    // enemy, provided that one has units at all.
    if (BattleScoreData::IsAddScoreType(LastScoreData.Type)) return scorer->Team;
    uint8_t enemy = VyrBattleFunc::GetEnemyTeam(scorer->Team);
    return GetTeamUnitCount(enemy) > 0 ? enemy : NoTeam;
}

}  // namespace vyr
