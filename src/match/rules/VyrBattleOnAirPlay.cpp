/*
 * Plays a match between two computer teams at once and writes it into the caller's buffer. The
 * match hands each notice to a callback, which stores a copy in a list; when the match is over,
 * the list is written as one stream and its play time added up. Clear has to run between matches,
 * even after a failed one, or the old notices would be written again.
 */
#include "match/rules/VyrBattleOnAirPlay.h"

#include "core/common/Numbers.h"

namespace vyr {

VyrBattleOnAirPlay::VyrBattleOnAirPlay(Bytes buffer)
    : VyrBattleOnAirPlay(buffer, static_cast<int32_t>(DateTime::UtcNow().ToLocalTime().Ticks() % 100000)) {}

// The callback holds the address of this object and runs only while a match is played, when the
// members behind Battle exist too.
VyrBattleOnAirPlay::VyrBattleOnAirPlay(Bytes buffer, int32_t seed)
    : Battle(seed, [this](const VyrBattleNotice& notice,
                          uint32_t) { _noticeList.push_back(notice.Copy(_tempBuffer)); }),
      _buffer(buffer) {}

std::optional<std::string> VyrBattleOnAirPlay::MakeRandomReplay(
    const VyrLeagueInfo::SchoolData& school1, const VyrLeagueInfo::SchoolData& school2, DateTime startDate,
    const VyrBattlePlay::PerTeam<std::vector<uint8_t>>* unitConditions) {
    try {
        Battle.SetRandomMatch(school1, school2, startDate, unitConditions);
        Battle.PlayAutoMatch();
        int32_t length = 0;
        float seconds = 0;
        WriteFields(_buffer, length, static_cast<int32_t>(_noticeList.size()));
        for (const VyrBattleNotice& notice : _noticeList) {
            notice.Serialize(_buffer, length);
            seconds += notice.GetPlayTimeSeconds();
        }
        // The extra second keeps the time from falling short: 12.3 seconds become 13.
        PlayTime = Truncate(seconds + 1);
        BufferLength = length;
        return std::nullopt;
    } catch (const std::exception& error) {
        return error.what();
    }
}

void VyrBattleOnAirPlay::Clear() {
    BufferLength = PlayTime = 0;
    _noticeList.clear();
    Battle.Recycle();
}

}  // namespace vyr
