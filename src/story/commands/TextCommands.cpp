#include "engine/widgets/Label.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueStage.h"

namespace vyr {

Routine PlayData(DialogueManager& player, const DialogueInfo::TextData* data) {
    TextObject& text = player.stage->GetTextLabel(data->Id);
    text.Set(*data);
    text.label->SetText(player.TextInfo->GetText(data->TextId));
    co_return;
}

Routine PlayData(DialogueManager& player, const DialogueInfo::DestroyTextData* data) {
    TextObject* text = player.stage->TakeTextLabel(data->Id);
    if (text) player.stage->AddTextLabelPool(*text);
    co_return;
}

}  // namespace vyr
