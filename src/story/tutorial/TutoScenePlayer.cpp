#include "story/tutorial/TutoScenePlayer.h"

#include "app/SignManager.h"
#include "core/client/RenderQueueModifier.h"
#include "core/common/FormatText.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "story/tutorial/TutoChat.h"
#include "story/tutorial/TutoChatNormal.h"
#include "story/tutorial/TutoSceneManager.h"
#include "story/tutorial/TutoTouch.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::TutoScenePlayer)

namespace vyr {

Routine TutoScenePlayer::Play(const TutorialInfo::TutoDataScene* scene) {
    _hasGivenUp = false;
    for (const auto& action : scene->Actions) {
        if (!_hasGivenUp) co_await CoPlayAction(action.get());
    }
    co_await Until(&SignManager::IsLoginComplete);
}

Routine TutoScenePlayer::CoPlayAction(const TutorialInfo::SceneAction* action) {
    if (const auto* chat = action->To<Chat>())
        co_await CoPlayChat(chat);
    else if (const auto* image = action->To<TutorialInfo::SceneActionImg>())
        co_await CoPlayImage(image);
    else if (const auto* effect = action->To<TutorialInfo::SceneActionEffect>())
        co_await CoPlayEffect(&effect->EffectData);
    else
        HidePictures();
}

void TutoScenePlayer::Clear() {
    PutBack();
    for (const auto& [id, picture] : _pictures) {
        if (picture) picture->GetObject()->Destroy();
    }
    for (const auto& [id, effect] : _effects) {
        if (effect) effect->GetObject()->Destroy();
    }
    _pictures.Clear();
    _effects.Clear();
    if (TutoChat* chat = TutoChat::Find()) chat->Hide();
}

// ---- Talks and buttons ----

Routine TutoScenePlayer::CoPlayChat(const Chat* action) {
    constexpr float patience = 30;  // seconds, while signed in
    TutoChat* chat = TutoChat::GetInstance();
    bool hasButton = action->ButtonType != TutoButton::Type::None;
    if (action->Chat) co_await chat->Play(action->Chat.get(), hasButton);
    co_await Until(&SignManager::IsLoginComplete);
    if (!hasButton) co_return;
    for (float searched = 0; searched < patience;) {
        _button = TutoSceneManager::GetInstance()->FindTutoButton(action->ButtonType);
        if (!_button.IsShown()) {
            co_await NextFrame();
            if (SignManager::IsLoginComplete()) searched += Clock::RealDelta();
            continue;
        }
        if (action->StartDelay > 0) co_await Seconds(action->StartDelay);
        co_await CoWaitForRest();
        if (_button.IsShown()) co_await CoWaitForPress(action);
        TutoButton pressed = std::exchange(_button, {});
        PutBack();
        if (!std::exchange(_isPressed, false)) continue;  // it went: there may be another one
        chat->Hide();
        pressed.PlayTouchEvent();
        co_return co_await NextFrame();
    }
    _hasGivenUp = true;
}

// It may still slide in, or stand in a list beside what can be seen.
Routine TutoScenePlayer::CoWaitForRest() {
    constexpr int restFrames = 3;
    constexpr float sameWay = 1e-5f;
    _button.BringIntoSight();
    Rect before;
    for (int rested = 0; rested < restFrames && _button.IsShown();) {
        Rect now = _button.WorldRect();
        bool isSame = std::abs(now.x - before.x) + std::abs(now.y - before.y) +
                          std::abs(now.width - before.width) + std::abs(now.height - before.height) <
                      sameWay;
        bool isBusy = UiTimelineDirector::IsPlaying() || !TutoTouch::IsPossible(Target());
        rested = isSame && !isBusy ? rested + 1 : 0;
        before = now;
        co_await NextFrame();
    }
}

Routine TutoScenePlayer::CoWaitForPress(const Chat* action) {
    Lift(*action);
    TutoChat* chat = TutoChat::GetInstance();
    while (_button.IsShown()) {
        chat->ShowFrame(_button.WorldRect());
        if (action->ButtonEffect) ShowPointer(*action->ButtonEffect);
        std::optional<glm::vec2> touch = TutoTouch::Began(Target());
        _isPressed = touch && _button.CheckHit(action->ButtonType, *touch);
        if (_isPressed) co_return;
        co_await NextFrame();
    }
}

void TutoScenePlayer::Lift(const Chat& action) {
    constexpr float darkBlind = 0.5f;
    TutoChat* chat = TutoChat::GetInstance();
    chat->SetBlindEndAble(true);
    chat->SetClearRect({});
    chat->chatNormal->MakeRoomFor(_button.WorldRect());
    if (action.ButtonEffect && action.ButtonEffect->IsShowBlind) chat->SetBlindAlpha(darkBlind);
    _lifted.emplace_back(*_button.Control, TutoChat::LiftLayer);
    for (const Ref<Object>& other : _button.SubObjectList) {
        if (other) _lifted.emplace_back(*other, TutoChat::LiftLayer);
    }
}

void TutoScenePlayer::PutBack() {
    while (!_lifted.empty()) _lifted.pop_back();  // what was lifted last may lie within another one
    for (const auto& [id, effect] : _touchEffects) {
        if (effect) effect->Hide();
    }
    if (TutoChat* chat = TutoChat::Find()) chat->ShowFrame({});
}

CommonEffect* TutoScenePlayer::EffectOf(Dict<int32_t, Ref<CommonEffect>>& effects, int32_t effectId) {
    Ref<CommonEffect>& effect = effects.GetOrAdd(effectId);
    TutoChat* chat = TutoChat::GetInstance();
    if (!effect) {
        effect = CommonEffect::MakeInRealTime(chat->pictureObj, effectId);
        effect->SetQueueBeside(*chat->frameSprite);
    }
    return effect;
}

// From the middle of the button.
void TutoScenePlayer::ShowPointer(const EffectData& data) {
    if (data.EffectId < 1) return;
    CommonEffect* pointer = EffectOf(_touchEffects, data.EffectId);
    Rect button = _button.WorldRect();
    Object* object = pointer->GetObject();
    object->SetPosition(
        {button.x + button.width / 2 + data.Pos.x, button.y + button.height / 2 + data.Pos.y, 0});
    object->SetLocalAngles({0, 0, static_cast<float>(data.Rotate)});
    if (!pointer->IsPlaying()) pointer->Play();
}

// ---- Pictures and effects ----

Routine TutoScenePlayer::CoWaitForTouch() {
    TutoChat* chat = TutoChat::GetInstance();
    co_await chat->CoWaitForTouch(chat->touchArrow.Get());
    co_await NextFrame();
}

Routine TutoScenePlayer::CoPlayImage(const TutorialInfo::SceneActionImg* action) {
    TutoChat* chat = TutoChat::GetInstance();
    chat->SetBlindEndAble(true);
    Ref<Picture>& kept = _pictures.GetOrAdd(action->ImgId);
    if (!kept) {
        std::string name = std::to_string(action->ImgId);
        if (action->IsLanguage) name = FormatText("{0}_{1}", name, EnumName(LanguageManager::Code()));
        Object* object = Object::Create("TutoTexture", chat->pictureObj);
        object->SetLayer(chat->GetObject()->Layer());
        kept = object->AddComponent<Picture>();
        ResourceManager::SetExternalTexture(*kept, "TutoImg/" + name);
        kept->MakePixelPerfect();
    }
    Ref<Picture> picture = kept;
    picture->On();
    picture->SetDepth(action->Depth);
    picture->GetObject()->SetLocalPosition({action->Pos.x, action->Pos.y, 0});
    picture->SetAlpha(action->FadeInTime > 0 ? 0 : 1);
    if (action->FadeInTime > 0) {
        TweenAlpha(picture->GetObject(), 1, action->FadeInTime);
        co_await Seconds(action->FadeInTime);
    }
    co_await CoWaitForTouch();
}

Routine TutoScenePlayer::CoPlayEffect(const EffectData* data) {
    TutoChat::GetInstance()->SetBlindEndAble(true);
    CommonEffect* effect = EffectOf(_effects, data->EffectId);
    effect->GetObject()->SetLocalPosition({data->Pos.x, data->Pos.y, 0});
    effect->GetObject()->SetLocalAngles({0, 0, static_cast<float>(data->Rotate)});
    effect->Play();
    if (data->ForceShowTime > 0) co_await Seconds(data->ForceShowTime);
    co_await CoWaitForTouch();
}

void TutoScenePlayer::HidePictures() {
    for (const auto& [id, picture] : _pictures) {
        if (picture) picture->Off();
    }
    for (const auto& [id, effect] : _effects) {
        if (effect) effect->Hide();
    }
}

}  // namespace vyr
