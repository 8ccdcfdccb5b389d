/*
 * Lets the player choose units to give up until their summed overall reaches what the recipe
 * needs. The lower list holds the candidates, the upper panel the chosen ones, and both read their
 * contents from the vectors here through row callbacks. A change of choice ends in ShowUnits,
 * which recomputes the sum, the gauge, the button and both lists. Making goes through Check, a
 * warning if valuable units are among them, the request and an animation, after which Refresh
 * starts over with nobody chosen.
 */
#include "lobby/store/goodsmake/LobbyGoodMakeOverall.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/store/TeamLeave.h"
#include "lobby/store/goodsmake/LobbyGoodMakeDetail.h"
#include "lobby/store/goodsmake/MakeGauge.h"
#include "lobby/store/goodsmake/PopupOverallMakeWarning.h"
#include "net/packets/GoodsMakePackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/ButtonLook.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGoodMakeOverall)
COMPONENT(vyr::LobbyGoodMakeOverallMaterialUnitObj)
COMPONENT(vyr::LobbyGoodMakeOverallUseUnitIcon)

namespace vyr {

void LobbyGoodMakeOverall::Init(LobbyGoodMakeDetail* manager) {
    _manager = manager;
    useUnitDragPanel->Init<LobbyGoodMakeOverallUseUnitIcon>(
        [this](int, LobbyGoodMakeOverallUseUnitIcon& icon) {
            icon.Init([this](uint64_t id) { UseUnitSelect(id); });
        },
        [this](int index, LobbyGoodMakeOverallUseUnitIcon& icon) {
            // With a fixed number of places there can be more icons than chosen units. With 2
            // chosen of 5, indexes 2 to 4 are shown empty.
            if (size_t(index) >= _useUnitList.size()) return icon.SetEmpty();
            icon.Set(_useUnitList[size_t(index)]);
            // Must follow Set, which hides an add effect left from before.
            if (_useUnitList[size_t(index)] == _addUnitId) icon.PlayAddEffect();
        });
    materialUnitList->dragPanel->Init<LobbyGoodMakeOverallMaterialUnitObj>(
        [this](int, LobbyGoodMakeOverallMaterialUnitObj& obj) {
            obj.Init([this](const auto& unit) { MaterialUnitSelect(unit); });
        },
        [this](int index, LobbyGoodMakeOverallMaterialUnitObj& obj) {
            // Needs no range check, because ShowUnits sets the row count to the size of this list.
            const auto& unit = _materialUnitList[size_t(index)];
            obj.Set(unit, IsChosen(unit->Id()));
        });
    scrollBarCollider->Init(*materialUnitList->dragPanel);
}

void LobbyGoodMakeOverall::Refresh() {
    const GoodsMakeInfo& info = _manager->CurrentInfo();
    _addUnitId = 0;
    // Cleared before ShowUnits, which looks up each chosen id: after a make, the units given up
    // must not be asked for again.
    _useUnitList.clear();
    needOverallLabel->SetText(FormatText("{0} [7CFFB6]{1:n0}[-]",
                                         LanguageManager::GetText(LanguageKey::GoodMakeOverallTitleText2),
                                         info.UseOverall));
    gauge->SetTarget(info.TargetGoods.at(0));
    _materialUnitList.clear();
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        // Only units that are born, have their table row and are of the Normal type can be given
        // up.
        if (unit->IsBorned() && unit->Info && unit->Info->Type == UnitType::Normal)
            _materialUnitList.push_back(unit);
    }
    // The sort is stable, so units of equal overall keep the order of UnitList and don't swap
    // places between refreshes.
    std::ranges::stable_sort(_materialUnitList, std::greater(),
                             [](const auto& unit) { return unit->GetOverall(); });
    ShowUnits(true);
}

// Expects the chosen ids to belong to units the player still has. The scroll positions are reset
// only for a new start, so that a tap on a unit doesn't move the list away.
void LobbyGoodMakeOverall::ShowUnits(bool isResetScroll) {
    const GoodsMakeInfo& info = _manager->CurrentInfo();
    _manager->RefreshMaxCount();
    _useTotalOverall = 0;
    for (uint64_t id : _useUnitList) _useTotalOverall += MyPlayer()->GetUnit(id)->GetOverall();
    gauge->Show(_useTotalOverall, info.UseOverall);
    // For a need of 300, chosen units of 120 and 190 give 310, which is enough. Nothing of the
    // surplus is carried over here.
    bool canMake = _useTotalOverall >= info.UseOverall && !_manager->IsMaxMake();
    SetButtonLook(*makeButton, *makeBtnLabel, canMake ? "main big button" : "grey big button",
                  LanguageKey::Make);
    RewardBtnGlow::Show(*makeButton, canMake);
    // Where only so many may be chosen, there is a place for each.
    int places = info.UseOverallCount > 0 ? info.UseOverallCount : int(_useUnitList.size());
    // Possible only without a limit on the number: otherwise the empty places are shown instead of
    // the label.
    emptyLabel->SetActive(places == 0);
    useUnitDragPanel->SetTotalCount(places, isResetScroll);
    materialUnitList->SetCount(int(_materialUnitList.size()), isResetScroll);
}

// ---- choosing ----

bool LobbyGoodMakeOverall::IsChosen(uint64_t id) const { return std::ranges::count(_useUnitList, id) > 0; }

// Relies on the sum from the last ShowUnits, so a change to the chosen list must be followed by
// one before this is asked.
bool LobbyGoodMakeOverall::IsFull() const {
    const GoodsMakeInfo& info = _manager->CurrentInfo();
    return _useTotalOverall >= info.UseOverall ||
           (info.UseOverallCount > 0 && std::ssize(_useUnitList) >= info.UseOverallCount);
}

void LobbyGoodMakeOverall::MaterialUnitSelect(const std::shared_ptr<UnitInstance>& unit) {
    // A second tap on a chosen unit takes it out again. This comes first, so that it works when
    // the choice is full.
    if (IsChosen(unit->Id())) return UseUnitSelect(unit->Id());
    // TeamLeave is asked before IsFull, so its check runs even when no more can be added. It gets
    // the refresh as a callback and the units chosen so far.
    if (!TeamLeave::Check(*unit, Bound(this, &LobbyGoodMakeOverall::RefreshUseUnit), _useUnitList) ||
        IsFull())
        return;
    // Set before the refresh, since the row callback compares with it to find the icon that plays
    // the add effect.
    _addUnitId = unit->Id();
    _useUnitList.push_back(unit->Id());
    gauge->Flash();
    RefreshUseUnit();
}

void LobbyGoodMakeOverall::UseUnitSelect(uint64_t id) {
    // Forgetting the last added unit keeps its effect from playing again when the remaining icons
    // are filled anew.
    if (std::erase(_useUnitList, id) > 0) _addUnitId = 0;
    RefreshUseUnit();
}

// ---- making ----

void LobbyGoodMakeOverall::ClickMakeBtn() {
    bool hasAll = _useTotalOverall >= _manager->CurrentInfo().UseOverall;
    if (!_manager->Check(hasAll, LanguageKey::LackOverall)) return;
    PopupOverallMakeWarning::Values warning{.make = Bound(this, &LobbyGoodMakeOverall::RequestGoodsMake)};
    for (uint64_t id : _useUnitList) {
        auto unit = MyPlayer()->GetUnit(id);
        if (PopupOverallMakeWarning::IsValuable(*unit)) warning.units.push_back(unit);
    }
    // Without valuable units the request goes out at once. Otherwise it is sent only through the
    // popup's make callback.
    if (warning.units.empty()) return RequestGoodsMake();
    PopupManager::Show<PopupOverallMakeWarning>(std::move(warning));
}

void LobbyGoodMakeOverall::RequestGoodsMake() {
    RequestGoodsMakePlay order;
    order.ScheduleId = _manager->CurrentSchedule().Id;
    // The list has to be made before ids are added. Recipes of materials leave it alone.
    order.UseOverallUnitIds.Make();
    for (uint64_t id : _useUnitList) order.UseOverallUnitIds.push_back(id);
    Ask(this, order, &LobbyGoodMakeOverall::ResultGoodsMake);
}

void LobbyGoodMakeOverall::ResultGoodsMake(const Gains& gains) {
    // If the view was left while the request ran, there is nothing to animate, but the reward is
    // still shown.
    if (!IsActive()) return FrontUiManager::ShowCommonReward(gains);
    StartRoutine(CoMake(gains));
}

// Takes the gains by value, because the routine goes on after the caller's reference may be gone.
Routine LobbyGoodMakeOverall::CoMake(Gains gains) {
    constexpr int32_t ProgressEffect = 90095;
    {
        // The lock lives only in this block. It covers the animation and ends before the reward
        // appears, which the player has to be able to close.
        ScreenLock lock;
        co_await NextFrame();
        for (auto* icon : useUnitDragPanel->GetAll<LobbyGoodMakeOverallUseUnitIcon>()) icon->PlayUseEffect();
        co_await gauge->CoMake(_manager->CurrentInfo().UseOverall, ProgressEffect, true);
    }
    _manager->ShowTarget();
    // The choice is reset only from the reward's callback, so the view behind it doesn't change
    // before then.
    FrontUiManager::ShowCommonReward(gains, Bound(this, &LobbyGoodMakeOverall::Refresh));
}

// ---- one who was chosen ----

void LobbyGoodMakeOverallUseUnitIcon::Init(std::function<void(uint64_t)> clickIcon) {
    _icon = MakeIcon<CommonUnitIcon>(iconObj.Get(), 10, 0.45f, true);
    _icon->SetSmall();
    // The id is read at the tap, not captured now, so a reused icon reports the unit it shows at
    // that moment.
    _icon->SetClickAction([this, clickIcon](CommonUnitIcon&) { clickIcon(_id); });
    SetEmpty();
}

void LobbyGoodMakeOverallUseUnitIcon::Set(uint64_t id) {
    _id = id;
    iconObj->On();
    xSprite->On();
    _icon->Set(MyPlayer()->GetUnit(id));
    if (_addEffect) _addEffect->Hide();
}

void LobbyGoodMakeOverallUseUnitIcon::SetEmpty() {
    _id = 0;
    iconObj->Off();
    xSprite->Off();
}

void LobbyGoodMakeOverallUseUnitIcon::PlayAddEffect() {
    constexpr int32_t AddEffect = 90184;
    PlayEffectOn(*_icon->widget, _addEffect, AddEffect);
}

void LobbyGoodMakeOverallUseUnitIcon::PlayUseEffect() {
    constexpr int32_t UseEffect = 90096;
    // An empty place has nobody to give up, so it plays nothing.
    if (_id == 0) return;
    // Plays on the background and not on the icon, since SetEmpty turns the icon's object off
    // right after.
    PlayEffectOn(*_emptyBg, _useEffect, UseEffect);
    SetEmpty();
}

// ---- one who could be chosen ----

void LobbyGoodMakeOverallMaterialUnitObj::Init(std::function<void(const Unit&)> clickAction) {
    _icon = MakeIcon<CommonUnitIcon>(iconObj.Get(), 10, 0.55f, true);
    _icon->SetShowPieceProgressObj(false);
    _icon->SetClickAction([this, clickAction](CommonUnitIcon&) { clickAction(_unit); });
}

void LobbyGoodMakeOverallMaterialUnitObj::Set(const Unit& unit, bool isChosen) {
    _unit = unit;
    // A chosen unit is never shown as locked, even if TeamLeave doesn't call it free. Grey covers
    // both cases, and the two sprites tell them apart.
    bool isLocked = !isChosen && !TeamLeave::IsFree(*unit);
    _icon->Set(unit);
    _icon->SetGrey(isChosen || isLocked);
    checkSprite->SetActive(isChosen);
    lockSprite->SetActive(isLocked);
}

}  // namespace vyr
