// A game without screens that talks to the local server: it sends a request and steps the server until the
// answer is there. What comes unasked is kept.
#pragma once
#include <deque>

#include "LoopbackPeer.h"
#include "net/PacketInbox.h"
#include "net/TcpClientSession.h"
#include "net/packets/BattleRoomPackets.h"
#include "server/LocalServer.h"

namespace vyr {

// The server runs in steps that the guest triggers itself, so nothing arrives unless one of its
// waiting methods is at work. TakeAll() moves packets from the inbox to Received, where
// WaitForAnswer() picks by request id and WaitFor() by kind.
class ServerGuest {
  public:
    explicit ServerGuest(LocalServer& server, std::function<void()> step)
        : _server(server), _step(std::move(step)) {
        Connect();
    }

    void Connect() {
        _inbox = std::make_shared<PacketInbox>();
        // The callback holds its own share of the inbox, so the inbox lives at least as long as
        // the callback.
        _session = std::make_unique<TcpClientSession>(TcpClientSession::Callbacks{
            nullptr, nullptr, [inbox = _inbox](ConstBytes body) { return inbox->Put(body); }});
        _session->Connect("127.0.0.1", _server.GamePort(), 0);
        StepUntil([&] { return _session->State() == SocketState::Connected; });
    }
    void Leave() { _session->Disconnect(SocketState::Disconnected); }
    bool IsConnected() const { return _session->State() == SocketState::Connected; }

    // An id of 0 means that the packet was not sent.
    uint32_t Send(const PacketPtr& order) { return _session->SendPacket(order).value_or(0); }
    template <class Order>
    uint32_t Send(const Order& order) {
        // The order is copied, so a test can change its own and send it again.
        return Send(PacketPtr(std::make_shared<Order>(order)));
    }

    // The answer to the request; its code tells a refusal.
    template <class Order>
    ResponsePacket Ask(const Order& order) {
        return WaitForAnswer(Send(order));
    }
    // Takes out just the packet that answers this id; the others stay in Received for later calls.
    // If time runs out, the test is marked as failed and an empty answer comes back.
    ResponsePacket WaitForAnswer(uint32_t id) {
        ResponsePacket answer;
        StepUntil([&] {
            TakeAll();
            auto found = std::ranges::find(Received, id, &ResponsePacket::AnswerPacketId);
            if (found == Received.end()) return false;
            answer = *found;
            Received.erase(found);
            return true;
        });
        return answer;
    }
    template <class Answer, class Order>
    std::shared_ptr<Answer> Get(const Order& order) {
        // A refusal fails the test but does not stop it. The result is never null, so tests can
        // read its fields directly.
        ResponsePacket answer = Ask(order);
        EXPECT_EQ(answer.Code, ResultCode::Success) << order.Name() << ": " << EnumName(answer.Code);
        auto packet = std::dynamic_pointer_cast<Answer>(answer.Data);
        EXPECT_NE(packet, nullptr);
        return packet ? packet : std::make_shared<Answer>();
    }

    // Opens a room for a match between friends. What it gives lets others in.
    RequestBattleRoomOrderJoin OpenRoom() {
        RequestBattleRoomOrderCreate create;
        create.UseDeckType = DeckType::Normal_1;
        Send(create);
        RequestBattleRoomOrderJoin join;
        join.UseDeckType = DeckType::Normal_1;
        join.RoomCode = WaitFor<ResponseBattleRoomInfo>()->RoomCode;
        return join;
    }

    // The next packet of that kind that comes unasked; those before it are dropped.
    template <class Push>
    std::shared_ptr<Push> WaitFor() {
        std::shared_ptr<Push> push;
        StepUntil([&] {
            TakeAll();
            // The loop ends at the first match, so later packets stay queued. Answers to requests
            // that stand before it are dropped too.
            while (!Received.empty() && !push) {
                push = std::dynamic_pointer_cast<Push>(Received.front().Data);
                Received.pop_front();
            }
            return push != nullptr;
        });
        return push;
    }

    void TakeAll() {
        // An empty body means that the inbox has no more.
        for (ConstBytes body = _inbox->Take(); !body.empty(); body = _inbox->Take()) {
            int32_t index = 0;
            Received.push_back(ResponsePacket::Deserialize(body, index));
        }
    }
    // The condition is checked once after each step, so it may take packets as it looks. FAIL()
    // leaves just this method, and the caller goes on.
    template <class Condition>
    void StepUntil(Condition isSo) {
        Waiter waiter;
        for (double limit = TestLimit(waiter); waiter.Now() < limit;) {
            _step();
            if (isSo()) return;
        }
        FAIL() << "the server does not answer";
    }

    std::deque<ResponsePacket> Received;

  private:
    LocalServer& _server;
    std::function<void()> _step;
    std::shared_ptr<PacketInbox> _inbox;
    std::unique_ptr<TcpClientSession> _session;
};

}  // namespace vyr
