// The packets that go between the game and its server. A packet is one struct with one line of fields:
//
//   struct RequestStageEnter : Request<PacketType::StageEnter> {
//       int32_t StageClassId = 0;
//       As<uint8_t, vyr::BattleType> BattleType{};
//       FIELDS(StageClassId, BattleType)           // none: FIELDS()
//   };
//   struct ResponseStageEnter : Response<PacketType::StageEnter> { ... };
//
// One whose form depends on its contents writes Serialize and Deserialize itself and adds NAMED_FIELDS(...)
// for the log. Each family of packets is a pair of files in net/packets, whose .cpp lists them for the
// registry.
#pragma once
#include <memory>
#include <string>

#include "core/common/SerializeData.h"
#include "net/PacketType.h"

namespace vyr {

class IPacketData : public SerializeData {
  public:
    virtual PacketType DataType() const = 0;
    virtual void VisitFields(FieldVisitor& visitor) = 0;

    std::string Name() const { return EnumName(DataType()); }
    std::string ToString() const { return LogText::Of(*this); }  // for the log: its secrets are masked
};

using PacketPtr = std::shared_ptr<IPacketData>;

// From the game to the server.
template <PacketType T>
class Request : public IPacketData {
  public:
    static constexpr PacketType Type = T;
    PacketType DataType() const override { return T; }
};

// From the server to the game: the answer to the request of the same type, or a push.
template <PacketType T>
class Response : public IPacketData {
  public:
    static constexpr PacketType Type = T;
    PacketType DataType() const override { return T; }
};

// Makes empty packets to read into, by the type that the wire gives.
class Packet {
  public:
    static PacketPtr MakeRequestPacket(PacketType type);  // none when there is no such packet
    static PacketPtr MakeResponsePacket(PacketType type);

    // A family gives its packets: table.Add<RequestStageEnter, ResponseStageEnter, ...>()
    class Table {
      public:
        template <class... Packets>
        void Add() {
            (AddOne<Packets>(), ...);
        }

      private:
        friend class Packet;
        using Maker = PacketPtr (*)();
        template <class P>
        void AddOne() {
            Maker maker = []() -> PacketPtr { return std::make_shared<P>(); };
            (std::is_base_of_v<Request<P::Type>, P> ? _requests : _responses).Add(P::Type, maker);
        }
        Dict<PacketType, Maker> _requests;
        Dict<PacketType, Maker> _responses;
    };

  private:
    static const Table& All();
};

}  // namespace vyr
