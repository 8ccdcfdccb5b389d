// What a skill does, and which skills it is strong and weak against.
#pragma once
#include <functional>

#include "data/tables/UnitSkillInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonSkillIcon;
class UnitInfo;

// Skills side by side, to be scrolled.
class SkillRow : public Component {
  public:
    void Set(const HashSet<int32_t>& groupIds);  // the best skill of each group

  private:
    Beside<Panel> NAMED(_panel);
    Beside<ScrollView> NAMED(_view);
    Beside<Grid> NAMED(_grid);
    std::vector<Ref<CommonSkillIcon>> _icons;
};

class PopupBattleSkillDetail : public PopupBase {
  public:
    struct Values {
        const UnitInfo* unit = nullptr;
        const UnitSkillInfo::SkillData* skill = nullptr;
        int32_t level = 0;
        std::function<void()> close;
    };
    void SetDetail(const Values& values);

    void InitDetail() override;
    void CloseDetail() override { _close(); }

  private:
    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupBattleSkillDetail::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(detailLabel);
    Child<Label> NAMED(favorableLabel);
    Child<SkillRow> NAMED(favorableRow);
    Child<Label> NAMED(unfavorableLabel);
    Child<SkillRow> NAMED(unfavorableRow);
    Ref<CommonSkillIcon> _icon;
    std::function<void()> _close;
};

}  // namespace vyr
