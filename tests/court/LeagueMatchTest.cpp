// Matches of the league as they are seen on the court, with the tables that the game brings.
#include "core/common/Log.h"
#include "court/Court.h"
#include "data/records/Records.h"
#include "data/tables/LanguageManager.h"
#include "engine/Program.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "match/court/BattleGround.h"
#include "match/play/LeagueMatch.h"

namespace vyr {

// Notes what happens with the ball.
struct NotedMatch : LeagueMatch {
    // Random numbers drawn on top of the match's own at each show of a serve's stats; 0 leaves the
    // sequence as it is.
    int ExtraDraws = 0;
    std::vector<glm::vec3> Path;  // of the ball
    std::map<SkillInfo::SkillType, int> Hits;
    std::vector<float> HitDistances;
    std::string Picture;  // to be taken

    void PlayShowServeStat(BattleUnit*, int32_t, BattleUnit*) override {
        for (int i = 0; i < ExtraDraws; i++) NextRandom(2);
    }
    void BattleBallHitDetail(BattleUnit& unit, const SkillInfo& skill) override {
        // Only the first hit of each type asks for a picture. The hit just leaves the name here,
        // and the test saves the picture once the frame is over.
        if (Hits[skill.Type]++ == 0) Picture = "court_" + EnumName(skill.Type) + ".png";
        HitDistances.push_back(GetDistance(unit.ScenePosition(), Ball()->CurrentBallPos()));
        _lastHit = skill.Type;
    }
    void OnStep() override {
        // Comes before the net check, which compares the last two points of the path.
        Path.push_back(Ball()->CurrentBallPos());
        // The last hit stays an attack until somebody else touches the ball, so the whole flight
        // of a spike is watched once the attack state is over.
        bool isSpikeInPlay = _lastHit == SkillInfo::SkillType::Attack && GameState != BattleGameState::Attack;
        if (isSpikeInPlay && IsThroughNet()) SpikesThroughNet++;
        // While the game is set up or the teams change sides, units may be on the other half, so
        // nobody's place is judged then.
        if (!IsInitGame || IsChangingCourt) return;
        for (const auto& [id, unit] : Units()) {
            if (unit->IsPlayingBattle && GetCourtTeam(unit->ScenePosition()) != unit->Team) Trespasses++;
        }
    }
    int Trespasses = 0;  // frames in which somebody stood on the wrong side of the net
    int SpikesThroughNet = 0;
    const VyrBattlePlay& Battle() const { return *_localBattlePlay; }

  private:
    // The net stands at x = 0, so the ball has crossed when x changes its sign between two frames.
    // The height there is interpolated: from x -1, y 3 to x 3, y 1 the share is -1 / (-1 - 3) =
    // 0.25, which gives 2.5. A ball less than 0.05 under the top edge still counts as over.
    bool IsThroughNet() const {
        if (Path.size() < 2) return false;
        glm::vec3 before = Path.end()[-2], now = Path.back();
        if (before.x * now.x >= 0) return false;
        float height = glm::mix(before.y, now.y, before.x / (before.x - now.x));
        return height < BattleGround::NetHeight() - 0.05f;
    }
    SkillInfo::SkillType _lastHit{};
};

}  // namespace vyr

COMPONENT(vyr::NotedMatch)

namespace vyr {
namespace {

class LeagueMatchTest : public testing::Test {
  protected:
    // The tables are shared by the whole process, so they are cleared before loading and again
    // afterwards, and no other test finds them.
    LeagueMatchTest() {
        Log::SetQuiet(true);
        InfoManager::Clear();
        InfoManager::SetEnvironment({});
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
        LanguageManager::Init(LanguageManager::LanguageCode::Eng);
        LanguageManager::UpdateExternalLanguage();
    }
    ~LeagueMatchTest() override {
        LanguageManager::Clear();
        InfoManager::Clear();
    }
};

// Needs a living Engine. The seed is set before the scene loads, so that draws made while loading
// follow it too.
NotedMatch& Start(int32_t seed) {
    SetSeed(seed);
    Scenes::Define<NotedMatch>("noted match");
    return *Scenes::Load("noted match")->Find("NotedMatch")->GetComponent<NotedMatch>();
}

TEST_F(LeagueMatchTest, RalliesGoFromHandToHand) {
    // Taken before the match, so that errors logged by earlier tests don't count.
    size_t errors = Log::Count(LogLevel::Error);
    Engine engine;
    NotedMatch& match = Start(5);
    for (int frame = 0; frame < 4500; frame++) {
        engine.Frames(1);
        if (match.Picture.empty()) continue;
        // The exchange empties the name, so each picture is saved once.
        Engine::Get<Display>().TakePicture()->SavePng(testing::TempDir() + std::exchange(match.Picture, {}));
    }
    using Type = SkillInfo::SkillType;
    for (Type type : {Type::Serve, Type::Receive, Type::Toss, Type::Attack, Type::Block})
        EXPECT_GT(match.Hits[type], 0) << EnumName(type);
    EXPECT_THAT(match.HitDistances, ::testing::Each(::testing::Lt(1.5f))) << "nobody hits it from afar";
    EXPECT_EQ(match.Trespasses, 0);
    EXPECT_EQ(match.SpikesThroughNet, 0);
    EXPECT_GT(match.Battle().Scores()[0] + match.Battle().Scores()[1], 3);
    EXPECT_EQ(Log::Count(LogLevel::Error), errors);
}

TEST_F(LeagueMatchTest, ARallyGoesOnFromHandToHandAfterTheCourtWasHidden) {
    Engine engine;
    NotedMatch& match = Start(3);
    for (int time = 0; time < 5; time++) {
        engine.Frames(700);
        match.ObjOff();
        engine.Frames(5);
        match.ObjOn();
    }
    // Each also passes for an empty list, so this makes sure that there were hits to judge.
    EXPECT_GT(match.HitDistances.size(), 10u);
    EXPECT_THAT(match.HitDistances, ::testing::Each(::testing::Lt(1.5f)));
}

// Has no fixture, as it brings its own tables through the league. The short rule lets a whole
// match and the start of the next fit into the frames allowed.
TEST(LeagueMatch, OneMatchFollowsTheOther) {
    League::Documents documents = CourtDocuments();
    documents["battlerule"] =
        R"(<BattleRule><Rule BattleType="OnAir" FinalScore="2" FinalSetScore="2"/></BattleRule>)";
    League league(documents);
    Engine engine;
    NotedMatch& match = Start(1);
    int frames = 0;
    // The frames are counted across all calls, so the limit of 30000 holds for the whole test.
    // When it's reached, the condition is asked once more and the wait fails.
    auto playUntil = [&](auto condition) {
        while (!condition() && ++frames < 30000) {
            engine.Frames(1);
            if (frames % 2100 != 0) continue;
            match.ObjOff();  // wherever it stands, it goes on from there
            engine.Frames(10);
            match.ObjOn();
        }
        return condition();
    };
    auto text = [&] { return match.GetScoreText(); };
    // Either team may win the first set, so the 1 is looked for on both sides of the colon. A text
    // that isn't found gives npos, which is never below the size.
    ASSERT_TRUE(playUntil(
        [&] { return text().find("sets 1") < text().size() || text().find(": 1)") < text().size(); }));
    EXPECT_THAT(text(), ::testing::HasSubstr(" 0 : 0 ")) << "a new set has no points";
    EXPECT_TRUE(match.IsReverseCourt);
    // The end has to be seen first; otherwise the wait for a match in play would be met by the old
    // one.
    ASSERT_TRUE(playUntil([&] { return !match.Battle().IsPlaying(); }));
    EXPECT_THAT(match.GetScoreText(), ::testing::HasSubstr("sets"));
    ASSERT_TRUE(playUntil([&] { return match.Battle().IsPlaying(); }));
    ASSERT_TRUE(playUntil([&] { return match.Battle().Scores()[0] + match.Battle().Scores()[1] > 0; }));
    EXPECT_EQ(match.GetTeamUnitCount(1), 8);
    EXPECT_EQ(match.GetTeamUnitCount(2), 8);
}

TEST_F(LeagueMatchTest, TheSameNoticesGiveTheSamePath) {
    // Each flight has its own engine and sets the seed anew. The path is returned as a copy, since
    // the match doesn't outlive the engine.
    auto fly = [](int extraDraws) {
        Engine engine;
        NotedMatch& match = Start(5);
        match.ExtraDraws = extraDraws;
        engine.Frames(1200);
        return match.Path;
    };
    std::vector<glm::vec3> path = fly(0);
    EXPECT_EQ(fly(0), path);
    // Without this, a path that ignored the random numbers would pass as well.
    EXPECT_NE(fly(1), path) << "one more draw sends the ball elsewhere";
}

}  // namespace
}  // namespace vyr
