// What the device does beside showing the game. Without a window its answers are kept to be read.
#pragma once
#include <string>
#include <vector>

#include "engine/Engine.h"

namespace engine {

class Device : public Service {
  public:
    static constexpr int NeverSleep = -1;

    // Seconds without a touch until the screen may go dark.
    int SleepTimeout() const { return _sleepTimeout; }
    void SetSleepTimeout(int seconds);

    bool IsOnline() const { return _isOnline; }  // the game's own server is always within reach
    void SetOnline(bool isOnline) { _isOnline = isOnline; }

    static std::string Id();  // the same for every start on this machine; tells nothing about it

    void OpenUrl(const std::string& url);  // ArgumentError for what is no web address
    // There is nobody here to share with: the text goes to the clipboard.
    void Share(const std::string& title, const std::string& text);
    const std::vector<std::string>& Requests() const { return _requests; }  // what was opened and shared

  private:
    int _sleepTimeout = 0;  // as the device is set
    bool _isOnline = true;
    std::vector<std::string> _requests;
};

}  // namespace engine
