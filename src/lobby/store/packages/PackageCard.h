// What the cards of all packages show: pictures, name, contents, how much is saved, and the time that is
// left.
#pragma once
#include "core/common/DateTime.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class PackageInfo;
class Price;

class PackageCard : public Component {
  protected:
    virtual void ClickBuyBtn() = 0;

    void ShowPackage(const PackageInfo& package);
    void ShowRemainTime(DateTime end);

    Child<Picture> NAMED(bgTexture);
    Child<Object> NAMED(imgObj);
    Child<Picture> NAMED(imgTexture, Inside(imgObj));
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(remainTimeObj);
    Child<Label> NAMED(remainTimeLabel, Inside(remainTimeObj));
    Child<Object> NAMED(efficiencyObj);
    Child<Label> NAMED(efficiencyLabel, Inside(efficiencyObj));
    Child<Object> NAMED(goodColumn);
    Template<Label> NAMED(goodPattern, Inside(goodColumn));
    Child<Label> NAMED(limitLabel);
    Click NAMED(buyButton, &PackageCard::ClickBuyBtn);
    Child<Price> NAMED(price, Inside(buyButton));

  private:
    Rows<Label> _goods;
};

}  // namespace vyr
