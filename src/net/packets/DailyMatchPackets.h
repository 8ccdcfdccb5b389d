// The daily match.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestDailyMatchGetInfo : Request<PacketType::DailyMatchGetInfo> {
    DateTime Today;
    int32_t SelectSchool = 0;
    FIELDS(Today, SelectSchool)
};
struct ResponseDailyMatchGetInfo : Response<PacketType::DailyMatchGetInfo> {
    int32_t School1 = 0;
    int32_t School2 = 0;
    // A school id of the same type as the two above, so it can be compared with them directly.
    int32_t MySchool = 0;
    // No health values come with the flag, so a reset has to work from data the receiver already
    // has.
    bool NeedResetHealth = false;
    FIELDS(School1, School2, MySchool, NeedResetHealth)
};

struct RequestDailyMatchStart : Request<PacketType::DailyMatchStart> {
    DateTime Now;
    As<uint8_t, DeckType> UseDeckType{};
    FIELDS(Now, UseDeckType)
};
// Brings the opponent's deck, units and coach together, so they can be set up from this one
// answer.
struct ResponseDailyMatchStart : Response<PacketType::DailyMatchStart> {
    Text TargetPlayerName;
    int32_t TargetPlayerTotalExp = 0;
    std::shared_ptr<DeckInstance> TargetDeck;
    List<std::shared_ptr<UnitInstance>> TargetUnits;
    std::shared_ptr<CoachInstance> TargetCoach;
    FIELDS(TargetPlayerName, TargetPlayerTotalExp, TargetDeck, TargetUnits, TargetCoach)
};

// IsWin is sent apart from the two scores, so the sender has to keep them in agreement: 3 against
// 1 goes with true.
struct RequestDailyMatchClear : Request<PacketType::DailyMatchClear> {
    uint32_t SeasonId = 0;
    int32_t MyDeckAtk = 0;
    int32_t MyDeckDef = 0;
    uint64_t MyBestUnitId = 0;
    uint16_t TotalSkillCounter = 0;
    uint8_t MyTotalScore = 0;
    uint8_t TargetTotalScore = 0;
    bool IsWin = false;
    // Keyed by 64-bit unit id, so a unit has one entry, with health limited to 0 to 255.
    Dict<uint64_t, uint8_t> UnitHealth;
    FIELDS(SeasonId, MyDeckAtk, MyDeckDef, MyBestUnitId, TotalSkillCounter, MyTotalScore, TargetTotalScore,
           IsWin, UnitHealth)
};
struct ResponseDailyMatchClear : Response<PacketType::DailyMatchClear> {
    std::shared_ptr<vyr::Rewards> Rewards;
    int32_t DailyMatchPoint = 0;
    FIELDS(Rewards, DailyMatchPoint)
};

}  // namespace vyr
