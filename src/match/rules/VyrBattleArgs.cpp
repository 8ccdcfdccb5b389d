/*
 * Writes, reads and prints a player: six plain fields, then the number of title stats and a pair
 * of stat and value for each. Both directions have to keep this order.
 */
#include "match/rules/VyrBattleArgs.h"

#include "match/rules/ValueRecord.h"

namespace vyr {

std::string VyrBattlePlayerArg::ToString() const { return PairText::Of(*this); }

void VyrBattlePlayerArg::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, Id, DbId, SchoolId, Team, Name, PvpPoint);
    WriteCount(buffer, index, false, TitleStatAdds.size());
    for (auto [stat, value] : TitleStatAdds) WriteFields(buffer, index, static_cast<int32_t>(stat), value);
}

void VyrBattlePlayerArg::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, Id, DbId, SchoolId, Team, Name, PvpPoint);
    for (int32_t i = ReadCount(buffer, index, 8); i > 0; i--) {
        int32_t stat;
        float value;
        ReadFields(buffer, index, stat, value);
        // A stat sent twice is refused instead of the later value winning. Stats already in the
        // map count as well, so the player read into has to start without them.
        if (TitleStatAdds.Contains(static_cast<StatType>(stat))) ThrowRepeatedKey();
        TitleStatAdds.Set(static_cast<StatType>(stat), value);
    }
}

void VyrBattlePlayerArg::VisitFields(FieldVisitor& visitor) {
    // A copy keyed by the stats' names, so that the text shows names; changes to it do not reach
    // TitleStatAdds.
    Dict<std::string, float> titleStatAdds(Present);
    for (auto [stat, value] : TitleStatAdds) titleStatAdds.Add(EnumName(stat), value);
    VisitNamed(visitor, "Id, DbId, SchoolId, Team, Name, PvpPoint, TitleStatAdds", Id, DbId, SchoolId, Team,
               Name, PvpPoint, titleStatAdds);
}

}  // namespace vyr
