/*
 * Puts pictures on the stage, runs their lists of actions and takes them off again. Actions start
 * in the order of the list, and one without ForceWait doesn't hold up the next, so several can run
 * on a picture together. Sprite actions run as routines of the picture and the others as tweens,
 * so both can outlast the command.
 */
#include "engine/Tween.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueStage.h"
#include "story/player/StageActions.h"

namespace vyr {

using ActionType = DialogueActions::ImageActionType;

// Beside the script, unless it waits.
static Tween FadeImage(TextureObject& image, float to, float seconds) {
    return TweenValue(image.GetObject(), image.Alpha(), to, seconds,
                      [&image](float alpha) { image.SetAlpha(alpha); });
}

// One picture after the other. There and back the first and last don't show twice.
static Routine PlaySpriteFrames(TextureObject& image, const DialogueActions::ImageActionSprite* action) {
    const std::vector<DialogueActions::SpriteFrame>& frames = action->Frames;
    int count = static_cast<int>(frames.size());
    if (count == 0) co_return;
    if (action->StartDelay > 0) co_await Seconds(action->StartDelay);
    // A LoopCount of zero or less shows no frame at all here, while PlayAction treats it as
    // endless for tweens that go there and back.
    for (int pass = 0; pass < action->LoopCount; pass++) {
        int steps = action->IsPingPong ? 2 * count - 1 : count;
        for (int step = pass > 0 && action->IsPingPong ? 1 : 0; step < steps; step++) {
            // Three frames there and back make five steps: 0, 1, 2, 1, 0. Later passes begin at
            // step 1 and show 1, 2, 1, 0. A single frame has one step, so its later passes show
            // nothing.
            const auto& frame = frames[static_cast<size_t>(step < count ? step : 2 * (count - 1) - step)];
            image.SetTexture(frame.FileName);
            co_await Seconds(frame.Term);
        }
    }
}

static Routine PlayAction(TextureObject& image, const DialogueActions::BasicImageAction* action) {
    Tween change = StartAction(image, *action);
    change.Ease(action->TweenType).Delay(action->StartDelay);
    if (action->IsPingPong) change.ThereAndBack(action->LoopCount);
    bool isEndless = action->IsPingPong && action->LoopCount <= 0;  // nobody can wait for its end
    if (action->ForceWait && !isEndless) co_await EndOf(change);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::ImageData* data) {
    TextureObject& image = player.stage->GetUiTexture(data->ImageId);
    image.Set(*data);
    if (data->FadeInTime > 0) {
        // FadeImage starts from the alpha the picture has now, so it must be 0 before the tween is
        // made.
        image.SetAlpha(0);
        Tween fade = FadeImage(image, data->Alpha, data->FadeInTime);
        if (data->IsWaitFadeIn) co_await EndOf(fade);
    }
    for (const auto& action : data->ActionList) {
        if (action->ActionType == ActionType::Sprite) {
            const auto& frames = static_cast<const DialogueActions::ImageActionSprite&>(*action);
            RoutineHandle film = image.StartRoutine(PlaySpriteFrames(image, &frames));
            if (action->ForceWait) co_await film;
            continue;
        }
        const auto& basic = static_cast<const DialogueActions::BasicImageAction&>(*action);
        if (action->ActionType == ActionType::None)
            co_await PauseOf(basic);
        else
            co_await PlayAction(image, &basic);
    }
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DestroyImageData* data) {
    Ref<DialogueStage> stage = player.stage.Get();
    TextureObject* image = stage->TakeUiTexture(data->ImageId);
    // No picture has this id, so there is nothing to fade or give back.
    if (!image) co_return;
    if (data->FadeOutTime <= 0) {
        stage->AddUiTexturePool(*image);
        co_return;
    }
    Tween fade = FadeImage(*image, 0, data->FadeOutTime);
    // The picture goes to the pool only after the fade, which sets its alpha until then.
    fade.Then([stage, image] { stage->AddUiTexturePool(*image); });
    if (data->IsWaitFadeOut) co_await EndOf(fade);
}

}  // namespace vyr
