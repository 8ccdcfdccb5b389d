// A frame of a screen like the lobby's first one: some 400 widgets of the kit over a moving court, at 1280 x
// 720 on one core. It should take less than 8 ms.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Styles.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"

using namespace engine;

namespace {

// Times a frame of a dense interface that lies over a court with animated figures. Home's
// constructor builds it all: one camera and layer for the interface, another pair for the court,
// then the groups of widgets. These go through Add, which turns pixel places into scene units and
// stacks each part above the ones before, so the order of the calls decides what covers what.
// Frame changes the clock and runs the engine; the two benchmarks differ in whether a picture is
// taken as well.
constexpr int Interface = 0, Court = 1;

struct Home {
    Engine engine;
    // Must stay below the engine: members are initialised in the order of their declaration, and
    // this object is created in it.
    Object* screen = Object::Create("screen");
    Label* clock = nullptr;
    int widgets = 0, seconds = 0;

    Home() {
        Camera* camera = Object::Create("camera")->AddComponent<Camera>();
        camera->IsOrthographic = true;
        // Half the height of the view in scene units. Add multiplies pixels by 1.5, so the upper
        // edge lies at 360 * 1.5 = 540.
        camera->Size = 540;
        // A mask with one bit per layer: 1 for the interface, 2 for the court. Neither camera sees
        // what belongs to the other.
        camera->Layers = 1 << Interface;
        camera->GetObject()->SetLocalPosition({0, 0, -100});
        BuildCourt();
        Header();
        Menus();
        Cards();
        Squad();
    }

    // --- the court: ten players in motion

    void Ground(glm::vec3 size, glm::vec3 place, Color color) {
        Object* object = Object::Create("ground");
        object->SetLayer(Court);
        object->SetPosition(place);
        MeshRenderer* renderer = object->AddComponent<MeshRenderer>();
        renderer->Mesh = std::make_shared<Mesh>(Mesh::Box(size));
        renderer->OwnMaterial().SetColor("_Color", color);
    }
    void BuildCourt() {
        Object* eye = Object::Create("court camera");
        eye->SetPosition({-12, 14, -18});
        eye->SetAngles({32, 34, 0});
        Camera* camera = eye->AddComponent<Camera>();
        // Lets this camera draw before that of the interface, which would otherwise be covered by
        // the court's background.
        camera->Depth = -1;
        camera->Layers = 1 << Court;
        camera->FieldOfView = 30;
        camera->Background = Color::Hex(0x4F86D6);
        Ground({24, 0.02f, 14}, {0, -0.03f, 0}, Color::Hex(0x7FA6E4));
        Ground({16, 0.02f, 8.6f}, {0, -0.015f, 0}, Color::Hex(0xD9975F));
        for (float x : {-8.0f, -3.0f, 0.0f, 3.0f, 8.0f}) Ground({0.08f, 0.005f, 8.6f}, {x, 0, 0}, {});
        Object* players = Object::Create("players");
        players->SetLayer(Court);
        const char* clips[] = {"c_Run", "c_Receive", "c_SpikeHit", "c_Block", "c_TossHit"};
        for (int i = 0; i < 10; ++i) {
            Animator* player =
                MakeFigure("player", players, {.Number = std::to_string(i + 1)});
            // The ten stand at x from -6 to 5.7 in four rows, and the first five face the rest.
            // Each clip is used twice.
            player->GetObject()->SetPosition({-6 + i * 1.3f, 0, -3.5f + 2 * (i % 4)});
            player->GetObject()->SetAngles({0, i < 5 ? 90 : -90, 0});
            player->AddState("move", clips[i % 5], true);
        }
    }

    // --- the interface: places are pixels from the upper left corner

    template <class T>
    T* Add(Rect place) {
        Object* object = Object::Create("part", screen);
        // Turns the upper left corner in pixels into a centre measured from the middle of the
        // screen, with y pointing up. The clock at 540, 94 with a size of 200 by 44 gets x 0 and y
        // (360 - 94 - 22) * 1.5 = 366.
        object->SetLocalPosition(
            {(place.x + place.width / 2 - 640) * 1.5f, (360 - place.y - place.height / 2) * 1.5f, 0});
        T* part = object->AddComponent<T>();
        part->SetSize(place.width * 1.5f, place.height * 1.5f);
        // The count of widgets is also the depth, so a later part lies above an earlier one and no
        // two share a depth.
        part->SetDepth(++widgets);
        return part;
    }
    void Show(const char* sprite, Rect place) { Add<Sprite>(place)->SetName(sprite); }
    Label* Say(const char* text, Rect place, const char* style) {
        Label* label = Add<Label>(place);
        // The style is dereferenced unchecked, so its name must be one that exists.
        Dress(*label, *FindStyle(style));
        label->SetText(text);
        return label;
    }
    // Adds the touch box to the part made last. It therefore has to follow directly on the Show
    // whose picture is to be touched; after a Say it would land on the label.
    void Tap() { screen->Children().back()->AddComponent<TouchBox>(); }

    void Header() {
        // Three groups at x 612, 776 and 940, each 152 wide with a gap of 12.
        float x = 612;
        for (const char* good : {"gold", "icon_ruby", "stamina"}) {
            Show("kit/currency", {x, 16, 152, 40});
            Show(good, {x - 6, 13, 40, 40});
            Say("128,450", {x + 40, 18, 70, 36}, "currency");
            Show("btn_plus", {x + 116, 20, 32, 32});
            Tap();
            x += 164;
        }
        for (float place : {1112.0f, 1164.0f, 1216.0f}) {
            Show("kit/tool email/F1EE", {place, 12, 48, 48});
            Tap();
            Show("kit/count", {place + 32, 6, 26, 26});
            Say("7", {place + 32, 6, 26, 26}, "mark");
        }
    }
    void Menus() {
        for (int i = 0; i < 7; i++) {
            // One index serves two lists: y runs down the column at the left, x along the bar at
            // the bottom. Entry 2 has y 260 and x 288.
            float y = 92 + 84 * float(i), x = 16 + 136 * float(i);
            // The column has six entries, the bar seven.
            if (i < 6) {
                Show("kit/glass", {16, y, 96, 76});
                Tap();
                Show("menu_LobbyClan", {46, y + 8, 36, 36});
                Say("Attendance", {16, y + 44, 96, 24}, "mark");
                Show("kit/count", {94, y - 8, 20, 20});
            }
            // The bar's background is made once, before its first entry, so that it lies beneath
            // all seven.
            if (i == 0) Show("kit/menu", {0, 640, 1280, 80});
            Show(i == 0 ? "kit/pill:on" : "kit/glass", {x, 646, 124, 68});
            Tap();
            Show("menu_LobbyHome", {x + 44, 650, 36, 36});
            Say("My Room", {x, 686, 124, 24}, "mark");
        }
        Show("kit/button:sun:big", {984, 600, 280, 104});
        Tap();
        Say("🏐 Match", {984, 600, 280, 104}, "main button big");
    }
    void Cards() {
        for (int i = 0; i < 5; i++) {
            float y = 92 + 100 * float(i);
            // Two columns of five cards, one at each side of the screen. Odd lines are dark panels
            // and even ones paper, which needs the dark style for the name.
            for (float x : {128.0f, 968.0f}) {
                Show(i % 2 ? "kit/panel" : "kit/paper", {x, y, 224, 90});
                Tap();
                Show("timebox_1", {x + 8, y + 12, 56, 56});
                Say("Camp Bundle", {x + 72, y + 12, 146, 24}, i % 2 ? "name" : "name dark");
                Say("5d left", {x + 72, y + 38, 140, 20}, "note");
                Add<ProgressBar>({x + 72, y + 64, 140, 16})->SetValue(0.6f);
                Show("new", {x - 8, y - 10, 51, 24});
            }
        }
        // Kept for Frame, which writes to it without a check, so the cards must be built before
        // the first frame.
        clock = Say("00:12:40", {540, 94, 200, 44}, "score");
    }
    void Squad() {
        for (int i = 0; i < 33; i++) {
            Rect place{360 + 36 * float(i % 17), 540 + 46 * float(i / 17), 34, 40};
            Show("item_thumbnail", place);
            Show("stamina", {place.x + 6, place.y + 4, 28, 28});
            Show("tier_frame_5", place);
            Show("Position_WS", {place.x, place.y, 18, 12});
            Say("42", {place.x, place.y + 24, 40, 16}, "mark");
            for (int star = 0; star < 3; star++)
                Show("star", {place.x + 10 * float(star), place.y + 30, 12, 12});
        }
    }

    void Frame() {
        // Runs from 11 to 59, then 10 and on again. The text differs from that of the frame
        // before, so the label has work to do, yet its length stays the same.
        clock->SetText("00:12:" + std::to_string(10 + ++seconds % 50));
        engine.Frame(1 / 60.0f);
    }
};

void WithoutPicture(benchmark::State& state) {
    Home home;
    for (auto _ : state) home.Frame();
    // The header has 21 widgets, the menus 48, the cards with the clock 61 and the squad 264,
    // which makes 394.
    state.counters["widgets"] = home.widgets;
}

void WithPicture(benchmark::State& state) {
    Home home;
    for (auto _ : state) {
        home.Frame();
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
    }
    // The last picture is written only if the variable names a file, and after the loop, so that
    // saving is not timed.
    if (const char* file = getenv("HOME_PICTURE")) Engine::Get<Display>().TakePicture()->SavePng(file);
}

}  // namespace

BENCHMARK(WithoutPicture)->Unit(benchmark::kMillisecond);
BENCHMARK(WithPicture)->Unit(benchmark::kMillisecond);
