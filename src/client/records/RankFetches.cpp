// What ranked contents fetch: the season, rankings, opponents and today's pair of schools.
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/StatLimits.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/RealPvpInfo.h"
#include "net/NetworkManager.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/UnitPackets.h"
#include "net/web/RankMessages.h"

namespace vyr {

namespace {

constexpr double ReuseMinutes = 5;
constexpr int32_t PageSize = StatLimits::Game::PvPRankingGetCount;

// Five minutes are passed on as 60 * 5 = 300.
bool IsRecent(DateTime time) { return !InfoManager::IsOld(time, 60 * ReuseMinutes); }

}  // namespace

// The contents live with the player, who may be another one when the answer comes: so handlers hold them.

void ClientRankContentBase::RefreshCurrentSeason(End end) {
    // The season is fetched if there is none, if the clock points to another one, if the last
    // login could not bring it, or if the kind of content has a reason of its own. Otherwise the
    // end is called at once, before this method returns.
    uint32_t seasonId = SeasonBasicInstance::GetPvpSeasonId(Type(), InfoManager::Now());
    bool isCurrent = _season && _season->SeasonId == seasonId && !_isSeasonDue;
    if (isCurrent && !IsRefreshCheckDetail()) return end ? end(true) : void();
    // Begin takes the callback in either case. When it declines, nothing more is sent from here.
    if (!_seasonFetch.Begin(std::move(end))) return;
    RequestPvpGetInfo order;
    order.ContentType = Type();
    order.SeasonId = seasonId;
    auto waiting = _seasonFetch.Running();
    Ask(
        order,
        [self = shared_from_this(), waiting](const ResponsePvpGetInfo& answer) {
            // Rank and ranking belong to the season before. Both become null rather than empty, so
            // the next refresh fetches them even if the last fetch was less than five minutes ago.
            self->MyRank = nullptr;
            self->ClearRankingList();
            self->RewardSeasonId = answer.RewardSeasonId;
            self->_season = answer.SeasonPvp;
            self->_isSeasonDue = false;
            // The hook runs when the new season is in place, and the callers come last, so they
            // see everything already changed.
            self->RefreshSeasonDetail();
            waiting->End(true);
        },
        [waiting](ResultCode code) {
            // A refusal leaves the old season, rank and ranking untouched.
            ShowRefusal(code);
            waiting->End(false);
        });
}

void ClientRankContentBase::RefreshMyRank(uint32_t seasonId, End end) {
    // The season id is not compared here. A rank from an earlier season goes away because
    // RefreshCurrentSeason drops it, so that one has to run first.
    if (MyRank && IsRecent(_lastMyRankTime)) return end ? end(true) : void();
    if (!_rankFetch.Begin(std::move(end))) return;
    WebRequestRankGetPlayer order;
    order.ContentType = Type();
    order.SeasonId = seasonId;
    order.DivisionIndex = SeasonIndex();
    order.PlayerId = MyPlayer()->Id;
    // Answer and refusal both end here. A refusal stores null and still reports true, so callers
    // must look at MyRank before they use it. As null never counts as fetched, the next call asks
    // again whatever the time says.
    auto take = [self = shared_from_this(),
                 waiting = _rankFetch.Running()](std::shared_ptr<WebResponseRankGetPlayer> rank) {
        self->MyRank = std::move(rank);
        self->_lastMyRankTime = InfoManager::Now();
        waiting->End(true);
    };
    Ask(
        order,
        [take](const WebResponseRankGetPlayer& answer) {
            take(std::make_shared<WebResponseRankGetPlayer>(answer));
        },
        [take](int32_t error) {
            ShowRefusal(error);
            take(nullptr);
        });
}

void ClientRankContentBase::RefreshRankingListCheck(uint32_t seasonId, End end) {
    // Null means never fetched, while an empty list is a valid answer and is kept for five minutes
    // like a full one.
    if (!RankingList.IsNull() && IsRecent(_lastRankingTime)) return end ? end(true) : void();
    if (!_rankingFetch.Begin(std::move(end))) return;
    RankingList.clear();
    WebRequestRankGetList order;
    order.ContentType = Type();
    order.SeasonId = seasonId;
    order.DivisionIndex = RankingIndex();
    order.Count = PageSize;
    auto waiting = _rankingFetch.Running();
    Ask(
        order,
        [self = shared_from_this(), waiting](const WebResponseRankGetList& answer) {
            // The time is set only on success. The first page also decides anew whether more can
            // follow, as an earlier list may have reached its end.
            self->_lastRankingTime = InfoManager::Now();
            self->AddRanking(answer.RankList);
            self->IsRankingEndPage = answer.IsEndPage || answer.RankList.empty();
            waiting->End(true);
        },
        [self = shared_from_this(), waiting](int32_t error) {
            self->ClearRankingList();  // an empty one would count as fetched
            ShowRefusal(error);
            waiting->End(false);
        });
}

// A refusal ends the list where it is.
void ClientRankContentBase::FetchNextRanking(uint32_t seasonId, End end) {
    constexpr size_t most = StatLimits::Game::PvPRankingGetMaxCount;
    // The length is checked before asking, so the last page may still carry the list past the
    // limit by part of a page.
    if (IsRankingEndPage || RankingList.size() >= most) return end ? end(false) : void();
    // This is the same waiting object as for the first page. The two fetches therefore never run
    // side by side, and no page is added to a list that is just being replaced.
    if (!_rankingFetch.Begin(std::move(end))) return;
    WebRequestRankGetList order;
    order.ContentType = Type();
    order.SeasonId = seasonId;
    order.DivisionIndex = RankingIndex();
    // The next page starts at the number of players held: with 40 in the list it asks from 40 on.
    // This holds only as long as nothing is filtered out of the list.
    order.StartIndex = static_cast<int32_t>(RankingList.size());
    order.Count = PageSize;
    auto waiting = _rankingFetch.Running();
    Ask(
        order,
        [self = shared_from_this(), waiting](const WebResponseRankGetList& answer) {
            self->AddRanking(answer.RankList);
            self->IsRankingEndPage = answer.IsEndPage || answer.RankList.empty();
            // An empty page both marks the end and tells the callers false, while a last page with
            // players on it still tells them true.
            waiting->End(!answer.RankList.empty());
        },
        [self = shared_from_this(), waiting](int32_t error) {
            // With the end marked, further calls return false at once and do not repeat the
            // refused request. What is already listed stays.
            self->IsRankingEndPage = true;
            ShowRefusal(error);
            waiting->End(false);
        });
}

void ClientRankContentBase::AddRanking(const Sequence<std::shared_ptr<PlayerPvpTargetInstance>>& page) {
    // Only the page is sorted, in a copy, and then appended: after places 1 to 3 a page with 5 and
    // 4 adds 4, then 5. The whole list is in order only if the pages come in order. Players with
    // the same place keep the order of the page.
    std::vector<std::shared_ptr<PlayerPvpTargetInstance>> sorted = page.Items();
    std::ranges::stable_sort(sorted, {}, [](const auto& player) { return player->Ranking; });
    RankingList.insert(RankingList.end(), sorted.begin(), sorted.end());
}

// One's own place is that of one's tier, but the ranking always shows the league.
int32_t ClientRankContentRealtimePvPInstance::RankingIndex() const {
    return InfoManager::RealPvpInfo().League.TierIndex;
}

// ---- opponents ----

void ClientRankContentPvPInstance::SetBattleTargetData(const ResponsePvpMatchStart& data) {
    // The packet comes as a const reference, so the content keeps a copy of its own for the match.
    BattleTargetData = std::make_shared<ResponsePvpMatchStart>(data);
}

void ClientRankContentPvPInstance::RefreshPvPTargetData(uint32_t seasonId, End end, bool forceRefresh) {
    // Opponents stay valid up to and including the time the server has set for the next change,
    // not for a fixed number of minutes. A forced refresh skips this test but still has to pass
    // Begin.
    bool isFresh = PvPTargetsData && PvPTargetsData->NextChangeTargetTime >= InfoManager::Now();
    if (isFresh && !forceRefresh) return end ? end(true) : void();
    if (!_targetsFetch.Begin(std::move(end))) return;
    WebRequestPvpGetTargets order;
    order.CurrentSeasonId = seasonId;
    order.DivisionIndex = SeasonIndex();
    // Without a season the points count as 0.
    order.PvpPoint = Season() ? Season()->PvpPoint : 0;
    // shared_from_this gives a pointer to the base, and the cast gets back to the class that has
    // the opponents. As with one's own rank, a refusal stores null and reports true, so callers
    // must check PvPTargetsData. The earlier opponents are gone then, and the next call fetches
    // again.
    auto take = [self = std::static_pointer_cast<ClientRankContentPvPInstance>(shared_from_this()),
                 waiting = _targetsFetch.Running()](std::shared_ptr<WebResponsePvpGetTargets> targets) {
        self->PvPTargetsData = std::move(targets);
        waiting->End(true);
    };
    Ask(
        order,
        [take](const WebResponsePvpGetTargets& answer) {
            take(std::make_shared<WebResponsePvpGetTargets>(answer));
        },
        [take](int32_t error) {
            ShowRefusal(error);
            take(nullptr);
        });
}

// ---- the daily match ----

void ClientRankContentDailyMatchInstance::SetMatchSchool(int32_t school1, int32_t school2) {
    SchoolId1 = school1;
    SchoolId2 = school2;
}

// With the school that the player supports the server tells how fit the units are for it, page by page.
static ListenerHandle ListenToDailyConditions() {
    // The pages only add, so the old conditions have to go first. This happens while the request
    // is being prepared, before it is sent, and needs a player who is logged in.
    MyPlayer()->ClearEventBuffCondition(BuffConditionType::Daily);
    return NetworkManager::GetInstance()->SetListener([](const PacketPtr& packet) {
        auto page = std::dynamic_pointer_cast<ResponseUnitGetBuffCondition>(packet);
        if (page && MyPlayer())
            MyPlayer()->AddEventBuffCondition(BuffConditionType::Daily, page->UnitConditions);
    });
}

void ClientRankContentDailyMatchInstance::RefreshDailyMatchInfoCheck(End end) {
    if (CommonDataTypeExtension::IsSameDay(_lastInfoTime, InfoManager::Now()))
        return end ? end(true) : void();
    // A school of 0 asks for the day's information without choosing one.
    RequestInfo(0, std::move(end));
}

void ClientRankContentDailyMatchInstance::ChooseSchool(int32_t schoolId, End end) {
    // The day is not checked here: a choice is sent even if today's information has already come.
    RequestInfo(schoolId, std::move(end));
}

void ClientRankContentDailyMatchInstance::RequestInfo(int32_t selectSchool, End end) {
    if (!_infoFetch.Begin(std::move(end))) return;
    RequestDailyMatchGetInfo order;
    order.Today = InfoManager::Now();
    order.SelectSchool = selectSchool;
    auto waiting = _infoFetch.Running();
    Ask(
        order,
        [self = std::static_pointer_cast<ClientRankContentDailyMatchInstance>(shared_from_this()), waiting,
         listener = ListenToDailyConditions()] {
            // Only a success marks the day as done. After a refusal the next check asks again on
            // the same day.
            self->_lastInfoTime = InfoManager::Now();
            waiting->End(true);
        },
        [waiting](ResultCode code) {
            ShowRefusal(code);
            waiting->End(false);
        });
}

// ---- tiers ----

void ClientRankContentRealtimePvPInstance::SetTierRewards(const Rewards& rewards,
                                                          ClientPlayerInstance& player) {
    TierRewardList = player.GetRewardList(&rewards);
}

void ClientRankContentRealtimePvPInstance::SetLastCheckTier(uint8_t index, int16_t point) {
    // Index and point are set together, since the next show needs both to know where to start.
    LastCheckTierIndex = index;
    LastCheckTierPoint = point;
}

}  // namespace vyr
