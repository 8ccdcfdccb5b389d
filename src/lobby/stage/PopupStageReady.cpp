/*
 * Presents a stage before it is played and leads into the match. ShowStage takes the stage from
 * the entrance and fills title, stars, opponents, rewards and skip tickets;
 * StartStaminaRecoveryCheck keeps the cost up to date each second. Starting goes through the squad
 * scene, which is given RequestStageEnter to call, and the answer to that request hands the match
 * to BattleStartPort. A skip opens a popup of its own and comes back through ShowSkipTicketResult.
 * Swipes change the entrance's stage in place and run the same two steps again, so both must work
 * on a popup already open.
 */
#include "lobby/stage/PopupStageReady.h"

#include <glm/geometric.hpp>

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzInputManager.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/PropertyInstance.h"
#include "data/records/StageInstances.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/PopupStageReadyRewardObj.h"
#include "lobby/stage/PopupStageSkipTicketResult.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/StagePackets.h"
#include "story/tutorial/TutoButton.h"
#include "ui/ResourceManager.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/popups/PopupStageInfo.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::PopupStageReady)

namespace vyr {

namespace {

const std::string& Text(LanguageKey key) { return LanguageManager::GetText(key); }

// Takes what would be left; a negative number means there is not enough, and a dash stands for it.
std::string AfterEntry(int32_t left) {
    return left < 0 ? "[FF9A9A]-[-]" : FormatText("[5FC0FF]{0:n0}[-]", left);
}

// Half of the stamina is paid at the beginning, the rest for a win.
std::string StaminaCaption(const StageInfo& stage) {
    std::string caption = Text(LanguageKey::Stamina);
    if (stage.GetEnterStamina() <= 0) return caption;
    return caption + ": " +
           LanguageManager::GetText(LanguageKey::StageStaminaShare, stage.GetEnterStamina(),
                                    stage.GetClearStamina());
}

void InitUnitIcon(CommonUnitIcon& icon, float scale) {
    icon.Init(30, scale, false);
    icon.SetSmall();
    icon.SetTouchable(false);
}

}  // namespace

// ---- what it shows ----

void PopupStageReady::InitDetail() {
    TutoButton::InitTutoButton(startButton->GetObject(), TutoButton::Type::LobbyGameReadyBattle);
    constexpr float EnemyScale = 0.4f, RecommendedScale = 0.3f;
    for (CommonUnitIcon& icon : enemyUnitIcons) InitUnitIcon(icon, EnemyScale);
    for (CommonUnitIcon& icon : recommandUnitIcons) InitUnitIcon(icon, RecommendedScale);
    swipeArea->Pressed.Add([this](TouchBox&, bool isDown) { isDown ? PressBg() : ReleaseBg(); });
}

void PopupStageReady::SetDetail(const Values& values) {
    _values = values;
    ShowStage();
}

void PopupStageReady::ShowStage() {
    // First, because the steps below work on _stageInfo. MoveStage changes the entrance alone and
    // relies on this line to carry the new stage over.
    _stageInfo = _values.entrance.Stage;
    ResourceManager::SetExternalTexture(
        *stageTexture, "StagePopupImg/stagepopupimg_" + std::to_string(_stageInfo->PopupImgId));
    ShowTitle();
    ShowStars();
    ShowEnemy();
    ShowRecommended();
    ShowRewards();
    ResetSkipTicketCount();
}

std::string PopupStageReady::ActName() const {
    const StageEntrance& entrance = _values.entrance;
    // Day dungeons and events have names of their own; the rest are counted by act in two digits,
    // 3 as 03. An event missing from the player's list falls back to that too.
    if (entrance.IsDayDungeon()) return Text(LanguageKey::DayDungeonActText);
    if (const auto* event = MyPlayer()->EventStageScheduleList.Find(entrance.EventStageId))
        return LanguageManager::GetTypeText(LanguageType::EventStageSimpleName, (*event)->EventStageClassId);
    return FormatText("{0} {1:00}", Text(LanguageKey::Act), _values.actNum);
}

void PopupStageReady::ShowTitle() {
    const StageEntrance& entrance = _values.entrance;
    bool isCounted = entrance.IsDayDungeon() || entrance.EventStageId;  // by its place alone
    actLabel->SetText(ActName());
    if (_stageInfo->IsHiddenStage)
        numberLabel->SetText(Text(LanguageKey::HiddenStage));
    else if (isCounted)
        numberLabel->SetText(FormatText("{0} {1}", Text(LanguageKey::Stage), _values.stageNum));
    else
        numberLabel->SetText(
            FormatText("{0} {1}-{2}", Text(LanguageKey::Stage), _values.actNum, _values.stageNum));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::StageName, _stageInfo->ClassId));
    hintLabel->SetText(LanguageManager::GetTypeText(LanguageType::StageHint, _stageInfo->ClassId));
}

void PopupStageReady::ShowStars() {
    int32_t clearStar = _values.entrance.ClearStar();
    for (int i = 0; i < stars.Count(); i++) {
        // A stage may have fewer conditions than the popup has stars; the stars without one are
        // switched off.
        const StageClearStarInfo* star =
            i < _stageInfo->ClearStars.Count()
                ? InfoManager::StageClearStarInfos().Find(_stageInfo->ClearStars[i])
                : nullptr;
        stars[i].SetActive(star);
        // Each star is tested as a bit of clearStar, so the second can be won without the first.
        bool isWon = clearStar & static_cast<int32_t>(StageClearInstance::Stars[size_t(i)]);
        if (star) stars[i].Set(GameTexts::GetStageClearStarText(*star, *_stageInfo, false, 0), isWon);
    }
}

void PopupStageReady::ShowEnemy() {
    constexpr int32_t MixedTeam = 100;  // of players of several schools
    hurdleAtkLabel->SetText(FormatText("{0:n0}", _stageInfo->HurdleAttack));
    hurdleDefLabel->SetText(FormatText("{0:n0}", _stageInfo->HurdleDefence));
    const auto& team = _stageInfo->EnemyTeam;
    // A stage without a team, or whose team has a school number of 100 or more, takes the entry of
    // the mixed team. If the tables have none, the crest is off and the name empty.
    const SchoolInfo* school =
        InfoManager::SchoolInfos().Find(team && team->School < MixedTeam ? team->School : MixedTeam);
    schoolTexture->SetActive(school);
    schoolLabel->SetText(school ? LanguageManager::GetTypeText(LanguageType::SchoolName, school->ClassId)
                                : "");
    if (school) ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);

    const ExpTableInfo& exp = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    for (int i = 0; i < enemyUnitIcons.Count(); i++) {
        bool isThere = team && size_t(i) < team->Units.size();
        const UnitInfo* unit =
            isThere ? InfoManager::UnitInfos().Find(team->Units[size_t(i)].UnitClassId) : nullptr;
        enemyUnitIcons[i].Shirt = {team ? team->School : 0};
        if (unit)
            enemyUnitIcons[i].Set(unit, exp.LevelToTotalExp(team->Units[size_t(i)].Level),
                                  team->Units[size_t(i)].Rank, 1);
        else
            enemyUnitIcons[i].Set(nullptr);
    }
}

void PopupStageReady::ShowRecommended() {
    std::vector<const UnitInfo*> units;
    for (int32_t id : _stageInfo->RecommandUnits) {
        const UnitInfo* unit = InfoManager::UnitInfos().Find(id);
        // The list ends at the first id without a unit, whatever follows.
        if (!unit) break;
        units.push_back(unit);
    }
    recommandObj->SetActive(!units.empty());
    for (int i = 0; i < recommandUnitIcons.Count(); i++) {
        bool isShown = size_t(i) < units.size();
        recommandUnitIcons[i].SetActive(isShown);
        if (!isShown) continue;
        recommandUnitIcons[i].Set(units[size_t(i)], 0, 1, 1);
        recommandUnitIcons[i].leftBottomObj->Off();
    }
}

void PopupStageReady::ShowRewards() {
    std::vector<StageReward> rewards = RewardsOf(*_stageInfo);
    int32_t clearStar = _values.entrance.ClearStar();
    auto begin = [this](int, PopupStageReadyRewardObj& obj) {
        obj.Init();
        // Presses on an icon are passed on to the popup, so that a swipe can begin on a reward as
        // well.
        obj.SetIconPressReleaseAction([this] { PressBg(); }, [this] { ReleaseBg(); });
    };
    _rewards.Show(*rewardPattern, int(rewards.size()), begin, [&](int i, PopupStageReadyRewardObj& obj) {
        const StageReward& reward = rewards[size_t(i)];
        obj.Set(reward, clearStar,
                RewardDisplay::GetDropEventPercent(reward.Good, _values.entrance.DropMode(),
                                                   InfoManager::Now()) > 0);
    });
    rewardView->Stop();
    rewardView->ResetPosition();
}

void PopupStageReady::ResetSkipTicketCount() {
    int32_t tickets = MyPlayer()->Property->GetProperty(PropertyType::SkipTicket);
    // Being usable depends on the stage alone: it must be mastered and allow skipping. Tickets are
    // judged apart, so without any the lock shows, but the button keeps its colour and no reason
    // appears.
    bool isUsable = _values.entrance.IsMastered() && !_stageInfo->IsLockSkipTicket;
    skipTicketCountLabel->SetText(LanguageManager::GetText(LanguageKey::SkipTicketCurrentCount, tickets));
    skipTicketLockSprite->SetActive(!isUsable || tickets < 1);
    skipTicketButton->GetComponent<Sprite>()->SetGrey(!isUsable);
    skipTicketLockLabel->SetActive(!isUsable);
    // A stage that forbids skipping says so even when it is not mastered, in the same order as
    // ClickSkipTicketUseBtn.
    skipTicketLockLabel->SetText(Text(_stageInfo->IsLockSkipTicket ? LanguageKey::CannotUseSkipTicketStage
                                                                   : LanguageKey::SkipTicketUseClearError));
}

// ---- what it costs ----

void PopupStageReady::ShowDetail() { StartStaminaRecoveryCheck(); }
void PopupStageReady::OnEnable() {
    // Coming back on starts the checking afresh; the first start belongs to ShowDetail, so nothing
    // happens before the popup is shown.
    if (IsShow()) StartStaminaRecoveryCheck();
}

void PopupStageReady::StartStaminaRecoveryCheck() {
    const StageEntrance& entrance = _values.entrance;
    // During the tutorial, or when the stage uses a temporary squad, the strength of one's own
    // says nothing about the match, so it is hidden.
    bool hasOwnSquad = MyPlayer()->IsEndTutorial() && !SquadRules::IsUseTempDeck(*_stageInfo);
    squadObj->SetActive(hasOwnSquad);
    if (hasOwnSquad) SquadRules::ShowLastSquadPower(*_stageInfo, *squadAtkLabel, *squadDefLabel);

    staminaSprite->SetActive(!entrance.IsDayDungeon());
    costCaptionLabel->SetText(entrance.IsDayDungeon() ? Text(LanguageKey::DayDungeonTryCount)
                                                      : StaminaCaption(*_stageInfo));
    // This runs again after swipes and skips; without the stop two checks would run side by side.
    _coStaminaCheck.Stop();
    StartRoutine(_coStaminaCheck, CoStaminaRecoveryTimeCheck());
}

void PopupStageReady::ShowCost(int32_t now, int32_t after) {
    costLabel->SetText(FormatText("{0:n0} → {1}", now, AfterEntry(after)));
    LayOutAgain(*costObj->GetObject());
}

// Stamina comes back by itself, and tries may be bought meanwhile.
Routine PopupStageReady::CoStaminaRecoveryTimeCheck() {
    while (MyPlayer()) {
        bool isDayDungeon = _values.entrance.IsDayDungeon();
        DateTime now = InfoManager::Now();
        int32_t have = isDayDungeon ? _values.entrance.LeftTryCount() : MyPlayer()->GetStamina(now);
        // Stamina 50 for a stage of 12 gives "50 → 38"; with 10 it would be -2, which shows as a
        // dash. Of a day dungeon one try goes.
        ShowCost(have, have - (isDayDungeon ? 1 : _stageInfo->Stamina));
        staminaTimeLabel->SetActive(!isDayDungeon && have < MyPlayer()->GetMaxStamina());
        // The wait for the next recovery: with 300 seconds for one, a StaminaDate of 12:00:00 and
        // now 12:03:20, it shows 01:40.
        TimeSpan left = MyPlayer()->Property->StaminaDate +
                        TimeSpan::FromSeconds(ConstantInfo::Player.StaminaRegenSec) - now;
        staminaTimeLabel->SetText(FormatText("{0} {1:00}:{2:00}", Text(LanguageKey::StaminaRecoveryTime),
                                             left.Minutes(), left.Seconds()));
        co_await RealSeconds(1);
    }
}

// More than a question: with no tries left it opens a popup that offers to buy some, so it belongs
// to a click.
bool PopupStageReady::CanPay() {
    if (!_values.entrance.IsDayDungeon()) return Supply::HasStamina(_stageInfo->Stamina);
    if (_values.entrance.LeftTryCount() >= 1) return true;
    FrontUiManager::ShowCommonPopup("", Text(LanguageKey::DayDungeonBuyTryCount), _values.showBuyTryCntPopup,
                                    nullptr);
    return false;
}

// ---- the way into the match ----

// The squad is formed first, and the match starts from there.
void PopupStageReady::ClickStartBtn() {
    if (!CanPay()) return;
    const StageEntrance& entrance = _values.entrance;
    // The entrance's ids go along, and the squad scene gets RequestStageEnter to call when the
    // match is to begin.
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbySquad,
        SceneLobbySquadArg{BattleType::Story, _stageInfo, entrance.ActEventId, entrance.EventStageId,
                           entrance.DayDungeonId, Bound(this, &PopupStageReady::RequestStageEnter)});
}

void PopupStageReady::RequestStageEnter() {
    const StageEntrance& entrance = _values.entrance;
    // Ahead of the checks, since some of them return with a message the player has to see.
    FrontUiManager::CloseLoading();
    if (entrance.IsDayDungeon()) {
        // The means are checked again here, as time has passed in the squad scene since
        // ClickStartBtn.
        if (entrance.LeftTryCount() < 1)
            return FrontUiManager::ShowToast(LanguageKey::DayDungeonTryCountZero);
        RequestDayDungeonStageEnter order;
        order.DungeonId = entrance.DayDungeonId;
        order.StageClassId = _stageInfo->ClassId;
        return Ask(this, order, &PopupStageReady::ResultDayDungeonStageEnter,
                   &PopupStageReady::ResultDayDungeonStageEnterError);
    }
    if (MyPlayer()->GetStamina(InfoManager::Now()) < _stageInfo->Stamina)
        return FrontUiManager::ShowToast(LanguageKey::LackStamina);
    // An event may have ended meanwhile; then the popup gives the reason and leads back to the
    // lobby, and no request is sent.
    if (!entrance.IsOnSchedule()) {
        LanguageKey reason =
            entrance.ActEventId ? LanguageKey::ActEventScheduleEnd : LanguageKey::EventStageScheduleEnd;
        return FrontUiManager::ShowCommonPopup(
            "", Text(reason), Bound(LobbyManager::GetInstance(), &LobbyManager::GoToLobbyGame));
    }
    SendStageEnter();
}

void PopupStageReady::SendStageEnter() {
    // Needs vyr:: before it, as the method of the same name hides the packet inside this class.
    vyr::RequestStageEnter order;
    order.StageClassId = _stageInfo->ClassId;
    // A stage with a temporary squad is entered with that one; others take the squad type last
    // used for the story.
    order.DeckType = SquadRules::IsUseTempDeck(*_stageInfo) ? DeckType::Temp
                                                            : GameManager::GetLastDeckType(BattleType::Story);
    order.ActEventScheduleId = _values.entrance.ActEventId;
    order.EventStageScheduleId = _values.entrance.EventStageId;
    Ask(this, order, &PopupStageReady::ResultStageEnter,
        [](ResultCode code) { BattleForm::ErrorBattleStart(code); });
}

void PopupStageReady::ResultStageEnter(const ResponseStageEnter& answer) {
    const StageInfo* stage = InfoManager::StageInfos().Find(answer.StageClassId);
    StartBattle(stage && stage->IsTutoStage ? BattleType::Tutorial : BattleType::Story, answer.StageClassId);
}

void PopupStageReady::ResultDayDungeonStageEnter() {
    StartBattle(BattleType::DayDungeon, _stageInfo->ClassId);
}

void PopupStageReady::StartBattle(BattleType type, int32_t stageClassId) {
    // PopupStageAutoStart builds its own entrance from such values, so the ids of event and day
    // dungeon have to go along.
    BattleStartPort::Get().StartBattle({.BattleType = type,
                                        .StageClassId = stageClassId,
                                        .ActEventId = _values.entrance.ActEventId,
                                        .EventStageId = _values.entrance.EventStageId,
                                        .DayDungeonId = _values.entrance.DayDungeonId});
}

void PopupStageReady::ResultDayDungeonStageEnterError(ResultCode code) {
    if (code != ResultCode::DayDungeonNotEnterDay) return ShowRefusal(code);
    // Set before the check is started, so that it is there when the check calls for it.
    MyPlayer()->SetResetDayDungeonEnterErrorAction(Bound(this, &PopupStageReady::Close));
    MyPlayer()->ResetDayDungeonStepCheck();
}

// ---- skipping ----

void PopupStageReady::ClickSkipTicketUseBtn() {
    // The stage's own reasons come first: it forbids skipping, or it is not mastered. CanPay may
    // open a popup that offers tries, so it waits until these two, which no purchase can cure, are
    // ruled out.
    if (_stageInfo->IsLockSkipTicket) return FrontUiManager::ShowToast(LanguageKey::CannotUseSkipTicketStage);
    if (!_values.entrance.IsMastered())
        return FrontUiManager::ShowToast(LanguageKey::SkipTicketUseClearError);
    if (!CanPay()) return;
    if (MyPlayer()->Property->GetProperty(PropertyType::SkipTicket) < 1)
        return FrontUiManager::ShowToast(LanguageKey::LackSkipTicket);
    PopupManager::ShowAddPopup<PopupStageSkipTicket>(
        {.entrance = _values.entrance,
         .targetGood = _values.targetGood,
         .finished = Bound(this, &PopupStageReady::ShowSkipTicketResult)});
}

void PopupStageReady::ShowSkipTicketResult(const PopupStageSkipTicket::Result& result) {
    // Skipping uses up tickets and stamina or tries, so both displays are drawn anew before the
    // result appears.
    ResetSkipTicketCount();
    StartStaminaRecoveryCheck();
    // Matches may have used up what the clan's buffs last for.
    auto show = Bound(this, [this, result] {
        PopupManager::ShowAddPopup<PopupStageSkipTicketResult>(
            {.entrance = _values.entrance, .targetGood = _values.targetGood, .result = result});
    });
    // The result is shown on failure too, since the skip itself is already done.
    MyPlayer()->RefreshClanBuffGetMine(
        ClanBuffInfo::ClanBuffType::ClanBuff, show, [show](ResultCode) { show(); }, false);
}

void PopupStageReady::ClickHelp() { FrontUiManager::ShowHelpPopup(HelpType::StoryModeDetail); }

// ---- the stages beside it ----

void PopupStageReady::PressBg() {
    _coTouchCheck.Stop();
    StartRoutine(_coTouchCheck, CoPressBg(QzInputManager::GetTouchId()));
}

// Follows the finger for a second; who takes longer does not swipe.
Routine PopupStageReady::CoPressBg(int finger) {
    // Without a finger the routine ends at once, and ReleaseBg then sees that nothing is running.
    if (finger < 0 || !QzInputManager::GetTouchPosition(finger, _startTouchPos)) co_return;
    _endTouchPos = _startTouchPos;
    for (float time = 0; time <= 1; time += Clock::RealDelta()) {
        glm::vec2 position;
        // In the frame of the release the finger may be gone; then the last place known is kept.
        if (QzInputManager::GetTouchPosition(finger, position)) _endTouchPos = position;
        co_await NextFrame();
    }
}

void PopupStageReady::ReleaseBg() {
    constexpr float SwipeLength = 200;
    // The running routine is the sign of a swipe still in time, so it must be asked before the
    // stop below.
    if (!_coTouchCheck.IsRunning()) return;
    _coTouchCheck.Stop();
    // Both points are turned into places on the popup's own object, so the 200 is measured there
    // and not in raw touch positions.
    auto place = [this](glm::vec2 point) { return Input::PlaceOn(*GetObject(), point); };
    // A long enough move to the right, with x growing, brings the previous stage; one to the left
    // brings the next.
    if (glm::distance(place(_startTouchPos), place(_endTouchPos)) >= SwipeLength)
        MoveStage(_startTouchPos.x <= _endTouchPos.x);
}

void PopupStageReady::MoveStage(bool isPrev) {
    std::vector<int32_t> ids = _values.entrance.Neighbours();
    auto place = std::ranges::find(ids, _stageInfo->ClassId);
    // A stage not in the list counts as the first one, so going back is refused and going on leads
    // to the second.
    if (place == ids.end()) place = ids.begin();
    // An empty list is caught here, before place is read or moved.
    if (ids.empty() || (isPrev && place == ids.begin()))
        return FrontUiManager::ShowToast(LanguageKey::FirstStage);
    if (!isPrev && place + 1 == ids.end()) return FrontUiManager::ShowToast(LanguageKey::LastStage);
    const StageInfo* stage = InfoManager::StageInfos().Find(isPrev ? *(place - 1) : *(place + 1));
    if (!stage) return;
    if (!isPrev && !_values.entrance.IsOpen(stage->ClassId))
        return FrontUiManager::ShowToast(stage->IsHiddenStage ? LanguageKey::HiddenStageNotOpen
                                                              : LanguageKey::LockStage);
    // A hidden stage opened with number 0 gives nothing to count from, so the number of its
    // neighbour is looked up. Otherwise it goes one down or up, from 4 to 3 or 5.
    bool wasHidden = _values.stageNum == 0 && _stageInfo->IsHiddenStage;
    _values.stageNum = wasHidden ? StageOrder::GetActStageNumByStageClassId(stage->ClassId).second
                                 : _values.stageNum + (isPrev ? -1 : 1);
    _values.entrance.Stage = stage;
    ShowStage();
    StartStaminaRecoveryCheck();
}

void PopupStageReady::CloseDetail() {
    // Both are taken out before either is called, so a second closing from within calls neither
    // again.
    auto closed = std::exchange(_values.closed, nullptr);
    auto stageLeft = std::exchange(_values.stageLeft, nullptr);
    if (closed) closed();
    // Gets the stage shown last, which after swipes may be another than the one the popup was
    // opened with.
    if (stageLeft) stageLeft(_stageInfo->ClassId);
}

}  // namespace vyr
