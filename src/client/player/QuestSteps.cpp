// Starting quests, and the steps in them that only the client sees. The lists stand in QuestLists.cpp.
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "net/packets/QuestPackets.h"

namespace vyr {

// Counts the conditions that fail, and a need of 0 is no condition. At level 5, a quest that needs
// level 10 and a stage not yet cleared gives 2.
int32_t QuestLists::GetQuestLockCount(const QuestInfo& quest) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    int32_t count = 0;
    if (quest.NeedPlayerLevel != 0 && player.Level() < quest.NeedPlayerLevel) count++;
    if (quest.NeedQuestClear != 0) {
        const auto* needed = NormalQuestList.Find(quest.NeedQuestClear);
        // The needed quest counts as cleared from Finish on; its reward need not have been taken.
        if (!needed || (*needed)->State == QuestState::None || (*needed)->State == QuestState::Playing)
            count++;
    }
    if (quest.NeedStageClear != 0 && !player.StageClearList.Contains(quest.NeedStageClear)) count++;
    return count;
}

// ---- one request after another, until nothing more can be started ----

void QuestLists::NormalQuestStart(std::function<void()> end) {
    // An empty function takes the place of a missing callback, so that it can be called without a
    // check.
    if (!end) end = [] {};
    if (!AbleNormalQuestStart) return end();
    // Only a call for which Begin returns true starts the chain of requests and resets the count.
    if (!_normalQuestStart.Begin(std::move(end))) return;
    _questStartCount = 0;
    RequestNormalQuestStart();
}

const QuestInfo* QuestLists::FindNormalQuestToStart() const {
    for (const auto& [classId, quest] : QuestInfo::NormalQuests()) {
        // A quest in the list has been started already, so each start must add its quest there for
        // the search to move on to the next.
        if (!NormalQuestList.Contains(classId) && GetQuestLockCount(*quest) == 0) return quest;
    }
    return nullptr;
}

void QuestLists::RequestNormalQuestStart() {
    constexpr int32_t mostStarts = 21;  // in one go
    // Requests number 1 to 21 may go out; after that the chain ends as if nothing more were open.
    const QuestInfo* quest = _questStartCount < mostStarts ? FindNormalQuestToStart() : nullptr;
    if (!quest) return EndNormalQuestStart();
    _questStartCount++;
    RequestQuestStart order;
    order.QuestClassId = quest->ClassId;
    // Keeps the class id and this run by value. The quest lists are fetched anew through MyPlayer,
    // since the object that asked may be gone when the answer comes.
    auto goOn = [classId = quest->ClassId, waiting = _normalQuestStart.Running()] {
        QuestLists& quests = *MyPlayer();
        // A new login has brought another player meanwhile, whose quests are started anew.
        if (quests._normalQuestStart.Running() != waiting) return waiting->End();
        // An answer without that quest would make the game ask for it again and again.
        quests.NormalQuestList.Contains(classId) ? quests.RequestNormalQuestStart()
                                                 : quests.EndNormalQuestStart();
    };
    // After a refusal goOn still runs: if the quest is not in the list, it ends the chain, so
    // those who wait get their callback.
    Ask(order, goOn, [goOn](ResultCode code) {
        ShowRefusal(code);
        goOn();
    });
}

void QuestLists::EndNormalQuestStart() {
    // Must be cleared before End: a callback that calls NormalQuestStart again then ends at once
    // and begins no new round.
    AbleNormalQuestStart = false;
    // The copy of the pointer keeps the run alive while End is at work, even if the member lets go
    // of it.
    if (_normalQuestStart.IsRunning()) std::shared_ptr(_normalQuestStart.Running())->End();
}

// ---- what only the client sees ----

void QuestLists::ClientCheckQuest(const Quests& quests, QuestInfo::QuestType type, bool isIngoreClientCheck) {
    // The flag skips only this test of the type; the quests below must still match the type and be
    // Playing.
    if (!isIngoreClientCheck && !QuestInfo::IsClientCheckQuest(type)) return;
    for (const auto& [classId, quest] : quests) {
        const QuestInfo* info = InfoManager::QuestInfos().Find(classId);
        if (!info || info->Type != type || quest->State != QuestState::Playing) continue;
        quest->Progress++;
        // With a Count of 3, the third step sets Finish, and later calls pass the quest over
        // because it is no longer Playing.
        if (quest->Progress == info->Count) quest->State = QuestState::Finish;
        RequestQuestClientProgress order;
        // Only event quests carry an event id, that of the schedule running now, or 0 if none is.
        if (info->Category == QuestInfo::QuestCategory::EventQuest) {
            auto schedule = PlayerOf(this).GetQuestMissionEventSchedule(InfoManager::Now());
            order.EventId = schedule ? schedule->ScheduleId : 0;
        }
        order.QuestClassId = classId;
        // Sent after the increase: a step from 2 to 3 reports a progress of 3 and an addition of
        // 1.
        order.CurrentProgress = quest->Progress;
        order.AddProgress = 1;
        Tell(order);
        PlayerNews::Note(PlayerPart::Quests);
    }
}

}  // namespace vyr
