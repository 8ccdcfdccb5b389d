// What a player gains by a higher rank: overall strength and every stat, before and after.
#pragma once
#include "lobby/character/popups/RankUpPopup.h"

namespace vyr {

class CommonUnitIcon;

class PopupCharacterRankUpStat : public Component {
  public:
    void SetName(const std::string& name);
    void SetValue(int32_t originValue, int32_t updateValue);

    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(originValueLabel);
    Child<Label> NAMED(updateValueLabel);
    Child<Label> NAMED(plusValueLabel);
};

class PopupCharacterRankUp : public RankUpPopup {
  public:
    void InitDetail() override;

  protected:
    void ShowGrowth(const Grower& who) override;
    CharacterCard& NextCard() const override;

  private:
    Ref<CommonUnitIcon> _originIcon, _updateIcon;

    Children<Label> NAMED(atkLabels, 2);  // before and after
    Children<Label> NAMED(defLabels, 2);
    Child<PopupCharacterRankUpStat> NAMED(overall);
    Children<PopupCharacterRankUpStat> NAMED(stats, 10);
};

}  // namespace vyr
