/*
 * Makes the mark a square of half the shield's shorter side, so a shield of 240 by 200 carries one
 * of 100.
 */
#include "lobby/clan/ClanMark.h"

#include "client/rules/ClanRules.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::ClanMark)

namespace vyr {

void ClanMark::Set(int32_t mark) {
    constexpr float PartOfShield = 0.5f;
    float size = std::min(bgSprite->Width(), bgSprite->Height()) * PartOfShield;
    markTexture->SetSize(size, size);
    ClanRules::SetClanMark(*bgSprite, *markTexture, mark);
}

}  // namespace vyr
