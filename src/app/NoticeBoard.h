// The notices of the game's makers, and which of the day's popups have been shown already.
#pragma once
#include <memory>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"

namespace vyr {
using namespace engine;

struct NoticeInstance;

class NoticeBoard {
  public:
    using NoticeInstances = std::vector<std::shared_ptr<NoticeInstance>>;

    static const NoticeInstances& NoticeList();
    static const NoticeInstances& PopupBannerList();
    static DateTime LastGetNoticeTime();
    static void SetNotice(const NoticeInstances& notices);

    // Since the program started. A new day clears the first two.
    static bool IsFirstNoticeShow();
    static bool IsFirstNoticeBannerShow();
    static bool IsFirstEventStageBannerShow();
    static void SetIsFirstNoticeShow(bool isShown);
    static void SetIsFirstNoticeBannerShow(bool isShown);
    static void SetIsFirstEventStageBannerShow(bool isShown);
};

}  // namespace vyr
