// The hidden stage of an act, beside its row. It opens when all other stages have all of their stars; until
// then a bar tells how many there are.
#pragma once
#include <optional>

#include "lobby/stage/StageCard.h"

namespace engine {
class ProgressBar;
}

namespace vyr {

class ActInfo;
class CommonUnitAnimator;

class LobbyGameStoryStageHiddenObj : public StageCard {
  public:
    using Action = std::function<void(const vyr::StageInfo&)>;

    void Init(Action clickAction);
    void Set(const ActInfo& act);  // not every act has one: then it is off
    void SetSelect(bool isSelect);

    Child<CommonUnitAnimator> NAMED(selectStageUnit, StartsOff, Inside(unitObj));
    Child<Object> NAMED(openProgressObj);
    Child<Label> NAMED(progressLabel, Inside(openProgressObj));
    Child<ProgressBar> NAMED(openProgress, Inside(openProgressObj));

  protected:
    void ClickSelf() override;

  private:
    void ShowProgress(const ActInfo& act);
    void SetOpen(bool isOpen);
    void ShowProgressPlace(bool isOpen);

    Action _clickAction;
    std::optional<float> _progressHeight;
};

}  // namespace vyr
