// The banner of the event stage that is open now. A tap leads there; it can be hidden for the rest of the
// day.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

struct EventStageScheduleInstance;

class PopupEventStageBanner : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<EventStageScheduleInstance> schedule;
        std::function<void()> closed;  // but not when it led away
    };
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void ClickBanner();
    void ClickHide();

    Values _values;
    bool _isHidden = false;

    Child<Picture> NAMED(picture);
    Child<Label> NAMED(infoLabel);
    Click NAMED(bannerButton, &PopupEventStageBanner::ClickBanner);
    Click NAMED(hideButton, &PopupEventStageBanner::ClickHide);
    Child<Sprite> NAMED(checkSprite, Inside(hideButton), StartsOff);
    Click NAMED(closeButton, &PopupEventStageBanner::Close);
};

}  // namespace vyr
