// The rules of the personal room: its spaces and what opens them, coins, beauty, and who works there how
// well.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

class MyRoomInfo {
  public:
    CLASS_ENUM(OpenCondition, int32_t, None, OverScore, ClearStage, OverLevel, OverUnitLevel, OverUnitRank,
               OverObjectCount)

    class FirstRewardData : public XElementData {
      public:
        std::vector<RewardGoodFixed> Goods;
        void SetData(const XElement& e) override;
    };

    class HelpRewardData : public XElementData {
      public:
        std::vector<RewardGoodFixed> Rewards;
        float SupportFactor = 0;
        void SetData(const XElement& e) override;
    };

    // Schools take turns: members of the current one work better.
    struct ObjectBonusSchoolData {
        DateTime BasicDate;
        int32_t RotationDay = 0;
        Array<int32_t> SchoolIds;

        ObjectBonusSchoolData() = default;
        explicit ObjectBonusSchoolData(const XElement& e);
        int32_t GetCurrentSchoolId(DateTime now) const;  // 0 without schools
        DateTime GetNextChangeDateTime(DateTime now) const;

      private:
        int32_t GetRotation(DateTime now) const;  // how many turns have passed
    };

    struct BeautyRewardStep {
        int32_t NeedBestBeauty;
        RewardGoodFixed Reward;

        explicit BeautyRewardStep(const XElement& e);
    };

    // What level, rank and tier of one who works in a room add.
    struct UnitRoomCoinFactor {
        vyr::UnitType UnitType;
        float LevelFactor;
        float RankFactor;
        float TierFactor;

        explicit UnitRoomCoinFactor(const XElement& e);
    };

    struct UnitObjectOperateFactor : UnitRoomCoinFactor {
        float GoodFactor;  // only for those whom the object suits

        explicit UnitObjectOperateFactor(const XElement& e);
    };

    struct RoomOpenCondition {
        OpenCondition Type;
        int32_t TypeValue1;
        int32_t TypeValue2;
        int32_t TypeValue3;

        explicit RoomOpenCondition(const XElement& e);
    };

    struct RoomData {
        uint8_t RoomId;
        int32_t MakeCoinPerHour;
        std::vector<RoomOpenCondition> OpenConditions;  // all must hold
        PropertyType OpenPriceType;
        int32_t OpenPriceValue;
        int32_t ReadyForOpenHours;  // below 1: opens at once
        int32_t OpenHours;          // of one rental; below 1: never ends
        int32_t FinishPreparePriceForOneMinute;
        int32_t MaxBeautyPoint;
        int32_t BaseFloorClassId;
        int32_t BaseWallClassId;
        int32_t TabOrder;
        int32_t DeployOrder;
        int32_t ImgId;
        Vec2 Pos;  // on the map of rooms

        explicit RoomData(const XElement& e);
        int32_t GetInstallLimitCount(MyRoomObjectInfo::ObjectType objectType) const;

      private:
        Dict<MyRoomObjectInfo::ObjectType, int32_t> _installLimitCounts;
    };

    static inline bool UseMyRoom = true;

    explicit MyRoomInfo(const XElement& category);  // without a document it stays empty

    int32_t NeedPlayerLevel = 0;
    int32_t MaxUnitInOneRoom = 0;
    double BeautyPointCoinFactor = 0;  // coins an hour for each beauty point
    int32_t UseHealthForOneHour = 0;
    int32_t MaxSaveCoins = 0;
    uint8_t MaxLeaseDate = 0;  // a rental can be extended when so many days are left at most
    uint8_t MaxLikeTryCnt = 0;
    uint8_t MaxHelpTryCnt = 0;
    int32_t LikeRewardGroup = 0;
    int32_t BaseBackgroundClassId = 0;
    std::shared_ptr<const FirstRewardData> FirstReward;
    std::shared_ptr<const HelpRewardData> HelpReward;
    ObjectBonusSchoolData ObjectBonusSchool;
    std::vector<BeautyRewardStep> BeautyRewardSteps;
    Dict<UnitType, UnitRoomCoinFactor> UnitRoomCoinFactors{Present};
    Dict<UnitType, UnitRoomCoinFactor> CoachRoomCoinFactors{Present};
    Dict<UnitType, UnitObjectOperateFactor> UnitObjectOperateFactors{Present};
    Dict<UnitType, UnitObjectOperateFactor> CoachObjectOperateFactors{Present};
    Dict<uint8_t, RoomData> RoomDatas{Present};
};

}  // namespace vyr
