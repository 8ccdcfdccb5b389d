// Matches against the squads of other players.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/RankInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestPvpMatchStart : Request<PacketType::PvpMatchStart> {
    uint32_t SeasonId = 0;
    // The opponent's id goes with IsBot, so a receiver should look at both before it looks the id
    // up.
    uint32_t TargetId = 0;
    bool IsBot = false;
    // The enum is written with vyr:: because the member hides its name inside the struct.
    As<uint8_t, vyr::DeckType> DeckType{};
    FIELDS(SeasonId, TargetId, IsBot, DeckType)
};
struct ResponsePvpMatchStart : Response<PacketType::PvpMatchStart> {
    Text TargetPlayerName;
    int32_t TargetPlayerTotalExp = 0;
    // Deck, units and coach come as separate members, so the receiver has the opponent's whole
    // squad from one answer and needs no further fetch.
    std::shared_ptr<DeckInstance> TargetDeck;
    List<std::shared_ptr<UnitInstance>> TargetUnits;
    std::shared_ptr<CoachInstance> TargetCoach;
    // Starts at 0, not 1, so a sender has to set it even when there is no streak, if the receiver
    // multiplies by it.
    float StreakFactor = 0;
    FIELDS(TargetPlayerName, TargetPlayerTotalExp, TargetDeck, TargetUnits, TargetCoach, StreakFactor)
};

struct RequestPvpGetInfo : Request<PacketType::PvpGetInfo> {
    // Chooses the kind of season to ask about, and the same value comes back in the answer, where
    // it decides how the season is read.
    As<uint8_t, RankContentType> ContentType{};
    uint32_t SeasonId = 0;
    FIELDS(ContentType, SeasonId)
};
struct ResponsePvpGetInfo : Response<PacketType::PvpGetInfo> {
    // Must match the real type of SeasonPvp. A RealPvp answer holding a SeasonPvpInstance would be
    // written without complaint and then read as the wrong type.
    As<uint8_t, RankContentType> ContentType{};
    uint32_t RewardSeasonId = 0;  // an ended one whose reward still waits; 0: none
    // A SeasonRealPvpInstance for RealPvp, else a SeasonPvpInstance
    std::shared_ptr<SeasonBasicInstance> SeasonPvp;

    // Writing needs no choice of type, since the pointer already holds the right record. Just the
    // reading side has to branch.
    void Serialize(Bytes buffer, int32_t& index) const override {
        WriteFields(buffer, index, ContentType, RewardSeasonId, SeasonPvp);
    }
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    // Keeps the order that Serialize and Deserialize use; a new member has to be added in all
    // three places.
    NAMED_FIELDS(ContentType, RewardSeasonId, SeasonPvp)
};

struct RequestPvpGetReward : Request<PacketType::PvpGetReward> {
    As<uint8_t, RankContentType> ContentType{};
    // The id to send is the RewardSeasonId from ResponsePvpGetInfo. A 0 there means no reward is
    // waiting, so there is nothing to ask for.
    uint32_t RewardSeasonId = 0;
    FIELDS(ContentType, RewardSeasonId)
};
struct ResponsePvpGetReward : Response<PacketType::PvpGetReward> {
    As<uint8_t, RankContentType> ContentType{};
    uint32_t RewardSeasonId = 0;
    // Point, ranking and tier describe the ended season, not the running one, so they mustn't
    // overwrite the current season's values.
    int32_t RewardSeasonPoint = 0;
    int32_t RewardSeasonRanking = 0;
    uint8_t RewardSeasonTierIndex = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(ContentType, RewardSeasonId, RewardSeasonPoint, RewardSeasonRanking, RewardSeasonTierIndex,
           Rewards)
};

struct RequestPvpTakeDailyReward : Request<PacketType::PvpTakeDailyReward> {
    As<uint8_t, RankContentType> ContentType{};
    uint32_t SeasonId = 0;
    // The next step is requested and PvpReward comes back for the receiver to store.
    uint8_t NextPvpReward = 0;
    FIELDS(ContentType, SeasonId, NextPvpReward)
};
struct ResponsePvpTakeDailyReward : Response<PacketType::PvpTakeDailyReward> {
    uint8_t PvpReward = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PvpReward, Rewards)
};

struct RequestPvpGetDefRecord : Request<PacketType::PvpGetDefRecord> {
    FIELDS()
};
struct ResponsePvpGetDefRecord : Response<PacketType::PvpGetDefRecord> {
    List<std::shared_ptr<PvpRecordInstance>> PvpRecords;
    // Rewards can come along with the records, so even this plain fetch may change what the player
    // owns.
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PvpRecords, Rewards)
};

// Not an answer to a request of its own kind. The old and new ranking come together, so the change
// can be shown without an earlier copy: 120 and 95 make a rise of 25 places.
struct ResponsePvpResult : Response<PacketType::PvpResult> {
    int32_t ExPoint = 0;
    int32_t ExRanking = 0;
    int32_t Ranking = 0;
    int32_t DailyPvpRewardPoint = 0;
    // Always the plain season type, so FIELDS is enough and no branch on a content type is needed.
    std::shared_ptr<SeasonPvpInstance> SeasonPvp;
    FIELDS(ExPoint, ExRanking, Ranking, DailyPvpRewardPoint, SeasonPvp)
};

struct RequestPvpTakeCoolTimeReward : Request<PacketType::PvpTakeCoolTimeReward> {
    // Names the season the sender believes is running.
    uint32_t CurrentSeasonId = 0;
    FIELDS(CurrentSeasonId)
};
struct ResponsePvpTakeCoolTimeReward : Response<PacketType::PvpTakeCoolTimeReward> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct ResponsePvpStackCoinInfo : Response<PacketType::PvpStackCoinInfo> {
    // The stack comes with its date, so both should be stored together; a new count with an old
    // date would give a wrong wait.
    int32_t PvpCoinStack = 0;
    DateTime PvpCoinCoolTimeDate;
    FIELDS(PvpCoinStack, PvpCoinCoolTimeDate)
};

// Reports how a match ended, and has no answer of its own kind.
struct RequestPvpMatchClear : Request<PacketType::PvpMatchClear> {
    uint32_t SeasonId = 0;
    bool IsWin = false;
    int32_t MyDeckAtk = 0;
    int32_t MyDeckDef = 0;
    // The best unit is named by its own id, the same kind of key that AddUnitFanCoins uses. It
    // stays 0 if the sender sets none.
    uint64_t MyBestUnitId = 0;
    uint16_t TotalSkillCounter = 0;
    // The last and total scores are separate values for both sides. Each is a byte, so 256 would
    // wrap to 0.
    uint8_t MyLastScore = 0;
    uint8_t TargetLastScore = 0;
    uint8_t MyTotalScore = 0;
    uint8_t TargetTotalScore = 0;
    // Amounts to add for each unit id, not new totals.
    Dict<uint64_t, int32_t> AddUnitFanCoins;
    FIELDS(SeasonId, IsWin, MyDeckAtk, MyDeckDef, MyBestUnitId, TotalSkillCounter, MyLastScore,
           TargetLastScore, MyTotalScore, TargetTotalScore, AddUnitFanCoins)
};

// Takes no season or target, so the receiver has to know both from elsewhere.
struct RequestPvpForceChangeTargets : Request<PacketType::PvpForceChangeTargets> {
    FIELDS()
};
struct ResponsePvpForceChangeTargets : Response<PacketType::PvpForceChangeTargets> {
    // The new targets aren't in this answer; it carries rewards alone.
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
