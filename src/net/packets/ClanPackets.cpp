/*
 * Registers the clan packets and holds the hand-written wire format of the quest list, which comes
 * in pages. Writing and reading must keep the same order: count, end flag, then the quests.
 */
#include "net/packets/ClanPackets.h"

namespace vyr {

// A page of two quests that isn't the last goes out as 2, false, quest, quest.
void ResponseClanGetQuestList::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, QuestList.Count(), IsEndPage);
    for (const auto& quest : QuestList) SerializeData::Serialize(buffer, index, quest);
}

void ResponseClanGetQuestList::Deserialize(ConstBytes buffer, int32_t& index) {
    int32_t count = ReadCount(buffer, index, 1);
    // Must come before the cast below: -1 turned into size_t would ask for the largest possible
    // array.
    if (count < 0) ThrowBadCount(count);
    SerializeData::Deserialize(buffer, index, IsEndPage);
    // Builds a new array, so quests from an earlier page are dropped; a count of 0 leaves it empty
    // and the loop does nothing.
    QuestList = Array<std::shared_ptr<QuestInstance>>(static_cast<size_t>(count));
    for (auto& quest : QuestList) SerializeData::Deserialize(buffer, index, quest);
}

void AddClanPackets(Packet::Table& table) {
    table.Add<RequestClanCreate, ResponseClanCreate, RequestClanBuffGetMine, ResponseClanBuffGetMine,
              RequestClanBuffLevelUpStart, ResponseClanBuffLevelUpStart, RequestClanBuffLevelUpFinish,
              ResponseClanBuffLevelUpFinish, RequestClanBuffBuyOneDay, ResponseClanBuffBuyOneDay,
              ResponseClanChangeExp, RequestClanLevelUp, ResponseClanLevelUp, RequestClanBuffManageLevelUp,
              ResponseClanBuffManageLevelUp, RequestClanMemberBuffManageLevelUp,
              ResponseClanMemberBuffManageLevelUp, RequestClanGetMine, ResponseClanGetMine, RequestClanJoin,
              ResponseClanJoin, RequestClanLeft, ResponseClanLeft, RequestClanKick, ResponseClanKick,
              RequestClanAcceptInviteRequest, ResponseClanAcceptInviteRequest, ResponseClanGetQuestList,
              RequestClanDenyInviteRequest, ResponseClanDenyInviteRequest, RequestClanRequestHelp,
              ResponseClanRequestHelp, RequestClanHelpBuff, ResponseClanHelpBuff, RequestClanTakeWeekReward,
              ResponseClanTakeWeekReward, ResponseClanChangeProperty, RequestClanPlayDonation,
              ResponseClanPlayDonation>();
}

}  // namespace vyr
