/*
 * Lets the icon of a piece drop in, then adds its piece sprite and its mark one after the other,
 * each with a spark, and shrinks it away again. ShowDetail only clears what the last piece left
 * behind; CoShowDetail does the whole run. The derived class says through MarkOf, EffectOf and
 * IsCommon what differs between the kinds of goods. Icon and effects are made once and used again
 * for each piece.
 */
#include "lobby/gacha/show/GachaShowPieceResult.h"

#include "data/enums/UIEffect.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"

namespace vyr {

void GachaShowPieceResult::InitDetail() {
    _itemIcon = MakeIcon<CommonItemIcon>(itemIconObj, 10, 1.0f, nullptr, false);
    _itemIcon->SetTouchable(false);
}

void GachaShowPieceResult::ShowDetail(const RewardGoodFixed&) {
    itemIconObj->Off();
    goodNameLabel->SetAlpha(0);
    for (Ref<CommonEffect>& spark : _iconEffectList) spark->Hide();
    for (auto& [id, effect] : _effectList) effect->Hide();
}

// The good comes by value because the routine still reads it after its first waits, when a
// reference might have gone.
Routine GachaShowPieceResult::CoShowDetail(RewardGoodFixed good) {
    constexpr float Size = 2.6f;
    bool isCommon = IsCommon(good);
    float beat = isCommon ? 0.12f : 0.25f;
    Ref<Object> whole = itemIconObj.Get();
    CommonItemIcon& icon = *_itemIcon;
    // A shrink left over from the piece before would otherwise pull against the new scale.
    Tween::CancelAll(whole);
    whole->On();
    icon.Set(good);
    icon.countLabel->Off();
    icon.frameSprite->SetAlpha(1);
    Part piece{icon.pieceSprite->GetObject(), {60, 120}, 1}, mark = MarkOf(icon);
    piece.What->Off();
    mark.What->Off();
    goodNameLabel->SetText(good.Type == GoodType::SkillPiece
                               ? LanguageManager::GetTypeText(LanguageType::SkillName, good.TypeValue)
                               : GameTexts::GetGoodName(good.Type, good.TypeValue, good.TypeValue2));
    goodNameLabel->SetAlpha(0);
    ShowLight(good);

    whole->SetLocalScale({10, 10, 1});
    TweenScale(whole, {Size, Size, 1}, 0.2f);
    co_await Pause(0.2f);
    SoundManager::PlaySfxSound(ExceptionSfxType::CardShuffle);
    co_await Pause(beat);
    co_await CoShowIcon(piece.What, 10, 0.12f);
    PlaySpark(0, piece);
    co_await CoShowIcon(mark.What, 10, 0.12f);
    PlaySpark(1, mark);
    co_await Pause(beat);
    // An id of 0 means no effect. Otherwise one effect is kept per id, so a second piece with that
    // id plays the same one again.
    if (int32_t id = EffectOf(good)) {
        Ref<CommonEffect>& effect = _effectList.GetOrAdd(id);
        CommonEffect::PlayAt(effect, whole, id);
    }
    co_await Pause(beat);
    TweenAlpha(goodNameLabel->GetObject(), 1, 0.15f);
    co_await Pause(isCommon ? 0.6f : 1.2f);
    TweenScale(whole, glm::vec3(0), 0.2f);
    TweenAlpha(goodNameLabel->GetObject(), 0, 0.2f);
    // The shrink takes 0.2 seconds, so no wait here may be shorter, or Off would cut it. Unhurried
    // rarer pieces get 0.25 seconds more.
    co_await Seconds(IsHurried() || isCommon ? 0.2f : 0.45f);
    whole->Off();
}

void GachaShowPieceResult::PlaySpark(size_t index, const Part& part) {
    // Fills the list up to the index, so that each part keeps its own spark from piece to piece.
    while (_iconEffectList.size() <= index)
        _iconEffectList.push_back(CommonEffect::Make(_itemIcon->GetObject(), UIEffect::UIGachaCharacter));
    CommonEffect& spark = *_iconEffectList[index];
    spark.GetObject()->SetLocalPosition({part.Spark, 0});
    spark.GetObject()->SetLocalScale(glm::vec3(part.SparkSize));
    spark.Play();
}

}  // namespace vyr
