// What the server draws or counts anew each day: the store's random goods, and the broadcast league's units.
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/answers/Answers.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "net/NetworkManager.h"
#include "net/OnceRequestManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/StorePackets.h"

namespace vyr {

void ClientStoreRandomGoodsInstance::RefreshCheck(std::function<void(bool)> end) {
    // An empty function would throw when called, so it is replaced before the first path that
    // calls it.
    if (!end) end = [](bool) {};
    if (CommonDataTypeExtension::IsSameDay(CheckDate, InfoManager::Now())) return end(true);
    if (!_fetch.Begin(std::move(end))) return;
    // This comes after Begin has agreed, so a call that starts no fetch of its own does not empty
    // the list under the one that runs.
    RandomGoodList.Clear();
    OnceRequestManager& once = *OnceRequestManager::GetInstance();
    // The goods are asked for only once the limits are there. The handlers hold the waiting
    // callers and not this object, which belongs to a player who may be gone by then.
    once.RequestCheck(PacketType::StoreGetLimits, [&once, waiting = _fetch.Running()] {
        once.Clear(PacketType::StoreGetRandomGoods);
        once.RequestCheck(PacketType::StoreGetRandomGoods, [waiting] { waiting->End(true); });
    });
}

// The new goods come before the answer. Nothing here belongs to the store's screen, which may close meanwhile.
static ListenerHandle ListenToNewGoods() {
    return NetworkManager::GetInstance()->SetListener([isFirst = true](const PacketPtr& packet) mutable {
        auto page = std::dynamic_pointer_cast<ResponseStoreGetRandomGoods>(packet);
        if (!page || !MyPlayer()) return;
        // Only the first page empties the list, so a second one adds to it. As long as no page has
        // come, the old goods stay.
        if (std::exchange(isFirst, false)) MyPlayer()->StoreRandomGoods->RandomGoodList.Clear();
        Answers::Apply(*page, *MyPlayer());
    });
}

void ClientStoreRandomGoodsInstance::ForceChange(StoreTabType tab, int32_t price) {
    RequestStoreForceChangeRandomGoods order;
    order.StoreType = tab;
    order.NextPrice = price;
    // The listener is set up while the handler is built, thus before the order goes out, and no
    // early page is missed. The handler owns the handle, so it lives as long as the handler does.
    Ask(order, [listener = ListenToNewGoods()] { PlayerNews::Note(PlayerPart::Store); });
}

std::shared_ptr<VyrTvUnitStatInstance> ClientVyrTvUnitStatInstance::GetUnitStat(int32_t classId) const {
    const auto* stat = VyrTvUnitStatList.Find(classId);
    return stat ? *stat : nullptr;
}

int32_t ClientVyrTvUnitStatInstance::GetLevel(int32_t classId) const {
    auto stat = GetUnitStat(classId);
    return stat ? stat->StatLevel : 0;
}

void ClientVyrTvUnitStatInstance::RefreshCheck(std::function<void()> end) {
    if (!end) end = [] {};
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    // Without a league there is nothing to fetch.
    if (!info || !info->Season) return end();
    Day day(info->Season->SeasonId, info->Season->GetDayId(InfoManager::Now()), info->CurrentDayId);
    // Before the first fetch the optional is empty and equals no day. Later a change in one of the
    // three parts is enough: from (7, 3, 3) to (7, 3, 4) the units are fetched again within the
    // same season and clock day.
    if (day == _lastCheckDay) return end();
    if (!_fetch.Begin(std::move(end))) return;
    OnceRequestManager& once = *OnceRequestManager::GetInstance();
    once.Clear(PacketType::OnAirGetTvUnitStats);
    // The day is the one from when the request began. If it turns while the answer is under way,
    // the next check sees a difference and fetches again.
    once.RequestCheck(PacketType::OnAirGetTvUnitStats, [day, waiting = _fetch.Running()] {
        // The day is noted before the callers hear of it, so a check made from within their
        // callback finds it done.
        if (MyPlayer()) MyPlayer()->VyrTvUnitStat->_lastCheckDay = day;
        waiting->End();
    });
}

}  // namespace vyr
