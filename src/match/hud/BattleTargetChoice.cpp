/*
 * Lets the player touch the target of a skill. Start moves the caster and the possible targets to
 * a layer of their own, which unitCamera shows over the darkened court, turns the court camera to
 * their half and waits for a touch in CoWaitForTouch. OnLateStep keeps unitCamera equal to the
 * court camera. Stop takes all of this back, whether a target was chosen or not, and Start calls
 * it first so that no unit of an earlier choice keeps its layer. Init must have run before.
 */
#include "match/hud/BattleTargetChoice.h"

#include "data/enums/CameraLayer.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/world/Camera.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/hud/BattleHudManager.h"
#include "match/play/BattleManager.h"
#include "ui/InterfaceCamera.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/popup/PopupManager.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::BattleTargetChoice)

namespace vyr {

constexpr int32_t casterGlow = 90059, targetGlow = 90061;

void BattleTargetChoice::Init(BattleManager& manager) {
    constexpr float halfCourt = 6, aboveCourt = 6;
    _manager = &manager;
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::SelectTarget));
    // Index 0 is the left half and 1 the right, as Start picks them with a bool.
    dummyTargets[0].SetPosition({-halfCourt, 0, 0});
    dummyTargets[1].SetPosition({halfCourt, 0, 0});
    unitCamera->Layers = LayerBit(CameraLayer::BattleAfterUi);
    // Otherwise the interface camera would show the raised units as well.
    _manager->uiCamera->Layers &= ~unitCamera->Layers;
    hintLabel->SetText(LanguageManager::GetText(LanguageKey::SelectTargetHint));
    blindSprite->GetObject()->SetLayerOfAll(static_cast<int>(CameraLayer::BlurFront));
    blindCamera->Layers = LayerBit(CameraLayer::BlurFront);
    blindCamera->Background.reset();
    blindCamera->Depth = aboveCourt;
    // One above the blind, so that the units stand out over it.
    unitCamera->Depth = aboveCourt + 1;
    Off();
}

void BattleTargetChoice::Start(BattleUnit& caster, const SkillInfo& skill,
                               const std::vector<BattleUnit*>& units,
                               std::function<void(BattleUnit&)> chosen) {
    Stop();
    On();
    skillLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::SkillName, skill.ClassId) + ": " +
        GameTexts::GetSkillText(caster.UnitInfo, skill, caster.GetSkillLevel(skill.ClassId)));
    _caster = &caster;
    // Outlines are swapped during the choice: the caster loses the focus and the targets get it.
    // Stop swaps them back.
    _caster->UnitAnimator()->SetOutline(UnitOutlineType::Normal);
    _caster->SetLayer(CameraLayer::BattleAfterUi);
    ShowGlow(caster, casterGlow);
    // The caster is shown too, though it can't be chosen unless it is also among the units.
    std::vector<uint32_t> ids{caster.Id};
    for (BattleUnit* unit : units) {
        ids.push_back(unit->Id);
        _units.push_back(unit);
        unit->SetLayer(CameraLayer::BattleAfterUi);
        unit->UnitAnimator()->SetOutline(UnitOutlineType::Focus);
    }
    _manager->hudManager->ClearShowUnits();  // opponents, when an attack or a block is chosen
    _manager->hudManager->PlayShowUnits(ids, true);
    // Needs at least one unit; the team of the last one decides which half the camera looks at.
    bool isRight = _manager->GetCurrentCourtType(units.back()->Team) == BattleCourt::CourtType::Right;
    _manager->battleCamera->Follow(&dummyTargets[isRight], true);
    _manager->battleCamera->LookFromAbove(true);
    StartRoutine(CoWaitForTouch(std::move(chosen)));
}

// The countdown of the cards goes on meanwhile, and ends this too.
Routine BattleTargetChoice::CoWaitForTouch(std::function<void(BattleUnit&)> chosen) {
    co_await NextFrame();  // the touch on the card
    while (true) {
        while (PopupManager::IsShowPopup()) co_await NextFrame();  // what is touched there is no target
        // The interface is asked first, and the court only if no unit was found there.
        BattleUnit* touched = Input::Touches().empty()
                                  ? nullptr
                                  : _manager->hudManager->GetTouchedUnit(Input::Touches().front().Position);
        if (!touched) touched = _manager->battleCamera->GetTouchedUnit();
        // A touch on nothing, or on a unit that is not offered, is passed over and the waiting
        // goes on.
        if (std::ranges::any_of(_units, [=](const auto& unit) { return touched && unit.Get() == touched; })) {
            // Stop has to come before ShowGlow, as it destroys the current glow and would take
            // that of the target with it. The callback runs last, when layers and camera are
            // already given back, so it may begin another choice.
            Stop();
            ShowGlow(*touched, targetGlow);
            chosen(*touched);
            co_return;
        }
        co_await NextFrame();
    }
}

// Until the next one, or the end of the choice.
void BattleTargetChoice::ShowGlow(BattleUnit& unit, int32_t effectId) {
    // There is one glow at a time: that of the target replaces that of the caster.
    if (_glow) _glow->GetObject()->Destroy();
    _glow = CommonEffect::Make(unit.UnitAnimator()->GetObject(), effectId);
    _glow->Play();
}

void BattleTargetChoice::Stop() {
    // Before the early return, because the glow of a chosen target outlives its choice and must go
    // even when no choice is open.
    if (_glow) _glow->GetObject()->Destroy();
    if (!_caster && _units.empty()) return;
    _manager->hudManager->PlayShowUnits({}, false);  // names again in place of their powers
    _manager->battleCamera->LookFromAbove(false);
    // The list is emptied as the loop takes it over, so a second Stop finds nothing to undo. Units
    // that are gone by now are skipped.
    for (const Ref<BattleUnit>& unit : std::exchange(_units, {})) {
        if (!unit) continue;
        unit->SetLayer(CameraLayer::BattleUnit);
        unit->UnitAnimator()->SetOutline(UnitOutlineType::Normal);
    }
    if (_caster) {
        _caster->SetLayer(CameraLayer::BattleUnit);
        _caster->UnitAnimator()->SetOutline(UnitOutlineType::Focus);
    }
    _caster = nullptr;
    Off();
}

void BattleTargetChoice::OnLateStep() {
    const engine::Camera& court = *_manager->battleCamera->mainCamera;
    // The units are seen by another camera than the court. If view, shift, place or angles
    // differed, they would no longer stand where they are on the court.
    unitCamera->FieldOfView = court.FieldOfView, unitCamera->Shift = court.Shift;
    unitCamera->GetObject()->SetPosition(court.GetObject()->Position());
    unitCamera->GetObject()->SetAngles(court.GetObject()->Angles());
}

}  // namespace vyr
