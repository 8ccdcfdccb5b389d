// Who lives in the rooms, and who works at their furniture. The first tap picks a place or somebody, and
// marks all with whom he can change; the second one does it.
#pragma once
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "lobby/myroom/deploy/DeployRules.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupMyRoomDeployOperatorList;
class PopupMyRoomDeployOperatorListObj;
class RowList;
class TabRow;

class PopupMyRoomDeploy : public PopupBase {
  public:
    CLASS_ENUM(DeployType, int32_t, None, Room, SpecialObject)

    void InitDetail() override;
    void ShowDetail() override;

    // ---- for its icons ----
    DeployType CurrentDeployType() const { return _currentDeployType; }
    void ShowState(PopupMyRoomDeployOperatorListObj& icon) const;
    void ClickUnitIcon(PopupMyRoomDeployOperatorListObj& icon);
    bool IsPickGoodAt(const MyRoomObjectInfo& info) const;

  private:
    void UpdateDelployType(DeployType type);
    void Refresh() { Show(false); }
    void Show(bool isFromStart);
    void ShowTabAlarms();
    const MyRoomObjectInfo* PickedObject() const;  // whose place is picked; or none
    void FollowPlayer();
    void ClickTab(int index) { UpdateDelployType(DeployType(index + 1)); }

    bool HasWaitingGoods(const DeployRules::Places& places) const;
    void Send(const DeployRules::Places& places);
    void ClickAutoDeployBtn();
    void ClickMyRoomTakeObjectRewardAll();

    DeployType _currentDeployType{};
    bool _isSelecting = false;    // the next tap is the second one
    DeployPlace _selectOperator;  // what the first one has picked
    std::vector<uint8_t> _rooms;
    std::vector<std::shared_ptr<MyRoomObjectInstance>> _objects;  // where somebody can work

    Click NAMED(closeButton, &PopupMyRoomDeploy::Close);
    Child<TabRow> NAMED(tabs);
    Child<Label> NAMED(myRoomCoinLabel);
    Child<RowList> NAMED(roomList);
    Child<RowList> NAMED(objectList);
    Child<PopupMyRoomDeployOperatorList> NAMED(operatorList);
    Child<Object> NAMED(btnObj);
    Click NAMED(autoDeployButton, &PopupMyRoomDeploy::ClickAutoDeployBtn, Inside(btnObj));
    Click NAMED(getAllRewardButton, &PopupMyRoomDeploy::ClickMyRoomTakeObjectRewardAll, Inside(btnObj));
};

}  // namespace vyr
