/*
 * Gives the stage screen the data of an act event and shows the unit that can be made from its
 * pieces. Everything hangs on the schedule in the scene argument: it leads to the event, and the
 * event to its category and its unit. Each step may be missing, and the getters then return null,
 * 0 or an empty list. RefreshDetail brings gold, period and unit up to date; it runs again after a
 * unit was made and is handed on to the store. Making a unit goes from the button through a
 * question to the request and its result.
 */
#include "lobby/stage/LobbyGameEventManager.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/detail/LobbyCharacterStatGraph.h"
#include "lobby/game/PopupActEventBonus.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/ActEventPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGameEventManager)

namespace vyr {

using Arg = SceneLobbyGameEventArg;

// None when the screen was opened without an event.
static const ActEventScheduleInstance* Schedule() {
    const Arg* arg = GetSceneArg<Arg>();
    return arg ? arg->Schedule.get() : nullptr;
}

const ActEventInfo* LobbyGameEventManager::Event() const {
    // Null without a schedule, and also when the table has no such event.
    return Schedule() ? InfoManager::ActEventInfo().Find(Schedule()->ActEventClassId) : nullptr;
}

const ActEventInfo::EventCategory* LobbyGameEventManager::Category() const {
    // An event implies a scene argument, so the argument can be used below without a test of its
    // own.
    if (!Event() || Event()->EventCategories.empty()) return nullptr;
    const auto* asked = Event()->EventCategories.Find(GetSceneArg<Arg>()->InitCategoryId);
    // A category that was not asked for, or that the event lacks, falls back to the first one.
    return asked ? asked : &Event()->EventCategories.begin()->second;
}

const ActEventInfo::UnitMake* LobbyGameEventManager::Make() const {
    // Only the first entry is used, even if the event lists several units.
    return Event() && !Event()->UnitMakes.empty() ? &Event()->UnitMakes.begin()->second : nullptr;
}

// ---- what the stages ask ----

int32_t LobbyGameEventManager::GetHelpId() const { return Schedule() ? Schedule()->ActEventClassId : 0; }
std::string LobbyGameEventManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::ActEvent);
}

std::string LobbyGameEventManager::SetName() const {
    return Category() ? LanguageManager::GetTypeText(LanguageType::ActEventCategoryName, Category()->NameId)
                      : "";
}

StageEntrance LobbyGameEventManager::Entrance(const StageInfo* stage) const {
    return {.Stage = stage, .ActEventId = Schedule() ? Schedule()->Id : 0};
}

std::vector<StageSetScreen::Acts> LobbyGameEventManager::Difficulties() const {
    return Category() ? ActsOf(Category()->DifficultyGroups) : std::vector<Acts>();
}

DateTime LobbyGameEventManager::EndDate() const {
    // Without a schedule the event counts as ending now.
    return Schedule() ? Schedule()->EndDate : InfoManager::Now();
}
LanguageKey LobbyGameEventManager::InfoText() const { return LanguageKey::ActEventText; }
int32_t LobbyGameEventManager::TakeOpened() { return TakeArg(&Arg::OpenStageClassId); }

// From the map an act is chosen, not a stage: then its first one stands for it.
int32_t LobbyGameEventManager::TakeChosen() {
    // A stage that was asked for directly wins; 0 means that there was none.
    if (int32_t stage = TakeArg(&Arg::InitStageClassId)) return stage;
    const Arg* arg = GetSceneArg<Arg>();
    std::vector<Acts> sets = Difficulties();
    // Difficulty and act count from 1 in the argument and from 0 in the lists. Difficulty 2 with
    // act 3 is sets[1][2]. An act of 0 means that none was chosen, and a difficulty of 0 is taken
    // as the first.
    size_t difficulty = arg ? size_t(std::max(0, static_cast<int32_t>(arg->InitDifficulty) - 1)) : 0;
    size_t act = arg ? size_t(arg->InitActNum) : 0;
    // The act is tested against the difficulty's own list, which may be shorter than others. The
    // order matters: sets[difficulty] may be read only once difficulty is known to be in range.
    bool isThere = act > 0 && difficulty < sets.size() && act <= sets[difficulty].size();
    if (!isThere || sets[difficulty][act - 1].empty()) return 0;
    const Act& stages = sets[difficulty][act - 1];
    // Searched from the back, so the last open stage of the act is taken: of 11, 12 and 13 with 13
    // closed it is 12. If none is open, the first stands in.
    auto next = std::ranges::find_if(stages.rbegin(), stages.rend(),
                                     [&](int32_t stage) { return Entrance(nullptr).IsOpen(stage); });
    return next == stages.rend() ? stages[0] : *next;
}

void LobbyGameEventManager::FetchClears(std::function<void()> end) {
    // The caller goes on only through end, so it has to be called on this way, too.
    if (!Schedule()) return end();
    // The result is ignored: the screen goes on even if the refresh failed. The callback holds its
    // own copy of end, because it may run after this method has returned.
    MyPlayer()->RefreshActEventClearList(Schedule()->Id, [end](bool) { end(); });
}

// ---- the unit of the event ----

void LobbyGameEventManager::RefreshDetail() {
    actEventGoldLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(GoodType::ActEventGold, 0, 0)));
    if (Schedule())
        periodLabel->SetText(TimeTexts::GetPeriodText(Schedule()->StartDate, Schedule()->EndDate));
    const ActEventInfo::UnitMake* make = Make();
    const UnitInfo* unit = make ? InfoManager::UnitInfos().Find(make->UnitClassId) : nullptr;
    // The layout is done again only when the unit appears or disappears, not at each refresh.
    if (unitObj->IsActiveSelf() != (unit != nullptr)) {
        unitObj->SetActive(unit);
        LayOutAgain(*rootObj);  // without it there is more room for the stages
    }
    if (!unit) return;
    // The figure and its stats depend on the class alone, so they are built once for each new
    // class. The pieces can change at any time and are shown at every refresh.
    if (std::exchange(_shownUnit, unit->ClassId) != unit->ClassId) ShowMakeUnit(*unit);
    ShowPieces(*make);
}

// As good as it can become.
void LobbyGameEventManager::ShowMakeUnit(const UnitInfo& info) {
    UnitInstance unit;
    // A temporary unit with id 0, not one of the player's: it exists only to work out the stats at
    // their maximum and is gone after this call.
    unit.Set(0, info.ClassId);
    UnitStats::SetMaxUnit(unit);
    unitAnimator->Init(nullptr);
    unitAnimator->SetUnit(info.ClassId, 0, 0);
    unitNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, info.ClassId));
    unitPositionLabel->SetText(LanguageManager::GetText(LanguageKey::Position) + ": " +
                               GameTexts::GetPositionName(info.Position));
    auto caption = [](LanguageKey name, int32_t value) {
        return FormatText("{0} {1:n0}", LanguageManager::GetText(name), value);
    };
    unitOverallLabel->SetText(caption(LanguageKey::Overall, unit.GetOverall()));
    // No title additions are given, so the values are those of the unit alone.
    unitAtkLabel->SetText(caption(LanguageKey::StatAttack, UnitStats::GetAtk(unit, {})));
    unitDefLabel->SetText(caption(LanguageKey::StatDefence, UnitStats::GetDef(unit, {})));
    for (int i = 0; i < graphStatLabels.Count(); i++)
        graphStatLabels[i].SetText(LobbyCharacterStatGraph::NameOf(i));
    unitGraph->Show(LobbyCharacterStatGraph::Of(unit), false);
}

void LobbyGameEventManager::ShowPieces(const ActEventInfo::UnitMake& make) {
    constexpr int32_t makeGlow = 90183;
    // The record also holds the pieces of a unit that was not made yet, so having one doesn't mean
    // owning the unit.
    std::shared_ptr<UnitInstance> own = MyPlayer()->GetUnitByClassId(make.UnitClassId);
    int32_t pieces = own ? own->Piece : 0;
    // Needing 30, a player with 24 pieces sees a bar at 0.8, "24/30" and a grey button; with 30
    // the button lights up. Once the unit is owned the bar is full and only the number of spare
    // pieces is shown.
    bool isOwned = own && own->IsBorned(), canMake = !isOwned && pieces >= make.NeedPieceCount;
    // At least 1 as divisor, in case the table asks for no pieces.
    unitPieceProgress->SetValue(isOwned ? 1 : float(pieces) / float(std::max(1, make.NeedPieceCount)));
    unitPieceCountLabel->SetText(isOwned ? FormatText("{0:n0}", pieces)
                                         : FormatText("{0:n0}/{1:n0}", pieces, make.NeedPieceCount));
    makeLabel->SetText(LanguageManager::GetText(isOwned ? LanguageKey::BornedUnit : LanguageKey::UnitBuyJpn));
    makeButton->GetComponent<Sprite>()->SetGrey(!canMake);
    // Made when the unit can first be made and kept from then on. After the making it is hidden,
    // not removed.
    if (canMake && !_makeGlow) _makeGlow = CommonEffect::Make(unitPieceProgress->GetObject(), makeGlow);
    if (_makeGlow) canMake ? _makeGlow->Play() : _makeGlow->Hide();
}

void LobbyGameEventManager::TimeLineEndAction() {
    constexpr int32_t bonusGlow = 90288;
    CommonEffect* glow = CommonEffect::Make(bonusButton->GetObject(), bonusGlow);
    glow->SetQueueBeside(*bonusButton->GetComponent<Widget>(), -1);
    glow->Play();
}

void LobbyGameEventManager::ClickUnitInfoBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyCharacterBook,
        SceneLobbyCharacterBookArg{Make()->UnitClassId, CharacterBookType::Unit});
}

void LobbyGameEventManager::ClickUnitMakeBtn() {
    const ActEventInfo::UnitMake& make = *Make();
    std::shared_ptr<UnitInstance> own = MyPlayer()->GetUnitByClassId(make.UnitClassId);
    // Asked before the pieces are counted: an owner with too few pieces should read that he has
    // the unit, not that pieces are lacking.
    if (own && own->IsBorned()) return FrontUiManager::ShowToast(LanguageKey::ActEventUnitAlreadyBorned);
    // No record at all means no pieces.
    if (!own || own->Piece < make.NeedPieceCount)
        return FrontUiManager::ShowToast(LanguageKey::UnitMakeLackPiece);
    const UnitInfo& unit = *InfoManager::UnitInfos().At(make.UnitClassId);
    std::string question =
        LanguageManager::GetText(LanguageKey::ActEventUnitMakeConfirmText,
                                 GameTexts::GetGoodName(GoodType::UnitPiece, unit.ClassId, 0),
                                 make.NeedPieceCount, GameTexts::GetUnitTypeName(unit.Type),
                                 LanguageManager::GetTypeText(LanguageType::UnitName, unit.ClassId));
    // Nothing is sent yet; the request goes out only when the question is confirmed.
    FrontUiManager::ShowCommonPopup("", question, Bound(this, &LobbyGameEventManager::RequestMakeUnit),
                                    nullptr);
}

void LobbyGameEventManager::RequestMakeUnit() {
    RequestActEventMakeUnit order;
    // Schedule and unit are read again at this moment and not taken over from the question.
    order.ScheduleId = Schedule()->Id;
    order.UnitClassId = Make()->UnitClassId;
    Ask(this, order, &LobbyGameEventManager::ResultActEventMakeUnit);
}

void LobbyGameEventManager::ResultActEventMakeUnit(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // The pieces and the ownership have changed, so bar, label, button and glow are all worked out
    // again.
    RefreshDetail();
}

// ---- ways on ----

void LobbyGameEventManager::ClickActEventStoreBtn() {
    SceneLobbyStoreSpecialArg store;
    store.InitModeType = ModeStoreType::Event;
    // The help id is the class of the event, and 0 without one.
    store.ActEventClassId = GetHelpId();
    // The refresh is handed over with the store, because gold shown on this screen can be spent
    // there.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial, store,
                                               Bound(this, &LobbyGameEventManager::RefreshDetail));
}

void LobbyGameEventManager::ClickBonus() {
    if (Category()) PopupManager::Show<PopupActEventBonus>({.category = Category()});
}

void LobbyGameEventManager::BackDetail() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    // As an added scene it is only removed, and the scene below stays as it was.
    if (lobby->AddSceneDict.Contains(Type())) return lobby->RemoveLobbyScene(Type());
    // Without a category there is no place on the world map to return to.
    if (!Category()) return lobby->GoToLobbyGame();
    SceneLobbyGameWorldArg world;
    // Takes the map back to where the player is now. The current indices count from 0 and the map
    // from 1, the reverse of TakeChosen: indices 1 and 2 become difficulty 2 and act 3.
    world.EntranceData =
        SceneLobbyGameWorldArg::EventData{GetSceneArg<Arg>()->Schedule, Category()->CategoryId,
                                          static_cast<Difficulty>(CurrentDifficulty() + 1), CurrentAct() + 1};
    lobby->ChangeLobbyScene(SceneType::LobbyGameWorld, world);
}

}  // namespace vyr
