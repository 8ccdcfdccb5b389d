// What the server's packets change in the player. Each change is told once, whether its packet comes as an
// answer, as a page of a fetch, or unasked:
//
//   void AddClanAnswers(Answers& all) {
//       all.On([](const ResponseClanJoin& answer, ClientPlayerInstance& player) { … });
//       all.On([](const RequestClanKick& order, const ResponseClanKick&, ClientPlayerInstance& player) { …
//       }); all.Push([](const ResponseClanChangeExp& push, ClientPlayerInstance& player) { … });
//   }
//
// The `Rewards` of an answer need no line: the player has them before the line runs. Lists have no absent
// records. Client/Ask.h applies answers, PlayerPushes what comes unasked, PlayerFetches what is fetched once
// a login; who takes packets by a listener calls Answers::Apply himself.
#pragma once
#include <functional>

#include "net/Packet.h"

namespace vyr {

class ClientPlayerInstance;

class Answers {
  public:
    using Player = ClientPlayerInstance;

    // What nobody has written anything about changes nothing. Without an order, only what needs none.
    static void Apply(const IPacketData& answer, Player& player, const IPacketData* order = nullptr);
    static const std::vector<PacketType>& Pushes();  // the packets that come unasked

    template <class F>
    void On(F apply) {
        AddLine(std::function(std::move(apply)));
    }
    template <class F>
    void Push(F apply) {
        _pushes.push_back(AddLine(std::function(std::move(apply))));
    }

  private:
    using Line = std::function<void(const IPacketData& answer, Player& player, const IPacketData* order)>;
    static const Answers& All();

    template <class Answer>
    PacketType AddLine(std::function<void(const Answer&, Player&)> apply) {
        _lines.Add(Answer::Type,
                   [apply = std::move(apply)](const IPacketData& answer, Player& player, const IPacketData*) {
                       apply(static_cast<const Answer&>(answer), player);
                   });
        return Answer::Type;
    }
    template <class Order, class Answer>
    PacketType AddLine(std::function<void(const Order&, const Answer&, Player&)> apply) {
        static_assert(Order::Type == Answer::Type);
        _lines.Add(Answer::Type, [apply = std::move(apply)](const IPacketData& answer, Player& player,
                                                            const IPacketData* order) {
            if (order) apply(static_cast<const Order&>(*order), static_cast<const Answer&>(answer), player);
        });
        return Answer::Type;
    }

    Dict<PacketType, Line> _lines;
    std::vector<PacketType> _pushes;
};

}  // namespace vyr
