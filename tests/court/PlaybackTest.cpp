// Notices are played back in order, each action when the one before has ended.
#include "core/common/Log.h"
#include "court/Court.h"
#include "engine/Clock.h"

namespace vyr {
namespace {

using ::testing::Each;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using SkillType = SkillInfo::SkillType;
using TossState = SkillInfo::TossState;
using ReceiveState = SkillInfo::ReceiveState;

// The fixture adds nothing to CourtTest. It only gives these tests a suite of their own that uses
// the shared court, engine, Begin, Unit and Tell.
class Playback : public CourtTest {};

// Waiting for a card and slow motion must survive notices that do not belong to the rally and end
// with the first one that does. Each case therefore plays both kinds in turn and checks in
// between.
TEST_F(Playback, RallyActionsSetTheState) {
    Begin();
    VyrBattleBallData ball{Unit(1, 0).Id, Unit(1, 1).Id, 1, 0, 21};
    struct Case {
        IBattleActionResult Action;
        BattleGameState State;
    };
    VyrBattleActionResultReceive receive{.Ball = ball};
    VyrBattleActionResultToss toss{.Ball = ball};
    std::vector<Case> cases;
    // Only the first entry names std::pair; the others are plain braces that take the type deduced
    // from it. A new entry must keep the order of state and expected court state.
    for (auto [state, expected] : {std::pair{ReceiveState::Perfect, BattleGameState::PerfectReceive},
                                   {ReceiveState::Normal, BattleGameState::Receive},
                                   {ReceiveState::Far, BattleGameState::FarReceive},
                                   {ReceiveState::NoReceive, BattleGameState::FarReceiveOut}}) {
        // One record is changed and pushed again for each state, so the checks below hold only if
        // a case keeps the value of its own round.
        receive.ReceiveState = state;
        cases.push_back({receive, expected});
    }
    // JHToss has no court state of its own and shows as Toss, just as Stand does.
    for (auto [state, expected] : {std::pair{TossState::Stand, BattleGameState::Toss},
                                   {TossState::JToss, BattleGameState::JToss},
                                   {TossState::HToss, BattleGameState::HToss},
                                   {TossState::FarToss, BattleGameState::FarToss},
                                   {TossState::JHToss, BattleGameState::Toss}}) {
        toss.TossState = state;
        cases.push_back({toss, expected});
    }
    for (const Case& test : cases) {
        // The rally action at the end of a round clears both of these, so they have to be set
        // again for the next case.
        court.SetWaitingSelect();
        court.StartBulletTime(1, 0.1f);
        Tell(VyrBattleActionResultUnitHealth{Unit(1, 0).Id, 90}, VyrBattleActionResultFeverMode{});
        engine.Frames(1);
        EXPECT_TRUE(court.IsWaitingSelect()) << "only the rally goes on without the card";
        EXPECT_EQ(court.TimeScale(), 0.1f);
        Tell(test.Action);
        engine.Frames(1);
        EXPECT_EQ(court.GameState, test.State) << test.Action.ToString();
        EXPECT_FALSE(court.IsWaitingSelect());
        EXPECT_EQ(court.TimeScale(), 1);
        // One court serves all nine cases, so the ball is stopped before the next action is played
        // on it.
        court.Ball()->StopCoPlay();
    }
}

// A notice is the unit of a frame, an action the unit of failure: what cannot be played is logged
// and passed over, and the rest of the same notice still counts.
TEST_F(Playback, EachNoticeTakesAFrameAndWhatFailsIsSkipped) {
    Begin();
    BattleUnit& unit = Unit(2, 0);
    // The log may already hold errors, so the test compares with the number at its start.
    size_t errors = Log::Count(LogLevel::Error);
    Tell(VyrBattleActionResultUnitHealth{unit.Id, 80});
    auto damaged = std::make_shared<VyrBattleNotice>(3);
    // An action without content has the type None, for which there is no handler. This gives the
    // first error and the message looked for at the end.
    damaged->AddData(IBattleActionResult());
    // No unit has the Id 999, which gives the second error. The health that follows in the same
    // notice must still arrive.
    damaged->AddData(VyrBattleActionResultReadyServe{999});
    damaged->AddData(VyrBattleActionResultUnitHealth{unit.Id, 70});
    court.AddNotice(damaged);
    engine.Frames(1);
    // Both notices are waiting by now, yet one frame plays only the first: 80 here, and 70 after
    // the next frame.
    EXPECT_EQ(unit.Health, 80);
    engine.Frames(1);
    EXPECT_EQ(unit.Health, 70);
    EXPECT_EQ(Log::Count(LogLevel::Error), errors + 2);
    EXPECT_TRUE(Log::Contains("Not find NoticeActions Key : Type None"));
}

TEST_F(Playback, LargeNoticesArriveWhole) {
    Begin();
    VyrBattleActionResultUnitFan fans;
    // These 2000 entries of one fan each make the notice large. They must not count towards the
    // total, which is the 50 of Unit(1, 0) alone.
    for (uint32_t id = 0; id < 2000; id++) fans.UnitFans.Add(1000 + id, 1);
    fans.UnitFans.Add(Unit(1, 0).Id, 50);
    Unit(1, 0).DbId = 7;
    Unit(1, 0).PlayerId = 0;  // that of nobody: the match has no local player
    Tell(&fans);
    fans.UnitFans.Clear();  // the match uses its records again
    engine.Frames(1);
    EXPECT_EQ(court.TotalFans(), 50);
}

// ObjOff pauses the court and ObjOn plays the last notice again, so a notice has to give the same
// court when it is played twice.
TEST_F(Playback, AHiddenCourtPlaysItsLastNoticeAgain) {
    Begin();
    int32_t units = court.GetTeamUnitCount(1);
    auto setUp = MakeMatch(1);
    // This makes the unit list the last notice. It is the telling one to repeat, since a replay
    // that simply added units would double the team.
    court.AddNotice(setUp[1]);  // the units once more
    engine.Frames(1);
    court.ObjOff();
    EXPECT_TRUE(court.IsPause && !court.obj->IsActive());
    // The notice does not hold a 9 for this unit, so a return to 1 can only come from playing it
    // again.
    Unit(1, 0).RotatePosition = 9;
    court.ObjOn();
    engine.Frames(2);
    EXPECT_FALSE(court.IsPause);
    EXPECT_EQ(court.GetTeamUnitCount(1), units) << "nobody is there twice";
    EXPECT_EQ(Unit(1, 0).RotatePosition, 1) << "played again";

    court.ResetGame();
    EXPECT_EQ(court.GetTeamUnitCount(1), 0);
    // The second notice has been played twice by now and must still bring in the whole team;
    // playing may not use it up.
    for (size_t i = 0; i < 2; i++) court.AddNotice(setUp[i]);
    engine.Frames(3);
    EXPECT_EQ(court.GetTeamUnitCount(1), units);
    // Looking a unit up by Id and by team and place must lead to the same object after the reset
    // too.
    EXPECT_EQ(court.GetUnit(Unit(2, 3).Id), &Unit(2, 3));
    Tell(VyrBattleActionResultSetResult{});
    engine.Frames(2);
    // The same unit ends its walk off the court at this point in the test of changing ends. Two
    // frames leave no time for such a walk, so it has to start from there.
    EXPECT_LT(BattleCourt::GetDistance(Unit(1, 0).ScenePosition(), {-6, 0, -20}), 0.01f)
        << "they come on as in the first match";
}

// ---- The line-up ----

TEST_F(Playback, TheServerWalksToItsSpotAndTheOthersToTheirPlaces) {
    Begin();
    BattleUnit& server = Unit(1, 0);
    Tell(VyrBattleActionResultReadyServe{server.Id});
    engine.Frames(5);
    EXPECT_FALSE(court.IsInitGame);
    EXPECT_THAT(court.Orders, IsEmpty()) << "while they walk nobody is ready";
    // The orders go out when the walking is over, which these further frames leave time for. A
    // card for the server comes before the word that the court is ready.
    engine.Frames(150);
    EXPECT_TRUE(court.IsInitGame && !court.IsChangingCourt);
    EXPECT_EQ(court.CurrentServeTeam(), 1);
    EXPECT_EQ(court.FocusUnit.Get(), &server);
    EXPECT_LT(BattleBase::GetDistance(server.ScenePosition(), {-9, 0, 0}), 0.01f);
    // This one is an ASSERT because the next lines index both orders.
    ASSERT_EQ(court.Orders.size(), 2u) << "a card, then ready";
    EXPECT_EQ(court.Orders[0].To<VyrBattleOrderSelectCard>()->UnitId, server.Id);
    EXPECT_EQ(court.Orders[1].To<VyrBattleOrderReady>()->GameState, BattleGameState::ReadyServe);
    for (uint8_t team : {1, 2}) {
        for (size_t i = 0; i < 8; i++) {
            BattleUnit& unit = Unit(team, i);
            // Places 0 to 5 play; places 6 and 7 are substitutes and stay hidden.
            EXPECT_EQ(unit.IsActive(), i < 6);
            // Substitutes have no place on the court, and the server stands at the serving spot
            // instead of its own.
            if (i >= 6 || &unit == &server) continue;
            // The ground is flat with x and y, the scene has its height in y, so the y of the
            // rectangle becomes the z of the scene.
            Vec2 place = BattleGround::GetPositionRect(team, unit.RotatePosition, false).center();
            EXPECT_LT(BattleBase::GetDistance(unit.ScenePosition(), {place.x, 0, place.y}), 3.5f)
                << "idle steps apart";
        }
    }
}

TEST_F(Playback, ASubstituteTakesPlaceServeAndFocus) {
    Begin();
    // The references are taken before the change, because Unit(1, 0) means whoever holds that
    // place and gives the substitute afterwards.
    BattleUnit &out = Unit(1, 0), &in = Unit(1, 6);
    Tell(VyrBattleActionResultReadyServe{out.Id});
    engine.Frames(150);
    court.SetChangingOrder();
    Tell(VyrBattleActionResultChangeUnit{.CourtUnitId = out.Id, .NextUnitId = in.Id});
    engine.Frames(1);
    // Place, focus and playing state change hands within one frame, while the walking takes
    // longer: the unit going out no longer plays but stays visible until it has left.
    EXPECT_TRUE(in.IsActive() && in.IsPlayingBattle && !out.IsPlayingBattle);
    EXPECT_EQ(&Unit(1, 0), &in);
    EXPECT_EQ(&Unit(1, 6), &out);
    EXPECT_EQ(in.RotatePosition, 1);
    EXPECT_EQ(court.FocusUnit.Get(), &in);
    EXPECT_EQ(court.InUnit().Get(), &in);
    EXPECT_EQ(court.OutUnit().Get(), &out);
    engine.Frames(150);
    EXPECT_FALSE(out.IsActive()) << "it has walked off";
    EXPECT_FALSE(court.IsChangingOrder());
    EXPECT_LT(BattleBase::GetDistance(in.ScenePosition(), {-9, 0, 0}), 0.01f);
}

TEST_F(Playback, TeamsChangeEndsBetweenSetsAndLeaveAfterTheMatch) {
    Begin();
    Tell(VyrBattleActionResultSetResult{1, 0, false});
    // After 90 frames the team is still under way; 60 more bring it to its spot.
    engine.Frames(90);
    EXPECT_TRUE(court.IsChangingCourt);
    EXPECT_LT(Unit(1, 0).ScenePosition().z, -10) << "on their way out";
    engine.Frames(60);
    EXPECT_LT(BattleBase::GetDistance(Unit(1, 0).ScenePosition(), {-6, 0, -20}), 0.01f);
    // The sides are turned round by hand here. Team 1 now has the right half, so its serving spot
    // is the mirror image, x = 9 instead of -9.
    court.IsReverseCourt = true;
    EXPECT_EQ(court.GetCurrentCourtType(1), BattleBase::CourtType::Right);
    EXPECT_EQ(court.GetCourtTeam({3, 0, 0}), 1);
    // A point on the middle line, x = 0, counts to the left half, which now belongs to team 2.
    EXPECT_EQ(court.GetCourtTeam({0, 0, 0}), 2);
    Tell(VyrBattleActionResultReadyServe{Unit(1, 0).Id});
    engine.Frames(150);
    EXPECT_LT(BattleBase::GetDistance(Unit(1, 0).ScenePosition(), {9, 0, 0}), 0.01f);
    EXPECT_FALSE(court.IsChangingCourt);
}

TEST_F(Playback, SmallTeamsHaveTheirOwnPositions) {
    // The record is copied within this one statement, since the notices that MakeMatch returns are
    // temporary and may be gone after it.
    auto units = *MakeMatch(1)[1]->Datas[0].To<VyrBattleActionResultInitUnit>();
    VyrBattleActionResultRotate rotate;
    for (size_t i = 0; i < 3; i++) {
        court.AddUnit(units.Units[i], nullptr);
        rotate.UnitsTeamA.push_back(units.Units[i].Id);
    }
    // The order is turned round so that places must come from the rotation and not from the order
    // of adding: the third unit added gets place 0.
    std::ranges::reverse(rotate.UnitsTeamA);
    court.SetRotate(rotate);
    EXPECT_EQ(Unit(1, 0).Id, units.Units[2].Id);
    // A team of three stands at the positions 2, 4 and 6 rather than 1, 2 and 3, and all three
    // count as front.
    for (auto [place, position] : {std::pair{0u, 2}, {1u, 4}, {2u, 6}}) {
        EXPECT_EQ(Unit(1, place).RotatePosition, position);
        EXPECT_TRUE(court.IsFront(1, Unit(1, place).RotatePosition));
    }
    EXPECT_TRUE(!BattleBase::IsSide(2) && BattleBase::IsSide(4));
}

// ---- Cards ----

TEST_F(Playback, CardsAreChosenUnlessTheSkillIsSettled) {
    Begin();
    BattleUnit& unit = Unit(1, 0);
    // Returns the card order that SetSkill sends, or null if it sends nothing. The pointer leads
    // into court.Orders, which the next call clears, so use it before asking again.
    auto ask = [&](SkillType type, TossState toss, ReceiveState receive) {
        court.Orders.clear();
        court.SetSkill(&unit, 1, type, UnitAniType::Wait, toss, receive, TossCondition::None, false);
        return court.Orders.empty() ? nullptr : court.Orders[0].To<VyrBattleOrderSelectCard>();
    };
    // With the skill forced for this unit the first request sends no card. The request uses the
    // setting up, and the same question then gets class 1.
    court.SetForceSkillUnitId(unit.Id);
    EXPECT_FALSE(ask(SkillType::Serve, TossState::None, ReceiveState::None));
    EXPECT_EQ(ask(SkillType::Serve, TossState::None, ReceiveState::None)->SkillClassId, 1) << "only once";
    // A toss is asked for with a far receive: the order keeps the type Toss, but the skill chosen
    // is a receive.
    const auto* far = ask(SkillType::Toss, TossState::FarToss, ReceiveState::Far);
    EXPECT_EQ(far->SkillType, SkillType::Toss);
    EXPECT_EQ(far->SkillClassId, 13) << "the receive for far balls";
    // A skill of level 0 cannot be chosen. The order is still sent, with class 0, so that the
    // match is not left waiting.
    for (auto& [id, skill] : unit.AllSkills) skill.SkillLevel = 0;
    EXPECT_EQ(ask(SkillType::Serve, TossState::None, ReceiveState::None)->SkillClassId, 0)
        << "none fits: it passes";
    court.Orders.clear();
    // Without a unit there is nobody to choose for, and no order goes out.
    court.SetSkill(nullptr, 1, SkillType::Serve, UnitAniType::Wait, TossState::None, ReceiveState::None,
                   TossCondition::None, true);
    EXPECT_THAT(court.Orders, IsEmpty());
}

TEST_F(Playback, SlowMotionLastsAsLongAsAnyUnitNeedsIt) {
    court.StartBulletTime(1, 0.2f);
    court.StartBulletTime(2, 0.1f, 0.5f);
    // Unit 2 still holds its 0.1, so the end of unit 1 does not bring back normal speed.
    court.EndBulletTime(1);
    EXPECT_EQ(court.TimeScale(), 0.1f);
    court.IsPause = true;
    // Paused frames do not use up the 0.5 of unit 2. After the pause 31 frames are enough to end
    // it.
    engine.Frames(60);
    EXPECT_EQ(court.TimeScale(), 0.1f);
    court.IsPause = false;
    engine.Frames(31);
    EXPECT_EQ(court.TimeScale(), 1);
    court.StartBulletTime(1, 0.2f);
    court.StartBulletTime(2, 0.1f);
    // The id 0 ends the slow motion of both units at once, though neither was started with a
    // length.
    court.EndBulletTime(0);
    EXPECT_EQ(court.TimeScale(), 1);
}

// ---- Skills, heals and fans ----

TEST_F(Playback, SpecialsAreShownOneAfterAnother) {
    Begin();
    uint32_t unit = Unit(1, 0).Id;
    // The step is taken by value because the coroutine goes on after the call that started it has
    // returned; a reference could dangle across a co_await.
    court.Wait = [&](std::string step) -> Routine {  // a step that lets other notices play meanwhile
        // The later specials come through here too and must not tell their notices again.
        if (step != "special 51") co_return;
        court.SetWaitingSelect();
        Tell(VyrBattleActionResultUseSpecial{unit, 52});
        Tell(VyrBattleActionResultUseSpecial{999, 54});
        // Two notices were told above, so three rounds are enough to take both in while the first
        // special is still being shown.
        for (int i = 0; i < 3; i++) {
            co_await court.PlayNoticeData();
            co_await NextFrame();
        }
        court.Steps.push_back("shown");
    };
    Tell(VyrBattleActionResultUseSpecial{unit, 51});
    engine.Frames(10);
    // "shown" stands before "special 52": specials that arrive meanwhile wait in line. The one of
    // the unknown unit 999 takes its turn as well.
    EXPECT_THAT(court.Steps, ElementsAre("special 51", "shown", "special 52", "special 54"));
}

TEST_F(Playback, SpecialsForAPointByABlockWaitForItsEnd) {
    Begin();
    BattleUnit &blocker = Unit(1, 2), &other = Unit(1, 1), &hurt = Unit(1, 3);
    // The id is read from the special's own data, because a heal is held back only when it belongs
    // to the block's special.
    uint32_t healId = InfoManager::SkillInfos()
                          .At(HealingBlock)
                          ->GetData<SkillInfo::DataSpecial>()
                          ->Datas[0]
                          ->To<SkillInfo::SpecialHeal>()
                          ->HealId;
    hurt.SetHealth(40);
    // The heal of the blocker waits, so the health stays at 40. The later heal by another unit
    // sets 48 at once, and the score then releases the one that waited and sets 60.
    Tell(VyrBattleActionResultUseSpecial{blocker.Id, HealingBlock},
         VyrBattleActionResultHealUnit{blocker.Id, hurt.Id, 8, 60, healId});
    engine.Frames(1);
    EXPECT_EQ(hurt.Health, 40);
    Tell(VyrBattleActionResultHealUnit{other.Id, hurt.Id, 8, 48, healId});
    engine.Frames(1);
    EXPECT_EQ(hurt.Health, 48) << "another one's heal does not wait";
    Tell(VyrBattleActionResultScore{1, 0});
    engine.Frames(1);
    EXPECT_EQ(hurt.Health, 60);
    EXPECT_THAT(court.Steps, ElementsAre("special 56", "time 1.0", "score"));
}

TEST_F(Playback, FansAreShownWhenTheirUnitPlaysTheBall) {
    Begin();
    BattleUnit &mine = Unit(1, 0), &other = Unit(2, 0);
    mine.DbId = 5;
    mine.PlayerId = 0;
    // The second number is the unit's new total, not an increase, and the last one is the skill
    // that earned it. Skill 1 leads to 30 and skill 31 to 50, an increase of 20.
    Tell(VyrBattleActionResultFeverMode{FeverState::Start, 5},
         VyrBattleActionResultAddFanCoin{mine.Id, 30, 0, 1},
         VyrBattleActionResultAddFanCoin{mine.Id, 50, 0, 31},
         VyrBattleActionResultAddFanCoin{other.Id, 90, 0, 1});
    engine.Frames(1);
    // The total is the latest value of the own unit, 50, and neither the sum of 80 nor the 90 of
    // the opponent.
    EXPECT_EQ(court.TotalFans(), 50);
    const SkillInfo& attack = *InfoManager::SkillInfos().At(31);
    court.BattleBallHit(mine, attack);
    // The 20 of skill 31 were shown at the first hit, so the second has nothing left to show, and
    // neither has the hit by the other team.
    court.BattleBallHit(mine, attack);
    court.BattleBallHit(other, attack);
    // Without a skill whatever is left is shown, here the 30 of skill 1.
    court.BattleBase::ShowAddFanCoin(mine, nullptr);
    EXPECT_THAT(court.Steps, ElementsAre("fans 20", "fans 30"));
}

TEST_F(Playback, AChosenSkillIsToldBeforeItIsKept) {
    Begin();
    uint32_t unit = Unit(1, 0).Id;
    Tell(VyrBattleActionResultFinishSelect{unit, SkillType::Serve, 2},
         VyrBattleActionResultFinishSelect{unit, SkillType::Serve, 3});
    engine.Frames(1);
    // The step records the skill kept at the moment of telling: 0 before the 2 is stored, then 2
    // before the 3 is stored.
    EXPECT_THAT(court.Steps, ElementsAre("selected 0", "selected 2"));
    EXPECT_EQ(court.GetSelectSkillClassId(unit), 3);
}

}  // namespace
}  // namespace vyr
