// A school's team as the player would lead it: his own players of that school, and lent ones where he has
// none.
//
//   team.Init(clickUnit, clickCoach);
//   team.SetSchool(schoolId, [](int32_t schoolId, DailyStageInstance::BattlePower overall) { … });
//   team.ShowTeam();
#pragma once
#include <functional>

#include "data/records/StageInstances.h"
#include "lobby/dailystage/LobbyGameDailyStageSelectTeamMember.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class LobbyGameDailyStageSelectTeamObj : public Component {
  public:
    using MemberAction = std::function<void(uint64_t id)>;
    using SelectAction = std::function<void(int32_t schoolId, DailyStageInstance::BattlePower overall)>;

    void Init(const MemberAction& unitClickAction, const MemberAction& coachClickAction);
    void SetSchool(int32_t schoolId, SelectAction selectAction);
    void ShowTeam();
    // Shows the way to the details of that unit or coach, wherever it stands; 0: of nobody.
    void SelectMember(uint64_t unitId, uint64_t coachId);

  private:
    void ClickSelect();

    int32_t _schoolId = 0;
    DailyStageInstance::BattlePower _overall;
    SelectAction _selectAction;

    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolLabel);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(defLabel);
    Children<LobbyGameDailyStageSelectTeamUnitObj> NAMED(unitObjs, 6);     // on the court
    Children<LobbyGameDailyStageSelectTeamUnitIcon> NAMED(iconObjs, 6);  // on the bench
    Child<LobbyGameDailyStageSelectTeamCoachIcon> NAMED(coachObj);
    Click NAMED(selectButton, &LobbyGameDailyStageSelectTeamObj::ClickSelect);
};

}  // namespace vyr
