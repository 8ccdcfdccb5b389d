// Two players on one machine. The first program runs the server and leaves word of it in its data folder; the
// second one finds it there, asks to be let in, and plays as somebody else who has come far.
//
//   SharedServer shared(*server, folder);                  // in the first, as long as it runs
//   SharedServer::Word word = SharedServer::Find(folder);  // in the second
//   AccountStore::NewAccount me = SharedServer::Enter(word);
#pragma once
#include <filesystem>

#include "core/common/SerializeData.h"
#include "server/account/AccountStore.h"

namespace vyr {
using namespace engine;

class LocalServer;
class ServerInfo;

class SharedServer {
  public:
    struct Word {
        int32_t GamePort = 0;  // 0: the server has ended
        int32_t WebPort = 0;   // on this machine, both
        std::string Door;      // a web path that nobody else can know
        NAMED_FIELDS(GamePort, WebPort, Door)

        std::string WebAddress() const { return "http://127.0.0.1:" + std::to_string(WebPort); }
    };

    SharedServer(LocalServer& server, std::filesystem::path folder);
    ~SharedServer();

    // The account of the second player, which is made when he comes for the first time.
    static AccountStore::NewAccount LetIn(LocalServer& server);

    // An error tells that nobody plays there, or no longer.
    static Word Find(const std::filesystem::path& folder);
    // Sends the game to the server that runs there now. While none does, the game knows the last one.
    static void UseFor(ServerInfo& servers, const std::filesystem::path& folder);
    static AccountStore::NewAccount Enter(const Word& word);

  private:
    void Leave() const;

    std::filesystem::path _folder;
    Word _word;
};

}  // namespace vyr
