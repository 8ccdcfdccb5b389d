#include "program/SharedServer.h"

#include "app/GameTables.h"
#include "app/PrefFile.h"
#include "core/common/Files.h"
#include "core/common/JsonFields.h"
#include "core/common/Log.h"
#include "core/common/Socket.h"
#include "engine/Clock.h"
#include "server/LocalServer.h"
#include "server/account/TestAccount.h"

namespace vyr {

static std::filesystem::path WordIn(const std::filesystem::path& folder) { return folder / "server.json"; }

static std::optional<SharedServer::Word> ReadWord(const std::filesystem::path& folder) {
    std::optional<std::string> text = ReadTextFile(WordIn(folder));
    if (!text) return std::nullopt;
    SharedServer::Word word;
    try {
        ReadJson(*text, word);
    } catch (const Error& error) {
        Log::Warning(WordIn(folder).string() + ": " + error.what());
        return std::nullopt;
    }
    return word;
}

static AccountStore::NewAccount MakePartner(AccountStore& accounts) {
    std::string name = "Partner";
    for (int number = 2; accounts.IsNameTaken(name); number++) name = "Partner " + std::to_string(number);
    return MakeTestAccount(accounts, Clock::UtcNow().ToLocalTime(), true, name);
}

SharedServer::SharedServer(LocalServer& server, std::filesystem::path folder) : _folder(std::move(folder)) {
    LoadGameTables();
    _word = ReadWord(_folder).value_or(Word());
    if (!server.Accounts().IsKeyOf(_word.PlayerId, _word.IdKey)) {
        AccountStore::NewAccount partner = MakePartner(server.Accounts());
        _word.PlayerId = partner.Id;
        _word.IdKey = partner.IdKey;
    }
    _word.GamePort = server.GamePort();
    _word.WebAddress = server.WebAddress();
    Leave();
}

SharedServer::~SharedServer() {
    _word.GamePort = 0;
    try {
        Leave();
    } catch (const Error& error) {  // then nobody answers at the port
        Log::Warning(error.what());
    }
}

void SharedServer::Leave() const { WritePrivate(WordIn(_folder), ToJson(_word)); }

SharedServer::Word SharedServer::Find(const std::filesystem::path& folder) {
    constexpr double Patience = 2;
    std::optional<Word> word = ReadWord(folder);
    if (!word) throw DataError("nobody plays in " + folder.string() + " yet: start ./play first");
    Waiter waiter;
    auto port = static_cast<uint16_t>(word->GamePort);
    if (!port || !waiter.Connect(NetAddress::Loopback(port), waiter.Now() + Patience).IsOpen())
        throw DataError("the program that played in " + folder.string() + " has ended: start ./play again");
    return *word;
}

}  // namespace vyr
