/*
 * Steps through a list of ids by arrow or swipe and switches between the tabs, while the derived
 * screen draws whoever is selected. _index and _currentUpgradeType hold what shows. A step or a
 * click on a tab with an upgrade updates the tabs through UpdateUpgradeViewer and then plays a
 * timeline, whose end is passed to the current upgrade. Begin has to run before ShowTabs, since
 * ShowTabs calls ShowCharacter, which needs the ids.
 */
#include "lobby/character/detail/CharacterScreen.h"

#include <algorithm>

#include "core/common/Errors.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Widget.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"
#include "story/tutorial/TutoButton.h"
#include "ui/pieces/TabRow.h"
#include "ui/timeline/UiTimelineDirector.h"

namespace vyr {

using UpgradeType = CharacterScreen::UpgradeType;

ShowLobbyContainerType CharacterScreen::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

void CharacterScreen::Begin(std::vector<uint64_t> ids, uint64_t firstId) {
    // SelectId and the modulo in ChangeCharacter both need at least one id.
    if (ids.empty()) throw DataError("the player has nobody to show");
    _ids = std::move(ids);
    auto first = std::ranges::find(_ids, firstId);
    if (first != _ids.end()) _index = static_cast<int>(first - _ids.begin());
    FitToScreen();
    ListenToSwipes();
}

// Figure, facts and tab stand side by side; where there is no room for that they are smaller.
void CharacterScreen::FitToScreen() {
    constexpr float NeededWidth = 1800;
    // With a stage of 1440 by 900 the scale is 0.8. The stage becomes 1800 by 1125, and drawn at
    // 0.8 it covers 1440 by 900 again, so the parts get the width they need and the area stays the
    // same.
    float scale = stageObj->Width() / NeededWidth;
    if (scale >= 1) return;
    stageObj->SetSize(NeededWidth, stageObj->Height() / scale);
    stageObj->GetObject()->SetLocalScale({scale, scale, 1});
    LayOutAgain(*stageObj->GetObject());
}

void CharacterScreen::CurrentRefresh() {
    Refresh(true);
    UpdateUpgradeViewer();
}

void CharacterScreen::TimeLineEndAction() { GetUpgrade(_currentUpgradeType)->ShowTimeLineEndEffectDetail(); }

// ---- from one to the next ----

void CharacterScreen::ChangeCharacter(int changeIndex) {
    int count = static_cast<int>(_ids.size());
    // With a single id the step would lead back to the same one and only replay its entrance.
    if (count == 1) return;
    // Adding count keeps the sum from going negative, as % would keep the sign: from index 0 of 5
    // a step of -1 gives (0 - 1 + 5) % 5 = 4, the last one.
    _index = (_index + changeIndex + count) % count;
    ShowCharacter();
    UpdateUpgradeViewer();
    PlayTimeline();
}

void CharacterScreen::ListenToSwipes() {
    auto place = [this] { return Input::PlaceOn(*rootObj, Input::FingerOn(*swipeArea)); };
    swipeArea->Pressed.Add([this, place](TouchBox&, bool isPressed) {
        if (!isPressed) return ReleaseBg();
        // Both ends are set on the press, so a tap without a drag has length 0 and doesn't reuse
        // the end of the swipe before.
        _startTouchPos = _endTouchPos = place();
    });
    swipeArea->Dragged.Add([this, place](TouchBox&, glm::vec2) { _endTouchPos = place(); });
}

void CharacterScreen::ReleaseBg() {
    constexpr float LeastWay = 200;
    // The length counts in any direction, but x alone decides where it leads: a swipe from x 500
    // to x 250 is at least 250 long and goes to the next one, as if the page were pushed left.
    if (glm::distance(_startTouchPos, _endTouchPos) < LeastWay) return;
    ChangeCharacter(_startTouchPos.x > _endTouchPos.x ? 1 : -1);
}

// ---- tabs ----

void CharacterScreen::ShowTabs(std::span<const Tab> shown, UpgradeType first) {
    for (LobbyCharacterUpgrade& upgrade : Upgrades()) upgrade.Init(this);
    _tabs = shown;
    std::vector<std::string> names, pictures;
    for (const Tab& tab : _tabs) {
        names.push_back(LanguageManager::GetText(tab.Name));
        pictures.push_back(tab.Picture);
    }
    tabs->SetTabs(names, pictures);
    tabs->Chosen.Add(this, &CharacterScreen::ClickTab);
    for (const Tab& tab : _tabs) {
        if (tab.Alarm != AlarmType::None)
            NewAlarmManager::GetInstance().Watch(tab.Alarm, (*tabs)[TabOf(tab.Type)]);
    }
    // TabOf gives the number of tabs for a type that has none, so the comparison with Count tells
    // whether there is a level tab at all.
    if (int level = TabOf(UpgradeType::Level); level < tabs->Count())
        TutoButton::InitTutoButton((*tabs)[level].GetObject(), TutoButton::Type::LobbyCharacterLevelTab);
    ShowCharacter();
    // UpdateUpgradeViewer uses the upgrade of the current type without a check. A wanted tab that
    // is missing or opens another screen is therefore replaced by the first upgrade, of which
    // there must be one.
    bool isThere = TabOf(first) < tabs->Count() && GetUpgrade(first);
    SelectUpgradeTab(isThere ? first : Upgrades()[0].UpgradeType());
}

int CharacterScreen::TabOf(UpgradeType type) const {
    return static_cast<int>(std::ranges::find(_tabs, type, &Tab::Type) - _tabs.begin());
}

void CharacterScreen::ClickTab(int index) {
    UpgradeType type = _tabs[static_cast<size_t>(index)].Type;
    if (GetUpgrade(type)) {
        SelectUpgradeTab(type);
        return PlayTimeline();
    }
    // What shows hasn't changed, so the mark in the row belongs to the tab from before the click.
    tabs->Select(TabOf(_currentUpgradeType));
    OpenElsewhere(type);
}

LobbyCharacterUpgrade* CharacterScreen::GetUpgrade(UpgradeType type) const {
    for (LobbyCharacterUpgrade& upgrade : Upgrades()) {
        if (upgrade.UpgradeType() == type) return &upgrade;
    }
    return nullptr;
}

void CharacterScreen::SelectUpgradeTab(UpgradeType type) {
    _currentUpgradeType = type;
    UpdateUpgradeViewer();
}

void CharacterScreen::UpdateUpgradeViewer() {
    bool isWhole = GetUpgrade(_currentUpgradeType)->IsWholeScreen();
    for (Object* part :
         {ViewerObj(), swipeArea->GetObject(), previousButton->GetObject(), nextButton->GetObject()})
        part->SetActive(!isWhole);
    for (LobbyCharacterUpgrade& upgrade : Upgrades()) {
        bool isShown = upgrade.UpgradeType() == _currentUpgradeType;
        // HideDetail comes before the upgrade is switched off, ShowDetail after it is switched on.
        // Those not selected get HideDetail with each update, even when they were hidden already,
        // so it has to bear repeated calls.
        if (!isShown) upgrade.HideDetail();
        upgrade.SetActive(isShown);
        if (isShown) upgrade.ShowDetail();
    }
    tabs->Select(TabOf(_currentUpgradeType));
}

void CharacterScreen::PlayTimeline() {
    // If no timeline plays, nothing would call the end action later, so it is called right here
    // and the upgrade still gets its end effect.
    if (!UiTimelineDirector::Play(Type(), TimelineOf(_currentUpgradeType),
                                  Bound(this, &CharacterScreen::TimeLineEndAction)))
        TimeLineEndAction();
}

}  // namespace vyr
