/*
 * Drives small home icons that each offer one scheduled thing and lead to its scene on a tap.
 * Check is the shared path: it asks the subclass for an offer through FindOffer, hides the icon
 * when there is none or IsDone says so, and draws from the Offer alone. The offer is kept, so
 * ClickSelf works on what the last Check found and hands it to the subclass's Open. A subclass
 * therefore mainly picks a schedule and names a scene; the serve game adds a bar and the mission
 * icon an alarm.
 */
#include "lobby/home/offers/LobbyHomeScheduleIcon.h"

#include <algorithm>
#include <utility>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/GachaInstances.h"
#include "data/records/MiniGachaGameInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "data/tables/PackageGachaInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyHomeScheduleIcon)
COMPONENT(vyr::LobbyHomeBillingGachaObj)
COMPONENT(vyr::LobbyHomePackageGachaObj)
COMPONENT(vyr::LobbyHomeMiniGachaGameObj)
COMPONENT(vyr::LobbyHomeMissionEventQuestIcon)

namespace vyr {

using LanguageType = LanguageManager::LanguageType;

static void GoTo(SceneType scene, ISceneArg arg = {}) {
    LobbyManager::GetInstance()->ChangeLobbyScene(scene, std::move(arg));
}

void LobbyHomeScheduleIcon::ShowRemainTime(Label& label, DateTime end, bool showHourMinutes) {
    constexpr int32_t ForeverYears = 50;
    DateTime now = InfoManager::Now();
    // Example: seen in 2030, an end in 2079 gets a text, while one in 2081 hides the label.
    bool hasEnd = end < now.AddYears(ForeverYears);
    label.SetActive(hasEnd);
    if (hasEnd) label.SetText(TimeTexts::GetRemainTimeString(end - now, 0, showHourMinutes));
}

void LobbyHomeScheduleIcon::Check() {
    _offer = FindOffer();
    SetActive(_offer && !IsDone());
    // Without an offer the old picture and texts stay in place, unseen, because the icon is off.
    if (_offer) Show();
}

void LobbyHomeScheduleIcon::Show() {
    // Check comes here again and again, so the picture is loaded only when its path has changed.
    // The exchange stores the new path and returns the old one for the comparison.
    if (std::exchange(_picture, _offer->Picture) != _offer->Picture)
        ResourceManager::SetExternalTexture(*imgTexture, _offer->Picture);
    nameLabel->SetText(_offer->Name);
    // Example: Max 3 and Left 2 show 2/3. With Max 0 the counter is hidden, whatever Left holds.
    remainCntObj->SetActive(_offer->Max > 0);
    remainCntLabel->SetText(FormatText("{0}/{1}", _offer->Left, _offer->Max));
    ShowRemainTime(*remainTimeLabel, _offer->End);
}

void LobbyHomeScheduleIcon::ClickSelf() {
    if (!_offer) return;
    // The offer dates from the last Check and may have ended since, so its time is tested again
    // before the scene changes.
    if (TimeTexts::IsNow(_offer->Start, _offer->End)) return Open(*_offer);
    FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::PackageScheduleEnd));
}

// ---- a draw that can be bought a few times: of several, the last one ----

static int32_t CountDraws(const GachaScheduleInstance& schedule, DateTime now) {
    const auto* record = MyPlayer()->PlayerGachaBillingList.Find(schedule.Id);
    // No record means that nothing was bought yet.
    if (!record) return 0;
    (*record)->RefreshBuyCount(schedule.ResetType, now);
    // Read only after the refresh above, which is given the reset type and the time; read earlier,
    // the count could be out of date.
    return (*record)->BuyCount;
}

std::optional<LobbyHomeScheduleIcon::Offer> LobbyHomeBillingGachaObj::FindOffer() const {
    DateTime now = InfoManager::Now();
    std::optional<Offer> last;
    for (const auto& [id, schedule] : MyPlayer()->GachaScheduleList) {
        const GachaInfo* info = InfoManager::GachaInfos().Find(schedule->ClassId);
        // An icon id of 0 keeps a draw off the home screen even while it runs.
        if (!info || info->LobbyIconId == 0 ||
            !TimeTexts::IsInTime(now, schedule->StartDate, schedule->EndDate))
            continue;
        // Example: a MaxBuyCount of 3 with 1 bought leaves 2; with 3 bought it leaves 0 and the
        // draw is skipped. A MaxBuyCount of 0 or less becomes 0, which means no limit, so the test
        // below lets it pass.
        int32_t max = std::max(schedule->MaxBuyCount, 0), left = max - CountDraws(*schedule, now);
        if (max > 0 && left <= 0) continue;
        // Each match replaces the one before, so the last in the order of the list wins, whatever
        // its dates are.
        last =
            Offer{schedule->Id,
                  schedule->StartDate,
                  schedule->EndDate,
                  "LobbyHomeBillingGachaIcon/lobbyhomebillinggachaicon_" + std::to_string(info->LobbyIconId),
                  LanguageManager::GetTypeText(LanguageType::GachaName, schedule->ClassId),
                  left,
                  max};
    }
    return last;
}

void LobbyHomeBillingGachaObj::Open(const Offer& offer) {
    GoTo(SceneType::LobbyGacha, SceneLobbyGachaArg{.InitScheduleId = offer.Id});
}

// ---- a package with a draw: of several, the last one ----

std::optional<LobbyHomeScheduleIcon::Offer> LobbyHomePackageGachaObj::FindOffer() const {
    DateTime now = InfoManager::Now();
    std::optional<Offer> last;
    for (const auto& [id, schedule] : MyPlayer()->PackageScheduleList) {
        const PackageInfo* info = InfoManager::PackageInfos().Find(schedule->PackageClassId);
        if (!info || info->GroupId != PackageGroup::Draws || !schedule->IsInSchedule(now)) continue;
        if (!StoreRules::IsCanBuyPackage(*schedule)) continue;
        // A package without a page is still offered, with picture number 0.
        const PackageGachaInfo* page = InfoManager::PackageGachaInfos().Find(schedule->PackageClassId);
        // PackageId becomes the Id of the offer, and Open passes it on as ScheduleId; the casts to
        // unsigned and back keep its value.
        last = Offer{static_cast<uint32_t>(schedule->PackageId),
                     schedule->StartDate,
                     schedule->EndDate,
                     "PackageGachaLobbyImg/packagegachalobbyimg_" + std::to_string(page ? page->ImgId : 0),
                     LanguageManager::GetTypeText(LanguageType::PackageName, schedule->PackageClassId),
                     StoreRules::GetLeftCount(*schedule),
                     schedule->MaxBuyCount};
    }
    return last;
}

void LobbyHomePackageGachaObj::Open(const Offer& offer) {
    GoTo(SceneType::LobbyPackageGacha, SceneLobbyPackageGacha{.ScheduleId = static_cast<int32_t>(offer.Id)});
}

// ---- the serve game ----

void LobbyHomeMiniGachaGameObj::OnEnable() {
    // Without a player there is nothing to read, and the bar stays as it is.
    if (!MyPlayer()) return;
    const std::shared_ptr<PlayerMiniGachaGameInstance>& game = MyPlayer()->PlayerMiniGachaGame;
    // At least 1, so that the division below never has 0 under it. Example: 30 points of 120
    // needed fill the bar to 0.25.
    int32_t needed = std::max(InfoManager::MiniGachaGameInfo().GaugePointForPlay, 1);
    pointProgress->SetActive(game && game->TryPoint > 0);
    pointProgress->SetValue(game ? float(game->TryPoint) / float(needed) : 0);
}

std::optional<LobbyHomeScheduleIcon::Offer> LobbyHomeMiniGachaGameObj::FindOffer() const {
    auto schedule = MyPlayer()->GetMiniGachaGameSchedule(InfoManager::Now());
    if (!schedule) return std::nullopt;
    // Left and Max stay 0, so Show hides the counter.
    return Offer{.Id = schedule->Id,
                 .Start = schedule->StartDate,
                 .End = schedule->EndDate,
                 .Picture = "LobbyHomeMiniGame/lobbyhomeminigame",
                 .Name = LanguageManager::GetText(LanguageKey::MiniGameBackTitle)};
}

void LobbyHomeMiniGachaGameObj::Open(const Offer&) {
    SceneLobbyGameWorldArg arg;
    arg.EntranceData = SceneLobbyGameWorldArg::MiniGachaGame{};
    GoTo(SceneType::LobbyGameWorld, arg);
}

// ---- the missions of an event ----

bool LobbyHomeMissionEventQuestIcon::IsDone() const {
    const std::shared_ptr<QuestMissionEventInstance>& record = MyPlayer()->PlayerQuestMissionEvent;
    // A missing record counts as done, so the icon stays hidden until the player has one.
    return !record || record->IsFinish();
}

void LobbyHomeMissionEventQuestIcon::OnWake() {
    NewAlarmManager::GetInstance().Watch(AlarmType::LobbyQuestMissionEventIcon, *iconButton);
}

std::optional<LobbyHomeScheduleIcon::Offer> LobbyHomeMissionEventQuestIcon::FindOffer() const {
    auto schedule = MyPlayer()->GetQuestMissionEventSchedule(InfoManager::Now());
    // Done is tested here as well as in Check: with no offer kept, a tap has nothing to open
    // either.
    if (!schedule || IsDone()) return std::nullopt;
    const QuestMissionEventInfo* info = InfoManager::QuestMissionEventInfos().Find(schedule->EventIndex);
    // LimitDate serves as the end here, and the picture depends on the language. Example: an
    // IconId of 7 and a language code named En give a path ending in _7_en; without an info row
    // the number is 0.
    return Offer{.Id = schedule->ScheduleId,
                 .Start = schedule->StartDate,
                 .End = schedule->LimitDate,
                 .Picture = "LobbyHomeQuestMissionEventIcon/lobbyhomequestmissioneventicon_" +
                            std::to_string(info ? info->IconId : 0) + "_" +
                            ToLower(EnumName(LanguageManager::Code())),
                 .Name = LanguageManager::GetText(LanguageKey::QuestMissionEventBackTitle)};
}

void LobbyHomeMissionEventQuestIcon::Open(const Offer&) { GoTo(SceneType::LobbyQuestMissionEvent); }

}  // namespace vyr
