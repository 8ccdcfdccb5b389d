/*
 * Fills one row of a ranking with place, leader, name, level, strength and points. Init makes the
 * leader icon and must run before either setter. Set takes a ranked player; SetWithoutRank takes
 * the player's own name and level and puts dashes where there is no value.
 */
#include "lobby/dailymatch/LobbyGameDailyRankingObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/RankInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::LobbyGameDailyRankingObj)

namespace vyr {

void LobbyGameDailyRankingObj::Init() { _icon = MakeIcon<CommonLeaderIcon>(iconObj, 10, 0.33f); }

// The first three stand out.
static const char* GroundOf(int32_t ranking) {
    switch (ranking) {
        case 1: return "kit/badge:sun";
        case 2: return "kit/badge:steel";
        case 3: return "kit/badge:coral";
        // Also covers 0, which SetWithoutRank passes for no place.
        default: return "kit/tag";
    }
}

void LobbyGameDailyRankingObj::Set(const PlayerPvpTargetInstance& player) {
    // The player's own row gets a ground of its own; a bot with the same id does not.
    _ground->SetName(player.PlayerId == MyPlayer()->Id && !player.IsBot ? "kit/paper:on" : "kit/paper");
    rankingSprite->SetName(GroundOf(player.Ranking));
    rankingLabel->SetText(
        LanguageManager::GetText(LanguageKey::RankingValue, FormatText("{0:n0}", player.Ranking)));
    // Switched on again, as SetWithoutRank may have turned it off in the same row.
    _icon->On();
    _icon->Set(player.LeaderUnitClassId, player.Outline);
    nameLabel->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    levelLabel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
    atkLabel->SetText(FormatText("{0:n0}", player.AtkPower));
    pointLabel->SetText(FormatText("{0:n0}", player.Point));
}

void LobbyGameDailyRankingObj::SetWithoutRank(const UnitInstance* unit, int32_t atkPower) {
    _ground->SetName("kit/paper:on");
    rankingSprite->SetName(GroundOf(0));
    rankingLabel->SetText("-");
    // Without a unit the icon is hidden and not filled.
    _icon->SetActive(unit);
    if (unit) _icon->Set(unit->ClassId(), 0);
    nameLabel->SetText(MyPlayer()->Name.OrEmpty());
    levelLabel->SetText(std::to_string(MyPlayer()->Level()));
    // A strength of 0 is shown as a dash, like the missing place and points.
    atkLabel->SetText(atkPower == 0 ? "-" : FormatText("{0:n0}", atkPower));
    pointLabel->SetText("-");
}

}  // namespace vyr
