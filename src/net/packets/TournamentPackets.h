// The tournament.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestTournamentGetInfo : Request<PacketType::TournamentGetInfo> {
    FIELDS()
};
// The same TournamentInstance comes back from get, reset and match clear, so one path can take
// over the state from all three.
struct ResponseTournamentGetInfo : Response<PacketType::TournamentGetInfo> {
    std::shared_ptr<TournamentInstance> Tournament;
    FIELDS(Tournament)
};

struct RequestTournamentReset : Request<PacketType::TournamentReset> {
    uint8_t TournamentLevel = 0;
    FIELDS(TournamentLevel)
};
struct ResponseTournamentReset : Response<PacketType::TournamentReset> {
    std::shared_ptr<TournamentInstance> Tournament;
    FIELDS(Tournament)
};

struct RequestTournamentMatchStart : Request<PacketType::TournamentMatchStart> {
    uint8_t CurrentRound = 0;
    As<uint8_t, vyr::DeckType> DeckType{};
    FIELDS(CurrentRound, DeckType)
};
struct ResponseTournamentMatchStart : Response<PacketType::TournamentMatchStart> {
    FIELDS()
};

// Names no round: it can only mean the match that RequestTournamentMatchStart opened with its
// CurrentRound, so that one has to go first.
struct RequestTournamentMatchClear : Request<PacketType::TournamentMatchClear> {
    bool IsWin = false;
    // Health has to fit 0 to 255 here; a raw 300 would be cut to 44.
    Dict<uint64_t, uint8_t> UnitHealth;
    // Same key and value types as in RequestStageClear.
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(IsWin, UnitHealth, AddUnitFanCoins)
};
struct ResponseTournamentMatchClear : Response<PacketType::TournamentMatchClear> {
    std::shared_ptr<TournamentInstance> Tournament;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Tournament, Rewards)
};

}  // namespace vyr
