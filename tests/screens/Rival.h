// A second player at the same server, without screens. He does what he likes: looks for an opponent, comes
// into the room of the first one, plays, gives up, or is gone in the middle of it.
#pragma once
#include "../net/ServerGuest.h"
#include "core/common/SeededRandom.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/account/TestAccount.h"

namespace vyr {

class Rival {
  public:
    Rival(LocalServer& server, DateTime now, std::function<void()> step) : _guest(server, std::move(step)) {
        AccountStore::NewAccount account = MakeTestAccount(server.Accounts(), now, false, "Juno");
        RequestAccountLogin login;
        login.PlayerId = account.Id;
        login.IdKey = account.IdKey;
        _guest.Send(login);
    }
    bool IsConnected() const { return _guest.IsConnected(); }

    // Whatever was shown is seen at once.
    void Watch() {
        _guest.TakeAll();
        bool hasNews = std::ranges::any_of(std::exchange(_guest.Received, {}), [](const auto& packet) {
            return packet.Data && packet.Data->DataType() == PacketType::BattleNotice;
        });
        if (!hasNews) return;
        for (BattleGameState state : EnumMembers<BattleGameState>()) Play(VyrBattleOrderReady{state});
    }
    void WatchLoading() { Play(VyrBattleOrderReady{BattleGameState::Loading}); }
    // The room is that of the first player, if he has one.
    std::string Act(SeededRandom& random, const std::string& room) {
        switch (random.Next(12)) {
            case 0: return _guest.Leave(), "is gone";
            case 1: return Play(VyrBattleOrderGiveUp()), "gives up";
            case 2: return _guest.Send(RequestRealPvpStartCancel()), "looks no longer";
            case 3: return Send<RequestBattleRoomOrderLeave>(room), "leaves the room";
            case 4:
            case 5:
            case 6: return Send<RequestBattleRoomOrderJoin>(room), "comes into the room";
            case 7:
            case 8: return Send<RequestBattleRoomOrderReady>(room), "is ready";
            default: return LookForOpponent(), "looks for an opponent";
        }
    }
    void LookForOpponent() {
        RequestRealPvpStart order;
        order.DeckType = DeckType::Normal_1;
        _guest.Send(order);
    }

  private:
    template <class Order>
    void Play(const Order& data) {
        RequestBattleOrder order;
        order.OrderData = data;
        _guest.Send(order);
    }
    template <class Order>
    void Send(const std::string& room) {
        Order order;
        order.RoomCode = room;
        if constexpr (requires { order.UseDeckType; }) order.UseDeckType = DeckType::Normal_1;
        if constexpr (requires { order.IsReady; }) order.IsReady = true;
        _guest.Send(order);
    }

    ServerGuest _guest;
};

}  // namespace vyr
