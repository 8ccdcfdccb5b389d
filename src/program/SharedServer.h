// Two players on one machine. The first program runs the server and leaves word of it in its data folder; the
// second one finds it there, and plays as somebody else who has come far.
//
//   SharedServer shared(*server, folder);                  // in the first, as long as it runs
//   SharedServer::Word word = SharedServer::Find(folder);  // in the second
#pragma once
#include <filesystem>

#include "core/common/SerializeData.h"

namespace vyr {
using namespace engine;

class LocalServer;

class SharedServer {
  public:
    struct Word {
        int32_t GamePort = 0;  // 0: the server has ended
        std::string WebAddress;
        uint32_t PlayerId = 0;  // whom the second one plays as
        std::string IdKey;
        NAMED_FIELDS(GamePort, WebAddress, PlayerId, IdKey)
    };

    // Loads the tables: from now on the server may need them at any time.
    SharedServer(LocalServer& server, std::filesystem::path folder);
    ~SharedServer();

    // An error tells that nobody plays there, or no longer.
    static Word Find(const std::filesystem::path& folder);

  private:
    void Leave() const;

    std::filesystem::path _folder;
    Word _word;
};

}  // namespace vyr
