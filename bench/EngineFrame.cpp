// How long the engine takes for a busy screen and for building a scene.
#include <benchmark/benchmark.h>

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/draw/Display.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"

using namespace engine;

namespace {

// Five components of a row, ten objects with them.
struct BenchRow : Component {
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(levelLabel);
    Child<Sprite> NAMED(icon);
    // The handler does nothing; the button is there for the touch box that it brings into the row.
    Click NAMED(button, &BenchRow::ClickRow);
    float delay = Authored("delay", 0.5f);
    void ClickRow() {}
    Routine CoCount() {
        // The loop has no end of its own. It hands control back at the wait in each round, without
        // which the first call would never return.
        for (int i = 0;; i++) {
            levelLabel->SetText("Lv. " + std::to_string(i));
            co_await NextFrame();
        }
    }
};

struct BenchScreen : Component {
    Beside<Panel> NAMED(panel);
    Children<BenchRow> NAMED(rows, 100);
};

struct BenchCamera : Component {
    Child<Camera> NAMED(camera);
};

// 2,000 widgets, of which a tenth changes in each frame, 200 routines and 200 tweens, of which a tenth ends.
struct BusyScreen {
    // Declared as a member so that it exists before the constructor's body defines and loads the
    // scene.
    Engine engine;

    BusyScreen() {
        Scenes::Define<BenchCamera, BenchScreen>("bench");
        Scene* scene = Scenes::Load("bench");
        Object* screen = scene->Find("BenchScreen");
        // Together with the 100 rows that the screen declares these make 667, and with two labels
        // and a sprite in each there are 2,001 widgets.
        for (int i = 0; i < 567; i++) MakeInstance(GetTemplate<BenchRow>(), screen);
        int row = 0;
        for (BenchRow* each : screen->GetComponentsInChildren<BenchRow>()) {
            each->icon->GetObject()->SetLocalPosition({row % 40 * 30 - 600, row / 40 * 40 - 340, 0});
            if (row < 200) each->StartRoutine(each->CoCount());
            // Of the first 200 rows those divisible by ten, 20 in all, get a tween of 0.1 seconds,
            // which ends about every six frames. The other 180 would take a million seconds and so
            // keep running throughout.
            if (row < 200) StartMoving(each->icon->GetObject(), row % 10 ? 1e6f : 0.1f);
            row++;
        }
    }

    static void StartMoving(Object* object, float seconds) {
        // The end of a tween starts the next one, so their number stays at 200. Object and
        // duration are captured by value because this call has long returned by then, and the
        // object must live as long as the chain goes on.
        TweenX(object, object->LocalPosition().x + 1, seconds).Then([object, seconds] {
            StartMoving(object, seconds);
        });
    }
};

void FrameWithoutDrawing(benchmark::State& state) {
    BusyScreen screen;
    for (auto _ : state) screen.engine.Frame(1 / 60.0f);
}

void FrameWithDrawing(benchmark::State& state) {
    BusyScreen screen;
    for (auto _ : state) {
        screen.engine.Frame(1 / 60.0f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture());
    }
}

// 100 rows of a component, two labels, a sprite and a touch box.
void BuildSceneOf500Components(benchmark::State& state) {
    Engine engine;
    // The row itself, two labels, a sprite and a touch box are five components, and 100 rows make
    // the 500 of the name.
    Scenes::Define<BenchScreen>("bench");
    Scenes::Load("bench");
    for (auto _ : state) {
        // Loading the scene again replaces the one from the previous round. Its release falls into
        // the untimed frame below, so only building is measured.
        benchmark::DoNotOptimize(Scenes::Load("bench"));
        state.PauseTiming();
        engine.Frame(1 / 60.0f);  // frees the one before
        state.ResumeTiming();
    }
}

void Instance(benchmark::State& state) {
    Engine engine;
    Object* list = Object::Create("list");
    for (auto _ : state) {
        BenchRow* row = MakeInstance(GetTemplate<BenchRow>(), list);
        state.PauseTiming();
        // Takes the row away again outside the timing, so the list does not grow from one
        // iteration to the next.
        row->GetObject()->Destroy();
        engine.Frame(1 / 60.0f);
        state.ResumeTiming();
    }
}

}  // namespace

COMPONENT(BenchRow)
COMPONENT(BenchScreen)
COMPONENT(BenchCamera)

BENCHMARK(FrameWithoutDrawing)->Unit(benchmark::kMicrosecond);
BENCHMARK(FrameWithDrawing)->Unit(benchmark::kMicrosecond);
BENCHMARK(BuildSceneOf500Components)->Unit(benchmark::kMicrosecond);
BENCHMARK(Instance)->Unit(benchmark::kMicrosecond);
