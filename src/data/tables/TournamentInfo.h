// The levels of the tournament: who may enter, whom one meets, and what each round brings.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/QzRange.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class TournamentInfo : public CommonInfo {
  public:
    CLASS_ENUM(ShowRewardType, int32_t, None, Gold, EquipmentPiece, GoldAndEquipmentPiece)

    static constexpr std::array<int32_t, 4> TotalSchoolCounts = {2, 4, 8, 16};  // by the number of rounds

    struct UnitGroup {
        int32_t RotatePosition;
        Array<int32_t> UnitClassIds;  // one of them plays
        QzRangeInt Level;
        QzRangeInt Rank;

        explicit UnitGroup(const XElement& e);
    };

    struct RoundReward {
        int32_t Round;  // from this one on
        Array<int32_t> ClearRewardGroups;
        ShowRewardType RewardType;
        int32_t IconIndex;

        explicit RoundReward(const XElement& e);
    };

    int32_t DivisionImgId = 0;
    int32_t MapId = 0;
    int32_t NeedPlayerLevel = 0;
    int32_t NeedStageClear = 0;  // 0: none
    float SkillCostFactor = 0;
    float RoundAddLevel = 0;  // opponents grow with each round
    float RoundAddRank = 0;
    uint8_t TotalRound = 4;
    std::vector<UnitGroup> UnitGroups;      // one for each place in the line-up
    std::vector<RoundReward> RoundRewards;  // by rising round

    int32_t GetTotalSchoolCount() const;
    const RoundReward* GetRoundReward(int32_t currentRound) const;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
