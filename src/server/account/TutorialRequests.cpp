#include "server/account/TutorialRequests.h"

#include "net/packets/PlayerPackets.h"
#include "server/LocalServer.h"

namespace vyr {

static void Advance(Peer& peer, uint8_t next) {
    PlayerInstance& player = *peer.Account().Player;
    if (next <= player.Tutorial) return;
    player.Tutorial = next;
    ResponsePlayerSetTutorial progress;
    progress.Tutorial = next;
    peer.Push(progress);
}

void TutorialProgress::NoteStage(Peer& peer, int32_t stageClassId) {
    Advance(peer, InfoManager::TutorialInfo().GetNextTutoProgressAfterClearStage(stageClassId));
}

void TutorialProgress::NoteButton(Peer& peer, TutorialInfo::TutoButtonType button) {
    uint8_t now = peer.Account().Player->Tutorial;
    Advance(peer, InfoManager::TutorialInfo().GetNextTutoProgressAfterClickButton(now, button));
}

// Its stages count as won. The game hears of them, and then that it is over.
static void SkipTutorial(Peer& peer, const RequestPlayerSkipTutorial&) {
    PlayerAccount& account = peer.Account();
    if (account.Player->IsEndTutorial()) throw Refusal{ResultCode::PlayerTutorialAlreadyEnd};
    peer.PushPages(account.EndTutorial(),
                   [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
    ResponsePlayerSetTutorial progress;
    progress.Tutorial = account.Player->Tutorial;
    peer.Push(progress);
}

void AddTutorialRequests(LocalServer& server) { server.On(SkipTutorial); }

}  // namespace vyr
