#include "app/SoundManager.h"
#include "engine/Tween.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueStage.h"
#include "ui/popup/ScreenFill.h"

namespace vyr {

Routine PlayData(DialogueManager&, const DialogueInfo::DelayData* data) { co_await Seconds(data->DelayTime); }

Routine PlayData(DialogueManager& player, const DialogueInfo::ScreenData* data) {
    ScreenFill* screen = player.screenImg;
    screen->On();
    screen->SetColor(data->StartColor);
    Tween change = TweenValue(screen->GetObject(), 0, 1, data->PlayingTime, [screen, data](float part) {
        screen->SetColor(Lerp(data->StartColor, data->EndColor, std::clamp(part, 0.0f, 1.0f)));
    });
    change.Ease(data->EaseType).Delay(data->StartDelay);
    data->IsPingPong ? change.ThereAndBack(data->LoopCount) : change.Repeat(data->LoopCount);
    if (data->IsHideWhenFinish) change.Then([screen] { screen->Off(); });
    bool isEndless = data->LoopCount <= 0;  // nobody can wait for its end
    while (data->ForceWait && !isEndless && change.IsActive()) co_await NextFrame();
}

Routine PlayData(DialogueManager&, const DialogueInfo::ShakeData*) { co_return; }

Routine PlayData(DialogueManager& player, const DialogueInfo::EmoticonData* data) {
    EmoticonObject& emoticon = player.stage->GetEmoticon();
    emoticon.Play(*data);
    while (data->ForceWait && emoticon.IsPlaying() && !emoticon.IsEndless()) co_await NextFrame();
}

Routine PlayData(DialogueManager&, const DialogueInfo::SoundData* data) {
    if (data->DelayTime > 0) co_await Seconds(data->DelayTime);
    data->IsBgm ? SoundManager::PlayDialogueBgm(data->FileName) : SoundManager::PlayDialogueSound(data->FileName);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DragStartData* data) {
    player.stage->AllowDrag({data->MinRange.x, data->MinRange.y}, {data->MaxRange.x, data->MaxRange.y});
    co_return;
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DragEndData*) {
    player.stage->StopDrag();
    player.stage->textureObj->SetLocalPosition({0, 0, 0});
    co_return;
}

Routine PlayData(DialogueManager& player, const DialogueInfo::ZoomData* data) {
    player.stage->SetZoom({data->Pos.x, data->Pos.y}, data->Scale);
    co_return;
}

}  // namespace vyr
