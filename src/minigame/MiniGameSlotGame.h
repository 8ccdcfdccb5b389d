// After a challenge: three reels, which the player stops one by one. What they will show, and what it is
// worth, has been decided with the serve; here it is seen, and the amounts grow by all that was won.
//
//   co_await slotGame->CoPlay(hitResult, ballResult, reels);      // until the player has seen enough
#pragma once
#include <array>

#include "data/tables/MiniGachaGameInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
class Timeline;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;
class MiniGameBonusLine;
class MiniGameWord;

class MiniGameSlotGameObj : public Component {
  public:
    void Play(int finalIndex);  // turns until the player stops it
    bool IsFinished() const { return _isFinished; }
    void SetFinalReward(int32_t addPercent);

    void OnWake() override;

  private:
    Routine CoPlay(int finalIndex);
    void ShowGood(size_t index);
    void ClickStop();

    Ref<CommonItemIcon> _icon;
    RewardGoodFixed _good;  // that it shows
    bool _isClicked = false, _isFinished = false;

    Child<Widget> NAMED(cardObj);
    Child<Widget> NAMED(iconObj, Inside(cardObj));
    Click NAMED(stopButton, &MiniGameSlotGameObj::ClickStop);
    Child<Widget> NAMED(stoppedObj);
};

class MiniGameSlotGame : public Component {
  public:
    using Info = MiniGachaGameInfo;
    using Reels = std::array<uint8_t, 3>;

    Routine CoPlay(Info::HitResultType hitResult, Info::BallResultType ballResult, Reels reels);
    // How many show the same, and what that adds; none without a row for it.
    static const Info::SlotGameData* FindMatch(const Reels& reels);

    void OnWake() override;

  private:
    Routine CoTurn(Reels reels);
    Routine CoShowBonus(int32_t serveBonus, int32_t matchCount, int32_t matchBonus);
    Routine CoWaitForTouch();
    void ClickNext() { _isTouched = true; }

    Ref<Timeline> _timeline;
    bool _isTouched = false;

    Beside<Panel> NAMED(_panel);
    Child<Sprite> NAMED(machineObj);
    Children<MiniGameSlotGameObj> NAMED(slotGameObjs, 3);
    Child<Widget> NAMED(infoObj);
    Child<Panel> NAMED(resultBlind, StartsOff);  // over the reels
    Child<Sprite> NAMED(blindSprite, Inside(resultBlind));
    Child<MiniGameWord> NAMED(word, Inside(resultBlind), StartsOff);
    Child<Widget> NAMED(bonusObj, Inside(resultBlind), StartsOff);
    Child<MiniGameBonusLine> NAMED(winningRateLine, Inside(bonusObj));
    Child<MiniGameBonusLine> NAMED(slotAddPercentLine, Inside(bonusObj));
    Click NAMED(touchCollider, &MiniGameSlotGame::ClickNext, StartsOff);
    Child<Label> NAMED(touchLabel, StartsOff);
};

}  // namespace vyr
