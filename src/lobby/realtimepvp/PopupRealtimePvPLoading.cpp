/*
 * Shows the search for an opponent and then the match. InitDetail makes the effects and sets the
 * rings pulsing, SetDetail puts the popup into its searching state, and ShowDetail fades the
 * background in. ShowMatchingComplete then trades the search parts for the match parts. Giving up
 * goes out through the cancel function in Values, so the caller decides what follows.
 */
#include "lobby/realtimepvp/PopupRealtimePvPLoading.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/battleroom/LeaderFigure.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/Portraits.h"

COMPONENT(vyr::PopupRealtimePvPLoading)

namespace vyr {

void PopupRealtimePvPLoading::InitDetail() {
    constexpr UIEffect effects[] = {UIEffect::UIRealtimePvPLoading, UIEffect::UIRealtimePvPLoadingMark,
                                    UIEffect::UIRealtimePvPLoadingText};
    // Objects and effects are paired by index, so the order in the array must follow the order of
    // effectObjs, and both must keep the same length.
    for (int i = 0; i < effectObjs.Count(); i++)
        _effects.push_back(CommonEffect::Make(effectObjs[i].GetObject(), effects[i]));
    for (int i = 0; i < ringSprites.Count(); i++) {
        // The rings start at 0, 0.4 and 0.8 seconds, so the pulse runs from one to the next.
        constexpr float apart = 0.4f;
        TweenScale(ringSprites[i].GetObject(), glm::vec3(1.08f), 1.2f)
            .Delay(apart * float(i))
            .ThereAndBack(Tween::Forever);
    }
}

// Nobody knows yet who stands on the other side.
void PopupRealtimePvPLoading::SetDetail(const Values& values) {
    _values = values;
    matchedObj->Off();
    ShowSearch(true);
    int32_t leader = MyPlayer()->LeaderUnitClassId;
    myLeader->Set(leader, TeamColors::MyShirt(leader));
    const UnitInfo* unit = InfoManager::UnitInfos().Find(leader);
    unknownTexture->SetTexture(unit ? Portraits::WholeUnit(*unit) : nullptr);
    unknownTexture->SetFlip(true);
    // A fade left over from an earlier showing would go on changing the alpha that is set here.
    Tween::CancelAll(backgroundSprite->GetObject());
    backgroundSprite->SetAlpha(1 / 255.f);
    for (const Ref<CommonEffect>& effect : _effects) effect->Play();
}

void PopupRealtimePvPLoading::ShowDetail() { TweenAlpha(backgroundSprite->GetObject(), 1, 0.25f); }

// With the way to give it up.
void PopupRealtimePvPLoading::ShowSearch(bool isShown) {
    // The other two effects stay on after the match is found.
    constexpr int aroundText = 2;
    effectObjs[aroundText].SetActive(isShown);
    searchLabel->SetActive(isShown);
    cancelButton->SetActive(isShown);
}

void PopupRealtimePvPLoading::ShowMatchingComplete() {
    ShowSearch(false);
    matchedObj->On();
    SoundManager::PlaySfxSound(ExceptionSfxType::UiMatch01);
    // Made at the first match and played again at later ones.
    if (!_matchingEffect)
        _matchingEffect = CommonEffect::Make(matchingEffectObj->GetObject(), UIEffect::UIRTPVPMatching);
    _matchingEffect->SetQueueBeside(*matchingLabel, -1);
    _matchingEffect->Play();
    matchingLabel->GetObject()->SetLocalScale(glm::vec3(0));
    TweenScale(matchingLabel->GetObject(), glm::vec3(1), 0.25f);
}

}  // namespace vyr
