// The card of a package that goes on giving, step by step.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class Badge;
class Price;
class StepPackageInfo;

class LobbyStoreStepPackageObj : public Component {
  public:
    using BuyAction = std::function<void(const StepPackageInfo&)>;
    void Init(BuyAction buyAction) { _buyAction = std::move(buyAction); }
    void Set(const StepPackageInfo& info);

  private:
    void ClickBuyBtn() { _buyAction(*_stepPackage); }

    const StepPackageInfo* _stepPackage = nullptr;
    BuyAction _buyAction;

    Child<Picture> NAMED(bgTexture);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(textObj);
    Child<Label> NAMED(textLabel, Inside(textObj));  // what it gives, in a few words
    Child<Label> NAMED(limitLabel);
    Click NAMED(buyButton, &LobbyStoreStepPackageObj::ClickBuyBtn);
    Child<Label> NAMED(buyLabel, Inside(buyButton));
    Child<Price> NAMED(price, Inside(buyButton));
    Click NAMED(claimButton, &LobbyStoreStepPackageObj::ClickBuyBtn);  // a reward waits
    Child<Badge> NAMED(newBadge);
};

}  // namespace vyr
