/*
 * Loads, plays and fades sounds through SDL_mixer and keeps its own clock of what plays. Load
 * turns a name into a SoundClip from a file, from made tones or from a bare length. Start picks a
 * take, hands it to the mixer and adds a Playing, whose shared clip keeps the samples alive. Step
 * has to be called regularly: it moves the clock, changes and fades music and drops what has
 * ended. The device is opened when first needed, so bare lengths play without it.
 */
#include "engine/media/Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <alsa/error.h>

#include <cmath>
#include <cstring>
#include <fstream>
#include <optional>
#include <span>
#include <sstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/media/Lengths.h"
#include "engine/media/Tones.h"

namespace engine {
namespace {

constexpr int Rate = 44100, BytesASecond = Rate * 2 * sizeof(float);

// Sounds that come together may add up to more than a device can play: the highest peaks are bent below it.
void Limit(void*, uint8_t* mix, int size) {
    constexpr float Knee = 0.8f, Room = 0.18f;
    for (float& sample : std::span(reinterpret_cast<float*>(mix), size_t(size) / sizeof(float))) {
        float over = std::abs(sample) - Knee;
        // The curve joins the straight part without a jump and stays below 0.8 + 0.18 = 0.98. A
        // sample of 1.0 is 0.2 over and becomes 0.8 + 0.18 * 0.2 / 0.38 = 0.895.
        if (over > 0) sample = std::copysign(Knee + Room * over / (over + Room), sample);
    }
}

// The library would tell of each device that it doesn't find. Whoever plays needs no more than the warning
// below.
void KeepSilent(const char*, int, const char*, int, const char*, ...) {}

bool StartMixer() {
    snd_lib_error_set_handler(KeepSilent);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    // The last 0 allows no change of the format, so Limit can read the mix as floats and
    // BytesASecond holds.
    if (Mix_OpenAudioDevice(Rate, AUDIO_F32SYS, 2, 1024, nullptr, 0) == 0) {
        Mix_SetPostMix(Limit, nullptr);
        return true;
    }
    // Shut again, so that OpenDevice can start the subsystem anew with another driver.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

}  // namespace

// Owns what the mixer has loaded and frees it. A copy would free it twice, so clips share it by
// pointer.
struct SoundClip::Samples {
    explicit Samples(Mix_Chunk* chunk) : Chunk(chunk) {}
    explicit Samples(Mix_Music* music) : Music(music) {}
    ~Samples() {
        if (Chunk) Mix_FreeChunk(Chunk);
        if (Music) Mix_FreeMusic(Music);
    }
    Samples(const Samples&) = delete;

    Mix_Chunk* Chunk = nullptr;  // either of them
    Mix_Music* Music = nullptr;  // read while it plays
};

SoundClip::SoundClip(std::string name, float seconds, std::shared_ptr<Samples> samples)
    : _name(std::move(name)), _seconds(seconds) {
    if (samples) _takes.push_back(std::move(samples));
}

Sound::Sound(Lengths& lengths, std::string folder, Started started)
    : _lengths(lengths), _folder(std::move(folder)), _started(std::move(started)) {}

// Sounds are halted while the device is still open; the members that hold their samples go after
// this body.
Sound::~Sound() {
    for (const Playing& playing : _playing) Silence(playing);
    if (!_isOpen) return;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// Opens the device once. When no real one starts, the dummy driver is set with a priority that
// wins over the environment, and DataError comes only when that fails too.
void Sound::OpenDevice() {
    if (_isOpen) return;
    if (!StartMixer()) {
        Log::Warning(std::string("No sound device: ") + SDL_GetError());
        // Sounds are decoded all the same, to know their lengths.
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        if (!StartMixer()) throw DataError(SDL_GetError());
    }
    Mix_AllocateChannels(32);
    _isOpen = true;
}

// Decodes the whole sound at once, so the contents need not outlive the call. The length comes
// from the bytes after conversion to the device's format: 705600 of them are 2 seconds. Empty
// contents give no reader and end in the DataError too.
std::shared_ptr<const SoundClip> Sound::Decode(std::string name, std::string_view contents) {
    OpenDevice();
    SDL_RWops* reader = SDL_RWFromConstMem(contents.data(), int(contents.size()));
    Mix_Chunk* chunk = Mix_LoadWAV_RW(reader, 0);
    if (reader) SDL_RWclose(reader);  // not all errors of the mixer do it
    if (!chunk) throw DataError(name + " is no sound: " + Mix_GetError());
    return std::make_shared<SoundClip>(std::move(name), float(chunk->alen) / BytesASecond,
                                       std::make_shared<SoundClip::Samples>(chunk));
}

// The samples before the end of the last page of an Ogg Vorbis file, by the rate that its first one tells.
static std::optional<float> OggSeconds(const std::string& path) {
    constexpr size_t HeadSize = 64, RateAt = 40, PositionAt = 6, LongestPage = 65307;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    size_t size = size_t(std::max<std::streamoff>(file.tellg(), 0));
    std::string head(std::min(size, HeadSize), 0), tail(std::min(size, LongestPage), 0);
    file.seekg(0).read(head.data(), std::streamsize(head.size()));
    file.seekg(std::streamoff(size - tail.size())).read(tail.data(), std::streamsize(tail.size()));
    // The search runs from the back to find the last page. 88200 samples at a rate of 44100 make 2
    // seconds; a file that is missing, too short or of another kind gives no length.
    size_t page = tail.rfind("OggS");
    if (!file || head.size() < HeadSize || head.find("vorbis") == std::string::npos ||
        page == std::string::npos || page + PositionAt + 8 > tail.size())
        return std::nullopt;
    uint32_t rate = 0;
    uint64_t samples = 0;
    std::memcpy(&rate, head.data() + RateAt, sizeof rate);
    std::memcpy(&samples, tail.data() + page + PositionAt, sizeof samples);
    return rate > 0 ? std::optional(float(double(samples) / rate)) : std::nullopt;
}

// Does the least that is needed. Unheard, an Ogg Vorbis file gives only its length; heard as
// music, it is streamed from its path. The rest is decoded whole, even when unheard, because only
// decoding tells its length.
std::shared_ptr<SoundClip> Sound::LoadFile(SoundChannel channel, const std::string& name,
                                           const std::string& path) {
    std::optional<float> seconds = OggSeconds(path);
    if (!IsHeard && seconds) return std::make_shared<SoundClip>(name, *seconds);
    if (channel == SoundChannel::Music && seconds) {
        OpenDevice();
        Mix_Music* music = Mix_LoadMUS(path.c_str());
        if (!music) throw DataError(name + " is no music: " + Mix_GetError());
        return std::make_shared<SoundClip>(name, *seconds, std::make_shared<SoundClip::Samples>(music));
    }
    std::ifstream file(path, std::ios::binary);
    std::ostringstream contents;
    contents << file.rdbuf();
    // Decode returns a const clip. The copy can still be given more takes by Load, and it shares
    // the samples.
    return std::make_shared<SoundClip>(*Decode(name, contents.str()));
}

// Not when the game has a sound of that very name.
bool Sound::IsTake(const std::string& name) {
    const LengthEntry* entry = _lengths.Find(LengthKind::Sound, name);
    return !entry || entry->Name != name;
}

// Tries the endings in order; a file that can't be read is logged and the next ending gets its
// turn. When none is left, MakeClip works from the length entry, where music is looked up among
// the sounds.
std::shared_ptr<const SoundClip> Sound::Load(SoundChannel channel, std::string_view name) {
    constexpr std::string_view folders[] = {"/sound/", "/sound/", "/music/"};
    auto find = [&](const std::string& file) -> std::shared_ptr<SoundClip> {
        std::string start = _folder + std::string(folders[int(channel)]) + file;
        for (const char* ending : {".ogg", ".wav", ".mp3"}) {
            // A name with ".." opens no file and ends at MakeClip.
            if (name.find("..") != std::string_view::npos || !std::ifstream(start + ending)) continue;
            try {
                return LoadFile(channel, std::string(name), start + ending);
            } catch (const DataError& error) {
                Log::Error(start + ending + ": " + error.what());
            }
        }
        return nullptr;
    };
    std::shared_ptr<SoundClip> clip = find(std::string(name));
    if (!clip)
        return MakeClip(
            _lengths.Get(channel == SoundChannel::Voice ? LengthKind::Voice : LengthKind::Sound, name), name);
    for (const char* number : {"_2", "_3"}) {
        std::string take = std::string(name) + number;
        if (channel != SoundChannel::Effect || clip->IsSilent() || !IsTake(take)) break;
        if (std::shared_ptr<SoundClip> other = find(take)) {
            clip->_takes.push_back(other->_takes[0]);
            // The longest take counts, as the take is chosen only at the start: with 0.4 and 0.6
            // seconds the clip lasts 0.6, so neither is cut off.
            clip->_seconds = std::max(clip->_seconds, other->_seconds);
        }
    }
    return clip;
}

// The clip lasts as long as the entry says, with or without tones. Unheard or without notes it has
// no samples, and the device stays closed.
std::shared_ptr<const SoundClip> Sound::MakeClip(const LengthEntry& entry, std::string_view name) {
    constexpr int Repeats = 4;  // half the rate, for both ears
    std::vector<int16_t> tones = IsHeard ? MakeTones(entry, Rate / 2) : std::vector<int16_t>();
    std::shared_ptr<SoundClip::Samples> samples;
    if (!tones.empty()) {
        OpenDevice();
        size_t size = tones.size() * Repeats * sizeof(float);
        auto* memory = static_cast<float*>(SDL_malloc(size));
        // Tone i fills the floats 4 * i to 4 * i + 3, which are two frames of left and right. One
        // second is 22050 * 4 floats, or 352800 bytes, just BytesASecond.
        for (size_t i = 0; i < tones.size(); i++)
            std::fill_n(memory + i * Repeats, Repeats, float(tones[i]) / 32768);
        Mix_Chunk* chunk = Mix_QuickLoad_RAW(reinterpret_cast<uint8_t*>(memory), uint32_t(size));
        chunk->allocated = 1;  // the mixer frees the memory with it
        samples = std::make_shared<SoundClip::Samples>(chunk);
    }
    return std::make_shared<SoundClip>(std::string(name), entry.Seconds, std::move(samples));
}

int Sound::Play(SoundChannel channel, std::string_view name, float volume, bool loops) {
    return Play(channel, Load(channel, name), volume, loops);
}

int Sound::Play(SoundChannel channel, std::shared_ptr<const SoundClip> clip, float volume, bool loops) {
    // A piece played directly is heard at full level, even when an earlier fade had stopped
    // halfway.
    if (channel == SoundChannel::Music) _musicLevel = 1;
    return Start(channel, std::move(clip), volume, loops, 0);
}

// Both Play and the music changes end here. What must give way is stopped first, and for music
// that also drops the waiting pieces, so callers take theirs out of _nextMusic or _risingMusic
// beforehand. The music level is left alone, which lets a fade go on across the start.
int Sound::Start(SoundChannel channel, std::shared_ptr<const SoundClip> clip, float volume, bool loops,
                 double from) {
    if (!clip) ThrowNull("the sound clip");
    if (channel != SoundChannel::Effect) StopAll(channel);
    if (_started) _started(channel, *clip);
    const SoundClip::Samples* take =
        clip->IsSilent() ? nullptr : clip->_takes[_chance() % clip->_takes.size()].get();
    int voice = take && take->Chunk ? Mix_PlayChannel(-1, take->Chunk, loops ? -1 : 0) : -1;
    // The fade of 0 milliseconds has no effect; this call is used because it can begin at a given
    // second.
    if (take && take->Music) Mix_FadeInMusicPos(take->Music, loops ? -1 : 0, 0, from);
    _playing.push_back({++_lastId, channel, std::move(clip), volume, 0, loops, take, voice, from});
    // Read from the stored clip, since the parameter has been moved from.
    _playing.back().Left = _playing.back().Clip->Seconds();
    ApplyVolume(_playing.back());
    return _lastId;
}

// The pointer leads into _playing and holds only until a sound is started or stopped.
const Sound::Playing* Sound::Find(int id) const {
    auto found = std::find_if(_playing.begin(), _playing.end(), [&](const Playing& p) { return p.Id == id; });
    return found == _playing.end() ? nullptr : &*found;
}

const SoundClip* Sound::Current(SoundChannel channel) const {
    auto found = std::find_if(_playing.rbegin(), _playing.rend(),
                              [&](const Playing& p) { return p.Channel == channel; });
    return found == _playing.rend() ? nullptr : found->Clip.get();
}

void Sound::Silence(const Playing& playing) {
    // The mixer has one music stream and this call names no piece, so Start must end the old one
    // before it begins the new.
    if (playing.Take && playing.Take->Music) Mix_HaltMusic();
    // The mixer may have given the voice of a sound that has ended to another.
    if (playing.Voice >= 0 && Mix_GetChunk(playing.Voice) == playing.Take->Chunk)
        Mix_HaltChannel(playing.Voice);
}

void Sound::ApplyVolume(const Playing& playing) {
    if (!playing.Take) return;
    // Volume 0.5 on a channel at 0.8 gives 0.4, which is 51 of the mixer's 128.
    float part = std::clamp(playing.Volume * _volumes[int(playing.Channel)], 0.0f, 1.0f);
    if (playing.Channel == SoundChannel::Music) part *= _musicLevel;
    int volume = int(part * MIX_MAX_VOLUME);
    playing.Take->Music ? Mix_VolumeMusic(volume) : Mix_Volume(playing.Voice, volume);
}

// Silence comes before the erasure, because the entry's clip may be the last owner of the samples
// that the mixer still reads.
template <class Test>
void Sound::StopWhere(Test test) {
    std::erase_if(_playing, [&](const Playing& playing) {
        if (!test(playing)) return false;
        Silence(playing);
        return true;
    });
}

void Sound::Stop(int id) {
    StopWhere([&](const Playing& p) { return p.Id == id; });
}

// Stopping music also cancels what was to follow it, or the next Step would start it after all.
void Sound::StopAll(SoundChannel channel) {
    if (channel == SoundChannel::Music) {
        _nextMusic = std::nullopt;
        _risingMusic = std::nullopt;
    }
    StopWhere([&](const Playing& p) { return p.Channel == channel; });
}

// Kept for later sounds as well: Start applies it to each new one.
void Sound::SetVolume(SoundChannel channel, float volume) {
    _volumes[int(channel)] = volume;
    for (const Playing& playing : _playing) {
        if (playing.Channel == channel) ApplyVolume(playing);
    }
}

void Sound::SetVolume(int id, float volume) {
    for (Playing& playing : _playing) {
        if (playing.Id != id) continue;
        playing.Volume = volume;
        ApplyVolume(playing);
    }
}

// ---- From one piece into another ----

double Sound::PlaceOf(const Playing& playing) const {
    if (playing.Take && playing.Take->Music) return std::max(Mix_GetMusicPosition(playing.Take->Music), 0.0);
    return std::fmod(playing.Passed, std::max(double(playing.Clip->Seconds()), 0.001));
}

// During a fade only the coming piece is exchanged; its volume and starting place stay. Otherwise
// the running bar is noted: second 9.5 with bars of 2 is bar 4, and TryNextMusic changes when that
// number does. Without music nothing happens. barSeconds divides, so it must be above 0.
void Sound::ChangeMusic(std::shared_ptr<const SoundClip> clip, float barSeconds) {
    if (_risingMusic) {
        _risingMusic->Clip = std::move(clip);
        return;
    }
    for (const Playing& playing : _playing) {
        if (playing.Channel == SoundChannel::Music)
            _nextMusic = {std::move(clip), barSeconds, int(PlaceOf(playing) / barSeconds)};
    }
}

void Sound::TryNextMusic() {
    for (const Playing& playing : _playing) {
        if (!_nextMusic || playing.Channel != SoundChannel::Music) continue;
        double place = PlaceOf(playing);
        // Compared for equality, so that a jump back to the start of a loop counts as the end of
        // the bar too.
        if (int(place / _nextMusic->BarSeconds) == _nextMusic->Bar) return;
        Start(SoundChannel::Music, std::exchange(_nextMusic, std::nullopt)->Clip, playing.Volume,
              playing.Loops, place);
        // Start has changed _playing, so the loop can't go on.
        return;
    }
}

double Sound::MusicPlace() const {
    for (const Playing& playing : _playing) {
        if (playing.Channel == SoundChannel::Music) return PlaceOf(playing);
    }
    return 0;
}

void Sound::FadeMusic(std::shared_ptr<const SoundClip> clip, float volume, double from) {
    const SoundClip* present = Current(SoundChannel::Music);
    _nextMusic = std::nullopt;
    _risingMusic = std::nullopt;
    // What is asked for is already there. With the waiting piece dropped, StepFade lifts the level
    // again. Names are compared, as Load makes a new clip each time.
    if (present ? clip && present->Name() == clip->Name() : !clip) return;
    // With nothing to fade out, the level starts at 0 and the StepFade below begins the piece at
    // once.
    if (!present) _musicLevel = 0;
    _risingMusic = {std::move(clip), volume, from};
    StepFade(0);
}

void Sound::StepFade(float seconds) {
    constexpr float FadeSeconds = 0.7f;
    float goal = _risingMusic ? 0 : 1, step = seconds / FadeSeconds;
    if (_musicLevel == 1 && goal == 1) return;
    // Moves towards the goal by one step at most and lands on it exactly, which the comparisons
    // with 0 and 1 rely on: 0.07 seconds are a step of 0.1, so 0.5 becomes 0.4 and 0.05 becomes 0.
    _musicLevel = std::clamp(goal, _musicLevel - step, _musicLevel + step);
    if (_risingMusic && _musicLevel == 0) {
        // Taken out first, because Start and StopAll clear _risingMusic. Start is used and not
        // Play, which would set the level to 1; from 0 it rises in the following steps.
        RisingMusic next = *std::exchange(_risingMusic, std::nullopt);
        if (next.Clip)
            Start(SoundChannel::Music, std::move(next.Clip), next.Volume, true, next.From);
        else
            StopAll(SoundChannel::Music);
    }
    for (const Playing& playing : _playing) {
        if (playing.Channel == SoundChannel::Music) ApplyVolume(playing);
    }
}

// Sounds end by this clock and not by the mixer's, so silent ones end as well. The ended are
// dropped last: a piece that runs out in this step can still hand over to the next.
void Sound::Step(float seconds) {
    for (Playing& playing : _playing) {
        playing.Passed += seconds;
        if (!playing.Loops) playing.Left -= seconds;
    }
    TryNextMusic();
    StepFade(seconds);
    StopWhere([](const Playing& p) { return !p.Loops && p.Left <= 0; });
}

}  // namespace engine
