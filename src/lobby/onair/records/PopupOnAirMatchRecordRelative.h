// What two schools have done against each other, and their latest matches.
#pragma once
#include <memory>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class PopupOnAirMatchRecord;
class PopupOnAirMatchRecordObj;
class PopupOnAirMatchRecordRecentMatchObj;
struct OnAirGameSeasonMatchRecord;
struct WebResponseOnAirGetSeasonMatchRecords;

class PopupOnAirMatchRecordRelative : public Component {
  public:
    // Call this before the first Show, since a refused request closes the popup through this
    // pointer.
    void Init(PopupOnAirMatchRecord* manager) { _manager = manager; }
    // Needs current league info with a season and at least one game, which it reads without
    // checking.
    void Show();

  private:
    using Records = WebResponseOnAirGetSeasonMatchRecords;

    void ResultRecords(const Records& answer);
    void RefusedRecords(int32_t error);
    // Works without _records too, and then draws an empty page.
    void Refresh();
    static void ShowMatches(const OnAirGameSeasonMatchRecord& record,
                            const Children<PopupOnAirMatchRecordRecentMatchObj>& rows);

    PopupOnAirMatchRecord* _manager = nullptr;
    std::shared_ptr<const Records> _records;  // of that day; asked for once
    // Season and day of the last answer. Both must match today's for _records to be used again.
    uint32_t _checkSeasonId = 0;
    int32_t _checkDayId = 0;

    Children<PopupOnAirMatchRecordObj> NAMED(rows, 3);
    Children<PopupOnAirMatchRecordRecentMatchObj> NAMED(aMatches, 5);
    Children<PopupOnAirMatchRecordRecentMatchObj> NAMED(bMatches, 5);
};

}  // namespace vyr
