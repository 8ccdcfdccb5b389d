// The two modes of the serve game: practice, which is free, and the challenge, which costs points and a try.
#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MiniGachaGameInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "lobby/game/WorldEntrance.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

namespace {

// They serve as the ids of the two acts, so Selected holds one of them and comparing it with
// Challenge is enough to tell the mode.
constexpr int32_t Practice = 2001, Challenge = 2002;  // also their pictures

// A player with no record of the game yet has the full allowance. With 3 tries a day and a
// TryCount of 1 it gives 2; a TryCount above the allowance gives 0, not a negative number.
int32_t TriesLeft() {
    int32_t all = ConstantInfo::Player.MiniGameMaxTryCount;
    const auto& game = MyPlayer()->PlayerMiniGachaGame;
    if (!game) return all;
    // Has to run before TryCount is read below, or the tries of an earlier day would still be
    // taken off.
    game->CheckTryDate(InfoManager::Now(), true);  // a new day brings new ones
    return std::max(0, all - game->TryCount);
}

// No record yet counts as no points.
int32_t Points() {
    const auto& game = MyPlayer()->PlayerMiniGachaGame;
    return game ? game->TryPoint : 0;
}

// Offers two fixed acts. The schedule is looked up once, at construction, while tries and points
// are read from the player at each call, so Acts() and TellClosed() follow a change in them
// without a new object.
class MiniGameWorld : public WorldEntrance {
  public:
    explicit MiniGameWorld(bool initChallenge)
        : _schedule(MyPlayer()->GetMiniGachaGameSchedule(InfoManager::Now())) {
        // The wish to start on the challenge is granted just when it can be played now; otherwise
        // practice is selected, so the first selection is an open act.
        Selected = initChallenge && CanChallenge() ? Challenge : Practice;
    }

    LanguageKey Title() const override { return LanguageKey::MiniGameBackTitle; }
    std::string SubTitle() const override { return "MINI GAME"; }
    HelpType GetHelpType() const override { return HelpType::MiniGame; }
    std::string Info() const override { return LanguageManager::GetText(LanguageKey::MiniGachaGameInfoText); }
    std::string Hint() const override {
        return _schedule ? TimeTexts::GetPeriodText(_schedule->StartDate, _schedule->EndDate) : "";
    }
    // Tells whether a schedule was found at construction. One that ends while the map is open does
    // not turn this true.
    bool IsOver() const override { return !_schedule; }
    bool HasConditions() const override { return false; }

    std::vector<WorldAct> Acts() const override {
        WorldAct practice{.Id = Practice, .IsOpen = true, .ThumbnailId = Practice};
        practice.Name = LanguageManager::GetText(LanguageKey::MiniGachaGamePracticeBtn);
        practice.Text = LanguageManager::GetText(LanguageKey::MiniGachaGamePracticeText);

        int32_t all = ConstantInfo::Player.MiniGameMaxTryCount;
        // The divisor is at least 1, so a needed amount of 0 does not divide by zero. With 30
        // points of 40 needed, part is 0.75.
        float part = float(Points()) / float(std::max(1, PointsNeeded()));
        WorldAct challenge{.Id = Challenge, .IsOpen = CanChallenge(), .ThumbnailId = Challenge};
        challenge.Name = LanguageManager::GetText(LanguageKey::MiniGachaGameChallengeBtn, TriesLeft(), all);
        challenge.Text = LanguageManager::GetText(LanguageKey::MiniGachaGameChallengeText);
        // The bar stops at full but the text below does not: 50 points of 40 needed give a bar of
        // 1 and the text "125/100".
        challenge.Progress = std::min(part, 1.0f);
        challenge.ProgressText = FormatText("{0:0.##}/100", part * 100);
        challenge.ShowHelp = [] { PopupManager::Show(PopupType::MiniGachaGamePointGetWay); };
        return {std::move(practice), std::move(challenge)};
    }

    // Does not check tries or points again, so the caller must not enter a closed act.
    void Enter() const override {
        GameManager::ChangeScene(SceneType::MiniGame, SceneMiniGameArg{Selected == Challenge});
    }

    // The act can go unnamed, since practice is open at all times and a closed act must be the
    // challenge. Tries are tested first: a player who lacks both tries and points is told about
    // the tries.
    void TellClosed(const WorldAct&) const override {
        FrontUiManager::ShowToast(TriesLeft() < 1 ? LanguageKey::MiniGachaGameNoTryCount
                                                  : LanguageKey::MiniGachaGameLackPoint);
    }

  private:
    static int32_t PointsNeeded() { return InfoManager::MiniGachaGameInfo().GaugePointForPlay; }
    static bool CanChallenge() { return TriesLeft() > 0 && Points() >= PointsNeeded(); }

    // Shared, so the dates in Hint() stay readable even if the player's own data lets go of the
    // schedule.
    std::shared_ptr<MiniGachaGameScheduleInstance> _schedule;
};

}  // namespace

std::unique_ptr<WorldEntrance> MakeMiniGameWorld(bool initChallenge) {
    return std::make_unique<MiniGameWorld>(initChallenge);
}

}  // namespace vyr
