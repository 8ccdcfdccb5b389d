/*
 * Turns the buttons beside a story into calls on the manager, the chat box and the log, and keeps
 * track of what is open. The row of buttons holds its state in whether menuButtonsObj is active,
 * and Refresh derives the other buttons from that and from automatic play. Settings and the skip
 * question both hold the story through the manager while they are open. Init has to run before
 * anything else here, as it sets _manager and the resting places.
 */
#include "story/player/DialogueMenu.h"

#include "app/settings/PopupLobbyHomeSetting.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "story/player/DialogueChatBox.h"
#include "story/player/DialogueChatLogPanel.h"
#include "story/player/DialogueDownload.h"
#include "story/player/DialogueManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::DialogueMenu)

namespace vyr {

// Used both to show the question and to withdraw it: the popup is found again by this text, so the
// two calls must agree.
static const std::string& SkipQuestion() {
    return LanguageManager::GetText(LanguageKey::DialogueSkipConfirm);
}

// The places are read before SetUiShow has moved anything; they are what it later returns to.
void DialogueMenu::Init(DialogueManager& manager) {
    _manager = &manager;
    _menuX = menuObj->LocalPosition().x;
    _chatY = manager.chatBox->GetObject()->LocalPosition().y;
    CloseMenu();
    uiShowButton->Off();
}

// One press undoes one thing: settings first, then the hidden view, then the open row. With
// nothing left to close, it counts as a press on skip.
void DialogueMenu::PressBackKey() {
    if (_isOptionShown)
        PopupManager::CloseTop();
    else if (!_isShowUi)
        SetUiShow(true);
    else if (menuButtonsObj->IsActiveSelf())
        ClickMenu();
    else
        ClickSkip();
}

// ---- The row of buttons ----

void DialogueMenu::CloseMenu() {
    menuButtonsObj->Off();
    Refresh();
}

void DialogueMenu::ClickMenu() {
    menuButtonsObj->SetActive(!menuButtonsObj->IsActiveSelf());
    Refresh();
}

void DialogueMenu::Refresh() {
    bool isOpen = menuButtonsObj->IsActiveSelf(), isAuto = _manager->chatBox->IsAuto();
    menuOnSprite->SetActive(!isOpen);
    menuOffSprite->SetActive(isOpen);
    // The row has its own button for automatic play, so this one shows only while the row is
    // closed and automatic play is on.
    autoOffButton->SetActive(isAuto && !isOpen);
    autoButton->GetComponent<Sprite>()->SetName(isAuto ? "kit/button:sun" : "kit/button:steel");
    LayOutAgain(*menuObj);
}

void DialogueMenu::ClickAuto() {
    _manager->chatBox->SetAuto(!_manager->chatBox->IsAuto());
    CloseMenu();
}

void DialogueMenu::ClickLog() {
    _manager->chatBox->SetAuto(false);
    _manager->chatLogPanel->ShowLog(_manager->TextLog);
}

void DialogueMenu::SetUiShow(bool isShow) {
    constexpr float seconds = 0.1f, aside = 1500, below = 450;
    _isShowUi = isShow;
    Object* chatBox = _manager->chatBox->GetObject();
    // A movement still under way is cancelled, or two would pull at the same part. Both targets
    // come from the resting places, not from where the part is now: with _menuX at 600 the menu
    // goes to 2100 and back to 600, however quickly the player switches.
    for (Object* part : {menuObj.Get(), chatBox}) Tween::CancelAll(part);
    TweenX(menuObj, isShow ? _menuX : _menuX + aside, seconds);
    TweenY(chatBox, isShow ? _chatY : _chatY - below, seconds);
    if (!isShow) _manager->chatBox->SetAuto(false);
    uiShowButton->SetActive(!isShow);
}

// ---- Settings ----

// They and what they open lie over the story, which the popups of the screen usually don't.
void DialogueMenu::ClickOption() {
    PopupGroup::Current();  // also where no popup was open before
    SetOptionShown(true);
    PopupManager::Show<PopupLobbyHomeSetting>(
        {.isAll = false, .closed = Bound(this, [this] { SetOptionShown(false); })});
}

void DialogueMenu::SetOptionShown(bool isShown) {
    _isOptionShown = isShown;
    _manager->SetHeld(isShown);
    ShowOptionsAbove(isShown);
}

// Does nothing when there is no group, which is why ClickOption asks for the current one before it
// calls SetOptionShown.
void DialogueMenu::ShowOptionsAbove(bool isAbove) {
    CameraLayer layer = isAbove ? CameraLayer::Dialog : CameraLayer::UI;
    if (PopupGroup* group = PopupGroup::Find()) group->GetObject()->SetLayerOfAll(static_cast<int>(layer));
}

// The story may end behind them, and behind the question.
void DialogueMenu::OnDestroy() {
    // The story isn't let go through SetHeld here, since the manager's own OnDestroy gives back
    // the time scale. Only what outlives the story is put right: the layer of the popups and the
    // open question.
    if (_isOptionShown) ShowOptionsAbove(false);
    if (_isAsking) FrontUiManager::WithdrawCommonPopup(SkipQuestion());
}

// ---- Skipping ----

void DialogueMenu::ClickSkip() {
    if (!_manager->download->MaySkip())
        return FrontUiManager::ShowToast(LanguageKey::CannotSkipWhileDownload);
    // Without the full skip the story just runs faster, which needs no question.
    if (!_useFullSkip) return _manager->SetSkipping(true);
    SetAsking(true);
    FrontUiManager::ShowCommonPopup("", SkipQuestion(),
                                    Bound(this,
                                          [this] {
                                              // Comes before Finish, so that OnDestroy doesn't try
                                              // to withdraw a question that has been answered.
                                              SetAsking(false);
                                              _manager->Finish();
                                          }),
                                    Bound(this, [this] { SetAsking(false); }));
}

void DialogueMenu::SetAsking(bool isAsking) {
    _isAsking = isAsking;
    _manager->SetHeld(isAsking);
}

}  // namespace vyr
