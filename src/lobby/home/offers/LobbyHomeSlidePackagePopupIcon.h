// Offers that something in the game has opened for this player, each with the time that is left.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class HomeSlide;

class LobbyHomePackagePopupObj : public Component {
  public:
    using Offer = std::shared_ptr<PackagePopupInstance>;

    void Set(Offer offer, std::function<void()> clicked);
    void Refresh();  // its time
    const PackagePopupInstance& Offered() const { return *_offer; }

  private:
    void ClickSelf() { _clicked(); }

    Offer _offer;
    std::function<void()> _clicked;
    Click NAMED(offerButton, &LobbyHomePackagePopupObj::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(offerButton));
    Child<Label> NAMED(nameLabel, Inside(offerButton));
    Child<Label> NAMED(remainTimeLabel, Inside(offerButton));
};

class LobbyHomeSlidePackagePopupIcon : public Component {
  public:
    void Refresh();
    void PackagePopupRemainTimeCheck();  // once a second

    void OnWake() override;

  private:
    std::vector<Ref<LobbyHomePackagePopupObj>> _objList;
    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr
