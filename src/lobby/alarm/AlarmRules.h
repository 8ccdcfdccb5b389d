// What waits for the player behind a button or tab: how much it is, told from his state alone.
//
//   AlarmRules::Count(AlarmType::Mail);                       // 0: no mark there
//   for (const AlarmRules::Rule& rule : AlarmRules::All()) …
//
// The mark of a menu is on when one of those behind it is. The rules stand by subject in the other files of
// this folder: ClanAlarms.cpp, StoreAlarms.cpp …
#pragma once
#include <cstddef>
#include <vector>

#include "client/PlayerNews.h"
#include "data/enums/AlarmType.h"
#include "data/records/RecordNames.h"

namespace vyr {

class AlarmRules {
  public:
    struct Rule {
        AlarmType Type{};
        int (*Count)() = nullptr;
        std::vector<PlayerPart> Parts;  // what it reads: when they change, it may answer otherwise
        bool IsCounted = false;         // its mark shows the number
    };
    static const std::vector<Rule>& All();
    static const Rule* Find(AlarmType type);  // none for those that need to know which tab or row is meant
    static int Count(AlarmType type);         // 0 without a player

    // ---- cards of players and coaches ----
    static bool IsMarkedNew(const UnitInstance& unit);
    static bool IsMarkedNew(const CoachInstance& coach);

    // ---- tabs and rows that come and go ----
    static bool RefreshAlarmGachaTab(int index);  // in the list of NewAlarmManager
    static bool RefreshAlarmQuestMissionEventTab(int day);
    static bool RefreshAlarmLobbyHomeBundlePackageIcon(const BundlePackageScheduleInstance& schedule);

    // A step is open when its threshold is reached and it was not taken yet.
    template <class Steps, class Step>
    static bool IsStepOpen(const Steps& steps, size_t taken, int64_t value, int32_t Step::*threshold) {
        for (size_t i = taken; i < steps.size(); i++) {
            if (steps.begin()[static_cast<std::ptrdiff_t>(i)].*threshold <= value) return true;
        }
        return false;
    }
};

// The rules of single subjects, each in a file of its own.
namespace Alarms {

std::vector<AlarmRules::Rule> OfHome();
std::vector<AlarmRules::Rule> OfQuests();
std::vector<AlarmRules::Rule> OfUnits();
std::vector<AlarmRules::Rule> OfStores();
std::vector<AlarmRules::Rule> OfMatches();
std::vector<AlarmRules::Rule> OfClan();
std::vector<AlarmRules::Rule> OfRoom();

}  // namespace Alarms
}  // namespace vyr
