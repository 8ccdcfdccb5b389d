// A small icon on the home screen that follows one kind of schedule: it shows what runs now until that ends,
// then what comes next, and is hidden in between.
#pragma once
#include <optional>
#include <string>

#include "core/common/DateTime.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyHomeScheduleIcon : public Component {
  public:
    void Check();  // once a second

    // What lasts for fifty years or more has no end that is worth telling.
    static void ShowRemainTime(Label& label, DateTime end, bool showHourMinutes = false);

  protected:
    struct Offer {
        uint32_t Id = 0;
        DateTime Start, End;
        std::string Picture, Name;  // the path of the picture
        int32_t Left = 0, Max = 0;  // how often it can be bought; without Max there is no limit
    };
    virtual std::optional<Offer> FindOffer() const = 0;
    virtual bool IsDone() const { return false; }  // the player has had all of it
    virtual void Open(const Offer& offer) = 0;

    Click NAMED(iconButton, &LobbyHomeScheduleIcon::ClickSelf);

  private:
    void Show();
    void ClickSelf();

    std::optional<Offer> _offer;
    std::string _picture;  // on the icon: it is made anew each time that it is loaded

    Child<Picture> NAMED(imgTexture, Inside(iconButton));
    Child<Label> NAMED(nameLabel, Inside(iconButton));
    Child<Label> NAMED(remainTimeLabel, Inside(iconButton));
    Child<Widget> NAMED(remainCntObj, Inside(iconButton));
    Child<Label> NAMED(remainCntLabel, Inside(remainCntObj));
};

// A draw that can be bought a few times.
class LobbyHomeBillingGachaObj : public LobbyHomeScheduleIcon {
  protected:
    std::optional<Offer> FindOffer() const override;
    void Open(const Offer& offer) override;
};

// A package with a draw.
class LobbyHomePackageGachaObj : public LobbyHomeScheduleIcon {
  protected:
    std::optional<Offer> FindOffer() const override;
    void Open(const Offer& offer) override;
};

// The serve game, with the points that let the player play.
class LobbyHomeMiniGachaGameObj : public LobbyHomeScheduleIcon {
  public:
    void OnEnable() override;

  protected:
    std::optional<Offer> FindOffer() const override;
    void Open(const Offer& offer) override;

  private:
    Child<ProgressBar> NAMED(pointProgress, Inside(iconButton));
};

// The missions of an event.
class LobbyHomeMissionEventQuestIcon : public LobbyHomeScheduleIcon {
  public:
    void OnWake() override;

  protected:
    std::optional<Offer> FindOffer() const override;
    bool IsDone() const override;
    void Open(const Offer& offer) override;
};

}  // namespace vyr
