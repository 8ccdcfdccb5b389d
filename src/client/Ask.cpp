/*
 * Sends questions to the game server and the web service and brings their answers back to the
 * handlers. Both forms of AskServer note whether there was a player, and drop the answer if he has
 * gone since. A game answer becomes a HeldAnswer, whose Content changes the player at most once:
 * before the handler is called, or, for a handler that holds it, at Take or when the last copy
 * goes. Web answers only pass the check of their error.
 */
#include "client/Ask.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/answers/Answers.h"
#include "net/CallScreen.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"

namespace vyr {

namespace {

// For callers that cannot go on without a network. Take and RenewLine ask for the instance
// themselves, because they accept that there is none.
NetworkManager& Net() {
    NetworkManager* net = NetworkManager::GetInstance();
    if (!net) throw NullError("there is no network");
    return *net;
}

// The player who was there when it was asked has signed out: handlers would look for him.
bool IsSessionOver(bool hadPlayer) { return hadPlayer && !MyPlayer(); }

}  // namespace

// What is held for a player is never given to the next one, who has it already.
struct HeldAnswer::Content {
    PacketPtr Order;
    PacketPtr Answer;
    vyr::Gains Gains;
    uint32_t ConnectionId = Net().ConnectionId();
    bool IsTaken = false;

    Content(PacketPtr order, PacketPtr answer) : Order(std::move(order)), Answer(std::move(answer)) {
        std::shared_ptr<Rewards> rewards = Packet::RewardsOf(*Answer);
        ClientPlayerInstance* player = MyPlayer();
        if (!player || !rewards) return;
        // Reckoned before Take hands out the rewards, so it is measured against what the player
        // had until then.
        Gains = player->GetGains(rewards.get());
    }
    ~Content() {
        CallScreen([&] { Take(); });
    }

    void Take() {
        ClientPlayerInstance* player = MyPlayer();
        NetworkManager* net = NetworkManager::GetInstance();
        // The exchange stands first, so even a Take that gives nothing uses the answer up, and the
        // destructor's Take after an earlier one ends here.
        if (std::exchange(IsTaken, true) || !player || !net || net->ConnectionId() != ConnectionId) return;
        player->SetReward(Packet::RewardsOf(*Answer));
        // Some requests are answered with the records of another one.
        if (Answer->DataType() == Order->DataType()) Answers::Apply(*Answer, *player, Order.get());
    }
};

const Gains& HeldAnswer::Gains() const { return _content->Gains; }
const IPacketData& HeldAnswer::Packet() const { return *_content->Answer; }
void HeldAnswer::Take() { _content->Take(); }

void AskServer(Question question) {
    auto take = [order = question.Order, result = question.Result,
                 hadPlayer = MyPlayer() != nullptr](const PacketPtr& packet) {
        // A question asked while there was no player always passes this check.
        if (IsSessionOver(hadPlayer)) return;
        HeldAnswer answer(std::make_shared<HeldAnswer::Content>(order, packet));
        if (!result.IsHeld) CallScreen([&] { answer.Take(); });
        // If a handler that holds its answer keeps no copy, the player gets it as soon as this
        // function ends.
        result.Call(answer);
    };
    Net().RequestInTurn(question.Order, PacketCallback::For(question.AnswerType, take), question.Refused);
}

void AskServer(WebQuestion question) {
    auto end = [refused = question.Refused, hadPlayer = MyPlayer() != nullptr](int32_t error) {
        if (IsSessionOver(hadPlayer)) return false;
        if (error && refused) refused(error);
        return error == 0;
    };
    // Refused was copied into end, not moved, because whether it is empty is still needed here.
    HttpManager::GetInstance()->RequestToWebServer(question.Type, std::move(question.Json),
                                                   question.MakeCallback(end), !question.Refused);
}

void TellServer(PacketPtr order) { Net().RequestToServer(order); }

void RenewLine() {
    engine::Log::Warning("a wait for the server has lasted too long");
    if (NetworkManager* net = NetworkManager::GetInstance()) net->Disconnect(DisconnectType::Normal);
}

void ShowRefusal(ResultCode code, std::function<void()> end) {
    Net().ShowErrorPopup(code, LoginWork::Keep(std::move(end)));
}

void ShowRefusal(int32_t webError, std::function<void()> end) {
    HttpManager* web = HttpManager::GetInstance();
    webError < 0 ? web->ShowNetworkPopup() : web->PlayErrorMessage(webError, LoginWork::Keep(std::move(end)));
}

}  // namespace vyr
