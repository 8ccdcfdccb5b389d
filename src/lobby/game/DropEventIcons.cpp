/*
 * Turns the running drop events of a mode into icons in a grid. Show and ShowFirst both take their
 * events from Running, which filters the player's schedules by mode, time and access, and pass
 * them on to Add. Show appends to what the grid holds, while ShowFirst clears it first and takes
 * one event at most.
 */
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
    // The range check relies on the four skill piece types standing next to each other in the
    // enum.
    bool isSkillPiece = type >= GoodType::RandomSkillPiece_T1 && type <= GoodType::RandomSkillPiece_T4;
    return isSkillPiece ? GoodType::RandomSkillPiece_T1 : type;
}

static std::vector<std::shared_ptr<DropEventScheduleInstance>> Running(DropEventIcons::Mode mode) {
    std::vector<std::shared_ptr<DropEventScheduleInstance>> running;
    for (const auto& [id, schedule] : MyPlayer()->DropEventScheduleList) {
        if (schedule->Mode == mode && schedule->IsOnSchedule(InfoManager::Now()) &&
            RewardDisplay::IsOpenSchedule(*schedule))
            running.push_back(schedule);
    }
    return running;
}

void DropEventIcons::Show(engine::Grid& grid, Mode mode) {
    for (const auto& schedule : Running(mode)) Add(grid, *schedule, false);
    grid.Reposition();
}

void DropEventIcons::ShowFirst(engine::Grid& grid, Mode mode) {
    // Loops over a copy of the child list, so that destroying children cannot disturb the
    // iteration.
    for (Object* old : std::vector(grid.GetObject()->Children())) old->Destroy();
    if (auto running = Running(mode); !running.empty()) Add(grid, *running.front(), true);
    grid.Reposition();
}

// Items and skill pieces stand for all of their kind: once an event.
void DropEventIcons::Add(engine::Grid& grid, const DropEventScheduleInstance& schedule, bool isDrag) {
    constexpr float Scale = 0.72f;
    std::vector<GoodType> shown;
    for (const auto& bonus : schedule.DropBonusList) {
        GoodType type = ShownType(bonus->RewardType);
        bool isOnce = type == GoodType::StackItem || type == GoodType::RandomSkillPiece_T1;
        // With bonuses for T2 and T4 pieces, both become T1 and only the first gets an icon, with
        // its own values and percentage. Other types may repeat.
        if (isOnce && std::ranges::count(shown, type)) continue;
        shown.push_back(type);
        auto* icon = MakeIcon<CommonDropEventIcon>(grid.GetObject(), 20, isDrag);
        icon->SetScale(Scale);
        icon->Set(schedule.Id, type, bonus->RewardValue, bonus->RewardValue2, bonus->BonusPercent);
    }
}

}  // namespace vyr
