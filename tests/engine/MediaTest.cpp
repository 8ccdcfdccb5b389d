/*
 * Checks how long sounds and videos last and what follows what, mostly without any device. Each
 * test first writes its own small asset files, then builds Lengths and Sound, or a whole Engine,
 * on that folder. From there time moves by the seconds given to Step or Frame, so the expected
 * places can be worked out by adding. The exception is the test of the mix, which lets SDL write
 * real output to a file and waits for it by the clock.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <thread>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/media/Media.h"
#include "engine/media/VideoPlayer.h"

using namespace engine;

namespace {

// The folder carries the name of the running test, so tests do not find the files of others. The
// log stays quiet meanwhile because many tests cause errors on purpose; entries are still recorded
// and can be counted.
class MediaFiles : public testing::Test {
  protected:
    MediaFiles()
        : folder(testing::TempDir() + "media_" +
                 testing::UnitTest::GetInstance()->current_test_info()->name()) {
        std::filesystem::create_directories(folder);
        Log::SetQuiet(true);
    }
    ~MediaFiles() override {
        std::filesystem::remove_all(folder);
        Log::SetQuiet(false);
    }
    // Makes the folders in between, so names such as "sound/line.wav" work. The stream is binary
    // because line endings must not be changed inside a sound, and it closes at the end of the
    // statement, so the file is complete before anything reads it.
    void Write(const std::string& name, const std::string& contents) {
        std::filesystem::create_directories(std::filesystem::path(folder + "/" + name).parent_path());
        std::ofstream(folder + "/" + name, std::ios::binary) << contents;
    }
    std::string folder;
};

// One tone of silence or more: 16 bits, one channel.
std::string Wav(uint32_t rate, uint32_t samples, int16_t level = 0) {
    std::string text;
    // Lowest byte first, as the format wants it, whatever the machine uses itself.
    auto put = [&](uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) text += char(value >> (8 * i));
    };
    // The size counts what follows it: 36 bytes of headers and two for each sample. With 11025
    // samples this is 36 + 22050 = 22086.
    text += "RIFF", put(36 + samples * 2, 4), text += "WAVEfmt ";
    put(16, 4), put(1, 2), put(1, 2), put(rate, 4), put(rate * 2, 4), put(2, 2), put(16, 2);
    text += "data", put(samples * 2, 4);
    for (uint32_t i = 0; i < samples; i++) put(uint16_t(level), 2);
    return text;
}

}  // namespace

TEST_F(MediaFiles, LengthsComeFromLinesAndBadOnesAreNamed) {
    Write(
        "effects.txt",
        "# comment\n* = 2\n90201 = 1.5 front\n\tring: 3\nNew State = 0\nwrong\nminus = -1\n90201 = 4\n  lost\n");
    Log::Clear();
    Lengths lengths(folder);
    // The first of two equal names counts, so this is 1.5 and not 4.
    EXPECT_EQ(lengths.Seconds(LengthKind::Effect, "90201"), 1.5f);
    // Capitals do not matter in names. Zero is a proper length and does not fall back to the 2 of
    // the star.
    EXPECT_EQ(lengths.Seconds(LengthKind::Effect, "new state"), 0);
    const LengthEntry& entry = lengths.Get(LengthKind::Effect, "90201");
    EXPECT_EQ(entry.Words, "front");
    ASSERT_EQ(entry.Details.size(), 1u);
    EXPECT_EQ(entry.Details[0].Name + "=" + entry.Details[0].Text, "ring=3");
    for (int line : {6, 7, 8, 9})
        EXPECT_TRUE(Log::Contains("effects.txt:" + std::to_string(line) + ":")) << line;
    EXPECT_EQ(Log::Count(LogLevel::Error), 4u);

    // Find tells honestly that there is no such line, while Seconds takes the value of the star.
    EXPECT_EQ(lengths.Find(LengthKind::Effect, "777001"), nullptr);
    EXPECT_EQ(lengths.Seconds(LengthKind::Effect, "777001"), 2);
    // Asked again on purpose, to see that the warning does not come twice.
    EXPECT_EQ(lengths.Seconds(LengthKind::Effect, "777001"), 2);
    EXPECT_TRUE(Log::Contains("777001"));
    EXPECT_EQ(Log::Count(LogLevel::Warning), 1u) << "a missing one is told once";
}

TEST_F(MediaFiles, SoundsPassWithoutBeingHeard) {
    Write("sounds.txt", "4161 = 0.5\nbattle = 1\n");
    Write("voices.txt", "* = 1\nhello = 2\n");
    Lengths lengths(folder);
    std::string started;
    // Called at every start, also when a sound takes the place of another, so the text collects
    // the starts in their order.
    Sound sound(lengths, folder, [&](SoundChannel channel, const SoundClip& clip) {
        started += EnumName(channel) + clip.Name() + " ";
    });
    int first = sound.Play(SoundChannel::Effect, "4161"),
        second = sound.Play(SoundChannel::Effect, "4161", 1, true);
    EXPECT_NE(first, second);
    sound.Play(SoundChannel::Voice, "hello");
    sound.Play(SoundChannel::Music, "battle", 1, true);
    sound.Step(0.6f);
    EXPECT_FALSE(sound.IsPlaying(first));
    EXPECT_TRUE(sound.IsPlaying(second)) << "it loops";
    // The first has already ended by itself; stopping it again does no harm.
    sound.Stop(first), sound.Stop(second);
    EXPECT_FALSE(sound.IsAnyPlaying(SoundChannel::Effect));

    EXPECT_EQ(sound.Current(SoundChannel::Voice)->Name(), "hello");
    sound.Play(SoundChannel::Voice, "bye");  // takes the place of the other
    // "bye" has no line and lasts 1 by the star. "hello" would be at 0.6 + 1.01 = 1.61 of its 2 by
    // now, so silence proves that it was replaced and does not go on below.
    sound.Step(1.01f);
    EXPECT_FALSE(sound.IsAnyPlaying(SoundChannel::Voice));
    EXPECT_EQ(sound.Current(SoundChannel::Music)->Name(), "battle");
    sound.StopAll(SoundChannel::Music);
    EXPECT_FALSE(sound.IsAnyPlaying(SoundChannel::Music));
    EXPECT_EQ(started, "Effect4161 Effect4161 Voicehello Musicbattle Voicebye ");
}

TEST_F(MediaFiles, MusicChangesWhenABarHasEnded) {
    Write("sounds.txt", "calm = 8\ntense = 8\n");
    Lengths lengths(folder);
    Sound sound(lengths, folder);
    auto playing = [&] {
        const SoundClip* clip = sound.Current(SoundChannel::Music);
        return clip ? clip->Name() : "";
    };
    sound.Play(SoundChannel::Music, "calm", 1, true);
    sound.Step(3);
    // Bars are 2 long and the music is at 3, so the change is due at 4. At 3.5 the old piece still
    // plays, at 4.1 the new one.
    sound.ChangeMusic(sound.Load(SoundChannel::Music, "tense"), 2);
    sound.Step(0.5f);
    EXPECT_EQ(playing(), "calm");
    sound.Step(0.6f);
    EXPECT_EQ(playing(), "tense");
    sound.ChangeMusic(sound.Load(SoundChannel::Music, "calm"), 2);
    // Counted on from 4.1 this leads to 5.9, just before the bar ends at 6.
    sound.Step(1.8f);
    EXPECT_EQ(playing(), "tense") << "it has gone on from the same place";
    sound.StopAll(SoundChannel::Music);
    // This passes the end of the bar at 6, where the waiting piece would have begun if StopAll had
    // left it there.
    sound.Step(2);
    EXPECT_EQ(playing(), "") << "what has ended is not followed by another";
}

TEST_F(MediaFiles, MusicFadesIntoWhereTheNextPieceWasLeft) {
    Write("sounds.txt", "home = 8\nstore = 8\n");
    Lengths lengths(folder);
    Sound sound(lengths, folder);
    auto fadeTo = [&](const char* name, double from) {
        sound.FadeMusic(sound.Load(SoundChannel::Music, name), 1, from);
    };
    auto playing = [&] { return sound.Current(SoundChannel::Music)->Name(); };
    fadeTo("home", 0);
    EXPECT_EQ(playing(), "home") << "in silence nothing has to fade before";
    sound.Step(3);
    // The old piece first fades out, and until then Current still names it.
    fadeTo("store", 5);
    sound.Step(0.5f);
    EXPECT_EQ(playing(), "home");
    // Asking for the piece that is fading out calls it back. It goes on from 3.5, so after 2 more
    // it is at 5.5, and the 0 given here is not used.
    fadeTo("home", 0);
    sound.Step(2);
    EXPECT_EQ(playing(), "home") << "it was called back";
    EXPECT_NEAR(sound.MusicPlace(), 5.5, 0.01);
    fadeTo("store", 5);
    sound.Step(0.8f);
    EXPECT_EQ(playing(), "store");
    // The new piece has begun within this step, yet stands at 5: the rest of the step is not
    // counted for it.
    EXPECT_NEAR(sound.MusicPlace(), 5, 0.01);
    sound.Step(1);
    // Without a next piece the music fades into silence and keeps its clip until the second is
    // over.
    sound.FadeMusic(nullptr, 1, 0);
    sound.Step(0.5f);
    EXPECT_EQ(playing(), "store");
    sound.Step(0.5f);
    EXPECT_FALSE(sound.IsAnyPlaying(SoundChannel::Music)) << "it has faded into silence";
    sound.Play(SoundChannel::Music, "store", 1, true);
    fadeTo("home", 0);
    sound.StopAll(SoundChannel::Music);
    sound.Step(1);
    EXPECT_FALSE(sound.IsAnyPlaying(SoundChannel::Music)) << "what has ended is not followed by another";
}

TEST_F(MediaFiles, SoundsWithAFileHaveItsLength) {
    Write("voices.txt", "broken = 3\n");
    // 11025 samples at 22050 a second make half a second. No line in voices.txt gives this length,
    // so it must come from the file.
    Write("sound/line.wav", Wav(22050, 11025));
    Write("sound/broken.ogg", "this is no sound");
    Lengths lengths(folder);
    Sound sound(lengths, folder);
    auto line = sound.Load(SoundChannel::Voice, "line");
    EXPECT_FALSE(line->IsSilent());
    EXPECT_NEAR(line->Seconds(), 0.5f, 0.01f);
    int playing = sound.Play(SoundChannel::Voice, line, 0.5f);
    // Volume must not disturb time: the sound still ends between 0.4 and 0.6.
    sound.SetVolume(SoundChannel::Voice, 0.2f);
    sound.Step(0.4f);
    EXPECT_TRUE(sound.IsPlaying(playing));
    sound.Step(0.2f);
    EXPECT_FALSE(sound.IsPlaying(playing));

    Log::Clear();
    // A file that cannot be decoded is named in the log, and the length from voices.txt stands in.
    // Decode itself throws instead.
    EXPECT_EQ(sound.Load(SoundChannel::Voice, "broken")->Seconds(), 3);
    EXPECT_TRUE(Log::Contains("broken.ogg"));
    EXPECT_THROW(sound.Decode("bytes", "neither"), DataError);
    // Followed literally, this path would lead back to line.wav, which exists. That it is silent
    // shows that it was not opened.
    EXPECT_TRUE(sound.Load(SoundChannel::Voice, "../sound/line")->IsSilent()) << "names stay in their folder";
}

// The device is a file.
TEST_F(MediaFiles, ManySoundsTogetherStayBelowWhatADeviceCanPlay) {
    // 30000 is about 0.92 of the highest level, so three of them simply added would reach about
    // 2.7. The mix must stay below 1 and still be loud.
    Write("sound/loud.wav", Wav(44100, 44100, 30000));
    const char* driver = SDL_getenv("SDL_AUDIODRIVER");
    // Copied into a string before the variable is changed, since the pointer need not stay valid
    // after that.
    const std::string usual = driver ? driver : "", mix = folder + "/mix";
    // SDL reads these when audio starts, so they must be set before Sound is built.
    SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
    SDL_setenv("SDL_DISKAUDIOFILE", mix.c_str(), 1);
    SDL_setenv("SDL_DISKAUDIODELAY", "1", 1);
    {
        // Sound lives in a block of its own, so the device is closed before the file is read.
        Lengths lengths(folder);
        Sound sound(lengths, folder);
        for (int i = 0; i < 3; i++) sound.Play(SoundChannel::Effect, "loud", 1, true);
        // Real time passes here, so a limit turns endless waiting into a failed test.
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (std::filesystem::file_size(mix) < 100'000) {
            ASSERT_LT(std::chrono::steady_clock::now(), end) << "no sound was written";
            std::this_thread::yield();
        }
    }
    SDL_setenv("SDL_AUDIODRIVER", usual.c_str(), 1);
    std::ifstream file(mix, std::ios::binary);
    float highest = 0;
    // Samples are read as floats. The loop ends when no whole one is left.
    for (float sample; file.read(reinterpret_cast<char*>(&sample), sizeof sample);)
        highest = std::max(highest, std::abs(sample));
    EXPECT_GT(highest, 0.9f);
    EXPECT_LT(highest, 1);
}

TEST_F(MediaFiles, VideosRunInRealTimeAndEnd) {
    Write("lengths/videos.txt", "opening = 1\n");
    Engine program({.Assets = folder});
    VideoPlayer* video = Object::Create("video")->AddComponent<VideoPlayer>();
    int ended = 0;
    std::string failure;
    video->Ended.Add([&](VideoPlayer&) { ended++; });
    video->Failed.Add([&](VideoPlayer&, const std::string& why) { failure = why; });
    // Folders and ending do not count; the line "opening" in videos.txt gives the length.
    video->SetSource("some/where/opening.mp4");
    video->Prepare();
    EXPECT_FALSE(video->IsPrepared());
    program.Frame(0.1f);
    EXPECT_TRUE(video->IsPrepared());
    EXPECT_EQ(video->FrameCount(), 30);
    video->Play();
    // Stopping the game's clock must not stop a video. Five frames of 0.1 are half a second, which
    // is frame 15 of 30.
    Clock::SetScale(0);
    program.Frames(5, 0.1f);
    EXPECT_EQ(video->Frame(), 15);
    video->Pause();
    program.Frames(5, 0.1f);
    EXPECT_EQ(video->Frame(), 15);
    video->Play();
    // 0.6 is more than the half second that is left, so the end is passed once.
    program.Frames(6, 0.1f);
    EXPECT_FALSE(video->IsPlaying());
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(video->Frame(), 29) << "it stays on its last picture";
    // Play was called twice, and going on after a pause counts as a start too.
    EXPECT_EQ(Engine::Get<Media>().GetStartLog().Count(StartKind::Video, "opening"), 2);

    video->Loops = true;
    video->SetFrame(0);
    video->Play();
    // 2.5 seconds pass the end of a one second video twice, which brings the count from 1 to 3.
    program.Frames(25, 0.1f);
    EXPECT_EQ(ended, 3);
    EXPECT_TRUE(video->IsPlaying());

    video->SetSource("");
    video->Play();
    program.Frame(0.1f);
    EXPECT_FALSE(video->IsPlaying());
    EXPECT_NE(failure, "");
}
