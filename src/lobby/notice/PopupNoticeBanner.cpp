/*
 * Shows one banner per popup and opens the next when it closes. The ids already shown travel in
 * Values from one popup to the next, and SetDetail takes them out of the freshly read list.
 * AfterCloseDetail either opens the following popup or, after the last, runs finished. A banner
 * that leads to another screen ends the row early and passes finished on to the move.
 */
#include "lobby/notice/PopupNoticeBanner.h"

#include <algorithm>

#include "app/NoticeBoard.h"
#include "app/PlayerPrefs.h"
#include "client/rules/SceneShortcuts.h"
#include "data/load/InfoManager.h"
#include "data/records/NoticeInstance.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/notice/PopupNotice.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupNoticeBanner)

namespace vyr {

namespace {

constexpr float BannerWidth = 1700;

std::vector<uint32_t> HiddenToday() {
    return PlayerPrefs::GetLocalValueListUInt32(PlayerPrefKey::TodayPopupNoticeBanner, {});
}

// In the order in which they show.
std::vector<std::shared_ptr<NoticeInstance>> FindBanners() {
    std::vector<uint32_t> hidden = HiddenToday();
    std::vector<std::shared_ptr<NoticeInstance>> banners;
    for (const auto& banner : NoticeBoard::PopupBannerList()) {
        bool isHidden = std::ranges::find(hidden, banner->Id) != hidden.end();
        if (!isHidden && SceneShortcuts::IsShowNoticePopup(*banner, InfoManager::Now()))
            banners.push_back(banner);
    }
    // The negated priority puts the highest first, and equal ones go by rising id. Priority and id
    // of 5/9, 5/3 and 8/20 come out as 8/20, 5/3, 5/9.
    std::ranges::stable_sort(banners, {},
                             [](const auto& banner) { return std::pair(-banner->Priority, banner->Id); });
    return banners;
}

}  // namespace

bool PopupNoticeBanner::IsAnythingToShow() { return !FindBanners().empty(); }

void PopupNoticeBanner::SetDetail(const Values& values) {
    _values = values;
    _waiting = FindBanners();
    std::erase_if(_waiting, [&](const Notice& banner) {
        return std::ranges::find(values.seen, banner->Id) != values.seen.end();
    });
    std::vector<std::string> files;
    // Goes through the whole list, hidden and seen ones included, so that their pictures need not
    // be fetched again.
    for (const auto& banner : NoticeBoard::PopupBannerList())
        files.push_back(NoticeFiles::NameOf(banner->ImageUri.OrEmpty()));
    _files.KeepOnly(files);
}

void PopupNoticeBanner::ShowDetail() {
    _isHidden = false;
    checkSprite->Off();
    picture->Off();
    // With nothing waiting, AfterCloseDetail goes straight to finished.
    if (_waiting.empty()) return Close();
    StartRoutine(CoShowPicture());
}

Routine PopupNoticeBanner::CoShowPicture() {
    std::string address = _waiting.front()->ImageUri.OrEmpty(), file = NoticeFiles::NameOf(address);
    co_await _files.CoFetch(address, file);
    _files.Show(file, *picture, BannerWidth);
}

void PopupNoticeBanner::ClickHide() {
    if (_waiting.empty()) return;
    _isHidden = !_isHidden;
    checkSprite->SetActive(_isHidden);
    std::vector<uint32_t> hidden = HiddenToday();
    // Removed in either case and added again only when ticked, so an id is not stored twice.
    std::erase(hidden, _waiting.front()->Id);
    if (_isHidden) hidden.push_back(_waiting.front()->Id);
    PlayerPrefs::SetLocalValueList(PlayerPrefKey::TodayPopupNoticeBanner, hidden);
}

void PopupNoticeBanner::ClickBanner() {
    if (_waiting.empty()) return;
    // A copy of the pointer, because _waiting is cleared before the last use.
    Notice banner = _waiting.front();
    if (!banner->LinkUrl.IsNullOrEmpty()) return Engine::Get<Device>().OpenUrl(banner->LinkUrl.Get());
    if (banner->QuickType == 0) return;
    // _waiting is left as it is here, so the next banner still follows.
    if (PopupNotice::LeadsHere(*banner)) return Close();
    _waiting.clear();  // the others wait until the next time
    // Taken out before Close, or AfterCloseDetail would run it at once.
    auto finished = std::exchange(_values.finished, nullptr);
    Close();
    SceneShortcuts::QuickMoveScene(banner->QuickType, banner->QuickType_2, finished);
}

// The next one, as long as there is one.
void PopupNoticeBanner::AfterCloseDetail() {
    Values values = std::exchange(_values, {});
    // The banner that just closed is still the first, so more than one means that another follows.
    // With A, B and C, closing A passes on A as seen and leaves B and C; closing C leads to
    // finished.
    if (_waiting.size() > 1) {
        values.seen.push_back(_waiting.front()->Id);
        return PopupManager::Show<PopupNoticeBanner>(values);
    }
    if (values.finished) values.finished();
}

}  // namespace vyr
