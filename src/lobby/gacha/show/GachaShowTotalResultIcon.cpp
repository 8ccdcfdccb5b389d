/*
 * Plays one drawn good on the last screen in steps: Set, PlayShow, PlayFirstRotate, PlayRotate, of
 * which Set has to come first. Set lays the good in _changeRewardList and, for one that is had
 * already, the common pieces behind it; each turn through ShowNext then takes the next of that
 * list. The steps are routines kept in one handle, _playingCoroutine, so stopping that handle
 * stops the one that runs. Draw adds the light behind the picture, from _shines, _shinesSince and
 * the first good of the list.
 */
#include "lobby/gacha/show/GachaShowTotalResultIcon.h"

#include "client/rules/UnitOrder.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/SkillInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/gacha/film/FilmScene.h"
#include "lobby/gacha/show/GachaCharacter.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::GachaShowTotalResultIcon)

namespace vyr {

namespace {

constexpr float IconScale = 0.85f;

// Every type but SkillPiece is looked up among the equipment, so the result means something only
// for skills and gear. Both callers check the type as well before they settle on a value. A good
// that its table doesn't hold counts as 0.
int32_t RarityOf(const RewardGoodFixed& good) {
    if (good.Type == GoodType::SkillPiece) {
        const SkillInfo* skill = InfoManager::SkillInfos().Find(good.TypeValue);
        return skill ? skill->Rarity : 0;
    }
    const EquipmentInfo* gear = InfoManager::EquipmentInfos().Find(good.TypeValue);
    return gear ? gear->Rarity : 0;
}

UIEffect ShowEffectOf(UnitType type) {
    switch (type) {
        case UnitType::Buff: return UIEffect::UILobbyGachaRewardBuff;
        case UnitType::Special: return UIEffect::UILobbyGachaRewardSpecial;
        case UnitType::Iconic: return UIEffect::UILobbyGachaRewardIconic;
        case UnitType::Legend: return UIEffect::UILobbyGachaRewardLegend;
        case UnitType::VyrTV: return UIEffect::UILobbyGachaRewardLive;
        case UnitType::Fan: return UIEffect::UILobbyGachaRewardFan;
        default: return UIEffect::UILobbyGachaRewardNormal;
    }
}

// A person goes by his kind, gear and skills by their rarity. The gear effects are counted up from
// UILobbyGachaEquipment_1, so the six have to stay consecutive in the enum: rarity 3 gives the
// first plus 2. Skills of rarity 4 take the sixth. Other goods, and rarities outside 1 to 6, give
// 0.
int32_t ShowEffectOf(const RewardGoodFixed& good) {
    if (auto who = GachaCharacter::Of(good)) return static_cast<int32_t>(ShowEffectOf(who->Type()));
    int32_t rarity = RarityOf(good);
    if (good.Type == GoodType::SkillPiece && rarity == 4) rarity = 6;
    bool isKnown = good.Type == GoodType::SkillPiece || good.Type == GoodType::Equipment ||
                   good.Type == GoodType::EquipmentPiece;
    if (!isKnown || rarity < 1 || rarity > 6) return 0;
    return static_cast<int32_t>(UIEffect::UILobbyGachaEquipment_1) + rarity - 1;
}

// Those whose light stays behind them.
bool Shines(const RewardGoodFixed& good) {
    if (good.Type != GoodType::Unit && good.Type != GoodType::Coach) return false;
    auto who = GachaCharacter::Of(good);
    return who && FilmGrade::Of(who->Type()).Stars > 2;
}

}  // namespace

int32_t GachaShowTotalResultIcon::GetRewardRarity(const RewardGoodFixed& good) {
    if (auto who = GachaCharacter::Of(good)) return UnitOrder::PointsOf(who->Type());
    // Rarity is the index here, which brings gear and skills onto the scale of persons: gear of
    // rarity 3 gives 4, and of rarity 4 gives 6. Skills of rarity 4 are past their table and give
    // 6 too.
    constexpr int32_t ofGear[] = {0, 1, 2, 4, 6}, ofSkills[] = {0, 1, 2, 4};
    size_t rarity = static_cast<size_t>(RarityOf(good));
    switch (good.Type) {
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: return rarity < std::size(ofGear) ? ofGear[rarity] : 0;
        case GoodType::SkillPiece: return rarity < std::size(ofSkills) ? ofSkills[rarity] : 6;
        default: return 6;
    }
}

void GachaShowTotalResultIcon::Init() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 20, IconScale, nullptr, false);
    _itemEffect = CommonEffect::Make(iconObj, UIEffect::UILobbyGachaRewardItem);
}

void GachaShowTotalResultIcon::Set(const RewardGoodFixed& good, bool isChangeReward, bool isNew) {
    if (!_icon) Init();
    // Comes before the list changes: a turning routine left from the last good would otherwise go
    // on with the new one.
    StopPlayingCoroutine();
    iconObj->Off();
    newSprite->Off();
    _itemEffect->Hide();
    _isPlayShow = _shines = false;
    _isChangeReward = isChangeReward;
    _isNew = isNew;
    _rewardIndex = 0;
    // The good itself stays at index 0, where CoPlayShow, CoPlayFirstRotate and Draw look for it.
    _changeRewardList = {good};
    if (!isChangeReward) return;
    auto who = GachaCharacter::Of(good);
    // Without pieces the list keeps its one entry, and ShowNext comes back to the same good: (0 +
    // 1) % 1 = 0.
    if (auto pieces = who ? who->PieceGold() : std::nullopt) _changeRewardList.push_back(*pieces);
}

// ---- it comes ----

void GachaShowTotalResultIcon::PlayShow(bool isPlaySound) {
    // Set here and not in the routine, so that IsPlayShow is true from this call on, whenever the
    // routine gets its first frame.
    _isPlayShow = true;
    StartRoutine(_playingCoroutine, CoPlayShow(isPlaySound));
}

Routine GachaShowTotalResultIcon::CoPlayShow(bool isPlaySound) {
    constexpr int Queue = 3110;
    co_await NextFrame();
    const RewardGoodFixed& good = _changeRewardList[0];
    VyrEffectManager::PlayEffect(ShowEffectOf(good), GetObject()->Layer(), Queue, GetObject(), {},
                                 isPlaySound);
    _icon->Set(good);
    bool isWhole = good.Type == GoodType::Unit || good.Type == GoodType::Coach;
    _icon->countLabel->SetActive(!isWhole && good.Count > 1);
    iconObj->On();
    _icon->SetAlpha(0);
    iconObj->SetLocalScale(glm::vec3(0.6f));
    TweenAlpha(_icon->GetObject(), 1, 1).Ease(EaseType::easeOutQuad);
    TweenScale(iconObj, glm::vec3(1), 0.25f).Ease(EaseType::easeOutBack);
    newSprite->SetActive(_isNew);
    // Cleared as the tweens start, not as they end: the fade still has its second to run.
    _isPlayShow = false;
}

// ---- what became of it ----

void GachaShowTotalResultIcon::PlayFirstRotate() { StartRoutine(_playingCoroutine, CoPlayFirstRotate()); }

Routine GachaShowTotalResultIcon::CoPlayFirstRotate() {
    co_await Seconds(0.1f);
    _shines = Shines(_changeRewardList[0]);
    // Draw counts the growth of the light from this moment.
    _shinesSince = Clock::Time();
    if (_isChangeReward) ShowNext(true);
}

void GachaShowTotalResultIcon::PlayRotate() {
    if (_isChangeReward) StartRoutine(_playingCoroutine, CoPlayRotate());
}

Routine GachaShowTotalResultIcon::CoPlayRotate() {
    for (;;) {
        // The fade takes the last 0.2 of the 2 seconds, so the picture is down to 0.4 just when
        // ShowNext swaps it and brings it up from there. The loop has no end of its own; stopping
        // the handle ends it.
        TweenAlpha(_icon->GetObject(), 0.4f, 0.2f).Delay(1.8f);
        co_await Seconds(2);
        ShowNext(false);
    }
}

void GachaShowTotalResultIcon::ShowNext(bool isFirst) {
    _rewardIndex = (_rewardIndex + 1) % _changeRewardList.size();
    const RewardGoodFixed& good = _changeRewardList[_rewardIndex];
    bool isPieceGold = good.Type == GoodType::PieceGoldUnit || good.Type == GoodType::PieceGoldCoach;
    if (isPieceGold)
        _icon->SetGachaPieceGold(good.Type, good.TypeValue, good.TypeValue2, good.Count);
    else
        _icon->Set(good);
    _icon->countLabel->SetActive(isPieceGold);
    _icon->SetAlpha(0.4f);
    TweenAlpha(_icon->GetObject(), 1, 0.2f);
    Object* picture = _icon->itemSprite->GetObject();
    // A piece picture may still be growing from its last turn. Without the cancel and the reset to
    // 1 that tween would go on scaling whatever is shown now.
    Tween::CancelAll(picture);
    picture->SetLocalScale(glm::vec3(1));
    if (!isPieceGold) return;
    picture->SetLocalScale(glm::vec3(isFirst ? 0.4f : 0.5f));
    TweenScale(picture, glm::vec3(1), isFirst ? 0.4f : 0.2f)
        .Ease(isFirst ? EaseType::easeOutBack : EaseType::easeOutQuad);
    if (isFirst) _itemEffect->Play();
}

// ---- the light behind it ----

void GachaShowTotalResultIcon::Draw(const Brush& brush) const {
    if (!_shines) return;
    FilmBrush film(brush.To, brush.DrawOrder, GetObject()->WorldMatrix(), brush.Tint.a);
    auto who = GachaCharacter::Of(_changeRewardList[0]);
    if (!who) return;
    const FilmGrade& grade = FilmGrade::Of(who->Type());
    FilmTime since{float(Clock::Time() - _shinesSince)};
    float breath = 1 + 0.04f * since.Sway(1.4f);
    film.Star({}, 182 * since.Back(0, 0.3f) * breath, 14, grade.Main, 0);
    film.Star({}, 158 * since.Back(0.05f, 0.35f) * breath, 14, grade.Pale, 1);
    if (grade.Level < 3 && grade.Stars != 4) return;
    for (int i = 0; i < 3; i++) {
        // The three sparks are a third of a round apart, and a round lasts 1 / 0.8 = 1.25 seconds.
        // At Now = 1 the second one has round 1.13, so part is 0.13 and place is 1 + 3 * 1 = 4.
        // Place changes only with a new round, when the sine is at 0, so the spark has no size as
        // it moves.
        float round = since.Now * 0.8f + float(i) / 3, part = round - std::floor(round);
        int place = i + 3 * int(round);
        film.Spark({(FilmChance(place) - 0.5f) * 300, (FilmChance(place, 1) - 0.5f) * 300},
                   34 * std::sin(part * 3.14159f), FilmWhite);
    }
}

}  // namespace vyr
