/*
 * Supplies what the shared reveal of pieces needs to know for skills: where the mark sits, which
 * effect plays and whether the piece makes room sooner. The last two both follow from the rarity
 * in the skill table.
 */
#include "lobby/gacha/show/GachaShowSkillResult.h"

#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/SkillInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::GachaShowSkillResult)

namespace vyr {

GachaShowPieceResult::Part GachaShowSkillResult::MarkOf(CommonItemIcon& icon) {
    Sprite& kind = *icon.skillObj->typeSprite;
    // The spark moves with half the sprite's width: 50 wide gives x = 25 - 95 = -70.
    return {kind.GetObject(), {kind.Width() * 0.5f - 95, -120}, 1.5f};
}

// An unknown skill gives 0, which counts as common and plays no effect.
static int SkillRarityOf(const RewardGoodFixed& good) {
    const SkillInfo* skill = InfoManager::SkillInfos().Find(good.TypeValue);
    return skill ? skill->Rarity : 0;
}

bool GachaShowSkillResult::IsCommon(const RewardGoodFixed& good) { return SkillRarityOf(good) <= 2; }

int32_t GachaShowSkillResult::EffectOf(const RewardGoodFixed& good) {
    switch (SkillRarityOf(good)) {
        case 1: return static_cast<int32_t>(UIEffect::UIGachaEquip1);
        case 2: return static_cast<int32_t>(UIEffect::UIGachaEquip2);
        case 3: return static_cast<int32_t>(UIEffect::UIGachaEquip3);
        case 4: return static_cast<int32_t>(UIEffect::UIGachaEquip6);
        default: return 0;
    }
}

}  // namespace vyr
