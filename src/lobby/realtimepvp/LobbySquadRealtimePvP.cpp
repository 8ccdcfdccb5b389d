#include "lobby/realtimepvp/LobbySquadRealtimePvP.h"

#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "engine/input/Input.h"
#include "lobby/pvp/SeasonEnd.h"
#include "lobby/realtimepvp/PopupRealtimePvPLoading.h"
#include "lobby/squad/LobbySquadManager.h"
#include "net/NetworkManager.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/RealPvpPackets.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbySquadRealtimePvP)

namespace vyr {

void LobbySquadRealtimePvP::Begin() {
    manager->SetStart(LanguageKey::Start, Bound(this, &LobbySquadRealtimePvP::GameStart));
    Engine::Get<Input>().BackgroundChanged.Add(this, [this](bool isBehind) {
        if (isBehind && _loading) GameStartCancel();
    });
}

// Nobody is left who could play. If an opponent has been found meanwhile, this ends the match without a
// defeat.
void LobbySquadRealtimePvP::OnDestroy() {
    if (!_isAwaited || !SignManager::IsLoginComplete()) return;
    Tell(RequestRealPvpStartCancel());
    RequestBattleOrder order;
    order.OrderData = VyrBattleOrderGiveUp{};
    Tell(order);
}

void LobbySquadRealtimePvP::GameStart() {
    if (SeasonEnd::IsLocked(RankContentType::RealPvp)) return SeasonEnd::Tell();
    if (_loading || !SignManager::IsLoginComplete()) return;
    NetworkManager* net = NetworkManager::GetInstance();
    _packets = net->SetListener([this](const PacketPtr& packet) { RealPvpPacketListener(packet); });
    _errors = net->SetErrorListener([this](ResultCode code) { RealPvpErrorListener(code); });
    // The server forgets who looks for an opponent, and the login leads back into a match that was found.
    _disconnect = net->SetDisconnectAction([this] { StartCancel(); });
    MyPlayer()->Settlement = {};  // of a match that was left before
    RequestRealPvpStart order;
    order.DeckType = manager->TempDeck->DeckType;
    Tell(order);
    _isAwaited = true;
    PopupManager::Show<PopupRealtimePvPLoading>(
        {.cancel = Bound(this, &LobbySquadRealtimePvP::GameStartCancel)});
    _loading = PopupManager::GetPopup<PopupRealtimePvPLoading>();
}

void LobbySquadRealtimePvP::GameStartCancel() {
    NetworkManager::GetInstance()->LastReceivePacketDiconnectCheck();  // a dead line would never answer
    if (std::exchange(_isRequestLock, true)) return;
    Tell(RequestRealPvpStartCancel());
}

void LobbySquadRealtimePvP::StartCancel() {
    _coStart.Stop();
    _packets = _errors = _disconnect = {};
    _isRequestLock = _isAwaited = _isFound = false;
    if (_loading) _loading->Close();
    _loading = nullptr;
}

// An opponent counts more than the wish to give up, if both meet on the way.
void LobbySquadRealtimePvP::RealPvpPacketListener(const PacketPtr& packet) {
    if (packet->DataType() == PacketType::RealPvpStartCancel) StartCancel();
    if (packet->DataType() != PacketType::RealPvpStart) return;
    _isFound = true;
    EnterFound();
}

void LobbySquadRealtimePvP::RealPvpErrorListener(ResultCode code) {
    StartCancel();
    ShowRefusal(code);
}

void LobbySquadRealtimePvP::EnterFound() {
    if (_isFound && IsActive()) StartRoutine(_coStart, CoRealPvPStart());
}

Routine LobbySquadRealtimePvP::CoRealPvPStart() {
    _packets = _errors = {};
    _isRequestLock = true;  // it is too late to give up
    if (_loading) _loading->ShowMatchingComplete();
    co_await Seconds(2.25f);
    _isAwaited = _isFound = false;
    BattleStartPort::Get().StartBattle(
        {.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
}

}  // namespace vyr
