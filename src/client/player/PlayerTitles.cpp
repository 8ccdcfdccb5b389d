/*
 * Works out which titles the player bears, which could be put on, and whether their ornaments
 * still last. The slots come from the title record and the right to a title from its quest, both
 * reached through PlayerOf. ProfileTitleRemoveCheck sends its requests one by one and calls back
 * after the last slot.
 */
#include "client/player/PlayerTitles.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/QuestInstance.h"
#include "net/packets/PlayerTitlePackets.h"

namespace vyr {

namespace {

constexpr uint8_t slotCount = 5;

std::array<int32_t, slotCount> SlotsOf(const PlayerTitles& titles) {
    const auto& title = PlayerOf(&titles).PlayerTitle;
    // Without a title record all five slots read 0, just like empty ones.
    if (!title) return {};
    return {title->Title1, title->Title2, title->Title3, title->Title4, title->Title5};
}

bool IsUsable(const std::shared_ptr<PlayerTitleItemInstance>& item) {
    // No ornament counts as usable, and one with a date can be used up to and including that
    // moment.
    return !item || item->ClassId == 0 || InfoManager::Now() <= item->ExpireDate;
}

}  // namespace

uint8_t PlayerTitles::GetTitleSlotId(int32_t classId) const {
    std::array<int32_t, slotCount> slots = SlotsOf(*this);
    auto slot = std::ranges::find(slots, classId);
    return slot != slots.end() ? static_cast<uint8_t>(slot - slots.begin() + 1) : 0;
}

int32_t PlayerTitles::GetTitleSlotClassId(uint8_t slotId) const {
    // Slots count from 1 and the array from 0, so slot 3 is element 2. Numbers such as 0 or 6 give
    // 0, like an empty slot.
    return slotId >= 1 && slotId <= slotCount ? SlotsOf(*this)[slotId - 1u] : 0;
}

bool PlayerTitles::IsEquippedPlayerTitle(int32_t classId) const {
    return PlayerOf(this).PlayerTitle && GetTitleSlotId(classId) != 0;
}

PlayerTitleStatState PlayerTitles::GetPlayerTitleStatState(int32_t classId) const {
    const auto* quest = PlayerOf(this).TitleQuestList.Find(classId);
    // Finish means that the title can be opened. Only after EndReward does it matter whether it
    // sits in a slot; a missing quest or any other state is Close.
    if (quest && (*quest)->State == QuestState::Finish) return PlayerTitleStatState::CanOpen;
    if (!quest || (*quest)->State != QuestState::EndReward) return PlayerTitleStatState::Close;
    return IsEquippedPlayerTitle(classId) ? PlayerTitleStatState::Equipped : PlayerTitleStatState::CanEquip;
}

bool PlayerTitles::IsUseAbleMyTitleItem(int32_t classId, DateTime now) const {
    if (classId == 0) return true;
    const auto* item = PlayerTitleItemList.Find(classId);
    return item && now <= (*item)->ExpireDate;
}

bool PlayerTitles::IsUseAbleTitleOutline() const {
    const auto& title = PlayerOf(this).PlayerTitle;
    return !title || IsUsable(title->Outline);
}
bool PlayerTitles::IsUseAbleTitleChatBox() const {
    const auto& title = PlayerOf(this).PlayerTitle;
    return !title || IsUsable(title->ChatBox);
}

void PlayerTitles::ProfileTitleRemoveCheck(std::function<void()> end) { RemoveTitlesFrom(1, std::move(end)); }

// One slot after another. A refusal must not keep the later ones.
void PlayerTitles::RemoveTitlesFrom(uint8_t slotId, std::function<void()> end) {
    for (; slotId <= slotCount; slotId++) {
        int32_t classId = GetTitleSlotClassId(slotId);
        const auto* quest = PlayerOf(this).TitleQuestList.Find(classId);
        // A title without a quest in the list stays on; only one whose quest is there and not at
        // EndReward is taken off.
        if (classId == 0 || !quest || (*quest)->State == QuestState::EndReward) continue;
        RequestPlayerTitleChange order;
        order.SlotId = slotId;
        // The player is fetched again when the answer comes, because a login may have replaced the
        // object meanwhile. Going on at slotId + 1 keeps a refused slot from being asked for
        // twice.
        auto next = [=] { MyPlayer()->RemoveTitlesFrom(slotId + 1, end); };
        return Ask(order, next, next);
    }
    if (end) end();
}

}  // namespace vyr
