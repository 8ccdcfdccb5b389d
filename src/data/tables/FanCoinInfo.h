// Fans that units win with their plays, and the stats that fan coins raise.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"
#include "data/tables/GrowableStat.h"
#include "data/tables/PlayerBuffKey.h"
#include "data/tables/SkillInfo.h"

namespace vyr {

using GetPlayerBuffDelegate = std::function<const Dict<PlayerBuffKey, float>&()>;

class FanCoinInfo {
  public:
    CLASS_ENUM(BallResult, int32_t, None, Success, Normal, Failed)

    struct FanFactor {  // in percent
        vyr::UnitType UnitType;
        int32_t UnitFanPercent;
        int32_t TeamFanPercent;

        explicit FanFactor(const XElement& e);
    };

    struct FanUnitRank {
        uint8_t Rank;
        GrowableStat ExtraFan;

        explicit FanUnitRank(const XElement& e);
    };

    struct FanUnit {
        Dict<uint8_t, FanUnitRank> FanUnitRanks;  // absent without the element

        FanUnit() = default;
        explicit FanUnit(const XElement& e);
    };

    struct ActionResult {
        uint8_t ActionId;
        int32_t Probability;
        int32_t AddFan;
        int32_t SumProbability = 0;  // up to and with this one

        explicit ActionResult(const XElement& e);
    };

    struct BallAction {
        vyr::FanCoinInfo::BallResult BallResult;
        std::vector<ActionResult> ActionDetails;  // the likely ones first
        int32_t TotalActionProbability = 0;

        explicit BallAction(const XElement& e);
    };

    struct BattleAction {
        SkillInfo::SkillType SkillType;
        Dict<BallResult, BallAction> BallActions;

        explicit BattleAction(const XElement& e);
    };

    struct BattleFanData {
        int32_t FeverModeReceive = 0;  // receives in a row that start the fever mode
        int32_t FeverModePercent = 0;
        int32_t MaxAddUnitFanCoinInBattle = 0;
        Dict<UnitType, FanFactor> FanFactors;  // absent without the element
        vyr::FanCoinInfo::FanUnit FanUnit;
        Dict<SkillInfo::SkillType, BattleAction> BattleActions;

        BattleFanData() = default;
        explicit BattleFanData(const XElement& e);
    };

    struct RankLevel {
        uint8_t NeedUnitRank = 0;
        uint8_t MaxStatLevel = 0;
    };

    struct UnitStatLevelUp {
        vyr::UnitType UnitType;
        std::vector<int32_t> LevelUpPirces;  // entry i leads to level i + 1

        explicit UnitStatLevelUp(const XElement& e);
        int32_t GetLevelUpPrice(int32_t nextLevel) const;  // beyond the list the last one
    };

    struct UnitStatData {
        Dict<uint8_t, RankLevel> RankLevels;
        Dict<UnitType, UnitStatLevelUp> UnitStatLevelUps;

        UnitStatData() = default;
        explicit UnitStatData(const XElement& e);
    };

    static inline bool UseFanCoin = true;  // whether the player has this content

    explicit FanCoinInfo(const XElement& category);

    int32_t NeedPlayerLevel = 0;
    int32_t MaxUnitFanCoin = 0;
    int32_t MaxFanCoin = 0;
    BattleFanData BattleFan;
    UnitStatData UnitStat;

    bool CanStatLevelUp(UnitType unitType, uint8_t rank, int32_t nextLevel) const;
    int32_t GetStatLevelUpPrice(UnitType unitType, int32_t nextLevel) const;
};

}  // namespace vyr
