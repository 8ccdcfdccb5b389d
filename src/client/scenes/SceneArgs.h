// What each screen can be opened with: see ISceneArg.h.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "client/records/BattleSimpleResultData.h"
#include "client/scenes/ISceneArg.h"
#include "data/enums/GameEnums.h"
#include "data/enums/ListOrderTypes.h"
#include "data/enums/SceneArgTypes.h"

namespace vyr {

// Declarations are enough here, since these types are held only through pointers.
// BattleSimpleResultData is held by value further down and needs its header.
class CoachInfo;
class StageInfo;
class UnitInfo;
struct ActEventScheduleInstance;
struct EventStageScheduleInstance;
struct WebResponseMyRoomGetFriendInfo;

// The lobby itself: its first screen, and that screen's own argument.
struct SceneLobbyArg {
    // ISceneArg accepts a struct only if it has this constant with exactly this type. Each struct
    // needs a scene of its own: As() compares just this value before it casts, so two structs with
    // the same scene could be read as each other.
    static constexpr SceneType Scene = SceneType::Lobby;
    SceneType InitScene = SceneType::LobbyHome;
    // Has to belong to InitScene, as SceneLobbyGachaArg does to SceneType::LobbyGacha; As() gives
    // null when it is asked for another scene's struct. Copies of the outer argument share this
    // value.
    ISceneArg InitSceneArg;
};

// ---- Units and coaches ----

struct SceneLobbyCharacterInvenArg {
    static constexpr SceneType Scene = SceneType::LobbyCharacterInven;
    // Empty braces give the enum's zero value, here and in the structs below, so the meaning of
    // "not set" depends on which entry has the value 0.
    CharacterInvenType CharacterType{};
    CharacterInvenMode ModeType{};
};

struct SceneLobbyCharacterArg {
    static constexpr SceneType Scene = SceneType::LobbyCharacter;
    // The id of a record in the player's UnitList, not a class id; 0 is what the lookups there
    // return for no unit.
    uint64_t InitUnitId = 0;
    // The list does not own its entries: they must outlive the argument, which is kept until the
    // scene gets another.
    std::vector<const UnitInfo*> InitUnitList;  // through which the screen steps; empty: it makes its own
    CharacterUpgradeType InitUpgradeType{};
};

struct SceneLobbyCoachArg {
    static constexpr SceneType Scene = SceneType::LobbyCoach;
    uint64_t InitCoachId = 0;
    std::vector<const CoachInfo*> InitCoachList;
    CoachUpgradeType InitUpgradeType{};
};

struct SceneLobbyCharacterBookArg {
    static constexpr SceneType Scene = SceneType::LobbyCharacterBook;
    // A class id from the tables, unlike the 64-bit record ids of the two structs above.
    int32_t InitClassId = 0;
    CharacterBookType BookType{};
    bool HideMenu = false;
};

struct SceneLobbySkillArg {
    static constexpr SceneType Scene = SceneType::LobbySkill;
    int32_t InitUnitClassId = 0;
    std::vector<const UnitInfo*> InitUnitList;  // empty: all that the player owns
};

// ---- Matches ----

struct SceneLobbySquadArg {
    static constexpr SceneType Scene = SceneType::LobbySquad;
    BattleType InitBattleType{};
    // Not owned, and null without a stage. A member called StageInfo would clash with the type's
    // name inside this struct.
    const StageInfo* StageInfoData = nullptr;
    uint32_t ActEventId = 0;
    uint32_t EventStageId = 0;
    int32_t DayDungeonId = 0;
    // Empty by default, and calling an empty one throws, so test it first. What it captures lives
    // as long as the argument is kept.
    std::function<void()> GameStartAction;
    int32_t OpenStageClassId = 0;  // what the match before has opened: the list of stages shows it
    int32_t OpenHiddenStageClassId = 0;
};

struct SceneLobbyGameWorldArg {
    static constexpr SceneType Scene = SceneType::LobbyGameWorld;
    // The nested structs have no Scene and can't become an ISceneArg themselves; they travel
    // inside EntranceData.
    struct StoryData {
        int32_t InitActClassId = 0;  // 0: the screen chooses
    };
    struct EventData {
        // Shared, so the schedule stays alive while the argument is kept, even if its list drops
        // it meanwhile.
        std::shared_ptr<ActEventScheduleInstance> Schedule;
        int32_t CategoryId = 0;
        Difficulty InitDifficulty{};
        int32_t InitActNum = 0;
    };
    // Holds the same as StoryData, yet is a type of its own: the type assigned to EntranceData is
    // what tells the entrances apart.
    struct DayDungeon {
        int32_t InitActClassId = 0;
    };
    struct MiniGachaGame {
        bool InitChallenge = false;
    };
    // In the order of WorldEntranceType.
    std::variant<std::monostate, StoryData, EventData, DayDungeon, MiniGachaGame> EntranceData;

    // The position in the variant is the enum value: monostate gives 0, StoryData 1, DayDungeon 3.
    // A new entrance must be put at the same place in both, or those behind it are taken for one
    // another.
    WorldEntranceType EntranceType() const { return static_cast<WorldEntranceType>(EntranceData.index()); }
};

struct SceneLobbyGameStoryArg {
    static constexpr SceneType Scene = SceneType::LobbyGameStory;
    int32_t InitStageClassId = 0;
    int32_t OpenStageClassId = 0;
    int32_t OpenHiddenStageClassId = 0;
    int32_t InitActClassId = 0;
};

struct SceneLobbyGameEventArg {
    static constexpr SceneType Scene = SceneType::LobbyGameEvent;
    // Together with the category, act and difficulty this is what
    // SceneLobbyGameWorldArg::EventData holds; the stage ids come on top.
    std::shared_ptr<ActEventScheduleInstance> Schedule;
    int32_t InitCategoryId = 0;
    int32_t InitStageClassId = 0;
    int32_t OpenStageClassId = 0;
    int32_t InitActNum = 0;
    Difficulty InitDifficulty{};
};

struct SceneLobbyGameEventStageArg {
    static constexpr SceneType Scene = SceneType::LobbyGameEventStage;
    std::shared_ptr<EventStageScheduleInstance> EventStage;
    int32_t InitStageClassId = 0;
    int32_t OpenStageClassId = 0;
};

struct SceneLobbyGameDayDungeon {
    static constexpr SceneType Scene = SceneType::LobbyGameDayDungeon;
    int32_t DayDungeonClassId = 0;
    int32_t OpenStageClassId = 0;
};

struct SceneLobbyGameTournament {
    static constexpr SceneType Scene = SceneType::LobbyGameTournament;
    bool IsShowWinScreen = false;
};

struct SceneLobbyRealtimePvpArg {
    static constexpr SceneType Scene = SceneType::LobbyRealtimePvp;
    BattleSimpleResultData ResultData;
};

struct SceneLobbyOnAir {
    static constexpr SceneType Scene = SceneType::LobbyOnAir;
    // When read through TakeArg it goes back to false, so returning to the screen without a new
    // argument does not show the popup again.
    bool ShowReplayEndPopup = false;
};

struct SceneLobbyOnAirPreviewArg {
    static constexpr SceneType Scene = SceneType::LobbyOnAirPreview;
    uint32_t GameId = 0;
    int32_t TeamA = 0;
    int32_t TeamB = 0;
};

struct SceneMiniGameArg {
    static constexpr SceneType Scene = SceneType::MiniGame;
    bool IsChallenge = false;
};

// ---- Draws and stores ----

struct SceneLobbyGachaArg {
    static constexpr SceneType Scene = SceneType::LobbyGacha;
    uint32_t InitScheduleId = 0;
};

struct SceneLobbyPackageGacha {
    static constexpr SceneType Scene = SceneType::LobbyPackageGacha;
    // Signed and holding a PackageId, so it can't be exchanged with the InitScheduleId of the
    // structs around it.
    int32_t ScheduleId = 0;  // the schedule's PackageId
};

struct SceneLobbyGoodsMakeArg {
    // The scene is spelt without the "s" of the struct. Lookups go by this value, so the
    // difference does no harm.
    static constexpr SceneType Scene = SceneType::LobbyGoodMake;
    uint32_t InitScheduleId = 0;
};

struct SceneLobbyStoreArg {
    static constexpr SceneType Scene = SceneType::LobbyStore;
    StoreTabType InitTabType{};
    int32_t SubTabIndex = 0;
    int32_t ClassId = 0;
};

struct SceneLobbyStoreSpecialArg {
    static constexpr SceneType Scene = SceneType::LobbyStoreSpecial;
    vyr::ModeStoreType InitModeType{};
    StoreTabType InitTabType{};
    int32_t ActEventClassId = 0;
    int32_t TargetStoreClassId = 0;
};

// ---- Clan, missions and rooms ----

struct SceneLobbyClanArg {
    static constexpr SceneType Scene = SceneType::LobbyClan;
    ClanTabType ShowTabType{};
    ClanBuffTabType DetailTabType{};
};

struct SceneLobbyQuestArg {
    static constexpr SceneType Scene = SceneType::LobbyQuest;
    QuestTabType InitTabType{};
};

struct SceneLobbyFriendRoomArg {
    static constexpr SceneType Scene = SceneType::LobbyFriendRoom;
    // The response is shared and const: the screen reads the same object as its other holders and
    // can't change it through this pointer.
    std::shared_ptr<const WebResponseMyRoomGetFriendInfo> FriendRoomData;
};

}  // namespace vyr
