/*
 * Draws one act from a WorldAct and hands its clicks on. Init comes before Set, because Init fills
 * the grid of drop icons and Set greys what is in it. Set keeps the act, and the later calls read
 * it from there: RefreshNote for a text that changes with time, ClickHelp for its action. A click
 * on a closed act is passed on too, so the handler has to check whether it can be entered.
 */
#include "lobby/game/LobbyGameWorldActObj.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/game/DropEventIcons.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::LobbyGameWorldActObj)

namespace vyr {

static void SetOrHide(Label& label, const std::string& text) {
    label.SetActive(!text.empty());
    label.SetText(text);
}

void LobbyGameWorldActObj::Init(DropEventScheduleInstance::ModeType dropMode, Action clickAction) {
    _clickAction = std::move(clickAction);
    DropEventIcons::ShowFirst(*dropEventIconGrid, dropMode);
}

void LobbyGameWorldActObj::Set(WorldAct act) {
    _act = std::move(act);
    grayColorContainer->SetGrey(!_act.IsOpen);
    // The icons lie outside grayColorContainer, so its grey does not reach them and each is set by
    // itself.
    for (Object* icon : dropEventIconGrid->GetObject()->Children())
        icon->GetComponent<UiElement>()->SetGrey(!_act.IsOpen);
    lockSprite->SetActive(!_act.IsOpen);
    ResourceManager::SetActThumbnailIconTexture(*thumbTexture, _act.ThumbnailId);
    // Number 3 gives the word for act and "03"; number 0 gives an empty text, which hides the
    // label.
    SetOrHide(
        *actNumLabel,
        _act.Number ? FormatText("{0} {1:00}", LanguageManager::GetText(LanguageKey::Act), _act.Number) : "");
    SetOrHide(*difficultyLabel, _act.Difficulty);
    SetOrHide(*tryCountLabel, _act.Tries);
    actNameLabel->SetText(_act.Name);
    SetOrHide(*noteLabel, _act.Text);
    rewardObj->SetActive(_act.RewardIconId > 0);
    if (_act.RewardIconId > 0) ResourceManager::SetStageRewardIconTexture(*rewardTexture, _act.RewardIconId);

    progress->SetActive(!_act.ProgressText.empty());
    progress->SetValue(_act.Progress);
    SetOrHide(*progressLabel, _act.ProgressText);
    progressStarSprite->SetActive(_act.HasStars);
    ShowFoot();
    helpButton->SetActive(_act.ShowHelp != nullptr);
    // Comes after the fixed Text was set, so an act with a Note function shows that text from the
    // first moment.
    RefreshNote();
}

// The serving game's cards show what is done there; the bar lies at the very foot.
void LobbyGameWorldActObj::ShowFoot() {
    // A card without a reward icon gets the foot instead; its picture depends on whether there is
    // a progress text.
    bool isServe = _act.RewardIconId == 0;
    footSprite->SetActive(isServe);
    footSpaceObj->SetActive(isServe);
    footSprite->SetName(_act.ProgressText.empty() ? "main/serve_balls" : "main/serve_targets");
    LayOutAgain(*grayColorContainer->GetObject());
}

void LobbyGameWorldActObj::RefreshNote() {
    if (_act.Note) SetOrHide(*noteLabel, _act.Note());
}

void LobbyGameWorldActObj::SetSelect(bool isSelected) { selectSprite->SetActive(isSelected); }

void LobbyGameWorldActObj::ClickSelf() {
    // The card itself goes along, so one handler can serve all cards and read the act from it.
    if (_clickAction) _clickAction(*this);
}

void LobbyGameWorldActObj::ClickHelp() {
    if (_act.ShowHelp) _act.ShowHelp();
}

}  // namespace vyr
