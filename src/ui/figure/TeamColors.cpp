/*
 * Chooses the shirt for a person: the player's own units and coaches get the school of his last
 * story deck, others get school 0, which leaves them their own.
 */
#include "ui/figure/TeamColors.h"

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ClientConstantInfo.h"

namespace vyr {

int32_t TeamColors::MySchool() {
    // Without a player, a deck or a school in it, the default school counts.
    DeckType last = ClientHost::Get().GetLastDeckType(BattleType::Story);
    const auto* deck = MyPlayer() ? MyPlayer()->DeckList.Find(last) : nullptr;
    return deck && (*deck)->School > 0 ? (*deck)->School : ClientConstantInfo::Deck.DefaultDeckSchoolId;
}

Uniform TeamColors::MyShirt(int32_t unitClassId) {
    auto own = MyPlayer() ? MyPlayer()->GetUnitByClassId(unitClassId) : nullptr;
    return {.School = MySchool(), .Costume = own ? own->ModelId : 0};
}

Uniform TeamColors::ShirtOf(const UnitInstance& unit) {
    auto own = MyPlayer() ? MyPlayer()->GetUnit(unit.Id()) : nullptr;
    // The same Id is not enough; the class must match too before a unit counts as the player's
    // own. The costume comes from the given unit in either case.
    bool isOwn = own && own->ClassId() == unit.ClassId();
    return {.School = isOwn ? MySchool() : 0, .Costume = unit.ModelId};
}

Uniform TeamColors::ShirtOf(const CoachInstance& coach) {
    auto own = MyPlayer() ? MyPlayer()->GetCoach(coach.Id()) : nullptr;
    return own && own->ClassId() == coach.ClassId() ? Uniform{MySchool()} : Uniform();
}

Uniform TeamColors::ShirtOfLeader(uint32_t playerId) {
    return MyPlayer() && playerId == MyPlayer()->Id ? MyShirt(MyPlayer()->LeaderUnitClassId) : Uniform();
}

}  // namespace vyr
