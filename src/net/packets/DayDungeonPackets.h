// Dungeons that are open on some weekdays.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/StageInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestDayDungeonGetMyInfo : Request<PacketType::DayDungeonGetMyInfo> {
    FIELDS()
};
struct ResponseDayDungeonGetMyInfo : Response<PacketType::DayDungeonGetMyInfo> {
    std::shared_ptr<PlayerDayDungeonInstance> DayDungeon;
    FIELDS(DayDungeon)
};

struct RequestDayDungeonBuyExtraCnt : Request<PacketType::DayDungeonBuyExtraCnt> {
    int32_t DungeonId = 0;
    // One byte, so a single request can ask for 255 at most.
    uint8_t BuyCnt = 0;
    int32_t BuyPrice = 0;
    FIELDS(DungeonId, BuyCnt, BuyPrice)
};
struct ResponseDayDungeonBuyExtraCnt : Response<PacketType::DayDungeonBuyExtraCnt> {
    std::shared_ptr<PlayerDayDungeonInstance> DayDungeon;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(DayDungeon, Rewards)
};

// The first half of a played stage; RequestDayDungeonStageClear later names the same dungeon and
// stage again.
struct RequestDayDungeonStageEnter : Request<PacketType::DayDungeonStageEnter> {
    int32_t DungeonId = 0;
    int32_t StageClassId = 0;
    FIELDS(DungeonId, StageClassId)
};
// Empty, because rewards for a played stage come with the clear response.
struct ResponseDayDungeonStageEnter : Response<PacketType::DayDungeonStageEnter> {
    FIELDS()
};

// Names a stage just as the enter request does, but its response already holds the rewards.
struct RequestDayDungeonSkipTicket : Request<PacketType::DayDungeonSkipTicket> {
    int32_t DungeonId = 0;
    int32_t StageClassId = 0;
    // A number, not a bool as in RequestDailyStageStart: 3 asks for three tickets.
    uint8_t UseSkipTicket = 0;
    FIELDS(DungeonId, StageClassId, UseSkipTicket)
};
struct ResponseDayDungeonSkipTicket : Response<PacketType::DayDungeonSkipTicket> {
    std::shared_ptr<PlayerDayDungeonInstance> DayDungeon;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(DayDungeon, Rewards)
};

struct RequestDayDungeonStageClear : Request<PacketType::DayDungeonStageClear> {
    int32_t DungeonId = 0;
    int32_t StageClassId = 0;
    // The enum is nested in StageClearInstance and paired with one byte.
    As<uint8_t, StageClearInstance::Star> ClearStar{};
    // Qualified with vyr:: because the member has the type's own name.
    As<uint8_t, vyr::DeckType> DeckType{};
    uint64_t MyMvpUnitId = 0;
    uint16_t TotalSkillCounter = 0;
    // Keyed by unit id like MyMvpUnitId; a unit without an entry gets no coins from this request.
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(DungeonId, StageClassId, ClearStar, DeckType, MyMvpUnitId, TotalSkillCounter, AddUnitFanCoins)
};
// Adds a StageClear record to what the skip response returns, so a handler shared by both must
// treat it separately.
struct ResponseDayDungeonStageClear : Response<PacketType::DayDungeonStageClear> {
    std::shared_ptr<StageClearInstance> StageClear;
    std::shared_ptr<PlayerDayDungeonInstance> DayDungeon;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(StageClear, DayDungeon, Rewards)
};

}  // namespace vyr
