// Effects, voices and music. Where a file exists it is heard; where none does, notes stand in (see Tones.h),
// or its length passes in silence.
//
// NAME_2 and NAME_3 are other takes of an effect NAME, which are heard by chance. Music is read from its file
// while it plays; LOOPSTART and LOOPLENGTH in an Ogg file tell from where to where it repeats, in samples.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <random>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/Enum.h"

namespace engine {

class Lengths;
struct LengthEntry;

ENUM(SoundChannel, int32_t, Effect, Voice, Music)

class SoundClip {
  public:
    struct Samples;  // decoded, as the mixer takes them

    SoundClip(std::string name, float seconds, std::shared_ptr<Samples> samples = nullptr);
    const std::string& Name() const { return _name; }
    float Seconds() const { return _seconds; }
    bool IsSilent() const { return _takes.empty(); }

  private:
    friend class Sound;
    std::string _name;
    float _seconds;
    std::vector<std::shared_ptr<Samples>> _takes;
};

class Sound {
  public:
    using Started = std::function<void(SoundChannel, const SoundClip&)>;

    // Files are looked for as folder/sound/NAME.ogg (or .wav, .mp3) and folder/music/NAME.ogg
    Sound(Lengths& lengths, std::string folder, Started started = {});
    ~Sound();

    bool IsHeard = false;  // without listeners decoding and making tones would only take time

    std::shared_ptr<const SoundClip> Load(SoundChannel channel, std::string_view name);
    // WAV, OGG or MP3, with its true length. DataError when it is none of them.
    std::shared_ptr<const SoundClip> Decode(std::string name, std::string_view fileContents);

    // The number of this playing, from 1. One voice and one piece of music at a time: a new one ends the old.
    int Play(SoundChannel channel, std::shared_ptr<const SoundClip> clip, float volume = 1,
             bool loops = false);
    int Play(SoundChannel channel, std::string_view name, float volume = 1, bool loops = false);
    // When the running bar has ended, this piece goes on at the place that the present one has reached. Both
    // have the same bars.
    void ChangeMusic(std::shared_ptr<const SoundClip> clip, float barSeconds);
    // The present piece fades out, then this one rises, again and again, from that second on; without one it
    // is silent. Called back meanwhile, the present one stays.
    void FadeMusic(std::shared_ptr<const SoundClip> clip, float volume, double from);
    double MusicPlace() const;  // seconds since the start of the present piece
    void Stop(int playing);  // nothing when it has ended
    void StopAll(SoundChannel channel);
    bool IsPlaying(int playing) const { return Find(playing) != nullptr; }
    bool IsAnyPlaying(SoundChannel channel) const { return Current(channel) != nullptr; }
    const SoundClip* Current(SoundChannel channel) const;  // the newest
    void SetVolume(SoundChannel channel, float volume);    // 0 to 1, also of what plays
    void SetVolume(int playing, float volume);             // of that one

    void Step(float seconds);  // real time

  private:
    struct Playing {
        int Id;
        SoundChannel Channel;
        std::shared_ptr<const SoundClip> Clip;
        float Volume, Left;
        bool Loops;
        const SoundClip::Samples* Take;  // none when it is not heard
        int Voice;                       // the mixer's, -1 when it has none
        double Passed = 0;               // seconds since the start of its file
    };
    struct NextMusic {
        std::shared_ptr<const SoundClip> Clip;
        float BarSeconds;
        int Bar;  // that is running
    };

    struct RisingMusic {
        std::shared_ptr<const SoundClip> Clip;
        float Volume;
        double From;
    };

    void OpenDevice();
    std::shared_ptr<SoundClip> LoadFile(SoundChannel channel, const std::string& name,
                                        const std::string& path);
    bool IsTake(const std::string& name);
    std::shared_ptr<const SoundClip> MakeClip(const LengthEntry& entry, std::string_view name);
    const Playing* Find(int playing) const;
    void Silence(const Playing& playing);
    void ApplyVolume(const Playing& playing);
    int Start(SoundChannel channel, std::shared_ptr<const SoundClip> clip, float volume, bool loops,
              double from);
    double PlaceOf(const Playing& playing) const;  // seconds
    void TryNextMusic();
    void StepFade(float seconds);
    template <class Test>
    void StopWhere(Test test);

    Lengths& _lengths;
    std::string _folder;
    Started _started;
    std::vector<Playing> _playing;
    std::optional<NextMusic> _nextMusic;
    std::optional<RisingMusic> _risingMusic;  // once the present one has faded
    float _musicLevel = 1;                    // 0 to 1, of what fades
    std::array<float, 3> _volumes{1, 1, 1};
    int _lastId = 0;
    std::minstd_rand _chance;
    bool _isOpen = false;  // the device: by the first sound that has a file
};

}  // namespace engine
