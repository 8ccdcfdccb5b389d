/*
 * Switches a unit's page between its stats and its skills. Init fills both parts and opens the
 * stats straight through UpdateTab, so no timeline is played from here at that point. A tap goes
 * through ClickTab, which changes the part and then plays that part's timeline. Both ways meet in
 * UpdateTab, which keeps the tab row, the visible part and _currentTabType in step.
 */
#include "lobby/character/book/LobbyCharacterBookUnit.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/world/Timeline.h"
#include "lobby/character/book/LobbyCharacterBookManager.h"
#include "lobby/character/book/LobbyCharacterBookUnitSkill.h"
#include "lobby/character/book/LobbyCharacterBookUnitStat.h"
#include "ui/pieces/TabRow.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyCharacterBookUnit)

namespace vyr {

void LobbyCharacterBookUnit::Init(LobbyCharacterBookManager* manager, const UnitInfo& unit) {
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::Stat), LanguageManager::GetText(LanguageKey::Skill)},
                  {"kit/glyph chart-bar/F128", "kit/glyph flash/F241"});
    tabs->Chosen.Add(this, &LobbyCharacterBookUnit::ClickTab);
    // Must come before UpdateTab, whose StatRefresh needs the manager and the preview that this
    // call stores.
    unitStat->Init(manager, unit);
    unitSkill->Set(unit);
    UpdateTab(TabType::Stat);
}

void LobbyCharacterBookUnit::UpdateTab(TabType type) {
    _currentTabType = type;
    tabs->Select(static_cast<int>(type) - 1);
    unitStat->SetActive(type == TabType::Stat);
    unitSkill->SetActive(type == TabType::Skill);
    if (type == TabType::Stat)
        unitStat->StatRefresh();
    else
        unitSkill->ResetScroll();
}

void LobbyCharacterBookUnit::ClickTab(int index) {
    auto type = static_cast<TabType>(index + 1);
    if (type == _currentTabType) return;
    UpdateTab(type);
    // Without the stop, the stats' routine could end while the skills still move in, and show the
    // skill names too early.
    _coPlayTimeline.Stop();
    StartRoutine(_coPlayTimeline, CoPlayTimeline(type));
}

// Names of skills appear when their cards have come.
Routine LobbyCharacterBookUnit::CoPlayTimeline(TabType type) {
    Ref<Timeline> timeline = GetTimeline(type);
    if (!timeline) co_return;
    if (type == TabType::Skill) unitSkill->ShowSkillIconName(false);
    // The timeline is kept between visits and may stand at its end, so it is wound back and its
    // first pose applied before it plays.
    timeline->SetTime(0);
    timeline->Evaluate();
    timeline->Play();
    while (timeline && timeline->IsPlaying()) co_await NextFrame();
    // Runs after the stats' timeline too: this brings back names that stayed hidden because a tap
    // stopped the skills' timeline halfway.
    unitSkill->ShowSkillIconName(true);
}

Timeline* LobbyCharacterBookUnit::GetTimeline(TabType type) {
    using enum UiTimelineInfo::CustomType;
    bool isStat = type == TabType::Stat;
    // A reference, so that a timeline made below is stored in the array and found again on the
    // next visit.
    Ref<Timeline>& timeline = _timelines[isStat ? 0 : 1];
    if (!timeline)
        timeline = UiTimelineDirector::MakeCustomDirector(isStat ? CharacterBookUnitStat : CharacterBookUnitSkill,
                                                          isStat ? unitStat->GetObject() : unitSkill->GetObject());
    return timeline;
}

}  // namespace vyr
