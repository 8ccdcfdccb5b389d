/*
 * Fulfilled missions gather in a waiting list, and one routine turns it into notices: it holds
 * back while notices are locked or a popup shows, fills one notice from all that wait, slides it
 * in and out, and looks again. What comes in meanwhile is told in the next notice. The routine
 * ends when the list is empty.
 */
#include "ui/front/FrontUiQuestProgress.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/QuestInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/SoundManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::FrontUiQuestProgress)

namespace vyr {

void FrontUiQuestProgress::OnWake() { ground->Off(); }

// Titles have a place of their own, where they are seen.
static bool IsNewlyFulfilled(const QuestInstance& quest, const QuestInfo& info) {
    if (!quest.CanTakeReward() || info.Category == QuestInfo::QuestCategory::TitleQuest) return false;
    // Without a player there is no earlier state to compare with, so the quest counts as new.
    if (!MyPlayer()) return true;
    bool isOfEvent = info.Category == QuestInfo::QuestCategory::EventQuest;
    bool takesPart =
        MyPlayer()->PlayerQuestMissionEvent && MyPlayer()->GetQuestMissionEventSchedule(InfoManager::Now());
    if (isOfEvent && !takesPart) return false;  // it is of one that is over
    const QuestLists::Quests* list = MyPlayer()->GetQuestList(info.Category);
    const std::shared_ptr<QuestInstance>* before = list ? list->Find(quest.ClassId) : nullptr;
    // The player's own copy must still be the old one here: once it has left Playing, the quest is
    // not told again. One missing from the list is new.
    return !before || (*before)->State == QuestState::Playing;
}

void FrontUiQuestProgress::Add(const QuestInstance& quest) {
    const QuestInfo* info = InfoManager::QuestInfos().Find(quest.ClassId);
    if (!info || !IsNewlyFulfilled(quest, *info)) return;
    _waiting.push_back(info);
    if (!_show) StartRoutine(_show, CoShow());
}

void FrontUiQuestProgress::SetShowLock(bool isLocked) { _isLocked = isLocked; }

void FrontUiQuestProgress::Fill() {
    nameLabel->SetText(GameTexts::GetQuestText(*_waiting.front(), true));
    // Three waiting give the name of the first and "+2".
    countLabel->SetText(_waiting.size() > 1 ? "+" + std::to_string(_waiting.size() - 1) : "");
    LayOutAgain(*ground->GetObject());
    _waiting.clear();
}

Routine FrontUiQuestProgress::CoShow() {
    constexpr float SlideSeconds = 0.25f, ShownSeconds = 1.6f;
    Object* object = ground->GetObject();
    auto slide = [this, object](float from, float to) {
        auto place = [this, object](float part) { object->SetLocalPosition({part * ground->Width(), 0, 0}); };
        // The start is set at once, not left to the tween: with a width of 400, 1.1 puts the
        // notice at 440.
        place(from);
        TweenValue(object, from, to, SlideSeconds, place).Ease(EaseType::easeOutQuad).RealTime();
    };
    while (!_waiting.empty()) {
        // Looked at only between notices: one that already shows runs to its end even if a popup
        // opens.
        if (_isLocked || PopupManager::IsShowPopup()) {
            co_await NextFrame();
            continue;
        }
        Fill();
        object->On();
        SoundManager::PlaySfxSound(ExceptionSfxType::UiQuestNotify01, false);
        slide(1.1f, 0);
        co_await RealSeconds(SlideSeconds + ShownSeconds);
        slide(0, 1.1f);
        co_await RealSeconds(SlideSeconds);
        object->Off();
    }
}

}  // namespace vyr
