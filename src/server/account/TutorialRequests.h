// How far new players have come in the tutorial. Its table says which stages and buttons lead on; of the
// buttons the server knows those that ask it for something.
#pragma once
#include "data/tables/TutorialInfo.h"
#include "server/Peer.h"

namespace vyr::TutorialProgress {

void NoteStage(Peer& peer, int32_t stageClassId, DateTime now);  // it was won
void NoteButton(Peer& peer, TutorialInfo::TutoButtonType button, DateTime now);

}  // namespace vyr::TutorialProgress
