/*
 * Plays spoken lines and the waits for the reader's touch. A line brings its speaker forward,
 * greys the others and lets him grow as the data ask, then starts the voice, waits for the menu to
 * show the interface and hands the text to the chat box; grey and size are undone afterwards if
 * wanted. While skipping, only the log entry is made, so skipped lines can still be read there.
 */
#include <algorithm>

#include "engine/Tween.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueChatBox.h"
#include "story/player/DialogueMenu.h"
#include "story/player/DialoguePicture.h"
#include "story/player/DialogueStage.h"
#include "ui/SoundManager.h"

namespace vyr {

namespace {

constexpr float growSeconds = 0.1f, grown = 1.05f;

// Who speaks stands before the others.
TextureObject* BringToFront(const DialogueStage& stage, int32_t imageId) {
    int highest = 0;
    for (const auto& [id, image] : stage.UiTextures()) highest = std::max(highest, image->picture->Depth());
    const Ref<TextureObject>* speaker = stage.UiTextures().Find(imageId);
    if (!speaker) return nullptr;
    // A speaker who already has the highest depth keeps it, so depths don't climb while the same
    // one goes on talking. With depths 1, 3 and 2 and the speaker at 1, he gets 4.
    if ((*speaker)->picture->Depth() < highest) (*speaker)->picture->SetDepth(highest + 1);
    return speaker->Get();
}

// All but this one; 0: nobody. Backgrounds keep their colours.
void SetGreyBut(const DialogueStage& stage, int32_t imageId) {
    for (const auto& [id, image] : stage.UiTextures()) {
        if (!image->IsBg) image->SetGray(imageId != 0 && id != imageId);
    }
}

// Upwards: the feet stay where they are.
Tween Grow(TextureObject& speaker) {
    speaker.picture->SetPivot(Pivot::Bottom);
    // One still grown from an earlier line starts again from 1, so the growing is seen anew.
    speaker.picture->GetObject()->SetLocalScale({1, 1, 1});
    return TweenScale(speaker.picture->GetObject(), {grown, grown, 1}, growSeconds);
}

Tween Shrink(TextureObject& speaker) {
    Ref<DialoguePicture> picture = speaker.picture.Get();
    // Pivot and position are put back only when the scale is 1 again; with the pivot at the centre
    // during the shrinking, the feet would move.
    return TweenScale(picture->GetObject(), {1, 1, 1}, growSeconds).Then([picture] {
        picture->SetPivot(Pivot::Center);
        picture->GetObject()->SetLocalPosition({0, 0, 0});
    });
}

}  // namespace

static Routine CoSpeak(DialogueManager& player, const DialogueInfo::ChatData* data) {
    using ImageType = DialogueInfo::ChatImageType;
    const DialogueStage& stage = *player.stage;
    Ref<TextureObject> speaker = data->ImageId != 0 ? BringToFront(stage, data->ImageId) : nullptr;
    if (data->ImageId != 0 && data->IsImageEffect(ImageType::OtherGrey)) SetGreyBut(stage, data->ImageId);
    if (speaker && data->IsImageEffect(ImageType::ScaleUp)) co_await EndOf(Grow(*speaker));
    SoundManager::PlayVoice(player.TextInfo->GetVoiceId(data->LabelData.TextId));
    while (!player.menu->IsShowUi()) co_await NextFrame();
    co_await player.chatBox->Play(data);
    if (data->ImageId != 0 && data->ColorWhenFinish) SetGreyBut(stage, 0);
    // Asks the picture and not the data, so growth left by an earlier line is undone too.
    bool isGrown = speaker && speaker->picture->GetObject()->LocalScale() != glm::vec3(1);
    if (isGrown && data->ScaleWhenFinish) co_await EndOf(Shrink(*speaker));
}

Routine PlayData(DialogueManager& player, const DialogueInfo::ChatData* data) {
    if (!player.IsSkipping()) co_await CoSpeak(player, data);
    player.TextLog.emplace_back(data->NameId, data->LabelData.TextId);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::TouchData* data) {
    // The touch that ended the command before may still be reported in this frame. Waiting a frame
    // here, and after each round below, keeps one touch from counting twice.
    co_await NextFrame();
    for (int i = 0; i < data->TouchCount && !player.IsSkipping(); i++) {
        while (!player.WasTouched() && !player.chatBox->IsAuto() && !player.IsSkipping())
            co_await NextFrame();
        co_await NextFrame();
    }
}

}  // namespace vyr
