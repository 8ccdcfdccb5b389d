#include "story/tutorial/TutoSkip.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/answers/Answers.h"
#include "engine/Clock.h"
#include "lobby/shell/LobbyManager.h"
#include "net/NetworkManager.h"
#include "net/packets/PlayerPackets.h"

COMPONENT(vyr::TutoSkip)

namespace vyr {

// The stages that count as won come unasked, and after them how far the player is.
void TutoSkip::Ask() {
    NetworkManager* net = NetworkManager::GetInstance();
    _waited = 0;
    _stages = net->SetListener([](const PacketPtr& packet) {
        auto page = std::dynamic_pointer_cast<ResponsePlayerLoadInstanceList>(packet);
        if (page && page->Has<StageClearInstance>() && MyPlayer()) Answers::Apply(*page, *MyPlayer());
    });
    _error = net->SetErrorListener([this](ResultCode code) { Refused(code); });
    Tell(RequestPlayerSkipTutorial());
}

void TutoSkip::OnStep() {
    constexpr float patience = 15;
    if (!IsAsking() || !MyPlayer() || !SignManager::IsLoginComplete()) return;
    _waited += Clock::RealDelta();
    bool isOver = MyPlayer()->PlayerInstance::IsEndTutorial();
    if (!isOver && _waited < patience) return;  // after that the line was lost, and he is asked once more
    End();
    if (LobbyManager* lobby = LobbyManager::GetInstance()) lobby->GoToLobbyHome();
}

void TutoSkip::Refused(ResultCode code) {
    End();
    if (code == ResultCode::PlayerTutorialAlreadyEnd) return GameManager::RestartGame();  // it knows better
    ShowRefusal(code, Bound(this, &TutoSkip::Ask));
}

void TutoSkip::End() { _stages = _error = nullptr; }

}  // namespace vyr
