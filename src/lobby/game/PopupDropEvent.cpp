/*
 * Shows the bonus drops of one schedule and counts down to its close. SetDetail finds the schedule
 * by id, keeps it and fills the rows; ShowDetail then starts a routine that reads the kept
 * schedule, so SetDetail has to come first. If the id is not found, the title and the time both
 * read as ended and the list is empty.
 */
#include "lobby/game/PopupDropEvent.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupDropEvent)
COMPONENT(vyr::PopupDropEventObj)

namespace vyr {

// Modes without a case here are taken as event stages and named after the one running now, not
// after anything in the schedule. If none is running, the general event name is used.
static std::string NameOfMode(const DropEventScheduleInstance& schedule) {
    using Mode = DropEventScheduleInstance::ModeType;
    switch (Mode(schedule.Mode)) {
        case Mode::Stage: return LanguageManager::GetText(LanguageKey::StoryMode);
        case Mode::ActEvent: return LanguageManager::GetText(LanguageKey::ActEvent);
        case Mode::DailyStage: return LanguageManager::GetText(LanguageKey::DailyStage);
        case Mode::Tournament: return LanguageManager::GetText(LanguageKey::Tournament);
        case Mode::DayDungeon: return LanguageManager::GetText(LanguageKey::DayDungeon);
        default: break;
    }
    auto event = MyPlayer()->GetEventStageSchedule(InfoManager::Now());
    return event ? LanguageManager::GetTypeText(LanguageType::EventStageName, event->EventStageClassId)
                 : LanguageManager::GetText(LanguageKey::ActEvent);
}

void PopupDropEvent::SetDetail(const Values& scheduleId) {
    const auto* schedule = MyPlayer()->DropEventScheduleList.Find(scheduleId);
    // A shared hold, so the countdown can go on reading the schedule after the player's list has
    // dropped it.
    _schedule = schedule ? *schedule : nullptr;
    titleLabel->SetText(_schedule
                            ? LanguageManager::GetText(LanguageKey::DropEventTitle, NameOfMode(*_schedule))
                            : LanguageManager::GetText(LanguageKey::End));
    std::vector<const DropEventScheduleInstance::DropBonus*> bonuses;
    if (_schedule) {
        // Plain pointers will do, because _schedule keeps the bonuses alive while the rows are
        // filled.
        for (const auto& bonus : _schedule->DropBonusList) bonuses.push_back(bonus.get());
    }
    _objList.Show(*_objPref, int(bonuses.size()),
                  [&](int i, PopupDropEventObj& row) { row.Set(*bonuses[size_t(i)]); });
    scrollView->Stop();
    scrollView->ResetPosition();
}

void PopupDropEvent::ShowDetail() { StartRoutine(CoRemainTimeCheck()); }

Routine PopupDropEvent::CoRemainTimeCheck() {
    DateTime now = InfoManager::Now();
    if (_schedule && _schedule->IsOnSchedule(now)) {
        // Taken once, so the routine counts down to this one close and then leaves the ended text,
        // even if the schedule opens again later.
        DateTime close = _schedule->NextCloseDate(now);
        // The time is read anew after each wait instead of taking off a second, so late ticks do
        // not add up to a wrong countdown. The moment of closing still counts as open.
        for (; now <= close; now = InfoManager::Now()) {
            remainTimeLabel->SetText(FormatText("{0} : {1}",
                                                LanguageManager::GetText(LanguageKey::LeftTimeText),
                                                TimeTexts::GetTimeString(close - now)));
            co_await RealSeconds(1);
        }
    }
    remainTimeLabel->SetText(LanguageManager::GetText(LanguageKey::End));
}

void PopupDropEventObj::Set(const DropEventScheduleInstance::DropBonus& bonus) {
    // The icon is made at the first fill and kept for later ones. Its count label is off because
    // the row tells what drops, not how many.
    if (!_itemIcon) {
        _itemIcon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.4f, nullptr, true);
        _itemIcon->countLabel->Off();
    }
    _itemIcon->Set(bonus.RewardType, bonus.RewardValue, bonus.RewardValue2, 0);
    nameLabel->SetText(GameTexts::GetGoodName(bonus.RewardType, bonus.RewardValue, bonus.RewardValue2));
    // The percent is what comes on top of the normal rate: 50 gives 150 / 100 and reads "x1.5 UP",
    // 100 reads "x2 UP".
    bonusPercentLabel->SetText(FormatText("x{0:0.##} UP", double(bonus.BonusPercent + 100) / 100));
}

}  // namespace vyr
