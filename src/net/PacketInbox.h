// What a connection has received and the game has not handled yet. The session's thread puts frames in, the
// game's thread takes them out. Its session's callbacks hold it, so a late one never meets another
// connection.
#pragma once
#include <array>
#include <atomic>

#include "core/common/SerializeData.h"

namespace vyr {

class PacketInbox {
  public:
    static constexpr int32_t Size = 200;

    // False when 199 wait already: the game has fallen too far behind.
    bool Put(ConstBytes body) {
        int32_t index = _packetQueueIndex + 1;
        if (index - _nextPacketIndex >= Size) return false;
        _slots[static_cast<size_t>(index % Size)].assign(body.begin(), body.end());
        _packetQueueIndex = index;
        return true;
    }

    // The next frame, which lasts until the next call; empty when there is none.
    ConstBytes Take() {
        if (_nextPacketIndex == _packetQueueIndex) return {};
        int32_t index = ++_nextPacketIndex;
        return _slots[static_cast<size_t>(index % Size)];
    }

    std::atomic<bool> IsDisconnected = false;

  private:
    std::array<std::vector<uint8_t>, Size> _slots;
    std::atomic<int32_t> _packetQueueIndex = -1;  // of the last one put in
    std::atomic<int32_t> _nextPacketIndex = -1;   // of the last one taken out
};

}  // namespace vyr
