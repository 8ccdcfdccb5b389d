// Chooses a clan's mark and the colour of its shield.
//
//   PopupManager::Show<PopupClanMark>({.mark = clan->Mark, .chosen = Bound(this, &Page::SetMark)});
#pragma once
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class ClanMark;
class PopupClanMarkObj;

class PopupClanMark : public PopupBase {
  public:
    struct Values {
        int32_t mark = 0;  // with its colour
        std::function<void(int32_t mark)> chosen;
    };
    void SetDetail(const Values& values) { _values = values; }
    void ShowDetail() override;

  private:
    void Select(int32_t mark);
    void ClickOkBtn();

    Values _values;
    Rows<PopupClanMarkObj> _marks, _colors;

    Child<Grid> NAMED(markGrid);
    Template<PopupClanMarkObj> NAMED(markPattern, Inside(markGrid));
    Child<Grid> NAMED(colorGrid);
    Template<PopupClanMarkObj> NAMED(colorPattern, Inside(colorGrid));
    Click NAMED(cancelButton, &PopupClanMark::Close);
    Click NAMED(okButton, &PopupClanMark::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanMark::Close);
};

// One to choose from: a shield with its mark, or only with a colour.
class PopupClanMarkObj : public Component {
  public:
    void Set(int32_t mark, bool isSelected, std::function<void()> clicked);

    void OnWake() override;

  private:
    std::function<void()> _clicked;

    Beside<TouchBox> NAMED(_touches);
    Child<ClanMark> NAMED(clanMark);
    Child<Sprite> NAMED(selectSprite, StartsOff);
};

}  // namespace vyr
