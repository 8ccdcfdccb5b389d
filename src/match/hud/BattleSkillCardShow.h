// Two skills that crash into each other when an attack meets a block or a receive: a strip below the score, so
// that one sees the hit itself.
#pragma once
#include "core/common/Collections.h"
#include "engine/Component.h"
#include "engine/widgets/Widget.h"
#include "match/hud/SkillCardArg.h"

namespace engine {
class Label;
class Panel;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;
class CardCrack;
class CommonEffect;

class BattleSkillCardShow : public Component {
  public:
    void Init(BattleManager& manager);
    void SetTimeScale(float timeScale) { _timeFactor = 1 / timeScale; }  // the speed of the match
    // 1: the left card's side wins the rally, 2: the right one's, 0: it goes on.
    void PlayShow(const SkillCardArg& left, const SkillCardArg& right, int winCardNumber);
    void Leave();                 // at once: the point is made
    void ReleaseSkillTimeLine();  // a show of the left card's skill, for which this waits, has ended

  private:
    int CountShows(const SkillCardArg& card) const;
    Color GetColor(const SkillCardArg& card) const;  // of its side
    void PlayCardEffect(int card, int32_t effectId);
    Wait Pause(float seconds) const { return RealSeconds(seconds * _timeFactor); }
    void SetCard(int card, const SkillCardArg& arg);
    void ShowResult(int card, bool isGood);
    void Fade(float from, float to, float seconds);
    Routine CoLeave();
    Routine CoPlayShow(std::array<SkillCardArg, 2> args, int winCardNumber);

    Beside<Widget> NAMED(_widget);
    Beside<Panel> NAMED(_panel);  // over the names above the units
    Children<Sprite> NAMED(grounds, 2);
    Child<Sprite> NAMED(ball);
    Children<Widget> NAMED(cards, 2);
    Children<Picture> NAMED(faces, 2, Inside(cards));
    Children<Sprite> NAMED(attributeSprites, 2, Inside(cards));
    Children<Label> NAMED(skillLabels, 2, Inside(cards));
    Children<Label> NAMED(nameLabels, 2, Inside(cards));
    Children<CardCrack> NAMED(cracks, 2, Inside(cards));
    Children<CardCrack> NAMED(weakCracks, 2, Inside(cards));  // over the weaker attribute
    Children<Sprite> NAMED(resultSprites, 2, Inside(cards));  // against the other one, then how it ended
    Ref<BattleManager> _manager;
    std::array<Dict<int32_t, Ref<CommonEffect>>, 2> _effects;
    float _timeFactor = 1, _shownY = 0;
    int _awaitedShows = 0;
    RoutineHandle _coPlayShow;
};

}  // namespace vyr
