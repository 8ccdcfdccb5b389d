/*
 * Runs the merge game in a box of world units. OnReady sets up camera, gravity and walls and
 * starts CoPlayReadyBall, which without end takes a ball, lets Aim move it and drops it. When two
 * balls of one kind touch, WaterMelBall calls CombineBalls, whose own routine fades them out and
 * grows the next kind. Both routines share one pool, and GetNewBall hands balls out stopped, so
 * each must place its ball and then call Play.
 */
#include "minigame/merge/WaterMelGameManager.h"

#include <algorithm>

#include "core/common/QzRandom.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "engine/world/Physics2D.h"
#include "minigame/merge/WaterMelBall.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::WaterMelGameManager)

namespace vyr {

namespace {

constexpr float unitsOfInterface = 48;  // that a unit of the box is long
constexpr float floorOfInterface = -435;
constexpr float mergeSeconds = 0.15f;  // for each half

// Answers how much of a half is done, from 0 to 1. A frame of 0.5 seconds counts as 0.1, so the
// first such step gives 0.67 and not the end.
float Step(float& time) {
    time += std::clamp(Clock::Delta(), 0.0f, 0.1f);
    return std::min(time / mergeSeconds, 1.0f);
}

}  // namespace

void WaterMelGameManager::OnReady() {
    _info = &InfoManager::WaterMelGameInfo();
    ballCamera->IsOrthographic = true;
    // With 48 interface units to one of the box this is 11.25, and the camera stands 435 / 48 =
    // 9.06 above the floor at y 0.
    ballCamera->Size = 540 / unitsOfInterface;
    ballCamera->Depth = 1;
    ballCamera->GetObject()->SetLocalPosition({RectSize.x / 2, -floorOfInterface / unitsOfInterface, -100});
    ballCamera->Layers = LayerBit(CameraLayer::BattleBall);
    obj->SetLayerOfAll(static_cast<int>(CameraLayer::BattleBall));
    SetGravity2D({0, -30});
    constexpr float high = 1000;  // no ball leaves the box, however full it is
    walls[0].Set({0, high}, {0, 0});
    walls[1].Set({0, 0}, {RectSize.x, 0});
    walls[2].Set({RectSize.x, 0}, {RectSize.x, high});
    _state = GameState::ReadyToStart;
    StartNewGame();
}

// Gravity is not the box's own, so it must not stay at -30 after the game.
void WaterMelGameManager::OnDestroy() { SetGravity2D({0, -9.81f}); }

void WaterMelGameManager::StartNewGame() {
    if (_state == GameState::ReadyToStart) StartRoutine(CoPlayReadyBall());
}

// ---- the ball that waits above the box ----

Routine WaterMelGameManager::CoPlayReadyBall() {
    while (true) {
        _state = GameState::ReadyBall;
        Ref<WaterMelBall> ball = &GetNewBall(QzRandom::Next(1, 3));
        float x = RectSize.x / 2;
        do {
            ball->GetObject()->SetLocalPosition({x, RectSize.y, 0});
            co_await NextFrame();
            x = Aim(x, ball->Info().Radius);
        } while (!IsReleased());
        ball->GetObject()->SetLocalPosition({x, RectSize.y, 0});
        ball->Play();
        co_await Seconds(0.3f);
    }
}

bool WaterMelGameManager::IsReleased() const {
    return Input::WasPressed(Key::Space) || std::ranges::any_of(Input::Touches(), [](const Touch& touch) {
               return touch.Phase == TouchPhase::Ended;
           });
}

// A finger draws it along at once, keys move it step by step.
float WaterMelGameManager::Aim(float x, float radius) const {
    constexpr float speed = 10;
    if (Input::WasPressed(Key::Space)) return x;
    if (!Input::Touches().empty())
        x = ballCamera->FromScreen({Input::Touches().front().Position, 100}).x;
    else if (Input::IsDown(Key::Left))
        x -= speed * Clock::SmoothDelta();
    else if (Input::IsDown(Key::Right))
        x += speed * Clock::SmoothDelta();
    // Keeps the whole ball between the walls: with a radius of 1, x stays within 1 and 19.
    return std::clamp(x, radius, RectSize.x - radius);
}

// ---- balls ----

WaterMelBall& WaterMelGameManager::GetNewBall(int32_t ballClassId) {
    Ref<WaterMelBall> ball;
    if (_ballPools.empty()) {
        ball = MakeInstance(ballPref.Get(), obj);
    } else {
        ball = _ballPools.back();
        _ballPools.pop_back();
    }
    ball->Init(this);
    ball->On();
    ball->SetBall(++_tempId, ballClassId);
    return *ball;
}

void WaterMelGameManager::ReturnToPool(WaterMelBall& ball) {
    ball.Off();
    _ballPools.emplace_back(&ball);
}

// As large as it is shown.
std::shared_ptr<const Texture> WaterMelGameManager::GetBallPicture(const WaterMelGameInfo::BallData& info) {
    std::shared_ptr<const Texture>& picture = _pictures.GetOrAdd(info.BallClassId);
    if (!picture) {
        // A radius of 0.5 is 48 pixels across on a screen 1080 high and 96 on one 2160 high. The
        // first size is kept for the kind, also for a placeholder.
        float size = 2 * info.Radius * unitsOfInterface * float(Screen::Height()) / 1080;
        int pixels = std::max(8, int(size));
        auto drawing = Engine::Get<Drawings>().Find("merge/" + info.FileName);
        picture = drawing ? std::make_shared<Texture>(drawing, pixels, pixels)
                          : Texture::Placeholder(info.FileName, pixels, pixels);
    }
    return picture;
}

// ---- two become one ----

void WaterMelGameManager::CombineBalls(WaterMelBall& b1, WaterMelBall& b2) {
    int32_t next = b1.BallClassId() + 1;
    // The biggest kind has no successor, so such a pair stays alive and in play.
    if (!IsPlaying() || !_info->BallDatas.Contains(next)) return;
    StartRoutine(CoPlayCombineBalls(&b1, &b2, next));
}

Routine WaterMelGameManager::CoPlayCombineBalls(Ref<WaterMelBall> b1, Ref<WaterMelBall> b2,
                                                int32_t nextBallClassId) {
    auto placeOf = [](WaterMelBall& ball) { return ball.GetObject()->LocalPosition(); };
    // From here b1 is the higher one, which moves into the lower.
    if (placeOf(*b1).y < placeOf(*b2).y) std::swap(b1, b2);
    glm::vec3 start = placeOf(*b1), merged = placeOf(*b2);
    // Both stop before the first wait, or a third ball could merge with one of them while they
    // fade.
    b1->Stop();
    b2->Stop();
    float time = 0;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        part = Step(time);
        b1->GetObject()->SetLocalPosition(start + (merged - start) * part);
        b1->SetAlpha(1 - part);
    }
    // Not earlier, since a pooled ball could be handed to the other routine in the middle of its
    // fade.
    ReturnToPool(*b1);
    ReturnToPool(*b2);

    // The object taken here is b2 itself, as the pool hands out the last one returned, so b2 no
    // longer means the old ball.
    Ref<WaterMelBall> ball = &GetNewBall(nextBallClassId);
    ball->GetObject()->SetLocalPosition(merged);
    time = 0;
    // Draws before it steps, so the first frame shows a tenth of the size at alpha 0. The loop
    // ends without drawing part 1, which is why the final size and alpha are set after it.
    for (float part = 0; part < 1; part = Step(time)) {
        ball->GetObject()->SetLocalScale({0.1f + 0.9f * part, 0.1f + 0.9f * part, 1});
        ball->SetAlpha(part);
        co_await NextFrame();
    }
    ball->GetObject()->SetLocalScale({1, 1, 1});
    ball->SetAlpha(1);
    ball->Play();
}

}  // namespace vyr
