/*
 * Shows the coach with either his level or his name. OnWake ties the experience display to its
 * table and widgets, and Set then gives it the numbers of the coach.
 */
#include "match/result/BattleResultTypeCoachIcon.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/ConstantInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::BattleResultTypeCoachIcon)

namespace vyr {

void BattleResultTypeCoachIcon::OnWake() {
    _exp.Init({InfoManager::ExpTableInfos().At(ConstantInfo::Coach.ExpTableId), ConstantInfo::Coach.MaxLevel,
               levelLabel.Get(), expProgressBar.Get(), plusExpLabel.Get()});
}

void BattleResultTypeCoachIcon::Set(std::shared_ptr<const CoachInstance> coach, int32_t gainedExp,
                                    BattleType type) {
    constexpr float scale = 0.5f;
    Coach = std::move(coach);
    coachIcon->Init(0, scale, false, nullptr);
    coachIcon->Set(Coach, false);
    coachIcon->SetShowPieceProgressObj(false);
    coachIcon->bottomLeftObj->Off();
    // An empty place has no experience to read, and ShowExp keeps the level off for it.
    if (Coach) _exp.Set(Coach->TotalExp, gainedExp, type);
    ShowExp(true);
}

void BattleResultTypeCoachIcon::ShowExp(bool isShown) {
    // Level and name take turns, but an empty place with isShown set shows neither.
    levelObj->SetActive(isShown && Coach);
    coachIcon->nameLabel->SetActive(!isShown);
}

}  // namespace vyr
