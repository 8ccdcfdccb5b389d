/*
 * Runs the popup that compares the two schools of the day's first game. SetDetail fills the row of
 * teams that both tabs share, ShowDetail opens the first tab, and UpdateTabType switches between
 * the two pages, each of which fetches its own numbers when shown. The game is looked up anew
 * through MainGame rather than kept. Closing hands control back through the callback in the
 * values.
 */
#include "lobby/onair/records/PopupOnAirMatchRecord.h"

#include "client/rules/OnAirTimes.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/onair/OnAirTeam.h"
#include "lobby/onair/records/OnAirStandings.h"
#include "lobby/onair/records/PopupOnAirMatchRecordRelative.h"
#include "lobby/onair/records/PopupOnAirMatchRecordTotal.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupOnAirMatchRecord)

namespace vyr {

constexpr int RelativeTab = 0;

static const OnAirGameLeagueInstance* MainGame() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    return info && info->Season && !info->Games.empty() ? info->Games[0].get() : nullptr;
}

void PopupOnAirMatchRecord::InitDetail() {
    // Kept as the fixed starting point: UpdateTabType moves the row from here, so switching tabs
    // repeatedly does not add up.
    _teamPlace = teamRow->LocalPosition();
    // The page closes the whole popup when its request is refused, so it needs to know it.
    relative->Init(this);
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::RelativeMatchRecord),
                   LanguageManager::GetText(LanguageKey::TotalSeasonRecord)},
                  {"kit/icon sword/F4E5", "kit/icon chart-bar/F128"});
    tabs->Chosen.Add(this, &PopupOnAirMatchRecord::UpdateTabType);
}

void PopupOnAirMatchRecord::SetDetail(const Values& values) {
    _values = values;
    const OnAirGameLeagueInstance* game = MainGame();
    if (!game) return;
    std::array<int32_t, 2> schools{game->School_1, game->School_2};
    for (int i = 0; i < 2; i++) {
        int32_t school = schools[size_t(i)];
        OnAirTeam::ShowSchool(school, schoolTextures[i], schoolNameLabels[i]);
        const OnAirGameSeasonSchoolRecord* record =
            OnAirStandings::Find(BattleReplayManager::Now().OnAirSchoolRecords(), school);
        // 3 wins and 1 loss give 75.0%. A school without a record or without matches shows 0.0%
        // instead of dividing by zero.
        int32_t games = record ? record->Win + record->Lose : 0;
        float rate = games > 0 ? float(record->Win) / float(games) * 100 : 0;
        winRateLabels[i].SetText(FormatText("{0:0.0}%", rate));
    }
}

void PopupOnAirMatchRecord::ShowDetail() {
    // This has to come first, since UpdateTabType and the page it shows read the game without
    // checking for it.
    if (!MainGame()) return Close();
    tabs->Select(RelativeTab);
    UpdateTabType(RelativeTab);
}

void PopupOnAirMatchRecord::UpdateTabType(int tab) {
    constexpr float TotalDrop = 153;  // there they stand in the middle
    // Both pages go off first; the Show of the chosen one turns it on again.
    relative->Off();
    total->Off();
    teamRow->SetLocalPosition(_teamPlace - glm::vec3(0, tab == RelativeTab ? 0 : TotalDrop, 0));
    titleLabel->SetText(LanguageManager::GetText(
        tab == RelativeTab ? LanguageKey::RelativeMatchRecord : LanguageKey::TotalSeasonRecord));
    const OnAirGameLeagueInstance& game = *MainGame();
    tab == RelativeTab ? relative->Show() : total->Show(game.School_1, game.School_2);
}

void PopupOnAirMatchRecord::AfterCloseDetail() {
    // The callback is taken out before it is called, so it runs once at most, and new values that
    // it may set by opening this popup again are not wiped afterwards.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
