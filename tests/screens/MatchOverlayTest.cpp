// What lies over the court, in every shape of the screen.
#include "MatchGame.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/TouchBox.h"
#include "match/hud/BattleSkillContainer.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

class MatchOverlayTest : public MatchGame, public testing::WithParamInterface<int> {
  protected:
    MatchOverlayTest() : MatchGame({.Width = GetParam(), .Height = 720}) {}
};

TEST_P(MatchOverlayTest, IsInReachOfAFinger) {
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    const BattleSkillContainer& cards = *BattleManager::GetInstance()->skillContainer;
    PlayUntil([&] { return cards.IsPlaying() && !FrontUiManager::IsScreenLocked(); });
    Frames(120);  // the cards have come in
    for (const char* part :
         {"clearStarChecker/foldButton", "memberChange/changeButton", "stageAutoRepeat/repeatBtn",
          "autoButton/autoButton", "options/speedButton", "options/cameraButton", "options/optionButton",
          "assistSkillContainer/icons0/iconObj", "skillContainer/obj/cards0", "skillContainer/obj/cards1",
          "hudManager/pressArea"}) {
        const Object* object = Scenes::FindObject(std::string("BattleManager/rootPanel/") + part);
        ASSERT_TRUE(object) << part;
        EXPECT_NO_THROW(PointOn(*object->GetComponentInChildren<TouchBox>())) << part;
    }

    // Folded, the conditions leave the points to reach.
    const std::string checker = "BattleManager/rootPanel/clearStarChecker/";
    EXPECT_TRUE(IsShown(checker + "rows0"));
    Tap(checker + "foldButton");
    EXPECT_FALSE(IsShown(checker + "rows0"));
    EXPECT_TRUE(IsShown(checker + "targetLabel"));
    Tap(checker + "foldButton");
    EXPECT_TRUE(IsShown(checker + "rows2"));
}

INSTANTIATE_TEST_SUITE_P(Shapes, MatchOverlayTest, testing::Values(960, 1280, 1600));

}  // namespace
}  // namespace vyr
