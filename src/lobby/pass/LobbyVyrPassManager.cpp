/*
 * Runs the season pass screen: a track of free and paid rewards and two lists of quests, behind
 * three tabs. ShowTab sets up a tab with its countdown, and Refresh redraws everything from the
 * player's pass. Points have a path of their own: _shownPoint holds what is on display, and
 * GainPoints lets it run up to Pass().Point. Refresh moves _shownPoint to the new value at once,
 * so it must not come before GainPoints where the points are meant to fly.
 */
#include "lobby/pass/LobbyVyrPassManager.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/BillingInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/VyrPassInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/Timeline.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/quest/QuestRewards.h"
#include "lobby/shell/LobbyGetProperty.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/StorePackets.h"
#include "net/packets/VyrPassPackets.h"
#include "ui/SoundManager.h"
#include "ui/Supply.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/Price.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyVyrPassManager)

namespace vyr {

namespace {

// The values are the positions of the texts given to SetTabs and must follow their order.
constexpr int RewardTab = 0, DailyTab = 1, SeasonTab = 2;

const QuestLists::Quests& QuestsOf(int tab) {
    // Any tab but SeasonTab gives the daily quests, so the reward tab has to be ruled out by the
    // caller.
    return tab == SeasonTab ? MyPlayer()->PassSeasonQuestList : MyPlayer()->PassDailyQuestList;
}

}  // namespace

// Looked up on each call, so a pass that has been replaced is seen at once. The player must have
// one.
const VyrPassInstance& LobbyVyrPassManager::Pass() { return *MyPlayer()->VyrPass; }
const VyrPassInfo& LobbyVyrPassManager::Info() { return *InfoManager::VyrPassInfos().At(Pass().ClassId); }

ShowLobbyContainerType LobbyVyrPassManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu;
}
std::string LobbyVyrPassManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::VyrPass);
}
std::string LobbyVyrPassManager::BackSubText() const {
    return LanguageManager::GetText(LanguageKey::VyrPassLobbyBackBtnSubText);
}

void LobbyVyrPassManager::InitDetail() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    tabs->SetTabs(
        {text(LanguageKey::SeasonReward), text(LanguageKey::DailyMission), text(LanguageKey::SeasonMission)});
    tabs->Chosen.Add(this, &LobbyVyrPassManager::OpenTab);
    tabs->Select(RewardTab);
    questList->dragPanel->Init<QuestRow>(
        [this](int, QuestRow& row) {
            // The row is captured by reference, so its position is read at the tap, when the list
            // may have been scrolled.
            row.Init(
                Bound(this, [this, &row](const Quest& quest) { TakeQuests({quest}, row.RewardPosition()); }),
                Bound(this, &LobbyVyrPassManager::Refresh));
        },
        [this](int index, QuestRow& row) { row.Set(_quests[static_cast<size_t>(index)]); });
    // News of quests redraws the lists but not the points. Refresh would raise _shownPoint here,
    // and GainPoints would then find nothing left to count.
    PlayerNews::Listen(this, {PlayerPart::Quests}, &LobbyVyrPassManager::RefreshLists);
    if (Pass().ExSeasonGold >= 1)
        FrontUiManager::ShowCommonPopup("", text(LanguageKey::ExistVyrPassExSeasonGold),
                                        Bound(this, &LobbyVyrPassManager::TakeExtraGold));
}

// Shows the selected tab without the entry animation that OpenTab adds.
void LobbyVyrPassManager::SetBaseDetail() { ShowTab(tabs->Selected()); }

void LobbyVyrPassManager::Refresh() {
    ShowPoints(Pass().Point);
    RefreshLists();
}

void LobbyVyrPassManager::RefreshLists() {
    ShowSteps();
    ShowQuests(false);
}

void LobbyVyrPassManager::OpenTab(int tab) {
    ShowTab(tab);
    using enum UiTimelineInfo::CustomType;
    bool isReward = tab == RewardTab;
    Timeline* entry = UiTimelineDirector::MakeCustomDirector(
        isReward ? PassSeasonReward : PassMission, isReward ? rewardObj.Get() : questList->GetObject());
    // There may be no timeline for the tab, which then simply appears.
    if (entry) entry->Play();
}

void LobbyVyrPassManager::ShowTab(int tab) {
    rewardObj->SetActive(tab == RewardTab);
    questList->SetActive(tab != RewardTab);
    // The tab is captured by value, so the text keeps its form until the next ShowTab replaces it.
    leftTime->Write = [tab](TimeSpan left) {
        std::string time = TimeTexts::GetRemainTimeString(left);
        return tab == RewardTab ? LanguageManager::GetText(LanguageKey::SeasonResetLeftText, time)
                                : LanguageManager::GetText(LanguageKey::ResetLeftText) + " " + time;
    };
    // The season ends at midnight: a start on day 3 at 10:00 with a SeasonDay of 28 ends on day 31
    // at 00:00.
    DateTime seasonEnd = Pass().StartDate.AddDays(Info().SeasonDay).Date();
    // The daily countdown runs to the next midnight and then calls ShowTab again, which starts it
    // for the following day.
    if (tab == DailyTab)
        leftTime->Start(InfoManager::Now().AddDays(1).Date(), Bound(this, [this] { ShowTab(DailyTab); }));
    else
        leftTime->Start(seasonEnd);
    // Must come before the scrolling below, since it makes the steps whose places are measured.
    Refresh();
    // Refresh has kept the list's position; a newly shown tab resets it.
    ShowQuests(true);
    if (tab != RewardTab) return;
    ScrollToNextStep();
    // The sweep is started once and goes on through later changes of tab.
    if (Pass().IsPaidPass() && !_sweep) StartRoutine(_sweep, CoSweep(2));
}

float LobbyVyrPassManager::WayToStep(size_t index) const {
    auto placeOf = [&](size_t step) { return _steps[step]->GetObject()->LocalPosition().x; };
    // Measured from the first step, so the result does not depend on where the grid puts its
    // origin.
    return placeOf(index) - placeOf(0);
}

// The next reward stands fourth, as long as there are others behind it.
void LobbyVyrPassManager::ScrollToNextStep() {
    // With a paid pass the track that lags behind decides: 9 free and 6 paid rewards taken give 6.
    int32_t taken = Pass().IsPaidPass() ? std::min(Pass().FreeStep, Pass().PaidStep) : Pass().FreeStep;
    int32_t last = static_cast<int32_t>(_shownSteps) - 1;
    scrollView->Stop();
    scrollView->ResetPosition();
    // With 6 taken, step 3 moves to the front and step 6, the next to take, stands fourth. Below 3
    // the clamp keeps the first step in front. It needs at least one step, or the upper limit
    // would be below 0.
    scrollView->MoveBy({-WayToStep(static_cast<size_t>(std::clamp(taken - 3, 0, last))), 0, 0});
    scrollView->Restrict();
}

// A new season, which may begin while the screen is open, can have more levels or fewer.
void LobbyVyrPassManager::MakeSteps() {
    size_t count = Info().FreeSteps.size();
    if (count == _shownSteps) return;
    for (size_t i = _steps.size(); i < count; i++) {
        _steps.push_back(MakeInstance(stepPattern.Get(), stepGrid->GetObject()));
        _steps[i]->Init(static_cast<int32_t>(i),
                        [this](int32_t index, PassStep::Track track) { return TakeStep(index, track); });
    }
    // Steps are not destroyed: going from 50 to 40 switches the last ten off, and a later season
    // of 50 uses them again.
    for (size_t i = 0; i < _steps.size(); i++) _steps[i]->SetActive(i < count);
    _shownSteps = count;
    stepGrid->Reposition();
}

void LobbyVyrPassManager::ShowSteps() {
    const StoreInfo* sale = PaidPassSale();
    // The button shows just while there is a sale, and ClickActivate relies on that.
    activateButton->SetActive(sale && !Pass().IsPaidPass());
    if (sale) price->Set(StoreRules::GetPrice(*sale));
    MakeSteps();
    // The paid track may be shorter than the free one; its last entry then stands in for the rest.
    // With 50 free and 49 paid steps, index 49 shows paid entry 48. At least one paid step is
    // needed.
    for (size_t i = 0; i < Info().FreeSteps.size(); i++)
        _steps[i]->Set(Pass(), Info().FreeSteps[i],
                       Info().PaidSteps[std::min(i, Info().PaidSteps.size() - 1)]);
    // GetCurrentStep is an index, while FreeStep and PaidStep count what has been taken, hence the
    // 1.
    int32_t reached = Pass().GetCurrentStep() + 1;
    // With 5 reached, 3 free and 1 paid taken, a paid pass has 2 + 4 = 6 waiting and a free one 2.
    int32_t waiting = reached - Pass().FreeStep + (Pass().IsPaidPass() ? reached - Pass().PaidStep : 0);
    tabs->SetBadge(RewardTab, waiting);
    // ShowQuests sets the same button for the other tabs, so each of the two checks the tab first.
    if (tabs->Selected() == RewardTab) ShowTakeAll(waiting > 0);
}

void LobbyVyrPassManager::ShowQuests(bool refreshPosition) {
    tabs->SetBadge(DailyTab, AlarmRules::Count(AlarmType::VyrPassQuestDaily));
    tabs->SetBadge(SeasonTab, AlarmRules::Count(AlarmType::VyrPassQuestSeason));
    // The badges above are updated on every tab, but the list is filled just when one of its tabs
    // is chosen.
    if (tabs->Selected() == RewardTab) return;
    // A copy, so that sorting leaves the player's list as it is. The row callback reads it, so it
    // has to be ready before SetCount.
    _quests = QuestsOf(tabs->Selected()).Values();
    QuestRow::Sort(_quests);
    questList->SetCount(static_cast<int>(_quests.size()), refreshPosition);
    ShowTakeAll(QuestLists::CountReady(QuestsOf(tabs->Selected())) > 0);
}

void LobbyVyrPassManager::ShowTakeAll(bool isReady) {
    takeAllButton->SetActive(isReady);
    RewardBtnGlow::Show(*takeAllButton, isReady);
}

// ---- points ----

int32_t LobbyVyrPassManager::StepAt(int32_t point) {
    // The count runs through values the player does not have, so a copy of the pass gets the point
    // and applies its own rule for steps.
    VyrPassInstance pass = Pass();
    pass.Point = point;
    return pass.GetCurrentStep();
}

void LobbyVyrPassManager::ShowPoints(int32_t point) {
    _shownPoint = point;
    // With a StepPoint of 1000, 3400 points in step 3 leave 400, shown as 400/1,000 at level 4.
    int32_t step = StepAt(point), inLevel = point - Info().StepPoint * step;
    int32_t lastStep = static_cast<int32_t>(Info().FreeSteps.size()) - 1;
    bool isLast = step == lastStep;  // from there on points bring gold
    // On the last step the bar measures the extra points up to MaxExtraPoint.
    int32_t needed = isLast ? Info().MaxExtraPoint : Info().StepPoint;
    std::string max = LanguageManager::GetText(LanguageKey::Max);
    bool isFull = point >= Info().MaxPoint;
    levelLabel->SetText(isLast ? max : std::to_string(step + 1));
    pointLabel->SetText(isFull ? max : FormatText("{0:n0}/{1:n0}", inLevel, needed));
    // At MaxPoint the bar is full whatever the rest says. Otherwise the divisor is at least 1, so
    // a needed value of 0 does no harm.
    pointProgress->SetValue(isFull ? 1
                                   : static_cast<float>(inLevel) / static_cast<float>(std::max(1, needed)));
    std::string total = FormatText("{0:n0}", point);
    // On the last step there is no further goal, so the total stands alone.
    if (!isLast) total += FormatText("/{0:n0}", Info().StepPoint * lastStep);
    totalLabel->SetText(LanguageManager::GetText(LanguageKey::VyrPassTotalPoint, total));
    bonusLabel->SetText(FormatText("{0:n0}", Pass().GetExtraPointToGold()));
}

void LobbyVyrPassManager::GainPoints(glm::vec3 from) {
    // The flight needs new points and a visible screen; in other cases the value is written
    // directly.
    if (Pass().Point > _shownPoint && IsActive())
        StartRoutine(CoGainPoints(from));
    else
        ShowPoints(Pass().Point);
}

// They fly to their icon; with the first one there the count begins.
Routine LobbyVyrPassManager::CoGainPoints(glm::vec3 from) {
    constexpr float pulse = 0.15f;
    constexpr int pulses = 3;
    ScreenLock lock;
    // Reset before the flight starts, because its valueChanged callback sets it.
    _hasPointArrived = false;
    SoundManager::PlaySfxSound(ExceptionSfxType::MinigameCoinSpread);
    RoutineHandle flight = LobbyManager::GetInstance()->getProperty->PlayObj(
        {.good = {GoodType::PlayerValue, static_cast<int32_t>(PlayerValueType::AddPassPoint), 0, 0},
         .from = from,
         .to = pointIcon->GetObject()->Position(),
         .valueChanged = Bound(this, [this](int32_t) { _hasPointArrived = true; }),
         .arrived = [] { SoundManager::PlaySfxSound(ExceptionSfxType::MinigameCollectCoin); }});
    // Also goes on when the flight has ended without reporting a value; otherwise the count would
    // never begin.
    co_await While([this, flight] { return !_hasPointArrived && flight.IsRunning(); });
    TweenScale(pointIcon->GetObject(), {1.8f, 1.8f, 1}, pulse).ThereAndBack(pulses);
    TweenAlpha(pointGlow->GetObject(), 1, pulse).ThereAndBack(pulses);
    co_await CoCountPoints();
    // The count can finish before the last points have landed, and the lock is to last until then.
    co_await flight;
}

Routine LobbyVyrPassManager::CoCountPoints() {
    int32_t from = _shownPoint, gained = Pass().Point - from;
    int32_t levels = StepAt(Pass().Point) - StepAt(from);
    // The time is for the whole count: 0.25 seconds within a level, 0.5 for one or two levels,
    // 0.75 for more.
    float seconds = levels > 2 ? 0.75f : levels > 0 ? 0.5f : 0.25f;
    for (float time = 0; time < seconds; time += Clock::Delta()) {
        // Runs evenly: halfway through a gain of 300 from 200 it shows 350.
        CountTo(from + static_cast<int32_t>(static_cast<float>(gained) * time / seconds));
        co_await NextFrame();
    }
    // The loop stops short of the full time, so the exact value is set here.
    CountTo(Pass().Point);
}

void LobbyVyrPassManager::CountTo(int32_t point) {
    // Compared before ShowPoints, which overwrites _shownPoint. Several levels passed in one frame
    // play the effect once.
    bool isLevelUp = StepAt(point) > StepAt(_shownPoint);
    ShowPoints(point);
    if (!isLevelUp) return;
    CommonEffect::PlayAt(_levelUpEffect, pointIcon->GetObject(), UIEffect::UiLobbyVyrPassVyrPointLvUp);
}

// ---- rewards ----

// One after the other on each track.
bool LobbyVyrPassManager::TakeStep(int32_t index, PassStep::Track track) {
    // Returns false for a step that is not reached yet or already taken. A tap on the paid track
    // without a paid pass returns true but takes nothing.
    bool isPaid = track == PassStep::Paid;
    int32_t taken = isPaid ? Pass().PaidStep : Pass().FreeStep;
    if (isPaid && !Pass().IsPaidPass()) return true;
    if (index > Pass().GetCurrentStep() || index < taken) return false;
    // With 3 taken, index 3 is next: index 5 just brings a message, and index 3 sends a new count
    // of 4. The other track sends its present count and so stays as it is.
    if (index > taken)
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::TimeRewardStepError));
    else
        RequestTake(isPaid ? Pass().FreeStep : index + 1, isPaid ? index + 1 : Pass().PaidStep);
    return true;
}

void LobbyVyrPassManager::ClickTakeAll() {
    // On the quest tabs the list on display is handed over, and the points fly from the button.
    if (tabs->Selected() != RewardTab) return TakeQuests(_quests, takeAllButton->GetObject()->Position());
    int32_t reached = Pass().GetCurrentStep() + 1;
    // Without a paid pass the paid count is sent unchanged.
    RequestTake(reached, Pass().IsPaidPass() ? reached : Pass().PaidStep);
}

void LobbyVyrPassManager::RequestTake(int32_t free, int32_t paid) {
    RequestVyrPassTakeReward order;
    // Both values are the counts after the taking, not indices. They must fit an int8_t, so at
    // most 127 steps a track.
    order.NextFreeStep = static_cast<int8_t>(free);
    order.NextPaidStep = static_cast<int8_t>(paid);
    Ask(this, order, &LobbyVyrPassManager::ResultTake);
}

// Answers both the taking of steps and that of the extra gold from the popup.
void LobbyVyrPassManager::ResultTake(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

// Takes the first billing product that is a pass and looks for its sale. Null when there is no
// such product.
const StoreInfo* LobbyVyrPassManager::PaidPassSale() {
    for (const auto& [id, product] : InfoManager::BillingInfos()) {
        if (product->BillingGood == BillingGood::VyrPass)
            return StoreRules::FindSaleOf(GoodType::Billing, id);
    }
    return nullptr;
}

void LobbyVyrPassManager::ClickActivate() {
    const StoreInfo& sale = *PaidPassSale();
    PropertyType money = static_cast<PropertyType>(sale.PriceTypeValue);
    // Without enough of the currency it ends here, before the question is asked.
    if (!Supply::HasProperty(money, sale.PriceCount)) return;
    FrontUiManager::ShowCommonPopup(
        LanguageManager::GetText(LanguageKey::ActivateVyrPass),
        FormatText("{0}\n{1} {2:n0}",
                   LanguageManager::GetText(LanguageKey::VyrPassMissionTapPaidPassText, Info().BuyPoint),
                   GameTexts::GetGoodName({GoodType::Property, sale.PriceTypeValue, 0, sale.PriceCount}),
                   sale.PriceCount),
        Bound(this, &LobbyVyrPassManager::BuyPaidPass), nullptr);
}

void LobbyVyrPassManager::BuyPaidPass() {
    // Looked up again, as the player may take any time to answer the popup.
    const StoreInfo& sale = *PaidPassSale();
    RequestStoreBuy order;
    order.GoodClassId = sale.ClassId;
    order.BuyCount = 1;
    order.BuyPrice = sale.PriceCount;
    Ask(this, order, &LobbyVyrPassManager::ResultBuy);
}

void LobbyVyrPassManager::ResultBuy() {
    // The purchase can bring points. They are counted first, and then just the lists are redrawn,
    // since Refresh would jump to the final value.
    GainPoints(paidTrackObj->Position());
    RefreshLists();
    // The unlocking is played just while the reward track is in view.
    if (IsActive() && rewardObj->IsActive()) StartRoutine(CoUnlockPaidTrack());
}

// The track, then its rewards from the first to the last that can be seen.
Routine LobbyVyrPassManager::CoUnlockPaidTrack() {
    ScreenLock lock;
    scrollView->Stop();
    // Back to the start, so that the loop below can tell from the distance to the first step which
    // ones are visible.
    scrollView->ResetPosition();
    co_await Seconds(0.15f);
    CommonEffect::PlayAt(_boughtEffect, paidTrackObj.Get(), UIEffect::UIVyrPassBuy);
    for (size_t i = 0; i < _shownSteps && WayToStep(i) < scrollView->GetPanel()->ClipSize().x; i++) {
        co_await Seconds(0.03f);
        // The flag tells the step whether the player has already reached it.
        _steps[i]->PlayUnlock(static_cast<int32_t>(i) <= Pass().GetCurrentStep());
    }
    co_await Seconds(1.5f);
    // An earlier sweep is stopped first, or two loops would run side by side.
    _sweep.Stop();
    StartRoutine(_sweep, CoSweep(0));
}

Routine LobbyVyrPassManager::CoSweep(float delay) {
    constexpr float pause = 4.8f;
    // The first wait is the given delay, each later one the pause. It has no end of its own and
    // runs until _sweep is stopped.
    for (;; delay = pause) {
        co_await Seconds(delay);
        for (const Ref<PassStep>& step : _steps) step->Sweep();
    }
}

void LobbyVyrPassManager::TakeQuests(const std::vector<Quest>& quests, glm::vec3 from) {
    // The points start from the given place once the rewards have been dealt with.
    TakeQuestRewards(quests, nullptr, 0, Bound(this, [this, from] { GainPoints(from); }));
}

void LobbyVyrPassManager::TakeExtraGold() {
    Ask(this, RequestVyrPassTakeExSeasonGold(), &LobbyVyrPassManager::ResultTake);
}

}  // namespace vyr
