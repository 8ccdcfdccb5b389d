/*
 * Shows a picture, a title and a name, and answers a tap with the action from the latest Set.
 */
#include "lobby/story/LobbyDialogCard.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::LobbyDialogCard)

namespace vyr {

void LobbyDialogCard::OnWake() {
    _touches->Clicked.Add(this, [this](TouchBox&) {
        // Set would replace _clicked while it is still running; the copy keeps what it captured
        // alive until the call returns.
        auto clicked = _clicked;  // it may fill the cards anew
        clicked();
    });
}

void LobbyDialogCard::Set(Values values) {
    ResourceManager::SetDialogImgTexture(*imgTexture, values.imgId);
    titleLabel->SetText(values.title);
    nameLabel->SetText(values.name);
    _clicked = std::move(values.clicked);
}

}  // namespace vyr
