// The player's quests, by kind. How they are started stands in QuestSteps.cpp.
#pragma once
#include <functional>
#include <vector>

#include "client/Waiting.h"
#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"
#include "data/tables/QuestInfo.h"

namespace vyr {

class QuestLists {
  public:
    using Quests = Dict<int32_t, std::shared_ptr<QuestInstance>>;  // by class

    Quests DailyQuestList{Present};
    Quests WeeklyQuestList{Present};
    Quests NormalQuestList{Present};
    Quests PassDailyQuestList{Present};
    Quests PassSeasonQuestList{Present};
    Quests GuideQuestList{Present};
    Quests QuestMissionEventClearList{Present};
    Quests ClanQuestList{Present};
    Quests TitleQuestList{Present};
    std::shared_ptr<GuideQuestInstance> GuideQuest;

    // Done while a lost line comes back: the server knows nobody then, and the login brings all quests anew.
    std::vector<QuestInfo::QuestType> DeedsToCount;

    bool QuestRefreshLock = false;       // the normal quests were ordered, and need no new order
    bool AbleNormalQuestStart = false;   // the server lets one start
    bool IsFirstGuideQuestShow = false;  // it was shown since the login

    // In place of the quest of the same class.
    void AddQuestList(std::shared_ptr<QuestInstance> quest);
    void SetQuest(std::shared_ptr<QuestInstance> quest);      // has the normal quests ordered anew
    Quests* GetQuestList(QuestInfo::QuestCategory category);  // none for other kinds
    void AddQuestMissionEventClearList(std::shared_ptr<QuestInstance> quest);
    void ClearQuestMissionEventClearList() { QuestMissionEventClearList.Clear(); }
    void UpdateClanQuestList(std::shared_ptr<QuestInstance> quest);
    // One of several pages; the first begins with an empty list. A single page only adds.
    void TakeClanQuests(const Array<std::shared_ptr<QuestInstance>>& page, bool isLast);

    void SetQuestRefreshLock(bool isLocked) { QuestRefreshLock = isLocked; }
    void SetAbleNormalQuestStart(bool isAble) { AbleNormalQuestStart = isAble; }
    void SetIsFirstGuideQuestShow(bool isFirst) { IsFirstGuideQuestShow = isFirst; }
    void SetGuideQuest(std::shared_ptr<GuideQuestInstance> guideQuest) { GuideQuest = std::move(guideQuest); }

    static int32_t CountReady(const Quests& quests);          // whose rewards wait
    int32_t GetQuestLockCount(const QuestInfo& quest) const;  // conditions that are not met; 0: it is open
    void NormalQuestStart(std::function<void()> end);         // starts all that are open
    // One step in the quests of a type that only the client sees.
    void ClientCheckQuest(const Quests& quests, QuestInfo::QuestType type, bool isIngoreClientCheck = false);

    KEPT(DeedsToCount, IsFirstGuideQuestShow)

    // ---- nobody uses these so far ----

    void UpdateTitleQuestList(std::shared_ptr<QuestInstance> quest);

  private:
    const QuestInfo* FindNormalQuestToStart() const;
    void RequestNormalQuestStart();
    void EndNormalQuestStart();

    bool _isFirstClanQuestPage = true;
    Waiting<> _normalQuestStart;
    int32_t _questStartCount = 0;
};

}  // namespace vyr
