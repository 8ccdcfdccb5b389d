/*
 * Slides a line down from above, holds it and slides it up again. Show restarts the routine with
 * each text, while Hide only sets flags that the routine looks at in every frame of its wait.
 */
#include "ui/front/FrontUiTopSlide.h"

#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::FrontUiTopSlide)

namespace vyr {

void FrontUiTopSlide::OnWake() { ground->Off(); }

void FrontUiTopSlide::Show(std::string_view text, bool isInfinite) {
    textLabel->SetText(text);
    _isInfinite = isInfinite;
    SoundManager::PlaySfxFile("message");
    // Left over from a Hide, this would end the wait of the new line at once.
    _isLeaving = false;
    _show.Stop();
    StartRoutine(_show, CoShow());
}

void FrontUiTopSlide::RefreshInfiniteText(std::string_view text) {
    if (IsPlaying() && _isInfinite) textLabel->SetText(text);
}

void FrontUiTopSlide::Hide() {
    // The line still slides out after this. Without _isInfinite, RefreshInfiniteText can no longer
    // change its text on the way.
    _isLeaving = true;
    _isInfinite = false;
}

Routine FrontUiTopSlide::CoShow() {
    constexpr float SlideSeconds = 0.25f, ShownSeconds = 4;
    Object* object = ground->GetObject();
    float way = ground->Height();
    auto slide = [object, way](float from, float to) {
        return TweenValue(object, from, to, SlideSeconds,
                          [object, way](float part) {
                              // Part 1 lies one height of the ground above its place, part 0 on
                              // it.
                              object->SetLocalPosition({object->LocalPosition().x, way * part, 0});
                          })
            .Ease(EaseType::easeOutQuad)
            .RealTime();
    };
    object->On();
    slide(1, 0);
    co_await RealSeconds(SlideSeconds);
    for (double end = Clock::RealTime() + ShownSeconds;
         !_isLeaving && (_isInfinite || Clock::RealTime() < end);)
        co_await NextFrame();
    slide(0, 1);
    co_await RealSeconds(SlideSeconds);
    ground->Off();
}

}  // namespace vyr
