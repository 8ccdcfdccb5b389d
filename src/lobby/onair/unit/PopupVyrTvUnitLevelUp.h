// A player of the league has risen because the own school has won: the new level, and how many wins count for
// the next one.
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonUnitIcon;

class PopupVyrTvUnitLevelUp : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const VyrTvUnitStatInstance> stat;  // who has risen
        bool isNewSeason = false;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    void ShowUnit(int32_t classId);
    Routine CoShow(float delay);
    CommonEffect& Effect(Ref<CommonEffect>& effect, int32_t id);

    Values _values;
    CommonUnitIcon* _icon = nullptr;
    Ref<CommonEffect> _ballEffect, _ballFinishEffect, _winNumberFlareEffect, _winNumberGlowEffect;
    int _ballSound = 0, _glowSound = 0;
    RoutineHandle _coShow;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(levelLabel);
    Child<Object> NAMED(expRow);
    Children<Sprite> NAMED(expSteps, 5, Inside(expRow));
    Click NAMED(closeButton, &PopupVyrTvUnitLevelUp::Close);
    Click NAMED(okButton, &PopupVyrTvUnitLevelUp::Close);
};

}  // namespace vyr
