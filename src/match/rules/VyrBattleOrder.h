// What players ask of a match. Who asked travels beside the order. Units go by their ids in the match.
#pragma once
#include <variant>

#include "data/tables/SkillInfo.h"
#include "match/rules/ValueRecord.h"

namespace vyr {

ENUM(OrderType, uint8_t, SelectCard, SelectSpecial, SelectAssist, Ready, ChangeUnit, GiveUp, GetCurrentInfo,
     SendEmoticon, FindTarget)

// Where a match stands. Most states are a play that comes next.
ENUM(BattleGameState, int32_t, None, Loading, InitGame, ReadyServe, Serve, PerfectReceive, Receive,
     FarReceive, FarReceiveOut, Toss, JToss, HToss, FarToss, Attack, Score, SetResult, GameResult, Error)

struct VyrBattleOrderSelectCard {
    uint32_t UnitId = 0;
    int32_t SkillClassId = 0;                       // 0: none
    As<uint8_t, SkillInfo::SkillType> SkillType{};  // the awaited contact
    bool IsAutoSelect = false;                      // the player's time ran out

    VALUE_FIELDS(UnitId, SkillClassId, SkillType, IsAutoSelect)
};

struct VyrBattleOrderSelectSpecial {
    uint32_t UnitId = 0;
    int32_t SpecialSkillClassId = 0;
    uint32_t TargetId = 0;

    VALUE_FIELDS(UnitId, SpecialSkillClassId, TargetId)
};

struct VyrBattleOrderSelectAssist {
    uint32_t UnitId = 0;
    int32_t AssistSkillClassId = 0;

    VALUE_FIELDS(UnitId, AssistSkillClassId)
};

struct VyrBattleOrderReady {  // everything up to this state was shown
    As<uint8_t, BattleGameState> GameState{};

    VALUE_FIELDS(GameState)
};

struct VyrBattleOrderChangeUnit {  // before the next serve; without a next unit: withdraws the request
    uint32_t CourtUnit = 0;
    uint32_t NextUnit = 0;

    VALUE_FIELDS(CourtUnit, NextUnit)
};

struct VyrBattleOrderGiveUp {
    VALUE_FIELDS()
};

struct VyrBattleOrderGetCurrentInfo {  // after joining again
    VALUE_FIELDS()
};

struct VyrBattleOrderSendEmoticon {
    int32_t EmoticonId = 0;

    VALUE_FIELDS(EmoticonId)
};

struct VyrBattleOrderFindTarget {  // has begun to choose the target of a special
    VALUE_FIELDS()
};

// Any of them. On the wire: its type, then its fields.
class IVyrBattleOrder {
  public:
    // In the order of OrderType.
    using Any =
        std::variant<VyrBattleOrderSelectCard, VyrBattleOrderSelectSpecial, VyrBattleOrderSelectAssist,
                     VyrBattleOrderReady, VyrBattleOrderChangeUnit, VyrBattleOrderGiveUp,
                     VyrBattleOrderGetCurrentInfo, VyrBattleOrderSendEmoticon, VyrBattleOrderFindTarget>;

    IVyrBattleOrder() = default;
    template <class T>
    requires std::is_constructible_v<Any, T> IVyrBattleOrder(const T& order) : Order(order) {}

    Any Order;

    OrderType Type() const { return static_cast<OrderType>(Order.index()); }
    // None when it is another one.
    template <class T>
    const T* To() const {
        return std::get_if<T>(&Order);
    }

    std::string ToString() const;
    void Serialize(Bytes buffer, int32_t& index) const;
    void Deserialize(ConstBytes buffer, int32_t& index);
    void VisitFields(FieldVisitor& visitor);
};

namespace VyrBattleOrder {

IVyrBattleOrder MakeOrder(OrderType type);  // an empty one; without such a type: ArgumentError

}  // namespace VyrBattleOrder
}  // namespace vyr
