/*
 * Runs the menu for one chat user: Show keeps a copy of the user, and both buttons act on that
 * copy. A tap beside it, a look at the profile and the end of a block request all close it through
 * Hide, which tells the owner through _hidden.
 */
#include "lobby/chat/PopupChatPlayerSelect.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "lobby/chat/ChatManager.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupChatPlayerSelect)

namespace vyr {

bool PopupChatPlayerSelect::IsBlocked() const {
    return std::ranges::count(MyPlayer()->ChatBlockUserIdList, _player.Id) > 0;
}

void PopupChatPlayerSelect::Show(const ChatUser& player) {
    _player = player;
    blockLabel->SetText(
        LanguageManager::GetText(IsBlocked() ? LanguageKey::ChatUnBlock : LanguageKey::ChatBlock));
    Off();  // what is shown last lies on top
    On();
}

void PopupChatPlayerSelect::Hide() {
    Off();
    if (_hidden) _hidden();
}

// Whom the service names, not who the message says it is from.
void PopupChatPlayerSelect::ClickProfileBtn() {
    ShowProfile(PlayerOfChatUser(_player.Id).value_or(0));
    Hide();
}

void PopupChatPlayerSelect::ClickBlockBtn() {
    FrontUiManager::ShowLoading();
    // Success and failure end alike. CloseLoading stands outside the bound part, as it needs
    // nothing of this object and the loading screen must go in either case.
    auto over = [hide = Bound(this, &PopupChatPlayerSelect::Hide)] {
        FrontUiManager::CloseLoading();
        hide();
    };
    ChatManager::GetInstance()->SetBlock(_player.Id, !IsBlocked(), over, [over](int32_t) { over(); });
}

}  // namespace vyr
