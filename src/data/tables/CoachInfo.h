// Coaches: each gives the squad a buff that grows with the coach's level and rank.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/InfoDict.h"

namespace vyr {

ENUM(CoachType, int32_t, HeadCoach, Coach)

class CoachInfo : public CommonInfo {
  public:
    UnitType Type{};
    int32_t GroupId = 0;  // the versions of one coach share it
    int32_t IconId = 0;
    int32_t BuffClassId = 0;
    int32_t BuffLvBase = 0;  // at level 1 and rank 1
    float BuffLvLevelFactor = 0;
    float BuffLvRankFactor = 0;
    int32_t OverallBase = 0;  // at level 1 and rank 1
    float OverallLevelFactor = 0;
    float OverallRankFactor = 0;
    int32_t School = 0;
    bool IsUsable = false;  // the others are in no index
    int32_t ModelId = 0;
    int32_t MyRoomTextId = 0;
    int32_t JpnOrder = 0;  // place in the order of names in Japanese
    vyr::CoachType CoachType{};
    bool IsShowBook = false;

    int32_t GetBuffLevel(int32_t coachLevel, int32_t coachRank) const;

    using Group = std::vector<const CoachInfo*>;
    static const Dict<int32_t, Group>& CoachGroupList();   // by group, from the common to the rare types
    static const Dict<int32_t, Group>& SchoolCoachList();  // by school; 100 holds the coaches of all schools
    static void InitStatic(const InfoDict<CoachInfo>& coachInfo);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
