#include "engine/media/Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <fstream>
#include <sstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/media/Lengths.h"
#include "engine/media/Tones.h"

namespace engine {
namespace {

constexpr int Rate = 44100, BytesASecond = Rate * 2 * 2;

bool StartMixer() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    if (Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0) return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

}  // namespace

struct SoundClip::Samples {
    explicit Samples(Mix_Chunk* chunk) : Chunk(chunk) {}
    ~Samples() { Mix_FreeChunk(Chunk); }
    Mix_Chunk* Chunk;
};

SoundClip::SoundClip(std::string name, float seconds, std::shared_ptr<Samples> samples)
    : _name(std::move(name)), _seconds(seconds), _samples(std::move(samples)) {}

Sound::Sound(Lengths& lengths, std::string folder, Started started)
    : _lengths(lengths), _folder(std::move(folder)), _started(std::move(started)) {}

Sound::~Sound() {
    for (const Playing& playing : _playing) Silence(playing);
    if (!_isOpen) return;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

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

std::shared_ptr<const SoundClip> Sound::Decode(std::string name, std::string_view contents) {
    OpenDevice();
    SDL_RWops* reader = SDL_RWFromConstMem(contents.data(), int(contents.size()));
    Mix_Chunk* chunk = Mix_LoadWAV_RW(reader, 0);
    if (reader) SDL_RWclose(reader);  // not all errors of the mixer do it
    if (!chunk) throw DataError(name + " is no sound: " + Mix_GetError());
    return std::make_shared<SoundClip>(std::move(name), float(chunk->alen) / BytesASecond,
                                       std::make_shared<SoundClip::Samples>(chunk));
}

std::shared_ptr<const SoundClip> Sound::Load(SoundChannel channel, std::string_view name) {
    constexpr std::string_view folders[] = {"/effect/", "/voice/", "/music/"};
    for (const char* ending : {".ogg", ".wav", ".mp3"}) {
        if (name.find("..") != std::string_view::npos) break;
        std::string path = _folder + std::string(folders[int(channel)]) + std::string(name) + ending;
        std::ifstream file(path, std::ios::binary);
        if (!file) continue;
        std::ostringstream contents;
        contents << file.rdbuf();
        try {
            return Decode(std::string(name), contents.str());
        } catch (const DataError& error) {
            Log::Error(path + ": " + error.what());
        }
    }
    return MakeClip(
        _lengths.Get(channel == SoundChannel::Voice ? LengthKind::Voice : LengthKind::Sound, name), name);
}

std::shared_ptr<const SoundClip> Sound::MakeClip(const LengthEntry& entry, std::string_view name) {
    constexpr int Repeats = 4;  // half the rate, for both ears
    std::vector<int16_t> tones = MakesTones ? MakeTones(entry, Rate / 2) : std::vector<int16_t>();
    std::shared_ptr<SoundClip::Samples> samples;
    if (!tones.empty()) {
        OpenDevice();
        size_t size = tones.size() * Repeats * sizeof(int16_t);
        auto* memory = static_cast<int16_t*>(SDL_malloc(size));
        for (size_t i = 0; i < tones.size(); i++) std::fill_n(memory + i * Repeats, Repeats, tones[i]);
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
    if (!clip) ThrowNull("the sound clip");
    if (channel != SoundChannel::Effect) StopAll(channel);
    if (_started) _started(channel, *clip);
    int voice = clip->IsSilent() ? -1 : Mix_PlayChannel(-1, clip->_samples->Chunk, loops ? -1 : 0);
    _playing.push_back({++_lastId, channel, std::move(clip), volume, 0, loops, voice});
    _playing.back().Left = _playing.back().Clip->Seconds();
    ApplyVolume(_playing.back());
    return _lastId;
}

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
    // The mixer may have given the voice of a sound that has ended to another.
    if (playing.Voice >= 0 && Mix_GetChunk(playing.Voice) == playing.Clip->_samples->Chunk)
        Mix_HaltChannel(playing.Voice);
}

void Sound::ApplyVolume(const Playing& playing) {
    if (playing.Voice < 0) return;
    float volume = std::clamp(playing.Volume * _volumes[int(playing.Channel)], 0.0f, 1.0f);
    Mix_Volume(playing.Voice, int(volume * MIX_MAX_VOLUME));
}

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

void Sound::StopAll(SoundChannel channel) {
    StopWhere([&](const Playing& p) { return p.Channel == channel; });
}

void Sound::SetVolume(SoundChannel channel, float volume) {
    _volumes[int(channel)] = volume;
    for (const Playing& playing : _playing) {
        if (playing.Channel == channel) ApplyVolume(playing);
    }
}

void Sound::Step(float seconds) {
    for (Playing& playing : _playing) {
        if (!playing.Loops) playing.Left -= seconds;
    }
    StopWhere([](const Playing& p) { return !p.Loops && p.Left <= 0; });
}

}  // namespace engine
