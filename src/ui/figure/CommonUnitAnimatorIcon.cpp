/*
 * Puts a live figure on a ground that tells its grade. Both Set methods choose the ground from the
 * table row and leave the figure to CommonUnitAnim. The piece count is apart from them: Init hides
 * it, and SetPieceCount shows it when there is something to count.
 */
#include "ui/figure/CommonUnitAnimatorIcon.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/client/QzWidgetExtension.h"
#include "core/common/FormatText.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/TeamColors.h"

COMPONENT(vyr::CommonUnitAnimatorIcon)

namespace vyr {

void CommonUnitAnimatorIcon::Init(int depth, float scale) {
    QzWidgetExtension::SetDepth(*widget, depth);
    GetObject()->SetLocalScale({scale, scale, 1});
    // With no action the figure takes no touches, so they reach what lies behind the icon.
    CommonUnitAnim->Init(nullptr);
    pieceObj->Off();
}

void CommonUnitAnimatorIcon::Set(const UnitInfo* unit, bool isCustomModel) {
    standSprite->SetName(GradeGround::Below(unit->Type));
    std::shared_ptr<UnitInstance> own;
    // This stays empty without a player, or when the player's units lack this one. Then the unit
    // appears in its own school's colours with model 0, as it does when no custom model is asked
    // for.
    if (isCustomModel && MyPlayer()) own = MyPlayer()->GetUnitByClassId(unit->ClassId);
    CommonUnitAnim->SetUnit(unit->ClassId, own ? TeamColors::MySchool() : unit->School, own ? own->ModelId : 0);
}

void CommonUnitAnimatorIcon::Set(const CoachInfo* coach) {
    standSprite->SetName(GradeGround::Below(coach->Type));
    CommonUnitAnim->SetCoach(coach->ClassId, coach->School);
}

void CommonUnitAnimatorIcon::SetPieceCount(int32_t count) {
    // A count of 0 or less hides the whole piece object; the label inside is written all the same.
    pieceObj->SetActive(count > 0);
    pieceCountLabel->SetText(FormatText("x{0:n0}", count));
}

void CommonUnitAnimatorIcon::SetTouchContainerDepth(int depth) { CommonUnitAnim->widget->SetDepth(depth); }

}  // namespace vyr
