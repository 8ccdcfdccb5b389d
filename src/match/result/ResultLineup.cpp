/*
 * Puts together the squad shown on a result from the battle outcome, the player's own records and
 * the stage's tables. ResultLineup::Of picks the path: a daily stage builds its squad by the rules
 * of the school played, other matches start from the deck last used. Both paths pass each unit
 * through MemberOf, which joins it with its gained experience, record and MVP flag. Nothing is
 * stored between calls; the lineup is built anew from MyPlayer and InfoManager.
 */
#include "match/result/ResultLineup.h"

#include <algorithm>

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/rules/ContentRules.h"
#include "client/rules/SquadRules.h"
#include "client/rules/UnitStats.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "match/result/BattleOutcome.h"

namespace vyr {

namespace {

using Team = StageInfo::PlayerTeamData;

int32_t GainOf(const Dict<uint64_t, int32_t>& gains, uint64_t id) {
    const int32_t* gain = gains.Find(id);
    return gain ? *gain : 0;
}

// An empty place still yields a member, so that Members keeps one entry per place. Experience,
// record and MVP flag are read before the unit is moved into the result, since the move leaves the
// pointer empty. Record is a bare pointer that the member does not own.
ResultMember MemberOf(const BattleOutcome& outcome, std::shared_ptr<const UnitInstance> unit) {
    if (!unit) return {};
    int32_t gained = GainOf(outcome.Gains.UnitExp, unit->Id());
    bool isTutorial = outcome.Battle.BattleType == BattleType::Tutorial;  // what he did was told to him
    const VyrBattleUnitRecord* record = isTutorial ? nullptr : outcome.FindRecord(*unit);
    bool isMvp = !isTutorial && outcome.IsMvp(*unit);
    return {.Unit = std::move(unit), .GainedExp = gained, .Record = record, .IsMvp = isMvp};
}

std::shared_ptr<const UnitInstance> GivenUnit(const Team* team, size_t place) {
    // Places count from 0 in the deck but from 1 in the stage's table: place 0 looks up key 1. An
    // entry with class id 0 gives nobody.
    const StageInfo::PlayerUnitData* given =
        team ? team->Units.Find(static_cast<uint8_t>(place + 1)) : nullptr;
    return given && given->UnitClassId != 0 ? UnitStats::MakeUnitInstance(*given) : nullptr;
}

std::shared_ptr<const CoachInstance> GivenCoach(const Team* team) {
    bool isGiven = team && team->Coach && team->Coach->UnitClassId != 0;
    return isGiven ? UnitStats::MakeCoachInstance(*team->Coach) : nullptr;
}

// Compares the group, not the class id: two classes of one group match. Without a team or without
// unit info the answer is false.
bool HasGroup(const Team* team, const UnitInstance& unit) {
    return team && std::ranges::any_of(team->Units, [&](const auto& entry) {
               const UnitInfo* given = InfoManager::UnitInfos().Find(entry.second.UnitClassId);
               return given && unit.Info && given->GroupId == unit.Info->GroupId;
           });
}

// Places that the player has not filled himself are filled by the stage.
ResultLineup Make(const BattleOutcome& outcome, const DeckInstance& deck, const Team* team) {
    ResultLineup lineup{.SchoolId = deck.School, .IsWon = outcome.IsWin};
    for (size_t place = 0; place < deck.UnitIds.size(); place++) {
        std::shared_ptr<const UnitInstance> unit = MyPlayer()->GetUnit(deck.UnitIds[int32_t(place)]);
        if (!unit) unit = GivenUnit(team, place);
        lineup.Members.push_back(MemberOf(outcome, std::move(unit)));
        ResultMember& member = lineup.Members.back();
        member.IsFitForStage = member.Unit && HasGroup(team, *member.Unit);
    }
    lineup.Coach = MyPlayer()->GetCoach(deck.CoachId);
    if (!lineup.Coach) lineup.Coach = GivenCoach(team);
    if (lineup.Coach) lineup.CoachGainedExp = GainOf(outcome.Gains.CoachExp, lineup.Coach->Id());
    return lineup;
}

// The strongest that the player has for each place of the school; where he has nobody, the usual player.
ResultLineup OfDailySchool(const BattleOutcome& outcome) {
    int32_t schoolId = ClientDailyStageInstance::BattleSchoolId;
    ResultLineup lineup{.Type = BattleType::DailyStage, .SchoolId = schoolId, .IsWon = outcome.IsWin};
    const DailyStageInfo::SchoolData* school = InfoManager::DailyStageInfo().Schools.Find(schoolId);
    // An unknown school leaves a lineup without members, but with type, school and outcome set.
    if (!school) return lineup;

    DailyStageInstance::UnitsByClass units{Present};
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (unit->IsBorned()) units.Set(unit->ClassId(), unit);
    }
    VyrBattleStat work;
    for (int32_t place = 0; place < static_cast<int32_t>(school->UnitGroups.size()); place++) {
        int32_t classId = DailyStageInstance::GetDailyStageMyUnit(*school, units, place, {}, &work);
        const auto* owned = units.Find(classId);
        auto unit = owned ? *owned : std::make_shared<UnitInstance>();
        // The player has nobody of this class: a new unit with id 0 and that class takes the
        // place.
        if (!owned) unit->Set(0, classId);
        lineup.Members.push_back(MemberOf(outcome, unit));
    }

    DailyStageInstance::CoachesByClass coaches{Present};
    for (const auto& [id, coach] : MyPlayer()->CoachList) {
        if (coach->IsBorned()) coaches.Set(coach->ClassId(), coach);
    }
    int32_t coachId = DailyStageInstance::GetDailyStageCoach(*school, coaches);
    if (const auto* owned = coaches.Find(coachId)) {
        lineup.Coach = *owned;
    } else if (coachId > 0) {
        // A coach the player does not own is made new; with an id of 0 or less the place stays
        // empty.
        auto coach = std::make_shared<CoachInstance>();
        coach->SetNewCoach(coachId, true);
        lineup.Coach = coach;
    }
    return lineup;
}

}  // namespace

bool ResultLineup::HasExp() const {
    return CoachGainedExp > 0 ||
           std::ranges::any_of(Members, [](const ResultMember& member) { return member.GainedExp > 0; });
}

const ResultMember* ResultLineup::FindMvp() const {
    auto mvp = std::ranges::find(Members, true, &ResultMember::IsMvp);
    return mvp == Members.end() ? nullptr : &*mvp;
}

std::vector<uint16_t> ResultLineup::BestRecords() const {
    std::vector<const VyrBattleUnitRecord*> records;
    // Members without a record add a null, so the list keeps the order and number of places.
    for (const ResultMember& member : Members) records.push_back(member.Record);
    return ContentRules::GetBestRecordList(records);
}

ResultLineup ResultLineup::Of(const BattleOutcome& outcome) {
    BattleType type = outcome.Battle.BattleType;
    if (type == BattleType::DailyStage) return OfDailySchool(outcome);
    const StageInfo* stage =
        outcome.IsStage() ? InfoManager::StageInfos().Find(outcome.Battle.StageClassId) : nullptr;
    // The kinds of stage that reach this point share the deck of the story, so the last deck is
    // asked for with Story.
    BattleType squadOf = outcome.IsStage() ? BattleType::Story : type;
    DeckType deckType = GameManager::GetLastDeckType(squadOf);
    // EnterStage in StageRetry follows the same rule for the deck it sends; both have to agree, or
    // the cards would show another squad than the one that plays.
    if (stage && SquadRules::IsUseTempDeck(*stage)) deckType = DeckType::Temp;

    const auto* deck = MyPlayer()->DeckList.Find(deckType);
    ResultLineup lineup;
    if (deck) lineup = Make(outcome, **deck, stage && stage->PlayerTeam ? &*stage->PlayerTeam : nullptr);
    // Make leaves Type at its default, so it is set here, also for a lineup without a deck.
    lineup.Type = squadOf;
    return lineup;
}

}  // namespace vyr
