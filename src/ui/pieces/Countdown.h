// A label that counts down to a moment of the server's time, as long as the server can be asked.
//
//   Child<Countdown> NAMED(remainTime);
//   remainTime->Start(schedule->EndDate, [this] { Refresh(); });
#pragma once
#include <functional>

#include "core/common/DateTime.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class Countdown : public Component {
  public:
    // `finished` is called once when the moment is over, also when it was already.
    void Start(DateTime end, std::function<void()> finished = nullptr);
    void Stop();  // the text stays
    TimeSpan Left() const;

    // How the rest is written; an own text may stand around it.
    int showTextIdx = Authored("showTextIdx", 0);
    bool showHourMinutes = Authored("showHourMinutes", false);
    std::function<std::string(TimeSpan left)> Write;

    void OnStep() override;

  private:
    void Refresh();

    Beside<Label> NAMED(_label);
    DateTime _end;
    std::function<void()> _finished;
    int64_t _shownSeconds = -1;
    bool _isRunning = false;
};

}  // namespace vyr
