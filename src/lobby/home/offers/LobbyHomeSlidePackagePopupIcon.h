// Offers that something in the game has opened for this player, each with the time that is left. New ones
// open by themselves once.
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
    const Offer& PackagePopup() const { return _offer; }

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
    void PackagePopupRemainTimeCheck();                    // once a second
    void AutoShowPackagePopup(std::function<void()> end);  // the new ones, one after the other

    void OnWake() override;

  private:
    void ClickOffer(int index);
    void MoveScroll(int32_t classId);

    std::vector<Ref<LobbyHomePackagePopupObj>> _objList;
    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr
