/*
 * Decides for the current frame whether a touch goes to the tutorial. Began reads the finger and
 * asks IsPossible, which in turn asks IsMessageOpen about the two popup groups; nothing is kept
 * between calls.
 */
#include "story/tutorial/TutoTouch.h"

#include "app/SignManager.h"
#include "core/client/QzInputManager.h"
#include "engine/Object.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupBase.h"
#include "ui/popup/PopupGroup.h"

namespace vyr {

bool TutoTouch::IsMessageOpen(const Object* target) {
    const FrontUiManager& front = *FrontUiManager::GetInstance();
    for (PopupGroup* group : {front.messages.Get(), front.popups.Get()}) {
        PopupBase* top = group->Top();
        // Just the top of each group counts. A target standing below that top lets this group
        // pass, yet the other group can still block.
        if (top && !(target && target->IsBelow(*top->GetObject()))) return true;
    }
    return false;
}

bool TutoTouch::IsPossible(const Object* target) {
    const FrontUiManager& front = *FrontUiManager::GetInstance();
    return SignManager::IsLoginComplete() && !IsMessageOpen(target) && !FrontUiManager::IsScreenLocked() &&
           !front.loading->IsActive() && !front.sceneChange->IsShow() && !front.sleepMode->IsShow();
}

std::optional<glm::vec2> TutoTouch::Began(const Object* target) {
    glm::vec2 place;
    int finger = QzInputManager::GetTouchId();
    // The place has no value until GetTouchPosition succeeds, so that call comes before anything
    // uses it.
    if (finger < 0 || !QzInputManager::GetTouchPosition(finger, place) || !IsPossible(target))
        return std::nullopt;
    return place;
}

}  // namespace vyr
