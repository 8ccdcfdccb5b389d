// Acts of the story: each a list of stages. The class id of an act is its season x 1000 + its difficulty x
// 100 + its number. The acts of one season and difficulty are a world, whose id is theirs with the number 0.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/InfoDict.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class ActInfo : public CommonInfo {
  public:
    static constexpr int32_t FirstActClassId = 1101;
    static constexpr int32_t FirstHardActClassId = 1201;

    struct ActStage {
        int32_t StageClassId;

        explicit ActStage(const XElement& e);
        static Array<ActStage> ParseArray(const XElement& e);
    };

    struct ShowReward {
        RewardGoodFixed Reward;
    };

    int32_t HiddenStageClassId = 0;  // 0: none
    std::vector<ShowReward> ShowRewards;
    Array<ActStage> ActStages;  // in the order in which they are played
    int32_t RewardIconId = 0;
    int32_t ThumbnailId = 0;

    int32_t GetSeasonId() const { return GetSeasonId(ClassId); }
    vyr::Difficulty GetDifficulty() const { return GetDifficulty(ClassId); }
    const ActStage& GetLastStage() const { return ActStages.back(); }

    static int32_t GetWorldId(int32_t actId) { return actId / 100 * 100; }
    static int32_t GetSeasonId(int32_t actId) { return actId / 1000; }
    static vyr::Difficulty GetDifficulty(int32_t classId) {
        return static_cast<vyr::Difficulty>(classId % 1000 / 100);
    }
    // The world before: the easier one of the season, or that of the season before.
    static int32_t GetExWorldId(int32_t actId) {
        return GetWorldId(actId) - (actId % 1000 > 199 ? 100 : 1000);
    }

    static const Dict<int32_t, int32_t>& WorldLastActClassId();  // by world
    // By world and difficulty, with the hidden ones.
    static const Dict<int32_t, Dict<vyr::Difficulty, int32_t>>& WorldDifficultyStageCounts();
    static void RefreshStaticData(const InfoDict<ActInfo>& actInfos);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
