/*
 * Keeps at most one squad for each deck type and completes it when it has gaps or lost units.
 * DefaultDeckCheck starts this: CompleteDeck judges the saved squad and has a new one made where
 * needed, in which some units are fixed and SquadMaker fills the other slots. Such a squad is only
 * a temporary record; it gets into DeckList through AddDeckList after the server has accepted it.
 */
#include "client/units/SavedSquads.h"

#include "client/Ask.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/UnitStats.h"
#include "client/units/SquadMaker.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "net/packets/DeckPackets.h"

namespace vyr {

namespace {

using UnitsBySlot = SavedSquads::UnitsBySlot;

// Those of a saved squad that the player still has.
UnitsBySlot UnitsOf(const ClientPlayerInstance& player, const DeckInstance& deck,
                    const std::vector<uint64_t>& exceptions = {}) {
    UnitsBySlot units(Present);
    for (size_t slot = 0; slot < deck.UnitIds.size(); slot++) {
        uint64_t id = deck.UnitIds.Items()[slot];
        std::shared_ptr<UnitInstance> unit = player.GetUnit(id);
        bool isExcepted = std::ranges::find(exceptions, id) != exceptions.end();
        // The keys are slots counted from 0. A unit that is gone, excepted or there only in pieces
        // leaves its slot out, which is the gap that SquadMaker can fill.
        if (unit && unit->IsBorned() && !isExcepted) units.Set(static_cast<uint8_t>(slot), unit->Info);
    }
    return units;
}

bool HasLostUnit(const ClientPlayerInstance& player, const DeckInstance& deck) {
    // An id of 0 is an empty slot and not a lost unit.
    return std::ranges::any_of(deck.UnitIds, [&](uint64_t id) { return id != 0 && !player.GetUnit(id); });
}

// Of some the player has only pieces. 0: any coach.
uint64_t CoachFor(const ClientPlayerInstance& player, int32_t coachClassId) {
    for (const auto& [id, coach] : player.CoachList) {
        // The first match in the list's order wins; it is not the best coach that is looked for.
        if (coach->IsBorned() && (coachClassId == 0 || coach->ClassId() == coachClassId)) return id;
    }
    return 0;
}

bool IsBetter(const StageInfo::UnitData& lent, const CoachInstance* own) {
    // Without an own coach the answer is false, and at equal values the own one stays: 80 lent
    // against 80 own is not better.
    return own &&
           CoachInstance::GetOverall(lent.UnitClassId, lent.Level, lent.Rank) > UnitStats::GetOverall(*own);
}

}  // namespace

void SavedSquads::AddDeckList(std::shared_ptr<DeckInstance> deck) {
    DeckList.Set(deck->DeckType, deck);
    PlayerNews::Note(PlayerPart::Decks);
}

void SavedSquads::ClearDeck(DeckType type) {
    // Removing what is not there changes nothing, so nobody is told.
    if (DeckList.Remove(type)) PlayerNews::Note(PlayerPart::Decks);
}

std::shared_ptr<DeckInstance> SavedSquads::MakeTempDeck(const SquadPurpose& purpose, int32_t schoolClassId,
                                                        int32_t coachClassId, const UnitsBySlot& fixedUnits,
                                                        bool isFixedUnitGroupCheck, bool isCheckLastUseDeck,
                                                        const std::vector<uint64_t>& exceptionUnitIds) const {
    auto deck = std::make_shared<DeckInstance>();
    deck->SetNew(purpose.DeckType);
    deck->Name = LanguageManager::GetText(LanguageKey::DefaultDeckName);
    // Only the record gets the default school; SquadMaker below is still given the 0.
    deck->School = schoolClassId ? schoolClassId : ClientConstantInfo::Deck.DefaultDeckSchoolId;
    deck->CoachId = CoachFor(PlayerOf(this), coachClassId);

    SquadMaker maker(PlayerOf(this), purpose, schoolClassId, exceptionUnitIds);
    // The order sets the priority: the caller's units come first, then those of the last story
    // squad if wanted, and Fill has to work with what is left.
    maker.Fix(fixedUnits, isFixedUnitGroupCheck);
    if (isCheckLastUseDeck) maker.FixLastStorySquad();
    maker.Fill(isCheckLastUseDeck);
    deck->UnitIds = maker.Result();
    return deck;
}

std::shared_ptr<DeckInstance> SavedSquads::GetDefaultDeck(
    const SquadPurpose& purpose, bool isCheckLastUseDeck,
    const std::vector<uint64_t>& exceptionUnitIds) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    // The saved squad is used only when there are exceptions: its other units stay and the
    // excepted ones are replaced. Without exceptions the squad is made anew.
    const auto* saved = exceptionUnitIds.empty() ? nullptr : DeckList.Find(purpose.DeckType);
    UnitsBySlot fixed = saved ? UnitsOf(player, **saved, exceptionUnitIds) : UnitsBySlot(Present);
    int32_t school = 0, coach = 0;
    bool isCoachLent = false;
    if (purpose.Stage && purpose.Stage->PlayerTeam) {  // what the stage gives comes first
        const StageInfo::PlayerTeamData& team = *purpose.Stage->PlayerTeam;
        for (const auto& [position, unit] : team.Units) {
            const UnitInfo* info = InfoManager::UnitInfos().Find(unit.UnitClassId);
            // Positions in the stage table count from 1 and slots from 0, so position 1 goes to
            // slot 0. A saved unit in that slot is overwritten; a class that the tables don't know
            // is skipped.
            if (info) fixed.Set(static_cast<uint8_t>(position - 1), info);
        }
        school = team.School;
        coach = team.Coach ? team.Coach->UnitClassId : 0;
        // GetOwnCoach leaves out coaches with only pieces, just as CoachFor does. Someone without
        // the lent coach therefore gets the CoachId 0 from MakeTempDeck anyway, and the flag
        // matters only when the own one is weaker.
        isCoachLent = coach != 0 && IsBetter(*team.Coach, player.GetOwnCoach(coach).get());
    }
    // Stands after the stage's part because the chosen school of the daily match outranks the
    // stage's.
    if (purpose.DeckType == DeckType::DailyMatch) school = player.DailyMatch->SelectSchoolId;
    auto deck = MakeTempDeck(purpose, school, coach, fixed, exceptionUnitIds.empty(), isCheckLastUseDeck,
                             exceptionUnitIds);
    // MakeTempDeck has put in the player's own coach of this class; 0 takes that weaker one out
    // again.
    if (isCoachLent) deck->CoachId = 0;
    return deck;
}

// None when the saved squad is fine as it is.
std::shared_ptr<DeckInstance> SavedSquads::CompleteDeck(const SquadPurpose& purpose) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    const auto* saved = DeckList.Find(purpose.DeckType);
    // A lost unit is checked before the gaps, so such a squad is made anew as a whole, with the
    // last story squad taken into account.
    if (!saved || HasLostUnit(player, **saved)) return GetDefaultDeck(purpose, true);
    const DeckInstance& deck = **saved;
    // A squad without a 0 is full and can stay. For AutoTraining gaps are accepted too.
    if (purpose.DeckType == DeckType::AutoTraining || !deck.UnitIds.Contains(0)) return nullptr;
    std::shared_ptr<CoachInstance> coach = player.GetCoach(deck.CoachId);
    // The units still there are fixed and only the gaps are filled. If the saved coach is gone, 0
    // asks for any coach.
    auto completed =
        MakeTempDeck(purpose, deck.School, coach ? coach->ClassId() : 0, UnitsOf(player, deck), false, false);
    completed->Name = deck.Name;
    // When no unit was found for the gaps, the ids are the same as before, and null spares a
    // request that would change nothing.
    return completed->UnitIds == deck.UnitIds ? nullptr : completed;
}

void SavedSquads::DefaultDeckCheck(const SquadPurpose& purpose, std::function<void(bool)> end) {
    if (!end) end = [](bool) {};
    RequestDeckEdit order;
    order.Deck = CompleteDeck(purpose);
    // Nothing has to be saved, so the caller hears true at once and without a request.
    if (!order.Deck) return end(true);
    Ask(
        order,
        [=](const ResponseDeckEdit&) {
            // The answer comes later, when the player may be gone, so it is asked for again
            // instead of using this object. The lambda's copy of the order keeps the squad alive
            // until then.
            if (MyPlayer()) MyPlayer()->AddDeckList(order.Deck);
            end(true);
        },
        [=](ResultCode code) {
            // After a refusal DeckList is as it was, and the caller hears false.
            ShowRefusal(code, [] { ClientHost::Get().RestartGame(); });
            end(false);
        });
}

}  // namespace vyr
