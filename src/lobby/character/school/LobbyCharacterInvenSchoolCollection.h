// The third tab of the players' list: the schools, and how far each is collected. A tap opens one of them.
#pragma once
#include "lobby/character/school/SchoolProgress.h"
#include "ui/Rows.h"

namespace engine {
class Grid;
class Label;
class Picture;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class LobbyCharacterInvenSchoolCollectionDetail;

class LobbyCharacterInvenSchoolCollectionListObj : public Component {
  public:
    void Set(const SchoolCollectionInfo& info, std::function<void()> clickAction);

  private:
    void ClickSelf() { _clickAction(); }

    std::function<void()> _clickAction;

    Beside<TouchBox> NAMED(_touches);
    Child<Picture> NAMED(imgTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(rankProgressLabel);
    Child<ProgressBar> NAMED(rankProgressBar);

  public:
    void OnWake() override;
};

class LobbyCharacterInvenSchoolCollection : public Component {
  public:
    void Show();  // its list
    bool ShowList();  // false: it shows already
    void ShowDetail(const SchoolCollectionInfo& info);

  private:
    Rows<LobbyCharacterInvenSchoolCollectionListObj> _objList;

    Child<ScrollView> NAMED(schoolCollectionList);
    Child<Grid> NAMED(objGrid, Inside(schoolCollectionList));
    Template<LobbyCharacterInvenSchoolCollectionListObj> NAMED(objPattern, Inside(objGrid));
    Child<LobbyCharacterInvenSchoolCollectionDetail> NAMED(schoolCollectionDetail, StartsOff);
};

}  // namespace vyr
