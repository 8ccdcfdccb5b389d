// The banners of what is on offer: packages, draws, things to make. A tap leads there.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/common/Enum.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class HomeSlide;

ENUM(LobbyHomeSlideBannerType, int32_t, StepPackage, Package, ActEvent, Gacha, GoodsMake)

struct LobbyHomeBanner {
    LobbyHomeSlideBannerType Type{};
    // ClassId is looked up in a different table for each Type, so it means nothing without it.
    int32_t ClassId = 0, BannerId = 0;
    // Equal values keep the order in which FindBanners added them.
    int32_t Priority = 0;  // the highest comes first
    std::string Name;
};

class LobbyHomeSlideBannerObj : public Component {
  public:
    void Set(const LobbyHomeBanner& banner, std::function<void()> clicked);

  private:
    void ClickSelf() { _clicked(); }

    // Set has to come before the first tap, since calling an empty std::function throws.
    std::function<void()> _clicked;
    Click NAMED(bannerButton, &LobbyHomeSlideBannerObj::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(bannerButton));
    Child<Label> NAMED(nameLabel, Inside(bannerButton));
};

class LobbyHomeSlideBanner : public Component {
  public:
    void RefreshBanner();
    // Needs no banner object, only the player and the loaded tables; the player must be there
    // already.
    static std::vector<LobbyHomeBanner> FindBanners();

  private:
    void ClickBanner(const LobbyHomeBanner& banner);

    // RefreshBanner hands this list to the slide, and each entry gets its content through Set.
    std::vector<Ref<LobbyHomeSlideBannerObj>> _objList;
    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr
