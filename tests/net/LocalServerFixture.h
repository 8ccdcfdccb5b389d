// The local server with one or more guests, its clock in the test's hands.
//
//   TEST_F(LocalServerTest, …) {
//       std::unique_ptr<ServerGuest> guest = LogIn(MakeAccount("Mina"));
//       EXPECT_EQ(guest->Get<ResponseStageEnter>(enter)->StageClassId, …);
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "NetFixture.h"
#include "ServerGuest.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/BattlePackets.h"

namespace vyr {

// Gives each test a fresh server with its own file of accounts. Time passes only through Step or
// when a test changes now, and a guest that waits calls Step itself, so server and guests take
// turns in one thread.
class LocalServerTest : public ::testing::Test {
  protected:
    // The tables are shared by the whole program, so they are loaded once for all tests of the
    // suite. Clearing first drops whatever another suite has left.
    static void SetUpTestSuite() {
        InfoManager::Clear();
        InfoManager::SetEnvironment({});
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
    }
    static void TearDownTestSuite() { InfoManager::Clear(); }

    // The process number in the name keeps test programs that run side by side from using the same
    // file.
    LocalServerTest()
        : file(std::filesystem::temp_directory_path() / ("accounts-" + std::to_string(getpid()))) {
        std::filesystem::remove(file);
        // Comes first, because the size of the buffers is taken from these constants.
        CommonConsts::Init();
        BufferPool::Init(CommonConsts::PacketSize, 100);
        Start();
    }
    ~LocalServerTest() override {
        // The server has to end before its file is removed, as it may still write to it.
        server.reset();
        std::filesystem::remove(file);
    }

    // Ends the old server before making the new one. Two servers cannot have the same file open,
    // so a plain assignment, which builds the new one first, would fail.
    void Start() {
        server.reset();
        server = std::make_unique<LocalServer>(LocalServer::Settings{file});
    }
    void Step() { server->Step(now = now.AddSeconds(0.08), 0.0005); }
    // A connection without a login. The guest keeps a reference to the current server.
    std::unique_ptr<ServerGuest> Visit() {
        return std::make_unique<ServerGuest>(*server, [this] { Step(); });
    }

    struct Login {
        uint32_t Id = 0;
        std::string Key;
    };
    // Goes straight to the store. The name must be free, since Create gives nothing for one that
    // is taken.
    Login MakeAccount(const std::string& name) {
        auto account = server->Accounts().Create(name);
        return {account->Id, account->IdKey};
    }
    RequestAccountLogin LoginOrder(const Login& login) {
        RequestAccountLogin order;
        order.PlayerId = login.Id;
        order.IdKey = login.Key;
        return order;
    }
    std::unique_ptr<ServerGuest> LogIn(const Login& login) {
        std::unique_ptr<ServerGuest> guest = Visit();
        // Replaced by every login, so after two logins it holds the answer to the second.
        answer = guest->Get<ResponseAccountLogin>(LoginOrder(login));
        return guest;
    }

    // What comes back of a fetch, as an answer or unasked.
    template <class Answer, class Order>
    static Answer Fetch(ServerGuest& guest, const Order& order) {
        guest.Send(order);
        std::shared_ptr<Answer> page = guest.WaitFor<Answer>();
        // If nothing came, an empty answer lets the caller's check fail instead of a null pointer
        // ending the program.
        return page ? *page : Answer();
    }

    static void SayReady(ServerGuest& guest) {
        for (BattleGameState state : EnumMembers<BattleGameState>()) {
            RequestBattleOrder order;
            order.OrderData = VyrBattleOrderReady{state};
            guest.Send(order);
        }
    }
    // Says that all was shown whenever something came. True at the end of the match.
    bool PlayOn(ServerGuest& guest) {
        guest.TakeAll();
        bool hasEnded = false, hasNotice = false;
        for (const ResponsePacket& packet : std::exchange(guest.Received, {})) {
            auto* notice = dynamic_cast<ResponseBattleNotice*>(packet.Data.get());
            hasNotice |= notice != nullptr;
            if (notice) {
                for (const IBattleActionResult& result : notice->NoticeData)
                    plays += result.To<VyrBattleActionResultAttack>() != nullptr;
            }
            hasEnded |= packet.Data && packet.Data->DataType() == PacketType::BattleReward;
        }
        // One round is enough for however many notices came.
        if (hasNotice) SayReady(guest);
        return hasEnded;
    }

    int plays = 0;  // attacks that were seen
    std::filesystem::path file;
    // A fixed day and hour, so that every run sees the same dates.
    DateTime now{2024, 3, 5, 12};
    std::unique_ptr<LocalServer> server;
    std::shared_ptr<ResponseAccountLogin> answer;
};

}  // namespace vyr
