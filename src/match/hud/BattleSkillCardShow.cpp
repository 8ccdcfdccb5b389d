/*
 * Shows two skill cards that come in, are marked by how they do against each other, crash, and
 * leave with the loser cracked. Init must run first, for the manager and the height at rest.
 * PlayShow sets the colors and the number of timelines to await, then starts CoPlayShow, which
 * stays unseen until ReleaseSkillTimeLine has counted that number down to 0. Leave replaces a
 * running show with a short fade. Card 0 is the left one and card 1 the right one, and the tweens'
 * times are stretched by _timeFactor.
 */
#include "match/hud/BattleSkillCardShow.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/ClashPictures.h"
#include "match/hud/ColorPlate.h"
#include "match/play/BattleManager.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::BattleSkillCardShow)

namespace vyr {

namespace {

constexpr int crashEffect = 90154, counteredEffect = 90155, counterEffect = 90156, weakEffect = 90157;
// How far from the middle a card begins, stands, and crashes.
constexpr float startPlace = 255, standPlace = 195, crashPlace = 171;

}  // namespace

void BattleSkillCardShow::Init(BattleManager& manager) {
    _manager = &manager;
    // The laid-out height is where the cards rest, so this must be read before a show moves the
    // object.
    _shownY = GetObject()->LocalPosition().y;
    Off();
}

// Also clears the cracks and results of the last show. If the unit isn't in the table the face
// keeps its old picture, and if the skill isn't found the attribute is None and its sprite is
// hidden.
void BattleSkillCardShow::SetCard(int card, const SkillCardArg& arg) {
    const UnitInfo* unit = InfoManager::UnitInfos().Find(arg.UnitClassId);
    const auto* skill = InfoManager::UnitSkillInfo().GetSkill(arg.UnitClassId, arg.SkillClassId);
    using LanguageType = LanguageManager::LanguageType;
    const BattleUnit* player = _manager->GetUnit(arg.UnitId);
    // The shirt comes from the unit in the match; without one the default Uniform is used.
    if (unit) ResourceManager::SetUnitIconTexture(faces[card], *unit, player ? player->Shirt : Uniform());
    faces[card].SetGrey(false);
    skillLabels[card].SetText(LanguageManager::GetTypeText(LanguageType::SkillName, arg.SkillClassId));
    nameLabels[card].SetText(LanguageManager::GetTypeText(LanguageType::UnitName, arg.UnitClassId));
    BattleAttribute attribute = skill ? skill->Attribute : BattleAttribute::None;
    attributeSprites[card].SetActive(attribute != BattleAttribute::None);
    attributeSprites[card].SetName("attribute_" + ToLower(EnumName(attribute)));
    cracks[card].Off();
    weakCracks[card].Off();
    resultSprites[card].Off();
}

void BattleSkillCardShow::ShowResult(int card, bool isGood) {
    resultSprites[card].On();
    resultSprites[card].SetName(isGood ? "match/clash_up" : "match/clash_down");
}

// Those that will take over the screen before the cards can be seen.
int BattleSkillCardShow::CountShows(const SkillCardArg& card) const {
    // Counts the SkillTimeline shows of the card's skill. It is 0 if the unit or its direction
    // isn't found, or if the unit isn't one to show.
    const BattleUnit* unit = _manager->GetUnit(card.UnitId);
    const SkillDirectionInfo* direction = unit ? unit->GetSkillDirection(card.SkillClassId) : nullptr;
    if (!direction || !unit->IsShowUnit()) return 0;
    return static_cast<int>(std::ranges::count_if(direction->ShowDatas, [](const auto& show) {
        return show->Type() == SkillDirectionInfo::ShowType::SkillTimeline;
    }));
}

// Stops at 0, so a release that nobody waits for does no more.
void BattleSkillCardShow::ReleaseSkillTimeLine() { _awaitedShows = std::max(0, _awaitedShows - 1); }

// A skill class id of 0 on either side means there is no clash to show. winCardNumber is 1 for the
// left card, 2 for the right one and 0 when neither wins.
void BattleSkillCardShow::PlayShow(const SkillCardArg& left, const SkillCardArg& right, int winCardNumber) {
    if (left.SkillClassId == 0 || right.SkillClassId == 0) return;
    On();
    _coPlayShow.Stop();
    _awaitedShows = CountShows(left);
    grounds[0].SetColor(GetColor(left));
    grounds[1].SetColor(GetColor(right));
    // The cards are handed over as copies, because the routine goes on after the caller's
    // references may have ended.
    StartRoutine(_coPlayShow, CoPlayShow({left, right}, winCardNumber));
}

// The second team takes the away colors if both are of one school, so that the two grounds differ;
// a unit that isn't found gets a fixed color.
Color BattleSkillCardShow::GetColor(const SkillCardArg& card) const {
    const BattleUnit* unit = _manager->GetUnit(card.UnitId);
    if (!unit) return Color::Hex(0x667788);
    bool isAway = unit->Team == 2 && _manager->Players()[0].SchoolId == _manager->Players()[1].SchoolId;
    return ColorPlate::OfSchool(unit->SchoolId, isAway).Ground;
}

// Effects are kept by card and id and played again from there. Both cards' effects play at the
// ball, so the card number just chooses whose set is used.
void BattleSkillCardShow::PlayCardEffect(int card, int32_t effectId) {
    Ref<CommonEffect>& effect = _effects[static_cast<size_t>(card)].GetOrAdd(effectId);
    CommonEffect::PlayAtInRealTime(effect, ball->GetObject(), effectId);
}

// The tween belongs to the show's own object, so cancelling that object's tweens ends a fade as
// well as a slide.
void BattleSkillCardShow::Fade(float from, float to, float seconds) {
    TweenValue(GetObject(), from, to, seconds * _timeFactor, [this](float alpha) {
        _widget->SetAlpha(alpha);
    }).RealTime();
}

// A second call during the fade starts it again from the alpha it has reached.
void BattleSkillCardShow::Leave() {
    if (!_coPlayShow.IsRunning()) return;
    _coPlayShow.Stop();
    StartRoutine(_coPlayShow, CoLeave());
}

Routine BattleSkillCardShow::CoLeave() {
    constexpr float seconds = 0.15f;
    Tween::CancelAll(GetObject());
    // Starts from the present alpha, so a show stopped halfway in at 0.5 fades from there without
    // a jump.
    Fade(_widget->Alpha(), 0, seconds);
    co_await Pause(seconds);
    Off();
}

Routine BattleSkillCardShow::CoPlayShow(std::array<SkillCardArg, 2> args, int winCardNumber) {
    // The cards mirror each other: a place of 195 puts the left one at -195 and the right one at
    // 195.
    auto moveCards = [&](float place, float seconds) {
        for (int card : {0, 1})
            TweenX(cards[card].GetObject(), card == 0 ? -place : place, seconds * _timeFactor).RealTime();
    };
    constexpr float above = 90, dropSeconds = 0.12f;
    auto slide = [&](float y) { return TweenY(GetObject(), y, dropSeconds * _timeFactor).RealTime(); };
    // An interrupted show can leave tweens and effects behind, and they would run on into this
    // one.
    Tween::CancelAll(GetObject());
    Tween::CancelAll(ball->GetObject());
    for (auto& effects : _effects) {
        for (const auto& [id, effect] : effects) effect->Hide();
    }
    // The cards are made clear instead of being switched off, so that the routine can wait for the
    // timelines without their being seen.
    _widget->SetAlpha(0);
    while (_awaitedShows > 0) co_await NextFrame();

    for (int card : {0, 1}) {
        Tween::CancelAll(cards[card].GetObject());
        SetCard(card, args[static_cast<size_t>(card)]);
        cards[card].GetObject()->SetLocalPosition({card == 0 ? -startPlace : startPlace, 0, 0});
    }
    GetObject()->SetLocalPosition({0, _shownY + above, 0});
    slide(_shownY).Ease(EaseType::easeOutQuad);
    ball->GetObject()->SetLocalAngles({0, 0, 0});
    TweenTurn(ball->GetObject(), 360, 0.15f * _timeFactor).RealTime();
    moveCards(standPlace, 0.1f);
    Fade(0, 1, 0.2f);
    co_await Pause(0.4f);

    // Both results are taken from the left card's view: Good means that the left one has the
    // better of it.
    auto attribute = VyrBattleFunc::GetSkillAttributeResult(args[0].UnitClassId, args[0].SkillClassId,
                                                            args[1].UnitClassId, args[1].SkillClassId);
    auto counter = VyrBattleFunc::GetSkillGoodResult(args[0].SkillClassId, args[1].SkillClassId);
    if (attribute != AttributeResult::None) {
        // Good gives 1, so the right card is the weak one and gets the crack; otherwise it is the
        // left.
        int weak = attribute == AttributeResult::Good ? 1 : 0;
        PlayCardEffect(weak, weakEffect);
        weakCracks[weak].On();
        SoundManager::PlaySfxSound(ExceptionSfxType::BattleShowCardS);
    }
    if (counter != AttributeResult::None) {
        int better = counter == AttributeResult::Good ? 0 : 1;
        PlayCardEffect(better, counterEffect);
        PlayCardEffect(1 - better, counteredEffect);
        for (int card : {0, 1}) ShowResult(card, card == better);
        // The sound depends on whose card was countered: bad if it is the player's own, good
        // otherwise, also when the unit isn't found. It is left out if the attribute has already
        // made a sound.
        const BattleUnit* loser = _manager->GetUnit(args[static_cast<size_t>(1 - better)].UnitId);
        bool isBad = loser && _manager->IsMyUnit(*loser);
        if (attribute == AttributeResult::None) SoundManager::PlaySfxFile(isBad ? "card_bad" : "card_good");
    }
    // Marks need longer to be read than two cards without any.
    bool isEven = attribute == AttributeResult::None && counter == AttributeResult::None;
    co_await Pause(isEven ? 0.4f : 0.6f);

    moveCards(crashPlace, 0.05f);
    co_await Pause(0.05f);
    SoundManager::PlaySfxSound(ExceptionSfxType::BattleShowCard);
    co_await Pause(0.03f);
    for (int card : {0, 1}) PlayCardEffect(card, crashEffect);
    ball->GetObject()->SetLocalScale(glm::vec3(1.3f));
    TweenScale(ball->GetObject(), glm::vec3(1), 0.2f * _timeFactor).RealTime();
    if (winCardNumber != 0) {
        // The loser as an index: a winCardNumber of 1 gives 1, the right card, and 2 gives 0, the
        // left.
        int loser = 2 - winCardNumber;
        cracks[loser].On();
        faces[loser].SetGrey(true);
        // Writes over the marks of the counter, since the card that had the better skill may still
        // lose.
        for (int card : {0, 1}) ShowResult(card, card != loser);
        SoundManager::PlaySfxSound(ExceptionSfxType::BattleShowCardBroken);
    }
    moveCards(standPlace, 0.05f);
    co_await Pause(winCardNumber != 0 ? 0.5f : 0.4f);
    // The delay of 0.2 and the drop time of 0.12 make 0.32, so the cards are up before the fade of
    // 0.35 ends and the show is switched off.
    slide(_shownY + above).Ease(EaseType::easeInQuad).Delay(0.2f * _timeFactor);
    Fade(1, 0, 0.35f);
    co_await Pause(0.35f);
    Off();
}

}  // namespace vyr
