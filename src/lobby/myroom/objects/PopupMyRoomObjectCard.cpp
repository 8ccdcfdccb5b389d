/*
 * Fills the parts common to the furniture cards and remembers the piece, so that the info button
 * can open its details.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectCard.h"

#include "core/common/FormatText.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInfo.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "ui/ResourceManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupMyRoomObjectCard)

namespace vyr {

void PopupMyRoomObjectCard::ShowObject(const MyRoomObjectInfo& info) {
    // Keeps the pointer, not a copy, so the furniture row has to stay alive while the card shows
    // it.
    _info = &info;
    ResourceManager::SetMyRoomObjectIconTexture(*iconTexture, info.ImgId);
    nameLabel->SetText(RoomObjectTexts::NameWithLevel(info));
    // A piece without beauty points hides the whole group instead of showing 0.
    beautyPointObj->SetActive(info.BeautyPoint != 0);
    beautyPointLabel->SetText(FormatText("{0:n0}", info.BeautyPoint));
    LayOutAgain(*beautyPointObj);
}

void PopupMyRoomObjectCard::ClickInfoBtn() {
    // Before the first ShowObject there is no piece, and a click does nothing. Info() has no such
    // check and needs ShowObject first.
    if (_info) PopupManager::ShowAddPopup<PopupMyRoomObjectInfo>({.objectClassId = _info->ClassId});
}

}  // namespace vyr
