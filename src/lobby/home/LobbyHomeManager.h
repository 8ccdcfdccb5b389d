// The home screen: a room in which the squad trains, and around it everything that waits for the player.
// What opens by itself, one after the other, stands in LobbyHomeEntry.h.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class LobbyHomeBottomMenu;
class LobbyHomeBtns;
class LobbyHomeCoolTimeReward;
class LobbyHomeEntry;
class LobbyHomeTraining;
class LobbyHomeVyrPassBtn;
class MyHomeManager;

class LobbyHomeManager : public LobbyScene {
  public:
    static void DefineScene();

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

    // The room with its match; popups that show figures of their own hide it meanwhile.
    void ObjOn();
    void ObjOff();
    void RefreshDropEvent();  // the mark of matches that drop more now

    Child<MyHomeManager> NAMED(myHomeManager);

  private:
    void ShowBattle();
    void RefreshGuideQuest();
    Routine CoTimeCheck();
    void ClickGuideQuest();
    void PressBackTouchContainer(TouchBox& box, bool isPressed);

    Beside<LobbyHomeEntry> NAMED(_entry);
    Child<TouchBox> NAMED(backTouch, Inside(rootObj));

  public:
    Child<LobbyHomeCoolTimeReward> NAMED(coolTimeReward, Inside(rootObj));
    Child<LobbyHomeTraining> NAMED(training, Inside(rootObj));
    Child<LobbyHomeBtns> NAMED(btns, Inside(rootObj));
    Child<LobbyHomeVyrPassBtn> NAMED(vyrPassBtn, Inside(rootObj));
    Child<Widget> NAMED(questGrid, Inside(rootObj));
    Click NAMED(guideQuestButton, &LobbyHomeManager::ClickGuideQuest, Inside(questGrid));
    Child<LobbyHomeBottomMenu> NAMED(bottomMenu, Inside(rootObj));
    Child<Widget> NAMED(dropEventObj, Inside(rootObj), StartsOff);
};

}  // namespace vyr
