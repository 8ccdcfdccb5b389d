/*
 * Changes the stage as a whole: pauses, a colour over the screen, shaking, emoticons, sound, and
 * the dragging and zooming of the picture layer. Tweens and emoticons go on beside the script
 * unless the data ask to wait. Shaking moves another object than zooming does, so its return to
 * zero leaves the zoom alone.
 */
#include "engine/Random.h"
#include "engine/Tween.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueStage.h"
#include "ui/SoundManager.h"
#include "ui/popup/ScreenFill.h"

namespace vyr {

Routine PlayData(DialogueManager&, const DialogueInfo::DelayData* data) { co_await Seconds(data->DelayTime); }

Routine PlayData(DialogueManager& player, const DialogueInfo::ScreenData* data) {
    ScreenFill* screen = player.screenImg;
    screen->On();
    // Set at once, so the start colour also covers the screen during StartDelay, before the tween
    // first sets one.
    screen->SetColor(data->StartColor);
    Tween change = TweenValue(screen->GetObject(), 0, 1, data->PlayingTime, [screen, data](float part) {
        // Some easings overshoot, and a part outside 0 to 1 would give colours beyond the two
        // ends.
        screen->SetColor(Lerp(data->StartColor, data->EndColor, std::clamp(part, 0.0f, 1.0f)));
    });
    change.Ease(data->EaseType).Delay(data->StartDelay);
    data->IsPingPong ? change.ThereAndBack(data->LoopCount) : change.Repeat(data->LoopCount);
    if (data->IsHideWhenFinish) change.Then([screen] { screen->Off(); });
    bool isEndless = data->LoopCount <= 0;  // nobody can wait for its end
    if (data->ForceWait && !isEndless) co_await EndOf(change);
}

// All pictures and emoticons together. The one before ends.
Routine PlayData(DialogueManager& player, const DialogueInfo::ShakeData* data) {
    Object* shaker = player.stage->textureShakerObj;
    // Two shakes at once would both set the position of the same object.
    Tween::CancelAll(shaker);
    glm::vec2 amount(data->AmountX, data->AmountY);
    // The tween's value isn't used; it only calls the function while the time runs. Amounts of 5
    // and 3 give a new place within 5 to either side and 3 up or down.
    Tween shake = TweenValue(shaker, 0, 1, data->PlayingTime, [shaker, amount](float) {
        shaker->SetLocalPosition(
            {Random::Between(-amount.x, amount.x), Random::Between(-amount.y, amount.y), 0});
    });
    // Without this the pictures would stay at the last random offset.
    shake.Then([shaker] { shaker->SetLocalPosition({0, 0, 0}); });
    if (data->ShakeType == DialogueInfo::ShakeType::Looping) shake.Repeat(Tween::Forever);
    if (data->ShakeType == DialogueInfo::ShakeType::ForceWait) co_await EndOf(shake);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::EmoticonData* data) {
    EmoticonObject& emoticon = player.stage->GetEmoticon();
    // Even with ForceWait, an endless emoticon isn't waited for, or the script would stand still.
    emoticon.Play(*data);
    while (data->ForceWait && emoticon.IsPlaying() && !emoticon.IsEndless()) co_await NextFrame();
}

Routine PlayData(DialogueManager&, const DialogueInfo::SoundData* data) {
    // The command itself waits here, so the delay holds up the script as well as the sound.
    if (data->DelayTime > 0) co_await Seconds(data->DelayTime);
    data->IsBgm ? SoundManager::PlayDialogueBgm(data->FileName)
                : SoundManager::PlayDialogueSound(data->FileName);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DragStartData* data) {
    player.stage->AllowDrag({data->MinRange.x, data->MinRange.y}, {data->MaxRange.x, data->MaxRange.y});
    co_return;
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DragEndData* data) {
    // Dragging ends first, so that it doesn't work against the way back to the middle.
    player.stage->StopDrag();
    Tween back = TweenPosition(player.stage->textureObj, {0, 0, 0}, data->EndTime);
    if (data->ForceWait) co_await EndOf(back);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::ZoomData* data) {
    Object* layer = player.stage->textureObj;
    if (data->Time <= 0) {
        player.stage->SetZoom({data->Pos.x, data->Pos.y}, data->Scale);
        co_return;
    }
    // Ends an earlier zoom or the way back from a drag, which would pull the same layer elsewhere.
    Tween::CancelAll(layer);
    TweenScale(layer, {data->Scale, data->Scale, data->Scale}, data->Time).Ease(data->EaseType);
    Tween move = TweenPosition(layer, {data->Pos.x, data->Pos.y, 0}, data->Time).Ease(data->EaseType);
    // Scale and move have the same time and easing, so waiting for the move covers both.
    if (data->ForceWait) co_await EndOf(move);
}

}  // namespace vyr
