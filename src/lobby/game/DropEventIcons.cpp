#include "lobby/game/DropEventIcons.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "data/load/InfoManager.h"
#include "engine/widgets/Grid.h"
#include "ui/icon/CommonDropEventIcon.h"

namespace vyr {

// Pieces of all rarities look alike.
static GoodType ShownType(GoodType type) {
    bool isSkillPiece = type >= GoodType::RandomSkillPiece_T1 && type <= GoodType::RandomSkillPiece_T4;
    return isSkillPiece ? GoodType::RandomSkillPiece_T1 : type;
}

void DropEventIcons::Show(engine::Grid& grid, Mode mode, bool isDrag) {
    for (const auto& [id, schedule] : MyPlayer()->DropEventScheduleList) {
        if (schedule->Mode == mode && schedule->IsOnSchedule(InfoManager::Now()) &&
            RewardDisplay::IsOpenSchedule(*schedule))
            Add(grid, *schedule, isDrag);
    }
    grid.Reposition();
}

// Items and skill pieces stand for all of their kind: once an event.
void DropEventIcons::Add(engine::Grid& grid, const DropEventScheduleInstance& schedule, bool isDrag) {
    constexpr float Scale = 0.72f;
    std::vector<GoodType> shown;
    for (const auto& bonus : schedule.DropBonusList) {
        GoodType type = ShownType(bonus->RewardType);
        bool isOnce = type == GoodType::StackItem || type == GoodType::RandomSkillPiece_T1;
        if (isOnce && std::ranges::count(shown, type)) continue;
        shown.push_back(type);
        auto* icon = MakeIcon<CommonDropEventIcon>(grid.GetObject(), 20, isDrag);
        icon->SetScale(Scale);
        icon->Set(schedule.Id, type, bonus->RewardValue, bonus->RewardValue2, bonus->BonusPercent);
    }
}

}  // namespace vyr
