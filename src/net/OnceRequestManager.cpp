/*
 * Runs registered fetches one at a time through the _waiting queue. RequestCheck leads to Check,
 * which joins a waiting entry, queues a new one or calls back. SendNext starts the front entry,
 * which stays in the queue while it runs so that later callers can join it; End pops it, calls its
 * waiters and starts the next. _requestList keeps what was asked for, and ReLoginCheck rebuilds
 * the queue from it.
 */
#include "net/OnceRequestManager.h"

#include "net/CallScreen.h"

namespace vyr {

namespace {

OnceRequestManager* onceRequests = nullptr;

}  // namespace

OnceRequestManager::OnceRequestManager(NetworkManager& net, NetHost& host) : _net(net), _host(host) {
    onceRequests = this;
}
OnceRequestManager::~OnceRequestManager() { onceRequests = nullptr; }
OnceRequestManager* OnceRequestManager::GetInstance() { return onceRequests; }

void OnceRequestManager::RequestCheck(PacketType type, Action end) {
    // The test for an empty end sits inside the wrapper, so Check can call what it gets without
    // testing.
    end = LoginWork::Keep([this, end] {
        if (end) _net.AfterLogin(end);
    });
    _net.AfterLogin([=, this] { Check(type, end); });
}

void OnceRequestManager::Check(PacketType type, Action end) {
    bool isNew = _requestList.Add(_host.PlayerId(), type);
    auto waiting = std::ranges::find(_waiting, type, &Waiting::Type);
    if (waiting != _waiting.end())
        waiting->Ends.push_back(std::move(end));
    else if (isNew)
        Request({type, {std::move(end)}});
    else
        end();
}

void OnceRequestManager::ForceAddRequest(PacketType type) {
    if (!_requestList.Contains(type)) _requestList.ForceAdd(type);
}

void OnceRequestManager::ClearRequestList() {
    _requestList.Clear();
    _waiting.clear();
    _isRunning = false;
}

void OnceRequestManager::Request(Waiting waiting) {
    _waiting.push_back(std::move(waiting));
    SendNext();
}

void OnceRequestManager::SendNext() {
    if (_isRunning || _waiting.empty()) return;
    _isRunning = true;
    _host.ShowLoading();
    PacketType type = _waiting.front().Type;
    const Fetch& fetch = _fetches.At(type);
    auto fail = [this](ResultCode code) { Fail(code); };
    if (fetch.Take)
        return _net.RequestInTurn(fetch.Make(), fetch.Take.Then([this, type] { End(type); }), fail);
    auto take = [this, type, takePage = fetch.TakePage](const PacketPtr& packet) {
        Page page = takePage(packet);
        if (page == Page::Last) End(type);
        return page;
    };
    _net.RequestPages(fetch.Make(), take, fail);
}

void OnceRequestManager::End(PacketType type) {
    if (!_isRunning || _waiting.front().Type != type) return;
    // Taken out and unmarked before the callbacks, since one of them may ask for another fetch.
    // With B waiting, a callback that asks for C can make the queue B, C and start B; the SendNext
    // below then finds it running and returns.
    Waiting done = std::move(_waiting.front());
    _waiting.pop_front();
    _isRunning = false;
    _host.CloseLoading();
    for (const Action& end : done.Ends) {
        if (end) CallScreen(end);
    }
    SendNext();
}

// _isRunning stays true, so SendNext starts nothing behind the popup.
void OnceRequestManager::Fail(ResultCode code) {
    _host.CloseLoading();
    _net.ShowErrorPopup(code, [this] { _host.RestartGame(); });
}

// Whoever still waits for a fetch that was cut off is called when it is made again.
void OnceRequestManager::ReLoginCheck(Action end) {
    std::deque<Waiting> before = std::exchange(_waiting, {});
    _requestList.MoveToFront(PacketType::StoreGetLimits);
    for (size_t i = 0; i < _requestList.size(); i++) {
        // Add and ForceAddRequest keep the list free of duplicates, so no old entry is moved from
        // twice.
        auto cut = std::ranges::find(before, _requestList[i], &Waiting::Type);
        _waiting.push_back(cut != before.end() ? std::move(*cut) : Waiting{_requestList[i], {}});
    }
    _isRunning = false;
    // On the last entry, end waits for the whole rebuilt queue.
    if (!_waiting.empty())
        _waiting.back().Ends.push_back(std::move(end));
    else if (end)
        end();
    SendNext();
}

}  // namespace vyr
