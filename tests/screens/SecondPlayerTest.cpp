#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <fstream>

#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Errors.h"
#include "data/load/InfoManager.h"
#include "engine/Scene.h"
#include "engine/widgets/TextInput.h"
#include "lobby/shell/LobbyManager.h"
#include "program/SharedServer.h"
#include "server/Peer.h"
#include "server/match/MatchHall.h"
#include "tools/Explorer.h"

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

// The first one finds the other there, and no longer once he has left.
TEST_F(SecondPlayerTest, IsInTheClanOfTheFirst) {
    SharedServer shared(*server, folder);
    const uint32_t partner = SharedServer::Find(folder).PlayerId;
    GoToLobby();
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    auto hasPartner = [=] { return MyPlayer()->GetClanMember(partner) != nullptr; };
    ASSERT_TRUE(hasPartner());
    const std::string clan = "LobbyClanManager/rootObj/withClanObj/", members = clan + "show/viewObj/clanShowList1/";
    std::vector<std::string> arguments{"--join", "--data", folder, "--headless", "--go", "LobbyClan", "--seconds", "600"};
    for (const std::string& tap :
         {clan + "main/clanInfoButton", clan + "show/tabs0/tabPattern1",
          members + "memberList/memberRows/dragPanel/LobbyClanWithClanShowTypeMemberListObj0/leftButton",
          std::string("PopupMessage/okButton")})
        arguments.insert(arguments.end(), {"--tap", tap});
    OtherProgram other(arguments);
    auto hasLeft = [&] { return server->Accounts().Get(partner, InfoManager::Now())->Clan->ClanId == 0; };
    ASSERT_TRUE(Wait([&] { return hasLeft() || !other.IsRunning(); }) && hasLeft());
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
    engine->Frames(150, LongFrame);  // lists of members are fetched again after a while
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    EXPECT_TRUE(Wait([&] { return !hasPartner(); }, 20));
}

// Both look for an opponent in real time, and find each other.
TEST_F(SecondPlayerTest, PlaysAgainstTheFirst) {
    SharedServer shared(*server, folder);
    const uint32_t partner = SharedServer::Find(folder).PlayerId;
    const std::string start = "LobbySquadManager/rootObj/squadObj/start/startButton";
    GoToLobby();
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbySquad,
                                                  SceneLobbySquadArg{.InitBattleType = BattleType::RealPvp});
    Until([&] { return CanTap(start); });
    OtherProgram other({"--join", "--data", folder, "--headless", "--go", "LobbyRealtimePvp", "--seconds", "600",
                        "--tap", "LobbyRealtimePvpManager/rootObj/realtimePvpMain/startButton", "--tap", start});
    MatchHall& matches = server->Matches();
    ASSERT_TRUE(Wait([&] { return matches.WaitingCount() > 0 || !other.IsRunning(); }) && other.IsRunning());
    Tap(start);
    ASSERT_TRUE(Wait([&] { return matches.FindMatch(GameManager::MyPlayerId()) != 0; }));
    EXPECT_EQ(matches.FindMatch(partner), matches.FindMatch(GameManager::MyPlayerId()));
}

// He is found by his name, asked, and accepts.
TEST_F(SecondPlayerTest, BecomesAFriendOfTheFirst) {
    SharedServer shared(*server, folder);
    const uint32_t partner = SharedServer::Find(folder).PlayerId;
    auto accountOf = [&](uint32_t id) { return server->Accounts().Get(id, InfoManager::Now()); };
    const std::string screen = "LobbyFriendManager/rootObj/", tabs = screen + "tabs/tabPattern";
    GoToLobby();
    const uint32_t me = GameManager::MyPlayerId();
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyFriend));
    auto tap = [&](const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    };
    tap(tabs + "1");
    Scenes::FindObject(screen + "inviteContainer/friendNameInput")
        ->GetComponent<TextInput>()
        ->SetValue(accountOf(partner)->Player->Name.OrEmpty());
    tap(screen + "inviteContainer/searchButton");
    accountOf(partner)->Known->Requests.clear();  // of the neighbours
    tap("PopupAddFriend/inviteButton");
    Until([&] { return accountOf(partner)->Known->Requests.size() == 1; });

    OtherProgram other({"--join", "--data", folder, "--headless", "--go", "LobbyFriend", "--seconds", "600", "--tap",
                        tabs + "2", "--tap", screen + "friendContainer/friendList/dragPanel/LobbyFriendObj0/acceptButton"});
    auto areFriends = [&] {
        return accountOf(me)->Known->FindFriend(partner) && accountOf(partner)->Known->FindFriend(me);
    };
    EXPECT_TRUE(Wait([&] { return areFriends() || !other.IsRunning(); }) && areFriends());
}

}  // namespace vyr
