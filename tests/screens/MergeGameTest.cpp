// Balls that fall into a box; two of a kind become the next bigger one.
#include <gtest/gtest.h>

#include "LeagueTables.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "minigame/merge/WaterMelBall.h"
#include "minigame/merge/WaterMelGameManager.h"

namespace vyr {
namespace {

// Plays the merging game in a scene of its own, in steps of a sixtieth of a second, and checks
// where its balls end up. A ball comes from the manager, hangs still while it is aimed and is
// alive once it has been let go. Tests steer the waiting ball by keys or finger, or put balls in
// place with Drop and let time run. Places are local to the box, whose walls are at x = 0 and x =
// 20.
class MergeGame : public LeagueTables {
  protected:
    MergeGame() {
        camera->Off();
        Scenes::Define<WaterMelGameManager>("merge");
        Scenes::Load("merge");
        game = Scenes::Active()->Objects().front()->GetComponent<WaterMelGameManager>();
        engine.Frame(1 / 60.0f);
    }
    // Also holds the ball that waits to be dropped, so tests that look at the fallen ones skip
    // those that are not alive.
    std::vector<WaterMelBall*> Balls() const {
        return game->GetObject()->GetComponentsInChildren<WaterMelBall>();
    }
    static glm::vec3 PlaceOf(const WaterMelBall& ball) { return ball.GetObject()->LocalPosition(); }
    void Run(float seconds) {
        for (int i = 0; i < int(seconds * 60); i++) engine.Frame(1 / 60.0f);
    }
    // The place is set before Play, so that the ball falls from there and not from where the
    // manager has put it.
    WaterMelBall& Drop(int32_t classId, glm::vec2 place) {
        WaterMelBall& ball = game->GetNewBall(classId);
        ball.GetObject()->SetLocalPosition({place, 0});
        ball.Play();
        return ball;
    }

    Ref<WaterMelGameManager> game;
};

TEST_F(MergeGame, KeysAimAndDrop) {
    ASSERT_EQ(Balls().size(), 1u);
    WaterMelBall& ball = *Balls()[0];
    EXPECT_EQ(PlaceOf(ball), glm::vec3(10, 15, 0));
    Input& input = Engine::Get<Input>();
    input.PressKey(Key::Right);
    input.PressKey(Key::Left);  // which counts first
    Run(3);
    // Both keys are down and left wins. The wall stops the edge of the ball, so its centre stays
    // one radius away. Once left is released, the right key, still held, takes it to the other
    // wall.
    EXPECT_FLOAT_EQ(PlaceOf(ball).x, ball.Info().Radius);
    input.ReleaseKey(Key::Left);
    Run(3);
    EXPECT_FLOAT_EQ(PlaceOf(ball).x, 20 - ball.Info().Radius);
    EXPECT_FALSE(ball.IsAlive());
    input.PressKey(Key::Space);
    engine.Frame(1 / 60.0f);
    EXPECT_TRUE(ball.IsAlive());
    // The dropped ball is the only one for the moment; the next appears within the 0.4 seconds
    // that follow.
    EXPECT_EQ(Balls().size(), 1u);
    Run(0.4f);
    EXPECT_EQ(Balls().size(), 2u);  // the next one waits already
    EXPECT_LT(PlaceOf(ball).y, 15);
}

TEST_F(MergeGame, AFingerAimsAndDrops) {
    WaterMelBall& ball = *Balls()[0];
    Input& input = Engine::Get<Input>();
    glm::vec2 middle(engine.Options().Width / 2.0f, engine.Options().Height / 2.0f);
    // Pixels per unit of the box, as 22.5 units fill the height of the screen. At a height of 720
    // that is 32, so a finger 128 pixels right of the middle moves the ball from 10 to 14.
    float unit = float(engine.Options().Height) / 22.5f;
    input.Press(0, middle + glm::vec2(4 * unit, 0));
    Run(0.1f);
    EXPECT_NEAR(PlaceOf(ball).x, 14, 0.05f);
    input.Move(0, middle - glm::vec2(4 * unit, 0));
    Run(0.1f);
    EXPECT_NEAR(PlaceOf(ball).x, 6, 0.05f);
    EXPECT_FALSE(ball.IsAlive());
    input.Release(0);
    engine.Frame(1 / 60.0f);
    EXPECT_TRUE(ball.IsAlive());
}

TEST_F(MergeGame, TwoOfAKindMergeWhereTheLowerOneIs) {
    float radius = game->Info().BallDatas.At(4).Radius;
    // The centres are 2.5 radii apart and two balls touch at 2, so they start with half a radius
    // between them and meet by falling.
    WaterMelBall &lower = Drop(4, {5, radius}), &upper = Drop(4, {5, 3.5f * radius});
    Drop(5, {15, 2});
    // The id of the ball of class 5 dropped just before, as ids count up. A higher one belongs to
    // a ball that came later, such as the merged one.
    uint32_t lastId = upper.BallId() + 1;
    Run(2);
    std::vector<int32_t> classes;
    for (const WaterMelBall* ball : Balls()) {
        if (!ball->IsAlive()) continue;
        classes.push_back(ball->BallClassId());
        if (ball->BallId() > lastId) EXPECT_NEAR(PlaceOf(*ball).x, 5, 0.5f);
    }
    // One is the merged ball, the other was dropped 10 units away, too far to merge with it.
    EXPECT_EQ(classes, (std::vector<int32_t>{5, 5}));
    EXPECT_FALSE(lower.IsActive() && upper.IsActive());  // one was taken again
}

TEST_F(MergeGame, TheLargestOnesStayAndNothingLeavesTheBox) {
    const auto& classes = game->Info().BallDatas;
    int32_t largest = 0;
    for (const auto& [id, info] : classes) largest = std::max(largest, id);
    Drop(largest, {5, 5});
    Drop(largest, {14, 5});
    // Sixty small balls of classes 1 to 3, spread over x = 1 to 18 and each one higher than the
    // last. The final one has class 3 and starts at x = 6, y = 71.
    for (int i = 0; i < 60; i++) Drop(i % 3 + 1, {1 + float(i % 18), 12 + float(i)});
    Run(6);
    int count = 0;
    for (const WaterMelBall* ball : Balls()) {
        if (!ball->IsAlive()) continue;
        count += ball->BallClassId() == largest;
        float radius = ball->Info().Radius;
        EXPECT_GE(PlaceOf(*ball).x, radius - 0.1f);
        EXPECT_LE(PlaceOf(*ball).x, 20 - radius + 0.1f);
        EXPECT_GE(PlaceOf(*ball).y, radius - 0.1f);
    }
    // The two largest have no next class to become, so both must still be there, neither merged
    // nor pushed out.
    EXPECT_EQ(count, 2);
}

}  // namespace
}  // namespace vyr
