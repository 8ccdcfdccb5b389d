// A player's counters that begin anew each day.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class PlayerDailyInstance : public ISerializeData {
  public:
    DateTime LoginDate;                 // from then on today's playing time runs
    uint16_t PlayingSecondsBefore = 0;  // played today before that
    uint8_t PlayingReward = 0;          // reward steps taken, here and below
    uint8_t PvpReward = 0;
    int32_t PvpRewardPoint = 0;
    uint8_t PvpTryCount = 0;
    uint8_t DailyMatchReward = 0;
    int32_t DailyMatchPoint = 0;
    int32_t DailyRealFan = 0;
    uint8_t LikeTryCnt = 0;
    uint8_t HelpTryCnt = 0;

    void ResetDaily(DateTime now);
    // 0, and no effect, for content without a daily reward.
    uint8_t GetPvpRewardStep(RankContentType contentType) const;
    int32_t GetPvpRewardPoint(RankContentType contentType) const;
    void SetPvpRewardStep(RankContentType contentType, uint8_t step);
    void SetPvpRewardPoint(RankContentType contentType, int32_t point);
    double GetPlayingSeconds(DateTime now) const {
        return std::max(0.0, (now - LoginDate).TotalSeconds()) + PlayingSecondsBefore;
    }
    int32_t GetPlayingMinutes(DateTime now) const;
    void PauseAt(DateTime now);

    FIELDS(LoginDate, PlayingSecondsBefore, PlayingReward, PvpReward, PvpRewardPoint, PvpTryCount,
           DailyMatchReward, DailyMatchPoint, DailyRealFan, LikeTryCnt, HelpTryCnt)
};

}  // namespace vyr
