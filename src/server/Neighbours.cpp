#include "server/Neighbours.h"

#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

namespace {

// By their schools.
constexpr std::array<const char*, 8> Names = {"CoachHana", "CoachDoyun", "CoachSora",  "CoachMinjae",
                                              "CoachYuna", "CoachTaeho", "CoachAreum", "CoachJiho"};

void Furnish(Rooms& rooms, int32_t number, DateTime now) {
    rooms.Open(now);
    int32_t objects = 0;
    for (const auto& [classId, info] : InfoManager::MyRoomObjectInfos()) {
        bool isOnFloor = info->Type >= MyRoomObjectInfo::ObjectType::FurnitureS &&
                         info->Type <= MyRoomObjectInfo::ObjectType::BuffFurniture;
        if (!isOnFloor || (objects + number) % 2 == 0) {
            objects += isOnFloor;
            continue;
        }
        rooms.Install(classId, 1, static_cast<int16_t>(1 + objects * 3 % 9),
                      static_cast<int16_t>(1 + objects * 3 / 9 * 3));
        objects++;
    }
    rooms.RefreshBeauty();
}

}  // namespace

void Neighbours::Settle(AccountStore& accounts, DateTime now) {
    for (size_t i = 0; i < Names.size(); i++) {
        std::optional<AccountStore::NewAccount> created = accounts.Create(Names[i]);
        if (!created) continue;  // has settled before
        int32_t number = static_cast<int32_t>(i);
        PlayerAccount& account = *accounts.Get(created->Id, now);
        account.MoveTo(number + 1);
        account.Player->SetTotalExp(2000 * (number + 1) * (number + 1));
        account.Player->LeaderUnitClassId = account.Units.Values().front()->ClassId();
        for (const auto& [id, unit] : account.Units) unit->SetTotalExp(400 * (number + 1) * (number + 1));
        Furnish(*account.Home, number, now);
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
