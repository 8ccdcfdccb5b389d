/*
 * Decides whether a unit can be given up. Check looks at the lock, then at work in a room, then at
 * squads, and reports the first obstacle; only the squads can be cleared from here. IsFree asks
 * the same questions without showing anything.
 */
#include "lobby/store/TeamLeave.h"

#include <string>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SquadRules.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

static std::string SquadsOf(uint64_t unitId) {
    std::string names;
    for (DeckType type : SquadRules::GetExistUnitDeckList({unitId})) {
        // The Temp deck doesn't count as a squad, so a unit found only there is free.
        if (type != DeckType::Temp) names += (names.empty() ? "" : ", ") + GameTexts::GetDeckName(type);
    }
    return names;
}

static std::string WorkOf(uint64_t unitId) {
    // Room id 0 means that the unit runs no room. It may still be set at an object in one, which
    // is asked next.
    if (uint8_t room = MyPlayer()->GetMyRoomIdFromOperator(unitId, RewardInstanceType::Unit))
        return LanguageManager::GetText(LanguageKey::MyRoomSetUnitError,
                                        LanguageManager::GetTypeText(LanguageType::RoomName, room));
    if (MyPlayer()->GetSetUnitMyRoomObjectSeq(unitId, RewardInstanceType::Unit) != 0)
        return LanguageManager::GetText(LanguageKey::MyRoomObjectSetUnitError);
    return "";
}

bool TeamLeave::IsFree(const UnitInstance& unit) {
    return !unit.IsLocked && SquadsOf(unit.Id()).empty() && WorkOf(unit.Id()).empty();
}

bool TeamLeave::Check(const UnitInstance& unit, std::function<void()> changed, std::vector<uint64_t> others) {
    if (unit.IsLocked) {
        FrontUiManager::ShowToast(LanguageKey::OverallMakeMaterialLock);
        return false;
    }
    if (std::string work = WorkOf(unit.Id()); !work.empty()) {
        FrontUiManager::ShowCommonPopup("", work);
        return false;
    }
    std::string squads = SquadsOf(unit.Id());
    if (squads.empty()) return true;
    // The unit joins the others, so a single request takes them all out of their decks.
    others.push_back(unit.Id());
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::OverallMakeMaterialSetDeck) + "\n\n" + squads,
        [leaving = std::move(others), changed] {
            // `changed` runs after the answer whether or not it succeeded, so it has to look at
            // the state afresh.
            SquadRules::RemoveUnitFromDeck(leaving, [changed](bool) {
                if (changed) changed();
            });
        },
        nullptr);
    // False even if the player agrees, as the removal comes later. The caller goes on from
    // `changed`, not from this result.
    return false;
}

}  // namespace vyr
