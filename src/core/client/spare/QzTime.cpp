/*
 * Fetches the time on a worker thread and reports it from the frame loop. GetNistTime makes an
 * object for a single request; the worker connects, reads the answer and parses it, then publishes
 * the outcome through the atomic `_state`. OnStep watches that state, so the callbacks run in a
 * frame and not on the worker's thread.
 */
#include "core/client/spare/QzTime.h"

#include "core/common/Numbers.h"

COMPONENT(vyr::QzTime)

namespace vyr {

namespace {

// In characters. A longer answer is dropped as a whole, which then counts as a failure.
constexpr size_t LongestAnswer = 1024;

}  // namespace

void QzTime::GetNistTime(ResultCallback resultCallback, ErrorCallback errorCallback) {
    QzTime* time = Object::Create("_QzTime")->AddComponent<QzTime>();
    time->StartGettingTime(std::move(resultCallback), std::move(errorCallback));
}

void QzTime::StartGettingTime(ResultCallback resultCallback, ErrorCallback errorCallback) {
    _resultCallback = std::move(resultCallback);
    _errorCallback = std::move(errorCallback);
    _state = State::Connecting;
    // Host, port and limit are copied into the lambda, so the worker does not read those members.
    // The limit becomes one deadline that lookup, connecting and receiving share.
    _worker.Start([this, host = host, port = static_cast<uint16_t>(port), limit = timeLimit](Waiter& waiter) {
        std::optional<DateTime> time = Read(Ask(waiter, host, port, waiter.Now() + limit));
        // The time must be stored before the state, since OnStep reads it as soon as it sees Done.
        if (time) _resultTime = *time;
        _state = time ? State::Done : State::Failed;
    });
}

// Everything that the server says until it closes the connection.
std::string QzTime::Ask(Waiter& waiter, const std::string& host, uint16_t port, double until) {
    std::optional<NetAddress> address = waiter.LookUp(host, port, until);
    if (!address) return {};
    Socket socket = waiter.Connect(*address, until);
    if (!socket.IsOpen()) return {};
    std::string answer;
    uint8_t buffer[256];
    while (std::optional<size_t> size = waiter.ReceiveSome(socket, buffer, until)) {
        answer.append(reinterpret_cast<const char*>(buffer), *size);
        if (answer.size() > LongestAnswer) return {};
    }
    return answer;
}

// "\n60370 24-03-01 10:00:00 ...", in universal time
std::optional<DateTime> QzTime::Read(std::string_view answer) {
    constexpr std::string_view form = "00-00-00 00:00:00";
    // Seven characters come before the date: a line end, five digits and a space. With the 17 of
    // the form, 24 are needed, so the empty answer of a failed Ask ends here.
    if (answer.size() < 7 + form.size()) return std::nullopt;
    std::string_view text = answer.substr(7, form.size());
    for (size_t i = 0; i < form.size(); i++) {
        // A '0' in the form stands for any digit; other characters must match exactly. A month of
        // 13 passes here and is left to TryParse.
        bool isRight = form[i] == '0' ? text[i] >= '0' && text[i] <= '9' : text[i] == form[i];
        if (!isRight) return std::nullopt;
    }
    std::optional<DateTime> time = DateTime::TryParse("20" + std::string(text));
    if (time) *time = time->ToLocalTime();
    return time;
}

void QzTime::OnStep() {
    // Read once, so that all the checks below see the same state even if the worker changes it.
    State state = _state;
    if (state == State::Idle || state == State::Connecting) return;
    // The callbacks and the result are still used after this, so it relies on Destroy leaving the
    // object usable until the method returns.
    GetObject()->Destroy();
    if (state == State::Done && _resultCallback) _resultCallback(_resultTime);
    if (state == State::Failed && _errorCallback) _errorCallback();
}

}  // namespace vyr
