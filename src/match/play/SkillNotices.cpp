// What units do with their skills besides playing the ball: points, chosen cards and specials.
#include "data/load/InfoManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleBase.h"

namespace vyr {

Routine BattleBase::NoticeActionSkillPoint(const VyrBattleActionResultSkillPoint* data) {
    // Points for a unit that isn't there are dropped without a word.
    if (BattleUnit* unit = GetUnit(data->UnitId)) unit->SetSkillPoints(data->SkillPoints);
    co_return;
}

// The data is taken by value, as a routine may run on after its caller's copy has gone.
// FinishSelect comes first and lets the scene take down its sign of waiting, then the chosen skill
// is stored.
Routine BattleBase::NoticeActionFinishSelect(VyrBattleActionResultFinishSelect data) {
    FinishSelect(data);
    SetSelectSkill(data.UnitId, data.SelectSkillClassId);
    co_return;
}

// ---- Specials are shown one after another ----

Routine BattleBase::NoticeActionUseSpecial(VyrBattleActionResultUseSpecial data) {
    _useSpecialActionList.push_back(data);
    if (_useSpecialActionList.size() > 1) co_return;  // whoever shows the first one goes on with it
    while (!_useSpecialActionList.empty()) {
        // The special stays at the front of the list while it is shown, which is how a later
        // notice sees that someone is busy. The callee takes its own copy, so the list may grow
        // meanwhile without harm to the one being played.
        co_await CoLogErrors(NoticeActionUseSpecialDetailPlay(_useSpecialActionList.front()), "UseSpecial");
        // Asked again because the list may have been emptied during the wait, and erasing from an
        // empty vector is undefined.
        if (!_useSpecialActionList.empty()) _useSpecialActionList.erase(_useSpecialActionList.begin());
    }
}

// Both must hold: the special can be used as an assist, and at least one of its effects is a
// SpecialAttack. Empty entries among the effects are passed over.
static bool IsAssistAttack(const SkillInfo::DataSpecial& special) {
    return std::ranges::count(special.PossibleTypes, SkillInfo::SkillType::Assist) &&
           std::ranges::any_of(special.Datas, [](const auto& effect) {
               return effect && effect->Type == SkillInfo::SpecialType::SpecialAttack;
           });
}

// The direction is waited for before the detail runs, so the scene notes the special as used only
// after it has been shown. If the unit is unknown nothing is shown, but the detail still runs.
Routine BattleBase::NoticeActionUseSpecialDetailPlay(VyrBattleActionResultUseSpecial data) {
    if (GetUnit(data.UnitId)) {
        const SkillInfo& skill = *InfoManager::SkillInfos().At(data.SkillClassId);
        const auto* special =
            skill.Type == SkillInfo::SkillType::Special ? skill.GetData<SkillInfo::DataSpecial>() : nullptr;
        if (special && IsAssistAttack(*special)) {
            // It shows when the ball comes.
        } else if (skill.IsPassiveType(SkillInfo::PassiveConditionType::ScoreBlock)) {
            _scoreBlockSkillList.push_back(data);  // until the point has ended
        } else {
            co_await ShowSkillDirection(data.UnitId, data.SkillClassId);
        }
    }
    co_await NoticeActionUseSpecialDetail(data);
}

// Gives an empty handle when the unit is unknown or has no direction for this skill, so the caller
// can await the result in either case.
RoutineHandle BattleBase::ShowSkillDirection(uint32_t unitId, int32_t skillClassId) {
    BattleUnit* unit = GetUnit(unitId);
    const SkillDirectionInfo* direction = unit ? unit->GetSkillDirection(skillClassId) : nullptr;
    if (!direction) return {};
    return unit->PlaySkillDirection(InfoManager::SkillInfos().At(skillClassId), *direction);
}

// ---- What only courts with a display show ----

Routine BattleBase::NoticeActionWarning(VyrBattleActionResultWarning data) {
    // Not a coroutine itself: it hands back the routine of the detail method, which the match
    // scene fills in. The same goes for the three methods after it.
    return NoticeActionWarningDetail(data);
}
Routine BattleBase::NoticeActionFindTarget(VyrBattleActionResultFindTarget data) {
    return NoticeActionFindTargetDetail(data);
}
Routine BattleBase::NoticeActionStartSpecialAttack(VyrBattleActionResultStartSpecialAttack data) {
    return NoticeActionStartSpecialAttackDetail(data);
}
Routine BattleBase::NoticeActionOnlinePlayer(VyrBattleActionResultOnlinePlayer data) {
    return NoticeActionOnlinePlayerDetail(data);
}
Routine BattleBase::NoticeActionSendEmoticon(VyrBattleActionResultSendEmoticon) {
    return {};
}  // shown when it arrives

}  // namespace vyr
