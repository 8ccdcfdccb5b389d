// The card of a coach: portrait, level, rank; below it the name and pieces.
//
//   auto* icon = MakeIcon<CommonCoachIcon>(iconObj, 30, 0.7f, false, [this] { OpenCoach(); });
//   icon->Set(coach, true);
#pragma once
#include <memory>

#include "ui/figure/TeamColors.h"
#include "ui/icon/CharacterCard.h"

namespace vyr {

class CoachInfo;
class CoachInstance;

class CommonCoachIcon : public CharacterCard {
  public:
    std::shared_ptr<const CoachInstance> Coach;  // none for an empty place, and where only a class is shown
    const CoachInfo* Info = nullptr;
    Uniform Shirt;  // of who is shown next

    void Init(int depth, float scale, bool isDrag, std::function<void()> clickAction);
    void SetClickAction(std::function<void()> action);

    // None: an empty place. In a squad he wears the colours of its school.
    void Set(std::shared_ptr<const CoachInstance> coach, bool showBuffLabel, int32_t deckSchoolId = 0);
    void Set(const CoachInfo* info, int32_t totalExp, int32_t rank, int32_t piece, bool showBuffLabel);

    Child<Picture> NAMED(imgTexture);
    Child<Object> NAMED(topLeftObj);
    Child<Sprite> NAMED(coachSprite, Inside(topLeftObj));
    Child<Label> NAMED(coachLabel, Inside(topLeftObj));
    Child<Object> NAMED(bottomLeftObj);
    Child<Sprite> NAMED(levelBgSprite, Inside(bottomLeftObj));
    Child<Label> NAMED(levelLabel, Inside(bottomLeftObj));
    Child<Object> NAMED(bottomRightObj);
    Child<Label> NAMED(buffLabel, Inside(bottomRightObj));
    Child<Object> NAMED(pieceCountObj, Inside(pieceProgressObj));
    Child<Label> NAMED(pieceCountLabel, Inside(pieceCountObj));

  protected:
    void ClickSelf() override;

  private:
    void ShowEmpty(bool isEmpty);

    std::function<void()> _clickAction;
};

}  // namespace vyr
