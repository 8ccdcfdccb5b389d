/*
 * Adds the language, the notification switches and the clan invite switch to the match settings.
 * Both overrides run the base method first and then handle their own rows. Notification switches
 * are kept on the device, while the clan invite switch sends a request, and either answer ends in
 * a Refresh that sets the row from the player's data again.
 */
#include "app/settings/SettingSystemPage.h"

#include "app/GameManager.h"
#include "app/settings/PopupLobbyHomeSettingSelect.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "net/packets/PlayerPackets.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::SettingSystemPage)

namespace vyr {

namespace {

// Entry i belongs to notifyRows[i], six of each, so a new row needs its key at the same position.
constexpr PlayerPrefKey NotifyKeys[] = {PlayerPrefKey::NotifyNotice,    PlayerPrefKey::NotifyEvent,
                                        PlayerPrefKey::NotifyTraining,  PlayerPrefKey::NotifyStamina,
                                        PlayerPrefKey::NotifyBroadcast, PlayerPrefKey::NotifyTimeBox};

}  // namespace

void SettingSystemPage::OnWake() {
    SettingMatchPage::OnWake();
    for (int i = 0; i < notifyRows.Count(); i++) {
        notifyRows[i].Switched = [i](bool isOn) { GameManager::SetLocalValue(NotifyKeys[i], isOn); };
    }
    clanInviteRow->Switched = [this](bool isOn) { SwitchClanInvite(isOn); };
}

void SettingSystemPage::Refresh() {
    SettingMatchPage::Refresh();
    // Codes count from 1 and the list from 0, so code 2 shows entry 1.
    languageLabel->SetText(LanguageNames()[static_cast<size_t>(LanguageManager::Code()) - 1]);
    for (int i = 0; i < notifyRows.Count(); i++)
        notifyRows[i].Set(GameManager::GetLocalBool(NotifyKeys[i], true));
    const ClientPlayerInstance* player = GameManager::MyPlayer();
    clanInviteRow->SetActive(player != nullptr);
    // The player's flag means denial and the row means permission, hence the inversion. Without a
    // player the row is hidden and off.
    clanInviteRow->Set(player && !player->DenyInvite);
}

// A new language comes with a new start.
void SettingSystemPage::ClickLanguage() {
    int current = static_cast<int>(LanguageManager::Code()) - 1;
    auto selected = [current](int index) {
        // Choosing the current language again must not cost a restart.
        if (index == current) return;
        GameManager::SetLocalValue(PlayerPrefKey::LanguageCode, index + 1);
        GameManager::RestartGame();
    };
    PopupManager::ShowAddPopup<PopupLobbyHomeSettingSelect>(
        {LanguageManager::GetText(LanguageKey::SettingLanguage), LanguageNames(), current, selected});
}

void SettingSystemPage::SwitchClanInvite(bool isAllowed) {
    RequestPlayerDenyInviteChange order;
    order.DenyInvite = !isAllowed;
    Ask(this, order, &SettingSystemPage::Refresh, [this](ResultCode code) {
        ShowRefusal(code);
        Refresh();
    });
}

}  // namespace vyr
