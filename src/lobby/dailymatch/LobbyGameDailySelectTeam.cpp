/*
 * Lets the player side with one of the day's two schools and gets his squad ready for it. A
 * confirmed tap on a card hands the school to the player's daily match record. Once the choice is
 * reported as made, the squad is checked: set up if it is missing, edited if it plays for another
 * school, else left alone. Each of these ways, when it succeeds, ends in the manager's ranking
 * state. Init must run before Show, since it brings the manager, the cards' action and the
 * entrance timeline.
 */
#include "lobby/dailymatch/LobbyGameDailySelectTeam.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/SquadRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UiTimelineInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/world/Timeline.h"
#include "lobby/dailymatch/LobbyGameDailyManager.h"
#include "net/packets/DeckPackets.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyGameDailySelectTeam)
COMPONENT(vyr::LobbyGameDailySelectTeamObj)

namespace vyr {

void LobbyGameDailySelectTeam::Init(LobbyGameDailyManager* manager) {
    _manager = manager;
    for (LobbyGameDailySelectTeamObj& school : schools)
        school.Init(Bound(this, &LobbyGameDailySelectTeam::SelectSchool));
    _timeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::DailySelectTeam, GetObject());
}

void LobbyGameDailySelectTeam::Show() {
    On();
    schools[0].Set(MyPlayer()->DailyMatch->SchoolId1);
    schools[1].Set(MyPlayer()->DailyMatch->SchoolId2);
    // Without a timeline the cards simply appear.
    if (_timeline) StartRoutine(CoPlayEntrance());
}

Routine LobbyGameDailySelectTeam::CoPlayEntrance() {
    // Lives in the coroutine's frame, so it is held across the wait and let go when the timeline
    // has stopped.
    ScreenLock lock;
    // The same timeline serves each Show, so it is wound back first.
    _timeline->SetTime(0);
    _timeline->Play();
    co_await While([this] { return _timeline->IsPlaying(); });
}

// ---- the choice ----

void LobbyGameDailySelectTeam::SelectSchool(int32_t classId) {
    MyPlayer()->DailyMatch->ChooseSchool(classId, Bound(this, &LobbyGameDailySelectTeam::DailyDeckCheck));
}

// The squad plays for that school, too.
void LobbyGameDailySelectTeam::DailyDeckCheck(bool isChosen) {
    if (!isChosen) return;
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::DailyMatch);
    if (!deck) {
        return MyPlayer()->DefaultDeckCheck(
            {.BattleType = BattleType::DailyMatch, .DeckType = DeckType::DailyMatch},
            Bound(this, [this](bool isReady) {
                // If the squad isn't ready, the player stays on this screen.
                if (isReady) ChangeNextState();
            }));
    }
    if ((*deck)->School == MyPlayer()->DailyMatch->SelectSchoolId) return ChangeNextState();
    RequestDeckEdit order;
    order.Deck = SquadRules::MakeCopyDeck(**deck);
    // The school is set on the copy that goes out with the request, not on the squad in the
    // player's record.
    order.Deck->School = MyPlayer()->DailyMatch->SelectSchoolId;
    Ask(this, order, &LobbyGameDailySelectTeam::ChangeNextState);
}

void LobbyGameDailySelectTeam::ChangeNextState() {
    _manager->UpdateState(LobbyGameDailyManager::SceneState::Ranking);
}

// ---- a school ----

void LobbyGameDailySelectTeamObj::Init(std::function<void(int32_t schoolClassId)> clickAction) {
    constexpr float Way = 15;
    _clickAction = std::move(clickAction);
    // Swings without end between the starting height and 15 units more; Set only turns the sprite
    // on and off. A second Init would take the height of that moment as its start.
    TweenY(selectSprite2, selectSprite2->LocalPosition().y + Way, 0.5f).ThereAndBack(Tween::Forever);
}

void LobbyGameDailySelectTeamObj::Set(int32_t schoolClassId) {
    _schoolClassId = schoolClassId;
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolClassId);
    // A school that isn't in the table gets image 0.
    ResourceManager::SetSchoolIconTexture(*schoolTexture, school ? school->ImgId : 0);
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, schoolClassId));
    ShowFigures();
    int32_t chosen = MyPlayer()->DailyMatch->SelectSchoolId;
    // An id below 1 means that none is chosen, and both cards show selectSprite2. With school 3
    // chosen, its card shows selectSprite1 and the other card neither.
    selectSprite1->SetActive(chosen > 0 && chosen == schoolClassId);
    selectSprite2->SetActive(chosen < 1);
}

void LobbyGameDailySelectTeamObj::ShowFigures() {
    const DailyStageInfo::SchoolData* team = InfoManager::DailyStageInfo().Schools.Find(_schoolClassId);
    for (int i = 0; i < figures.Count(); i++) {
        // A team may have fewer groups than there are figures, or no entry at all. With one group,
        // figure 0 is shown and figure 1 switched off.
        bool isThere = team && i < std::ssize(team->UnitGroups);
        figures[i].SetActive(isThere);
        if (!isThere) continue;
        const auto& units = team->UnitGroups[static_cast<size_t>(i)].UnitClassIds;
        figures[i].SetUnit(units.At(UnitType::Normal), _schoolClassId, 0);
    }
}

void LobbyGameDailySelectTeamObj::ClickSelf() {
    if (MyPlayer()->DailyMatch->SelectSchoolId > 0) return;  // it holds for the day
    // The lambda holds only the card, so the school is read when the player confirms, not when he
    // taps.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::SelectSchoolConfirm),
                                    Bound(this, [this] { _clickAction(_schoolClassId); }), nullptr);
}

}  // namespace vyr
