/*
 * Fills a lobby scene with the line-ups of both schools in one league match. InitDetail picks the
 * match and draws at once from what BattleReplayManager holds; it asks for the line-ups only if
 * none are held, and the answer runs Show again. Both team objects get the same combined data and
 * pick out their own school.
 */
#include "lobby/onair/preview/LobbyOnAirPreviewManager.h"

#include "client/rules/OnAirTimes.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "lobby/onair/preview/LobbyOnAirPreviewTeamObj.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"

COMPONENT(vyr::LobbyOnAirPreviewManager)

namespace vyr {

std::string LobbyOnAirPreviewManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::OnAir);
}

void LobbyOnAirPreviewManager::InitDetail() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    auto* arg = GetSceneArg<SceneLobbyOnAirPreviewArg>();
    // A scene argument goes before the day's first game. If no match comes out of either, GameId 0
    // ends the method below before anything is drawn or asked.
    if (arg) {
        _game = *arg;
    } else if (info && !info->Games.empty()) {
        const OnAirGameLeagueInstance& main = *info->Games[0];
        _game = {main.GameId, main.School_1, main.School_2};
    }
    if (!info || !info->Season || _game.GameId == 0) return;
    Show();
    // Whoever opens this has asked already.
    BattleReplayManager& league = BattleReplayManager::Now();
    if (!league.GetOnAirPreviewData(_game.GameId))
        league.OnAirPreviewDataCheck(info->Season->SeasonId, _game.GameId,
                                     Bound(this, [this](int32_t) { Show(); }));
}

void LobbyOnAirPreviewManager::Show() {
    const auto* data = BattleReplayManager::Now().GetOnAirPreviewData(_game.GameId);
    // Without data an empty answer stands in, so the schools appear while their places are still
    // empty.
    WebResponseOnAirGetDayMatchUnits lineUps = data ? *data : WebResponseOnAirGetDayMatchUnits();
    teamObjs[0].Set(_game.TeamA, lineUps);
    teamObjs[1].Set(_game.TeamB, lineUps);
}

}  // namespace vyr
