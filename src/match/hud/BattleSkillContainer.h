// The skill cards of the unit that has the ball next, and the time to choose one. A tap, or the end of the
// time, goes to BattleSkillTurns::SelectSkill.
#pragma once
#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "match/hud/BattleSkillButton.h"
#include "match/hud/SkillTurn.h"

namespace engine {
class Label;
class ProgressBar;
class Timeline;
class Widget;
}  // namespace engine

namespace vyr {

class BattleFocusUnitContainer;
class BattleManager;
class BattleSkillTimer;
class BattleTargetChoice;
class BattleUnitFocus;

class BattleSkillContainer : public Component {
  public:
    Child<BattleTargetChoice> NAMED(targetChoice);
    Child<BattleFocusUnitContainer> NAMED(focusUnitContainer);

    void Init(BattleManager& manager);
    // With a start delay the countdown runs; without one the cards only lie there (automatic play).
    void SetUnitSkills(const SkillTurn& turn);
    void Hide();  // ends the choice
    void SkillButtonHideAll();
    void SkillButtonShow(int32_t skillClassId);
    void PlaySelectCard(const BattleUnit& unit, int32_t skillClassId);
    void ShowUi();
    void HideUi();
    void ShowTutoEffect();
    Rect CardsArea() const;  // with their marks, up to the time that is left; in the units of the interface

    bool IsPlaying() const { return _isPlaying; }  // the player is to choose
    BattleUnit* Unit() const { return _turn.Unit; }
    static Color GetTimerGaugeColor(float part);  // of the time that is left

  private:
    using Skills = std::vector<const BattleUnit::BattleSkill*>;

    // ---- which cards there are (BattleSkillOffer.cpp) ----

    void LayOutCards();
    // Those that suit the moment; what the unit has yet to learn goes into the second list.
    void Collect(SkillInfo::SkillType type, Skills& usable, Skills& lacking) const;
    bool IsOffered(const BattleUnit::BattleSkill& skill) const;
    BattleSkillButton::LockType GetLock(const BattleUnit::BattleSkill& skill) const;
    void FitCards(int count);

    // ---- the choice ----

    void ShowHuds();
    void ClearFocus();
    float GetClearPart() const;  // of the screen, from the left: up to there the cards hide nobody
    void ClickSkillButton(BattleSkillButton& card);
    bool ChooseTarget(BattleSkillButton& card);  // false: the skill needs none
    void TakeTarget(int32_t skillClassId, BattleUnit& target);
    void PickAutomatically();
    void RefreshTimeScale();  // the time that is left lasts as long as a whole choice
    void SetTimerProgress(float part);
    Routine CoPlayTimer();
    Routine CoPlayCounterEffect();
    Routine CoHide();
    Routine CoClearFocus();
    Routine CoPressSkillButton(Ref<BattleSkillButton> card);
    void CloseBattleSkillDetail();

    Child<ProgressBar> NAMED(timerBar);               // as wide as the cards
    Child<Label> NAMED(turnLabel, Inside(timerBar));  // what they are for
    Child<Widget> NAMED(obj);                         // the cards, from the right
    Children<BattleSkillButton> NAMED(cards, 9, Inside(obj));
    Child<BattleSkillTimer> NAMED(skillTimer);
    Child<BattleUnitFocus> NAMED(unitFocus);

    Ref<BattleManager> _manager;
    Ref<Timeline> _entrance;  // of the cards; none without one
    SkillTurn _turn;
    bool _isPlaying = false;
    int _playableCount = 0;
    float _cardsY = 0, _barY = 0, _rowWidth = 0;  // of the cards in full size; how wide they are
    float _showTime = 0, _wholeTime = 1;  // match seconds that are left, and what a full bar stands for
    Ref<Object> _followedBefore;          // by the camera
    bool _isShowSkillDetail = false;      // the touch that opens it plays no card
    bool _wasPaused = false;
    RoutineHandle _coPlay, _coCounter, _coHide, _coClearFocus, _coPress;
};

}  // namespace vyr
