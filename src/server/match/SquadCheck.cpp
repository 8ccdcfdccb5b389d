/*
 * Decides whether a squad may be stored and whether it may play, and throws a Refusal with the
 * fitting code at the first rule it breaks. ToKeep holds the rules for storing; ToPlay finds a
 * stored squad, applies them again and adds those of the court and the stage.
 */
#include "server/match/SquadCheck.h"

#include "core/common/Utf8.h"
#include "data/tables/StageInfo.h"
#include "match/rules/VyrBattleFunc.h"
#include "server/account/Grant.h"

namespace vyr {

// Squads open with the player's level.
static bool IsOpen(const PlayerAccount& account, DeckType type) {
    // Refuses numbers that are no member of the enum. Only the numbered squads depend on the
    // level; the other kinds are open from the start.
    if (type == DeckType::None || !std::ranges::count(EnumMembers<DeckType>(), type)) return false;
    bool isNumbered = DeckType::Normal_1 <= type && type <= DeckType::Normal_20;
    return !isNumbered || static_cast<int32_t>(type) <= account.Player->GetMaxDeckType();
}

void SquadCheck::ToKeep(const PlayerAccount& account, const DeckInstance& squad) {
    constexpr size_t mostLetters = 12;
    if (!IsOpen(account, squad.DeckType) || squad.UnitIds.size() != DeckInstance::SlotCount)
        throw Refusal{ResultCode::NotFoundDeck};
    ResultCode check = DeckInstance::IsPossibleDeck(squad.UnitIds, account.Units);
    if (check != ResultCode::Success) throw Refusal{check};
    for (uint64_t id : squad.UnitIds) {  // nobody plays in two places
        // An id of 0 is an empty place and may repeat, while 5 in two places is refused.
        if (id && std::ranges::count(squad.UnitIds, id) > 1) throw Refusal{ResultCode::DeckUnitIdError};
    }
    const auto* coach = account.Coaches.Find(squad.CoachId);
    // A squad may do without a coach, which is 0, but one that is named has to be found and born.
    if (squad.CoachId && !(coach && (*coach)->IsBorned())) throw Refusal{ResultCode::NotFoundCoach};
    if (CountCharacters(squad.Name.OrEmpty()) > mostLetters) throw Refusal{ResultCode::PlayerNameBad};
    if (!InfoManager::SchoolInfos().Contains(squad.School)) throw Refusal{ResultCode::StateError};
    // Others play against the one at any time; whoever trains can't be given up, so a team is always left.
    bool isAlwaysFull = squad.DeckType == DeckType::PvpDef || squad.DeckType == DeckType::AutoTraining;
    // Other squads may be kept with gaps, which ToPlay refuses later.
    if (isAlwaysFull && !VyrBattleFunc::HasFullCourt(squad)) throw Refusal{ResultCode::PvpDeckNeedMoreUnits};
}

const DeckInstance& SquadCheck::ToPlay(const PlayerAccount& account, DeckType type, const StageInfo* stage) {
    const DeckInstance* squad = account.FindDeck(type);
    if (!squad) throw Refusal{ResultCode::NotFoundDeck};
    // Units, coaches and level belong to the account and may have changed since the squad was
    // stored, so the old check is not relied on.
    ToKeep(account, *squad);
    for (uint64_t id : squad->UnitIds) {
        if (stage && id && !stage->MayPlay(*account.Units.At(id)->Info))
            throw Refusal{ResultCode::DeckUnitIdError};
    }
    if (!VyrBattleFunc::HasFullCourt(*squad, stage)) throw Refusal{ResultCode::PvpDeckNeedMoreUnits};
    // Refers to the deck inside the account, not to a copy.
    return *squad;
}

}  // namespace vyr
