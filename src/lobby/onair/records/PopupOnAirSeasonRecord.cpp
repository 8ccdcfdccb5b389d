/*
 * Shows the rankings of schools and units for a season, with a button that switches between the
 * season it was opened for and the one before. UpdateSeason is the centre: the running season is
 * drawn from what BattleReplayManager holds, any other from _endedSeasons, which is filled by
 * requests as needed. The two tabs only change which list is visible; both are filled whenever the
 * season changes.
 */
#include "lobby/onair/records/PopupOnAirSeasonRecord.h"

#include "client/Ask.h"
#include "client/rules/OnAirTimes.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/onair/records/PopupOnAirSeasonRecordSchool.h"
#include "lobby/onair/records/PopupOnAirSeasonRecordUnit.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupOnAirSeasonRecord)

namespace vyr {

constexpr int SchoolTab = 0;

// The one whose records the league's screen has.
static bool IsRunningSeason(uint32_t seasonId) {
    // Without league info no season counts as running, so its records are asked for like those of
    // an ended one.
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    return info && info->Season && OnAirTimes::GetRecordSeasonId(*info, InfoManager::Now()) == seasonId;
}

void PopupOnAirSeasonRecord::InitDetail() {
    auto ranking = [](LanguageKey of) {
        return LanguageManager::GetText(of) + " " + LanguageManager::GetText(LanguageKey::Ranking);
    };
    tabs->SetTabs({ranking(LanguageKey::School), ranking(LanguageKey::Unit)},
                  {"kit/icon school/F474", "kit/icon account/F004"});
    tabs->Chosen.Add(this, &PopupOnAirSeasonRecord::UpdateTabType);
    units->Init();
}

void PopupOnAirSeasonRecord::SetDetail(const Values& values) { _values = values; }

void PopupOnAirSeasonRecord::ShowDetail() {
    tabs->Select(SchoolTab);
    UpdateTabType(SchoolTab);
    UpdateSeason(_values.seasonId);
}

void PopupOnAirSeasonRecord::UpdateTabType(int tab) {
    schools->SetActive(tab == SchoolTab);
    units->SetActive(tab != SchoolTab);
}

// ---- which season ----

void PopupOnAirSeasonRecord::ClickSeasonChangeBtn() {
    // Opened for season 5, the first click leads to 4 and the next one back to 5. It never goes
    // further back than one.
    if (_shownSeasonId != _values.seasonId) return UpdateSeason(_values.seasonId);
    if (_values.seasonId > 1) UpdateSeason(_values.seasonId - 1);
}

void PopupOnAirSeasonRecord::UpdateSeason(uint32_t seasonId) {
    _shownSeasonId = seasonId;
    // The button names the season it leads to, not the one on show.
    bool isBefore = seasonId != _values.seasonId;
    seasonBtnLabel->SetText(
        LanguageManager::GetText(isBefore ? LanguageKey::CurrentSeason : LanguageKey::PrevSeason));
    LayOutAgain(*seasonButton->GetObject());
    seasonButton->SetActive(_values.seasonId > 1);
    if (IsRunningSeason(seasonId)) {
        const BattleReplayManager& league = BattleReplayManager::Now();
        schools->Set(league.OnAirSchoolRecords());
        return units->Set(league.OnAirUnitRecords(), league.OnAirSchoolRecords());
    }
    // Drawn before the request, even if nothing is held, so that the lists of the season shown
    // before do not stay under the new heading.
    ShowRecords(seasonId);
    const Records* held = _endedSeasons.Find(seasonId);
    // If either half is missing both are asked for. A refused half is not noted, so it is asked
    // for again the next time this season is shown.
    if (!held || !held->Schools || !held->Units) RequestRecords(seasonId);
}

void PopupOnAirSeasonRecord::RequestRecords(uint32_t seasonId) {
    // The member pointer says which half an answer fills, so one helper serves both requests. The
    // answers may come in either order, and each is drawn as it arrives.
    auto take = [this, seasonId](auto Records::*place, const auto& answer) {
        _endedSeasons.GetOrAdd(seasonId).*place =
            std::make_shared<std::remove_cvref_t<decltype(answer)>>(answer);
        // The player may have switched seasons in the meantime. The answer is kept all the same,
        // but drawn only if its season is still on show.
        if (_shownSeasonId == seasonId) ShowRecords(seasonId);
    };
    auto isMissing = [] {};  // the list stays empty
    Ask(
        this, WebRequestOnAirGetSeasonSchoolRecords{seasonId},
        [=](const WebResponseOnAirGetSeasonSchoolRecords& answer) { take(&Records::Schools, answer); },
        isMissing);
    Ask(
        this, WebRequestOnAirGetSeasonUnitRecords{seasonId},
        [=](const WebResponseOnAirGetSeasonUnitRecords& answer) { take(&Records::Units, answer); },
        isMissing);
}

void PopupOnAirSeasonRecord::ShowRecords(uint32_t seasonId) {
    const Records* held = _endedSeasons.Find(seasonId);
    // A season not held yet gives two null halves, which empty both lists.
    Records records = held ? *held : Records();
    schools->Set(records.Schools.get());
    units->Set(records.Units.get(), records.Schools.get());
}

}  // namespace vyr
