// The board of the clan: what members write, who comes and goes, and who needs help with a study, all in the
// order in which it came. It asks for news as long as it shows.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "core/common/DateTime.h"
#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "lobby/chat/MessageRows.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace vyr {

class PopupChatClan;
class PopupChatClanHelpObj;
class PopupChatClanMemoObj;
struct Gains;
struct WebResponseClanMemoGetList;

class PopupChatClanMemo : public Component {
  public:
    void Init(PopupChatClan& tab);
    void Show();
    void Hide() { Off(); }
    void RequestClanMemoWrite(const std::string& text, std::function<void()> sent);
    void OnDisable() override;

  private:
    using Help = std::shared_ptr<ClanHelpInstance>;
    using Memo = std::shared_ptr<ClanMemoInstance>;
    static constexpr int MemoUpdateDelaySeconds = 10;

    Routine CoCheckClanMemoUpdate();
    void SetRequest(bool isRunning);
    void RequestClanMemoGetList();
    void ResultClanMemoGetList(const WebResponseClanMemoGetList& answer);
    void ErrorClanMemoGetList(int32_t error);
    void RequestClanGetMemberHelpList(bool isForce);
    void AddClanMemoList(std::vector<Memo> memos);

    void Refresh();
    void RefreshHelpCount();
    std::vector<Help> FindHelps() const;
    void ResetChatScroll();

    void RequestClanHelpBuff(uint32_t targetPlayerId, int32_t buffClassId);
    void ResultClanHelpBuff(const Gains& gains);
    void ShowBuffHelpError(ResultCode code);

    Ref<PopupChatClan> _tab;
    uint32_t _clanId = 0;  // whose board it is
    std::vector<Memo> _memos;
    uint32_t _lastMemoId = 0;
    DateTime _lastClanMemoUpdateTime;
    bool _isRequest = false;  // it asks for news: nobody needs to wait for that
    RoutineHandle _coCheckClanMemoUpdate;
    MessageRows<PopupChatClanMemoObj, uint32_t> _clanMemoObjList;
    Rows<PopupChatClanHelpObj> _clanHelpObjList;

    Child<Label> NAMED(helpCountLabel);
    Child<Toggle> NAMED(onlyHelpToggle);
    Child<Label> NAMED(emptyLabel);
    Child<ScrollView> NAMED(scrollView);
    Template<PopupChatClanMemoObj> NAMED(memoPattern, Inside(scrollView));
    Template<PopupChatClanHelpObj> NAMED(helpPattern, Inside(scrollView));
};

}  // namespace vyr
