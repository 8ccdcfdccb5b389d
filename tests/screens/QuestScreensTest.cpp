// The screens of missions, against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/QuestInfo.h"
#include "lobby/shell/LobbyManager.h"

namespace vyr {
namespace {

class QuestScreens : public GameTest {
  protected:
    QuestScreens() { GoToLobby(); }
    std::shared_ptr<PlayerAccount> Account() {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    }
    static QuestState StateOf(const QuestLists::Quests& quests, int32_t classId) {
        return quests.At(classId)->State;
    }
    void Open(SceneType screen) {
        LobbyManager::GetInstance()->AddLobbyScene(screen);
        auto isCovered = [] {
            return IsShown("FrontUiManager/loading") || IsShown("FrontUiManager/sceneChange/cover");
        };
        Until([=] { return IsCurrent(screen) && !isCovered(); });
    }
    void CloseReward() {
        Until([] { return IsShown("PopupReward/okButton"); });
        Frames(300);
        Tap("PopupReward/okButton");
        Until([] { return !IsShown("PopupReward"); });
    }
    void FinishAll(QuestInfo::QuestCategory category) {
        for (const auto& [classId, quest] : Account()->Quests) {
            if (InfoManager::QuestInfos().At(classId)->Category != category) continue;
            quest->State = QuestState::Finish;
            GameManager::MyPlayer()->SetQuest(std::make_shared<QuestInstance>(*quest));
        }
        Frames(2);
    }
};

TEST_F(QuestScreens, AMissionIsTakenOnceAndTheOthersTogether) {
    constexpr int32_t login = 101;
    const auto& daily = GameManager::MyPlayer()->DailyQuestList;
    ASSERT_EQ(StateOf(daily, login), QuestState::Finish);
    Open(SceneType::LobbyQuest);
    Tap("LobbyQuestManager/rootObj/questList/dragPanel/QuestRow0/takeButton");
    CloseReward();
    EXPECT_EQ(StateOf(daily, login), QuestState::EndReward);
    EXPECT_FALSE(IsShown("LobbyQuestManager/rootObj/takeAllButton"));

    FinishAll(QuestInfo::QuestCategory::Daily);
    Tap("LobbyQuestManager/rootObj/takeAllButton");
    CloseReward();
    EXPECT_FALSE(IsShown("LobbyQuestManager/rootObj/takeAllButton"));
    for (const auto& [classId, quest] : daily) {
        bool isForAll = InfoManager::QuestInfos().At(classId)->Type == QuestInfo::QuestType::DailyQuestClear;
        EXPECT_EQ(quest->State, isForAll ? QuestState::Finish : QuestState::EndReward) << classId;
    }
    Tap("LobbyQuestManager/rootObj/allClearObj/allClearButton");
    CloseReward();
    EXPECT_EQ(StateOf(daily, 109), QuestState::EndReward);
}

TEST_F(QuestScreens, ARefusalLeavesTheScreenUsable) {
    Open(SceneType::LobbyQuest);
    server->RefuseNext(PacketType::QuestReward, ResultCode::StateError);
    Tap("LobbyQuestManager/rootObj/questList/dragPanel/QuestRow0/takeButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    Frames(300);
    Tap("LobbyQuestManager/rootObj/questList/dragPanel/QuestRow0/takeButton");
    CloseReward();
}

TEST_F(QuestScreens, TheGuideOpensItsDaysAndEndsWithItsReward) {
    Open(SceneType::LobbyGuideQuest);
    Tap("LobbyGuideQuestManager/rootObj/cardRow/cardPattern0/takeButton");
    CloseReward();
    Tap("LobbyGuideQuestManager/rootObj/tabs/tabPattern1");
    EXPECT_FALSE(IsShown("LobbyGuideQuestManager/rootObj/cardRow/cardPattern0/goButton"));  // tomorrow

    int32_t days = static_cast<int32_t>(InfoManager::GuideQuestInfo().DayDatas.size());
    std::shared_ptr<PlayerAccount> account = Account();
    account->GuideQuest->DayProgress = static_cast<uint8_t>(days + 1);
    GameManager::MyPlayer()->SetGuideQuest(std::make_shared<GuideQuestInstance>(*account->GuideQuest));
    for (const auto& [classId, info] : InfoManager::QuestInfos()) {
        if (info->Category != QuestInfo::QuestCategory::GuideQuest) continue;
        auto quest = std::make_shared<QuestInstance>();
        quest->Id = static_cast<uint64_t>(quest->ClassId = classId);
        quest->State = QuestState::EndReward;
        account->Quests.Set(classId, quest);
        GameManager::MyPlayer()->SetQuest(std::make_shared<QuestInstance>(*quest));
    }
    Frames(5);
    Tap("LobbyGuideQuestManager/rootObj/tabs/tabPattern" + std::to_string(days));
    Tap("LobbyGuideQuestManager/rootObj/finishButton");
    CloseReward();
    EXPECT_TRUE(GameManager::MyPlayer()->GuideQuest->IsFinish());
}

}  // namespace
}  // namespace vyr
