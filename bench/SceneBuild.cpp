// Building scenes and copies, and a frame of routines and tweens alone.
#include <benchmark/benchmark.h>

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"

using namespace engine;

namespace {

// Five components.
struct BenchRow : Component {
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(levelLabel);
    Child<Sprite> NAMED(icon);
    Click NAMED(button, &BenchRow::ClickRow);
    float delay = Authored("delay", 0.5f);
    void ClickRow() {}
    // Never ends by itself: it wakes once a frame, so each routine started stays a steady load.
    Routine CoCount() {
        for (;;) co_await NextFrame();
    }
};

struct BenchScreen : Component {
    Beside<Panel> NAMED(panel);
    // 100 rows of five components make the 500 in the benchmark's name.
    Children<BenchRow> NAMED(rows, 100);
};

// Only Load is timed. The frame after it runs with the clock stopped, so old scenes neither pile
// up nor count.
void SceneOf500Components(benchmark::State& state) {
    Engine engine;
    Scenes::Define<BenchScreen>("bench");
    Scenes::Load("bench");
    for (auto _ : state) {
        benchmark::DoNotOptimize(Scenes::Load("bench"));
        state.PauseTiming();
        engine.Frame(1 / 60.0f);  // frees the one before
        state.ResumeTiming();
    }
}

// Times the copying alone. Each copy is destroyed, and a frame run, while the clock is stopped, so
// the list does not grow from pass to pass.
void CopyOf5Components(benchmark::State& state) {
    Engine engine;
    Object* list = Object::Create("list");
    for (auto _ : state) {
        BenchRow* row = MakeInstance(GetTemplate<BenchRow>(), list);
        state.PauseTiming();
        row->GetObject()->Destroy();
        engine.Frame(1 / 60.0f);
        state.ResumeTiming();
    }
}

void FrameOf200RoutinesAnd200Tweens(benchmark::State& state) {
    Engine engine;
    Scenes::Define<BenchScreen>("bench");
    Scene* scene = Scenes::Load("bench");
    // 100 rows with two routines each give 200 routines, and their two labels each give 200
    // tweens. Tweens that run there and back forever keep the load the same however many frames
    // are measured.
    for (BenchRow& row : scene->Find("BenchScreen")->GetComponent<BenchScreen>()->rows) {
        for (int i = 0; i < 2; i++) row.StartRoutine(row.CoCount());
        for (Label* label : {row.nameLabel.Get(), row.levelLabel.Get()}) {
            TweenX(label->GetObject(), 10, 1).ThereAndBack(Tween::Forever);
        }
    }
    for (auto _ : state) engine.Frame(1 / 60.0f);
}

}  // namespace

COMPONENT(BenchRow)
COMPONENT(BenchScreen)

BENCHMARK(SceneOf500Components)->Unit(benchmark::kMicrosecond);
BENCHMARK(CopyOf5Components)->Unit(benchmark::kMicrosecond);
BENCHMARK(FrameOf200RoutinesAnd200Tweens)->Unit(benchmark::kMicrosecond);
