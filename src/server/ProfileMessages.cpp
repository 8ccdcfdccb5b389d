// Profiles: what every player may see of another one.
#include "data/records/FriendInstances.h"
#include "data/records/RankInstances.h"
#include "net/web/RankMessages.h"
#include "server/LocalServer.h"
#include "server/WebService.h"

namespace vyr {

namespace {

// A squad holds only the id of its coach, so the record is looked up in the account. An id that is
// not found there gives null, and the profile then goes out without a coach.
std::shared_ptr<ProfileDeckCoach> DescribeCoach(const PlayerAccount& account, const DeckInstance& deck) {
    const auto* coach = account.Coaches.Find(deck.CoachId);
    if (!coach) return nullptr;
    return std::make_shared<ProfileDeckCoach>(
        ProfileDeckCoach{(*coach)->ClassId(), (*coach)->TotalExp, (*coach)->Rank()});
}

// Gives one entry for each id of the squad, in the same order. With the ids 7, 0 and 9 in an
// account that has units 7 and 9 only, three entries come out and unit 9 stays third. Skipping the
// empty one would move it forward.
Array<ProfileDeckUnit> DescribeUnits(const PlayerAccount& account, const DeckInstance& deck) {
    Array<ProfileDeckUnit> units(Present);
    for (uint64_t id : deck.UnitIds) {
        const auto* found = account.Units.Find(id);
        if (!found) {
            units.push_back({});  // an empty place
            continue;
        }
        const UnitInstance& unit = **found;
        units.push_back({unit.ClassId(), unit.TotalExp, unit.Rank(), unit.Tier(), unit.Equips});
    }
    return units;
}

std::shared_ptr<QzRankPlayer> DescribeSeason(const PlayerAccount& account) {
    if (!account.PvpSeason) return nullptr;
    auto season = std::make_shared<QzRankPlayer>();
    season->PlayerId = account.Player->Id;
    season->Point = account.PvpSeason->PvpPoint;
    season->DivisionIndex = account.PvpSeason->DivisionIndex;
    return season;
}

// Player, Season and Home must be there, for they are read without a check. PvpSeason and the
// squad may be missing, and their fields then stay as a new profile has them.
std::shared_ptr<ProfileInstance> Describe(const AccountStore& accounts, const PlayerAccount& account) {
    auto profile = std::make_shared<ProfileInstance>();
    const PlayerInstance& player = *account.Player;
    profile->PlayerId = player.Id;
    profile->Name = player.Name;
    profile->TotalExp = player.TotalExp;
    profile->LeaderUnitClassId = player.LeaderUnitClassId;
    profile->CurrentSeason = DescribeSeason(account);
    if (account.PvpSeason) profile->BestSeasonScore = account.PvpSeason->HighestPoint;
    profile->CurrentRealTierIndex = account.Season->TierIndex;
    profile->CurrentRealPoint = account.Season->PvpPoint;
    profile->CurrentRealRanking = accounts.GetRealPvpRanking(account);
    profile->IsMyRoomOpen = account.Home->Property != nullptr;
    // Only this squad is shown, whatever others the account has; school, coach and units all come
    // from it.
    if (const DeckInstance* deck = account.FindDeck(DeckType::Normal_1)) {
        profile->SchoolId = deck->School;
        profile->DeckCoach = DescribeCoach(account, *deck);
        profile->DeckUnits = DescribeUnits(account, *deck);
    }
    return profile;
}

}  // namespace

void AddProfileMessages(LocalServer& server, WebService& web) {
    web.On([&server](uint32_t, const WebRequestProfileGetPlayer& message) {
        AccountStore& accounts = server.Accounts();
        std::shared_ptr<PlayerAccount> account = accounts.Get(message.PlayerId, server.Now());
        // Describe takes a reference, so an unknown player has to be refused before it is called.
        if (!account) throw WebRefusal{WebPacketResult::FriendNotFound};
        return WebResponseProfileGetPlayer{Describe(accounts, *account), account->Player->PlayerTitle};
    });
}

}  // namespace vyr
