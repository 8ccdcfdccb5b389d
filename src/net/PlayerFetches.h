// What the game fetches once a login, and what the answers do to the player's state. See OnceRequestManager.h
// for when, and PlayerPushes.h for the player's type.
#pragma once
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "net/NetworkManager.h"
#include "net/OnceRequestManager.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/GoodsMakePackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/PackagePackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/StorePackets.h"
#include "net/packets/TournamentPackets.h"

namespace vyr {

// Tells OnceRequestManager how each fetch is asked for and how its answer changes the player.
// Construction only registers; a request is made when SendNext reaches its type, and made anew
// after each new login. Single serves a fetch with one answer, Paged one whose apply runs for each
// page. Both look the player up when a packet comes, not when the fetch is registered.
template <class Player>
class PlayerFetches {
  public:
    // The handlers given to once capture this object and use net and once later, so all three must
    // live as long as a handler can still be called.
    PlayerFetches(NetworkManager& net, OnceRequestManager& once, std::function<Player*()> player)
        : _net(net), _once(once), _player(std::move(player)) {
        // The order of these calls does not set the order of sending: fetches run in the order in
        // which they are asked for.
        FetchContents();
        FetchStore();
        FetchRoom();
    }
    PlayerFetches(const PlayerFetches&) = delete;  // its handlers know where it is

  private:
    // One answer.
    template <class Order, class Answer, class F>
    void Single(F apply) {
        // The parameter type Answer is what PacketCallback checks a packet against. With no player
        // the answer changes nothing, but it still counts as taken, so the fetch ends and its
        // waiters are called.
        _once.Add(Order::Type, MakeEmpty<Order>, [this, apply](const Answer& answer) {
            if (Player* player = _player()) apply(answer, *player);
        });
    }
    // Pages up to the one that says so.
    template <class Page, class F>
    void Paged(OnceRequestManager::Maker make, F apply) {
        // Registered under the type of the page, since the request is hidden inside make; make
        // must therefore build the request of that same type.
        _once.AddPaged(Page::Type, std::move(make), [this, apply](const Page& page) {
            if (Player* player = _player()) apply(page, *player);
            return page.IsEndPage;
        });
    }

    void FetchContents() {
        // The pages must come here and not to the handler of charms that come unasked.
        auto askForCharms = [this] {
            // Switched on when the request is made and not at registration, so a fetch that still
            // waits in the queue has no effect on charms that come unasked.
            _net.SetIsIgnoreUniquePacket(true);
            return MakeEmpty<RequestPlayerGetCharm>();
        };
        Paged<ResponsePlayerGetCharm>(askForCharms, [this](const auto& page, Player& player) {
            for (const auto& charm : page.CharmList) player.AddCharm(charm);
            // The end page can carry charms too, so they are added before the switch goes back.
            if (page.IsEndPage) _net.SetIsIgnoreUniquePacket(false);
        });
        Single<RequestTournamentGetInfo, ResponseTournamentGetInfo>(
            [](const auto& answer, Player& player) { player.SetTournament(answer.Tournament); });
        Single<RequestGachaGetScheduleList, ResponseGachaGetScheduleList>(
            [](const auto& answer, Player& player) {
                // A null list leaves the schedules as they are, while an empty one clears them. A
                // player with three schedules keeps three after null and has none after an empty
                // list.
                if (answer.GachaSchedules.IsNull()) return;
                // Cleared first so that schedules which the answer no longer names disappear.
                player.GachaScheduleList.Clear();
                for (const auto& schedule : answer.GachaSchedules) player.AddGachaSchedule(schedule);
            });
        Paged<ResponseOnAirGetTvUnitStats>(
            MakeEmpty<RequestOnAirGetTvUnitStats>, [](const auto& page, Player& player) {
                // Each entry's key is read through its pointer, so none may be null here. Nothing
                // is cleared between pages, and the stats of all pages gather in one list.
                for (const auto& stat : page.TvUnitStats)
                    player.VyrTvUnitStat.VyrTvUnitStatList.Set(stat->UnitClassId, stat);
            });
        Single<RequestRealPvpGetMyTimeBox, ResponseRealPvpGetMyTimeBox>(
            [](const auto& answer, Player& player) {
                // Only the slots named in the answer are updated; nothing is reset first.
                for (const auto& slot : answer.TimeBoxList) player.UpdateTimeBoxSlot(slot);
            });
        // Later emoticons come in the same form.
        auto takeEmoticons = [this](const ResponsePlayerLoadInstanceList& page) {
            // These pages do not go through Paged, which would register them under the type of
            // ResponsePlayerLoadInstanceList and not under RealPvpEmoticonGetList.
            if (Player* player = _player()) {
                page.ForEach<EmoticonInstance>(
                    [&](const auto& emoticon) { player->UpdateEmoticon(emoticon); });
            }
            return true;
        };
        _once.AddPaged(PacketType::RealPvpEmoticonGetList, MakeEmpty<RequestRealPvpEmoticonGetList>,
                       takeEmoticons, true);
        Single<RequestDailyStageGetMine, ResponseDailyStageGetMine>(
            [](const auto& answer, Player& player) { player.SetDailyStage(answer.DailyStage); });
        Single<RequestDayDungeonGetMyInfo, ResponseDayDungeonGetMyInfo>(
            [](const auto& answer, Player& player) { player.SetPlayerDayDungeon(answer.DayDungeon); });
    }

    void FetchStore() {
        // ReLoginCheck moves this type to the front, so after a reconnection the limits are asked
        // for before the other fetches, packages among them.
        Paged<ResponseStoreGetLimits>(MakeEmpty<RequestStoreGetLimits>, [](const auto& page, Player& player) {
            for (const auto& limit : page.StoreBuyLimits) player.UpdateStoreBuyLimit(limit);
        });
        auto askForRandomGoods = [this] {
            // Cleared when the request is made and not when a page comes, because the page handler
            // runs once for each page. With pages of 10 and 5 different goods, clearing there
            // would leave 5 and not 15.
            if (Player* player = _player()) player->StoreRandomGoods.RandomGoodList.Clear();
            auto order = std::make_shared<RequestStoreGetRandomGoods>();
            // Read each time the request is made; a value taken at registration would be old by
            // the time it is sent.
            order->Now = InfoManager::Now();
            return order;
        };
        Paged<ResponseStoreGetRandomGoods>(askForRandomGoods, [](const auto& page, Player& player) {
            for (const auto& goods : page.RandomGoods)
                player.StoreRandomGoods.RandomGoodList.Set(goods->StoreClassId, goods);
            // Set with the last page only, so a new CheckDate is not seen beside a list that is
            // still half filled.
            if (page.IsEndPage) player.StoreRandomGoods.CheckDate = page.CheckDate;
        });
        Single<RequestStoreGetPlayerShop, ResponseStoreGetPlayerShop>(
            [](const auto& answer, Player& player) { player.SetPlayerShop(answer.PlayerShop); });
        // Nothing is cleared before packages are added. A repeated fetch relies on the empty
        // player with which a new login begins.
        Paged<ResponsePackageGetMine>(MakeEmpty<RequestPackageGetMine>, [](const auto& page, Player& player) {
            for (const auto& package : page.PackageList) player.AddPackage(package);
        });
        Paged<ResponsePieceRecycleGetList>(MakeEmpty<RequestPieceRecycleGetList>,
                                           [](const auto& page, Player& player) {
                                               for (const auto& recycle : page.PieceRecycles)
                                                   player.AddPieceRecycle(recycle);
                                           });
        Single<RequestGoodsMakeGetSchedule, ResponseGoodsMakeGetSchedule>(
            [](const auto& answer, Player& player) {
                // One answer fills two separate things, the schedules and the player's own makes;
                // an empty list leaves its part unchanged.
                for (const auto& schedule : answer.Schedules) player.AddGoodMakeScheduleList(schedule);
                for (const auto& make : answer.PlayerGoodsMakes) player.UpdatePlayerGoodMake(make);
            });
    }

    void FetchRoom() {
        Single<RequestMyRoomGetMyRooms, ResponseMyRoomGetMyRooms>([](const auto& answer, Player& player) {
            // The property may be absent from an answer; the player then keeps the present one,
            // and the rooms are still updated.
            if (answer.MyRoomProperty) player.SetMyRoomProperty(answer.MyRoomProperty);
            for (const auto& room : answer.MyRooms) player.UpdateMyRoom(room);
        });
        Paged<ResponseMyRoomGetMyInventory>(MakeEmpty<RequestMyRoomGetMyInventory>,
                                            [](const auto& page, Player& player) {
                                                for (const auto& item : page.InventoryList)
                                                    player.UpdateMyRoomInventory(item);
                                            });
        Paged<ResponseMyRoomGetMyObjects>(MakeEmpty<RequestMyRoomGetMyObjects>,
                                          [](const auto& page, Player& player) {
                                              for (const auto& object : page.ObjectList) {
                                                  // Skipped only when both ids are 0. RoomId 0 with
                                                  // ClassId 15 is passed on, and so is RoomId 3 with
                                                  // ClassId 0.
                                                  if (object->RoomId != 0 || object->ClassId != 0)
                                                      player.UpdateMyRoomObject(object);
                                              }
                                          });
    }

    NetworkManager& _net;
    OnceRequestManager& _once;
    // Called again for every packet, and its result is not kept, so a player replaced between two
    // pages is found. It may return null, which each handler tests before it changes anything.
    std::function<Player*()> _player;
};

}  // namespace vyr
