/*
 * Shows a title card with season, numbers and names, and then passes on to the story. Show fills
 * in texts and background, keeps the scenes and the starting point, and starts CoShow. That
 * routine sets all parts to their starting poses, brings them in one after the other, lets them
 * stand and fades the whole out. Last it calls the action given to Init, which therefore has to
 * come before Show.
 */
#include "story/player/DialogueIntro.h"

#include <algorithm>

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::DialogueIntro)

namespace vyr {

void DialogueIntro::Init(EndAction endAction) {
    _endAction = std::move(endAction);
    Off();
}

void DialogueIntro::Show(const Values& values, std::vector<int32_t> exScenes, int32_t startScene,
                         int32_t startFrame) {
    On();
    textLabel1->SetText(LanguageManager::GetText(LanguageKey::StoryReplaySeason, values.seasonId) + " " +
                        LanguageManager::GetText(LanguageKey::StoryReplayNum1, values.num1) + " " +
                        LanguageManager::GetText(LanguageKey::StoryReplayNum2, values.num2));
    textLabel2->SetText(values.name1);
    textLabel3->SetText(values.name2);
    ShowBackground(values.startBgData);
    _exScenes = std::move(exScenes);
    _startScene = startScene, _startFrame = startFrame;
    StartRoutine(CoShow());
}

// Its place is made for screens of 16:9.
void DialogueIntro::ShowBackground(const std::optional<StoryReplayInfo::StartBgData>& data) {
    constexpr float usualWidth = 1920;
    emptyBgSprite->SetActive(!data);
    bgTexture->SetActive(data.has_value());
    if (!data) return;
    bgTexture->SetTexture(ResourceManager::GetDialogueTexture(data->FileName));
    bgTexture->MakePixelPerfect();
    // Grows on wide screens but never shrinks: an area 2400 wide gives 1.25 times the scale of the
    // data, one of 1440 leaves it as it is.
    float scale = data->Scale * std::max(_panel->Area().width / usualWidth, 1.0f);
    bgTexture->GetObject()->SetLocalScale({scale, scale, 1});
}

// ---- How it comes and goes ----

static void FadeTo(Widget& widget, float alpha, float seconds) {
    TweenValue(widget.GetObject(), widget.Alpha(), alpha, seconds,
               [&widget](float now) { widget.SetAlpha(now); });
}

// From the side to its own place.
static void SlideIn(Label& label, float way, float seconds) {
    Object* object = label.GetObject();
    // Read before the label is moved, as this is where the tween has to end: with x 100 and way 15
    // it starts at 115 and comes back to 100.
    float x = object->LocalPosition().x;
    object->SetLocalPosition({x + way, object->LocalPosition().y, 0});
    TweenX(object, x, seconds);
    FadeTo(label, 1, seconds);
}

// Sets the starting poses for CoShow. The whole goes back to full alpha and size, because the last
// run left it at 0 and 1.1 and a second one would stay invisible; only its parts are hidden.
void DialogueIntro::Hide() {
    objWidget->SetAlpha(1);
    objWidget->GetObject()->SetLocalScale({1, 1, 1});
    for (Widget* part :
         std::initializer_list<Widget*>{blindSprite, frameSprite, textLabel1, textLabel2, textLabel3})
        part->SetAlpha(0);
    frameSprite->GetObject()->SetLocalScale({0.95f, 0.95f, 1});
    // No width for the line and no height for the title's background, so that both unfold from
    // nothing.
    lineSprite->GetObject()->SetLocalScale({0, 1, 1});
    titleBgTexture->GetObject()->SetLocalScale({1, 0, 1});
}

Routine DialogueIntro::CoShow() {
    // Tweens run by themselves; only the waits between them set the pace. Together they last 4.1
    // seconds, 2 of them with the card standing still.
    constexpr float step = 0.25f, way = 15, darkness = 0.25f;
    Hide();
    co_await Seconds(step);
    FadeTo(*blindSprite, darkness, 2 * step);
    co_await Seconds(2 * step);
    SoundManager::PlaySfxSound(ExceptionSfxType::DialogueIntro);
    TweenScaleY(titleBgTexture->GetObject(), 1, step).Ease(EaseType::easeOutBack);
    // Shorter than the tween before it, so the frame appears while the title's background is still
    // opening.
    co_await Seconds(0.1f);
    FadeTo(*frameSprite, 1, step);
    TweenScale(frameSprite->GetObject(), {1, 1, 1}, step);
    co_await Seconds(step);
    TweenScaleX(lineSprite->GetObject(), 1, step);
    co_await Seconds(step);
    SlideIn(*textLabel1, way, step);
    SlideIn(*textLabel2, -way, step);
    co_await Seconds(step);
    SlideIn(*textLabel3, way, step);
    co_await Seconds(step);
    co_await Seconds(2);
    FadeTo(*objWidget, 0, step);
    TweenScale(objWidget->GetObject(), {1.1f, 1.1f, 1}, step);
    co_await Seconds(step);
    // Moves the scenes out, so they serve one run only; the next Show brings its own.
    _endAction(std::move(_exScenes), _startScene, _startFrame);
    // The card, already faded out, stays on for one more frame after the action was called.
    co_await NextFrame();
    Off();
}

}  // namespace vyr
