// An animation to choose from.
#pragma once
#include <functional>

#include "data/enums/UnitAniType.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {

class SkillDirectionEditorAniTypeObj : public Component {
  public:
    void Init(UnitAniType aniType, std::function<void(UnitAniType)> clickAction);

  private:
    void ClickSelf();

    Click NAMED(selfButton, &SkillDirectionEditorAniTypeObj::ClickSelf);
    Child<Label> NAMED(nameLabel);
    // Zero until Init sets it.
    UnitAniType _aniType{};
    // Empty until Init has run, so ClickSelf tests it first: calling an empty std::function
    // throws.
    std::function<void(UnitAniType)> _clickAction;
};

}  // namespace vyr
