// The line-up of one school: six on the court, the others and the coach as icons.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonCoachIcon;
class CommonUnitIcon;
class CommonUnitObj;
struct WebResponseOnAirGetDayMatchUnits;

class LobbyOnAirPreviewTeamObj : public Component {
  public:
    // The line-ups are those of both schools.
    void Set(int32_t schoolClassId, const WebResponseOnAirGetDayMatchUnits& lineUps);

  private:
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolNameLabel);
    Child<Object> NAMED(coachObj);
    Child<CommonCoachIcon> NAMED(coachIcon, Inside(coachObj));
    Children<CommonUnitObj> NAMED(unitObjs, 6);
    Children<CommonUnitIcon> NAMED(unitIcons, 6);
};

}  // namespace vyr
