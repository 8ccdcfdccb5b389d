/*
 * Reads what a star asks for, where the type decides whether the TypeValue attribute is one number
 * or a list. Type is therefore read first.
 */
#include "data/tables/StageClearStarInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

// Names the types whose TypeValue is a list. A new type falls to the default and is read as one
// number until it is added here.
bool HasList(StageClearStarInfo::ClearStarType type) {
    using enum StageClearStarInfo::ClearStarType;
    switch (type) {
        case UseGroupCoach:
        case UseGroupUnit:
        case UseUnitAttribute:
        case UseUnitSchool:
        case UseKeyUnitGroup:
        case UseKeyUnitAttribute:
        case UseKeyUnitSchool:
        case OnlyUnitAttribute:
        case OnlyUnitSchool:
        case OverScoreUseSkillGoodTarget:
        case OverUseSkillGoodTarget:
        case OverUseSkillGroup:
        case ExceptPositions:
        case IncludePositions: return true;
        default: return false;
    }
}

}  // namespace

void StageClearStarInfo::SetData(const XElement& e) {
    Type = GetEnum<ClearStarType>(e, "Type");
    // Just one of the two is filled: TypeValue stays 0 for a type with a list.
    if (HasList(Type))
        _customTypeValue = GetIntArray(e, "TypeValue", true);
    else
        TypeValue = GetInt(e, "TypeValue");
    TypeValue2 = GetInt(e, "TypeValue2");
}

}  // namespace vyr
