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

// His squads and his work; empty: nothing keeps him.
static std::string WhatKeeps(uint64_t unitId) {
    std::string all;
    auto add = [&all](const std::string& one) { all += (all.empty() ? "" : ", ") + one; };
    for (DeckType type : SquadRules::GetExistUnitDeckList({unitId})) {
        if (type != DeckType::Temp) add(GameTexts::GetDeckName(type));
    }
    if (uint8_t room = MyPlayer()->GetMyRoomIdFromOperator(unitId, RewardInstanceType::Unit))
        add(LanguageManager::GetText(LanguageKey::MyRoomSetUnitError,
                                     LanguageManager::GetTypeText(LanguageType::RoomName, room)));
    if (MyPlayer()->GetSetUnitMyRoomObjectSeq(unitId, RewardInstanceType::Unit) != 0)
        add(LanguageManager::GetText(LanguageKey::MyRoomObjectSetUnitError));
    return all;
}

bool TeamLeave::IsFree(const UnitInstance& unit) { return !unit.IsLocked && WhatKeeps(unit.Id()).empty(); }

bool TeamLeave::Check(const UnitInstance& unit, std::function<void()> changed) {
    if (unit.IsLocked) {
        FrontUiManager::ShowToast(LanguageKey::OverallMakeMaterialLock);
        return false;
    }
    std::string reasons = WhatKeeps(unit.Id());
    if (reasons.empty()) return true;
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::OverallMakeMaterialSetDeck) + "\n\n" + reasons,
        [id = unit.Id(), changed] {
            SquadRules::RemoveUnitFromDeck({id}, [changed](bool) {
                if (changed) changed();
            });
        },
        nullptr);
    return false;
}

}  // namespace vyr
