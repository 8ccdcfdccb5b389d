// Ways from quests, notices and offers to the screen that they speak of, and the conditions of quests.
#pragma once
#include <functional>
#include <string>

#include "client/player/QuestLists.h"
#include "core/common/DateTime.h"

namespace vyr {

class SceneShortcuts {
  public:
    // Opens the target of a MoveSceneType, or tells why it is closed. back runs when it is left again.
    static void QuickMoveScene(int32_t moveSceneIdx, uint32_t moveSceneIdx2, std::function<void()> back);

    static int32_t OpenLevel(OpenContentType content);  // of the player
    // The level that the quest's target still needs; 0: nothing is missing.
    static int32_t CheckContentQuestUnlockLevel(const QuestInfo& quest);
    static bool IsQuestLock(const QuestLists::Quests& quests, const QuestInfo& quest);
    // Tells each condition that is not met.
    static void CheckQuestLock(const QuestLists::Quests& quests, const QuestInfo& quest,
                               const std::function<void(const std::string& text)>& onQuestLock);
    // The player has opened a help or the book: the server does not see it, but quests may ask for it.
    static void CountForQuests(QuestInfo::QuestType deed);
    static void CountDeedsBeforeLogin();  // while a lost line came back
    static bool IsShowNoticePopup(const NoticeInstance& notice, DateTime now);
    static DateTime NoticeAlarmCheckStartDate() { return DateTime(2023, 2, 4); }
};

}  // namespace vyr
