/*
 * Keeps the league's latest server answer in an engine service. Readers get a plain pointer that
 * the next set may make invalid, and a bet set before there is an answer is dropped.
 */
#include "client/rules/OnAirTimes.h"

#include "engine/Engine.h"
#include "net/packets/OnAirPackets.h"

namespace vyr {
namespace {

struct OnAirState : Service {
    std::shared_ptr<ResponseOnAirGetInfo> Info;
};

}  // namespace

const ResponseOnAirGetInfo* OnAirTimes::CurrentOnAirInfo() { return Engine::Get<OnAirState>().Info.get(); }
void OnAirTimes::SetCurrentOnAirInfo(std::shared_ptr<ResponseOnAirGetInfo> info) {
    Engine::Get<OnAirState>().Info = std::move(info);
}
void OnAirTimes::SetBetting(const OnAirBettingInstance& betting) {
    if (auto& info = Engine::Get<OnAirState>().Info) SetBetting(*info, betting);
}

}  // namespace vyr
