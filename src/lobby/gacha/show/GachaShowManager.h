// The show after a draw: from the shut door of the hall to the list of all that came.
//
//   GachaShowManager* show = GachaShowManager::GetInstance(rootObj);
//   show->totalResult->SetPrevInfo(cycle, point);  // right before a scheduled draw is asked for
//   show->Play(schedule, buyType, drawn, duplicates, rewards, mileageReward);
//   show->SetEndAction(Bound(this, &LobbyGachaManager::EndShow));
//
// The player should own the goods by then, and `duplicates` are those of the drawn ones that became piece
// gold: see ClientPlayerInstance::GetGachaChangeRewardIndex. The end action runs once, when the player has
// closed the list.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "app/ports/ShowPorts.h"
#include "client/RewardGoodShowData.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class GachaShowTotalResult;
struct GachaScheduleInstance;

class GachaShowManager : public Component, public GachaShowPort {
  public:
    using Action = std::function<void()>;

    static GachaShowManager* GetInstance(Object* parent);  // made at its first use; now below this one
    static GachaShowManager* GetInstance();                // none before

    // Draws without a schedule: coupons, choices, what a store sells.
    void Play(GachaType gachaType, int32_t gachaClassId, std::vector<RewardGoodFixed> gachaList,
              std::vector<int32_t> changeRewardIndexList, std::vector<RewardGoodShowData> rewardList);
    void Play(std::shared_ptr<GachaScheduleInstance> schedule, GachaBuyType buyType,
              std::vector<RewardGoodFixed> gachaList, std::vector<int32_t> changeRewardIndexList,
              std::vector<RewardGoodShowData> rewardList, RewardGoodFixed mileageReward);
    void SetEndAction(Action endAction) { _endAction = std::move(endAction); }
    void SetRegachaRefreshAction(Action action) { RegachaRefreshAction = std::move(action); }

    bool IsShow() const override { return IsActive(); }

    Action RegachaRefreshAction;  // before the next draw is asked for from the list
    Child<GachaShowTotalResult> NAMED(totalResult);

    void OnWake() override;

  private:
    void ShowTotalResult(std::vector<RewardGoodShowData> rewardList);
    void End();

    static Ref<GachaShowManager> _instance;
    Action _endAction;
};

}  // namespace vyr
