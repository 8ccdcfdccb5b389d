// The panel of the room at rest: what it earns, and the ways to all that can be done there.
#pragma once
#include "data/enums/ListOrderTypes.h"
#include "engine/Component.h"
#include "lobby/myroom/visit/RoomVisits.h"

namespace engine {
class Label;
class Timeline;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyMyRoomUi;

class LobbyMyRoomUiNormal : public Component {
  public:
    void Init(LobbyMyRoomUi& manager);
    void Show();
    void TimerRefresh();
    void RefreshAlarmSprite();  // a place is empty, or somebody is tired
    void ShowObjectShopPopup(MyRoomObjectTabType initTabType, bool isClearFilter);
    // The row of the store that was chosen to be placed at once.
    int32_t SelectStoreClassId() const { return _selectStoreClassId; }

  private:
    void BuyInstall(int32_t storeClassId);
    void ClickGetTimeRewardBtn();
    void ClickShowModeBtn();
    void ClickObjectEffectBtn();
    void ClickObjectShopBtn();
    void ClickDecoBtn();
    void ClickSetUnitBtn();
    void ClickGetAllMyRoomObjectRewardBtn();
    void ClickBeautyPointBtn();
    void ClickPackageShopBtn();

    Ref<LobbyMyRoomUi> _manager;
    Ref<Timeline> _showTimeline;
    int32_t _selectStoreClassId = 0;

    Click NAMED(beautyPointBtn, &LobbyMyRoomUiNormal::ClickBeautyPointBtn);
    Child<Label> NAMED(beautyPointLabel, Inside(beautyPointBtn));
    Child<Label> NAMED(timeRewardLabel);
    Child<Label> NAMED(timeRewardGetRateLabel);
    Click NAMED(timeRewardGetBtn, &LobbyMyRoomUiNormal::ClickGetTimeRewardBtn);
    Click NAMED(objectEffectBtn, &LobbyMyRoomUiNormal::ClickObjectEffectBtn);
    Click NAMED(packageShopBtn, &LobbyMyRoomUiNormal::ClickPackageShopBtn);
    Click NAMED(showModeBtn, &LobbyMyRoomUiNormal::ClickShowModeBtn);
    Click NAMED(randomVisitBtn, [] { RoomVisits::VisitRandom(); });
    Click NAMED(friendVisitBtn, [] { RoomVisits::ShowFriends(); });
    Click NAMED(friendRecordBtn, [] { RoomVisits::ShowRecord(); });
    Click NAMED(setUnitBtn, &LobbyMyRoomUiNormal::ClickSetUnitBtn);
    Click NAMED(getRewardBtn, &LobbyMyRoomUiNormal::ClickGetAllMyRoomObjectRewardBtn);
    Click NAMED(objectShopBtn, &LobbyMyRoomUiNormal::ClickObjectShopBtn);
    Click NAMED(decoBtn, &LobbyMyRoomUiNormal::ClickDecoBtn);
};

}  // namespace vyr
