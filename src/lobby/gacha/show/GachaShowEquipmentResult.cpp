/*
 * Adapts the piece reveal to gear: it supplies the mark, the effect and the light by looking the
 * good up in the equipment table, and starts behind an opaque fill that CoFirstShowDetail fades
 * out.
 */
#include "lobby/gacha/show/GachaShowEquipmentResult.h"

#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::GachaShowEquipmentResult)

namespace vyr {

void GachaShowEquipmentResult::ShowDetail(const RewardGoodFixed& good) {
    GachaShowPieceResult::ShowDetail(good);
    // A neutral ground for now; ShowLight sets the one that fits the gear.
    bgTexture->Set(FilmGrade::OfTier(1));
    // A fade still running from an earlier show would pull the alpha down again.
    Tween::CancelAll(blindSprite->GetObject());
    blindSprite->SetAlpha(1);
}

Routine GachaShowEquipmentResult::CoFirstShowDetail() {
    TweenAlpha(blindSprite->GetObject(), 0, 0.5f);
    co_await Pause(0.5f);
}

GachaShowPieceResult::Part GachaShowEquipmentResult::MarkOf(CommonItemIcon& icon) {
    return {icon.tierObj, {-60, 125}, 1};
}

static const EquipmentInfo* FindGear(const RewardGoodFixed& good) {
    return InfoManager::EquipmentInfos().Find(good.TypeValue);
}

int32_t GachaShowEquipmentResult::EffectOf(const RewardGoodFixed& good) {
    const EquipmentInfo* gear = FindGear(good);
    // Rarity 1 to 6 maps onto consecutive effects, so rarity 3 gives UIGachaEquip1 + 2. Unknown
    // gear and other rarities give 0.
    bool hasEffect = gear && gear->Rarity >= 1 && gear->Rarity <= 6;
    return hasEffect ? static_cast<int32_t>(UIEffect::UIGachaEquip1) + gear->Rarity - 1 : 0;
}

void GachaShowEquipmentResult::ShowLight(const RewardGoodFixed& good) {
    const EquipmentInfo* gear = FindGear(good);
    FilmGrade grade = FilmGrade::OfTier(gear ? gear->Tier : 1);
    bgTexture->Set(grade, {}, grade.Level == 2 ? 0.75f : 0.95f);
}

bool GachaShowEquipmentResult::IsCommon(const RewardGoodFixed& good) {
    const EquipmentInfo* gear = FindGear(good);
    // Gear missing from the table counts as common.
    return !gear || FilmGrade::OfTier(gear->Tier).Level == 1;
}

}  // namespace vyr
