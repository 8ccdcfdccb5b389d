/*
 * Decides which event cards are pages and turns between them. Timer, arrows and swipes all go
 * through MoveScroll, which shows one page and restarts the timer by way of Play. After Init there
 * is at least one page, and MoveScroll relies on that when it clamps and indexes.
 */
#include "lobby/game/LobbyGameSlideEventBtn.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/game/LobbyGameContentBtn.h"

COMPONENT(vyr::LobbyGameSlideEventBtn)

namespace vyr {

void LobbyGameSlideEventBtn::Init() {
    using Type = LobbyGameContentBtn::ContentType;
    DateTime now = InfoManager::Now();
    auto actEvent = MyPlayer()->GetActEventSchedule(now);
    auto eventStage = MyPlayer()->GetEventStageSchedule(now);
    // Set before the loop, because the Init of each card reads its type.
    objList[0].contentType = Type::SpecialEvent;
    objList[1].contentType = Type::EventStage;
    for (LobbyGameContentBtn& page : objList) {
        page.Init();
        TouchBox& box = *page.GetObject()->GetComponentInChildren<TouchBox>();
        // Handlers and pages are only ever added, so Init is for one call per object; a second
        // would count each drag twice.
        box.Dragged.Add([this](TouchBox&, glm::vec2 way) { _dragged += way.x; });
        box.DragChanged.Add([this](TouchBox&, bool isDragging) { Swipe(isDragging); });
    }
    if (actEvent || !eventStage) _pages.push_back(&objList[0]);  // without any event it says so
    if (eventStage) _pages.push_back(&objList[1]);
    // The story event stands first unless the stages began later: a start on the 3rd and one on
    // the 5th put the stages in front.
    if (actEvent && eventStage && eventStage->StartDate > actEvent->StartDate) std::ranges::reverse(_pages);
    arrowContainer->SetActive(_pages.size() > 1);
    MoveScroll(0);
}

// Before its content has opened to the player it stands still.
void LobbyGameSlideEventBtn::Play() {
    _coPlay.Stop();
    bool isOpen = MyPlayer()->IsUnlockEffectShow(SceneType::LobbyGame, OpenContentType::SpecialMission);
    if (isOpen && _pages.size() > 1) StartRoutine(_coPlay, CoPlay());
}

Routine LobbyGameSlideEventBtn::CoPlay() {
    co_await RealSeconds(5);
    // One turn per run: MoveScroll calls Play, which begins the next wait. With two pages the
    // index goes 0, 1, 0.
    MoveScroll((_currentFocusIndex + 1) % int(_pages.size()));
}

void LobbyGameSlideEventBtn::MoveScroll(int index) {
    // An arrow or swipe past either end stays on the same page but still restarts the wait.
    _currentFocusIndex = std::clamp(index, 0, int(_pages.size()) - 1);
    for (LobbyGameContentBtn& page : objList)
        page.SetActive(&page == _pages[size_t(_currentFocusIndex)].Get());
    arrows[0].SetActive(_currentFocusIndex > 0);
    arrows[1].SetActive(_currentFocusIndex + 1 < int(_pages.size()));
    for (int i = 0; i < dots.Count(); i++) dots[i].SetAlpha(i == _currentFocusIndex ? 1 : 0.5f);
    Play();
}

void LobbyGameSlideEventBtn::Swipe(bool isDragging) {
    constexpr float SwipeLength = 60;
    // Emptied at the start of a drag as well as at its end, so nothing left over counts towards
    // the next one.
    float way = std::exchange(_dragged, 0.0f);
    if (!isDragging && std::abs(way) > SwipeLength) MoveScroll(_currentFocusIndex + (way > 0 ? -1 : 1));
}

}  // namespace vyr
