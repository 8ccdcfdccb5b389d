// How many points a piece of each grade is worth.
#pragma once
#include <string>

#include "data/enums/GameEnums.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

// A row shows either a named grade or an equipment tier, and the setter called last decides which.
class PopupRecyclePointObj : public Component {
  public:
    void Set(const std::string& name, int32_t point);
    void SetEquipmentTier(int32_t tier, int32_t point);

  private:
    Child<Sprite> NAMED(equipmentTierSprite);
    // Lies inside the tier sprite, so it disappears with it when Set turns the sprite off.
    Child<Label> NAMED(equipmentTierLabel, Inside(equipmentTierSprite));
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(pointLabel);
};

class PopupRecyclePoint : public PopupBase {
  public:
    struct Values {
        GoodType kind{};  // of pieces
    };
    void SetDetail(const Values& values);

  private:
    // Made from objPattern, one for each grade of the kind given to SetDetail.
    Rows<PopupRecyclePointObj> _objList;

    Child<ScrollView> NAMED(scrollView);
    Child<Object> NAMED(grid, Inside(scrollView));
    Template<PopupRecyclePointObj> NAMED(objPattern, Inside(grid));
    Click NAMED(closeButton, &PopupRecyclePoint::Close);
};

}  // namespace vyr
