// The local server with its own tables, and players who visit it without screens.
#pragma once
#include <gtest/gtest.h>

#include "NetFixture.h"
#include "ServerGuest.h"
#include "data/records/Records.h"
#include "net/packets/AccountPackets.h"

namespace vyr {

class ServerFixture : public ::testing::Test {
  protected:
    // The tables are loaded once for the whole suite and shared by its tests, so a test may change
    // accounts but must leave the tables as they are.
    static void SetUpTestSuite() {
        InfoManager::Clear();
        InfoManager::SetEnvironment({});
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
    }
    static void TearDownTestSuite() { InfoManager::Clear(); }

    // The process id in the file name keeps test processes that run side by side apart. Leftovers
    // go before Start(), so the server begins without accounts.
    ServerFixture()
        : file(std::filesystem::temp_directory_path() / ("accounts-" + std::to_string(getpid()))) {
        RemoveFiles();
        CommonConsts::Init();
        BufferPool::Init(CommonConsts::PacketSize, 100);
        Start();
    }
    // The server ends before its files are removed.
    ~ServerFixture() override {
        server.reset();
        RemoveFiles();
    }
    void RemoveFiles() const {
        for (const char* ending : {"", ".spare", ".damaged", ".lock"})
            std::filesystem::remove_all(file.string() + ending);
    }

    // The old server must be gone before the new one opens the same file. A plain assignment would
    // build the new one first.
    void Start() {
        server.reset();
        server = std::make_unique<LocalServer>(LocalServer::Settings{file});
    }
    // Time moves by 0.08 seconds a step, however long the step really takes. Tests set now
    // themselves to jump further.
    void Step() { server->Step(now = now.AddSeconds(0.08), 0.0005); }
    // A guest refers to the server that runs at this moment, so after Start() a new one is needed.
    std::unique_ptr<ServerGuest> Visit() {
        return std::make_unique<ServerGuest>(*server, [this] { Step(); });
    }

    struct Login {
        uint32_t Id = 0;
        std::string Key;
    };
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
        answer = guest->Get<ResponseAccountLogin>(LoginOrder(login));
        return guest;
    }

    std::filesystem::path file;
    DateTime now{2024, 3, 5, 12};
    std::unique_ptr<LocalServer> server;
    std::shared_ptr<ResponseAccountLogin> answer;
};

}  // namespace vyr
