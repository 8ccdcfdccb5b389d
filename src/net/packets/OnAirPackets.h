// The broadcast league: bets and its units.
#pragma once
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestOnAirGetInfo : Request<PacketType::OnAirGetInfo> { FIELDS() };

struct RequestOnAirBettingGetRate : Request<PacketType::OnAirBettingGetRate> {
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    FIELDS(SeasonId, DayId)
};
struct ResponseOnAirBettingGetRate : Response<PacketType::OnAirBettingGetRate> {
    int32_t BettingCnt_1 = 0;
    int32_t BettingCnt_2 = 0;
    FIELDS(BettingCnt_1, BettingCnt_2)
};

struct RequestOnAirBettingAsk : Request<PacketType::OnAirBettingAsk> {
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    uint32_t GameId = 0;
    uint8_t SelectTeam = 0;
    uint8_t AddBettingCount = 0;
    FIELDS(SeasonId, DayId, GameId, SelectTeam, AddBettingCount)
};

struct RequestOnAirBettingTakeReward : Request<PacketType::OnAirBettingTakeReward> {
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    FIELDS(SeasonId, DayId)
};

struct RequestOnAirGetTvUnitStats : Request<PacketType::OnAirGetTvUnitStats> { FIELDS() };

struct RequestOnAirTvUnitSell : Request<PacketType::OnAirTvUnitSell> {
    uint64_t UnitId = 0;
    int32_t UnitTvLevel = 0;
    FIELDS(UnitId, UnitTvLevel)
};
struct ResponseOnAirTvUnitSell : Response<PacketType::OnAirTvUnitSell> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
