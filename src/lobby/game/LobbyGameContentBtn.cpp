/*
 * Fills one mode card of the hub and acts on its click; contentType alone picks the name, event,
 * alarm, drop icons, lock rule and target scene. It has to be set before Init, which reads it for
 * everything it draws. A card is locked, open but not yet shown as open, or normal. The first two
 * look the same, grey with a lock, but only a locked one answers a click with a reason instead of
 * opening. ShowUnlocked takes a card from the second state's look to the normal one without
 * another Init.
 */
#include "lobby/game/LobbyGameContentBtn.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/game/DropEventIcons.h"
#include "lobby/game/HubEvent.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyGameContentBtn)

namespace vyr {

namespace {

using Type = LobbyGameContentBtn::ContentType;

const std::string& HubText(LanguageKey key) { return LanguageManager::GetText(key); }

// Without ContentOpen data the mode counts as off, so it stays closed until something says that it
// is open.
bool IsRealPvpOff() {
    const auto& open = MyPlayer()->ContentOpen;
    return !open || !open->IsOpenContent(SystemContent::RealPvp);
}

DropEventIcons::Mode DropModeOf(Type type) {
    using Mode = DropEventIcons::Mode;
    switch (type) {
        case Type::Story: return Mode::Stage;
        case Type::SpecialEvent: return Mode::ActEvent;
        case Type::DailyStage: return Mode::DailyStage;
        case Type::Tournament: return Mode::Tournament;
        case Type::DayDungeon: return Mode::DayDungeon;
        case Type::EventStage: return Mode::EventStage;
        default: return Mode::None;
    }
}

AlarmType AlarmOf(Type type) {
    switch (type) {
        case Type::SpecialEvent: return AlarmType::SpecialEvent;
        case Type::DailyStage: return AlarmType::DailyMatch;
        case Type::PvP: return AlarmType::PVPMatch;
        default: return AlarmType::None;
    }
}

// The other modes have no event: nullopt makes Init take the fixed name from NameOf and leave the
// banner off.
std::optional<HubEvent> EventOf(Type type) {
    if (type == Type::SpecialEvent) return HubEvent::WithStory();
    return type == Type::EventStage ? HubEvent::OfStages() : std::nullopt;
}

// Both event types end in the default, so their card still has a title while no event runs.
LanguageKey NameOf(Type type) {
    switch (type) {
        case Type::DailyStage: return LanguageKey::DailyStage;
        case Type::Tournament: return LanguageKey::Tournament;
        case Type::PvP: return LanguageKey::PvPMatch;
        case Type::Story: return LanguageKey::StoryMode;
        case Type::DayDungeon: return LanguageKey::DayDungeon;
        case Type::RealPvP: return LanguageKey::RealTimePvP;
        default: return LanguageKey::ActEvent;
    }
}

void Change(SceneType scene, ISceneArg arg = {}) {
    LobbyManager::GetInstance()->ChangeLobbyScene(scene, std::move(arg));
}

template <class Entrance>
void OpenWorld(Entrance entrance) {
    SceneLobbyGameWorldArg world;
    world.EntranceData = std::move(entrance);
    Change(SceneType::LobbyGameWorld, world);
}

}  // namespace

void LobbyGameContentBtn::Init() {
    bgSprite->SetName("hub_" + EnumName(contentType));
    std::optional<HubEvent> event = EventOf(contentType);
    nameLabel->SetText(event ? event->Name : HubText(NameOf(contentType)));
    bgTexture->SetActive(event && !event->Banner.empty());
    // IsActive holds the outcome of the line above, so event is only dereferenced here when it has
    // a value and a banner path.
    if (bgTexture->IsActive()) ResourceManager::SetExternalTexture(*bgTexture, event->Banner);
    ShowTime(event);
    unlockConditionLabel->SetText(UnlockCondition());
    unlockConditionLabel->SetActive(!UnlockCondition().empty());
    // A card that has opened but was not shown yet is drawn as if locked, so that the unlock
    // effect has something to change.
    bool isReady = !IsLock() && !IsUnlockToShow();
    SetBtnColor(isReady);
    // A grey card is watched with true as its last argument; ShowUnlocked asks for the same alarm
    // type once the card turns normal.
    NewAlarmManager::GetInstance().Watch(AlarmOf(contentType), *button, !isReady);
    if (!IsLock()) DropEventIcons::Show(*dropEventIconGrid, DropModeOf(contentType));
    LayOutAgain(*GetObject());  // what was off when the card got its size
}

// Until an event ends, or the next season begins; then what comes after it.
void LobbyGameContentBtn::ShowTime(const std::optional<HubEvent>& event) {
    std::optional<DateTime> end;
    // An end that has already passed counts as none. The callback below runs just when an end is
    // reached, and this check keeps it from starting a countdown to that same moment again.
    if (event && event->End > InfoManager::Now()) end = event->End;
    if (contentType == Type::PvP) {
        uint32_t season = SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, InfoManager::Now());
        // The current season runs until the next one starts: in season 7 the countdown goes to the
        // start of season 8.
        end = SeasonBasicInstance::GetSeasonStartTime(RankContentType::Pvp, season + 1);
    }
    // Event cards keep the label even without an end, because it then says that nothing is open.
    // Other modes show it only with a time to count down to, and a locked card never does.
    remainTimeLabel->SetActive((end || IsEvent()) && !IsLock());
    clockSprite->SetActive(end.has_value());
    // When the countdown is over, the callback asks EventOf again, so the label goes on to the
    // next end or to the NotOpen text.
    if (end && !IsLock())
        remainTimeLabel->Start(*end, Bound(this, [this] { ShowTime(EventOf(contentType)); }));
    // The Label sits on the same object as the Countdown, so with no countdown to start the text
    // is written straight into it.
    if (!end) remainTimeLabel->GetObject()->GetComponent<Label>()->SetText(HubText(LanguageKey::NotOpen));
}

// ---- locks ----

OpenContentType LobbyGameContentBtn::OpenType() const {
    // Both event types share SpecialMission, so they lock and unlock together. Story falls to
    // None, which IsLock takes as open.
    switch (contentType) {
        case Type::SpecialEvent:
        case Type::EventStage: return OpenContentType::SpecialMission;
        case Type::DailyStage: return OpenContentType::DailyMatch;
        case Type::Tournament: return OpenContentType::Tournament;
        case Type::PvP: return OpenContentType::Pvp;
        case Type::DayDungeon: return OpenContentType::DayDungeon;
        case Type::RealPvP: return OpenContentType::RealPvp;
        default: return OpenContentType::None;
    }
}

// The order of the checks matters. None is answered first, as there is nothing to look up for it;
// the tournament has a test of its own in place of IsOpenedContent; and RealPvP can be switched
// off whatever the player has reached.
bool LobbyGameContentBtn::IsLock() const {
    if (OpenType() == OpenContentType::None) return false;
    if (contentType == Type::Tournament) return !MyPlayer()->IsTournamentOpen();
    if (contentType == Type::RealPvP && IsRealPvpOff()) return true;
    return !MyPlayer()->IsOpenedContent(OpenType());
}

// LobbyGameManager collects the cards for which this is true and calls SetUnlock with the same
// scene and content type that are asked about here.
bool LobbyGameContentBtn::IsUnlockToShow() const {
    return OpenType() != OpenContentType::None && !IsLock() &&
           !MyPlayer()->IsUnlockEffectShow(SceneType::LobbyGame, OpenType());
}

void LobbyGameContentBtn::PlayUnlockEffect() {
    constexpr int32_t Large = 90126, Small = 90125;
    bool isLarge = contentType == Type::RealPvP || OpenType() == OpenContentType::SpecialMission;
    CommonEffect::Make(button->GetObject(), isLarge ? Large : Small)->Play();
}

void LobbyGameContentBtn::ShowUnlocked() {
    SetBtnColor(true);
    NewAlarmManager::GetInstance().ShowAlarmType(AlarmOf(contentType));
}

// The banner lies over the background of the mode, so both are greyed; otherwise a locked event
// card would still show its picture in colour.
void LobbyGameContentBtn::SetBtnColor(bool isNormal) {
    bgSprite->SetGrey(!isNormal);
    bgTexture->SetGrey(!isNormal);
    lockSprite->SetActive(!isNormal);
}

// A line for each thing that is missing.
std::string LobbyGameContentBtn::UnlockCondition() const {
    const auto* content = InfoManager::PlayerExpRewardInfo().GetOpenContent(OpenType());
    // An empty text makes Init hide the label. RealPvP that is switched off gets none, since no
    // level or stage would open it.
    if (!IsLock() || !content || (contentType == Type::RealPvP && IsRealPvpOff())) return "";
    std::string text;
    // With level 20 needed, a player at level 15 gets the level line; if the stage is missing too,
    // its line follows after a line break. With the level reached, the stage line stands alone.
    if (content->Level > MyPlayer()->Level())
        text = LanguageManager::GetText(LanguageKey::OpenContentLevelSimple, content->Level);
    if (!MyPlayer()->IsOpenContentStage(OpenType()))
        text += (text.empty() ? "" : "\n") +
                LanguageManager::GetText(LanguageKey::OpenContentStageSimple,
                                         StageOrder::GetOpenContentNeedStageText(OpenType()));
    return text;
}

// Unlike UnlockCondition, which lists all that is missing, a toast gives one reason: first that
// the mode is off, then the level, and the stage only when the level is enough.
void LobbyGameContentBtn::TellLock() const {
    const auto* content = InfoManager::PlayerExpRewardInfo().GetOpenContent(OpenType());
    if (contentType == Type::RealPvP && IsRealPvpOff())
        FrontUiManager::ShowToast(LanguageKey::NotOpenContent);
    else if (content && content->Level > MyPlayer()->Level())
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LockContent, content->Level));
    else if (content && !MyPlayer()->IsOpenContentStage(OpenType()))
        FrontUiManager::ShowToast(LanguageManager::GetText(
            LanguageKey::LockContentStage, StageOrder::GetOpenContentNeedStageText(OpenType())));
}

// ---- the way on ----

void LobbyGameContentBtn::ClickSelf() { IsLock() ? TellLock() : Open(); }

// Each mode that can be entered returns from the switch. Only an event card whose schedule is gone
// breaks out of it and reaches the toast at the end.
void LobbyGameContentBtn::Open() const {
    using WorldArg = SceneLobbyGameWorldArg;
    switch (contentType) {
        case Type::Story: return OpenWorld(WorldArg::StoryData());
        case Type::DayDungeon: return OpenWorld(WorldArg::DayDungeon());
        case Type::DailyStage: return Change(SceneType::LobbyGameDailyStage);
        case Type::Tournament: return Change(SceneType::LobbyGameTournament, SceneLobbyGameTournament());
        case Type::RealPvP: return Change(SceneType::LobbyRealtimePvp);
        case Type::PvP:
            return Change(SceneType::LobbySquad, SceneLobbySquadArg{.InitBattleType = BattleType::Pvp});
        case Type::SpecialEvent:
            // The schedule is asked for again at the click, because the event may have ended since
            // Init drew the card.
            if (auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now())) {
                NewAlarmManager::GetInstance().SetEnterSpecialEventCheckTrue();
                return OpenWorld(WorldArg::EventData{.Schedule = event});
            }
            break;
        case Type::EventStage:
            if (auto event = MyPlayer()->GetEventStageSchedule(InfoManager::Now()))
                return Change(SceneType::LobbyGameEventStage, SceneLobbyGameEventStageArg{event});
            break;
    }
    FrontUiManager::ShowToast(LanguageKey::ActEventScheduleEmpty);
}

}  // namespace vyr
