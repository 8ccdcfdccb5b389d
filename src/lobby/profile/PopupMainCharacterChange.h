// Another player leads the team, and stands for it wherever others see it.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class LeaderUnitList;
class UnitInfo;

class PopupMainCharacterChange : public PopupBase {
  public:
    struct Values {
        // May be left empty. It is called just before the popup closes after a change, not on
        // cancel.
        std::function<void(int32_t imgId)> changed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values) { _values = values; }
    void ShowDetail() override;

  private:
    void ClickUnit(const UnitInfo* unit);
    void RefreshMainCharacterTexture();
    void ClickChangeBtn();
    void ResultPlayerSetLeaderUnit();

    Values _values;
    // Null until ShowDetail runs; from then on it keeps pointing at a unit, because ClickUnit
    // ignores null.
    const UnitInfo* _selectUnitInfo = nullptr;

    Child<Sprite> NAMED(mainCharacterTypeBg);
    Child<Picture> NAMED(mainCharacterTexture);
    Child<Label> NAMED(selectCharacterName);
    Child<LeaderUnitList> NAMED(leaders);
    // Cancel and close both drop the choice without an order; only changeButton leads to one.
    Click NAMED(cancelButton, &PopupMainCharacterChange::Close);
    Click NAMED(changeButton, &PopupMainCharacterChange::ClickChangeBtn);
    Click NAMED(closeButton, &PopupMainCharacterChange::Close);
};

}  // namespace vyr
