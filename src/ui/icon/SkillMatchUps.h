// Which skills one does well against, and which badly: two rows of cards with a title.
//
//   Child<SkillMatchUps> NAMED(matchUps);
//   matchUps->Set(skill);
#pragma once
#include <string>
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"

namespace engine {
class Grid;
class Label;
class Panel;
class ScrollView;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonSkillIcon;
class SkillInfo;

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
    float _cardScale = Authored("cardScale", 0.65f);
    int _count = 0;
};

class SkillMatchUps : public Component {
  public:
    void Set(const SkillInfo& skill);
    static std::string KindOf(const SkillInfo& skill);  // by which it is strong or weak; empty: by none
    bool IsEmpty() const { return favorableRow->Count() + unfavorableRow->Count() == 0; }

  private:
    Child<Label> NAMED(favorableLabel);
    Child<SkillRow> NAMED(favorableRow);
    Child<Label> NAMED(unfavorableLabel);
    Child<SkillRow> NAMED(unfavorableRow);
};

}  // namespace vyr
