// What stands around the court: in practice the way back, in a challenge the settings.
#pragma once
#include "engine/Component.h"
#include "engine/input/TouchBox.h"

namespace vyr {
using namespace engine;

class MiniGameManager;

class MiniGamePractice : public Component {
  public:
    void ClickBackBtn();

  private:
    void ClickHelpBtn();

    Click NAMED(backButton, &MiniGamePractice::ClickBackBtn);
    Click NAMED(helpButton, &MiniGamePractice::ClickHelpBtn);
    Link<MiniGameManager> NAMED(_manager);
};

class MiniGameChallenge : public Component {
  public:
    void HideBtns() { optionButton->Off(); }
    void ClickOptionBtn();

  private:
    Click NAMED(optionButton, &MiniGameChallenge::ClickOptionBtn);
    Link<MiniGameManager> NAMED(_manager);
};

}  // namespace vyr
