/*
 * Checks the screen of level rewards through its rows: taking goods singly and all at once, how
 * far each row's progress bar is filled, the tick on an opened content, and the way to the profile
 * popup. Each test enters the lobby and then calls Open, which gets to the screen by the button in
 * the player profile. Tests that alter the player do so before Open, so that the screen is built
 * from the altered values.
 */
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/level/LobbyLevelRewardObj.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyPlayerProfile.h"

namespace vyr {
namespace {

class LevelRewardTest : public GameTest {
  protected:
    static constexpr const char* Screen = "LobbyLevelRewardManager/rootObj/";

    // Starts from the lobby home, where the profile button is, so a test that opens the screen
    // twice has to go home in between.
    void Open() {
        Frames(200);
        Tap("LobbyManager/rootPanel/topLeftContainer/playerProfile/levelRewardButton");
        Until([] { return IsCurrent(SceneType::LobbyLevelReward); });
        Frames(200);
    }
    static std::vector<LobbyLevelRewardObj*> Rows() {
        return Scenes::FindObject("LobbyLevelRewardManager")->GetComponentsInChildren<LobbyLevelRewardObj>();
    }
    // Finds a row by the level it carries and not by its index. A missing level throws, so the
    // callers can use the reference without a check.
    static LobbyLevelRewardObj& RowOf(int32_t level) {
        for (LobbyLevelRewardObj* row : Rows()) {
            if (row->Level() == level) return *row;
        }
        throw KeyError("there is no row for that level");
    }
    // Goes on until no reward popup is left, as one may follow another and the button may not take
    // a tap at first. With no popup shown it returns at once.
    void CloseRewards() {
        while (IsShown("PopupReward")) {
            Frames(100);
            if (CanTap("PopupReward/okButton")) Tap("PopupReward/okButton");
            Frames(100);
        }
    }
    static int32_t ExpOf(int32_t level) {
        return InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId)->LevelToTotalExp(level);
    }
};

TEST_F(LevelRewardTest, GoodsAreTakenInTheirOrderAndThenAllAtOnce) {
    GoToLobby();
    Open();
    Tap(RowOf(2).GetObject()->Path() + "/cardButton");
    Until([] { return IsShown("PopupReward"); });
    // RewardLevel is the last level whose goods were taken. It stands at 2 here, so the button for
    // all of them goes on from level 3.
    EXPECT_EQ(MyPlayer()->RewardLevel, 2);
    CloseRewards();
    Frames(100);
    Tap(std::string(Screen) + "frontPanel/getAllButton");
    Until([] { return IsShown("PopupReward"); });
    EXPECT_EQ(MyPlayer()->RewardLevel, 39);  // level 40 brings a squad
    CloseRewards();
    EXPECT_FALSE(IsShown(std::string(Screen) + "frontPanel/getAllButton"));
}

TEST_F(LevelRewardTest, TheWayFillsUpToThePlayersLevel) {
    GoToLobby();
    // Halfway between two totals: if they were 1,000 and 1,200, the player would have 1,100, and
    // the bar of level 13 would stand at 100 / 200 = 0.5. The tolerance below takes up the
    // rounding of the integer division.
    MyPlayer()->SetTotalExp((ExpOf(12) + ExpOf(13)) / 2);
    Open();
    EXPECT_EQ(RowOf(12).progressBar->Value(), 1);
    EXPECT_NEAR(RowOf(13).progressBar->Value(), 0.5f, 0.02f);
    EXPECT_EQ(RowOf(14).progressBar->Value(), 0);
    Object* bubble = Scenes::FindObject(RowOf(13).progressBar->GetObject()->Path() + "/expBubble");
    EXPECT_TRUE(bubble && bubble->IsActive());
    // One row for each level, whatever it brings.
    std::vector<LobbyLevelRewardObj*> rows = Rows();
    // Strictly rising levels rule out a wrong order as well as two rows for one level.
    for (size_t i = 1; i < rows.size(); i++) EXPECT_LT(rows[i - 1]->Level(), rows[i]->Level());
}

TEST_F(LevelRewardTest, AContentIsTickedOnceItsStageIsClearedToo) {
    GoToLobby();
    const auto& training = *InfoManager::PlayerExpRewardInfo().GetOpenContent(OpenContentType::DayDungeon);
    ASSERT_TRUE(MyPlayer()->StageClearList.Contains(training.NeedStageClear));
    // The cleared case has to come first, because the second pass takes the stage off the player's
    // list for good.
    for (bool isCleared : {true, false}) {
        if (!isCleared) MyPlayer()->StageClearList.Remove(training.NeedStageClear);
        Open();
        EXPECT_EQ(IsShown(RowOf(training.Level).GetObject()->Path() + "/cardButton/checkSprite"), isCleared);
        LobbyManager::GetInstance()->GoToLobbyHome();
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
}

TEST_F(LevelRewardTest, TheProfileIsFetchedAndShown) {
    GoToLobby();
    Open();
    Tap(std::string(Screen) + "profileButton");
    Until([] { return IsShown("PopupPlayerProfile"); });
}

}  // namespace
}  // namespace vyr
