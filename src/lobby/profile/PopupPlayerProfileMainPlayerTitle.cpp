/*
 * Shows the title slots of the profile that the popup holds, or another object in their place
 * while titles are switched off. Set takes the titles from the manager, so newly equipped ones are
 * first written there and then drawn by running Set again. A click comes back with the slot's
 * index and opens the info popup for somebody else's title, or the change popup for the player's
 * own.
 */
#include "lobby/profile/PopupPlayerProfileMainPlayerTitle.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ContentRules.h"
#include "data/load/InfoManager.h"
#include "data/tables/PlayerTitleInfo.h"
#include "lobby/profile/PopupPlayerProfile.h"
#include "lobby/profile/titles/PlayerTitleSlot.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleChange.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleInfo.h"
#include "ui/pieces/Badge.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupPlayerProfileMainPlayerTitle)

namespace vyr {

void PopupPlayerProfileMainPlayerTitle::Init(PopupPlayerProfile& manager) { _manager = &manager; }

void PopupPlayerProfileMainPlayerTitle::Set() {
    titleObj->SetActive(PlayerTitleInfo::UsePlayerTitle);
    contentOffObj->SetActive(!PlayerTitleInfo::UsePlayerTitle);
    if (!PlayerTitleInfo::UsePlayerTitle) return;
    bool isMine = _manager->IsMyProfile();
    std::vector<int32_t> titles = PlayerTitleSlot::TitlesOf(_manager->PlayerTitle());
    // Somebody else's empty places go to the end: {0, 7, 0, 9} becomes {7, 9, 0, 0}. The player's
    // own stay where they are, because ClickTitleObj turns the index into the slot id.
    if (!isMine) std::ranges::stable_partition(titles, [](int32_t classId) { return classId != 0; });
    const auto& levels = InfoManager::PlayerTitleInfo().TitleSlotOpenLevel;
    // Both lists are read with the same index, so the shorter one sets the number of slots.
    _slots.Show(*slotPattern, int(std::min(levels.size(), titles.size())), [&](int i, PlayerTitleSlot& slot) {
        slot.Init(i, levels[size_t(i)], Bound(this, &PopupPlayerProfileMainPlayerTitle::ClickTitleObj));
        isMine ? slot.Set(titles[size_t(i)], MyPlayer()->Level()) : slot.Set(titles[size_t(i)]);
    });
    RefreshAlarm();
}

void PopupPlayerProfileMainPlayerTitle::RefreshAlarm() {
    bool isMarked = _manager->IsMyProfile() && ContentRules::IsExistOpenAblePlayerTitle();
    Badge::On(*headObj).ShowDot(isMarked);
}

void PopupPlayerProfileMainPlayerTitle::ClickTitleObj(int index) {
    const PlayerTitleSlot& slot = _slots[index];
    // Slot ids count from 1: index 0 is slot 1.
    auto slotId = static_cast<uint8_t>(index + 1);
    if (!_manager->IsMyProfile()) {
        if (slot.ClassId() != 0)
            PopupManager::ShowAddPopup<PopupPlayerProfileTitleInfo>(
                {.slotId = slotId, .classId = slot.ClassId()});
        return;
    }
    if (slot.IsLocked()) return;
    PopupManager::ShowAddPopup<PopupPlayerProfileTitleChange>(
        {.slotId = slotId,
         .equipped = Bound(this, &PopupPlayerProfileMainPlayerTitle::PlayerTitleEquipRefresh),
         .closed = Bound(this, &PopupPlayerProfileMainPlayerTitle::RefreshAlarm)});
}

void PopupPlayerProfileMainPlayerTitle::PlayerTitleEquipRefresh() {
    _manager->SetPlayerTitle(MyPlayer()->PlayerTitle);
    Set();
}

}  // namespace vyr
