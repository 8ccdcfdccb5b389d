/*
 * Starts a story by its number. Play reads the script and then the texts it names in the current
 * language, and hands both to DialogueManager only when both are there. The other two methods go
 * by whether a DialogueManager exists at the moment.
 */
#include "story/player/DialogueHost.h"

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "story/player/DialogueDownload.h"
#include "story/player/DialogueManager.h"

namespace vyr {

namespace {

DialogueManager::Texts LoadTexts(const DialogueInfo& info) {
    std::string language = ToLower(EnumName(LanguageManager::Code()));
    std::string file = "dialoguetext_" + std::to_string(info.TextFileId) + "_" + language;
    DialogueManager::Texts texts =
        DialogueTextInfo::LoadFile(InfoManager::GetDialogueXml(file), info.TextGroupId);
    // Thrown rather than returned, so that Play never passes on a story without texts.
    if (!texts) throw DataError(file + " has no group " + std::to_string(info.TextGroupId));
    return texts;
}

}  // namespace

// A damaged story counts as missing.
bool DialogueHost::Play(int32_t dialogueId, std::function<void()> finish) {
    std::string file = "dialogue_" + std::to_string(dialogueId);
    DialogueManager::Script info;
    DialogueManager::Texts texts;
    try {
        XCategory script = InfoManager::GetDialogueXml(file);
        // A script that isn't there gives false without a log entry, a damaged one is logged. In
        // both cases finish is not called, and the caller has to go on by itself.
        if (!script) return false;
        info = DialogueInfo::Load(script);
        texts = LoadTexts(*info);
    } catch (const Error& error) {
        Log::Error(file + ": " + error.what());
        return false;
    }
    // Outside the try, so an error from the player itself isn't reported as a damaged file.
    DialogueManager::Play(std::move(info), std::move(texts), std::move(finish));
    return true;
}

// Whoever knows the story need not wait for it: the start screen shows the download, too.
void DialogueHost::ShowDownload() {
    DialogueManager* player = DialogueManager::GetInstance();
    if (!player) return;
    player->download->IsSkipAble = true;
    player->download->Show();
}

bool DialogueHost::IsPlaying() const { return DialogueManager::GetInstance() != nullptr; }

}  // namespace vyr
