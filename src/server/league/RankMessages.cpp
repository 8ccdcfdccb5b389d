// Rankings, profiles, and whom a player can challenge.
#include "net/web/RankMessages.h"
#include "data/tables/RealPvpInfo.h"
#include "server/LocalServer.h"
#include "server/WebService.h"
#include "server/clan/Neighbours.h"
#include "server/league/Rankings.h"
#include "server/league/Rivals.h"

namespace vyr {

namespace {

// Answers web requests for ranking pages, single places, player profiles and the opponents on
// offer. Places and seasons come from Rankings objects made on the spot, which hold nothing but a
// reference to the server. Asking for a season there can end an old one, so even a request that
// looks like plain reading may change an account. The opponents handed out are also written down
// in the account, and the start of a match accepts just those.
constexpr double HoursOfOpponents = 6;

// Throws instead of returning null, so callers can use the account without a check.
std::shared_ptr<PlayerAccount> FindPlayer(LocalServer& server, uint32_t playerId, bool isBot) {
    std::shared_ptr<PlayerAccount> account = isBot ? server.Rivals().Get(playerId, server.Now())
                                                   : server.Accounts().FindOther(playerId, server.Now());
    if (!account) throw WebRefusal{WebPacketResult::FriendNotFound};
    return account;
}

WebResponseRankGetList RankPage(LocalServer& server, const WebRequestRankGetList& message) {
    constexpr int32_t mostOfPage = 100;
    // Checked before the casts below: a negative index would turn into a huge size_t.
    if (message.StartIndex < 0 || message.Count < 1 || message.Count > mostOfPage)
        throw WebRefusal{WebPacketResult::RequestError};
    auto start = static_cast<size_t>(message.StartIndex), count = static_cast<size_t>(message.Count);
    Rankings::Players players =
        Rankings(server).List(message.ContentType, message.DivisionIndex, start, count);
    WebResponseRankGetList answer;
    answer.RankList.Make().assign(players.begin(), players.end());
    // A page that is not full is the last. With 200 places and pages of 100, the page from 100 is
    // full and not marked as the end; the one from 200 is empty and is.
    answer.IsEndPage = players.size() < count;
    return answer;
}

// ---- profiles ----

std::shared_ptr<QzRankPlayer> PlaceOf(const std::shared_ptr<EndedSeason>& season, uint32_t playerId) {
    // Carries the numbers of the ended season alone; whatever else the entry has keeps its
    // default.
    auto place = std::make_shared<QzRankPlayer>();
    place->PlayerId = playerId;
    place->Point = season->Point;
    place->Ranking = season->Ranking;
    place->DivisionIndex = season->DivisionIndex;
    return place;
}

// The computer's players stand in every division: there they are shown where the one who asks meets them.
void DescribeSeasons(LocalServer& server, PlayerAccount& account, bool isBot, int32_t divisionOfViewer,
                     ProfileInstance& profile) {
    Rankings rankings(server);
    uint32_t id = account.Player->Id;
    // PvpSeason here and RealSeason below may close an old season and store it in EndedSeasons, so
    // both have to run before the ended seasons are read further down.
    const SeasonPvpInstance& season = *rankings.PvpSeason(account);
    profile.BestSeasonScore = season.HighestPoint;
    // Neighbours have real accounts but get their places the way the computer's players do. Find
    // still needs the plain isBot, since the ranking lists neighbours as players.
    bool isOfComputer = isBot || Neighbours::IsOne(server.Accounts(), id);
    int32_t division = isOfComputer ? divisionOfViewer : season.DivisionIndex;
    if (auto place = rankings.Find(RankContentType::Pvp, division, id, isBot)) {
        profile.CurrentSeason = std::make_shared<QzRankPlayer>(*place);
        // The points in the ranking can be higher than the season's own record, as those of
        // computer's players are worked out from the date and not from matches.
        profile.BestSeasonScore = std::max(profile.BestSeasonScore, place->Point);
    }
    const SeasonRealPvpInstance& real = *rankings.RealSeason(account);
    profile.CurrentRealTierIndex = real.TierIndex;
    profile.CurrentRealPoint = Rankings::PointOf(real);
    int32_t league = InfoManager::RealPvpInfo().League.TierIndex;
    // A place in the league replaces the tier and points just set from the player's own season.
    // Without one those values stay and the ranking is left unset.
    if (auto place = rankings.Find(RankContentType::RealPvp, league, id, isBot)) {
        profile.CurrentRealTierIndex = league;
        profile.CurrentRealPoint = place->Point;
        profile.CurrentRealRanking = place->Ranking;
    }

    const auto& ended = account.Contests->EndedSeasons;
    if (const auto* last = ended.Find(static_cast<uint8_t>(RankContentType::Pvp))) {
        profile.ExSeason = PlaceOf(*last, id);
        // The best score thus covers the running season and the last ended one, not those further
        // back.
        profile.BestSeasonScore = std::max(profile.BestSeasonScore, (*last)->Point);
    }
    if (const auto* last = ended.Find(static_cast<uint8_t>(RankContentType::RealPvp))) {
        profile.ExRealTierIndex = (*last)->TierIndex;
        profile.ExRealPoint = (*last)->Point;
        profile.ExRealRanking = (*last)->Ranking;
    }
}

void DescribeSquad(const PlayerAccount& account, ProfileInstance& profile) {
    // Relies on the account having a Normal_1 deck, for the result is used without a check.
    const DeckInstance& deck = *account.FindDeck(DeckType::Normal_1);
    profile.SchoolId = deck.School;
    profile.DeckUnits.Make();
    for (uint64_t id : deck.UnitIds) {
        // An id without a unit still adds a blank entry, so positions here match the positions in
        // the deck.
        ProfileDeckUnit shown;
        if (const auto* unit = account.Units.Find(id)) {
            shown.ClassId = (*unit)->ClassId();
            shown.TotalExp = (*unit)->TotalExp;
            shown.Rank = (*unit)->Rank();
            shown.Tier = (*unit)->Tier();
            shown.Equips = (*unit)->Equips;
        }
        profile.DeckUnits.push_back(shown);
    }
    if (const auto* coach = account.Coaches.Find(deck.CoachId)) {
        profile.DeckCoach = std::make_shared<ProfileDeckCoach>();
        profile.DeckCoach->ClassId = (*coach)->ClassId();
        profile.DeckCoach->TotalExp = (*coach)->TotalExp;
        profile.DeckCoach->Rank = (*coach)->Rank();
    }
}

int32_t PvpDivisionOf(LocalServer& server, uint32_t playerId) {
    // Going through PvpSeason gives the division of the running season, even if the player has not
    // looked at it yet. The number is copied out before the temporary account pointer is released.
    return Rankings(server).PvpSeason(*FindPlayer(server, playerId, false))->DivisionIndex;
}

WebResponseProfileGetPlayer Profile(LocalServer& server, uint32_t viewerId,
                                    const WebRequestProfileGetPlayer& message) {
    std::shared_ptr<PlayerAccount> account = FindPlayer(server, message.PlayerId, message.IsBot);
    const PlayerInstance& player = *account->Player;
    auto profile = std::make_shared<ProfileInstance>();
    profile->PlayerId = message.IsBot ? 0 : player.Id;  // those of the computer have numbers of their own
    profile->Name = player.Name;
    profile->TotalExp = player.TotalExp;
    profile->LeaderUnitClassId = player.LeaderUnitClassId;
    // For a computer's player the check stops at IsBot and does not touch Home.
    profile->IsMyRoomOpen = !message.IsBot && account->Home->Property != nullptr;
    // The division of the one who asks is needed too, as that is where a computer's player is
    // shown.
    DescribeSeasons(server, *account, message.IsBot, PvpDivisionOf(server, viewerId), *profile);
    DescribeSquad(*account, *profile);
    return {profile, player.PlayerTitle};
}

// ---- opponents ----

// They stay for some hours, or until others are asked for.
WebResponsePvpGetTargets Opponents(LocalServer& server, uint32_t playerId,
                                   const WebRequestPvpGetTargets& message) {
    std::shared_ptr<PlayerAccount> account = FindPlayer(server, playerId, false);
    // Also makes sure that the account has a season of today, which FindOpponents uses without a
    // check.
    if (Rankings(server).PvpSeason(*account)->SeasonId != message.CurrentSeasonId)
        throw WebRefusal{WebPacketResult::PvpSeasonError};
    Contests& contests = *account->Contests;
    // A new seed picks another third of the nearest opponents: going from 4 to 5 moves the
    // remainder by three from 1 to 2. Before the date has passed, the seed stays.
    if (contests.OpponentDate <= server.Now()) {
        contests.OpponentDate = server.Now().AddHours(HoursOfOpponents);
        contests.OpponentSeed++;
    }
    Rankings::Players players = Rankings(server).FindOpponents(*account, contests.OpponentSeed);
    // Replaced as a whole, so opponents of an earlier list are refused at the start of a match
    // unless they are offered again.
    account->Opponents.clear();
    float factor = Rankings::GetStreakFactor(contests);
    for (const auto& player : players) {
        account->Opponents.push_back(Rankings::KeyOf(player->PlayerId, player->IsBot));
        // The entries were made for this answer, so scaling them leaves the accounts alone. The
        // result is cut to a whole number: 10001 times 1.5 becomes 15001.
        for (int32_t* power : {&player->AtkPower, &player->DefPower})  // as they will play
            *power = static_cast<int32_t>(static_cast<float>(*power) * factor);
    }
    server.Accounts().NoteChange();
    WebResponsePvpGetTargets answer;
    answer.Targets.Make().assign(players.begin(), players.end());
    answer.NextChangeTargetTime = contests.OpponentDate;
    return answer;
}

}  // namespace

void AddRankMessages(LocalServer& server, WebService& web) {
    web.On([&server](uint32_t, const WebRequestRankGetList& message) { return RankPage(server, message); });
    // Someone without a place is no error here: the answer then carries an empty pointer.
    web.On([&server](uint32_t, const WebRequestRankGetPlayer& message) {
        return WebResponseRankGetPlayer{Rankings(server).Find(message.ContentType, message.DivisionIndex,
                                                              message.PlayerId, message.IsBot)};
    });
    // The player's own place, looked up in his own division; nothing in the message is used.
    web.On([&server](uint32_t playerId, const WebRequestRankGetTargetPlayer&) {
        return WebResponseRankGetTargetPlayer{
            Rankings(server).Find(RankContentType::Pvp, PvpDivisionOf(server, playerId), playerId, false)};
    });
    web.On([&server](uint32_t playerId, const WebRequestProfileGetPlayer& message) {
        return Profile(server, playerId, message);
    });
    web.On([&server](uint32_t playerId, const WebRequestPvpGetTargets& message) {
        return Opponents(server, playerId, message);
    });
}

}  // namespace vyr
