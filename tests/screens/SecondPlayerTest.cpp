#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <fstream>

#include "Game.h"
#include "core/common/Errors.h"
#include "program/SharedServer.h"
#include "server/Peer.h"

namespace vyr {

extern "C" char** environ;

// The game as a program of its own, beside this one.
class OtherProgram {
  public:
    explicit OtherProgram(std::vector<std::string> arguments) {
        std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "vyr";
        arguments.insert(arguments.begin(), program);
        std::vector<char*> values;
        for (std::string& argument : arguments) values.push_back(argument.data());
        values.push_back(nullptr);
        if (posix_spawn(&_id, program.c_str(), nullptr, nullptr, values.data(), environ) != 0)
            throw Error("can't start " + program);
    }
    ~OtherProgram() { End(); }
    bool IsRunning() {
        if (_id > 0 && waitpid(_id, nullptr, WNOHANG) == _id) _id = 0;
        return _id > 0;
    }
    void End() {
        if (!IsRunning()) return;
        kill(_id, SIGKILL);
        waitpid(_id, nullptr, 0);
        _id = 0;
    }

  private:
    pid_t _id = 0;
};

struct SecondPlayerTest : GameTest {
    // The other program takes the time that it needs.
    bool Wait(const std::function<bool()>& isSo, double seconds = 120) {
        auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!isSo() && std::chrono::steady_clock::now() < end) engine->Frame(ShortFrame);
        return isSo();
    }
};

TEST_F(SecondPlayerTest, JoinsTheServerOfTheFirst) {
    EXPECT_THROW(SharedServer::Find(folder), DataError);  // nobody plays there
    GoToLobby();
    SharedServer::Word word;
    {
        SharedServer shared(*server, folder);
        word = SharedServer::Find(folder);
        OtherProgram other({"--join", "--data", folder, "--headless", "--go", "LobbyHome", "--seconds", "600"});
        auto isHere = [&] { return server->FindPeer(word.PlayerId) != nullptr; };
        EXPECT_TRUE(Wait([&] { return isHere() || !other.IsRunning(); }) && isHere());
        EXPECT_NE(word.PlayerId, GameManager::MyPlayer()->Id);
        other.End();
        EXPECT_TRUE(Wait([&] { return !isHere(); }));
    }
    EXPECT_THROW(SharedServer::Find(folder), DataError);  // the first has ended

    SharedServer again(*server, folder);
    EXPECT_EQ(SharedServer::Find(folder).PlayerId, word.PlayerId) << "the second one keeps his account";
    std::ofstream(folder / "server.json") << "{";
    EXPECT_THROW(SharedServer::Find(folder), DataError);
}

}  // namespace vyr
