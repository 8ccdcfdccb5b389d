/*
 * Shows a level, a bar and a gain that climb together from before the match to after it. Set keeps
 * the total without the gain, and every figure shown later is that base plus a part of the gain.
 * Init must come first, because both Set and CountUp use the parts it stores.
 */
#include "match/result/ExpGain.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/tables/ExpTableInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/WidgetTween.h"

namespace vyr {

float ExpGain::PartOfLevel(const ExpTableInfo& table, float totalExp) {
    int32_t needed = table.GetStepNeedExp(table.GetLevel(static_cast<int32_t>(totalExp)));
    // A step that needs nothing counts as full, which also keeps the division away from zero.
    return needed > 0 ? table.GetCurrentStepExp(totalExp) / static_cast<float>(needed) : 1;
}

void ExpGain::Set(int32_t totalExp, int32_t gained, BattleType type) {
    _gained = gained;
    // A total of 500 with a gain of 120 starts the count at 380; a gain larger than the total
    // starts it at 0.
    _before = std::max(0, totalExp - gained);
    _parts.Gain->SetAlpha(1);
    _parts.Gain->SetActive(type != BattleType::Pvp && type != BattleType::Tournament);
    Show(0);
}

int32_t ExpGain::LevelAt(float gained) const {
    return _parts.Table->GetLevel(_before + static_cast<int32_t>(gained));
}

void ExpGain::Show(float gained) {
    int32_t level = LevelAt(gained);
    // A unit that stands at the player's own level is shown as full too, even if the table has
    // higher levels.
    bool isHighest = level == _parts.MaxLevel || level == MyPlayer()->Level();
    _parts.Level->SetText(std::to_string(level));
    _parts.Bar->SetValue(isHighest ? 1 : PartOfLevel(*_parts.Table, static_cast<float>(_before) + gained));
    _parts.Gain->SetText(isHighest ? "MAX" : FormatText("+{0:n0}", static_cast<int32_t>(gained)));
}

void ExpGain::CountUp(std::function<void(int32_t, int32_t)> rose) {
    constexpr float seconds = 0.5f;
    float all = static_cast<float>(_gained);
    TweenValue(_parts.Gain->GetObject(), 0, all, seconds, [this](float gained) {
        Show(gained);
    }).Then([this, all, rose = std::move(rose)] {
        // Shows the whole gain once more, so the end does not depend on the tween's last step. The
        // levels are compared only here: a rise from 3 to 6 calls rose once, with 3 and 6.
        Show(all);
        if (rose && LevelAt(all) > LevelAt(0)) rose(LevelAt(0), LevelAt(all));
    });
}

void ExpGain::HideGain() { TweenAlpha(_parts.Gain->GetObject(), 0, 0.5f).Delay(1); }

}  // namespace vyr
