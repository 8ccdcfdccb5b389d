/*
 * Runs one choice of a skill card from start to end. SetUnitSkills stores the turn, lays out the
 * cards and, for a player with a start delay, starts CoPlayTimer, which slows the match and counts
 * _showTime down. A tap passes through ClickSkillButton, and for a special with targets on through
 * ChooseTarget and TakeTarget; when the time runs out, PickAutomatically decides instead. Hide
 * then gives back camera, ball, bar and focus and sends the cards away. _turn.Unit is the shared
 * sign that a choice is open: the handlers check it, because a touch, a wait or a target can come
 * in after the end.
 */
#include "match/hud/BattleSkillContainer.h"

#include <cmath>

#include "app/GameManager.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/UiEtcInfo.h"
#include "engine/Bound.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/world/Timeline.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleUnitFocus.h"
#include "match/court/camera/BattleCamera.h"
#include "match/hud/BattleFocusUnitContainer.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleScoreShow.h"
#include "match/hud/BattleScreenManager.h"
#include "match/hud/BattleSkillTimer.h"
#include "match/hud/BattleTargetChoice.h"
#include "match/hud/PopupBattleSkillDetail.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleSkillTurns.h"
#include "story/TutoBattleManager.h"
#include "ui/InterfaceCamera.h"
#include "ui/SoundManager.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/popup/PopupManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::BattleSkillContainer)

namespace vyr {

using SkillType = SkillInfo::SkillType;
using LockType = BattleSkillButton::LockType;

void BattleSkillContainer::Init(BattleManager& manager) {
    _manager = &manager;
    for (Object* ring : {skillTimer->GetObject(), unitFocus->GetObject()})
        ring->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    skillTimer->Hide();
    unitFocus->Init();
    unitFocus->SetLock(BattleEntry::Now().BattleType == BattleType::OnAir);
    targetChoice->Init(manager);
    focusUnitContainer->Init(manager);
    timerBar->Off();
    // The heights of cards and bar at full size, read once before any layout. FitCards moves both
    // from these values and not from where they stand, so that repeated layouts do not add up.
    _cardsY = obj->GetObject()->LocalPosition().y;
    _barY = timerBar->GetObject()->LocalPosition().y;
    _entrance = UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::BattleController,
                                                       obj->GetObject());
    for (int i = 0; i < cards.Count(); i++) {
        cards[i].Init(i, {.click = [this](BattleSkillButton& card) { ClickSkillButton(card); },
                          .press =
                              [this](BattleSkillButton& card) {
                                  // A new press replaces the one before, and a release within the
                                  // half second that CoPressSkillButton waits stops it, so a short
                                  // tap opens no detail.
                                  _coPress.Stop();
                                  StartRoutine(_coPress, CoPressSkillButton(&card));
                              },
                          .release = [this] { _coPress.Stop(); }});
    }
}

// ---- A choice begins ----

void BattleSkillContainer::SetUnitSkills(const SkillTurn& turn) {
    // What the last choice left running has to stop first: a late CoHide would send the new cards
    // away, and a late CoClearFocus would take the focus from the new unit.
    _coHide.Stop();
    _coPlay.Stop();
    _coClearFocus.Stop();
    // Before _turn is replaced, since it is the old unit whose outline goes back to normal.
    ClearFocus();
    _turn = turn;
    BattleUnit& unit = *turn.Unit;
    unit.UnitAnimator()->SetOutline(UnitOutlineType::Focus);
    unitFocus->Show(unit);
    obj->On();
    LayOutCards();
    ShowHuds();
    // In automatic play the cards are laid out and the unit is marked, but there is no bar, no
    // countdown and no change to the camera.
    if (_manager->IsAuto()) return;
    _coCounter.Stop();
    StartRoutine(_coCounter, CoPlayCounterEffect());
    if (turn.StartDelay <= 0) return;

    skillTimer->Show(unit);
    timerBar->On();
    turnLabel->SetText(GameTexts::GetSkillTypeName(turn.Type));
    LayOutAgain(*timerBar->GetObject());
    SetTimerProgress(1);
    for (BattleScoreShow& banner : _manager->scoreShows) banner.Leave();  // this is its place
    focusUnitContainer->Set(unit);
    focusUnitContainer->Show();
    // After LayOutCards, because GetClearPart needs the row width that FitCards has just set.
    _manager->battleCamera->KeepClear(unit.GetObject(), GetClearPart());
    _manager->Ball()->ShowBeforePeople(true);
    if (_entrance) _entrance->Play();
    // Kept so that TakeTarget and Hide can hand the camera back to what it followed.
    _followedBefore = _manager->battleCamera->FollowTarget();
    // Both start equal, so the bar begins full. The lower bound of 0.1 keeps a turn without show
    // time from dividing by zero in CoPlayTimer.
    _showTime = _wholeTime = std::max(turn.ShowTime, 0.1f);
    StartRoutine(_coPlay, CoPlayTimer());
}

// An attack and a block are chosen with the attributes of the other side in view. The unit's name stands in its
// panel.
void BattleSkillContainer::ShowHuds() {
    std::vector<uint32_t> ids{_turn.Unit->Id};
    // For a toss or a receive, and in automatic play, the list holds the choosing unit alone.
    if (!_manager->IsAuto() && (_turn.Type == SkillType::Attack || _turn.Type == SkillType::Block)) {
        for (const BattleUnit* enemy : _manager->GetCourtTeamUnits(_turn.Unit->Team == 1 ? 2 : 1))
            ids.push_back(enemy->Id);
    }
    _manager->hudManager->PlayShowUnits(ids, false, !_manager->IsAuto());
}

Routine BattleSkillContainer::CoPlayCounterEffect() {
    // Real time, shortened by the speed mode: at double speed the marks come after 0.25 seconds.
    co_await RealSeconds(0.5f / _manager->GetSpeedModeTimeScale());
    for (BattleSkillButton& card : cards) {
        if (!card.IsLeaving() && card.Skill()->HasEnoughPoint()) card.ShowCounter();
    }
}

Routine BattleSkillContainer::CoPlayTimer() {
    _isPlaying = true;
    bool isTutorial = _manager->TutoBattle &&
                      _manager->TutoBattle->TutoAction == TutorialInfo::BattleActionType::ClickSkill;
    if (isTutorial) co_return;  // until the player taps
    // Real time runs on during a pause, so nothing is taken off while the match is paused. Taps
    // count during this delay already, as _showTime is set before it.
    for (float delay = _turn.StartDelay; delay > 0; delay -= _manager->IsPause ? 0 : Clock::RealDelta())
        co_await NextFrame();
    // The match slows so far that the match time left fills the whole time for a choice: with 1.5
    // match seconds and 5 to choose, it runs at 0.3.
    _manager->StartBulletTime(_turn.Unit->Id, _showTime / _manager->turns->CardSelectTime());
    constexpr int countedSeconds = 2;
    // Switching to automatic play ends the loop at once, and the pick below follows without
    // waiting for the rest of the time.
    for (int before = countedSeconds + 1; _showTime > 0 && !_manager->IsAuto();) {
        SetTimerProgress(_showTime / _wholeTime);
        // Match time turned back into the seconds the player feels, rounded up. With 5 to choose,
        // half a bar gives 2.5 and so 3. The sound comes when this falls to 2 and again at 1;
        // starting from 3, "before" lets a choice that begins at 2 sound right away.
        int left = static_cast<int>(std::ceil(_showTime / _wholeTime * _manager->turns->CardSelectTime()));
        if (left < before && left <= countedSeconds) SoundManager::PlaySfxFile("countdown");
        before = left;
        co_await NextFrame();
        _showTime -= Clock::Delta();
    }
    PickAutomatically();
}

void BattleSkillContainer::RefreshTimeScale() {
    // A fresh start with what is left: 0.6 match seconds and 4 to choose give a scale of 0.15, so
    // the player has 4 seconds again. The bar is full once more because _wholeTime shrinks to the
    // same 0.6, and the countdown sounds can come a second time.
    _manager->SetTimeScale(_showTime / _manager->turns->CardSelectTime());
    _wholeTime = _showTime;
}

// Blends from high to middle over the upper half and from middle to low over the lower one; both
// halves give the middle colour at 0.5, so there is no jump. At 0.75 the way is 2 - 1.5 = 0.5, and
// red becomes 97 + 158 * 0.5 = 176. Parts outside 0 to 1 are clamped to the end colours.
Color BattleSkillContainer::GetTimerGaugeColor(float part) {
    using Bytes = std::array<int, 3>;
    constexpr Bytes high{97, 255, 217}, middle{255, 252, 124}, low{255, 78, 79};
    bool isFirstHalf = part > 0.5f;
    const Bytes &from = isFirstHalf ? high : middle, &to = isFirstHalf ? middle : low;
    float way = std::clamp((isFirstHalf ? 2.0f : 1.0f) - 2 * part, 0.0f, 1.0f);
    auto channel = [&](size_t i) {
        float value = static_cast<float>(from[i]) + static_cast<float>(to[i] - from[i]) * way;
        return static_cast<float>(Truncate(value)) / 255;
    };
    return {channel(0), channel(1), channel(2)};
}

void BattleSkillContainer::SetTimerProgress(float part) {
    timerBar->SetValue(part);
    timerBar->SetColor(GetTimerGaugeColor(part));
    skillTimer->SetPart(part);
}

// The first card that suits, from one that chance names. If none does, the first that can be played at all.
void BattleSkillContainer::PickAutomatically() {
    BattleUnit& unit = *_turn.Unit;
    int32_t skillClassId = 0;
    // The search starts at a random card and wraps around: with 4 playable cards and a start at 2
    // it looks at 2, 3, 0, 1. Cards of skills yet to be learned lie behind _playableCount and are
    // left out.
    int first = Random::Below(_playableCount);
    for (int i = 0; i < _playableCount; i++) {
        const BattleSkillButton& card = cards[(first + i) % _playableCount];
        if (card.IsLeaving() || card.CurrentLockType() != LockType::None || card.IsSpecial()) continue;
        const BattleUnit::BattleSkill& skill = *card.Skill();
        uint32_t targetId;
        bool isSuitable = _manager->CanUseSkill(unit, _manager->GetUnit(_turn.TargetUnitId), *skill.Data,
                                                _turn.Type, _turn.Ball, false, true, targetId);
        // The first card that can be played is kept as a fallback, later unsuitable ones do not
        // replace it, and a suitable one does and ends the search. An id of 0 means that nothing
        // has been found so far.
        if (isSuitable || skillClassId == 0) skillClassId = skill.SkillClassId();
        if (isSuitable) break;
    }
    if (skillClassId == 0) return _manager->turns->Pass(unit, _turn.Type, true);
    _manager->turns->SelectSkill(unit, skillClassId, 0, _turn.Type, true);
    Hide();
}

// ---- The player's choice ----

void BattleSkillContainer::ClickSkillButton(BattleSkillButton& card) {
    if (card.IsLeaving()) return;  // it was played already
    // _isShowSkillDetail is still set when the finger lifts after a long press, so that touch does
    // not play the card.
    if (_isShowSkillDetail || _showTime <= 0 || !_turn.Unit || _manager->screenManager->IsPlaying()) return;
    // True means that the choice of a target has begun; the skill is then sent from TakeTarget,
    // not from here.
    if (card.IsSpecial() && ChooseTarget(card)) return;
    SoundManager::PlaySfxFile("card_choose");
    int32_t skillClassId = card.Skill()->SkillClassId();
    bool isSpecial = card.IsSpecial();
    if (isSpecial) {
        // One special is enough for a turn, so the others go.
        for (BattleSkillButton& other : cards) {
            if (!other.IsLeaving() && other.IsSpecial() && &other != &card) other.Hide();
        }
    }
    _manager->turns->SelectSkill(*_turn.Unit, skillClassId, 0, _turn.Type, false);
    if (isSpecial)
        RefreshTimeScale();  // the card for the ball is still to be chosen
    else
        Hide();
}

// Returns false before anything has changed if the skill names no kind of target or nobody on
// either side fits; ClickSkillButton then plays it without a target.
bool BattleSkillContainer::ChooseTarget(BattleSkillButton& card) {
    BattleUnit& unit = *_turn.Unit;
    const auto* special = card.Skill()->Data->Info->GetData<SkillInfo::DataSpecial>();
    std::vector<BattleUnit*> targets;
    if (!special || special->SelectTargetType.empty()) return false;
    bool isBeforeToss = _turn.Type == SkillType::Toss;
    for (uint8_t team : {1, 2}) {
        bool isLowPeople = _manager->GetCourtTeamUnitCount(team) < VyrBattleFunc::MaxCourtUnit;
        for (BattleUnit* other : _manager->GetCourtTeamUnits(team)) {
            if (VyrBattleFunc::IsPossibleSpecialTarget(unit, *other, *special, isBeforeToss, isLowPeople))
                targets.push_back(other);
        }
    }
    if (targets.empty()) return false;
    // This card is locked along with the other specials, so no second special can be started while
    // the target is open.
    for (BattleSkillButton& other : cards) {
        if (!other.IsLeaving() && other.IsSpecial()) other.SetLocked(LockType::Normal);
    }
    _manager->SendSelectTargetStart();
    RefreshTimeScale();
    // The id is captured and not the card, because LayOutCards may give that card to another skill
    // before the answer comes.
    targetChoice->Start(unit, *card.Skill()->Data->Info, targets,
                        [this, skillClassId = card.Skill()->SkillClassId()](BattleUnit& target) {
                            TakeTarget(skillClassId, target);
                        });
    return true;
}

// A toss goes to that unit then, so only those that reach it are left.
void BattleSkillContainer::TakeTarget(int32_t skillClassId, BattleUnit& target) {
    // The choice can have ended while the target was being picked.
    if (!_turn.Unit) return;
    BattleUnit& unit = *_turn.Unit;
    // PickAutomatically reads this too, so if the time runs out afterwards, it tests the cards
    // against the new target.
    _turn.TargetUnitId = target.Id;
    _manager->turns->SelectSkill(unit, skillClassId, target.Id, SkillType::Special, false);
    for (BattleSkillButton& card : cards) {
        // A target on the other side leaves the toss cards as they are.
        bool isToss = _turn.Type == SkillType::Toss && target.Team == unit.Team && !card.IsLeaving() &&
                      card.Skill()->Data->Info->Type == SkillType::Toss;
        if (isToss && !_manager->IsPossibleTossTarget(unit, target, *card.Skill()->Data->Info))
            card.SetLocked(LockType::Normal);
    }
    _manager->hudManager->Hide();
    _manager->hudManager->PlayShowUnits({target.Id}, false);
    RefreshTimeScale();
    _manager->battleCamera->Follow(_followedBefore, true);
}

// The others close the gap of a special; any other card ends the choice.
void BattleSkillContainer::PlaySelectCard(const BattleUnit& unit, int32_t skillClassId) {
    for (BattleSkillButton& card : cards) {
        if (card.IsLeaving() || !card.IsOf(unit, skillClassId)) continue;
        card.HideSelect();
        break;
    }
    _coCounter.Stop();
    // Without the timer, PickAutomatically cannot choose a second card. After a special it runs
    // on, since a card for the ball is still due.
    if (InfoManager::SkillInfos().At(skillClassId)->Type != SkillType::Special) return _coPlay.Stop();
    // Each card moves up by the number of leaving cards before it: if card 1 of 0 to 4 leaves,
    // card 0 gets 0 and cards 2 to 4 get 1.
    int gone = 0;
    for (BattleSkillButton& card : cards) {
        if (card.IsLeaving())
            gone++;
        else
            card.MovePos(gone);
    }
}

// ---- Its end ----

void BattleSkillContainer::Hide() {
    // No countdown was running, as in automatic play, so there is only the focus to clear, after a
    // second in which the unit stays marked. Without a unit there is nothing to do, which makes a
    // second call after a finished choice harmless.
    if (!_isPlaying) {
        if (_turn.Unit) {
            _coClearFocus.Stop();
            StartRoutine(_coClearFocus, CoClearFocus());
        }
        return;
    }
    _isPlaying = false;
    _coPlay.Stop();
    _coPress.Stop();
    if (_entrance) _entrance->Stop();
    targetChoice->Stop();
    timerBar->Off();
    skillTimer->Hide();
    // This needs _turn.Unit for the outline, so the unit is dropped after it; likewise
    // _followedBefore is emptied only once the camera has it.
    ClearFocus();
    _turn.Unit = nullptr;
    _manager->battleCamera->Follow(_followedBefore, true);
    _manager->battleCamera->KeepClear(nullptr);
    _manager->Ball()->ShowBeforePeople(false);
    _followedBefore = nullptr;
    // The detail shows a card of the choice that ends here.
    if (PopupManager::IsShowPopup(PopupType::BattleSkillDetail)) PopupManager::CloseTop();
    focusUnitContainer->StartHide();
    if (_manager->realPvPWait->IsWaiting()) _manager->realPvPWait->Play();
    _coHide.Stop();
    StartRoutine(_coHide, CoHide());
}

void BattleSkillContainer::ClearFocus() {
    _manager->hudManager->ClearShowUnits();
    unitFocus->Hide();
    if (_turn.Unit) _turn.Unit->UnitAnimator()->SetOutline(UnitOutlineType::Normal);
}

// Match time here, unlike the real time in CoHide: the mark stays for one second of play.
Routine BattleSkillContainer::CoClearFocus() {
    co_await Seconds(1);
    ClearFocus();
    StartRoutine(_coHide, CoHide());
}

Routine BattleSkillContainer::CoHide() {
    co_await RealSeconds(InfoManager::UiEtcInfo().BattleSkillCardHide.StartTime);
    for (BattleSkillButton& card : cards) {
        // A card that was played has its own way out and is not started on a second one.
        if (!card.IsLeaving()) card.HideStart();
    }
}

void BattleSkillContainer::SkillButtonHideAll() {
    for (BattleSkillButton& card : cards) card.Hide();
}

// Stops at the first card of that skill; without a unit or such a card nothing appears.
void BattleSkillContainer::SkillButtonShow(int32_t skillClassId) {
    for (BattleSkillButton& card : cards) {
        if (!_turn.Unit || !card.IsOf(*_turn.Unit, skillClassId)) continue;
        card.StandAt(0);  // alone, it hides nobody there
        return card.Show();
    }
}

// Cards that were on their way out have stood still meanwhile.
void BattleSkillContainer::ShowUi() {
    obj->On();
    for (BattleSkillButton& card : cards) {
        if (card.IsLeaving()) card.Hide();
    }
    // The bar does not hang under obj, so it is switched separately, and it returns only if a
    // countdown is going on.
    timerBar->SetActive(_isPlaying);
}
void BattleSkillContainer::HideUi() {
    obj->Off();
    timerBar->Off();
}

Rect BattleSkillContainer::CardsArea() const {
    constexpr float margin = 12;
    Rect room = obj->Area();
    const Object& cardsObject = *obj->GetObject();
    float right = cardsObject.ToWorld({room.Right(), 0, 0}).x,
          top = timerBar->GetObject()->ToWorld({0, timerBar->Area().Top(), 0}).y;
    // _rowWidth already contains the scale, and ToWorld applies it again, so it is divided out
    // first: five cards at 0.8 are 4 card widths on screen but 5 in local units.
    glm::vec3 low = cardsObject.ToWorld({room.Right() - _rowWidth / cardsObject.LocalScale().x, room.y, 0});
    return {low.x - margin, low.y - margin, right - low.x + 2 * margin, top - low.y + 2 * margin};
}

float BattleSkillContainer::GetClearPart() const {
    constexpr float playerHalf = 70;
    // Half a player's width is taken off the left edge of the cards, so that a unit standing at
    // the limit is not half covered.
    return _manager->uiCamera->ToViewport({CardsArea().x - playerHalf, 0, 0}).x;
}

void BattleSkillContainer::ShowTutoEffect() {
    for (BattleSkillButton& card : cards) card.ShowTutoEffect();
}

// ---- What a card does ----

Routine BattleSkillContainer::CoPressSkillButton(Ref<BattleSkillButton> card) {
    if (!_turn.Unit) co_return;
    _isShowSkillDetail = false;
    co_await RealSeconds(0.5f);
    // Half a second later the choice may be over, or another popup may be open.
    if (!_turn.Unit || PopupManager::IsShowPopup()) co_return;
    _isShowSkillDetail = true;
    if (!BattleEntry::Now().IsOnlineMode) {
        // The state before is kept, so that closing the detail does not resume a match that was
        // paused already. Online the match runs on beneath the popup, and CloseBattleSkillDetail
        // leaves the pause alone as well.
        _wasPaused = _manager->IsPause;
        _manager->SetPause(true);
    }
    const BattleUnit::BattleSkill& skill = *card->Skill();
    PopupManager::Show<PopupBattleSkillDetail>(
        {.unit = _turn.Unit->UnitInfo,
         .skill = skill.Data,
         .level = skill.SkillLevel,
         .shirt = _turn.Unit->Shirt,
         .card = card->Card(),
         .close = Bound(this, &BattleSkillContainer::CloseBattleSkillDetail)});
}

void BattleSkillContainer::CloseBattleSkillDetail() {
    if (!BattleEntry::Now().IsOnlineMode) _manager->SetPause(_wasPaused);
    _wasPaused = false;
}

}  // namespace vyr
