/*
 * Runs the choice of a skill from the moment a unit may play until an order leaves through the
 * manager. Start sorts the turn: somebody else's unit is waited for, the player's own gets cards,
 * or automatic play draws for it. The choices meet in SelectSkill, which sends the order. A
 * special played as a card doesn't finish the turn: _specialCardUnitId remembers its unit until
 * NoteSpecialUsed, which goes on to the card for the ball using _lastTurn. Init must have set the
 * manager before anything else is called.
 */
#include "match/play/BattleSkillTurns.h"

#include "data/load/InfoManager.h"
#include "data/tables/BattleRuleInfo.h"
#include "engine/Random.h"
#include "match/hud/BattleAssistSkillContainer.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "story/TutoBattleManager.h"

COMPONENT(vyr::BattleSkillTurns)

namespace vyr {

using SkillType = SkillInfo::SkillType;

// The data is asked for only when the skill is a special. A true result therefore also means that
// its special data is there, which NoteSpecialUsed relies on.
static bool HasAssist(const SkillInfo& skill) {
    const auto* special =
        skill.Type == SkillType::Special ? skill.GetData<SkillInfo::DataSpecial>() : nullptr;
    return special && std::ranges::count(special->PossibleTypes, SkillType::Assist);
}

// ---- A turn begins ----

void BattleSkillTurns::Start(SkillTurn turn) {
    constexpr float attackDelay = 0.4f, usualDelay = 0.1f;
    if (BattleEntry::Now().IsReplayMode || _manager->IsFullAutoMode) return;
    if (_manager->Match.IsGiveUp) return;  // what was under way is played to its end, without cards
    BattleUnit& unit = *turn.Unit;
    const BattleUnit* attacker = _manager->GetUnit(_manager->SpecialAttackSkillUnitId());
    // While a special attack of the unit's own team is under way no card is offered; the turn is
    // answered at once with none.
    if (_manager->SpecialAttackSkillClassId() > 0 && attacker && attacker->Team == unit.Team)
        return SelectSkill(unit, -1, 0, turn.Type, false);

    turn.StartDelay = turn.Type == SkillType::Attack ? attackDelay : usualDelay;
    const auto* detail =
        _manager->GetCurrentDetailTutoData(TutoBattleManager::SkillTypeToTutoBattleType(turn.Type));
    // 0 means that no tutorial step forces a card.
    turn.TutorialSkillClassId = detail ? detail->ForceSkillClassId : 0;
    if (!unit.IsMyUnit) return WaitForOther(turn, turn.TutorialSkillClassId);

    _isAutoUseSpecial = false;
    _specialCardUnitId = 0;
    // Stored once the delay and the tutorial card are filled in, and before automatic play, which
    // writes its target into _lastTurn.
    _lastTurn = turn;
    if (_manager->IsAuto()) {
        ChooseAutomatically(turn);
    } else {
        _manager->_isWaitingSelect = true;
        _manager->skillContainer->SetUnitSkills(turn);
    }
    _manager->realPvPWait->Hide();
}

// Nothing is chosen here. In a local match a card forced by the tutorial is handed to the battle
// itself; online, the time is slowed while the other side decides.
void BattleSkillTurns::WaitForOther(const SkillTurn& turn, int32_t tutorialSkillClassId) {
    constexpr float longestChoices = 3;
    if (VyrBattlePlay* battle = _manager->LocalBattlePlay(); battle && tutorialSkillClassId != 0)
        battle->SetTutoAiForceSkillClassId(turn.Type, tutorialSkillClassId);
    if (BattleEntry::Now().IsOnlineMode) {
        // The show's time is spread over the delay and three choices. With 5 seconds for a choice
        // and a delay of 0.1 that is 15.1 seconds, so a ShowTime of 1.51 gives 0.1.
        _manager->StartBulletTime(turn.Unit->Id,
                                  turn.ShowTime / (turn.StartDelay + longestChoices * CardSelectTime()));
    }
    _manager->realPvPWait->Wait(BattleRealPvPWait::WaitType::SetSkill, turn.Unit->PlayerId);
    _manager->realPvPWait->Play();
}

float BattleSkillTurns::CardSelectTime() const {
    constexpr float usual = 5;
    const BattleRuleInfo::Rule* rule =
        InfoManager::BattleRuleInfo().Rules.Find(BattleEntry::Now().BattleType);
    return rule ? rule->CardSelectTime : usual;
}

// ---- Automatic play ----

BattleSkillTurns::Choice BattleSkillTurns::Draw(const SkillTurn& turn, SkillType type) {
    BattleUnit& unit = *turn.Unit;
    std::vector<Choice> choices;
    const auto* skills = unit.Skills.Find(type);
    for (const BattleUnit::BattleSkill* skill : skills ? *skills : std::vector<BattleUnit::BattleSkill*>()) {
        // Has no value until CanUseSkill has been asked, so it is read only after that check has
        // succeeded.
        uint32_t targetId;
        if (skill->Data->Info->UseType == UseType::Active && skill->HasEnoughPoint() &&
            _manager->CanUseSkill(unit, _manager->GetUnit(turn.TargetUnitId), *skill->Data, turn.Type,
                                  turn.Ball, true, true, targetId))
            choices.push_back({skill, targetId});
    }
    // An empty list has no index to draw, so the result has no skill, and Play turns that into a
    // pass.
    if (choices.empty()) return {};
    return choices[static_cast<size_t>(Random::Below(static_cast<int>(choices.size())))];
}

void BattleSkillTurns::ChooseAutomatically(SkillTurn turn) {
    BattleUnit& unit = *turn.Unit;
    // A provoked unit doesn't set off the assist skills by itself.
    if (!IsProvoked(unit)) _manager->assistSkillContainer->SkillAutoUse();

    Choice choice;
    // A far ball is answered with a receive, without trying a special. If the second and third of
    // three receives are good at Far, the second is taken. A unit without receives passes.
    if (turn.Ball.Receive == SkillInfo::ReceiveState::Far && turn.Type != SkillType::Block) {
        // The first receive that is good at that, else the last one.
        const auto* receives = unit.Skills.Find(SkillType::Receive);
        for (const BattleUnit::BattleSkill* skill :
             receives ? *receives : std::vector<BattleUnit::BattleSkill*>()) {
            choice.Skill = skill;
            const auto* data = skill->Data->Info->GetData<SkillInfo::DataReceive>();
            if (data && data->GoodState == SkillInfo::ReceiveState::Far) break;
        }
    } else {
        choice = Draw(turn, SkillType::Special);
        if (choice.Skill) {
            // Stays locked until NoteSpecialUsed has dealt with this special.
            if (turn.Type == SkillType::Serve) _manager->IsChangingLock = true;
            _manager->_isWaitingSelect = true;
            _isAutoUseSpecial = true;
            // The card that follows the special is drawn from _lastTurn, and so for the same
            // target.
            _lastTurn.TargetUnitId = choice.TargetId;
        } else {
            choice = Draw(turn, turn.Type);
        }
    }
    // Only this copy loses its times; _lastTurn keeps them in case the cards are shown to the
    // player after a special.
    turn.ShowTime = turn.StartDelay = 0;
    _manager->skillContainer->SetUnitSkills(turn);
    _manager->skillContainer->SkillButtonHideAll();
    Play(unit, choice, turn.Type);
}

// Shows the chosen card and sends it. With no skill it passes, so the turn still gets its order.
void BattleSkillTurns::Play(BattleUnit& unit, const Choice& choice, SkillType type) {
    if (!choice.Skill) return Pass(unit, type);
    int32_t skillClassId = choice.Skill->SkillClassId();
    _manager->skillContainer->SkillButtonShow(skillClassId);
    SelectSkill(unit, skillClassId, choice.TargetId, type, false);
    bool isSpecial = choice.Skill->Data->Info->Type == SkillType::Special;
    if (!isSpecial) _manager->skillContainer->Hide();  // after a special the card for the ball follows
}

// Clears the waiting flag itself, because SelectSkill leaves it alone when there is no skill.
void BattleSkillTurns::Pass(BattleUnit& unit, SkillType type, bool isAutoSelect) {
    _manager->_isWaitingSelect = false;
    SelectSkill(unit, -1, 0, type, isAutoSelect);
    _manager->skillContainer->Hide();
}

// One unit on the other side's court with a Provoke effect above 0 is enough. Teams are numbered 1
// and 2.
bool BattleSkillTurns::IsProvoked(const BattleUnit& unit) const {
    return std::ranges::any_of(
        _manager->GetCourtTeamUnits(unit.Team == 1 ? 2 : 1), [](const BattleUnit* other) {
            return other->Instance.BattleBuff.GetEffectPower(BuffInfo::BuffType::Provoke) > 0;
        });
}

// ---- The choice ----

void BattleSkillTurns::SelectSkill(BattleUnit& unit, int32_t skillClassId, uint32_t targetId,
                                   SkillType selectType, bool isAutoSelect) {
    // Having no card goes out as skill 0 in an ordinary card order.
    if (skillClassId < 0)
        return _manager->SendOrder(VyrBattleOrderSelectCard{unit.Id, 0, selectType, isAutoSelect});
    _manager->skillContainer->PlaySelectCard(unit, skillClassId);
    // A special keeps _isWaitingSelect as it is, since the ball's card is still to come. Only this
    // order carries the target.
    if (InfoManager::SkillInfos().At(skillClassId)->Type == SkillType::Special) {
        _specialCardUnitId = unit.Id;
        return _manager->SendOrder(VyrBattleOrderSelectSpecial{unit.Id, skillClassId, targetId});
    }
    _manager->_isWaitingSelect = false;
    _manager->SendOrder(VyrBattleOrderSelectCard{unit.Id, skillClassId, selectType, isAutoSelect});
    _manager->ReleaseTutoPause(TutorialInfo::BattleActionType::ClickSkill);
}

// ---- After a special ----

void BattleSkillTurns::NoteSpecialUsed(BattleUnit& unit, int32_t skillClassId) {
    if (BattleEntry::Now().IsReplayMode) return;
    const SkillInfo& skill = *InfoManager::SkillInfos().At(skillClassId);
    if (HasAssist(skill) && unit.IsMyUnit) {
        bool isAttack = std::ranges::any_of(
            skill.GetData<SkillInfo::DataSpecial>()->Datas, [](const auto& effect) {
                return effect && effect->Type == SkillInfo::SpecialType::SpecialAttack;
            });
        if (!isAttack) _manager->UseAssistSkill(unit, skillClassId);  // an attack shows when the ball comes
    }
    // A special armed through the assist buttons never sets _specialCardUnitId, so it opens no
    // second choice.
    if (_specialCardUnitId != unit.Id) return;  // it was armed
    _specialCardUnitId = 0;
    // The cards may belong to another unit by now, and then this turn is not taken up again.
    if (_manager->skillContainer->Unit() != &unit || _manager->Match.IsGiveUp) return;
    // Automatic play draws the ball's card now. If it chose the special but has been switched off
    // since, the player gets the cards for the same turn. If the player chose the special himself,
    // his cards are left as they are.
    if (_manager->IsAuto()) {
        Play(unit, Draw(_lastTurn, _lastTurn.Type), _lastTurn.Type);
    } else if (_isAutoUseSpecial) {
        _manager->_isWaitingSelect = true;
        _manager->skillContainer->SetUnitSkills(_lastTurn);
    }
    _manager->IsChangingLock = false;
    _isAutoUseSpecial = false;
}

// ---- Specials that can be armed at any time ----

void BattleSkillTurns::UpdateAssistSkillButtons() {
    BattleAssistSkillContainer& container = *_manager->assistSkillContainer;
    int32_t slot = 0;
    for (BattleUnit* unit : _manager->GetTeamUnits(_manager->Match.MyTeam)) {
        // Counted for every unit of the team, before others' units are skipped, since the place in
        // the team decides who is on court: slots 0 to MaxCourtUnit - 1.
        bool isOnCourt = slot++ < VyrBattleFunc::MaxCourtUnit;
        const auto* specials = unit->IsMyUnit ? unit->Skills.Find(SkillType::Special) : nullptr;
        if (!specials) continue;
        for (const BattleUnit::BattleSkill* skill : *specials) {
            // Of a unit's wild skills only the one set as its WildSkill gets a button.
            bool isOtherWild = skill->Data->SkillType == UnitSkillInfo::UnitSkillType::Wild &&
                               unit->WildSkill != skill->SkillClassId();
            if (skill->SkillLevel == 0 || isOtherWild || !HasAssist(*skill->Data->Info)) continue;
            // A unit off the court is no longer armed. This comes before the refresh, so that its
            // button already shows it.
            if (!isOnCourt) _manager->UseSpecialSkillReady.Remove(unit->Id);
            container.RefreshAssistSkill(*unit, skill->SkillClassId(), skill->HasEnoughPoint(), isOnCourt,
                                         _manager->UseSpecialSkillReady.Contains(unit->Id));
        }
    }
    container.SetAssistSkillIcon();
}

}  // namespace vyr
