#include "client/records/ClientRankContents.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"

namespace vyr {

std::shared_ptr<SeasonPvpInstance> ClientRankContentInstance::Season() const {
    return std::dynamic_pointer_cast<SeasonPvpInstance>(_season);
}

int32_t ClientRankContentInstance::SeasonIndex() const { return Season() ? Season()->DivisionIndex : 0; }

// The division is settled anew each day.
bool ClientRankContentInstance::IsRefreshCheckDetail() const {
    return Season() && !CommonDataTypeExtension::IsSameDay(Season()->TierDate, InfoManager::Now());
}

std::shared_ptr<SeasonRealPvpInstance> ClientRankContentRealtimePvPInstance::Season() const {
    return std::dynamic_pointer_cast<SeasonRealPvpInstance>(_season);
}

int32_t ClientRankContentRealtimePvPInstance::SeasonIndex() const {
    return Season() ? Season()->TierIndex : 0;
}

}  // namespace vyr
