/*
 * Reads the season answer, whose record type depends on the content type, and enters the match
 * packets in the packet table.
 */
#include "net/packets/PvpPackets.h"

namespace vyr {

namespace {

// Reads through a pointer to the exact season type, since the base type can't tell which record to
// make.
template <class Season>
std::shared_ptr<Season> ReadSeason(ConstBytes buffer, int32_t& index) {
    std::shared_ptr<Season> season;
    ReadFields(buffer, index, season);
    return season;
}

}  // namespace

void ResponsePvpGetInfo::Deserialize(ConstBytes buffer, int32_t& index) {
    // ContentType must be read first, because it picks the type below. Content types other than
    // RealPvp are read as SeasonPvpInstance.
    ReadFields(buffer, index, ContentType, RewardSeasonId);
    if (ContentType == RankContentType::RealPvp)
        SeasonPvp = ReadSeason<SeasonRealPvpInstance>(buffer, index);
    else
        SeasonPvp = ReadSeason<SeasonPvpInstance>(buffer, index);
}

void AddPvpPackets(Packet::Table& table) {
    table.Add<RequestPvpMatchStart, ResponsePvpMatchStart, RequestPvpGetInfo, ResponsePvpGetInfo,
              RequestPvpGetReward, ResponsePvpGetReward, RequestPvpTakeDailyReward,
              ResponsePvpTakeDailyReward, RequestPvpGetDefRecord, ResponsePvpGetDefRecord, ResponsePvpResult,
              RequestPvpTakeCoolTimeReward, ResponsePvpTakeCoolTimeReward, ResponsePvpStackCoinInfo,
              RequestPvpMatchClear, RequestPvpForceChangeTargets, ResponsePvpForceChangeTargets>();
}

}  // namespace vyr
