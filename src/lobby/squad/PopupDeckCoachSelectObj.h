// A coach that can be chosen: his card, what he does for the squad, and the way to his details.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CoachInfo;
class CommonCoachIcon;

class PopupDeckCoachSelectObj : public Component {
  public:
    // Without details there is no button for them.
    void Set(std::shared_ptr<const CoachInstance> coach, std::function<void()> clicked,
             std::function<void()> detailClicked);
    void Set(const CoachInfo& info, std::function<void()> clicked,  // one whom the player lacks
             std::function<void()> detailClicked);
    void SetSelect(bool isSelected);

    void OnWake() override;

  private:
    CommonCoachIcon& Icon();
    void SetActions(std::function<void()> clicked, std::function<void()> detailClicked);
    void ClickDetailBtn() { _detailClicked(); }

    std::function<void()> _clicked, _detailClicked;
    Ref<CommonCoachIcon> _icon;

    Beside<TouchBox> NAMED(_touches);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(buffLabel);
    Click NAMED(detailButton, &PopupDeckCoachSelectObj::ClickDetailBtn);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Sprite> NAMED(checkSprite, StartsOff);
};

}  // namespace vyr
