// What a school has reached in a season.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

struct OnAirGameSeasonSchoolRecord;

class PopupOnAirSeasonRecordSchoolObj : public Component {
  public:
    // The ranking counts from 1. The record is read during the call and not kept.
    void Set(int ranking, const OnAirGameSeasonSchoolRecord& record);

  private:
    Child<Sprite> NAMED(rankingSprite);
    Child<Label> NAMED(rankingLabel);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolNameLabel);
    Child<Label> NAMED(pointLabel);
    Child<Label> NAMED(winLabel);
    Child<Label> NAMED(loseLabel);
    // Wins as a percentage of wins plus losses.
    Child<Label> NAMED(winRateLabel);
    Child<Label> NAMED(setRateLabel);
    // Points scored for each point conceded, with three decimals; setRateLabel does the same with
    // sets.
    Child<Label> NAMED(scoreRateLabel);
};

}  // namespace vyr
