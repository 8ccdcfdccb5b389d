// What a skill does, and which skills it is strong and weak against. It stands beside the card that is held.
#pragma once
#include <functional>

#include "data/tables/UnitSkillInfo.h"
#include "ui/figure/TeamColors.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonSkillIcon;
class SkillMatchUps;
class UnitInfo;

class PopupBattleSkillDetail : public PopupBase {
  public:
    struct Values {
        const UnitInfo* unit = nullptr;
        const UnitSkillInfo::SkillData* skill = nullptr;
        int32_t level = 0;
        Uniform shirt;
        Ref<Object> card;       // a copy lies over it
        bool isAtSide = false;  // the card stands at the side of the screen, not at its foot
        std::function<void()> close;
    };
    void SetDetail(const Values& values);

    void InitDetail() override;
    void ShowDetail() override;
    void CloseDetail() override { _values.close(); }

  private:
    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupBattleSkillDetail::Close);
    Child<Object> NAMED(iconObj);
    Child<Object> NAMED(cardObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(kindLabel);
    Child<Label> NAMED(detailLabel);
    Child<SkillMatchUps> NAMED(countersObj);
    Beside<Sprite> NAMED(_frame);
    Ref<CommonSkillIcon> _icon, _card;
    Values _values;
};

}  // namespace vyr
