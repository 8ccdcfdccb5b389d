// A function that takes one kind of packet, told by its parameter:
//
//   [](const ResponseStageEnter& answer) { ... }
#pragma once
#include <functional>

#include "net/Packet.h"

namespace vyr {

class PacketCallback {
  public:
    PacketCallback() = default;
    PacketCallback(std::nullptr_t) {}
    template <class F>
        requires(!std::is_same_v<F, PacketCallback>)
    PacketCallback(F call) : PacketCallback(0, std::function(std::move(call))) {}

    explicit operator bool() const { return static_cast<bool>(_call); }
    PacketType Type() const { return _type; }

    // False when the packet is none of the kind; it is not called then.
    bool Call(const PacketPtr& packet) const { return _call(packet.get()); }

    // The same, and then something more.
    PacketCallback Then(std::function<void()> next) const {
        PacketCallback both = *this;
        both._call = [first = _call, next = std::move(next)](IPacketData* packet) {
            if (!first(packet)) return false;
            next();
            return true;
        };
        return both;
    }

  private:
    template <class P>
    PacketCallback(int, std::function<void(P&)> call)
        : _type(P::Type), _call([call = std::move(call)](IPacketData* packet) {
              P* typed = dynamic_cast<P*>(packet);
              if (typed) call(*typed);
              return typed != nullptr;
          }) {}

    PacketType _type{};
    std::function<bool(IPacketData*)> _call;
};

}  // namespace vyr
