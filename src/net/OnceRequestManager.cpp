#include "net/OnceRequestManager.h"

#include "net/NetworkManager.h"

namespace vyr {

namespace {

OnceRequestManager* instance = nullptr;

}  // namespace

OnceRequestManager::OnceRequestManager(NetworkManager& net, NetHost& host) : _net(net), _host(host) {
    instance = this;
}
OnceRequestManager::~OnceRequestManager() { instance = nullptr; }
OnceRequestManager* OnceRequestManager::GetInstance() { return instance; }

void OnceRequestManager::RequestCheck(PacketType type, Action end) {
    if (_requestList.Add(_host.PlayerId(), type))
        Request(type, std::move(end));
    else if (end)
        end();
}

void OnceRequestManager::Request(PacketType type, Action end) {
    _requestEndAction = std::move(end);
    _host.ShowLoading();
    const Fetch& fetch = _fetches.At(type);
    if (fetch.TakePage) {
        auto listen = [this, fetch, isOver = false](const PacketPtr& packet) mutable {
            if (!fetch.TakePage(packet) || std::exchange(isOver, true)) return;
            if (!fetch.GoesOnListening) _listener.reset();
            EndAction();
        };
        _listener = _net.SetListener(listen);
        return _net.RequestToServer(fetch.Make());
    }
    PacketCallback take = fetch.Take.Then([this] { EndAction(); });
    _net.RequestToServer(fetch.Make(), take, [this](ResultCode code) {
        _net.ShowErrorPopup(code, [this] { _host.RestartGame(); });
    });
}

void OnceRequestManager::EndAction() {
    _host.CloseLoading();
    if (Action end = std::exchange(_requestEndAction, nullptr)) end();
}

void OnceRequestManager::ReLoginCheck(Action end) {
    _reLoginCheckEndAction = std::move(end);
    _reLoginCheckIndex = 0;
    _requestList.MoveToFront(PacketType::StoreGetLimits);
    ReLoginPacketCheck();
}

void OnceRequestManager::ReLoginPacketCheck() {
    if (_reLoginCheckIndex < _requestList.size()) {
        return Request(_requestList[_reLoginCheckIndex++], [this] { ReLoginPacketCheck(); });
    }
    if (Action end = std::exchange(_reLoginCheckEndAction, nullptr)) end();
}

}  // namespace vyr
