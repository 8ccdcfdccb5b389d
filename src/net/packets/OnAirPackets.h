// The broadcast league: bets and its units.
#pragma once
#include "data/records/OnAirInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestOnAirGetInfo : Request<PacketType::OnAirGetInfo> {
    FIELDS()
};
struct ResponseOnAirGetInfo : Response<PacketType::OnAirGetInfo> {
    // The current and the former season have the same type, so only their place in FIELDS tells
    // them apart on the wire.
    std::shared_ptr<OnAirGameSeasonInstance> Season;
    std::shared_ptr<OnAirGameSeasonInstance> ExSeason;
    // This is a 32-bit number, while DayId in the betting requests is a uint8_t. Copying it there
    // narrows it: 256 would become 0.
    int32_t CurrentDayId = 0;
    List<std::shared_ptr<OnAirGameLeagueInstance>> Games;
    std::shared_ptr<OnAirBettingInstance> Betting;
    FIELDS(Season, ExSeason, CurrentDayId, Games, Betting)
};

struct RequestOnAirBettingGetRate : Request<PacketType::OnAirBettingGetRate> {
    // A day is named by season and day together, because a day number alone would repeat from one
    // season to the next.
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    FIELDS(SeasonId, DayId)
};
struct ResponseOnAirBettingGetRate : Response<PacketType::OnAirBettingGetRate> {
    // Both sides' counts are sent as plain numbers, so the rate has to be worked out by the
    // receiver.
    int32_t BettingCnt_1 = 0;
    int32_t BettingCnt_2 = 0;
    FIELDS(BettingCnt_1, BettingCnt_2)
};

struct RequestOnAirBettingAsk : Request<PacketType::OnAirBettingAsk> {
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    uint32_t GameId = 0;
    uint8_t SelectTeam = 0;
    // An amount to add, not the new total, so sending the same request twice asks for two
    // additions. One request can carry at most 255.
    uint8_t AddBettingCount = 0;
    FIELDS(SeasonId, DayId, GameId, SelectTeam, AddBettingCount)
};
struct ResponseOnAirBettingAsk : Response<PacketType::OnAirBettingAsk> {
    // The whole bet comes back, which spares the receiver from adding up the counts itself.
    std::shared_ptr<OnAirBettingInstance> Betting;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Betting, Rewards)
};

struct RequestOnAirBettingTakeReward : Request<PacketType::OnAirBettingTakeReward> {
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    FIELDS(SeasonId, DayId)
};
struct ResponseOnAirBettingTakeReward : Response<PacketType::OnAirBettingTakeReward> {
    // Members ending in _1 and _2 describe the two sides of one game. Keep the pairs together, as
    // a swapped pair has the same type and would still compile.
    int32_t School_1 = 0;
    int32_t School_2 = 0;
    uint8_t SetScore_1 = 0;
    uint8_t SetScore_2 = 0;
    uint8_t FinalScore_1 = 0;
    uint8_t FinalScore_2 = 0;
    int32_t Betting_1 = 0;
    int32_t Betting_2 = 0;
    std::shared_ptr<OnAirBettingInstance> Betting;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(School_1, School_2, SetScore_1, SetScore_2, FinalScore_1, FinalScore_2, Betting_1, Betting_2,
           Betting, Rewards)
};

struct RequestOnAirGetTvUnitStats : Request<PacketType::OnAirGetTvUnitStats> {
    FIELDS()
};
struct ResponseOnAirGetTvUnitStats : Response<PacketType::OnAirGetTvUnitStats> {
    List<std::shared_ptr<VyrTvUnitStatInstance>> AllTvUnitStats;
    // The flag covers TvUnitStats, which comes in pages; AllTvUnitStats is a separate list of the
    // same record type, so the two shouldn't be merged.
    bool IsEndPage = false;
    Array<std::shared_ptr<VyrTvUnitStatInstance>> TvUnitStats{Present};
    FIELDS(AllTvUnitStats, IsEndPage, TvUnitStats)
};

struct RequestOnAirTvUnitSell : Request<PacketType::OnAirTvUnitSell> {
    // The unit is named by its own 64-bit id, and the level goes along with it, so the sender must
    // fill in both.
    uint64_t UnitId = 0;
    int32_t UnitTvLevel = 0;
    FIELDS(UnitId, UnitTvLevel)
};
struct ResponseOnAirTvUnitSell : Response<PacketType::OnAirTvUnitSell> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
