// The order of lists of units, and which of them are shown.
#pragma once
#include <string>
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/enums/ListOrderTypes.h"

namespace vyr {
using namespace engine;

class UnitInfo;

ENUM(CharacterFilterType, int32_t, School, Position, Attribute, CharacterType, EquipmentType, EquipmentTier,
     SkillRarity, SkillType, StatAttack, StatDefence, Level, Skill, MyRoomObjectFilter)

class UnitOrder {
  public:
    using UnitRows = std::vector<const UnitInfo*>;
    using Filters = Dict<CharacterFilterType, std::vector<int32_t>>;  // an empty list lets everything pass

    // Equal ones stand by their groups, or else by their names.
    static UnitRows GetOrderAndFilterUnitList(const UnitRows& units, CharacterOrderType order,
                                              bool isOrderByDescending, const Filters& filters,
                                              bool isByName = false);
    // Through whom a screen of one unit steps: those of its opener that are in the team, in that order, or all.
    static std::vector<uint64_t> GetTeamUnitIds(const UnitRows& shown);
    static CharacterOrderType GetFirstOrderType(bool isCoach);
    static std::string GetCharacterOrderTypeName(CharacterOrderType type);
    static std::vector<int32_t> SkillGroupFilterList();  // the groups that a filter by skills offers

    // The keys of the orders. A unit that is not owned counts as it would begin.
    static std::string UnitOrderName(const UnitInfo& info);
    static int32_t UnitOrderLevel(const UnitInfo& info);
    static int32_t UnitOrderOverall(const UnitInfo& info);
    static int32_t UnitOrderType(const UnitInfo& info);
    static int32_t PointsOf(UnitType type);  // more for the rarer types
    static int32_t UnitOrderIsFavorite(const UnitInfo& info);
    static int32_t UnitOrderIsBorned(const UnitInfo& info);
    static int32_t UnitOrderRank(const UnitInfo& info);
    static int32_t UnitOrderCondition(const UnitInfo& info, BattleType battleType, int32_t schoolClassId);
    static int32_t UnitOrderAtkOrDef(const UnitInfo& info, bool isAtk);
    static int32_t UnitOrderStat(const UnitInfo& info, StatType stat);

    static bool IsShowBookCharacter(int32_t classId, bool isCoach);  // something that runs now offers it
    static int32_t GetBestUnitClassId(RecommendSquadType squadType, int32_t groupId);  // 0: none
    static int32_t GetBestRaritySkillByGroupId(int32_t groupId);                       // 0: none
};

}  // namespace vyr
