// Asks before a unit's rank rises: what it will gain, and what that costs.
#pragma once
#include <functional>
#include <memory>

#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonUnitIcon;
class Price;
class UnitInstance;

class PopupCharacterRankUpStat : public Component {
  public:
    void SetName(const std::string& name);
    void SetValue(int32_t originValue, int32_t updateValue);

    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(originValueLabel);
    Child<Label> NAMED(updateValueLabel);
    Child<Label> NAMED(plusValueLabel);
};

class PopupCharacterRankUp : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        std::function<void()> rankedUp;  // when the popup has gone
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void ShowStats();
    void RefreshProperty();
    void ClickOkBtn();
    void TellLack() const;
    void ResultUnitRankUp();
    void RefusedUnitRankUp(ResultCode code);

    Values _values;
    bool _isShowRankUpEffect = false;
    Ref<CommonUnitIcon> _originIcon, _updateIcon;

    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(originRankLabel);
    Child<Label> NAMED(updateRankLabel);
    Child<Object> NAMED(originIconObj);
    Child<Object> NAMED(updateIconObj);
    Children<Label> NAMED(atkLabels, 2);  // before and after
    Children<Label> NAMED(defLabels, 2);
    Child<PopupCharacterRankUpStat> NAMED(overall);
    Children<PopupCharacterRankUpStat> NAMED(stats, 10);
    Child<Price> NAMED(piecePrice);
    Child<Price> NAMED(goldPrice);
    Click NAMED(rankUpButton, &PopupCharacterRankUp::ClickOkBtn);
    Click NAMED(cancelButton, &PopupCharacterRankUp::Close);
    Click NAMED(closeButton, &PopupCharacterRankUp::Close);
};

}  // namespace vyr
