// The coach itself: figure, portrait, name, school, stars, and what it does for the squad.
#pragma once
#include <optional>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CoachInstance;
class CommonCoachIcon;
class CommonUnitAnimator;
class LobbyCoachManager;
class OverallRise;

class LobbyCoachBase : public Component {
  public:
    void Init(LobbyCoachManager* manager);
    void Refresh();
    // What it does with so much experience. prevOverall: from where its strength has risen.
    void ShowExp(int32_t exp, std::optional<int32_t> prevOverall = {});
    void HoldFigure(bool isHeld);  // it stands still, for a show

  private:
    void ClickCoachFavoriteBtn();

    Ref<LobbyCoachManager> _manager;
    Ref<CommonCoachIcon> _thumbIcon;

    Child<Sprite> NAMED(characterBgSprite);  // below its feet, in the colours of its kind
    Child<CommonUnitAnimator> NAMED(commonUnitAnimator);
    Child<Object> NAMED(infoObj);
    Child<Object> NAMED(iconObj, Inside(infoObj));
    Child<Label> NAMED(nameLabel, Inside(infoObj));
    Child<Label> NAMED(schoolLabel, Inside(infoObj));
    Children<Sprite> NAMED(rankSprites, 6, Inside(infoObj));
    Child<Picture> NAMED(schoolTexture, Inside(infoObj));
    Click NAMED(coachFavoriteBtn, &LobbyCoachBase::ClickCoachFavoriteBtn);
    Child<Sprite> NAMED(coachFavoriteBtnSprite, Inside(coachFavoriteBtn));
    Child<Label> NAMED(buffTextLabel);

  public:
    Child<Object> NAMED(levelUpObj);
    Child<OverallRise> NAMED(coachOverall);
};

}  // namespace vyr
