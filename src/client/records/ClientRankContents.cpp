/*
 * Carries the season that a login tells into the rank content kept by the client. A new season id
 * drops the old rank and ranking list and fetches the detail again, while the same id keeps them.
 * The Season methods cast the shared base pointer to their own kind and give null when it does not
 * fit.
 */
#include "client/records/ClientRankContents.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"

namespace vyr {

void ClientRankContentBase::TakeSeason(const ClientRankContentBase& login) {
    // A login without a season only marks it as due; the former season and rank stay.
    _isSeasonDue = !login._season;
    if (_isSeasonDue) return;
    // Compared before _season is replaced, as afterwards the ids would always match.
    bool isSame = _season && _season->SeasonId == login._season->SeasonId;
    _season = login._season;
    RewardSeasonId = login.RewardSeasonId;
    if (isSame) return;
    MyRank = nullptr;
    ClearRankingList();
    RefreshSeasonDetail();
}

std::shared_ptr<SeasonPvpInstance> ClientRankContentInstance::Season() const {
    return std::dynamic_pointer_cast<SeasonPvpInstance>(_season);
}

int32_t ClientRankContentInstance::SeasonIndex() const { return Season() ? Season()->DivisionIndex : 0; }

// The division is settled anew each day.
bool ClientRankContentInstance::IsRefreshCheckDetail() const {
    return Season() && !CommonDataTypeExtension::IsSameDay(Season()->TierDate, InfoManager::Now());
}

// What a match brought that has ended meanwhile is still to be shown.
void ClientRankContentRealtimePvPInstance::TakeSeason(const ClientRankContentBase& login) {
    ClientRankContentBase::TakeSeason(login);
    const auto& told = static_cast<const ClientRankContentRealtimePvPInstance&>(login);
    // Without new rewards, the list and the last checked tier both stay as they were.
    if (told.TierRewardList.empty()) return;
    TierRewardList = told.TierRewardList;
    SetLastCheckTier(told.LastCheckTierIndex, told.LastCheckTierPoint);
}

std::shared_ptr<SeasonRealPvpInstance> ClientRankContentRealtimePvPInstance::Season() const {
    return std::dynamic_pointer_cast<SeasonRealPvpInstance>(_season);
}

int32_t ClientRankContentRealtimePvPInstance::SeasonIndex() const {
    return Season() ? Season()->TierIndex : 0;
}

}  // namespace vyr
