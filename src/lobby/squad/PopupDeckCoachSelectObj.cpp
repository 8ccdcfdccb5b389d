/*
 * Shows one coach on a card, either one the player has or a plain table entry, and passes taps on
 * to whoever filled it. Both forms of Set write the label and the icon, then end in SetActions,
 * which stores the two actions. Because a card can be filled again, the touch listener is added
 * once in OnWake and looks up the current action at each tap.
 */
#include "lobby/squad/PopupDeckCoachSelectObj.h"

#include "data/records/CoachInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::PopupDeckCoachSelectObj)

namespace vyr {

void PopupDeckCoachSelectObj::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) { _clicked(); });
}

CommonCoachIcon& PopupDeckCoachSelectObj::Icon() {
    // Made at the first use and kept, so filling the card again reuses the same icon.
    if (!_icon) _icon = MakeIcon<CommonCoachIcon>(iconObj, 10, 0.8f, true, nullptr);
    return *_icon;
}

void PopupDeckCoachSelectObj::Set(std::shared_ptr<const CoachInstance> coach, std::function<void()> clicked,
                                  std::function<void()> detailClicked) {
    // The text has to be read before the next line moves the coach away.
    buffLabel->SetText(CoachBuffText(*coach));
    Icon().Set(std::move(coach), false);
    Icon().SetHave(true);
    SetActions(std::move(clicked), std::move(detailClicked));
}

void PopupDeckCoachSelectObj::Set(const CoachInfo& info, std::function<void()> clicked,
                                  std::function<void()> detailClicked) {
    buffLabel->SetText(CoachBuffText(info, 1, 1));
    Icon().Set(&info, 0, 1, 0, false);
    Icon().SetHave(false);
    SetActions(std::move(clicked), std::move(detailClicked));
}

void PopupDeckCoachSelectObj::SetActions(std::function<void()> clicked, std::function<void()> detailClicked) {
    Icon().SetShowPieceProgressObj(false);
    _clicked = std::move(clicked);
    _detailClicked = std::move(detailClicked);
    // Asks the member, since the parameter has been moved from. ClickDetailBtn calls the action
    // without a check, so the button must stay off while there is none.
    detailButton->SetActive(_detailClicked != nullptr);
}

void PopupDeckCoachSelectObj::SetSelect(bool isSelected) {
    selectSprite->SetActive(isSelected);
    checkSprite->SetActive(isSelected);
}

}  // namespace vyr
