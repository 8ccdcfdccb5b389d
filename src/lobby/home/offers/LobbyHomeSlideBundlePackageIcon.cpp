/*
 * Shows the bundles that run now as a row of icons and opens a popup for the one that is tapped.
 * Refresh builds the row, RefreshRemainTime keeps its times up to date, and FetchRecords asks for
 * the player's record of each bundle, on which the new marks depend. Answers from there and from a
 * tap both pass through TakeRecord, which stores the record with the player before the marks are
 * drawn again.
 */
#include "lobby/home/offers/LobbyHomeSlideBundlePackageIcon.h"

#include <algorithm>

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/home/offers/HomeSlide.h"
#include "lobby/home/offers/LobbyHomeScheduleIcon.h"
#include "lobby/home/offers/PopupBundlePackage.h"
#include "net/packets/BundlePackagePackets.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomeBundlePackageObj)
COMPONENT(vyr::LobbyHomeSlideBundlePackageIcon)

namespace vyr {

// ---- one bundle ----

void LobbyHomeBundlePackageObj::Set(Schedule schedule, std::function<void(uint32_t)> clicked) {
    // The other methods read _schedule without a test, so Set must come first.
    _schedule = std::move(schedule);
    _clicked = std::move(clicked);
    int32_t classId = _schedule->BundlePackageClassId;
    ResourceManager::SetExternalTexture(
        *imgTexture, "LobbyHomeBundlePackageIcon/lobbyhomebundlepackageicon_" + std::to_string(classId) +
                         "_" + ToLower(EnumName(LanguageManager::Code())));
    titleLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::BundlePackageName, classId));
    Refresh();
    RefreshNewIcon();
}

void LobbyHomeBundlePackageObj::Refresh() {
    // Uses the rule of the schedule icons: an end fifty years away or more hides the label.
    LobbyHomeScheduleIcon::ShowRemainTime(*remainTimeLabel, _schedule->EndDate);
}

void LobbyHomeBundlePackageObj::RefreshNewIcon() {
    newBadge->ShowNew(AlarmRules::RefreshAlarmLobbyHomeBundlePackageIcon(*_schedule));
}

void LobbyHomeBundlePackageObj::ClickSelf() { _clicked(_schedule->ScheduleId); }

// ---- the row ----

void LobbyHomeSlideBundlePackageIcon::Refresh() {
    std::vector<std::shared_ptr<BundlePackageScheduleInstance>> running;
    for (const auto& [id, schedule] : MyPlayer()->BundlePackageScheduleList) {
        if (TimeTexts::IsRunning(*schedule)) running.push_back(schedule);
    }
    slide->Show(_objList, running.size(), [&](size_t i, LobbyHomeBundlePackageObj& entry) {
        entry.Set(running[i], Bound(this, &LobbyHomeSlideBundlePackageIcon::ClickBundle));
    });
}

void LobbyHomeSlideBundlePackageIcon::RefreshRemainTime() {
    DateTime now = InfoManager::Now();
    // One ended bundle is enough to build the whole row again. Refresh also sets the times through
    // Set, so the loop below is not needed then.
    if (std::ranges::any_of(_objList, [now](const auto& entry) { return entry->Scheduled().EndDate < now; }))
        return Refresh();
    for (const auto& entry : _objList) entry->Refresh();
}

// ---- what the player has bought of them ----

// One after the other: the server takes one question of a kind at a time.
void LobbyHomeSlideBundlePackageIcon::FetchRecords(std::function<void()> end) {
    // Each pass asks for one bundle and returns. Example: with bundles 11, 12 and 13 the first
    // pass asks for 11, its answer starts a pass that skips 11 and asks for 12, and the fourth
    // pass finds nothing left and calls end. As each pass begins with the current list, the row
    // may be rebuilt in between.
    for (const auto& entry : _objList) {
        uint32_t scheduleId = entry->Scheduled().ScheduleId;
        if (_fetched.Contains(scheduleId)) continue;
        // Added before the answer is known: a refused request also goes on to the next pass, which
        // would otherwise ask for the same bundle without end.
        _fetched.Add(scheduleId);
        RequestBundlePackageGetMine order;
        order.BundlePackageScheduleId = scheduleId;
        auto next = [this, end] { FetchRecords(end); };
        Ask(
            this, order,
            [this, next](const ResponseBundlePackageGetMine& answer) {
                TakeRecord(answer);
                next();
            },
            [next](ResultCode) { next(); });
        return FrontUiManager::CloseLoading();  // the player goes on meanwhile
    }
    end();
}

void LobbyHomeSlideBundlePackageIcon::TakeRecord(const ResponseBundlePackageGetMine& answer) {
    // The answer may come without a record; the player's data then stays as it is.
    if (answer.BundlePackage) MyPlayer()->UpdateBundlePackage(answer.BundlePackage);
    RefreshNewIcons();
}

void LobbyHomeSlideBundlePackageIcon::RefreshNewIcons() {
    for (const auto& entry : _objList) entry->RefreshNewIcon();
}

void LobbyHomeSlideBundlePackageIcon::ClickBundle(uint32_t scheduleId) {
    // A tap asks anew even if FetchRecords has the record already, so the popup opens on the
    // latest answer.
    RequestBundlePackageGetMine order;
    order.BundlePackageScheduleId = scheduleId;
    auto open = [this, scheduleId](const ResponseBundlePackageGetMine& answer) {
        TakeRecord(answer);
        // Opened after TakeRecord, so the record is in place. The marks are drawn again on
        // closing, as they may have changed in the popup.
        PopupManager::Show<PopupBundlePackage>(
            {.scheduleId = scheduleId,
             .closed = Bound(this, &LobbyHomeSlideBundlePackageIcon::RefreshNewIcons)});
    };
    Ask(this, order, open, [](ResultCode code) { ShowRefusal(code, GameManager::RestartGame); });
}

}  // namespace vyr
