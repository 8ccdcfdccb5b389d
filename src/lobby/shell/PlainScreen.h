// Stands in for each lobby screen that does not exist yet, with a way to all others.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
}

namespace vyr {

class PlainScreen : public LobbyScene {
  public:
    static void DefineMissing();  // after all screens are defined

    SceneType Type() const override { return _type; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return false; }
    std::string BackMainText() const override { return EnumName(_type); }
    std::string BackSubText() const override { return ""; }
    void BackDetail() override;
    void InitDetail() override;
    void SetBaseDetail() override;

  private:
    void ClickScreen(int index);

    SceneType _type{};
    Child<Label> NAMED(titleLabel, Inside(rootObj));
    Clicks NAMED(screenButtons, 39, &PlainScreen::ClickScreen, Inside(rootObj));
    Children<Label> NAMED(screenLabels, 39, Inside(screenButtons));
};

}  // namespace vyr
