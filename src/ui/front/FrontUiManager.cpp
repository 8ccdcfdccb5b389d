/*
 * Static calls reach one object, made at its first use and kept across scenes, which hands them on
 * to its parts. Questions and messages go into a high popup group, where their order decides which
 * shows; rewards, details and help go into the lowest. The screen lock joins a plain switch with a
 * count of living ScreenLock objects, and either keeps the cover on. Rewards without goods and
 * help without pages show nothing and run the caller's action at once, so that its flow goes on.
 */
#include "ui/front/FrontUiManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/SceneShortcuts.h"
#include "data/enums/BgmType.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/LanguageKey.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/Camera.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiBackKey.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/front/FrontUiToast.h"
#include "ui/front/FrontUiTopSlide.h"
#include "ui/front/FrontUiTouchEffect.h"
#include "ui/front/TouchCover.h"
#include "ui/front/popups/PopupHelp.h"
#include "ui/front/popups/PopupItemDetail.h"
#include "ui/front/popups/PopupMessage.h"
#include "ui/front/popups/PopupPlayerLevelUp.h"
#include "ui/front/popups/PopupReward.h"
#include "ui/front/popups/PopupStageInfo.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/ScreenFill.h"
#include "ui/ports/ShowPorts.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"

COMPONENT(vyr::FrontUiManager)

namespace vyr {

namespace {

// Over all other cameras, and once more over that of the tutorial.
constexpr float CameraDepth = 20, CameraDepthOverTutorial = 22;

// The values travel inside the callback that the group gets and are const there, so one call
// doesn't use them up. The cast relies on the group being asked for T itself.
template <class T>
T& Open(PopupGroup& group, typename T::Values values) {
    auto& popup = static_cast<T&>(group.GetOrMake(TypeOf<T>()));
    group.Open(
        popup, [values = std::move(values)](PopupBase& popup) { static_cast<T&>(popup).SetDetail(values); },
        nullptr, true);
    return popup;
}

template <class T>
bool Close(const PopupGroup& group) {
    PopupBase* popup = group.FindMade(TypeOf<T>());
    if (!popup || !popup->IsShow()) return false;
    popup->Close();
    return true;
}

void ShowHelp(PopupHelp::Values help, std::function<void()> hidden) {
    if (help.pages.empty()) {
        if (hidden) hidden();
        return;
    }
    help.hidden = std::move(hidden);
    Open<PopupHelp>(*FrontUiManager::GetInstance()->popups, std::move(help));
}

}  // namespace

// --- its life

Ref<FrontUiManager> FrontUiManager::_instance;

// _instance is set only when AddComponent has returned. Code that runs inside that call must not
// come back here: it would find none and make a second object.
FrontUiManager* FrontUiManager::GetInstance() {
    if (!_instance) {
        Object* object = Object::Create("FrontUiManager");
        object->SetLayer(static_cast<int>(CameraLayer::FrontUi));
        object->KeepAcrossScenes();
        _instance = object->AddComponent<FrontUiManager>();
    }
    return _instance;
}

void FrontUiManager::DestroySelf() {
    if (_instance) _instance->GetObject()->Destroy();
    UiQuestMoveSceneEffect::SetEffect({});
}

// Depths follow the list: popups get 1, screenLock 4, messages 7, blink 11. Messages can be
// touched while the screen is locked because they come after screenLock, so the place of a new
// part here decides what covers it. Each part needs a Panel beside it.
void FrontUiManager::OnWake() {
    int depth = 0;
    for (Component* part :
         std::initializer_list<Component*>{popups, questProgress, sceneChange, screenLock, loading, topSlide,
                                           messages, toast, sleepMode, touchEffect, blink})
        part->GetComponent<Panel>()->SetDepth(++depth);
}

// --- messages

void FrontUiManager::ShowToast(std::string_view text) {
    SoundManager::PlaySfxFile("error");
    GetInstance()->toast->Show(text);
}
void FrontUiManager::ShowToast(LanguageKey text) { ShowToast(LanguageManager::GetText(text)); }
void FrontUiManager::ShowNews(std::string_view text) {
    SoundManager::PlaySfxFile("message");
    GetInstance()->toast->Show(text);
}
void FrontUiManager::ShowNews(LanguageKey text) { ShowNews(LanguageManager::GetText(text)); }

void FrontUiManager::ShowCommonPopup(std::string_view title, std::string_view text, Action ok, int order) {
    ShowCommonPopup(
        {.title = std::string(title), .text = std::string(text), .ok = std::move(ok), .order = order});
}
// hasCancel is set even when `cancel` is none, so passing nullptr still gives a question with two
// buttons.
void FrontUiManager::ShowCommonPopup(std::string_view title, std::string_view text, Action ok, Action cancel,
                                     int order) {
    ShowCommonPopup({.title = std::string(title),
                     .text = std::string(text),
                     .ok = std::move(ok),
                     .cancel = std::move(cancel),
                     .hasCancel = true,
                     .order = order});
}
void FrontUiManager::ShowCommonPopup(CommonPopupValues values) {
    // This tests whether an owner was named, not whether it still lives: an empty Ref counts as
    // named and is kept.
    if (values.hasCancel && !values.owner) values.owner = &PopupGroup::Current();  // its screen asks
    PopupGroup& messages = *GetInstance()->messages;
    auto* shown = static_cast<PopupMessage*>(messages.Top());
    // With order 2 showing, a message of order 1 is put off through ShowLater; one of order 2 or 3
    // goes on to Open. The cast above relies on this group holding PopupMessage alone.
    if (shown && values.order < shown->Order()) return shown->ShowLater(values);
    Open<PopupMessage>(messages, std::move(values));
}
void FrontUiManager::WithdrawCommonPopup(std::string_view text) {
    if (auto* shown = static_cast<PopupMessage*>(GetInstance()->messages->Top())) shown->Withdraw(text);
}
void FrontUiManager::SetCommonPopupTextColor(Color color) {
    if (auto* shown = static_cast<PopupMessage*>(GetInstance()->messages->Top())) shown->SetTextColor(color);
}

void FrontUiManager::ShowTopSlide(std::string_view text, bool isInfinite) {
    GetInstance()->topSlide->Show(text, isInfinite);
}
void FrontUiManager::RefreshTopSlideInfiniteText(std::string_view text) {
    GetInstance()->topSlide->RefreshInfiniteText(text);
}

// --- what stops the player for a moment

void FrontUiManager::SetScreenLock(bool isLocked) {
    GetInstance()->_isLocked = isLocked;
    GetInstance()->RefreshLock();
}
bool FrontUiManager::IsScreenLocked() { return GetInstance()->screenLock->IsActive(); }
// SetScreenLock(false) while one ScreenLock lives gives false || 1 > 0, so the cover stays until
// that one goes too. Whoever changes either value must call this, or the cover keeps its old
// state.
void FrontUiManager::RefreshLock() { screenLock->SetActive(_isLocked || _holders > 0); }

ScreenLock::ScreenLock() : _front(FrontUiManager::GetInstance()) {
    _front->_holders++;
    _front->RefreshLock();
}
// _front is empty once that front has been destroyed. Its count went with it, and the next front
// starts at 0, so nothing may be taken from that one.
ScreenLock::~ScreenLock() {
    if (!_front) return;
    _front->_holders--;
    _front->RefreshLock();
}

// The flag is looked at only here, so setting it leaves a cover that already shows. Showings are
// not counted: one CloseLoading ends them all.
void FrontUiManager::ShowLoading() {
    if (!GetInstance()->_isLoadingIgnored) GetInstance()->loading->On();
}
void FrontUiManager::CloseLoading() { GetInstance()->loading->Off(); }
void FrontUiManager::SetIgnoreLoading(bool isIgnored) { GetInstance()->_isLoadingIgnored = isIgnored; }
void FrontUiManager::SetEscapeKeyLock(bool isLocked) { GetInstance()->_backKey->SetLock(isLocked); }

void FrontUiManager::PlayBlink() {
    constexpr float Seconds = 0.3f;
    ScreenFill* blink = GetInstance()->blink;
    blink->On();
    blink->SetAlpha(1);
    TweenAlpha(blink->GetObject(), 0, Seconds).RealTime().Then([blink] { blink->Off(); });
}

// --- popups that belong to no screen

void FrontUiManager::ShowCommonReward(const Gains& gains, Action closed, PopupRewardType type,
                                      std::vector<int> bonusIndexes) {
    if (gains.Goods.empty()) {
        if (closed) closed();
        return;
    }
    PopupReward::Show(
        *GetInstance()->popups,
        {.gains = gains, .type = type, .bonusIndexes = std::move(bonusIndexes), .closed = std::move(closed)});
}

void FrontUiManager::ShowItemDetailPopup(const CommonItemIcon& icon) {
    ShowItemDetailPopup(icon.Type, icon.TypeValue1, icon.TypeValue2);
}
void FrontUiManager::ShowItemDetailPopup(GoodType type, int32_t typeValue1, int32_t typeValue2) {
    Open<PopupItemDetail>(*GetInstance()->popups, {.good = {type, typeValue1, typeValue2, 0}});
}
bool FrontUiManager::CloseItemDetailPopup() { return Close<PopupItemDetail>(*GetInstance()->popups); }
void FrontUiManager::CloseScreenPopups() {
    PopupGroup& popups = *GetInstance()->popups;
    Close<PopupHelp>(popups);
    Close<PopupItemDetail>(popups);
    Close<PopupStageInfo>(popups);
}

// The opening is counted for quests even when the topic has no pages; `hidden` has then run before
// the count.
void FrontUiManager::ShowHelpPopup(HelpType type, int32_t id, Action hidden) {
    ShowHelp(PopupHelp::OfTopic(type, id), std::move(hidden));
    SceneShortcuts::CountForQuests(QuestInfo::QuestType::ClientOpenHelp);
}
void FrontUiManager::ShowGuideHelpPopup(std::vector<int32_t> pictureIds, Action hidden) {
    ShowHelp(PopupHelp::OfGuide(pictureIds), std::move(hidden));
}

// Only the address of the stage goes into the values, so the stage must outlive their use by the
// popup.
void FrontUiManager::ShowBattleOptionPopup(const StageInfo& stage, int32_t clearStar) {
    Open<PopupStageInfo>(*GetInstance()->popups, {.stage = &stage, .clearStar = clearStar});
}
void FrontUiManager::ShowBattleOptionPopup() {
    // Needs a player. Without a tournament, or with all of it cleared, the help on tournaments
    // opens instead.
    const auto& tournament = MyPlayer()->Tournament;
    if (!tournament || tournament->IsAllClear()) return ShowHelpPopup(HelpType::Tournament);
    Open<PopupStageInfo>(*GetInstance()->popups, {});
}

void FrontUiManager::ShowPlayerLevelUp(Action closed) {
    PopupPlayerLevelUp::Show({.closed = std::move(closed)});
}

// It may play music of its own.
bool FrontUiManager::ShowDialogue(int32_t id, Action finished) {
    // The music is noted before Play, because the dialogue may change it. A type of None is
    // brought back by name, as a custom piece. The music returns before `finished` runs, so that
    // action can still start another.
    auto end = [type = SoundManager::CurrentBgmType(), name = std::string(SoundManager::CurrentBgmName()),
                finished = std::move(finished)] {
        type == BgmType::None ? SoundManager::PlayCustomBgm(name) : SoundManager::PlayBgm(type);
        if (finished) finished();
    };
    bool isThere = DialoguePort::Get().Play(id, std::move(end));
    if (!isThere) ShowToast("Not Exist Dialog : " + std::to_string(id));
    return isThere;
}

// --- the rest

void FrontUiManager::AddQuestProgress(const std::vector<std::shared_ptr<QuestInstance>>& quests) {
    for (const std::shared_ptr<QuestInstance>& quest : quests) {
        if (quest) GetInstance()->questProgress->Add(*quest);
    }
}
void FrontUiManager::SetShowTouchEffect(bool isShown) { GetInstance()->touchEffect->SetShow(isShown); }
// The whole camera goes from 20 to 22, so the other parts rise together with the messages.
void FrontUiManager::RaiseOverTutorial(bool isRaised) {
    GetInstance()->_camera->Depth = isRaised ? CameraDepthOverTutorial : CameraDepth;
}

}  // namespace vyr
