/*
 * Answers questions about a reward that stands for a character, and opens its page in the book.
 * Each function first asks IsCoach, because TypeValue is looked up among coaches or among units
 * depending on the reward's type. What is not a coach is treated as a unit, so callers must pass
 * only character rewards.
 */
#include "lobby/quest/RewardCharacter.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"

namespace vyr {

// A type that also means a coach has to be added here, or its TypeValue would be looked up among
// the units.
static bool IsCoach(const RewardGoodFixed& good) {
    return good.Type == GoodType::Coach || good.Type == GoodType::CoachPiece ||
           good.Type == GoodType::CoachOrPiece;
}

void ShowRewardFigure(CommonUnitAnimatorIcon& figure, const RewardGoodFixed& reward) {
    if (IsCoach(reward))
        figure.Set(InfoManager::CoachInfos().At(reward.TypeValue));
    else
        figure.Set(InfoManager::UnitInfos().At(reward.TypeValue), false);
}

// A coach gets a single line. A unit gets two: its position, then the label with its range, such
// as 60 ~ 95 for an OverallMin of 60 and an OverallMax of 95.
std::string RewardCharacterFacts(const RewardGoodFixed& reward) {
    if (IsCoach(reward)) return LanguageManager::GetText(LanguageKey::Coach);
    const UnitInfo& unit = *InfoManager::UnitInfos().At(reward.TypeValue);
    return FormatText("{0}\n{1} {2:n0} ~ {3:n0}", GameTexts::GetPositionName(unit.Position),
                      LanguageManager::GetText(LanguageKey::LobbyCharacterOverall), unit.OverallMin,
                      unit.OverallMax);
}

bool HasRewardCharacter(const RewardGoodFixed& reward) {
    if (IsCoach(reward)) {
        auto coach = MyPlayer()->GetCoachByClassId(reward.TypeValue);
        // A record alone is not enough: one that is not yet born still counts as lacking, so the
        // guide quest popup can propose that character.
        return coach && coach->IsBorned();
    }
    auto unit = MyPlayer()->GetUnitByClassId(reward.TypeValue);
    return unit && unit->IsBorned();
}

int32_t RewardCharacterSchool(const RewardGoodFixed& reward) {
    int32_t school = IsCoach(reward) ? InfoManager::CoachInfos().At(reward.TypeValue)->School
                                     : InfoManager::UnitInfos().At(reward.TypeValue)->School;
    const SchoolInfo* info = InfoManager::SchoolInfos().Find(school);
    // A school that is not in the table gives 0 instead of a picture id.
    return info ? info->ImgId : 0;
}

void ShowRewardCharacter(const RewardGoodFixed& reward, bool hideMenu) {
    SceneLobbyCharacterBookArg arg;
    arg.InitClassId = reward.TypeValue;
    // InitClassId has meaning only together with BookType, which tells whether it is a coach's id
    // or a unit's.
    arg.BookType = IsCoach(reward) ? CharacterBookType::Coach : CharacterBookType::Unit;
    arg.HideMenu = hideMenu;
    LobbyManager::GetInstance()->AddLobbyScene(arg.Scene, arg);
}

}  // namespace vyr
