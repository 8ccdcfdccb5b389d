// Tries out a coach's level and rank: what the coach does for a squad follows at once. What was chosen goes
// back to the album when the popup closes.
#pragma once
#include "ui/popup/PopupBase.h"
#include "ui/stat/OverallGauge.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CoachInfo;
class CountChooser;

class PopupCoachCustomStat : public PopupBase {
  public:
    struct Values {
        const CoachInfo* coach = nullptr;
        int32_t level = 1, rank = 1;
        std::function<void(int32_t level, int32_t rank)> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    void ChooseValues();
    void RefreshStat();
    void ShowOverall();

    Values _values;
    OverallGauge _overallGauge;
    int32_t _shownOverall = 0;

    Click NAMED(closeButton, &PopupCoachCustomStat::Close);
    Child<CountChooser> NAMED(levelChooser);
    Child<CountChooser> NAMED(rankChooser);
    Child<Object> NAMED(rankStarObj);
    Children<Sprite> NAMED(rankSprites, 6, Inside(rankStarObj));
    Child<Sprite> NAMED(overallProgressSprite);
    Child<Label> NAMED(overallLabel);
    Child<Label> NAMED(detailLabel);
};

}  // namespace vyr
