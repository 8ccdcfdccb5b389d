// Tries out a unit's level, gear, rank and live level: its stats follow at once. What was chosen goes back to
// the album when the popup closes.
#pragma once
#include "lobby/character/book/UnitPreview.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"
#include "ui/stat/OverallGauge.h"

namespace engine {
class Grid;
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonStatObj2;
class CountChooser;

class PopupCustomStat : public PopupBase {
  public:
    // What the caller hands in. The preview is a copy that the choosers change, and it is also
    // what goes back at the end.
    struct Values {
        UnitPreview preview;
        // Called with the final preview on closing, whether or not anything was changed. It may be
        // empty, and then nothing is reported.
        std::function<void(const UnitPreview&)> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    void ChooseValues();
    // Needs a unit in the preview, which it reads without a check.
    void RefreshStat();
    void ShowOverall();

    Values _values;
    OverallGauge _overallGauge;
    // Where the gauge's next change starts; 0 before the first.
    int32_t _shownOverall = 0;
    Rows<CommonStatObj2> _statObjs;

    Click NAMED(closeButton, &PopupCustomStat::Close);
    // Parent of the rows for level, tier, rank and live level. It has to be laid out again when
    // liveObj is switched on or off.
    Child<Object> NAMED(chooserColumn);
    Child<Object> NAMED(levelObj, Inside(chooserColumn));
    Child<CountChooser> NAMED(levelChooser, Inside(levelObj));
    Child<Object> NAMED(tierObj, Inside(chooserColumn));
    Child<CountChooser> NAMED(tierChooser, Inside(tierObj));
    Child<Label> NAMED(tierZeroLabel, Inside(tierObj));
    Child<Grid> NAMED(tierStarGrid, Inside(tierObj));
    Children<Sprite> NAMED(tierStarSprites, 6, Inside(tierStarGrid));
    Child<Object> NAMED(rankObj, Inside(chooserColumn));
    Child<CountChooser> NAMED(rankChooser, Inside(rankObj));
    Child<Object> NAMED(rankStarObj, Inside(rankObj));
    // Six stars, so a rank above 6 would look the same as 6.
    Children<Sprite> NAMED(rankSprites, 6, Inside(rankStarObj));
    Child<Object> NAMED(liveObj, Inside(chooserColumn));
    Child<CountChooser> NAMED(liveChooser, Inside(liveObj));
    Child<Sprite> NAMED(statOverallProgressSprite);
    Child<Label> NAMED(statOverallLabel);
    Child<Label> NAMED(atkPowerLabel);
    Child<Label> NAMED(defPowerLabel);
    Child<Grid> NAMED(statGrid);
    Template<CommonStatObj2> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr
