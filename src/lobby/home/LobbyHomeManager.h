// The home screen: a room in which the squad trains, and around it everything that waits for the player.
// What opens by itself, one after the other, stands in LobbyHomeEntry.h.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Panel;
class Widget;
}  // namespace engine

namespace vyr {

class LobbyHomeBillingGachaObj;
class LobbyHomeBottomMenu;
class LobbyHomeBtns;
class LobbyHomeCheat;
class LobbyHomeCoolTimeReward;
class LobbyHomeEntry;
class LobbyHomeMiniGachaGameObj;
class LobbyHomeMissionEventQuestIcon;
class LobbyHomeOnAir;
class LobbyHomePackageGachaObj;
class LobbyHomeSlideBanner;
class LobbyHomeSlideBundlePackageIcon;
class LobbyHomeSlideEventIcon;
class LobbyHomeSlidePackagePopupIcon;
class LobbyHomeTraining;
class LobbyHomeVyrPassBtn;
class MyHomeManager;

class LobbyHomeManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyHome; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override { return ""; }
    std::string BackSubText() const override { return ""; }
    bool HasWorldBehind() const override { return true; }
    void BackDetail() override;
    void InitDetail() override;
    void SetBaseDetail() override;
    void CurrentRefresh() override;
    void DailyReset() override;
    void TimeLineEndAction() override;
    void OnStep() override;

    // The room with its match; popups that show figures of their own hide it meanwhile.
    void ObjOn();
    void ObjOff();
    void RefreshDropEvent();  // the mark of matches that drop more now

    Child<MyHomeManager> NAMED(myHomeManager);

  private:
    void ShowBattle();
    void RefreshOffers();  // once a second
    void RefreshQuestGrid();
    Routine CoTimeCheck();
    void ClickGuideQuest();
    void PressBackTouchContainer(TouchBox& box, bool isPressed);

    Beside<LobbyHomeEntry> NAMED(_entry);
    Child<Panel> NAMED(worldPanel, Inside(rootObj));  // below all else
    Child<TouchBox> NAMED(backTouch, Inside(worldPanel));

  public:
    Child<LobbyHomeCoolTimeReward> NAMED(coolTimeReward, Inside(worldPanel));
    Child<LobbyHomeTraining> NAMED(training, Inside(rootObj));
    Child<LobbyHomeBtns> NAMED(btns, Inside(rootObj));
    Child<LobbyHomeVyrPassBtn> NAMED(vyrPassBtn, Inside(rootObj));
    Child<Widget> NAMED(questGrid, Inside(rootObj));
    Click NAMED(guideQuestButton, &LobbyHomeManager::ClickGuideQuest, Inside(questGrid));
    Child<LobbyHomeMissionEventQuestIcon> NAMED(missionEventQuestIcon, Inside(questGrid));
    Child<LobbyHomeSlideBanner> NAMED(slideBanner, Inside(rootObj));
    Child<LobbyHomeSlideEventIcon> NAMED(slideEventIcon, Inside(rootObj));
    Child<LobbyHomeOnAir> NAMED(onAir, Inside(rootObj));
    Child<Widget> NAMED(btnGrid, Inside(rootObj));
    Child<LobbyHomeBillingGachaObj> NAMED(billingGachaObj, Inside(btnGrid));
    Child<LobbyHomePackageGachaObj> NAMED(packageGachaObj, Inside(btnGrid));
    Child<LobbyHomeMiniGachaGameObj> NAMED(miniGachaGameIcon, Inside(btnGrid));
    Child<LobbyHomeSlideBundlePackageIcon> NAMED(slideBundlePackageIcon, Inside(rootObj));
    Child<LobbyHomeSlidePackagePopupIcon> NAMED(slidePackagePopupIcon, Inside(rootObj));
    Child<LobbyHomeBottomMenu> NAMED(bottomMenu, Inside(rootObj));
    Child<Widget> NAMED(dropEventObj, Inside(rootObj), StartsOff);
    Child<LobbyHomeCheat> NAMED(cheat, Inside(rootObj), StartsOff);
};

}  // namespace vyr
