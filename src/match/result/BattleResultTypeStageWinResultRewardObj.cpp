/*
 * Fills one cell with a won good, its icon and a name made to fit, and plays the effects over the
 * icon. HasBonus is read only when EffectPlay runs, so it must be set before that call.
 */
#include "match/result/BattleResultTypeStageWinResultRewardObj.h"

#include "client/rules/ScreenStyles.h"
#include "core/client/QzEffectClip.h"
#include "data/enums/UIEffect.h"
#include "data/records/GameTexts.h"
#include "engine/widgets/Label.h"
#include "engine/world/ParticleEffect.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::BattleResultTypeStageWinResultRewardObj)

namespace vyr {

void BattleResultTypeStageWinResultRewardObj::Init(const RewardGoodFixed& reward) {
    constexpr float scale = 0.8f;
    icon->Init(0, scale, nullptr, true);
    icon->Set(reward);
    // A stack item gets one line for its name, other goods two.
    int lines = reward.Type == GoodType::StackItem ? 1 : 2;
    ScreenStyles::UseGoodNameTextEllipsis(*rewardNameLabel, GameTexts::GetGoodName(reward), lines);
    // Its end says what it is: a long name has smaller letters.
    constexpr int smallest = 18;
    auto isWhole = [&] { return !rewardNameLabel->IsCut() && !rewardNameLabel->BreaksWord(); };
    // From 20 this tries 19, then 18, and stops as soon as the name fits; a label that starts at
    // 18 or less keeps its size.
    for (int size = rewardNameLabel->FontSize(); !isWhole() && size > smallest; size--)
        rewardNameLabel->SetFontSize(size - 1);
    // Last resort when the smallest letters still don't fit: one line more, so two or three.
    if (!isWhole()) rewardNameLabel->SetMaxLines(lines + 1);
}

// The effect is made on the first play and kept in the caller's Ref, so later plays reuse it and
// the clip is added just once.
static void PlayOn(CommonItemIcon& icon, Ref<CommonEffect>& effect, UIEffect type) {
    if (!effect) {
        effect = CommonEffect::Make(icon.GetObject(), type);
        if (effect->Effect()) effect->Effect()->GetObject()->AddComponent<QzEffectClip>();
    }
    effect->Play();
}

void BattleResultTypeStageWinResultRewardObj::EffectPlay() {
    PlayOn(*icon, _rewardGetEffect, UIEffect::UIStageClearItem);
    if (HasBonus) PlayOn(*icon, _bonusEffect, UIEffect::UIResultPlayBonus);
}

}  // namespace vyr
