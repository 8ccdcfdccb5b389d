// What the map of acts shows, by the way it was entered: the acts of the story, those of the running event,
// day dungeons, or the two modes of the serve game. Each is a class of its own; the map itself knows none of
// them.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/player/StageClears.h"
#include "data/enums/GameEnums.h"
#include "data/enums/HelpType.h"
#include "data/records/ScheduleInstances.h"

namespace vyr {

enum class LanguageKey : int32_t;
struct SceneLobbyGameWorldArg;

struct WorldAct {
    int32_t Id = 0;
    bool IsOpen = false;
    int32_t Number = 0;  // 0: it has none
    std::string Name, Text, Difficulty, Tries;
    std::function<std::string()> Note;  // changes with the time
    int32_t ThumbnailId = 0;
    int32_t RewardIconId = 0;  // 0: none
    float Progress = 0;
    std::string ProgressText;  // empty: there is no bar
    bool HasStars = false;     // that is what it counts
    std::function<void()> ShowHelp;
};

class WorldEntrance {
  public:
    static std::unique_ptr<WorldEntrance> Make(const SceneLobbyGameWorldArg* arg);
    virtual ~WorldEntrance() = default;

    virtual LanguageKey Title() const = 0;
    virtual std::string SubTitle() const = 0;
    virtual HelpType GetHelpType() const = 0;
    virtual int32_t GetHelpId() const { return 0; }
    virtual DropEventScheduleInstance::ModeType DropMode() const { return {}; }
    virtual std::string Info() const { return {}; }  // a line above the acts
    virtual std::string Hint() const { return {}; }  // and one below
    virtual bool IsOver() const { return false; }    // an event may end while the screen opens
    virtual bool HasConditions() const { return true; }
    virtual bool HasMissions() const { return false; }
    virtual uint32_t StoreEventId() const { return 0; }  // of an event with a store of its own

    virtual std::vector<WorldAct> Acts() const = 0;
    int32_t Selected = 0;  // the id of an act
    virtual std::string Place() const { return "training"; }  // of the chosen act: see ActRoad
    virtual void Enter() const = 0;
    virtual void TellClosed(const WorldAct& act) const;

    // Seasons or categories; those of one have no tabs.
    virtual std::vector<std::string> Tabs() const { return {}; }
    virtual int SelectedTab() const { return 0; }
    virtual void ChooseTab(int index) {}

    virtual bool HasDifficulty(Difficulty) const { return false; }
    virtual bool IsLocked(Difficulty) const { return false; }
    virtual Difficulty CurrentDifficulty() const { return Difficulty::Normal; }
    virtual void ChooseDifficulty(Difficulty) {}

  protected:
    // All stars that the player has in these stages, of those that there are.
    static void CountStars(WorldAct& act, const std::vector<int32_t>& stages,
                           const StageClears::Clears* clears);
};

std::unique_ptr<WorldEntrance> MakeStoryWorld(int32_t initActClassId);
std::unique_ptr<WorldEntrance> MakeEventWorld(int32_t categoryId, Difficulty difficulty, int32_t actNum);
std::unique_ptr<WorldEntrance> MakeDayDungeonWorld(int32_t initClassId);
std::unique_ptr<WorldEntrance> MakeMiniGameWorld(bool initChallenge);

}  // namespace vyr
