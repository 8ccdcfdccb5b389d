#include "ui/pieces/Countdown.h"

#include <cmath>

#include "client/ClientHost.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/load/InfoManager.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::Countdown)

namespace vyr {

TimeSpan Countdown::Left() const {
    DateTime now = InfoManager::Now();
    return now < _end ? _end - now : TimeSpan();
}

void Countdown::Start(DateTime end, std::function<void()> finished) {
    _end = end;
    _finished = std::move(finished);
    _isRunning = true;
    _shownSeconds = -1;
    Refresh();
}

void Countdown::Stop() {
    _isRunning = false;
    _finished = nullptr;
}

// It rests while a lost connection comes back: who hears of its end asks the server.
void Countdown::OnStep() {
    bool isCut = MyPlayer() && !ClientHost::Get().IsLoginComplete();
    if (_isRunning && !isCut) Refresh();
}

void Countdown::Refresh() {
    TimeSpan left = Left();
    int64_t seconds = int64_t(std::ceil(left.TotalSeconds()));
    if (std::exchange(_shownSeconds, seconds) != seconds) {
        _label->SetText(Write ? Write(left)
                              : TimeTexts::GetRemainTimeString(left, showTextIdx, showHourMinutes));
    }
    if (InfoManager::Now() <= _end) return;  // what has an end lasts until it is over
    _isRunning = false;
    if (std::function<void()> finished = std::exchange(_finished, nullptr)) finished();
}

}  // namespace vyr
