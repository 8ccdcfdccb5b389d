/*
 * Finds the command for a piece of script data by its real type, and turns the end of a tween or a
 * pause into something a routine can wait for.
 */
#include "story/commands/DialogueCommands.h"

namespace vyr {

Wait EndOf(Tween change) {
    return While([change] { return change.IsActive(); });
}

Wait PauseOf(const DialogueActions::BasicImageAction& pause) {
    float seconds = pause.PlayingTime + pause.StartDelay;
    return pause.ForceWait && seconds > 0 ? Seconds(seconds) : Wait(RoutineHandle());
}

template <class... Kinds>
static Routine PlayAs(DialogueManager& player, const DialogueInfo::Data* data) {
    // The fold stops at the first kind that fits, since the comma makes that term true. Data of a
    // kind that isn't listed leave the routine empty.
    Routine command;
    ((data->To<Kinds>() && (command = PlayData(player, data->To<Kinds>()), true)) || ...);
    return command;
}

Routine PlayData(DialogueManager& player, const DialogueInfo::Data* data) {
    using D = DialogueInfo;
    return PlayAs<D::ImageData, D::DestroyImageData, D::ChatData, D::TextData, D::DestroyTextData,
                  D::TouchData, D::DelayData, D::ScreenData, D::ShakeData, D::EmoticonData, D::SoundData,
                  D::DragStartData, D::DragEndData, D::ZoomData, D::MovieData>(player, data);
}

}  // namespace vyr
