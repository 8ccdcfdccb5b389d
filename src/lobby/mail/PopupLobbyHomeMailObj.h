// A mail in the box or in its log: what is in it, why it came, and until when it stays.
#pragma once
#include <functional>
#include <memory>

#include "core/common/DateTime.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;
class MailInstance;

class PopupLobbyHomeMailObj : public Component {
  public:
    using Mail = std::shared_ptr<MailInstance>;

    void Init(std::function<void(const Mail&)> take);
    void Set(const Mail& mail, bool isLog);
    void ShowTime(DateTime now);  // in the box; the log has its date

    // ---- nobody uses these so far ----

    const Mail& GetMail() const { return _mail; }

  private:
    void ClickTake();
    void ShowGood();
    void ShowLogDate();
    std::string Description() const;

    Mail _mail;
    std::function<void(const Mail&)> _take;
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(tierSprite);  // of gear
    Child<Label> NAMED(tierLabel, Inside(tierSprite));
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(descriptionLabel);
    Child<Label> NAMED(expireDateLabel);
    Child<Label> NAMED(lockLabel);

  public:
    Click NAMED(takeButton, &PopupLobbyHomeMailObj::ClickTake);
};

}  // namespace vyr
