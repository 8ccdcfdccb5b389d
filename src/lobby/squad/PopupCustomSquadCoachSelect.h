// Chooses the coach of a planned squad among all coaches, whether the player has them or not. Whoever is
// chosen when it closes is taken.
//
//   PopupManager::Show<PopupCustomSquadCoachSelect>({.coachClassId = plan.CoachClassId, .chosen = take});
#pragma once
#include <vector>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CoachInfo;
class PopupDeckCoachSelectObj;
class RowList;

class PopupCustomSquadCoachSelect : public PopupBase {
  public:
    struct Values {
        int32_t coachClassId = 0;  // 0: nobody yet
        std::function<void(const CoachInfo&)> chosen;
        std::function<void(const CoachInfo&)> detailClicked;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void SetObj(int index, PopupDeckCoachSelectObj& obj);
    void RefreshSelectObj(bool isResetPosition);
    void SelectCoach(const CoachInfo& info);

    Values _values;
    std::vector<const CoachInfo*> _coachList;
    const CoachInfo* _selected = nullptr;

    Child<RowList> NAMED(coaches);
    Child<Label> NAMED(buffLabel);  // what the chosen one does for the squad
    Click NAMED(closeButton, &PopupCustomSquadCoachSelect::Close);
};

}  // namespace vyr
