// A frame of a full screen: 2,000 widgets, 200 routines and 200 tweens, with a tenth of the widgets changing
// in each frame; without a picture, and with one of 1280 x 720.
#include <benchmark/benchmark.h>

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Tween.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"

using namespace engine;

namespace {

// 20 x 20 cells make 400, and five widgets in each make the 2,000. A cell is 64 wide and 36 high.
constexpr int Columns = 20, Rows = 20;  // of cells with five widgets each
constexpr float CellWidth = 1280.0f / Columns, CellHeight = 720.0f / Rows;

// The routines hold `this`, so a FullScreen must not be moved or copied once it is built. The
// engine is the first member, because the constructor's body already creates objects in it.
struct FullScreen {
    Engine engine;
    std::vector<Label*> labels;

    FullScreen() {
        Camera* camera = Object::Create("camera")->AddComponent<Camera>();
        camera->IsOrthographic = true;
        // Half of the 720, with the camera over the middle of the picture at 640, 360.
        camera->Size = 360;
        camera->GetObject()->SetLocalPosition({640, 360, -100});
        for (int i = 0; i < Columns * Rows; i++) {
            Object* cell = Object::Create("cell" + std::to_string(i));
            // The half puts a cell's origin in its middle: cell 23 is column 3 of row 1 and lies
            // at 224, 54.
            cell->SetLocalPosition({(i % Columns + 0.5f) * CellWidth, (i / Columns + 0.5f) * CellHeight, 0});
            Add<Sprite>(cell, "ground", {0, 0}, {CellWidth - 2, CellHeight - 2});
            Sprite* icon = Add<Sprite>(cell, "icon", {-20, 4}, {18, 18});
            Add<Label>(cell, "name", {10, 9}, {40, 12})->SetText("Player");
            // One for each cell in order, so that labels[i] belongs to cell i; CoCount relies on
            // it.
            labels.push_back(Add<Label>(cell, "level", {10, -2}, {40, 12}));
            Add<ProgressBar>(cell, "bar", {0, -13}, {56, 6});
            // Odd cells stand still, which leaves 200 of the 400 with a tween and a routine.
            if (i % 2) continue;
            TweenX(icon->GetObject(), -10, 1).ThereAndBack(Tween::Forever);
            cell->GetComponentInChildren<Label>()->StartRoutine([this, i] { return CoCount(i); });
        }
    }

    template <class T>
    T* Add(Object* cell, const char* name, glm::vec2 place, glm::vec2 size) {
        Object* object = Object::Create(name, cell);
        object->SetLocalPosition({place, 0});
        T* widget = object->AddComponent<T>();
        widget->SetSize(size.x, size.y);
        return widget;
    }

    Routine CoCount(int cell) {
        // The text is a new one in each frame, so the label has real work each time. The loop has
        // no end of its own.
        for (int level = 0;; level++) {
            labels[cell]->SetText("Lv. " + std::to_string(level));
            co_await NextFrame();
        }
    }
};

// The screen is built before the loop and isn't measured. Each frame is told the same 1/60 s,
// however long it really takes.
void WithoutDrawing(benchmark::State& state) {
    FullScreen screen;
    for (auto _ : state) screen.engine.Frame(1 / 60.0f);
}

void WithDrawing(benchmark::State& state) {
    FullScreen screen;
    for (auto _ : state) {
        screen.engine.Frame(1 / 60.0f);
        // Keeps the compiler from dropping the picture as unused. The frame is measured as well,
        // so the picture's price is the difference from WithoutDrawing.
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
    }
}

}  // namespace

BENCHMARK(WithoutDrawing)->Unit(benchmark::kMicrosecond);
BENCHMARK(WithDrawing)->Unit(benchmark::kMicrosecond);
