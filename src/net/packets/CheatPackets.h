// What developers may do.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestCheatGachaUnit : Request<PacketType::CheatGachaUnit> {
    FIELDS()
};
struct ResponseCheatGachaUnit : Response<PacketType::CheatGachaUnit> {
    // The type is written as vyr::Rewards because the member takes the same name inside the
    // struct.
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestCheatGoods : Request<PacketType::CheatGoods> {
    As<int32_t, vyr::GoodType> GoodType{};
    // Both values are listed in FIELDS whatever GoodType holds, so a sender that sets just one
    // leaves the other at 0.
    int32_t TypeValue = 0;
    int32_t TypeValue2 = 0;
    int32_t AddCnt = 0;
    FIELDS(GoodType, TypeValue, TypeValue2, AddCnt)
};
struct ResponseCheatGoods : Response<PacketType::CheatGoods> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestCheatUnitFullHealth : Request<PacketType::CheatUnitFullHealth> {
    FIELDS()
};
// Carries no unit data, so the receiver has to refill health in its own records.
struct ResponseCheatUnitFullHealth : Response<PacketType::CheatUnitFullHealth> {
    FIELDS()
};

// AddCheatPackets registers no response for this packet type, nor for the three requests below.
struct RequestCheatNewMail : Request<PacketType::CheatNewMail> {
    FIELDS()
};

struct RequestCheatVyrPassAddPoint : Request<PacketType::CheatVyrPassAddPoint> {
    int32_t AddPoint = 0;
    FIELDS(AddPoint)
};

struct RequestCheatQuestClear : Request<PacketType::CheatQuestClear> {
    // The two ids share a type, so swapping them compiles unnoticed.
    uint32_t EventId = 0;
    uint32_t QuestId = 0;
    bool IsClanQuest = false;
    FIELDS(EventId, QuestId, IsClanQuest)
};

struct RequestCheatClearTuto : Request<PacketType::CheatClearTuto> {
    FIELDS()
};

}  // namespace vyr
