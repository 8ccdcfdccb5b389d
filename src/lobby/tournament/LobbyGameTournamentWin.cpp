/*
 * Plays the show for a won cup and lets the player leave it only once it has run for a moment.
 * Init builds the timeline, the effects and the endless tweens once, and Show reuses them each
 * time. Show puts up the name and the team, then CoShow plays the parts one after another and at
 * its end sets _canQuit, for which Hide waits.
 */
#include "lobby/tournament/LobbyGameTournamentWin.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UiTimelineInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Timeline.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/pieces/FallingPaper.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyGameTournamentWin)

namespace vyr {

// Has to run before Show and Hide, which use the effects and the callback without asking whether
// they are there.
void LobbyGameTournamentWin::Init(std::function<void()> closed) {
    constexpr int32_t Twinkle = 90242, Confetti = 90119;
    constexpr float TurnSeconds = 60;
    _closed = std::move(closed);
    _timeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::TournamentWin, GetObject());
    _twinkle = CommonEffect::Make(trophySprite->GetObject(), Twinkle);
    _confetti = CommonEffect::Make(GetObject(), Confetti);
    TweenTurn(patternSprite->GetObject(), 360, TurnSeconds).Repeat(Tween::Forever);
    // The stars start 0, 0.2 and 0.4 seconds after the call, so they pulse one behind the other.
    for (int i = 0; i < starSprites.Count(); i++)
        TweenScale(starSprites[i].GetObject(), {1.15f, 1.15f, 1}, 0.7f)
            .Delay(0.2f * float(i))
            .ThereAndBack(Tween::Forever);
    TweenScale(touchObj, {1.06f, 1.06f, 1}, 0.9f).ThereAndBack(Tween::Forever);
}

void LobbyGameTournamentWin::Show(const DeckInstance& deck, int32_t tournamentClassId) {
    On();
    tournamentNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::TournamentName, tournamentClassId));
    _canQuit = false;
    touchObj->Off();
    _confetti->Hide();
    ShowTeam(deck);
    StartRoutine(CoShow());
}

void LobbyGameTournamentWin::ShowTeam(const DeckInstance& deck) {
    // A figure beyond the end of the deck, or whose id leads to no unit, is switched off. A deck
    // of four units leaves the last two figures dark.
    for (int i = 0; i < figures.Count(); i++) {
        std::shared_ptr<UnitInstance> unit =
            size_t(i) < deck.UnitIds.size() ? MyPlayer()->GetUnit(deck.UnitIds.Items()[size_t(i)]) : nullptr;
        figures[i].SetActive(unit != nullptr);
        if (!unit) continue;
        figures[i].SetUnit(unit->ClassId(), deck.School, unit->ModelId);
        figures[i].Cheer(i);
        if (i == 1 || i == 4) figures[i].UnitAnimator()->SetRim(UnitAnimator::Gold);
    }
}

Routine LobbyGameTournamentWin::CoShow() {
    co_await NextFrame();  // the screen that has just opened sets its way back first
    LobbyManager::GetInstance()->HideBackBtn();
    // The same timeline serves each show, so it is wound back first. Without one the effects and
    // the sound still play.
    if (_timeline) {
        _timeline->SetTime(0);
        _timeline->Play();
    }
    _twinkle->Play();
    co_await Seconds(0.4f);
    _confetti->Play();
    SoundManager::PlaySfxSound(ExceptionSfxType::TournamentConfetti);
    co_await Seconds(0.7f);
    // About 1.1 seconds after the start, 0.4 and then 0.7. Until here a touch does nothing, so a
    // quick tap cannot skip the show.
    _canQuit = true;
    touchObj->On();
}

void LobbyGameTournamentWin::Hide() {
    if (!_canQuit) return;
    Off();
    LobbyManager::GetInstance()->ShowBackBtn();
    // Comes last, so the callback finds this screen off and the back button shown again.
    _closed();
}

}  // namespace vyr
