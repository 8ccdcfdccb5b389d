/*
 * Gives each button of the install panel its icon, caption and cover, and decides what a tap does.
 * The panel calls Init once per showing and then sets captions and locks as the room changes. A
 * tap reaches the panel's action only while there is no lock; otherwise the lock is turned into a
 * toast.
 */
#include "lobby/myroom/screen/LobbyMyRoomUiInstallBtn.h"

#include <optional>

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyMyRoomUiInstallBtn)

namespace vyr {

namespace {

using Btn = LobbyMyRoomUiInstallBtn::BtnType;
using BtnLock = LobbyMyRoomUiInstallBtn::BtnLockType;

LanguageKey CaptionOf(Btn type) {
    switch (type) {
        case Btn::Flip: return LanguageKey::Flip;
        case Btn::Install: return LanguageKey::Install;
        case Btn::BuyInventory: return LanguageKey::BuyStorage;
        case Btn::BuyInstall: return LanguageKey::BuyInstall;
        case Btn::Move: return LanguageKey::Move;
        case Btn::Info: return LanguageKey::Info;
        case Btn::LevelUp: return LanguageKey::LevelUp;
        case Btn::Inventory: return LanguageKey::Storage;
        default: return LanguageKey::Cancel;
    }
}

// Move and None have no text. Move only lasts while a piece is dragged or stands for a missing
// wall, and a tap is then ignored.
std::optional<LanguageKey> ReasonOf(BtnLock lock) {
    switch (lock) {
        case BtnLock::Count: return LanguageKey::CannotInstallLimit;
        case BtnLock::Area: return LanguageKey::CannotInstallArea;
        case BtnLock::LevelUp: return LanguageKey::MyRoomObjectAlreadyPlayingLevelUp;
        case BtnLock::MaxLevel: return LanguageKey::MyRoomObjectAlreadyMaxLevel;
        case BtnLock::CannotStoreWhileLevelUp: return LanguageKey::MyRoomObjectCannotStoreWhileLevelUp;
        case BtnLock::NotOpenRoom: return LanguageKey::MyRoomNotOpenRoom;
        default: return std::nullopt;
    }
}

}  // namespace

void LobbyMyRoomUiInstallBtn::Init(BtnType btnType, std::function<void(BtnType)> clickAction) {
    _btnType = btnType;
    _clickAction = std::move(clickAction);
    // The sprite name is made from the enum name, so BuyInstall needs a sprite called
    // "icon_buyinstall". Renaming a BtnType value means renaming its sprite too.
    imgSprite->SetName("icon_" + ToLower(EnumName(btnType)));
    SetText(LanguageManager::GetText(CaptionOf(btnType)), false);
    SetLock(BtnLockType::None);
}

void LobbyMyRoomUiInstallBtn::SetText(std::string_view text, bool isFull) {
    nameLabel->SetText(text);
    nameLabel->SetColor(isFull ? Color::Hex(0xFF0000) : Color::Grey(76 / 255.0f));
}

// The cover is only a sign. The button still takes taps, so that ClickSelf can give the reason.
void LobbyMyRoomUiInstallBtn::SetLock(BtnLockType lock) {
    _btnLockType = lock;
    coverSprite->SetActive(lock != BtnLockType::None);
}

void LobbyMyRoomUiInstallBtn::ClickSelf() {
    if (_btnLockType == BtnLockType::None) return _clickAction(_btnType);
    if (auto reason = ReasonOf(_btnLockType)) FrontUiManager::ShowToast(*reason);
}

}  // namespace vyr
