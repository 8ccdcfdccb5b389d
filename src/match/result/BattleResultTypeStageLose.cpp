/*
 * Adds to the shared defeat view what belongs to a lost stage: the scores, two figures from the
 * bench, a suggestion, a line of advice and the buttons. ShowDetail fills these in order and then
 * starts a routine that may carry an automatic run on. The suggestion must be set before the
 * advice, because the advice depends on whether the suggestion has turned itself on or off.
 */
#include "match/result/BattleResultTypeStageLose.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UnitAniType.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/world/FigureShape.h"
#include "match/result/BattleOutcome.h"
#include "match/result/BattleResultScore.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/BattleResultTypeStageLoseMoveSceneObj.h"
#include "match/result/ResultLineup.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageExits.h"
#include "match/result/StageRetry.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleResultTypeStageLose)

namespace vyr {

// ---- What it shows ----

void BattleResultTypeStageLose::ShowDetail() {
    score->myTeam->SetMine(Outcome());
    score->enemyTeam->SetEnemyOfStage(Outcome());
    ResultLineup lineup = ResultLineup::Of(Outcome());
    ShowLamp(lineup);
    suggestion->SetFor(lineup);
    adviceLabel->SetText(ResultTexts::AdviceAfter(Outcome(), suggestion->IsActive()));
    SetButtons();
    StartRoutine(CoGoOnWithRun());
}

// Two of the bench, as the others grieve on their cards. One reaches the other a hand, and pulls him up; then
// they stand hand in hand.
void BattleResultTypeStageLose::ShowLamp(const ResultLineup& lineup) {
    constexpr const char *First[] = {"lose_Reach", "lose_Rise"}, *Then[] = {"lose_Friend_1", "lose_Friend_2"};
    std::vector<const UnitInstance*> bench;
    // The bench begins at index 6, after the first six places. Places without a unit are left out,
    // so with eight members and place 6 empty the bench holds one.
    for (size_t place = 6; place < lineup.Members.size(); place++) {
        if (const UnitInstance* unit = lineup.Members[place].Unit.get()) bench.push_back(unit);
    }
    for (int i = 0; i < lampFigures.Count(); i++) {
        // The scene needs a pair: with fewer than two on the bench both figures go off. The check
        // below then skips them, which also keeps bench[i] within range for 0 and 1.
        if (bench.size() < 2) lampFigures[i].Off();
        if (!lampFigures[i].IsActive()) continue;
        const UnitInstance* unit = bench[size_t(i)];
        lampFigures[i].SetUnit(unit->ClassId(), lineup.SchoolId, unit->GetModelId());
        // This is the pose that comes later on screen, hand in hand. It is set before the custom
        // animation from First, which opens the scene.
        lampFigures[i].Act(Then[i], Mood::Glad);
        UnitAnimator& figure = *lampFigures[i].UnitAnimator();
        figure.SetRim(UnitAnimator::Gold);
        figure.SetCustomAni(UnitAniType::Custom, First[i]);
        figure.PlayAni(UnitAniType::Custom);
    }
    if (lampFigures[1].IsActive()) StartRoutine(CoRise());
}

// Changes the face of the one who is pulled up, beside his animation and without waiting for it:
// sad at first, amazed after 1.1 seconds, glad after 2.2.
Routine BattleResultTypeStageLose::CoRise() {
    UnitAnimator& figure = *lampFigures[1].UnitAnimator();
    figure.SetFace(Mood::Sad);
    co_await Seconds(1.1f);
    figure.SetFace(Mood::Amazed);
    co_await Seconds(1.1f);
    figure.SetFace(Mood::Glad);
}

void BattleResultTypeStageLose::SetButtons() {
    const BattleStart& battle = Outcome().Battle;
    bool isDayDungeon = battle.BattleType == BattleType::DayDungeon,
         isEvent = battle.ActEventId != 0 || battle.EventStageId != 0;
    // The day dungeon is asked first, so its text wins even if an event id is set as well. A
    // battle that is neither gets the story text.
    storyBtnLabel->SetText(LanguageManager::GetText(isDayDungeon ? LanguageKey::MoveDayDungeonScene
                                                    : isEvent    ? LanguageKey::MoveActEventScene
                                                                 : LanguageKey::MoveStoryScene));
    std::string stamina = ResultTexts::StaminaOfRetry(battle);
    retryStaminaLabel->SetText(stamina);
    // An empty text hides the whole stamina object, and the label inside goes with it.
    staminaObj->SetActive(!stamina.empty());
    // Has to follow the lines above, since the button's contents change with the stamina text and
    // with whether its object shows.
    LayOutAgain(*retryButton->GetObject());
}

Routine BattleResultTypeStageLose::CoGoOnWithRun() {
    co_await Seconds(3);
    // The run is asked after the wait, not before, so a change to it during the three seconds
    // still counts.
    if (StageAutoRun::GoesOnAfterDefeat()) StageAutoRun::CountDown(Outcome());
}

// ---- Touches ----

void BattleResultTypeStageLose::ClickRetryBtn() { StageRetry::GoToSquadAfterDefeat(Outcome()); }
void BattleResultTypeStageLose::ClickMoveGachaBtn() {
    StageExits::GoTo(SceneType::LobbyGacha, SceneLobbyGachaArg{});
}
void BattleResultTypeStageLose::ClickMoveCharacterInvenBtn() {
    StageExits::GoTo(SceneType::LobbyCharacterInven,
                     SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Upgrade});
}

}  // namespace vyr
