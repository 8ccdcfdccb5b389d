/*
 * Turns the members of an enumeration into a list of their names in lower case, one list for each
 * of four enumerations, made at its first use.
 */
#include "data/enums/VyrClientEnums.h"

#include "core/common/Numbers.h"

namespace vyr::VyrClientEnums {

namespace {

template <class E>
const std::vector<std::string>& LowerNames() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> list;
        // An index equals a member's value only where the enumeration counts up from 0 without
        // gaps.
        for (const EnumTable::Member& member : EnumTableOf<E>().Members())
            list.push_back(ToLower(member.Name));
        return list;
    }();
    return names;
}

}  // namespace

const std::vector<std::string>& UnitPartNames() { return LowerNames<UnitPartType>(); }
const std::vector<std::string>& UnitAniNames() { return LowerNames<UnitAniType>(); }
const std::vector<std::string>& ExtraUnitAniNames() { return LowerNames<ExtraUnitAniType>(); }
const std::vector<std::string>& RefereeAniNames() { return LowerNames<RefereeAniType>(); }

}  // namespace vyr::VyrClientEnums
