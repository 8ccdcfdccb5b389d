// Matches that players enter with their own squads.
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/ObjectPool.h"
#include "data/records/PlayerInstance.h"
#include "data/records/TournamentInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/TournamentInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

namespace {

// Builds the line-ups, coaches and bonuses of a match from squads and tables before the first
// serve. The public set-ups follow one order: InitGameData, then AddHumanPlayer for those who
// really play, then team 1 with the squad that enters, then team 2, and the score after that.
// SetPlayerData is the shared way for a squad: it turns deck slots into arguments, registers the
// units and then adds what the player's collections give. Computer teams skip that step and take
// rank, level and tier from tables or averages. A DbId of 0 marks units, coaches and players
// without a record of their own, and later steps rely on it.
constexpr uint8_t usualCondition = EventBuffConditionInstance::UsualCondition;

// An id of 0 is an empty place and gives null, as does an id without a record. The record stays
// owned by the dictionary, so the pointer is good as long as the squad is.
template <class T>
const T* FindRecord(const Dict<uint64_t, std::shared_ptr<T>>& records, uint64_t id) {
    const std::shared_ptr<T>* record = id != 0 ? records.Find(id) : nullptr;
    return record ? record->get() : nullptr;
}

// For matches that the tables set up.
void SetComputerUnit(VyrBattleUnitArg& arg, int32_t rank, int32_t level, int32_t tier) {
    // The numbers are narrowed to one byte, so they have to lie between 0 and 255.
    arg.Rank = static_cast<uint8_t>(rank);
    arg.Level = static_cast<uint8_t>(level);
    arg.Tier = static_cast<uint8_t>(tier);
    // A starting value: SetDailyStageUnits writes its own health and condition over it.
    arg.StartHealth = 100;
    arg.BuffCondition = usualCondition;
    arg.SuperSkillLevel = 1;
}

// These functions share one form, so that SetPlayerData can ask for a unit's health without
// knowing the kind of match.
uint8_t FullHealth(const UnitInstance&) { return 100; }
uint8_t TournamentHealth(const UnitInstance& unit) { return unit.HealthTournament; }
uint8_t DailyHealth(const UnitInstance& unit) { return unit.HealthDaily; }

// The function keeps a reference to the stage, which must outlive it. Units of a school that the
// stage does not name start with 100.
auto StageHealth(const StageInfo& stage) {
    return [&stage](const UnitInstance& unit) {
        const StageInfo::SchoolHealth* health = stage.SchoolHealths.Find(unit.School());
        return health ? health->StartHealth : uint8_t{100};
    };
}

}  // namespace

// ---- A player's team ----

uint8_t VyrBattlePlay::GetUnitCondition(const UnitInstance& unit, const DeckInstance& deck,
                                        const EventBuffConditionInstance* eventBuff) {
    // For Iconic units the school decides alone: 4 in a deck of their own school, otherwise the
    // usual condition. Event data and chance are not used.
    if (unit.UnitType() == UnitType::Iconic) return unit.School() == deck.School ? 4 : usualCondition;
    // Without event data the draw of 0, 1 or 2 becomes a condition of 2, 3 or 4.
    return eventBuff ? eventBuff->GetUnitCondition(unit.Id()) : static_cast<uint8_t>(NextRand(3) + 2);
}

VyrBattlePlayerArg& VyrBattlePlay::AddPlayerArg(uint8_t team, int32_t schoolId,
                                                const PlayerInstance& player) {
    VyrBattlePlayerArg& arg = AddPlayerArg(team, schoolId);
    // With 0 a bot cannot be found as the sender of an order, and SetPlayerBuffsAndDeckPower keeps
    // no bonuses for it.
    arg.DbId = player.IsBot ? 0 : player.Id;
    arg.Name = player.Name;
    arg.Level = player.Level();
    // A player may have no daily record yet, which counts as no fans won today.
    arg.DailyRealFan = player.DailyProperty ? player.DailyProperty->DailyRealFan : 0;
    arg.TitleStatAdds = player.TitleStatAdds;
    return arg;
}

VyrBattleUnitArg& VyrBattlePlay::AddUnitArg(const VyrBattlePlayerArg& player, const UnitInstance& unit,
                                            int32_t health, uint8_t condition) {
    VyrBattleUnitArg& arg = AddUnitArg(player, unit.ClassId());
    // Marks the unit as somebody's own. Fans, relations and the choice of the best unit skip units
    // where this is 0.
    arg.DbId = unit.Id();
    arg.CustomModelId = unit.GetModelId();
    arg.Rank = unit.Rank();
    arg.Level = static_cast<uint8_t>(unit.Level());
    arg.Tier = unit.Tier();
    arg.Equips = unit.Equips;
    arg.StartHealth = static_cast<uint8_t>(health);
    arg.StartFanTotal = unit.FanTotal;
    // The match gets dictionaries of its own for skills and stats, separate from those in the
    // player's record.
    arg.SkillRankOpens = Dict(unit.SkillRankOpens);
    arg.SkillLevels = Dict(unit.SkillLevels);
    arg.FanStatLevels = Dict(unit.FanStatLevels);
    arg.BuffCondition = condition;
    arg.WildSkill = unit.WildSkill;
    return arg;
}

void VyrBattlePlay::AddCoachArg(uint8_t team, const CoachInstance& coach) {
    AddCoachArg(team, coach.Id(), coach.ClassId(), coach.Level(), coach.Rank());
}

// A stage may ask for certain units and a certain coach. Who has one of the same group plays with it.
void VyrBattlePlay::SetPlayerData(const Squad& squad, uint8_t team, const HealthOf& healthOf,
                                  const EventBuffConditionInstance* eventBuff,
                                  const StageInfo::PlayerTeamData* forcedTeam) {
    const DeckInstance& deck = squad.Deck;
    VyrBattlePlayerArg& player = AddPlayerArg(team, deck.School, squad.Player);
    player.PvpPoint = squad.PvpPoint;
    // A squad may play under another name; null keeps the player's own.
    if (!squad.CustomName.IsNull()) player.Name = squad.CustomName;

    const CoachInstance* coach = FindRecord(squad.Coaches, deck.CoachId);
    const StageInfo::UnitData* forcedCoach = forcedTeam && forcedTeam->Coach ? &*forcedTeam->Coach : nullptr;
    // The player's coach stays if the stage asks for none or for the same class. Otherwise the
    // stage's coach comes in, and a demanded class of 0 means that the team plays without one.
    if (coach && (!forcedCoach || forcedCoach->UnitClassId == coach->ClassId()))
        AddCoachArg(team, *coach);
    else if (forcedCoach && forcedCoach->UnitClassId != 0)
        AddCoachArg(team, *forcedCoach);

    // The lowest number there is, so that the first unit of one's own becomes the best so far
    // whatever its value.
    int32_t bestOverall = std::numeric_limits<int32_t>::min();
    // Slots count from 1, as in the stage's table, while UnitIds counts from 0.
    for (int32_t slot = 1; slot <= deck.UnitIds.Count(); slot++) {
        const UnitInstance* own = FindRecord(squad.Units, deck.UnitIds[slot - 1]);
        const auto* forced = forcedTeam ? forcedTeam->Units.Find(static_cast<uint8_t>(slot)) : nullptr;
        // Here the stage keeps the slot empty, even if the deck has a unit in it.
        if (forced && forced->UnitClassId == 0) continue;
        // Compared by group and not by class: a unit of another class in the same group may play,
        // and one of another group gives way to the stage's unit.
        if (forced && own && own->Info->GroupId != InfoManager::UnitInfos().At(forced->UnitClassId)->GroupId)
            own = nullptr;
        if (!own && !forced) continue;

        VyrBattleUnitArg* arg;
        if (own) {
            uint8_t condition = GetUnitCondition(*own, deck, eventBuff);
            // In a slot the stage prescribes, the player's unit does not start below the usual
            // condition.
            if (forced) condition = std::max(condition, usualCondition);
            int32_t health = healthOf(*own);
            // The condition changes the health, so it has to be settled first. A match of type
            // None takes the health as it is.
            if (BattleType() != vyr::BattleType::None) health = HealthByCondition(condition, health);
            arg = &AddUnitArg(player, *own, health, condition);
        } else {
            arg = &AddUnitArg(player, *forced);
        }
        // Registered after its argument is filled in, and in slot order.
        const Unit& unit = RegisterUnit(*arg, &player);
        // Slots 4 to 6 are closed to a libero at the start, which agrees with IsPossibleChange,
        // where a libero comes on just at positions 1 to 3.
        if (unit.IsLibero && slot >= 4 && slot <= 6) {
            throw DataError(
                "Libero Rotation Error, StageId:" + std::to_string(_stageClassId) +
                ", PlayerId:" + std::to_string(player.DbId) + ", DeckId:" + std::to_string(deck.Id()) +
                ", UnitDbId:" + std::to_string(arg->DbId) + ", UnitClassId:" + std::to_string(arg->ClassId));
        }
        // A unit lent by the stage cannot be the player's best unit.
        if (arg->DbId == 0) continue;
        int32_t tvLevel = VyrBattleStat::GetVyrTvUnitStatLevel(arg->ClassId);
        int32_t overall = UnitInstance::GetOverall(arg->ClassId, arg->Level, arg->Rank, arg->Tier, tvLevel);
        // On a tie the earlier slot stays: with 80, 95 and 95 the second unit is the best.
        if (overall <= bestOverall) continue;
        bestOverall = overall;
        player.BestUnitId = arg->DbId;
    }
    // Has to wait until the whole team is registered, because it goes through the team's units.
    SetPlayerBuffsAndDeckPower(squad.Player, player, squad.Units.Values(), squad.Coaches.Values());
}

// ---- What the player's collections and rooms do for the team ----

void VyrBattlePlay::SetPlayerBuffsAndDeckPower(const PlayerInstance& player, VyrBattlePlayerArg& arg,
                                               const UnitList& units, const CoachList& coaches) {
    uint8_t team = arg.Team;
    auto addSchool = [&](int32_t schoolId) { SetSchoolTeamBuff(player, units, coaches, team, schoolId); };
    addSchool(VyrBattleSchoolStat::EverySchool);
    const VyrBattleCoachArg& coach = _initGame.CoachArgs[team - 1];
    // Just a coach of the player's own adds its school; one from the stage has DbId 0.
    if (coach.DbId != 0) addSchool(InfoManager::CoachInfos().At(coach.CoachClassId)->School);
    if (arg.DbId != 0) KeepPlayerBonuses(player, team);

    // The units keep the address of this table, so it must stay in place for as long as they use
    // it.
    const VyrBattleStat::SchoolStats& schoolStats = At(_initSchool.SchoolStats, team);
    for (Unit* unit : GetTeamUnits(team)) {
        // The school is added before the unit's totals are read, so that its own collection is
        // part of them. Lent units add no school.
        if (unit->DbId != 0) addSchool(unit->UnitInfo->School);
        unit->SetSchoolStats(&schoolStats);
        // Summed in this first pass, before relations are set, so the deck's power does not
        // contain what units gain from each other.
        arg.DeckAtk += unit->BattleStat().GetTotalAtk();
        arg.DeckDef += unit->BattleStat().GetTotalDef();
    }
    // A unit that the stage lends also gains from the schools of those behind it in the line-up.
    for (Unit* unit : GetTeamUnits(team)) unit->SetSchoolStats(&schoolStats);
    ResetRelationDatas(team);
}

void VyrBattlePlay::SetSchoolTeamBuff(const PlayerInstance& player, const UnitList& units,
                                      const CoachList& coaches, uint8_t team, int32_t schoolId) {
    VyrBattleStat::SchoolStats& stats = At(_initSchool.SchoolStats, team);
    // A school is worked out once for each team, even if several units and the coach share it.
    // With collections switched off the table stays empty.
    if (!UseSchoolCollection || stats.Contains(schoolId)) return;
    std::unique_ptr<VyrBattleSchoolStat> stat = VyrBattlePool::GetObjectFromPool<VyrBattleSchoolStat>();
    stat->SetSchool(schoolId);
    player.SetBattleSchoolStat(*stat, units, coaches);
    // The table takes over ownership; the unique_ptr is empty afterwards.
    stats.Add(schoolId, std::move(stat));
}

// Stores the player's bonuses with the match, where AddPlayerBuffs and GetPlayerBuffPower find
// them later. The player's record is not needed for that any more.
void VyrBattlePlay::KeepPlayerBonuses(const PlayerInstance& player, uint8_t team) {
    PlayerBonuses& bonuses = At(_playerBonuses, team);
    for (const auto& [key, power] : player.GetPlayerBuffs()) bonuses.Buffs.Set(key, power);
    const PlayerInstance::RoomObjects* objects = player.GetInstalledMyRoomObjects();
    // Null means that the player has no room objects to add; the buffs above are kept all the
    // same.
    if (!objects) return;
    for (const auto& object : *objects)
        bonuses.RoomObjects.push_back({object->ClassId, player.GetMyRoomObjectLevel(object->ClassId)});
}

// Some units play better beside certain others.
void VyrBattlePlay::ResetRelationDatas(uint8_t team) {
    for (Unit* unit : GetTeamUnits(team)) {
        const RelationInfo* relation =
            unit->DbId != 0 ? InfoManager::RelationInfos().Find(unit->UnitInfo->GroupId) : nullptr;
        if (!relation) continue;
        for (const auto& [groupId, data] : relation->Datas) {
            // The partner must be in the same team. A unit gets one entry for each group of its
            // relation that is present.
            if (GetUnitByGroupId(team, groupId)) unit->AddRelationData(data);
        }
    }
}

// The count is also the next free index, so the first player gets 0 and the second 1.
// SetFanCoinInfos uses it to tell how many entries of PlayerArgs belong to real players.
void VyrBattlePlay::AddHumanPlayer() { _onlinePlayers[static_cast<size_t>(_playerCount++)] = true; }

// ---- Stages ----

void VyrBattlePlay::SetStage(const Squad& squad, const StageInfo& stage,
                             const EventBuffConditionInstance* eventBuff, DateTime startDate,
                             vyr::BattleType battleType) {
    // Comes first, because SetPlayerData asks for the battle type, which is set here.
    InitGameData(startDate, stage.ClassId, battleType);
    AddHumanPlayer();
    // The one set-up that hands over the stage's demands for units and coach.
    SetPlayerData(squad, 1, StageHealth(stage), eventBuff, stage.PlayerTeam ? &*stage.PlayerTeam : nullptr);
    // A stage may come without an enemy team; team 2 then gets no units here.
    if (stage.EnemyTeam) {
        const VyrBattlePlayerArg& enemy = AddPlayerArg(2, stage.EnemyTeam->School);
        for (const StageInfo::EnemyUnitData& unit : stage.EnemyTeam->Units) {
            RegisterUnit(AddUnitArg(enemy, unit), &enemy, unit.CustomStat ? &*unit.CustomStat : nullptr);
        }
        if (stage.EnemyTeam->Coach) AddCoachArg(2, *stage.EnemyTeam->Coach);
    }
    // Runs after both teams are registered, as a stage can name units of either side.
    for (Unit* unit : _units)
        unit->AvoidSkillCostFactor = stage.SkillCostFactorAvoidUnits.Contains(unit->ClassId());
    SetInitScore(stage.StartSetA, stage.StartSetB, stage.StartScoreA, stage.StartScoreB);
    // A tutorial has its winner fixed as team 1 and gets no hurdle.
    if (stage.IsTutoStage)
        HiddenWinTeam = 1;
    else
        SetHurdle(stage.HurdleAttack + stage.HurdleDefence);
}

// Against the team of a stage, made as strong as the player's own.
void VyrBattlePlay::SetTrainingMatch(const Squad& squad, DateTime startDate) {
    // The stage is picked before InitGameData, which needs its class id.
    const StageInfo& stage = PickTrainingStage();
    InitGameData(startDate, stage.ClassId, vyr::BattleType::Training);
    AddHumanPlayer();
    // The stage's demands are not passed on, so the deck plays as it is, with conditions drawn by
    // chance.
    SetPlayerData(squad, 1, StageHealth(stage), nullptr);

    int32_t rank = 0, level = 0, tier = 0, count = 0;
    // Sums the units that exist, so empty slots do not pull the average down.
    for (uint64_t id : squad.Deck.UnitIds) {
        const UnitInstance* unit = FindRecord(squad.Units, id);
        if (!unit) continue;
        rank += unit->Rank();
        level += unit->Level();
        tier += unit->Tier();
        count++;
    }
    // Keeps the divisions below from dividing by zero when the deck is empty; rank, level and tier
    // are then 0.
    count = std::max(count, 1);
    const VyrBattlePlayerArg& enemy = AddPlayerArg(2, stage.EnemyTeam->School);
    for (const StageInfo::EnemyUnitData& unit : stage.EnemyTeam->Units) {
        VyrBattleUnitArg& arg = AddUnitArg(enemy, unit.UnitClassId);
        // The averages drop their fraction: ranks 5, 4 and 4 make 13, and 13 / 3 gives 4. The
        // classes come from the stage, the strength from the player.
        SetComputerUnit(arg, rank / count, level / count, tier / count);
        RegisterUnit(arg, &enemy, unit.CustomStat ? &*unit.CustomStat : nullptr);
    }
    if (stage.EnemyTeam->Coach) AddCoachArg(2, *stage.EnemyTeam->Coach);
    SetInitScore(0, 0, 0, 0);
}

// Picks an act first and then a stage in it, so a stage in a short act comes up more often than
// one in a long act. The result refers to the table and is not a copy.
const StageInfo& VyrBattlePlay::PickTrainingStage() const {
    constexpr int32_t maxTries = 10000;
    std::vector<const ActInfo*> acts = InfoManager::ActInfos().Values();
    // The limit ends the search if no suitable stage turns up; without acts it goes straight to
    // the error.
    for (int32_t i = 0; i < maxTries && !acts.empty(); i++) {
        const auto& stages =
            acts[static_cast<size_t>(PickFreely(static_cast<int32_t>(acts.size())))]->ActStages;
        if (stages.empty()) continue;
        int32_t stageClassId =
            stages[static_cast<size_t>(PickFreely(static_cast<int32_t>(stages.size())))].StageClassId;
        const StageInfo& stage = *InfoManager::StageInfos().At(stageClassId);
        // SetTrainingMatch uses EnemyTeam without a check and relies on this test.
        if (stage.EnemyTeam && stage.EnemyTeam->Units.size() >= VyrBattleFunc::MaxCourtUnit) return stage;
    }
    throw DataError("no stage has a whole team to train with");
}

// ---- Other players ----

void VyrBattlePlay::SetPvp(const Squad& squad, const EventBuffConditionInstance* eventBuff,
                           const Squad& target, DateTime startDate, float targetStreakFactor) {
    InitGameData(startDate, 0, vyr::BattleType::Pvp);
    // Called once: the opponent's squad plays, but he himself is not there, so his team wins no
    // fans.
    AddHumanPlayer();
    SetPlayerData(squad, 1, FullHealth, eventBuff);
    SetPlayerData(target, 2, FullHealth, nullptr);
    // Needs the units of team 2, so it must follow their SetPlayerData. The player's own team
    // keeps its factor.
    for (Unit* unit : GetTeamUnits(2)) unit->SetStreakConditionFactor(targetStreakFactor);
    SetInitScore(0, 0, 0, 0);
    SetHurdle(0);
}

void VyrBattlePlay::SetRealPvp(const Squad& squad1, const EventBuffConditionInstance* eventBuff1,
                               const Squad& squad2, const EventBuffConditionInstance* eventBuff2,
                               DateTime startDate, vyr::BattleType battleType) {
    InitGameData(startDate, 0, battleType);
    // Called twice, as both players take part. The first gets index 0, the same place as squad1 in
    // PlayerArgs.
    AddHumanPlayer();
    AddHumanPlayer();
    SetPlayerData(squad1, 1, FullHealth, eventBuff1);
    SetPlayerData(squad2, 2, FullHealth, eventBuff2);
    SetInitScore(0, 0, 0, 0);
}

// All units of the other player have a condition today, also those who do not play.
void VyrBattlePlay::SetDailyMatch(const Squad& squad, const EventBuffConditionInstance* eventBuff,
                                  const Squad& target, DateTime startDate) {
    InitGameData(startDate, 0, vyr::BattleType::DailyMatch);
    AddHumanPlayer();
    SetPlayerData(squad, 1, DailyHealth, eventBuff);
    // Lives just for this call; SetPlayerData reads the conditions while it builds the team.
    EventBuffConditionInstance targetConditions;
    for (const auto& [id, unit] : target.Units)
        targetConditions.UnitConditions.Add(id, static_cast<uint8_t>(NextRand(5)));
    SetPlayerData(target, 2, DailyHealth, &targetConditions);
    SetInitScore(0, 0, 0, 0);
}

// ---- The tournament ----

// The opponents come from a generator of their own, so that a round can be played again.
void VyrBattlePlay::SetTournament(const Squad& squad, const EventBuffConditionInstance* eventBuff,
                                  const TournamentInstance& tournament, DateTime startDate) {
    InitGameData(startDate, 0, vyr::BattleType::Tournament);
    AddHumanPlayer();
    SetPlayerData(squad, 1, TournamentHealth, eventBuff);

    int32_t round = tournament.Round;
    const TournamentInfo& info = tournament.Info();
    // Taken from the tournament's table, so it holds for the match and not for one team.
    _skillCostFactor = info.SkillCostFactor;
    VyrBattlePlayerArg& enemy = AddPlayerArg(2, tournament.GetTargetSchoolId());
    // The opponent gets the player's own level and title bonuses.
    enemy.Level = squad.Player.Level();
    enemy.TitleStatAdds = squad.Player.TitleStatAdds;

    // Added as unsigned numbers, where an overflow wraps around instead of being undefined. A seed
    // of 1000 in round 3 gives 1503.
    SeededRandom rand(
        static_cast<int32_t>(static_cast<uint32_t>(tournament.Seed) + static_cast<uint32_t>(round) + 500));
    TournamentInstance::UnitData units = tournament.GetTournamentUnitData(round);
    for (size_t i = 0; i < info.UnitGroups.size(); i++) {
        // Rank is drawn before level, group after group. Another order would give other opponents
        // for the same seed.
        float rank = static_cast<float>(info.UnitGroups[i].Rank.GetRandom(rand));
        float level = static_cast<float>(info.UnitGroups[i].Level.GetRandom(rand));
        // The tournament must have a unit for each group; at() throws if one is missing.
        VyrBattleUnitArg& arg = AddUnitArg(enemy, units.Units.at(i));
        // The round's share is added before the fraction is dropped: 0.5 a round in round 3 with a
        // drawn rank of 2 makes 3.5 and gives rank 3.
        SetComputerUnit(arg, Truncate(info.RoundAddRank * static_cast<float>(round) + rank),
                        Truncate(info.RoundAddLevel * static_cast<float>(round) + level), 1);
        RegisterUnit(arg, &enemy);
    }
    SetInitScore(0, 0, 0, 0);
}

// ---- The daily stage ----

void VyrBattlePlay::SetDailyStage(const PlayerInstance& player, const DailyStageInstance::UnitsByClass& units,
                                  const DailyStageInstance::CoachesByClass& coaches,
                                  const DailyStageInstance& dailyStage, int32_t selectedSchool,
                                  DateTime startDate) {
    InitGameData(startDate, 0, vyr::BattleType::DailyStage);
    AddHumanPlayer();
    const DailyStageInfo& info = InfoManager::DailyStageInfo();
    const auto& schools = DailyStageInstance::GetCurrentMatchSchoolData(startDate, player.Level());
    // A choice other than School_1 counts as School_2, and the school not chosen becomes the
    // opponent.
    bool isFirst = selectedSchool == schools.School_1;
    const auto& ownSchool = info.Schools.At(isFirst ? schools.School_1 : schools.School_2);
    const auto& enemySchool = info.Schools.At(isFirst ? schools.School_2 : schools.School_1);
    const DailyStageInfo::DivisionData* division = info.FindDivision(dailyStage.DivisionIndex);
    if (!division)
        throw DataError("the daily stage has no division " + std::to_string(dailyStage.DivisionIndex));
    // The number of wins so far is the index of the stage. One beyond the last makes at() throw.
    const DailyStageInfo::StageData& stage = division->StageDatas.at(static_cast<size_t>(dailyStage.WinStep));

    VyrBattlePlayerArg& arg = AddPlayerArg(1, ownSchool.SchoolId, player);
    SetDailyStageUnits(ownSchool, arg, &units, &coaches, stage);
    // Follows the units for the same reason as in SetPlayerData: it goes through the team that was
    // just registered.
    SetPlayerBuffsAndDeckPower(player, arg, units.Values(), coaches.Values());
    // The null collections tell SetDailyStageUnits that this is the computer's team.
    SetDailyStageUnits(enemySchool, AddPlayerArg(2, enemySchool.SchoolId), nullptr, nullptr, stage);
    SetInitScore(0, 0, 0, 0);
    SetHurdle(stage.HurdleAttack + stage.HurdleDefence);
}

// Without collections: the opponents.
void VyrBattlePlay::SetDailyStageUnits(const DailyStageInfo::SchoolData& school,
                                       const VyrBattlePlayerArg& player,
                                       const DailyStageInstance::UnitsByClass* units,
                                       const DailyStageInstance::CoachesByClass* coaches,
                                       const DailyStageInfo::StageData& stage) {
    // Two different conditions: the first one goes into the starting health, the second is the one
    // the units play with.
    constexpr uint8_t healthCondition = 4, condition = 5;
    if (school.CoachClassId > 0) {
        int32_t coachClassId = DailyStageInstance::GetDailyStageCoach(
            school, coaches ? *coaches : DailyStageInstance::CoachesByClass());
        // If the player owns the chosen coach, his own record is used. Otherwise the coach comes
        // with id 0 at level 1 and rank 1, and adds no school bonus.
        const std::shared_ptr<CoachInstance>* coach = coaches ? coaches->Find(coachClassId) : nullptr;
        if (coach)
            AddCoachArg(player.Team, **coach);
        else
            AddCoachArg(player.Team, 0, coachClassId, 1, 1);
    }
    for (int32_t i = 0; i < std::ssize(school.UnitGroups); i++) {
        // The player's side chooses among the units he has, the opponent's side by the stage.
        int32_t unitClassId =
            units ? DailyStageInstance::GetDailyStageMyUnit(school, *units, i, player.TitleStatAdds, nullptr)
                  : DailyStageInstance::GetDailyStageEnemyUnit(stage, school, i);
        // Starts from the basic health of the class, so how tired the player's own unit is from
        // other matches does not count here.
        int32_t health =
            HealthByCondition(healthCondition, InfoManager::UnitInfos().At(unitClassId)->BasicHealth);
        const std::shared_ptr<UnitInstance>* own = units ? units->Find(unitClassId) : nullptr;
        VyrBattleUnitArg* arg;
        if (own) {
            arg = &AddUnitArg(player, **own, health, condition);
        } else {
            arg = &AddUnitArg(player, unitClassId);
            // Lowest values for a unit the player does not own. For opponents they are replaced
            // below.
            SetComputerUnit(*arg, 1, 1, 1);
            arg->StartHealth = static_cast<uint8_t>(health);
            arg->BuffCondition = condition;
        }
        // Must come after SetComputerUnit, which would overwrite these values, and before
        // RegisterUnit, which takes the finished argument.
        if (!units) {
            const DailyStageInfo::StageUnit& unit = stage.StageUnits.at(static_cast<size_t>(i));
            arg->Rank = unit.UnitRank;
            arg->Level = unit.UnitLevel;
            arg->Tier = unit.UnitTier;
            arg->SuperSkillLevel = unit.UnitSkillLevel;
        }
        RegisterUnit(*arg, &player);
    }
}

}  // namespace vyr
