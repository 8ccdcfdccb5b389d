/*
 * Runs the room screen's starting panel, which shows the coins and beauty points earned and leads
 * to the shop, the decorating panel and the popups. The numbers are read from the player on each
 * TimerRefresh, and rewards are claimed through the room. The one thing it remembers is the store
 * entry picked in the shop, which the install panel asks for when it buys.
 */
#include "lobby/myroom/screen/LobbyMyRoomUiNormal.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/AlarmType.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/world/Timeline.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/LobbyMyRoomManager.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuy.h"
#include "lobby/myroom/objects/PopupMyRoomObjectEffect.h"
#include "lobby/myroom/popups/PopupMyRoomBeautyPointReward.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"
#include "ui/popup/PopupManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyMyRoomUiNormal)

namespace vyr {

void LobbyMyRoomUiNormal::Init(LobbyMyRoomUi& manager) {
    _manager = &manager;
    _showTimeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::MyRoomUiNormal, GetObject());
    NewAlarmManager& alarms = NewAlarmManager::GetInstance();
    // Each of these three buttons is tied to an alarm type and left to the alarm manager. The dot
    // on setUnitBtn is worked out here instead, by RefreshAlarmSprite.
    alarms.Watch(AlarmType::MyRoomBeautyPointReward, *beautyPointBtn);
    alarms.Watch(AlarmType::MyRoomCoin, *timeRewardGetBtn);
    alarms.Watch(AlarmType::MyRoomSpecialFurnitureReward, *getRewardBtn);
    RefreshAlarmSprite();
}

void LobbyMyRoomUiNormal::Show() {
    On();
    // The first time it comes in with the screen.
    if (_showTimeline && _manager->Manager().IsTimelineEnd()) _showTimeline->Play();
    LobbyMyRoom& room = _manager->MyRoomObj();
    // No single room has the focus on this panel. This also undoes the focus and the Install state
    // left behind by placing something.
    room.SetCameraFocusByRoom(0, 0);
    room.SetStateType(RoomManager::ShowStateType::Normal);
    TimerRefresh();
}

void LobbyMyRoomUiNormal::TimerRefresh() {
    const ClientPlayerInstance& player = *MyPlayer();
    timeRewardGetRateLabel->SetText(FormatText("+{0:n0}/h", player.GetMyRoomCoinPerHour()));
    // Without a MyRoomProperty record the saved coins show as 0.
    int32_t coins = player.MyRoomProperty ? player.MyRoomProperty->SaveCoin : 0;
    timeRewardLabel->SetText(FormatText("{0:n0}/{1:n0}", coins, InfoManager::MyRoomInfo().MaxSaveCoins));
    beautyPointLabel->SetText(FormatText("{0:n0}/{1:n0}", player.GetMyRoomTotalBeautyPoint(),
                                         player.GetMyRoomTotalBeautyPointMax()));
}

// One dot stands for all rooms and objects: a single one that needs attention is enough. Objects
// are looked at only when no room has asked for it.
void LobbyMyRoomUiNormal::RefreshAlarmSprite() {
    const ClientPlayerInstance& player = *MyPlayer();
    bool isNeeded =
        std::ranges::any_of(player.MyRoomList,
                            [](const auto& room) { return RoomRules::NeedShowAlarmMyRoom(*room.second); }) ||
        std::ranges::any_of(player.MyRoomObjectList, [](const auto& object) {
            return RoomRules::NeedShowAlarmMyRoomObject(*object.second);
        });
    Badge::On(*setUnitBtn->GetObject()).ShowDot(isNeeded);
}

// ---- what is earned ----

void LobbyMyRoomUiNormal::ClickGetTimeRewardBtn() {
    const auto& property = MyPlayer()->MyRoomProperty;
    // No record and no coins get the same toast, and no request is sent.
    if (!property || property->SaveCoin == 0)
        return FrontUiManager::ShowToast(LanguageKey::NotExistGetReward);
    // The refresh is handed to the whole room screen, to run once the coins are taken.
    _manager->MyRoomObj().MyRoomTakeCoin(Bound(_manager.Get(), &LobbyMyRoomUi::TimerRefresh));
}

void LobbyMyRoomUiNormal::ClickGetAllMyRoomObjectRewardBtn() {
    // The id 0 asks for the rewards of all objects in one request, instead of one seq.
    constexpr uint64_t all = 0;
    // One object with a SaveCount of 1 or more is enough to send the request. If none has any, the
    // player gets a toast.
    bool isWaiting = std::ranges::any_of(MyPlayer()->MyRoomObjectList,
                                         [](const auto& object) { return object.second->SaveCount >= 1; });
    if (!isWaiting) return FrontUiManager::ShowToast(LanguageKey::NotExistGetReward);
    _manager->MyRoomObj().RequestMyRoomObjectTakeReward(
        all, Bound(&_manager->Manager(), &LobbyMyRoomManager::TimerRefresh));
}

void LobbyMyRoomUiNormal::ClickBeautyPointBtn() { PopupManager::Show<PopupMyRoomBeautyPointReward>(); }

// ---- furniture ----

void LobbyMyRoomUiNormal::ClickObjectEffectBtn() { PopupManager::Show<PopupMyRoomObjectEffect>(); }

void LobbyMyRoomUiNormal::ClickObjectShopBtn() { ShowObjectShopPopup(MyRoomObjectTabType::All, true); }

// The button opens the list at All with the filter cleared. The install panel comes back through
// here with the earlier tab and keeps the filter.
void LobbyMyRoomUiNormal::ShowObjectShopPopup(MyRoomObjectTabType initTabType, bool isClearFilter) {
    PopupManager::Show<PopupMyRoomObjectBuy>({.tab = initTabType,
                                              .isClearFilter = isClearFilter,
                                              .buyInstall = Bound(this, &LobbyMyRoomUiNormal::BuyInstall)});
}

void LobbyMyRoomUiNormal::BuyInstall(int32_t storeClassId) {
    const StoreInfo* store = InfoManager::StoreInfos().Find(storeClassId);
    if (!store || store->Rewards.empty()) return;
    // Stored before the panel opens, because the install panel reads it back through
    // SelectStoreClassId for the purchase and to see whether another can be bought.
    _selectStoreClassId = storeClassId;
    // The first reward of the store entry tells which object to try on. Seq is 0 since nothing
    // stands in the room yet.
    _manager->ShowInstall(0, store->Rewards[0].TypeValue, LobbyMyRoomUiInstall::ShowType::Buy);
}

void LobbyMyRoomUiNormal::ClickDecoBtn() {
    // The focus is 0 here, so the room to decorate is the one the camera looks at.
    _manager->ShowDeco(_manager->MyRoomObj().GetRoomIdFromCurrentCamera());
}

// ---- the rest ----

void LobbyMyRoomUiNormal::ClickShowModeBtn() { _manager->ShowOnlyShow(); }

void LobbyMyRoomUiNormal::ClickSetUnitBtn() {
    // Opening the popup counts as having seen the dot. It can come back the next time
    // RefreshAlarmSprite runs, if a room or object still needs it.
    Badge::On(*setUnitBtn->GetObject()).Hide();
    PopupManager::Show<PopupMyRoomDeploy>();
}

void LobbyMyRoomUiNormal::ClickPackageShopBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyStoreSpecial,
        SceneLobbyStoreSpecialArg{ModeStoreType::MyRoom, StoreTabType::MyRoomPackage});
}

}  // namespace vyr
