// The sounds that single screens play, by their rows in the table of sounds. Those that many of them share
// have names of their own: ExceptionSfxType.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(SfxSoundId, int32_t, None, ServeHit = 2, GachaDoorSlide = 1001, GachaDoorSwing, GachaCheer = 1012,
     MiniGameBallToss = 1061, GachaCardShow = 4001, GachaBallStart = 4005, MiniGameHorn = 4033,
     MiniGameButton = 4081, MiniGameCheer = 4086, BallNet = 4091, GachaBoxThrow = 4154, GachaBoxOpen,
     GachaRun = 4161, GachaJump, BattleStreaks = 4201, TitleBall = 4211, TitleGlow, MiniGameStep1 = 4271,
     MiniGameStep2, MiniGameStep3, MiniGameStep4, MiniGameStep5, MiniGameStep6, MiniGameStep7,
     MiniGameBallGround = 4281, MiniGameBoxFall = 4291, MiniGameBoxOpen, Score = 90029)

}  // namespace vyr
