// The packages of a bundle: each of them can be taken once a day while the bundle lasts.
#pragma once
#include <functional>

#include "data/tables/BundlePackageInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class Badge;
struct Gains;

// A row of the popup. It holds its index and its lock, and leaves the checks of date and record to
// the popup.
class PopupBundlePackageObj : public Component {
  public:
    // Must come before the first click, as ClickBuy calls the action without checking that it is
    // set.
    void Init(std::function<void(uint8_t)> buyAction);
    void Set(const BundlePackageInfo::Package& package, bool isLock);

  private:
    void ClickBuy();

    uint8_t _index = 0;
    bool _isLock = false;  // it was taken
    std::function<void(uint8_t)> _buyAction;
    // The lines that name the goods, made from goodPattern and filled anew by Set.
    Rows<Label> _goods;

    Child<Picture> NAMED(packageTexture);
    Child<Object> NAMED(goodColumn);
    Template<Label> NAMED(goodPattern, Inside(goodColumn));
    Child<Object> NAMED(lockObj);
    Click NAMED(buyButton, &PopupBundlePackageObj::ClickBuy);
    Child<Label> NAMED(buyLabel, Inside(buyButton));
    Child<Badge> NAMED(newBadge);
};

// Owns the rows and the id they are drawn from. The schedule and the record are looked up afresh
// when needed, not kept.
class PopupBundlePackage : public PopupBase {
  public:
    struct Values {
        uint32_t scheduleId = 0;
        // May be empty. CloseDetail calls it once and clears it.
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void RefreshPackage();
    void BuyPackage(uint8_t index);
    void ResultBuy(const Gains& gains);

    Values _values;
    Rows<PopupBundlePackageObj> _objs;

    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupBundlePackage::Close);
    Child<Label> NAMED(subtitleLabel);
    Child<Object> NAMED(packageRow);
    Template<PopupBundlePackageObj> NAMED(objPref, Inside(packageRow));
};

}  // namespace vyr
