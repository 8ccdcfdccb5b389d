// The card of a coach: portrait, level, rank; below it the name and pieces.
//
//   auto* icon = MakeIcon<CommonCoachIcon>(iconObj, 30, 0.7f, false, [this] { OpenCoach(); });
//   icon->Set(coach, true);
#pragma once
#include <memory>

#include "ui/icon/CommonIcon.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CoachInfo;
class CoachInstance;

class CommonCoachIcon : public CommonIcon {
  public:
    std::shared_ptr<const CoachInstance> Coach;  // none for an empty place, and where only a class is shown
    const CoachInfo* Info = nullptr;

    void Init(int depth, float scale, bool isDrag, std::function<void()> clickAction);
    void SetClickAction(std::function<void()> action);

    void Set(std::shared_ptr<const CoachInstance> coach, bool showBuffLabel);  // none: an empty place
    void Set(const CoachInfo* info, int32_t totalExp, int32_t rank, int32_t piece, bool showBuffLabel);
    void SetRank(int32_t rank);
    void SetHealth(int32_t health);  // 0 to 100
    void SetHave(bool isOwned);      // otherwise it is grey, says so, and has no stars
    void SetNew(bool isNew);
    void SetSelect(bool isSelected);
    void SetShowPieceProgressObj(bool isShown);

    Child<Sprite> NAMED(bgSprite);
    Child<Picture> NAMED(imgTexture);
    Child<Sprite> NAMED(emptySprite, StartsOff);
    Child<Sprite> NAMED(frameSprite);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Object> NAMED(topLeftObj);
    Child<Sprite> NAMED(coachSprite, Inside(topLeftObj));
    Child<Label> NAMED(coachLabel, Inside(topLeftObj));
    Child<Object> NAMED(bottomLeftObj);
    Child<Sprite> NAMED(levelBgSprite, Inside(bottomLeftObj));
    Child<Label> NAMED(levelLabel, Inside(bottomLeftObj));
    Child<Object> NAMED(bottomRightObj);
    Child<Label> NAMED(buffLabel, Inside(bottomRightObj));
    Child<Object> NAMED(rankGridObj);
    Children<Sprite> NAMED(rankSprites, 6, Inside(rankGridObj));
    Child<Object> NAMED(notHaveObj, StartsOff);
    Child<Sprite> NAMED(notHaveSprite, Inside(notHaveObj));
    Child<Label> NAMED(notHaveLabel, Inside(notHaveObj));
    Child<Sprite> NAMED(newSprite, StartsOff);
    Child<Sprite> NAMED(selectCheckSprite, StartsOff);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(healthProgressObj, StartsOff);
    Child<ProgressBar> NAMED(healthProgressBar, Inside(healthProgressObj));
    Child<Object> NAMED(pieceProgressObj);
    Child<ProgressBar> NAMED(pieceProgressBar, Inside(pieceProgressObj));
    Child<Object> NAMED(pieceCountObj, Inside(pieceProgressObj));
    Child<Label> NAMED(pieceCountLabel, Inside(pieceCountObj));

  protected:
    void ClickSelf() override;

  private:
    void ShowEmpty(bool isEmpty);

    std::function<void()> _clickAction;
};

}  // namespace vyr
