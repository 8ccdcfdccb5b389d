/*
 * Takes a press of the start button through the checks that stand before a match or a new
 * training. A match goes from DeckChangeCheck to CheckGameStart and GameStart, which runs the
 * action stored by Set. With BattleType::None the press takes the training path instead, where the
 * reward of the old training comes before the start of the new one. Each step is handed on as a
 * callback, so a popup or a request in between can hold up the rest.
 */
#include "lobby/squad/LobbySquadStart.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/SquadRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageHurdleInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TrainingInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/PopupTrainingReward.h"
#include "lobby/squad/PopupTrainingRewardSimple.h"
#include "match/rules/VyrBattleFunc.h"
#include "net/packets/TrainingPackets.h"
#include "story/tutorial/TutoButton.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadStart)

namespace vyr {

static std::string Text(LanguageKey key) { return LanguageManager::GetText(key); }

void LobbySquadStart::Init(LobbySquadManager* manager) {
    _manager = manager;
    Set(LanguageKey::Start, manager->Arg().GameStartAction);
    TutoButton::InitTutoButton(startButton->GetObject(), TutoButton::Type::LobbySquadStart);
}

void LobbySquadStart::Set(LanguageKey label, std::function<void()> action) {
    _action = std::move(action);
    startLabel->SetText(Text(label));
    LayOutAgain(*startButton->GetObject());
    // Without an action the button is hidden, except for the training squad, whose start doesn't
    // use one.
    SetActive(_manager->Arg().InitBattleType == BattleType::None || _action);
}

// ---- a match ----

void LobbySquadStart::ClickGameStartBtn() {
    if (_manager->IsScreenLock()) return;
    if (_manager->Arg().InitBattleType == BattleType::None) return ClickTrainingStart();
    _manager->DeckChangeCheck(Bound(this, &LobbySquadStart::CheckGameStart));
}

// Whether the stage's strength leaves the squad no chance.
bool LobbySquadStart::IsTooWeak() const {
    const StageInfo* stage = _manager->Arg().StageInfoData;
    // Only story stages outside the tutorial are measured; anywhere else no squad counts as too
    // weak.
    if (_manager->Arg().InitBattleType != BattleType::Story || !stage || stage->IsTutoStage) return false;
    int32_t hurdle = stage->HurdleAttack + stage->HurdleDefence;
    const StageHurdleInfo::HurdleData& rule = InfoManager::StageHurdleInfo().StageHurdle;
    if (hurdle == 0 || rule.Type == StageHurdleInfo::HurdleType::None) return false;
    // With a hurdle of 2000 and a LeastPower of 80, Percent needs 2000 * 80 / 100 = 1600, and the
    // other way of counting 2000 + 80 = 2080. The 64-bit numbers keep the product from
    // overflowing.
    int64_t needed = rule.Type == StageHurdleInfo::HurdleType::Percent
                         ? int64_t(hurdle) * rule.LeastPower / 100
                         : int64_t(hurdle) + rule.LeastPower;
    const auto& titles = MyPlayer()->TitleStatAdds;
    // A squad that just reaches the needed sum is strong enough.
    return SquadRules::GetAtk(*_manager->TempDeck, stage, titles) +
               SquadRules::GetDef(*_manager->TempDeck, stage, titles) <
           needed;
}

// The names of those whom the stage excludes. They stay until the player replaces them.
std::string LobbySquadStart::WhoMayNotPlay() const {
    const StageInfo* stage = _manager->Arg().StageInfoData;
    std::string names;
    for (uint64_t id : _manager->TempDeck->UnitIds) {
        std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(id);
        // An id that gives no unit is skipped, and without a stage nobody is excluded.
        if (!stage || !unit || stage->MayPlay(*unit->Info)) continue;
        names += (names.empty() ? "" : ", ") +
                 LanguageManager::GetTypeText(LanguageType::UnitName, unit->ClassId());
    }
    return names;
}

void LobbySquadStart::CheckGameStart() {
    if (std::string names = WhoMayNotPlay(); !names.empty())
        return FrontUiManager::ShowCommonPopup(
            "", LanguageManager::GetText(LanguageKey::StageUnitExcluded, names));
    if (!VyrBattleFunc::HasFullCourt(*_manager->TempDeck, _manager->Arg().StageInfoData))
        return FrontUiManager::ShowToast(LanguageKey::LackMainUnit);
    // Excluded players and an incomplete court stop the start above; weakness only brings up a
    // warning, which gets GameStart as its callback.
    if (!IsTooWeak()) return GameStart();
    FrontUiManager::ShowCommonPopup("", Text(LanguageKey::WarningLowDeckPower),
                                    Bound(this, &LobbySquadStart::GameStart), nullptr);
}

void LobbySquadStart::GameStart() {
    const SceneLobbySquadArg& arg = _manager->Arg();
    if (!MyPlayer()->IsEndTutorial() && _isDailyReset)
        return LobbyManager::GetInstance()->LeadHome({.text = Text(LanguageKey::DailyUpdate)});
    if (arg.InitBattleType != BattleType::RealPvp && arg.InitBattleType != BattleType::FriendPvp)
        FrontUiManager::ShowLoading();
    // The copy keeps the running function alive when it calls Set, which replaces _action.
    if (auto start = _action) start();  // it may set another one
}

// ---- the training ----

void LobbySquadStart::AutoTrainingStartBtnDeckCheck() {
    if (_manager->Arg().InitBattleType != BattleType::None) return;
    bool isChanged = _manager->IsDeckChanged();
    startLabel->SetText(Text(isChanged ? LanguageKey::Start : LanguageKey::NowTraining));
    // An unchanged squad is the one already in training, so the button stays locked until somebody
    // is exchanged.
    lockSprite->SetActive(!isChanged);
    LayOutAgain(*startButton->GetObject());
}

static bool HasTrainingReward() {
    const auto& training = MyPlayer()->Training;
    // No training at all counts as no reward, and so does one shorter than MinRewardMinutes.
    return training &&
           training->GetPlayingTime(InfoManager::Now()) >= InfoManager::TrainingInfo().MinRewardMinutes;
}

void LobbySquadStart::ClickTrainingStart() {
    if (!_manager->IsDeckChanged()) return FrontUiManager::ShowToast(LanguageKey::TrainingSameSquadError);
    if (!VyrBattleFunc::HasFullCourt(*_manager->TempDeck))
        return FrontUiManager::ShowToast(LanguageKey::LackMainUnit);
    // The warning appears only when there is a reward at stake; otherwise the restart popup comes
    // straight away.
    if (!HasTrainingReward()) return ResetTraining();
    FrontUiManager::ShowCommonPopup("", Text(LanguageKey::RestartTrainingWarning),
                                    Bound(this, &LobbySquadStart::ResetTraining), nullptr);
}

void LobbySquadStart::ResetTraining() {
    PopupManager::Show<PopupTrainingRewardSimple>(
        {.isRestart = true, .ok = Bound(this, &LobbySquadStart::RequestTrainingTakeReward)});
}

void LobbySquadStart::RequestTrainingTakeReward() {
    // Asked again because time goes on while the popups are open: the minimum may have been
    // reached since the click.
    if (!HasTrainingReward()) return ChangeTrainingDeck();
    // Measured before the request and kept by value, so waiting for the answer adds nothing to the
    // time shown.
    TimeSpan time = InfoManager::Now() - MyPlayer()->Training->StartDate;
    // The vyr:: is needed because inside the class the bare name means this method.
    Ask(this, vyr::RequestTrainingTakeReward(), [this, time](const Gains& gains) {
        PopupManager::Show<PopupTrainingReward>(
            {.gains = gains,
             .time = time,
             .hasHomeButton = false,
             .closed = Bound(this, &LobbySquadStart::ChangeTrainingDeck)});
    });
}

void LobbySquadStart::ChangeTrainingDeck() {
    // The changed squad passes the manager's check first, and the new training is requested only
    // from its callback.
    _manager->DeckChangeCheck(Bound(this, &LobbySquadStart::RestartTraining));
}

void LobbySquadStart::RestartTraining() {
    Ask(this, RequestTrainingStart(), [] { LobbyManager::GetInstance()->GoToLobbyHome(); });
}

}  // namespace vyr
