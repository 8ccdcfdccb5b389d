// How a match against another player ended, and what that means for the season.
#pragma once
#include <functional>

#include "match/result/BattleOutcome.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class PopupBattlePvPResultNormal;
class PopupBattlePvPResultRealTime;

class PopupBattlePvPResult : public PopupBase {
  public:
    struct Values {
        const BattleOutcome* outcome = nullptr;  // which outlives the popup
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void SetScore();
    Routine CoPlaySounds();

    Values _values;

    Child<Sprite> NAMED(resultSprite);
    Child<Label> NAMED(reasonLabel);  // of an early end
    Children<Label> NAMED(teamNameLabels, 2);
    Children<Label> NAMED(lastPointScoreLabels, 2);
    Children<Sprite> NAMED(mySetScoreSprites, 2);
    Children<Sprite> NAMED(enemySetScoreSprites, 2);
    Child<PopupBattlePvPResultNormal> NAMED(resultNormal, StartsOff);
    Child<PopupBattlePvPResultRealTime> NAMED(resultRealTime, StartsOff);
    Child<Object> NAMED(schools);  // of a match that counts for no season
    Children<Picture> NAMED(schoolTextures, 2, Inside(schools));
    Click NAMED(okButton, &PopupBattlePvPResult::Close);
};

// Points and place in the league.
class PopupBattlePvPResultNormal : public Component {
  public:
    void Show(const BattleOutcome& outcome);

  private:
    void ShowPoints(int32_t before, int32_t now);
    void ShowRank(int32_t before, int32_t now);

    Child<Picture> NAMED(mySchoolTexture);
    Child<Label> NAMED(pointLabel);
    Child<Sprite> NAMED(pointChangeSprite);
    Child<Label> NAMED(pointDiffLabel);
    Child<Label> NAMED(rankLabel);
    Child<Sprite> NAMED(rankChangeSprite);
    Child<Label> NAMED(rankDiffLabel);
};

// The tier of live matches, and its points.
class PopupBattlePvPResultRealTime : public Component {
  public:
    void Show(const BattleOutcome& outcome);

  private:
    void ShowTier(int32_t tierIndex, const std::string& icon);
    void ShowPoint(int32_t point, bool isTopTier);
    void ShowChange(const std::string& text, const char* arrow);  // none: no arrow

    Child<Sprite> NAMED(tierSprite);
    Child<Label> NAMED(tierNameLabel);
    Child<Label> NAMED(pointLabel);
    Child<Sprite> NAMED(pointChangeSprite);
    Child<Label> NAMED(pointChangeLabel);
};

}  // namespace vyr
