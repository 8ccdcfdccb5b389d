// What the reader of a story can do beside reading: automatic play, the log, a free view, settings, skipping.
#pragma once
#include "engine/Component.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueManager;

class DialogueMenu : public Component {
  public:
    void Init(DialogueManager& manager);
    void PressBackKey();  // closes what is open, brings back what is hidden, or skips

    void ClickMenu();  // opens and closes the row of buttons
    void ClickSkip();
    void SetUiShow(bool isShow);  // the menu and the chat box
    bool IsShowUi() const { return _isShowUi; }
    void Refresh();  // automatic play has been switched

    void OnDestroy() override;

  private:
    void ClickAuto();
    void ClickLog();
    void ClickUiHide() { SetUiShow(false); }
    void ClickUiShow() { SetUiShow(true); }
    void ClickOption();
    void SetOptionShown(bool isShown);
    void ShowOptionsAbove(bool isAbove);
    void SetAsking(bool isAsking);
    void CloseMenu();

    bool _useFullSkip = Authored("useFullSkip", true);  // skipping ends the story; otherwise it hurries

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(menuObj);
    Click NAMED(menuButton, &DialogueMenu::ClickMenu, Inside(menuObj));
    Child<Sprite> NAMED(menuOnSprite, Inside(menuButton));
    Child<Sprite> NAMED(menuOffSprite, Inside(menuButton));
    Child<Object> NAMED(menuButtonsObj, Inside(menuObj));
    Click NAMED(autoButton, &DialogueMenu::ClickAuto, Inside(menuButtonsObj));
    Click NAMED(logButton, &DialogueMenu::ClickLog, Inside(menuButtonsObj));
    Click NAMED(hideButton, &DialogueMenu::ClickUiHide, Inside(menuButtonsObj));
    Click NAMED(optionButton, &DialogueMenu::ClickOption, Inside(menuButtonsObj));
    Click NAMED(skipButton, &DialogueMenu::ClickSkip, Inside(menuButtonsObj));
    Click NAMED(autoOffButton, &DialogueMenu::ClickAuto, Inside(menuObj));  // while the row is closed
    Click NAMED(uiShowButton, &DialogueMenu::ClickUiShow);

    Ref<DialogueManager> _manager;
    float _menuX = 0, _chatY = 0;  // where they stand while they are shown
    bool _isShowUi = true, _isOptionShown = false, _isAsking = false;
};

}  // namespace vyr
