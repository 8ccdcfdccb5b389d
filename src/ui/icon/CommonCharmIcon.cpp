/*
 * Shows a charm's picture and level, or an empty place, and passes taps and presses on to the
 * actions given to Init. Set and SetEmpty switch the same parts in opposite ways, so one icon can
 * be refilled freely.
 */
#include "ui/icon/CommonCharmIcon.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CharmInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::CommonCharmIcon)

namespace vyr {

void CommonCharmIcon::Init(int depth, float scale, std::function<void()> clickAction,
                           std::function<void(bool)> pressAction, bool isDrag) {
    InitIcon(depth, scale, isDrag);
    _clickAction = std::move(clickAction);
    _pressAction = std::move(pressAction);
    // With neither action the icon takes no touches.
    SetTouchable(_clickAction || _pressAction);
}

void CommonCharmIcon::OnWake() {
    CommonIcon::OnWake();
    // The handler is added once and looks up _pressAction at each press, so Init can set or
    // replace the action later.
    collider->Pressed.Add([this](TouchBox&, bool isPressed) {
        if (_pressAction) _pressAction(isPressed);
    });
}

void CommonCharmIcon::ClickSelf() {
    if (_clickAction) _clickAction();
}

void CommonCharmIcon::Set(std::shared_ptr<const UnitInstance> unit, int32_t classId) {
    const CharmInfo* charm = InfoManager::CharmInfos().Find(classId);
    // An id that is not in the table, 0 for an empty place among them, ends as an empty icon.
    if (!charm) return SetEmpty();
    ClassId = classId;
    emptySprite->Off();
    imgTexture->On();
    ResourceManager::SetCharmIconTexture(*imgTexture, charm->ImgId);
    // Without a unit, or with a charm at level 0, the picture shows but the level and its
    // background do not.
    int32_t level = unit ? unit->GetCharmLevel(classId) : 0;
    levelBgSprite->SetActive(level > 0);
    levelLabel->SetText(level > 0 ? FormatText("Lv.{0}", level) : "");
}

void CommonCharmIcon::SetEmpty() {
    ClassId = 0;
    emptySprite->On();
    imgTexture->Off();
    levelBgSprite->Off();
    levelLabel->SetText("");
}

}  // namespace vyr
