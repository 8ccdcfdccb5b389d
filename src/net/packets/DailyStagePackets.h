// The daily stage.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestDailyStageGetMine : Request<PacketType::DailyStageGetMine> { FIELDS() };

struct RequestDailyStageStart : Request<PacketType::DailyStageStart> {
    DateTime Now;
    uint8_t CurrentTryCount = 0;
    int32_t JoinPrice = 0;
    int32_t SelectedSchool = 0;
    bool UseSkipTicket = false;
    FIELDS(Now, CurrentTryCount, JoinPrice, SelectedSchool, UseSkipTicket)
};

struct RequestDailyStageClear : Request<PacketType::DailyStageClear> {
    int32_t SelectedSchool = 0;
    bool IsWin = false;
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(SelectedSchool, IsWin, AddUnitFanCoins)
};

}  // namespace vyr
