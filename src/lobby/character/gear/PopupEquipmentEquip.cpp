/*
 * Shows an EquipPlan and carries it out on a click. SetDetail keeps the values and ShowPlan builds
 * the plan. CheckMakeEquipment sends one request at a time and is called again after each gear
 * made, until Makes is empty and it asks to equip. A refusal ends this chain and plans anew from
 * what is there by then. The caller is told in AfterCloseDetail, and only when the equipping went
 * through.
 */
#include "lobby/character/gear/PopupEquipmentEquip.h"

#include <utility>

#include "client/Ask.h"
#include "client/PlayerNews.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/gear/PopupEquipmentEquipAll.h"
#include "lobby/character/gear/PopupEquipmentEquipNormal.h"
#include "lobby/character/popups/GoodsRow.h"
#include "lobby/character/popups/UnitChanges.h"
#include "net/packets/EquipmentPackets.h"
#include "story/tutorial/TutoButton.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupEquipmentEquip)

namespace vyr {

void PopupEquipmentEquip::InitDetail() {
    TutoButton::InitTutoButton(equipButton->GetObject(), TutoButton::Type::LobbyCharacterAutoEquipConfirm);
    // Only the button follows the purse: a new plan here would replace the Makes that a chain of
    // requests may be working through.
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupEquipmentEquip::RefreshButton);  // gold may be bought
}

void PopupEquipmentEquip::SetDetail(const Values& values) {
    _values = values;
    // May still be set from an earlier showing, and would then report success for a popup that was
    // just closed.
    _isEquipped = false;
    bool isAll = values.equipType == EquipType::None;
    titleLabel->SetText(LanguageManager::GetText(isAll ? LanguageKey::EquipmentAllEquipTitle
                                                       : LanguageKey::EquipmentNormalEquipTitle));
    allEquip->SetActive(isAll);
    normalEquip->SetActive(!isAll);
    isAll ? SetSize(1728, 972) : SetSize(1416, 930);
    isAll ? allEquip->Show(values.unit) : normalEquip->Show(*values.unit, values.equipType);
    ShowPlan();
}

void PopupEquipmentEquip::SetSize(float width, float height) {
    auto* ground = GetComponent<Widget>();
    // The layout is done again only when the popup changes between its two forms.
    if (ground->Size() == glm::vec2(width, height)) return;
    ground->SetSize(width, height);
    LayOutAgain(*GetObject());
}

void PopupEquipmentEquip::ShowPlan() {
    _plan = EquipPlan::Of(*_values.unit, _values.equipType);
    changes->Show(*_values.unit, *_plan.After);
    useItems->Show(_plan.Uses);
    price->Set(_plan.Price);
    RefreshButton();
}

void PopupEquipmentEquip::RefreshButton() {
    // Needs both the plan and its price, so ShowPlan sets these first.
    equipButton->GetComponent<Sprite>()->SetGrey(_plan.Places.empty() || !price->IsPayable());
}

void PopupEquipmentEquip::ClickEquipBtn() {
    if (_plan.Places.empty()) return FrontUiManager::ShowToast(LanguageKey::EquipLackMaterial);
    if (Supply::HasGood(_plan.Price)) CheckMakeEquipment();
}

// One after the other what is missing, then all of it is put on.
void PopupEquipmentEquip::CheckMakeEquipment() {
    // With two pieces of gear to make, three requests go out: make, make, equip. The last one
    // names the place, or None for all, and not the gear.
    if (_plan.Makes.empty()) {
        RequestEquipmentEquip order;
        order.UnitId = _values.unit->Id();
        order.EquipType = _values.equipType;
        return Ask(this, order, &PopupEquipmentEquip::ResultEquipmentEquip, &PopupEquipmentEquip::Refused);
    }
    RequestEquipmentMake order;
    // EquipPlan::Of put the class id into TypeValue and the school into TypeValue2.
    order.EquipmentClassId = _plan.Makes.front().TypeValue;
    order.School = static_cast<uint8_t>(_plan.Makes.front().TypeValue2);
    Ask(this, order, &PopupEquipmentEquip::ResultEquipmentMake, &PopupEquipmentEquip::Refused);
}

void PopupEquipmentEquip::ResultEquipmentMake() {
    // Taken off only once the answer is in, so the front entry is the next one to make.
    _plan.Makes.erase(_plan.Makes.begin());
    CheckMakeEquipment();
}

void PopupEquipmentEquip::ResultEquipmentEquip() {
    _isEquipped = true;
    Close();
}

// What was made before stays, and is put on at the next try.
void PopupEquipmentEquip::Refused(ResultCode code) {
    ShowRefusal(code);
    ShowPlan();
}

void PopupEquipmentEquip::AfterCloseDetail() {
    // The callback is moved out before the call, so it runs at most once for each SetDetail and
    // isn't held after closing. It gets the record from before the change, to compare with.
    auto equipped = std::exchange(_values.equipped, nullptr);
    if (_isEquipped && equipped) equipped(_values.unit);
}

}  // namespace vyr
