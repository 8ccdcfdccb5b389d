// The animations of a unit. The names of its animation states are these in lower case.
#pragma once
#include "core/common/Enum.h"

namespace vyr {
using namespace engine;

ENUM(UnitAniType, int32_t, Wait, Wait_2, Run, RunBack, Walk, EmoteFighting, EmoteCry, EmoteLaugh, EmoteGreat,
     EmoteNice, SpikeReady, SpikeHit, SpikeReady_L, SpikeHit_L, JTossReady, JTossHit, TossReady, TossHit,
     Receive, HReceive, FaceReceive, LeftReceive, RightReceive, FakeSpike, FakeSpike_L, Block, SideSpikeReady,
     SideSpikeHit, SideSpikeReady_L, SideSpikeHit_L, ReceiveMiss, FootReceive, Serve, Custom)

ENUM(HandType, int32_t, Right, Left)

}  // namespace vyr
