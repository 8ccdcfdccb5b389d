// The score of a live match that ended while its player was elsewhere.
#pragma once
#include "client/records/BattleSimpleResultData.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupBattleSimpleResult : public PopupBase {
  public:
    using Values = BattleSimpleResultData;
    void SetDetail(const Values& result);

  private:
    Children<Sprite> NAMED(winSprites, 2);
    Children<Label> NAMED(playerNameLabels, 2);
    Children<Label> NAMED(scoreLabels, 2);
    Child<Label> NAMED(reasonLabel);  // of an early end
    Click NAMED(okButton, &PopupBattleSimpleResult::Close);
};

}  // namespace vyr
