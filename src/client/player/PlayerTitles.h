// The titles that the player can bear, and the ornaments that come with them. A new ornament is taken in
// ClientPlayerInstance.cpp.
#pragma once
#include <functional>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

ENUM(PlayerTitleStatState, int32_t, Close, CanOpen, CanEquip, Equipped)

class PlayerTitles {
  public:
    Dict<int32_t, std::shared_ptr<PlayerTitleItemInstance>> PlayerTitleItemList{Present};  // by class

    void UpdatePlayerTitleItem(std::shared_ptr<PlayerTitleItemInstance> item);
    PlayerTitleStatState GetPlayerTitleStatState(int32_t classId) const;
    uint8_t GetTitleSlotId(int32_t classId) const;      // 1 to 5; 0: it is in none
    int32_t GetTitleSlotClassId(uint8_t slotId) const;  // 0: the slot is empty
    bool IsEquippedPlayerTitle(int32_t classId) const;
    bool IsUseAbleMyTitleItem(int32_t classId, DateTime now) const;
    bool IsUseAbleTitleOutline() const;
    bool IsUseAbleTitleChatBox() const;
    void ProfileTitleRemoveCheck(std::function<void()> end);  // takes off those that are not owned

  private:
    void RemoveTitlesFrom(uint8_t slotId, std::function<void()> end);
};

}  // namespace vyr
