// Asks before a player puts gear on, in one place or in all that are empty: what is used, what it costs, and
// what rises by it. Gear that isn't there yet is made first.
//
//   PopupManager::Show<PopupEquipmentEquip>({.unit = unit, .equipped = …});  // all places
#pragma once
#include <functional>

#include "data/enums/ResultCode.h"
#include "lobby/character/gear/EquipPlan.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class GoodsRow;
class PopupEquipmentEquipAll;
class PopupEquipmentEquipNormal;
class Price;
class UnitChanges;

class PopupEquipmentEquip : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        EquipType equipType = EquipType::None;                                     // all that are empty
        std::function<void(std::shared_ptr<const UnitInstance> before)> equipped;  // when the popup has gone
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void SetSize(float width, float height);
    void ShowPlan();
    void RefreshButton();
    void ClickEquipBtn();
    void CheckMakeEquipment();
    void ResultEquipmentMake();
    void ResultEquipmentEquip();
    void Refused(ResultCode code);

    Values _values;
    EquipPlan _plan;
    bool _isEquipped = false;

    Child<Label> NAMED(titleLabel);
    Child<PopupEquipmentEquipAll> NAMED(allEquip);
    Child<PopupEquipmentEquipNormal> NAMED(normalEquip);
    Child<UnitChanges> NAMED(changes);
    Child<GoodsRow> NAMED(useItems);
    Child<Price> NAMED(price);
    Click NAMED(equipButton, &PopupEquipmentEquip::ClickEquipBtn);
    Click NAMED(closeButton, &PopupEquipmentEquip::Close);
};

}  // namespace vyr
