/*
 * Sets a coach's present rank beside the next one, as two icons and two texts of buffs. The base
 * calls ShowGrowth when it gets its values, and asks NextCard for the icon whose new star it
 * lights.
 */
#include "lobby/character/popups/PopupCoachRankUp.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::PopupCoachRankUp)

namespace vyr {

void PopupCoachRankUp::InitDetail() {
    RankUpPopup::InitDetail();
    for (auto [icon, place] :
         {std::pair(&_currentCoachIcon, originIconObj.Get()), {&_nextCoachIcon, updateIconObj.Get()}}) {
        *icon = MakeIcon<CommonCoachIcon>(place, 10, 0.9f, false, nullptr);
        (*icon)->nameLabel->Off();
    }
}

CharacterCard& PopupCoachRankUp::NextCard() const { return *_nextCoachIcon; }

void PopupCoachRankUp::ShowGrowth(const Grower& who) {
    const CoachInstance& coach = *who.Coach;
    // The result is used without a test, so the coach's class must be in the table.
    const CoachInfo& info = *InfoManager::CoachInfos().At(coach.ClassId());
    _currentCoachIcon->Set(who.Coach, false);
    // The first icon must be set before this line, as its shirt is copied to the second.
    _nextCoachIcon->Shirt = _currentCoachIcon->Shirt;
    _nextCoachIcon->Set(&info, coach.TotalExp, coach.Rank() + 1, coach.Piece, false);
    for (const Ref<CommonCoachIcon>& icon : {_currentCoachIcon, _nextCoachIcon})
        icon->SetShowPieceProgressObj(false);
    currentBuffTextLabel->SetText(CoachBuffLines(info, coach.Level(), coach.Rank()));
    // Level stays the same in both texts and just the rank differs: level 20 at rank 2 is set
    // against level 20 at rank 3.
    nextBuffTextLabel->SetText(CoachBuffLines(info, coach.Level(), coach.Rank() + 1));
}

}  // namespace vyr
