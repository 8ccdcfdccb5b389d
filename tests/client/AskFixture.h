// A signed-in player whose requests reach the test: the game server's at `peer`, the web service's at `web`.
//
//   player->RequestFriendGetList(Note<bool>("friends"));
//   web.Will(WebResponseFriendGetList());
//   StepUntilEvents(1);
#pragma once
#include "client/PlayerFetches.h"
#include "client/PlayerFixture.h"
#include "client/PlayerPushes.h"
#include "net/NetFixture.h"
#include "net/OnceRequestManager.h"
#include "net/WebPeer.h"
#include "net/packets/ServerPackets.h"

namespace vyr {

class AskFixture : public PlayerFixture, protected NetWorld {
  protected:
    using NetWorld::host;

    explicit AskFixture(const std::map<std::string, std::string>& documents = {}) : PlayerFixture(documents) {
        player->Property = std::make_shared<PropertyInstance>();
        TakePlayerPushes(net);
        AddPlayerFetches(once);
        InfoManager::ServerInfo().WebServer.SetAddress(web.Address());
        Connect();
    }

    void Answer(PacketPtr answer) {
        peer.Send({ResultCode::Success, NextRequest().PacketId, std::move(answer)});
    }
    void Refuse(ResultCode code) { peer.Send({code, NextRequest().PacketId, nullptr}); }
    void RefuseWeb(int32_t error) { web.Will(200, "{\"ErrorCode\":" + std::to_string(error) + "}"); }

    // Sends it unasked, and a heartbeat behind it that tells that it has been handled.
    template <class P>
    void Push(P push) {
        size_t seen = std::ranges::count(host.Calls, "room sees Heartbeat");
        peer.Send({ResultCode::Success, 0, std::make_shared<P>(std::move(push))});
        peer.Send({ResultCode::Success, 0, std::make_shared<ResponseHeartbeat>()});
        StepUntil(
            [&] { return std::ranges::count(host.Calls, "room sees Heartbeat") > std::ptrdiff_t(seen); });
    }

    // A callback that notes its name and what it was told.
    template <class T>
    std::function<void(T)> Note(std::string name) {
        return [this, name](T value) { events.push_back(name + " " + std::to_string(value)); };
    }
    std::function<void()> Note(std::string name) {
        return [this, name] { events.push_back(name); };
    }
    void StepUntilEvents(size_t count) {
        StepUntil([&] { return events.size() >= count; });
    }

    OnceRequestManager once{net, host};
    WebPeer web;
    std::vector<std::string> events;
};

}  // namespace vyr
