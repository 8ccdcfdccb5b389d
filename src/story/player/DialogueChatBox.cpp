/*
 * Plays one line of a story in the speech box and keeps it there until a touch, a timer or
 * skipping ends it. Play places the box, shows the speaker, has the text written and then waits;
 * lines with a time of their own take one pair of routines for this, the others a second pair. The
 * routines and ClickTounch meet in _touchState, which the loops look at every frame. Init comes
 * first, because the rest reaches texts, menu and skipping through _manager.
 */
#include "story/player/DialogueChatBox.h"

#include <algorithm>

#include "app/GameManager.h"
#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "story/player/DialogueManager.h"
#include "story/player/DialogueMenu.h"
#include "story/player/TypedText.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::DialogueChatBox)

namespace vyr {

void DialogueChatBox::Init(DialogueManager& manager) {
    _manager = &manager;
    _isAuto = GameManager::IsAutoDialogue();
    if (_isAuto) Engine::Get<Device>().SetSleepTimeout(Device::NeverSleep);
    // Read before a tween has moved the arrow; ShowNextArrow starts from this height each time.
    _nextArrowY = nextArrow->LocalPosition().y;
    Hide(true);
}

void DialogueChatBox::Hide(bool isBoxHide) {
    nameLabel->SetText("");
    textLabel->SetText("");
    namePlate->Off();
    audioSprite->Off();
    nextArrow->Off();
    chatBg->SetActive(!isBoxHide);
}

// The first touch ends the writing (Playing to FastPlaying), a later one ends the waiting
// (WaitingTouch to Touch). In between, a touch changes nothing and gives false.
bool DialogueChatBox::ClickTounch() {
    if (_touchState == TouchState::Playing)
        _touchState = TouchState::FastPlaying;
    else if (_touchState == TouchState::WaitingTouch)
        _touchState = TouchState::Touch;
    else
        return false;
    return true;
}

void DialogueChatBox::SetAuto(bool isAuto) {
    _isAuto = isAuto;
    GameManager::SetAutoDialogue(isAuto);
    Engine::Get<Device>().SetSleepTimeout(isAuto ? Device::NeverSleep : _manager->SleepTimeout());
    _manager->menu->Refresh();
}

// ---- One line ----

Routine DialogueChatBox::Play(const DialogueInfo::ChatData* data) {
    const DialogueTextInfo& texts = *_manager->TextInfo;
    const DialogueInfo::LabelData& label = data->LabelData;
    _touchState = TouchState::None;
    chatBg->On();
    nextArrow->Off();
    Place(*data);
    // While skipping, or with neither name nor text, the line passes without being written or
    // waited for.
    if (!_manager->IsSkipping() && (data->NameId > 0 || label.TextId > 0)) {
        ShowSpeaker(*data);
        std::string text = texts.GetText(label.TextId, label.DefaultColor);
        float seconds = texts.GetAutoTime(label.TextId);
        _touchState = TouchState::Playing;
        // One timer runs through writing and waiting, so a touch that hurries the letters doesn't
        // lengthen the line. Touched after 1 of 4 seconds, it still has 3 to stand.
        _autoTimer = 0;
        if (seconds > 0)
            co_await CoPlayTextLabelAuto(text, seconds);
        else
            co_await CoPlayTextLabel(text, static_cast<float>(label.Speed));
        ShowNextArrow();
        // Set however the writing ended. It replaces FastPlaying, so the touch that hurried the
        // letters doesn't end the line as well.
        _touchState = TouchState::WaitingTouch;
        if (seconds > 0)
            co_await CoWaitForTime(seconds);
        else
            co_await CoWaitForReader();
        _touchState = TouchState::None;
    }
    while (!_manager->menu->IsShowUi()) co_await NextFrame();
    // Not reached while the menu has its UI hidden: until then the line stays, even if its time is
    // over.
    Hide(data->HideWhenFinish);
}

// The box moves a little towards who speaks, and its arrow points at him: at the place where scripts put him,
// or as near as the box reaches.
void DialogueChatBox::Place(const DialogueInfo::ChatData& data) {
    constexpr float boxReach = 60, arrowReach = 795, corner = 75;
    // Turns a part from 0 to 1 into a place from -reach to reach: for the box, 0.5 gives 0 and
    // 0.75 gives 30. Parts outside that range count as 0 or 1.
    auto between = [](float reach, float part) { return (2 * std::clamp(part, 0.0f, 1.0f) - 1) * reach; };
    auto moveTo = [](Object* object, float x) {
        object->SetLocalPosition({x, object->LocalPosition().y, 0});
    };
    moveTo(chatBg->GetObject(), between(boxReach, data.BoxPos));
    bgArrow->SetActive(data.ArrowScale != 0);
    // Keeps the arrow off the rounded ends: a box 1200 wide allows 525 to each side, so ArrowPos 1
    // gives 525 and not 795. The lower bound of 0 keeps the limits of the clamp in order for a
    // very narrow box.
    float most = std::max(chatBg->Width() / 2 - corner, 0.0f);
    moveTo(bgArrow->GetObject(), std::clamp(between(arrowReach, data.ArrowPos), -most, most));
    bgArrow->GetObject()->SetLocalScale({static_cast<float>(data.ArrowScale), 1, 1});
}

void DialogueChatBox::ShowSpeaker(const DialogueInfo::ChatData& data) {
    const DialogueTextInfo::Name& name = _manager->TextInfo->GetName(data.NameId);
    nameLabel->SetText(name.Text);
    nameLabel->SetColor({name.Color.r / 255.0f, name.Color.g / 255.0f, name.Color.b / 255.0f});
    namePlate->SetActive(!name.Text.empty());
    audioSprite->SetActive(!_manager->TextInfo->GetVoiceId(data.LabelData.TextId).empty());
}

void DialogueChatBox::ShowNextArrow() {
    constexpr float way = 15;
    Object* arrow = nextArrow;
    // The old tween has no end of its own and would go on pulling at the arrow beside the new one.
    // It may stop anywhere on its way, hence the height is set anew.
    Tween::CancelAll(arrow);
    arrow->On();
    arrow->SetLocalPosition({arrow->LocalPosition().x, _nextArrowY, 0});
    TweenY(arrow, _nextArrowY - way, 0.5f).ThereAndBack(Tween::Forever);
}

// ---- Letter by letter ----

// False: that was all.
bool DialogueChatBox::ShowLetters(const std::string& text, float count) {
    std::string shown = FirstLettersOf(text, count);
    textLabel->SetText(shown);
    return shown != text;
}

Routine DialogueChatBox::CoPlayTextLabel(std::string text, float speed) {
    float shown = 0;
    // A speed of 0 skips the loop, and the text stands there whole at once.
    while (speed > 0 && _touchState == TouchState::Playing && !_manager->IsSkipping()) {
        if (!ShowLetters(text, shown)) break;
        co_await NextFrame();
        shown += speed * Clock::SmoothDelta();
    }
    textLabel->SetText(text);
}

// It is written in a quarter of its time.
Routine DialogueChatBox::CoPlayTextLabelAuto(std::string text, float seconds) {
    // 40 letters in 8 seconds make 20 a second, all shown after 2. Play calls this only with
    // seconds above 0, so the division holds.
    float letters = 4 * static_cast<float>(CountCharacters(text)) / seconds;  // a second
    while (_autoTimer < seconds && _touchState == TouchState::Playing && !_manager->IsSkipping()) {
        // The loop doesn't end with the last letter but runs on until the time is up. Untouched,
        // the line then finds nothing left to wait for in CoWaitForTime.
        if (!ShowLetters(text, _autoTimer * letters)) textLabel->SetText(text);
        _autoTimer += Clock::Delta();
        co_await NextFrame();
    }
    textLabel->SetText(text);
}

// ---- Until it ends ----

Routine DialogueChatBox::CoWaitForReader() {
    // By its bytes: a letter of Korean or Japanese has three, and says more.
    float quietSeconds = 1 + 0.02f * static_cast<float>(textLabel->GetText().size());
    // A text of 150 bytes gets 1 + 3 = 4 quiet seconds.
    for (float quiet = 0; _touchState == TouchState::WaitingTouch && !_manager->IsSkipping();) {
        // The order of the conditions matters: time is added only in auto mode and while no voice
        // plays. A voice halts the count without setting it back.
        if (_isAuto && !SoundManager::IsPlayVoice() && (quiet += Clock::Delta()) > quietSeconds) break;
        co_await NextFrame();
    }
}

Routine DialogueChatBox::CoWaitForTime(float seconds) {
    while (_autoTimer < seconds && _touchState == TouchState::WaitingTouch && !_manager->IsSkipping()) {
        _autoTimer += Clock::Delta();
        co_await NextFrame();
    }
    // Only a touch cuts the voice off; when the time runs out or the story is skipped, it is left
    // alone here.
    if (_touchState == TouchState::Touch) SoundManager::StopVoice();
}

}  // namespace vyr
