/*
 * Provides the made-up players who keep a small server company: their accounts, their clans, their
 * hours and the teams in their rooms. Settle creates the first group and then founds clans from
 * it, while SettleOneMore draws on the names left over. Nothing but the name marks such a player,
 * so the table of names decides who is one, and its order decides strength, school and clan. Their
 * hours are not stored: LastSeen works them out from the date and the player's id, and gets the
 * same ones each time.
 */
#include "server/clan/Neighbours.h"

#include "core/common/SeededRandom.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "server/clan/Clans.h"
#include "server/room/Furnishing.h"

namespace vyr {

namespace {

// By their schools. The last two of the first ones belong to no clan; the others come when a clan needs them.
constexpr std::array Names = {
    "CoachHana",  "CoachDoyun", "CoachSora",  "CoachMinjae", "CoachYuna",   "CoachTaeho", "CoachAreum",
    "CoachJiho",  "CoachNari",  "CoachSeong", "CoachBora",   "CoachWoojin", "CoachMiso",  "CoachHaram",
    "CoachDasom", "CoachGaram", "CoachSian",  "CoachRora",   "CoachEunho",  "CoachNaeun", "CoachJunseo",
    "CoachYebin", "CoachTaein", "CoachMoa",   "CoachHyeri",  "CoachDohyun", "CoachSeul",  "CoachIan"};
// Also the step after which strengths and schools repeat: number 14 is made like number 0.
constexpr size_t FirstOnes = 14;

// First and Count point into Names: Hilltop, with 4 and 4, takes numbers 4 to 7. The ranges must
// not overlap, since a founder who is in a clan already founds no other.
struct WantedClan {
    const char* Name;
    ClanInstance::ClanState State;
    const char* Text;
    uint8_t Level;
    size_t First, Count;  // of its members; the first one leads it
};
constexpr WantedClan Wanted[] = {
    {"Riverside", ClanInstance::ClanState::Public, "Everybody is welcome.", 4, 0, 4},
    {"Hilltop", ClanInstance::ClanState::Private, "Tell us who you are.", 6, 4, 4},
    {"NightOwls", ClanInstance::ClanState::Secret, "We play when everybody else sleeps.", 3, 8, 2},
    {"FirstServe", ClanInstance::ClanState::Public, "New here? So are we.", 1, 10, 2}};

// When they play, in minutes of the day, and how often they do.
struct Visit {
    // Earliest and Latest bound the beginning of a visit, not its end. Chance is out of 100.
    int32_t Earliest, Latest, Chance;
};
// Kept in order and apart: the first visit is over by 14:00 at the latest (12:00 and 120 minutes),
// before the second can begin at 15:00. LastSeen relies on the later one standing last.
constexpr Visit Visits[] = {{7 * 60, 12 * 60, 40}, {15 * 60, 22 * 60, 75}};
constexpr int32_t ShortestVisit = 40, LongestVisit = 120;

}  // namespace

void Neighbours::Settle(AccountStore& accounts, DateTime now) {
    for (size_t i = 0; i < FirstOnes; i++) Settle(accounts, i, now);
    // Has to come last, because founders and members are looked up among the accounts just made.
    FoundClans(accounts, now);
}

// Takes the first later name for which an account can still be made, and returns 0 when there is
// none. The level is a minimum: a neighbour who is above it stays there.
uint32_t Neighbours::SettleOneMore(AccountStore& accounts, int32_t level, DateTime now) {
    for (size_t i = FirstOnes; i < Names.size(); i++) {
        uint32_t id = Settle(accounts, i, now);
        if (!id) continue;
        PlayerAccount& account = *accounts.Get(id, now);
        if (account.Player->Level() < level) account.TrainTo(level);
        return id;
    }
    return 0;
}

uint32_t Neighbours::Settle(AccountStore& accounts, size_t number, DateTime now) {
    std::optional<AccountStore::NewAccount> created = accounts.Create(Names[number]);
    if (!created) return 0;
    constexpr int32_t schools = 8;
    // Strength grows with the square of the place. Number 16 has place 2 and strength 9, so it
    // gets school 3, 18000 experience (or the least for a clan, if that is more) and 3600 for each
    // unit.
    int32_t place = static_cast<int32_t>(number % FirstOnes), strength = (place + 1) * (place + 1);
    PlayerAccount& account = *accounts.Get(created->Id, now);
    account.MoveTo(place % schools + 1);
    // Even the weakest must reach the level that clans ask for, or it couldn't be a member.
    int32_t least = PlayerInstance::ExpTable().LevelToTotalExp(ConstantInfo::Clan.ClanNeedPlayerLevel);
    account.Player->SetTotalExp(std::max(2000 * strength, least));
    account.Player->LeaderUnitClassId = account.Units.Values().front()->ClassId();
    for (const auto& [id, unit] : account.Units) unit->SetTotalExp(400 * strength);
    account.Home->Open(now);
    FurnishFirstRoom(*account.Home, place + 1);
    return created->Id;
}

// A clan is passed over if its name is in use, or if its founder is missing or in a clan already.
// Running this again therefore doesn't found it twice.
void Neighbours::FoundClans(AccountStore& accounts, DateTime now) {
    Clans clans(accounts, now);
    auto find = [&](size_t number) { return accounts.FindOther(accounts.FindPlayer(Names[number]), now); };
    auto isThere = [&](const WantedClan& wanted) {
        return std::ranges::any_of(accounts.Clans(),
                                   [&](const auto& clan) { return clan.second->Info->Name == wanted.Name; });
    };
    for (const WantedClan& wanted : Wanted) {
        std::shared_ptr<PlayerAccount> founder = find(wanted.First);
        if (isThere(wanted) || !founder || founder->Clan->ClanId != 0) continue;
        ClanInstance clan;
        clan.Name = wanted.Name;
        clan.State = wanted.State;
        int32_t number = static_cast<int32_t>(&wanted - Wanted);
        constexpr int32_t colorStep = 10000;
        // The first clan gets 3 * 10000 + 1 = 30001, the second 50002, the third 3 and the fourth
        // 20004.
        clan.Mark = (number * 2 + 3) % 7 * colorStep + number + 1;
        clan.NeedLevel = ConstantInfo::Clan.ClanNeedPlayerLevel;
        clan.ClanDesc = wanted.Text;
        ClanRecord& founded = clans.Found(clan, *founder);
        ClanInstance& info = *founded.Info;
        info.ClanLevel = info.WeekLevel = info.BuffManageLevel = wanted.Level;
        info.ClanGold = 1000 * wanted.Level;
        // Starts from what the level needs, so that total and level agree.
        info.TotalExp = InfoManager::ClanInfo().GetClanLevelData(wanted.Level)->NeedTotalExp + 2000;
        info.WeekExp = 300 + 300 * wanted.Level;
        for (size_t i = 1; i < wanted.Count; i++) {
            std::shared_ptr<PlayerAccount> member = find(wanted.First + i);
            if (member) clans.Enter(founded, *member, i == 1 ? ClanMember::SubMaster : ClanMember::Normal);
        }
        for (const auto& [id, member] : founded.Members) {
            // Riverside, at level 4, has 1500 for the week, and 1500 / 5 = 300 for each member.
            // The id adds up to 199 so that members differ: with id 10 it is 370 % 200 = 170,
            // which makes 470.
            member->WeekExp =
                info.WeekExp / static_cast<int32_t>(wanted.Count + 1) + static_cast<int32_t>(id * 37 % 200);
            member->ClanBuffTotalExp = member->BuffTotalExp = member->WeekExp * wanted.Level;
        }
        clans.LetNeighboursDonate(founded);
    }
}

std::vector<uint32_t> Neighbours::Ids(AccountStore& accounts) {
    std::vector<uint32_t> ids;
    for (const char* name : Names) {
        if (uint32_t id = accounts.FindPlayer(name); accounts.IsReadable(id)) ids.push_back(id);
    }
    return ids;
}

bool Neighbours::IsOne(const AccountStore& accounts, uint32_t playerId) {
    const std::string* name = accounts.FindName(playerId);
    return name && IsName(*name);
}

bool Neighbours::IsName(const std::string& name) { return std::ranges::find(Names, name) != Names.end(); }

// For a real player who is away this is the date of the last login. For a neighbour it is the end
// of the latest visit that has begun, or now while that visit lasts.
DateTime Neighbours::LastSeen(const PlayerAccount& account, DateTime now) {
    if (account.IsHere) return now;
    if (!IsName(account.Player->Name.OrEmpty())) return account.Player->DailyProperty->LoginDate;
    // Goes back a day whenever no visit has begun yet. On about 15 days in 100 (0.6 * 0.25)
    // neither visit takes place.
    for (DateTime day = now.Date();; day = day.AddDays(-1)) {
        auto date = static_cast<int32_t>((day - DateTime(2024, 1, 1)).Days());
        // The same day and player give the same seed, so the answers agree from call to call. Each
        // visit draws three numbers, even if it doesn't take place; another order of draws would
        // change everybody's hours.
        SeededRandom hours(date * 1000 + static_cast<int32_t>(account.Player->Id % 1000));
        DateTime last;
        for (const Visit& visit : Visits) {
            DateTime begin = day.AddMinutes(visit.Earliest + hours.Next(visit.Latest - visit.Earliest));
            DateTime end = begin.AddMinutes(ShortestVisit + hours.Next(LongestVisit - ShortestVisit));
            bool comes = hours.Next(100) < visit.Chance;
            // At 16:10, a visit from 15:40 to 17:00 gives 16:10, which States() takes for online.
            if (comes && begin <= now) last = std::min(end, now);
        }
        if (last != DateTime()) return last;
    }
}

// Those of the squad who are not at the machines. Nobody gets tired: it is as if they had just begun.
void Neighbours::LetTeamIn(PlayerAccount& account, DateTime now) {
    const DeckInstance* squad = account.FindDeck(DeckType::Normal_1);
    if (!squad) return;
    std::vector<uint64_t> free(squad->UnitIds.begin(), squad->UnitIds.end());
    // A 0 is an empty place in the squad.
    std::erase(free, 0U);
    // Hands out each unit once, from the back of the squad, and then 0.
    auto next = [&] {
        uint64_t id = free.empty() ? 0 : free.back();
        if (id != 0) free.pop_back();
        return id;
    };
    MyRoomInstance& room = *account.Home->Spaces.At(uint8_t{1});
    for (int32_t i = 0; i < room.SetOperatorIds.Count(); i++) {
        uint64_t id = next();
        // Places are counted from 1 here. Those for which no unit is left stay as they were.
        if (id != 0) room.SetOperator(i + 1, id, RewardInstanceType::Unit);
    }
    for (const auto& [seq, object] : account.Home->Objects) {
        bool isMachine = InfoManager::MyRoomObjectInfos().At(object->ClassId)->CoolTimeReward != nullptr;
        uint64_t id = isMachine ? next() : 0;
        // Returns at the first machine, so one at most gets a unit, and only if the room has left
        // any over.
        if (id != 0) return object->SetOperator(id, RewardInstanceType::Unit, now);
    }
}

// Keeps the order of the document, and gives an empty list if it has no elements of that kind.
std::vector<std::string> Neighbours::ReadLines(const std::string& document, const char* kind) {
    std::vector<std::string> lines;
    XCategory category = InfoManager::GetServerXmlCategory(document);
    for (XElement line : category.Elements(kind)) lines.push_back(GetString(line, "Text"));
    return lines;
}

}  // namespace vyr
