/*
 * Shows the coach selected in the manager: figure, names, rank stars, favourite mark, buffs and
 * overall. Init makes the icon and prepares the figure, and must run before the rest. Refresh
 * redraws the whole panel and ends in ShowExp, which draws just the parts tied to experience and
 * can also be called alone with another amount. No coach is kept here; each method asks the
 * manager anew, so a changed selection shows after the next Refresh.
 */
#include "lobby/character/coach/LobbyCoachBase.h"

#include "client/Ask.h"
#include "client/rules/UnitStats.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/coach/LobbyCoachManager.h"
#include "lobby/character/detail/OverallRise.h"
#include "lobby/squad/CoachBuffText.h"
#include "net/packets/UnitPackets.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/TeamColors.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::LobbyCoachBase)

namespace vyr {

void LobbyCoachBase::Init(LobbyCoachManager* manager) {
    _manager = manager;
    _thumbIcon = MakeIcon<CommonCoachIcon>(iconObj, 30, 0.55f, false, nullptr);
    _thumbIcon->nameLabel->Off();
    commonUnitAnimator->Init(nullptr);
}

void LobbyCoachBase::Refresh() {
    std::shared_ptr<CoachInstance> coach = _manager->SelectCoach();
    // The selected coach must be in the table, for the entry is used without a check. The school
    // below is looked up with one: if it is unknown, the picture stays as it was.
    const CoachInfo& info = *InfoManager::CoachInfos().At(coach->ClassId());
    characterBgSprite->SetName(GradeGround::Below(info.Type));
    commonUnitAnimator->SetCoach(info.ClassId, TeamColors::MySchool());
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::CoachName, info.ClassId));
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolName, info.School));
    if (const SchoolInfo* school = InfoManager::SchoolInfos().Find(info.School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    for (int i = 0; i < rankSprites.Count(); i++)
        rankSprites[i].SetName(i < coach->Rank() ? "cha_rank_star_on" : "cha_rank_star_off");
    coachFavoriteBtnSprite->SetName(coach->IsFavorite ? "Favorite_on" : "Favorite_off");
    ShowExp(coach->TotalExp);
}

void LobbyCoachBase::ShowExp(int32_t exp, std::optional<int32_t> prevOverall) {
    std::shared_ptr<CoachInstance> coach = _manager->SelectCoach();
    const CoachInfo& info = *InfoManager::CoachInfos().At(coach->ClassId());
    // The level follows the given experience and not the coach's own, so icon and buff text can
    // show an amount that the record doesn't hold. Rank, pieces and overall still come from the
    // record.
    int32_t level = _manager->Select().ExpTable().GetLevel(exp);
    _thumbIcon->Shirt = TeamColors::ShirtOf(*coach);
    _thumbIcon->Set(&info, exp, coach->Rank(), coach->Piece, false);
    _thumbIcon->SetShowPieceProgressObj(false);
    _thumbIcon->rankGridObj->Off();
    buffTextLabel->SetText(CoachBuffLines(info, level, coach->Rank()));
    // Refresh gives no previous overall; a caller that does passes it on to coachOverall along
    // with the present one.
    coachOverall->Set(info.ClassId, UnitStats::GetOverall(*coach), prevOverall);
}

// The answer counts for the coach that was asked for, whoever shows by then.
void LobbyCoachBase::ClickCoachFavoriteBtn() {
    RequestUnitFavorite order;
    order.TargetType = RewardInstanceType::Coach;
    order.TargetId = _manager->SelectCoach()->Id();
    // Asks for the opposite of the present state. The button's sprite isn't touched until the
    // answer comes.
    order.IsFavorite = !_manager->SelectCoach()->IsFavorite;
    // The wish is captured by value, because the order is a local that is gone when the answer
    // arrives. The news speaks of that wish, while the sprite is read from the coach selected by
    // then, so that it fits the coach on show.
    Ask(this, order, [this, isFavorite = order.IsFavorite] {
        FrontUiManager::ShowNews(isFavorite ? LanguageKey::UnitFavoriteText
                                            : LanguageKey::UnitUnfavoriteText);
        coachFavoriteBtnSprite->SetName(_manager->SelectCoach()->IsFavorite ? "Favorite_on" : "Favorite_off");
    });
}

void LobbyCoachBase::HoldFigure(bool isHeld) { commonUnitAnimator->Hold(isHeld); }

}  // namespace vyr
