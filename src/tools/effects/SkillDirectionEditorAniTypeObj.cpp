/*
 * Fills one row of the animation list with its label and passes the row's animation to the given
 * callback when the row is clicked.
 */
#include "tools/effects/SkillDirectionEditorAniTypeObj.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::SkillDirectionEditorAniTypeObj)

namespace vyr {

void SkillDirectionEditorAniTypeObj::Init(UnitAniType aniType, std::function<void(UnitAniType)> clickAction) {
    _aniType = aniType;
    _clickAction = std::move(clickAction);
    nameLabel->SetText(EnumName(aniType));
}

void SkillDirectionEditorAniTypeObj::ClickSelf() {
    if (_clickAction) _clickAction(_aniType);
}

}  // namespace vyr
