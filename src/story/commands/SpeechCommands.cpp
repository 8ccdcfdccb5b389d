#include "app/SoundManager.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueChatBox.h"
#include "story/player/DialogueChatLogPanel.h"
#include "story/player/DialogueStage.h"

namespace vyr {

Routine PlayData(DialogueManager& player, const DialogueInfo::ChatData* data) {
    if (!player.IsSkipping()) {
        if (data->ImageId != 0 && data->IsImageEffect(DialogueInfo::ChatImageType::OtherGrey)) {
            for (const auto& [id, image] : player.stage->UiTextures()) {
                if (!image->IsBg) image->SetGray(id != data->ImageId);
            }
        }
        SoundManager::PlayVoice(player.TextInfo->GetVoiceId(data->LabelData.TextId));
        co_await player.chatBox->Play(data);
        if (data->ImageId != 0 && data->ColorWhenFinish) {
            for (const auto& [id, image] : player.stage->UiTextures()) image->SetGray(false);
        }
    }
    player.TextLog.emplace_back(data->NameId, data->LabelData.TextId);
    player.chatLogPanel->AddDialog(player.TextLog);
}

Routine PlayData(DialogueManager& player, const DialogueInfo::TouchData* data) {
    co_await NextFrame();
    for (int i = 0; i < data->TouchCount && !player.IsSkipping(); i++) {
        while (!player.WasTouched() && !player.chatBox->IsAuto() && !player.IsSkipping()) co_await NextFrame();
        co_await NextFrame();
    }
}

}  // namespace vyr
