/*
 * Web messages are sent through HttpManager to a small local web peer, and the tests check the
 * bytes that arrive there, the results handed to the callbacks and the popups shown. Answers are
 * queued with Will before they are needed, and time passes only through the steps. Where a message
 * needs a temporary key, the test also plays the game server and answers the key request on the
 * other connection. Later tests cover the order of messages, a lost connection, a failing callback
 * and the time limits.
 */
#include "net/HttpManager.h"

#include <gmock/gmock.h>

#include "NetFixture.h"
#include "WebPeer.h"
#include "core/common/QzEncDec.h"
#include "net/ProtocolSettings.h"
#include "net/packets/AccountPackets.h"
#include "net/web/AccountMessages.h"
#include "net/web/ChatMessages.h"
#include "net/web/EntranceMessages.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;

namespace {

class HttpManagerTest : public NetFixture {
  protected:
    HttpManagerTest() {
        InfoManager::ServerInfo().WebServer.SetAddress(web.Address());
        InfoManager::ServerInfo().EntranceServer.SetAddress(web.Address());
    }

    // Each answer leaves one line with the error, a space and the channel, so "0 all" is a success
    // and "-1 " a failure without a channel.
    void AskChannel(bool isShowErrorPopup = true) {
        http.RequestToWebServer(
            WebRequestChatGetChannelId(),
            [this](int32_t error, const WebResponseChatGetChannelId& answer) {
                results.push_back(std::to_string(error) + " " + answer.ChannelId.OrEmpty());
            },
            isShowErrorPopup);
    }
    void StepUntilTheEnd(float delta = 0) {
        // A result or a popup ends the wait, and one more step lets what belongs to it happen
        // before the checks.
        StepUntil([&] { return !results.empty() || !host.Popups.empty(); }, delta);
        Step();
    }

    WebPeer web;
    std::vector<std::string> results;
};

}  // namespace

TEST_F(HttpManagerTest, HandlesEachAnswerInItsWay) {
    struct Case {
        std::vector<std::pair<int32_t, std::string>> Answers;
        std::string Result;
        std::string Popup;
    };
    // Data is itself JSON written as a text, so its quotes are escaped and it has to be parsed a
    // second time.
    const std::string good = R"({"ErrorCode":"0","Data":"{\"ChannelId\":\"all\",\"New\":[1]}"})";
    // A 503 is tried once more, but a 500 is final, even with a good answer waiting behind it. An
    // error from the server keeps its number, while an answer that cannot be read becomes -1. Data
    // may be missing beside an error, but not beside 0.
    const Case cases[] = {
        {{{200, good}}, "0 all", ""},
        {{{200, R"({"Data":"{}","ErrorCode":0})"}}, "0 ", ""},
        {{{200, R"({"ErrorCode":901})"}}, "901 ", "ClanAlreadyJoined"},
        {{{200, R"({"ErrorCode":"5"})"}}, "5 ", "TryAgain"},
        {{{200, R"({"Data":"{}"})"}}, "-1 ", "CheckNetwork"},
        {{{200, R"({"ErrorCode":"none","Data":"{}"})"}}, "0 ", ""},
        {{{200, R"({"ErrorCode":0,"Data":"{\"ChannelId\":[]}"})"}}, "-1 ", "CheckNetwork"},
        {{{200, R"({"ErrorCode":0})"}}, "-1 ", "CheckNetwork"},
        {{{200, "<html>"}}, "-1 ", "CheckNetwork"},
        {{{503, ""}, {200, good}}, "0 all", ""},
        {{{503, ""}, {404, ""}}, "-1 ", "CheckNetwork"},
        {{{500, ""}, {200, good}}, "-1 ", "CheckNetwork"},
        {{{503, ""}, {500, ""}}, "-1 ", "CheckNetwork"},
    };
    for (const Case& one : cases) {
        // Each case has a peer of its own, because an answer that was never fetched, like the one
        // behind the 500, would otherwise go to the next case.
        WebPeer peer;
        InfoManager::ServerInfo().WebServer.SetAddress(peer.Address());
        for (const auto& [status, body] : one.Answers) peer.Will(status, body);
        host.Popups.clear();
        results.clear();
        AskChannel();
        EXPECT_TRUE(host.IsLoading);
        StepUntilTheEnd();
        EXPECT_EQ(results.empty() ? "" : results[0], one.Result) << one.Answers[0].second;
        EXPECT_EQ(LastPopup(), one.Popup) << one.Answers[0].second;
        EXPECT_FALSE(host.IsLoading);
    }
}

TEST_F(HttpManagerTest, WrapsMessagesBeforeTheLoginWithoutAKey) {
    web.Will(WebResponseAccountCreate{8, "secret"});
    uint32_t id = 0;
    http.RequestToWebServer(
        WebRequestAccountCreate{"Mina", LoginPlatformType::None, "", StoreType::Google, "x"},
        [&](int32_t, const WebResponseAccountCreate& answer) { id = answer.Id; }, false);
    StepUntil([&] { return id != 0; });
    EXPECT_EQ(id, 8u);
    // Without a player the envelope carries UserId 0, and Data lies in it as plain JSON. Only the
    // envelope as a whole is encrypted.
    EXPECT_EQ(
        QzEncDec::DecryptToText(web.Received()[0], ProtocolSettings::BasicPass),
        R"({"Game":0,"UserId":0,"DataType":101,"Data":"{\"Name\":\"Mina\",\"Platform\":0,\"SocialId\":\"\",\"StoreType\":1,\"Adid\":\"x\"}"})");
}

TEST_F(HttpManagerTest, FetchesAKeyWhenThePlayerHasNone) {
    Connect();
    http.SetPlayerId(7);
    web.Will(WebResponseChatGetChannelId{"all"});
    auto key = std::make_shared<ResponseAccountGetTempKey>();
    key->TempKey = std::make_shared<TempKeyInstance>();
    key->TempKey->Key = "for a while";
    // The printed form hides the key, so it does not get into a log by way of ToString.
    EXPECT_EQ(key->ToString(), "{TempKey: ***}");

    // The key fetched at 12:00 ends at 12:05. At 12:04 it is used again and no request is made,
    // and at 12:06 a new one has to be fetched.
    for (int minute : {0, 4, 6}) {  // the key lasts for the second one
        InfoManager::SetNow(DateTime(2024, 3, 5, 12, minute));
        AskChannel();
        if (minute != 4) {
            RequestPacket request = NextRequest();
            EXPECT_EQ(dynamic_cast<RequestAccountGetTempKey&>(*request.Data).MyPlayerId, 7u);
            key->TempKey->ExpireDate = InfoManager::Now().AddMinutes(5);
            peer.Send({ResultCode::Success, request.PacketId, key});
        }
        StepUntilTheEnd();
        results.clear();
    }
    ASSERT_EQ(web.Received().size(), 3u);
    std::string envelope = QzEncDec::DecryptToText(web.Received()[2], ProtocolSettings::BasicPass);
    // Data is encrypted with the temporary key first, and the envelope around it with the basic
    // one.
    std::string data = QzEncDec::EncryptToText("{}", "for a while");
    EXPECT_EQ(envelope, R"({"Game":0,"UserId":7,"DataType":5003,"Data":")" + data + "\"}");

    // One that has ended already helps nobody.
    http.SetPlayerId(7);
    AskChannel();
    key->TempKey->ExpireDate = DateTime(2024, 3, 1);
    peer.Send({ResultCode::Success, NextRequest().PacketId, key});
    StepUntilTheEnd();
    EXPECT_THAT(results, ElementsAre("-1 "));

    results.clear();
    AskChannel();
    // When the key is refused, the message that waited for it must fail as well and not wait on.
    peer.Send({ResultCode::DbError, NextRequest().PacketId, nullptr});
    StepUntil([&] { return host.Popups.size() >= 2; });
    EXPECT_THAT(results, ElementsAre("-1 "));
}

// The first one was waiting for its key when the line was lost.
TEST_F(HttpManagerTest, OnlyTheLoginAsksBeforeItIsComplete) {
    Connect();
    http.SetPlayerId(7);
    for (const char* name : {"first", "second"}) web.Will(WebResponseChatGetChannelId{name});
    AskChannel();
    // The request for the key is taken but left without an answer, so the message is still waiting
    // when the connection closes. It must not be reported as failed.
    NextRequest();
    peer.Close();
    StepUntil([&] { return host.LostConnections == 1; });
    EXPECT_THAT(results, IsEmpty());

    Connect();
    auto key = std::make_shared<ResponseAccountGetTempKey>();
    key->TempKey = std::make_shared<TempKeyInstance>();
    key->TempKey->Key = "for a while";
    key->TempKey->ExpireDate = InfoManager::Now().AddMinutes(5);
    {
        // While this object lives, messages belong to the login and may pass the waiting one. That
        // is why the first web answer goes to the message sent later.
        LoginWork login;
        http.RequestToWebServer(
            WebRequestChatGetChannelId(),
            [this](int32_t, const WebResponseChatGetChannelId& answer) {
                results.push_back("login " + answer.ChannelId.Get());
            },
            true);
    }
    peer.Send({ResultCode::Success, NextRequest().PacketId, key});
    StepUntil([&] { return !results.empty(); });
    // Forty seconds go by without the older message being sent. It goes out only when the host
    // counts as logged in.
    for (int i = 0; i < 40; i++) Step(1);
    EXPECT_THAT(results, ElementsAre("login first"));
    host.IsLoggedIn = true;
    StepUntil([&] { return results.size() == 2; });
    EXPECT_THAT(results, ElementsAre("login first", "0 second"));
    EXPECT_EQ(LastPopup(), "");
}

TEST_F(HttpManagerTest, AsksTheEntranceInPlainText) {
    http.SetPlayerId(7);
    host.IsLoggedIn = false;
    EntranceServer::WebResponseServerOpenCheck open;
    open.StartTime = DateTime(2024, 3, 5, 7, 8, 9);
    web.Will(open);
    std::optional<DateTime> start;
    http.RequestToEntranceServer(
        EntranceServer::WebRequestServerOpenCheck{1, 2, 413, 0, "x"},
        [&](int32_t, const EntranceServer::WebResponseServerOpenCheck& answer) { start = answer.StartTime; },
        true, false);
    // The last argument of the request was false, so no loading sign is shown.
    EXPECT_FALSE(host.IsLoading);
    StepUntil([&] { return start.has_value(); });
    EXPECT_EQ(start, open.StartTime);
    // The entrance gets no UserId, although one was set, and neither the envelope nor its Data is
    // encrypted.
    EXPECT_THAT(
        web.Received(),
        ElementsAre(
            R"({"Game":0,"DataType":1,"Data":"{\"StoreType\":1,\"Type\":2,\"Version\":413,\"Check\":0,\"Adid\":\"x\"}"})"));
}

TEST_F(HttpManagerTest, AnswersOneMessageAfterAnotherInSpiteOfAScreensMistake) {
    for (const char* name : {"first", "second", "third"}) web.Will(WebResponseChatGetChannelId{name});
    AskChannel();
    // This callback throws after the second answer was taken for it, so "second" is missing from
    // the results and the third message still gets its own answer.
    http.RequestToWebServer(
        WebRequestChatGetChannelId(),
        [](int32_t, const WebResponseChatGetChannelId&) { throw DataError("a mistake"); }, true);
    AskChannel();
    StepUntil([&] { return results.size() == 2; });
    EXPECT_THAT(results, ElementsAre("0 first", "0 third"));

    AskChannel();
    http.Clear();  // the game restarts
    // After Clear the callback must not be called any more, so the number of results stays at two.
    for (int i = 0; i < 3; i++) Step(1);
    EXPECT_EQ(results.size(), 2u);
}

TEST_F(HttpManagerTest, GivesUpInTime) {
    host.IsReachable = false;
    AskChannel();
    // Five steps of half a second make 2.5 seconds without a popup. The sixth reaches three
    // seconds, and the message is given up.
    for (int i = 0; i < 5; i++) Step(0.5f);
    EXPECT_EQ(LastPopup(), "");
    Step(0.5f);
    EXPECT_EQ(LastPopup(), "CheckNetwork");
    EXPECT_THAT(results, ElementsAre("-1 "));
    results.clear();

    // Somebody listens, but never answers. It is asked twice.
    host.IsReachable = true;
    host.Popups.clear();
    InfoManager::ServerInfo().WebServer.SetAddress("http://127.0.0.1", peer.Port());
    AskChannel();
    // After 59 seconds nothing has been reported, and by 61 the failure is there, which leaves
    // about thirty seconds for each of the two tries.
    for (int i = 0; i < 59; i++) Step(1);
    EXPECT_THAT(results, IsEmpty());
    for (int i = 0; i < 2; i++) Step(1);
    EXPECT_THAT(results, ElementsAre("-1 "));
    EXPECT_EQ(LastPopup(), "CheckNetwork");
}
