/*
 * Rebuilds the bracket from the seed and the match date on each call and stores none of it.
 * Schools are drawn first, then rounds are played out by knocking one school out of each pair, and
 * the player's opponent is the neighbour in what is left. The order and number of random draws are
 * part of the result, so one draw more or less changes the brackets of running tournaments.
 * Line-ups come from a seed of their own.
 */
#include "data/records/TournamentInstance.h"

#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/TournamentInfo.h"

namespace vyr {

namespace {

constexpr int32_t RepeatFactor = 10000;

SeededRandom BracketRandom(const TournamentInstance& tournament) {
    // Added as unsigned, so that a large seed wraps round instead of overflowing a signed number.
    uint32_t seed =
        static_cast<uint32_t>(tournament.Seed) + static_cast<uint32_t>(tournament.MatchDate.DayOfYear());
    return SeededRandom(static_cast<int32_t>(seed));
}

// Gives the size of the list when the value is missing.
int32_t IndexOf(const std::vector<int32_t>& list, int32_t value) {
    return static_cast<int32_t>(std::find(list.begin(), list.end(), value) - list.begin());
}

}  // namespace

const TournamentInfo& TournamentInstance::Info() const {
    return *InfoManager::TournamentInfos().At(GetTournamentClassIdByTournamentLevel(TournamentLevel));
}

int32_t TournamentInstance::GetTotalRound() const { return Info().TotalRound; }

std::vector<int32_t> TournamentInstance::GetTournamentSchoolClassIds() const {
    SeededRandom random = BracketRandom(*this);
    const std::vector<int32_t>& schools = SchoolInfo::TournamentSchoolIds();
    if (schools.empty()) throw DataError("there is no school for the tournament");
    std::vector<int32_t> pool = schools;
    std::vector<int32_t> bracket(static_cast<size_t>(Info().GetTotalSchoolCount()));
    for (size_t i = 0; i < bracket.size(); i++) {
        // The pool is refilled only when it is empty, so a school comes back only after all the
        // others were drawn.
        if (pool.empty()) pool = schools;
        auto drawn = pool.begin() + random.Next(static_cast<int32_t>(pool.size()));
        bool isRepeated = std::find(bracket.begin(), bracket.end(), *drawn) != bracket.end();
        // School 12 drawn again at index 8 becomes 90012, and % RepeatFactor gives 12 back. This
        // needs school ids below 10000.
        bracket[i] = isRepeated ? static_cast<int32_t>(i + 1) * RepeatFactor + *drawn : *drawn;
        pool.erase(drawn);
    }
    bracket[static_cast<size_t>(random.Next(static_cast<int32_t>(bracket.size())))] = PlayerPlace;
    return bracket;
}

std::vector<int32_t> TournamentInstance::GetRoundSchools(int32_t rounds) const {
    std::vector<int32_t> list = GetTournamentSchoolClassIds();
    SeededRandom random = BracketRandom(*this);  // draws from the first again
    for (int32_t round = 0; round < rounds && list.size() > 1; round++) {
        // Goes from the last pair to the first, 6, 4, 2, 0 for eight schools, so that erasing does
        // not shift pairs still to come.
        for (int32_t first = static_cast<int32_t>(list.size()) - 2; first >= 0; first -= 2) {
            size_t place = static_cast<size_t>(first);
            bool isSecondOut;
            // The player's pair is decided without a draw, and the player stays in the list
            // through every round.
            if (list[place + 1] == PlayerPlace)
                isSecondOut = false;
            else if (list[place] == PlayerPlace)
                isSecondOut = true;
            else
                isSecondOut = random.Next(2) == 0;
            list.erase(list.begin() + first + (isSecondOut ? 1 : 0));
        }
    }
    return list;
}

int32_t TournamentInstance::GetRoundTargetSchoolId(int32_t round) const {
    std::vector<int32_t> list = GetRoundSchools(round);
    size_t other = static_cast<size_t>(IndexOf(list, PlayerPlace)) ^ 1;  // the pairs are 0 and 1, 2 and 3, …
    // When only the player is left, the neighbour's index 1 lies outside the list and the result
    // is 0.
    return other < list.size() ? list[other] % RepeatFactor : 0;
}

TournamentInstance::UnitData TournamentInstance::GetTournamentUnitData(int32_t roundIndex) const {
    uint32_t seed = static_cast<uint32_t>(Seed) + static_cast<uint32_t>(MatchDate.Day()) -
                    static_cast<uint32_t>(roundIndex);
    SeededRandom random(static_cast<int32_t>(seed));
    UnitData data;
    for (const TournamentInfo::UnitGroup& group : Info().UnitGroups) {
        int32_t count = group.UnitClassIds.Count();
        int32_t k = random.Next(count);
        // Of a group that is used up the last one looked at plays again.
        for (int32_t tries = 1; tries < count && IndexOf(data.Units, group.UnitClassIds[k]) <
                                                     static_cast<int32_t>(data.Units.size());
             tries++) {
            // Steps to the next unit of the group, round its end, until one is not yet in the
            // line-up.
            k = (k + 1) % count;
        }
        data.Units.push_back(group.UnitClassIds[k]);
    }
    return data;
}

uint8_t TournamentInstance::GetBattleRound(uint8_t roundIndex) const {
    int32_t total = GetTotalRound();
    uint8_t shown = 0;
    bool isNext = false;
    for (uint8_t i = 0; i < roundIndex; i++) {
        // Each win counts while 7 - shown is at least the total; after that only every second one
        // does. With a total of 5, indexes 0 to 5 give 0, 1, 2, 3, 3, 4.
        isNext = !(isNext || 7 - shown >= total);
        if (!isNext) shown++;
    }
    return shown;
}

}  // namespace vyr
