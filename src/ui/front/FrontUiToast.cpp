/*
 * Shows one line of text with a sign before it, fades it in, waits and fades it out. Show measures
 * and places everything first and then starts CoShow anew, so the time counts from the latest
 * text. LeaveScreen ends it early, unless _shownAt is less than half a second ago.
 */
#include "ui/front/FrontUiToast.h"

#include <algorithm>

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"

COMPONENT(vyr::FrontUiToast)

namespace vyr {

void FrontUiToast::OnWake() { ground->Off(); }

void FrontUiToast::Show(std::string_view text) {
    constexpr float SignGap = 36, Shortest = 840, Around = 180;
    textLabel->SetText(text);
    float width = textLabel->PrintedSize().x;
    ground->SetWidth(std::max(Shortest, width + Around));
    // Sign and text are centred together: for a text 400 wide the sign stands at -218 and the text
    // at 18.
    signSprite->GetObject()->SetLocalPosition({-(width + SignGap) / 2, 0, 0});
    textLabel->GetObject()->SetLocalPosition({SignGap / 2, 0, 0});
    // In a match the middle is where one looks for the ball: there it stands below the strip of a clash, and
    // in the first one below what the coach says.
    constexpr float BelowClash = 240, BelowCoach = -90;
    bool isInMatch = ClientHost::Get().CurrentScene() == SceneType::Battle;
    bool hasCoach = isInMatch && MyPlayer() && !MyPlayer()->IsEndTutorial();
    ground->GetObject()->SetLocalPosition({0, hasCoach ? BelowCoach : isInMatch ? BelowClash : 0, 0});
    _shownAt = Clock::RealTime();
    _show.Stop();
    StartRoutine(_show, CoShow());
}

void FrontUiToast::LeaveScreen() {
    constexpr double JustNow = 0.5;
    if (Clock::RealTime() - _shownAt < JustNow) return;
    _show.Stop();
    ground->Off();
}

Routine FrontUiToast::CoShow() {
    constexpr float FadeSeconds = 0.15f, ShortestSeconds = 2.4f, SecondsALetter = 0.06f;
    Object* object = ground->GetObject();
    object->On();
    _panel->SetAlpha(0);
    TweenAlpha(GetObject(), 1, FadeSeconds).RealTime();
    float letters = float(CountCharacters(textLabel->ShownText()));
    // Up to 40 letters stay for 2.4 seconds, 60 letters for 3.6. The fade in is not awaited
    // before, so it is part of this time.
    co_await RealSeconds(std::max(ShortestSeconds, letters * SecondsALetter));
    TweenAlpha(GetObject(), 0, FadeSeconds).RealTime();
    co_await RealSeconds(FadeSeconds);
    ground->Off();
}

}  // namespace vyr
