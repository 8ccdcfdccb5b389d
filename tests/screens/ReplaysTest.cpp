// The player's own matches on this device.
#include <gtest/gtest.h>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "match/play/BattleReplayManager.h"
#include "match/rules/VyrBattleNotice.h"

namespace vyr {
namespace {

// Checks that matches are stored in a folder, listed in an XML index and read back. Login points
// the one shared manager at a folder named after this process; files written by hand count from
// the next login on, which reads the index again. The score put into a match shows afterwards that
// the right one was read.
class ReplaysTest : public testing::Test {
  protected:
    ReplaysTest() : folder(std::filesystem::temp_directory_path() / ("replays-" + std::to_string(getpid()))) {
        Log::SetQuiet(true);
        std::filesystem::remove_all(folder);
    }
    ~ReplaysTest() override { std::filesystem::remove_all(folder); }

    BattleReplayManager& Login() {
        BattleReplayManager::Now().Init(folder, "5");
        return BattleReplayManager::Now();
    }
    void Write(const std::string& file, const std::string& text) {
        WriteFile(folder / "Replay/5" / file, BytesOf(text));
    }
    // AddData returns false once the notice is full, which ends the loop; until then the same
    // score is added again and again.
    static BattleEntry::Notices MakeMatch(uint8_t score, int32_t actions = 1) {
        auto notice = std::make_shared<VyrBattleNotice>(actions);
        while (notice->AddData(VyrBattleActionResultScore{.ScoreA = score})) continue;
        return {notice};
    }

    std::filesystem::path folder;
    Engine engine;
};

TEST_F(ReplaysTest, AreNumberedOnFromTheLastOne) {
    BattleReplayManager& replays = Login();
    replays.SaveReplay(BattleType::Story, 110104, MakeMatch(7));
    // The file takes 4194304 bytes however short the match is.
    EXPECT_EQ(std::filesystem::file_size(folder / "Replay/5/data_1"), 4u << 20);

    Write("data.xml",
          R"(<Category><ReplayData Id="1" ClientVersion="412" BattleType="Story" StageClassId="110104"/>
             <ReplayData Id="3" ClientVersion="413" BattleType="Pvp"/></Category>)");
    Login();
    EXPECT_EQ(replays.GetLocalReplayData(3)->BattleType, BattleType::Pvp);
    EXPECT_TRUE(replays.GetLocalReplayNoticeList(1).empty()) << "its form is too old";
    EXPECT_TRUE(replays.GetLocalReplayNoticeList(3).empty()) << "its file is gone";
    // The highest Id counts, not the first gap: after 1 and 3 comes 4, though 2 is free.
    replays.SaveReplay(BattleType::DayDungeon, 500301, MakeMatch(9));
    Login();
    ASSERT_TRUE(replays.GetLocalReplayData(4));
    BattleEntry::Notices notices = replays.GetLocalReplayNoticeList(4);
    ASSERT_EQ(notices.size(), 1u);
    EXPECT_EQ(notices[0]->begin()->To<VyrBattleActionResultScore>()->ScoreA, 9);
}

TEST_F(ReplaysTest, OutliveDamagedFilesAndMatchesWithoutRoom) {
    BattleReplayManager& replays = Login();
    replays.SaveReplay(BattleType::Story, 1, MakeMatch(7));
    Write("data_1", std::string(8, '\x7f'));  // more notices than there are bytes
    EXPECT_TRUE(replays.GetLocalReplayNoticeList(1).empty());
    // An index cut off in the middle leaves an empty list.
    Write("data.xml", "<Category><ReplayData Id=");
    Login();
    EXPECT_FALSE(replays.GetLocalReplayData(1));
    // 3145728 scores of three bytes make 9437184 bytes, more than twice the room of a file.
    replays.SaveReplay(BattleType::Story, 1, MakeMatch(7, 3 << 20));
    EXPECT_FALSE(replays.GetLocalReplayData(1)) << "three bytes a score don't fit";
    // The match that didn't fit used up no number, so this one is 1.
    replays.SaveReplay(BattleType::Story, 1, MakeMatch(8));
    EXPECT_EQ(replays.GetLocalReplayNoticeList(1).size(), 1u);
}

}  // namespace
}  // namespace vyr
