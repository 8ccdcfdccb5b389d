// How many requests the local server answers, beside a bare echo of as many bytes over the same kind of
// sockets; and whether it steps 500 matches in time.
#include <benchmark/benchmark.h>

#include <unistd.h>

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "match/rules/VyrBattlePlay.h"
#include "net/BufferPool.h"
#include "net/PacketInbox.h"
#include "net/TcpClientSession.h"
#include "net/packets/ServerPackets.h"
#include "server/LocalServer.h"

using namespace vyr;

namespace {

constexpr size_t RequestSize = 12;  // of ServerTimeGet, with its length
constexpr size_t AnswerSize = 24;

// Sets up what the server and the matches need. CommonConsts::Init comes before BufferPool::Init,
// which is given PacketSize. Benchmarks hold it as a static local, so it is made once for each of
// them, however often the framework calls the function.
struct Table {
    Table() {
        Log::SetQuiet(true);
        CommonConsts::Init();
        BufferPool::Init(CommonConsts::PacketSize, 3000);
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
    }
};

// The process id keeps two runs at the same time apart, while every call within one run gives the
// same path.
std::filesystem::path AccountFile() {
    return std::filesystem::temp_directory_path() / ("bench-" + std::to_string(getpid()));
}

// The worker takes one connection and sends an answer for each piece it receives, until
// ReceiveSome returns nothing. Port 0 lets the system choose a free port, which LocalPort then
// tells. The client's socket is declared after the worker and so is destroyed before it; keep that
// order, as the worker's loop has no other end.
void Echo(benchmark::State& state) {
    Socket listener = Socket::Listen(NetAddress::Loopback(0));
    Worker worker;
    worker.Start([&](Waiter& waiter) {
        waiter.Watch(listener);
        waiter.Wait();
        Socket socket = listener.Accept();
        std::vector<uint8_t> bytes(AnswerSize);
        while (std::optional<size_t> got =
                   waiter.ReceiveSome(socket, std::span(bytes).first(RequestSize), WorkerClock::Never)) {
            waiter.SendAll(socket, bytes, WorkerClock::Never);
        }
    });
    Waiter waiter;
    Socket socket = waiter.Connect(NetAddress::Loopback(listener.LocalPort()), WorkerClock::Never);
    std::vector<uint8_t> bytes(AnswerSize);
    for (auto _ : state) {
        waiter.SendAll(socket, std::span(bytes).first(RequestSize), WorkerClock::Never);
        // TCP may deliver an answer in parts, say 10 bytes and then 14, so this reads on until all
        // 24 are there.
        for (size_t have = 0; have < AnswerSize;)
            have += *waiter.ReceiveSome(socket, std::span(bytes).subspan(have), WorkerClock::Never);
    }
}
// Most of a round trip is spent waiting for another thread, which this thread's CPU time would
// leave out.
BENCHMARK(Echo)->UseRealTime();

void RoundTrip(benchmark::State& state) {
    static Table table;
    LocalServer server({AccountFile()});
    std::atomic<bool> isOver = false;
    // The server runs on a thread of its own, so isOver has to be atomic.
    std::thread thread([&] {
        while (!isOver) server.Step(DateTime::UtcNow(), 0.01);
    });
    auto inbox = std::make_shared<PacketInbox>();
    Waiter waiter;
    {
        // The callbacks refer to waiter and inbox, which are declared first and so outlive the
        // session. Both callbacks wake the waiter, or the loops below would not look again at the
        // state or the inbox.
        TcpClientSession session({nullptr, [&] { waiter.Wake(); },
                                  [&](ConstBytes body) {
                                      bool isTaken = inbox->Put(body);
                                      waiter.Wake();
                                      return isTaken;
                                  }});
        session.Connect("127.0.0.1", server.GamePort(), 0);
        while (session.State() != SocketState::Connected) waiter.Wait();
        auto request = std::make_shared<RequestServerTimeGet>();
        for (auto _ : state) {
            session.SendPacket(request);
            ConstBytes body = inbox->Take();
            // A wake does not always mean a packet, so the inbox is asked again after each one; an
            // empty body means there is nothing yet.
            for (; body.empty(); body = inbox->Take()) waiter.Wait();
            int32_t index = 0;
            benchmark::DoNotOptimize(ResponsePacket::Deserialize(body, index));
        }
    }
    // The thread uses server and isOver by reference, so it is joined before they go.
    isOver = true;
    thread.join();
    std::filesystem::remove(AccountFile());
}
BENCHMARK(RoundTrip)->UseRealTime();

// All matches of a step, with what happens written for both players: it must take less than 80 ms.
void StepOf500Matches(benchmark::State& state) {
    static Table table;
    DateTime now(2024, 3, 5, 12);
    constexpr int32_t level = 30;
    std::shared_ptr<PlayerAccount> players[2] = {PlayerAccount::MakeBot(1, level, now),
                                                 PlayerAccount::MakeBot(2, level, now)};
    // These ids are the ones that AddOrder is given below.
    for (uint32_t i : {0u, 1u}) players[i]->Player->Id = i + 1;
    auto squad = [&](int i) {
        const PlayerAccount& player = *players[i];
        return VyrBattlePlay::Squad{
            *player.Player, player.Units, player.Coaches, *player.FindDeck(DeckType::Normal_1), 0, nullptr};
    };
    std::vector<uint8_t> frame(CommonConsts::PacketSize);
    int64_t notices = 0;
    std::vector<std::unique_ptr<VyrBattlePlay>> matches;
    // Both copies of a notice go into the same buffer, each from its start, so only the cost of
    // writing remains; each notice counts twice.
    auto write = [&](const VyrBattleNotice& notice, uint32_t) {
        for (int i = 0; i < 2; i++) {
            int32_t index = 0;
            notice.Serialize(frame, index);
            notices++;
        }
    };
    for (int i = 0; i < 500; i++) {
        matches.push_back(std::make_unique<VyrBattlePlay>(i, write));
        matches.back()->SetRealPvp(squad(0), nullptr, squad(1), nullptr, now, BattleType::RealPvp);
        matches.back()->StartPlaying();
    }
    double worst = 0;
    for (auto _ : state) {
        double start = WorkerClock::Real().Seconds();
        // Game time moves on by 80 ms a step, however long the step really took.
        now = now.AddSeconds(0.08);
        for (auto& match : matches) {
            // Read before Update, so the orders name the state that the step began with, even if
            // Update changes it.
            BattleGameState played = match->State();
            match->Update(now);
            for (uint32_t player : {1u, 2u}) match->AddOrder(player, VyrBattleOrderReady{played});
            if (match->IsPlaying()) continue;
            // A match that is over starts again in the same object, so there are always 500; the
            // restart counts towards the step.
            match->Recycle();
            match->SetRealPvp(squad(0), nullptr, squad(1), nullptr, now, BattleType::RealPvp);
            match->StartPlaying();
        }
        // The mean would hide a single slow step, so the slowest is kept too.
        worst = std::max(worst, WorkerClock::Real().Seconds() - start);
    }
    state.counters["worst step, ms"] = worst * 1000;
    state.counters["notices"] = static_cast<double>(notices);
}
// A fixed 500 steps play 40 seconds of game time in every match.
BENCHMARK(StepOf500Matches)->Unit(benchmark::kMillisecond)->Iterations(500);

}  // namespace
