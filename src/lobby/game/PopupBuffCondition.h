// The player's units that are in top condition for a kind of match.
#pragma once
#include <memory>
#include <vector>

#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class RowList;
class UnitInstance;

class PopupBuffCondition : public PopupBase {
  public:
    struct Values {
        BattleType battleType{};
        int32_t schoolClassId = 0;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    std::vector<std::shared_ptr<UnitInstance>> _unitList;

    Children<Label> NAMED(bonusLabels, 5);  // of each condition, the worst first
    Child<RowList> NAMED(unitList);
    Click NAMED(closeButton, &PopupBuffCondition::Close);
};

}  // namespace vyr
