// What happens around the contacts: specials, buffs, heals, and the fans that units win.
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

namespace {

// Turns the outcome of plays into lasting changes on units: buffs, heals, fan coins and the fever
// bonus. Specials and skills first gather their targets in the shared _tempUnitList through
// SetPossibleTargets, then change the units and add a notice for what changed. The match-long
// buffs of coaches, player bonuses and room objects go through the same AddBuff, with no caster.
// For fans, the PlayAddFanCoin overloads reduce a serve, receive, toss or attack to a BallResult,
// and AddFanCoin draws and scales the reward. SetFanCoinInfos has to run before that, since a team
// whose percent is zero wins nothing.
constexpr int32_t wholeMatch = 99999;  // turns

using BallResult = FanCoinInfo::BallResult;

// Joins several unit types under one bonus key. Types that end in None get no bonus by type in
// AddPlayerBuffs, though they still receive the buffs of room objects.
PlayerBuffType BuffTypeFor(UnitType type) {
    switch (type) {
        case UnitType::Buff:
        case UnitType::Normal:
        case UnitType::Fan: return PlayerBuffType::BattleBuffNormalBuffFan;
        case UnitType::Special:
        case UnitType::Legend:
        case UnitType::VyrTV: return PlayerBuffType::BattleBuffLegendSpecialTv;
        case UnitType::Iconic: return PlayerBuffType::BattleBuffIconic;
        default: return PlayerBuffType::None;
    }
}

}  // namespace

// ---- Specials ----

void VyrBattlePlay::PlaySpecialSkill(Unit& unit, const SkillData& special, uint32_t targetId) {
    // Read once, so that the effects of one special scale with the same level.
    int32_t level = unit.GetSkillLevel(special);
    UseSkill(unit, special);
    // Kept for the unit's ordinary card: the card order passes it to UnitSelectCard as the target
    // and then sets it back to 0.
    unit.TempTargetId = targetId;
    AddTeamRecordUseSkill(unit.Team, *special.Info);
    AddNotice(VyrBattleActionResultUseSpecial{unit.Id, special.SkillClassId});

    // Effects are played in the order of the data, so a removal listed before an added buff works
    // on the old buffs, and one listed after it can hit the new one.
    for (const auto& effect : VyrBattleFunc::NeedData<SkillInfo::DataSpecial>(*special.Info).Datas) {
        if (!effect)
            throw DataError("special " + std::to_string(special.SkillClassId) +
                            " has an effect of an unknown type");
        if (const auto* addBuff = effect->To<SkillInfo::SpecialAddBuff>())
            PlaySpecialData(unit, targetId, level, *addBuff);
        if (const auto* removeBuff = effect->To<SkillInfo::SpecialRemoveBuff>())
            PlaySpecialData(unit, targetId, level, *removeBuff);
        if (const auto* heal = effect->To<SkillInfo::SpecialHeal>())
            PlaySpecialData(unit, targetId, level, *heal);
        // Changes no unit here: it notes the special's class id under the unit's id in the table
        // of its team.
        if (effect->To<SkillInfo::SpecialAttack>())
            At(TeamSpecialAttacks, unit.Team).Set(unit.Id, special.SkillClassId);
    }
    // Comes after the loop, so that the notice of the special and those of its effects are added
    // first, in the order in which they were played.
    SendNotice();
}

// Rebuilds _tempUnitList from the court units of both teams, team 1 first. The list is shared, so
// a new call discards the former targets, and a caller must be done with them before it calls
// again.
void VyrBattlePlay::SetPossibleTargets(const Unit& basicUnit, uint32_t mainTargetId,
                                       const Array<TargetType>& types) {
    _tempUnitList.clear();
    for (uint8_t team : {1, 2}) {
        std::span<Unit* const> units = GetCourtUnits(team);
        // Measured on the candidate's team, not on the caster's: one side may be short of units
        // while the other is full.
        bool isLowPeople = units.size() < VyrBattleFunc::MaxCourtUnit;
        for (Unit* unit : units) {
            if (VyrBattleFunc::IsPossibleTarget(basicUnit, *unit, mainTargetId, types, isLowPeople))
                _tempUnitList.push_back(unit);
        }
    }
}

void VyrBattlePlay::PlaySpecialData(Unit& unit, uint32_t targetId, int32_t level,
                                    const SkillInfo::SpecialAddBuff& data) {
    if (data.BuffClassId < 1) return;
    SetPossibleTargets(unit, targetId, data.Target);
    if (_tempUnitList.empty()) return;
    float probability = data.Probability.GetValue(level) * 100;
    int32_t buffLevel = Truncate(data.BuffLevel.GetValue(level));
    int32_t buffTurn = Truncate(data.BuffTurn.GetValue(level));
    auto add = [&](Unit& target) {
        if (probability > static_cast<float>(NextRand(VyrBattleFunc::MaxProbability)))
            AddBuff(&unit, target, data.BuffClassId, buffLevel, buffTurn);
    };
    // A limit below 1 means no limit: the whole list is tried.
    if (data.MaxTarget < 1) {
        for (Unit* target : _tempUnitList) add(*target);
        return;
    }
    // Draws without putting back, so a unit is tried at most once. A failed chance still uses up a
    // turn: with a limit of 2 and three candidates, two units are tried and none, one or both get
    // the buff.
    for (int32_t i = 0; i < data.MaxTarget && !_tempUnitList.empty(); i++) {
        auto drawn = _tempUnitList.begin() + NextRand(static_cast<int32_t>(_tempUnitList.size()));
        Unit* target = *drawn;
        // The pointer is copied out first because erasing makes the iterator invalid. The order of
        // the remaining list does not matter, as the next target is drawn again.
        _tempUnitList.erase(drawn);
        add(*target);
    }
}

// Removes by group, by state, or by both when the data names both. The two passes choose their
// targets and draw their chances separately.
void VyrBattlePlay::PlaySpecialData(Unit& unit, uint32_t targetId, int32_t level,
                                    const SkillInfo::SpecialRemoveBuff& data) {
    float probability = data.Probability.GetValue(level) * 100;
    auto succeeds = [&] { return probability > static_cast<float>(NextRand(VyrBattleFunc::MaxProbability)); };
    if (data.BuffGroupId > 0) {
        SetPossibleTargets(unit, targetId, data.Target);
        for (Unit* target : _tempUnitList) {
            // Drawn before the buff is looked up, so the number of random draws depends on the
            // targets and not on the buffs they carry.
            if (!succeeds()) continue;
            const VyrBattleBuffInstance* buff = target->BattleBuff.GetBuffByGroupId(data.BuffGroupId);
            if (!buff) continue;
            // The notice takes the buff's id while the buff still exists; after the removal the
            // pointer must not be used.
            AddNotice(VyrBattleActionResultRemoveBuff{target->Id, buff->Id, data.EffectId});
            target->BattleBuff.RemoveBuff(buff->Id);
        }
    }
    if (data.BuffState != BuffInfo::BuffState::None) {
        SetPossibleTargets(unit, targetId, data.Target);
        for (Unit* target : _tempUnitList) {
            if (succeeds()) target->BattleBuff.RemoveStateBuffs(data.BuffState, data.EffectId, this);
        }
    }
}

// Heals without a chance draw. The amount loses its fraction, so 12.7 heals 12 and anything from 0
// up to just below 1 ends here; it has to fit into 0 to 255.
void VyrBattlePlay::PlaySpecialData(Unit& unit, uint32_t targetId, int32_t level,
                                    const SkillInfo::SpecialHeal& data) {
    uint8_t amount = static_cast<uint8_t>(Truncate(data.AddHealth.GetValue(level)));
    if (amount == 0) return;
    SetPossibleTargets(unit, targetId, data.Target);
    // Sorting must come before the cut: with a limit of 2 and five candidates, the first two of
    // the sorted list are healed. A limit of 0 heals the whole list.
    VyrBattleFunc::SortByPreferType(_tempUnitList, data.PreferTarget);
    size_t count = _tempUnitList.size();
    if (data.MaxTarget > 0) count = std::min(count, static_cast<size_t>(data.MaxTarget));
    for (size_t i = 0; i < count; i++) AddHeal(unit, *_tempUnitList[i], amount, data.HealId);
}

void VyrBattlePlay::AddHeal(const Unit& caster, Unit& target, uint8_t addHeal, uint32_t healId) {
    target.AddHeal(addHeal);
    // Health is read after the heal, so the notice carries the amount asked for together with the
    // resulting health.
    AddNotice(VyrBattleActionResultHealUnit{caster.Id, target.Id, addHeal, target.Health, healId});
}

// ---- Buffs ----

// A unit has one buff of a group: a new one takes the place of the old one and keeps its id.
void VyrBattlePlay::AddBuff(const Unit* caster, Unit& target, int32_t buffClassId, int32_t buffLevel,
                            int32_t buffTurn) {
    if (buffClassId == 0) return;
    // Match-long buffs have no caster and are kept under caster id 0.
    uint32_t casterId = caster ? caster->Id : 0;
    // The lookup goes by the group of the class, so a buff of another class in the same group is
    // replaced as well.
    if (auto* buff = target.BattleBuff.GetBuffByGroupId(InfoManager::BuffInfos().At(buffClassId)->GroupId)) {
        // Level and turns are not compared: a weaker or shorter buff also takes the place of the
        // old one.
        buff->Reset(casterId, buffClassId, buffLevel, buffTurn);
        AddNotice(VyrBattleActionResultResetBuff{target.Id, buff->Id, buffClassId, buffLevel, buffTurn});
        return;
    }
    VyrBattleBuffInstance buff;
    buff.SetNewBuff(GetNewId(), casterId, buffClassId, buffLevel, buffTurn);
    target.BattleBuff.AddBuff(buff);
    AddNotice(VyrBattleActionResultAddBuff{target.Id, buff.Id, buffClassId, buffLevel, buffTurn});
}

// Gives the buffs of an ordinary skill. Unlike a special's buffs they need no chance and have no
// target limit, so each possible target gets them.
void VyrBattlePlay::UnitSkillBuffResult(const Unit& unit, const SkillData& skill, uint32_t mainTargetId) {
    int32_t level = unit.GetSkillLevel(skill);
    for (const SkillInfo::BuffData& data : skill.Info->BuffDatas) {
        SetPossibleTargets(unit, mainTargetId, data.Target);
        // The loop runs over the shared list, so AddBuff must not lead to another
        // SetPossibleTargets.
        for (Unit* target : _tempUnitList) {
            AddBuff(&unit, *target, data.BuffClassId, Truncate(data.BuffLevel.GetValue(level)),
                    Truncate(data.BuffTurn.GetValue(level)));
        }
    }
}

// Goes through the whole _units list, not just the court units that SetPossibleTargets considers.
void VyrBattlePlay::UpdateUnitBuffTurn() {
    for (Unit* unit : _units) unit->BattleBuff.UpdateBuffs(this);
}

// ---- Buffs for the whole match ----

void VyrBattlePlay::AddCoachBuffs() {
    for (uint8_t team : {1, 2}) {
        const VyrBattleCoachArg& coach = _initGame.CoachArgs[team - 1];
        // A team without a coach has class id 0 here and gets nothing.
        if (coach.CoachClassId <= 0) continue;
        const CoachInfo* info = InfoManager::CoachInfos().At(coach.CoachClassId);
        int32_t level = info->GetBuffLevel(coach.Level, coach.Rank);
        // Uses the team's units instead of GetCourtUnits, so that a unit that is substituted in
        // later has the buff too.
        for (Unit* unit : GetTeamUnits(team)) AddBuff(nullptr, *unit, info->BuffClassId, level, wholeMatch);
    }
}

// Works on what KeepPlayerBonuses stored, so that must have run before. Bonuses by unit type come
// first and room objects second; as a unit has one buff per group, a room object's buff replaces
// an earlier one of the same group.
void VyrBattlePlay::AddPlayerBuffs() {
    for (uint8_t team : {1, 2}) {
        for (Unit* unit : GetTeamUnits(team)) {
            PlayerBuffType type = BuffTypeFor(unit->UnitInfo->Type);
            for (const auto& [key, value] : At(_playerBonuses, team).Buffs) {
                // The same table also holds bonuses that are no buffs, such as FanCoinPer, which
                // GetPlayerBuffPower reads; the type check keeps them out.
                if (type == PlayerBuffType::None || key.type != type) continue;
                // The value becomes the buff level, at least 1: 2.6 gives level 3, and 0.3 would
                // round to 0 but gives 1.
                AddBuff(nullptr, *unit, key.typeValue, std::max(RoundToInt(value), 1), wholeMatch);
            }
        }
    }
    for (uint8_t team : {1, 2}) {
        for (const PlayerBonuses::RoomObject& object : At(_playerBonuses, team).RoomObjects) {
            const auto& buff = InfoManager::MyRoomObjectInfos().At(object.ClassId)->BattleBuff;
            if (!buff) continue;
            int32_t level = buff->GetBattleBuffLevel(object.Level);
            for (Unit* unit : GetTeamUnits(team))
                AddBuff(nullptr, *unit, buff->BuffClassId, level, wholeMatch);
        }
    }
}

// Needs an exact match of type and value. A missing bonus counts as 0, and a fraction is dropped,
// so 7.9 gives 7.
int32_t VyrBattlePlay::GetPlayerBuffPower(PlayerBuffType buffType, int32_t buffValue, uint8_t team) const {
    const float* power = At(_playerBonuses, team).Buffs.Find(PlayerBuffKey{buffType, buffValue});
    return power ? Truncate(*power) : 0;
}

// ---- Fans ----

void VyrBattlePlay::SetFanCoinInfos() {
    const BattleRuleInfo::Rule* rule = InfoManager::BattleRuleInfo().Rules.Find(BattleType());
    if (!rule) return;
    const FanCoinInfo& fans = InfoManager::FanCoinInfo();
    // _playerCount counts the players added by AddHumanPlayer, who also come first in PlayerArgs.
    // The team of a computer or of an absent opponent is therefore left out.
    for (int32_t i = 0; i < _playerCount; i++) {
        const VyrBattlePlayerArg& player = _initGame.PlayerArgs[i];
        if (player.Level < fans.NeedPlayerLevel) continue;
        At(_fanCoinPercents, player.Team) = rule->FanCoinPercent;
        bool isLimited = BattleType() == BattleType::RealPvp;
        // In real PvP the day's remainder is the limit: with a maximum of 500 and 480 already won,
        // 20 are left. Elsewhere the large number stands for no limit.
        At(_leftTeamAddFans, player.Team) =
            isLimited ? InfoManager::RealPvpInfo().MaxFanPerDay - player.DailyRealFan : 99999999;
        if (rule->FanCoinPercent <= 0) continue;
        for (const Unit* unit : GetTeamUnits(player.Team)) {
            const auto* rank = unit->UnitInfo->Type == UnitType::Fan
                                   ? fans.BattleFan.FanUnit.FanUnitRanks.Find(unit->Rank)
                                   : nullptr;
            // Adds to the running sum, so a second call for the same match would count these units
            // twice.
            if (rank) At(_fanExtraAdds, player.Team) += rank->ExtraFan.GetValue(unit->Level);
        }
    }
}

// Looks up the actions for the skill's type and the ball result, draws one of them, scales its
// fans and caps them by what the team may still win. A combination without data ends quietly.
void VyrBattlePlay::AddFanCoin(uint32_t unitId, int32_t skillClassId, BallResult result) {
    if (skillClassId == 0 || result == BallResult::None || !FanCoinInfo::UseFanCoin) return;
    Unit& unit = NeedUnit(unitId);
    uint8_t team = unit.Team;
    int32_t& left = At(_leftTeamAddFans, team);
    // Units without a DbId, such as computer units and those a stage lends, win no fans.
    if (unit.DbId == 0 || At(_fanCoinPercents, team) == 0 || left <= 0) return;
    const FanCoinInfo::BattleFanData& fans = InfoManager::FanCoinInfo().BattleFan;
    const auto* skillActions = fans.BattleActions.Find(unit.GetSkill(skillClassId).Info->Type);
    const auto* actions = skillActions ? skillActions->BallActions.Find(result) : nullptr;
    if (!actions) return;

    // SumProbability is a running total, so the details must be in rising order. With totals 30
    // and 100, a draw of 29 takes the first action and 30 the second.
    int32_t drawn = NextRand(actions->TotalActionProbability);
    auto action = std::ranges::find_if(actions->ActionDetails,
                                       [=](const auto& detail) { return drawn < detail.SumProbability; });
    const FanCoinInfo::FanFactor* factor = fans.FanFactors.Find(unit.UnitInfo->Type);
    if (action == actions->ActionDetails.end() || !factor) return;

    // An example: 10 fans plus 2 extra make 12, a rule percent of 50 leaves 6, a unit percent of
    // 150 gives 9, a bonus of 20 gives 10.8, and a fever percent of 200 gives 21.6, rounded to 22.
    float amount = static_cast<float>(action->AddFan);
    // An action that gives zero or takes fans away gets no extra from the team's Fan units.
    if (action->AddFan > 0) amount += At(_fanExtraAdds, team);
    amount = amount * static_cast<float>(At(_fanCoinPercents, team)) * 0.01f;
    amount = amount * static_cast<float>(factor->UnitFanPercent) * 0.01f;
    // The two bonuses are added before they are applied: 10 and 20 make 30 percent. A negative hot
    // time counts as 0.
    int32_t bonusPercent =
        std::max(_fanHotTimePercent, 0) + GetPlayerBuffPower(PlayerBuffType::FanCoinPer, 0, team);
    if (bonusPercent != 0) amount = amount + amount * static_cast<float>(bonusPercent) * 0.01f;
    // A factor and not an addition: 200 doubles the amount. The value 0 means that fever is off
    // and leaves the amount as it is.
    if (_feverModePercent >= 1) amount = amount * static_cast<float>(_feverModePercent) * 0.01f;

    // Compared as double, because a float cannot hold a limit as large as 99999999 exactly.
    int32_t coins = RoundToInt(std::min<double>(amount, left));
    // The unit answers how many coins it really took, and just that number is deducted from the
    // team's limit and decides whether a notice is sent.
    int32_t added = coins < 1 ? 0 : unit.AddFanCoin(coins);
    if (added < 1) return;
    left -= added;
    // Carries the unit's total for this battle, not the gain of this one play.
    AddNotice(
        VyrBattleActionResultAddFanCoin{unitId, unit.AddFanCoinInThisBattle, action->ActionId, skillClassId});
}

void VyrBattlePlay::PlayAddFanCoin(const VyrBattleActionResultServe& serve) {
    BallResult result = BallResult::None;
    // Relies on the order of the enum: the results from SuccessNet upwards are successes. None
    // stays None, and AddFanCoin then does nothing.
    if (serve.Result >= GameResultServe::SuccessNet)
        result = BallResult::Success;
    else if (serve.Result != GameResultServe::None)
        result = BallResult::Failed;
    AddFanCoin(serve.Ball.FromUnitId, serve.Ball.LastSkillClassId, result);
}

void VyrBattlePlay::PlayAddFanCoin(const VyrBattleActionResultReceive& receive) {
    BallResult result = BallResult::None;
    // Results not listed here keep None and so win no fans.
    switch (receive.Result.Get()) {
        case GameResultReceive::Failed: result = BallResult::Failed; break;
        case GameResultReceive::ChanceBall:
        case GameResultReceive::ToFarToss: result = BallResult::Normal; break;
        case GameResultReceive::ToToss:
        case GameResultReceive::ToJToss:
        case GameResultReceive::ToHToss: result = BallResult::Success; break;
        default: break;
    }
    AddFanCoin(receive.Ball.FromUnitId, receive.Ball.LastSkillClassId, result);
}

void VyrBattlePlay::PlayAddFanCoin(const VyrBattleActionResultToss& toss) {
    BallResult result = BallResult::None;
    // Here the high end of the enum is failure, the reverse of the serve: Blocked and what follows
    // it fail.
    if (toss.Result >= GameResultToss::Blocked)
        result = BallResult::Failed;
    else if (toss.Result != GameResultToss::None)
        result = BallResult::Success;
    AddFanCoin(toss.Ball.FromUnitId, toss.Ball.LastSkillClassId, result);
}

// Can pay two units for one ball: first the attacker, then the unit that played a block card
// against it.
void VyrBattlePlay::PlayAddFanCoin(const VyrBattleActionResultAttack& attack) {
    BallResult result = BallResult::None;
    bool isBlocked = attack.Result == GameResultAttack::Blocked;
    if (attack.Result == GameResultAttack::Failed || isBlocked)
        result = BallResult::Failed;
    else if (attack.Result == GameResultAttack::ToPerfectReceive)
        result = BallResult::Normal;
    else if (attack.Result != GameResultAttack::None)
        result = BallResult::Success;
    AddFanCoin(attack.Ball.FromUnitId, attack.Ball.LastSkillClassId, result);

    const Unit* blocker = attack.BlockSkillClassId != 0 ? GetUnit(attack.BlockerId) : nullptr;
    if (!blocker) return;
    const auto& block =
        VyrBattleFunc::NeedData<SkillInfo::DataBlock>(*blocker->GetSkill(attack.BlockSkillClassId).Info);
    // A block of this kind wins no fans, whatever the attack came to.
    if (VyrBattleFunc::IsNoMarkBlocking(block.BlockType)) return;
    AddFanCoin(blocker->Id, attack.BlockSkillClassId, isBlocked ? BallResult::Success : BallResult::Failed);
}

// ---- Fever: a run of good receives in one rally makes plays win more fans. ----

void VyrBattlePlay::AddTeamReceiveContinueForFeverMode() {
    if (!FanCoinInfo::UseFanCoin) return;
    _teamReceiveContinue++;
    // With a threshold of 3, the first two receives report progress 1 and 2 and the third starts
    // fever. Later receives still count, but StartFeverMode returns at once and sends nothing.
    if (_teamReceiveContinue >= InfoManager::FanCoinInfo().BattleFan.FeverModeReceive)
        StartFeverMode();
    else
        AddNotice(VyrBattleActionResultFeverMode{FeverState::Progress, _teamReceiveContinue});
}

void VyrBattlePlay::StartFeverMode() {
    // A percent other than zero doubles as the sign that fever is running.
    if (_feverModePercent != 0) return;
    _feverModePercent = InfoManager::FanCoinInfo().BattleFan.FeverModePercent;
    AddNotice(VyrBattleActionResultFeverMode{FeverState::Start, _teamReceiveContinue});
}

void VyrBattlePlay::StopFeverMode() {
    // Must be worked out before the reset, which wipes the sign that fever was on. Without fever
    // the notice just sets the shown progress back to 0.
    FeverState state = _feverModePercent != 0 ? FeverState::End : FeverState::Progress;
    _teamReceiveContinue = _feverModePercent = 0;
    AddNotice(VyrBattleActionResultFeverMode{state, 0});
}

}  // namespace vyr
