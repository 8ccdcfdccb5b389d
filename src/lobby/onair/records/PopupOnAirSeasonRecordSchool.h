// The schools of a season, the best first.
#pragma once
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class PopupOnAirSeasonRecordSchoolObj;
struct WebResponseOnAirGetSeasonSchoolRecords;

class PopupOnAirSeasonRecordSchool : public Component {
  public:
    // None: those that take part, without a record.
    void Set(const WebResponseOnAirGetSeasonSchoolRecords* records);

  private:
    Rows<PopupOnAirSeasonRecordSchoolObj> _objList;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(rowGrid, Inside(scrollView));
    Template<PopupOnAirSeasonRecordSchoolObj> NAMED(rowPattern, Inside(rowGrid));
};

}  // namespace vyr
