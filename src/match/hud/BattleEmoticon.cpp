/*
 * Lets the player open a list of emoticons and send one, and shows sent ones in a bubble for each
 * team. Init fills the list in RealPvp and FriendPvp matches; a tap on an entry runs the callback
 * given to BattleEmoticonObj::Set, which sends through the manager and folds the list. ShowBubble
 * starts BattleEmoticonShow, whose routine pops the bubble up, waits and shrinks it. The bubbles
 * don't depend on the list, so Hide leaves them alone.
 */
#include "match/hud/BattleEmoticon.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/EmoticonInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::BattleEmoticonObj)
COMPONENT(vyr::BattleEmoticonShow)
COMPONENT(vyr::BattleEmoticon)

namespace vyr {

constexpr float foldSeconds = 0.1f;

void BattleEmoticonObj::Set(int32_t classId, std::function<void(int32_t)> clicked) {
    _classId = classId;
    _clicked = std::move(clicked);
    ResourceManager::SetEmoticonTexture(*imgTexture, classId);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::EmoticonName, classId));
}

// ---- A bubble ----

void BattleEmoticonShow::Show(int32_t classId) {
    On();
    ResourceManager::SetEmoticonTexture(*imgTexture, classId);
    _coShow.Stop();
    StartRoutine(_coShow, CoShow());
}

Routine BattleEmoticonShow::CoShow() {
    constexpr float popSeconds = 0.25f, tilt = 10;
    Object* picture = imgTexture->GetObject();
    // A bubble shown again may have been cut off midway, and its picture's tilt runs forever, so
    // old tweens go before new ones start.
    Tween::CancelAll(GetObject());
    Tween::CancelAll(picture);
    GetObject()->SetLocalScale({0, 0, 0});
    picture->SetLocalAngles({0, 0, tilt});
    TweenScale(GetObject(), {1, 1, 1}, popSeconds).Ease(EaseType::easeOutBack).RealTime();
    TweenTurn(picture, -tilt, popSeconds).ThereAndBack(Tween::Forever).RealTime();
    // The pop counts within these 2 seconds, so the bubble is gone after about 2.25.
    co_await RealSeconds(2);
    TweenScale(GetObject(), {0, 0, 0}, popSeconds).Ease(EaseType::easeInBack).RealTime();
    co_await RealSeconds(popSeconds);
    Tween::CancelAll(picture);
    Off();
}

// ---- The list ----

void BattleEmoticon::Init(BattleManager& manager) {
    _manager = &manager;
    BattleType type = BattleEntry::Now().BattleType;
    if (type != BattleType::RealPvp && type != BattleType::FriendPvp) return Off();
    constexpr int inSight = 4;
    int count = 0;
    const auto& owned = MyPlayer()->EmoticonList;
    for (const auto& [classId, info] : InfoManager::EmoticonInfos()) {
        if (!info->IsFree && !owned.Contains(classId)) continue;
        count++;
        MakeInstance(entryPattern.Get(), grid->GetObject())->Set(classId, [this](int32_t chosen) {
            // Folding takes 0.1 seconds, in which an entry may still be tapped; this keeps a
            // second tap from sending again.
            if (!_isShown) return;
            _manager->SendEmoticon(chosen);
            Fold(true);
        });
    }
    grid->Reposition();
    nextArrowSprite->SetActive(count > inSight);
    // Starts folded without a tween, in step with _isShown = false; Fold then changes just the x
    // scale.
    obj->GetObject()->SetLocalScale({0, 1, 1});
}

void BattleEmoticon::Fold(bool isFolded) {
    _isShown = !isFolded;
    list->Stop();
    Tween::CancelAll(obj->GetObject());
    TweenScaleX(obj->GetObject(), isFolded ? 0 : 1, foldSeconds).RealTime();
}

void BattleEmoticon::PlaceBubbles(bool isReverseCourt) {
    // Reversed, team 0 goes to places[1] and team 1 to places[0].
    for (int team : {0, 1})
        bubbles[team].GetObject()->SetParentAtOrigin(places[isReverseCourt ? 1 - team : team].GetObject());
}

void BattleEmoticon::Hide() {
    showButton->Off();
    obj->Off();
}

}  // namespace vyr
