// Who is the best in one category. A tap lists all others.
#pragma once
#include "lobby/onair/records/OnAirUnitRanking.h"
#include "ui/pieces/PickButton.h"

namespace engine {
class Picture;
}

namespace vyr {

class CommonUnitIcon;

class PopupOnAirSeasonRecordUnitIcon : public PickButton {
  public:
    void Init(OnAirUnitCategory category, std::function<void(int)> clicked);
    void Set(const OnAirGameSeasonUnitRecord* best, const OnAirUnitRanking& ranking);  // none: nobody yet
    void SetSelected(bool isSelected);

  private:
    OnAirUnitCategory _category{};

    Child<CommonUnitIcon> NAMED(unitIcon);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(valueLabel);
    Child<Label> NAMED(nameLabel);
};

}  // namespace vyr
