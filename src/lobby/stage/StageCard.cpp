/*
 * Paints the common parts of a stage card and plays its opening. SetStage fills in the texts and
 * the reward, while SetLook, ShowOpen and ShowStars paint the state. ShowStars reads the flag that
 * ShowOpen stores, so ShowOpen has to come first. The cover repeats the number and the name;
 * ShowCover lays it over the card, and CoOpen fades it out.
 */
#include "lobby/stage/StageCard.h"

#include "data/enums/LanguageKey.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::StageCard)

namespace vyr {

void StageCard::SetStage(const vyr::StageInfo& stage, const std::string& number, const std::string& name) {
    // Only the address is kept, so the stage must live at least as long as the card shows it.
    _stage = &stage;
    stageNumLabel->SetText(number);
    nameLabel->SetText(name);
    openEffectStageNumLabel->SetText(number);
    openEffectNameLabel->SetText(name);
    // A cover left from an earlier stage goes away here, so ShowCover must be called after
    // SetStage.
    openEffectWidget->Off();
    decoBallSprite->SetActive(stage.RewardIconId > 0);
    rewardTexture->SetActive(stage.RewardIconId > 0);
    if (stage.RewardIconId > 0)
        ResourceManager::SetStageRewardIconTexture(*rewardTexture, stage.RewardIconId);
}

void StageCard::SetLook(Look look) {
    // The value of the look is the end of the picture's name: Selected is 3 and gives
    // tex_storymode_bg3.
    std::string number = std::to_string(static_cast<int>(look));
    bgSprite->SetName("tex_storymode_bg" + number);
    decoBallSprite->SetName("tex_storymode_itembg" + number);
}

void StageCard::ShowOpen(bool isOpen) {
    constexpr Color closed = Color::Hex(0x6D6D6D), open = Color::Hex(0x3D404C);
    _isOpen = isOpen;
    lockSprite->SetActive(!isOpen);
    stageNumLabel->SetColor(isOpen ? open : closed);
    nameLabel->SetColor(isOpen ? open : closed);
    decoBallSprite->SetAlpha(isOpen ? 1 : 0.7f);
    rewardTexture->SetAlpha(isOpen ? 1 : 0.7f);
    clearStarObj->SetActive(isOpen);
}

void StageCard::ShowStars(int32_t stars) {
    clearLabel->SetActive(_isOpen && stars != 0);
    clearLabel->SetText(LanguageManager::GetText(LanguageKey::StageClearText1) + " " +
                        LanguageManager::GetText(LanguageKey::StageClearText2));
    for (int i = 0; i < clearStars.Count(); i++) {
        // The stars are bits and not a count, so the third can be lit while the first two are
        // dark.
        bool isWon = stars & static_cast<int32_t>(StageClearInstance::Stars[size_t(i)]);
        clearStars[i].SetName(isWon ? "kit/star" : "kit/star:off");
    }
}

void StageCard::ShowCover() {
    openEffectWidget->On();
    openEffectWidget->SetAlpha(1);
    openEffectContainerLockSprite->On();
}

Routine StageCard::CoOpen(std::function<void(float)> faded) {
    constexpr int32_t UnlockEffect = 90093;
    openEffectContainerLockSprite->Off();
    CommonEffect* effect = CommonEffect::Make(bgSprite->GetObject(), UnlockEffect);
    // Held as a Ref because the effect may have gone by itself before the waits are over.
    Ref<Object> effectObject = effect->GetObject();
    effect->Play();
    SoundManager::PlaySfxSound(ExceptionSfxType::UiLobbyStoryModeUnlock);
    co_await Seconds(1.75f);
    // The fade begins at 1.75 seconds and ends at 2.25, and the routine ends at 3. At part 0.25
    // the cover still has an alpha of 0.75.
    TweenValue(GetObject(), 0, 1, 0.5f, [this, faded](float part) {
        openEffectWidget->SetAlpha(1 - part);
        if (faded) faded(part);
    });
    co_await Seconds(1.25f);
    if (effectObject) effectObject->Destroy();
    openEffectWidget->Off();
}

}  // namespace vyr
