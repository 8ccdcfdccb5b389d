/*
 * Moves players from one season to the next and works out who stands where. Seasons turn lazily:
 * the first look through a season getter closes the old one, stores its result as an EndedSeason
 * and starts a new one from the grade reached. Places are not stored anywhere but sorted afresh
 * from the computer's rivals and the accounts at each question, and then described for display.
 * Code that reads the season straight from the account, as FindOpponents does, needs the getter to
 * have run before.
 */
#include "server/league/Rankings.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/DailyMatchInfo.h"
#include "data/tables/PvpGradeInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "match/rules/VyrBattleFunc.h"
#include "server/LocalServer.h"
#include "server/clan/Neighbours.h"
#include "server/league/Rivals.h"

namespace vyr {

namespace {

constexpr int32_t FirstNormalDivision = 1'000'000;  // those below are for a player's first season

// Spreads ids evenly over divisions numbered from 1: with 10 divisions, id 23 gets 23 % 10 + 1 =
// 4. The table must have at least one division.
int32_t DailyDivisionOf(uint32_t playerId) {
    return static_cast<int32_t>(playerId %
                                static_cast<uint32_t>(InfoManager::DailyMatchInfo().Divisions.Count())) +
           1;
}

// The final tier itself is still below the league, hence the strict comparison.
bool IsInLeague(int32_t tierIndex) { return tierIndex > InfoManager::RealPvpInfo().FinalTier->TierIndex; }

// Grades ask for a ranking of at most so much: without one only those that need none are reached.
int32_t RankingForGrade(const EndedSeason& season) {
    return season.Ranking > 0 ? season.Ranking : std::numeric_limits<int32_t>::max();
}

// Null means no grade: for a season without points, or for a daily division that the table does
// not know.
const DailyMatchInfo::Grade* GradeOf(const EndedSeason& season, RankContentType content) {
    if (season.Point < 1) return nullptr;
    if (content == RankContentType::Pvp)
        return InfoManager::PvpGradeInfo().GetGrade(season.Point, RankingForGrade(season));
    const auto* division = InfoManager::DailyMatchInfo().Divisions.Find(season.DivisionIndex);
    return division ? division->GetGrade(season.Point, RankingForGrade(season)) : nullptr;
}

// Grades exist in the league alone. Null for the tiers below tells RealSeason to use the reset of
// the tier instead.
const RealPvpInfo::Grade* LeagueGradeOf(const EndedSeason& season) {
    return IsInLeague(season.TierIndex)
               ? InfoManager::RealPvpInfo().League.GetGrade(season.Point, season.Ranking)
               : nullptr;
}

}  // namespace

// ---- seasons ----

int32_t Rankings::PointOf(const SeasonRealPvpInstance& season) {
    return IsInLeague(season.TierIndex) ? season.PvpPoint : season.TierPoint;
}

// What the season before has brought and nobody has fetched comes by mail: only the last one is kept.
static void SendRewards(PlayerAccount& account, RankContentType content, DateTime now) {
    const auto* before = account.Contests->EndedSeasons.Find(static_cast<uint8_t>(content));
    // A season without rewards was already marked as rewarded by End, so it stops here as well.
    if (!before || (*before)->IsRewarded) return;
    LogActionType reason = content == RankContentType::Pvp          ? LogActionType::PvpSeasonReward
                           : content == RankContentType::DailyMatch ? LogActionType::DailyMatchSeasonReward
                                                                    : LogActionType::RealPvpSeasonReward;
    for (const RewardGoodFixed& good : Rankings::GetRewards(**before, content))
        account.AddMail(reason, good, now);
}

// Must run while the account still holds the old season, because Sort finds the player's points
// through it. The getters therefore put in the new season afterwards.
const EndedSeason& Rankings::End(PlayerAccount& account, RankContentType content,
                                 const SeasonBasicInstance& season, int32_t points, int32_t division) const {
    auto ended = std::make_shared<EndedSeason>();
    ended->SeasonId = season.SeasonId;
    ended->Point = points;
    ended->TierIndex = season.TierIndex;
    ended->DivisionIndex = division;
    // Asked with the old season's id, this ranks the rivals by their points in its last second,
    // however late the player comes back.
    std::vector<Place> places = Sort(content, season.SeasonId, division);
    auto place = std::ranges::find_if(
        places, [&](const Place& one) { return !one.IsBot && one.PlayerId == account.Player->Id; });
    // The position counts from 0 and rankings from 1. A player without a place keeps the default
    // ranking.
    if (place != places.end()) ended->Ranking = static_cast<int32_t>(place - places.begin()) + 1;
    ended->IsRewarded = GetRewards(*ended, content).empty();
    // Has to come before Set, which overwrites the season whose rewards may still be waiting.
    SendRewards(account, content, _server.Now());
    return *account.Contests->EndedSeasons.Set(static_cast<uint8_t>(content), ended);
}

std::vector<RewardGoodFixed> Rankings::GetRewards(const EndedSeason& season, RankContentType content) {
    // The two kinds of content keep their grades in different tables and types, so they are looked
    // up apart.
    if (content == RankContentType::RealPvp) {
        const RealPvpInfo::Grade* grade = LeagueGradeOf(season);
        return grade ? grade->SeasonRewards : std::vector<RewardGoodFixed>();
    }
    const DailyMatchInfo::Grade* grade = GradeOf(season, content);
    return grade ? grade->SeasonRewards : std::vector<RewardGoodFixed>();
}

const std::shared_ptr<SeasonPvpInstance>& Rankings::PvpSeason(PlayerAccount& account) const {
    // A reference to the account's own pointer, so assigning to it below changes the account.
    std::shared_ptr<SeasonPvpInstance>& season = account.PvpSeason;
    DateTime now = _server.Now();
    uint32_t id = SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, now);
    if (season) account.TurnSeason(RankContentType::Pvp, season->SeasonId, id);
    if (!season || season->SeasonId != id) {
        auto next = std::make_shared<SeasonPvpInstance>();
        next->SeasonId = id;
        // A player's very first season has nothing to end and keeps the default division, below
        // FirstNormalDivision. From the second on he moves to the normal one.
        if (season) {
            const EndedSeason& ended = End(account, RankContentType::Pvp, *season, season->PvpPoint, season->DivisionIndex);
            // The grade reached decides how many points are carried over; without a grade the new
            // season keeps its default points.
            if (const auto* grade = GradeOf(ended, RankContentType::Pvp)) next->PvpPoint = grade->ResetPoint;
            next->DivisionIndex = FirstNormalDivision;
        }
        // The record starts at the points carried over, not at those of the old season.
        next->HighestPoint = next->PvpPoint;
        season = next;
    }
    if (!CommonDataTypeExtension::IsSameDay(season->TierDate, now)) {  // a tier holds for the day
        const PvpInfo& info = *InfoManager::PvpInfos().At(SeasonBasicInstance::GetPvpClassId(id));
        season->SetTierIndex(info.GetTierDataByPoint(season->PvpPoint).TierIndex, now);
    }
    return season;
}

const std::shared_ptr<SeasonPvpInstance>& Rankings::DailySeason(PlayerAccount& account) const {
    std::shared_ptr<SeasonPvpInstance>& season = account.DailyMatchSeason;
    DateTime now = _server.Now();
    uint32_t id = SeasonBasicInstance::GetPvpSeasonId(RankContentType::DailyMatch, now);
    if (season) account.TurnSeason(RankContentType::DailyMatch, season->SeasonId, id);
    // A season of the right id but without a division is also made anew, to give it one.
    if (!season || season->SeasonId != id || season->DivisionIndex == 0) {
        auto next = std::make_shared<SeasonPvpInstance>();
        next->SeasonId = id;
        next->DivisionIndex = InfoManager::DailyMatchInfo().GetNextDivisionIndex(
            season ? season->DivisionIndex : 0, season ? season->PvpPoint : 0);
        // Just a season with another id has really ended; one that merely lacked a division must
        // not be stored or rewarded.
        if (season && season->SeasonId != id) {
            const EndedSeason& ended =
                End(account, RankContentType::DailyMatch, *season, season->PvpPoint, season->DivisionIndex);
            if (const auto* grade = GradeOf(ended, RankContentType::DailyMatch))
                next->PvpPoint = grade->ResetPoint;
        }
        season = next;
    }
    season->TierDate = now;
    return season;
}

// Unlike the other two seasons, this one has to exist already. Id 0 marks one that has not begun:
// it gets the current id and keeps its tier, with nothing to end.
const std::shared_ptr<SeasonRealPvpInstance>& Rankings::RealSeason(PlayerAccount& account) const {
    std::shared_ptr<SeasonRealPvpInstance>& season = account.Season;
    uint32_t id = SeasonBasicInstance::GetPvpSeasonId(RankContentType::RealPvp, _server.Now());
    account.TurnSeason(RankContentType::RealPvp, season->SeasonId, id);
    if (season->SeasonId == id) return season;
    if (season->SeasonId != 0) {
        const RealPvpInfo& info = InfoManager::RealPvpInfo();
        // PointOf picks the points that count for the old tier, so it has to be asked before the
        // season is replaced.
        const EndedSeason& ended = End(account, RankContentType::RealPvp, *season, PointOf(*season), info.League.TierIndex);
        const RealPvpInfo::Grade* grade = LeagueGradeOf(ended);
        // Kept aside because the next line replaces the season it belongs to.
        uint8_t tier = season->TierIndex;
        season = std::make_shared<SeasonRealPvpInstance>();
        // A league grade names the new tier. A league player without a grade drops to the final
        // tier, and others take the reset of their own tier: tier 3 reads Tiers[2], so tiers start
        // at 1.
        if (grade)
            season->TierIndex = grade->ResetTier;
        else
            season->TierIndex =
                IsInLeague(tier) ? info.FinalTier->TierIndex : info.Tiers[tier - 1u].ResetTier;
    }
    season->SeasonId = id;
    return season;
}

std::shared_ptr<SeasonBasicInstance> Rankings::SeasonOf(PlayerAccount& account,
                                                        RankContentType content) const {
    switch (content) {
        case RankContentType::Pvp: return PvpSeason(account);
        case RankContentType::DailyMatch: return DailySeason(account);
        case RankContentType::RealPvp: return RealSeason(account);
        default: throw Refusal{ResultCode::PvpSeasonError};
    }
}

// ---- places ----

std::optional<int32_t> Rankings::PointsIn(const PlayerAccount& account, RankContentType content,
                                          uint32_t seasonId, int32_t division) const {
    int32_t points = 0, ownDivision = 0;
    if (content == RankContentType::RealPvp) {
        // Players below the league have no place, and the division plays no part for this content.
        if (account.Season->SeasonId != seasonId || !IsInLeague(account.Season->TierIndex))
            return std::nullopt;
        return account.Season->PvpPoint;
    }
    const auto& season = content == RankContentType::Pvp ? account.PvpSeason : account.DailyMatchSeason;
    // The running season is tried first, then the last ended one. That way players who have
    // already moved on still count when an old season is ranked.
    if (season && season->SeasonId == seasonId) {
        points = season->PvpPoint;
        ownDivision = season->DivisionIndex;
    } else if (const auto* ended = account.Contests->EndedSeasons.Find(static_cast<uint8_t>(content));
               ended && (*ended)->SeasonId == seasonId) {
        points = (*ended)->Point;
        ownDivision = (*ended)->DivisionIndex;
    }
    // Someone without points has no place, which also covers a player with no record of this
    // season.
    if (points < 1 || ownDivision != division) return std::nullopt;
    return points;
}

// Rivals keep some points of the season before, as players do. Their numbers are about their places.
static int32_t PointsOfRival(uint32_t number, RankContentType content, uint32_t seasonId, int32_t division,
                             DateTime date) {
    int32_t points = Rivals::GetPoints(number, content, date);
    // Nothing is carried over into a division for first seasons, nor in the other contents.
    if (content != RankContentType::Pvp || division < FirstNormalDivision) return points;
    // One second before this season starts is the last of the season before, so this gives the
    // rival's final points there.
    DateTime lastSecond = SeasonBasicInstance::GetSeasonStartTime(content, seasonId).AddSeconds(-1);
    EndedSeason before;
    before.Point = Rivals::GetPoints(number, content, lastSecond);
    // The rival's number serves as his ranking: number 12 is graded as if he had come twelfth.
    before.Ranking = static_cast<int32_t>(number);
    const DailyMatchInfo::Grade* grade = GradeOf(before, content);
    // With 300 points so far and a grade that resets to 1000, the rival stands at 1300.
    return grade ? points + grade->ResetPoint : points;
}

std::vector<Rankings::Place> Rankings::Sort(RankContentType content, uint32_t seasonId,
                                            int32_t division) const {
    DateTime end = SeasonBasicInstance::GetSeasonStartTime(content, seasonId + 1).AddSeconds(-1);
    // An ended season is ranked as of its last second, the running one as of now.
    DateTime date = std::min(end, _server.Now());
    // Daily matches alone split the rivals by id; for the other contents the same rivals stand in
    // whichever division is asked for.
    auto isInDivision = [&](uint32_t id) {
        return content != RankContentType::DailyMatch || DailyDivisionOf(id) == division;
    };
    auto pointsOf = [&](uint32_t rival) { return PointsOfRival(rival, content, seasonId, division, date); };
    std::vector<Place> places;
    for (uint32_t number = 1; number <= Rivals::Count; number++) {
        if (isInDivision(number)) places.push_back({number, true, pointsOf(number)});
    }
    for (const auto& account : _server.Accounts().GetAll(_server.Now())) {
        uint32_t id = account->Player->Id;
        std::optional<int32_t> points = PointsIn(*account, content, seasonId, division);
        // A neighbour's own points are overridden by those of a rival chosen by half his level, so
        // he has a place without having played.
        if (Neighbours::IsOne(_server.Accounts(), id) && isInDivision(id))
            points = pointsOf(Rivals::NumberAt(account->Player->Level() / 2));  // their units are behind them
        if (points) places.push_back({id, false, *points});
    }
    // A stable sort keeps the order of entry among equal points: rivals first, by number, then
    // accounts.
    std::stable_sort(places.begin(), places.end(),
                     [](const Place& a, const Place& b) { return a.Point > b.Point; });
    return places;
}

// Uses the account without a check, so the place must come from Sort. Lists are cut before this
// step, which spares looking up accounts that are not shown.
std::shared_ptr<PlayerPvpTargetInstance> Rankings::Describe(const Place& place, size_t ranking) const {
    std::shared_ptr<PlayerAccount> account = place.IsBot
                                                 ? _server.Rivals().Get(place.PlayerId, _server.Now())
                                                 : _server.Accounts().Get(place.PlayerId, _server.Now());
    auto entry = std::make_shared<PlayerPvpTargetInstance>();
    entry->PlayerId = place.PlayerId;
    entry->IsBot = place.IsBot;
    entry->Point = place.Point;
    entry->Ranking = static_cast<int32_t>(ranking);
    entry->TotalExp = account->Player->TotalExp;
    entry->Name = account->Player->Name;
    entry->LeaderUnitClassId = account->Player->LeaderUnitClassId;
    entry->Outline = account->Player->PlayerTitle->Outline;
    // Power is that of the defending squad, the one a challenger would meet.
    DailyStageInstance::BattlePower power = account->GetPower(account->GetDefence().DeckType);
    entry->AtkPower = power.Atk;
    entry->DefPower = power.Def;
    return entry;
}

Rankings::Players Rankings::List(RankContentType content, int32_t division, size_t start,
                                 size_t count) const {
    std::vector<Place> places =
        Sort(content, SeasonBasicInstance::GetPvpSeasonId(content, _server.Now()), division);
    Players players;
    // With 120 places, a start of 100 and a count of 50 this gives rankings 101 to 120. A start
    // past the end gives an empty list.
    for (size_t i = start; i < std::min(places.size(), start + count); i++)
        players.push_back(Describe(places[i], i + 1));
    return players;
}

std::shared_ptr<PlayerPvpTargetInstance> Rankings::Find(RankContentType content, int32_t division,
                                                        uint32_t playerId, bool isBot) const {
    std::vector<Place> places =
        Sort(content, SeasonBasicInstance::GetPvpSeasonId(content, _server.Now()), division);
    // Both parts have to match, as a computer's player and a real one can have the same number.
    auto place = std::ranges::find_if(
        places, [=](const Place& one) { return one.IsBot == isBot && one.PlayerId == playerId; });
    if (place == places.end()) return nullptr;
    return Describe(*place, static_cast<size_t>(place - places.begin()) + 1);
}

int32_t Rankings::PowerOf(const Place& place) const {
    auto account = place.IsBot ? _server.Rivals().Get(place.PlayerId, _server.Now())
                               : _server.Accounts().Get(place.PlayerId, _server.Now());
    return account->GetStrength(account->GetDefence().DeckType);
}

// Squads that cannot fill the court are left out. Without a full one the result is 0, and
// FindOpponents then looks for the weakest.
static int32_t StrongestSquadOf(const PlayerAccount& account) {
    int32_t strongest = 0;
    for (const auto& [type, squad] : account.Decks) {
        if (VyrBattleFunc::HasFullCourt(*squad))
            strongest = std::max(strongest, account.GetStrength(squad->DeckType));
    }
    return strongest;
}

float Rankings::GetStreakFactor(const Contests& contests) {
    const auto& rule = ConstantInfo::Pvp;
    // The streak is capped on both sides. If at most 5 wins count at 0.02 apiece, a streak of 8
    // gives 1 + 5 * 0.02 = 1.1.
    int32_t wins = std::clamp(contests.Streak, -rule.MaxCheckStreakLose, rule.MaxCheckStreakWin);
    return 1 + static_cast<float>(wins) * (wins > 0 ? rule.StreakWinStatFactor : rule.StreakLoseStatFactor);
}

// Some of those who are nearest to a strength of which about six in ten are beaten. The next seed brings
// others.
Rankings::Players Rankings::FindOpponents(const PlayerAccount& account, int32_t seed) const {
    // Fifteen candidates in three groups make at most five opponents a list.
    constexpr size_t nearest = 15, groups = 3;
    constexpr int32_t beatablePercent = 92;
    const SeasonPvpInstance& season = *account.PvpSeason;
    std::vector<Place> places = Sort(RankContentType::Pvp, season.SeasonId, season.DivisionIndex);
    // A strength of 5000 looks for 4600. The product is taken before the division and must fit in
    // 32 bits, which holds up to a strength of about 23 million.
    int32_t wanted = StrongestSquadOf(account) * beatablePercent / 100;
    std::vector<std::pair<int32_t, size_t>> candidates;  // how far from it, and which place
    for (size_t i = 0; i < places.size(); i++) {
        bool isMe = !places[i].IsBot && places[i].PlayerId == account.Player->Id;
        if (!isMe) candidates.push_back({std::abs(PowerOf(places[i]) - wanted), i});
    }
    // Pairs compare by distance first; at equal distance the better place comes first.
    std::ranges::sort(candidates);
    candidates.resize(std::min(candidates.size(), nearest));
    std::vector<size_t> chosen;
    // Seed 4 starts at 1 and takes candidates 1, 4, 7, 10 and 13, so each group spans near and far
    // ones. The cast keeps a negative seed from giving a negative start. With fewer than three
    // candidates some seeds find nobody.
    for (size_t i = static_cast<uint32_t>(seed) % groups; i < candidates.size(); i += groups)
        chosen.push_back(candidates[i].second);
    // Back from nearness to the order of the ranking, so the list shows the best placed first.
    std::ranges::sort(chosen);
    Players players;
    for (size_t i : chosen) players.push_back(Describe(places[i], i + 1));
    return players;
}

}  // namespace vyr
