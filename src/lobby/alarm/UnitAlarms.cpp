// The marks of players and coaches who can grow: on the menu for all, on the detail screens for the one
// shown.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SkillRules.h"
#include "client/rules/UnitStats.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/alarm/NewAlarmManager.h"

namespace vyr {

namespace {

using enum AlarmType;

// The lambda serves both lists: the type of the entry chooses the overload of IsMarkedNew, so
// units and coaches each follow their own rule.
int HasGrowth() {
    auto isMarked = [](const auto& entry) { return AlarmRules::IsMarkedNew(*entry.second); };
    return std::ranges::any_of(MyPlayer()->UnitList, isMarked) ||
           std::ranges::any_of(MyPlayer()->CoachList, isMarked);
}

// ---- the one that is shown ----

template <bool (*Check)(const ClientPlayerInstance&, const UnitInstance&)>
int OfUnit() {
    // The chosen unit is looked up at each call, so the same rule follows the player from one unit
    // to the next. If none is found, Check is not called and the mark stays off.
    auto unit = MyPlayer()->GetUnit(NewAlarmManager::GetInstance().SelectUnitId());
    return unit && Check(*MyPlayer(), *unit);
}
// Like OfUnit, but the checks for coaches are members of GrowthChecks, called on the player; hence
// the pointer to member.
template <bool (GrowthChecks::*Check)(const CoachInstance&) const>
int OfCoach() {
    auto coach = MyPlayer()->GetCoach(NewAlarmManager::GetInstance().SelectCoachId());
    return coach && (MyPlayer()->*Check)(*coach);
}

// A unit at the top tier of its rank gives no mark, whatever gear the player holds, until a higher
// rank raises that tier.
bool CanEquip(const ClientPlayerInstance& player, const UnitInstance& unit) {
    return unit.Tier() != UnitInstance::GetMaxTierByRank(unit.Rank()) &&
           (player.IsCanEquipCheck(unit) || player.IsCanTierUpCheck(unit));
}
bool CanRankUp(const ClientPlayerInstance& player, const UnitInstance& unit) {
    return player.IsCanRankUpCheck(unit);
}
bool CanBuyPieces(const ClientPlayerInstance& player, const UnitInstance& unit) {
    return player.IsCanRankUpBuyPieceCheck(unit);
}
// The tab is marked if either of its two buttons is, so the mark leads on to UnitRankUpBtn or
// UnitPieceGainBtn.
bool CanRankUpSomehow(const ClientPlayerInstance& player, const UnitInstance& unit) {
    return CanRankUp(player, unit) || CanBuyPieces(player, unit);
}
bool CanTrainSkills(const ClientPlayerInstance& player, const UnitInstance& unit) {
    return player.IsCanSkillLevelUpCheck(unit, true) || player.IsCanSkillOpenCheck(unit) ||
           player.IsCanSkillUpgradeCheck(unit);
}

// The player is not used; the parameter is there because OfUnit takes only checks of this form.
bool CanTrainWildSkill(const ClientPlayerInstance&, const UnitInstance& unit) {
    auto skills = SkillRules::GetUnitSkillList(*unit.Info, SkillRules::UnitSkillType::Wild);
    return std::ranges::any_of(skills, [&](const UnitSkillInfo::SkillData* skill) {
        // Rank and level are tested here only for raising a skill; opening one is left to
        // IsCanSkillOpen. With NeedRank 3 and NeedLevel 40, a unit of rank 3 and level 39 gets no
        // mark for raising, but may still get one for opening.
        return SkillRules::IsCanSkillOpen(unit, skill->SkillClassId) ||
               (unit.Rank() >= skill->NeedRank && unit.Level() >= skill->NeedLevel &&
                SkillRules::IsCanSkillLevelUp(unit, skill->SkillClassId, skill->OriginSkillClassId, true));
    });
}

// The same pair as for units: the coach tab is marked when one of its two buttons is.
int HasCoachRankUp() {
    return OfCoach<&GrowthChecks::IsCanRankUpCheck>() || OfCoach<&GrowthChecks::IsCanRankUpBuyPieceCheck>();
}

}  // namespace

bool AlarmRules::IsMarkedNew(const UnitInstance& unit) {
    return UnitStats::IsSetNewIcon(unit);
}

// For coaches, being able to rank up is all that counts on the menu. Pieces that could be bought
// mark only the detail screen.
bool AlarmRules::IsMarkedNew(const CoachInstance& coach) {
    return MyPlayer()->IsCanRankUpCheck(coach);
}

// All rules here share the same parts, since growth hangs on the units, on what can be paid and on
// the level.
std::vector<AlarmRules::Rule> Alarms::OfUnits() {
    const std::vector<PlayerPart> growth = {PlayerPart::Units, PlayerPart::Purse, PlayerPart::Level};
    return {
        {LobbyCharacter, HasGrowth, growth},
        {UnitEquipmentTab, OfUnit<CanEquip>, growth},
        {UnitRankTab, OfUnit<CanRankUpSomehow>, growth},
        {UnitRankUpBtn, OfUnit<CanRankUp>, growth},
        {UnitPieceGainBtn, OfUnit<CanBuyPieces>, growth},
        {UnitSkillTab, OfUnit<CanTrainSkills>, growth},
        {UnitWildSkill, OfUnit<CanTrainWildSkill>, growth},
        {CoachRankTab, HasCoachRankUp, growth},
        {CoachRankUpBtn, OfCoach<&GrowthChecks::IsCanRankUpCheck>, growth},
        {CoachPieceGainBtn, OfCoach<&GrowthChecks::IsCanRankUpBuyPieceCheck>, growth},
    };
}

}  // namespace vyr
