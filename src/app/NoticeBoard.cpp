/*
 * Keeps the notices last handed over, split into popup banners and the rest, and flags for the
 * popups that have been shown. All of it sits in one engine service that the static methods share.
 * SetNotice replaces both lists together and leaves the flags alone.
 */
#include "app/NoticeBoard.h"

#include "data/load/InfoManager.h"
#include "data/records/NoticeInstance.h"
#include "engine/Engine.h"

namespace vyr {
namespace {

struct NoticeState : Service {
    NoticeBoard::NoticeInstances Notices, Banners;
    DateTime GetTime;
    bool IsNoticeShown = false, IsBannerShown = false, IsEventStageBannerShown = false;
};
NoticeState& BoardState() { return Engine::Get<NoticeState>(); }

}  // namespace

const NoticeBoard::NoticeInstances& NoticeBoard::NoticeList() { return BoardState().Notices; }
const NoticeBoard::NoticeInstances& NoticeBoard::PopupBannerList() { return BoardState().Banners; }
DateTime NoticeBoard::LastGetNoticeTime() { return BoardState().GetTime; }

void NoticeBoard::SetNotice(const NoticeInstances& notices) {
    NoticeState& state = BoardState();
    // `notices` must not be one of the board's own lists, as both are emptied before it is read.
    state.Notices.clear();
    state.Banners.clear();
    // An empty list clears the board but keeps the time of the last one that held something.
    if (!notices.empty()) state.GetTime = InfoManager::Now();
    for (const auto& notice : notices) {
        bool isBanner = notice->ContentType == NoticeInstance::NoticeContentType::PopupBanner;
        (isBanner ? state.Banners : state.Notices).push_back(notice);
    }
}

// True means that the first showing is over, not that it is due; the two below work alike.
bool NoticeBoard::IsFirstNoticeShow() { return BoardState().IsNoticeShown; }
bool NoticeBoard::IsFirstNoticeBannerShow() { return BoardState().IsBannerShown; }
bool NoticeBoard::IsFirstEventStageBannerShow() { return BoardState().IsEventStageBannerShown; }
void NoticeBoard::SetIsFirstNoticeShow(bool isShown) { BoardState().IsNoticeShown = isShown; }
void NoticeBoard::SetIsFirstNoticeBannerShow(bool isShown) { BoardState().IsBannerShown = isShown; }
void NoticeBoard::SetIsFirstEventStageBannerShow(bool isShown) {
    BoardState().IsEventStageBannerShown = isShown;
}

}  // namespace vyr
