/*
 * Shows one person's emoticon or text in a bubble that grows in and shrinks away. Play takes the
 * bubble for a person, HideStart shrinks it, and Hide at the end of that sets it free. IsShow
 * stays true and Operator stays set while it shrinks, so its owner can still place it and does not
 * give it to somebody else too early. The growing and the shrinking both work on scaleObj, so each
 * cancels what runs there before it starts.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudOperatorObj.h"

#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"

COMPONENT(vyr::LobbyMyRoomUiHudOperatorObj)

namespace vyr {

constexpr float EmoticonGrowTime = 0.25f;

static const char* PictureOfEmoticon(RoomOperator::EmoticonKind kind) {
    using Kind = RoomOperator::EmoticonKind;
    switch (kind) {
        case Kind::Fighting: return "emote_2";
        case Kind::Laugh: return "emote_4";
        case Kind::Greate: return "emote_3";
        case Kind::Nice: return "emote_1";
        // Every kind without a case of its own gets this picture.
        default: return "emote_5";
    }
}

void LobbyMyRoomUiHudOperatorObj::Play(RoomOperator& person) {
    _isShow = true;
    _operator = &person;
    On();
    bool speaks = person.EmoticonType() == RoomOperator::EmoticonKind::Text;
    textSprite->SetActive(speaks);
    emoticonSprite->SetActive(!speaks);
    speaks ? ShowText(person.TextId()) : emoticonSprite->SetName(PictureOfEmoticon(person.EmoticonType()));
    // A shrink from before would pull against the growth, so it goes first; then the size starts
    // from nothing.
    Tween::CancelAll(scaleObj);
    scaleObj->SetLocalScale({0, 0, 1});
    TweenScale(scaleObj, {1, 1, 1}, EmoticonGrowTime).Ease(EaseType::easeOutBack);
}

// As wide as the text, up to a limit; then it breaks.
void LobbyMyRoomUiHudOperatorObj::ShowText(int32_t textId) {
    constexpr float widest = 400, marginX = 54, marginY = 36;
    // An earlier long text may have left the label at a fixed width. It has to resize freely again
    // before the new text is set, or the width measured below would be the old one.
    textLabel->SetOverflow(TextOverflow::ResizeFreely);
    textLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::MyRoomOperatorText, textId));
    // A text 300 wide keeps its width and gets a bubble of 354. One 500 wide is held to 400, grows
    // in height instead, and gets a bubble of 454.
    if (textLabel->Width() > widest) {
        textLabel->SetOverflow(TextOverflow::ResizeHeight);
        textLabel->SetWidth(widest);
    }
    textSprite->SetSize(textLabel->Width() + marginX, textLabel->Height() + marginY);
}

// The bubble may still be growing when this comes, so that tween is cancelled and the shrink
// starts from the size reached.
void LobbyMyRoomUiHudOperatorObj::HideStart() {
    Tween::CancelAll(scaleObj);
    TweenScale(scaleObj, {0, 0, 1}, EmoticonGrowTime).Then([this] { Hide(); });
}

void LobbyMyRoomUiHudOperatorObj::Hide() {
    Tween::CancelAll(scaleObj);
    _isShow = false;
    _operator = nullptr;
    Off();
}

}  // namespace vyr
