/*
 * Fills the hooks of the character reveal for coaches, with two icons: a large one that falls
 * together part by part, and a smaller one for the result page. The base calls ShowCard and
 * CardParts for the first, and ShowInfo once the reveal is over.
 */
#include "lobby/gacha/show/GachaShowCoachResult.h"

#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "lobby/gacha/show/GachaShowWho.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::GachaShowCoachResult)

namespace vyr {

void GachaShowCoachResult::InitDetail() {
    GachaShowCharacterResult::InitDetail();
    _changeCoachIcon = MakeIcon<CommonCoachIcon>(changeIconObj, 20, 1.0f, false, nullptr);
    _changeCoachIcon->SetShowPieceProgressObj(false);
    _icon = MakeIcon<CommonCoachIcon>(iconObj, 20, 0.8f, false, nullptr);
    _icon->SetShowPieceProgressObj(false);
    // The large icon keeps its name, because the base fades it in after the parts.
    _icon->nameLabel->Off();
}

CharacterCard& GachaShowCoachResult::ShowCard(const GachaCharacter& who) {
    // The values stand in the same order as in ShowInfo: no experience, rank 1, no pieces. The
    // player's own progress appears on the result page.
    _changeCoachIcon->Set(&who.Coach(), 0, 1, 0, false);
    return *_changeCoachIcon;
}

std::vector<GachaShowCharacterResult::CardPart> GachaShowCoachResult::CardParts() {
    CommonCoachIcon& card = *_changeCoachIcon;
    // The order here is the order of falling. Without a tap it takes 0.25 + 0.25 + 0.1 + 3 * 0.12
    // = 0.96 seconds, and the last three strike sparks at places relative to the card.
    return {{card.bgSprite->GetObject(), 0.25f, 0.25f, {}, 0},
            {card.imgTexture->GetObject(), 0.1f, 0, {}, 0},
            {card.topLeftObj, 0.12f, 0, {-85, 60}, 0.6f},
            {card.bottomLeftObj, 0.12f, 0, {-77, -94}, 1},
            {card.rankGridObj, 0.12f, 0, {46, -94}, 1.25f}};
}

void GachaShowCoachResult::ShowInfo(const GachaCharacter& who) {
    std::shared_ptr<const CoachInstance> coach = who.CoachRecord();
    // Still in his school's shirt, as the figure beside it.
    _icon->Set(&who.Coach(), coach->TotalExp, coach->Rank(), coach->Piece, false);
    buffLabel->SetText(CoachBuffText(*coach));
    characterAnimator->SetCoach(who.Coach().ClassId, 0);
}

}  // namespace vyr
