// The player's own offers, page by page: what is in them, and how long they last. The store sells them.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
struct RewardGoodFixed;

// One line of a page's goods: an icon, a name and a count.
class PopupPackagePopupRewardObj : public Component {
  public:
    void Set(const RewardGoodFixed& good);

  private:
    // Empty until the first Set, then reused for other goods.
    Ref<CommonItemIcon> _icon;
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
};

class PopupPackagePopup : public PopupBase {
  public:
    // What the caller hands over. The popup keeps a copy and changes it as pages turn and
    // callbacks are used up.
    struct Values {
        // Needs at least one entry. The shared pointers keep the offers alive even if the player's
        // list drops them.
        std::vector<std::shared_ptr<PackagePopupInstance>> offers;
        int index = 0;                         // the page that shows first
        std::function<void(int32_t)> focused;  // with the package that was seen last
        std::function<void()> closed;
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void AfterCloseDetail() override;

  private:
    void Refresh();
    Routine CoRemainTimeCheck();
    // Adds to the index without a check. The callers pass -1 or 1, and Refresh hides the button
    // that would leave the list.
    void Turn(int pages);
    void ClickPrevBtn() { Turn(-1); }
    void ClickNextBtn() { Turn(1); }
    void ClickStore();

    Values _values;
    // The one running countdown. ShowDetail replaces it and CloseDetail stops it.
    RoutineHandle _coRemainTimeCheck;
    Rows<PopupPackagePopupRewardObj> _rewards;
    // One dot for each offer, with the current page's dot in another picture.
    Rows<Sprite> _dots;

    Child<Label> NAMED(titleLabel);
    Child<Picture> NAMED(bgTexture);
    Child<Label> NAMED(remainTimeLabel);
    Child<Grid> NAMED(rewardGrid);
    Template<PopupPackagePopupRewardObj> NAMED(rewardPattern, Inside(rewardGrid));
    Child<Grid> NAMED(dotGrid);
    Template<Sprite> NAMED(dotPattern, Inside(dotGrid));
    Click NAMED(prevButton, &PopupPackagePopup::ClickPrevBtn);
    Click NAMED(nextButton, &PopupPackagePopup::ClickNextBtn);
    Click NAMED(storeButton, &PopupPackagePopup::ClickStore);
    Click NAMED(closeButton, &PopupPackagePopup::Close);
};

}  // namespace vyr
