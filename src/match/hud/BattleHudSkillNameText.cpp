/*
 * Shows a text at a unit's head for a set time. Play fills the label and starts CoPlay, which
 * lifts and fades the label inside this object, while OnLateStep moves the object itself after the
 * head. When the time is over it switches itself off, which makes it free for the pool of
 * BattleHudManager.
 */
#include "match/hud/BattleHudSkillNameText.h"

#include "data/tables/LanguageManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleHudSkillNameText)

namespace vyr {

void BattleHudSkillNameText::Play(BattleHudManager& huds, BattleUnit& unit, const SkillInfo& skill,
                                  const ShowDataHudNameText& data) {
    if (skill.SkillGoodTarget == 0) return;
    On();
    _huds = &huds;
    _head = unit.UnitAnimator()->GetBone("Bip001 Head");
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::SkillGoodTargetDesc,
                                                    skill.SkillGoodTarget));
    nameLabel->SetFontSize(data.FontSize);
    nameLabel->MakePixelPerfect();
    // The routine keeps the pointer and reads it in every frame, so data has to outlive the text.
    StartRoutine(CoPlay(&data));
}

void BattleHudSkillNameText::OnLateStep() {
    if (!_head) return;
    GetObject()->SetPosition(_huds->GetTextPlace(_head->Position(), nameLabel->GetObject()->LocalPosition().y, 0));
}

Routine BattleHudSkillNameText::CoPlay(const ShowDataHudNameText* data) {
    for (float time = 0; time < data->PlayTime; time += _huds->IsPause() ? 0 : Clock::RealDelta()) {
        float risen = data->MoveYTime > 0 ? std::min(time / data->MoveYTime, 1.0f) : 1;
        float fading = data->PlayTime - data->DisappearTime;
        nameLabel->GetObject()->SetLocalPosition({0, data->StartYPos + risen * data->MoveYDistance, 0});
        // DisappearTime is the moment when fading starts, not how long it takes. With PlayTime 2
        // and DisappearTime 1.5, alpha is 0.5 at 1.75 seconds.
        nameLabel->SetAlpha(fading > 0 ? std::clamp((data->PlayTime - time) / fading, 0.0f, 1.0f) : 1);
        co_await NextFrame();
    }
    Off();
}

}  // namespace vyr
