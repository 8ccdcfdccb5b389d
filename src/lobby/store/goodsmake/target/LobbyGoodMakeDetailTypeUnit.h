// The player that a recipe brings, or his pieces if he is in the team already.
#pragma once
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailType.h"

namespace vyr {

class GrownUnit;

class LobbyGoodMakeDetailTypeUnit : public LobbyGoodMakeDetailType {
  public:
    void SetDetail(const RewardGoodFixed& good) override;

  private:
    Child<GrownUnit> NAMED(grownUnit);
    Child<Label> NAMED(typeLabel);
    Child<Object> NAMED(pieceObj);
    Child<Label> NAMED(pieceLabel, Inside(pieceObj));
};

}  // namespace vyr
