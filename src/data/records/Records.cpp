/*
 * Supplies the functions through which the tables and the reward base class reach the concrete
 * records. InitRecords hands over a factory that turns a reward type into an empty record, and a
 * calculator that works out the power of a stage's unit, then sets up the static part of the
 * schedules. Until it has run, neither function is registered from here.
 */
#include "data/records/Records.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/GachaInstances.h"
#include "data/records/ItemInstances.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleBasic.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleStat.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/StageInfo.h"

namespace vyr {

namespace {

// Each call makes a fresh record with default values. A type without a case gives null, so a new
// kind of reward that is to be made by type needs a case here.
std::shared_ptr<RewardInstance> MakeReward(RewardInstanceType type) {
    switch (type) {
        case RewardInstanceType::Unit: return std::make_shared<UnitInstance>();
        case RewardInstanceType::Equipment: return std::make_shared<EquipmentInstance>();
        case RewardInstanceType::StackItem: return std::make_shared<StackItemInstance>();
        case RewardInstanceType::VyrPass: return std::make_shared<VyrPassInstance>();
        case RewardInstanceType::Coach: return std::make_shared<CoachInstance>();
        case RewardInstanceType::Charm: return std::make_shared<CharmInstance>();
        case RewardInstanceType::ActEvent: return std::make_shared<ActEventInstance>();
        case RewardInstanceType::Emoticon: return std::make_shared<EmoticonInstance>();
        case RewardInstanceType::GachaBilling: return std::make_shared<PlayerGachaBillingInstance>();
        case RewardInstanceType::MyRoomInven: return std::make_shared<MyRoomInvenInstance>();
        case RewardInstanceType::MyRoomObject: return std::make_shared<MyRoomObjectInstance>();
        case RewardInstanceType::MyRoom: return std::make_shared<MyRoomInstance>();
        case RewardInstanceType::PlayerTitleItem: return std::make_shared<PlayerTitleItemInstance>();
        default: return nullptr;
    }
}

StageInfo::Power GetPower(const StageInfo::UnitData& unit) {
    VyrBattleStat stat;
    // Looks the unit up at the time of the call, so the unit tables must be loaded by then. Only
    // tier, rank and level come from the stage; the other inputs are zero or empty.
    stat.SetStat(*InfoManager::UnitInfos().At(unit.UnitClassId), unit.Tier, unit.Rank, unit.Level, 0, 0, 0,
                 {}, {});
    return {stat.GetTotalAtk(), stat.GetTotalDef()};
}

}  // namespace

void InitRecords() {
    RewardInstance::SetFactory(MakeReward);
    StageInfo::SetPowerCalculator(GetPower);
    ScheduleInstance::InitStatic();
}

}  // namespace vyr
