// What a skill does, and which skills it is strong and weak against. It stands beside the card that is held.
#pragma once
#include <functional>

#include "data/tables/UnitSkillInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
class Widget;
}  // namespace engine

namespace vyr {

class CommonSkillIcon;
class UnitInfo;

// Skills side by side, to be scrolled.
class SkillRow : public Component {
  public:
    void Set(const HashSet<int32_t>& groupIds);  // the best skill of each group
    int Count() const { return _count; }

  private:
    Beside<Panel> NAMED(_panel);
    Beside<ScrollView> NAMED(_view);
    Beside<Grid> NAMED(_grid);
    std::vector<Ref<CommonSkillIcon>> _icons;
    int _count = 0;
};

class PopupBattleSkillDetail : public PopupBase {
  public:
    struct Values {
        const UnitInfo* unit = nullptr;
        const UnitSkillInfo::SkillData* skill = nullptr;
        int32_t level = 0;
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
    Child<Widget> NAMED(countersObj);
    Child<Label> NAMED(favorableLabel, Inside(countersObj));
    Child<SkillRow> NAMED(favorableRow, Inside(countersObj));
    Child<Label> NAMED(unfavorableLabel, Inside(countersObj));
    Child<SkillRow> NAMED(unfavorableRow, Inside(countersObj));
    Beside<Sprite> NAMED(_frame);
    Ref<CommonSkillIcon> _icon, _card;
    Values _values;
};

}  // namespace vyr
