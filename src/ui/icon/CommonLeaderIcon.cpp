/*
 * Shows a unit's face inside an outline, both looked up by class id. The Set with an outline
 * instance reduces it to an id and hands over to the other one, which draws. Touches are on just
 * while a click action is there.
 */
#include "ui/icon/CommonLeaderIcon.h"

#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/figure/Portraits.h"

COMPONENT(vyr::CommonLeaderIcon)

namespace vyr {

void CommonLeaderIcon::Init(int depth, float scale) {
    InitIcon(depth, scale, true);
    SetTouchable(_clickAction != nullptr);
}

void CommonLeaderIcon::SetClickAction(std::function<void()> action) {
    _clickAction = std::move(action);
    SetTouchable(_clickAction != nullptr);
}

void CommonLeaderIcon::ClickSelf() {
    if (_clickAction) _clickAction();
}

void CommonLeaderIcon::Set(int32_t unitClassId, const std::shared_ptr<PlayerTitleItemInstance>& outline) {
    // An outline that expires at this very moment no longer counts.
    bool isValid = outline && outline->ExpireDate > InfoManager::Now();
    Set(unitClassId, isValid ? outline->ClassId : 0);
}

void CommonLeaderIcon::Set(int32_t unitClassId, int32_t outlineClassId) {
    UnitClassId = unitClassId;
    const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
    // Shirt is read here, so a change to it shows at the next Set.
    unitTexture->SetTexture(unit ? Portraits::OfUnit(*unit, Shirt) : nullptr);
    const PlayerTitleItemInfo* outline = InfoManager::PlayerTitleItemInfos().Find(outlineClassId);
    // Id 0 or an unknown outline ends as image 0.
    ResourceManager::SetPlayerTitleOutlineTexture(*outlineTexture, outline ? outline->ImgId : 0);
}

}  // namespace vyr
