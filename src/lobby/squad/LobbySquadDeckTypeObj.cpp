/*
 * Shows either a squad's number or a lock with the level that opens it, and passes clicks on to
 * PickButton only when open.
 */
#include "lobby/squad/LobbySquadDeckTypeObj.h"

#include "core/common/FormatText.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::LobbySquadDeckTypeObj)

namespace vyr {

void LobbySquadDeckTypeObj::Set(vyr::DeckType deckType, int32_t number, int32_t lockedUntil) {
    DeckType = deckType;
    // 0 shows the number, while 20 leaves it blank and shows "Lv.20".
    _isLocked = lockedUntil > 0;
    PickButton::Set(_isLocked ? "" : std::to_string(number));
    lockSprite->SetActive(_isLocked);
    openLevelLabel->SetActive(_isLocked);
    openLevelLabel->SetText(FormatText("Lv.{0}", lockedUntil));
}

void LobbySquadDeckTypeObj::ClickSelf() {
    if (!_isLocked) PickButton::ClickSelf();
}

}  // namespace vyr
