#include "story/commands/DialogueCommands.h"

namespace vyr {

template <class... Kinds>
static Routine PlayAs(DialogueManager& player, const DialogueInfo::Data* data) {
    Routine command;
    ((data->To<Kinds>() && (command = PlayData(player, data->To<Kinds>()), true)) || ...);
    return command;
}

Routine PlayData(DialogueManager& player, const DialogueInfo::Data* data) {
    using D = DialogueInfo;
    return PlayAs<D::ImageData, D::DestroyImageData, D::ChatData, D::TextData, D::DestroyTextData, D::TouchData,
                  D::DelayData, D::ScreenData, D::ShakeData, D::EmoticonData, D::SoundData, D::DragStartData,
                  D::DragEndData, D::ZoomData, D::MovieData>(player, data);
}

}  // namespace vyr
