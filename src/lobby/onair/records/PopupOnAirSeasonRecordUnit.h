// The players of a season: the best one of each category, and all of them in the chosen one.
#pragma once
#include <vector>

#include "engine/Component.h"
#include "lobby/onair/records/OnAirUnitRanking.h"

namespace vyr {
using namespace engine;

class PopupOnAirSeasonRecordUnitIcon;
class RowList;

class PopupOnAirSeasonRecordUnit : public Component {
  public:
    void Init();
    void Set(const WebResponseOnAirGetSeasonUnitRecords* units,
             const WebResponseOnAirGetSeasonSchoolRecords* schools);

  private:
    void UpdateTabType(int category);

    OnAirUnitRanking _ranking;
    std::vector<OnAirUnitRanking::Unit> _recordList;

    Children<PopupOnAirSeasonRecordUnitIcon> NAMED(unitIcons, 6);  // in the order of OnAirUnitCategory
    Child<RowList> NAMED(unitRows);
};

}  // namespace vyr
