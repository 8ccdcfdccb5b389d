/*
 * Plays the opening of a won stage: a timeline if there is one, then the win sprite, the cup and
 * each star that was reached. Show fills in teams, figures and conditions and hides the moving
 * parts before it starts CoPlayShow. The bits in _clearStar decide which stars appear, and
 * _isPlayShow decides whether a touch hurries the show or leads on. The show's own end and a skip
 * both pass through EndShow, which starts the looping effects.
 */
#include "match/result/BattleResultTypeStageWinStar.h"

#include <algorithm>

#include "app/SignManager.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/Timeline.h"
#include "match/play/StageNames.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/BattleResultType.h"
#include "match/result/ResultLineup.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageStars.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/popups/PopupStageInfo.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::BattleResultTypeStageWinStar)

namespace vyr {

namespace {

// Cup and stars begin this large and shrink to 1 as they land.
constexpr float cupScale = 2.5f, starScale = 2.6f;

void PlayEffect(Component& place, UIEffect effect) { CommonEffect::Make(place.GetObject(), effect)->Play(); }

void PlayBehind(Widget& place, UIEffect effect) {
    CommonEffect* glow = CommonEffect::Make(place.GetObject(), effect);
    // One step before the widget in the drawing queue, so the glow lies behind it.
    glow->SetQueueBeside(place, -1);
    glow->Play();
}

}  // namespace

void BattleResultTypeStageWinStar::OnWake() {
    _timeline = UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::BattleResultTypeStage,
                                                       GetObject());
}

// ---- What it shows ----

void BattleResultTypeStageWinStar::Show(BattleResultType& manager, std::function<void()> nextAction) {
    _manager = &manager;
    _nextAction = std::move(nextAction);
    manager.CanFinish = false;
    On();

    const BattleOutcome& outcome = manager.Outcome();
    _clearStar = static_cast<int32_t>(StageStars::Of(outcome.Battle));
    myTeam->SetMine(outcome);
    enemyTeam->SetEnemyOfStage(outcome);
    stageNumLabel->SetText(GetStageNumber(outcome.Battle) + " " + GetStageName(outcome.Battle));
    if (const StageInfo* stage = InfoManager::StageInfos().Find(outcome.Battle.StageClassId))
        SetConditions(*stage);
    ShowTeam();
    // Has to run before the routine starts, or cup and stars would be seen at their final look
    // first.
    SetUpShow();
    StartRoutine(_coPlayShow, CoPlayShow());
}

// The best of the match has the largest place.
void BattleResultTypeStageWinStar::ShowTeam() {
    constexpr size_t Largest = 2;
    ResultLineup lineup = ResultLineup::Of(_manager->Outcome());
    auto best = std::ranges::find(lineup.Members, true, &ResultMember::IsMvp);
    // The best changes places with whoever stands at index 2: from index 0 of five members, 0 and
    // 2 swap. With one or two members there is no such index, and the order stays.
    if (best != lineup.Members.end() && lineup.Members.size() > Largest)
        std::swap(*best, lineup.Members[Largest]);
    for (int i = 0; i < cheeringFigures.Count(); i++) {
        CommonUnitAnimator& figure = cheeringFigures[i];
        // Figures beyond the end of the lineup get no member and are switched off, as are those
        // whose member has no unit.
        const ResultMember* member = size_t(i) < lineup.Members.size() ? &lineup.Members[size_t(i)] : nullptr;
        figure.SetActive(member && member->Unit);
        if (!figure.IsActive()) continue;
        figure.SetUnit(member->Unit->ClassId(), lineup.SchoolId, member->Unit->GetModelId());
        figure.Cheer(i);
        if (member->IsMvp) figure.UnitAnimator()->SetRim(UnitAnimator::Gold);
    }
}

// Bit 0 is the first star: a _clearStar of 5, binary 101, gives the first and the third but not
// the second.
bool BattleResultTypeStageWinStar::HasStar(int index) const { return _clearStar >> index & 1; }

void BattleResultTypeStageWinStar::SetConditions(const StageInfo& stage) {
    constexpr float withoutConditions = -120;
    starConditionObj->SetActive(!stage.IsTutoStage);
    // Without the conditions the result moves into the room they leave; other stages set it back
    // to 0.
    resultObj->SetLocalPosition({0, stage.IsTutoStage ? withoutConditions : 0, 0});
    const std::vector<int32_t>& progress = _manager->Outcome().StageClearProgress;
    for (int i = 0; i < starConditions.Count(); i++) {
        // A condition that the stage doesn't list, or whose id isn't found, gives null and its row
        // is switched off.
        const StageClearStarInfo* star = i < stage.ClearStars.Count()
                                             ? InfoManager::StageClearStarInfos().Find(stage.ClearStars[i])
                                             : nullptr;
        starConditions[i].SetActive(star);
        if (!star) continue;
        // Where the outcome has no progress for this star, its own TypeValue stands in. The number
        // matters only for a star that was missed, as a reached one passes 0 to the text.
        int32_t reached = size_t(i) < progress.size() ? progress[size_t(i)] : star->TypeValue;
        bool isReached = HasStar(i);
        starConditions[i].Set(
            GameTexts::GetStageClearStarText(*star, stage, !isReached, isReached ? 0 : reached), isReached);
    }
}

// ---- The show ----

void BattleResultTypeStageWinStar::SetUpShow() {
    skipButton->On();
    winSprite->SetAlpha(0);
    clearCup->SetAlpha(0);
    clearCup->GetObject()->SetLocalScale({cupScale, cupScale, 1});
    for (Sprite& star : clearStars) {
        star.SetAlpha(0);
        star.GetObject()->SetLocalScale({starScale, starScale, 1});
    }
}

// After the timeline come 0.2 seconds for the win sprite, 0.5 for the cup, 0.5 for each reached
// star and 0.2 at the end: 1.9 seconds with two stars. Missed stars take no time.
Routine BattleResultTypeStageWinStar::CoPlayShow() {
    _isPlayShow = true;
    if (_timeline) {
        _timeline->Play();
        co_await Seconds(_timeline->Duration());
    }
    TweenAlpha(winSprite->GetObject(), 1, 0.1f);
    enemyTeam->schoolTexture->SetGrey(true);  // beaten
    co_await Seconds(0.2f);
    PopCup();
    co_await Seconds(0.5f);
    // Picked by the star's place, not by the order of appearance: with the first and third
    // reached, 4171 and 4175 sound. It needs an entry for each of clearStars.
    constexpr int32_t starSounds[] = {4171, 4173, 4175};
    for (int i = 0; i < clearStars.Count(); i++) {
        if (!HasStar(i)) continue;
        PopStar(clearStars[i]);
        SoundManager::PlaySfxSound(starSounds[i]);
        co_await Seconds(0.5f);
    }
    co_await Seconds(0.2f);
    // From here a touch leads on, since _isPlayShow is false, while CanFinish still waits for the
    // login below.
    EndShow();

    co_await Until(SignManager::IsLoginComplete);
    if (!StageAutoRun::IsOn()) {
        _manager->CanFinish = true;
        co_return;
    }
    co_await Seconds(0.1f);
    // In an auto run the view goes on by itself. EndShow has already cleared _isPlayShow, so this
    // runs _nextAction and not the skip.
    ClickNextBtn();
}

void BattleResultTypeStageWinStar::PopCup() {
    Object* cup = clearCup->GetObject();
    PlayEffect(*clearCup, UIEffect::UIStageClearCup);
    TweenAlpha(cup, 1, 0.2f);
    // Grows from 2.5 to 3 in 0.2 seconds, rests for 0.1, then drops to 1 in 0.1; the smoke comes
    // as it lands.
    TweenScale(cup, {cupScale + 0.5f, cupScale + 0.5f, 1}, 0.2f).Then([this, cup] {
        TweenScale(cup, {1, 1, 1}, 0.1f).Delay(0.1f).Then([this] {
            PlayEffect(*clearCup, UIEffect::UIStageClearCupSmoke);
        });
    });
}

// Lands after 0.35 seconds: 0.05 of delay, 0.2 to grow from 2.6 to 2.8 and 0.1 to shrink to 1.
// That is within the 0.5 that CoPlayShow waits before the next star.
void BattleResultTypeStageWinStar::PopStar(Sprite& star) {
    Object* object = star.GetObject();
    TweenAlpha(object, 1, 0.08f);
    PlayEffect(star, UIEffect::UIStageClearStar);
    TweenScale(object, {starScale + 0.2f, starScale + 0.2f, 1}, 0.2f).Delay(0.05f).Then([object, &star] {
        TweenScale(object, {1, 1, 1}, 0.1f).Then([&star] {
            PlayEffect(star, UIEffect::UIStageClearStarHit);
        });
    });
}

void BattleResultTypeStageWinStar::EndShow() {
    PlayLoopingEffect();
    skipButton->Off();
    _isPlayShow = false;
}

void BattleResultTypeStageWinStar::PlayLoopingEffect() {
    PlayEffect(*clearCup, UIEffect::UIStageClearCupLooping);
    PlayBehind(*clearCup, UIEffect::UIStageClearGlow);
    for (int i = 0; i < clearStars.Count(); i++) {
        if (!HasStar(i)) continue;
        PlayEffect(clearStars[i], UIEffect::UIStageClearStarLooping);
        // A star may be reached while its condition row is off, and then there is no checkbox to
        // light up.
        if (starConditions[i].IsActive()) PlayEffect(starConditions[i], UIEffect::UIStageClearCheckbox);
    }
}

// ---- Touches ----

// The first touch only hurries the show.
void BattleResultTypeStageWinStar::ClickNextBtn() { _isPlayShow ? ClickSkipResultEffect() : _nextAction(); }

void BattleResultTypeStageWinStar::ClickSkipResultEffect() {
    auto finish = [](Widget& widget) {
        // Running tweens must go before the final values are set, or they would write over them.
        Tween::CancelAll(widget.GetObject());
        widget.SetAlpha(1);
        widget.GetObject()->SetLocalScale({1, 1, 1});
    };
    // Stopped first, so that the routine can't pop another star or call EndShow a second time.
    _coPlayShow.Stop();
    finish(*clearCup);
    finish(*winSprite);
    // The skip may come before the routine has reached its own greying.
    enemyTeam->schoolTexture->SetGrey(true);
    for (int i = 0; i < clearStars.Count(); i++) {
        // Stars that were missed keep the alpha of 0 from SetUpShow.
        if (HasStar(i)) finish(clearStars[i]);
    }
    EndShow();
    _manager->CanFinish = true;
}

}  // namespace vyr
