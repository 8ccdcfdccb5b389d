/*
 * Shows one main menu button and holds the rules for when its screen may be used. The static
 * methods answer for a scene type alone, so the menu can ask them without a button. Init ties the
 * button to its scene and must come first, since LockRefresh, FocusOn and the click all read the
 * stored type. The click itself checks nothing and passes that type to the given action.
 */
#include "lobby/shell/LobbyMainMenuBtn.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Enum.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::LobbyMainMenuBtn)

namespace vyr {

// Keeps two cases apart that a plain number would mix: an empty result for a content that is
// switched off, and 0 for one without a level limit.
std::optional<int32_t> LobbyMainMenuBtn::NeededLevel(vyr::SceneType sceneType) {
    if (sceneType == SceneType::LobbyMyRoom) {
        if (!MyRoomInfo::UseMyRoom) return std::nullopt;
        return InfoManager::MyRoomInfo().NeedPlayerLevel;
    }
    if (sceneType == SceneType::LobbyClan) {
        if (!ClanInstance::UseClan) return std::nullopt;
        return ConstantInfo::Clan.ClanNeedPlayerLevel;
    }
    return 0;
}

bool LobbyMainMenuBtn::IsLocked(vyr::SceneType sceneType) {
    std::optional<int32_t> level = NeededLevel(sceneType);
    // Switched off counts as locked. With a needed level of 10, a player of level 9 is locked out
    // and one of level 10 is let in.
    return !level || MyPlayer()->Level() < *level;
}

bool LobbyMainMenuBtn::IsContentOpen(vyr::SceneType sceneType) {
    if (sceneType != SceneType::LobbyMyRoom && sceneType != SceneType::LobbyClan) return true;
    const std::shared_ptr<ContentsOpenInstance>& open = MyPlayer()->ContentOpen;
    // As long as the player has no record of opened contents, both count as closed.
    return open && open->IsOpenContent(sceneType == SceneType::LobbyClan ? SystemContent::Clan
                                                                         : SystemContent::MyRoom);
}

AlarmType LobbyMainMenuBtn::AlarmOf(vyr::SceneType sceneType) {
    switch (sceneType) {
        case SceneType::LobbyHome: return AlarmType::LobbyHome;
        case SceneType::LobbyMyRoom: return AlarmType::LobbyHomeMyRoomIcon;
        case SceneType::LobbyCharacterInven: return AlarmType::LobbyCharacter;
        case SceneType::LobbyClan: return AlarmType::LobbyClan;
        case SceneType::LobbyGacha: return AlarmType::LobbyGacha;
        case SceneType::LobbyStore: return AlarmType::LobbyStore;
        case SceneType::LobbyGame: return AlarmType::LobbyGame;
        default: return AlarmType::None;
    }
}

void LobbyMainMenuBtn::Init(vyr::SceneType sceneType, std::function<void(vyr::SceneType)> clickAction) {
    SceneType = sceneType;
    _clickAction = std::move(clickAction);
    std::string name = EnumName(sceneType);
    // Sprite and text key are both built from the enum's name, so renaming a scene type also means
    // renaming these resources: LobbyHome uses "menu_LobbyHome" and "LobbyMainMenuLobbyHome".
    iconSprite->SetName("menu_" + name);
    nameLabel->SetText(LanguageManager::TryParseGetText("LobbyMainMenu" + name));
    LockRefresh();
    NewAlarmManager::GetInstance().Watch(AlarmOf(sceneType), *iconSprite);
}

void LobbyMainMenuBtn::LockRefresh() {
    bool isLocked = IsLocked(SceneType);
    iconSprite->SetGrey(isLocked);
    lockSprite->SetActive(isLocked);
}

void LobbyMainMenuBtn::ClickSelf() {
    if (_clickAction) _clickAction(SceneType);
}

void LobbyMainMenuBtn::FocusOn(bool isOn) {
    constexpr float Seconds = 1, Scale = 1.1f;
    Object* icon = iconSprite->GetObject();
    Tween::CancelAll(icon);
    // A cancelled pulse can leave the icon at a size between 1 and 1.1, so it is set back before a
    // new pulse starts or the focus goes.
    icon->SetLocalScale({1, 1, 1});
    focusSprite->SetActive(isOn);
    if (isOn) TweenScale(icon, {Scale, Scale, 1}, Seconds).ThereAndBack(Tween::Forever);
    if (SceneType != SceneType::LobbyGame) return;
    // The effect is made at the first focus and then kept, to be played or hidden; a button that
    // never had the focus has none to hide.
    if (isOn && !_focusOnEffect) _focusOnEffect = CommonEffect::Make(icon, UIEffect::UILobbyBottomIconGame);
    if (_focusOnEffect) isOn ? _focusOnEffect->Play() : _focusOnEffect->Hide();
}

}  // namespace vyr
