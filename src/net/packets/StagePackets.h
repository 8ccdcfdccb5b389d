// Playing and skipping stages.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/StageInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestStageEnter : Request<PacketType::StageEnter> {
    int32_t StageClassId = 0;
    As<uint8_t, vyr::DeckType> DeckType{};
    // Both schedule ids stay 0 unless set, and the clear and skip requests carry the same pair.
    uint32_t ActEventScheduleId = 0;
    uint32_t EventStageScheduleId = 0;
    FIELDS(StageClassId, DeckType, ActEventScheduleId, EventStageScheduleId)
};
struct ResponseStageEnter : Response<PacketType::StageEnter> {
    int32_t StageClassId = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(StageClassId, Rewards)
};

// Repeats the stage, deck and schedule ids of RequestStageEnter, so it can be read without the
// enter packet before it.
struct RequestStageClear : Request<PacketType::StageClear> {
    int32_t StageClassId = 0;
    As<uint8_t, vyr::StageClearInstance::Star> Star{};
    As<uint8_t, vyr::DeckType> DeckType{};
    uint64_t MyMvpUnitId = 0;
    // Sixteen bits: after 65535 one more use would wrap to 0.
    uint16_t TotalSkillCounter = 0;
    uint32_t ActEventScheduleId = 0;
    uint32_t EventStageScheduleId = 0;
    // One entry for a key, so two gains of one unit, say 3 and 2, have to be summed to 5
    // beforehand.
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(StageClassId, Star, DeckType, MyMvpUnitId, TotalSkillCounter, ActEventScheduleId,
           EventStageScheduleId, AddUnitFanCoins)
};
struct ResponseStageClear : Response<PacketType::StageClear> {
    std::shared_ptr<StageClearInstance> StageClear;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(StageClear, Rewards)
};

// Has no deck, star or unit fields, and its answer brings rewards but no StageClearInstance.
struct RequestStageSkipTicket : Request<PacketType::StageSkipTicket> {
    int32_t StageClassId = 0;
    int16_t UseTicketCount = 0;
    uint32_t ActEventScheduleId = 0;
    uint32_t EventStageScheduleId = 0;
    FIELDS(StageClassId, UseTicketCount, ActEventScheduleId, EventStageScheduleId)
};
struct ResponseStageSkipTicket : Response<PacketType::StageSkipTicket> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
