// The notices of the game's makers: titles in two tabs, and the one that was chosen.
#pragma once
#include "lobby/notice/NoticeFiles.h"
#include "net/web/EntranceMessages.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class RowList;
class TabRow;

// A title in the list.
class PopupNoticeObj : public Component {
  public:
    // Needed before the first tap, because Click calls the function as it is.
    void Init(std::function<void(const std::shared_ptr<NoticeInstance>&)> clicked);
    void Set(const std::shared_ptr<NoticeInstance>& notice, bool isSelected, bool isNew);

  private:
    void Click();

    std::function<void(const std::shared_ptr<NoticeInstance>&)> _clicked;
    // The one last given to Set; Click hands it to _clicked.
    std::shared_ptr<NoticeInstance> _notice;
    // The namespace is needed because the method Click hides the type of that name in this class.
    engine::Click NAMED(button, &PopupNoticeObj::Click);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(newLabel, StartsOff);
};

class PopupNotice : public PopupBase {
  public:
    struct Values {
        std::function<void()> closed;
    };
    static bool HasNew();                                 // for the badge of its button
    static bool LeadsHere(const NoticeInstance& notice);  // to the home screen, which shows already

    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    using Notice = std::shared_ptr<NoticeInstance>;

    void TakeNotices(int32_t error, const EntranceServer::WebResponseGetNotice& answer);
    // Clears and refills both tabs, and deletes files that no notice in the list names.
    void ReadNotices();
    void OpenFocusTab();
    void ShowTab(int index);
    // Does nothing for the notice that is selected already.
    void Select(const Notice& notice);
    void RefreshTitles();
    Routine CoShowBody(Notice notice);
    Routine CoFetchText(Notice notice);
    void ShowText(const std::string& text);
    void StackBody();
    void ClickPicture();

    Values _values;
    // A folder apart from that of the banners: KeepOnly deletes whatever its own list does not
    // name, so with a shared folder each popup would remove the other's pictures.
    NoticeFiles _files{"Notice"};
    // _shown is a copy of the open tab, so the rows keep their indexes while ReadNotices rebuilds
    // the tabs.
    std::vector<Notice> _tabNotices[2], _shown;
    // Null while the open tab has no notices.
    Notice _selected;
    // The running CoShowBody, held so that Select can stop it.
    RoutineHandle _body;
    // Grows to the longest notice shown so far and does not shrink.
    std::vector<Ref<Label>> _texts;

    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupNotice::Close);
    Child<TabRow> NAMED(tabs);
    Child<RowList> NAMED(noticeList);
    Child<Object> NAMED(detailObj);
    Child<Label> NAMED(detailTitleLabel, Inside(detailObj));
    Child<Label> NAMED(detailDateLabel, Inside(detailObj));
    Child<ScrollView> NAMED(scrollView, Inside(detailObj));
    Child<Object> NAMED(bodyObj, Inside(scrollView));
    Child<Picture> NAMED(picture, Inside(bodyObj));
    Click NAMED(pictureButton, &PopupNotice::ClickPicture, Inside(picture));
    // ShowText copies it into bodyObj when a notice has more blocks than there are labels.
    Template<Label> NAMED(textPattern);
};

}  // namespace vyr
