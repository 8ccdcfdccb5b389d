// All steps of a collection, the highest first: how much it takes, and what it brings.
#pragma once
#include "lobby/character/school/SchoolProgress.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class PopupSchoolCollectionDetailObj : public Component {
  public:
    void Set(const SchoolCollectionInfo::CollectStep& step, bool isOn);

  private:
    Beside<Sprite> NAMED(bgSprite);
    Child<Label> NAMED(rateLabel);
    Child<Sprite> NAMED(checkSprite);
    Child<Sprite> NAMED(statSprite);
    Child<Label> NAMED(statLabel);
};

class PopupSchoolCollectionDetail : public PopupBase {
  public:
    struct Values {
        const SchoolCollectionInfo* info = nullptr;
        SchoolProgress::CollectType type{};
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    int _lastOnIndex = 0;  // the step that is reached, or the first one to reach
    Rows<PopupSchoolCollectionDetailObj> _objList;

    Click NAMED(closeButton, &PopupSchoolCollectionDetail::Close);
    Child<Label> NAMED(totalStatLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupSchoolCollectionDetailObj> NAMED(objPattern, Inside(objGrid));
};

}  // namespace vyr
