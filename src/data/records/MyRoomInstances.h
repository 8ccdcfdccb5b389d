// A player's rooms: spaces that open and close, the objects in them, who works there, and the coins they
// make.
#pragma once
#include "data/records/IUnit.h"
#include "data/records/PlayerInstance.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/RewardInstance.h"

namespace vyr {

class MyRoomInstance : public RewardInstance {
  public:
    CLASS_ENUM(OpenState, int32_t, None, Open, Close, Prepare)

    uint8_t RoomId = 0;
    DateTime OpenDate;  // when the preparation or the open time began
    As<uint8_t, OpenState> State{};
    uint16_t ExtensionCnt = 0;
    Array<uint64_t> SetOperatorIds{Present};              // by position; 0 for an empty one
    Array<RewardInstanceType> SetOperatorTypes{Present};  // of the same length

    RewardInstanceType Type() const override { return RewardInstanceType::MyRoom; }
    int32_t MaxBeautyPoint() const { return Info().MaxBeautyPoint; }
    void SetOpen(DateTime openDate);
    void SetPrepare(DateTime startDate);                        // a room without preparation opens at once
    int32_t GetLeftSecondsToFinishPrepare(DateTime now) const;  // -1: not preparing
    int32_t GetImmediateFinishPrepareRubyPrice(DateTime now) const;
    void RefreshOpenState(DateTime now);
    DateTime GetExpireDate() const;
    // Positions count from 1
    void SetOperator(int32_t position, uint64_t operatorId, RewardInstanceType operatorType);
    static int32_t GetOperatorBonusCoin(const IUnit& target);  // an hour

    // The coins made since the hour of the last reward. Those who work lose health.
    template <class Units, class Coaches>
    int32_t MakeSaveCoins(uint32_t latestRewardTimeId, DateTime now, const Units& units,
                          const Coaches& coaches, int32_t beautyPoint) {
        return MakeSaveCoins(latestRewardTimeId, now, FindIn(units, coaches), beautyPoint);
    }
    using FindOperator = std::function<IUnit*(RewardInstanceType type, uint64_t id)>;
    int32_t MakeSaveCoins(uint32_t latestRewardTimeId, DateTime now, const FindOperator& findOperator,
                          int32_t beautyPoint);

    template <class Units, class Coaches>
    static FindOperator FindIn(const Units& units, const Coaches& coaches) {
        return [&](RewardInstanceType type, uint64_t id) -> IUnit* {
            auto find = [id](const auto& records) -> IUnit* {
                auto* record = records.Find(id);
                return record ? &**record : nullptr;
            };
            if (type == RewardInstanceType::Unit) return find(units);
            return type == RewardInstanceType::Coach ? find(coaches) : nullptr;
        };
    }

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    NAMED_FIELDS(RoomId, OpenDate, State, ExtensionCnt, SetOperatorIds, SetOperatorTypes)

  private:
    const MyRoomInfo::RoomData& Info() const;
};

class MyRoomObjectInstance : public RewardInstance {
  public:
    uint64_t Seq = 0;
    uint8_t RoomId = 0;
    int32_t ClassId = 0;
    int16_t PosX = 0;
    int16_t PosY = 0;
    int16_t Height = 0;
    bool IsFlip = false;
    uint64_t OperatorId = 0;  // who works at it
    As<uint8_t, RewardInstanceType> OperatorType{};
    DateTime OperateDate;   // start of the running cool time
    int32_t SaveCount = 0;  // rewards that wait
    uint64_t HelpUnitId = 0;

    RewardInstanceType Type() const override { return RewardInstanceType::MyRoomObject; }
    void SetOperator(uint64_t operatorId, RewardInstanceType operatorType, DateTime now);
    static DateTime GetSaveCountDate(DateTime expireDate, DateTime now) { return std::min(expireDate, now); }
    // Adds the rewards made until then; they cost the operator's health and room coins.
    bool UpdateSaveCount(DateTime expireDate, IUnit* target, int32_t& leftCoin);
    FIELDS(Seq, RoomId, ClassId, PosX, PosY, Height, IsFlip, OperatorId, OperatorType, OperateDate, SaveCount,
           HelpUnitId)
};

class MyRoomInvenInstance : public RewardInstance {
  public:
    int32_t ObjectClassId = 0;
    uint8_t Level = 0;
    uint16_t StackCount = 0;  // held and not placed
    DateTime LevelUpStart;
    DateTime LatestBuyDate;

    RewardInstanceType Type() const override { return RewardInstanceType::MyRoomInven; }
    bool IsPlayingLevelUp() const { return LevelUpStart > DateTime(2000, 1, 1); }
    int32_t GetLeftLevelUpTime(DateTime now) const;  // in seconds; -1: none runs
    FIELDS(ObjectClassId, Level, StackCount, LevelUpStart, LatestBuyDate)
};

// What all rooms of a player have together. Hours are counted from BasicDate: a time id.
struct MyRoomProperty : SerializeData {
    static const DateTime BasicDate;

    uint32_t LatestRewardTimeId = 0;  // the hour up to which coins were made
    int32_t SaveCoin = 0;
    int32_t BeautyRewardStep = 0;
    int32_t BestBeautyPoint = 0;
    uint32_t SumLikeCnt = 0;
    int32_t BackGround = 0;
    bool FirstReward = false;  // was taken

    static uint32_t GetTimeId(DateTime date);
    static DateTime GetDateTimeFromTimeId(uint32_t timeId);
    void SetSaveCoin(int32_t coin);  // at most what can be kept

    // Makes the coins of all hours until now, up to the ceiling.
    template <class Rooms, class Units, class Coaches>
    bool RefreshMyRoomSaveCoins(const Rooms& rooms, DateTime now, const Units& units, const Coaches& coaches,
                                const Dict<uint8_t, int32_t>& beautyPoints) {
        std::vector<MyRoomInstance*> all;
        for (const auto& room : rooms) all.push_back(&*room);
        return RefreshSaveCoins(all, now, MyRoomInstance::FindIn(units, coaches), beautyPoints);
    }

    FIELDS(LatestRewardTimeId, SaveCoin, BeautyRewardStep, BestBeautyPoint, SumLikeCnt, BackGround,
           FirstReward)

    // ---- nobody uses these so far ----

    static uint32_t GetNextWeekTimeId(uint32_t timeId);

  private:
    bool RefreshSaveCoins(const std::vector<MyRoomInstance*>& rooms, DateTime now,
                          const MyRoomInstance::FindOperator& findOperator,
                          const Dict<uint8_t, int32_t>& beautyPoints);
};

struct MyRoomLikeInstance : SerializeData {
    static constexpr int32_t MaxLikeCount = 30;

    Inline<PlayerSimpleInstance> Player;
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    DateTime LikeDate;
    int32_t DeckAtk = 0;
    int32_t DeckDef = 0;
    FIELDS(Player, Outline, LikeDate, DeckAtk, DeckDef)
};

struct MyRoomGiveLikeInstance : SerializeData {
    uint32_t PlayerId = 0;
    DateTime LikeDate;
    FIELDS(PlayerId, LikeDate)
};

struct MyRoomHelpInstance : SerializeData {
    uint32_t HelperId = 0;
    Text HelperName;
    int32_t HelperTotalExp = 0;
    int32_t ObjectClassId = 0;
    DateTime HelpDate;
    FIELDS(HelperId, HelperName, HelperTotalExp, ObjectClassId, HelpDate)
};

}  // namespace vyr
