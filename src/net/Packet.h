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

class Rewards;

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

// What is known of each packet by the type that the wire gives.
class Packet {
  public:
    // Empty ones to read into; none when there is no such packet.
    static PacketPtr MakeRequestPacket(PacketType type);
    static PacketPtr MakeResponsePacket(PacketType type);
    // What an answer gives the player; none for most.
    static std::shared_ptr<Rewards> RewardsOf(const IPacketData& answer);
    static void DropAbsentRecords(IPacketData& answer);  // out of its lists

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
        struct Answer {
            Maker Make;
            std::shared_ptr<Rewards> (*GetRewards)(const IPacketData&);
            void (*DropAbsentRecords)(IPacketData&);
        };
        template <class P>
        void AddOne() {
            Maker make = []() -> PacketPtr { return std::make_shared<P>(); };
            if constexpr (std::is_base_of_v<Request<P::Type>, P>)
                _requests.Add(P::Type, make);
            else
                _responses.Add(P::Type, {make, &GetRewards<P>, [](IPacketData& packet) {
                                             vyr::DropAbsentRecords(static_cast<P&>(packet));
                                         }});
        }
        template <class P>
        static std::shared_ptr<Rewards> GetRewards(const IPacketData& packet) {
            if constexpr (requires(const P& answer) { answer.Rewards; })
                return static_cast<const P&>(packet).Rewards;
            return nullptr;
        }
        Dict<PacketType, Maker> _requests;
        Dict<PacketType, Answer> _responses;
    };

  private:
    static const Table& All();
};

}  // namespace vyr
