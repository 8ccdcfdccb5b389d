/*
 * Each time the cover is switched on, a routine hides the picture, waits 0.4 seconds, shows it
 * with a turning ball, and after 35 more seconds renews the line.
 */
#include "ui/front/FrontUiLoading.h"

#include "client/Ask.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/TouchCover.h"

COMPONENT(vyr::FrontUiLoading)

namespace vyr {

void FrontUiLoading::OnEnable() { StartRoutine(CoShow()); }

Routine FrontUiLoading::CoShow() {
    constexpr float Delay = 0.4f, Limit = 35;
    picture->Off();
    co_await RealSeconds(Delay);
    textLabel->SetText(LanguageManager::GetText(LanguageKey::DataLoading));
    picture->On();
    // The turn repeats forever, so one from an earlier showing must end before the next starts.
    Tween::CancelAll(ball->GetObject());
    ball->GetObject()->SetLocalAngles({0, 0, 0});
    TweenTurn(ball->GetObject(), -360, 1).Repeat(Tween::Forever).RealTime();
    co_await RealSeconds(Limit);
    RenewLine();  // nothing takes that long
}

}  // namespace vyr
