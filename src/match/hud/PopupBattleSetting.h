// What the option button of a match opens: what is played, and whether to go on or to give up.
#pragma once
#include <functional>
#include <vector>

#include "app/ports/BattlePort.h"
#include "data/records/StageInstances.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class BattleUnit;

class PopupBattleSetting : public PopupBase {
  public:
    struct Values {
        BattleStart battle;
        int32_t enemySchoolId = 0;
        std::vector<Ref<BattleUnit>> enemyUnits;
        std::vector<int32_t> clearStarProgress;  // by condition; none without a stage
        StageClearInstance::Star clearStar{};    // held already
        std::function<void()> giveUp, close;     // one of them
        std::function<void(bool isShown)> refreshShowDebugText;
    };
    void SetDetail(const Values& values);

    void InitDetail() override;
    void AfterCloseDetail() override;

  private:
    void ClickGiveUpBtn();

    Values _values;
    bool _isGiveUpClose = false;
    Child<Label> NAMED(titleLabel);
    Click NAMED(giveUpButton, &PopupBattleSetting::ClickGiveUpBtn);
    Child<Label> NAMED(giveUpLabel, Inside(giveUpButton));
    Click NAMED(continueButton, &PopupBattleSetting::Close);
    Child<Label> NAMED(continueLabel, Inside(continueButton));
};

}  // namespace vyr
