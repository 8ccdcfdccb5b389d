// What the option button of a challenge opens: the way out, and the settings of sound and picture.
#pragma once
#include <functional>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class SettingMatchPage;
class TabRow;

class PopupMiniGachaGameSetting : public PopupBase {
  public:
    struct Values {
        bool isPlaying = false;                     // the ball is in the air: who leaves has lost the try
        std::function<void()> close, giveUp, back;  // one of them
    };
    void SetDetail(const Values& values);

    void InitDetail() override;
    void AfterCloseDetail() override;

  private:
    CLASS_ENUM(TabType, int32_t, Game, System)
    void UpdateTab(int tab);
    void ClickGiveUpBtn();

    Values _values;
    bool _isGiveUpClose = false;
    Child<TabRow> NAMED(tabs);
    Child<Widget> NAMED(gamePage);
    Child<Label> NAMED(textLabel, Inside(gamePage));
    Click NAMED(giveUpButton, &PopupMiniGachaGameSetting::ClickGiveUpBtn, Inside(gamePage));
    Child<Label> NAMED(giveUpBtnLabel, Inside(giveUpButton));
    Click NAMED(continueButton, &PopupMiniGachaGameSetting::Close, Inside(gamePage));
    Child<SettingMatchPage> NAMED(systemPage);
    Click NAMED(closeButton, &PopupMiniGachaGameSetting::Close);
};

}  // namespace vyr
