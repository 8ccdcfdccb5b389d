// What the server draws or counts anew each day: the store's random goods, and the broadcast league's units.
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "net/OnceRequestManager.h"
#include "net/packets/OnAirPackets.h"

namespace vyr {

void ClientStoreRandomGoodsInstance::RefreshCheck(std::function<void(bool)> end) {
    if (!end) end = [](bool) {};
    if (CommonDataTypeExtension::IsSameDay(CheckDate, InfoManager::Now())) return end(true);
    if (!_fetch.Begin(std::move(end))) return;
    RandomGoodList.Clear();
    OnceRequestManager& once = *OnceRequestManager::GetInstance();
    once.RequestCheck(PacketType::StoreGetLimits, [&once, waiting = _fetch.Running()] {
        once.Clear(PacketType::StoreGetRandomGoods);
        once.RequestCheck(PacketType::StoreGetRandomGoods, [waiting] { waiting->End(true); });
    });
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
    int16_t day = info->Season->GetDayId(InfoManager::Now());
    if (day == _lastCheckDayId) return end();
    if (!_fetch.Begin(std::move(end))) return;
    OnceRequestManager& once = *OnceRequestManager::GetInstance();
    once.Clear(PacketType::OnAirGetTvUnitStats);
    once.RequestCheck(PacketType::OnAirGetTvUnitStats, [day, waiting = _fetch.Running()] {
        if (MyPlayer()) MyPlayer()->VyrTvUnitStat->_lastCheckDayId = day;
        waiting->End();
    });
}

}  // namespace vyr
