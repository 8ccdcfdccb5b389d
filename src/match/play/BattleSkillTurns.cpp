#include "match/play/BattleSkillTurns.h"

#include "data/load/InfoManager.h"
#include "data/tables/BattleRuleInfo.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"

COMPONENT(vyr::BattleSkillTurns)

namespace vyr {

void BattleSkillTurns::Start(const SkillTurn& turn) {
    if (BattleEntry::Now().IsReplayMode || _manager->IsFullAutoMode || !turn.Unit->IsMyUnit) return;
    _lastTurn = turn;
    BattleUnit& unit = *turn.Unit;
    for (const BattleUnit::BattleSkill* skill : unit.Skills.At(turn.Type)) {
        uint32_t targetId;
        if (!skill->HasEnoughPoint() ||
            !_manager->CanUseSkill(unit, nullptr, *skill->Data, turn.Type, turn.Ball, true, true, targetId))
            continue;
        return SelectSkill(unit, skill->SkillClassId(), 0, turn.Type, false);
    }
    SelectSkill(unit, -1, 0, turn.Type, false);
}

void BattleSkillTurns::SelectSkill(BattleUnit& unit, int32_t skillClassId, uint32_t targetId,
                                   SkillInfo::SkillType selectType, bool isAutoSelect) {
    if (skillClassId < 0) return _manager->SendOrder(VyrBattleOrderSelectCard{unit.Id, 0, selectType, false});
    _manager->skillContainer->PlaySelectCard(unit, skillClassId);
    if (InfoManager::SkillInfos().At(skillClassId)->Type == SkillInfo::SkillType::Special)
        return _manager->SendOrder(VyrBattleOrderSelectSpecial{unit.Id, skillClassId, targetId});
    _manager->_isWaitingSelect = false;
    _manager->SendOrder(VyrBattleOrderSelectCard{unit.Id, skillClassId, selectType, isAutoSelect});
    _manager->ReleaseTutoPause(TutorialInfo::BattleActionType::ClickSkill);
}

float BattleSkillTurns::CardSelectTime() const {
    constexpr float usual = 5;
    const BattleRuleInfo::Rule* rule =
        InfoManager::BattleRuleInfo().Rules.Find(BattleEntry::Now().BattleType);
    return rule ? rule->CardSelectTime : usual;
}

}  // namespace vyr
