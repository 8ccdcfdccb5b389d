/*
 * Fills the result of a won match by hand, so that a screen can show one without a game. The
 * player's deck for story battles is gone through once for each team, and what it yields goes into
 * the units, their records and the experience gained. Fixed goods of several types follow at the
 * end.
 */
#include "tools/MadeUpMatch.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"

namespace vyr {

BattleOutcome MakeUpMatch(BattleType type, int32_t stageId) {
    BattleOutcome outcome;
    outcome.Battle = {.BattleType = type, .StageClassId = stageId};
    outcome.IsWin = true;
    outcome.SetResults = {2, 1};
    outcome.LastSetScores = {25, 21};
    outcome.StageClearProgress = {1, 1, 1};
    outcome.Players.resize(2);
    outcome.Players[0].DbId = MyPlayer()->Id;
    outcome.Players[0].Team = 1;
    outcome.Players[0].SchoolId = 1;
    outcome.Players[0].Name = MyPlayer()->Name;
    outcome.Players[1].Team = 2;
    outcome.Players[1].SchoolId = 6;
    // MyPlayer() must be loaded and own a deck of this type, as what Find gives is dereferenced
    // without a test.
    const DeckInstance& deck = **MyPlayer()->DeckList.Find(GameManager::GetLastDeckType(BattleType::Story));
    uint32_t id = 1;
    for (uint8_t team : {1, 2}) {
        for (uint64_t unitId : deck.UnitIds) {
            auto unit = MyPlayer()->GetUnit(unitId);
            // A slot without a unit uses up no id, so the ids run on without gaps from team 1 into
            // team 2.
            if (!unit) continue;
            outcome.Units.push_back({.Id = id,
                                     .DbId = team == 1 ? unitId : 0,
                                     .ClassId = unit->ClassId(),
                                     .SchoolId = team == 1 ? 1 : 6,
                                     .Team = team,
                                     .Level = uint8_t(unit->Level()),
                                     .Rank = unit->Rank(),
                                     .Tier = unit->Tier()});
            VyrBattleUnitBasic basic;
            basic.Id = id;
            using enum BattleRecordDataType;
            // Counts lie between 0 and 5 and are the same in each run: for a kind of value 2, unit
            // 1 gets (7 + 6) % 6 = 1 and unit 2 gets (14 + 6) % 6 = 2.
            for (auto kind : {ScoreAttack, Receive, ScoreService, ScoreBlock, Fault})
                basic.Record.SetCount(kind, uint16_t((id * 7 + uint32_t(kind) * 3) % 6));
            outcome.UnitRecords.push_back(basic);
            if (team == 1) outcome.Gains.UnitExp.Set(unitId, 222);
            id++;
        }
    }
    // The second unit found, so one of the player's own when the deck yields at least two.
    outcome.MvpUnitId = 2;
    auto add = [&](GoodType good, int32_t value, int32_t count) {
        outcome.Gains.Goods.push_back({{good, value, 0, count}});
    };
    add(GoodType::Property, int32_t(PropertyType::Gold), 1200);
    add(GoodType::Property, int32_t(PropertyType::RubyFree), 30);
    add(GoodType::StackItem, 102, 5);
    add(GoodType::StackItem, 201, 1);
    add(GoodType::PlayerValue, int32_t(PlayerValueType::AddExp), 40);
    return outcome;
}

}  // namespace vyr
