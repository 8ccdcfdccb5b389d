// A card with the gear of one place: what it raises, and buttons to put it on or to find it.
#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <memory>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class GearStats;
class PopupEquipmentEquipNormal;

class PopupEquipmentSimple : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        EquipType equipType{};
        glm::vec3 place{0.0f};  // in the world; the card stands to the left of it
        std::function<void(std::shared_ptr<const UnitInstance> before)> equipped;
        std::function<void()> closed;
    };
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void ClickGainBtn();
    void ClickEquipBtn();

    Values _values;
    bool _isEquip = false;

    Child<PopupEquipmentEquipNormal> NAMED(gear);
    Child<GearStats> NAMED(gearStats);
    Click NAMED(gainButton, &PopupEquipmentSimple::ClickGainBtn);
    Click NAMED(equipButton, &PopupEquipmentSimple::ClickEquipBtn);
    Click NAMED(closeButton, &PopupEquipmentSimple::Close);
};

}  // namespace vyr
