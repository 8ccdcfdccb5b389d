// Who wants to play: somebody of a platform, or a guest. Only who agrees to the terms can go on.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace vyr {
using namespace engine;

class StartSignIn : public Component {
  public:
    void Show(std::function<void(LoginPlatformType)> chosen);  // None: a guest
    void OnWake() override;

  private:
    void ClickPlatform(int index) { Choose(static_cast<LoginPlatformType>(index + 1)); }
    void ClickGuest() { Choose(LoginPlatformType::None); }
    void Choose(LoginPlatformType platform);
    void ClickTerms();

    std::function<void(LoginPlatformType)> _chosen;
    Child<Label> NAMED(titleLabel);
    Clicks NAMED(platformButtons, 4, &StartSignIn::ClickPlatform);
    Click NAMED(guestButton, &StartSignIn::ClickGuest);
    Child<Toggle> NAMED(agreeToggle);
    Click NAMED(termsButton, &StartSignIn::ClickTerms);
    Child<Label> NAMED(termsLabel, Inside(termsButton));
};

}  // namespace vyr
