/*
 * Starts a second copy of the game as a child process and lets it play against the local server
 * that lives in the test. In most tests a SharedServer makes that server findable through the
 * test's folder, an OtherProgram started with the same folder joins it and works through its --tap
 * paths, and the first game keeps running frames until the server's records or its own lists show
 * the effect. Both sides meet only in the server and the folder. Where a test needs the partner's
 * id before the child runs, it calls SharedServer::LetIn first, which gives the same account that
 * the child later plays with.
 */
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <fstream>

#include "Game.h"
#include "app/GameShell.h"
#include "app/PrefFile.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Errors.h"
#include "data/load/InfoManager.h"
#include "engine/Scene.h"
#include "engine/widgets/TextInput.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/clan/research/ClanBuffKind.h"
#include "lobby/shell/LobbyManager.h"
#include "net/NetworkManager.h"
#include "program/GameProgram.h"
#include "program/SharedServer.h"
#include "server/Peer.h"
#include "server/clan/ChatHall.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"
#include "server/match/MatchHall.h"
#include "tools/Explorer.h"

namespace vyr {

// POSIX leaves this declaration to the program. It is handed to posix_spawn so that the child gets
// the same environment as the test.
extern "C" char** environ;

// The game as a program of its own, beside this one.
class OtherProgram {
  public:
    // The link /proc/self/exe leads to the running test, so "vyr" must lie in the same directory,
    // and the working directory doesn't matter. This works on Linux only.
    explicit OtherProgram(std::vector<std::string> arguments) {
        std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "vyr";
        // By convention the first argument is the program itself, so it goes in front of the given
        // ones. It must be in place before the pointers are taken below, because an insertion
        // moves the strings.
        arguments.insert(arguments.begin(), program);
        std::vector<char*> values;
        for (std::string& argument : arguments) values.push_back(argument.data());
        // The child finds the end of its arguments by this null pointer.
        values.push_back(nullptr);
        // posix_spawn returns the error number itself instead of -1, so anything but 0 is a
        // failure.
        if (posix_spawn(&_id, program.c_str(), nullptr, nullptr, values.data(), environ) != 0)
            throw Error("can't start " + program);
    }
    // A failed ASSERT returns from the test early. The destructor then still ends the child, so
    // that it can't outlive its test.
    ~OtherProgram() { End(); }
    bool IsRunning() {
        // With WNOHANG the call returns 0 while the child lives and its id once it has ended. In
        // the second case it also collects the child, after which the system may give the number
        // to another process. So _id becomes 0 and is not waited for or signalled again.
        if (_id > 0 && waitpid(_id, nullptr, WNOHANG) == _id) _id = 0;
        return _id > 0;
    }
    void End() {
        // Also collects a child that ended by itself, so a second End, or the destructor after
        // End, does nothing.
        if (!IsRunning()) return;
        // SIGKILL can't be caught, so the child has no chance to sign off, and the server must
        // notice the lost connection by itself. The waitpid after it blocks until the child is
        // gone and leaves no zombie.
        kill(_id, SIGKILL);
        waitpid(_id, nullptr, 0);
        _id = 0;
    }

  private:
    // 0 means that there is no child to wait for, either before the start or after it was
    // collected.
    pid_t _id = 0;
};

struct SecondPlayerTest : GameTest {
    // The other program takes the time that it needs.
    bool Wait(const std::function<bool()>& isSo, double seconds = 120) {
        // The limit is in real time, not in frames, because the child runs by its own clock. The
        // frames run meanwhile to keep the first game going.
        auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!isSo() && std::chrono::steady_clock::now() < end) engine->Frame(ShortFrame);
        // Asks once more, so that a condition met by the last frame still counts. It is therefore
        // called again after it was first true, and must still hold then.
        return isSo();
    }
};

// Takes one folder through all its states: not shared, shared and joined, left by the partner, no
// longer shared, holding a broken file, and shared again.
TEST_F(SecondPlayerTest, JoinsTheServerOfTheFirst) {
    EXPECT_THROW(SharedServer::Find(folder), DataError);  // nobody plays there
    GoToLobby();
    uint32_t partner = 0;
    {
        // The block bounds the sharing. Its end destroys SharedServer, and Find must fail again
        // after that.
        SharedServer shared(*server, folder);
        EXPECT_EQ(server->Accounts().PartnerId(), 0u) << "nobody has come";
        OtherProgram other(
            {"--join", "--data", folder, "--headless", "--go", "LobbyHome", "--seconds", "600"});
        // Each call also stores the partner's id in the outer variable. The id is 0 until the
        // child has been let in, and it is needed after the block to recognise the account.
        auto isHere = [&] { return server->FindPeer(partner = server->Accounts().PartnerId()) != nullptr; };
        // Waiting also stops when the child dies, so a crash shows at once and not after 120
        // seconds. The isHere() behind it then tells the two endings apart. The tests below use
        // the same pattern.
        EXPECT_TRUE(Wait([&] { return isHere() || !other.IsRunning(); }) && isHere());
        EXPECT_NE(partner, GameManager::MyPlayer()->Id);
        other.End();
        EXPECT_TRUE(Wait([&] { return !isHere(); }));
    }
    EXPECT_THROW(SharedServer::Find(folder), DataError);  // the first has ended

    // The stream is a temporary, closed at the end of the statement, so the broken text is on disk
    // when Find reads it. It must give the same DataError as a missing server, and must not hinder
    // the new SharedServer.
    std::ofstream(folder / "server.json") << "{";
    EXPECT_THROW(SharedServer::Find(folder), DataError);
    SharedServer again(*server, folder);
    EXPECT_EQ(SharedServer::LetIn(*server).Id, partner) << "the second one keeps his account";
}

// He was the partner once. Nobody else may take his place meanwhile.
TEST_F(SecondPlayerTest, PlaysOnWithAGameOfHisOwn) {
    GoToLobby();
    SharedServer shared(*server, folder);
    AccountStore::NewAccount own = *server->Accounts().Create("Haru");
    // The account is made directly in the server's store and written into the partner's settings.
    // The child is expected to sign in with it, which is why isHere looks for own.Id and not for
    // PartnerId().
    PrefFile(folder / "partner" / "settings")
        .Change({{"AccountId", std::to_string(own.Id)}, {"AccountKey", own.IdKey}});
    const std::vector<std::string> arguments{"--join", "--data",    folder,      "--headless",
                                             "--go",   "LobbyHome", "--seconds", "600"};
    OtherProgram other(arguments);
    auto isHere = [&] { return server->FindPeer(own.Id) != nullptr; };
    ASSERT_TRUE(Wait([&] { return isHere() || !other.IsRunning(); }) && isHere());
    // Has the same folder and so the same partner settings. It starts only after the second is
    // surely connected, since otherwise either of them could get the place. It must end by itself
    // while the second stays.
    OtherProgram third(arguments);
    EXPECT_TRUE(Wait([&] { return !third.IsRunning(); }));
    EXPECT_TRUE(other.IsRunning() && isHere());
}

// Its server has other ports then.
TEST_F(SecondPlayerTest, ComesBackWhenTheFirstStartsAgain) {
    GoToLobby();
    std::unique_ptr<SharedServer> shared;
    // No child is needed here: the test's own game takes the part of the one who joins. UseFor
    // fills in the servers from what is shared in the folder, so after a restart the game can find
    // the new ports there.
    auto join = [&] {
        shared = std::make_unique<SharedServer>(*server, folder);
        LocalServerPort port = PortTo(server);
        port.UseFor = [this](ServerInfo& servers) { SharedServer::UseFor(servers, folder); };
        Engine::Get<GameShell>().UseServer(std::move(port));
    };
    join();
    // Being logged in is true of the old connection too. Only another id together with a complete
    // login proves that the game has connected anew.
    uint32_t line = NetworkManager::GetInstance()->ConnectionId();
    // It was made from *server, so it goes before that server does.
    shared.reset();
    KillServer();
    // Reads the same accounts folder as the server before, so the player's account is still known
    // when he signs in again.
    server = std::make_shared<LocalServer>(LocalServer::Settings{folder / "accounts"});
    join();
    Until([&] {
        return NetworkManager::GetInstance()->ConnectionId() != line && SignManager::IsLoginComplete();
    });
    EXPECT_TRUE(IsCurrent(SceneType::LobbyHome));
}

// Neighbours fill the clans in some weeks.
TEST_F(SecondPlayerTest, ComesWhereverThereIsRoom) {
    GoToLobby();
    Clans clans(server->Accounts(), InfoManager::Now());
    for (const auto& [id, clan] : server->Accounts().Clans()) {
        // Asks before each addition, so a clan that is full already gets nobody. With no room left
        // anywhere, LetIn must still give an account, only with clan id 0.
        for (int64_t number = 100000; !clans.IsFull(*clan); number++)
            clan->Members.Set(number, std::make_shared<ClanMemberInstance>());
    }
    uint32_t partner = SharedServer::LetIn(*server).Id;
    EXPECT_EQ(server->Accounts().Get(partner, InfoManager::Now())->Clan->ClanId, 0u);
}

// The first one finds the other there, and no longer once he has left.
TEST_F(SecondPlayerTest, IsInTheClanOfTheFirst) {
    SharedServer shared(*server, folder);
    // Puts the partner into the clan without any program of his, so the first player can see him
    // there before the child starts.
    const uint32_t partner = SharedServer::LetIn(*server).Id;
    GoToLobby();
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    auto hasPartner = [=] { return MyPlayer()->GetClanMember(partner) != nullptr; };
    ASSERT_TRUE(hasPartner());
    const std::string clan = "LobbyClanManager/rootObj/withClanObj/",
                      members = clan + "show/viewObj/clanShowList1/";
    std::vector<std::string> arguments{"--join", "--data",    folder,      "--headless",
                                       "--go",   "LobbyClan", "--seconds", "600"};
    // Every path gets a --tap of its own, and their order is the way through the screens: clan
    // info, second tab, the button in the first row, then the question's OK.
    for (const std::string& tap :
         {clan + "main/clanInfoButton", clan + "show/tabs0/tabPattern1",
          members + "memberList/memberRows/dragPanel/LobbyClanWithClanShowTypeMemberListObj0/leftButton",
          std::string("PopupMessage/okButton")})
        arguments.insert(arguments.end(), {"--tap", tap});
    OtherProgram other(arguments);
    auto hasLeft = [&] { return server->Accounts().Get(partner, InfoManager::Now())->Clan->ClanId == 0; };
    ASSERT_TRUE(Wait([&] { return hasLeft() || !other.IsRunning(); }) && hasLeft());
    // The clan screen is left and opened again after the pause, so that it can show a newly
    // fetched list.
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
    engine->Frames(150, LongFrame);  // lists of members are fetched again after a while
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    EXPECT_TRUE(Wait([&] { return !hasPartner(); }, 20));
}

// Both look for an opponent in real time, and find each other.
TEST_F(SecondPlayerTest, PlaysAgainstTheFirst) {
    SharedServer shared(*server, folder);
    const uint32_t partner = SharedServer::LetIn(*server).Id;
    const std::string start = "LobbySquadManager/rootObj/squadObj/start/startButton";
    GoToLobby();
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbySquad,
                                                  SceneLobbySquadArg{.InitBattleType = BattleType::RealPvp});
    Until([&] { return CanTap(start); });
    OtherProgram other({"--join", "--data", folder, "--headless", "--go", "LobbyRealtimePvp", "--seconds",
                        "600", "--tap", "LobbyRealtimePvpManager/rootObj/realtimePvpMain/startButton",
                        "--tap", start});
    MatchHall& matches = server->Matches();
    // The first player hasn't tapped start yet, so whoever waits is the partner. That way the tap
    // below meets an opponent who is already there.
    ASSERT_TRUE(Wait([&] { return matches.WaitingCount() > 0 || !other.IsRunning(); }) && other.IsRunning());
    Tap(start);
    ASSERT_TRUE(Wait([&] { return matches.FindMatch(GameManager::MyPlayerId()) != 0; }));
    // The wait above made sure that the first player's match isn't 0, so equal numbers mean one
    // common match and not two players without any.
    EXPECT_EQ(matches.FindMatch(partner), matches.FindMatch(GameManager::MyPlayerId()));
}

// He is found by his name, asked, and accepts.
TEST_F(SecondPlayerTest, BecomesAFriendOfTheFirst) {
    SharedServer shared(*server, folder);
    const uint32_t partner = SharedServer::LetIn(*server).Id;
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
    // Afterwards a count of 1 can only be the first player's request, and the partner's top row,
    // LobbyFriendObj0, must be his.
    accountOf(partner)->Known->Requests.clear();  // of the neighbours
    tap("PopupAddFriend/inviteButton");
    // The request must be stored before the child starts, because the child taps the button in
    // that row.
    Until([&] { return accountOf(partner)->Known->Requests.size() == 1; });

    OtherProgram other({"--join", "--data", folder, "--headless", "--go", "LobbyFriend", "--seconds", "600",
                        "--tap", tabs + "2", "--tap",
                        screen + "friendContainer/friendList/dragPanel/LobbyFriendObj0/acceptButton"});
    // A friendship is kept in both accounts, so both directions are checked.
    auto areFriends = [&] {
        return accountOf(me)->Known->FindFriend(partner) && accountOf(partner)->Known->FindFriend(me);
    };
    EXPECT_TRUE(Wait([&] { return areFriends() || !other.IsRunning(); }) && areFriends());
}

// The first one's research takes less time then.
TEST_F(SecondPlayerTest, HelpsTheFirstInTheirClan) {
    constexpr int32_t study = 5;
    SharedServer shared(*server, folder);
    const uint32_t partner = SharedServer::LetIn(*server).Id;
    GoToLobby();
    const uint32_t me = GameManager::MyPlayerId();
    Clans clans(server->Accounts(), InfoManager::Now());
    ClanRecord& clan = clans.Of(*server->Accounts().Get(me, InfoManager::Now()));
    clans.HelpsOf(clan).LetNeighboursHelp();
    ClanHelpBoard& board = server->Accounts().ClanHelpsOf(clan.Info->ClanId);
    // With the other requests emptied, helpPattern0, which the partner taps, is the first player's
    // own.
    for (const auto& [id, request] : board.Members) {
        if (request->PlayerId != me) request->BuffClassId = 0;  // nobody else needs help now
    }

    const std::string screen = "LobbyClanManager/rootObj/withClanObj/";
    auto findStudy = [&] { return ClanBuffKind{.IsMine = true}.Find(study); };
    // Goes home first so that the clan screen opens anew, once before the help and once after it.
    // A failed ASSERT leaves only this lambda, not the test.
    auto openResearch = [&] {
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
        for (const std::string& button :
             {screen + "main/buffButton", screen + "show/viewObj/clanShowList4/tabs/tabPattern1"}) {
            Until([&] { return CanTap(button); });
            Tap(button);
        }
        Until([&] { return findStudy() != nullptr; });
    };
    openResearch();
    // A copy taken before the child starts. The study is looked up again later, since the list may
    // have been fetched anew by then.
    const DateTime end = findStudy()->GetEndDate();
    OtherProgram other({"--join", "--data", folder, "--headless", "--go", "LobbyClan", "--seconds", "600",
                        "--tap", "menuObj/chatButton", "--tap",
                        "clanMemo/scrollView/helpPattern0/helpButton"});
    auto hasHelped = [&] {
        return std::ranges::any_of(board.Given, [=](const ClanHelpGiven& help) {
            return help.GiverId == partner && help.TargetId == me && help.BuffClassId == study;
        });
    };
    ASSERT_TRUE(Wait([&] { return hasHelped() || !other.IsRunning(); }) && hasHelped());
    engine->Frames(150, LongFrame);  // its research is fetched again after a while
    openResearch();
    EXPECT_TRUE(Wait([&] { return findStudy()->GetEndDate() < end; }, 20));
}

// He goes on talking, and others hear it.
TEST_F(SecondPlayerTest, IsNotHeardOnceTheFirstHasBlockedHim) {
    SharedServer shared(*server, folder);
    const std::string partner = ChatUserOf(SharedServer::LetIn(*server).Id);
    GoToLobby();
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyFriend));
    const std::string panel = "PopupChat/panelObj/", rows = panel + "normalObj/scrollView/";
    auto openChat = [&] {
        LobbyManager::GetInstance()->ShowChatPopup(ChatChannelType::Global, false);
        Until([&] { return CanTap(panel + "inputObj/sendButton"); });
    };
    // Takes the client's list as well as the server's answer. It gives the highest id among the
    // partner's messages, or 0 if there are none: with his 4 and 9 and someone else's 12 it gives
    // 9.
    auto findLast = [&](const auto& messages) {
        uint64_t last = 0;
        for (const ChatMessage& message : messages) {
            if (message.Sender.Id == partner) last = std::max(last, message.Id);
        }
        return last;
    };
    auto heard = [&] {
        return findLast(ChatManager::GetInstance()->Channels.At(ChatChannelType::Global).MessageList);
    };
    // A neighbour with a token of his own asks the chat hall directly. He shows what others still
    // receive, whatever the first player has blocked.
    const uint32_t listener = Neighbours::Ids(server->Accounts()).front();
    const ChatOrder listen{.Action = ChatAction::GetMessages,
                           .UserId = ChatUserOf(listener),
                           .Token = server->Chat().IssueToken(listener),
                           .ChannelId = ChatHall::Global};
    auto said = [&] {
        ChatAnswer answer;
        ReadJson(server->Chat().Answer(ToJson(listen)), answer);
        return findLast(answer.Messages);
    };

    std::vector<std::string> arguments{
        "--join",      "--data",    folder, "--headless", "--go",
        "LobbyFriend", "--seconds", "600",  "--tap",      "menuObj/chatButton"};
    // Enough messages that the partner is still talking long after the block. The text to enter
    // follows the path after "=".
    for (int i = 0; i < 100; i++)
        arguments.insert(arguments.end(),
                         {"--tap", panel + "inputObj/textInput=Hello number " + std::to_string(i), "--tap",
                          panel + "inputObj/sendButton"});
    openChat();
    OtherProgram other(arguments);
    ASSERT_TRUE(Wait([&] { return heard() > 0 || !other.IsRunning(); }) && other.IsRunning());
    // Taps the first row that has the partner's greeting and can be touched, then the block button
    // if it is offered, and stops. If no row fits nothing happens, and the wait below fails after
    // 20 seconds.
    auto block = [&] {
        for (const Object* row : Scenes::FindObject(rows.substr(0, rows.size() - 1))->Children()) {
            std::string path = rows + row->Name();
            if (!TextOf(path + "/textLabel").starts_with("Hello number") || !CanTap(path + "/chatBox"))
                continue;
            Tap(path + "/chatBox");
            if (CanTap(rows + "playerSelect/blockButton")) Tap(rows + "playerSelect/blockButton");
            return;
        }
    };
    // A reference, so that the wait sees the entry arrive.
    const std::vector<std::string>& blocked = GameManager::MyPlayer()->ChatBlockUserIdList;
    block();
    ASSERT_TRUE(Wait([&] { return !blocked.empty(); }, 20));
    EXPECT_EQ(blocked, std::vector{partner});

    const uint64_t last = heard();
    uint64_t latest = said();
    // The partner must be heard by the neighbour three more times. Otherwise an unchanged heard()
    // could just mean that he had fallen silent.
    for (int i = 0; i < 3; i++) {
        ASSERT_TRUE(Wait([&] { return said() > latest; }, 60));
        latest = said();
    }
    Frames(600);  // news come every other second
    EXPECT_EQ(heard(), last);
    Tap("PopupChat/backButton");
    // The old messages are gone with the channels, so what the reopened chat shows has been
    // fetched again, and it must leave the blocked one out too.
    Until([] { return ChatManager::GetInstance()->Channels.empty(); });
    openChat();  // with what was said before
    Frames(600);
    EXPECT_EQ(heard(), 0U);
}

}  // namespace vyr
