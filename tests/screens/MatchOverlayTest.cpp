// What lies over the court, in every shape of the screen.
#include "MatchGame.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/BattleFeverAlarm.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleMemberChange.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/hud/PopupBattleMemberChange.h"
#include "match/play/BattleSkillTurns.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The parameter is the width at a fixed height of 720: 960, 1280 and 1600 give the shapes 4:3,
// 16:9 and 20:9.
class MatchOverlayTest : public MatchGame, public testing::WithParamInterface<int> {
  protected:
    MatchOverlayTest() : MatchGame({.Width = GetParam(), .Height = 720}) {}
};

TEST_P(MatchOverlayTest, IsInReachOfAFinger) {
    // The fixture has switched automatic play on. It goes off before the match begins, since the
    // test needs cards that wait for the player.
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
        // A throw counts as a failure of this part alone and the loop goes on, so one run can name
        // several parts that are out of reach.
        EXPECT_NO_THROW(PointOn(*object->GetComponentInChildren<TouchBox>())) << part;
    }

    // Folded, the conditions leave the points to reach. They are open for a while at the beginning.
    const std::string checker = "BattleManager/rootPanel/clearStarChecker/";
    // The pause holds the match but not the frames, so the open list still folds by itself. After
    // that the first tap has to open it and the second to fold it again.
    BattleManager::GetInstance()->SetPause(true);
    PlayUntil([&] { return !IsShown(checker + "rows0"); });
    EXPECT_TRUE(IsShown(checker + "targetLabel"));
    Tap(checker + "foldButton");
    EXPECT_TRUE(IsShown(checker + "rows0"));
    Tap(checker + "foldButton");
    EXPECT_FALSE(IsShown(checker + "rows0"));
    EXPECT_TRUE(IsShown(checker + "targetLabel"));
}

INSTANTIATE_TEST_SUITE_P(Shapes, MatchOverlayTest, testing::Values(960, 1280, 1600));

// ---- Its parts, while the match stands still ----

class MatchHudTest : public MatchGame {
  protected:
    MatchHudTest() {
        EnterStage(ShortStage);
        Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
        match = BattleManager::GetInstance();
        // The pause comes after the start's lock has gone, so a test finds parts it can tap and a
        // match that no longer changes them.
        PlayUntil([] { return !FrontUiManager::IsScreenLocked(); });
        match->SetPause(true);
    }
    // Time passes in steps of 0.05 seconds: Wait(3) runs about 60 frames. The cast drops a part of
    // a step.
    void Wait(float seconds) { engine->Frames(static_cast<int>(seconds / 0.05f), 0.05f); }

    const std::string root = "BattleManager/rootPanel/";
    BattleManager* match = nullptr;
};

TEST_F(MatchHudTest, APointCountsThoughTheBoardIsHiddenMeanwhile) {
    // From 6:3 the point of team 1 leads to 7:3. Three frames later the effect is shown and the
    // label still says 06. Hiding the parts cuts the effect short, and the label must have caught
    // up when they return.
    match->scoreBoard->SetScore(6, 3);
    match->scoreBoard->AddScore(1, false, BattleScoreType::Attack);
    Frames(3);
    EXPECT_TRUE(IsShown(root + "scoreBoard/effectObj"));
    EXPECT_EQ(TextOf(root + "scoreBoard/teamBoxes0/scoreLabel"), "06") << "it is told first";
    match->HideUi();
    match->ShowUi();
    EXPECT_FALSE(IsShown(root + "scoreBoard/effectObj"));
    EXPECT_EQ(TextOf(root + "scoreBoard/teamBoxes0/scoreLabel"), "07");
    EXPECT_EQ(TextOf(root + "scoreBoard/teamBoxes1/scoreLabel"), "03");
}

TEST_F(MatchHudTest, ATeamWithoutABenchIsOfferedNoSubstitutions) {
    EXPECT_TRUE(match->memberChange->IsActive());
    for (bool isFullAuto : {true, false}) {
        // With full automatic play the panel has to go, and ShowUi must not bring it back just
        // because it shows the other parts. The second round checks that the panel does return
        // with false.
        match->memberChange->MemberChangeAbleCheck(isFullAuto);
        match->HideUi();  // as the show of a skill does
        match->ShowUi();
        EXPECT_EQ(match->memberChange->IsActive(), !isFullAuto);
    }
}

TEST_F(MatchHudTest, ASubstitutionThatWasTakenBackIsMarkedNoMore) {
    // Places in the rotation count from 1 and the popup's entries from 0: places 5 and 8 are
    // memberObjs4 and memberObjs7.
    uint32_t out = match->GetUnitByRotatePosition(1, 5)->Id, in = match->GetUnitByRotatePosition(1, 8)->Id;
    // The second round sends 0 as the one to come on, which takes the reservation of the first
    // round back. The popup is opened anew each time and has to show the present state.
    for (uint32_t next : {in, 0u}) {
        (void)match->NoticeActionReserveChange({out, next});
        PopupManager::Show<PopupBattleMemberChange>({.match = match});
        Wait(0.5f);
        EXPECT_EQ(IsShown("PopupBattleMemberChange/memberObjs4/reserveObj"), next != 0);
        EXPECT_EQ(IsShown("PopupBattleMemberChange/memberObjs7/reserveObj"), next != 0);
        Tap("PopupBattleMemberChange/closeButton");
        Wait(0.5f);
    }
}

TEST_F(MatchHudTest, CardsCounterOnlyWhatTheOpponentHasPlayed) {
    constexpr int32_t spike = 4001;
    BattleUnit& unit = *match->GetCourtTeamUnits(1)[0];
    // The unit belongs to team 1. A ball from its own side must leave 0 as the last skill of the
    // turn, and only one from team 2 must leave 4001, so that a card can't counter its own team's
    // play.
    for (uint8_t team : {1, 2}) {
        match->SetRandomBall({.FromUnitId = match->GetCourtTeamUnits(team)[1]->Id, .LastSkillClassId = spike});
        match->SetUnitSkillCard(unit, 1, SkillInfo::SkillType::Serve, {}, {}, {});
        EXPECT_EQ(match->turns->LastTurn().LastSkillClassId, team == 2 ? spike : 0);
    }
}

TEST_F(MatchHudTest, TwoQuickTouchesShowEverybodysName) {
    match->hudManager->Hide();
    const Widget& names = *Scenes::FindObject(root + "hudManager/container")->GetComponent<Widget>();
    auto touch = [&] { Tap(root + "hudManager/pressArea"); };
    touch();
    // After 1.2 seconds the next touch is no second one but the first of a new pair. The touch 0.3
    // seconds after that completes the pair and brings the names.
    Wait(1.2f);
    touch();
    Wait(0.3f);
    EXPECT_EQ(names.Alpha(), 0) << "too slow";
    touch();
    Wait(0.5f);
    EXPECT_GT(names.Alpha(), 0.5f);
    // The names are more than half visible 0.5 seconds after the pair, full after 2 and gone after
    // 5.
    Wait(1.5f);
    EXPECT_GT(names.Alpha(), 0.99f);
    Wait(3);
    EXPECT_EQ(names.Alpha(), 0);
}

TEST_F(MatchHudTest, TheFansFeverFillsItsFiveParts) {
    match->feverAlarm->Show();
    // Each full 20 percent lights one part: 39 gives one, 40 gives two. The step from 100 down to
    // 20 checks that lit parts go out again.
    for (auto [percent, lit] : {std::pair{0, 0}, {19, 0}, {39, 1}, {40, 2}, {100, 5}, {20, 1}}) {
        match->feverAlarm->SetPercent(percent);
        int count = 0;
        for (int i = 0; i < 5; i++) {
            const Object& part = *Scenes::FindObject(root + "feverAlarm/feverSprites" + std::to_string(i));
            count += part.GetComponent<Sprite>()->Name() == "fever_on";
        }
        EXPECT_EQ(count, lit) << percent;
    }
}

// Its skill can also be chosen as a card.
TEST_F(MatchHudTest, AnArmedAssistCanBeArmedAgainOnceItWasPlayed) {
    constexpr int32_t encouragement = 6001;
    auto units = match->GetTeamUnits(1);
    auto unit = std::ranges::find_if(
        units, [=](const BattleUnit* one) { return one->AllSkills.Contains(encouragement); });
    // Stops the test before the iterator is used if nobody in the team has the skill.
    ASSERT_NE(unit, units.end());
    match->SendAssistSkillToServer((*unit)->Id, encouragement);
    EXPECT_TRUE(match->UseSpecialSkillReady.Contains((*unit)->Id));
    // The mark is taken away where the use is noted, so it doesn't matter whether the skill was
    // played as an assist or as a card.
    match->turns->NoteSpecialUsed(**unit, encouragement);
    EXPECT_FALSE(match->UseSpecialSkillReady.Contains((*unit)->Id));
}

using EmoticonTest = MatchGame;

TEST_F(EmoticonTest, IsChosenFromTheListAndPopsUp) {
    FindLiveOpponent();
    Begin({.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
    const std::string list = "BattleManager/rootPanel/emoticon/";
    PlayUntil([&] { return CanTap(list + "showButton"); });
    const Object& grid = *Scenes::FindObject(list + "obj/list/grid");
    Tap(list + "showButton");
    Frames(60);
    // The entries are gathered after the list was opened and 60 frames have passed, so their
    // places can be compared. More than 50 apart in x means columns, not a single one.
    std::vector<TouchBox*> entries = grid.GetComponentsInChildren<TouchBox>();
    ASSERT_GE(entries.size(), 2u);
    EXPECT_GT(entries[1]->GetObject()->Position().x, entries[0]->GetObject()->Position().x + 50)
        << "side by side";
    Tap(*entries[1]);
    // The bubble may hang below places0 or directly below the panel; either will do.
    PlayUntil([&] { return IsShown(list + "places0/bubbles0") || IsShown(list + "bubbles0"); });
    Frames(60);
    // The folded list remains in the scene with a width scale of 0, so its scale is looked at and
    // not whether it exists.
    EXPECT_EQ(Scenes::FindObject(list + "obj")->LocalScale().x, 0) << "it has folded";
}

}  // namespace
}  // namespace vyr
