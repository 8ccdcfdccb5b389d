/*
 * Lists the recipes that are running now, followed by an entry for the recycling. Show filters the
 * player's schedules and fills one row for each, and a row hands its schedule to the click
 * callback kept by Init, which must therefore run first. The rows also work out whether their
 * button glows. ShowTime and RemainCountText are shared with the detail view, so that both write
 * time and counts alike.
 */
#include "lobby/store/goodsmake/LobbyGoodMakeSchedule.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyGoodMakeSchedule)
COMPONENT(vyr::LobbyGoodMakeScheduleObj)
COMPONENT(vyr::LobbyGoodMakeScheduleRecycleObj)

namespace vyr {

void LobbyGoodMakeSchedule::Init(LobbyGoodMakeScheduleObj::ClickAction clickSchedule,
                                 std::function<void()> clickRecycle) {
    _clickSchedule = std::move(clickSchedule);
    // The recycling entry is made once here, while the recipe rows are filled anew by each Show.
    _pieceRecycleObj = MakeInstance(recyclePattern.Get(), objGrid.Get());
    _pieceRecycleObj->Init(std::move(clickRecycle));
}

void LobbyGoodMakeSchedule::Show() {
    std::vector<LobbyGoodMakeScheduleObj::Schedule> open;
    for (const auto& schedule : MyPlayer()->GoodMakeScheduleList) {
        // Schedules whose recipe isn't in the tables are left out, because a row looks its recipe
        // up without a check.
        bool isKnown = InfoManager::GoodMakeInfos().Find(schedule->GoodsMakeClassId);
        if (isKnown && TimeTexts::IsRunning(*schedule)) open.push_back(schedule);
    }
    _objList.Show(*objPattern, int(open.size()), [&](int i, LobbyGoodMakeScheduleObj& obj) {
        obj.Init(_clickSchedule);
        obj.Set(open[size_t(i)]);
    });
    // Done after the rows are filled: new rows may have been added behind the recycling entry,
    // which belongs at the end.
    _pieceRecycleObj->GetObject()->SetSiblingIndex(objGrid->ChildCount());
    // The layout has to know the new rows and their order before the scroll position is reset.
    LayOutAgain(*scrollPanel->GetObject());
    scrollPanel->ResetPosition();
}

// ---- a recipe ----

void LobbyGoodMakeScheduleObj::ShowTime(Object& holder, Countdown& time, DateTime end,
                                        std::function<void()> ended) {
    constexpr int Years = 9;  // nobody waits for what ends later
    // Compares years only. If it is 2030, an end in 2039 is shown and one in 2040 hidden, whatever
    // the month.
    holder.SetActive(end.Year() <= InfoManager::Now().Year() + Years);
    // The text function is set before the start, so the countdown has it from its first output. At
    // zero or below it writes the word for the end instead of a time.
    time.Write = [](TimeSpan left) {
        return left.Ticks() > 0 ? TimeTexts::GetRemainTimeString(left)
                                : LanguageManager::GetText(LanguageKey::End);
    };
    // Starts even if the holder is hidden.
    time.Start(end, std::move(ended));
}

std::string LobbyGoodMakeScheduleObj::RemainCountText(const GoodsMakeScheduleInstance& schedule) {
    int32_t most = schedule.MakeMaxCount;
    // No limit gives an empty text, which the detail's title also uses as the sign to leave out
    // the brackets.
    if (most == 0) return "";
    return FormatText("{0} : {1}/{2}", LanguageManager::GetText(LanguageKey::MakeRemainCount),
                      most - MyPlayer()->GetPlayerGoodMakeCount(schedule.Id), most);
}

void LobbyGoodMakeScheduleObj::Set(const Schedule& schedule) {
    _schedule = schedule;
    const GoodsMakeInfo& info = *InfoManager::GoodMakeInfos().At(schedule->GoodsMakeClassId);
    // The row is reused for other recipes, so its icon is made only the first time.
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.75f, nullptr, true);
    _icon->Set(RewardDisplay::GetFinalUnitOrPiece(info.TargetGoods.at(0)));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::GoodMakeName, info.ClassId));
    textLabel->SetText(LanguageManager::GetTypeText(LanguageType::GoodMakeText, info.ClassId));
    remainCountLabel->SetText(RemainCountText(*schedule));
    // No end callback is passed here. A tap on a recipe that ended meanwhile is turned away when
    // it is opened.
    ShowTime(*remainTimeObj, *remainTime, schedule->EndDate);
    ShowNeeds(info);
}

void LobbyGoodMakeScheduleObj::ShowNeeds(const GoodsMakeInfo& info) {
    // The same test as in the detail view, so row and detail agree on the kind of recipe. Both
    // texts are filled either way, but only the fitting one is active.
    bool isOfUnits = info.UseOverall >= 1;
    overallLabel->SetActive(isOfUnits);
    materialObj->SetActive(!isOfUnits);
    overallLabel->SetText(FormatText("{0} [00FF54]{1:n0}[-]",
                                     LanguageManager::GetText(LanguageKey::GoodMakeOverallTitleText2),
                                     info.UseOverall));
    auto owned = std::ranges::count_if(
        info.Materials, [](const RewardGoodFixed& material) { return MyPlayer()->IsExistGood(material); });
    auto all = std::ssize(info.Materials);
    materialLabel->SetText(FormatText("{0} / {1}", owned, all));
    // A recipe without materials shows a full bar, and the test avoids a division by zero.
    materialProgress->SetValue(all > 0 ? float(owned) / float(all) : 1);
    int32_t most = _schedule->MakeMaxCount;
    bool canMakeMore = most == 0 || MyPlayer()->GetPlayerGoodMakeCount(_schedule->Id) < most;
    // The glow means that it can be made right away: 4 of 4 materials and the limit not reached.
    // Recipes of players don't glow here, since their units are chosen only in the detail view.
    RewardBtnGlow::Show(*makeButton, !isOfUnits && owned == all && canMakeMore);
}

}  // namespace vyr
