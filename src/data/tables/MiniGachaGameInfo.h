// The serve game: points that let one play, what the ball does after a hit, and the slot reels.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"
#include "data/tables/WeightedPick.h"

namespace vyr {

class MiniGachaGameInfo {
  public:
    CLASS_ENUM(HitResultType, int32_t, None, Perfect, Great, Bad, Miss)
    CLASS_ENUM(BallResultType, int32_t, None, NormalHit, BounceHit, MultiBounceHit, BallingHit, Miss,
               BounceMiss, MultiBounceMiss, BallingMiss, NetMiss, HomeRunMiss)
    CLASS_ENUM(MissionType, int32_t, None, TryPvp, TryDailyStage, TournamentTrophy, ClearTournament,
               ClearStage, ClearDayDungeon, BettingOnAir)

    struct BallResultData {
        BallResultType Result;
        int32_t Probability;
        int32_t AddBonusCountPercent;

        explicit BallResultData(const XElement& e);
    };

    class HitResultData {
      public:
        HitResultType Result;
        int32_t AddBonusCountPercent;
        std::vector<BallResultData> BallResults;  // the likely ones first

        explicit HitResultData(const XElement& e);
        const BallResultData* GetRandomBallResult() const;
        // None when this hit cannot give it
        const BallResultData* GetBallResultData(BallResultType type) const;

      private:
        WeightedPick _ballResultPick;
    };

    struct SlotGameData {
        int32_t MatchCount;        // equal symbols on the three reels
        int32_t MatchProbability;  // in 1/10000
        int32_t AddBonusCountPercent;

        explicit SlotGameData(const XElement& e);
    };

    struct MissionPoint {
        Dict<MissionType, int32_t> Points;  // absent without the element
    };

    explicit MiniGachaGameInfo(const XElement& category);

    int32_t GaugePointForPlay = 0;
    int16_t MaxGaugePoint = 0;
    Dict<HitResultType, HitResultData> HitResults{Present};
    MissionPoint Mission;
    std::vector<RewardGoodFixed> SlotGoods;
    std::vector<SlotGameData> SlotGames;  // the likely ones first

    const SlotGameData* GetRandomSlotGameData() const;  // none: no match

  private:
    WeightedPick _slotGamePick;
};

}  // namespace vyr
