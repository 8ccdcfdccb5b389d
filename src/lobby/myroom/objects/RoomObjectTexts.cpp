/*
 * Makes the names and reward texts of furniture by putting counts into texts from the language
 * tables. For a kind at a given level the counts are computed by RewardCount; for a placed piece
 * they come from the room rules. WorkText builds on the latter and adds the time left. Furniture
 * without a timed reward passes an empty list of counts, and its text is looked up all the same.
 */
#include "lobby/myroom/objects/RoomObjectTexts.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/RoomBonus.h"

namespace vyr {

std::string RoomObjectTexts::NameOf(const MyRoomObjectInfo& info) {
    return LanguageManager::GetTypeText(LanguageType::MyRoomObjectName, info.ClassId);
}

std::string RoomObjectTexts::NameWithLevel(const MyRoomObjectInfo& info, int32_t level) {
    // The level is told only where there is more than one: a name alone, or the name followed by
    // Lv.3.
    return info.MaxLevel == 1 ? NameOf(info) : FormatText("{0} Lv.{1}", NameOf(info), level);
}

std::string RoomObjectTexts::NameWithLevel(const MyRoomObjectInfo& info) {
    // Needs a player. The level is looked up by kind, so all pieces of a kind get the same name.
    return NameWithLevel(info, MyPlayer()->GetMyRoomObjectLevel(info.ClassId));
}

double RoomObjectTexts::RewardCount(const MyRoomObjectInfo::CoolTimeRewardData& reward, size_t index,
                                    int32_t level) {
    // The bonus of the level is in percent: 15 on a count of 30 gives 34.5. The index has to be
    // within Rewards, as it is not tested here.
    double count = (RoomBonus::OfLevel(reward, level) * 0.01f + 1) * float(reward.Rewards[index].Count);
    // Rounds to hundredths, with a half going to the even side: 0.125 becomes 0.12.
    return RoundHalfEven(count * 100) / 100;
}

std::string RoomObjectTexts::RewardText(const MyRoomObjectInfo& info, LanguageType type, int32_t level) {
    std::vector<FormatArgument> counts;
    // The test for a timed reward is part of the condition, so without one the loop is skipped and
    // nothing is read through the null value.
    for (size_t i = 0; info.CoolTimeReward && i < info.CoolTimeReward->Rewards.size(); i++)
        counts.push_back(FormatText("{0:#,0.##}", RewardCount(*info.CoolTimeReward, i, level)));
    return LanguageManager::GetTypeTextList(type, info.ClassId, counts);
}

std::string RoomObjectTexts::RewardText(const MyRoomObjectInfo& info, const MyRoomObjectInstance& object) {
    std::vector<FormatArgument> counts;
    for (size_t i = 0; info.CoolTimeReward && i < info.CoolTimeReward->Rewards.size(); i++)
        counts.push_back(RoomRules::GetCoolTimeRewardCount(object, int32_t(i)));
    return LanguageManager::GetTypeTextList(LanguageType::MyRoomObjectText, info.ClassId, counts);
}

std::string RoomObjectTexts::WorkText(const MyRoomObjectInfo& info, const MyRoomObjectInstance& object) {
    std::string text = RewardText(info, object);
    // With nobody at work, or the reward stopped, there is no time to tell. Past this line the
    // kind has to have a CoolTimeReward.
    if (object.OperatorId == 0 || RoomRules::IsCoolTimeRewardStop(object)) return text;
    // The start plus the duration, less the present time: begun at 10:00 with 90 minutes, it has
    // 30 minutes left at 11:00.
    TimeSpan left = object.OperateDate.AddMinutes(info.CoolTimeReward->CoolTimeMinutes) - InfoManager::Now();
    if (left.Ticks() <= 0) return text;  // it is ready, and the server will say so
    return text + "\n" +
           LanguageManager::GetText(LanguageKey::MyRoomObjectCoolTimeRewardRemainTime,
                                    TimeTexts::GetRemainTimeString(left));
}

}  // namespace vyr
