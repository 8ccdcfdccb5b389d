/*
 * Turns a result into the seconds needed to show it. GetPlayTime picks by type and either answers
 * with a fixed time or passes the record to the overload for its kind. Where the ball flies, the
 * time is a constant divided by the speed of the skill used, plus a fixed rest, so a faster ball
 * takes less.
 */
#include "match/rules/VyrBattleActionPlayTime.h"

#include "data/load/InfoManager.h"

namespace vyr::VyrBattleActionPlayTime {

namespace {

// The ball must name a skill of the table; the toss tests for 0 before it calls this.
float BallSpeed(const VyrBattleBallData& ball) {
    return InfoManager::SkillInfos().At(ball.LastSkillClassId)->BallSpeed;
}

}  // namespace

float GetPlayTimeDetail(const VyrBattleActionResultInitUnit& units) {
    // Counts the units of all pages, whichever page the record is at: 12 units take 1.8 seconds.
    return static_cast<float>(units.UnitCount) * 0.15f;
}
float GetPlayTimeDetail(const VyrBattleActionResultRotate&) { return 2; }
float GetPlayTimeDetail(const VyrBattleActionResultReadyServe&) { return 2.2f; }

float GetPlayTimeDetail(const VyrBattleActionResultServe& serve) {
    float speed = BallSpeed(serve.Ball);
    // The fixed time for slow balls also keeps a speed of 0 out of the division. Speed 15 gives 1
    // + 3 = 4 seconds.
    return speed < 5 ? 5 : 15 / speed + 3;
}

float GetPlayTimeDetail(const VyrBattleActionResultReceive& receive) {
    return receive.Result == GameResultReceive::ChanceBall ? 3.5f : 1.5f;
}

float GetPlayTimeDetail(const VyrBattleActionResultToss& toss) {
    // Has to come before the lookup, since 0 is no skill.
    if (toss.Ball.LastSkillClassId == 0) return 0;
    float speed = BallSpeed(toss.Ball);
    // Both branches meet at speed 5, with 1.5 seconds; speed 10 gives 1.
    return speed < 5 ? 1.5f : 5 / speed + 0.5f;
}

float GetPlayTimeDetail(const VyrBattleActionResultAttack& attack) {
    float speed = BallSpeed(attack.Ball);
    // Tested first, so a slow attack takes 4 seconds even when it is blocked. At speed 10 a
    // blocked one takes 1, a block-out 2.5 and others 1.5.
    if (speed < 2) return 4;
    if (attack.Result == GameResultAttack::Blocked) return 1;
    return 10 / speed + (attack.Result == GameResultAttack::BlockOut ? 1.5f : 0.5f);
}

float GetPlayTime(const IBattleActionResult& data) {
    // To gives null for another kind, so each case has to ask for the record that belongs to its
    // label.
    switch (data.Type()) {
        case ActionResultType::InitGame: return 2;
        case ActionResultType::InitUnit: return GetPlayTimeDetail(*data.To<VyrBattleActionResultInitUnit>());
        case ActionResultType::Rotate: return GetPlayTimeDetail(*data.To<VyrBattleActionResultRotate>());
        case ActionResultType::ReadyServe:
            return GetPlayTimeDetail(*data.To<VyrBattleActionResultReadyServe>());
        case ActionResultType::Serve: return GetPlayTimeDetail(*data.To<VyrBattleActionResultServe>());
        case ActionResultType::Receive: return GetPlayTimeDetail(*data.To<VyrBattleActionResultReceive>());
        case ActionResultType::Toss: return GetPlayTimeDetail(*data.To<VyrBattleActionResultToss>());
        case ActionResultType::Attack: return GetPlayTimeDetail(*data.To<VyrBattleActionResultAttack>());
        case ActionResultType::Score: return 2.1f;
        case ActionResultType::ChangeUnit: return 2.1f;
        case ActionResultType::UseSpecial: return 0.1f;
        // Kinds not listed, such as AddBuff or SetResult, add no time.
        default: return 0;
    }
}

}  // namespace vyr::VyrBattleActionPlayTime
