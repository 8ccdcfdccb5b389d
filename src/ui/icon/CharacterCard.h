// What the cards of players and coaches have in common: portrait, frame, rank; below them the name, health
// and pieces.
#pragma once
#include "ui/icon/CommonIcon.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CharacterCard : public CommonIcon {
  public:
    void SetRank(int32_t rank);
    void SetHealth(int32_t health);  // 0 to 100
    void SetHave(bool isOwned);      // otherwise it is grey, says so, and has no stars
    void SetNew(bool isNew);
    void SetSelect(bool isSelected);  // chosen
    void SetShowPieceProgressObj(bool isShown);

    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(emptySprite, StartsOff);
    Child<Sprite> NAMED(frameSprite);
    Child<Sprite> NAMED(selectSprite, StartsOff);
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

  protected:
    // With the parts of its own that an empty place lacks.
    void ShowEmpty(bool isEmpty, std::initializer_list<Object*> parts);

  private:
    bool _isEmpty = true, _showsPieces = true;
};

}  // namespace vyr
