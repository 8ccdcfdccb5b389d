// Matches against stored squads: the grades of a season, and coins that gather with time.
#pragma once
#include "data/tables/DailyMatchInfo.h"

namespace vyr {

class PvpGradeInfo {
  public:
    struct CoolTimeRewardData {
        int32_t NeedMinutesForOneStack;
        GoodType RewardType;
        int32_t RewardValue;
        int32_t RewardValue2;
        int32_t MaxCount;

        explicit CoolTimeRewardData(const XElement& e);
    };

    struct Grade : DailyMatchInfo::Grade {
        int32_t CoolTimeStackCount;  // gained each time

        explicit Grade(const XElement& e)
            : DailyMatchInfo::Grade(e), CoolTimeStackCount(GetInt(e, "CoolTimeStackCount")) {}
    };

    explicit PvpGradeInfo(const XElement& category);  // without a document it stays empty

    std::optional<CoolTimeRewardData> CoolTimeReward;
    std::vector<Grade> Grades;

    const Grade* GetGrade(int32_t pvpPoint, int32_t ranking) const {
        return DailyMatchInfo::FindGrade(Grades, pvpPoint, ranking);
    }
};

}  // namespace vyr
