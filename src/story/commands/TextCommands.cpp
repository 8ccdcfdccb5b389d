/*
 * Runs the script commands that put a text on the stage and take it off again. The first PlayData
 * sets the text up under the command's number and lets a fade, a list of actions and the writing
 * of letters run side by side; with ForceWait the script waits for the writing and the fade. The
 * second takes the text from the stage and hands it to the pool, at once or after a fade.
 */
#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueStage.h"
#include "story/player/StageActions.h"

namespace vyr {

static Tween FadeText(TextObject& text, float to, float seconds) {
    return TweenValue(text.GetObject(), text.Alpha(), to, seconds,
                      [&text](float alpha) { text.SetAlpha(alpha); });
}

// Letter by letter. While the script waits for it, one touch makes it faster.
static Routine PlayText(TextObject& text, Ref<DialogueManager> player, const DialogueInfo::TextData* data) {
    constexpr float faster = 5;
    std::string whole = player->TextInfo->GetText(data->TextId);
    auto speed = static_cast<float>(data->Speed), length = static_cast<float>(CountCharacters(whole));
    bool canHurry = data->ForceWait;
    // The count keeps its fraction between frames: at speed 30 and 0.02 seconds a frame it grows
    // by 0.6, so a letter may need two frames.
    for (float shown = 0; shown < length; shown += speed * Clock::SmoothDelta()) {
        text.label->SetText(FirstCharacters(whole, static_cast<size_t>(shown)));
        co_await NextFrame();
        if (canHurry && player->WasTouched()) {
            // Cleared so that speed rises only once: 30 becomes 150, and a second touch changes
            // nothing.
            canHurry = false;
            speed *= faster;
        }
    }
    text.label->SetText(whole);
}

// Beside the script. All between two pauses begin together, run evenly and once.
static Routine PlayTextAction(TextObject& text, const DialogueActions::ActionList* actions) {
    for (const auto& action : *actions) {
        // Ends the whole list, not just this action.
        if (action->ActionType == DialogueActions::ImageActionType::Sprite) co_return;  // texts have none
        const auto& basic = static_cast<const DialogueActions::BasicImageAction&>(*action);
        if (action->ActionType == DialogueActions::ImageActionType::None)
            co_await PauseOf(basic);
        else
            StartAction(text, basic);
    }
}

Routine PlayData(DialogueManager& player, const DialogueInfo::TextData* data) {
    TextObject& text = player.stage->GetTextLabel(data->Id);
    text.StopRoutines();  // of the one that had this number
    text.Set(*data);
    Tween fade;
    if (data->FadeInTime > 0) {
        text.SetAlpha(0);
        fade = FadeText(text, data->Alpha, data->FadeInTime);
    }
    text.StartRoutine(PlayTextAction(text, &data->ActionList));
    // A speed of 0 would never bring the loop in PlayText to its end, so the text appears whole.
    // The script goes on at once here, even with ForceWait.
    if (data->Speed < 1) {
        text.label->SetText(player.TextInfo->GetText(data->TextId));
        co_return;
    }
    RoutineHandle writing = text.StartRoutine(PlayText(text, &player, data));
    if (!data->ForceWait) co_return;
    co_await writing;
    co_await EndOf(fade);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DestroyTextData* data) {
    Ref<DialogueStage> stage = player.stage.Get();
    TextObject* text = stage->TakeTextLabel(data->Id);
    if (!text) co_return;
    if (data->FadeOutTime <= 0) {
        stage->AddTextLabelPool(*text);
        co_return;
    }
    Tween fade = FadeText(*text, 0, data->FadeOutTime);
    // The pool gets the text when the fade ends, not when this routine does: without IsWaitFadeOut
    // the routine is over first.
    fade.Then([stage, text] { stage->AddTextLabelPool(*text); });
    if (data->IsWaitFadeOut) co_await EndOf(fade);
}

}  // namespace vyr
