// The inventory: all that the player holds and that is no character, with what can be told of it.
#pragma once
#include "lobby/inventory/InvenGoods.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class LobbyMyInvenInfo;
class LobbyMyInvenList;

class LobbyMyInvenManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyMyInven; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::Bottom; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "INVENTORY"; }
    HelpType GetHelpType() const override { return HelpType::MyInventory; }
    void InitDetail() override;

    InvenShowType CurrentInvenShowType() const { return _currentInvenShowType; }
    void RefreshShowGoodType(InvenShowType type);

    Child<LobbyMyInvenList> NAMED(list, Inside(rootObj));
    Child<LobbyMyInvenInfo> NAMED(info, Inside(rootObj));

  private:
    InvenShowType _currentInvenShowType{};
};

}  // namespace vyr
