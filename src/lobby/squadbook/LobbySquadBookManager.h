// The squad book: for each school recommended squads, which the player can plan anew with anybody, whether he
// has them or not. It is a plan only; the server hears nothing of it.
#pragma once
#include <optional>

#include "lobby/shell/LobbyScene.h"
#include "lobby/squad/SquadLineup.h"
#include "lobby/squadbook/SquadPlanRules.h"
#include "lobby/squadbook/SquadPlans.h"

namespace engine {
class Dropdown;
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class CoachInfo;
class CommonCoachIcon;
class LobbySquadBookUnitIcon;
class LobbySquadBookUnitIconSelect;
class LobbySquadBookUnitInven;
class ScrollTabRow;

class LobbySquadBookManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbySquadBook; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "SQUAD BOOK"; }
    HelpType GetHelpType() const override { return HelpType::SquadBook; }
    void InitDetail() override;
    void BackDetail() override;
    void CurrentRefresh() override { Refresh(false); }

    // ---- for the players in it ----
    bool IsInSquad(int32_t classId) const;
    bool HasSelection() const { return _rules.Chosen != nullptr; }
    std::shared_ptr<const UnitInstance> SelectedUnit() const;  // none when the player lacks him
    void ShowState(LobbySquadBookUnitIcon& icon) const;
    void ClickUnitIcon(LobbySquadBookUnitIcon& icon);
    bool IsListDragged() const;
    void Carry(LobbySquadBookUnitIcon& icon);
    void MoveCarried(glm::vec2 finger);
    void Drop();

  private:
    void InitSchools();
    void SelectSchoolObj(int index);
    void SelectRecommendType(int index);
    void ShowPlan(bool isResetPos);
    void Refresh(bool isResetPos);  // the squad, and who is in the list
    void RefreshPlaces();
    void RefreshCoach();

    void SelectIcon(const LobbySquadBookUnitIcon& icon);
    void ChangeUnitIcon(const LobbySquadBookUnitIcon& target);
    void Move(const LobbySquadBookUnitIcon& target);
    void ClearPressUnitIcon();
    void ShowChangeEffect(const UnitInfo* first, const UnitInfo* second);

    void SavePlan();
    void ClickCustomSquadInitBtn();
    void ClickUnitRankRewardBtn();
    void ClickCoachChangeBtn();
    void ChangeCoach(const CoachInfo& info);
    void ShowCoachDetail(const CoachInfo& info);

    SquadPlans _plans;
    std::vector<const RecommendSquadInfo*> _schools;
    const RecommendSquadInfo* _currentSquad = nullptr;
    RecommendSquadType _currentType{};
    SquadPlans::Plan _plan;  // that shows
    SquadPlanRules _rules;   // with its units, and who is chosen
    Ref<LobbySquadBookUnitIcon> _target;  // under the finger that carries somebody
    Ref<CommonCoachIcon> _coachIcon;

    Child<Widget> NAMED(stageObj, Inside(rootObj));
    Click NAMED(groundButton, &LobbySquadBookManager::ClearPressUnitIcon, Inside(stageObj));
    Child<ScrollTabRow> NAMED(schools, Inside(stageObj));
    Child<Dropdown> NAMED(squadType, Inside(stageObj));
    Child<Label> NAMED(squadAtkLabel, Inside(stageObj));
    Child<Label> NAMED(squadDefLabel, Inside(stageObj));
    Children<LobbySquadBookUnitIcon> NAMED(mainIcons, 6, Inside(stageObj));
    Children<LobbySquadBookUnitIcon> NAMED(subIcons, 6, Inside(stageObj));
    Child<Object> NAMED(coachIconObj, Inside(stageObj));
    Click NAMED(coachChangeButton, &LobbySquadBookManager::ClickCoachChangeBtn, Inside(stageObj));
    Click NAMED(resetButton, &LobbySquadBookManager::ClickCustomSquadInitBtn, Inside(stageObj));
    Click NAMED(rankRewardButton, &LobbySquadBookManager::ClickUnitRankRewardBtn, Inside(stageObj));
    Child<LobbySquadBookUnitInven> NAMED(unitInven, Inside(stageObj));
    Child<LobbySquadBookUnitIconSelect> NAMED(iconSelect, Inside(stageObj));
};

}  // namespace vyr
