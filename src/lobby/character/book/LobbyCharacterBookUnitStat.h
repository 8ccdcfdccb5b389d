// Who the unit is, and how strong at the level, rank and gear that the player tries out.
#pragma once
#include "lobby/character/book/UnitPreview.h"
#include "ui/Rows.h"
#include "ui/stat/OverallGauge.h"

namespace engine {
class Grid;
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonStatObj2;
class CommonUnitIcon;
class LobbyCharacterBookManager;
class UnitFacts;

class LobbyCharacterBookUnitStat : public Component {
  public:
    void Init(LobbyCharacterBookManager* manager, const UnitInfo& unit);
    void StatRefresh();

  private:
    void ShowGrowth();
    Routine CoStatRefresh();
    void ClickPreviewBtn();
    void CloseCustomPopup(const UnitPreview& preview);

    Ref<LobbyCharacterBookManager> _manager;
    // The growth on show. The popup works on a copy, so this changes only when the popup closes.
    UnitPreview _preview;
    Ref<CommonUnitIcon> _icon;
    OverallGauge _overallGauge;
    // The overall that the gauge was last given, and from which its next change starts. It begins
    // at 0, like the gauge after Init.
    int32_t _shownOverall = 0;
    // Holds the running refresh, so that a newer one can stop it.
    RoutineHandle _coStatRefresh;
    // Made in Init from statPattern and filled again on each refresh; the rows themselves are set
    // up just once there.
    Rows<CommonStatObj2> _statObjs;

    Child<Object> NAMED(iconObj);
    Beside<UnitFacts> NAMED(facts);
    Child<Label> NAMED(jpnNameLabel);
    Child<Label> NAMED(currentStatLabel);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(defLabel);
    Child<Sprite> NAMED(overallProgressSprite);
    Child<Label> NAMED(overallLabel);
    Child<Grid> NAMED(statGrid);
    Template<CommonStatObj2> NAMED(statPattern, Inside(statGrid));
    Click NAMED(previewButton, &LobbyCharacterBookUnitStat::ClickPreviewBtn);
};

}  // namespace vyr
