// One match: a volleyball match between two teams of units, played out by rules and a seeded generator.
//
//   VyrBattlePlay battle(seed, [&](const VyrBattleNotice& notice, uint32_t targetPlayerId) { … });
//   battle.SetStage(…);                       // one of the set-up operations
//   battle.StartPlaying();
//   while (battle.IsPlaying()) battle.Update(now);
//
// The same seed, set-up and orders give the same notices, on client and server alike: every chance is drawn
// from one generator, so the order and the number of draws are part of what both sides agree on.
//
// A match belongs to one thread; only AddOrder may be called from others. Errors of the tables leave it as
// exceptions: the host catches them and calls SetError. Teams are 1 and 2; arrays of two have one entry for
// each.
#pragma once
#include <mutex>

#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/records/VyrBattleSelect.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/PlayerBuffKey.h"
#include "data/tables/TutorialInfo.h"
#include "data/tables/VyrLeagueInfo.h"
#include "match/rules/SkillUsability.h"
#include "match/rules/VyrBattleNotice.h"
#include "match/rules/VyrBattleOrder.h"

namespace vyr {

class DeckInstance;
class PlayerInstance;
class StageClearStarInfo;
class TournamentInstance;
class VirtualBattleInfo;
struct EventBuffConditionInstance;

class VyrBattlePlay {
  public:
    using GameState = BattleGameState;
    using Unit = VyrBattleUnitInstance;
    using SkillData = UnitSkillInfo::SkillData;
    using SkillType = SkillInfo::SkillType;
    template <class T>
    using PerTeam = std::array<T, 2>;

    // The receiver copies what it keeps: the notice is used again. Target 0: for everybody.
    using NoticeAction = std::function<void(const VyrBattleNotice& notice, uint32_t targetPlayerDbId)>;
    using DisconnectAction = std::function<void(int32_t playerIndex)>;

    struct BlockData {
        uint32_t MainBlockerId = 0;
        uint32_t SubBlockerId = 0;
        uint32_t ThirdBlockerId = 0;
        int32_t SkillClassId = 0;  // of the main blocker

        void SetBlockerId(uint32_t main, uint32_t sub, uint32_t third) { *this = {main, sub, third, 0}; }
        void SetBlockSkillClassId(int32_t skillClassId) { SkillClassId = skillClassId; }
        void RemoveThirdBlocker() { ThirdBlockerId = 0; }
        void Clear() { *this = {}; }
        bool Contains(uint32_t unitId) const {
            return unitId == MainBlockerId || unitId == SubBlockerId || unitId == ThirdBlockerId;
        }
    };
    struct TossData {
        uint32_t TossUnitId = 0;
        int32_t TossId = 0;  // the skill

        void Set(uint32_t tossUnitId, int32_t tossId) { *this = {tossUnitId, tossId}; }
        void Clear() { *this = {}; }
    };

    static constexpr double FrameTerm = 0.08;  // seconds that pass when the host's clock has gone back
    static constexpr int32_t MaxTeamUnit = 12;
    static constexpr int32_t MaxNotice = 50;
    static inline bool UseSchoolCollection = false;  // whether the player has this content
    static bool IsFullAutoMode(BattleType battleType) {
        return battleType == BattleType::OnAir || battleType == BattleType::Training;
    }

    explicit VyrBattlePlay(int32_t seed, NoticeAction noticeAction = nullptr,
                           DisconnectAction disconnectAction = nullptr);
    VyrBattlePlay(const VyrBattlePlay&) = delete;
    void Recycle();  // for the next set-up; the generator goes on

    // What only the host knows.
    void SetClientFunctions(std::function<bool()> isAutoPlay, std::function<bool()> isFastMode,
                            std::function<int32_t()> getCameraIndex);
    // Picks from so many things where the match does not depend on its seed: any random source, unless it is
    // set.
    void SetFreeChoice(std::function<int32_t(int32_t count)> freeChoice) {
        _freeChoice = std::move(freeChoice);
    }

    // More fans, in percent; set after the match has been set up.
    void SetFanHotTimePercent(int32_t percent) { _fanHotTimePercent = percent; }

    // ---- Set-up: one of these before each match ----

    // What a player enters with. Team 1 is the player's own.
    struct Squad {
        const PlayerInstance& Player;
        const Dict<uint64_t, std::shared_ptr<UnitInstance>>& Units;  // by id, here and below
        const Dict<uint64_t, std::shared_ptr<CoachInstance>>& Coaches;
        const DeckInstance& Deck;
        int32_t PvpPoint = 0;
        Text CustomName;  // in place of the player's
    };

    // Without an event the conditions of units are drawn.
    void SetStage(const Squad& squad, const StageInfo& stage, const EventBuffConditionInstance* eventBuff,
                  DateTime startDate, vyr::BattleType battleType);
    void SetTournament(const Squad& squad, const EventBuffConditionInstance* eventBuff,
                       const TournamentInstance& tournament, DateTime startDate);
    void SetDailyMatch(const Squad& squad, const EventBuffConditionInstance* eventBuff, const Squad& target,
                       DateTime startDate);
    // Who wins a few times in a row meets opponents above their usual strength, and the other way round.
    void SetPvp(const Squad& squad, const EventBuffConditionInstance* eventBuff, const Squad& target,
                DateTime startDate, float targetStreakFactor = 1);
    // Both players are there.
    void SetRealPvp(const Squad& squad1, const EventBuffConditionInstance* eventBuff1, const Squad& squad2,
                    const EventBuffConditionInstance* eventBuff2, DateTime startDate,
                    vyr::BattleType battleType);
    void SetTrainingMatch(const Squad& squad, DateTime startDate);
    void SetDailyStage(const PlayerInstance& player, const DailyStageInstance::UnitsByClass& units,
                       const DailyStageInstance::CoachesByClass& coaches,
                       const DailyStageInstance& dailyStage, int32_t selectedSchool, DateTime startDate);

    // Nobody plays these.
    void SetRandomMatch(const VyrLeagueInfo::SchoolData& school1, const VyrLeagueInfo::SchoolData& school2,
                        DateTime startDate, const PerTeam<std::vector<uint8_t>>* unitConditions = nullptr);
    void SetVirtualBattle(const VirtualBattleInfo& data, DateTime startDate);

    // Tutorials script the plays: the match takes each detail at the play that it is for.
    void SetTutoBattleData(const TutorialInfo::TutoBattleDetail& detail);
    void SetTutoAiForceSkillClassId(SkillType type, int32_t skillClassId);
    template <class T>
    const T* PickTutoData() {
        const T* detail = TutoData ? TutoData->To<T>() : nullptr;
        if (detail) TutoData = nullptr;
        return detail;
    }

    // ---- Playing ----

    void StartPlaying();
    void Update(DateTime now);
    void SimulateImmediately();  // to the end, without regard for players and time
    void PlayAutoMatch();        // to the end, every choice being made by the match
    void AddOrder(uint32_t senderDbId, const IVyrBattleOrder& order);
    void SetOnlinePlayer(uint32_t senderDbId, bool isOnline);
    // To a player who joins again, beside what he asks for: what has changed on the units since the set-up.
    void TellChanges(uint32_t playerDbId) const;
    bool IsWaitingFor(uint32_t senderDbId) const;  // to have seen what was played
    BattleGameState WaitingState() const { return _waitingState; }
    void ChangeToServe(uint8_t serveTeam, bool useRotate);
    void SetError() { _state = GameState::Error; }

    // ---- How it stands ----

    GameState State() const { return _state; }
    bool IsPlaying() const { return _state != GameState::GameResult && _state != GameState::Error; }
    vyr::BattleType BattleType() const { return _initGame.BattleType; }
    uint8_t WinTeam() const { return _winTeam; }
    const PerTeam<uint8_t>& Scores() const { return _scores; }
    const PerTeam<uint8_t>& SetScores() const { return _setScores; }
    const PerTeam<uint8_t>& TotalScores() const { return _totalScores; }
    std::string GetScoreText() const;
    const PerTeam<bool>& OnlinePlayers() const { return _onlinePlayers; }
    const Array<VyrBattlePlayerArg>& PlayerArgs() const { return _initGame.PlayerArgs; }
    const Array<VyrBattleCoachArg>& CoachArgs() const { return _initGame.CoachArgs; }
    const VyrBattleActionResultInitUnit& InitUnit() const { return _initUnit; }
    float SkillCostFactor() const { return _skillCostFactor; }

    // ---- Records and stars ----

    const PerTeam<VyrBattleUnitRecordTeam>& TeamRecords() const;
    int32_t GetTeamRecord(uint8_t team, BattleRecordDataType type) const;
    int32_t GetBestContinualScore(uint8_t team) const { return At(_bestContinualScores, team); }
    uint16_t GetTotalSkillCounter(uint8_t team) const;
    const Unit* GetMvpUnit() const;
    bool IsClearStar(const StageClearStarInfo& condition) const;
    StageClearInstance::Star GetStageClearStar() const;

    // ---- Units ----

    // None without one.
    Unit* GetUnit(uint32_t id) const {
        return id < _unitsById.size() ? _unitsById[id] : nullptr;
    }
    Unit& NeedUnit(uint32_t id) const {
        Unit* unit = GetUnit(id);
        if (!unit) ThrowNoUnit(id);
        return *unit;
    }
    Unit* GetUnit(uint8_t team, Position position) const;             // the first one on court
    Unit* GetUnitAt(uint8_t team, uint8_t rotatePosition) const;      // also from the bench
    Unit* GetUnitByClassId(uint8_t team, int32_t unitClassId) const;  // on court
    Unit* GetUnitByGroupId(uint8_t team, int32_t unitGroupId) const;
    const std::vector<Unit*>& GetAllUnits() const { return _units; }  // in the order of the set-up
    // In the order of the line-up.
    std::span<Unit* const> GetTeamUnits(uint8_t team) const {
        return At(_lineUps, team);
    }
    std::span<Unit* const> GetCourtUnits(uint8_t team) const {
        return GetTeamUnits(team).first(static_cast<size_t>(GetCourtTeamUnitCount(team)));
    }
    int32_t GetTeamUnitCount(uint8_t team) const { return static_cast<int32_t>(GetTeamUnits(team).size()); }
    int32_t GetCourtTeamUnitCount(uint8_t team) const {
        return std::min(VyrBattleFunc::MaxCourtUnit, GetTeamUnitCount(team));
    }
    const LineUps<Unit>& GetLineUps() const { return _lineUps; }
    Unit& GetServeUnit() const { return *At(_teamUnits, _serveTeam)[0]; }

    // ---- What the rules of the contacts read, ask and change ----

    BlockData TempBlockData;             // of the attack that is coming
    TossData TempTossData;               // likewise
    vyr::TossCondition TossCondition{};  // set by the last receive
    const TutorialInfo::TutoBattleDetail* TutoData = nullptr;
    PerTeam<VyrBattleSpecialAttack> TeamSpecialAttacks;
    bool IsFullAuto = false;    // no player decides anything
    uint8_t HiddenWinTeam = 0;  // may not lose certain points; 0: none
    DateTime Now;
    bool IsOnlineBattle = false;
    // A court shows it: without players it waits for the court to be ready, not for a time.
    bool IsWatched = false;

    int32_t NextRand(int32_t max) { return _rand.Next(max); }
    int32_t NextRand(int32_t min, int32_t max) { return _rand.Next(min, max); }
    int32_t MakeBallSeed() { return NextRand(1000000); }
    SeededRandom& Rand() { return _rand; }
    uint32_t GetNewId() { return ++_tempId; }
    template <class T>
    void AddNotice(const T& record) {
        if (_notice.IsFull()) SendNotice();
        _notice.AddData(record);
    }

    // Draws only for the hidden winner.
    bool CanLostScore(uint8_t team);
    Unit* GetRandomUnitForFewPeople(uint8_t team, uint32_t exceptUnitId);
    Unit* GetRandomBackUnit(uint8_t team, uint32_t exceptUnitId, PreferTarget preferTarget);
    Unit* GetRandomFrontUnit(uint8_t team, uint32_t exceptUnitId);
    Unit* GetRandomUnit(uint8_t team, uint32_t exceptUnitId, Position exceptPosition = Position::None);
    Unit* GetRandomTargetUnit(const Unit& basicUnit, const Array<TargetType>& types, Position exceptPosition,
                              bool exceptBlocker);
    Unit* GetMainBlockerUnit(uint8_t team, uint8_t attackerPosition);
    Unit* GetRandomSideUnit(uint8_t team, uint8_t position);
    Unit* GetRandomAttackTargetUnit(const Unit& attacker, const SkillData& attackSkill);
    Unit* GetSameLineUnit(uint8_t team, uint8_t position);
    // The provoking unit, when the other team's one gets the ball after all.
    Unit* GetProvokingUnit(const Unit& unit, bool exceptBlocker);

    // A skill that a unit plays, and whom it aims at. No skill: it has none for this.
    struct SkillChoice {
        const SkillData* Skill = nullptr;
        uint32_t TargetId = 0;

        int32_t SkillClassId() const { return Skill ? Skill->SkillClassId : 0; }
    };
    bool CanUseSkill(const Unit& unit, const SkillData& skill, const BallState& ball, bool checkAuto,
                     uint32_t& targetId);
    SkillChoice UseSelectSkill(Unit& unit, SkillType type);   // the chosen card, or one that the match picks
    SkillChoice NeedSelectSkill(Unit& unit, SkillType type);  // none is a DataError
    void UseSkill(Unit& unit, const SkillData& skill) { unit.UseSkill(skill, _skillCostFactor, this); }

  private:
    template <class T>
    static T& At(PerTeam<T>& values, uint8_t team) {
        return values[team - 1u];
    }
    template <class T>
    static const T& At(const PerTeam<T>& values, uint8_t team) {
        return values[team - 1u];
    }
    static uint8_t Enemy(uint8_t team) { return VyrBattleFunc::GetEnemyTeam(team); }
    [[noreturn]] static void ThrowNoUnit(uint32_t id);
    int32_t PickFreely(int32_t count) const;

    std::shared_ptr<const void> _tables = InfoManager::Hold();  // all that points to their rows

    // ---- Set-up ----

    void InitGameData(DateTime startDate, int32_t stageClassId, vyr::BattleType battleType);
    // A computer side, until more is filled in.
    VyrBattlePlayerArg& AddPlayerArg(uint8_t team, int32_t schoolId);
    void AddCoachArg(uint8_t team, uint64_t dbId, int32_t coachClassId, int32_t level, uint8_t rank);
    void AddCoachArg(uint8_t team, const StageInfo::UnitData& coach);
    void AddCoachArg(uint8_t team, const CoachInstance& coach);
    // The next one in the team's line-up, without database id. RegisterUnit makes the unit of it.
    VyrBattleUnitArg& AddUnitArg(const VyrBattlePlayerArg& player, int32_t unitClassId);
    VyrBattleUnitArg& AddUnitArg(const VyrBattlePlayerArg& player, const StageInfo::UnitData& unit);
    Unit& RegisterUnit(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg = nullptr,
                       const StageInfo::CustomStat* customStat = nullptr);
    void ClearUnits();
    void SetInitScore(uint8_t setScoreA, uint8_t setScoreB, uint8_t scoreA, uint8_t scoreB);
    void SetHurdle(int32_t stageHurdle);
    void SetFanCoinInfos();

    static int32_t HealthByCondition(uint8_t condition, int32_t health);

    // ---- Set-up with players (PlayerSetUp.cpp) ----

    using UnitList = std::vector<std::shared_ptr<UnitInstance>>;
    using CoachList = std::vector<std::shared_ptr<CoachInstance>>;
    using HealthOf = std::function<uint8_t(const UnitInstance& unit)>;

    void AddHumanPlayer();
    VyrBattlePlayerArg& AddPlayerArg(uint8_t team, int32_t schoolId, const PlayerInstance& player);
    VyrBattleUnitArg& AddUnitArg(const VyrBattlePlayerArg& player, const UnitInstance& unit, int32_t health,
                                 uint8_t condition);
    void SetPlayerData(const Squad& squad, uint8_t team, const HealthOf& healthOf,
                       const EventBuffConditionInstance* eventBuff,
                       const StageInfo::PlayerTeamData* forcedTeam = nullptr);
    uint8_t GetUnitCondition(const UnitInstance& unit, const DeckInstance& deck,
                             const EventBuffConditionInstance* eventBuff);
    void SetPlayerBuffsAndDeckPower(const PlayerInstance& player, VyrBattlePlayerArg& arg,
                                    const UnitList& units, const CoachList& coaches);
    void SetSchoolTeamBuff(const PlayerInstance& player, const UnitList& units, const CoachList& coaches,
                           uint8_t team, int32_t schoolId);
    void KeepPlayerBonuses(const PlayerInstance& player, uint8_t team);
    void ResetRelationDatas(uint8_t team);
    const StageInfo& PickTrainingStage() const;
    void SetDailyStageUnits(const DailyStageInfo::SchoolData& school, const VyrBattlePlayerArg& player,
                            const DailyStageInstance::UnitsByClass* units,
                            const DailyStageInstance::CoachesByClass* coaches,
                            const DailyStageInfo::StageData& stage);

    // ---- Steps (VyrBattlePlay.cpp) ----

    void PlayGameState();
    void WaitPlayers(GameState state);
    bool IsWaitingForReady();
    void CheckDisconnected();
    void ReportLatePlayers();
    void SetReady(GameState state, uint32_t senderDbId);
    void SendNotice();
    void SendLoginNotice(uint32_t senderDbId);

    // ---- Orders (Orders.cpp) ----

    struct TempOrder {
        uint32_t SenderDbId;
        IVyrBattleOrder Order;
    };
    struct Awaited {
        uint32_t UnitId;
        SkillType Type;
    };
    struct UnitChange {
        uint32_t CourtUnitId;
        uint32_t NextUnitId;
    };

    int32_t GetPlayerIndexByDbId(uint32_t dbId) const;  // -1: none
    const VyrBattlePlayerArg* GetPlayerByDbId(uint32_t dbId) const;
    Unit* GetOrderedUnit(uint32_t senderDbId, uint32_t unitId) const;  // none unless it is the sender's
    void UpdateOrder();
    void PlayOrder(uint32_t sender, const VyrBattleOrderSelectCard& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderSelectSpecial& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderSelectAssist& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderReady& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderChangeUnit& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderGiveUp& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderGetCurrentInfo& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderSendEmoticon& order);
    void PlayOrder(uint32_t sender, const VyrBattleOrderFindTarget& order);
    const SkillData* FindPlayableSkill(const Unit& unit, int32_t skillClassId) const;
    static bool IsSpecial(const SkillData& skill);
    bool IsSpecialTarget(const Unit& unit, const SkillData& special, uint32_t targetId) const;
    void CountSelect(uint32_t sender, const Unit& unit, bool isAutoSelect);
    void GiveUp(uint32_t senderDbId);

    Awaited* FindAwaited(uint32_t unitId);
    void StopAwaiting(uint32_t unitId);
    void UnitSelectCard(const Unit& unit, const SkillData& skill, uint32_t targetId, SkillType type);
    bool CanChangeUnit(const Unit& courtUnit, const Unit& nextUnit) const;
    bool ChangeUnitOrders();
    bool IsJustOrderedOn(const Unit& unit) const;

    // ---- Automatic choice (AutoSelect.cpp) ----

    BallState GetBallState() const;
    SkillType GetCardType(SkillType awaited) const;
    const UnitSkillInfo::SkillList& GetCardSkills(const Unit& unit, SkillType awaited) const;
    void PlayAutoSelectCard(bool onlyDisconnectedPlayer);
    const SkillData& ChooseCard(Unit& unit, SkillType type);
    void PlayAutoSpecial(Unit& unit, SkillType type, const BallState& ball);

    // ---- The rally (Rally.cpp) ----

    void PlayInitGame();
    void PlayReadyServe();
    void PlayReadyServeWithoutNotice();
    void PlayServe();
    void PlayReceive(SkillInfo::ReceiveState receiveState);
    void PlayToss(SkillInfo::TossState tossState);
    void PlayAttack();
    void PlayAfterScoreBlock(uint8_t blockTeam, uint32_t blockerId, int32_t blockSkillClassId);
    void AwaitReceive(GameState state, uint32_t unitId);
    void CountScoringBall(uint32_t unitId, int32_t skillClassId);
    void CountAssist(uint32_t scorerId);
    void WaitForUnitAction(uint32_t unitId, SkillType type);
    void UpdateAssists(uint8_t assistTeam);
    void SetLastAttacker(uint32_t unitId, int32_t skillClassId);

    // ---- Points, sets and line-ups (Scores.cpp) ----

    void AddScore(uint8_t team);
    void PlayScore();
    bool ChangeServe(uint8_t team, bool hasNewLineUp);
    void PlaySetResult();
    void StartNewSet();
    void MakeWinTeam(uint8_t team);
    void RotateTeam(uint8_t team);
    void RefreshRotatePosition(uint8_t team);
    void RefreshRotateResult();
    void SendRotateResult();
    void RotateCheckInitLibero();
    bool RotateCheckServeLibero();
    bool RotateCheckFirstLibero(uint8_t team);
    bool ChangeServerWithBench(uint8_t team);

    // ---- Specials, buffs and fans (Effects.cpp) ----

    void PlaySpecialSkill(Unit& unit, const SkillData& special, uint32_t targetId);
    void PlaySpecialData(Unit& unit, uint32_t targetId, int32_t level, const SkillInfo::SpecialAddBuff& data);
    void PlaySpecialData(Unit& unit, uint32_t targetId, int32_t level,
                         const SkillInfo::SpecialRemoveBuff& data);
    void PlaySpecialData(Unit& unit, uint32_t targetId, int32_t level, const SkillInfo::SpecialHeal& data);
    void SetPossibleTargets(const Unit& basicUnit, uint32_t mainTargetId, const Array<TargetType>& types);
    void AddBuff(const Unit* caster, Unit& target, int32_t buffClassId, int32_t buffLevel, int32_t buffTurn);
    void AddHeal(const Unit& caster, Unit& target, uint8_t addHeal, uint32_t healId);
    void UnitSkillBuffResult(const Unit& unit, const SkillData& skill, uint32_t mainTargetId);
    void UpdateUnitBuffTurn();
    void AddCoachBuffs();
    void AddPlayerBuffs();
    int32_t GetPlayerBuffPower(PlayerBuffType buffType, int32_t buffValue, uint8_t team) const;

    void AddFanCoin(uint32_t unitId, int32_t skillClassId, FanCoinInfo::BallResult result);
    void PlayAddFanCoin(const VyrBattleActionResultServe& serve);
    void PlayAddFanCoin(const VyrBattleActionResultReceive& receive);
    void PlayAddFanCoin(const VyrBattleActionResultToss& toss);
    void PlayAddFanCoin(const VyrBattleActionResultAttack& attack);
    void AddTeamReceiveContinueForFeverMode();
    void StartFeverMode();
    void StopFeverMode();

    // ---- Records (Records.cpp) ----

    void AddRecordPoint(uint32_t unitId, BattleRecordDataType type);
    void AddTeamRecordUseSkill(uint8_t team, const SkillInfo& skill) {
        At(_usedSkills, team).push_back(&skill);
    }
    void AddTeamRecordScoreSkillGoodTarget(uint8_t team, const SkillInfo& skill);
    void AddRecordCounterSkill(const Unit& unit, const SkillInfo& skill, const Unit& target,
                               const SkillInfo& targetSkill);

    SeededRandom _rand;
    NoticeAction _noticeAction;
    DisconnectAction _disconnectAction;
    std::function<int32_t(int32_t)> _freeChoice;
    std::function<bool()> _isAutoPlay;
    std::function<bool()> _isFastMode;
    std::function<int32_t()> _getCameraIndex;

    GameState _state{};
    uint32_t _tempId = 0;  // the last one given out
    uint8_t _winTeam = 0;
    uint8_t _serveTeam = 0;
    uint8_t _lastScoreTeam = 0;
    uint8_t _firstServeTeam = 0;     // in the match
    uint8_t _setFirstServeTeam = 0;  // in this set
    uint8_t _finalSetScore = 1;      // sets that win the match
    uint8_t _finalScore = 0;         // points that win a set
    bool _useDeuce = false;          // a set needs a lead of two points
    int32_t _stageClassId = 0;
    float _skillCostFactor = 1;

    PerTeam<uint8_t> _initScores{};  // when the match began; kept in later sets
    PerTeam<uint8_t> _scores{};
    PerTeam<uint8_t> _setScores{};
    PerTeam<uint8_t> _totalScores{};
    PerTeam<uint8_t> _bestContinualScores{};
    PerTeam<uint8_t> _continualScores{};
    mutable PerTeam<VyrBattleUnitRecordTeam> _teamRecords;
    // They go into the records when somebody asks for these.
    mutable PerTeam<std::vector<const SkillInfo*>> _usedSkills;

    std::array<Unit, 2 * MaxTeamUnit> _unitStore;
    PerTeam<std::array<Unit*, MaxTeamUnit>> _teamUnits{};  // by line-up
    LineUps<Unit> _lineUps;                                // as many of them as the teams have
    std::vector<Unit*> _units;                             // in the order of the set-up
    std::vector<Unit*> _unitsById;                         // none for ids of other things
    std::vector<Unit*> _tempUnitList;

    VyrBattleBallData _lastBall;
    uint32_t _lastAttackerId = 0;  // who last sent the ball at the other team in this rally
    int32_t _lastAttackSkillClassId = 0;
    std::vector<Awaited> _tempUnitActions;          // in the order in which they came
    std::array<VyrBattleSelect, 8> _selectCards{};  // by the kind of contact; without a unit: none
    std::vector<VyrBattleOrderSelectAssist> _selectAssistList;
    std::vector<UnitChange> _changeUnitOrders;
    PerTeam<int32_t> _changeUnitCounts{};
    PerTeam<int32_t> _changeLiberoUnitCounts{};
    Dict<SkillType, int32_t> _tutoForceSkills;

    VyrBattleNotice _notice{MaxNotice};
    VyrBattleNotice _tempLoginNotice{MaxTeamUnit};
    VyrBattleActionResultInitGame _initGame;
    VyrBattleActionResultInitUnit _initUnit{2 * MaxTeamUnit};
    VyrBattleActionResultInitSchool _initSchool;
    VyrBattleActionResultRotate _rotateResult;
    VyrBattleActionResultUnitFan _unitFans;
    VyrBattleActionResultEndGame _endGame;

    // ---- Players; the place of one is its team - 1 ----

    std::mutex _orderLock;
    std::vector<TempOrder> _orderQueue;
    std::vector<TempOrder> _takenOrders;
    int32_t _playerCount = 0;
    PerTeam<bool> _onlinePlayers{};
    PerTeam<bool> _playerReadys{};
    bool _isWatcherReady = false;
    PerTeam<DateTime> _lastOrderTimes;
    PerTeam<DateTime> _disconnectingTimes;
    PerTeam<uint8_t> _continualNotSelectCards{};
    PerTeam<uint8_t> _warnings{};
    GameState _waitingState{};
    DateTime _forceWaitingTime;
    bool _isTimeless = false;  // played to the end at once

    // What a player's own things do for the team.
    struct PlayerBonuses {
        struct RoomObject {
            int32_t ClassId;
            int32_t Level;
        };
        Dict<PlayerBuffKey, float> Buffs{Present};
        std::vector<RoomObject> RoomObjects;  // the installed ones
    };
    PerTeam<PlayerBonuses> _playerBonuses;

    // ---- Fans ----

    PerTeam<int32_t> _fanCoinPercents{};
    PerTeam<float> _fanExtraAdds{};
    PerTeam<int32_t> _leftTeamAddFans{};
    int32_t _teamReceiveContinue = 0;  // good receives in the rally, of both teams
    int32_t _feverModePercent = 0;     // 0: off
    int32_t _fanHotTimePercent = 0;
};

// ---- What comes of a contact (ServeRules.cpp, AttackRules.cpp) ----

namespace VyrBattleFunc {

VyrBattleActionResultServe MakeResultServe(VyrBattlePlay& battle);
VyrBattleActionResultReceive MakeResultReceive(VyrBattlePlay& battle, VyrBattleBallData ball,
                                               SkillInfo::ReceiveState state);
VyrBattleActionResultToss MakeResultToss(VyrBattlePlay& battle, VyrBattleBallData ball,
                                         SkillInfo::TossState state);
VyrBattleActionResultAttack MakeResultAttack(VyrBattlePlay& battle, VyrBattleBallData ball);

// Who moves for a side attack; 0: nobody can.
uint32_t GetTossConditionMoveUnit(const VyrBattleUnitInstance& tosser, SkillInfo::TossState tossState,
                                  TossCondition condition, VyrBattlePlay& battle);

// From the highest score down.
void SortByPreferType(std::vector<VyrBattleUnitInstance*>& units, PreferTarget type);
float GetPreferTargetPoint(PreferTarget type, const VyrBattleUnitInstance& unit);

// Whether one may come on for the other.
bool IsPossibleChange(const VyrBattleUnitInstance& courtUnit, const VyrBattleUnitInstance& nextUnit,
                      bool isServeTeam);

}  // namespace VyrBattleFunc
}  // namespace vyr
