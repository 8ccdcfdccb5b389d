/*
 * Runs the map of acts for whichever mode led here. All that differs between modes, such as tabs,
 * difficulties, acts, hints and what entering does, comes from the WorldEntrance made out of the
 * scene argument; this class draws it and passes the player's choices back. Refresh rebuilds the
 * cards, then the tabs, the selection and the scroll position, while a change of the chosen act
 * alone needs just ShowSelected. The chosen id is kept in the entrance and not in the cards, so it
 * outlasts their rebuilding.
 */
#include "lobby/game/LobbyGameWorldManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/game/LobbyGameWorldActObj.h"
#include "lobby/game/PopupBuffCondition.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/ActRoad.h"
#include "lobby/stage/LobbyGameStoryDifficultyBtn.h"
#include "story/tutorial/TutoButton.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/TabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGameWorldManager)

namespace vyr {

WorldEntrance& LobbyGameWorldManager::Entrance() const {
    // Made at the first call, whichever method that is, so the menu type and the title can be
    // asked for before InitDetail. Later calls get the same object, which holds the player's
    // choices.
    if (!_entrance) _entrance = WorldEntrance::Make(GetSceneArg<SceneLobbyGameWorldArg>());
    return *_entrance;
}

ShowLobbyContainerType LobbyGameWorldManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Entrance().HasMissions() ? Property | Menu | Bottom | Quest : Property | Menu | Bottom;
}

std::string LobbyGameWorldManager::BackMainText() const {
    return LanguageManager::GetText(Entrance().Title());
}

void LobbyGameWorldManager::InitDetail() {
    // The values of Difficulty that are used here start at 1, so button 0 stands for value 1.
    for (int i = 0; i < difficultyBtns.Count(); i++)
        difficultyBtns[i].Init(static_cast<Difficulty>(i + 1),
                               Bound(this, &LobbyGameWorldManager::ClickDifficultyTab));
    tabs->SetTabs(Entrance().Tabs());
    tabs->Chosen.Add(this, &LobbyGameWorldManager::ClickTab);
    TutoButton::InitTutoButton(nextBtn->GetObject(), TutoButton::Type::LobbyGameWorldSelectAct);
    ShowSurroundings();
    Refresh();
    StartRoutine(CoShowTimes());
}

// Covers what lies around the cards. It also runs at a daily reset, where the countdown for the
// conditions has to start again towards the next day.
void LobbyGameWorldManager::ShowSurroundings() {
    infoLabel->SetText(Entrance().Info());
    infoObj->SetActive(!Entrance().Info().empty());
    buffCharacterObj->SetActive(Entrance().HasConditions());
    if (Entrance().HasConditions())
        buffCharacterResetTimeLabel->Start(TimeTexts::GetNextDay(InfoManager::Now()));
    actEventStoreObj->SetActive(Entrance().StoreEventId());
    hintLabel->SetText(Entrance().Hint());
    hintObj->SetActive(!Entrance().Hint().empty());
    // Comes after the parts were switched on or off, as the row depends on which of them are
    // there.
    LayOutAgain(*bottomObj->GetObject());
    RefreshActEventGold();
}

// The event may have ended on the way here.
void LobbyGameWorldManager::TimeLineEndAction() {
    if (!Entrance().IsOver()) return;
    FrontUiManager::ShowToast(LanguageKey::ActEventScheduleEmpty);
    BackDetail();
}

// Other day dungeons are open, and have all their tries.
void LobbyGameWorldManager::DailyReset() {
    ShowSurroundings();
    Refresh();
}

// ---- what it shows ----

void LobbyGameWorldManager::Refresh() {
    // The acts are asked for once and each is moved into its card, so the list is not to be read
    // after Show.
    std::vector<WorldAct> acts = Entrance().Acts();
    _actObjList.Show(*_actObjPref, int(acts.size()), [&](int i, LobbyGameWorldActObj& obj) {
        obj.Init(Entrance().DropMode(), Bound(this, &LobbyGameWorldManager::ClickActObj));
        obj.Set(std::move(acts[size_t(i)]));
    });
    ShowTabs();
    ShowSelected();
    // Last, because it measures where the cards stand.
    ScrollToSelected();
}

void LobbyGameWorldManager::ShowTabs() {
    tabs->SetActive(tabs->Count() > 0);
    // ClickTab ends in Refresh and so comes back here: if Select raised Chosen again for the same
    // tab, the two would call each other without end.
    if (tabs->Count() > 0) tabs->Select(Entrance().SelectedTab());
    for (LobbyGameStoryDifficultyBtn& button : difficultyBtns) {
        button.SetActive(Entrance().HasDifficulty(button.difficulty));
        button.SetLock(Entrance().IsLocked(button.difficulty));
        button.SetSelected(button.difficulty == Entrance().CurrentDifficulty());
    }
    LayOutAgain(*difficultyBtnObj->GetObject());
}

void LobbyGameWorldManager::ShowSelected() {
    actRoad->Show(Entrance().Place(), *scroll);
    // Goes through all cards, so the one chosen before loses its frame in the same pass.
    for (int i = 0; i < _actObjList.Count(); i++)
        _actObjList[i].SetSelect(_actObjList[i].Act().Id == Entrance().Selected);
}

// Few acts stand in the middle; of many the chosen one does, as far as there are others beside it.
void LobbyGameWorldManager::ScrollToSelected() {
    // A scroll that is still under way would carry the content on from the place set below.
    scroll->Stop();
    if (_actObjList.Count() == 0) return;
    const Panel& window = *scroll->GetPanel();
    // Areas are measured relative to the window, so cards and window can be compared in the same
    // coordinates.
    auto areaOf = [&](int i) { return AreaIn(*_actObjList[i].GetObject(), window.GetObject()); };
    Rect first = areaOf(0), last = areaOf(_actObjList.Count() - 1), room = window.Area();
    // Cards from -500 to 300 take 800, which fits a window 1000 wide. Their middle is -100, so
    // with the window's middle at 0 the content moves 100 to the right.
    bool fits = last.Right() - first.x <= room.width;
    arrowObj->SetActive(!fits);
    scroll->IsRestricted = !fits;
    scroll->SetEnabled(!fits);
    // Stays the first card when the chosen id belongs to none of those shown.
    Rect shown = first;
    for (int i = 0; i < _actObjList.Count(); i++) {
        if (_actObjList[i].Act().Id == Entrance().Selected) shown = areaOf(i);
    }
    float middle = fits ? (first.x + last.Right()) / 2 : shown.x + shown.width / 2;
    scroll->MoveBy({room.x + room.width / 2 - middle, 0, 0});
    // Centring a card near either end would leave empty space beside it; this brings the content
    // back to its bounds.
    if (!fits) scroll->Restrict();
}

// Also handed to the store scene as its callback, so the amount can be redrawn after a purchase.
// An amount of 12345 is written with separators between the thousands.
void LobbyGameWorldManager::RefreshActEventGold() {
    if (MyPlayer())
        actEventGoldLabel->SetText(
            FormatText("{0:n0}", MyPlayer()->GetGoodCount(GoodType::ActEventGold, 0, 0)));
}

Routine LobbyGameWorldManager::CoShowTimes() {
    while (true) {
        co_await RealSeconds(1);
        // The count is read anew each second, so a Refresh between two rounds may change the
        // number of cards.
        for (int i = 0; i < _actObjList.Count(); i++) _actObjList[i].RefreshNote();
    }
}

// ---- what the player does ----

// A first tap chooses an act, a second one enters it.
void LobbyGameWorldManager::ClickActObj(LobbyGameWorldActObj& obj) {
    // Copied first, because Refresh gives the cards their acts again, and obj may then hold
    // another one.
    int32_t id = obj.Act().Id;
    WorldAct act = FindAct(id);
    if (act.IsOpen != obj.Act().IsOpen) Refresh();  // a new day has begun
    // The fresh act decides, not the card: one that has closed since it was drawn is refused even
    // if it looked open.
    if (!act.IsOpen) return Entrance().TellClosed(act);
    // During the tutorial a second tap only chooses the act again; the way in is then the next
    // button.
    if (id == Entrance().Selected && MyPlayer()->IsEndTutorial()) return ClickNextBtn();
    Entrance().Selected = id;
    ShowSelected();
}

// Looks the act up again, as it may have closed since it was chosen.
void LobbyGameWorldManager::ClickNextBtn() {
    WorldAct act = FindAct(Entrance().Selected);
    act.IsOpen ? Entrance().Enter() : Entrance().TellClosed(act);
}

// As it is now, whatever its card shows.
WorldAct LobbyGameWorldManager::FindAct(int32_t id) const {
    // An id that no act has, as after a change of the list, gives a default WorldAct; the callers
    // go by its IsOpen like that of any other.
    for (WorldAct& act : Entrance().Acts()) {
        if (act.Id == id) return std::move(act);
    }
    return {};
}

void LobbyGameWorldManager::ClickTab(int index) {
    Entrance().ChooseTab(index);
    Refresh();
}

void LobbyGameWorldManager::ClickDifficultyTab(Difficulty difficulty) {
    // A tap on the current difficulty ends here, so the cards and the scroll position stay as they
    // are.
    if (difficulty == Entrance().CurrentDifficulty()) return;
    Entrance().ChooseDifficulty(difficulty);
    Refresh();
}

void LobbyGameWorldManager::ClickArrow(int index) {
    // One press moves by 60 percent of the window, 600 for a width of 1000, so part of what was
    // visible stays in view. The left arrow, index 0, moves the content to the right.
    float way = scroll->GetPanel()->Area().width * 0.6f;
    Object* panel = scroll->GetObject();
    glm::vec3 target = panel->LocalPosition() + glm::vec3(index == 0 ? way : -way, 0, 0);
    // The target is not limited to the ends of the row, so the bounds are applied once the spring
    // has arrived.
    scroll->SpringTo(target, Bound(this, [this] { scroll->Restrict(false); }));
}

void LobbyGameWorldManager::ClickBuffCondition() {
    PopupManager::Show<PopupBuffCondition>({.battleType = BattleType::Story});
}

void LobbyGameWorldManager::ClickActEventStoreBtn() {
    SceneLobbyStoreSpecialArg store;
    store.InitModeType = ModeStoreType::Event;
    store.ActEventClassId = static_cast<int32_t>(Entrance().StoreEventId());
    // The store is added to the lobby instead of replacing this scene, and the callback redraws
    // the gold that may have been spent there.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial, store,
                                               Bound(this, &LobbyGameWorldManager::RefreshActEventGold));
}

void LobbyGameWorldManager::BackDetail() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    // If this scene was itself added over another, it is only removed, and the one below stays.
    // Otherwise a mini game goes back to the lobby home and the other modes to the choice of game
    // modes.
    if (lobby->AddSceneDict.Contains(Type())) return lobby->RemoveLobbyScene(Type());
    bool isMiniGame = Entrance().GetHelpType() == HelpType::MiniGame;
    isMiniGame ? lobby->GoToLobbyHome() : lobby->GoToLobbyGame();
}

}  // namespace vyr
