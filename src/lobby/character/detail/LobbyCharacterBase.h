// The unit itself: figure, name, school, stars and stats, and what is marked or changed with one tap.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitAnimator;
class CommonUnitIcon;
class LobbyCharacterBaseStat;
class LobbyCharacterManager;
class UnitInstance;

class LobbyCharacterBase : public Component {
  public:
    void Init(LobbyCharacterManager* manager);
    void RefreshUnit(bool isUseTween);
    void HoldFigure(bool isHeld);  // it stands still, for a show

    void OnLateStep() override;

  private:
    void RefreshMarks(const UnitInstance& unit);
    void ShowFigure(const UnitInstance& unit);
    void JumpIn();
    void ClickUnitLockBtn();
    void ClickUnitFavoriteBtn();
    void ClickUnitModelChangeBtn();
    void ClickStatDetailBtn();

    Ref<LobbyCharacterManager> _manager;
    Ref<CommonUnitIcon> _icon;
    uint64_t _shownUnitId = 0;

    Child<Sprite> NAMED(baseSprite);  // below its feet, in the colours of its kind
    Child<CommonUnitAnimator> NAMED(unitAnimator);
    Child<Sprite> NAMED(ballSpin);  // around the ball that turns on his finger
    Child<Sprite> NAMED(ball);
    Child<Object> NAMED(infoObj);
    Child<Object> NAMED(iconObj, Inside(infoObj));
    Child<Label> NAMED(nameLabel, Inside(infoObj));
    Child<Picture> NAMED(schoolTexture, Inside(infoObj));
    Child<Label> NAMED(schoolLabel, Inside(infoObj));
    Children<Sprite> NAMED(rankStars, 6, Inside(infoObj));
    Click NAMED(lockButton, &LobbyCharacterBase::ClickUnitLockBtn);
    Child<Sprite> NAMED(lockSprite, Inside(lockButton));
    Click NAMED(favoriteButton, &LobbyCharacterBase::ClickUnitFavoriteBtn);
    Child<Sprite> NAMED(favoriteSprite, Inside(favoriteButton));
    Click NAMED(modelChangeButton, &LobbyCharacterBase::ClickUnitModelChangeBtn);
    Child<Sprite> NAMED(modelChangeSprite, Inside(modelChangeButton));

  public:
    Child<LobbyCharacterBaseStat> NAMED(stat);
    Child<Object> NAMED(statUpPanel);  // gains float up here

  private:
    Click NAMED(statDetailButton, &LobbyCharacterBase::ClickStatDetailBtn);
};

}  // namespace vyr
