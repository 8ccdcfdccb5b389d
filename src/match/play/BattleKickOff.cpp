/*
 * Leads a match from its set-up to the moment the player is reported ready. Effects and sounds are
 * first gathered as ids, then PreloadResources fetches them and moves the progress that the
 * loading screen reads from BattleEntry. ShowVersus waits for that screen to finish, shows the
 * line-up and goes on through its two callbacks, the second of which leads to
 * SendBattleReadyOrder. From there the coach and the clock run as routines of their own. Init must
 * come first, since the progress and the manager are set there.
 */
#include "match/play/BattleKickOff.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "core/common/Numbers.h"
#include "core/common/QzProgress.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/HitEffectInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/widgets/Panel.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/BattleDeuceAlarm.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleScoreShow.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleLoadingType.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "match/play/BattleStars.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"

COMPONENT(vyr::BattleKickOff)

namespace vyr {

BattleKickOff::BattleKickOff() = default;
BattleKickOff::~BattleKickOff() = default;

void BattleKickOff::Init(BattleManager& manager) {
    _manager = &manager;
    _progress =
        std::make_unique<QzProgress>(std::initializer_list<int32_t>{70, 100, 30, 30},
                                     [](float progress) { BattleEntry::Now().InitProgress = progress; });
    const auto& constants = ClientConstantInfo::Battle;
    // These are queued for every match, whichever units and skills take part.
    for (int32_t effectId :
         {constants.DefaultBlockEffectId, constants.DefaultJumpEffectId, constants.HeadHitEffectId,
          constants.HeadBangBangEffectId, constants.DefaultGroundHitEffectId, constants.DefaultRunEffectId,
          static_cast<int32_t>(UIEffect::UIBattleStart)})
        AddEffectResource(effectId);
}

// ---- What the match will need ----

void BattleKickOff::AddEffectResource(int32_t effectId) {
    // An id of 0 or one without an entry is dropped quietly, so callers can pass fields of the
    // tables as they are.
    const EffectInfo* effect = effectId == 0 ? nullptr : InfoManager::EffectInfos().Find(effectId);
    if (!effect) return;
    _effectIds.Add(effectId);
    AddSoundResource(effect->PlaySound);
}

void BattleKickOff::AddSoundResource(int32_t soundId) {
    if (soundId != 0) _soundIds.Add(soundId);
}

void BattleKickOff::AddSkillResource(int32_t unitClassId, int32_t skillClassId) {
    if (skillClassId == 0 || !_skillClassIds.Add(skillClassId)) return;
    const SkillInfo& skill = *InfoManager::SkillInfos().At(skillClassId);
    const auto* own = InfoManager::UnitSkillInfo().GetSkill(unitClassId, skillClassId);
    // The unit's own hit effect is queued besides the skill's general one, not instead of it.
    if (own) AddEffectResource(own->HitEffectId);
    AddEffectResource(skill.HitEffectId);
    if (const HitEffectInfo* hit = InfoManager::HitEffectInfos().Find(skill.HitEffectId)) {
        for (const auto& [type, effectId] : hit->OverrideEffectIds) AddEffectResource(effectId);
    }
    AddSoundResource(skill.HitSoundId);
}

Routine BattleKickOff::PreloadResources() {
    float done = 0;
    // Goes through a copy, because the routine pauses in each round and an id added meanwhile
    // could upset a loop over the set itself. One effect a frame keeps the screen moving; with
    // four effects the step stands at 0.25, 0.5, 0.75 and 1.
    for (int32_t effectId : std::vector<int32_t>(_effectIds.begin(), _effectIds.end())) {
        VyrEffectManager::PreloadEffect(effectId);
        co_await NextFrame();
        SetProgress(++done / static_cast<float>(_effectIds.size()));
    }
    NextStep();
    // Without sounds the last step is still passed, or the progress would stop short of its end.
    // Otherwise the sound manager gets the progress object and reports to it.
    if (_soundIds.empty()) co_return NextStep();
    co_await SoundManager::PreloadSfxSounds({_soundIds.begin(), _soundIds.end()}, _progress.get());
}

void BattleKickOff::SetProgress(float part) { _progress->SetStepProgress(part); }
void BattleKickOff::NextStep() { _progress->NextStep(); }

// ---- Who meets whom ----

void BattleKickOff::ShowVersus() {
    _versus =
        BattleLoadingType::MakeFor(BattleEntry::Now().BattleType, _manager->battleLoadingPanel->GetObject());
    _versus->Init({.Anchor = _manager->rootPanel->GetObject(),
                   .ShowComplete = Bound(this, &BattleKickOff::LoadingShowComplete),
                   .HideComplete = Bound(this, &BattleKickOff::LoadingHideComplete),
                   .Court = _manager.Get()});
    // The versus screen is set up now but shown only when the loading screen has said that it is
    // done.
    StartRoutine(CoDelayShowLoading());
}

Routine BattleKickOff::CoDelayShowLoading() {
    while (!BattleEntry::Now().IsShowLoadingStart) co_await NextFrame();
    if (BattleEntry::Now().IsBattleLogin) {  // it goes on meanwhile
        // Called by hand, since the versus screen that would otherwise call it is skipped here.
        // Without it the loading screen would wait forever.
        LoadingShowComplete();
        co_return SendBattleReadyOrder();
    }
    _manager->battleLoadingPanel->On();
    _versus->Show();
}

void BattleKickOff::LoadingShowComplete() { BattleEntry::Now().IsShowLoadingComplete = true; }

void BattleKickOff::LoadingHideComplete() {
    _manager->battleLoadingPanel->Off();
    // Special cards have a page of their own for who has learned the others in the practice match.
    constexpr int32_t allCards = 0, specialCards = 1;
    bool isFirst = InterfaceMarks::IsShowFirstHelp(HelpType::Battle, allCards);
    int32_t help = isFirst ? allCards : specialCards;
    bool isHelpDue = !BattleEntry::Now().IsOnlineMode && MyPlayer()->PlayerInstance::IsEndTutorial() &&
                     InterfaceMarks::IsShowFirstHelp(HelpType::Battle, help);
    // The order is sent once on either path: at once when no help is due, or when the help page
    // closes. Until then the match stays paused, which is why online matches show no page here.
    if (!isHelpDue) return SendBattleReadyOrder();
    _manager->SetPause(true);
    InterfaceMarks::ShowFirstHelpCheck(HelpType::Battle, help, Bound(this, [this] {
                                           _manager->SetPause(false);
                                           SendBattleReadyOrder();
                                       }));
    // Noted after either page. Whoever has just seen all cards is thus not shown the special ones
    // separately in the next match.
    InterfaceMarks::NoteFirstHelp(HelpType::Battle, specialCards);
}

// ---- It begins ----

void BattleKickOff::SendBattleReadyOrder() {
    const BattleEntry& entry = BattleEntry::Now();
    _manager->rootPanel->SetAlpha(1);
    // A player who comes back asks for the present state of the running match instead of reporting
    // ready for a new one.
    if (entry.IsBattleLogin)
        _manager->SendOrder(VyrBattleOrderGetCurrentInfo{});
    else
        _manager->SendOrder(VyrBattleOrderReady{BattleGameState::InitGame});
    _manager->Match.IsPlaying = true;
    _manager->SetTimeScale(1);

    BattleOptions& options = *_manager->options;
    // The saved speed counts only where the button is not locked; a real PvP match is set to fast
    // whatever was saved.
    bool isFast = !options.IsLocked(BattleOptions::ButtonType::Speed) &&
                  GameManager::GetLocalBool(PlayerPrefKey::BattleSettingSpeed, false);
    options.SetFastMode(_manager->IsRealPvp || isFast);

    _manager->GameState = BattleGameState::InitGame;
    if (_manager->Match.IsShowStart) _manager->deuceAlarm->Show(UIEffect::UIBattleStart, false, false, false);
    StartRoutine(_manager->stars->CoFirstCheck());
    if (entry.BattleType != BattleType::OnAir && _manager->Match.IsShowStart) StartRoutine(CoShowCoach());
    StartRoutine(CoPlayTimeCheck());
}

Routine BattleKickOff::CoShowCoach() {
    co_await Seconds(1);
    const VyrBattleCoachArg* coach = _manager->MyCoach();
    if (coach && !_manager->IsMeWatching()) {
        // The flag serves as index: 0 for the left court, 1 for the right.
        bool isRight = _manager->GetCurrentCourtType(_manager->Match.MyTeam) == BattleCourt::CourtType::Right;
        _manager->scoreShows[isRight].ShowCoach(*coach);
    }
    co_await Seconds(2);
    // Comes three seconds after the start, also when there was no coach to show.
    _manager->clearStarChecker->InitClearStarProgressText(_manager->stars->Progress());
    _manager->clearStarChecker->OnOffTargetScoreBoard(true);
}

// Matches that go on whatever this device does count what has passed, not what it has shown.
Routine BattleKickOff::CoPlayTimeCheck() {
    const BattleEntry& entry = BattleEntry::Now();
    DateTime start = InfoManager::Steady();
    if (entry.IsBattleLogin) start = _manager->Match.StartDate;
    auto passed = [&] {
        // Read again on each call, because CatchUpReplay may move the start while the match is
        // running.
        if (entry.IsReplayMode) start = entry.ReplayStartTime;
        return static_cast<float>((InfoManager::Steady() - start).TotalSeconds());
    };
    bool isElsewhere = entry.IsOnlineMode || entry.BattleType == BattleType::OnAir;
    float time = passed();
    while (true) {
        if (_manager->Match.IsPlaying) {
            // Time that passed while the device slept is thus counted: after a gap of ten seconds
            // the board jumps by ten. Other matches only add up Clock::Delta from frame to frame,
            // and none of them moves the board while IsPlaying is false.
            if (isElsewhere) time = passed();
            _manager->scoreBoard->SetTime(Truncate(time));
            time += Clock::Delta();
        }
        co_await NextFrame();
    }
}

}  // namespace vyr
