// Music, sounds and voices by the names and numbers of the tables.
//
//   SoundManager::PlaySfxSound(ExceptionSfxType::TierUp);
//   SoundManager::PlayBgm(BgmType::Lobby);
#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "data/enums/ExceptionSfxType.h"

namespace engine {
class Routine;
class SoundClip;
}  // namespace engine

namespace vyr {

class QzProgress;
enum class BgmType : int32_t;

class SoundManager {
  public:
    // ---- Music: one piece at a time, again and again ----

    static void PlayBgm(BgmType type);                     // fades into it, where it was left last time
    static BgmType CurrentBgmType();                       // None while a piece plays by its name
    static void PlayCustomBgm(std::string_view fileName);  // at once, unless it is that one already
    static void PlayBgmOnce(std::string_view fileName);    // then silence
    static void PlayBattleBgm(int32_t id);  // fades into it; without a break where another one of them plays
    static void PlayDialogueBgm(std::string_view fileName);  // a file of the story dialogues
    static std::string_view CurrentBgmName();                // "" while there is silence
    static void StopBgm();                                   // it fades out

    // ---- Sounds: the number of this playing, or 0 when there is no such sound ----
    // Nothing lies on top of itself: 0 also for what has only just begun.

    static int PlaySfxSound(int32_t soundId, bool isLoop = false);
    static int PlaySfxSound(ExceptionSfxType type, bool isLoop = false);
    static int PlaySfxSound(std::shared_ptr<const engine::SoundClip> clip, bool isLoop = false);
    static void PlayDialogueSound(std::string_view fileName);
    static int PlaySfxFile(std::string_view fileName, bool isLoop = false);  // one that no table names
    static bool IsSfxNew();  // a sound or a voice has begun in this frame
    static void SetSfxVolume(int playing, float volume);
    static void StopSfx(int playing);
    // One a frame, for a loading screen: StartRoutine(SoundManager::PreloadSfxSounds(ids, &progress)).
    static engine::Routine PreloadSfxSounds(std::vector<int32_t> soundIds, QzProgress* progress);

    // ---- Voices: one at a time ----

    static void PlayVoice(std::string_view voiceName);  // nothing without a name
    static void PlayVoice(std::shared_ptr<const engine::SoundClip> clip);
    static void StopVoice();
    static bool IsPlayVoice();

    // ---- How loud: 0 to 1, as the player wants it. The tables have their say too ----

    static void SetVolumeBgm(float volume);
    static void SetVolumeSfx(float volume);
    static void SetVolumeVoice(float volume);
    static float FinalSfxVolume();

    static void UnloadAll();  // for a restart: ends everything and forgets what was loaded
};

}  // namespace vyr
