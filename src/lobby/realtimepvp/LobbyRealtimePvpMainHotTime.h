// Hours of the day at which matches in real time win more fans. While one runs, the start button counts it
// down, and glows.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonEffect;

class LobbyRealtimePvpMainHotTime : public Component {
  public:
    void Init(Label& startLabel) { _startLabel = &startLabel; }
    void OnStep() override;

  private:
    void ScheduleCheck();
    void ShowStart(const std::string& text, bool isHotTime);
    void ClickInfoBtn();

    Ref<Label> _startLabel;
    Ref<CommonEffect> _startBtnEffect;
    int64_t _checkedSecond = 0;

    Child<Object> NAMED(contentObj);
    Child<Label> NAMED(timeLabel, Inside(contentObj));
    Click NAMED(infoButton, &LobbyRealtimePvpMainHotTime::ClickInfoBtn, Inside(contentObj));
};

}  // namespace vyr
