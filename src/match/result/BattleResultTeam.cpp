/*
 * Fills one side of a result with its school, name, points and sets. The public setters differ in
 * where the name comes from, and all end in Set, which picks scores and sets by side. SetMine
 * always uses side 0 and SetEnemyOfStage side 1; SetPlayer takes the side from its caller, and it
 * must be 0 or 1.
 */
#include "match/result/BattleResultTeam.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleOutcome.h"
#include "match/result/ResultTexts.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::BattleResultTeam)

namespace vyr {

constexpr int32_t NoSchool = 100;  // from here on they belong to none

static int32_t SchoolOf(const BattleOutcome& outcome, size_t side) {
    return side < outcome.Players.size() ? outcome.Players[side].SchoolId : NoSchool;
}

void BattleResultTeam::SetMine(const BattleOutcome& outcome) {
    Set(outcome, 0, MyPlayer()->Name.OrEmpty(), SchoolOf(outcome, 0));
}

void BattleResultTeam::SetEnemyOfStage(const BattleOutcome& outcome) {
    const StageInfo* stage = InfoManager::StageInfos().Find(outcome.Battle.StageClassId);
    int32_t schoolId = SchoolOf(outcome, 1);
    // The school's name needs a valid school, a known stage and an enemy team on it; if one is
    // lacking, the text for no school stands in.
    bool hasSchool = schoolId < NoSchool && stage && stage->EnemyTeam;
    Set(outcome, 1,
        hasSchool ? LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolBattleName,
                                                 stage->EnemyTeam->School)
                  : LanguageManager::GetText(LanguageKey::NoSchool),
        schoolId);
}

void BattleResultTeam::SetPlayer(const BattleOutcome& outcome, size_t side) {
    Set(outcome, side, ResultTexts::PlayerName(outcome, side), SchoolOf(outcome, side));
}

void BattleResultTeam::Set(const BattleOutcome& outcome, size_t side, const std::string& name,
                           int32_t schoolId) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    // A school that the table does not know gets NoSchool itself as its picture number.
    ResourceManager::SetSchoolIconTexture(*schoolTexture, school ? school->ImgId : NoSchool);
    nameLabel->SetText(name);
    scoreLabel->SetText(std::to_string(outcome.LastSetScores[side]));
    // The tags show only when a side has won more than one set: at 2:1 they do, at 1:0 they do
    // not. At 2:1 side 0 has both tags lit and side 1 just the first.
    bool hasSets = outcome.SetResults[0] > 1 || outcome.SetResults[1] > 1;
    for (int i = 0; i < setSprites.Count(); i++) {
        setSprites[i].SetActive(hasSets);
        setSprites[i].SetName(i < outcome.SetResults[side] ? "kit/tag:sun" : "kit/tag");
    }
}

}  // namespace vyr
