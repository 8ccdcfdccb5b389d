#include "engine/Tween.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueStage.h"

namespace vyr {

// Beside the script, unless it waits.
static Tween FadeImage(TextureObject& image, float to, float seconds) {
    return TweenValue(image.GetObject(), image.Alpha(), to, seconds, [&image](float alpha) { image.SetAlpha(alpha); });
}

Routine PlayData(DialogueManager& player, const DialogueInfo::ImageData* data) {
    TextureObject& image = player.stage->GetUiTexture(data->ImageId);
    image.Set(*data);
    if (data->FadeInTime > 0) {
        image.SetAlpha(0);
        Tween fade = FadeImage(image, data->Alpha, data->FadeInTime);
        while (data->IsWaitFadeIn && fade.IsActive()) co_await NextFrame();
    }
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DestroyImageData* data) {
    Ref<DialogueStage> stage = player.stage.Get();
    TextureObject* image = stage->TakeUiTexture(data->ImageId);
    if (!image) co_return;
    if (data->FadeOutTime <= 0) {
        stage->AddUiTexturePool(*image);
        co_return;
    }
    Tween fade = FadeImage(*image, 0, data->FadeOutTime);
    fade.Then([stage, image] { stage->AddUiTexturePool(*image); });
    while (data->IsWaitFadeOut && fade.IsActive()) co_await NextFrame();
}

}  // namespace vyr
