// A good that drops more often during an event: "x1.5". A tap opens what the event is about.
#pragma once
#include "data/enums/GameEnums.h"
#include "ui/icon/CommonIcon.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;

class CommonDropEventIcon : public CommonIcon {
  public:
    void Init(int depth, bool isDrag);
    void Set(uint32_t scheduleId, GoodType type, int32_t typeValue1, int32_t typeValue2,
             int32_t bonusPercent);
    void SetGray(bool isGray) { SetGrey(isGray); }

    Child<CommonItemIcon> NAMED(itemIcon);
    Child<Sprite> NAMED(bonusSprite);
    Child<Label> NAMED(bonusLabel);

  protected:
    void ClickSelf() override;

  private:
    uint32_t _scheduleId = 0;
};

}  // namespace vyr
