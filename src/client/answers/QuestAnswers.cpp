// Quests of all kinds.
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/answers/Answers.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/tables/QuestInfo.h"
#include "net/packets/GuideQuestPackets.h"
#include "net/packets/QuestMissionPackets.h"
#include "net/packets/QuestPackets.h"

namespace vyr {

using Player = ClientPlayerInstance;

// Stores the quests the server sends, both the common ones and those of the guide and of mission
// events. Progress comes as a push and is shown by the host, while starts, rewards and finishes
// are answers to requests. Where an answer brings no record, the quest that is held stays. Taking
// a reward also refreshes the stats that the title quests give.
void AddQuestAnswers(Answers& all) {
    all.Push([](const ResponseQuestProgress& push, Player& player) {
        // Called before the loop, so the player still has the former quests while the host shows
        // the new progress.
        ClientHost::Get().ShowQuestProgress(push.Quests);
        for (const auto& quest : push.Quests) {
            player.SetQuest(quest);
            const QuestInfo* info = InfoManager::QuestInfos().Find(quest->ClassId);
            // A quest whose class is not in the table counts as not normal, so it is stored but
            // raises no mark.
            bool isNormal = info && info->Category == QuestInfo::QuestCategory::Normal;
            // One normal quest with a reward ready is enough. The mark is only raised here; a push
            // without such a quest does not lower it.
            if (isNormal && quest->CanTakeReward()) player.SetAbleNormalQuestStart(true);
        }
    });
    all.On([](const ResponseQuestStart& answer, Player& player) {
        if (answer.Quest) player.AddQuestList(answer.Quest);
    });
    all.On([](const ResponseQuestReward& answer, Player& player) {
        if (answer.Quest) player.SetQuest(answer.Quest);
        for (const auto& quest : answer.ExtraQuests) player.SetQuest(quest);
        // Comes last, so that it sees the answered quest and the extra ones in their new state.
        player.RefreshTitleStats(player.TitleQuestList.Values());
    });

    all.Push([](const ResponseGuideQuestGetMyInfo& push, Player& player) {
        player.SetGuideQuest(push.GuideQuest);
        for (const auto& quest : push.AddGuideQuestList) player.AddQuestList(quest);
    });
    all.On([](const RequestGuideQuestChangeUnit& order, const ResponseGuideQuestChangeUnit&, Player& player) {
        // The choice is known from the request alone, and it is dropped if there is no guide quest
        // to hold it.
        if (player.GuideQuest) player.GuideQuest->SelectIndex = order.SelectIndex;
    });
    all.On([](const ResponseGuideQuestFinish& answer, Player& player) {
        if (answer.GuideQuest) player.SetGuideQuest(answer.GuideQuest);
    });

    all.On([](const ResponseQuestMissionGetMyEvent& answer, Player& player) {
        // An empty event is stored as well, unlike at the finish below.
        player.SetPlayerQuestMissionEvent(answer.QuestMissionEvent);
    });
    all.On([](const ResponseQuestMissionFinishEvent& answer, Player& player) {
        if (answer.QuestMissionEvent) player.SetPlayerQuestMissionEvent(answer.QuestMissionEvent);
    });
}

}  // namespace vyr
