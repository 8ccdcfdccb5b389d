// The daily stage.
#pragma once
#include "data/records/StageInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestDailyStageGetMine : Request<PacketType::DailyStageGetMine> {
    FIELDS()
};
struct ResponseDailyStageGetMine : Response<PacketType::DailyStageGetMine> {
    std::shared_ptr<DailyStageInstance> DailyStage;
    FIELDS(DailyStage)
};

struct RequestDailyStageStart : Request<PacketType::DailyStageStart> {
    DateTime Now;
    // One byte, so the count wraps to 0 after 255.
    uint8_t CurrentTryCount = 0;
    int32_t JoinPrice = 0;
    int32_t SelectedSchool = 0;
    bool UseSkipTicket = false;
    FIELDS(Now, CurrentTryCount, JoinPrice, SelectedSchool, UseSkipTicket)
};
// Has the same members as ResponseDailyStageClear, so one routine can apply the stage record and
// rewards of both.
struct ResponseDailyStageStart : Response<PacketType::DailyStageStart> {
    std::shared_ptr<DailyStageInstance> DailyStage;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(DailyStage, Rewards)
};

struct RequestDailyStageClear : Request<PacketType::DailyStageClear> {
    // Repeated from the start request, since no other field here says which school was played.
    int32_t SelectedSchool = 0;
    bool IsWin = false;
    // Coins per unit id; the amounts are signed and mean an addition, not a new total.
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(SelectedSchool, IsWin, AddUnitFanCoins)
};
struct ResponseDailyStageClear : Response<PacketType::DailyStageClear> {
    std::shared_ptr<DailyStageInstance> DailyStage;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(DailyStage, Rewards)
};

}  // namespace vyr
