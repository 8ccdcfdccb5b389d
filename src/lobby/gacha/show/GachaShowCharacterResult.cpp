/*
 * Plays the reveal of a drawn character and then leaves a result page standing until it is closed.
 * ShowDetail resets the panel and picks the character, CoShowDetail runs CoPlay and then
 * ShowResult, and subclasses supply the card, its parts and the texts. CoPlay gives up at several
 * points once the player has tapped, so ShowResult sets up the final state itself and does not
 * rely on how far the reveal got. CanClose turns true at the very end.
 */
#include "lobby/gacha/show/GachaShowCharacterResult.h"

#include "data/enums/BgmType.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/FigureShape.h"
#include "engine/world/Timeline.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowWho.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CharacterCard.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/timeline/UiTimelineDirector.h"

namespace vyr {

namespace {

constexpr int32_t CardSound = 4001;
constexpr float CardScale = 2;
constexpr glm::vec2 Stage{-360, 60};  // where he stands in the end

UIEffect ChangeEffectOf(UnitType type) {
    switch (type) {
        case UnitType::Buff: return UIEffect::UIGachaCharacterBuff;
        case UnitType::Special: return UIEffect::UIGachaCharacterSpecial;
        case UnitType::Iconic: return UIEffect::UIGachaCharacterIconic;
        case UnitType::Legend: return UIEffect::UIGachaCharacterLegend;
        case UnitType::VyrTV: return UIEffect::UIGachaCharacterLive;
        case UnitType::Fan: return UIEffect::UIGachaCharacterFan;
        default: return UIEffect::UIGachaCharacterNormal;
    }
}

}  // namespace

void GachaShowCharacterResult::InitDetail() {
    characterAnimator->Init(nullptr);
    iconicLabel->SetText(LanguageManager::GetTypeText(
        LanguageType::EffectText, static_cast<int32_t>(UIEffect::UIGachaCharacterIconicText)));
}

void GachaShowCharacterResult::ShowDetail(const RewardGoodFixed& good) {
    CanClose = false;
    _good = good;
    _character = GachaCharacter::Of(good);
    // The panel serves one good after another, so what the last one left on is cleared first.
    for (Object* part : {resultObj.Get(), gachaTextContainer.Get(), iconicLabel->GetObject(),
                         changeIconObj.Get(), gachaBackSprite->GetObject()})
        part->Off();
    for (auto& [type, effect] : _changeEffectDict) effect->Hide();
    for (Ref<CommonEffect>& spark : _sparks) spark->Hide();
    if (!_character) return;
    // ShowCard has to come before CardParts, which names parts of the card that was just filled.
    // They go off here, and CoShowIcon turns them on again one by one.
    _card = &ShowCard(*_character);
    for (const CardPart& part : CardParts()) part.Part->Off();
    _card->nameLabel->SetAlpha(0);
    _card->nameLabel->SetEffect(LabelEffect::Outline, FilmGrade::Of(_character->Type()).Deep, {5, 5});
}

Routine GachaShowCharacterResult::CoShowDetail(RewardGoodFixed good) {
    // Hiding ends a wait on IsShow, so a good without a character does not hold up the show.
    if (!_character) co_return Hide();
    co_await CoPlay();
    ShowResult();
    constexpr float Entrance = 0.5f;
    co_await Seconds(Entrance);
    FrontUiManager::SetScreenLock(false);
    FrontUiManager::SetEscapeKeyLock(false);
    // If the panel was hidden during the entrance, HideDetail has already cleared CanClose, and a
    // plain true here would make the back key pick a hidden panel.
    CanClose = IsShow();  // he may have been quicker
}

// ---- the reveal: a tap leads to its end ----

Wait GachaShowCharacterResult::Beat(float seconds) const {
    constexpr float Pace[] = {0.6f, 0.8f, 1};
    // Level picks the entry and so must be 1 to 3: a beat of 1.6 seconds takes 0.96 at level 1 and
    // 1.28 at level 2.
    return Pause(seconds * Pace[FilmGrade::Of(_character->Type()).Level - 1]);
}

// First he is still seen as he has arrived.
Routine GachaShowCharacterResult::CoPlay() {
    co_await Beat(0.5f);
    if (_character->Type() == UnitType::Iconic) co_await CoShowText(iconicLabel->GetObject(), 10, 1.2f);
    std::string line = LineOf(*_character);
    if (!line.empty() && !IsHurried()) {
        PlayLine(*_character);
        gachaTextLabel->SetText(line);
        co_await CoShowText(gachaTextContainer.Get(), 0, 2.5f);
    }
    if (IsHurried()) co_return;
    SoundManager::PlayBgm(BgmType::Gacha_2);
    // The backdrop is on before the film is left, so that there is something behind the card.
    gachaBackSprite->On();
    gachaBackSprite->Set(FilmGrade::Of(_character->Type()), {}, 0, false);
    _manager->LeaveFilm();
    co_await Beat(0.3f);
    if (IsHurried()) co_return;
    co_await CoShowCard();
    if (IsHurried()) co_return;
    TweenScale(changeIconObj, glm::vec3(0), 0.25f).Ease(EaseType::easeInBack);
    co_await Pause(0.3f);
}

Routine GachaShowCharacterResult::CoShowText(Ref<Object> text, float startScale, float seconds) {
    text->On();
    text->SetLocalScale(glm::vec3(startScale));
    // A start above 1 drops down to full size, as the iconic label does from 10; a start of 0
    // swells slightly past it and settles.
    TweenScale(text, glm::vec3(1), 0.3f).Ease(startScale > 1 ? EaseType::easeInCubic : EaseType::easeOutBack);
    // The 0.3 covers the growing: a line with 2.5 seconds makes a beat of 2.8, which is 1.68 at
    // level 1.
    co_await Beat(0.3f + seconds);
    TweenScale(text, glm::vec3(0), 0.3f).Ease(EaseType::easeInBack);
    co_await Pause(0.3f);
    // Also reached after a tap, since the pauses then end at once.
    text->Off();
}

Routine GachaShowCharacterResult::CoShowCard() {
    changeIconObj->On();
    changeIconObj->SetLocalScale(glm::vec3(CardScale));
    SoundManager::PlaySfxSound(CardSound);
    std::vector<CardPart> parts = CardParts();
    for (size_t i = 0; i < parts.size() && !IsHurried(); i++) {
        co_await CoShowIcon(parts[i].Part, 5, parts[i].Seconds, parts[i].Delay);
        if (parts[i].SparkSize <= 0) continue;
        // A spark has the index of its part. If the first two parts have none, the third makes
        // three here, and the first two stay unused.
        while (_sparks.size() <= i)
            _sparks.push_back(CommonEffect::Make(_card->GetObject(), UIEffect::UIGachaCharacter));
        _sparks[i]->GetObject()->SetLocalPosition({parts[i].Spark, 0});
        _sparks[i]->GetObject()->SetLocalScale(glm::vec3(parts[i].SparkSize));
        _sparks[i]->Play();
    }
    TweenAlpha(_card->nameLabel->GetObject(), 1, 0.25f);
    co_await Beat(0.6f);
    if (IsHurried()) co_return;
    // The grade is held back until the card is whole and a beat has passed.
    gachaBackSprite->Set(FilmGrade::Of(_character->Type()), {}, 0.9f);
    EffectOf(_character->Type()).Play();
    co_await Beat(1.6f);
}

CommonEffect& GachaShowCharacterResult::EffectOf(UnitType type) {
    // This refers to the entry in the dictionary, so an effect made here is kept for the next
    // character of that type, and ShowDetail can hide it.
    Ref<CommonEffect>& effect = _changeEffectDict.GetOrAdd(type);
    if (!effect) effect = CommonEffect::Make(GetObject(), ChangeEffectOf(type));
    return *effect;
}

void GachaShowCharacterResult::ShowResult() {
    // CoPlay does some of this too, but a tap may have ended it before it got there.
    SoundManager::PlayBgm(BgmType::Gacha_2);
    changeIconObj->Off();
    gachaTextContainer->Off();
    iconicLabel->Off();
    _manager->LeaveFilm();
    gachaBackSprite->On();
    gachaBackSprite->Set(FilmGrade::Of(_character->Type()), Stage, 0.8f);
    gachaBackSprite->SetFloor(-380);
    resultObj->On();
    ShowInfo(*_character);
    who->Set(*_character, _manager->IsNew(_manager->CurrentIndex()), LineOf(*_character));
    ShowPieces();
    characterAnimator->Act("draw_Pose", Mood::Glad);
    if (UnitAnimator* figure = characterAnimator->UnitAnimator()) figure->SetRim({1, 1, 1});
    SoundManager::PlaySfxSound(ExceptionSfxType::UiGacha03);
    auto type = _character->IsCoach() ? UiTimelineInfo::CustomType::GachaResultCoachPanel
                                      : UiTimelineInfo::CustomType::GachaResultUnitPanel;
    if (Timeline* timeline = UiTimelineDirector::MakeCustomDirector(type, resultObj)) {
        timeline->SetTime(0);
        timeline->Evaluate();
        timeline->Play();
    }
}

// Of somebody whom the player has already, and of pieces that were drawn as such.
void GachaShowCharacterResult::ShowPieces() {
    bool isDuplicate = _manager->IsDuplicate(_manager->CurrentIndex());
    bool isPiece = _good.Type == GoodType::UnitPiece || _good.Type == GoodType::CoachPiece;
    // Gold for a duplicate goes before the drawn piece: with gold the icon shows its type and
    // count, otherwise a drawn piece is shown as it is. With neither, the whole block stays off.
    std::optional<RewardGoodFixed> gold = isDuplicate ? _character->PieceGold() : std::nullopt;
    pieceObj->SetActive(gold || isPiece);
    if (!gold && !isPiece) return;
    if (!_pieceIcon) _pieceIcon = MakeIcon<CommonItemIcon>(pieceIconObj, 20, 0.5f, nullptr, false);
    if (gold)
        _pieceIcon->SetGachaPieceGold(gold->Type, gold->TypeValue, gold->TypeValue2, gold->Count);
    else
        _pieceIcon->Set(_good);
    pieceLabel->SetText(gold ? LanguageManager::GetText(LanguageKey::GachaChangePieceGoldText)
                             : GameTexts::GetGoodName(_good.Type, _good.TypeValue, _good.TypeValue2));
}

void GachaShowCharacterResult::HideDetail() {
    SoundManager::StopVoice();
    CanClose = false;
}

}  // namespace vyr
