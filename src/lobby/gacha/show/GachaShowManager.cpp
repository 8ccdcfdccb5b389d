#include "lobby/gacha/show/GachaShowManager.h"

#include "client/Gains.h"
#include "data/records/ScheduleInstances.h"
#include "engine/Bound.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::GachaShowManager)

namespace vyr {

Ref<GachaShowManager> GachaShowManager::_instance;

GachaShowManager* GachaShowManager::GetInstance(Object* parent) {
    if (!_instance) {
        Object* object = Object::Create("GachaShowManager", parent);
        _instance = object->AddComponent<GachaShowManager>();
        _instance->Off();
    }
    if (_instance->GetObject()->Parent() != parent) _instance->GetObject()->SetParentAtOrigin(parent);
    return _instance;
}

GachaShowManager* GachaShowManager::GetInstance() { return _instance; }

void GachaShowManager::OnWake() { Open(); }

void GachaShowManager::Play(GachaType gachaType, int32_t gachaClassId, std::vector<RewardGoodFixed> gachaList,
                            std::vector<int32_t> changeRewardIndexList,
                            std::vector<RewardGoodShowData> rewardList) {
    ShowTotalResult(std::move(rewardList));
}

void GachaShowManager::Play(std::shared_ptr<GachaScheduleInstance> schedule, GachaBuyType buyType,
                            std::vector<RewardGoodFixed> gachaList,
                            std::vector<int32_t> changeRewardIndexList,
                            std::vector<RewardGoodShowData> rewardList, RewardGoodFixed mileageReward) {
    ShowTotalResult(std::move(rewardList));
}

void GachaShowManager::ShowTotalResult(std::vector<RewardGoodShowData> rewardList) {
    On();
    StartRoutine([this, rewardList = std::move(rewardList)]() -> Routine {
        co_await NextFrame();  // callers set the end action right after Play
        FrontUiManager::ShowCommonReward(Gains{.Goods = rewardList}, Bound(this, &GachaShowManager::End));
    });
}

void GachaShowManager::End() {
    Off();
    RegachaRefreshAction = nullptr;
    if (Action end = std::exchange(_endAction, nullptr)) end();
}

}  // namespace vyr
