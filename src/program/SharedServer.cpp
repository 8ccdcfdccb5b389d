/*
 * Lets a second program onto the server of the first by way of server.json in the data folder. The
 * constructor opens a random web path on the server and writes the ports and that path into the
 * file; the destructor writes it again with game port 0. The second program calls Find, which
 * reads the file and tries the port, and then Enter, which posts to the path and gets an id and
 * key back. UseFor reads the file anew each time, so it follows a first program that was started
 * again.
 */
#include "program/SharedServer.h"

#include "app/GameTables.h"
#include "app/PrefFile.h"
#include "core/common/Files.h"
#include "core/common/JsonFields.h"
#include "core/common/Log.h"
#include "core/common/Socket.h"
#include "core/common/WebClient.h"
#include "engine/Clock.h"
#include "server/LocalServer.h"
#include "server/account/TestAccount.h"

namespace vyr {
namespace {

// The answer at the door as JSON: AnswerDoor writes it and Enter reads it.
struct Guest {
    uint32_t PlayerId = 0;
    std::string IdKey;
    NAMED_FIELDS(PlayerId, IdKey)
};

std::filesystem::path WordIn(const std::filesystem::path& folder) { return folder / "server.json"; }

// A missing file and an unreadable one both give nothing, but only the second is logged. The
// caller chooses as what the file is read.
template <class Record>
std::optional<Record> ReadWord(const std::filesystem::path& folder) {
    try {
        std::optional<std::string> text = ReadTextFile(WordIn(folder));
        if (!text) return std::nullopt;
        Record word;
        ReadJson(*text, word);
        return word;
    } catch (const Error& error) {
        Log::Warning(WordIn(folder).string() + ": " + error.what());
        return std::nullopt;
    }
}

// Errors end here so that they don't reach the server's web handling. The empty text is the
// refusal that Enter looks for.
std::string AnswerDoor(LocalServer& server) {
    try {
        AccountStore::NewAccount partner = SharedServer::LetIn(server);
        return ToJson(Guest{partner.Id, partner.IdKey});
    } catch (const std::exception& error) {
        Log::Warning(std::string("the second player can't come in: ") + error.what());
        return "";
    }
}

}  // namespace

SharedServer::SharedServer(LocalServer& server, std::filesystem::path folder) : _folder(std::move(folder)) {
    // Earlier versions kept the second player's key in the word.
    std::optional<Guest> known = ReadWord<Guest>(_folder);
    AccountStore& accounts = server.Accounts();
    // Has to happen before Leave overwrites the file, and only where no partner is set and the key
    // fits.
    if (known && !accounts.PartnerId() && accounts.IsKeyOf(known->PlayerId, known->IdKey))
        accounts.SetPartner(known->PlayerId);
    std::string web = server.WebAddress();
    _word.GamePort = server.GamePort();
    _word.WebPort = std::stoi(web.substr(web.rfind(':') + 1));
    _word.Door = "/door/" + MakeRandomText(32);
    // Opened before the word is written, so nobody reads of a path that doesn't answer yet. The
    // server is held by reference and has to outlive its use here.
    server.OnWeb(_word.Door, [&server](const std::string&) { return AnswerDoor(server); });
    Leave();
}

SharedServer::~SharedServer() {
    _word.GamePort = 0;
    Leave();
}

// Without it nobody can join; the first one plays on.
void SharedServer::Leave() const {
    try {
        // An Error becomes a warning, which also keeps it from escaping the destructor.
        WritePrivate(WordIn(_folder), ToJson(_word));
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
}

AccountStore::NewAccount SharedServer::LetIn(LocalServer& server) {
    LoadGameTables();  // the first one may still be at his title
    AccountStore& accounts = server.Accounts();
    if (!accounts.PartnerId()) {
        std::string name = "Partner";
        // Tries "Partner", then "Partner 2", "Partner 3" and so on until one is free.
        for (int number = 2; accounts.IsNameTaken(name); number++) name = "Partner " + std::to_string(number);
        accounts.SetPartner(MakeTestAccount(accounts, Clock::UtcNow().ToLocalTime(), true, name).Id);
    }
    return {accounts.PartnerId(), accounts.RenewKey(accounts.PartnerId())};
}

SharedServer::Word SharedServer::Find(const std::filesystem::path& folder) {
    constexpr double patience = 2;
    std::optional<Word> word = ReadWord<Word>(folder);
    if (!word) throw DataError("nobody plays in " + folder.string() + " yet: start ./play first");
    Waiter waiter;
    auto port = static_cast<uint16_t>(word->GamePort);
    // A port in the file proves little, since a program that crashed never set it to 0. So a
    // connection is tried, for two seconds at most.
    if (!port || !waiter.Connect(NetAddress::Loopback(port), waiter.Now() + patience).IsOpen())
        throw DataError("the program that played in " + folder.string() + " has ended: start ./play again");
    return *word;
}

void SharedServer::UseFor(ServerInfo& servers, const std::filesystem::path& folder) {
    std::optional<Word> word = ReadWord<Word>(folder);
    // Without a word or a port, servers stays as it was.
    if (word && word->GamePort) LocalServer::SendTo(servers, word->GamePort, word->WebAddress());
}

AccountStore::NewAccount SharedServer::Enter(const Word& word) {
    WebClient web;
    web.Post(word.WebAddress() + word.Door, "");
    Waiter waiter;
    // Empty until the answer is there. The loop asks every 10 ms and holds up the caller
    // meanwhile.
    std::optional<WebAnswer> answer;
    while (!(answer = web.TakeAnswer())) waiter.Wait(waiter.Now() + 0.01);
    if (!answer->IsSuccess() || answer->Body.empty())
        throw DataError("the first player's program lets nobody in: " + answer->Error);
    Guest guest;
    ReadJson(answer->Body, guest);
    return {guest.PlayerId, guest.IdKey};
}

}  // namespace vyr
