// What developers may do, and nobody else: the game must be built for the test server.
#include "data/tables/BuildInfo.h"
#include "net/packets/CheatPackets.h"
#include "net/packets/QuestPackets.h"
#include "server/LocalServer.h"
#include "server/account/Missions.h"
#include "server/clan/Clans.h"

namespace vyr {

namespace {

// Each handler below calls this before it touches the account, so a refused order changes nothing.
// The Refusal leaves the handler as an exception.
void CheckDeveloper() {
    if (InfoManager::BuildInfo().ServerType() != ServerInfo::ServerType::Test)
        throw Refusal{ResultCode::StateError};
}

void GiveGoods(LocalServer& server, Peer& peer, const RequestCheatGoods& order) {
    constexpr int32_t most = 10'000'000;
    CheckDeveloper();
    // Zero and less are refused because Grant reads a negative count of a property as a payment.
    // The upper bound matters too, since Give runs a loop of that length for a reward group.
    if (order.AddCnt < 1 || order.AddCnt > most) throw Refusal{ResultCode::StateError};
    Grant grant(peer.Account(), server.Now());
    grant.Give({order.GoodType, order.TypeValue, order.TypeValue2, order.AddCnt});
    // The grant only adds up clan gold and clan experience and stores neither, so it is handed on
    // here before the answer is made from it.
    Clans(server.Accounts(), server.Now()).TakeGains(peer, grant);
    AnswerGrant<ResponseCheatGoods>(peer, grant);
}

void RestUnits(Peer& peer, const RequestCheatUnitFullHealth&) {
    CheckDeveloper();
    for (const auto& [id, unit] : peer.Account().Units) {
        unit->SetHealthDaily(100);
        unit->SetHealthTournament(100);
    }
    peer.Answer(ResponseCheatUnitFullHealth());
}

void SendMail(Peer& peer, const RequestCheatNewMail&, DateTime now) {
    CheckDeveloper();
    constexpr int32_t ruby = static_cast<int32_t>(PropertyType::RubyFree);
    peer.Account().AddMail(LogActionType::Cheat, {GoodType::Property, ruby, 0, 10}, now);
}

void ClearQuest(Peer& peer, const RequestCheatQuestClear& order, DateTime now) {
    CheckDeveloper();
    Missions missions(peer.Account(), now);
    std::shared_ptr<QuestInstance> quest = missions.Find(order.QuestId);
    // An unknown quest, or one that Clear turns down, ends without a push and without a Refusal.
    if (!quest || !missions.Clear(*quest)) return;
    ResponseQuestProgress push;
    push.Quests.push_back(quest);
    peer.Push(push);
}

}  // namespace

void AddCheatRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestCheatGoods& order) { GiveGoods(server, peer, order); });
    server.On(RestUnits);
    server.On(SendMail);
    server.On(ClearQuest);
}

}  // namespace vyr
