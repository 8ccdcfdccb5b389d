/*
 * Holds what the players on the court, on the bench and in the list have in common: their stats,
 * their effects and the difference between a click and a hold. Set stores the unit and lets the
 * hooks of the derived class draw it. A press starts CoPress, which after half a second chooses
 * the player through the click action and carries him; ReleaseSelf then clicks the place last
 * found under the finger. InitSelect has to run before Set or any touch, since both read _manager.
 */
#include "lobby/squad/LobbySquadUnitSelect.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "core/client/QzEffectClip.h"
#include "core/client/QzInputManager.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/ParticleEffect.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadUnitPressSelect.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbySquadUnitSelect)

namespace vyr {

// The number of a condition also ends the name of its sprite, such as Icon_Condition_2.
constexpr uint8_t UsualCondition = 2, TopCondition = 4;

void LobbySquadUnitSelect::OnWake() {
    touchCollider->SetGreysWhenOff(false);
    touchCollider->Pressed.Add(
        [this](TouchBox&, bool isPressed) { isPressed ? PressSelf() : ReleaseSelf(); });
    touchCollider->Clicked.Add([this](TouchBox&) {
        // After a carry or a turn, the release has had its meaning already, so a click that comes
        // with it is dropped.
        if (!_isCarried && !IsTurned()) ClickSelf();
    });
}

void LobbySquadUnitSelect::InitSelect(LobbySquadManager* manager, int deckIndex, ClickAction clickAction,
                                      std::function<bool()> isListDragged) {
    _manager = manager;
    DeckIndex = deckIndex;
    _clickAction = std::move(clickAction);
    _isListDragged = std::move(isListDragged);
    // Places of the squad keep the glow of a good condition back until PlayConditionChangeEffect
    // has revealed it.
    _isConditionHidden = IsSlot();
}

// ---- whom it shows ----

void LobbySquadUnitSelect::Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolClassId) {
    // Otherwise the effects of the former player would go on over the new one.
    for (Ref<CommonEffect>* effect : {&_change, &_dailyBonus, &_schoolBonus, &_conditionChange, &_idle}) {
        if (*effect) (*effect)->Hide();
    }
    Unit = std::move(unit);
    _schoolClassId = schoolClassId;
    // The hook draws from Unit, so that has to be set first.
    ShowUnit(schoolClassId);
    // SetConditionSpriteRotate may have left the sprite turned.
    ConditionSprite().GetObject()->SetLocalAngles({0, 0, 0});
    RefreshStatLabel();
    // A unit with this id is never marked as new.
    constexpr uint64_t lentId = UINT64_MAX;
    newSprite->SetActive(Unit && Unit->Id() != lentId && AlarmRules::IsMarkedNew(*Unit));
    actEventSprite->SetActive(Unit && _manager->ActEventBonusOf(*Unit) > 0);
    BuffConditionGood = Unit && BattleForm::GetCondition(_manager->Arg().InitBattleType, Unit->Id(),
                                                         schoolClassId) == TopCondition;
    // Follows ShowUnit, so that the sprite name set here is the last one.
    ShowFixedUnitCondition();
    if (BuffConditionGood && !_isConditionHidden && _manager->IsTimelineEnd()) PlayConditionIdleEffect();
}

// Players whom the stage brings itself are never in bad condition there.
void LobbySquadUnitSelect::ShowFixedUnitCondition() {
    const StageInfo* stage = _manager->Arg().StageInfoData;
    if (!Unit || !stage || !stage->PlayerTeam) return;
    // Compared by group and not by ClassId, so a different unit of the same group counts as well.
    bool isStageUnit = std::ranges::any_of(stage->PlayerTeam->Units, [this](const auto& entry) {
        const UnitInfo* info = InfoManager::UnitInfos().Find(entry.second.UnitClassId);
        return info && info->GroupId == Unit->Info->GroupId;
    });
    // A condition of 0 or 1 is drawn as 2, while better ones stay. Only the sprite changes here,
    // not the condition itself.
    if (isStageUnit &&
        BattleForm::GetCondition(BattleType::Story, Unit->Id(), _schoolClassId) < UsualCondition)
        ConditionSprite().SetName(FormatText("Icon_Condition_{0}", UsualCondition));
}

void LobbySquadUnitSelect::SetFixed(SquadFixedType type) {
    CurrentFixedType = type;
    fixedObj->SetActive(type != SquadFixedType::None);
    bool isOwned = type == SquadFixedType::HaveFixed;
    // The codes [E30C0A] and [-] colour the words for a player who isn't owned; the brackets
    // around the words are part of the text in both cases.
    fixedLabel->SetText(FormatText(
        isOwned ? "{0}\n[{1}]" : "{0}\n[[E30C0A]{1}[-]]", LanguageManager::GetText(LanguageKey::Fixed),
        LanguageManager::GetText(isOwned ? LanguageKey::BornedUnit : LanguageKey::NotHave)));
}

void LobbySquadUnitSelect::SetSelectAble(PositionSelectAbleType type) {
    SelectAbleType = type;
    // The stats depend on whom the manager has selected, which may have changed together with this
    // state.
    RefreshStatLabel();
    ShowSelectAble(type == PositionSelectAbleType::SelectAble);
}

void LobbySquadUnitSelect::SetSelect(bool isSelected) {
    RefreshStatLabel();
    ShowSelect(isSelected);
}

// ---- its stats ----

std::string LobbySquadUnitSelect::StatText(LanguageKey name, int32_t value) const {
    // A value of 1200 follows its name where names are shown, and stands alone as 1,200 elsewhere.
    return HasStatNames() ? FormatText("{0} {1}", LanguageManager::GetText(name), value)
                          : FormatText("{0:n0}", value);
}

void LobbySquadUnitSelect::ShowStats(const std::string& attack, const std::string& defence) {
    // The marks give way while numbers are shown; RefreshStatLabel brings them back before it
    // decides again.
    ShowMarks(false);
    for (Label* label : {atkLabel.Get(), defLabel.Get()}) label->On();
    atkLabel->SetText(attack);
    defLabel->SetText(defence);
    atkLabel->SetColor(StatLimits::Unit::AtkPowerColor);
    defLabel->SetColor(StatLimits::Unit::DefPowerColor);
}

// Beside a chosen one: what is weaker than his is pale.
void LobbySquadUnitSelect::ShowPowers(const UnitInstance* selected) {
    constexpr Color weaker = Color::Hex(0xBCD0F2);
    const auto& titles = MyPlayer()->TitleStatAdds;
    ShowStats(StatText(LanguageKey::AtkSquadUnit, UnitStats::GetAtk(*Unit, titles)),
              StatText(LanguageKey::DefSquadUnit, UnitStats::GetDef(*Unit, titles)));
    if (!selected) return;
    auto markWeaker = [&](Label& label, bool isWeaker) {
        // Only a lower value is marked: 900 beside 1000 turns pale and gets the arrow, 1000 beside
        // 1000 stays as it is.
        if (!isWeaker) return;
        label.SetColor(weaker);
        label.SetText(label.GetText() + "▼");
    };
    markWeaker(*atkLabel, UnitStats::GetAtk(*Unit) < UnitStats::GetAtk(*selected));
    markWeaker(*defLabel, UnitStats::GetDef(*Unit) < UnitStats::GetDef(*selected));
}

void LobbySquadUnitSelect::RefreshStatLabel() {
    // Both labels go off first, so that an empty place keeps no numbers of its former player.
    atkLabel->Off();
    defLabel->Off();
    if (!Unit || !_manager) return;
    ShowMarks(true);
    // A chosen player comes before the sort order: everybody then shows the powers to compare with
    // his.
    if (const UnitInstance* selected = _manager->SelectedUnit()) return ShowPowers(selected);
    auto show = [this](LanguageKey first, StatType firstStat, LanguageKey second, StatType secondStat) {
        auto text = [this](LanguageKey name, StatType stat) {
            return StatText(name, UnitStats::GetUnitStat(*Unit, stat, MyPlayer()->TitleStatAdds));
        };
        ShowStats(text(first, firstStat), text(second, secondStat));
    };
    using enum LanguageKey;
    switch (_manager->InvenOrderType()) {
        case CharacterOrderType::Spike:
            return show(ShowStatPower, StatType::Power, ShowStatToss, StatType::Toss);
        case CharacterOrderType::Serve:
            return show(ShowStatServe, StatType::Serve, ShowStatInt, StatType::Int);
        case CharacterOrderType::Block:
            return show(ShowStatBlock, StatType::Block, ShowStatJump, StatType::Jump);
        case CharacterOrderType::Receive:
            return show(ShowStatReceive, StatType::Receive, ShowStatAgi, StatType::Agi);
        default:
            // Under these orders a place of the squad is left with its marks and no numbers.
            if (!IsSlot()) ShowPowers(nullptr);  // in the list they help to choose
    }
}

// ---- touches ----

void LobbySquadUnitSelect::ClickSelf() {
    if (_manager->IsScreenLock()) return;
    _clickAction(*this, false);
}

bool LobbySquadUnitSelect::IsTurned() const {
    constexpr float turnWay = 50;
    // The way is added up in both directions, so 30 to the right and 20 back make 50 and count as
    // a turn. Anything but a figure never counts as turned.
    return IsFigure() && _moved >= turnWay;
}

void LobbySquadUnitSelect::PressSelf() {
    // Cleared before the early return, because the release and the click read these values after
    // every press.
    _isCarried = false;
    _moved = 0;
    _target = nullptr;
    int finger = QzInputManager::GetTouchId();
    // While somebody is chosen no hold begins, so a press can then end only as a click.
    if (!Unit || finger < 0 || _manager->IsScreenLock() || _manager->SelectedUnit()) return;
    StartRoutine(_press, CoPress(finger));
}

void LobbySquadUnitSelect::ReleaseSelf() {
    // This also ends the carrying loop from outside, so what has to be undone after a carry is
    // done here and not in CoPress.
    _press.Stop();
    // Emptied as it is read, so that one release uses a target only once.
    LobbySquadUnitSelect* target = std::exchange(_target, nullptr).Get();
    // Who drags him to a place at once learns how it is done.
    if (!_isCarried && target && target != this && target->IsSlot())
        FrontUiManager::ShowNews(LanguageKey::SquadCarryHint);
    if (!_isCarried) return;
    _manager->SetCarrying(false);
    // The carried player was chosen when the hold ended, so this click names the place he is
    // dropped on. Over anything else nothing is clicked.
    if (target) target->ClickSelf();
}

void LobbySquadUnitSelect::FindTarget(glm::vec2 finger) {
    TouchBox* box = Input::BoxAt(finger);
    // A box that belongs to no player or place gives null as well, which clears an earlier target.
    _target = box ? box->GetComponent<LobbySquadUnitSelect>() : nullptr;
}

Routine LobbySquadUnitSelect::CoPress(int finger) {
    constexpr float holdSeconds = 0.5f;
    glm::vec2 position;
    // Ends after half a second unless the figure has been turned by then. In that case it goes on
    // turning until the release stops the routine, and never becomes a carry.
    for (float held = 0; held < holdSeconds || IsTurned(); held += Clock::Delta()) {
        auto place = [this](glm::vec2 point) { return Input::PlaceOn(*_manager->GetObject(), point); };
        // Taking away the converted zero point leaves only the way: if the move lands at (-590,
        // -360) and zero at (-640, -360), the way is (50, 0).
        glm::vec2 way = place(QzInputManager::GetMove(finger)) - place({0, 0});
        DragDetail(way);
        // Only the first half second counts, so whether a press is a turn is settled once that
        // time is over.
        if (held < holdSeconds) _moved += glm::length(way);
        if (QzInputManager::GetTouchPosition(finger, position)) FindTarget(position);
        co_await NextFrame();
    }
    // A hold that scrolled the list picks nobody up.
    if (_isListDragged && _isListDragged()) co_return;
    // The true tells the action that a hold chose him; ClickSelf passes false.
    _clickAction(*this, true);
    if (!_manager->SelectedUnit()) co_return;  // he may not be chosen

    _isCarried = true;
    _manager->SetCarrying(true);
    LobbySquadUnitPressSelect& carried = *_manager->pressSelect;
    carried.SetUnit(Unit, _schoolClassId);
    while (QzInputManager::GetTouchPosition(finger, position)) {
        carried.SetIconPos(position);
        FindTarget(position);
        co_await NextFrame();
    }
}

// ---- effects ----

void LobbySquadUnitSelect::Play(Ref<CommonEffect>& effect, Object& place, UIEffect type) {
    bool isNew = !effect;
    // Made at first use and then played again, so later calls have no influence on its place or
    // type.
    if (isNew) effect = CommonEffect::Make(&place, type);
    effect->Play();
    if (isNew && !IsSlot()) effect->GetObject()->AddComponent<QzEffectClip>();  // at the edge of the list
}

void LobbySquadUnitSelect::ShowUnitChangeEffect() { Play(_change, Body(), GetEffects().Change); }

// Reads Unit untested, so it may be called only where there is a player.
void LobbySquadUnitSelect::ShowUsualCondition() {
    ConditionSprite().SetName(
        FormatText("Icon_Condition_{0}", BattleForm::GetCondition(BattleType::Story, Unit->Id(), 0)));
}

void LobbySquadUnitSelect::PlayConditionChangeEffect() {
    if (_idle) _idle->Hide();
    // Set without regard to the buff, so that a later Set may show the idle glow for a new player
    // at once.
    _isConditionHidden = false;
    // Set makes this true only together with a Unit, which is why Unit is read untested below.
    if (!BuffConditionGood) return;
    // The school effect needs both an Iconic player and the squad's own school; otherwise the good
    // condition gets the daily one.
    bool isAtHome = Unit->Info->Type == UnitType::Iconic && Unit->Info->School == _schoolClassId;
    if (isAtHome)
        Play(_schoolBonus, Body(), GetEffects().School);
    else
        Play(_dailyBonus, Body(), GetEffects().Daily);
}

// From its usual condition up to the top.
void LobbySquadUnitSelect::SetConditionSpriteRotate(float progress) {
    if (!Unit) return;
    // Each step is 45 degrees: from condition 2 up to 4 there are 2 steps, so a progress of 0.5
    // gives 45 degrees and 1 gives 90. At the top already, nothing turns.
    int steps = TopCondition - BattleForm::GetCondition(_manager->Arg().InitBattleType, Unit->Id(), 0);
    float angle = std::clamp(progress, 0.0f, 1.0f) * float(steps) * 45;
    ConditionSprite().GetObject()->SetLocalAngles({0, 0, angle});
}

void LobbySquadUnitSelect::PlayConditionChangeEffect2() {
    // Goes back to 0 together with the change of sprite, or the new one would stand turned.
    ConditionSprite().GetObject()->SetLocalAngles({0, 0, 0});
    ConditionSprite().SetName(FormatText("Icon_Condition_{0}", TopCondition));
    Play(_conditionChange, *ConditionSprite().GetObject(), UIEffect::UIDailyBonusCondition);
}

void LobbySquadUnitSelect::PlayConditionIdleEffect() {
    constexpr float glowSize = 0.8f;  // the name beside it stays readable
    Play(_idle, *ConditionSprite().GetObject(), UIEffect::UIDailyBonusConditionIdle);
    if (_idle->Effect()) _idle->Effect()->Stretch = glm::vec2(glowSize);
    // Puts the glow behind the sprite.
    _idle->SetQueueBeside(ConditionSprite(), -1);
}

}  // namespace vyr
