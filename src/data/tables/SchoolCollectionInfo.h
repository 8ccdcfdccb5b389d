// What a school's side gains in a match when the player has collected its units and coaches. Stars are ranks
// added up. A row's class id is its school.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/StatMap.h"

namespace vyr {

class SchoolCollectionInfo : public CommonInfo {
  public:
    CLASS_ENUM(CollectType, int32_t, None, SchoolRank, WsRank, MbRank)
    static constexpr int32_t AllSchoolClassId = 100;  // the row that counts all schools together

    struct CollectStep {
        int32_t Percent;  // from which it counts
        StatType Stat;
        int32_t AddStat;
        StatMap<int32_t> SumAddStats;  // with those of all lower steps

        explicit CollectStep(const XElement& e);
    };

    struct CollectData {
        CollectType Type;
        std::vector<CollectStep> Steps;  // the highest first

        explicit CollectData(const XElement& e);
        const StatMap<int32_t>* GetSumAddStats(int32_t percent) const;  // none below every step
    };

    Dict<CollectType, CollectData> CollectDatas;

    static Position CollectTypeToPosition(CollectType t);
    int32_t GetMaxStar(CollectType type) const;

    // Units and coaches are lists of the player's records.
    template <class Units, class Coaches>
    int32_t GetMyCollectionStar(const Units& myUnits, const Coaches& myCoaches,
                                CollectType collectType) const {
        int32_t star = 0;
        for (const auto& unit : myUnits) {
            if (CountsUnit(unit->ClassId(), collectType)) star += unit->BestRank;
        }
        for (const auto& coach : myCoaches) {
            if (coach->IsBorned() && CountsCoach(coach->ClassId(), collectType)) star += coach->Rank();
        }
        return star;
    }
    bool CountsUnit(int32_t unitClassId, CollectType collectType) const;
    bool CountsCoach(int32_t coachClassId, CollectType collectType) const;

  protected:
    void SetData(const XElement& e) override;

  private:
    bool IsMine(int32_t school) const { return ClassId == AllSchoolClassId || ClassId == school; }
};

}  // namespace vyr
