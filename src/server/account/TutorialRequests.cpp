/*
 * Moves a player's tutorial progress on and tells the game of it. Won stages and pressed buttons
 * are looked up in the tutorial table, and the step found goes through Advance, which lets
 * progress rise but not fall. A player may also skip the rest by request, which ends the tutorial
 * at once.
 */
#include "server/account/TutorialRequests.h"

#include "net/packets/PlayerPackets.h"
#include "server/LocalServer.h"

namespace vyr {

static void Advance(Peer& peer, uint8_t next, DateTime now) {
    PlayerInstance& player = *peer.Account().Player;
    // A step already reached is dropped, so winning an early stage again neither sets progress
    // back nor pushes anything.
    if (next <= player.Tutorial) return;
    player.Tutorial = next;
    if (player.IsEndTutorial()) peer.Account().GiveFirstMails(now);
    ResponsePlayerSetTutorial progress;
    progress.Tutorial = next;
    peer.Push(progress);
}

void TutorialProgress::NoteStage(Peer& peer, int32_t stageClassId, DateTime now) {
    Advance(peer, InfoManager::TutorialInfo().GetNextTutoProgressAfterClearStage(stageClassId), now);
}

void TutorialProgress::NoteButton(Peer& peer, TutorialInfo::TutoButtonType button, DateTime now) {
    uint8_t progress = peer.Account().Player->Tutorial;
    Advance(peer, InfoManager::TutorialInfo().GetNextTutoProgressAfterClickButton(progress, button), now);
}

// Its stages count as won. The game hears of them, and then that it is over.
static void SkipTutorial(Peer& peer, const RequestPlayerSkipTutorial&, DateTime now) {
    PlayerAccount& account = peer.Account();
    // Checked first, so that a repeated request does not give the first mails again.
    if (account.Player->IsEndTutorial()) throw Refusal{ResultCode::PlayerTutorialAlreadyEnd};
    peer.PushPages(account.EndTutorial(),
                   [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
    account.GiveFirstMails(now);
    ResponsePlayerSetTutorial progress;
    progress.Tutorial = account.Player->Tutorial;
    peer.Push(progress);
}

void AddTutorialRequests(LocalServer& server) { server.On(SkipTutorial); }

}  // namespace vyr
