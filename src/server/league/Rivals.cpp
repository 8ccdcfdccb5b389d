/*
 * Works out computer-made players by formula from a number between 1 and Count, so that nothing
 * about them has to be listed. Level, school, name and ranking points each follow from that
 * number, and the points also from the day of the season. Accounts are built when first asked for,
 * kept in _accounts, and built again once other tables are in use.
 */
#include "server/league/Rivals.h"

#include "data/tables/ConstantInfo.h"
#include "data/tables/RealPvpInfo.h"

namespace vyr {

namespace {

constexpr int32_t Schools = 8;
constexpr int32_t HighestLevel = 60;

// The last ones have only just begun, at the schools with the weakest teams, so that newcomers can win.
constexpr uint32_t Beginners = 20;
// Seven beginners share a level: 120 to 114 have level 1, 113 to 107 level 2, and 106 to 101 level
// 3.
constexpr int32_t SchoolsOfBeginners = 4, BeginnersOfLevel = 7;

constexpr std::array Names = {"Minseo", "Haneul", "Sakura", "Jiwoo",   "Riko",  "Taeyang", "Noa",    "Emi",
                              "Seojun", "Yuki",   "Dana",   "Hyunwoo", "Aoi",   "Jisoo",   "Kaito",  "Mira",
                              "Daon",   "Sena",   "Ryo",    "Gaon",    "Nari",  "Hinata",  "Woojin", "Iris",
                              "Bora",   "Kenta",  "Yejin",  "Toma",    "Seola", "Ren"};

// Counts from 1, so that there are points to show on the first day already.
int32_t DaysIntoSeason(RankContentType content, DateTime now) {
    uint32_t season = SeasonBasicInstance::GetPvpSeasonId(content, now);
    return static_cast<int32_t>(
               (now - SeasonBasicInstance::GetSeasonStartTime(content, season)).TotalDays()) +
           1;
}

}  // namespace

std::string Rivals::NameOf(uint32_t number) {
    std::string name = Names[(number - 1) % Names.size()];
    // From the second round through the names a suffix tells equal ones apart: 31 is "Minseo"
    // again, with 1 * 7 + 31 % 7 = 10, so "Minseo10". The remainder stays below 7, so two rounds
    // can't share a suffix. Numbers start at 1.
    if (size_t round = (number - 1) / Names.size()) name += std::to_string(round * 7 + number % 7);
    return name;
}

uint32_t Rivals::NumberAt(int32_t level) {
    // Level 60 gives 1 and level 1 gives Count; level 30 gives 1 + 30 * 119 / 59 = 61. Multiplying
    // first keeps the division from losing steps.
    int32_t missing = HighestLevel - std::clamp(level, 1, HighestLevel);
    return 1 + static_cast<uint32_t>(missing) * (Count - 1) / (HighestLevel - 1);
}

std::shared_ptr<PlayerAccount> Rivals::Get(uint32_t number, DateTime now) {
    if (number < 1 || number > Count) return nullptr;
    // A reference into the dictionary, so that the assignment below also stores the account.
    std::shared_ptr<PlayerAccount>& account = _accounts.GetOrAdd(number);
    if (!account || account->Tables != InfoManager::Hold()) {
        bool isBeginner = number > Count - Beginners;
        int32_t better = static_cast<int32_t>(number - 1), worse = static_cast<int32_t>(Count - number);
        // The rest go down evenly from level 60: number 100 has 60 - 99 * 59 / 119 = 11, and the
        // beginners start right after it at level 3.
        int32_t level = isBeginner ? 1 + worse / BeginnersOfLevel
                                   : HighestLevel - better * (HighestLevel - 1) / int32_t{Count - 1};
        int32_t school = 1 + better % (isBeginner ? SchoolsOfBeginners : Schools);
        account = PlayerAccount::MakeBot(school, level, now);
        account->Player->Id = number;
        account->Player->Name = NameOf(number);
        account->Player->IsBot = true;
    }
    return account;
}

int32_t Rivals::GetPoints(uint32_t number, RankContentType content, DateTime now) {
    auto points = [&](double daily) {
        // Number 1 gets the whole daily sum, number 120 only 1/120 of it; the product is cut to a
        // whole number after the days are multiplied in.
        double part = static_cast<double>(Count + 1 - number) / Count;
        return static_cast<int32_t>(part * daily * DaysIntoSeason(content, now));
    };
    switch (content) {
        case RankContentType::Pvp:
            return points(0.9 * ConstantInfo::Pvp.MaxPvpTryCount * ConstantInfo::Pvp.WinPoint);
        case RankContentType::DailyMatch: return points(2 * ConstantInfo::Pvp.WinPoint);
        default:
            return InfoManager::RealPvpInfo().LeagueFirstPoint +
                   points(3 * InfoManager::RealPvpInfo().League.WinPoint);
    }
}

}  // namespace vyr
