// The small gacha game.
#pragma once
#include "data/records/MiniGachaGameInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Carries just the points, without the schedule they belong to.
struct ResponseMiniGachaGameAddPoint : Response<PacketType::MiniGachaGameAddPoint> {
    int32_t MiniGachaPoint = 0;
    FIELDS(MiniGachaPoint)
};

struct RequestMiniGachaGamePlay : Request<PacketType::MiniGachaGamePlay> {
    uint32_t ScheduleId = 0;
    // The hit is reported by the sender, while the ball result and slots come back in the
    // response.
    As<uint8_t, MiniGachaGameInfo::HitResultType> HitResult{};
    FIELDS(ScheduleId, HitResult)
};
struct ResponseMiniGachaGamePlay : Response<PacketType::MiniGachaGamePlay> {
    As<uint8_t, MiniGachaGameInfo::BallResultType> BallResult{};
    // Three separate bytes instead of a list, so there are three slots in every answer and their
    // order is fixed by name.
    uint8_t SlotGoodIndex1 = 0;
    uint8_t SlotGoodIndex2 = 0;
    uint8_t SlotGoodIndex3 = 0;
    std::shared_ptr<PlayerMiniGachaGameInstance> MiniGame;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(BallResult, SlotGoodIndex1, SlotGoodIndex2, SlotGoodIndex3, MiniGame, Rewards)
};

// Needs a ScheduleId, so the player's record is fetched for one schedule at a time.
struct RequestMiniGachaGameGetMine : Request<PacketType::MiniGachaGameGetMine> {
    uint32_t ScheduleId = 0;
    FIELDS(ScheduleId)
};
struct ResponseMiniGachaGameGetMine : Response<PacketType::MiniGachaGameGetMine> {
    // The same record type as in the play response, and null until filled in.
    std::shared_ptr<PlayerMiniGachaGameInstance> MiniGame;
    FIELDS(MiniGame)
};

struct ResponseMiniGachaGameGetSchedule : Response<PacketType::MiniGachaGameGetSchedule> {
    List<std::shared_ptr<MiniGachaGameScheduleInstance>> Schedules;
    FIELDS(Schedules)
};

}  // namespace vyr
