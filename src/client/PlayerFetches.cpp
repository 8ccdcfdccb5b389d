/*
 * Registers requests with the OnceRequestManager, each as a maker of the request and a handler for
 * what comes back. The handlers pass the answer to Answers::Apply, which changes the player. Those
 * of paged requests also report whether a packet was theirs and whether more pages follow.
 */
#include "client/PlayerFetches.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/answers/Answers.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "data/load/InfoManager.h"
#include "data/records/ItemInstances.h"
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

namespace {

using Page = OnceRequestManager::Page;

// The player is looked up when the answer comes, not when the handler is registered, so no handler
// holds a pointer that a new login makes stale. Without a player the answer is dropped.
void Apply(const IPacketData& answer) {
    if (ClientPlayerInstance* player = MyPlayer()) Answers::Apply(answer, *player);
}

template <class Order, class Answer>
void Single(OnceRequestManager& once) {
    once.Add(Order::Type, MakeEmpty<Order>, [](const Answer& answer) { Apply(answer); });
}

// Pages up to the one that says so.
template <class Answer>
void Paged(OnceRequestManager& once, OnceRequestManager::Maker make) {
    once.AddPaged(Answer::Type, std::move(make), [](const PacketPtr& packet) {
        auto page = std::dynamic_pointer_cast<Answer>(packet);
        // A packet of another class is reported as Other and changes nothing.
        if (!page) return Page::Other;
        Apply(*page);
        // Each page is applied before this test, so the last one counts too: three pages give
        // More, More, Last.
        return page->IsEndPage ? Page::Last : Page::More;
    });
}

PacketPtr AskForRandomGoods() {
    // Emptied once, as the request is made. Clearing at each page instead would lose the goods of
    // the page before.
    if (ClientPlayerInstance* player = MyPlayer()) player->StoreRandomGoods->RandomGoodList.Clear();
    auto order = std::make_shared<RequestStoreGetRandomGoods>();
    order->Now = InfoManager::Now();
    return order;
}

// They come in the form of the login's lists.
Page TakeEmoticons(const PacketPtr& packet) {
    auto page = std::dynamic_pointer_cast<ResponsePlayerLoadInstanceList>(packet);
    // The class alone does not tell this answer from a list of the login, so the contents decide.
    // An empty list is accepted too, or a player without emoticons would never finish the fetch.
    if (!page || (!page->Has<EmoticonInstance>() && !page->InstanceList.empty())) return Page::Other;
    Apply(*page);
    return Page::Last;
}

}  // namespace

void AddPlayerFetches(OnceRequestManager& once) {
    Single<RequestTournamentGetInfo, ResponseTournamentGetInfo>(once);
    Single<RequestGachaGetScheduleList, ResponseGachaGetScheduleList>(once);
    Single<RequestStoreGetPlayerShop, ResponseStoreGetPlayerShop>(once);
    Single<RequestGoodsMakeGetSchedule, ResponseGoodsMakeGetSchedule>(once);
    Single<RequestRealPvpGetMyTimeBox, ResponseRealPvpGetMyTimeBox>(once);
    Single<RequestDailyStageGetMine, ResponseDailyStageGetMine>(once);
    Single<RequestDayDungeonGetMyInfo, ResponseDayDungeonGetMyInfo>(once);
    Single<RequestMyRoomGetMyRooms, ResponseMyRoomGetMyRooms>(once);

    Paged<ResponsePlayerGetCharm>(once, MakeEmpty<RequestPlayerGetCharm>);
    Paged<ResponseOnAirGetTvUnitStats>(once, MakeEmpty<RequestOnAirGetTvUnitStats>);
    Paged<ResponseStoreGetLimits>(once, MakeEmpty<RequestStoreGetLimits>);
    // Has a maker of its own, since the request carries the present time and the old goods must go
    // first.
    Paged<ResponseStoreGetRandomGoods>(once, AskForRandomGoods);
    Paged<ResponsePackageGetMine>(once, MakeEmpty<RequestPackageGetMine>);
    Paged<ResponsePieceRecycleGetList>(once, MakeEmpty<RequestPieceRecycleGetList>);
    Paged<ResponseMyRoomGetMyInventory>(once, MakeEmpty<RequestMyRoomGetMyInventory>);
    Paged<ResponseMyRoomGetMyObjects>(once, MakeEmpty<RequestMyRoomGetMyObjects>);
    // Not done by Paged, which would register the entry under the answer's type and accept any
    // list of that class.
    once.AddPaged(PacketType::RealPvpEmoticonGetList, MakeEmpty<RequestRealPvpEmoticonGetList>,
                  TakeEmoticons);
}

}  // namespace vyr
