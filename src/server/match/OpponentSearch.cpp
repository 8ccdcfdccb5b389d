/*
 * Keeps the queue of players who wait for a live match and picks pairs out of it. Begin puts a
 * player at the end, and each call of Find first drops those whose squad can no longer play, then
 * goes through the rest from the front. A visitor gets the nearest player within his range, or the
 * computer once his patience is over. Find takes whoever it returns out of the queue, so the
 * caller can repeat it until nothing comes back.
 */
#include "server/match/OpponentSearch.h"

#include "data/load/InfoManager.h"
#include "data/tables/RealPvpInfo.h"
#include "server/LocalServer.h"
#include "server/league/Rankings.h"
#include "server/match/SquadCheck.h"

namespace vyr {

namespace {

// Those of the league have points of their own.
struct Standing {
    uint8_t TierIndex;
    int32_t LadderPoint;
    int32_t LeaguePoint;
    bool IsInLeague() const { return TierIndex > InfoManager::RealPvpInfo().FinalTier->TierIndex; }
};

Standing StandingOf(const SeasonRealPvpInstance& season) {
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    return {season.TierIndex, info.GetTierRangePoint(season.TierIndex, season.TierPoint), season.PvpPoint};
}

const std::vector<RealPvpInfo::MatchRange>& RangesOf(const Standing& standing) {
    return InfoManager::RealPvpInfo().GetTierData(standing.TierIndex).TierRanges;
}

// How far apart they are; none: too far, after so many seconds.
std::optional<int32_t> DistanceOf(const Standing& one, const Standing& other, double seconds) {
    // League points count only if both are in the league; otherwise the ladder points do. The
    // range is that of the first one and the difference keeps its sign for the test: 1200 against
    // 1150 is tested as -50 and returned as 50. So one may find the other and not be found by him.
    bool isLeague = one.IsInLeague() && other.IsInLeague();
    const auto& ranges = isLeague ? InfoManager::RealPvpInfo().League.LeagueRanges : RangesOf(one);
    int32_t apart = isLeague ? other.LeaguePoint - one.LeaguePoint : other.LadderPoint - one.LadderPoint;
    if (!RealPvpInfo::GetMatchRange(ranges, static_cast<float>(seconds)).IsInRange(apart))
        return std::nullopt;
    return std::abs(apart);
}

}  // namespace

void OpponentSearch::Begin(Peer& peer, DeckType deck) {
    const PlayerAccount& account = peer.Account();
    // Throws before Stop, so a refused squad leaves an earlier wait as it was. A successful Begin
    // replaces that wait and starts at the end of the queue with no time waited.
    SquadCheck::ToPlay(account, deck);
    Stop(account.Player->Id);
    const auto& season = *Rankings(_server).RealSeason(peer.Account());
    const RealPvpInfo::TierBasic& tier = InfoManager::RealPvpInfo().GetTierData(season.TierIndex);
    _waiting.push_back({account.Player->Id, peer.RequestId(), deck, _server.Steady(),
                        static_cast<double>(tier.BotMatchTime.GetRandom())});
}

void OpponentSearch::Stop(uint32_t playerId) {
    std::erase_if(_waiting, [=](const Visitor& visitor) { return visitor.PlayerId == playerId; });
}

std::optional<OpponentSearch::Pair> OpponentSearch::Find() {
    DropUnready();
    for (size_t i = 0; i < _waiting.size(); i++) {
        if (std::optional<size_t> other = FindOpponent(_waiting[i])) {
            Visitor second = Take(*other);
            // Taking the other one first moves up those behind him. With i at 2 and the other at
            // 0, the first visitor now stands at 1; with the other at 4 he is still at 2.
            return Pair{Take(i - (*other < i)), second};
        }
        if (IsComputerDue(_waiting[i])) return Pair{Take(i), std::nullopt};
    }
    return std::nullopt;
}

// A squad may have changed while its player waited.
void OpponentSearch::DropUnready() {
    std::erase_if(_waiting, [this](const Visitor& visitor) {
        try {
            SquadCheck::ToPlay(*_server.Accounts().Get(visitor.PlayerId, _server.Now()), visitor.Deck);
            return false;
        } catch (const Refusal& refusal) {
            if (std::shared_ptr<Peer> peer = _server.FindPeer(visitor.PlayerId)) {
                // Takes up the id of the request that began the wait, so that the refusal answers
                // that one. The visitor leaves the queue even if he has no connection.
                peer->BeginRequest(visitor.RequestId);
                peer->Refuse(refusal.Code);
            }
            return true;
        }
    });
}

std::optional<size_t> OpponentSearch::FindOpponent(const Visitor& visitor) const {
    auto standingOf = [this](const Visitor& one) {
        return StandingOf(*_server.Accounts().Get(one.PlayerId, _server.Now())->Season);
    };
    Standing own = standingOf(visitor);
    std::optional<size_t> nearest;
    int32_t least = 0;
    for (size_t i = 0; i < _waiting.size(); i++) {
        if (_waiting[i].PlayerId == visitor.PlayerId) continue;
        std::optional<int32_t> distance = DistanceOf(own, standingOf(_waiting[i]), SecondsOf(visitor));
        // Of equals the one who came first stays: distances of 30, 20 and 20 choose the second.
        if (!distance || (nearest && *distance >= least)) continue;
        nearest = i;
        least = *distance;
    }
    return nearest;
}

// While others are here, it waits until he could have met any of them.
bool OpponentSearch::IsComputerDue(const Visitor& visitor) const {
    double patience = visitor.Patience;
    if (_server.PlayerCount() > 1) {
        const auto& season = *_server.Accounts().Get(visitor.PlayerId, _server.Now())->Season;
        const RealPvpInfo::MatchRange& last = RangesOf(StandingOf(season)).back();
        // With a patience of 15 and a last range that starts at 30 and lasts 10, the computer
        // comes after 40 seconds; without other players, after 15.
        patience = std::max<double>(patience, last.ExSumTime + last.Time);
    }
    return SecondsOf(visitor) >= patience;
}

double OpponentSearch::SecondsOf(const Visitor& visitor) const {
    return (_server.Steady() - visitor.Since).TotalSeconds();
}

OpponentSearch::Visitor OpponentSearch::Take(size_t place) {
    Visitor taken = _waiting[place];
    _waiting.erase(_waiting.begin() + static_cast<std::ptrdiff_t>(place));
    return taken;
}

}  // namespace vyr
