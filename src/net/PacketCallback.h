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
    requires(!std::is_same_v<F, PacketCallback>) PacketCallback(F call)
        : PacketCallback(0, std::function(std::move(call))) {}

    explicit operator bool() const { return static_cast<bool>(_call); }
    PacketType Type() const { return _type; }

    // False when the packet is none of the kind; it is not called then.
    bool Call(const PacketPtr& packet) const { return _call(packet); }

    // Takes a kind that is known only now.
    static PacketCallback For(PacketType type, std::function<void(const PacketPtr&)> call) {
        PacketCallback callback;
        callback._type = type;
        callback._call = [type, call = std::move(call)](const PacketPtr& packet) {
            bool isExpected = packet && packet->DataType() == type;
            if (isExpected) call(packet);
            return isExpected;
        };
        return callback;
    }

    // The same, and then something more.
    PacketCallback Then(std::function<void()> next) const {
        PacketCallback both = *this;
        both._call = [first = _call, next = std::move(next)](const PacketPtr& packet) {
            if (!first(packet)) return false;
            next();
            return true;
        };
        return both;
    }

  private:
    template <class P>
    PacketCallback(int, std::function<void(P&)> call)
        : _type(P::Type), _call([call = std::move(call)](const PacketPtr& packet) {
              P* typed = dynamic_cast<P*>(packet.get());
              if (typed) call(*typed);
              return typed != nullptr;
          }) {}

    PacketType _type{};
    std::function<bool(const PacketPtr&)> _call;
};

}  // namespace vyr
