/*
 * Runs the screen of the draws: it turns the running schedules into tabs, shows one of them and
 * starts draws from it. InitDetail calls ShowSchedules, which fills _gachaScheduleList and hands
 * an index to UpdateTab. That sets CurrentSchedule and CurrentInfo together and calls
 * RefreshCurrentGacha, which redraws the piece, titles, money, buttons and timers from the two.
 * Popups, other scenes and timers come back through the same refresh. Tabs and schedules are
 * numbered apart, so _tabIndexes translates between them.
 */
#include "lobby/gacha/screen/LobbyGachaManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/GachaRules.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GachaTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/world/Timeline.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/gacha/chances/PopupGachaProbability.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "lobby/gacha/screen/GachaDraw.h"
#include "lobby/gacha/screen/LobbyGachaCoachPickUp.h"
#include "lobby/gacha/screen/LobbyGachaEquipment.h"
#include "lobby/gacha/screen/LobbyGachaHavePropertyObj.h"
#include "lobby/gacha/screen/LobbyGachaMileageReward.h"
#include "lobby/gacha/screen/LobbyGachaSkill.h"
#include "lobby/gacha/screen/LobbyGachaUnitPickUp.h"
#include "lobby/gacha/screen/PopupGachaConfirm.h"
#include "lobby/gacha/screen/PopupPickUpChange.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/Price.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/popup/PopupManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyGachaManager)

namespace vyr {

// What ends later than this has no end that a player would wait for.
static bool IsNear(DateTime time) { return time < InfoManager::Now().AddYears(50); }

ShowLobbyContainerType LobbyGachaManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyGachaManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbyGacha);
}

void LobbyGachaManager::InitDetail() {
    // The pieces get their manager before ShowSchedules below, which already shows one of them.
    unitPickUp->Init(this);
    coachPickUp->Init(this);
    equipment->Init(this);
    skill->Init(this);
    tabs->Chosen.Add(this, &LobbyGachaManager::ClickTab);
    // A second tap on the chosen tab leaves the draw as it is and only plays the voice again.
    tabs->TappedAgain.Add(this, [this](int) { PlayFocusVoice(); });
    auto* arg = GetSceneArg<SceneLobbyGachaArg>();
    // An id that no running schedule has, as when the scene came without an argument, leads to the
    // first schedule.
    ShowSchedules(arg ? arg->InitScheduleId : 0);
}

void LobbyGachaManager::BackDetail() {
    // Leaving the screen counts the draw as seen, just as a change of tab does in UpdateTab.
    AddCheckCurrentGacha();
    LobbyScene::BackDetail();
}

// ---- which draws there are ----

void LobbyGachaManager::ShowSchedules(uint32_t initScheduleId) {
    NewAlarmManager::GetInstance().RefreshGachaScheduleList();
    _gachaScheduleList = NewAlarmManager::GetInstance().GachaScheduleList();
    // With -1, UpdateTab goes through even if the new index equals the old one, and it doesn't
    // mark a draw as seen for a mere rebuild of the list.
    _currentScheduleIndex = -1;
    if (_gachaScheduleList.empty()) {
        // With nothing to draw from, the screen closes itself. CurrentSchedule isn't cleared, so
        // the last draw shown is still marked as seen.
        BackDetail();
        return FrontUiManager::ShowToast(LanguageKey::CheckNetwork);
    }
    std::vector<std::string> names, banners;
    _tabIndexes.clear();
    for (size_t i = 0; i < _gachaScheduleList.size(); i++) {
        int32_t classId = _gachaScheduleList[i]->ClassId;
        // This draw stays in the list but gets no tab. If it is at index 1 of three, _tabIndexes
        // becomes {0, 2}, and a click on tab 1 opens entry 2 of the list.
        if (classId == ClientConstantInfo::Gacha.FanGachaClassId) continue;
        _tabIndexes.push_back(int(i));
        names.push_back(LanguageManager::GetTypeText(LanguageType::GachaName, classId));
        int32_t banner = InfoManager::GachaInfos().At(classId)->BannerImgId;
        banners.push_back("GachaBannerImg/gachabannerimg_" + std::to_string(banner));
    }
    tabs->SetTabs(names, banners);
    // The search goes through the whole list, not the tabs, so a draw without a tab can be opened
    // by its id as well.
    auto first = std::ranges::find(_gachaScheduleList, initScheduleId, &GachaScheduleInstance::Id);
    UpdateTab(first == _gachaScheduleList.end() ? 0 : int(first - _gachaScheduleList.begin()), false);
}

// The draw shown may be the one that has ended, so its id isn't asked for again. DailyReset below
// does try to stay on it.
void LobbyGachaManager::ScheduleUpdateCheck() { ShowSchedules(0); }

// Others may have begun.
void LobbyGachaManager::DailyReset() { ShowSchedules(CurrentSchedule ? CurrentSchedule->Id : 0); }

bool LobbyGachaManager::IsSingleTab() const {
    return CurrentSchedule->ClassId == ClientConstantInfo::Gacha.FanGachaClassId;
}

void LobbyGachaManager::UpdateTab(int index, bool isUseTimeline) {
    // Choosing the draw already shown neither picks another favoured item nor replays the entry.
    if (index == _currentScheduleIndex) return;
    // Marks the draw that is being left, so it must come before CurrentSchedule is replaced.
    if (_currentScheduleIndex >= 0) AddCheckCurrentGacha();
    _currentScheduleIndex = index;
    CurrentSchedule = _gachaScheduleList.at(size_t(index));
    CurrentInfo = InfoManager::GachaInfos().At(CurrentSchedule->ClassId);
    auto tab = std::ranges::find(_tabIndexes, index);
    // A draw that has no tab passes -1 in place of a tab number.
    tabs->Select(tab == _tabIndexes.end() ? -1 : int(tab - _tabIndexes.begin()));
    UpdateTabNewIcon();
    RefreshCurrentGacha(true, isUseTimeline);
}

void LobbyGachaManager::ClickTab(int index) {
    // The row reports a tab number, while UpdateTab wants an index in the schedule list. The voice
    // comes after it, since it belongs to the unit that the new draw puts in focus.
    UpdateTab(_tabIndexes.at(size_t(index)), true);
    PlayFocusVoice();
}

void LobbyGachaManager::PlayFocusVoice() {
    // Only the unit piece has a voice. Another piece, no unit in focus or no text row for the unit
    // all end in silence.
    const UnitInfo* focus = FindPiece() == unitPickUp.Get() ? unitPickUp->FocusUnit : nullptr;
    const GachaTextInfo* text = focus ? InfoManager::GachaTextInfos().Find(focus->GachaTextId) : nullptr;
    if (text) SoundManager::PlayVoice(text->VoiceFile);
}

void LobbyGachaManager::UpdateTabNewIcon() {
    for (int i = 0; i < tabs->Count(); i++) {
        // No dots appear before the tutorial is over. The rule is asked with the index in the
        // schedule list, not with the number of the tab.
        bool isNew = MyPlayer()->IsEndTutorial() && AlarmRules::RefreshAlarmGachaTab(_tabIndexes[size_t(i)]);
        Badge::On(*(*tabs)[i].GetObject()).ShowDot(isNew);
    }
}

void LobbyGachaManager::AddCheckCurrentGacha() {
    // Null when the very first list was empty and the screen closes before it has shown a draw.
    if (!CurrentSchedule) return;
    NewAlarmManager::GetInstance().AddDailyCheckGacha(CurrentSchedule->Id);
    // A draw with OneDayFree gets the daily check alone, the others get both.
    if (!CurrentSchedule->OneDayFree) NewAlarmManager::GetInstance().AddNewGachaCheck(CurrentSchedule->Id);
}

// ---- what is shown of the chosen one ----

int32_t LobbyGachaManager::GetCurrentPickUpIndex() const {
    return GachaDraw::PickUpIndexOf(*CurrentSchedule);
}

// The piece that stands for the current draw; four types share the unit piece. For null,
// RefreshCurrentGacha hides all four pieces and skips the entry, while titles, money and buttons
// are still shown.
LobbyGachaPickup* LobbyGachaManager::FindPiece() const {
    switch (CurrentInfo->GachaType) {
        case GachaType::UnitPremium:
        case GachaType::UnitPickUp:
        case GachaType::UnitIconic:
        case GachaType::TutoGacha: return unitPickUp;
        case GachaType::Equipment: return equipment;
        case GachaType::Coach: return coachPickUp;
        case GachaType::Skill: return skill;
        default: return nullptr;
    }
}

void LobbyGachaManager::RefreshCurrentGachaFixPickUp() { RefreshCurrentGacha(false, false); }

// With isChangePickup false the favoured item stays and only what surrounds it is redrawn, which
// suits a return from a draw or another scene. With true the piece is refreshed as well.
void LobbyGachaManager::RefreshCurrentGacha(bool isChangePickup, bool isUseTimeline) {
    if (!CurrentSchedule) return;
    // Brings the points up to the present time first, because the mileage bar and ShowPointReset
    // read them further down.
    if (const auto* own = MyPlayer()->PlayerGachaList.Find(CurrentSchedule->Id))
        (*own)->RefreshPoint(&*CurrentSchedule, InfoManager::Now());
    LobbyGachaPickup* piece = FindPiece();
    for (LobbyGachaPickup* other :
         {static_cast<LobbyGachaPickup*>(unitPickUp), static_cast<LobbyGachaPickup*>(coachPickUp),
          static_cast<LobbyGachaPickup*>(equipment), static_cast<LobbyGachaPickup*>(skill)})
        if (other != piece) other->Hide();
    // The piece is made visible only here, so the first refresh after a change of draw has to pass
    // true, as UpdateTab does.
    if (piece && isChangePickup) {
        piece->Show();
        piece->RefreshPickUp();
    }
    ShowTitles();
    ShowMoney();
    ShowButtons();
    mileageReward->Refresh(*CurrentSchedule);
    ShowTimes();
    UpdateTabNewIcon();
    // Comes last, when the piece has been shown and filled.
    if (isUseTimeline && piece) PlayEntry(*piece);
}

static LanguageKey SubTitleOf(GachaType type) {
    switch (type) {
        case GachaType::UnitPickUp: return LanguageKey::GachaSubTitleUnitPickUp;
        case GachaType::UnitIconic: return LanguageKey::GachaSubTitleUnitIconic;
        case GachaType::Equipment: return LanguageKey::GachaSubTitleEquipment;
        case GachaType::Coach: return LanguageKey::GachaSubTitleCoach;
        case GachaType::Skill: return LanguageKey::GachaSubTitleSkill;
        case GachaType::TutoGacha: return LanguageKey::GachaSubTitleTutoGacha;
        // UnitPremium has no case of its own and takes this text.
        default: return LanguageKey::GachaSubTitleUnitPreminm;
    }
}

// The light of each draw is that of the best that it brings.
static UnitType LightOf(GachaType type) {
    switch (type) {
        case GachaType::UnitPickUp: return UnitType::Special;
        case GachaType::UnitIconic: return UnitType::Iconic;
        case GachaType::Coach: return UnitType::Legend;
        case GachaType::Equipment: return UnitType::VyrTV;
        case GachaType::Skill: return UnitType::Fan;
        // UnitPremium and TutoGacha end up here.
        default: return UnitType::Buff;
    }
}

void LobbyGachaManager::ShowTitles() {
    int32_t classId = CurrentInfo->ClassId;
    bgTexture->Set(FilmGrade::Of(LightOf(CurrentInfo->GachaType)), {-560, 40}, 0, false);
    // The two headings exclude each other: either the row of tabs or the single title is on.
    tabs->SetActive(!IsSingleTab());
    singleTabObj->SetActive(IsSingleTab());
    singleTabLabel->SetText(LanguageManager::GetTypeText(LanguageType::GachaName, classId));
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::GachaMainTitle, classId));
    subTitleLabel->SetText(LanguageManager::GetText(SubTitleOf(CurrentInfo->GachaType)));
    std::string text = LanguageManager::GetTypeText(LanguageType::GachaText1, classId);
    // Of the discount, which tickets don't have.
    if (CurrentInfo->PriceType == PropertyType::Ruby &&
        !GachaDraw{CurrentSchedule, GachaBuyType::Tenth}.UsesTicket())
        text += "\n" + LanguageManager::GetTypeText(LanguageType::GachaText2, classId);
    textLabel->SetText(text);
}

// Tickets first, where they pay.
static std::vector<PropertyType> MoneyOf(const GachaInfo& info, const GachaScheduleInstance& schedule) {
    std::vector<PropertyType> money;
    // A ticket is listed only while the player holds at least one and the schedule takes tickets.
    if (schedule.UseTicket && MyPlayer()->Property->GetProperty(PropertyType::GachaTicket) > 0)
        money.push_back(PropertyType::GachaTicket);
    switch (info.PriceType) {
        case PropertyType::Gold:
        case PropertyType::FanCoin: money.push_back(info.PriceType); return money;
        case PropertyType::RubyFree:
        case PropertyType::RubyPaid:
        case PropertyType::Ruby:
            // Any ruby price shows both balances, each in its own row. With a usable ticket in
            // hand that makes three rows: ticket, free rubies, paid rubies.
            money.insert(money.end(), {PropertyType::RubyFree, PropertyType::RubyPaid});
            return money;
        default: return {};
    }
}

void LobbyGachaManager::ShowMoney() {
    std::vector<PropertyType> money = MoneyOf(*CurrentInfo, *CurrentSchedule);
    // An empty list hides the whole grid.
    haveGrid->SetActive(!money.empty());
    _havePropertyObjList.Show(*havePattern, int(money.size()),
                              [&](int i, LobbyGachaHavePropertyObj& obj) { obj.Set(money[size_t(i)]); });
    // The number and width of the rows may have changed, so the grid is arranged after they are
    // filled.
    LayOutAgain(*haveGrid);
    mileageObj->SetActive(CurrentInfo->IsShowMileageStore);
    mileageLabel->SetText(
        FormatText("{0:n0}", MyPlayer()->Property->GetProperty(PropertyType::GachaMileage)));
}

void LobbyGachaManager::ShowButtons() {
    bool isFree = GachaRules::IsFreeGacha(*CurrentSchedule, InfoManager::Now());
    // The button shows the price of the very draw that a click would request now: the free one
    // while it lasts, otherwise a single one.
    oncePrice->Set(GachaDraw{CurrentSchedule, isFree ? GachaBuyType::Free : GachaBuyType::Once}.Price());
    freeObj->SetActive(isFree);
    freeResetLabel->SetActive(isFree);
    tenthPrice->Set(GachaDraw{CurrentSchedule, GachaBuyType::Tenth}.Price());
    // Prices and the free mark have just changed, so each button is arranged after them.
    LayOutAgain(*onceButton->GetObject());
    LayOutAgain(*tenthButton->GetObject());

    // The index is tested first, because PickUp is read only for a draw that has something in
    // favour. A change also needs a price above 0 and at least two entries to choose between.
    bool canChange = GetCurrentPickUpIndex() >= 0 && CurrentInfo->PickUp->ChangePriceRuby > 0 &&
                     CurrentInfo->PickUp->PickUpDatas.size() > 1;
    pickUpChangeButton->SetActive(canChange);
    pickUpChangeLabel->SetText(GetPickUpChageText(CurrentInfo->GachaType));
    storeButton->SetActive(CurrentInfo->IsShowMileageStore);
    LayOutAgain(*sideObj);
}

std::string LobbyGachaManager::GetPickUpChageText(GachaType type) {
    bool isUnit =
        type == GachaType::UnitPremium || type == GachaType::UnitPickUp || type == GachaType::UnitIconic;
    // Unit draws share one noun. For the others the name of the enum member itself is the text
    // key, so renaming a member of GachaType changes which text is looked up.
    std::string noun = isUnit ? LanguageManager::GetText(LanguageKey::Unit)
                              : LanguageManager::TryParseGetText(EnumName(type));
    return LanguageManager::GetText(LanguageKey::PickUpChange, noun);
}

void LobbyGachaManager::PlayEntry(LobbyGachaPickup& piece) {
    using enum UiTimelineInfo::CustomType;
    // A piece that is none of these three counts as the unit piece.
    auto type = &piece == equipment.Get()     ? GachaEquipment
                : &piece == coachPickUp.Get() ? GachaCoach
                : &piece == skill.Get()       ? GachaSkill
                                              : GachaUnitPickUp;
    Timeline* timeline = UiTimelineDirector::MakeCustomDirector(type, piece.GetObject());
    // For TutoGacha the timeline is made but not started here.
    if (!timeline || CurrentInfo->GachaType == GachaType::TutoGacha) return;
    // Rewound before it plays, so that a return to the same piece starts its entry from the
    // beginning.
    timeline->SetTime(0);
    timeline->Evaluate();
    timeline->Play();
}

// ---- times ----

void LobbyGachaManager::TellScheduleUpdate() {
    // The schedules are reloaded from the callback of the popup, not at the moment when the time
    // runs out.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ScheduleUpdate),
                                    Bound(this, &LobbyGachaManager::ScheduleUpdateCheck));
}

void LobbyGachaManager::ShowTimes() {
    DateTime end = CurrentSchedule->EndDate;
    openTimeObj->SetActive(IsNear(end));
    // Stopped even if nothing follows, so that a countdown left from the last draw can't report
    // its end while this one is shown.
    openTime->Stop();
    if (IsNear(end)) {
        // Writes the fixed end date and ignores the time left. The countdown is still needed,
        // because it calls TellScheduleUpdate when the draw ends.
        openTime->Write = [end](TimeSpan) {
            return LanguageManager::GetText(LanguageKey::ScheduleOpenEndTime, end.Format("yyyy/MM/dd HH:mm"));
        };
        openTime->Start(end, Bound(this, &LobbyGachaManager::TellScheduleUpdate));
    }

    // A rotation needs a pick-up table, at least one entry and an interval above 0. Without one,
    // the next change is set to the largest date, which IsNear turns down, and the timer stays
    // hidden.
    bool isRotating = CurrentInfo->PickUp && !CurrentInfo->PickUp->PickUpDatas.empty() &&
                      CurrentInfo->PickUp->PickUpMinutes > 0;
    DateTime next = isRotating
                        ? CurrentInfo->GetNextPickUpChangeTime(CurrentSchedule->StartDate, InfoManager::Now())
                        : DateTime::MaxValue();
    pickUpTimeObj->SetActive(IsNear(next));
    pickUpTime->Stop();
    if (IsNear(next)) {
        pickUpTime->Write = [](TimeSpan left) {
            return LanguageManager::GetText(LanguageKey::PickUpChangeRemain) + " " +
                   TimeTexts::GetRemainTimeString(left, 0, false);
        };
        // At the change the screen refreshes with a new choice. That runs ShowTimes again, which
        // starts the countdown to the following change.
        pickUpTime->Start(next, Bound(this, [this] { RefreshCurrentGacha(true, false); }));
    }
    LayOutAgain(*timeGrid);
    ShowPointReset();
}

// Points fade some days after the first draw that earned them, or end with the draw itself.
void LobbyGachaManager::ShowPointReset() {
    const auto* found = MyPlayer()->PlayerGachaList.Find(CurrentSchedule->Id);
    // With PointResetDay at 7, a player with 30 points sees the countdown, and one with none sees
    // the text that names the 7 days. With it at 0 there is no such text, and the countdown shows
    // only for points in a draw that ends soon enough for IsNear.
    bool hasPoints = found && (*found)->Point > 0;
    pointResetTime->Stop();
    bool isFading = CurrentSchedule->PointResetDay > 0;
    pointResetTime->SetActive(hasPoints && (isFading || IsNear(CurrentSchedule->EndDate)));
    pointResetLabel->SetActive(isFading && !hasPoints);
    if (pointResetLabel->IsActive())
        pointResetLabel->SetText(
            LanguageManager::GetText(LanguageKey::GachaPointResetDay, CurrentSchedule->PointResetDay));
    // An active countdown implies points, so found can't be null from here on.
    if (!pointResetTime->IsActive()) return;
    pointResetTime->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::RemainTimeGachaMileageReset,
                                        TimeTexts::GetRemainTimeString(left, 1, false));
    };
    std::function<void()> tell;  // the end of the draw is told already
    if (isFading) tell = Bound(this, &LobbyGachaManager::TellScheduleUpdate);
    pointResetTime->Start((*found)->GetNextPointResetDate(*CurrentSchedule), tell);
}

// ---- drawing ----

void LobbyGachaManager::ClickOnceGachaBtn() {
    // Asked again at the click, because the free draw may have come or gone since ShowButtons last
    // ran.
    bool isFree = GachaRules::IsFreeGacha(*CurrentSchedule, InfoManager::Now());
    RequestGacha(isFree ? GachaBuyType::Free : GachaBuyType::Once);
}

void LobbyGachaManager::RequestGacha(GachaBuyType type) {
    GachaDraw draw{CurrentSchedule, type};
    // A draw that fails its check ends here, and no confirmation opens.
    if (!draw.Check()) return;
    // The callback runs after this method has returned, so it takes its own copy of draw. That
    // also ties it to the type that was confirmed.
    PopupManager::Show<PopupGachaConfirm>(
        {.draw = draw, .confirmed = Bound(this, [this, draw] {
                           GachaShowManager* show = GachaShowManager::GetInstance(rootObj);
                           auto refresh = Bound(this, &LobbyGachaManager::RefreshCurrentGachaFixPickUp);
                           // Both actions are set before Send starts the draw. They and Send share
                           // one refresh, which updates money, points and buttons but keeps the
                           // favoured item.
                           show->SetEndAction(refresh);
                           show->SetRegachaRefreshAction(refresh);
                           draw.Send(*show, refresh);
                       })});
}

// ---- the buttons beside it ----

void LobbyGachaManager::ClickProbabilityBtn() {
    PopupManager::Show<PopupGachaProbability>({.gacha = CurrentInfo, .schedule = CurrentSchedule});
}

void LobbyGachaManager::ClickShowGachaLog() {
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGachaLog, {},
                                               Bound(this, &LobbyGachaManager::RefreshCurrentGachaFixPickUp));
}

void LobbyGachaManager::ClickPickUpChangeBtn() {
    // Here the refresh must choose again, since the goods in favour have changed. The log and the
    // store keep the piece as it was.
    PopupManager::Show<PopupPickUpChange>(
        {.schedule = CurrentSchedule, .changed = Bound(this, [this] { RefreshCurrentGacha(true, false); })});
}

void LobbyGachaManager::ClickStoreBtn() {
    // Mileage may be spent in the store, so the amounts are read again on the way back.
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyStoreSpecial, SceneLobbyStoreSpecialArg{.InitModeType = ModeStoreType::GachaMileage},
        Bound(this, &LobbyGachaManager::RefreshCurrentGachaFixPickUp));
}

}  // namespace vyr
