/*
 * Loads the odds and bonuses of the ball and slot game and draws results from them. A hit result
 * and the game itself each pair a list with a WeightedPick over its weights, so a drawn index
 * leads straight into that list. A negative index means that nothing was drawn, which callers get
 * as null.
 */
#include "data/tables/MiniGachaGameInfo.h"

#include "core/common/QzRandom.h"

namespace vyr {

MiniGachaGameInfo::BallResultData::BallResultData(const XElement& e)
    : Result(GetEnum<BallResultType>(e, "Result")),
      Probability(GetInt(e, "Probability")),
      AddBonusCountPercent(GetInt(e, "AddBonusCountPercent")) {}

// BallResults is declared before _ballResultPick and so is filled when the pick reads it. Members
// are initialised in the order of declaration, so swapping them there would break this.
MiniGachaGameInfo::HitResultData::HitResultData(const XElement& e)
    : Result(GetEnum<HitResultType>(e, "Result")),
      AddBonusCountPercent(GetInt(e, "AddBonusCountPercent")),
      BallResults(ReadChildren<BallResultData>(e, "BallResult")),
      _ballResultPick(BallResults, &BallResultData::Probability) {}

const MiniGachaGameInfo::BallResultData* MiniGachaGameInfo::HitResultData::GetRandomBallResult() const {
    int32_t i = _ballResultPick.Draw();
    return i < 0 ? nullptr : &BallResults[static_cast<size_t>(i)];
}

const MiniGachaGameInfo::BallResultData* MiniGachaGameInfo::HitResultData::GetBallResultData(
    BallResultType type) const {
    for (const BallResultData& ball : BallResults) {
        if (ball.Result == type) return &ball;
    }
    return nullptr;
}

MiniGachaGameInfo::SlotGameData::SlotGameData(const XElement& e)
    : MatchCount(GetInt(e, "MatchCount")),
      MatchProbability(GetInt(e, "MatchProbability")),
      AddBonusCountPercent(GetInt(e, "AddBonusCountPercent")) {}

MiniGachaGameInfo::MiniGachaGameInfo(const XElement& category) {
    XElement e = category.Element("MiniGachaGame");
    GaugePointForPlay = GetInt(e, "GaugePointForPlay");
    MaxGaugePoint = GetInt16(e, "MaxGaugePoint");
    HitResults = ReadChildren<HitResultData>(e, "HitResult", &HitResultData::Result);
    // An element without missions still gives a present, empty map, unlike a missing element.
    if (XElement missions = e.Element("MissionPoint")) {
        Mission.Points = Dict<MissionType, int32_t>(Present);
        for (XElement mission : missions.Elements("Mission")) {
            Mission.Points.Add(GetEnum<MissionType>(mission, "Type"), GetInt(mission, "Point"));
        }
    }
    SlotGoods = ReadChildren<RewardGoodFixed>(e, "SlotGood");
    SlotGames = ReadChildren<SlotGameData>(e, "SlotGame");
    _slotGamePick = WeightedPick(SlotGames, &SlotGameData::MatchProbability);
}

const MiniGachaGameInfo::SlotGameData* MiniGachaGameInfo::GetRandomSlotGameData() const {
    // Rolls against a fixed 10000, not the sum of the weights: if they add up to 6000, the
    // remaining 4000 of 10000 rolls match nothing.
    int32_t i = _slotGamePick.At(QzRandom::Next(10000));
    return i < 0 ? nullptr : &SlotGames[static_cast<size_t>(i)];
}

}  // namespace vyr
