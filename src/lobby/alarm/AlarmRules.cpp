#include "lobby/alarm/AlarmRules.h"

#include <algorithm>
#include <iterator>
#include <optional>

#include "client/MyPlayer.h"
#include "data/enums/SceneType.h"
#include "engine/Scene.h"

namespace vyr {

static std::vector<AlarmRules::Rule> ListAll() {
    std::vector<AlarmRules::Rule> all;
    for (std::vector<AlarmRules::Rule> (*rules)() :
         {Alarms::OfHome, Alarms::OfQuests, Alarms::OfUnits, Alarms::OfStores, Alarms::OfMatches,
          Alarms::OfClan, Alarms::OfRoom})
        std::ranges::move(rules(), std::back_inserter(all));
    return all;
}

const std::vector<AlarmRules::Rule>& AlarmRules::All() {
    static const std::vector<Rule> all = ListAll();
    return all;
}

const AlarmRules::Rule* AlarmRules::Find(AlarmType type) {
    auto found = std::ranges::find(All(), type, &Rule::Type);
    return found == All().end() ? nullptr : &*found;
}

// Where the marks on the menus lead.
static std::optional<SceneType> ScreenBehind(AlarmType type) {
    switch (type) {
        case AlarmType::Friend: return SceneType::LobbyFriend;
        case AlarmType::SquadTeamMaker: return SceneType::LobbySquadBook;
        case AlarmType::GoodsMake: return SceneType::LobbyGoodMake;
        case AlarmType::LobbyClan:
        case AlarmType::LobbyChat: return SceneType::LobbyClan;  // its calls are the clan's
        case AlarmType::LobbyGacha: return SceneType::LobbyGacha;
        case AlarmType::LobbyStore: return SceneType::LobbyStore;
        case AlarmType::LobbyHomeMyRoomIcon: return SceneType::LobbyMyRoom;
        case AlarmType::VyrTv: return SceneType::LobbyOnAir;
        case AlarmType::DailyMatch: return SceneType::LobbyGameDailyStage;
        case AlarmType::PVPMatch: return SceneType::LobbyRealtimePvp;
        default: return std::nullopt;
    }
}

// No mark calls the player to a screen that is still to be written.
int AlarmRules::Count(AlarmType type) {
    const Rule* rule = MyPlayer() ? Find(type) : nullptr;
    std::optional<SceneType> screen = ScreenBehind(type);
    return rule && (!screen || Scenes::IsDefined(EnumName(*screen))) ? rule->Count() : 0;
}

}  // namespace vyr
