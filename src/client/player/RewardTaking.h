// What an answer of the server gives: first the list of the gains, then the new state.
//
//   auto gains = player->GetRewardList(answer.Rewards);
//   player->SetReward(answer.Rewards);
//
// Rewards tell new totals, so what was gained can only be seen before they are applied.
#pragma once
#include <vector>

#include "client/Gains.h"
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {

class Rewards;
struct ResponseClanChangeExp;
struct ResponseClanChangeProperty;

class RewardTaking {
  public:
    using RewardsPtr = std::shared_ptr<Rewards>;  // none gives nothing

    std::vector<RewardGoodShowData> GetRewardList(const Rewards* rewards);
    std::vector<RewardGoodShowData> GetRewardList(const RewardsPtr& rewards) {
        return GetRewardList(rewards.get());
    }
    void SetReward(const Rewards* rewards);
    void SetReward(const RewardsPtr& rewards) { SetReward(rewards.get()); }
    // Both, one after another.
    std::vector<RewardGoodShowData> GetRewardListWithSet(const List<RewardsPtr>& rewards);

    Gains GetGains(const Rewards* rewards);  // the same list, with all below

    // The gains of each unit and coach, by id; also to be asked before SetReward.
    Dict<uint64_t, int32_t> GetPlusUnitExp(const Rewards* rewards) const;
    Dict<uint64_t, int32_t> GetPlusCoachExp(const Rewards* rewards) const;
    Dict<uint64_t, int32_t> GetPlusUnitFanCoin(const Rewards* rewards) const;
    Dict<uint64_t, uint64_t> GetPlusUnitFanTotal(const Rewards* rewards) const;

    // Shown with the gains of the next GetRewardList: those of a mail, of the clan.
    void AddMailReward(const std::shared_ptr<MailInstance>& mail);
    void SetClanChangeExp(const ResponseClanChangeExp& push);
    void AddClanChangeProperty(const ResponseClanChangeProperty& push);

    // The draws of each of several rewards, which come before the answer of a gacha, a mail or a skipped
    // stage.
    void ClearRewardArrayList() { _rewardArrays.clear(); }
    void AddRewardArrayList(std::vector<RewardGoodFixed> rewards) {
        _rewardArrays.push_back(std::move(rewards));
    }
    void AddRewardArrayList(const Sequence<RewardGoodFixed>& rewards) {
        _rewardArrays.push_back(rewards.Items());
    }
    int32_t GetRewardArrayCount() const { return static_cast<int32_t>(_rewardArrays.size()); }
    std::vector<RewardGoodFixed> GetRewardArray(int32_t index) const;  // an index beyond them: an IndexError

    // ---- nobody uses these so far ----

    void AddRewardList(const PropertyInstance& property);  // likewise those of a new purse

  private:
    void TakeClanExp();

    std::vector<std::vector<RewardGoodFixed>> _rewardArrays;
    std::vector<RewardGoodShowData> _otherGains;
    std::vector<RewardGoodFixed> _mailRewards;
    std::shared_ptr<ResponseClanChangeExp> _clanExp;
    Dict<ClanPropertyType, int32_t> _clanProperties;
};

}  // namespace vyr
