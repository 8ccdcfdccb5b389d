/*
 * Draws one icon of the squad book and tells a tap on it from a carry. Set fixes whom it shows and
 * keeps his unit and powers; SetState works on what Set kept, so it comes after it, and both need
 * the manager from Init. A press starts CoPress, which after the hold reports to the manager and
 * then passes on the finger's position frame by frame until the release stops it. The second
 * component is an icon without touches that can be placed under a finger.
 */
#include "lobby/squadbook/LobbySquadBookUnitIcon.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "core/client/QzEffectClip.h"
#include "core/client/QzInputManager.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/squadbook/LobbySquadBookManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbySquadBookUnitIcon)
COMPONENT(vyr::LobbySquadBookUnitIconSelect)

namespace vyr {

static std::shared_ptr<const UnitInstance> FindOwnUnit(const UnitInfo& info) {
    // A record can exist for a unit that is not borned yet, such as one of which there are only
    // pieces. It counts as lacking here, so callers need to test only for null.
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    return unit && unit->IsBorned() ? unit : nullptr;
}

static void ShowOn(CommonUnitIcon& icon, const UnitInfo* info, std::shared_ptr<const UnitInstance> unit) {
    // Three cases: an owned unit is shown from its record, a lacking one from the table, and an
    // empty place with neither.
    unit ? icon.Set(unit) : icon.Set(info, 0, 1, 1);
    if (info) icon.SetHave(unit != nullptr);
    icon.leftBottomObj->SetActive(unit != nullptr);  // nobody has a level before joining
    // The labels below are filled only for a unit that is known but lacking; for an empty place or
    // an owned unit they keep their old content.
    if (!info || unit) return;
    // Of which kind: the player may have another one of the same person.
    icon.notHaveLabel->SetText(GameTexts::GetUnitTypeName(info->Type) + "\n" +
                               LanguageManager::GetText(LanguageKey::NotHave));
    icon.notHaveLabel->SetFontSize(28);
    icon.notHaveLabel->SetSize(172, 98);
    icon.notHaveSprite->SetSize(186, 104);
    icon.notHaveObj->SetLocalPosition({0, -12, 0});  // just above the level
}

static void PrepareBookIcon(CommonUnitIcon& icon, float scale) {
    icon.Init(10, scale, true);
    icon.SetTouchable(false);
    icon.SetShowPieceProgressObj(false);
    icon.nameLabel->Off();
}

// ---- whom it shows ----

void LobbySquadBookUnitIcon::OnWake() {
    _touches->SetGreysWhenOff(false);
    _touches->Pressed.Add(
        [this](TouchBox&, bool isPressed) { isPressed ? PressSelf() : ReleaseSelf(); });
    _touches->Clicked.Add([this](TouchBox&) {
        // The flag outlives the release, so the click that ends a carry is not also taken as a
        // tap.
        if (!_isCarried) _manager->ClickUnitIcon(*this);
    });
}

void LobbySquadBookUnitIcon::Init(LobbySquadBookManager& manager, int index, float scale) {
    _manager = &manager;
    Index = index;
    PrepareBookIcon(*unitIcon, scale);
    // Below the stars.
    float beside = 60 * scale, below = unitIcon->GetObject()->LocalPosition().y - 160 * scale;
    // Attack goes to the left and defence to the right, both scaled with the icon: at scale 0.56
    // they are 33.6 to each side and 89.6 below its centre.
    atkLabel->GetObject()->SetLocalPosition({-beside, below, 0});
    defLabel->GetObject()->SetLocalPosition({beside, below, 0});
}

void LobbySquadBookUnitIcon::Set(const UnitInfo* info) {
    // An icon can be filled again for someone else; an effect played for the former one must not
    // stay on him.
    if (_change) _change->Hide();
    Info = info;
    _unit = info ? FindOwnUnit(*info) : nullptr;
    ShowOn(*unitIcon, info, _unit);
    // An owned unit counts with the additions of the player's title, a lacking one with its table
    // values alone, an empty place with 0.
    Atk = _unit ? UnitStats::GetAtk(*_unit, MyPlayer()->TitleStatAdds) : info ? UnitStats::GetAtk(*info, {}) : 0;
    Def = _unit ? UnitStats::GetDef(*_unit, MyPlayer()->TitleStatAdds) : info ? UnitStats::GetDef(*info, {}) : 0;
}

void LobbySquadBookUnitIcon::SetState(PositionSelectAbleType type, bool isSelected) {
    SelectAbleType = type;
    bool isSelectable = type == PositionSelectAbleType::SelectAble;
    unitIcon->SetSelectAble(isSelectable);
    unitIcon->SetSelect(isSelected);
    // Both go off first, so that numbers of an earlier state don't stay when the condition below
    // fails.
    atkLabel->Off();
    defLabel->Off();
    if (_unit && (isSelectable || isSelected)) ShowPowers(_manager->SelectedUnit().get());
}

// Beside the chosen one: what is weaker than his is pale.
void LobbySquadBookUnitIcon::ShowPowers(const UnitInstance* selected) {
    constexpr Color weaker = Color::Hex(0xBCD0F2);
    // With nobody chosen, or on the chosen one himself, there is nothing to compare and the
    // colours stay normal.
    bool isOther = selected && selected->Id() != _unit->Id();
    auto show = [&](Label& label, int32_t value, bool isWeaker, Color color) {
        label.On();
        label.SetText(FormatText("{0:n0}", value));
        label.SetColor(isOther && isWeaker ? weaker : color);
    };
    // The comparison leaves out the title additions on both sides, though the number shown has
    // them. Equal values don't count as weaker: 900 beside a chosen 1000 is pale, 1000 beside 1000
    // is not.
    show(*atkLabel, Atk, isOther && UnitStats::GetAtk(*_unit) < UnitStats::GetAtk(*selected),
         StatLimits::Unit::AtkPowerColor);
    show(*defLabel, Def, isOther && UnitStats::GetDef(*_unit) < UnitStats::GetDef(*selected),
         StatLimits::Unit::DefPowerColor);
}

void LobbySquadBookUnitIcon::ShowChangeEffect() {
    // Made at the first use and kept, so later calls only play it again.
    if (!_change) {
        _change = CommonEffect::Make(unitIcon->GetObject(), UIEffect::UILobbySquadThumbnailSelect);
        if (Index < 0) _change->GetObject()->AddComponent<QzEffectClip>();  // at the edge of the list
    }
    _change->Play();
}

// ---- touches ----

void LobbySquadBookUnitIcon::PressSelf() {
    // Cleared here and not at the release, because the click handler still has to read it.
    _isCarried = false;
    int finger = QzInputManager::GetTouchId();
    // While somebody is chosen a press can only become a tap; an empty place can't be carried
    // either.
    if (Info && finger >= 0 && !_manager->HasSelection()) StartRoutine(_press, CoPress(finger));
}

void LobbySquadBookUnitIcon::ReleaseSelf() {
    // Ends the routine whether it still waits for the hold or already follows the finger. Only in
    // the second case is there something to drop.
    _press.Stop();
    if (_isCarried) _manager->Drop();
}

Routine LobbySquadBookUnitIcon::CoPress(int finger) {
    constexpr float holdSeconds = 0.5f;
    co_await Seconds(holdSeconds);
    // Things may have changed during the wait: the icon may have become empty, or the finger may
    // be scrolling the list. The scrolling matters only for icons of the list.
    if (!Info || (Index < 0 && _manager->IsListDragged())) co_return;
    _isCarried = true;
    _manager->Carry(*this);
    glm::vec2 position;
    // The loop also ends by itself once the finger has no position any more, but the drop is left
    // to ReleaseSelf.
    while (QzInputManager::GetTouchPosition(finger, position)) {
        _manager->MoveCarried(position);
        co_await NextFrame();
    }
}

// ---- the carried one ----

void LobbySquadBookUnitIconSelect::Init() {
    PrepareBookIcon(*unitIcon, 0.8f);
    Off();
}

void LobbySquadBookUnitIconSelect::Show(const UnitInfo& info) {
    On();
    ShowOn(*unitIcon, &info, FindOwnUnit(info));
}

void LobbySquadBookUnitIconSelect::SetPlace(glm::vec2 finger) {
    // Only the icon moves. The finger's pixels are converted to the space of this object, which is
    // its parent and stays where it is.
    unitIcon->GetObject()->SetLocalPosition(glm::vec3(Input::PlaceOn(*GetObject(), finger), 0));
}

}  // namespace vyr
