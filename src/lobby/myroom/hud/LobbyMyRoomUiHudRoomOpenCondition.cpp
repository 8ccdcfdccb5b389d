/*
 * Lists the conditions for opening a room, one row for each, with a mark on those already met.
 * Show fills the rows from the room's table entry and then fits the background to their number.
 * The marks are worked out when Show runs, so later progress appears only after another Show.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudRoomOpenCondition.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"

COMPONENT(vyr::LobbyMyRoomUiHudRoomOpenConditionObj)
COMPONENT(vyr::LobbyMyRoomUiHudRoomOpenCondition)

namespace vyr {

void LobbyMyRoomUiHudRoomOpenConditionObj::Set(const MyRoomInfo::RoomOpenCondition& condition) {
    checkSprite->SetName(MyPlayer()->IsMyRoomOpenGoodCondition(condition) ? "kit/check:on" : "kit/check");
    textLabel->SetText(GameTexts::GetMyRoomOpenConditionText(condition, true));
}

void LobbyMyRoomUiHudRoomOpenCondition::Show(uint8_t roomId) {
    // The background takes 81 for each row and 39 once: three conditions make 3 * 81 + 39 = 282.
    constexpr float rowHeight = 81, margin = 39;
    _roomId = roomId;
    On();
    const auto& conditions = InfoManager::MyRoomInfo().RoomDatas.At(roomId).OpenConditions;
    _rows.Show(*rowPattern, int(conditions.size()), [&](int i, LobbyMyRoomUiHudRoomOpenConditionObj& row) {
        row.Set(conditions[size_t(i)]);
    });
    bgSprite->SetHeight(rowHeight * float(conditions.size()) + margin);
    // This comes last, as the rows and the height it lays out have only now been set.
    LayOutAgain(*bgSprite->GetObject());
}

}  // namespace vyr
