/*
 * Offers the way out of a challenge and the settings on two tabs, and reports the choice through
 * one of three callbacks. SetDetail stores these and words the texts by whether a try is running.
 * The buttons only close the popup; AfterCloseDetail then picks the callback, by the flag that
 * ClickGiveUpBtn sets before closing.
 */
#include "minigame/PopupMiniGachaGameSetting.h"

#include "app/settings/SettingMatchPage.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupMiniGachaGameSetting)

namespace vyr {

void PopupMiniGachaGameSetting::InitDetail() {
    tabs->SetTabs(
        {LanguageManager::GetText(LanguageKey::Game), LanguageManager::GetText(LanguageKey::System)},
        {"kit/icon information/F2FC", "kit/icon cog/F493"});
    tabs->Chosen.Add(this, &PopupMiniGachaGameSetting::UpdateTab);
}

void PopupMiniGachaGameSetting::SetDetail(const Values& values) {
    _values = values;
    // Clears an earlier give-up, or a plain close after the next SetDetail would still run giveUp
    // or back.
    _isGiveUpClose = false;
    textLabel->SetText(LanguageManager::GetText(values.isPlaying
                                                    ? LanguageKey::GiveUpMiniGachaGameConfirmText
                                                    : LanguageKey::BackMiniGachaGameConfirmText));
    giveUpBtnLabel->SetText(
        LanguageManager::GetText(values.isPlaying ? LanguageKey::GiveUp : LanguageKey::Back));
    UpdateTab(static_cast<int>(TabType::Game));
}

void PopupMiniGachaGameSetting::UpdateTab(int tab) {
    bool isGame = tab == static_cast<int>(TabType::Game);
    tabs->Select(tab);
    gamePage->SetActive(isGame);
    systemPage->SetActive(!isGame);
    if (!isGame) systemPage->Refresh();
}

void PopupMiniGachaGameSetting::ClickGiveUpBtn() {
    _isGiveUpClose = true;
    Close();
}

void PopupMiniGachaGameSetting::AfterCloseDetail() {
    // A copy, so the callback may call SetDetail and replace _values without destroying the
    // function that is running. An empty one is skipped, as calling it would throw.
    const std::function<void()> next = !_isGiveUpClose     ? _values.close
                                       : _values.isPlaying ? _values.giveUp
                                                           : _values.back;
    if (next) next();
}

}  // namespace vyr
