/*
 * Binds volume sliders, a switch and two choice popups to the player's settings and puts changes
 * into effect. OnWake has to run before Refresh, because it gives each volume row the key and the
 * function that a refresh uses. Refresh carries the kept values into the widgets, and the popup
 * handlers pass on a choice and then call it again, so the labels are drawn from the current state
 * and not from the tapped entry.
 */
#include "app/settings/SettingMatchPage.h"

#include <cmath>

#include "app/GameManager.h"
#include "app/settings/PopupLobbyHomeSettingSelect.h"
#include "data/enums/GraphicLevel.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "ui/SoundManager.h"
#include "ui/figure/GraphicLevelManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::SettingVolumeRow)
COMPONENT(vyr::SettingSwitchRow)
COMPONENT(vyr::SettingMatchPage)

namespace vyr {

// ---- rows ----

void SettingVolumeRow::Init(PlayerPrefKey key, void (*apply)(float)) {
    _key = key;
    _apply = apply;
    // Moving the slider only shows and applies the volume. Storing waits for the release below, so
    // a drag does not write the preference at every step.
    slider->Changed.Add([this] { Show(slider->Value()); });
    slider->Touches().Pressed.Add([this](TouchBox&, bool isDown) {
        if (!isDown) Set(slider->Value());
    });
}

void SettingVolumeRow::Refresh() {
    // A volume that was never stored counts as 1, full volume. Show applies it as well, so a
    // refresh also sets the sound.
    Show(GameManager::GetLocalFloat(_key, 1));
    slider->SetValue(GameManager::GetLocalFloat(_key, 1));
}

void SettingVolumeRow::Show(float volume) {
    // Rounds to the nearest percent: 0.426 gives 42.6 and reads "43", where a plain cast would
    // read "42".
    valueLabel->SetText(std::to_string(std::lround(volume * 100)));
    _apply(volume);
}

void SettingVolumeRow::Set(float volume) {
    // Keeps the step buttons inside the range: at 1, ClickMore asks for 1.01, gets 1 again and
    // leaves at the next line if 1 is stored.
    volume = std::clamp(volume, 0.0f, 1.0f);
    if (volume == GameManager::GetLocalFloat(_key, 1)) return;
    GameManager::SetLocalValue(_key, volume);
    Refresh();
}

constexpr float VolumeStep = 0.01f;
void SettingVolumeRow::ClickLess() { Set(slider->Value() - VolumeStep); }
void SettingVolumeRow::ClickMore() { Set(slider->Value() + VolumeStep); }

void SettingSwitchRow::OnWake() {
    toggle->Changed.Add([this] {
        if (Switched) Switched(toggle->Value());
    });
}
void SettingSwitchRow::Set(bool isOn) {
    // The handler is taken out while the value is set, so that a change made by the page is not
    // passed on as the player's. In the clan invite row it would otherwise send a request from a
    // refresh, and the answer to that refreshes again.
    std::function<void(bool)> switched = std::exchange(Switched, nullptr);  // nobody has touched it
    toggle->SetValue(isOn);
    Switched = std::move(switched);
}

// ---- the page ----

static std::vector<std::string> QualityNames() {
    // The position is the meaning: the page uses a quality as an index here, and the popup's index
    // is cast back to SettingQualityType.
    return {LanguageManager::GetText(LanguageKey::SettingHigh),
            LanguageManager::GetText(LanguageKey::SettingMiddle),
            LanguageManager::GetText(LanguageKey::SettingLow)};
}

void SettingMatchPage::OnWake() {
    volumeRows[0].Init(PlayerPrefKey::SettingBgm, SoundManager::SetVolumeBgm);
    volumeRows[1].Init(PlayerPrefKey::SettingSfx, SoundManager::SetVolumeSfx);
    volumeRows[2].Init(PlayerPrefKey::SettingVoice, SoundManager::SetVolumeVoice);
    detailRow->Switched = [](bool isOn) {
        GameManager::SetLocalValue(PlayerPrefKey::SettingShowBattleDebugText, isOn);
    };
}

void SettingMatchPage::Refresh() {
    for (SettingVolumeRow& row : volumeRows) row.Refresh();
    auto quality = static_cast<size_t>(ToSettingQuality(GraphicLevelManager::Level()));
    graphicsLabel->SetText(QualityNames()[quality]);
    auto rate = static_cast<size_t>(GameManager::GetLocalInt(PlayerPrefKey::SettingFrameRate, 0));
    // A stored number beyond the list shows the last name. A negative one becomes a huge size_t
    // and so ends at 2 as well.
    frameRateLabel->SetText(QualityNames()[std::min<size_t>(rate, 2)]);
    detailRow->Set(GameManager::GetLocalBool(PlayerPrefKey::SettingShowBattleDebugText, true));
}

void SettingMatchPage::ClickGraphics() {
    auto selected = [this](int index) {
        GraphicLevel level = ToGraphicLevel(static_cast<SettingQualityType>(index));
        // The number of the GraphicLevel is kept here, not the index from the popup.
        GameManager::SetLocalValue(PlayerPrefKey::SettingGraphicsQuality, static_cast<int32_t>(level));
        GraphicLevelManager::SetLevel(level);
        Refresh();
    };
    int current = static_cast<int>(ToSettingQuality(GraphicLevelManager::Level()));
    PopupManager::ShowAddPopup<PopupLobbyHomeSettingSelect>(
        {LanguageManager::GetText(LanguageKey::SettingGraphicsQuality), QualityNames(), current,
         Bound(this, selected)});
}

void SettingMatchPage::ClickFrameRate() {
    auto selected = [this](int index) {
        GameManager::SetTargetFrameRate(index);
        Refresh();
    };
    int current = GameManager::GetLocalInt(PlayerPrefKey::SettingFrameRate, 0);
    PopupManager::ShowAddPopup<PopupLobbyHomeSettingSelect>(
        {LanguageManager::GetText(LanguageKey::SettingFrameRate), QualityNames(), current,
         Bound(this, selected)});
}

}  // namespace vyr
