// What this device knows of the broadcast league: today's games with their line-ups and notices, and the
// records and results of the season. All of it is asked for when it is first needed, and again when its day
// has passed.
//
//   OnAirData& onAir = BattleReplayManager::Now();
//   onAir.RefreshDayResult(season, day, Bound(this, [this](bool isSuccess) { ... onAir.DayResult() ... }));
//   onAir.ShowOnAir(gameId);                        // joins the broadcast where it stands now
//
// The schedule itself stands in OnAirTimes, where rules below the match read it.
#pragma once
#include "client/Waiting.h"
#include "core/common/Collections.h"
#include "match/play/BattleEntry.h"

namespace vyr {

struct WebResponseOnAirGetDayMatchUnits;
struct WebResponseOnAirGetDayResult;
struct WebResponseOnAirGetSeasonSchoolRecords;
struct WebResponseOnAirGetSeasonUnitRecords;

class OnAirData {
  public:
    using End = std::function<void(bool isSuccess)>;

    void CurrentOnAirCheck(End end);  // makes sure that the schedule is that of today

    // Goes to the match, or tells why not.
    void ShowOnAir(uint32_t gameId);
    void ShowOnAirTest(uint32_t gameId);  // at any time, as if it had begun ten minutes ago

    void OnAirGameDataCheck(uint32_t gameId, End end, bool isTest);
    const BattleEntry::Notices* GetOnAirGameData(uint32_t gameId) const;  // or none, here and below
    void OnAirPreviewDataCheck(uint32_t seasonId, uint32_t gameId, std::function<void(int32_t error)> end);
    const WebResponseOnAirGetDayMatchUnits* GetOnAirPreviewData(uint32_t gameId) const;

    // The records count up to that day, which is over.
    void RefreshUnitRecords(uint32_t seasonId, uint8_t dayId, End end);
    void RefreshSchoolRecords(uint32_t seasonId, uint8_t dayId, End end);
    const WebResponseOnAirGetSeasonUnitRecords* OnAirUnitRecords() const { return _unitRecords.get(); }
    const WebResponseOnAirGetSeasonSchoolRecords* OnAirSchoolRecords() const { return _schoolRecords.get(); }

    bool IsRefreshDayResult(uint32_t seasonId, uint8_t dayId) const;  // it is not there yet
    void RefreshDayResult(uint32_t seasonId, uint8_t dayId, End end);
    void RefreshPrevDayResult(uint32_t seasonId, uint8_t dayId, End end);  // asks once a day, and no more
    const WebResponseOnAirGetDayResult* DayResult() const { return _day.Answer.get(); }
    const WebResponseOnAirGetDayResult* PrevDayResult() const { return _prevDay.Answer.get(); }

  protected:
    void Forget();

  private:
    struct Results {
        uint32_t SeasonId = 0;
        uint8_t DayId = 0;
        std::shared_ptr<const WebResponseOnAirGetDayResult> Answer;

        bool IsOf(uint32_t seasonId, uint8_t dayId) const { return SeasonId == seasonId && DayId == dayId; }
    };
    void AskForResults(Results& results, uint32_t seasonId, uint8_t dayId, End end);
    void ShowGame(uint32_t gameId, bool isTest);

    Waiting<bool> _info;
    Dict<uint32_t, BattleEntry::Notices> _games{Present};  // by their ids, here and below
    Dict<uint32_t, std::shared_ptr<const WebResponseOnAirGetDayMatchUnits>> _previews{Present};
    uint32_t _previewSeasonId = 0;
    std::shared_ptr<const WebResponseOnAirGetSeasonUnitRecords> _unitRecords;
    std::shared_ptr<const WebResponseOnAirGetSeasonSchoolRecords> _schoolRecords;
    Results _day, _prevDay;
};

}  // namespace vyr
