// The tournament.
#pragma once
#include "data/tables/GameEnums.h"
#include "net/Packet.h"

namespace vyr {

struct RequestTournamentGetInfo : Request<PacketType::TournamentGetInfo> { FIELDS() };

struct RequestTournamentReset : Request<PacketType::TournamentReset> {
    uint8_t TournamentLevel = 0;
    FIELDS(TournamentLevel)
};

struct RequestTournamentMatchStart : Request<PacketType::TournamentMatchStart> {
    uint8_t CurrentRound = 0;
    As<uint8_t, vyr::DeckType> DeckType{};
    FIELDS(CurrentRound, DeckType)
};
struct ResponseTournamentMatchStart : Response<PacketType::TournamentMatchStart> { FIELDS() };

struct RequestTournamentMatchClear : Request<PacketType::TournamentMatchClear> {
    bool IsWin = false;
    Dict<uint64_t, uint8_t> UnitHealth;
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(IsWin, UnitHealth, AddUnitFanCoins)
};

}  // namespace vyr
