// What the popups of the room say about a piece of furniture.
#pragma once
#include <string>

#include "data/records/RecordNames.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

struct RoomObjectTexts {
    static std::string NameOf(const MyRoomObjectInfo& info);
    static std::string NameWithLevel(const MyRoomObjectInfo& info, int32_t level);  // where it has several
    static std::string NameWithLevel(const MyRoomObjectInfo& info);  // with the one that the player's have

    // What one reward of a level brings, without the bonus of whoever works there.
    static double RewardCount(const MyRoomObjectInfo::CoolTimeRewardData& reward, size_t index,
                              int32_t level);
    static std::string RewardText(const MyRoomObjectInfo& info, LanguageType type, int32_t level);
    // With that bonus.
    static std::string RewardText(const MyRoomObjectInfo& info, const MyRoomObjectInstance& object);
    // And when there is more of it, while somebody works.
    static std::string WorkText(const MyRoomObjectInfo& info, const MyRoomObjectInstance& object);
};

}  // namespace vyr
