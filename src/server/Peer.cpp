/*
 * Carries packets over one game's socket. Receive checks the greeting, unscrambles what follows
 * and hands each whole request to the callback; Send only adds a frame to the unsent bytes, and
 * Flush gives the socket as many as it takes.
 */
#include "server/Peer.h"

#include <algorithm>

#include "core/common/Log.h"
#include "net/ProtocolSettings.h"
#include "net/packets/MailPackets.h"
#include "server/account/PlayerAccount.h"

namespace vyr {

namespace {

constexpr uint8_t HandshakeByte = 0xB7;
constexpr uint8_t Key = static_cast<uint8_t>(HandshakeByte - ProtocolSettings::ScrambleOffset);
constexpr size_t MostUnsent = 8 << 20;  // a game that reads nothing any more

}  // namespace

PlayerAccount& Peer::Account() const {
    if (!_account) throw Refusal{ResultCode::ExpiredSession};
    return *_account;
}

void Peer::TellMails() {
    if (!_account) return;
    // Goes by mail ids, and one that is gone is stepped over but counts as told: with 5 told, 8
    // the last and 7 gone, 6 and 8 are pushed.
    for (; _account->LastToldMail < _account->LastMailId; _account->LastToldMail++) {
        const auto* mail = _account->Mails.Find(_account->LastToldMail + 1);
        if (!mail) continue;
        ResponseMailNewGet push;
        push.Mail = *mail;
        push.IsRewardMail = std::ranges::count(_account->RewardMails, (*mail)->Id) > 0;
        Push(push);
    }
    _account->RewardMails.clear();
}

void Peer::Send(const ResponsePacket& packet) {
    std::vector<uint8_t> frame(CommonConsts::PacketSize);  // so that nothing of a failed one is sent
    try {
        frame.resize(static_cast<size_t>(WriteFrame(frame, packet, Key)));
        _toSend.insert(_toSend.end(), frame.begin(), frame.end());
    } catch (const IndexError&) {
        Log::Error("the server has an answer that is too long: " + packet.Data->Name());
        // Only an answer is replaced by a refusal, as a game waits for it; a push is dropped. The
        // refusal bears no data.
        if (packet.AnswerPacketId) Refuse(ResultCode::FatalError);
    }
}

// The greeting may come in pieces, so each is compared with as much of the expected one as is
// there, and a wrong byte ends it at once. The chunk is cut to what follows, which may be the
// first requests and, unlike the greeting, is scrambled.
bool Peer::TakeGreeting(Bytes& chunk) {
    const auto& expected = CommonConsts::InitPacket();
    size_t taken = std::min(chunk.size(), expected.size() - _greeting.size());
    _greeting.insert(_greeting.end(), chunk.begin(), chunk.begin() + static_cast<std::ptrdiff_t>(taken));
    chunk = chunk.subspan(taken);
    if (!std::equal(_greeting.begin(), _greeting.end(), expected.begin())) return false;
    if (_greeting.size() == expected.size()) _toSend.push_back(HandshakeByte);
    return true;
}

bool Peer::Receive(const TakeRequest& take) {
    uint8_t buffer[16384];
    std::optional<size_t> received = _socket.Receive(buffer);
    if (!received) return false;
    Bytes chunk = Bytes(buffer).first(*received);
    if (_greeting.size() < CommonConsts::InitPacket().size() && !TakeGreeting(chunk)) return false;
    Scramble(chunk, Key);
    _frames.Feed(chunk, take);
    return true;
}

// The socket may take just a part, and the rest waits for the next call. False means that the
// connection failed, that a closed peer has sent its last byte, or that 8 MiB wait unsent.
bool Peer::Flush() {
    std::optional<size_t> sent = _socket.Send(_toSend);
    if (!sent) return false;
    _toSend.erase(_toSend.begin(), _toSend.begin() + static_cast<std::ptrdiff_t>(*sent));
    return !(_isClosed && _toSend.empty()) && _toSend.size() < MostUnsent;
}

}  // namespace vyr
