// What earns the points for a challenge, and from there what a challenge brings.
#pragma once
#include "data/tables/MiniGachaGameInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupMiniGachaGamePointGetWayObj : public Component {
  public:
    void Set(std::string_view missionName, float pointPer);

  private:
    Child<Label> NAMED(missionLabel);
    Child<Label> NAMED(pointLabel);
};

class PopupMiniGachaGamePointGetWay : public PopupBase {
  public:
    void ShowDetail() override;
    // The smallest first.
    static std::vector<std::pair<MiniGachaGameInfo::MissionType, int32_t>> GetMissions();

  private:
    void ClickRewards();

    Rows<PopupMiniGachaGamePointGetWayObj> _objList;
    Child<Grid> NAMED(missionGrid);
    Template<PopupMiniGachaGamePointGetWayObj> NAMED(_objPref, Inside(missionGrid));
    Click NAMED(rewardButton, &PopupMiniGachaGamePointGetWay::ClickRewards);
    Click NAMED(closeButton, &PopupMiniGachaGamePointGetWay::Close);
};

}  // namespace vyr
