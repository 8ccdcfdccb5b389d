// A tier of matches in real time: its crest, the way to the next one, and the rewards beside that way. The
// player's leader stands where he has got to.
#pragma once
#include "data/tables/RealPvpInfo.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class CommonUnitAnimator;
class Countdown;
class LobbyRealtimePvpMain;

// A point of the way. Where it brings something, that lies above it until it is reached.
class LobbyRealtimePvpMainTierRewardObj : public Component {
  public:
    void Set(const RealPvpInfo::Step* step, bool isReached, bool isShown);
    bool HasStep() const { return _hasStep; }
    Routine CoPlayReached();

  private:
    void ShowPoint(bool isReached);

    bool _hasStep = false;
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(pointSprite);
};

class LobbyRealtimePvpMainTier : public Component {
  public:
    void Init(LobbyRealtimePvpMain* main);
    void Show(int32_t tierIndex, int32_t tierPoint);
    bool HasNewPoint() const;  // that the player has not seen
    Routine CoPlayTierPointUp();

  private:
    void SetTierIndex(int32_t tierIndex);
    glm::vec3 PlaceOf(float part) const;  // of the way
    void MoveTo(float point);
    Routine CoPlayTierUp(int32_t tierIndex);

    Ref<LobbyRealtimePvpMain> _main;
    Rows<LobbyRealtimePvpMainTierRewardObj> _tierRewardObjList;
    int32_t _maxPoint = 0;

    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(tierNameLabel);
    Child<Countdown> NAMED(remainTime);
    Child<Label> NAMED(stepRewardProgressLabel);
    Child<ProgressBar> NAMED(tierPointProgressBar);
    Template<LobbyRealtimePvpMainTierRewardObj> NAMED(rewardPattern, Inside(tierPointProgressBar));
    Child<Sprite> NAMED(nextTierSprite, Inside(tierPointProgressBar));
    Child<Object> NAMED(currentTierPointObj, Inside(tierPointProgressBar));
    Child<CommonUnitAnimator> NAMED(leaderUnit, Inside(currentTierPointObj));
};

}  // namespace vyr
