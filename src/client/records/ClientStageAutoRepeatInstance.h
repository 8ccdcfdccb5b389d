// A stage that plays itself again and again: the player's choices, and what the run has brought.
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"

namespace vyr {

class ClientStageAutoRepeatInstance {
  public:
    bool IsAutoRepeat = false;     // a run is on
    bool IsUseLimitCount = false;  // it ends after so many matches:
    int32_t LimitCount = 10;
    bool IgnoreLose = false;  // a lost match does not end it
    int32_t PlayCount = 0;
    int32_t WinCount = 0;
    int32_t LoseCount = 0;

    void SetAutoRepeat(bool isOn);  // a new run begins without rewards
    void SetUseLimitCount(bool isUsed) { IsUseLimitCount = isUsed; }
    void SetLimitCount(int32_t count) { LimitCount = std::max(1, count); }
    void SetIgnoreLose(bool isIgnored) { IgnoreLose = isIgnored; }
    void SetPlayCount(int32_t count) { PlayCount = count; }
    void SetWinCount(int32_t count) { WinCount = count; }
    void SetLoseCount(int32_t count) { LoseCount = count; }

    void AddReward(const std::vector<RewardGoodFixed>& rewards);
    std::vector<RewardGoodFixed> GetRewardList() const;  // one line for each good

  private:
    std::vector<RewardGoodFixed> _rewards;  // as they came
};

}  // namespace vyr
