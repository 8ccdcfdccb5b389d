/*
 * Counts down to the server's shutdown: a frame step calls Tick about once a second, which shows
 * or renews a notice by the time left, and at the end disconnects and offers a restart. The time
 * of the last notice, shared by all methods, spaces the notices out.
 */
#include "net/ServerQuitCountdown.h"

#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "net/NetworkManager.h"

namespace vyr {

void ServerQuitCountdown::Start(DateTime quitDate) {
    // Two minutes back is more than any gap that Tick asks for, so the first notice need not wait.
    _lastNotice = InfoManager::Now().AddMinutes(-2);
    _steps.Start(_step, [this, quitDate, waited = 0.f](float delta) mutable {
        waited += delta;
        if (waited < 1) return true;
        waited = 0;
        return Tick(quitDate);
    });
}

bool ServerQuitCountdown::Tick(DateTime quitDate) {
    DateTime now = InfoManager::Now();
    if (now >= quitDate) {
        _net.Disconnect(DisconnectType::Force);
        _host.CloseLoading();
        _host.HideTopSlide();
        _host.ShowCommonPopup(
            LanguageManager::GetText(LanguageKey::ServerQuit), [this] { _host.RestartGame(); }, nullptr, 2);
        return false;
    }
    double left = (quitDate - now).TotalMinutes();
    double since = (now - _lastNotice).TotalMinutes();
    // Cut off, not rounded: 4.9 minutes left are shown as 4.
    int32_t minutes = static_cast<int32_t>(left);
    std::string text = LanguageManager::GetText(LanguageKey::ServerQuitRemainTime, minutes);
    if (_host.IsTopSlidePlaying()) {
        // A running slide gets a new text only in the last five minutes, more than a minute after
        // the last one, and not with 0 minutes, so the final minute keeps the text before it.
        if (left > 5 || minutes == 0 || since <= 1) return true;
        _host.RefreshTopSlide(text);
        _lastNotice = now;
    } else if (left <= 5) {
        Notice(text, true);
    } else if (left <= 10 ? since > 0.5 : left <= 30 && since > 1) {
        // Up to 10 minutes before the end a notice follows after half a minute, up to 30 after a
        // whole one, and earlier there is none. With 0.6 minutes since the last, 7 minutes left
        // show one and 20 don't.
        Notice(text, false);
    }
    return true;
}

void ServerQuitCountdown::Notice(const std::string& text, bool isInfinite) {
    _host.ShowTopSlide(text, isInfinite);
    _lastNotice = InfoManager::Now();
}

}  // namespace vyr
