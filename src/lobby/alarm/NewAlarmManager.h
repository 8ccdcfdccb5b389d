// The marks on buttons and tabs that tell that something waits behind them.
//
//   NewAlarmManager& alarms = NewAlarmManager::GetInstance();
//   alarms.Watch(AlarmType::Attendance, *dailyBtn);             // from now on; the mark goes with its button
//   alarms.Watch(AlarmType::LobbyClan, *clanBtn, true);         // hidden until its content has been shown
//   alarms.ShowAlarmType(AlarmType::LobbyClan);
//
// They follow the player's state by themselves. Where a mark also depends on the time, or on what was looked
// at, RefreshAlarmType works it out again. What each kind means stands in AlarmRules.h. Tabs and rows that
// come and go ask there, and show the answer: tabs->SetBadge(i, AlarmRules::RefreshAlarmGachaTab(i)).
#pragma once
#include <vector>

#include "client/PlayerNews.h"
#include "engine/Engine.h"
#include "engine/Ref.h"
#include "lobby/alarm/AlarmChecks.h"

namespace engine {
class Component;
}

namespace vyr {

class Badge;

class NewAlarmManager : public Service, public AlarmChecks {
  public:
    NewAlarmManager();
    static NewAlarmManager& GetInstance() { return Engine::Get<NewAlarmManager>(); }

    void Watch(AlarmType type, const Component& target, bool setHidden = false);
    void RefreshAlarmType(AlarmType type) override;
    void ShowAlarmType(AlarmType type);  // those that were hidden, for as long as they are there

    // Whom the detail screens show: the marks on their tabs speak of them.
    void SetSelectUnit(uint64_t id);
    void SetSelectCoach(uint64_t id);
    uint64_t SelectUnitId() const { return _selectUnitId; }
    uint64_t SelectCoachId() const { return _selectCoachId; }

    void OnAnimate() override;

  private:
    struct AlarmData {
        AlarmType Type{};
        Ref<Badge> Icon;
        bool IsHidden = false;
    };
    void NoteChange(PlayerPart part);
    bool IsWatched(AlarmType type) const;
    void Refresh(std::initializer_list<AlarmType> types);
    void Hop();

    std::vector<AlarmData> _alarmIcons;
    HashSet<AlarmType> _due{Present};  // what they read has changed
    uint64_t _selectUnitId = 0, _selectCoachId = 0;
    int _hopFrame = 0;
};

}  // namespace vyr
