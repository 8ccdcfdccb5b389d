// A running event on the home screen, with the way to it. Until its content has opened it is locked.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyHomeEventIcon : public Component {
  public:
    void Init();
    void UpdateSchedule();                                // once a second
    bool HasEvent() const { return _event.has_value(); }  // also one that has ended meanwhile
    bool IsRunning() const;
    DateTime StartDate() const { return _event ? _event->Start : DateTime(); }

    void IsShowUnlockEffectCheck();  // its content has opened since the player was here last: shows it
    bool IsShowUnlockEffectPlaying() const { return _coUnlock.IsRunning(); }

  protected:
    struct Event {
        uint32_t Id = 0;
        DateTime Start, End;
        int32_t BannerId = 0;
        std::string Name;
    };
    virtual std::optional<Event> FindEvent() = 0;  // the one that runs and has a banner
    virtual void Open() = 0;

  private:
    void Show();
    void ShowLocked(bool isLocked);
    void ClickSelf();

    std::optional<Event> _event;  // the last one that was found
    bool _isOpen = false;
    RoutineHandle _coUnlock;

    Click NAMED(iconButton, &LobbyHomeEventIcon::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(iconButton));
    Child<Label> NAMED(nameLabel, Inside(iconButton));
    Child<Widget> NAMED(remainTimeObj, Inside(iconButton));
    Child<Label> NAMED(remainTimeLabel, Inside(remainTimeObj));
    Child<Widget> NAMED(lockObj, Inside(iconButton));
    Child<Label> NAMED(openConditionLabel, Inside(lockObj));
};

class LobbyHomeEventStageIcon : public LobbyHomeEventIcon {
  protected:
    std::optional<Event> FindEvent() override;
    void Open() override;

  private:
    std::shared_ptr<EventStageScheduleInstance> _schedule;
};

class LobbyHomeActEventIcon : public LobbyHomeEventIcon {
  protected:
    std::optional<Event> FindEvent() override;
    void Open() override;

  private:
    std::shared_ptr<ActEventScheduleInstance> _schedule;
};

}  // namespace vyr
