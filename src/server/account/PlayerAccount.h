// All that the server keeps of one player.
#pragma once
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/GachaInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/PlayerInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/QuestInfo.h"
#include "server/KeptFields.h"
#include "server/clan/Circle.h"
#include "server/clan/ClanRecord.h"
#include "server/league/Cheers.h"
#include "server/league/Contests.h"
#include "server/match/EventLife.h"
#include "server/minigame/MiniGames.h"
#include "server/room/Rooms.h"
#include "server/shop/Packages.h"
#include "server/shop/Purchases.h"

namespace vyr {

// Something that missions count.
struct Deed {
    QuestInfo::QuestType Type{};
    int32_t Value = 0;  // which stage, unit, …
    int32_t Count = 1;
};

struct OldMail : SerializeData {
    std::shared_ptr<MailInstance> Mail;
    DateTime RewardDate;  // the first moment of all: it was never taken
    KEPT_FIELDS(2, Mail, RewardDate)
};

// Where a stage is played: in the story, in an event or in a day dungeon, of which each has its own rewards.
struct StagePlace {
    using Mode = DropEventScheduleInstance::ModeType;
    Mode In = Mode::Stage;
    uint32_t Id = 0;  // of the event's schedule or the dungeon
};

// A field is stored only when it also stands in EachField in PlayerAccount.cpp, a new one at its end. Those
// that need not outlive the server say "not kept".
struct PlayerAccount : SerializeData {
    std::shared_ptr<PlayerInstance> Player;
    std::shared_ptr<SocialLink> Links;
    std::shared_ptr<TrainingInstance> Training;
    std::shared_ptr<VyrPassInstance> Pass;
    Dict<uint64_t, std::shared_ptr<UnitInstance>> Units{Present};
    Dict<uint64_t, std::shared_ptr<CoachInstance>> Coaches{Present};
    Dict<uint8_t, std::shared_ptr<DeckInstance>> Decks{Present};  // by DeckType
    Dict<int32_t, std::shared_ptr<StageClearInstance>> StageClears{Present};
    Dict<int32_t, std::shared_ptr<StackItemInstance>> StackItems{Present};
    Dict<std::pair<int32_t, int32_t>, std::shared_ptr<EquipmentInstance>> Equipments{Present};
    Dict<int32_t, std::shared_ptr<CharmInstance>> Charms{Present};
    Dict<int32_t, std::shared_ptr<EmoticonInstance>> Emoticons{Present};
    Dict<int32_t, std::shared_ptr<PlayerTitleItemInstance>> TitleItems{Present};
    Dict<std::pair<int32_t, int32_t>, int32_t> SkillPieces{Present};
    Dict<int32_t, int32_t> MasterSkillPieces{Present};
    uint32_t LastInstanceId = 0;  // of units and coaches
    std::shared_ptr<SeasonRealPvpInstance> Season;
    std::shared_ptr<AttendanceInstance> Attendance;
    Dict<int32_t, std::shared_ptr<QuestInstance>> Quests{Present};
    std::shared_ptr<GuideQuestInstance> GuideQuest;
    Dict<int32_t, int32_t> Totals{Present};  // of all deeds ever, by their type
    Dict<uint64_t, std::shared_ptr<MailInstance>> Mails{Present};
    List<OldMail> OldMails{Present};  // the last ones, newest first
    uint64_t LastMailId = 0;
    Dict<int32_t, std::shared_ptr<CoolTimeRewardInstance>> CoolTimeRewards{Present};

    std::shared_ptr<SeasonPvpInstance> PvpSeason;  // of matches against stored squads
    std::shared_ptr<SeasonPvpInstance> DailyMatchSeason;
    std::shared_ptr<TournamentInstance> Tournament;  // none before the first one
    std::shared_ptr<DailyStageInstance> DailyStage;
    std::shared_ptr<PlayerDayDungeonInstance> DayDungeon;
    int32_t DailyMatchSchool = 0;  // which the player supports today; 0: none yet
    std::shared_ptr<Purchases> Bought = std::make_shared<Purchases>();
    std::shared_ptr<Rooms> Home = std::make_shared<Rooms>();
    std::shared_ptr<Circle> Known = std::make_shared<Circle>();
    std::shared_ptr<ClanLife> Clan = std::make_shared<ClanLife>();
    std::shared_ptr<ClanMemberInstance> FormerMember;  // of the last clan that was left, on its UpdateDate
    Dict<int32_t, std::shared_ptr<QuestInstance>> RestingClanQuests{
        Present};                                                  // of this week, for the next clan
    Dict<int64_t, std::shared_ptr<EventLife>> ActEvents{Present};  // by schedule, here and below
    Dict<int64_t, std::shared_ptr<EventLife>> EventStages{Present};

    std::shared_ptr<QuestMissionEventInstance> MissionEvent;  // none before the first one
    DateTime CreateDate;
    List<std::shared_ptr<AttendanceEventInstance>> AttendanceEvents{Present};
    std::shared_ptr<vyr::Contests> Contests = std::make_shared<vyr::Contests>();
    std::shared_ptr<vyr::MiniGames> MiniGames = std::make_shared<vyr::MiniGames>();
    std::shared_ptr<vyr::Packages> Packages = std::make_shared<vyr::Packages>();
    std::shared_ptr<vyr::Cheers> Cheers = std::make_shared<vyr::Cheers>();
    std::shared_ptr<vyr::Talk> Talk = std::make_shared<vyr::Talk>();
    List<int64_t> Opponents{Present};  // who was offered for a match: see Rankings::KeyOf

    // Of matches that ended after midnight: they belong to the day that the game has not begun yet. If it
    // never does, fans and points are worth nothing any more.
    DateTime EarlyDate;
    Dict<std::pair<int32_t, int32_t>, int32_t> EarlyDeeds{Present};  // by type and value
    Dict<uint8_t, int32_t> EarlyPoints{Present};  // for the day's rewards, by the kind of match
    int32_t EarlyFans = 0;
    void KeepForNewDay(DateTime now, int32_t fans = 0);  // and the deeds that are not counted yet
    int32_t AddDailyPoints(RankContentType content, int32_t points, DateTime now);  // all of that day

    // As they were before the device's clock was set back, until it is there again.
    DateTime PassDate;
    Dict<uint8_t, DateTime> RoomDates{Present};
    Dict<uint8_t, uint32_t> SeasonIds{Present};  // by RankContentType

    int32_t EnteredStage = 0;  // that is being played
    DateTime EnterDate;        // its event may end meanwhile
    As<uint8_t, StagePlace::Mode> EnteredMode{};
    uint32_t EnteredPlace = 0;
    void EnterStage(int32_t stageClassId, StagePlace place, DateTime now);
    void LeaveStage(int32_t stageClassId, StagePlace place);  // StageLastIdError: another one was entered
    As<uint8_t, BattleType> EnteredMatch{};                   // outside the stages, and with which squad
    As<uint8_t, DeckType> EnteredDeck{};
    uint32_t EnteredOpponent = 0;                              // 0: the computer
    int32_t EnteredSchool = 0;                                 // of the daily stage
    void LeaveMatch(BattleType type);                          // StateError: it was not entered
    void ResetDaily(DateTime now);                             // what is counted by the day begins anew
    std::vector<Deed> Deeds;                                   // not counted yet; not kept
    bool IsHere = false;                                       // logged in; not kept
    uint64_t LastLeaver = 0;                                   // of the squad changed last; not kept
    uint64_t LastToldMail = 0;                                 // to the game that plays; not kept
    std::vector<uint64_t> RewardMails;                         // with rewards of an answer; not kept
    std::shared_ptr<const void> Tables = InfoManager::Hold();  // to whose rows the records point

    void BeginTutorial(DateTime now);
    void GiveTutorialGear(DateTime now);  // to who is past the match that brings it, without it
    void GiveFirstMails(DateTime now);    // when the tutorial ends, once
    std::vector<std::shared_ptr<StageClearInstance>> EndTutorial();  // the stages that count as won with it
    // With a squad that can play. The tutorial counts as finished, unless it is begun then.
    static std::shared_ptr<PlayerAccount> MakeNew(uint32_t id, const Text& name, DateTime now);
    static constexpr uint32_t BotId = UINT32_MAX;  // the computer's side in a match: a school of the league
    static std::shared_ptr<PlayerAccount> MakeBot(int32_t schoolId, int32_t level, DateTime now);
    // For a match: of the player's level, or below it where the squad would have no chance.
    std::shared_ptr<PlayerAccount> MakeOpponent(int32_t schoolId, DeckType squad, DateTime now) const;

    void Note(QuestInfo::QuestType type, int32_t value = 0, int32_t count = 1) {
        Deeds.push_back({type, value, count});
    }
    // A good that waits in the mail box, with the reason that its text tells.
    std::shared_ptr<MailInstance> AddMail(LogActionType reason, const RewardGoodFixed& good, DateTime now);
    void PutAway(uint64_t mailId, DateTime now);  // its good was taken
    void DropOldMails(DateTime now);
    void JoinRestMails();  // of one good that had no room: as few as possible

    EventLife& ActEventOf(uint32_t scheduleId);
    EventLife& EventStagesOf(uint32_t scheduleId);
    std::shared_ptr<AttendanceEventInstance> FindAttendanceEvent(uint32_t scheduleId) const;  // or none
    UnitInstance& GetOrAddUnit(int32_t classId);  // a new one is not born yet
    CoachInstance& GetOrAddCoach(int32_t classId);
    // Neither locked nor in a squad or a room.
    bool IsFree(const UnitInstance& unit) const;
    std::shared_ptr<UnitInstance> MakeStranger(uint64_t unitId);  // who keeps the pieces and the best rank
    const DeckInstance* FindDeck(DeckType type) const;
    DailyStageInstance::BattlePower GetPower(DeckType squad) const;  // Refusal: there is none
    // Of both together, as if every slot were taken: six good players win against twelve weaker ones.
    int32_t GetStrength(DeckType squad) const;
    void ForgetUnknown(DateTime now);  // what an older version had and the tables lack
    void TurnBackTo(DateTime now);     // what has begun later begins now: the device's clock was set back
    // The season that the clock tells, which may be set back for a while: then the season is still the same.
    void TurnSeason(RankContentType content, uint32_t& seasonId, uint32_t now);
    void CountTitles();                // each one that was opened makes all units better
    void TakeLike(const PlayerAccount& visitor, DateTime now);  // of the rooms
    void MoveTo(int32_t schoolId);                              // with its units only
    void TrainTo(int32_t level);                                // the player and all units
    const DeckInstance& GetDefence() const;                     // the squad that others play against

    // Fields that were added since the account was written keep their first values.
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;

  private:
    void BeginEarlyDay(DateTime now);
    void TakeBackMails(DateTime now);
    void JoinSchool(int32_t schoolId);
    void PutAway(const std::shared_ptr<MailInstance>& mail, DateTime rewardDate);
};

}  // namespace vyr
