/*
 * Shows the tournament under way: the bracket, the round, the rewards and the squad, with the
 * buttons to change that squad and to go to battle. Everything on view passes through Refresh,
 * which reads the player's Tournament and the deck of the last tournament deck type; Show calls it
 * once a deck is ready, and the popups and scenes opened from here call it when something changed.
 * ShowTournamentProgress marks a victory not presented yet. Refresh uses it up, and it sets off
 * the progress in the bracket, the golden ball and the champion's show.
 */
#include "lobby/tournament/LobbyGameTournamentMatch.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/TournamentInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/PopupDeckCoachSelect.h"
#include "lobby/squad/PopupDeckSchoolSelect.h"
#include "lobby/tournament/LobbyGameTournamentManager.h"
#include "lobby/tournament/LobbyGameTournamentMatchRewardObj.h"
#include "lobby/tournament/LobbyGameTournamentWin.h"
#include "lobby/tournament/PopupTournamentReady.h"
#include "lobby/tournament/TournamentBracket.h"
#include "net/packets/DeckPackets.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/pieces/StepTrack.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGameTournamentMatch)

namespace vyr {

namespace {

DeckType TournamentDeckType() { return GameManager::GetLastDeckType(BattleType::Tournament); }

// Where nothing can be done today, the button looks so, and a tap tells why.
void SetUsable(const TouchBox& button, bool isUsable) { button.GetComponent<Sprite>()->SetGrey(!isUsable); }

}  // namespace

void LobbyGameTournamentMatch::Init(LobbyGameTournamentManager* manager) {
    constexpr float CoachScale = 0.28f, TurnSeconds = 24;
    _manager = manager;
    // The champion's show gets Show as its callback, which switches on the viewObj that Refresh
    // switched off for it.
    win->Init(Bound(this, &LobbyGameTournamentMatch::Show));
    coachIcon->Init(10, CoachScale, false, Bound(this, &LobbyGameTournamentMatch::ClickCoachChangeBtn));
    coachIcon->SetShowPieceProgressObj(false);
    coachIcon->nameLabel->Off();
    TweenTurn(tournamentMarkSprite->GetObject(), -360, TurnSeconds).Repeat(Tween::Forever);
}

void LobbyGameTournamentMatch::Show() {
    On();
    viewObj->On();
    MyPlayer()->DefaultDeckCheck({.BattleType = BattleType::Tournament, .DeckType = TournamentDeckType()},
                                 Bound(this, [this](bool isReady) {
                                     // Without a usable deck there is nothing to fill in, so the
                                     // panel stays as it was.
                                     if (isReady) Refresh();
                                 }));
}

// ---- what it shows ----

void LobbyGameTournamentMatch::Refresh() {
    const auto* deck = MyPlayer()->DeckList.Find(TournamentDeckType());
    // Both are dereferenced below. DefaultDeckCheck makes sure of the deck only on the way through
    // Show, while other callers come here directly.
    if (!MyPlayer()->Tournament || !deck) return;
    const TournamentInstance& tournament = *MyPlayer()->Tournament;
    const TournamentInfo& info = tournament.Info();
    bool isWon = MyPlayer()->ShowTournamentProgress;  // and not shown yet
    // Read once and cleared at once, so that a later Refresh, say after a change of coach, doesn't
    // present the same victory again.
    MyPlayer()->SetShowTournamentProgress(false);
    bracket->Show(tournament, (*deck)->School, isWon);
    ShowGoldenBall(tournament, isWon);
    ShowRound(tournament, info);
    ShowRewards(info, tournament.Round);
    ShowSquad(**deck);
    RefreshProperty();
    ResetCheck();
    challengeCountLabel->SetText(LobbyGameTournamentManager::ChallengeCountText());
    // The champion's show takes both: a victory not shown yet, and no round left.
    if (!isWon || !tournament.IsAllClear()) return;
    viewObj->Off();
    win->Show(**deck, info.ClassId);
}

void LobbyGameTournamentMatch::ShowSquad(const DeckInstance& deck) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(deck.School);
    // The same icon stands for the squad and for the champion's place, of which ShowRound shows
    // the latter only at the end.
    for (Picture* picture : {schoolTexture.Get(), tournamentWinner.Get()})
        ResourceManager::SetSchoolIconTexture(*picture, school ? school->ImgId : 0);
    schoolNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, deck.School));
    coachIcon->Set(MyPlayer()->GetCoach(deck.CoachId), false);
    coachIcon->topLeftObj->Off();
    coachIcon->rankGridObj->Off();
}

// Some rounds take two victories: the ball shows whether the first is won.
void LobbyGameTournamentMatch::ShowGoldenBall(const TournamentInstance& tournament, bool isWon) {
    uint8_t won = tournament.Round;
    int now = tournament.GetBattleRound(won);
    // Suppose four battles belong to rounds 0, 1, 2 and 2. After two victories now is 2 and next
    // is 2: the first of a pair lies ahead, and the ball is shown empty. After three, now and
    // before are both 2: the first is won, and the ball is golden. The -1 here and the now + 1
    // below stand for a neighbour that doesn't exist and can't match.
    int before = won == 0 ? -1 : tournament.GetBattleRound(static_cast<uint8_t>(won - 1));
    int next = tournament.GetTotalRound() == won + 1 ? now + 1
                                                     : tournament.GetBattleRound(static_cast<uint8_t>(won + 1));
    // Stopped before the sprite is set, or a routine still waiting from an earlier Refresh would
    // turn the new ball golden later.
    _coSetEffect.Stop();
    if (_setEffect) _setEffect->Hide();
    bool isFirstWon = now == before;
    setSprite->SetActive(!tournament.IsAllClear() && (isFirstWon || now == next));
    // A victory just won starts with the empty ball, and CoPlaySetEffect fills it.
    setSprite->SetName(isFirstWon && !isWon ? "goldenball" : "goldenball_empty");
    if (isFirstWon && isWon && setSprite->IsActive()) StartRoutine(_coSetEffect, CoPlaySetEffect());
}

Routine LobbyGameTournamentMatch::CoPlaySetEffect() {
    constexpr int32_t SetEffect = 90353;
    // The ball waits for the scene's opening to end, so that the effect isn't missed behind it.
    co_await Until([this] { return _manager->IsTimelineEnd(); });
    CommonEffect::PlayAt(_setEffect, setSprite->GetObject(), SetEffect);
    co_await Seconds(1.5f);
    // The golden ball takes over 1.5 seconds after the effect began.
    setSprite->SetName("goldenball");
}

void LobbyGameTournamentMatch::ShowRound(const TournamentInstance& tournament, const TournamentInfo& info) {
    bool isOver = tournament.IsAllClear();
    trophySprite->SetActive(!isOver);
    // The champion's school takes the place of the trophy once all rounds are won.
    tournamentWinner->SetActive(isOver);
    currentRoundLabel->SetText(isOver ? LanguageManager::GetText(LanguageKey::FinalWin)
                                      : StageOrder::GetTournamentRoundText(info));
    SetUsable(*readyButton, !isOver);
}

void LobbyGameTournamentMatch::ShowRewards(const TournamentInfo& info, int32_t round) {
    _rewardObjList.Show(*rewardPattern, info.TotalRound,
                        [&](int i, LobbyGameTournamentMatchRewardObj& obj) { obj.Set(info, i, round); });
    // The row can be laid out only when it has its cards, one for each round of this cup.
    LayOutAgain(*rewardRow);
    rewardSteps->Set(info.TotalRound, round);
}

void LobbyGameTournamentMatch::RefreshProperty() {
    constexpr int32_t Coin = static_cast<int32_t>(PropertyType::TournamentCoin);
    tournamentPropertyCountLabel->SetText(
        FormatText("{0:n0}", MyPlayer()->GetGoodCount(GoodType::Property, Coin, 0)));
}

static bool IsOfToday(const TournamentInstance* tournament) {
    // No tournament counts as not of today, which leaves the reset button usable.
    return tournament && CommonDataTypeExtension::IsSameDay(tournament->MatchDate, InfoManager::Now());
}

// The manager calls this too, through its countdown, so the button changes at midnight without a
// full Refresh.
void LobbyGameTournamentMatch::ResetCheck() {
    SetUsable(*resetButton, !IsOfToday(MyPlayer()->Tournament.get()));
}

// ---- the champion ----

void LobbyGameTournamentMatch::ShowWinnerEffect() {
    bool isWon = MyPlayer()->Tournament && MyPlayer()->Tournament->IsAllClear();
    // Reached from the end of the scene's timeline, which also comes without a victory or with the
    // cups on view. The last test keeps a second run from starting beside one that still waits.
    if (isWon && IsActive() && !_coWinnerEffect) StartRoutine(_coWinnerEffect, CoShowWinnerEffect());
}

// Wings around his school, when the show is over.
Routine LobbyGameTournamentMatch::CoShowWinnerEffect() {
    constexpr int32_t WingEffect = 90120, GlowEffect = 90202;
    // The champion's show covers this panel, so the wings wait until it is closed.
    co_await While([this] { return win->IsActive(); });
    // The wings and their sound come once for this panel. A later call finds the effect made and
    // only plays the glow again.
    if (!_winnerEffect) {
        _winnerEffect = CommonEffect::Make(tournamentWinner->GetObject(), WingEffect);
        _winnerLoopEffect = CommonEffect::Make(tournamentWinner->GetObject(), GlowEffect);
        for (CommonEffect* effect : {_winnerEffect.Get(), _winnerLoopEffect.Get()})
            effect->SetQueueBeside(*tournamentWinner, -1);
        _winnerEffect->Play();
        SoundManager::PlaySfxSound(ExceptionSfxType::TournamentWinnerWing);
        co_await Seconds(0.6f);
    }
    _winnerLoopEffect->Play();
    // The glow gets a moment to appear before the wings go, so there is no gap between them.
    co_await Seconds(0.1f);
    _winnerEffect->Hide();
}

// Returns whether there was something to close, which tells BackDetail to stay in the scene.
bool LobbyGameTournamentMatch::CloseWin() {
    bool isShown = IsActive() && win->IsActive();
    if (isShown) win->Hide();
    return isShown;
}

// ---- touches ----

void LobbyGameTournamentMatch::ClickResetBtn() {
    if (IsOfToday(MyPlayer()->Tournament.get()))
        return FrontUiManager::ShowToast(LanguageKey::ResetTournamentDayError);
    // Nothing is given up yet: the old tournament stays until a cup is chosen and confirmed there.
    _manager->UpdateState(LobbyGameTournamentManager::State::SelectLevel);
}

void LobbyGameTournamentMatch::ClickReadyBtn() {
    // UpdateState shows this panel only while there is a tournament, so it is taken for granted
    // here.
    if (MyPlayer()->Tournament->IsAllClear())
        return FrontUiManager::ShowToast(LanguageKey::TournamentAllClear);
    PopupManager::Show<PopupTournamentReady>(
        {.backRefresh = Bound(this, &LobbyGameTournamentMatch::SquadBackRefresh)});
}

void LobbyGameTournamentMatch::SquadBackRefresh() {
    Refresh();
    // Refresh alone updates the reset button but not the manager's countdown.
    _manager->StartRemainTimeCheck();
}

void LobbyGameTournamentMatch::EditDeck() {
    // The popups work on a copy, so closing one without a change leaves the saved deck alone. At
    // needs the deck to exist, which DefaultDeckCheck in Show takes care of.
    _edited = SquadRules::MakeCopyDeck(*MyPlayer()->DeckList.At(TournamentDeckType()));
}

void LobbyGameTournamentMatch::ClickSchoolChangeBtn() {
    EditDeck();
    PopupManager::Show<PopupDeckSchoolSelect>(
        {.deck = _edited, .changed = Bound(this, &LobbyGameTournamentMatch::ChangeDeck)});
}

void LobbyGameTournamentMatch::ClickCoachChangeBtn() {
    EditDeck();
    PopupManager::Show<PopupDeckCoachSelect>(
        {.deck = _edited,
         .refresh = Bound(this, &LobbyGameTournamentMatch::ChangeDeck),
         .backRefreshed = Bound(this, &LobbyGameTournamentMatch::Refresh)});
}

void LobbyGameTournamentMatch::ChangeDeck() {
    const auto* saved = MyPlayer()->DeckList.Find(_edited->DeckType.Get());
    // Choosing the school or coach that was there already sends nothing.
    if (saved && SquadRules::IsSameDeck(**saved, *_edited, true)) return;
    RequestDeckEdit order;
    order.Deck = _edited;
    // Refresh shows the deck in DeckList, not _edited, so it has to wait for the reply.
    Ask(this, order, &LobbyGameTournamentMatch::Refresh);
}

void LobbyGameTournamentMatch::ClickTeamChangeBtn() {
    SceneLobbySquadArg squad;
    squad.InitBattleType = BattleType::Tournament;
    // The squad scene can change the same deck, so Refresh is handed along to read it again.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad, squad,
                                               Bound(this, &LobbyGameTournamentMatch::Refresh));
}

}  // namespace vyr
