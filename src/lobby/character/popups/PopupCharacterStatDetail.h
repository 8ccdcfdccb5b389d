// All stats of a unit, with what the player's school collection and titles add, and who the unit is.
#pragma once
#include <memory>

#include "data/enums/GameEnums.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"
#include "ui/stat/OverallGauge.h"

namespace engine {
class Grid;
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonStatObj2;
class CommonUnitIcon;
class UnitFacts;
class UnitInstance;

class PopupCharacterStatDetail : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    std::shared_ptr<const UnitInstance> _unit;
    Ref<CommonUnitIcon> _icon;
    OverallGauge _overallGauge;
    Rows<CommonStatObj2> _stats;

    Click NAMED(closeButton, &PopupCharacterStatDetail::Close);
    Child<Object> NAMED(iconObj);
    Beside<UnitFacts> NAMED(facts);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(defLabel);
    Child<Sprite> NAMED(statOverallProgressSprite);
    Child<Label> NAMED(statOverallLabel);
    Child<Grid> NAMED(statGrid);
    Template<CommonStatObj2> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr
