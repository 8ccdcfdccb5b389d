// Matches against other players in real time: seasons, tiers and the league above them, boxes to win.
#pragma once
#include "core/common/QzRange.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"
#include "data/tables/WeightedPick.h"

namespace vyr {

class RealPvpInfo {
  public:
    CLASS_ENUM(SlotOpenType, int32_t, Always, OverTier, Billing, ByRuby)

    struct TimeBoxSlot {
        uint8_t SlotId;
        SlotOpenType OpenType;
        int32_t OpenValue;  // the tier, the product or the price that opens it

        explicit TimeBoxSlot(const XElement& e);
    };

    struct Step {
        int16_t Point;
        RewardGoodFixed Reward;

        explicit Step(const XElement& e) : Point(GetInt16(e, "Point")), Reward(e) {}
    };

    // How far apart opponents may be after some time of waiting. It widens evenly over each stretch of time.
    struct MatchRange {
        int32_t Time;      // length of the stretch
        QzRangeInt Range;  // at its end
        int32_t ExSumTime = 0;
        QzRangeInt ExRange;  // at its beginning

        explicit MatchRange(const XElement& e)
            : Time(GetInt(e, "Time")), Range(QzRangeInt::Parse(e, "Range")) {}
        void SetExRange(const MatchRange* exMatch);
    };

    struct WinBoxData {
        int32_t Probability;
        int32_t BoxClassId;
        int32_t HotTimeBoxClassId;

        explicit WinBoxData(const XElement& e);
    };

    class WinBoxGroup {
      public:
        std::vector<WinBoxData> WinBoxes;  // the likely ones first

        explicit WinBoxGroup(const XElement& e);
        int32_t GetRandomWinBoxClassId(bool isHotTime) const;  // 0: none

      private:
        WeightedPick _pick;
    };

    struct TierBasic {
        uint8_t TierIndex;
        int16_t MaxPoint;  // completes the tier
        QzRangeInt BotMatchTime;
        Array<int32_t> BotIds;
        std::vector<MatchRange> TierRanges;
        std::vector<MatchRange> AiTierRanges;
        std::vector<RealPvpInfo::Step> Steps;

        explicit TierBasic(const XElement& e);
        QzRangeInt GetMatchRange(float playingTime) const {
            return RealPvpInfo::GetMatchRange(TierRanges, playingTime);
        }
    };

    struct TierData : TierBasic {
        uint8_t ResetTier;
        int32_t TierIconId;
        int32_t TierUpEffectIndex;
        int32_t SumMaxPoint;  // with all tiers below it
        vyr::RealPvpInfo::WinBoxGroup WinBoxGroup;

        explicit TierData(const XElement& e);
    };

    struct Grade {
        uint8_t ResetTier;
        int32_t NeedRanking;  // below 1: none needed
        int32_t NeedPoint;
        std::vector<RewardGoodFixed> SeasonRewards;
        vyr::RealPvpInfo::WinBoxGroup WinBoxGroup;

        explicit Grade(const XElement& e);
    };

    struct LeagueData : TierBasic {
        int32_t WinPoint;
        int32_t LosePoint;
        int32_t TopPoint;
        int32_t TopWinPoint;
        int32_t TopLosePoint;
        float PvpPointFactor;
        float PvpPointFactor2;
        std::vector<MatchRange> LeagueRanges;
        std::vector<Grade> Grades;

        explicit LeagueData(const XElement& e);
        const Grade* GetGrade(int32_t point, int32_t ranking) const;  // ranking 0: unranked
    };

    explicit RealPvpInfo(const XElement& category);
    RealPvpInfo(const RealPvpInfo&) = delete;

    DateTime SeasonBasicDate;  // start of season 1
    int32_t SeasonDay;
    int32_t LeagueFirstPoint;
    Array<int32_t> NoSelectDisconnectCounts;  // missed choices in a row until the next warning
    int32_t MaxFanPerDay;
    int32_t HotTimeAddFanPercent;
    Dict<uint8_t, TimeBoxSlot> TimeBoxSlots;
    std::vector<const TimeBoxSlot*> FreeTimeBoxSlots;
    std::vector<TierData> Tiers;  // tier 1 first
    const TierData* FinalTier;    // the last one
    LeagueData League;

    const TierBasic& GetTierData(uint8_t tierIndex) const;                  // also the league
    int32_t GetTierRangePoint(uint8_t tierIndex, int32_t tierPoint) const;  // on the whole ladder
    static QzRangeInt GetMatchRange(const std::vector<MatchRange>& matchRange, float playingTime);

  private:
    RealPvpInfo(const XElement& e, int);  // from the table's own element
};

}  // namespace vyr
