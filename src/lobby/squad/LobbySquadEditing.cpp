// Choosing a player on the squad screen, and moving him.
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/SquadRules.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/Clock.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadSelectBtnObj.h"
#include "lobby/squad/LobbySquadUnitIcon.h"
#include "lobby/squad/LobbySquadUnitInven.h"
#include "lobby/squad/LobbySquadUnitObj.h"
#include "lobby/squad/LobbySquadUnitPressSelect.h"
#include "match/rules/VyrBattleFunc.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// Deck indices 0 to 5 are on the court; those from 6 on are closed as targets in the tutorial.
constexpr int CourtPlaces = 6;

// Main places come first, then the icons. Select fills the lineup by position in this list while
// ShowTargets reads it by DeckIndex, so both orders have to agree.
std::vector<LobbySquadUnitSelect*> LobbySquadManager::DeckUnitList() const {
    std::vector<LobbySquadUnitSelect*> places;
    for (int i = 0; i < unitObjMains.Count(); i++) places.push_back(&unitObjMains[i]);
    for (int i = 0; i < iconObjs.Count(); i++) places.push_back(&iconObjs[i]);
    return places;
}

bool LobbySquadManager::IsUsedPlace(int deckIndex) const {
    // Without an enemy team to give the size, every place counts as used.
    if (!_arg.StageInfoData || !_arg.StageInfoData->EnemyTeam) return true;
    auto teamSize = static_cast<int32_t>(_arg.StageInfoData->EnemyTeam->Units.size());
    // The rotation positions count from 1 and the deck from 0: deck index 2 is looked up as
    // position 3.
    return std::ranges::count(VyrBattleFunc::GetRotatePositionArray(teamSize), deckIndex + 1) > 0;
}

LobbySquadUnitSelect::ClickAction LobbySquadManager::ClickAction() {
    return Bound(this, &LobbySquadManager::ClickUnit);
}

const UnitInstance* LobbySquadManager::SelectedUnit() const {
    return _selection ? _selection->Unit.get() : nullptr;
}
CharacterOrderType LobbySquadManager::InvenOrderType() const { return unitInven->OrderType(); }
void LobbySquadManager::RefreshAllUnitStat() {
    for (LobbySquadUnitSelect* place : DeckUnitList()) place->RefreshStatLabel();
}

bool LobbySquadManager::IsTooTired(const UnitInstance& unit) const {
    return BattleForm::IsTooTired(unit.Id(), _arg.InitBattleType, TempDeck->School);
}

// ---- choosing ----

void LobbySquadManager::ClickUnit(LobbySquadUnitSelect& place, bool isPress) {
    if (!TempDeck || IsTeamLocked()) return;
    // With a unit already chosen, this click names the target. The checks below concern only a
    // first click.
    if (_selection) return ClickTarget(place);
    if (place.CurrentFixedType == SquadFixedType::NotHaveFixed)
        return FrontUiManager::ShowToast(LanguageKey::FixDeckNoChange);
    if (!place.Unit) return;
    // Tiredness bars a unit picked from the list. One that already stands in the squad may still
    // be chosen, so that it can be moved or taken out.
    if (!place.IsSlot() && IsTooTired(*place.Unit))
        return FrontUiManager::ShowToast(LanguageKey::TournamentUnitLackHealth);
    Select(place, isPress);
}

void LobbySquadManager::Select(LobbySquadUnitSelect& place, bool isPress) {
    // Copies what is needed instead of keeping the place. A DeckIndex below 0 means that the unit
    // was chosen in the list.
    _selection = Selection{place.DeckIndex, place.Unit, place.CurrentFixedType};
    std::vector<LobbySquadUnitSelect*> places = DeckUnitList();
    // The lineup has to be filled before ShowTargets, which asks it about every place. StateInList
    // uses the same snapshot for the units in the list.
    for (size_t i = 0; i < places.size(); i++) {
        _lineup.Places[i] = {places[i]->Unit ? places[i]->Unit->Info : nullptr,
                             places[i]->CurrentFixedType != SquadFixedType::None,
                             IsUsedPlace(places[i]->DeckIndex)};
    }
    place.SetSelect(true);
    ShowTargets();
    bool isLent = place.Unit->Id() == 0;  // there is only one's own to put in his place
    // The buttons appear for a click only, not when the unit was chosen by pressing.
    if (!isPress && !isLent) selectBtnObj->Show(place);
    unitInven->Refresh(false);
}

void LobbySquadManager::ShowTargets() {
    bool isTutorial = _arg.StageInfoData && _arg.StageInfoData->IsTutoStage;
    for (LobbySquadUnitSelect* place : DeckUnitList()) {
        auto index = static_cast<size_t>(place->DeckIndex);
        // A unit from the list would replace whoever stands there, so only its own fit is asked.
        // One from the squad would change places, so both indices are needed.
        PositionSelectAbleType state =
            _selection->DeckIndex < 0
                ? _lineup.CanPut(*_selection->Unit->Info, index)
                : _lineup.CanExchange(static_cast<size_t>(_selection->DeckIndex), index);
        // Comes after the lineup's answer in order to override it: in the tutorial only the court
        // can be a target.
        if (isTutorial && place->DeckIndex >= CourtPlaces) state = PositionSelectAbleType::SelectUnable;
        place->SetSelectAble(state);
        // The chosen unit's own place is never grey, even if it is no valid target.
        place->SetGrey(state != PositionSelectAbleType::SelectAble &&
                       place->DeckIndex != _selection->DeckIndex);
    }
}

PositionSelectAbleType LobbySquadManager::StateInList(const UnitInstance& unit) const {
    // Units in the list are targets only while a squad place is selected. When the selection
    // itself came from the list, none of them can be exchanged with it.
    if (!_selection || _selection->DeckIndex < 0) return PositionSelectAbleType::SelectUnable;
    if (IsTooTired(unit)) return PositionSelectAbleType::LowHealth;
    return _lineup.CanPut(*unit.Info, static_cast<size_t>(_selection->DeckIndex));
}

void LobbySquadManager::ClearSelectUnit() {
    if (!_selection) return;
    // Reset before the list is refreshed, since StateInList depends on whether there is a
    // selection.
    _selection.reset();
    for (LobbySquadUnitSelect* place : DeckUnitList()) {
        place->SetSelectAble(PositionSelectAbleType::SelectUnable);
        place->SetSelect(false);
        place->SetGrey(false);
    }
    selectBtnObj->Hide();
    unitInven->Refresh(false);
}

void LobbySquadManager::HideListButtons() {
    // Buttons that belong to a squad place stay; only those for a unit in the list go.
    if (_selection && _selection->DeckIndex < 0) selectBtnObj->Hide();
}

void LobbySquadManager::SetCarrying(bool isCarrying) {
    pressSelect->SetActive(isCarrying);
    // Otherwise the movement that carries a unit could scroll the list as well.
    unitInven->SetScrollable(!isCarrying);
}

// ---- moving ----

void LobbySquadManager::ClickTarget(const LobbySquadUnitSelect& target) {
    using enum PositionSelectAbleType;
    auto isLibero = [](const std::shared_ptr<const UnitInstance>& unit) {
        return unit && unit->Info->Position == Position::Li;
    };
    const StageInfo* stage = _arg.StageInfoData;
    // 0 when the stage or its enemy team is missing, which then does not count as a small team.
    size_t teamSize = stage && stage->EnemyTeam ? stage->EnemyTeam->Units.size() : 0;
    bool isSmallTeam = teamSize == 2 || teamSize == 3;
    LanguageKey reason{};
    // Checked before SelectAble, because the lineup may allow what a team of two or three does
    // not. The target's libero matters only if the selection stands in the squad, for then the
    // exchange moves him to that place; a unit from the list would merely replace him.
    if (isSmallTeam && (isLibero(_selection->Unit) || (_selection->DeckIndex >= 0 && isLibero(target.Unit))))
        reason = LanguageKey::SimpleModeLiberoSetImpossible;
    else if (target.SelectAbleType == SelectAble)
        return Move(target);
    else if (target.SelectAbleType == WrongLiberoPosition)
        reason = LanguageKey::OnlyLiberoPosition;
    else if (target.SelectAbleType == AlreadyExistLibero)
        reason = LanguageKey::HaveToExistOnlyOneLibero;
    else if (target.SelectAbleType == AlreadyExistSameGroupId)
        reason = LanguageKey::ExistSameUnitGroupId;
    else if (target.SelectAbleType == FixedUnit)
        reason = LanguageKey::FixDeckNoChange;
    else if (target.SelectAbleType == LowHealth)
        reason = LanguageKey::TournamentUnitLackHealth;
    // A refused target also ends the selection. States without a message of their own, such as
    // SelectUnable, leave the reason empty and show no toast.
    ClearSelectUnit();
    if (reason != LanguageKey{}) FrontUiManager::ShowToast(reason);
}

void LobbySquadManager::Move(const LobbySquadUnitSelect& target) {
    // ClearSelectUnit below resets _selection, and refreshing may change what the target shows.
    // The selection and both ids are therefore taken first.
    Selection moved = *_selection;
    std::vector<uint64_t> changed = {moved.Unit->Id()};
    if (target.Unit) changed.push_back(target.Unit->Id());
    // Three cases: a unit from the list goes to the target's place, a unit clicked in the list
    // goes to the selected place, or two squad places swap their ids. Moving from 2 to 7 swaps
    // UnitIds[2] and UnitIds[7], which also works if 7 is empty.
    if (moved.DeckIndex < 0)
        TempDeck->SetUnit(target.DeckIndex, moved.Unit->Id());
    else if (!target.IsSlot())
        TempDeck->SetUnit(moved.DeckIndex, target.Unit->Id());
    else
        std::swap(TempDeck->UnitIds[static_cast<size_t>(moved.DeckIndex)],
                  TempDeck->UnitIds[static_cast<size_t>(target.DeckIndex)]);
    ClearSelectUnit();
    RefreshSelectDeck();
    unitInven->Refresh(false);
    // Looks the units up by id in what the places show, so it has to follow the refresh.
    ShowChangeEffect(changed);
}

void LobbySquadManager::RemoveUnit(uint64_t unitId) {
    SquadRules::RemoveUnit(*TempDeck, unitId);
    ClearSelectUnit();
    RefreshDeck();
}

// ---- what it looks like ----

// Without ids all are new.
void LobbySquadManager::ShowChangeEffect(const std::vector<uint64_t>& changedUnitIds) {
    // A show still running for the previous change must not play over the new one.
    _conditionShow.Stop();
    if (_arg.InitBattleType == BattleType::None) return;
    std::vector<LobbySquadUnitSelect*> places = DeckUnitList(), icons = unitInven->Icons();
    places.insert(places.end(), icons.begin(), icons.end());
    std::vector<Ref<LobbySquadUnitSelect>> inTopForm;
    for (LobbySquadUnitSelect* place : places) {
        if (!place->Unit) continue;
        // With ids, only the named units play the change effect, and only they can join the show
        // of form. Without ids that effect is skipped and everyone in top form joins.
        if (!changedUnitIds.empty()) {
            if (std::ranges::count(changedUnitIds, place->Unit->Id()) == 0) continue;
            place->ShowUnitChangeEffect();
        }
        if (place->BuffConditionGood) inTopForm.emplace_back(place);
    }
    if (!inTopForm.empty()) StartRoutine(_conditionShow, CoConditionEffectCheck(std::move(inTopForm)));
}

// The list is taken by value, so it lives in the coroutine through all its waits; `each` may refer
// to it for that reason. The Refs are tested again at each step, as a place can be gone or hold
// someone else by then.
Routine LobbySquadManager::CoConditionEffectCheck(std::vector<Ref<LobbySquadUnitSelect>> places) {
    constexpr float turnSeconds = 0.25f;
    // Whoever has changed places meanwhile shows it anew.
    auto each = [&places](auto show) {
        for (const auto& place : places) {
            if (place && place->Unit && place->BuffConditionGood) show(*place);
        }
    };
    // The usual condition stays visible until the timeline of the screen has ended.
    each([](auto& place) { place.ShowUsualCondition(); });
    while (!IsTimelineEnd()) co_await NextFrame();
    each([](auto& place) { place.PlayConditionChangeEffect(); });
    SoundManager::PlaySfxSound(ExceptionSfxType::SquadSelectGlow);
    co_await Seconds(1.5f);
    // Turns by the share of time passed. At 0.1 seconds a frame the values are 0, 0.4 and 0.8; 1
    // is not reached here, and the second effect follows.
    for (float time = 0; time < turnSeconds; time += Clock::Delta()) {
        each([=](auto& place) { place.SetConditionSpriteRotate(time / turnSeconds); });
        co_await NextFrame();
    }
    each([](auto& place) { place.PlayConditionChangeEffect2(); });
    co_await Seconds(0.3f);
    each([](auto& place) { place.PlayConditionIdleEffect(); });
}

}  // namespace vyr
