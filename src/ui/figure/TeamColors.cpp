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
    DeckType last = ClientHost::Get().GetLastDeckType(BattleType::Story);
    const auto* deck = MyPlayer() ? MyPlayer()->DeckList.Find(last) : nullptr;
    return deck && (*deck)->School > 0 ? (*deck)->School : ClientConstantInfo::Deck.DefaultDeckSchoolId;
}

Uniform TeamColors::ShirtOf(const UnitInstance& unit) {
    auto own = MyPlayer() ? MyPlayer()->GetUnit(unit.Id()) : nullptr;
    return own && own->ClassId() == unit.ClassId() ? MyShirt() : Uniform();
}

Uniform TeamColors::ShirtOf(const CoachInstance& coach) {
    auto own = MyPlayer() ? MyPlayer()->GetCoach(coach.Id()) : nullptr;
    return own && own->ClassId() == coach.ClassId() ? MyShirt() : Uniform();
}

Uniform TeamColors::ShirtOfLeader(uint32_t playerId) {
    return MyPlayer() && playerId == MyPlayer()->Id ? MyShirt() : Uniform();
}

}  // namespace vyr
