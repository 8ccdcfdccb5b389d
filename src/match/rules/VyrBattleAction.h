// What happens in a match, told in small records. A notice carries them in order.
//
//   for (const IBattleActionResult& result : notice) {
//       if (const auto* serve = result.To<VyrBattleActionResultServe>()) … serve->Ball …
//   }
//
// Teams are 1 and 2, "A" in a name being team 1. Units and players go by their ids in the match; 0 is none.
#pragma once
#include <variant>

#include "data/records/VyrBattleStat.h"
#include "data/tables/SkillInfo.h"
#include "match/rules/VyrBattleArgs.h"
#include "match/rules/VyrBattleBallData.h"
#include "match/rules/VyrBattleUnitBasic.h"

namespace vyr {

ENUM(ActionResultType, uint8_t, None, InitGame, InitUnit, InitSchool, Rotate, ReadyServe, Serve, Receive,
     Toss, Attack, Score, SetResult, ReserveChange, ChangeUnit, UnitHealth, AddBuff, ResetBuff, RemoveBuff,
     SkillPoint, FinishSelect, UseSpecial, EndGame, SendEmoticon, Warning, OnlinePlayer, FindTarget,
     FeverMode, AddFanCoin, HealUnit, StartSpecialAttack, UnitFan)

ENUM(FeverState, int32_t, None, Start, Progress, End)

// ---- Large ones. The match keeps one of each and fills it anew; a notice refers to it. ----

struct VyrBattleActionResultInitGame {
    static constexpr size_t TeamCount = 2;

    DateTime StartDate;
    As<uint8_t, vyr::BattleType> BattleType{};
    int32_t MapId = 0;
    uint8_t FinalSetScore = 0;  // sets that win the match
    uint8_t FinalScore = 0;     // points that win a set
    Array<VyrBattlePlayerArg> PlayerArgs{Present};
    Array<VyrBattleCoachArg> CoachArgs{TeamCount};  // by team; one without a class is none

    void Clear();  // date and map stay
    VyrBattlePlayerArg& AddPlayerArg();

    VALUE_FIELDS(StartDate, BattleType, MapId, FinalSetScore, FinalScore, PlayerArgs, CoachArgs)
};

// Sent in pages.
struct VyrBattleActionResultInitUnit {
    static constexpr int32_t PageUnitCount = 12;

    int32_t Page = 0;
    int32_t TotalPage = 0;                // the index of the last one
    int32_t UnitCount = 0;                // of all pages
    std::vector<VyrBattleUnitArg> Units;  // once it was sent: those of the page

    explicit VyrBattleActionResultInitUnit(size_t unitMaxCount = 0) : Units(unitMaxCount) {}
    void Clear();
    VyrBattleUnitArg& AddUnitArg();  // the next one, as if new; more than there is room for are an IndexError
    int32_t GetPageUnitCount() const;

    std::string ToString() const;
    void Serialize(Bytes buffer, int32_t& index) const;
    void Deserialize(ConstBytes buffer, int32_t& index);
};

struct VyrBattleActionResultInitSchool {
    std::array<VyrBattleStat::SchoolStats, 2> SchoolStats{VyrBattleStat::SchoolStats(Present),
                                                          VyrBattleStat::SchoolStats(Present)};

    VALUE_FIELDS(SchoolStats[0], SchoolStats[1])
};

// The units of both teams in the order of their line-ups: six on court, then the bench.
struct VyrBattleActionResultRotate {
    Array<uint32_t> UnitsTeamA{Present};
    Array<uint32_t> UnitsTeamB{Present};

    VALUE_FIELDS(UnitsTeamA, UnitsTeamB)
};

struct VyrBattleActionResultSkillPoint {
    uint32_t UnitId = 0;
    Dict<int32_t, int32_t> SkillPoints{Present};  // by origin skill

    VALUE_FIELDS(UnitId, SkillPoints)
};

struct VyrBattleActionResultEndGame {
    uint8_t WinTeam = 0;
    uint32_t MvpUnitId = 0;
    List<VyrBattleUnitBasic> UnitRecords{Present};

    VALUE_FIELDS(WinTeam, MvpUnitId, UnitRecords)
};

// Fan coins that units have gained so far, for a player who joins late.
struct VyrBattleActionResultUnitFan {
    Dict<uint32_t, int32_t> UnitFans{Present};

    VALUE_FIELDS(UnitFans)
};

// ---- The rally ----

struct VyrBattleActionResultReadyServe {
    uint32_t ServerId = 0;

    VALUE_FIELDS(ServerId)
};

struct VyrBattleActionResultServe {
    As<uint8_t, GameResultServe> Result{};
    VyrBattleBallData Ball;

    VALUE_FIELDS(Result, Ball)
};

struct VyrBattleActionResultReceive {
    As<uint8_t, GameResultReceive> Result{};
    As<uint8_t, SkillInfo::ReceiveState> ReceiveState{};
    uint32_t MainBlockerId = 0;
    As<uint8_t, vyr::TossCondition> TossCondition{};
    uint32_t MoveUnitId = 0;  // who moves for a side attack
    VyrBattleBallData Ball;

    VALUE_FIELDS(Result, ReceiveState, MainBlockerId, TossCondition, MoveUnitId, Ball)
};

struct VyrBattleActionResultToss {
    As<uint8_t, GameResultToss> Result{};
    As<uint8_t, SkillInfo::TossState> TossState{};
    uint32_t MainBlockerId = 0;
    uint32_t SubBlockerId = 0;
    uint32_t ThirdBlockerId = 0;
    int32_t BlockSkillClassId = 0;
    VyrBattleBallData Ball;

    VALUE_FIELDS(Result, TossState, MainBlockerId, SubBlockerId, ThirdBlockerId, BlockSkillClassId, Ball)
};

struct VyrBattleActionResultAttack {
    As<uint8_t, GameResultAttack> Result{};
    uint32_t TossUnitId = 0;
    int32_t TossSkillId = 0;
    uint32_t BlockerId = 0;
    int32_t BlockSkillClassId = 0;
    VyrBattleBallData Ball;

    VALUE_FIELDS(Result, TossUnitId, TossSkillId, BlockerId, BlockSkillClassId, Ball)
};

struct VyrBattleActionResultScore {  // points of the set
    uint8_t ScoreA = 0;
    uint8_t ScoreB = 0;

    VALUE_FIELDS(ScoreA, ScoreB)
};

struct VyrBattleActionResultSetResult {
    uint8_t SetScoreA = 0;
    uint8_t SetScoreB = 0;
    bool IsEndGame = false;

    VALUE_FIELDS(SetScoreA, SetScoreB, IsEndGame)
};

struct VyrBattleActionResultFinishSelect {  // a unit has its card for a contact
    uint32_t UnitId = 0;
    As<uint8_t, SkillInfo::SkillType> SelectType{};
    int32_t SelectSkillClassId = 0;

    VALUE_FIELDS(UnitId, SelectType, SelectSkillClassId)
};

// ---- Substitutions ----

struct VyrBattleActionResultReserveChange {  // without a next unit: none is pending; both 0: refused
    uint32_t CourtUnitId = 0;
    uint32_t NextUnitId = 0;

    VALUE_FIELDS(CourtUnitId, NextUnitId)
};

struct VyrBattleActionResultChangeUnit {
    uint32_t PlayerId = 0;
    int32_t ChangeUnitCount = 0;  // the team's so far
    int32_t ChangeLiberoUnitCount = 0;
    uint32_t CourtUnitId = 0;
    uint32_t NextUnitId = 0;

    VALUE_FIELDS(PlayerId, ChangeUnitCount, ChangeLiberoUnitCount, CourtUnitId, NextUnitId)
};

// ---- Health, buffs and specials ----

struct VyrBattleActionResultUnitHealth {
    uint32_t UnitId = 0;
    float Health = 0;

    VALUE_FIELDS(UnitId, Health)
};

struct VyrBattleActionResultAddBuff {
    uint32_t UnitId = 0;
    uint32_t BuffId = 0;
    int32_t BuffClassId = 0;
    int32_t BuffLevel = 0;
    int32_t BuffTurn = 0;

    VALUE_FIELDS(UnitId, BuffId, BuffClassId, BuffLevel, BuffTurn)
};

struct VyrBattleActionResultResetBuff {  // a buff of the same group took its place
    uint32_t UnitId = 0;
    uint32_t BuffId = 0;
    int32_t BuffClassId = 0;
    int32_t BuffLevel = 0;
    int32_t BuffTurn = 0;

    VALUE_FIELDS(UnitId, BuffId, BuffClassId, BuffLevel, BuffTurn)
};

struct VyrBattleActionResultRemoveBuff {
    uint32_t UnitId = 0;
    uint32_t BuffId = 0;
    int32_t EffectId = 0;  // of what removed it; 0: it ran out

    VALUE_FIELDS(UnitId, BuffId, EffectId)
};

struct VyrBattleActionResultUseSpecial {
    uint32_t UnitId = 0;
    int32_t SkillClassId = 0;

    VALUE_FIELDS(UnitId, SkillClassId)
};

struct VyrBattleActionResultHealUnit {
    uint32_t HealerId = 0;
    uint32_t TargetId = 0;
    uint8_t AddHealth = 0;  // what was asked for
    float TargetHealth = 0;
    uint32_t HealId = 0;

    VALUE_FIELDS(HealerId, TargetId, AddHealth, TargetHealth, HealId)
};

struct VyrBattleActionResultStartSpecialAttack {
    uint32_t NextAttackUnitId = 0;
    int32_t AttackSkillClassId = 0;

    VALUE_FIELDS(NextAttackUnitId, AttackSkillClassId)
};

// ---- Fans ----

struct VyrBattleActionResultFeverMode {
    As<uint8_t, vyr::FeverState> FeverState{};
    int32_t Progress = 0;  // good receives in a row

    VALUE_FIELDS(FeverState, Progress)
};

struct VyrBattleActionResultAddFanCoin {
    uint32_t UnitId = 0;
    int32_t UnitFan = 0;  // all that it gained in this match
    uint8_t AddType = 0;  // the action that it gained them for
    int32_t SkillClassId = 0;

    VALUE_FIELDS(UnitId, UnitFan, AddType, SkillClassId)
};

// ---- Players ----

struct VyrBattleActionResultSendEmoticon {
    uint32_t PlayerId = 0;
    int32_t EmoticonId = 0;

    VALUE_FIELDS(PlayerId, EmoticonId)
};

struct VyrBattleActionResultWarning {  // too many cards were left to the clock
    uint32_t PlayerId = 0;

    VALUE_FIELDS(PlayerId)
};

struct VyrBattleActionResultOnlinePlayer {
    uint32_t PlayerId = 0;
    bool IsOnline = false;

    VALUE_FIELDS(PlayerId, IsOnline)
};

struct VyrBattleActionResultFindTarget {  // looks for the target of a special
    uint32_t PlayerId = 0;

    VALUE_FIELDS(PlayerId)
};

// ---- Any of them ----

// Small records are copied into it. Of a large one it holds the place, which must outlive it.
class IBattleActionResult {
    // In the order of ActionResultType.
    using Any = std::variant<
        std::monostate, const VyrBattleActionResultInitGame*, const VyrBattleActionResultInitUnit*,
        const VyrBattleActionResultInitSchool*, const VyrBattleActionResultRotate*,
        VyrBattleActionResultReadyServe, VyrBattleActionResultServe, VyrBattleActionResultReceive,
        VyrBattleActionResultToss, VyrBattleActionResultAttack, VyrBattleActionResultScore,
        VyrBattleActionResultSetResult, VyrBattleActionResultReserveChange, VyrBattleActionResultChangeUnit,
        VyrBattleActionResultUnitHealth, VyrBattleActionResultAddBuff, VyrBattleActionResultResetBuff,
        VyrBattleActionResultRemoveBuff, const VyrBattleActionResultSkillPoint*,
        VyrBattleActionResultFinishSelect, VyrBattleActionResultUseSpecial,
        const VyrBattleActionResultEndGame*, VyrBattleActionResultSendEmoticon, VyrBattleActionResultWarning,
        VyrBattleActionResultOnlinePlayer, VyrBattleActionResultFindTarget, VyrBattleActionResultFeverMode,
        VyrBattleActionResultAddFanCoin, VyrBattleActionResultHealUnit,
        VyrBattleActionResultStartSpecialAttack, const VyrBattleActionResultUnitFan*>;

  public:
    IBattleActionResult() = default;
    template <class T>
    requires std::is_constructible_v<Any, T> IBattleActionResult(const T& record) : _any(record) {}
    template <class T>
    requires std::is_constructible_v<Any, T> IBattleActionResult& operator=(const T& record) {
        if constexpr (std::is_pointer_v<T>)
            _any = record;
        else
            _any.template emplace<T>(record);  // without a copy of the rest
        return *this;
    }

    ActionResultType Type() const { return static_cast<ActionResultType>(_any.index()); }
    // None when it is of another kind.
    template <class T>
    const T* To() const {
        if constexpr (std::is_constructible_v<Any, const T*>) {
            const T* const* place = std::get_if<const T*>(&_any);
            return place ? *place : nullptr;
        } else {
            return std::get_if<T>(&_any);
        }
    }

    std::string ToString() const;
    void Serialize(Bytes buffer, int32_t& index) const;  // the type, then the fields

    // One that was sent. Whoever keeps it keeps its owner too, if it has one.
    struct Owned;
    static Owned Read(ConstBytes buffer, int32_t& index);

  private:
    Any _any;
};

struct IBattleActionResult::Owned {
    IBattleActionResult Result;
    std::shared_ptr<const void> Owner;  // of a large record
};

}  // namespace vyr
