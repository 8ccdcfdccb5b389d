// One of the players who grow with this season: how good they can become, and how many live points they cost.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Picture;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitAnimatorIcon;
class UnitInfo;

class LobbyOnAirShowUnit : public Component {
  public:
    void Init();
    void Set(const UnitInfo& unit, int32_t price);  // before their level raises it
    void RefreshPointProgress();

    Child<CommonUnitAnimatorIcon> NAMED(unitIcon);

  private:
    void ShowStats();
    void ClickInfoBtn();

    const UnitInfo* _unitInfo = nullptr;
    int32_t _priceCount = 0;

    Beside<Panel> NAMED(_panel);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(growthLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(infoTextLabel);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(defLabel);
    Child<ProgressBar> NAMED(pointProgress);
    Child<Label> NAMED(pointProgressLabel);
    Click NAMED(infoButton, &LobbyOnAirShowUnit::ClickInfoBtn);
};

}  // namespace vyr
