/*
 * Turns names and table numbers into clips and plays them on the device's music, effect and voice
 * channels. Clips come through one cache for each channel, filled from the patch's folder first;
 * what must outlast a call lies in SoundState, which the engine holds. Most music passes through
 * ChooseBgm, which notes what is chosen and where the last piece was left. Effects all end in the
 * PlaySfxSound that takes a clip, which drops one that has just begun. Starts are given the
 * table's master volume, while the player's own volume is set on the channel.
 */
#include "ui/SoundManager.h"

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzProgress.h"
#include "data/enums/BgmType.h"
#include "data/load/InfoManager.h"
#include "data/tables/SfxSoundInfo.h"
#include "data/tables/SoundInfo.h"
#include "data/tables/SoundVolumeInfo.h"
#include "engine/Clock.h"
#include "engine/Routine.h"
#include "engine/media/Media.h"

namespace vyr {

using namespace engine;

namespace {

// A file of the patch, or else what the program brings. A name with a path is one below the patch's folder.
std::shared_ptr<const SoundClip> LoadClip(SoundChannel channel, std::string_view name) {
    // The channel's number is the index, so the order here has to agree with SoundChannel.
    constexpr std::string_view folders[] = {"Sound/", "Voice/", "Music/"};
    Sound& sound = Engine::Get<Media>().GetSound();
    size_t slash = name.rfind('/');
    std::string path = InfoManager::Environment().PatchPath;
    if (slash == std::string_view::npos) path += folders[static_cast<size_t>(channel)];
    path += name;
    for (const char* ending : {".ogg", ".wav", ".mp3"}) {
        std::optional<std::string> contents;
        // A name with ".." could lead out of the patch's folder, so nothing is read for it there
        // and it falls through to what the program brings.
        if (name.find("..") == std::string_view::npos) contents = ReadTextFile(path + ending);
        try {
            if (contents) return sound.Decode(std::string(name), *contents);
        } catch (const DataError& error) {
            // A broken file does not end the search: after a bad .ogg the .wav is tried, then the
            // .mp3, then the program's own.
            Log::Error(path + ": " + error.what());
        }
    }
    // Without a slash, npos + 1 wraps round to 0 and the whole name is passed; "Dialogue/Sound/a"
    // becomes "a".
    return sound.Load(channel, name.substr(slash + 1));
}

// Clips by name. When there are too many the first one makes room; a limit of 0 is none.
class ClipCache {
  public:
    ClipCache(SoundChannel channel, int limit) : _channel(channel), _limit(limit) {}

    std::shared_ptr<const SoundClip> Get(std::string_view name) {
        if (const auto* clip = _clips.Find(name)) return *clip;
        auto clip = LoadClip(_channel, name);
        // Room is made before adding, so with a limit of 3 the fourth clip pushes one out and the
        // count stays 3. The key is copied because Remove would otherwise be given a string that
        // lies in the very entry it deletes.
        if (_limit > 0 && _clips.Count() >= _limit) _clips.Remove(std::string(_clips.begin()->first));
        return _clips.Add(std::string(name), std::move(clip));
    }
    bool Contains(std::string_view name) const { return _clips.Find(name) != nullptr; }
    void Clear() { _clips.Clear(); }

  private:
    SoundChannel _channel;
    int _limit;
    Dict<std::string, std::shared_ptr<const SoundClip>> _clips{Present};
};

// Goes with the engine.
struct SoundState : Service {
    BgmType Type = BgmType::None;
    std::string BgmName;
    Dict<std::string, double> BgmPlaces{Present};  // in seconds, where pieces were left
    float SfxVolume = 1;
    Dict<std::string, double> SfxTimes{Present};  // when each began last
    // Empty until something starts, so IsSfxNew is false before that, whatever the frame's number.
    std::optional<uint64_t> LastStart;            // the frame
    ClipCache Music{SoundChannel::Music, 3}, Effects{SoundChannel::Effect, 0},
        Voices{SoundChannel::Voice, 10};
};
SoundState& Sounds() { return Engine::Get<SoundState>(); }
Sound& Device() { return Engine::Get<Media>().GetSound(); }

// What the table says of the whole channel; it may not be there yet.
float MasterVolume(SoundVolumeInfo::SoundType type) {
    const float* volume = InfoManager::SoundVolumeInfo().SoundTypeMasterVolume.Find(type);
    return volume ? *volume : 1;
}

// Whether it is another piece than now.
bool ChooseBgm(BgmType type, std::string_view name) {
    // Set before the names are compared: asking by name for the piece that already plays changes
    // the type to None without a restart.
    Sounds().Type = type;
    if (Sounds().BgmName == name) return false;
    // Must happen before the caller starts the new piece, as the device then no longer knows the
    // old one's place. Where no music is current, nothing is noted.
    if (const SoundClip* left = Device().Current(SoundChannel::Music))
        Sounds().BgmPlaces.Set(left->Name(), Device().MusicPlace());
    Sounds().BgmName = name;
    return true;
}

void FadeIntoBgm(BgmType type, std::string_view name, bool isGoingOn) {
    if (!ChooseBgm(type, name)) return;
    // A piece that was never left has no place and begins at 0, as does any piece when isGoingOn
    // is false.
    const double* left = isGoingOn ? Sounds().BgmPlaces.Find(name) : nullptr;
    // An empty name hands over no clip, which fades the music out.
    Device().FadeMusic(name.empty() ? nullptr : Sounds().Music.Get(name),
                       MasterVolume(SoundVolumeInfo::SoundType::Bgm), left ? *left : 0);
}

const SoundInfo* FindSound(int32_t soundId) {
    if (soundId == 0) return nullptr;
    const SoundInfo* sound = InfoManager::SoundInfos().Find(soundId);
    if (!sound) Log::Once(LogLevel::Warning, "There is no sound " + std::to_string(soundId));
    return sound;
}

}  // namespace

// ---- Music ----

void SoundManager::PlayBgm(BgmType type) {
    FadeIntoBgm(type, type == BgmType::None ? "" : EnumName(type), true);
}

void SoundManager::PlayBgmOnce(std::string_view fileName) {
    // The result is ignored on purpose: a jingle asked for twice plays twice, where PlayCustomBgm
    // would do nothing.
    ChooseBgm(BgmType::None, fileName);
    Device().Play(SoundChannel::Music, Sounds().Music.Get(fileName),
                  MasterVolume(SoundVolumeInfo::SoundType::Bgm));
}

BgmType SoundManager::CurrentBgmType() { return Sounds().Type; }

void SoundManager::PlayCustomBgm(std::string_view fileName) {
    if (!ChooseBgm(BgmType::None, fileName)) return;
    // Cuts the music off at once, unlike StopBgm, which fades.
    if (fileName.empty()) return Device().StopAll(SoundChannel::Music);
    Device().Play(SoundChannel::Music, Sounds().Music.Get(fileName),
                  MasterVolume(SoundVolumeInfo::SoundType::Bgm), true);
}

void SoundManager::PlayBattleBgm(int32_t id) {
    // About 1.67 seconds, handed to the device as the length of a bar for the change from one
    // battle piece to another.
    constexpr float barSeconds = 73728.0f / 44100;  // of all of them
    constexpr std::string_view start = "Battle_";
    std::string name = std::string(start) + std::to_string(id);
    std::string& playing = Sounds().BgmName;
    // Same start and same length: from "Battle_1" to "Battle_2", both 8 characters, the music
    // changes without a fade. A longer name with the same start, such as one ending in a word,
    // takes the fade instead.
    bool isOfMatch = playing.starts_with(start) && playing.size() == name.size();  // not of its result
    if (!isOfMatch) return FadeIntoBgm(BgmType::None, name, false);
    // `playing` refers to BgmName itself, so the exchange stores the new name and yields the old
    // one; if they are equal nothing happens. ChooseBgm is passed by here: the type stays, and no
    // place is noted for the piece that is left.
    if (std::exchange(playing, name) != name) Device().ChangeMusic(Sounds().Music.Get(name), barSeconds);
}

std::string_view SoundManager::CurrentBgmName() { return Sounds().BgmName; }
void SoundManager::StopBgm() { PlayBgm(BgmType::None); }

void SoundManager::PlayDialogueBgm(std::string_view fileName) {
    // The slash makes LoadClip look right below the patch's folder instead of in the channel's
    // own.
    PlayCustomBgm("Dialogue/Sound/" + std::string(fileName));
}

// ---- Sounds ----

void SoundManager::PlayDialogueSound(std::string_view fileName) {
    PlaySfxSound(Sounds().Effects.Get("Dialogue/Sound/" + std::string(fileName)));
}

int SoundManager::PlaySfxSound(int32_t soundId, bool isLoop) {
    const SoundInfo* sound = FindSound(soundId);
    return sound ? PlaySfxSound(Sounds().Effects.Get(sound->FileName), isLoop) : 0;
}

// The title screen has popups, too. As long as the tables are not there, a type's name leads to its file.
int SoundManager::PlaySfxSound(ExceptionSfxType type, bool isLoop) {
    if (!InfoManager::IsLoaded<SfxSoundInfo>()) return PlaySfxFile(ToLower(EnumName(type)), isLoop);
    return PlaySfxSound(InfoManager::SfxSoundInfo().GetSoundId(type), isLoop);
}

// Ten arrivals at once are one.
static bool HasJustBegun(const SoundClip& clip) {
    constexpr double shortest = 0.03, longest = 0.5;
    const double* last = Sounds().SfxTimes.Find(clip.Name());
    // A quarter of the clip's length, within limits: a clip of 1 second blocks itself for 0.25,
    // one of 0.08 for 0.03, one of 4 for 0.5. Real time is used on both sides, here and where the
    // start is noted.
    return last && Clock::RealTime() - *last < std::clamp(clip.Seconds() / 4.0, shortest, longest);
}

int SoundManager::PlaySfxSound(std::shared_ptr<const SoundClip> clip, bool isLoop) {
    // A loop is let through even so, because its caller needs a number to stop it by.
    if (!isLoop && HasJustBegun(*clip)) return 0;
    // The name has to be read before the clip is moved into Play below.
    Sounds().SfxTimes.Set(clip->Name(), Clock::RealTime());
    Sounds().LastStart = Clock::Frame();
    return Device().Play(SoundChannel::Effect, std::move(clip), MasterVolume(SoundVolumeInfo::SoundType::Sfx),
                         isLoop);
}

int SoundManager::PlaySfxFile(std::string_view fileName, bool isLoop) {
    return PlaySfxSound(Sounds().Effects.Get(fileName), isLoop);
}

bool SoundManager::IsSfxNew() { return Sounds().LastStart == Clock::Frame(); }

void SoundManager::SetSfxVolume(int playing, float volume) {
    // The master volume is multiplied in as at the start, so a volume of 1 is as loud as the sound
    // began.
    Device().SetVolume(playing, volume * MasterVolume(SoundVolumeInfo::SoundType::Sfx));
}

void SoundManager::StopSfx(int playing) { Device().Stop(playing); }

// The ids are taken by value because the routine lives on over many frames, after its caller's
// list may be gone. `progress` may be null, but otherwise has to outlive the routine.
Routine SoundManager::PreloadSfxSounds(std::vector<int32_t> soundIds, QzProgress* progress) {
    for (size_t i = 0; i < soundIds.size(); i++) {
        const SoundInfo* sound = FindSound(soundIds[i]);
        // Unknown and already loaded sounds cost no frame.
        if (!sound || Sounds().Effects.Contains(sound->FileName)) continue;
        Sounds().Effects.Get(sound->FileName);
        if (progress) progress->SetProgress(float(i) / float(soundIds.size()));
        co_await NextFrame();
    }
    // Needed since the loop ends below 1, with 4 sounds at 0.75 at most, and reports nothing for
    // skipped ones or an empty list.
    if (progress) progress->SetProgress(1);
}

// ---- Voices ----

void SoundManager::PlayVoice(std::string_view voiceName) {
    if (!voiceName.empty()) PlayVoice(Sounds().Voices.Get(voiceName));
}

void SoundManager::PlayVoice(std::shared_ptr<const SoundClip> clip) {
    Sounds().LastStart = Clock::Frame();
    Device().Play(SoundChannel::Voice, std::move(clip), MasterVolume(SoundVolumeInfo::SoundType::Voice));
}

void SoundManager::StopVoice() { Device().StopAll(SoundChannel::Voice); }
bool SoundManager::IsPlayVoice() { return Device().IsAnyPlaying(SoundChannel::Voice); }

// ---- How loud ----

void SoundManager::SetVolumeBgm(float volume) { Device().SetVolume(SoundChannel::Music, volume); }
void SoundManager::SetVolumeVoice(float volume) { Device().SetVolume(SoundChannel::Voice, volume); }
void SoundManager::SetVolumeSfx(float volume) {
    // Kept here as well, for FinalSfxVolume to multiply with the table's value.
    Sounds().SfxVolume = volume;
    Device().SetVolume(SoundChannel::Effect, volume);
}
float SoundManager::FinalSfxVolume() {
    // The product may pass 1 if the table's value does: 0.8 times 1.5 gives 1, not 1.2.
    return std::clamp(Sounds().SfxVolume * MasterVolume(SoundVolumeInfo::SoundType::Sfx), 0.0f, 1.0f);
}

void SoundManager::UnloadAll() {
    // Resets the chosen type and name too; otherwise the same piece asked for afterwards would
    // count as already playing. The loop below then ends even the fade.
    StopBgm();
    for (SoundChannel channel : EnumMembers<SoundChannel>()) Device().StopAll(channel);
    Sounds().Music.Clear();
    Sounds().Effects.Clear();
    Sounds().Voices.Clear();
}

}  // namespace vyr
