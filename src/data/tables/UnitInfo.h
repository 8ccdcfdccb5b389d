// Units: every character card that a player can own and field.
#pragma once
#include "core/common/CommonBases.h"
#include "data/load/InfoDict.h"
#include "data/tables/StatTypes.h"

namespace vyr {

struct OverrideInfoUnit;

class UnitInfo : public CommonInfo {
  public:
    int32_t GroupId = 0;  // the versions of one character share it
    int32_t CharmGroup = 0;
    vyr::Position Position{};
    uint8_t School = 0;
    UnitType Type{};
    BattleAttribute Attribute{};
    float BallSpeedScale = 0;
    int32_t LevelStat = 0;   // LevelStatInfo
    int32_t OverallMin = 0;  // at level 1 and tier 1, without a rank
    int32_t OverallMax = 0;  // at level 99, tier 7 and the highest rank
    float AddOverallExtraLevel = 0;
    float AddOverallExtraTier = 0;
    bool IsUsable = false;
    int32_t FanCoinStatId = 0;
    Array<int32_t> ModelIds;  // the first is the usual one
    uint8_t BasicHealth = 0;
    bool IsUnique = false;  // a squad may hold more than one of the group
    bool IsUseOriginCloth = false;
    int32_t GachaTextId = 0;
    int32_t ImgId = 0;
    int32_t JpnOrder = 0;  // place in the order of names in Japanese
    int32_t MyRoomTextId = 0;
    std::string JpnName;

    // Whether the book shows the unit; the server may override the table from a moment on.
    bool IsShowBook() const;
    bool IsShowBookTool() const { return _isShowBook; }  // as the table says
    bool IsRandomPlayableUnit() const { return IsUsable && IsShowBook(); }
    // In place of those before. Of several for one unit the last one counts.
    static void SetOverrideInfos(const std::vector<OverrideInfoUnit>& overrideInfos);

    using Stats = std::array<int32_t, vyr::StatTypes.size()>;
    Stats GetGrowableStats(uint8_t rank, int32_t level, int32_t tvLevel) const;  // all ten
    int32_t GetGrowableStat(StatType type, uint8_t rank, int32_t level, int32_t tvLevel) const;

    static constexpr const auto& StatTypes = vyr::StatTypes;
    static constexpr const auto& StatTypeNames = vyr::StatTypeNames;
    static constexpr std::array PositionTypes = {vyr::Position::WS, vyr::Position::MB, vyr::Position::S,
                                                 vyr::Position::Li};
    static const Dict<UnitType, int32_t> UnitTypePoints;  // from the common to the rare types

    using Group = std::vector<const UnitInfo*>;
    static const Dict<int32_t, Group>& UsableUnitGroupList();
    // Of the units in the book: by group, from the common to the rare types.
    static const Dict<int32_t, Group>& UnitGroupList();
    // Of the units in the book: by school and position; 100 holds the units of all schools.
    static const Dict<int32_t, Dict<vyr::Position, Group>>& SchoolUnitList();
    static void InitStatic(const InfoDict<UnitInfo>& unitInfos);

    // Puts a unit or coach into its group: before the first one whose type is as rare as its own, or rarer.
    template <class Info>
    static void InsertByType(std::vector<const Info*>& group, const Info* info) {
        const int32_t* own = UnitTypePoints.Find(info->Type);
        if (!own) throw DataError(std::to_string(info->ClassId) + " has no type");
        int32_t points = *own;
        auto isAsRare = [=](const Info* other) { return UnitTypePoints.At(other->Type) >= points; };
        group.insert(std::ranges::find_if(group, isAsRare), info);
    }

    // ---- nobody uses these so far ----

    static int32_t GetSumLevel(uint8_t rarity, uint8_t rank, int32_t currentLevel) { return currentLevel; }

  protected:
    void SetData(const XElement& e) override;

  private:
    bool _isShowBook = false;
    std::array<float, vyr::StatTypes.size()> _growableStats{};  // at level 1
};

}  // namespace vyr
