// Rewards that are characters: a unit or a coach, whole or in pieces.
#pragma once
#include "data/tables/RewardGood.h"

namespace vyr {

class CommonUnitAnimatorIcon;

void ShowRewardFigure(CommonUnitAnimatorIcon& figure, const RewardGoodFixed& reward);
std::string RewardCharacterFacts(const RewardGoodFixed& reward);  // where it plays, and how strong it can be
bool HasRewardCharacter(const RewardGoodFixed& reward);           // the player has it already
int32_t RewardCharacterSchool(const RewardGoodFixed& reward);     // the picture of its emblem
void ShowRewardCharacter(const RewardGoodFixed& reward, bool hideMenu = false);  // in the character book

}  // namespace vyr
