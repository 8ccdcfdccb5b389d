// What goes over a game-server connection after the greeting: frames of a body length and a body, which is
// one request (to the server) or one response (from it). Both sides use these.
#pragma once
#include "core/common/CommonConsts.h"
#include "data/enums/ResultCode.h"
#include "net/Packet.h"

namespace vyr {

struct RequestPacket {
    uint32_t PacketId = 0;  // counts from 1 on each connection
    PacketPtr Data;

    void Serialize(Bytes buffer, int32_t& index) const;
    static RequestPacket Deserialize(ConstBytes buffer, int32_t& index);  // an unknown packet is a DataError
    std::string ToString() const;

    static constexpr int32_t MinBody = 8;
    static constexpr int32_t MaxBody = CommonConsts::PacketSize - 4;
};

struct ResponsePacket {
    ResultCode Code = ResultCode::None;
    uint32_t AnswerPacketId = 0;  // of the request that this answers; a push has another number
    PacketPtr Data;               // may be none

    void Serialize(Bytes buffer, int32_t& index) const;
    static ResponsePacket Deserialize(ConstBytes buffer, int32_t& index);
    std::string ToString() const;

    static constexpr int32_t MinBody = 12;
    static constexpr int32_t MaxBody = CommonConsts::PacketSize;
};

void Scramble(Bytes bytes, uint8_t key);  // and back

// Writes the whole frame and answers its length. One that does not fit is an Error.
template <class Envelope>
int32_t WriteFrame(Bytes buffer, const Envelope& envelope, uint8_t key) {
    int32_t index = 4;
    envelope.Serialize(buffer, index);
    int32_t start = 0;
    SerializeData::Serialize(buffer, start, index - 4);
    Scramble(buffer.first(static_cast<size_t>(index)), key);
    return index;
}

// Cuts the frames out of the stream again, however it was cut itself.
class FrameReader {
  public:
    FrameReader(int32_t minBody, int32_t maxBody) : _minBody(minBody), _maxBody(maxBody) {}

    // Takes what came, already unscrambled, and hands on each whole body. A body length that cannot be is a
    // FormatError, after which the stream is lost.
    template <class Take>
    void Feed(ConstBytes chunk, Take&& take) {
        while (!chunk.empty()) {
            if (_held.empty() && chunk.size() >= 4 && chunk.size() >= 4 + BodyLength(chunk)) {
                size_t length = BodyLength(chunk);
                take(chunk.subspan(4, length));
                chunk = chunk.subspan(4 + length);
            } else {
                chunk = chunk.subspan(Hold(chunk));
                if (_held.size() < 4 || _held.size() < 4 + BodyLength(_held)) continue;
                take(ConstBytes(_held).subspan(4));
                _held.clear();
            }
        }
    }

  private:
    size_t BodyLength(ConstBytes frame) const;
    size_t Hold(ConstBytes chunk);  // keeps what belongs to the frame that has begun, and says how much

    int32_t _minBody;
    int32_t _maxBody;
    std::vector<uint8_t> _held;  // the beginning of a frame that was cut
};

}  // namespace vyr
