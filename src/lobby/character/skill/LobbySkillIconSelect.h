// What a tap on a skill does. When it is time to learn it, it is learned; otherwise it is chosen, and two
// buttons beside it lead to its level-up and to where its pieces are found.
//
//   iconSelect->Init(Bound(this, &LobbySkillManager::Refresh));    // something has changed
//   iconSelect->Choose(unitId, icon);
#pragma once
#include <functional>

#include "data/tables/UnitSkillInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbySkillIcon;
class UnitInstance;

class LobbySkillIconSelect : public Component {
  public:
    void Init(std::function<void()> changed) { _changed = std::move(changed); }
    void Choose(uint64_t unitId, LobbySkillIcon& icon);
    void Hide();

  private:
    void Learn(const UnitInstance& unit, const UnitSkillInfo::SkillData& skill);
    void Learned();
    void Show(const UnitInstance& unit);
    void PlaceBody();
    void ClickLevelUpBtn();
    void ClickGetWayBtn();

    uint64_t _unitId = 0;
    Ref<LobbySkillIcon> _icon;
    std::function<void()> _changed;

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(bodyObj);
    Click NAMED(levelUpBtn, &LobbySkillIconSelect::ClickLevelUpBtn, Inside(bodyObj));
    Child<Label> NAMED(levelUpBtnLabel, Inside(levelUpBtn));
    Click NAMED(getWayBtn, &LobbySkillIconSelect::ClickGetWayBtn, Inside(bodyObj));
};

}  // namespace vyr
