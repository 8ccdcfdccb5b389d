/*
 * Turns numbers and names from the tables into sounds of the engine. An effect type is mapped to
 * its number, the number to a row, and the row to a file; a voice goes by its name directly.
 */
#include "app/SoundManager.h"

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/SfxSoundInfo.h"
#include "data/tables/SoundInfo.h"
#include "engine/media/Media.h"

namespace vyr {

int SoundManager::PlaySfxSound(int32_t soundId, bool isLoop) {
    // 0 passes silently, while a number that is missing from the table leaves a warning.
    if (soundId == 0) return 0;
    const SoundInfo* sound = InfoManager::SoundInfos().Find(soundId);
    if (!sound) {
        Log::Once(LogLevel::Warning, "There is no sound " + std::to_string(soundId));
        return 0;
    }
    return Engine::Get<Media>().GetSound().Play(SoundChannel::Effect, sound->FileName, 1, isLoop);
}

int SoundManager::PlaySfxSound(ExceptionSfxType type, bool isLoop) {
    return PlaySfxSound(InfoManager::SfxSoundInfo().GetSoundId(type), isLoop);
}

void SoundManager::StopSfx(int playing) { Engine::Get<Media>().GetSound().Stop(playing); }

void SoundManager::PlayVoice(std::string_view voiceName) {
    if (!voiceName.empty()) Engine::Get<Media>().GetSound().Play(SoundChannel::Voice, voiceName);
}

}  // namespace vyr
