/*
 * Reckons the league's calendar from one first evening, draws up who meets whom on each day, and
 * simulates the matches. GetGames is the centre: it takes the day's pairings, plays them in order
 * and keeps the results in a map that lives with the tables. GetToday needs these games too, as
 * their playing time decides when a day is over, and the season records are summed from them.
 * HasWon reads the same map but can play a single match without filling it.
 */
#include "server/league/OnAirLeague.h"

#include "core/common/Errors.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "match/rules/VyrBattleOnAirPlay.h"
#include "server/league/KeptWithTables.h"

namespace vyr {

namespace {

const DateTime FirstEvening(2024, 1, 1, 20);
constexpr int32_t FreeDays = 1;        // between two seasons
constexpr int32_t MostGames = 100;     // of a season's day: the ids leave room for as many
constexpr size_t MostBytes = 4 << 20;  // of a match

const VyrLeagueInfo& League() { return *InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId); }

// Adding a day to a std::map moves no other, so references that GetGames has handed out stay good
// until the tables are replaced.
std::map<OnAirLeague::Day, OnAirLeague::Games>& Played() {
    return KeptWithTables<std::map<OnAirLeague::Day, OnAirLeague::Games>>();
}

uint32_t FirstIdOf(const OnAirLeague::Day& day) {
    // Season 2, day 3 begins with (2 * 100 + 3) * 100 + 1 = 20301, and the next day with 20401.
    // The ids are also the seeds, so another formula would change how the games go.
    return (day.SeasonId * MostGames + static_cast<uint32_t>(day.Id)) * MostGames + 1;
}

// Each school has its turn with every other one. An odd one waits.
size_t Places() { return (League().SchoolDatas.size() + 1) / 2 * 2; }

// Conditions and courts are drawn outside the match's own generator: by this one, as long as it is there.
struct DrawsOfGame {
    explicit DrawsOfGame(uint32_t gameId) {
        QzRandom::Return(std::make_unique<SeededRandom>(static_cast<int32_t>(gameId)));
    }
    // Runs also when a match fails with an exception, so the seeded draws do not outlast their
    // game.
    ~DrawsOfGame() { QzRandom::GetInstance(); }
};

}  // namespace

// ---- When they play ----

int32_t OnAirLeague::GetSeasonDays() const { return static_cast<int32_t>(2 * (Places() - 1)); }

OnAirGameSeasonInstance OnAirLeague::GetSeason(uint32_t id) const {
    int32_t days = GetSeasonDays();
    OnAirGameSeasonInstance season;
    season.SeasonId = id;
    season.LeagueClassId = VyrLeagueInfo::LeagueClassId;
    // Ids count from 1. Eight schools make 14 days, so with the free one season 2 starts 15 days
    // after the first evening.
    season.StartDate = FirstEvening.AddDays(static_cast<double>(id - 1) * (days + FreeDays));
    season.EndDate = season.StartDate.AddDays(days);
    return season;
}

bool OnAirLeague::IsBetweenSeasons(DateTime now) const {
    int32_t days = GetSeasonDays(), sinceFirst = (now.Date() - FirstEvening.Date()).Days();
    if (sinceFirst < 0) return false;
    // Counts calendar dates, where GetToday counts from evening to evening. In a league of 14
    // days, dates 0 to 14 belong to season 1. On date 15 season 2 is reckoned with, whose last
    // games lie ahead, and the answer turns false at midnight.
    uint32_t season = static_cast<uint32_t>(sinceFirst / (days + FreeDays)) + 1;
    return GetSeason(season).GetGameStartDateTime(days) <= now;
}

OnAirLeague::Day OnAirLeague::GetToday(DateTime now) {
    if (now < FirstEvening) return {};
    int32_t days = GetSeasonDays(), sinceFirst = static_cast<int32_t>((now - FirstEvening).TotalDays());
    Day day{static_cast<uint32_t>(sinceFirst / (days + FreeDays)) + 1, sinceFirst % (days + FreeDays) + 1};
    DateTime start = GetSeason(day.SeasonId).GetGameStartDateTime(day.Id);
    // The free evening gets an id past the last day and has no games. For an empty list all_of is
    // true, so it counts as over, and the first day of the next season is returned.
    bool isOver = std::ranges::all_of(
        GetGames(day), [&](const Game& game) { return start.AddSeconds(game.Info.PlayTime) < now; });
    if (!isOver) return day;
    return day.Id < days ? Day{day.SeasonId, day.Id + 1} : Day{day.SeasonId + 1, 1};
}

// ---- Who plays whom ----

// One school keeps its place and the others move on by one each day. In the second half those who were guests
// are at home.
std::vector<OnAirLeague::Pairing> OnAirLeague::GetPairings(const Day& day) const {
    const auto& schools = League().SchoolDatas;
    size_t places = Places(), rounds = places - 1, round = static_cast<size_t>(day.Id - 1);
    size_t shift = round + day.SeasonId;  // so that seasons differ
    auto at = [&](size_t place) -> const VyrLeagueInfo::SchoolData* {
        // Four schools in season 1 on day 1 have a shift of 1: places 0 to 3 hold schools 0, 2, 3
        // and 1. The main game is 2 against 3, then comes 0 against 1. Day 4 brings the same pairs
        // with sides swapped.
        size_t index = place == 0 ? 0 : 1 + (place - 1 + shift) % rounds;
        // With an odd number of schools one place stays empty, and whoever is paired with it is
        // left out below.
        return index < schools.size() ? &schools[index] : nullptr;
    };
    std::vector<Pairing> pairings;
    for (size_t i = 0; i < places / 2; i++) {
        size_t place = (i + shift) % (places / 2);  // each pair of places has the main game in turn
        Pairing pairing{at(place), at(places - 1 - place)};
        if (!pairing.School1 || !pairing.School2) continue;
        if (round >= rounds) std::swap(pairing.School1, pairing.School2);
        pairings.push_back(pairing);
    }
    return pairings;
}

// ---- How it goes ----

const OnAirLeague::Games& OnAirLeague::GetGames(const Day& day) {
    static const Games none;
    if (day.SeasonId < 1 || day.Id < 1 || day.Id > GetSeasonDays()) return none;
    if (auto played = Played().find(day); played != Played().end()) return played->second;
    DateTime start = GetSeason(day.SeasonId).GetGameStartDateTime(day.Id);
    uint32_t id = FirstIdOf(day);
    Games games;
    for (const Pairing& pairing : GetPairings(day)) games.push_back(Play(pairing, id++, start));
    // Stored once all games are played: if one throws, nothing of the day is kept and the next
    // call begins again.
    return Played().emplace(day, std::move(games)).first->second;
}

std::optional<bool> OnAirLeague::HasWon(int32_t school, const Day& day) {
    auto isWinner = [school](const OnAirGameResult& result) {
        // Holds for guests too: a School_2 that wins 2 to 1 gives false == false, which is true.
        return (result.School_1 == school) == (result.SetScore_1 > result.SetScore_2);
    };
    auto played = Played().find(day);
    uint32_t id = FirstIdOf(day);
    for (const Pairing& pairing : GetPairings(day)) {
        // GetGames plays the pairings in this same order, so the distance from the first id is the
        // index among the kept games.
        size_t place = id++ - FirstIdOf(day);
        if (pairing.School1->SchoolId != school && pairing.School2->SchoolId != school) continue;
        if (played != Played().end()) return isWinner(played->second[place].Result);
        DateTime start = GetSeason(day.SeasonId).GetGameStartDateTime(day.Id);
        return (pairing.School1->SchoolId == school) == IsWonByFirst(pairing, id - 1, start);
    }
    return std::nullopt;
}

// Without the notices, which take half of a game's time.
bool OnAirLeague::IsWonByFirst(const Pairing& pairing, uint32_t gameId, DateTime start) {
    // Seed, draws and set-up have to match those in Play, or HasWon could contradict the game that
    // is shown later.
    VyrBattlePlay battle(static_cast<int32_t>(gameId));
    DrawsOfGame draws(gameId);
    battle.SetRandomMatch(*pairing.School1, *pairing.School2, start);
    battle.PlayAutoMatch();
    return battle.SetScores()[0] > battle.SetScores()[1];
}

OnAirLeague::Game OnAirLeague::Play(const Pairing& pairing, uint32_t gameId, DateTime start) {
    // Too large for the stack. It is left unfilled because only the written part is copied out
    // below.
    auto buffer = std::make_unique_for_overwrite<uint8_t[]>(MostBytes);
    VyrBattleOnAirPlay onAir({buffer.get(), MostBytes}, static_cast<int32_t>(gameId));
    DrawsOfGame draws(gameId);
    auto error = onAir.MakeRandomReplay(*pairing.School1, *pairing.School2, start);
    if (error) throw DataError("game " + std::to_string(gameId) + " of the league fails: " + *error);

    const VyrBattlePlay& battle = onAir.Battle;
    Game game;
    game.Info.GameId = game.Result.GameId = gameId;
    game.Info.School_1 = game.Result.School_1 = pairing.School1->SchoolId;
    game.Info.School_2 = game.Result.School_2 = pairing.School2->SchoolId;
    game.Info.PlayTime = onAir.PlayTime;
    game.Result.SetScore_1 = battle.SetScores()[0];
    game.Result.SetScore_2 = battle.SetScores()[1];
    game.Result.FinalSetScore_1 = battle.Scores()[0];
    game.Result.FinalSetScore_2 = battle.Scores()[1];
    game.TotalScores = {battle.TotalScores()[0], battle.TotalScores()[1]};
    game.Notices.assign(onAir.Written().begin(), onAir.Written().end());
    game.Units = battle.InitUnit().Units;
    game.Units.resize(static_cast<size_t>(battle.InitUnit().UnitCount));
    game.Coaches.assign(battle.CoachArgs().begin(), battle.CoachArgs().end());
    for (const VyrBattlePlay::Unit* unit : battle.GetAllUnits()) {
        OnAirGameSeasonUnitRecord record;
        record.SetNew(unit->Team == 1 ? game.Info.School_1 : game.Info.School_2, unit->ClassId());
        record.AddRecord(unit->Record);
        game.UnitRecords.push_back(std::move(record));
    }
    return game;
}

// ---- Records ----

std::vector<OnAirGameSeasonSchoolRecord> OnAirLeague::GetSchoolRecords(const Day& last) {
    Dict<int32_t, OnAirGameSeasonSchoolRecord> records(Present);
    auto add = [&](int32_t school, int32_t sets, int32_t lostSets, int32_t score, int32_t lostScore) {
        OnAirGameSeasonSchoolRecord& record = records.GetOrAdd(school);
        record.School = school;
        record.AddData(sets, lostSets, score, lostScore);
    };
    // Day 0 gives an empty list. Days that nobody has asked for are played now, so a first call
    // late in the season can take long.
    for (int32_t day = 1; day <= last.Id; day++) {
        for (const Game& game : GetGames({last.SeasonId, day})) {
            const OnAirGameResult& result = game.Result;
            auto [score1, score2] = game.TotalScores;
            add(result.School_1, result.SetScore_1, result.SetScore_2, score1, score2);
            add(result.School_2, result.SetScore_2, result.SetScore_1, score2, score1);
        }
    }
    return records.Values();
}

std::vector<OnAirGameSeasonUnitRecord> OnAirLeague::GetUnitRecords(const Day& last) {
    Dict<int32_t, OnAirGameSeasonUnitRecord> records(Present);
    for (int32_t day = 1; day <= last.Id; day++) {
        for (const Game& game : GetGames({last.SeasonId, day})) {
            for (const OnAirGameSeasonUnitRecord& played : game.UnitRecords) {
                OnAirGameSeasonUnitRecord& record = records.GetOrAdd(played.UnitClassId);
                // A new entry has no Record yet and must get one before anything is added. The
                // school is that of the unit's first game.
                if (!record.Record) record.SetNew(played.School, played.UnitClassId);
                record.AddRecord(*played.Record);
            }
        }
    }
    return records.Values();
}

}  // namespace vyr
