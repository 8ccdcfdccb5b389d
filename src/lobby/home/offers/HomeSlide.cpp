/*
 * Lays entries out in a row and moves the view from one to the next. Show resets the row and
 * starts CoPlay, which asks for the next entry after each wait. Moves by timer or arrow go through
 * Center, which turns all entries on first; the centering component then reports back, so
 * TakeCentered sets the focus and ShowFocusedOnly turns the others off again.
 */
#include "lobby/home/offers/HomeSlide.h"

#include <algorithm>

#include "engine/Tween.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::HomeSlideView)
COMPONENT(vyr::HomeSlide)

namespace vyr {

constexpr float NextDelay = 5;  // seconds
constexpr float Gap = 24;       // between entries

void HomeSlide::OnWake() {
    slideView->center->Centered.Add(this, &HomeSlide::TakeCentered);
    slideView->center->Finished.Add(this, &HomeSlide::ShowFocusedOnly);
    constexpr float Way = 9, Seconds = 0.5f;
    // Each arrow swings outwards from where it stands, the left one by -9 and the right one by 9.
    for (auto [arrow, way] : {std::pair(leftArrow->GetObject(), -Way), {rightArrow->GetObject(), Way}}) {
        TweenX(arrow, arrow->LocalPosition().x + way, Seconds)
            .Ease(EaseType::easeInQuint)
            .ThereAndBack(Tween::Forever);
    }
}

// ---- its entries ----

void HomeSlide::Show(std::vector<Object*> entries) {
    SetActive(!entries.empty());
    slideView->scrollView->ResetPosition();
    Rect view = slideView->scrollView->GetPanel()->Area();
    // The first entry sits in the middle of the view and each next one a view's width plus Gap
    // further: at width 600 the steps are 0, 624, 1248.
    glm::vec3 place(view.x + view.width / 2, view.y + view.height / 2, 0);
    _entries.clear();
    for (Object* entry : entries) {
        entry->SetLocalPosition(place);
        _entries.push_back(entry);
        place.x += view.width + Gap;
    }
    // A single entry gets no dots, as there is nowhere to move.
    _dots.Show(*dotPattern, Count() > 1 ? Count() : 0, [](int, Sprite&) {});
    LayOutAgain(*dotGrid);
    _focus = 0;
    RefreshMarks();
    ShowFocusedOnly();
    Play();
}

void HomeSlide::ShowAll() {
    for (const Ref<Object>& entry : _entries) {
        if (entry) entry->On();
    }
}

// What can't be seen need not be drawn.
void HomeSlide::ShowFocusedOnly() {
    for (int i = 0; i < Count(); i++) {
        if (_entries[size_t(i)]) _entries[size_t(i)]->SetActive(i == _focus);
    }
}

void HomeSlide::RefreshMarks() {
    leftArrow->SetActive(_focus > 0);
    rightArrow->SetActive(_focus < Count() - 1);
    for (int i = 0; i < _dots.Count(); i++) _dots[i].SetAlpha(i == _focus ? 1 : 0.5f);
}

// ---- it moves ----

void HomeSlide::Play() {
    // Stopping first makes the wait start over, so an entry chosen by hand gets its full five
    // seconds.
    _coPlay.Stop();
    if (IsActive() && Count() > 1) StartRoutine(_coPlay, CoPlay());
}

Routine HomeSlide::CoPlay() {
    while (true) {
        co_await Seconds(NextDelay);
        // The remainder leads from the last entry to the first: of three, 2 goes to 0. When
        // MayAdvance refuses, the next try comes after another full wait.
        if (!MayAdvance || MayAdvance()) Center((_focus + 1) % Count());
    }
}

void HomeSlide::MoveTo(int index) {
    // An arrow at either end asks for -1 or Count() and is ignored here, without restarting the
    // wait.
    if (index < 0 || index >= Count()) return;
    Center(index);
    Play();
}

void HomeSlide::Center(int index) {
    // Neighbours are off while the row rests, so they must come on before the move or the target
    // would slide in unseen.
    ShowAll();
    slideView->center->CenterOn(_entries[size_t(index)].Get());
}

void HomeSlide::TakeCentered(Object* entry) {
    auto found = std::ranges::find(_entries, entry, [](const Ref<Object>& other) { return other.Get(); });
    // An object that isn't an entry leaves focus and marks as they are.
    if (found == _entries.end()) return;
    _focus = int(found - _entries.begin());
    RefreshMarks();
}

// ---- fingers ----

void HomeSlide::WatchTouches(Object& entry) {
    if (auto* box = entry.GetComponentInChildren<TouchBox>(true)) box->Pressed.Add(this, &HomeSlide::Press);
}

// The neighbours show while a finger may pull them in.
void HomeSlide::Press(TouchBox&, bool isPressed) {
    if (Count() < 2) return;
    // Letting go starts the timer again; it stands still while the finger is down.
    if (!isPressed) return Play();
    _coPlay.Stop();
    ShowAll();
}

}  // namespace vyr
