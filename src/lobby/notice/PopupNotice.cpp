/*
 * Shows the notices that NoticeBoard holds and asks the server for a new list when the last one is
 * too old. ReadNotices sorts them into two tabs, OpenFocusTab picks a tab, ShowTab fills the list
 * and Select starts the routine that loads and shows the body. Each of these steps relies on what
 * the one before it stored, so they have to run in this order. Texts and pictures come through
 * NoticeFiles; what was seen and which picture versions are kept is stored in PlayerPrefs.
 */
#include "lobby/notice/PopupNotice.h"

#include <algorithm>

#include "app/GameManager.h"
#include "app/NoticeBoard.h"
#include "app/PlayerPrefs.h"
#include "client/rules/SceneShortcuts.h"
#include "core/common/JsonFields.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/MoveSceneType.h"
#include "data/load/InfoManager.h"
#include "data/records/NoticeInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/notice/NoticeText.h"
#include "net/HttpManager.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"
#include "ui/ports/AlarmPort.h"

COMPONENT(vyr::PopupNotice)
COMPONENT(vyr::PopupNoticeObj)

namespace vyr {

namespace {

using Notice = std::shared_ptr<NoticeInstance>;
using ContentType = NoticeInstance::NoticeContentType;

// Both are indexes into _tabNotices and also the positions of the tabs.
constexpr int ImportantTab = 0, EventTab = 1;
constexpr int8_t ImportantCategory = 1;
constexpr double MinutesBetweenFetches = 10;
constexpr float PictureWidth = 1170;

// No other screen can be opened from there.
bool IsFromTitle() { return GameManager::CurrentScene() == SceneType::Start; }

bool IsCurrent(const Notice& notice) {
    DateTime now = InfoManager::Now();
    // Both ends belong to the span.
    return notice->StartDate <= now && now <= notice->EndDate;
}

bool IsNew(const Notice& notice) {
    // Select adds to this list, so a notice stops being new as soon as it has been opened.
    std::vector<uint32_t> seen = PlayerPrefs::GetLocalValueListUInt32(PlayerPrefKey::NoticeCheckList, {});
    return IsCurrent(notice) && notice->StartDate >= SceneShortcuts::NoticeAlarmCheckStartDate() &&
           std::ranges::find(seen, notice->Id) == seen.end();
}

// Its version is in the name: a newer one is another file.
std::string TextFileOf(const NoticeInstance& notice) {
    // Notice 12 with priority 3 and version 2 gives "Xml_12_3_2". A changed version or priority
    // therefore leads to a new download, and KeepOnly removes the old file.
    return "Xml_" + std::to_string(notice.Id) + "_" + std::to_string(notice.Priority) + "_" +
           std::to_string(notice.NoticeVer);
}
std::string PictureFileOf(const NoticeInstance& notice) {
    // The address of this picture is known only once the text has been read, so its name is built
    // from that of the text. Other pictures are named by their address, which can stay the same
    // from one version to the next; the stored versions tell those apart.
    if (notice.ContentType == ContentType::XmlText) return TextFileOf(notice) + "_img";
    return NoticeFiles::NameOf(notice.ImageUri.OrEmpty());
}

// Of the pictures that are kept, by their notices.
using Versions = Dict<uint32_t, int32_t>;
Versions ReadVersions() {
    Versions versions(Present);
    std::string text = PlayerPrefs::GetLocalString(PlayerPrefKey::NoticeVerCheck, "");
    try {
        JsonReader reader(text);
        if (!text.empty()) Visit(reader, versions);
    } catch (const std::exception&) {
        // Starts over, because the reader may have filled in some entries before it failed.
        versions = Versions(Present);  // they are fetched anew
    }
    return versions;
}
bool IsOutdated(const NoticeInstance& notice) {
    Versions versions = ReadVersions();
    const int32_t* version = versions.Find(notice.Id);
    // A notice without an entry counts as outdated. With 2 stored, version 3 is outdated and
    // version 2 is not.
    return !version || *version < notice.NoticeVer;
}
void NoteVersion(const NoticeInstance& notice) {
    // The whole dictionary is read, changed and written back, so the entries of other notices
    // stay.
    Versions versions = ReadVersions();
    versions.Set(notice.Id, notice.NoticeVer);
    JsonWriter writer;
    Visit(writer, versions);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::NoticeVerCheck, writer.Take());
}

}  // namespace

// ---- a title ----

void PopupNoticeObj::Init(std::function<void(const Notice&)> clicked) { _clicked = std::move(clicked); }

void PopupNoticeObj::Set(const Notice& notice, bool isSelected, bool isNew) {
    // Kept for Click, since a row can be filled with another notice later.
    _notice = notice;
    titleLabel->SetText(notice->Title.OrEmpty());
    titleLabel->SetColor(isSelected ? Color() : Color{0.11f, 0.145f, 0.216f});
    selectSprite->SetActive(isSelected);
    newLabel->SetActive(isNew);
}

void PopupNoticeObj::Click() { _clicked(_notice); }

// ---- the list ----

bool PopupNotice::LeadsHere(const NoticeInstance& notice) {
    return static_cast<MoveSceneType>(notice.QuickType) == MoveSceneType::HomeStamina &&
           GameManager::CurrentScene() == SceneType::LobbyHome;
}

bool PopupNotice::HasNew() { return std::ranges::any_of(NoticeBoard::NoticeList(), IsNew); }

void PopupNotice::InitDetail() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::PopupNoticeTitle));
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::NoticeImportant),
                   LanguageManager::GetText(LanguageKey::ActEvent)});
    tabs->Chosen.Add(this, &PopupNotice::ShowTab);
    // The first function wires a row to Select, the second fills it by its index in _shown.
    noticeList->dragPanel->Init<PopupNoticeObj>(
        [this](int, PopupNoticeObj& row) { row.Init(Bound(this, &PopupNotice::Select)); },
        [this](int index, PopupNoticeObj& row) {
            const Notice& notice = _shown[static_cast<size_t>(index)];
            // Compares pointers, not ids: the same notice from a newer list is another object.
            row.Set(notice, notice == _selected, IsNew(notice));
        });
}

void PopupNotice::ShowDetail() {
    ReadNotices();
    OpenFocusTab();
    // What is already known shows at once. After 600 seconds a new list is asked for as well.
    if (InfoManager::IsOld(NoticeBoard::LastGetNoticeTime(), 60 * MinutesBetweenFetches))
        HttpManager::GetInstance()->RequestToEntranceServer(
            EntranceServer::WebRequestGetNotice(), Bound(this, &PopupNotice::TakeNotices), true, false);
}

void PopupNotice::TakeNotices(int32_t error, const EntranceServer::WebResponseGetNotice& answer) {
    // The answer can arrive after the popup has closed. On an error the list that is showing
    // stays.
    if (error != 0 || !IsShow()) return;
    NoticeBoard::SetNotice({answer.NoticeList.begin(), answer.NoticeList.end()});
    ReadNotices();
    OpenFocusTab();
}

void PopupNotice::ReadNotices() {
    for (auto& notices : _tabNotices) notices.clear();
    std::vector<std::string> files;
    for (const Notice& notice : NoticeBoard::NoticeList()) {
        // Files are kept for notices outside their dates too, as long as they are in the list. An
        // empty picture name does no harm here, because no file has it.
        files.push_back(TextFileOf(*notice));
        files.push_back(PictureFileOf(*notice));
        if (IsCurrent(notice))
            _tabNotices[notice->Category == ImportantCategory ? ImportantTab : EventTab].push_back(notice);
    }
    _files.KeepOnly(files);
    for (auto& notices : _tabNotices) {
        // Higher priority first, then the higher id. Priority and id of 5/10, 5/12 and 7/1 come
        // out as 7/1, 5/12, 5/10.
        std::ranges::stable_sort(notices, std::greater(), [](const Notice& notice) {
            return std::pair(notice->Priority, notice->Id);
        });
    }
}

// The more pressing one; on the title what is important, if there is anything.
void PopupNotice::OpenFocusTab() {
    const auto &important = _tabNotices[ImportantTab], &events = _tabNotices[EventTab];
    // Only the first of each tab is compared, which works because ReadNotices has sorted them.
    // Events at 8 against important at 5 open the events; at 5 against 5 the important tab wins.
    bool isPressing = !IsFromTitle() && !events.empty() && !important.empty() &&
                      events[0]->Priority > important[0]->Priority;
    bool isEvent = !events.empty() && (important.empty() || isPressing);
    tabs->SetActive(!IsFromTitle());
    tabs->Select(isEvent ? EventTab : ImportantTab);
    // Called directly, so that the list is filled anew even when this tab was selected before.
    ShowTab(tabs->Selected());
}

void PopupNotice::ShowTab(int index) {
    // Comes before SetCount, because the rows read their notices from _shown.
    _shown = _tabNotices[index];
    // Without this, Select would return early when the first notice is the one shown before.
    _selected = nullptr;
    detailObj->SetActive(!_shown.empty());
    noticeList->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::NoticeEmpty));
    noticeList->SetCount(static_cast<int>(_shown.size()), true);
    if (!_shown.empty()) Select(_shown.front());
}

void PopupNotice::Select(const Notice& notice) {
    // A second tap on the same title does not start its body again.
    if (notice == _selected) return;
    _selected = notice;
    // Stored before RefreshTitles, where IsNew must already say no for this notice.
    PlayerPrefs::AddLocalValueToList(PlayerPrefKey::NoticeCheckList, notice->Id);
    AlarmPort::Get().RefreshAlarmType(AlarmType::Notice);
    RefreshTitles();
    constexpr std::string_view form = "yyyy-MM-dd HH:mm:ss";
    detailTitleLabel->SetText(notice->Title.OrEmpty());
    bool isDated = notice->Category != ImportantCategory;
    detailDateLabel->SetText(isDated ? notice->StartDate.Format(form) + "\n~" + notice->EndDate.Format(form)
                                     : "");
    // Otherwise a slow download for the notice before could still put its text or picture under
    // this title.
    _body.Stop();
    StartRoutine(_body, CoShowBody(notice));
}

void PopupNotice::RefreshTitles() {
    noticeList->dragPanel->ResetData(false);
    // Both badges are counted, not just that of the open tab.
    for (int tab : {ImportantTab, EventTab})
        tabs->SetBadge(tab, static_cast<int>(std::ranges::count_if(_tabNotices[tab], IsNew)));
}

// ---- the notice ----

Routine PopupNotice::CoShowBody(Notice notice) {
    // The body is emptied first, so that nothing of the last notice is visible during the waits
    // below.
    picture->Off();
    ShowText("");
    std::string address = notice->ImageUri.OrEmpty(), file = PictureFileOf(*notice);
    // CoFetch skips a file that exists, so the outdated one has to go before it is called.
    if (IsOutdated(*notice)) _files.Remove(file);
    if (notice->ContentType == ContentType::XmlText) {
        // The server may have another address since: without its picture the text is fetched anew.
        std::string known = NoticeText::Parse(_files.Read(TextFileOf(*notice))).PictureAddress;
        if (!known.empty() && !_files.Has(file)) _files.Remove(TextFileOf(*notice));
        co_await CoFetchText(notice);
        std::string text = _files.Read(TextFileOf(*notice));
        // The text is shown before the picture is fetched, so the player can read meanwhile.
        ShowText(text);
        address = NoticeText::Parse(text).PictureAddress;
    }
    if (address.empty()) co_return;
    co_await _files.CoFetch(address, file);
    // Noted only when the file is there. After a failed download the notice stays outdated and is
    // tried again the next time.
    if (_files.Has(file)) NoteVersion(*notice);
    _files.Show(file, *picture, PictureWidth);
    // The picture has its height only now, so the texts have to move down below it.
    StackBody();
}

// Ends in any case: without a text there is none.
Routine PopupNotice::CoFetchText(Notice notice) {
    std::string file = TextFileOf(*notice);
    if (_files.Has(file)) co_return;
    // Shared with the callback, because an answer can come after this routine was stopped and the
    // flag must still exist then.
    auto hasEnded = std::make_shared<bool>(false);
    auto take = [this, hasEnded, file](int32_t error,
                                       const EntranceServer::WebResponseGetNoticeXmlText& answer) {
        if (error == 0) _files.Write(file, answer.XmlText.OrEmpty());
        *hasEnded = true;
    };
    EntranceServer::WebRequestGetNoticeXmlText order;
    order.NoticeId = notice->Id;
    HttpManager::GetInstance()->RequestToEntranceServer(order, Bound(this, take), true, true);
    while (!*hasEnded) co_await NextFrame();
}

void PopupNotice::ShowText(const std::string& text) {
    std::vector<NoticeText::Block> blocks = NoticeText::Parse(text).Blocks;
    // Labels are made as needed and used again. With five labels and two blocks the last three are
    // switched off, and StackBody passes over them.
    while (_texts.size() < blocks.size()) {
        _texts.push_back(MakeInstance(textPattern.Get(), bodyObj.Get()));
        _texts.back()->SetOverflow(TextOverflow::ResizeHeight);
    }
    for (size_t i = 0; i < _texts.size(); i++) {
        _texts[i]->SetActive(i < blocks.size());
        if (i >= blocks.size()) continue;
        _texts[i]->SetFontSize(blocks[i].Size);
        _texts[i]->SetBold(blocks[i].IsBold);
        _texts[i]->SetColor(blocks[i].Ink);
        _texts[i]->SetText(blocks[i].Text);
    }
    StackBody();
}

// The picture, then the texts, each as high as it is.
void PopupNotice::StackBody() {
    constexpr float gap = 18;
    // Positions count from the middle of the body, so half its height is the top edge. In a body
    // of 1000 a picture 300 high is centred at 350, and the next part begins at 182.
    float y = bodyObj->GetComponent<Widget>()->Height() / 2;
    auto place = [&](Widget& part) {
        // A hidden part takes neither height nor gap.
        if (!part.IsActive()) return;
        part.GetObject()->SetLocalPosition({0, y - part.Height() / 2, 0});
        y -= part.Height() + gap;
    };
    place(*picture);
    for (const auto& text : _texts) place(*text);
    scrollView->ResetPosition();
}

void PopupNotice::ClickPicture() {
    if (!_selected) return;
    // A link goes before a move to another screen.
    if (!_selected->LinkUrl.IsNullOrEmpty()) return Engine::Get<Device>().OpenUrl(_selected->LinkUrl.Get());
    if (_selected->QuickType == 0 || IsFromTitle()) return;
    Notice notice = _selected;
    if (LeadsHere(*notice)) return Close();
    // Taken out before Close, so that CloseDetail finds it empty and does not run it now.
    auto closed = std::exchange(_values.closed, nullptr);  // goes on when the player comes back
    Close();
    SceneShortcuts::QuickMoveScene(notice->QuickType, notice->QuickType_2, closed);
}

void PopupNotice::CloseDetail() {
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
