/*
 * Checks tweens, the easing shapes under them, and SmoothDamp. The tween tests share one card and
 * move the engine by frames of 0.1 s; Run collects the card's x after each frame, so a whole
 * movement compares as one string. A tween changes its object only while frames pass, never at the
 * moment it is started.
 */
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Ease.h"
#include "engine/Engine.h"
#include "engine/Object.h"
#include "engine/SmoothDamp.h"
#include "engine/Tween.h"

using namespace engine;

namespace {

struct Tweening : testing::Test {
    Engine program;
    Object* card = Object::Create("card");

    // The value in each frame of 0.1 s.
    std::string Run(int frames) {
        std::string values;
        for (int i = 0; i < frames; i++) {
            program.Frame(0.1f);
            char text[32];
            // Rounded to thousandths, so that small float errors don't show in the compared text.
            std::snprintf(text, sizeof text, "%g ", std::round(card->LocalPosition().x * 1000) / 1000);
            values += text;
        }
        return values;
    }
};

}  // namespace

TEST_F(Tweening, PassesDelaysAndTimeScales) {
    struct Case {
        const char* Name;
        std::function<void(Tween)> Set;
        float Scale;
        const char* Values;
        int Ends;
    };
    // The card goes from 0 to 10 in two frames. Eased, the middle is 0.5 x 0.5 x 10 = 2.5. A
    // repeat starts again from 0 in the very frame in which the pass before it ends, so that 10
    // isn't seen. The curve ends at 0.2, so the card stays at 2. The end action comes once after
    // all passes, not once for each.
    const Case cases[] = {
        {"once", [](Tween) {}, 1, "5 10 10 10 10 10 ", 1},
        {"eased", [](Tween tween) { tween.Ease(EaseType::easeInQuad); }, 1, "2.5 10 10 10 10 10 ", 1},
        {"after a delay", [](Tween tween) { tween.Delay(0.3f); }, 1, "0 0 0 5 10 10 ", 1},
        {"twice", [](Tween tween) { tween.Repeat(2); }, 1, "5 0 5 10 10 10 ", 1},
        {"there and back", [](Tween tween) { tween.ThereAndBack(1); }, 1, "5 10 5 0 0 0 ", 1},
        {"for ever", [](Tween tween) { tween.ThereAndBack(Tween::Forever); }, 1, "5 10 5 0 5 10 ", 0},
        {"while time stands", [](Tween) {}, 0, "0 0 0 0 0 0 ", 0},
        {"in real time", [](Tween tween) { tween.RealTime(); }, 0, "5 10 10 10 10 10 ", 1},
        {"cancelled", [](Tween tween) { tween.Cancel(); }, 1, "0 0 0 0 0 0 ", 0},
        {"along a curve",
         [](Tween tween) {
             tween.Ease(AnimationCurve({{0, 0}, {0.5f, 1}, {1, 0.2f}}));
         },
         1, "10 2 2 2 2 2 ", 1},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.Name);
        int ends = 0;
        card->SetLocalPosition({0, 0, 0});
        Clock::SetScale(test.Scale);
        Tween tween = TweenX(card, 10, 0.2f);
        // Set before the row's own change, so that the cancelled tween has an end action too,
        // which must not be called.
        tween.Then([&ends] { ends++; });
        test.Set(tween);
        EXPECT_EQ(Run(6), test.Values);
        EXPECT_EQ(ends, test.Ends);
        // Some rows leave a tween running, which would go on moving the card in the next row.
        Tween::CancelAll(card);
        EXPECT_FALSE(tween.IsActive());
    }
}

TEST_F(Tweening, TheLastOneStartedWinsAndWithoutATimeItEndsInTheNextPass) {
    TweenX(card, 10, 0.3f);
    TweenX(card, -10, 0.3f);
    // Both tweens write x in each frame, and the later one writes last: a third of -10 each time.
    EXPECT_EQ(Run(3), "-3.333 -6.667 -10 ");
    TweenX(card, 7, 0);
    EXPECT_EQ(Run(1), "7 ");
}

TEST_F(Tweening, GoOnWhileSwitchedOffAndEndSilentlyWithTheObject) {
    int ends = 0;
    card->Off();
    // The values are 1/3 and then 2/3, so the card is destroyed in the second frame from within
    // its own tween. The frames after that must do without it, and the end action is left out.
    Tween tween = TweenValue(card, 0, 1, 0.3f, [this](float value) {
        if (value > 0.5f) card->Destroy();
    });
    tween.Then([&ends] { ends++; });
    program.Frame(0.1f);
    EXPECT_TRUE(tween.IsActive());
    program.Frames(3, 0.1f);
    EXPECT_FALSE(tween.IsActive());
    EXPECT_EQ(ends, 0);
}

TEST_F(Tweening, TheEndActionMayStartTheNextOne) {
    // Held by reference, so the function must outlive the frames that call it. Each new tween
    // first moves in the frame after its start, which gives one step per frame.
    std::function<void()> again = [&] { TweenX(card, card->LocalPosition().x + 1, 0.1f).Then(again); };
    again();
    EXPECT_EQ(Run(6), "1 2 3 4 5 6 ");
}

TEST(Easing, EveryShapeBeginsAndEndsWhereItShould) {
    for (EaseType type : EnumMembers<EaseType>()) {
        SCOPED_TRACE(EnumName(type));
        // These three end where they began, so their value at 1 is 0.
        bool returns = type == EaseType::punch || type == EaseType::easeShake || type == EaseType::pingPong;
        EXPECT_EQ(Ease(type, 0), 0);
        EXPECT_EQ(Ease(type, 1), returns ? 0 : 1);
        // No jumps next to the ends, nor in the middle.
        float before = 0;
        // In steps of a thousandth, a change of 0.06 or more would be a jump in the shape.
        for (int i = 1; i <= 1000; i++) {
            float now = Ease(type, i / 1000.0f);
            EXPECT_LT(std::abs(now - before), 0.06f) << i;
            before = now;
        }
    }
    // 1 - 0.75 x 0.75 is 0.4375, and 4 x 0.25 x 0.25 x 0.25 is 0.0625.
    EXPECT_FLOAT_EQ(Ease(EaseType::easeOutQuad, 0.25f), 0.4375f);
    EXPECT_FLOAT_EQ(Ease(EaseType::easeInOutCubic, 0.25f), 0.0625f);
    EXPECT_GT(Ease(EaseType::easeOutBack, 0.8f), 1);
}

TEST(Following, SmoothDampArrivesWithoutPassingTheGoal) {
    float value = 0, speed = 0;
    // The speed is passed by reference and carried from call to call; it must start at 0 along
    // with the value.
    for (int i = 0; i < 30; i++) {
        float next = SmoothDamp(value, 10, speed, 0.3f, 1 / 60.0f);
        EXPECT_GE(next, value);
        EXPECT_LE(next, 10);
        value = next;
    }
    EXPECT_GT(value, 8);
    value = speed = 0;
    for (int i = 0; i < 60; i++) value = SmoothDamp(value, 1000, speed, 0.1f, 1 / 60.0f, 5);
    EXPECT_NEAR(value, 5, 0.5f);  // a second at the greatest speed
}
