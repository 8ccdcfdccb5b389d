// How a player gets the gear for an empty place: what it is made of, how much of that is there, and where the
// rest can be found. A tap on a part of it shows the ways to that part.
//
//   PopupManager::Show<PopupEquipmentGet>({.unit = unit, .equipType = EquipType::Knee, .equipped = …});
#pragma once
#include <functional>
#include <memory>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class PopupEquipmentGetRecipe;
class PopupEquipmentGetStat;
class RouteList;

class PopupEquipmentGet : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        EquipType equipType{};
        std::function<void(std::shared_ptr<const UnitInstance> before)> equipped;
    };
    void InitDetail() override;
    void CheckSteps(std::function<void(bool isReady)> end) override;
    void SetDetail(const Values& values);

  private:
    RewardGoodFixed FirstMissing() const;
    RewardGoodFixed Sought() const;
    void SetFocusItem(const RewardGoodFixed& item);
    void Refresh();
    void RefreshWhenShown();
    void ClickEquipBtn();

    Values _values;
    RewardGoodFixed _target;  // the gear that belongs there
    RewardGoodFixed _focus;   // it, or one of the pieces that it is made of
    bool _isEquipAble = false;

    Child<PopupEquipmentGetRecipe> NAMED(equipmentGetRecipe);
    Child<PopupEquipmentGetStat> NAMED(equipmentGetStat);
    Child<RouteList> NAMED(routeList);
    Click NAMED(equipButton, &PopupEquipmentGet::ClickEquipBtn);
    Click NAMED(cancelButton, &PopupEquipmentGet::Close);
    Click NAMED(closeButton, &PopupEquipmentGet::Close);
};

}  // namespace vyr
