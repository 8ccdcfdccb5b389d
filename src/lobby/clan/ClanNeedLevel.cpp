/*
 * Keeps a level on a step of five; both buttons go through Set(), so its limits hold for them too.
 */
#include "lobby/clan/ClanNeedLevel.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "data/tables/ConstantInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::ClanNeedLevel)

namespace vyr {

constexpr int32_t LevelStep = 5;

void ClanNeedLevel::Set(int32_t level) {
    level = std::clamp(level, ConstantInfo::Clan.ClanNeedPlayerLevel, ConstantInfo::Player.PlayerMaxLevel);
    // Rounds down: 23 becomes 20. If clans open at 8, then 8 is kept as 5 and shown as 8, and the
    // plus button leads on to 10.
    _level = static_cast<uint8_t>(level / LevelStep * LevelStep);
    // The lowest step may lie below the level that opens clans.
    int32_t shown = std::max<int32_t>(_level, ConstantInfo::Clan.ClanNeedPlayerLevel);
    levelLabel->SetText(Write ? Write(shown) : FormatText("Lv.{0}", shown));
}

void ClanNeedLevel::SetEditable(bool isEditable) {
    minusButton->SetActive(isEditable);
    plusButton->SetActive(isEditable);
}

void ClanNeedLevel::ClickMinus() { Set(_level - LevelStep); }
void ClanNeedLevel::ClickPlus() { Set(_level + LevelStep); }

}  // namespace vyr
