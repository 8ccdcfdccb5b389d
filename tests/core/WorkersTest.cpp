/*
 * Exercises two components that leave slow work to background threads, asking a server for the
 * time and turning bytes into sounds, and that report through callbacks. The helpers build a
 * silent WAV in memory, serve one prepared answer on a loopback port, and run frames until a
 * condition holds. Results arrive at no fixed frame, so the tests wait for conditions and then
 * check what was called, how often and in what order.
 */
#include <gtest/gtest.h>

#include "core/client/spare/QzMp3Manager.h"
#include "core/client/spare/QzTime.h"
#include "core/common/Log.h"
#include "engine/Engine.h"
#include "engine/media/Sound.h"

using namespace vyr;

namespace {

// A sound of silence: 8-bit, 8000 a second.
std::string MakeWav(uint32_t samples) {
    std::string wav = "RIFF____WAVEfmt ____________________data____";
    // Copies the number in the machine's own byte order, which fits the little-endian WAV header
    // on a little-endian machine.
    auto put = [&wav](size_t at, uint32_t value, size_t size) { std::memcpy(wav.data() + at, &value, size); };
    // The size counts what follows the first 8 bytes: the header has 44, so 36 remain, plus the
    // samples.
    put(4, 36 + samples, 4);
    put(16, 16, 4);
    put(20, 1, 2);
    put(22, 1, 2);
    put(24, 8000, 4);
    put(28, 8000, 4);
    put(32, 1, 2);
    put(34, 8, 2);
    put(40, samples, 4);
    // Samples of 8 bits are unsigned in a WAV, so silence lies in the middle at 0x80 and not at 0.
    return wav + std::string(samples, '\x80');
}

// Runs frames until the workers have done their part.
template <class Condition>
void RunUntil(Engine& program, Condition isOver) {
    // There is no limit here: a condition that stays false keeps the test running, so it must be
    // one that comes true in the end.
    while (!isOver()) {
        program.Frame(0.001f);
        std::this_thread::yield();
    }
}

// A time server with one answer for everybody.
class TimeServer {
  public:
    explicit TimeServer(std::string answer) : _listener(Socket::Listen(NetAddress::Loopback(0))) {
        // The answer is captured by value, because the thread still needs it when the constructor
        // has returned.
        _worker.Start([this, answer](Waiter& waiter) {
            waiter.Watch(_listener);
            waiter.Wait();
            Socket peer = _listener.Accept();
            if (peer.IsOpen())
                waiter.SendAll(peer, {reinterpret_cast<const uint8_t*>(answer.data()), answer.size()},
                               WorkerClock::Never);
        });
    }
    int Port() const { return _listener.LocalPort(); }

  private:
    // Declared before the worker and therefore destroyed after it, since the worker's function
    // uses this socket.
    Socket _listener;
    Worker _worker;
};

}  // namespace

TEST(QzTime, TellsTheTimeOrAnError) {
    // Only the first answer is a time. The others have a month 13, no time of day, nothing at all,
    // or a good beginning followed by 5000 spaces.
    const std::pair<std::string, std::optional<DateTime>> cases[] = {
        {"\n60370 24-03-01 10:20:30 50 0 0 50.0 UTC(NIST) *\n", DateTime(2024, 3, 1, 10, 20, 30)},
        {"\n60370 24-13-01 10:20:30 50\n", std::nullopt},
        {"\n60370 24-03-01\n", std::nullopt},
        {"", std::nullopt},
        {"\n60370 24-03-01 10:20:30 " + std::string(5000, ' '), std::nullopt},
    };
    for (const auto& [answer, expected] : cases) {
        SCOPED_TRACE(answer.substr(0, 40));
        Engine program;
        TimeServer server(answer);
        QzTime* time = Object::Create("time")->AddComponent<QzTime>();
        // Turns false when the object is destroyed, which is how the test learns that the request
        // is over, whichever way it ended.
        Ref<Object> object = time->GetObject();
        time->host = "127.0.0.1";
        time->port = server.Port();
        std::optional<DateTime> result;
        int calls = 0;
        time->StartGettingTime([&](DateTime now) { calls++, result = now; }, [&] { calls++; });
        RunUntil(program, [&] { return !object; });
        // Both callbacks count, so this also rules out a success followed by a failure.
        EXPECT_EQ(calls, 1);
        // The server speaks in UTC; the callback receives local time.
        EXPECT_EQ(result, expected ? std::optional(expected->ToLocalTime()) : std::nullopt);
    }
}

TEST(QzTime, DoesNotWaitForeverNorOutliveItsObject) {
    Engine program;
    Socket silent = Socket::Listen(NetAddress::Loopback(0));
    auto ask = [&](float limit, std::function<void()> failed) {
        QzTime* time = Object::Create("time")->AddComponent<QzTime>();
        time->host = "127.0.0.1";
        time->port = silent.LocalPort();
        time->timeLimit = limit;
        time->StartGettingTime(nullptr, std::move(failed));
        return time;
    };
    bool hasFailed = false;
    // Without any time allowed the request has to fail by itself, as the silent server will not
    // end it.
    ask(0, [&] { hasFailed = true; });
    RunUntil(program, [&] { return hasFailed; });
    // The request is still under way when its object goes, and both callbacks are null. Neither
    // the next frame nor the end of the engine may wait for it.
    ask(1e9f, nullptr)->GetObject()->Destroy();
    program.Frame(0.1f);
}

TEST(QzMp3Manager, MakesSoundsOneAfterAnother) {
    Engine program;
    Log::SetQuiet(true);
    std::vector<float> lengths;
    auto note = [&](std::shared_ptr<const SoundClip> clip) {
        lengths.push_back(clip ? clip->Seconds() : -1);
    };
    QzMp3Manager::MakeAudioClip(MakeWav(8000), note);
    QzMp3Manager::MakeAudioClip("no sound at all", note);  // tried twice
    // Without a callback nothing is noted, so four requests leave three lengths.
    QzMp3Manager::MakeAudioClip(MakeWav(16000), nullptr);
    QzMp3Manager::MakeAudioClip(MakeWav(4000), note, 0.05f);
    RunUntil(program, [&] { return lengths.size() == 3; });
    Log::SetQuiet(false);
    ASSERT_EQ(lengths.size(), 3u);
    EXPECT_NEAR(lengths[0], 1, 0.01f);
    EXPECT_EQ(lengths[1], -1);
    // 4000 samples at 8000 a second are half a second. It comes last, after the failed one, so
    // results keep the order of the requests.
    EXPECT_NEAR(lengths[2], 0.5f, 0.01f);
}
