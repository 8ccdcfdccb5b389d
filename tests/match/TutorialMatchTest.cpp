// The match of a tutorial goes as it is written.
#include <gmock/gmock.h>

#include "data/tables/TutorialInfo.h"
#include "match/TestPlayer.h"

namespace vyr {
namespace {

using ::testing::ElementsAre;

// Writes six units of a school under the given element name, for school 1 the classes 101 to 106.
// The script uses it for both sides, so neither has a libero or a bench.
std::string Units(const char* kind, int school) {
    std::string out;
    for (int i = 1; i <= 6; i++)
        out += "<" + std::string(kind) + " UnitClassId='" + std::to_string(school * 100 + i) +
               "' Level='3' Rank='1'/>";
    return out;
}

// The opponents come with the script.
const std::string script =
    "<Serve ServeTeam='2' ForceRotate='True' DetailResult='Success' ToUnitClassId='104' ForceSkillClassId='2'>"
    "<ScoreData Score_1='3' Score_2='4'/><UnitData>" +
    Units("PlayerUnit", 1) + Units("EnemyUnit", 2) +
    "</UnitData></Serve>"
    "<Receive DetailResult='Success' ToUnitClassId='105' ForceSkillClassId='11'/>"
    "<Toss ToUnitClassId='102' ForceSkillClassId='21'/><Block/>"
    "<Attack DetailResult='Success' ToUnitClassId='202' ForceSkillClassId='31'/>"
    "<Receive DetailResult='Failed' ForceSkillClassId='11'/>";

class TutorialMatch : public testing::Test {
  protected:
    // Plays on with a player who is ready at once. Each step of the script is given when its play comes up.
    void Play() {
        using GameState = VyrBattlePlay::GameState;
        // The steps are read from the loaded tables and not from the text above, so the parsing of
        // the script is tested too.
        const auto& steps =
            InfoManager::TutorialInfo().Tutos[0].Data->To<TutorialInfo::TutoDataBattle>()->BattleDatas;
        size_t next = 0;
        GameState shown = GameState::Loading;
        battle.SetStage(player.Squad(), *InfoManager::StageInfos().At(7), nullptr, League::Date(),
                        BattleType::Tutorial);
        battle.StartPlaying();
        while (battle.IsPlaying()) {
            // Reports the state seen before the last update. shown must be renewed before Update,
            // which may go on to the next state.
            battle.AddOrder(1, VyrBattleOrderReady{shown});
            shown = battle.State();
            battle.Update(League::Date());
            // A loop, because a toss and the block after it fall due together and both must be
            // given before the match plays on. The steps are taken strictly in the order of the
            // script.
            while (next < steps.size() && IsDue(steps[next]->Type)) {
                const TutorialInfo::TutoBattleDetail& detail = *steps[next++];
                battle.SetTutoBattleData(detail);
                battle.Update(League::Date());  // the court asks for the card a moment later
                const SkillInfo::SkillType* skill = TutorialInfo::TutoDetailToSkillTypes.Find(detail.Type);
                // Comes after the extra update, since the card can be forced once the court has
                // asked for it. Find gives null for a step that has no kind of skill, and then
                // nothing is forced.
                if (skill) battle.SetTutoAiForceSkillClassId(*skill, detail.ForceSkillClassId);
            }
        }
        // A match that ended early, or a step that never fell due, would leave some of the six
        // steps unused.
        EXPECT_EQ(next, steps.size());
    }

    // Who blocks is asked for his card together with who sets the ball.
    bool IsDue(TutorialInfo::TutoBattleDetailType step) const {
        using Type = TutorialInfo::TutoBattleDetailType;
        // A Block step is compared as if it were a Toss; ComingPlay itself does not return Block.
        return ComingPlay() == (step == Type::Block ? Type::Toss : step);
    }
    TutorialInfo::TutoBattleDetailType ComingPlay() const {
        using GameState = VyrBattlePlay::GameState;
        using Type = TutorialInfo::TutoBattleDetailType;
        GameState state = battle.State();
        if (state == GameState::Serve) return Type::Serve;
        // The ranges rely on the order of the enumerators: whatever is declared between the two
        // ends counts as a receive, or below as a toss.
        if (state >= GameState::PerfectReceive && state <= GameState::FarReceiveOut) return Type::Receive;
        if (state >= GameState::Toss && state <= GameState::FarToss) return Type::Toss;
        return state == GameState::Attack ? Type::Attack : Type::None;
    }

    // Called for each notice during the match. It keeps the balls of the four kinds of contact and
    // each score, in the order of play, for the test to compare afterwards.
    void Note(const VyrBattleNotice& notice) {
        for (const IBattleActionResult& result : notice) {
            if (const auto* serve = result.To<VyrBattleActionResultServe>()) Note(serve->Ball);
            if (const auto* receive = result.To<VyrBattleActionResultReceive>()) Note(receive->Ball);
            if (const auto* toss = result.To<VyrBattleActionResultToss>()) Note(toss->Ball);
            if (const auto* attack = result.To<VyrBattleActionResultAttack>()) Note(attack->Ball);
            if (const auto* score = result.To<VyrBattleActionResultScore>())
                scores.push_back(std::to_string(score->ScoreA) + ":" + std::to_string(score->ScoreB));
        }
    }
    void Note(const VyrBattleBallData& ball) {
        // A ball may be aimed at nobody, which is noted as class 0. Whoever played it has to
        // exist.
        const VyrBattlePlay::Unit* target = battle.GetUnit(ball.ToUnitId);
        skills.push_back(ball.LastSkillClassId);
        balls.push_back({battle.NeedUnit(ball.FromUnitId).ClassId(), target ? target->ClassId() : 0});
    }

    // The stage names no teams: both come from the UnitData of the script, which refers to this
    // stage by its class 7.
    League league{{{"stage", "<Stage ClassId='7' WinScore='8' IsTutoStage='True'/>"},
                   {"tutorial", "<Tuto><Battle StageClassId='7'>" + script + "</Battle></Tuto>"}}};
    std::vector<std::pair<int32_t, int32_t>> balls;  // from and to, by class
    std::vector<int32_t> skills;
    std::vector<std::string> scores;
    TestPlayer player{1, 1};
    VyrBattlePlay battle{1, [this](const VyrBattleNotice& notice, uint32_t) { Note(notice); }};
};

TEST_F(TutorialMatch, FollowsItsScript) {
    Play();
    // The script covers one rally of five contacts, and the match then goes on freely, so the rest
    // is cut off. Each ball starts from the unit the one before was meant for: 206 serves to 104,
    // then 105, 102 and 202, who fails to receive.
    balls.resize(5);
    EXPECT_THAT(balls, ElementsAre(std::pair(206, 104), std::pair(104, 105), std::pair(105, 102),
                                   std::pair(102, 202), std::pair(202, 202)));
    scores.resize(2);
    // The serve step sets the score to 3:4, and the failed receive gives team 1 its point, 4:4.
    EXPECT_THAT(scores, ElementsAre("0:0", "4:4"));
    EXPECT_EQ(battle.WinTeam(), 1);
}

TEST_F(TutorialMatch, LetsTheOpponentServeAsItIsWritten) {
    // Ten matches, because a card that was freely drawn could be the right one by chance. Play
    // appends to skills, so it is cleared for index 0 to be the serve of this match.
    for (int match = 0; match < 10; match++) {
        battle.Recycle();
        skills.clear();
        Play();
        EXPECT_EQ(skills[0], 2);
    }
}

}  // namespace
}  // namespace vyr
