/*
 * Reads coach rows, works out the level of a coach's buff, and builds two lookups over the usable
 * coaches, by group and by school. InitStatic fills a local CoachIndex from the loaded table and
 * installs it at the end; CoachGroupList and SchoolCoachList read from the installed index, so
 * InitStatic has to run before they are of use.
 */
#include "data/tables/CoachInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"
#include "data/tables/SchoolCollectionInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {
// Both lookups share one struct so that they are replaced together and describe the same table.
struct CoachIndex {
    Dict<int32_t, CoachInfo::Group> Groups;
    Dict<int32_t, CoachInfo::Group> Schools;
};
}  // namespace

void CoachInfo::SetData(const XElement& e) {
    Type = GetEnum<UnitType>(e, "Type");
    GroupId = GetInt(e, "GroupId");
    IconId = GetInt(e, "IconId");
    BuffClassId = GetInt(e, "BuffClassId");
    BuffLvBase = GetInt(e, "BuffLvBase");
    BuffLvLevelFactor = GetFloat(e, "BuffLvLevelFactor");
    BuffLvRankFactor = GetFloat(e, "BuffLvRankFactor");
    OverallBase = GetInt(e, "OverallBase");
    OverallLevelFactor = GetFloat(e, "OverallLevelFactor");
    OverallRankFactor = GetFloat(e, "OverallRankFactor");
    School = GetInt(e, "School");
    IsUsable = GetBool(e, "IsUsable");
    ModelId = GetInt(e, "ModelId");
    MyRoomTextId = GetInt(e, "MyRoomTextId");
    JpnOrder = GetInt(e, "JpnOrder");
    CoachType = GetEnum<vyr::CoachType>(e, "CoachType");
    IsShowBook = GetBool(e, "IsShowBook");
}

// Truncates once, at the end, so that fractions from level and rank add up first. With a base of 1
// and both factors 0.5, level 4 and rank 2 give 1.5 + 1 + 0.5 = 3; truncating each part would give
// 2.
int32_t CoachInfo::GetBuffLevel(int32_t coachLevel, int32_t coachRank) const {
    float level = BuffLvLevelFactor * static_cast<float>(coachLevel - 1) + static_cast<float>(BuffLvBase);
    return Truncate(level + BuffLvRankFactor * static_cast<float>(coachRank - 1));
}

const Dict<int32_t, CoachInfo::Group>& CoachInfo::CoachGroupList() { return IndexOf<CoachIndex>().Groups; }
const Dict<int32_t, CoachInfo::Group>& CoachInfo::SchoolCoachList() { return IndexOf<CoachIndex>().Schools; }

void CoachInfo::InitStatic(const InfoDict<CoachInfo>& coachInfo) {
    CoachIndex index;
    // Added up front so that the list of all schools exists even without a usable coach, and so
    // that At finds it in the loop.
    index.Schools.Add(SchoolCollectionInfo::AllSchoolClassId, {});
    for (const auto& [id, coach] : coachInfo) {
        if (!coach->IsUsable) continue;
        index.Schools.GetOrAdd(coach->School).push_back(coach);
        index.Schools.At(SchoolCollectionInfo::AllSchoolClassId).push_back(coach);
        // The place within a group is left to InsertByType, whereas the school lists keep the
        // order of the table.
        UnitInfo::InsertByType(index.Groups.GetOrAdd(coach->GroupId), coach);
    }
    // Installed only once complete, so an exception in the loop leaves the earlier index in place.
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
