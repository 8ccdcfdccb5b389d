// A skill that a recipe makes pieces of: what it does, against what, and which stats it adds.
#pragma once
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailType.h"
#include "ui/Rows.h"

namespace vyr {

struct LobbyMyInvenInfoEquipmentStatObj;

class LobbyGoodMakeDetailTypeSkill : public LobbyGoodMakeDetailTypeIcon {
  public:
    void SetDetail(const RewardGoodFixed& good) override;

  private:
    void ShowStats(const RewardGoodFixed& good);

    Rows<LobbyMyInvenInfoEquipmentStatObj> _stats;

    Child<Label> NAMED(textLabel);
    Child<Object> NAMED(statColumn);
    Template<LobbyMyInvenInfoEquipmentStatObj> NAMED(statPattern, Inside(statColumn));
    Child<Label> NAMED(favorableTitleLabel);
    Child<Label> NAMED(favorableLabel);
    Child<Label> NAMED(unfavorableTitleLabel);
    Child<Label> NAMED(unfavorableLabel);
};

}  // namespace vyr
