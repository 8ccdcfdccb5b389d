#include "match/hud/BattleSkillCardShow.h"

#include "app/SoundManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/ClashPictures.h"
#include "match/hud/ColorPlate.h"
#include "match/play/BattleManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::BattleSkillCardShow)

namespace vyr {

namespace {

constexpr int crashEffect = 90154, counteredEffect = 90155, counterEffect = 90156, weakEffect = 90157;
constexpr int shownIconDepth = 20;
// How far from the middle a card begins, stands, and crashes.
constexpr float startPlace = 135, standPlace = 287, crashPlace = 190, lowered = -ClashGround::Lowered;

}  // namespace

void BattleSkillCardShow::Init(BattleManager& manager) {
    _manager = &manager;
    for (int card : {0, 1})
        _icons[static_cast<size_t>(card)] =
            MakeIcon<CommonSkillIcon>(&iconObjs[card], shownIconDepth, 1.24f, nullptr, false);
    Off();
}

// Those that will take over the screen before the cards can be seen.
int BattleSkillCardShow::CountShows(const SkillCardArg& card) const {
    const BattleUnit* unit = _manager->GetUnit(card.UnitId);
    const SkillDirectionInfo* direction = unit ? unit->GetSkillDirection(card.SkillClassId) : nullptr;
    if (!direction || !unit->IsShowUnit()) return 0;
    return static_cast<int>(std::ranges::count_if(direction->ShowDatas, [](const auto& show) {
        return show->Type() == SkillDirectionInfo::ShowType::SkillTimeline;
    }));
}

void BattleSkillCardShow::ReleaseSkillTimeLine() { _awaitedShows = std::max(0, _awaitedShows - 1); }

void BattleSkillCardShow::PlayShow(const SkillCardArg& left, const SkillCardArg& right, int winCardNumber) {
    if (left.SkillClassId == 0 || right.SkillClassId == 0) return;
    On();
    _coPlayShow.Stop();
    _awaitedShows = CountShows(left);
    ground->SetColors(GetColor(left), GetColor(right));
    StartRoutine(_coPlayShow, CoPlayShow({left, right}, winCardNumber));
}

Color BattleSkillCardShow::GetColor(const SkillCardArg& card) const {
    const BattleUnit* unit = _manager->GetUnit(card.UnitId);
    if (!unit) return Color::Hex(0x667788);
    bool isAway = unit->Team == 2 && _manager->Players()[0].SchoolId == _manager->Players()[1].SchoolId;
    return ColorPlate::OfSchool(unit->SchoolId, isAway).Ground;
}

void BattleSkillCardShow::PlayCardEffect(int card, int32_t effectId) {
    Ref<CommonEffect>& effect = _effects[static_cast<size_t>(card)].GetOrAdd(effectId);
    if (!effect) effect = CommonEffect::MakeInRealTime(&iconObjs[card], effectId);
    effect->Play();
}

Routine BattleSkillCardShow::CoPlayShow(std::array<SkillCardArg, 2> args, int winCardNumber) {
    auto moveCards = [&](float place, float seconds) {
        for (int card : {0, 1})
            TweenX(cards[card].GetObject(), card == 0 ? -place : place, seconds * _timeFactor).RealTime();
    };
    auto fade = [&](float from, float to, float seconds) {
        TweenValue(GetObject(), from, to, seconds * _timeFactor, [this](float alpha) {
            _widget->SetAlpha(alpha);
        }).RealTime();
    };
    Tween::CancelAll(GetObject());
    Tween::CancelAll(ball);
    for (auto& effects : _effects) {
        for (const auto& [id, effect] : effects) effect->Hide();
    }
    _widget->SetAlpha(0);
    while (_awaitedShows > 0) co_await NextFrame();

    for (int card : {0, 1}) {
        const SkillCardArg& arg = args[static_cast<size_t>(card)];
        Tween::CancelAll(cards[card].GetObject());
        _icons[static_cast<size_t>(card)]->Set(arg.UnitClassId, arg.SkillClassId, arg.SkillLevel);
        _icons[static_cast<size_t>(card)]->SetGrey(false);
        _icons[static_cast<size_t>(card)]->nameLabel->Off();
        cracks[card].Off();
        weakCracks[card].Off();
        resultSprites[card].Off();
        cards[card].GetObject()->SetLocalPosition({card == 0 ? -startPlace : startPlace, lowered, 0});
    }
    ball->SetLocalAngles({0, 0, 0});
    TweenTurn(ball, 360, 0.15f * _timeFactor).RealTime();
    moveCards(standPlace, 0.1f);
    fade(0, 1, 0.2f);
    co_await Pause(0.2f);
    for (const auto& icon : _icons) icon->nameLabel->On();
    co_await Pause(0.2f);

    auto attribute = VyrBattleFunc::GetSkillAttributeResult(args[0].UnitClassId, args[0].SkillClassId,
                                                            args[1].UnitClassId, args[1].SkillClassId);
    auto counter = VyrBattleFunc::GetSkillGoodResult(args[0].SkillClassId, args[1].SkillClassId);
    if (attribute != AttributeResult::None) {
        int weak = attribute == AttributeResult::Good ? 1 : 0;
        PlayCardEffect(weak, weakEffect);
        weakCracks[weak].On();
        SoundManager::PlaySfxSound(ExceptionSfxType::BattleShowCardS);
    }
    if (counter != AttributeResult::None) {
        int better = counter == AttributeResult::Good ? 0 : 1;
        PlayCardEffect(better, counterEffect);
        PlayCardEffect(1 - better, counteredEffect);
        for (int card : {0, 1}) {
            resultSprites[card].On();
            resultSprites[card].SetName(card == better ? "good" : "bad");
        }
    }
    bool isEven = attribute == AttributeResult::None && counter == AttributeResult::None;
    co_await Pause(isEven ? 0.4f : 0.6f);

    moveCards(crashPlace, 0.05f);
    co_await Pause(0.05f);
    SoundManager::PlaySfxSound(ExceptionSfxType::BattleShowCard);
    co_await Pause(0.03f);
    for (int card : {0, 1}) PlayCardEffect(card, crashEffect);
    if (winCardNumber != 0) {
        int loser = 2 - winCardNumber;
        cracks[loser].On();
        _icons[static_cast<size_t>(loser)]->SetGrey(true);
        for (int card : {0, 1}) {
            resultSprites[card].On();
            resultSprites[card].SetName(card == loser ? "clash_lost" : "clash_won");
        }
        SoundManager::PlaySfxSound(ExceptionSfxType::BattleShowCardBroken);
    }
    moveCards(standPlace, 0.05f);
    co_await Pause(winCardNumber != 0 ? 0.5f : 0.4f);
    fade(1, 0, 0.35f);
    co_await Pause(0.35f);
    Off();
}

}  // namespace vyr
