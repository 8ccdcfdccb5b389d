/*
 * Lists the missions that earn points, each with the share of a challenge it brings, and leads on
 * to the rewards. The rows are built from the table whenever the details are shown.
 */
#include "minigame/PopupMiniGachaGamePointGetWay.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "minigame/PopupMiniGachaGameRewardInfo.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupMiniGachaGamePointGetWayObj)
COMPONENT(vyr::PopupMiniGachaGamePointGetWay)

namespace vyr {

void PopupMiniGachaGamePointGetWayObj::Set(std::string_view missionName, float pointPer) {
    missionLabel->SetText(missionName);
    pointLabel->SetText(FormatText("+{0:0.0}", pointPer));
}

std::vector<std::pair<MiniGachaGameInfo::MissionType, int32_t>> PopupMiniGachaGamePointGetWay::GetMissions() {
    std::vector<std::pair<MiniGachaGameInfo::MissionType, int32_t>> missions;
    for (const auto& [type, points] : InfoManager::MiniGachaGameInfo().Mission.Points)
        missions.emplace_back(type, points);
    // Missions with equal points keep the order they have in the table.
    std::ranges::stable_sort(missions, {}, &std::pair<MiniGachaGameInfo::MissionType, int32_t>::second);
    return missions;
}

void PopupMiniGachaGamePointGetWay::ShowDetail() {
    auto missions = GetMissions();
    // At least 1, so that a table without a gauge value can't cause a division by zero.
    auto needed = static_cast<float>(std::max(1, InfoManager::MiniGachaGameInfo().GaugePointForPlay));
    _objList.Show(*_objPref, int(missions.size()), [&](int i, PopupMiniGachaGamePointGetWayObj& row) {
        const auto& [type, points] = missions[size_t(i)];
        // Points become a percentage of what one challenge needs: 5 of 200 are shown as +2.5.
        row.Set(GameTexts::GetMiniGachaGameMissionTypeName(type), float(points) / needed * 100);
    });
}

void PopupMiniGachaGamePointGetWay::ClickRewards() {
    PopupManager::ShowAddPopup<PopupMiniGachaGameRewardInfo>();
}

}  // namespace vyr
