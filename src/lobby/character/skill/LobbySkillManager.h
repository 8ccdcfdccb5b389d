// The skills of one of the player's units: learned, raised by hand or by a plan, reset, and the free one
// exchanged. Arrows lead to the next unit.
#pragma once
#include <memory>
#include <vector>

#include "core/common/Collections.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class ScrollView;
class Widget;
}  // namespace engine

namespace vyr {

class CommonCharmIcon;
class CommonSkillIcon;
class CommonUnitIcon;
class LobbySkillCategoryObj;
class LobbySkillIconSelect;
class UnitInstance;
struct Gains;

// Only ids and an index say which unit is on show; the unit itself is fetched through Unit(), so
// no field here holds a unit that could go stale. The arrows, the buttons and the plan for raising
// skills all work on that one unit.
class LobbySkillManager : public LobbyScene {
  public:
    // None stands first because _lockType{} starts at zero, which is the value of the first name.
    CLASS_ENUM(LockType, int32_t, None, Gold, Piece, Level)  // why there is no plan

    SceneType Type() const override { return SceneType::LobbySkill; }
    bool IsHideBottomMenu() const override { return true; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "SKILL"; }
    HelpType GetHelpType() const override { return HelpType::UnitDetail; }
    void InitDetail() override;
    void BackDetail() override;
    void CurrentRefresh() override { Refresh(); }

    void Refresh();

  private:
    void RefreshWhenShown();
    void ListUnits();
    // Hands out shared ownership, so a caller that keeps the pointer keeps that unit alive while
    // it works.
    std::shared_ptr<UnitInstance> Unit() const;  // as the player has it now
    void UnitRefresh();
    // The argument is a step and not a position: the arrows pass -1 and 1.
    void ChangeUnit(int changeIndex);
    void ClickPrevUnitBtn() { ChangeUnit(-1); }
    void ClickNextUnitBtn() { ChangeUnit(1); }
    void ClearSelectIcon();

    void RefreshWildSkill(const UnitInstance& unit);
    void RefreshButtons(const UnitInstance& unit);
    void ClickWildSkillChangeBtn();
    void ClickCharmChangeBtn();

    void ClickLevelUpAutoBtn();
    // The unit's id comes in together with the plan, so the pair stays matched even if another
    // unit has come on show by then.
    void LevelUpAuto(uint64_t unitId, Dict<int32_t, uint8_t> plan);
    void ClickSkillResetBtn();
    void RequestSkillReset();
    void ResultSkillReset(const Gains& gains);

    std::vector<uint64_t> _bornedUnitIdList;
    // A position in _bornedUnitIdList. It has a meaning only for the list as it stands, since the
    // same number can be another unit once the ids are listed again.
    int _currentUnitIndex = 0;
    uint64_t _unitBefore = 0;  // of whom the marks of the screen below speak
    // Has the same type as the plan that LevelUpAuto takes; the values are uint8_t, so none can go
    // above 255.
    Dict<int32_t, uint8_t> _autoLevelUpDict{Present};
    LockType _lockType{};
    bool _canSkillReset = false;
    Ref<CommonUnitIcon> _unitIcon;
    Ref<CommonSkillIcon> _wildSkillIcon;
    Ref<CommonCharmIcon> _charmIcon;

    // Members are initialised in the order of their declaration, so stageObj has to stand before
    // the fields that name it in Inside, as wildSkillObj and charmObj do for theirs.
    Child<Widget> NAMED(stageObj, Inside(rootObj));
    Child<Object> NAMED(unitIconObj, Inside(stageObj));
    Click NAMED(prevUnitButton, &LobbySkillManager::ClickPrevUnitBtn, Inside(stageObj));
    Click NAMED(nextUnitButton, &LobbySkillManager::ClickNextUnitBtn, Inside(stageObj));
    Child<Object> NAMED(wildSkillObj, Inside(stageObj));
    Child<Object> NAMED(wildSkillIconObj, Inside(wildSkillObj));
    Click NAMED(wildSkillChangeButton, &LobbySkillManager::ClickWildSkillChangeBtn, Inside(wildSkillObj));
    Child<Object> NAMED(charmObj, Inside(stageObj), StartsOff);
    Child<Object> NAMED(charmIconObj, Inside(charmObj));
    Click NAMED(charmChangeButton, &LobbySkillManager::ClickCharmChangeBtn, Inside(charmObj));
    Click NAMED(skillResetButton, &LobbySkillManager::ClickSkillResetBtn, Inside(stageObj));
    Click NAMED(levelUpAutoButton, &LobbySkillManager::ClickLevelUpAutoBtn, Inside(stageObj));
    Child<ScrollView> NAMED(scrollView, Inside(stageObj));
    Children<LobbySkillCategoryObj> NAMED(categories, 6, Inside(scrollView));
    // Shares the scroll view with the categories, so it belongs to the scrolled content, and it
    // stays off until a skill needs it.
    Child<LobbySkillIconSelect> NAMED(iconSelect, Inside(scrollView), StartsOff);
};

}  // namespace vyr
