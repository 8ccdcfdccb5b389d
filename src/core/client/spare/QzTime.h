// Asks an internet time server for the present time. Its address is set in the layout of this class.
#pragma once
#include <atomic>
#include <functional>
#include <string>

#include "core/common/DateTime.h"
#include "core/common/Socket.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

// Exactly one of the two callbacks is called, in a later frame; then the object is gone.
class QzTime : public Component {
  public:
    using ResultCallback = std::function<void(DateTime)>;  // in local time
    using ErrorCallback = std::function<void()>;

    std::string host = Authored("host", "time.nist.gov");
    int port = Authored("port", 13);
    float timeLimit = Authored("timeLimit", 10.0f);

    static void GetNistTime(ResultCallback resultCallback, ErrorCallback errorCallback);
    void StartGettingTime(ResultCallback resultCallback, ErrorCallback errorCallback);
    void OnStep() override;

  private:
    enum class State { Idle, Connecting, Done, Failed };
    static std::string Ask(Waiter& waiter, const std::string& host, uint16_t port, double until);
    static std::optional<DateTime> Read(std::string_view answer);

    ResultCallback _resultCallback;
    ErrorCallback _errorCallback;
    DateTime _resultTime;  // written by the worker before the state, read after it
    std::atomic<State> _state = State::Idle;
    Worker _worker;  // the last member: its thread uses the others
};

}  // namespace vyr
