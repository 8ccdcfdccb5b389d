/*
 * Reads tiers of forced results and picks one by comparing the power of a squad with that of its
 * opponent. The constructor sorts the tiers from the highest down, and GetForceResultData relies
 * on it: the first tier reached is the best one.
 */
#include "data/tables/StageHurdleInfo.h"

namespace vyr {

StageHurdleInfo::ForceResult::ForceResult(const XElement& e)
    : OverPower(GetInt(e, "OverPower")),
      ForceWinPercent(GetInt(e, "ForceWinPercent")),
      ForceLosePercent(GetInt(e, "ForceLosePercent")) {}

StageHurdleInfo::HurdleData::HurdleData(const XElement& e) : Type(GetEnum<HurdleType>(e, "Type")) {
    for (XElement result : e.Elements("ForceResult")) _forceResults.emplace_back(result);
    // Both the next lines and GetForceResultData take the last entry, which needs a list that
    // isn't empty.
    if (_forceResults.empty()) throw DataError(std::string(e.Name()) + " has no ForceResult");
    std::ranges::stable_sort(_forceResults, std::greater(), &ForceResult::OverPower);
    LeastPower = _forceResults.back().OverPower;
}

const StageHurdleInfo::ForceResult& StageHurdleInfo::HurdleData::GetForceResultData(
    int32_t stagePower, int32_t myDeckPower) const {
    // A squad of 1200 against 1000 gives 200 when Absolute and 120 otherwise. The 64 bits keep the
    // product with 100 from overflowing, and a stage power of 0 leaves 0 instead of dividing by
    // it.
    int64_t over = 0;
    if (Type == HurdleType::Absolute)
        over = int64_t{myDeckPower} - stagePower;
    else if (stagePower != 0)
        over = int64_t{myDeckPower} * 100 / stagePower;
    auto reached = std::ranges::find_if(_forceResults,
                                        [=](const ForceResult& result) { return over >= result.OverPower; });
    // A squad below all tiers still gets the lowest one.
    return reached == _forceResults.end() ? _forceResults.back() : *reached;
}

}  // namespace vyr
