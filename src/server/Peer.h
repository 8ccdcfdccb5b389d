// One game that is connected to the server.
#pragma once
#include "core/common/Socket.h"
#include "net/Frames.h"
#include "server/account/Grant.h"

namespace vyr {

struct EventBuffConditionInstance;

class Peer : public std::enable_shared_from_this<Peer> {
  public:
    explicit Peer(Socket socket) : _socket(std::move(socket)) {}

    // ---- for those who answer requests ----

    PlayerAccount& Account() const;  // Refusal: nobody is logged in
    bool IsLoggedIn() const { return _account != nullptr; }
    void LogIn(std::shared_ptr<PlayerAccount> account) { _account = std::move(account); }
    // With an account of a platform, for which there may be no player yet.
    void SignIn(const std::string& socialId) { _socialId = socialId; }
    const std::string& SocialId() const { return _socialId; }
    // How fit the units are, as the player was told last. None: not yet.
    std::shared_ptr<const EventBuffConditionInstance> ToldConditions;

    // Each request is answered once. Later, or to another one: with the id that the request had.
    uint32_t RequestId() const { return _requestId; }
    template <std::derived_from<IPacketData> P>
    void Answer(P packet) {
        TellMails();  // some may hold rewards of the answer
        Send({ResultCode::Success, _requestId, std::make_shared<P>(std::move(packet))});
    }
    template <std::derived_from<IPacketData> P>
    void Push(P packet) {
        Send({ResultCode::Success, 0, std::make_shared<P>(std::move(packet))});
    }
    void TellMails();  // that are new
    void Refuse(ResultCode code) { Send({code, _requestId, nullptr}); }
    void Send(const ResponsePacket& packet);
    void Close() { _isClosed = true; }  // after what was sent

    // Those who may be asked for any number of things answer with a part of them in time.
    static bool IsNearlyFull(const ISerializeData& answer) {
        constexpr size_t roomForOneMore = 900;
        return ToBytes(answer).size() + roomForOneMore > CommonConsts::PacketSize;
    }

    // Records in as many packets as they need: the page is made by make(records, isLast).
    template <class T, class Make>
    void PushPages(const std::vector<std::shared_ptr<T>>& records, Make make) {
        constexpr size_t pageSize = 3000;
        size_t size = 0;
        std::vector<std::shared_ptr<T>> page;
        for (const auto& record : records) {
            size_t recordSize = ToBytes(*record).size() + 1;
            if (size + recordSize > pageSize && !page.empty()) {
                Push(make(std::exchange(page, {}), false));
                size = 0;
            }
            page.push_back(record);
            size += recordSize;
        }
        Push(make(std::move(page), true));
    }

    // ---- for the server ----

    using TakeRequest = std::function<void(ConstBytes body)>;
    // False when the connection has ended, or its peer is no game of this version.
    bool Receive(const TakeRequest& take);
    bool Flush();  // sends what is ready; false as well
    bool HasMore() const { return !_toSend.empty(); }
    void BeginRequest(uint32_t id) { _requestId = id; }
    const Socket& Connection() const { return _socket; }

  private:
    bool TakeGreeting(Bytes& chunk);

    Socket _socket;
    FrameReader _frames{RequestPacket::MinBody, RequestPacket::MaxBody};
    std::vector<uint8_t> _greeting;
    std::vector<uint8_t> _toSend;
    bool _isClosed = false;
    uint32_t _requestId = 0;
    std::shared_ptr<PlayerAccount> _account;
    std::string _socialId;
};

// For answers that bear nothing else than what was given and taken.
template <class Answer>
void AnswerGrant(Peer& peer, const Grant& grant) {
    Answer answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace vyr
