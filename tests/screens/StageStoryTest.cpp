// The stories of stages: told before the first match there, or after the first win.
#include "MatchGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "match/play/BattleClearReport.h"
#include "story/player/DialogueManager.h"

namespace vyr {
namespace {

class StageStoryTest : public MatchGame {
  protected:
    // The clear is removed on the server and in the client before entering, so that both take the
    // stage for new and its story is due.
    void EnterForTheFirstTime(int32_t stageId) {
        MyAccount().StageClears.Remove(stageId);
        MyPlayer()->StageClearList.Remove(stageId);
        EnterStage(stageId);
    }
    // Touch by touch, to its end.
    void Read() {
        // The start has to be awaited first. Before it there is no manager either, and the wait
        // below would take that for the end of the story.
        PlayUntil([] { return DialogueManager::GetInstance() != nullptr; });
        PlayUntil([] {
            for (const char* path :
                 {"DialogueManager/blindImg/background", "DialogueManager/selectBox/obj/contentPref0"})
                if (CanTap(path)) Tap(path);
            return DialogueManager::GetInstance() == nullptr;
        });
    }
};

TEST_F(StageStoryTest, AMatchWaitsForItsStory) {
    constexpr int32_t stageId = 110201;
    EnterForTheFirstTime(stageId);
    BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = stageId});
    PlayUntil([] { return DialogueManager::GetInstance() != nullptr; });
    // The story is left unread for a while: no match may begin behind it.
    engine->Frames(300);
    EXPECT_EQ(BattleManager::GetInstance(), nullptr);
    Read();
    PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
}

TEST_F(StageStoryTest, AWinIsFollowedByItsStoryAndThenTheResult) {
    constexpr int32_t stageId = 110310;
    EnterForTheFirstTime(stageId);
    Begin({.BattleType = BattleType::Story, .StageClassId = stageId});
    // Wins at once without playing, so that the story after the win comes up and Read can go
    // through it.
    BattleManager::GetInstance()->clearReport->ReportForcedWin();
    Read();
    PlayToLobby(SceneType::LobbyGameStory);
}

}  // namespace
}  // namespace vyr
