// The standings of a season: its schools, and its players in six categories. A button leads to the season
// before, and back.
//
//   PopupManager::Show<PopupOnAirSeasonRecord>({.seasonId = season});
#pragma once
#include <memory>

#include "core/common/Collections.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupOnAirSeasonRecordSchool;
class PopupOnAirSeasonRecordUnit;
class TabRow;
struct WebResponseOnAirGetSeasonSchoolRecords;
struct WebResponseOnAirGetSeasonUnitRecords;

class PopupOnAirSeasonRecord : public PopupBase {
  public:
    struct Values {
        uint32_t seasonId = 1;
    };
    // Either may be missing: there was no match yet, or the server did not tell.
    struct Records {
        std::shared_ptr<const WebResponseOnAirGetSeasonSchoolRecords> Schools;
        std::shared_ptr<const WebResponseOnAirGetSeasonUnitRecords> Units;
    };

    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    void UpdateSeason(uint32_t seasonId);
    void RequestRecords(uint32_t seasonId);
    void ShowRecords(uint32_t seasonId);
    void UpdateTabType(int tab);
    void ClickSeasonChangeBtn();

    Values _values;
    uint32_t _shownSeasonId = 0;
    Dict<uint32_t, Records> _endedSeasons{Present};  // those don't change any more

    Child<TabRow> NAMED(tabs);
    Click NAMED(seasonButton, &PopupOnAirSeasonRecord::ClickSeasonChangeBtn);
    Child<Label> NAMED(seasonBtnLabel, Inside(seasonButton));
    Child<PopupOnAirSeasonRecordSchool> NAMED(schools);
    Child<PopupOnAirSeasonRecordUnit> NAMED(units);
    Click NAMED(closeButton, &PopupOnAirSeasonRecord::Close);
};

}  // namespace vyr
