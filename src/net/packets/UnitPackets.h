// Raising, changing and resetting units.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/UnitInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestUnitGetBuffCondition : Request<PacketType::UnitGetBuffCondition> {
    uint32_t EventId = 0;
    FIELDS(EventId)
};
// One page of conditions: a receiver that wants the whole set merges the entries by key until
// IsEndPage is true.
struct ResponseUnitGetBuffCondition : Response<PacketType::UnitGetBuffCondition> {
    bool IsEndPage = false;
    // Constructed with Present, unlike SkillLevelUps below, which is default-constructed.
    Dict<uint64_t, uint8_t> UnitConditions{Present};
    FIELDS(IsEndPage, UnitConditions)
};

struct RequestUnitTierUp : Request<PacketType::UnitTierUp> {
    uint64_t UnitId = 0;
    FIELDS(UnitId)
};
// The outcome reaches the receiver through Rewards alone; there is no unit record here.
struct ResponseUnitTierUp : Response<PacketType::UnitTierUp> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitUseExpPotion : Request<PacketType::UnitUseExpPotion> {
    // The id alone doesn't say what kind of thing it belongs to, so TargetType has to be set with
    // it. The same pair is used by the rank-up, piece and favorite requests.
    As<uint8_t, RewardInstanceType> TargetType{};
    uint64_t TargetId = 0;
    int32_t UseItemClassId = 0;
    int32_t UseItemCount = 0;
    FIELDS(TargetType, TargetId, UseItemClassId, UseItemCount)
};
struct ResponseUnitUseExpPotion : Response<PacketType::UnitUseExpPotion> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitSkillLevelUp : Request<PacketType::UnitSkillLevelUp> {
    uint64_t UnitId = 0;
    int32_t SkillClassId = 0;
    // The level to reach, not the number of levels: to go from 4 to 5 this is 5.
    uint8_t NextSkillLevel = 0;
    int32_t UseMasterPieceCount = 0;
    FIELDS(UnitId, SkillClassId, NextSkillLevel, UseMasterPieceCount)
};
struct ResponseUnitSkillLevelUp : Response<PacketType::UnitSkillLevelUp> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitSkillLevelUpAuto : Request<PacketType::UnitSkillLevelUpAuto> {
    uint64_t UnitId = 0;
    // Several skills in one request, keyed in the width of SkillClassId. A skill can have just one
    // entry, and there is no UseMasterPieceCount as in the single request.
    Dict<int32_t, uint8_t> SkillLevelUps;
    FIELDS(UnitId, SkillLevelUps)
};
struct ResponseUnitSkillLevelUpAuto : Response<PacketType::UnitSkillLevelUpAuto> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitRankUp : Request<PacketType::UnitRankUp> {
    As<uint8_t, RewardInstanceType> TargetType{};
    uint64_t TargetId = 0;
    // The rank to reach, so a repeated request doesn't ask for a further rank.
    uint8_t NextRank = 0;
    FIELDS(TargetType, TargetId, NextRank)
};
struct ResponseUnitRankUp : Response<PacketType::UnitRankUp> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

// Has the same fields as RequestUnitSkillBuy; the packet type tells the two apart, and only the
// purchase brings back rewards.
struct RequestUnitSelectWildSkill : Request<PacketType::UnitSelectWildSkill> {
    uint64_t UnitId = 0;
    int32_t SkillClassId = 0;
    FIELDS(UnitId, SkillClassId)
};
struct ResponseUnitSelectWildSkill : Response<PacketType::UnitSelectWildSkill> {
    FIELDS()
};

struct RequestUnitBuyPiece : Request<PacketType::UnitBuyPiece> {
    As<uint8_t, RewardInstanceType> TargetType{};
    uint64_t TargetId = 0;
    int32_t BuyCount = 0;
    FIELDS(TargetType, TargetId, BuyCount)
};
struct ResponseUnitBuyPiece : Response<PacketType::UnitBuyPiece> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitSkillBuy : Request<PacketType::UnitSkillBuy> {
    uint64_t UnitId = 0;
    int32_t SkillClassId = 0;
    FIELDS(UnitId, SkillClassId)
};
struct ResponseUnitSkillBuy : Response<PacketType::UnitSkillBuy> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitLock : Request<PacketType::UnitLock> {
    uint64_t UnitId = 0;
    // Says the wanted state instead of switching it, so sending true twice still means locked.
    bool IsLocked = false;
    FIELDS(UnitId, IsLocked)
};
// Empty, so the sender has to remember which unit and state it asked for when it updates its own
// copy.
struct ResponseUnitLock : Response<PacketType::UnitLock> {
    FIELDS()
};

struct RequestUnitCharmEquip : Request<PacketType::UnitCharmEquip> {
    uint64_t UnitId = 0;
    int32_t CharmClassId = 0;
    FIELDS(UnitId, CharmClassId)
};
struct ResponseUnitCharmEquip : Response<PacketType::UnitCharmEquip> {
    FIELDS()
};

struct RequestUnitCharmLevelUp : Request<PacketType::UnitCharmLevelUp> {
    uint64_t UnitId = 0;
    int32_t CharmClassId = 0;
    uint8_t CharmNextLevel = 0;
    FIELDS(UnitId, CharmClassId, CharmNextLevel)
};
struct ResponseUnitCharmLevelUp : Response<PacketType::UnitCharmLevelUp> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitFavorite : Request<PacketType::UnitFavorite> {
    As<uint8_t, RewardInstanceType> TargetType{};
    uint64_t TargetId = 0;
    // A wanted state, like IsLocked, and the answer is just as empty.
    bool IsFavorite = false;
    FIELDS(TargetType, TargetId, IsFavorite)
};
struct ResponseUnitFavorite : Response<PacketType::UnitFavorite> {
    FIELDS()
};

struct RequestUnitFanCoinStatUp : Request<PacketType::UnitFanCoinStatUp> {
    uint64_t UnitId = 0;
    uint8_t StatId = 0;
    // Sixteen bits, where skill and charm levels have eight, so stat levels can pass 255.
    uint16_t NextStatLevel = 0;
    FIELDS(UnitId, StatId, NextStatLevel)
};
struct ResponseUnitFanCoinStatUp : Response<PacketType::UnitFanCoinStatUp> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestUnitChangeModelId : Request<PacketType::UnitChangeModelId> {
    uint64_t UnitId = 0;
    int32_t ModelId = 0;
    FIELDS(UnitId, ModelId)
};
struct ResponseUnitChangeModelId : Response<PacketType::UnitChangeModelId> {
    // The whole unit comes back here, where the other answers of this group bring rewards,
    // conditions or nothing.
    std::shared_ptr<UnitInstance> Unit;
    FIELDS(Unit)
};

struct RequestUnitReset : Request<PacketType::UnitReset> {
    uint64_t UnitId = 0;
    // Names the kind of ticket by class; no count goes with it, unlike UseItemCount above.
    int32_t ResetTicketClassId = 0;
    FIELDS(UnitId, ResetTicketClassId)
};
struct ResponseUnitReset : Response<PacketType::UnitReset> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
