/*
 * Lets the player set a count for one kind of piece and hands it on through add. SetDetail works
 * out how many pieces fill the gauge, and every change of the count passes through RefreshCount.
 * While the slider is held the count may exceed that number; letting go pulls it back.
 */
#include "lobby/store/goodsmake/recycle/PopupRecycleMaterialSelect.h"

#include <algorithm>

#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "lobby/store/goodsmake/recycle/RecyclePieces.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::PopupRecycleMaterialSelect)

namespace vyr {

void PopupRecycleMaterialSelect::InitDetail() {
    _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.8f, nullptr, false);
    countChooser->Changed.Add(this, &PopupRecycleMaterialSelect::RefreshCount);
    countChooser->countSlider->Touches().Pressed.Add([this](TouchBox&, bool isPressed) {
        _isSliding = isPressed;
        if (!isPressed) LimitCount();
    });
}

void PopupRecycleMaterialSelect::SetDetail(const Values& values) {
    _values = values;
    _isSliding = false;
    _plusPoint = RecyclePieces::PointsOf(values.material);
    // Rounds up, so the last piece may overshoot: 25 missing points at 10 a piece give (25 + 10 -
    // 1) / 10 = 3. A piece must be worth at least 1 point.
    _maxCount = (values.missingPoints + _plusPoint - 1) / _plusPoint;
    _icon->Set(values.material);
    _icon->countLabel->Off();
    nameLabel->SetText(GameTexts::GetGoodName(values.material));
    ShowTier();
    // The range reaches to all pieces owned, not to _maxCount; LimitCount does the holding back.
    countChooser->Set(1, values.material.Count);
    RefreshCount();
}

void PopupRecycleMaterialSelect::ShowTier() {
    bool isGear = _values.material.Type == GoodType::EquipmentPiece;
    equipmentTierSprite->SetActive(isGear);
    // Leaves before the lookup, as TypeValue is a key of the equipment table only for gear.
    if (!isGear) return;
    int32_t tier = InfoManager::EquipmentInfos().At(_values.material.TypeValue)->Tier;
    EquipmentRules::ShowEquipmentTier(tier, *equipmentTierSprite, *equipmentTierLabel, true);
}

void PopupRecycleMaterialSelect::RefreshCount() {
    if (!_isSliding) LimitCount();
    plusPointLabel->SetText(FormatText("+{0:n0}", std::max(countChooser->Count(), 1) * _plusPoint));
}

// The slider may go beyond while it is held.
void PopupRecycleMaterialSelect::LimitCount() {
    // Also ends a second pass, should setting the count below report a change again.
    if (countChooser->Count() <= _maxCount) return;
    countChooser->Set(_maxCount, _values.material.Count);
    plusPointLabel->SetText(FormatText("+{0:n0}", _maxCount * _plusPoint));
    FrontUiManager::ShowToast(LanguageKey::RecyclePiecePointFull);
}

void PopupRecycleMaterialSelect::ClickAddBtn() {
    RewardGoodFixed chosen = _values.material;
    // Limits once more, in case the button comes while the slider is still held: 7 with a maximum
    // of 3 adds 3.
    chosen.Count = std::clamp(countChooser->Count(), 1, std::max(_maxCount, 1));
    if (auto add = std::exchange(_values.add, nullptr)) add(chosen);
    Close();
}

}  // namespace vyr
