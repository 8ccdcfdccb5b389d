// Shows that a skill has risen: its card, then the new level. A touch skips it; the next one closes it, and
// the card goes back to where it came from.
#pragma once
#include <functional>
#include <memory>

#include "core/common/Collections.h"
#include "data/tables/UnitSkillInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonSkillIcon;
class UnitInstance;

class PopupSkillLevelUpEffect : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> before;
        const UnitSkillInfo::SkillData* skill = nullptr;
        glm::vec3 place{0.0f};  // of the card, where the player saw it
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void FinalCloseStart() override;
    void OnStep() override;

  private:
    Routine CoPlay();
    Routine CoHide();
    void PlayVoice() const;
    void ShowUpdated();
    void ShowTouchHint();
    void Play(int32_t effectId, Object* place);
    void HideEffects();

    Values _values;
    RoutineHandle _coPlay, _coHide;
    Dict<int32_t, Ref<CommonEffect>> _effects{Present};
    Ref<CommonSkillIcon> _originSkillIcon, _updateSkillIcon;  // before and after

    Click NAMED(closeArea, &PopupSkillLevelUpEffect::Close);  // all of it
    Child<Sprite> NAMED(raysSprite);
    Child<Sprite> NAMED(textSprite);
    Child<Object> NAMED(originObj);
    Child<Object> NAMED(updateObj);
    Child<Sprite> NAMED(levelSprite);
    Child<Label> NAMED(levelLabel, Inside(levelSprite));
    Child<Object> NAMED(touchObj);
};

}  // namespace vyr
