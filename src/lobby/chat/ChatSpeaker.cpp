/*
 * Shows a speaker's leader icon and level, and tells which worn items still count. Both Set and
 * SetClickAction reach the icon through Icon(), which makes it at the first use, so they may come
 * in either order.
 */
#include "lobby/chat/ChatSpeaker.h"

#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/PlayerInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::ChatSpeaker)

namespace vyr {

CommonLeaderIcon& ChatSpeaker::Icon() {
    if (!_icon) _icon = MakeIcon<CommonLeaderIcon>(iconObj, 10, 0.375f);
    return *_icon;
}

void ChatSpeaker::SetClickAction(std::function<void()> action) { Icon().SetClickAction(std::move(action)); }

void ChatSpeaker::Set(int32_t leaderUnitClassId, int32_t outlineClassId, int32_t level) {
    constexpr int32_t UnknownLeader = 101;
    bool isKnown = InfoManager::UnitInfos().Find(leaderUnitClassId);
    Icon().Set(isKnown ? leaderUnitClassId : UnknownLeader, outlineClassId);
    levelLabel->SetText(level > 0 ? std::to_string(level) : "");
}

void ChatSpeaker::Set(const ClanMemberInstance* member) {
    // Somebody who has left goes through the same path: level 0 leaves the label empty.
    if (!member) return Set(0, 0, 0);
    Set(member->LeaderUnitClassId, GetWornClassId(member->Outline),
        PlayerInstance::GetLevelFromTotalExp(member->TotalExp));
}

int32_t GetWornClassId(const std::shared_ptr<PlayerTitleItemInstance>& item) {
    // An item still counts at the very moment of its ExpireDate. No item gives 0 as well.
    return item && InfoManager::Now() <= item->ExpireDate ? item->ClassId : 0;
}

}  // namespace vyr
