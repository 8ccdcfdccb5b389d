// The system menu: settings, the replay of the story, the inventory and the help.
#pragma once
#include "data/enums/SceneType.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class PopupLobbyMenu : public PopupBase {
  public:
    void SetDetail(const Values&) { _nextScene = SceneType::FirstDummy; }
    void AfterCloseDetail() override;

  private:
    void ClickOptionBtn();
    void ClickDialogBtn() { GoTo(SceneType::LobbyDialog); }
    void ClickMyInvenBtn() { GoTo(SceneType::LobbyMyInven); }
    void ClickHelpBtn();
    void GoTo(SceneType scene);

    SceneType _nextScene{};  // once the popup has gone; FirstDummy: none

    Click NAMED(closeButton, &PopupLobbyMenu::Close);
    Click NAMED(optionButton, &PopupLobbyMenu::ClickOptionBtn);
    Click NAMED(dialogButton, &PopupLobbyMenu::ClickDialogBtn);
    Click NAMED(myInvenButton, &PopupLobbyMenu::ClickMyInvenBtn);
    Click NAMED(helpButton, &PopupLobbyMenu::ClickHelpBtn);
};

}  // namespace vyr
