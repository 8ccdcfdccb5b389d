// The list of coaches.
#pragma once
#include <vector>

#include "lobby/character/inven/LobbyCharacterInvenList.h"

namespace vyr {

class CoachInfo;

class LobbyCharacterInvenCoach : public LobbyCharacterInvenList {
  public:
    void Init(LobbyCharacterInvenManager* manager) override;
    void Refresh(bool isResetScroll) override;

  private:
    void ClickCoach(const CoachInfo& info);

    // Pointers from InfoManager, not copies, in the order shown. A card's index is an index into
    // it, and Refresh refills it.
    std::vector<const CoachInfo*> _coachList;
};

}  // namespace vyr
