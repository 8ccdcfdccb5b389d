// Banners that greet the player at home, one after the other. Each can be hidden for the rest of the day.
#pragma once
#include "lobby/notice/NoticeFiles.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

struct NoticeInstance;

class PopupNoticeBanner : public PopupBase {
  public:
    struct Values {
        std::function<void()> finished;  // the last one has closed
        std::vector<uint32_t> seen;      // those before this one
    };
    static bool IsAnythingToShow();

    void SetDetail(const Values& values);
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    using Notice = std::shared_ptr<NoticeInstance>;

    Routine CoShowPicture();
    void ClickBanner();
    void ClickHide();

    Values _values;
    NoticeFiles _files{"NoticeBanner"};
    std::vector<Notice> _waiting;  // the one that shows is the first
    bool _isHidden = false;

    Child<Picture> NAMED(picture);
    Click NAMED(bannerButton, &PopupNoticeBanner::ClickBanner);
    Click NAMED(hideButton, &PopupNoticeBanner::ClickHide);
    Child<Sprite> NAMED(checkSprite, Inside(hideButton), StartsOff);
    Click NAMED(closeButton, &PopupNoticeBanner::Close);
};

}  // namespace vyr
