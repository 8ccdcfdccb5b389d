/*
 * Slides a picture in from the right to cover the screen, runs the waiting callbacks, and later
 * slides it out to the left. Show keeps its callback in _covered, which is set only until the
 * slide in has ended, so a second Show in that time joins the first. The slides share one tween
 * target, and each new slide cancels the one before.
 */
#include "ui/front/FrontUiSceneChange.h"

#include <glm/trigonometric.hpp>

#include "engine/Tween.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/TouchCover.h"

COMPONENT(vyr::FrontUiSceneChange)

namespace vyr {

void FrontUiSceneChange::OnWake() { cover->Off(); }

void FrontUiSceneChange::Show(SceneChangeType type, std::function<void()> covered) {
    bool isSliding = _covered != nullptr;
    if (_isLocked || (_isShow && !isSliding)) {
        if (covered) covered();
        return;
    }
    _covered = [before = std::move(_covered), covered = std::move(covered)] {
        if (before) before();
        if (covered) covered();
    };
    if (isSliding) return;
    _isShow = true;
    picture->SetName(type == SceneChangeType::Type2 ? "ray_scenechange" : "background_scenechange");
    cover->On();
    // Emptied before the call, so that a Show from inside the callback finds the cover standing
    // and not still sliding.
    Slide(1, 0, [this] { std::exchange(_covered, nullptr)(); });
}

void FrontUiSceneChange::Hide() {
    if (_isLocked || !_isShow) return;
    _isShow = false;
    Slide(0, -1, [this] { cover->Off(); });
}

void FrontUiSceneChange::HideAtOnce() {
    Tween::CancelAll(picture->GetObject());
    _isShow = false;
    cover->Off();
    if (std::function<void()> covered = std::exchange(_covered, nullptr)) covered();
}

bool FrontUiSceneChange::IsSeen() const { return cover->IsActive(); }

// In widths of the picture, to the right.
void FrontUiSceneChange::Slide(float from, float to, std::function<void()> end) {
    constexpr float Seconds = 0.25f;
    Object* object = picture->GetObject();
    Tween::CancelAll(object);
    auto place = [this, object](float part) {
        float way = part * picture->Width();
        object->SetLocalPosition({way, 0, 0});
        // Way divided by radius is the angle in radians: a ball 200 wide that moves 100 turns by
        // 1, about -57 degrees.
        ball->GetObject()->SetLocalAngles({0, 0, -glm::degrees(way / (ball->Width() / 2))});  // it rolls
    };
    place(from);
    TweenValue(object, from, to, Seconds, place).Ease(EaseType::easeOutQuad).RealTime().Then(std::move(end));
}

}  // namespace vyr
