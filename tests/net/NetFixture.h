// A game without screens on one end of a loopback connection, and on the other whoever the test wants.
#pragma once
#include "LoopbackPeer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/BufferPool.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"

namespace vyr {

// Stands in for the game. What the network code asks for leaves a trace in Popups or Calls, in the
// order it came, and the plain fields below are the answers a test sets beforehand. Popup
// callbacks are kept and not run, so a test presses Ok or Cancel itself.
class TestHost : public NetHost {
  public:
    struct Popup {
        std::string Text;
        Action Ok;
        Action Cancel;
        int32_t Order;
    };

    void ShowLoading() override { IsLoading = true; }
    void CloseLoading() override { IsLoading = false; }
    void ShowCommonPopup(const std::string& text, Action ok, Action cancel, int32_t order) override {
        Popups.push_back({text, std::move(ok), std::move(cancel), order});
    }
    bool IsTopSlidePlaying() const override { return !TopSlide.empty(); }
    // The counter rises for both kinds of text, but only an endless one stays in TopSlide.
    // IsTopSlidePlaying is therefore still false after a text that is shown once.
    void ShowTopSlide(const std::string& text, bool isInfinite) override {
        TopSlides++;
        if (isInfinite) TopSlide = text;
    }
    void RefreshTopSlide(const std::string& text) override { TopSlide = text; }
    void HideTopSlide() override { TopSlide.clear(); }

    bool IsInternetReachable() const override { return IsReachable; }
    std::string DeviceId() const override { return "device"; }
    SceneType CurrentScene() const override { return Scene; }
    void SetServerTime(DateTime now) override { InfoManager::SetNow(now); }
    void RestartGame() override { Calls.push_back("restart"); }
    void GotoMarketURL() override { Calls.push_back("market"); }

    bool IsLoginComplete() const override { return IsLoggedIn; }
    uint32_t PlayerId() const override { return Player; }
    void ShowToBattleRoom(const PacketPtr& packet) override {
        Calls.push_back("room sees " + packet->Name());
    }
    // The login ends with the connection and nothing here brings it back: a test that connects
    // again sets IsLoggedIn itself. The flag falls before the hook runs, so the hook already sees
    // a player who is logged out.
    void NoteDisconnect() override {
        Calls.push_back("disconnected");
        IsLoggedIn = false;
        if (WhenDisconnected) WhenDisconnected();
    }
    // Connects nothing, it only notes the wish. A line reads, for example, "reconnect Success,
    // somebody asked".
    void Reconnect(ResultCode latestError, bool wasAsking) override {
        Calls.push_back("reconnect " + EnumName(latestError) + (wasAsking ? ", somebody asked" : ""));
        LostConnections++;
        if (WhenLost) WhenLost(latestError, wasAsking);
    }

    uint32_t Player = 7;
    std::vector<Popup> Popups;
    std::vector<std::string> Calls;
    bool IsLoading = false;
    int TopSlides = 0;
    std::string TopSlide;
    bool IsReachable = true;
    SceneType Scene = SceneType::Lobby;
    bool IsLoggedIn = true;
    int LostConnections = 0;
    std::function<void()> WhenDisconnected;
    std::function<void(ResultCode latestError, bool wasAsking)> WhenLost;
};

class NetWorld {
  protected:
    NetWorld() {
        CommonConsts::Init();
        BufferPool::Init(CommonConsts::PacketSize, 20);
        // Texts show as their keys.
        LanguageManager::UpdateLanguageXmlInit(LanguageCode::Kor,
                                               XDocument::Parse("<Category/>", "no texts").Root());
        // Step does not move this clock. A test that needs both time and frames moves the two side
        // by side.
        InfoManager::SetNow(DateTime(2024, 3, 5, 12));
    }
    ~NetWorld() { InfoManager::Clear(); }

    void Connect() {
        net.Connect("127.0.0.1", peer.Port());
        TakeConnection();
    }
    // Both waits step the game, as neither side gets on without its frames.
    void TakeConnection() {  // once the game comes
        StepUntil([&] { return peer.HasVisitor(); });
        peer.Welcome(0x5A);
        StepUntil([&] { return net.State() == SocketState::Connected; });
    }

    // A frame takes so many seconds.
    template <class Condition>
    void StepUntil(Condition isSo, float delta = 0) {
        Waiter waiter;
        // The condition is looked at after a step, never before the first one. The limit is in
        // real time, while delta stays 0 unless given, so the game's own timers stand still during
        // a wait.
        for (double limit = TestLimit(waiter); waiter.Now() < limit; waiter.Wait(waiter.Now() + 0.0005)) {
            Step(delta);
            if (isSo()) return;
        }
        // FAIL returns from this method only. The test is marked as failed but goes on with its
        // next line.
        FAIL() << "it did not come about";
    }
    void Step(float delta = 0) {
        net.Update(delta);
        http.Update(delta);
    }
    RequestPacket NextRequest() {
        StepUntil([&] { return peer.HasReceived(); });
        return peer.ReceiveRequest();
    }
    std::string LastPopup() const { return host.Popups.empty() ? "" : host.Popups.back().Text; }

    // Declared before http and net, which are built with it, and so destroyed after them.
    TestHost host;
    HttpManager http{host};
    NetworkManager net{host};
    LoopbackPeer peer;
};

// NetWorld is a base and not a member, so it is complete before the constructor of a derived test
// runs, which may then connect at once.
class NetFixture : public ::testing::Test, protected NetWorld {};

}  // namespace vyr
