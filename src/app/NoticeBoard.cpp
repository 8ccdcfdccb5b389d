#include "app/NoticeBoard.h"

#include "app/GameManager.h"
#include "data/records/NoticeInstance.h"
#include "engine/Engine.h"

namespace vyr {
namespace {

struct NoticeState : Service {
    NoticeBoard::NoticeInstances Notices, Banners;
    DateTime GetTime;
    bool IsNoticeShown = false, IsBannerShown = false, IsEventStageBannerShown = false;
};
NoticeState& State() { return Engine::Get<NoticeState>(); }

}  // namespace

const NoticeBoard::NoticeInstances& NoticeBoard::NoticeList() { return State().Notices; }
const NoticeBoard::NoticeInstances& NoticeBoard::PopupBannerList() { return State().Banners; }
DateTime NoticeBoard::LastGetNoticeTime() { return State().GetTime; }

void NoticeBoard::SetNotice(const NoticeInstances& notices) {
    NoticeState& state = State();
    state.Notices.clear();
    state.Banners.clear();
    if (!notices.empty()) state.GetTime = GameManager::ServerTime();
    for (const auto& notice : notices) {
        bool isBanner = notice->ContentType == NoticeInstance::NoticeContentType::PopupBanner;
        (isBanner ? state.Banners : state.Notices).push_back(notice);
    }
}

bool NoticeBoard::IsFirstNoticeShow() { return State().IsNoticeShown; }
bool NoticeBoard::IsFirstNoticeBannerShow() { return State().IsBannerShown; }
bool NoticeBoard::IsFirstEventStageBannerShow() { return State().IsEventStageBannerShown; }
void NoticeBoard::SetIsFirstNoticeShow(bool isShown) { State().IsNoticeShown = isShown; }
void NoticeBoard::SetIsFirstNoticeBannerShow(bool isShown) { State().IsBannerShown = isShown; }
void NoticeBoard::SetIsFirstEventStageBannerShow(bool isShown) { State().IsEventStageBannerShown = isShown; }

}  // namespace vyr
