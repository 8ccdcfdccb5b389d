/*
 * Lets the player pick pieces for one reward, adds up their points and sends them off to be
 * recycled. Set chooses the reward and clears the selection; taps and the automatic choice then
 * change _materialSelectList, and Refresh redraws gauge, texts and both lists from it. Filling
 * goes from a confirmation to the request, then to CoRecycle, which plays the show before the
 * reward appears. The cells at the end of the file serve both the chosen pieces and the owned
 * ones.
 */
#include "lobby/store/goodsmake/recycle/LobbyGoodMakeRecyclePoint.h"

#include <algorithm>

#include "client/Ask.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PieceRecycleInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/store/goodsmake/MakeGauge.h"
#include "lobby/store/goodsmake/recycle/LobbyGoodMakeRecycle.h"
#include "lobby/store/goodsmake/recycle/PopupRecycleMaterialSelect.h"
#include "lobby/store/goodsmake/recycle/PopupRecyclePoint.h"
#include "net/packets/PieceRecyclePackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGoodMakeRecyclePoint)
COMPONENT(vyr::LobbyGoodMakeRecycleMaterialObj)

namespace vyr {

void LobbyGoodMakeRecyclePoint::Init(std::function<void()> changed) {
    using Cell = LobbyGoodMakeRecycleMaterialObj;
    _changed = std::move(changed);
    // The upper list holds what is chosen, so a tap there only removes; in the lower list a tap
    // chooses or takes back.
    selectDragPanel->Init<Cell>(
        [this](int, Cell& cell) {
            cell.Init([this](const RewardGoodFixed& material) { RemoveMaterial(material); });
        },
        [this](int index, Cell& cell) {
            const RewardGoodFixed& material = _materialSelectList[size_t(index)];
            cell.Set(material);
            // Only the piece added last gets the effect. It must follow cell.Set, which hides
            // effects.
            if (RecyclePieces::IsSame(material, _addMaterial)) cell.PlayAddEffect();
        });
    materialList->dragPanel->Init<Cell>(
        [this](int, Cell& cell) {
            cell.Init([this](const RewardGoodFixed& material) { ClickMaterialIcon(material); });
        },
        [this](int index, Cell& cell) {
            cell.Set(_materialList[size_t(index)]);
            cell.SetSelected(IsSelected(_materialList[size_t(index)]));
        });
    scrollBarCollider->Init(*materialList->dragPanel);
}

void LobbyGoodMakeRecyclePoint::Set(const PieceRecycleInfo& info) {
    _info = &info;
    InitRefresh();
}

void LobbyGoodMakeRecyclePoint::InitRefresh() {
    _materialSelectList.clear();
    // Emptied so that the coming Refresh doesn't play the add effect again for an old piece.
    _addMaterial = {};
    // Fetched again on each reset, so pieces used up by a recycling don't linger in the list.
    _materialList = RecyclePieces::Find(_info->RecycleType);
    Refresh(true);
}

void LobbyGoodMakeRecyclePoint::Refresh(bool isResetPos) {
    std::string kind = GameTexts::GetGoodTypeName(_info->RecycleType);
    gauge->SetTarget(_info->Reward);
    // Need minus missing is what is collected plus what is chosen: with a need of 100, 30
    // collected and 25 chosen, 45 are missing and the gauge shows 55/100.
    gauge->Show(_info->NeedPoint - MissingPoints(), _info->NeedPoint);
    textLabel->SetText(
        LanguageManager::GetText(LanguageKey::RecyclePieceText, kind, GameTexts::GetGoodName(_info->Reward),
                                 ConstantInfo::Unit.MaxPieceRecycle, int(_materialSelectList.size()),
                                 ConstantInfo::Unit.MaxPieceRecycle));
    needPointLabel->SetText(FormatText(
        "{0} [FFFFFF]{1:n0}[-]", LanguageManager::GetText(LanguageKey::GoodMakeNeedText1), _info->NeedPoint));
    emptySelectLabel->SetActive(_materialSelectList.empty());
    selectDragPanel->SetTotalCount(int(_materialSelectList.size()), isResetPos);
    materialList->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::NotHaveMaterial, kind));
    materialList->SetCount(int(_materialList.size()), isResetPos);
}

int32_t LobbyGoodMakeRecyclePoint::PlusPoint() const {
    int32_t points = 0;
    for (const RewardGoodFixed& one : _materialSelectList) points += one.Count * RecyclePieces::PointsOf(one);
    return points;
}

// Goes below zero when the last piece overshoots: a need of 100 with 95 collected and a piece
// worth 10 gives -5. So callers that ask whether the gauge is full must test for <= 0.
int32_t LobbyGoodMakeRecyclePoint::MissingPoints() const {
    return _info->NeedPoint - LobbyGoodMakeRecycleRewardObj::PointsFor(*_info) - PlusPoint();
}

// ---- choosing ----

bool LobbyGoodMakeRecyclePoint::IsSelected(const RewardGoodFixed& material) const {
    return std::ranges::any_of(_materialSelectList, [&material](const RewardGoodFixed& one) {
        return RecyclePieces::IsSame(one, material);
    });
}

// The order of the tests matters. A chosen piece is taken back first, so that this still works
// when the limit or the gauge is full. The limit counts entries, not single pieces: 20 pieces of
// one kind take one place.
void LobbyGoodMakeRecyclePoint::ClickMaterialIcon(const RewardGoodFixed& material) {
    int32_t most = ConstantInfo::Unit.MaxPieceRecycle;
    if (IsSelected(material)) return RemoveMaterial(material);
    if (std::ssize(_materialSelectList) >= most)
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::RecyclePieceCountFull, most));
    if (MissingPoints() <= 0) return FrontUiManager::ShowToast(LanguageKey::RecyclePiecePointFull);
    // With a single piece there is no amount to ask for, so the popup is skipped.
    if (material.Count < 2) return AddMaterial(material);
    PopupManager::Show<PopupRecycleMaterialSelect>(
        {.material = material,
         .missingPoints = MissingPoints(),
         .add = Bound(this, &LobbyGoodMakeRecyclePoint::AddMaterial)});
}

// The argument must not refer into _materialSelectList, since erase_if shifts its elements while
// comparing. Cells meet this by passing a copy.
void LobbyGoodMakeRecyclePoint::RemoveMaterial(const RewardGoodFixed& material) {
    std::erase_if(_materialSelectList,
                  [&material](const RewardGoodFixed& one) { return RecyclePieces::IsSame(one, material); });
    _addMaterial = {};
    Refresh(false);
}

void LobbyGoodMakeRecyclePoint::AddMaterial(const RewardGoodFixed& material) {
    // Set before Refresh, because the cells compare themselves with it while they are filled.
    _addMaterial = material;
    _materialSelectList.insert(_materialSelectList.begin(), _addMaterial);
    gauge->Flash();
    Refresh(false);
}

// The reset comes first, so that ApplyFilter later counts the missing points without any earlier
// choice.
void LobbyGoodMakeRecyclePoint::ClickAutoSelectBtn() {
    InitRefresh();
    // Kept in a field because the popup and ApplyFilter work with the same filter object.
    _filters = RecyclePieces::FiltersFor(_info->RecycleType);
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _filters,
         .refresh = Bound(this, &LobbyGoodMakeRecyclePoint::ApplyFilter),
         .title = LanguageManager::GetText(LanguageKey::RecyclePointAutoSelect)});
}

void LobbyGoodMakeRecyclePoint::ApplyFilter() {
    _materialSelectList = RecyclePieces::Choose(_materialList, *_filters, MissingPoints());
    // Puts the piece chosen last in front, as AddMaterial does with its newest.
    std::ranges::reverse(_materialSelectList);
    if (_materialSelectList.empty()) return FrontUiManager::ShowToast(LanguageKey::RecycleZeroMaterial);
    gauge->Flash();
    Refresh(false);
}

void LobbyGoodMakeRecyclePoint::ClickGetPointBtn() {
    PopupManager::Show<PopupRecyclePoint>({.kind = _info->RecycleType});
}

// ---- recycling ----

void LobbyGoodMakeRecyclePoint::ClickFillPointBtn() {
    // Only an empty selection is refused; a gauge that isn't full may be sent as well.
    if (_materialSelectList.empty()) return FrontUiManager::ShowToast(LanguageKey::EmptyMaterial);
    // One precious piece is enough for the stronger text. The request after it is the same.
    bool isPrecious = std::ranges::any_of(_materialSelectList, RecyclePieces::IsPrecious);
    FrontUiManager::ShowCommonPopup(
        "",
        LanguageManager::GetText(isPrecious ? LanguageKey::RecyclePieceWarning
                                            : LanguageKey::RecyclePieceUseWarning),
        Bound(this, &LobbyGoodMakeRecyclePoint::RequestPieceRecycle), nullptr);
}

void LobbyGoodMakeRecyclePoint::RequestPieceRecycle() {
    RequestPieceRecyclePlay order;
    order.PieceRecycleClassId = _info->ClassId;
    // Each entry carries the chosen count, which may be less than the player owns.
    for (const RewardGoodFixed& one : _materialSelectList)
        order.UsePieceList.push_back({{one.Type, one.TypeValue, one.TypeValue2}, one.Count});
    Ask(this, order, &LobbyGoodMakeRecyclePoint::ResultPieceRecycle);
}

void LobbyGoodMakeRecyclePoint::ResultPieceRecycle(const Gains& gains) {
    // The page may have been hidden while the answer was on its way. Then the show is skipped and
    // the reward comes at once; the parent's Show rebuilds both lists later.
    if (!IsActive()) return FrontUiManager::ShowCommonReward(gains);
    StartRoutine(CoRecycle(gains));
}

// Takes the gains by value, because the routine goes on after the caller's reference may have
// ended.
Routine LobbyGoodMakeRecyclePoint::CoRecycle(Gains gains) {
    constexpr int32_t ProgressEffect = 90198;
    {
        // The inner braces release the lock before the reward is shown.
        ScreenLock lock;
        co_await NextFrame();
        for (auto* cell : selectDragPanel->GetAll<LobbyGoodMakeRecycleMaterialObj>()) cell->PlayUseEffect();
        // Goods in the answer mean that the reward was reached; without them CoMake stops after
        // its first wait and the gauge isn't emptied.
        co_await gauge->CoMake(_info->NeedPoint, ProgressEffect, !gains.Goods.empty());
    }
    // Updates the points in the reward rows. This panel's own reset is handed on as a callback
    // instead of being run here.
    _changed();
    FrontUiManager::ShowCommonReward(gains, Bound(this, &LobbyGoodMakeRecyclePoint::InitRefresh));
}

// ---- pieces ----

void LobbyGoodMakeRecycleMaterialObj::Init(std::function<void(const RewardGoodFixed&)> clickAction) {
    // Captures the action by value, since the parameter is gone once Init returns.
    auto click = [this, clickAction] {
        clickAction(RewardGoodFixed(_material));  // the cell may show another one before that ends
        return true;
    };
    _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.55f, click, true);
}

void LobbyGoodMakeRecycleMaterialObj::Set(const RewardGoodFixed& material) {
    _material = material;
    // Cells are used again for other pieces, and PlayUseEffect may have switched this icon off.
    // Effects left from the former piece are hidden for the same reason.
    iconObj->On();
    _icon->Set(material);
    if (_addEffect) _addEffect->Hide();
    if (_useEffect) _useEffect->Hide();
}

void LobbyGoodMakeRecycleMaterialObj::SetSelected(bool isSelected) const {
    _icon->SetGrey(isSelected);
    selectSprite->SetActive(isSelected);
}

void LobbyGoodMakeRecycleMaterialObj::PlayAddEffect() {
    constexpr int32_t OfGear = 90186, OfSkill = 90187, OfOthers = 90184;
    GoodType type = _material.Type;
    // The kept effect gets its id anew each time, so a cell that held gear before can play the one
    // for skills.
    PlayEffectOn(*_ground, _addEffect,
                 type == GoodType::EquipmentPiece ? OfGear
                 : type == GoodType::SkillPiece   ? OfSkill
                                                  : OfOthers);
}

void LobbyGoodMakeRecycleMaterialObj::PlayUseEffect() {
    constexpr int32_t UseEffect = 90096;
    if (!IsActive()) return;
    PlayEffectOn(*_ground, _useEffect, UseEffect);
    // Only the icon goes; the effect hangs on _ground and stays to be seen.
    iconObj->Off();
}

}  // namespace vyr
