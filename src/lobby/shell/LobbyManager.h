// The lobby around its screens: the way back, the bars, menus and boards. It lives from the first screen to
// the next match. How screens change stands in LobbyScreens.h; what each says about itself in LobbyScene.h.
//
//   LobbyManager* lobby = LobbyManager::GetInstance();                // none outside the lobby
//   lobby->AddLobbyScene(SceneType::LobbyQuest, SceneLobbyQuestArg{QuestTabType::Daily});
//   lobby->ShowContainer(ShowLobbyContainerType::None);               // a screen changes its view
//   lobby->HideBackBtn();
//   lobby->propertyBar->MoveStore(StoreTabType::Gold);
//
// Bars, badge and board hear by themselves when the player's state changes.
#pragma once
#include "data/enums/ChatChannelType.h"
#include "data/enums/HelpType.h"
#include "lobby/shell/LobbyScreens.h"
#include "lobby/shell/ShowLobbyContainerType.h"

namespace engine {
class Label;
class Panel;
class Widget;
}  // namespace engine

namespace vyr {

class InterfaceCamera;
class LobbyDailyReset;
class LobbyGetProperty;
class LobbyMainMenu;
class LobbyPlayerProfile;
class LobbyPropertyBar;
class LobbyQuestBoard;
struct CommonPopupValues;

class LobbyManager : public LobbyScreens {
  public:
    static LobbyManager* GetInstance();  // none outside the lobby
    static void DefineScene();           // "Lobby"

    // ---- the way back ----

    // Without an action there is no back button.
    void SetBackAction(Action backAction, const std::string& mainText, const std::string& subText);
    void SetBackText(const std::string& mainText, const std::string& subText);
    void ClickBackBtn();  // also the device's back key
    void HideBackBtn();   // with the header around it; the action stays
    void ShowBackBtn();
    void LeadHome(CommonPopupValues message);  // its OK does; it goes with the lobby
    void RefreshTutoButtons();                 // the way back and the mail, for the tutorial

    // ---- what stands around the screen ----

    void ShowContainer(ShowLobbyContainerType showType);
    // Without it what other cameras have drawn can be seen. Below a ground only what the header lets through
    // is drawn.
    void ShowHall(bool isShown, bool hasGround);
    void SetHelpType(HelpType type, int32_t id);
    void ClickHelpBtn() override;
    void ShowDropEvent(SceneType scene);  // the mark of screens whose stages drop more for some time
    void RefreshNewIcons() override;

    // ---- its popups ----

    void ShowChatPopup(ChatChannelType type, bool showClan);
    void ClickChatBtn();
    void ClickMailBtn();
    void ClickSystemBtn();

    // ---- what the shell of the program asks ----

    void RefreshBars() override;
    void UpdatePlayerProperty() override;
    void SupplyProperty(PropertyType type) override;
    bool IsPropertyShown() const override;
    void ShowGetProperty(int32_t gold, int32_t ruby, int32_t playerExp) override;
    void LockMainMenu() override;
    void ShowClanChat() override;
    void SetTopLeftAlpha(float alpha) override;
    void Clear() override;

    void OnWake() override;
    void OnReady() override;
    void OnStep() override;

    // ---- nobody uses these so far ----

    const Action& GetBackAction() const { return _backAction; }
    ShowLobbyContainerType CurrentShowContainer() const { return _currentShowContainer; }

  private:
    // Screens draw between the two grounds and what lies on rootPanel.
    Child<InterfaceCamera> NAMED(interfaceCamera);
    Child<Panel> NAMED(hallPanel);
    Child<Panel> NAMED(headerPanel);
    Child<Panel> NAMED(rootPanel);
    Child<Widget> NAMED(topLeftContainer, Inside(rootPanel));
    Child<Object> NAMED(backBtnObj, Inside(topLeftContainer));
    Click NAMED(backButton, &LobbyManager::ClickBackBtn, Inside(backBtnObj));
    Child<Label> NAMED(backMainLabel, Inside(backBtnObj));
    Child<Label> NAMED(backSubLabel, Inside(backBtnObj));
    Click NAMED(helpButton, &LobbyManager::ClickHelpBtn, Inside(backBtnObj));
    Child<Widget> NAMED(dropEventObj, Inside(backBtnObj));
    Child<Label> NAMED(dropEventLabel, Inside(dropEventObj));
    Child<Object> NAMED(menuObj, Inside(rootPanel));

  public:
    Child<LobbyPlayerProfile> NAMED(playerProfile, Inside(topLeftContainer));
    Child<LobbyPropertyBar> NAMED(propertyBar, Inside(rootPanel));
    Click NAMED(mailButton, &LobbyManager::ClickMailBtn, Inside(menuObj));
    Click NAMED(chatButton, &LobbyManager::ClickChatBtn, Inside(menuObj));
    Click NAMED(systemButton, &LobbyManager::ClickSystemBtn, Inside(menuObj));
    Child<LobbyMainMenu> NAMED(mainMenu, Inside(rootPanel));
    Child<LobbyQuestBoard> NAMED(questBoard, Inside(rootPanel));       // at the side
    Child<LobbyQuestBoard> NAMED(stageQuestBoard, Inside(rootPanel));  // below the stages
    Child<LobbyGetProperty> NAMED(getProperty, Inside(rootPanel));

  private:
    Beside<LobbyDailyReset> NAMED(_dailyReset);
    Action _backAction;
    HelpType _currentHelpType{};
    int32_t _currentHelpId = 0;
    ShowLobbyContainerType _currentShowContainer = ShowLobbyContainerType::All;
    bool _hasGround = false;  // the screen that is shown
};

}  // namespace vyr
