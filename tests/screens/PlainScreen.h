// Stands in for each lobby screen that does not exist yet, so that the ways between screens can be tested.
#pragma once
#include "lobby/shell/LobbyScene.h"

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

  private:
    SceneType _type{};
};

}  // namespace vyr
