/*
 * Fills the account store with eight ready-made players, each with experience, a leader and a
 * furnished home, and joins them in two clans. Settle may run at each start: a name that is taken
 * already is passed over, and the clans are founded only when all eight were new in that run.
 * Nothing but the name marks such a player, so Ids and IsOne find them again by it.
 */
#include "server/Neighbours.h"

#include "data/tables/MyRoomObjectInfo.h"
#include "server/Clans.h"

namespace vyr {

namespace {

// By their schools.
constexpr std::array<const char*, 8> Names = {"CoachHana", "CoachDoyun", "CoachSora",  "CoachMinjae",
                                              "CoachYuna", "CoachTaeho", "CoachAreum", "CoachJiho"};

void Furnish(Rooms& rooms, int32_t number, DateTime now) {
    rooms.Open(now);
    int32_t objects = 0;
    for (const auto& [classId, info] : InfoManager::MyRoomObjectInfos()) {
        // A range of enum values: it relies on the floor types standing together in ObjectType.
        bool isOnFloor = info->Type >= MyRoomObjectInfo::ObjectType::FurnitureS &&
                         info->Type <= MyRoomObjectInfo::ObjectType::BuffFurniture;
        // Takes every second floor object, and the number decides which half: 0 takes the odd
        // counts, 1 the even ones, so homes with neighbouring numbers differ. Skipped floor
        // objects are counted too, or the turns would stop changing.
        if (!isOnFloor || (objects + number) % 2 == 0) {
            objects += isOnFloor;
            continue;
        }
        // A grid with three places to a row, three apart: object 4 gives 12 % 9 = 3 and 12 / 9 * 3
        // = 3, so (4, 4); object 5 comes to (7, 4).
        rooms.Install(classId, 1, static_cast<int16_t>(1 + objects * 3 % 9),
                      static_cast<int16_t>(1 + objects * 3 / 9 * 3));
        objects++;
    }
    rooms.RefreshBeauty();
}

}  // namespace

void Neighbours::Settle(AccountStore& accounts, DateTime now) {
    size_t settled = 0;
    for (size_t i = 0; i < Names.size(); i++) {
        std::optional<AccountStore::NewAccount> created = accounts.Create(Names[i]);
        if (!created) continue;  // has settled before
        int32_t number = static_cast<int32_t>(i);
        PlayerAccount& account = *accounts.Get(created->Id, now);
        account.MoveTo(number + 1);
        // Grows with the square of the place in the list: 2000 for the first, 2000 * 64 = 128000
        // for the eighth.
        account.Player->SetTotalExp(2000 * (number + 1) * (number + 1));
        // Relies on a new account having at least one unit: front() may not be called on an empty
        // list.
        account.Player->LeaderUnitClassId = account.Units.Values().front()->ClassId();
        for (const auto& [id, unit] : account.Units) unit->SetTotalExp(400 * (number + 1) * (number + 1));
        Furnish(*account.Home, number, now);
        settled++;
    }
    if (settled == Names.size()) FoundClans(accounts, now);
}

// Half of them are in one clan, which takes everybody, the others in one that wants to be asked.
void Neighbours::FoundClans(AccountStore& accounts, DateTime now) {
    Clans clans(accounts, now);
    std::vector<uint32_t> ids = Ids(accounts);
    const struct {
        const char* Name;
        ClanInstance::ClanState State;
        const char* Text;
    } wanted[] = {{"Riverside", ClanInstance::ClanState::Public, "Everybody is welcome."},
                  {"Hilltop", ClanInstance::ClanState::Private, "Tell us who you are."}};
    for (size_t i = 0; i < ids.size(); i++) {
        PlayerAccount& member = *accounts.Get(ids[i], now);
        // Of each four the first founds and the others enter, so the founder's clan is there
        // before them: 0 founds Riverside, 4 founds Hilltop, and 6 finds its founder at 6 / 4 * 4
        // = 4. Numbers 1 and 5 become SubMaster.
        if (i % 4 == 0) {
            const auto& one = wanted[i / 4 % std::size(wanted)];
            ClanInstance clan;
            clan.Name = one.Name;
            clan.State = one.State;
            clan.Mark = static_cast<int32_t>(i / 4) + 1;
            clan.NeedLevel = 8;
            clan.ClanDesc = one.Text;
            ClanInstance& founded = *clans.Found(clan, member).Info;
            founded.ClanGold = 3000;
            founded.TotalExp = 2000;
            founded.WeekExp = 950;
        } else {
            PlayerAccount& founder = *accounts.Get(ids[i / 4 * 4], now);
            clans.Enter(clans.Of(founder), member, i % 4 == 1 ? ClanMember::SubMaster : ClanMember::Normal);
        }
    }
}

std::vector<uint32_t> Neighbours::Ids(const AccountStore& accounts) {
    std::vector<uint32_t> ids;
    for (const char* name : Names) {
        // An id of 0 means that nobody has this name; the list is then shorter.
        if (uint32_t id = accounts.FindPlayer(name)) ids.push_back(id);
    }
    return ids;
}

bool Neighbours::IsOne(const AccountStore& accounts, uint32_t playerId) {
    const std::string* name = accounts.FindName(playerId);
    return name && std::ranges::find(Names, *name) != Names.end();
}

}  // namespace vyr
