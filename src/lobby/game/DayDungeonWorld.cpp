// Day dungeons: each is open on some days of the week.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "lobby/game/WorldEntrance.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/StageEntrance.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

namespace {

constexpr int DaysOfWeek = 7;

// The weekday of the given date decides alone; the time of day plays no part.
bool IsOpenOn(const DayDungeonInfo& dungeon, DateTime day) {
    return std::ranges::count(dungeon.OpenDays, day.DayOfWeek()) > 0;
}

// From 1 to 7; 0 when it never opens.
int DaysUntilOpen(const DayDungeonInfo& dungeon) {
    // Starts with tomorrow, so today never counts: a dungeon that opens on Mondays only gives 7
    // when asked on a Monday, and 1 on a Sunday.
    for (int days = 1; days <= DaysOfWeek; days++) {
        if (IsOpenOn(dungeon, InfoManager::Now().AddDays(days))) return days;
    }
    return 0;
}

bool IsOpenEveryDay(const DayDungeonInfo& dungeon) {
    DateTime day = InfoManager::Now();
    // Seven days in a row from today cover each weekday once, whatever day it is now.
    for (int i = 0; i < DaysOfWeek; i++) {
        if (!IsOpenOn(dungeon, day.AddDays(i))) return false;
    }
    return true;
}

// Until when it is open, or when it opens.
std::string TimeNote(const DayDungeonInfo& dungeon) {
    DateTime now = InfoManager::Now();
    // Has to be asked before the check for today, which such a dungeon would pass too and then
    // show a countdown.
    if (IsOpenEveryDay(dungeon)) return LanguageManager::GetText(LanguageKey::DayDungeonAllDayOpen);
    if (IsOpenOn(dungeon, now)) return TimeTexts::GetRemainTimeString(TimeTexts::GetNextDay(now) - now, 1);
    // Counts from now to the opening day: on a Friday, a dungeon that next opens on Sunday is two
    // days ahead.
    DateTime opening = TimeTexts::GetAddDay(now, DaysUntilOpen(dungeon));
    return LanguageManager::GetText(LanguageKey::LeftOpenTime,
                                    TimeTexts::GetRemainTimeString(opening - now, 1));
}

// Those that are open today, then by their next day.
std::vector<const DayDungeonInfo*> Dungeons() {
    std::vector<const DayDungeonInfo*> dungeons;
    for (const auto& [id, dungeon] : InfoManager::DayDungeonInfos()) dungeons.push_back(dungeon);
    // False sorts before true, so a dungeon open today with its next day in 3 days, (false, 3),
    // comes before one that is closed and opens tomorrow, (true, 1). The stable sort leaves equal
    // pairs in the order of the table.
    std::ranges::stable_sort(dungeons, {}, [](const DayDungeonInfo* dungeon) {
        return std::pair(!IsOpenOn(*dungeon, InfoManager::Now()), DaysUntilOpen(*dungeon));
    });
    return dungeons;
}

class DayDungeonWorld : public WorldEntrance {
  public:
    explicit DayDungeonWorld(int32_t initClassId) {
        std::vector<const DayDungeonInfo*> dungeons = Dungeons();
        bool isThere = InfoManager::DayDungeonInfos().Contains(initClassId);
        // An id that the table lacks falls back to the first dungeon in sorted order, and to 0
        // when there are no dungeons at all.
        Selected = isThere ? initClassId : dungeons.empty() ? 0 : dungeons[0]->ClassId;
    }

    LanguageKey Title() const override { return LanguageKey::DayDungeon; }
    std::string SubTitle() const override { return "SPECIAL TRAINING"; }
    HelpType GetHelpType() const override { return HelpType::DayDungeon; }
    DropEventScheduleInstance::ModeType DropMode() const override {
        return DropEventScheduleInstance::ModeType::DayDungeon;
    }
    std::string Info() const override { return LanguageManager::GetText(LanguageKey::DayDungeonInfoText); }

    std::vector<WorldAct> Acts() const override {
        std::vector<WorldAct> acts;
        // The list is built and sorted anew on each call, so the order and the open flags follow
        // the current day.
        for (const DayDungeonInfo* dungeon : Dungeons()) {
            WorldAct act{.Id = dungeon->ClassId, .IsOpen = IsOpenOn(*dungeon, InfoManager::Now())};
            act.Name = LanguageManager::GetTypeText(LanguageType::DayDungeonName, dungeon->ClassId);
            // Kept as a function, so the remaining time is worked out whenever the note is asked
            // for. It captures a pointer to the table entry, which must therefore outlive the act.
            act.Note = [dungeon] { return TimeNote(*dungeon); };
            // Closed dungeons keep the default for their tries; open ones show the tries left over
            // the maximum, such as 2/3.
            if (act.IsOpen)
                act.Tries =
                    FormatText("{0}/{1}", StageEntrance{.DayDungeonId = dungeon->ClassId}.LeftTryCount(),
                               dungeon->MaxTryCount);
            act.ThumbnailId = dungeon->ThumbNailIconId;
            act.RewardIconId = dungeon->RewardIconId;
            CountStars(act, dungeon->StageIds.Items(), &MyPlayer()->StageClearList);
            acts.push_back(std::move(act));
        }
        return acts;
    }

    void Enter() const override {
        // Selected holds the ClassId of a dungeon here, not a position in the list.
        LobbyManager::GetInstance()->ChangeLobbyScene(
            SceneType::LobbyGameDayDungeon, SceneLobbyGameDayDungeon{.DayDungeonClassId = Selected});
    }
    // Calls the act's note afresh, so the toast gives the time at this moment.
    void TellClosed(const WorldAct& act) const override { FrontUiManager::ShowToast(act.Note()); }
};

}  // namespace

std::unique_ptr<WorldEntrance> MakeDayDungeonWorld(int32_t initClassId) {
    return std::make_unique<DayDungeonWorld>(initClassId);
}

}  // namespace vyr
