// The daily match: step rewards for its points, and divisions that one rises to and falls from.
#pragma once
#include "data/tables/PvpInfo.h"

namespace vyr {

class DailyMatchInfo {
  public:
    struct ConditionData {
        uint8_t Condition;
        int32_t Ratio;

        explicit ConditionData(const XElement& e)
            : Condition(GetByte(e, "Condition")), Ratio(GetInt(e, "Ratio")) {}
    };

    // Reached with enough points and, if it asks for one, a good enough ranking.
    struct Grade {
        int32_t ResetPoint;
        int32_t NeedRanking;  // below 1: none needed
        int32_t NeedPoint;
        std::vector<RewardGoodFixed> SeasonRewards;

        explicit Grade(const XElement& e);
    };

    // The hardest first: by falling points, then by rising ranking, those without one last.
    template <class T>
    static void SortGrades(std::vector<T>& grades) {
        auto rankingOf = [](const T& grade) {
            return grade.NeedRanking == 0 ? std::numeric_limits<int32_t>::max() : grade.NeedRanking;
        };
        std::stable_sort(grades.begin(), grades.end(), [&](const T& a, const T& b) {
            return a.NeedPoint != b.NeedPoint ? a.NeedPoint > b.NeedPoint : rankingOf(a) < rankingOf(b);
        });
    }
    template <class T>
    static const T* FindGrade(const std::vector<T>& grades, int32_t point, int32_t ranking) {
        auto found = std::find_if(grades.begin(), grades.end(), [=](const T& grade) {
            return point >= grade.NeedPoint && (grade.NeedRanking < 1 || ranking <= grade.NeedRanking);
        });
        return found == grades.end() ? nullptr : &*found;
    }

    struct Division {
        int32_t Index;
        int32_t DemotionPoint;   // below it one falls; 0: never
        int32_t PromotionPoint;  // from it on one rises; 0: never
        std::vector<Grade> Grades;

        explicit Division(const XElement& e);
        const Grade* GetGrade(int32_t point, int32_t ranking) const {
            return FindGrade(Grades, point, ranking);
        }
    };

    explicit DailyMatchInfo(const XElement& category);

    std::vector<ConditionData> SelectSchoolConditions;
    std::vector<ConditionData> NonSelectSchoolConditions;
    std::vector<PvpInfo::RewardStep> RewardSteps;
    Dict<int32_t, Division> Divisions{Present};

    const Grade* GetGrade(int32_t divisionIndex, int32_t point, int32_t ranking) const {
        return Divisions.At(divisionIndex).GetGrade(point, ranking);
    }
    int32_t GetNextDivisionIndex(int32_t exDivisionIndex, int32_t exPoint) const;
};

}  // namespace vyr
