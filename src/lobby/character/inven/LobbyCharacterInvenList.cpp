#include "lobby/character/inven/LobbyCharacterInvenList.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Timeline.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/inven/NameSearch.h"
#include "ui/pieces/RowList.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyCharacterInvenList)

namespace vyr {

void LobbyCharacterInvenList::Init(LobbyCharacterInvenManager* manager) {
    _manager = manager;
    list->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::SearchResultNull));
    nameSearch->Init([this] { Refresh(false); });
    scrollBarCollider->SetPassesDrag(false);
    scrollBarCollider->Pressed.Add([this](TouchBox&, bool isPressed) {
        if (isPressed) FollowScrollBar();
    });
    scrollBarCollider->Dragged.Add([this](TouchBox&, glm::vec2) { FollowScrollBar(); });
}

void LobbyCharacterInvenList::FollowScrollBar() {
    glm::vec2 finger = Input::PlaceOn(*scrollBarCollider->GetObject(), Input::FingerOn(*scrollBarCollider));
    Rect bar = scrollBarCollider->Area();
    list->dragPanel->MoveByScroll(std::clamp((bar.Top() - finger.y) / bar.height, 0.0f, 1.0f));
    list->dragPanel->ScrollView()->Restrict();
}

void LobbyCharacterInvenList::PlayTimeline(UiTimelineInfo::CustomType type) {
    if (!_timeline) _timeline = UiTimelineDirector::MakeCustomDirector(type, GetObject());
    if (_timeline) _timeline->Play();
}

void LobbyCharacterInvenList::ShowCards(int owned, int count, bool isResetScroll) {
    list->SetCount(count, isResetScroll);
    _manager->ShowCount(owned, count);
}

}  // namespace vyr
