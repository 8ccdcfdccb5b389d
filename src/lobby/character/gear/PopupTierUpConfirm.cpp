/*
 * Asks for a yes to a tier up, showing the tier now, the next one and the gold it costs. SetDetail
 * fills the popup, ClickOkBtn only notes the answer and closes, and AfterCloseDetail runs the
 * action.
 */
#include "lobby/character/gear/PopupTierUpConfirm.h"

#include <utility>

#include "client/rules/EquipmentRules.h"
#include "data/enums/GameEnums.h"
#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/character/gear/TierStars.h"
#include "story/tutorial/TutoButton.h"
#include "ui/Supply.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupTierUpConfirm)

namespace vyr {

void PopupTierUpConfirm::SetDetail(const Values& values) {
    constexpr float Large = 1.5f;
    _values = values;
    // Clears the yes of an earlier showing, so that closing without a click on OK can't run the
    // action.
    _isOk = false;
    uint8_t tier = values.unit->Tier();
    currTierStars->Show(tier, Large);
    nextTierStars->Show(tier + 1, Large);
    EquipmentRules::ShowEquipmentTier(tier + 1, *infoTextNextTierSprite, *infoTextNextTierLabel, false);
    needGold->Set(PropertyType::Gold, UnitInstance::GetGoldPriceForTierUp(values.unit->UnitType(), tier));
    LayOutAgain(*infoRow);
}

void PopupTierUpConfirm::ShowDetail() {
    TutoButton::InitTutoButton(okButton->GetObject(), TutoButton::Type::PopupTierUpConfirm);
    // A blink left from an earlier showing would run beside the new one, and its half-faded alpha
    // would become the starting point.
    Tween::CancelAll(arrowLabel->GetObject());
    arrowLabel->SetAlpha(1);
    TweenAlpha(arrowLabel->GetObject(), 0.2f, 1).ThereAndBack(Tween::Forever);
}

void PopupTierUpConfirm::ClickOkBtn() {
    // Too little of the good leaves the popup open and _isOk false.
    if (!Supply::HasGood(needGold->Good())) return;
    _isOk = true;
    Close();
}

void PopupTierUpConfirm::AfterCloseDetail() {
    // Taken out in either case, so a refused action isn't kept alive by the popup.
    auto ok = std::exchange(_values.ok, nullptr);
    if (_isOk && ok) ok();
}

}  // namespace vyr
