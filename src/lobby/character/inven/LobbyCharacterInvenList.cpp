/*
 * Does the work that both lists share: it wires the search, the text for an empty result and the
 * scroll bar, plays the opening timeline and passes the counts on. A derived Init must call this
 * one before anything needs _manager, as ShowCards does.
 */
#include "lobby/character/inven/LobbyCharacterInvenList.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/world/Timeline.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/inven/NameSearch.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyCharacterInvenList)

namespace vyr {

void LobbyCharacterInvenList::Init(LobbyCharacterInvenManager* manager) {
    _manager = manager;
    list->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::SearchResultNull));
    // Runs the derived Refresh without asking for the scroll to be reset.
    nameSearch->Init([this] { Refresh(false); });
    scrollBarCollider->Init(*list->dragPanel);
}

void LobbyCharacterInvenList::PlayTimeline(UiTimelineInfo::CustomType type) {
    // Made once and kept, so a later call with another type would still play the first timeline.
    if (!_timeline) _timeline = UiTimelineDirector::MakeCustomDirector(type, GetObject());
    if (_timeline) _timeline->Play();
}

void LobbyCharacterInvenList::ShowCards(int owned, int count, bool isResetScroll) {
    list->SetCount(count, isResetScroll);
    _manager->ShowCount(owned, count);
}

}  // namespace vyr
