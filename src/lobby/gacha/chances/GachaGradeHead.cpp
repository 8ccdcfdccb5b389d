/*
 * Fills one head of a grade, both among the popup's totals and between the goods of its list. A
 * rarity above zero shows a star picture, otherwise a dot in the grade's ink stands in its place.
 */
#include "lobby/gacha/chances/GachaGradeHead.h"

#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/GradeText.h"
#include "lobby/gacha/chances/PopupGachaProbability.h"

COMPONENT(vyr::GachaGradeHead)

namespace vyr {

void GachaGradeHead::Set(const GradeText& grade, double percentage) {
    bool hasStar = grade.Rarity > 0;
    dotSprite->SetActive(!hasStar);
    dotSprite->SetColor(grade.Ink);
    raritySprite->SetActive(hasStar);
    // A rarity of 3 gives "rarity_3"; without a star no such name is made.
    if (hasStar) raritySprite->SetName(FormatText("rarity_{0}", grade.Rarity));
    nameLabel->SetText(grade.Name);
    nameLabel->SetColor(grade.Ink);
    percentageLabel->SetText(PopupGachaProbabilityObj::FormattedPercentage(percentage));
    // Last, since the switches and texts above change what has to be placed.
    LayOutAgain(*GetObject());
}

}  // namespace vyr
