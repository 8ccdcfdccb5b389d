// A unit's page: its stats, and its skills.
#pragma once
#include "engine/Component.h"

namespace engine {
class Timeline;
}

namespace vyr {
using namespace engine;

class LobbyCharacterBookManager;
class LobbyCharacterBookUnitSkill;
class LobbyCharacterBookUnitStat;
class TabRow;
class UnitInfo;

class LobbyCharacterBookUnit : public Component {
  public:
    // Types count from 1 and tabs from 0: Stat is 1 and stands for tab 0, Skill is 2 and stands
    // for tab 1.
    CLASS_ENUM(TabType, int32_t, None, Stat, Skill)

    void Init(LobbyCharacterBookManager* manager, const UnitInfo& unit);

  private:
    void UpdateTab(TabType type);
    void ClickTab(int index);
    Routine CoPlayTimeline(TabType type);
    Timeline* GetTimeline(TabType type);

    TabType _currentTabType = TabType::None;
    // Index 0 holds the timeline of the stats, index 1 that of the skills.
    Ref<Timeline> _timelines[2];  // made when they are first needed
    // One handle for both timelines, so that starting one can stop the other.
    RoutineHandle _coPlayTimeline;

    Child<TabRow> NAMED(tabs);
    Child<Object> NAMED(pageObj);
    Child<LobbyCharacterBookUnitStat> NAMED(unitStat, Inside(pageObj));
    Child<LobbyCharacterBookUnitSkill> NAMED(unitSkill, Inside(pageObj));
};

}  // namespace vyr
