/*
 * Slides the chat in from the left, with one tab for the channel and one for the clan's board,
 * which share a text input. SetDetail settles which tabs are allowed, and ShowDetail then relies
 * on those values to fill the channel and choose the tab. Text goes to the board or to
 * ChatManager, depending on the tab. CloseDetail and OnDestroy both leave the global channel, and
 * _isOpen makes sure that it happens once.
 */
#include "lobby/chat/PopupChat.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextInput.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/chat/PopupChatNormal.h"
#include "lobby/chat/clan/PopupChatClan.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupChat)

namespace vyr {

constexpr float PanelWidth = 1008, SlideSeconds = 0.15f;

void PopupChat::InitDetail() {
    tabs->SetTabs(
        {LanguageManager::GetText(LanguageKey::ChatTabGlobal), LanguageManager::GetText(LanguageKey::ChatTabClan)},
        {"kit/glyph earth/F1E7", "kit/glyph flag/F23B"});
    tabs->Chosen.Add(this, &PopupChat::SelectTab);
    NewAlarmManager::GetInstance().Watch(AlarmType::ChatClanTab, (*tabs)[ClanTab]);
    textInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    textInput->SetLimit(LimitWriteText);
    textInput->Submitted.Add(this, [this] {
        ClickSendBtn();
        textInput->Select();  // most write on
    });
    normalObj->Init();
    clanObj->Init(*this);
}

void PopupChat::SetDetail(const Values& values) {
    constexpr float AlphaInMatch = 0.8f;
    _values = values;
    bool isLobby = LobbyManager::GetInstance() != nullptr;
    bgSprite->SetAlpha(isLobby ? 1 : AlphaInMatch);
    bool hasClan = isLobby && values.channel == ChatChannelType::Global && ClanInstance::UseClan;
    tabs->SetActive(hasClan);
    // Narrowed after the copy above: asked for the board where there is no clan tab, ShowDetail
    // opens on the channel instead.
    _values.showClan = values.showClan && hasClan;
}

void PopupChat::ShowDetail() {
    _isOpen = true;
    normalObj->Set(_values.channel);
    tabs->Select(_values.showClan ? ClanTab : GlobalTab);
    SelectTab(tabs->Selected());
    GetObject()->SetLocalPosition({-PanelWidth, 0, 0});
    // A slide that is still running, such as the one of closing, would move the same object and
    // could end in FinalClose.
    _slide.Cancel();
    _slide = TweenX(GetObject(), 0, SlideSeconds).RealTime().Ease(EaseType::easeOutQuad);
}

void PopupChat::SelectTab(int tab) {
    // Has to come before the parts are shown, so that the board can turn the input on again
    // through ShowInput.
    ShowInput(tab == GlobalTab);  // the clan says when it has a board
    if (tab == ClanTab) {
        normalObj->Hide();
        clanObj->Show();
    } else {
        clanObj->Hide();
        normalObj->Show();
    }
}

void PopupChat::ShowInput(bool isShown) { inputObj->SetActive(isShown); }

// What could not be sent can be sent again.
void PopupChat::ClickSendBtn() {
    std::string text = textInput->Value();
    // Text that is refused here stays in the input.
    if (TextChecks::IsBlank(text) || !TextChecks::CheckChatText(text)) return;
    // Runs when the answer comes, so it goes by the tab selected then, not by the one at the time
    // of sending.
    auto sent = Bound(this, [this] {
        textInput->SetValue("");
        if (tabs->Selected() == GlobalTab) normalObj->ResetChatScroll();
    });
    if (tabs->Selected() == ClanTab)
        clanObj->Write(text, sent);
    else
        ChatManager::GetInstance()->SendMessage(_values.channel, text, sent);
}

// ---- closing ----

void PopupChat::FinalCloseStart() {
    _slide.Cancel();
    // FinalClose waits for the end of the slide, or the popup would vanish before it had moved
    // out.
    _slide = TweenX(GetObject(), -PanelWidth, SlideSeconds).RealTime().Then([this] { FinalClose(); });
}

void PopupChat::CloseDetail() {
    clanObj->Hide();
    LeaveGlobalChannel();
}

void PopupChat::OnDestroy() { LeaveGlobalChannel(); }

// It is joined only while it can be read.
void PopupChat::LeaveGlobalChannel() {
    ChatPort* chat = ChatPort::GetInstance();  // none when the program ends
    // The exchange lets only the first call after ShowDetail through. A popup that was never shown
    // leaves nothing.
    if (std::exchange(_isOpen, false) && chat && _values.channel == ChatChannelType::Global)
        chat->LeaveChannel(ChatChannelType::Global, nullptr);
}

void PopupChat::CloseRefreshClan() {
    if (MyPlayer()) MyPlayer()->RefreshPlayerClan(nullptr, false, true);
    Close();
}

}  // namespace vyr
