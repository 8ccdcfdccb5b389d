// What all opened titles bring together, whether they are on show or not.
#pragma once
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class PopupPlayerProfileTitleTotalStatObj : public Component {
  public:
    Child<Sprite> NAMED(imgSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(plusLabel);
};

class PopupPlayerProfileTitleTotalStat : public PopupBase {
  public:
    void ShowDetail() override;

  private:
    Rows<PopupPlayerProfileTitleTotalStatObj> _rows;

    Child<Grid> NAMED(objGrid);
    Template<PopupPlayerProfileTitleTotalStatObj> NAMED(statPattern, Inside(objGrid));
    Click NAMED(closeButton, &PopupPlayerProfileTitleTotalStat::Close);
};

}  // namespace vyr
