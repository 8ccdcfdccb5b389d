// Stories seen again, from the menu of the lobby on.
#include "Game.h"
#include "app/GameTables.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "lobby/shell/LobbyManager.h"
#include "story/player/DialogueManager.h"
#include "story/player/DialogueSelectBox.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

// Walks through the replay of seen stories by taps in the lobby, and reads stories straight
// through the dialogue player. The first test takes clears from the player before it opens the
// dialog scene, since the rows shown there depend on them, then plays one row and steps back out.
// The second opens no lobby: it loads the tables itself and starts the stories by number, once for
// each answer. Rows are found by the number at the end of their pattern's name, counted from 0.
class StoryReplayTest : public GameTest {
  protected:
    static std::string At(const std::string& path) { return "LobbyDialogManager/rootObj/" + path; }
    static std::string Episode(int row) {
        return At("storyReplayObj/storyReplayScroll/storyReplayGrid/storyReplayPref" + std::to_string(row));
    }
    static std::string Dialog(int row) {
        return At("dialogObj/dialogScroll/dialogGrid/dialogPref" + std::to_string(row));
    }
};

TEST_F(StoryReplayTest, ShowsWhatWasSeenAndPlaysIt) {
    GoToLobby();
    // The end of the third act is known, its beginning is not.
    for (int32_t stage : {110201, 110210, 110301}) MyPlayer()->StageClearList.Remove(stage);
    Frames(60);
    Tap("LobbyManager/rootPanel/menuObj/systemButton");
    Frames(60);
    Tap("PopupLobbyMenu/dialogButton");
    Until([] { return IsCurrent(SceneType::LobbyDialog); });
    Frames(60);
    EXPECT_TRUE(IsShown(Episode(1)));
    EXPECT_FALSE(IsShown(Episode(2)));
    Tap(Episode(1));
    Frames(10);
    EXPECT_EQ(TextOf(At("dialogObj/titleLabel")), "Reaching for the Stars");
    // One dialog is left of this episode, in row 0 with a 2 in its title: what was not seen is
    // left out, and the rows close up.
    EXPECT_NE(TextOf(Dialog(0) + "/titleLabel").find('2'), std::string::npos);
    EXPECT_FALSE(IsShown(Dialog(1)));

    Tap(Dialog(0));
    // The player of the dialogue comes some frames after the tap, so Finish has to wait for its
    // instance.
    Until([] { return DialogueManager::GetInstance() != nullptr; });
    DialogueManager::GetInstance()->Finish();
    Frames(10);
    // The first step back leads from the dialogs to the episodes, the second from there to the
    // home scene.
    LobbyManager::GetInstance()->ClickBackBtn();
    Frames(10);
    EXPECT_TRUE(IsShown(Episode(0)));
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

// With each of its answers, by somebody who only taps.
TEST_F(StoryReplayTest, StoriesOfTheLeagueCanBeReadToTheirEnd) {
    LoadGameTables();
    // Cleared after the tables are loaded, so that the check at the end sees only errors logged by
    // the stories.
    Log::Clear();
    for (int story = 1; story <= 6; story++) {
        for (int answer = 0; answer < 3; answer++) {
            SCOPED_TRACE(std::to_string(story) + ", answer " + std::to_string(answer));
            bool hasEnded = false, hasChosen = false;
            ASSERT_TRUE(FrontUiManager::ShowDialogue(story, [&] { hasEnded = true; }));
            // At most 1500 rounds of 3 frames of 0.1 s, 450 s of story time: one that hangs fails
            // below instead of running on.
            for (int i = 0; i < 1500 && !hasEnded; i++) {
                // One reads it, the others hurry to their answer.
                if (answer > 0) DialogueManager::GetInstance()->SetSkipping(true);
                engine->Frames(3, 0.1f);
                // The story can end within these frames, and then its select box must not be asked
                // for any more.
                if (hasEnded) break;
                if (DialogueManager::GetInstance()->selectBox->IsActive()) {
                    std::string path = "DialogueManager/selectBox/obj/contentPref";
                    hasChosen = true;
                    // An answer that is not offered falls back to the first: with two answers, the
                    // round of answer 2 taps contentPref0.
                    Tap(path + std::to_string(CanTap(path + std::to_string(answer)) ? answer : 0));
                } else {
                    Tap("DialogueManager/blindImg/background");
                }
            }
            EXPECT_TRUE(hasEnded);
            // Without a choice the other answers would only repeat the same reading.
            if (!hasChosen) break;
        }
    }
    for (const Log::Line& line : Log::Lines()) EXPECT_NE(line.Level, LogLevel::Error) << line.Text;
}

}  // namespace
}  // namespace vyr
