/*
 * Reads the rules of real-time matches and answers questions about tiers, grades, win boxes and
 * how far apart opponents may be. Several values are derived while loading: each match range
 * learns where the one before it ended, and each tier sums the points up to its own end. The
 * lookups rely on these sums and on the order of the table. Some members point into others, so the
 * tiers and slots must not be moved or resized after construction.
 */
#include "data/tables/RealPvpInfo.h"

#include "core/common/Numbers.h"

namespace vyr {

namespace {

std::vector<RealPvpInfo::MatchRange> ReadRanges(const XElement& e, const char* name) {
    std::vector<RealPvpInfo::MatchRange> ranges = ReadChildren<RealPvpInfo::MatchRange>(e, name);
    // Runs forwards, because each stretch builds on the finished sum of the one before. Times of
    // 10, 20 and 30 begin at 0, 10 and 30.
    for (size_t i = 1; i < ranges.size(); i++) ranges[i].SetExRange(&ranges[i - 1]);
    return ranges;
}

// The point at share t of the way, cut to a whole number: from 10 to 20 with t 0.25 it is 12.
int32_t Between(int32_t from, int32_t to, float t) {
    float way = static_cast<float>(to - from) * t;
    return Truncate(static_cast<float>(from) + way);
}

}  // namespace

RealPvpInfo::TimeBoxSlot::TimeBoxSlot(const XElement& e)
    : SlotId(GetByte(e, "SlotId")),
      OpenType(GetEnum<SlotOpenType>(e, "OpenType")),
      OpenValue(GetInt(e, "OpenValue")) {}

void RealPvpInfo::MatchRange::SetExRange(const MatchRange* exMatch) {
    if (!exMatch) return;
    ExSumTime = exMatch->ExSumTime + exMatch->Time;
    ExRange = exMatch->Range;
}

RealPvpInfo::WinBoxData::WinBoxData(const XElement& e)
    : Probability(GetInt(e, "Probability")),
      BoxClassId(GetInt(e, "BoxClassId")),
      HotTimeBoxClassId(GetInt(e, "HotTimeBoxClassId")) {}

// WinBoxes is declared before _pick and so is already filled when _pick is built from it. Draw
// returns a position in WinBoxes, whose order must not change afterwards.
RealPvpInfo::WinBoxGroup::WinBoxGroup(const XElement& e)
    : WinBoxes(ReadChildren<WinBoxData>(e, "WinBox")), _pick(WinBoxes, &WinBoxData::Probability) {}

int32_t RealPvpInfo::WinBoxGroup::GetRandomWinBoxClassId(bool isHotTime) const {
    int32_t i = _pick.Draw();
    // A negative draw means that there is no box to give.
    if (i < 0) return 0;
    const WinBoxData& box = WinBoxes[static_cast<size_t>(i)];
    return isHotTime ? box.HotTimeBoxClassId : box.BoxClassId;
}

RealPvpInfo::TierBasic::TierBasic(const XElement& e)
    : TierIndex(GetByte(e, "TierIndex")),
      MaxPoint(GetInt16(e, "MaxPoint")),
      BotMatchTime(QzRangeInt::Parse(e, "BotMatchTime")),
      BotIds(GetIntArray(e, "BotIds", true)),
      TierRanges(ReadRanges(e, "TierRange")),
      AiTierRanges(ReadRanges(e, "AiTierRange")),
      Steps(ReadChildren<RealPvpInfo::Step>(e, "Step")) {}

RealPvpInfo::TierData::TierData(const XElement& e)
    : TierBasic(e),
      ResetTier(GetByte(e, "ResetTier")),
      TierIconId(GetInt(e, "TierIconId")),
      TierUpEffectIndex(GetInt(e, "TierUpEffectIndex")),
      SumMaxPoint(MaxPoint),
      WinBoxGroup(e) {}

RealPvpInfo::Grade::Grade(const XElement& e)
    : ResetTier(GetByte(e, "ResetTier")),
      NeedRanking(GetInt(e, "NeedRanking")),
      NeedPoint(GetInt(e, "NeedPoint")),
      SeasonRewards(ReadChildren<RewardGoodFixed>(e, "SeasonReward")),
      WinBoxGroup(e) {}

RealPvpInfo::LeagueData::LeagueData(const XElement& e)
    : TierBasic(e),
      WinPoint(GetInt(e, "WinPoint")),
      LosePoint(GetInt(e, "LosePoint")),
      TopPoint(GetInt(e, "TopPoint")),
      TopWinPoint(GetInt(e, "TopWinPoint")),
      TopLosePoint(GetInt(e, "TopLosePoint")),
      PvpPointFactor(GetFloat(e, "PvpPointFactor")),
      PvpPointFactor2(GetFloat(e, "PvpPointFactor2")),
      LeagueRanges(ReadRanges(e, "LeagueRange")),
      Grades(ReadChildren<Grade>(e, "Grade")) {}

// The first grade that fits wins, so stricter ones must come first. With grades needing rank 10
// and 1000 points, then no rank and 500 points, an unranked player with 1200 points gets the
// second.
const RealPvpInfo::Grade* RealPvpInfo::LeagueData::GetGrade(int32_t point, int32_t ranking) const {
    auto found = std::find_if(Grades.begin(), Grades.end(), [=](const Grade& grade) {
        return point >= grade.NeedPoint &&
               (grade.NeedRanking <= 0 || (ranking != 0 && ranking <= grade.NeedRanking));
    });
    return found == Grades.end() ? nullptr : &*found;
}

RealPvpInfo::RealPvpInfo(const XElement& category) : RealPvpInfo(category.Element("RealPvp"), 0) {}

// The unused int only sets this constructor apart from the public one, which takes the same
// element type.
RealPvpInfo::RealPvpInfo(const XElement& e, int)
    : SeasonBasicDate(GetDateTime(e, "SeasonBasicDate")),
      SeasonDay(GetInt(e, "SeasonDay")),
      LeagueFirstPoint(GetInt(e, "LeagueFirstPoint")),
      NoSelectDisconnectCounts(GetIntArray(e, "NoSelectDisconnectCounts")),
      MaxFanPerDay(GetInt(e, "MaxFanPerDay")),
      HotTimeAddFanPercent(GetInt(e, "HotTimeAddFanPercent")),
      TimeBoxSlots(ReadChildren<TimeBoxSlot>(e, "TimeBoxSlot", &TimeBoxSlot::SlotId)),
      Tiers(ReadChildren<TierData>(e, "Tier")),
      FinalTier(Tiers.empty() ? nullptr : &Tiers.back()),
      League(e.Element("League")) {
    for (const auto& [id, slot] : TimeBoxSlots) {
        if (slot.OpenType == SlotOpenType::Always) FreeTimeBoxSlots.push_back(&slot);
    }
    // Turns the points into running sums: tiers of 100, 150 and 200 points end at 100, 250 and
    // 450.
    for (size_t i = 1; i < Tiers.size(); i++)
        Tiers[i].SumMaxPoint = Sum(Tiers[i].SumMaxPoint, Tiers[i - 1].SumMaxPoint);
}

const RealPvpInfo::TierBasic& RealPvpInfo::GetTierData(uint8_t tierIndex) const {
    // The league comes first, as it is not in Tiers. The others are found by position and not by
    // their TierIndex, so the table must list them from 1 without gaps.
    if (tierIndex == League.TierIndex) return League;
    if (tierIndex < 1 || tierIndex > Tiers.size())
        ThrowIndex(tierIndex - 1, static_cast<int64_t>(Tiers.size()));
    return Tiers[tierIndex - 1u];
}

// Adds the points of all lower tiers. With sums of 100, 250 and 450, 40 points in tier 3 make 290.
// An index one past the last tier is allowed too and adds the whole 450.
int32_t RealPvpInfo::GetTierRangePoint(uint8_t tierIndex, int32_t tierPoint) const {
    if (tierIndex < 2) return tierPoint;
    if (tierIndex - 1u > Tiers.size()) ThrowIndex(tierIndex - 2, static_cast<int64_t>(Tiers.size()));
    return tierPoint + Tiers[tierIndex - 2u].SumMaxPoint;
}

QzRangeInt RealPvpInfo::GetMatchRange(const std::vector<MatchRange>& matchRange, float playingTime) {
    if (matchRange.empty()) ThrowIndex(0, 0);
    auto endOf = [](const MatchRange& range) { return static_cast<float>(range.ExSumTime + range.Time); };
    // At the exact end of a stretch the earlier one still serves, and gives the same range with
    // which the next begins.
    auto found = std::find_if(matchRange.begin(), matchRange.end(),
                              [&](const MatchRange& range) { return endOf(range) >= playingTime; });
    const MatchRange& range = found == matchRange.end() ? matchRange.back() : *found;
    // Time beyond the last stretch is cut to its end, so the range stops widening there. In a
    // stretch from 10 to 30, a time of 15 has passed 5 of 20, so t is 0.25 and a maximum going
    // from 100 to 200 stands at 125.
    float passed = std::min(playingTime, endOf(range)) - static_cast<float>(range.ExSumTime);
    // A stretch without length goes straight to its final range, which also avoids dividing by
    // zero.
    float t = range.Time == 0 ? 1 : passed / static_cast<float>(range.Time);
    return {Between(range.ExRange.Min, range.Range.Min, t), Between(range.ExRange.Max, range.Range.Max, t)};
}

}  // namespace vyr
