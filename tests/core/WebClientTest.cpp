/*
 * Runs the web client against a small listener in the same process, reached over the loopback
 * address. Get and Post only start a request; WaitFor then polls until the answer can be taken.
 * The cases cover form encoding, refused addresses, a request replaced by a newer one, a server
 * that stays silent, and a listener that is sent malformed requests.
 */
#include "core/common/WebClient.h"

#include <gtest/gtest.h>

#include "core/common/WebListener.h"

using namespace engine;

namespace {

// Polls about once a millisecond for up to 30 s. When nothing comes, the failure is recorded and
// an empty answer returned, so the caller's own checks still run.
WebAnswer WaitFor(WebClient& client) {
    Waiter waiter;
    for (double limit = waiter.Now() + 30; waiter.Now() < limit; waiter.Wait(waiter.Now() + 0.001)) {
        if (std::optional<WebAnswer> answer = client.TakeAnswer()) return *answer;
    }
    ADD_FAILURE() << "no answer";
    return {};
}

}  // namespace

TEST(WebClient, PostsFormsAndGetsWhatIsThere) {
    WebListener listener([](const WebListener::Request& request) -> WebListener::Answer {
        if (request.Method == "GET") return {200, std::string(300000, 'x'), "text/plain"};
        return {request.Path == "/api/values" ? 200 : 404, "[" + request.FormField("Text") + "]"};
    });
    WebClient client;
    // The text holds the characters that separate or escape form fields, a letter of several bytes
    // and a line break; one left unescaped would change what the listener reads back.
    std::string text = "a+b &=%\"한\"\n" + std::string(9000, 'y');
    client.Post(listener.Address() + "/api/values",
                WebClient::FormField("Other", "1") + "&" + WebClient::FormField("Text", text));
    WebAnswer answer = WaitFor(client);
    EXPECT_TRUE(answer.IsSuccess());
    EXPECT_EQ(answer.Body, "[" + text + "]");
    // An answer can be taken once; the second question finds nothing.
    EXPECT_FALSE(client.TakeAnswer().has_value());

    client.Post(listener.Address() + "/elsewhere", "");
    answer = WaitFor(client);
    EXPECT_EQ(answer.Status, 404);
    EXPECT_FALSE(answer.IsSuccess());

    client.Get(listener.Address());
    EXPECT_EQ(WaitFor(client).Body.size(), 300000u);
}

TEST(WebClient, GoesOnlyWhereItIsSafe) {
    WebClient client;
    // The second address only begins like the loopback one, so the whole host has to be compared.
    // The fourth does name the loopback host, but with a scheme that is refused there too.
    for (const char* url : {"http://example.com/", "http://127.0.0.1.example.com/", "http://10.0.0.1/",
                            "ftp://127.0.0.1/", "file:///etc/hostname", "nonsense", ""}) {
        client.Get(url);
        WebAnswer answer = WaitFor(client);
        EXPECT_EQ(answer.Error, "only https is allowed") << url;
        EXPECT_EQ(answer.Status, 0);
    }
}

TEST(WebClient, DropsARequestForTheNextOne) {
    // Port 0 lets the system choose a free port. Nobody accepts on this socket, so a request to it
    // gets a connection but no answer.
    Socket silent = Socket::Listen(NetAddress::Loopback(0));
    WebListener listener([](const auto&) -> WebListener::Answer { return {200, "new"}; });
    WebClient client;
    client.Get("http://127.0.0.1:" + std::to_string(silent.LocalPort()));
    client.Get(listener.Address());
    EXPECT_EQ(WaitFor(client).Body, "new");

    client.Get("http://127.0.0.1:" +
               std::to_string(silent.LocalPort()));  // still running when the client ends
}

TEST(WebClient, GivesUpAServerThatTakesTheLineAndSaysNothing) {
    Socket silent = Socket::Listen(NetAddress::Loopback(0));
    // The silence must end as an answer with an Error, well before the 30 s of WaitFor are over.
    WebClient client(1);
    client.Get("http://127.0.0.1:" + std::to_string(silent.LocalPort()));
    WebAnswer answer = WaitFor(client);
    EXPECT_FALSE(answer.IsSuccess());
    EXPECT_FALSE(answer.Error.empty());
}

TEST(WebListener, OutlivesWhatIsNoRequest) {
    WebListener listener([](const WebListener::Request& request) -> WebListener::Answer {
        return {200, request.Path};
    });
    Waiter waiter;
    double limit = waiter.Now() + 30;
    // One request announces a body of 99999999 bytes, the other a negative length. Both
    // connections must end without a single byte sent back.
    for (std::string text : {"POST / HTTP/1.1\r\nContent-Length: 99999999\r\n\r\n",
                             "POST / HTTP/1.1\r\nContent-Length: -1\r\n\r\n"}) {
        Socket socket = waiter.Connect(NetAddress::Loopback(listener.Port()), limit);
        waiter.SendAll(socket, {reinterpret_cast<const uint8_t*>(text.data()), text.size()}, limit);
        uint8_t byte;
        EXPECT_FALSE(waiter.ReceiveSome(socket, {&byte, 1}, limit).has_value());
    }
    WebClient client;
    // An ordinary request afterwards shows that the listener's loop survived both.
    client.Get(listener.Address() + "/still");
    EXPECT_EQ(WaitFor(client).Body, "/still");
}
