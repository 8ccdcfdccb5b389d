// Plays the matches of the broadcast league to their end and keeps each as a stream of notices, which clients
// show like a replay.
//
//   VyrBattleOnAirPlay onAir(buffer);
//   if (auto error = onAir.MakeRandomReplay(school1, school2, startDate)) …
//   … onAir.Written(), onAir.PlayTime …
//   onAir.Clear();                                   // before the next match
#pragma once
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

class VyrBattleOnAirPlay {
  public:
    static constexpr size_t MaxNoticeSize = 4096;

    // The generator goes on from match to match. Without a seed the clock gives one.
    explicit VyrBattleOnAirPlay(Bytes buffer);
    VyrBattleOnAirPlay(Bytes buffer, int32_t seed);

    int32_t BufferLength = 0;  // written by the last match
    int32_t PlayTime = 0;      // of the last match, in seconds
    VyrBattlePlay Battle;

    // None when it went well; else what was wrong, and length and time stay as they were.
    std::optional<std::string> MakeRandomReplay(
        const VyrLeagueInfo::SchoolData& school1, const VyrLeagueInfo::SchoolData& school2,
        DateTime startDate, const VyrBattlePlay::PerTeam<std::vector<uint8_t>>* unitConditions = nullptr);
    ConstBytes Written() const { return _buffer.first(static_cast<size_t>(BufferLength)); }
    void Clear();

  private:
    Bytes _buffer;
    std::vector<VyrBattleNotice> _noticeList;
    std::array<uint8_t, MaxNoticeSize> _tempBuffer;
};

}  // namespace vyr
