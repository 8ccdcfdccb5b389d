/*
 * Edits the player's StageAutoRepeat record: whether a run has a limit, how high it is and whether
 * losses are ignored. Changes go to the record at once, so leaving by cancel keeps them; only
 * okButton starts the run. After each change Refresh shows what the record then holds, not what
 * was asked for.
 */
#include "lobby/stage/PopupStageAutoSetting.h"

#include "app/PlayerPrefs.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "data/enums/PlayerPrefKey.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::PopupStageAutoSetting)

namespace vyr {

static ClientStageAutoRepeatInstance& AutoRepeat() { return *MyPlayer()->StageAutoRepeat; }

void PopupStageAutoSetting::InitDetail() {
    auto hold = [this](int step) {
        return [this, step](TouchBox&, bool isDown) {
            // A release ends the counting, and a new press ends that of the other button before
            // its own begins.
            _coPress.Stop();
            if (isDown) StartRoutine(_coPress, CoHold(step));
        };
    };
    minusButton->Pressed.Add(hold(-1));
    plusButton->Pressed.Add(hold(1));
}

void PopupStageAutoSetting::SetDetail(const Values& values) {
    _values = values;
    Refresh();
}

void PopupStageAutoSetting::Refresh() {
    limitSprite->SetName(AutoRepeat().IsUseLimitCount ? "kit/check:on" : "kit/check");
    ignoreLoseSprite->SetName(AutoRepeat().IgnoreLose ? "kit/check:on" : "kit/check");
    limitCountLabel->SetText(std::to_string(AutoRepeat().LimitCount));
}

Routine PopupStageAutoSetting::CoHold(int step) {
    for (int steps = 1;; steps++) {
        AutoRepeat().SetLimitCount(AutoRepeat().LimitCount + step);
        Refresh();
        // The first step comes at once and the second after 1 second, so that a short tap counts
        // once. Four waits of 0.2 seconds follow, and 0.1 from there on.
        co_await RealSeconds(steps == 1 ? 1.0f : steps < 6 ? 0.2f : 0.1f);
    }
}

void PopupStageAutoSetting::ClickUseLimitCount() {
    AutoRepeat().SetUseLimitCount(!AutoRepeat().IsUseLimitCount);
    Refresh();
}

void PopupStageAutoSetting::ClickIgnoreLose() {
    AutoRepeat().SetIgnoreLose(!AutoRepeat().IgnoreLose);
    Refresh();
}

// Its matches play themselves, and fast.
void PopupStageAutoSetting::ClickAutoStartBtn() {
    AutoRepeat().SetAutoRepeat(true);
    // The match about to start is already the first; PopupStageAutoStart compares this count with
    // the limit.
    AutoRepeat().SetPlayCount(1);
    AutoRepeat().SetWinCount(0);
    AutoRepeat().SetLoseCount(0);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::BattleSettingSpeed, true);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::BattleSettingAuto, true);
    // Before Close, so that started runs ahead of closed.
    if (_values.started) _values.started();
    Close();
}

void PopupStageAutoSetting::CloseDetail() {
    if (_values.closed) _values.closed();
}

}  // namespace vyr
