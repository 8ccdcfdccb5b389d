#include "server/clan/Neighbours.h"

#include "data/tables/ConstantInfo.h"
#include "server/clan/Clans.h"
#include "server/room/Furnishing.h"

namespace vyr {

namespace {

// By their schools. The last two belong to no clan.
constexpr std::array<const char*, 14> Names = {
    "CoachHana", "CoachDoyun", "CoachSora",  "CoachMinjae", "CoachYuna",   "CoachTaeho", "CoachAreum",
    "CoachJiho", "CoachNari",  "CoachSeong", "CoachBora",   "CoachWoojin", "CoachMiso",  "CoachHaram"};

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
    {"Night Owls", ClanInstance::ClanState::Secret, "We play when everybody else sleeps.", 3, 8, 2},
    {"First Serve", ClanInstance::ClanState::Public, "New here? So are we.", 1, 10, 2}};

}  // namespace

void Neighbours::Settle(AccountStore& accounts, DateTime now) {
    for (size_t i = 0; i < Names.size(); i++) {
        std::optional<AccountStore::NewAccount> created = accounts.Create(Names[i]);
        if (!created) continue;  // has settled before
        int32_t number = static_cast<int32_t>(i);
        PlayerAccount& account = *accounts.Get(created->Id, now);
        constexpr int32_t schools = 8;
        account.MoveTo(number % schools + 1);
        account.Player->SetTotalExp(2000 * (number + 1) * (number + 1));
        account.Player->LeaderUnitClassId = account.Units.Values().front()->ClassId();
        for (const auto& [id, unit] : account.Units) unit->SetTotalExp(400 * (number + 1) * (number + 1));
        account.Home->Open(now);
        FurnishFirstRoom(*account.Home, number + 1);
    }
    FoundClans(accounts, now);
}

void Neighbours::FoundClans(AccountStore& accounts, DateTime now) {
    Clans clans(accounts, now);
    std::vector<uint32_t> ids = Ids(accounts);
    auto isThere = [&](const WantedClan& wanted) {
        return std::ranges::any_of(accounts.Clans(),
                                   [&](const auto& clan) { return clan.second->Info->Name == wanted.Name; });
    };
    for (const WantedClan& wanted : Wanted) {
        PlayerAccount& founder = *accounts.Get(ids.at(wanted.First), now);
        if (isThere(wanted) || founder.Clan->ClanId != 0) continue;
        ClanInstance clan;
        clan.Name = wanted.Name;
        clan.State = wanted.State;
        clan.Mark = static_cast<int32_t>(&wanted - Wanted) + 1;
        clan.NeedLevel = ConstantInfo::Clan.ClanNeedPlayerLevel;
        clan.ClanDesc = wanted.Text;
        ClanRecord& founded = clans.Found(clan, founder);
        ClanInstance& info = *founded.Info;
        info.ClanLevel = info.WeekLevel = info.BuffManageLevel = wanted.Level;
        info.ClanGold = 1000 * wanted.Level;
        info.TotalExp = InfoManager::ClanInfo().GetClanLevelData(wanted.Level)->NeedTotalExp + 2000;
        info.WeekExp = 300 + 300 * wanted.Level;
        for (size_t i = 1; i < wanted.Count; i++) {
            clans.Enter(founded, *accounts.Get(ids[wanted.First + i], now),
                        i == 1 ? ClanMember::SubMaster : ClanMember::Normal);
        }
        clans.LetNeighboursDonate(founded);
    }
}

std::vector<uint32_t> Neighbours::Ids(const AccountStore& accounts) {
    std::vector<uint32_t> ids;
    for (const char* name : Names) {
        if (uint32_t id = accounts.FindPlayer(name)) ids.push_back(id);
    }
    return ids;
}

bool Neighbours::IsOne(const AccountStore& accounts, uint32_t playerId) {
    const std::string* name = accounts.FindName(playerId);
    return name && std::ranges::find(Names, *name) != Names.end();
}

}  // namespace vyr
