// What a frame of a court costs: twelve players and three referees in motion, a net, a ball and effects, seen
// by the camera of a match at 1280 x 720.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/ParticleEffect.h"

using namespace engine;

namespace {

// Builds a court from boxes, a ball, animated figures and looping effects, and times its motion
// and its drawing apart from each other. Both benchmarks make the engine first and then fill it
// through BuildCourt, which uses AddMesh for whatever stands still. MoveCourt only runs frames,
// while DrawCourt runs a few in advance and then draws the same moment again and again into a
// texture of its own.
void AddMesh(Mesh mesh, glm::vec3 place, Color color) {
    Object* object = Object::Create("mesh");
    object->SetPosition(place);
    MeshRenderer* renderer = object->AddComponent<MeshRenderer>();
    renderer->Mesh = std::make_shared<Mesh>(std::move(mesh));
    renderer->OwnMaterial().SetColor("_Color", color);
}

void BuildCourt() {
    Object* eye = Object::Create("Main Camera");
    eye->SetPosition({0, 7, -20});
    eye->SetAngles({14, 0, 0});
    Camera* camera = eye->AddComponent<Camera>();
    camera->FieldOfView = 30;
    camera->Background = Color{0.35f, 0.42f, 0.5f};

    // The ground, the court and the lines lie at heights of -0.03, -0.015 and 0. In one common
    // plane their surfaces would flicker through each other.
    AddMesh(Mesh::Box({24, 0.02f, 14}), {0, -0.03f, 0}, {0.55f, 0.7f, 0.6f});
    AddMesh(Mesh::Box({16, 0.02f, 8.6f}), {0, -0.015f, 0}, {0.93f, 0.72f, 0.45f});
    for (float x : {-8.0f, -3.0f, 0.0f, 3.0f, 8.0f}) AddMesh(Mesh::Box({0.08f, 0.005f, 8.6f}), {x, 0, 0}, {});
    // The net is six thin bars, at heights from 1 to 1.95 in steps of 0.19.
    for (int i = 0; i < 6; ++i) AddMesh(Mesh::Box({0.02f, 0.02f, 9.6f}), {0, 1 + i * 0.19f, 0}, {});
    AddMesh(Mesh::Ball(0.2f), {-1.2f, 3.2f, 0}, {1, 0.9f, 0.3f});

    const char* clips[] = {"c_Run", "c_Receive", "c_SpikeHit", "c_Block", "c_TossHit"};
    // Fifteen figures share five clips, so three of them play each one.
    for (int i = 0; i < 15; ++i) {
        Animator* player =
            MakeFigure("player", nullptr, {.Number = std::to_string(i), .Face = 1000 + i});
        // They spread over x from -7 to 7, in four rows at z from -3.5 to 2.5. Figure 5, for
        // example, stands at x -2 and z -1.5.
        player->GetObject()->SetPosition({-7 + i, 0, -3.5f + 2 * (i % 4)});
        player->GetObject()->SetAngles({0, i < 8 ? 90 : -90, 0});
        player->AddState("move", clips[i % 5], true);
    }
    for (int i = 0; i < 4; ++i) {
        ParticleEffect* effect = MakeEffect("90201", nullptr);
        effect->GetObject()->SetPosition({i * 2 - 3, 1, 0});
        // Looping keeps the effects alive however many iterations are run; otherwise later frames
        // could have less to do than the first.
        effect->Loops = true;
        effect->Play();
    }
}

void MoveCourt(benchmark::State& state) {
    Engine program;
    BuildCourt();
    // The step is fixed, so the motion per iteration does not depend on how fast the machine is.
    for (auto _ : state) program.Frame(1 / 60.0f);
}

void DrawCourt(benchmark::State& state) {
    Engine program;
    BuildCourt();
    Painter painter(std::make_shared<Texture>(1280, 720));
    // Brings the figures into their poses and lets the effects put out particles before anything
    // is drawn. No frame runs in the loop, so the picture's content stays the same.
    program.Frames(10);
    for (auto _ : state) DrawCameras(painter);
}

}  // namespace

BENCHMARK(MoveCourt)->Unit(benchmark::kMicrosecond);
BENCHMARK(DrawCourt)->Unit(benchmark::kMillisecond);
