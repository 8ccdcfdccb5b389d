// The plays of a rally: what comes of each contact, and who is awaited next.
#include "data/load/InfoManager.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

namespace {

using RecordType = BattleRecordDataType;

// While a special attack of its team is prepared, the unit that would toss need not choose.
bool IsSkipSelectSkillBySpecialAttack(const VyrBattleUnitInstance& unit, SkillInfo::SkillType type,
                                      const VyrBattleUnitInstance& nextAttacker, const SkillInfo& attackSkill,
                                      bool isFarToss) {
    // The toss is skipped only for a near toss by a teammate of the attacker. A unit that is
    // itself the prepared attacker still chooses, and so does a unit of the other team.
    if (type != SkillInfo::SkillType::Toss || isFarToss || unit.Team != nextAttacker.Team ||
        unit.Id == nextAttacker.Id)
        return false;
    // Data is tested before GetData reads through it. A prepared skill that is not of type Special
    // leaves the normal choice in place.
    if (attackSkill.Type != SkillInfo::SkillType::Special || !attackSkill.Data) return false;
    // One SpecialAttack effect in the list is enough. Null entries are passed over, and an empty
    // list gives false.
    return std::ranges::any_of(attackSkill.GetData<SkillInfo::DataSpecial>()->Datas, [](const auto& effect) {
        return effect && effect->Type == SkillInfo::SpecialType::SpecialAttack;
    });
}

}  // namespace

void VyrBattlePlay::PlayInitGame() {
    SendNotice();
    AddNotice(&_initGame);
    SendNotice();
    // TotalPage is the index of the last page, not a count: with TotalPage 2 the pages 0, 1 and 2
    // go out. The same _initUnit is handed over by address on every pass, so each page is sent
    // before the loop changes Page.
    for (_initUnit.Page = 0; _initUnit.Page <= _initUnit.TotalPage; _initUnit.Page++) {
        AddNotice(&_initUnit);
        SendNotice();
    }
    AddNotice(&_initSchool);
    AddNotice(VyrBattleActionResultSetResult{_setScores[0], _setScores[1], false});
    AddNotice(VyrBattleActionResultScore{_scores[0], _scores[1]});
    SendNotice();

    // The libero check runs before the rotation is sent and before coach and player buffs are
    // added, and those buffs go out in a notice batch of their own.
    RotateCheckInitLibero();
    SendRotateResult();
    AddCoachBuffs();
    AddPlayerBuffs();
    SendNotice();
    _state = GameState::ReadyServe;
}

// ---- Who is awaited ----

void VyrBattlePlay::WaitForUnitAction(uint32_t unitId, SkillType type) {
    // Id 0 stands for nobody, so callers can pass a receiver or blocker id straight from a result
    // without testing it.
    if (unitId == 0) return;
    Unit& unit = NeedUnit(unitId);
    // A target kept from an earlier action is dropped, except for a serve, which keeps the one
    // already set.
    if (type != SkillType::Serve) unit.TempTargetId = 0;

    VyrBattleSpecialAttack& attack = At(TeamSpecialAttacks, unit.Team);
    // The attacker stays null when no special attack is prepared. The court test and the skill
    // lookup below rely on this, as both dereference it.
    const Unit* attacker = attack.AttackSkillClassId > 0 ? GetUnit(attack.NextAttackUnitId) : nullptr;
    bool isAttackerOnCourt = attacker && attacker->RotatePosition <= VyrBattleFunc::MaxCourtUnit;
    // The far-toss test reads _state, so a caller that awaits a toss must set the state first, as
    // PlayReceive does.
    if (isAttackerOnCourt && IsSkipSelectSkillBySpecialAttack(
                                 unit, type, *attacker, *attacker->GetSkill(attack.AttackSkillClassId).Info,
                                 _state == GameState::FarToss)) {
        // The special attack starts in place of the toss choice, so the unit is not put on the
        // awaited list.
        attack.StartSkill();
        AddNotice(
            VyrBattleActionResultStartSpecialAttack{attack.NextAttackUnitId, attack.AttackSkillClassId});
        return;
    }
    // Each unit has at most one entry here. A second wait for the same unit replaces the type
    // instead of queueing another action.
    if (Awaited* awaited = FindAwaited(unitId))
        awaited->Type = type;
    else
        _tempUnitActions.push_back({unitId, type});
}

// The state changes even when unitId is 0 and nobody is awaited. A Receive wait cannot start a
// prepared special attack, since that shortcut applies only to tosses.
void VyrBattlePlay::AwaitReceive(GameState state, uint32_t unitId) {
    _state = state;
    WaitForUnitAction(unitId, SkillType::Receive);
}

void VyrBattlePlay::SetLastAttacker(uint32_t unitId, int32_t skillClassId) {
    _lastAttackerId = unitId;
    _lastAttackSkillClassId = skillClassId;
}

// The assists that wait for this team to defend; from the last one on.
void VyrBattlePlay::UpdateAssists(uint8_t assistTeam) {
    // Counting down makes the erase below harmless to the index: with three entries it visits 2,
    // 1, 0, and removing one shifts only those already seen. An empty list skips the loop.
    for (size_t i = _selectAssistList.size(); i-- > 0;) {
        VyrBattleOrderSelectAssist assist = _selectAssistList[i];
        Unit* unit = GetUnit(assist.UnitId);
        bool isOnCourt = unit && unit->RotatePosition <= VyrBattleFunc::MaxCourtUnit;
        // Only entries of the other team's units on court are kept for later. A unit that is gone
        // or off court falls through with a null skill, so its entry is removed unplayed, whatever
        // its team.
        if (isOnCourt && unit->Team != assistTeam) continue;
        // It may have been played as a card meanwhile.
        const SkillData* skill = isOnCourt ? FindPlayableSkill(*unit, assist.AssistSkillClassId) : nullptr;
        if (skill) PlaySpecialSkill(*unit, *skill, 0);
        // The entry goes whether or not the skill was played, so an assist gets one chance.
        _selectAssistList.erase(_selectAssistList.begin() + static_cast<std::ptrdiff_t>(i));
    }
}

// ---- Serve ----

void VyrBattlePlay::PlayReadyServeWithoutNotice() {
    // Block, toss and awaited actions of the previous rally are cleared before the server is
    // awaited. Clearing the list later would remove the server's own entry.
    TempBlockData.Clear();
    TempTossData.Clear();
    _tempUnitActions.clear();
    WaitForUnitAction(GetServeUnit().Id, SkillType::Serve);
    _state = GameState::Serve;
}

void VyrBattlePlay::PlayReadyServe() {
    PlayReadyServeWithoutNotice();
    AddNotice(VyrBattleActionResultReadyServe{GetServeUnit().Id});
    // The team that does not serve is the one defending now, so its assists are played.
    UpdateAssists(Enemy(_serveTeam));
}

void VyrBattlePlay::PlayServe() {
    VyrBattleActionResultServe serve = VyrBattleFunc::MakeResultServe(*this);
    const VyrBattleBallData& ball = serve.Ball;
    const Unit& server = NeedUnit(ball.FromUnitId);
    const SkillData& skill = server.GetSkill(ball.LastSkillClassId);
    PlayAddFanCoin(serve);
    UnitSkillBuffResult(server, skill, ball.ToUnitId);
    AddNotice(serve);
    AddTeamRecordUseSkill(server.Team, *skill.Info);

    switch (serve.Result.Get()) {
        case GameResultServe::FailedHeadShot:
            // A head shot is recorded twice, once under its own type and once as a plain fault
            // through the fallthrough.
            AddRecordPoint(server.Id, RecordType::FaultHeadShot);
            [[fallthrough]];
        case GameResultServe::Failed:
        case GameResultServe::FailedNet:
            AddRecordPoint(server.Id, RecordType::Fault);
            return AddScore(Enemy(server.Team));
        case GameResultServe::SuccessNet:
            // The server's team wins the point outright. No receive is awaited, and the ball and
            // last attacker stay as they were.
            CountScoringBall(server.Id, ball.LastSkillClassId);
            return AddScore(server.Team);
        default: break;
    }
    // Only a serve that keeps the rally going gets here. PlayReceive takes the stored ball as its
    // incoming one, and the stored attacker can be credited later by PlayToss.
    _lastBall = ball;
    SetLastAttacker(server.Id, ball.LastSkillClassId);
    switch (serve.Result.Get()) {
        case GameResultServe::ToFarReceive: return AwaitReceive(GameState::FarReceive, ball.ToUnitId);
        case GameResultServe::ToFarReceiveOut: return AwaitReceive(GameState::FarReceiveOut, ball.ToUnitId);
        default: return AwaitReceive(GameState::Receive, ball.ToUnitId);
    }
}

// ---- Receive ----

void VyrBattlePlay::PlayReceive(SkillInfo::ReceiveState receiveState) {
    // This is a copy because SetBlockerId below overwrites TempBlockData, while a failed receive
    // off a block still needs the earlier blocker and skill.
    BlockData block = TempBlockData;
    // Also a copy: _lastBall is replaced further down, and the sender and its skill are read from
    // the incoming ball.
    VyrBattleBallData incoming = _lastBall;
    VyrBattleActionResultReceive receive = VyrBattleFunc::MakeResultReceive(*this, incoming, receiveState);
    const VyrBattleBallData& ball = receive.Ball;
    const Unit& receiver = NeedUnit(ball.FromUnitId);
    const Unit& sender = NeedUnit(incoming.FromUnitId);
    const SkillData& skill = receiver.GetSkill(ball.LastSkillClassId);

    PlayAddFanCoin(receive);
    TempBlockData.SetBlockerId(receive.MainBlockerId, 0, 0);
    TossCondition = receive.TossCondition;
    UnitSkillBuffResult(receiver, skill, ball.ToUnitId);
    AddTeamRecordUseSkill(receiver.Team, *skill.Info);
    AddRecordCounterSkill(receiver, *skill.Info, sender, *sender.GetSkill(incoming.LastSkillClassId).Info);
    AddNotice(receive);
    // The attempt is counted before the result is looked at, so a ball that lands out or is missed
    // also counts as a try.
    AddRecordPoint(receiver.Id, RecordType::TryReceive);

    // The ball went out, so the sender takes the fault and the receiving team the point.
    if (receive.Result == GameResultReceive::LineOut) {
        AddRecordPoint(sender.Id, RecordType::Fault);
        return AddScore(receiver.Team);
    }
    // Who sent the ball decides the credit. If the sender is on the receiver's own team, the other
    // team's block scores; otherwise the sender gets the scoring ball and its tosser may get an
    // assist.
    if (receive.Result == GameResultReceive::Failed) {
        // It had come back off the other team's block.
        if (sender.Team == receiver.Team)
            return PlayAfterScoreBlock(Enemy(receiver.Team), block.MainBlockerId, block.SkillClassId);
        CountScoringBall(sender.Id, incoming.LastSkillClassId);
        CountAssist(sender.Id);
        return AddScore(sender.Team);
    }

    _lastBall = ball;
    AddRecordPoint(receiver.Id, RecordType::Receive);
    // The old toss is forgotten only now, because CountAssist above still needs it when the
    // receive fails.
    TempTossData.Clear();
    switch (receive.Result.Get()) {
        // This ball is received again rather than tossed, so neither a tosser nor a blocker is
        // awaited and the fever-mode count is left alone.
        case GameResultReceive::ChanceBall: return AwaitReceive(GameState::PerfectReceive, ball.ToUnitId);
        case GameResultReceive::ToToss: _state = GameState::Toss; break;
        case GameResultReceive::ToJToss: _state = GameState::JToss; break;
        case GameResultReceive::ToHToss: _state = GameState::HToss; break;
        default: _state = GameState::FarToss; break;
    }
    if (_state != GameState::FarToss) AddTeamReceiveContinueForFeverMode();
    // The state is already set at this point, which lets a prepared special attack take over the
    // toss unless it is a far one.
    WaitForUnitAction(ball.ToUnitId, SkillType::Toss);
    WaitForUnitAction(receive.MainBlockerId, SkillType::Block);
}

// ---- Toss ----

void VyrBattlePlay::PlayToss(SkillInfo::TossState tossState) {
    VyrBattleActionResultToss toss = VyrBattleFunc::MakeResultToss(*this, _lastBall, tossState);
    const VyrBattleBallData& ball = toss.Ball;
    const Unit& tosser = NeedUnit(ball.FromUnitId);
    // A toss can be made without a skill, shown by class id 0. The pointer is then null, and each
    // later use of it is guarded.
    const SkillData* skill = ball.LastSkillClassId != 0 ? &tosser.GetSkill(ball.LastSkillClassId) : nullptr;
    uint8_t defenders = Enemy(tosser.Team);

    PlayAddFanCoin(toss);
    // The blockers chosen with this toss replace the earlier ones.
    TempBlockData = {toss.MainBlockerId, toss.SubBlockerId, toss.ThirdBlockerId, toss.BlockSkillClassId};
    if (skill) {
        TempTossData.Set(tosser.Id, ball.LastSkillClassId);
        UnitSkillBuffResult(tosser, *skill, ball.ToUnitId);
    }
    AddNotice(toss);
    _lastBall = ball;
    // When the ball could not be brought up, the point is already decided, so the defenders'
    // assists are not spent on it.
    if (toss.Result != GameResultToss::FailedReceive) UpdateAssists(defenders);
    if (skill) AddTeamRecordUseSkill(tosser.Team, *skill->Info);
    if (toss.BlockSkillClassId != 0)
        AddTeamRecordUseSkill(defenders, *NeedUnit(toss.MainBlockerId).GetSkill(toss.BlockSkillClassId).Info);

    switch (toss.Result.Get()) {
        case GameResultToss::ToReceive:
        case GameResultToss::ToFarReceive: {
            // A toss sent on to a receiver counts as an attack: the tosser becomes the last
            // attacker and no TryToss is recorded.
            AddRecordPoint(tosser.Id, RecordType::TryAttack);
            SetLastAttacker(tosser.Id, ball.LastSkillClassId);
            bool isFar = toss.Result == GameResultToss::ToFarReceive;
            return AwaitReceive(isFar ? GameState::FarReceive : GameState::Receive, ball.ToUnitId);
        }
        case GameResultToss::Blocked:
            AddRecordPoint(tosser.Id, RecordType::TryAttack);
            return PlayAfterScoreBlock(defenders, toss.MainBlockerId, toss.BlockSkillClassId);
        case GameResultToss::FailedReceive:
            // The credit goes to the stored last attacker, set by an earlier serve, attack or toss
            // sent over, since the toss itself scored nothing.
            CountScoringBall(_lastAttackerId, _lastAttackSkillClassId);
            return AddScore(defenders);
        default: break;
    }
    AddRecordPoint(tosser.Id, RecordType::TryToss);
    // A ball set up with a Receive skill also counts toward the receive run for fever mode, beside
    // the count made in PlayReceive.
    if (skill && skill->Info->Type == SkillType::Receive) AddTeamReceiveContinueForFeverMode();
    _state = GameState::Attack;
    // With a forced next skill there is nothing to choose, so the state moves to Attack with
    // nobody awaited.
    if (ball.NextForceSkill == 0) WaitForUnitAction(ball.ToUnitId, SkillType::Attack);
}

// ---- Attack and block ----

void VyrBattlePlay::PlayAttack() {
    VyrBattleActionResultAttack attack = VyrBattleFunc::MakeResultAttack(*this, _lastBall);
    const VyrBattleBallData& ball = attack.Ball;
    const Unit& attacker = NeedUnit(ball.FromUnitId);
    const SkillInfo& skill = *attacker.GetSkill(ball.LastSkillClassId).Info;

    PlayAddFanCoin(attack);
    AddRecordPoint(attacker.Id, RecordType::TryAttack);
    // A class id of 0 means no block skill met the attack, and then no skill is recorded as
    // countered.
    if (attack.BlockSkillClassId != 0) {
        const Unit& blocker = NeedUnit(attack.BlockerId);
        AddRecordCounterSkill(attacker, skill, blocker, *blocker.GetSkill(attack.BlockSkillClassId).Info);
    }
    AddTeamRecordUseSkill(attacker.Team, skill);
    AddNotice(attack);
    // Attacker and ball are stored before the result is sorted out, so they are updated even when
    // the attack ends the rally.
    SetLastAttacker(attacker.Id, ball.LastSkillClassId);
    _lastBall = ball;

    switch (attack.Result.Get()) {
        case GameResultAttack::Failed:
            AddRecordPoint(attacker.Id, RecordType::Fault);
            return AddScore(Enemy(attacker.Team));
        case GameResultAttack::Blocked:
            return PlayAfterScoreBlock(Enemy(attacker.Team), attack.BlockerId, attack.BlockSkillClassId);
        // The ball went out off the block, so the attacker scores and the tosser may get the
        // assist, just as when a receive fails.
        case GameResultAttack::BlockOut:
            CountScoringBall(attacker.Id, ball.LastSkillClassId);
            CountAssist(attacker.Id);
            return AddScore(attacker.Team);
        case GameResultAttack::ToPerfectReceive:
            return AwaitReceive(GameState::PerfectReceive, ball.ToUnitId);
        case GameResultAttack::ToFarReceive: return AwaitReceive(GameState::FarReceive, ball.ToUnitId);
        case GameResultAttack::ToFarReceiveOut: return AwaitReceive(GameState::FarReceiveOut, ball.ToUnitId);
        default: return AwaitReceive(GameState::Receive, ball.ToUnitId);
    }
}

// A successful block can set off passive skills of the other units on court.
void VyrBattlePlay::PlayAfterScoreBlock(uint8_t blockTeam, uint32_t blockerId, int32_t blockSkillClassId) {
    // Without a blocker or a block skill the records and passives are skipped, yet the team still
    // gets its point at the end.
    const Unit* blocker = GetUnit(blockerId);
    if (blocker && blockSkillClassId != 0) {
        const SkillData& skill = blocker->GetSkill(blockSkillClassId);
        AddFanCoin(blockerId, blockSkillClassId, FanCoinInfo::BallResult::Success);
        AddRecordPoint(blockerId, RecordType::ScoreBlock);
        AddTeamRecordScoreSkillGoodTarget(blocker->Team, *skill.Info);
        for (Unit* unit : GetCourtUnits(blocker->Team)) {
            // The blocker cannot answer its own block; only its teammates on court are asked for a
            // passive.
            if (unit == blocker) continue;
            const SkillData* passive = unit->GetSuccessPassiveSkillScoreBlock(*this, *blocker, skill);
            if (passive) PlaySpecialSkill(*unit, *passive, 0);
        }
    }
    // The score comes last, after the passives set off by the block have been played.
    AddScore(blockTeam);
}

// ---- What is counted of a ball that won a point ----

void VyrBattlePlay::CountScoringBall(uint32_t unitId, int32_t skillClassId) {
    const Unit* unit = GetUnit(unitId);
    if (!unit) return;
    const SkillInfo& skill = *unit->GetSkill(skillClassId).Info;
    // Every skill type but Serve is booked as an attack point, so a toss sent over that scores is
    // a ScoreAttack.
    AddRecordPoint(unitId,
                   skill.Type == SkillType::Serve ? RecordType::ScoreService : RecordType::ScoreAttack);
    AddTeamRecordScoreSkillGoodTarget(unit->Team, skill);
}

void VyrBattlePlay::CountAssist(uint32_t scorerId) {
    // A unit gets no assist for its own ball. If unit 5 tosses and unit 7 scores, 5 gets the
    // assist; if 5 sends the toss over and scores, the ids match and nothing is added.
    if (TempTossData.TossUnitId != scorerId) AddRecordPoint(TempTossData.TossUnitId, RecordType::AssistToss);
}

}  // namespace vyr
