// What can be placed in the personal room: floors, walls, furniture; some give a buff or make goods.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"
#include "data/enums/GameEnums.h"
#include "data/tables/GrowableStat.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class MyRoomObjectInfo : public CommonInfo {
  public:
    static constexpr int32_t MaxStackCount = 99;

    CLASS_ENUM(ObjectType, int32_t, None, Floor, Wall, WallObjectS, WallObjectM, WallObjectL, FurnitureS,
               FurnitureM, FurnitureL, SpecialFurniture, BuffFurniture, Carpet, Background)

    struct LevelUpData {
        uint8_t NextLevel;
        PropertyType PriceType1;
        int32_t PriceCount1;
        PropertyType PriceType2;
        int32_t PriceCount2;
        int32_t NeedMinutes;

        explicit LevelUpData(const XElement& e);
    };

    // A buff for the owner's units in matches.
    class BattleBuffData : public XElementData {
      public:
        int32_t BuffClassId = 0;
        GrowableStat Power;  // the buff's level by the object's
        int32_t ImgId = 0;

        void SetData(const XElement& e) override;
        int32_t GetBattleBuffLevel(int32_t objectLevel) const;
    };

    // Goods that a unit or coach makes at the object.
    class CoolTimeRewardData : public XElementData {
      public:
        struct CoolTimeOperatorSetData {
            int32_t PosX = 0;  // cells from the object
            int32_t PosY = 0;
            bool IsTopDir = false;
            bool IsLeftDir = false;
            float Lift = 0;           // the feet stand so high above the floor; in hundredths of a world unit
            std::string WaitAniName;  // between two pieces of work; none: as anywhere
            std::vector<std::string> AniNames;
        };

        int32_t CoolTimeMinutes = 0;  // for one reward
        int32_t UseHealthForOneReward = 0;
        int32_t UseMyRoomCoinForOneReward = 0;
        int32_t MaxSaveCount = 0;
        Array<int32_t> GoodUnitClassIds;  // these do it better
        Array<int32_t> GoodCoachClassIds;
        bool UseSchoolBonus = false;  // and so do members of the current bonus school
        float LevelBonusCountPercent = 0;
        std::vector<RewardGoodFixed> Rewards;
        int32_t RewardImgId = 0;
        CoolTimeOperatorSetData OperatorSetData;

        void SetData(const XElement& e) override;
    };

    int32_t BeautyPoint = 0;
    std::vector<LevelUpData> LevelUps;  // by rising level
    ObjectType Type{};
    int32_t Width = 0;  // in cells; a flipped object swaps both
    int32_t Length = 0;
    bool UseStack = false;
    PropertyType SellPropertyType{};  // None: cannot be sold
    int32_t SellPropertyCount = 0;
    std::shared_ptr<const BattleBuffData> BattleBuff;          // none for most objects
    std::shared_ptr<const CoolTimeRewardData> CoolTimeReward;  // likewise
    uint8_t MaxLevel = 1;
    int32_t ImgId = 0;
    float ColliderAngle = 0;  // in degrees
    int32_t HeightLength = 0;
    int32_t HeightBase = 0;
    int32_t HeightLimit = 0;
    Vec2 FocusPos;  // in hundredths of a world unit, here and below
    Vec2 ColliderPos;
    Vec2 ColliderSize;
    bool IsUseFlipImg = false;  // has a picture of its own for the flipped placement
    int32_t ThemaId = 0;
    std::vector<Vec2> Seats;  // where people can sit down: cells from the object

    const LevelUpData* GetLevelUpData(int32_t nextLevel) const;  // none beyond the highest level

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
