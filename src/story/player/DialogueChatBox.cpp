#include "story/player/DialogueChatBox.h"

#include "app/GameManager.h"
#include "app/SoundManager.h"
#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "story/player/DialogueManager.h"
#include "story/player/DialogueMenu.h"

COMPONENT(vyr::DialogueChatBox)

namespace vyr {

void DialogueChatBox::Init(DialogueManager& manager) {
    _manager = &manager;
    _isAuto = GameManager::IsAutoDialogue();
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

Routine DialogueChatBox::Play(const DialogueInfo::ChatData* data) {
    constexpr float quietSeconds = 1;
    const DialogueTextInfo& texts = *_manager->TextInfo;
    const DialogueTextInfo::Name& name = texts.GetName(data->NameId);
    chatBg->On();
    bgArrow->SetActive(data->ArrowScale != 0);
    nameLabel->SetText(name.Text);
    nameLabel->SetColor({name.Color.r / 255.0f, name.Color.g / 255.0f, name.Color.b / 255.0f});
    namePlate->SetActive(!name.Text.empty());
    audioSprite->SetActive(!texts.GetVoiceId(data->LabelData.TextId).empty());

    _touchState = TouchState::Playing;
    co_await CoPlayTextLabel(texts.GetText(data->LabelData.TextId, data->LabelData.DefaultColor),
                             static_cast<float>(data->LabelData.Speed));
    nextArrow->On();
    _touchState = TouchState::WaitingTouch;
    for (float quiet = 0; _touchState == TouchState::WaitingTouch && !_manager->IsSkipping();) {
        if (_isAuto && !SoundManager::IsPlayVoice() && (quiet += Clock::Delta()) > quietSeconds) break;
        co_await NextFrame();
    }
    _touchState = TouchState::None;
    while (!_manager->menu->IsShowUi()) co_await NextFrame();
    Hide(data->HideWhenFinish);
}

Routine DialogueChatBox::CoPlayTextLabel(std::string text, float speed) {
    size_t length = CountCharacters(text);
    for (float shown = 0; speed > 0 && shown < static_cast<float>(length); shown += speed * Clock::SmoothDelta()) {
        if (_touchState == TouchState::FastPlaying || _manager->IsSkipping()) break;
        textLabel->SetText(FirstCharacters(text, static_cast<size_t>(shown)));
        co_await NextFrame();
    }
    textLabel->SetText(text);
}

}  // namespace vyr
