/*
 * Everything is laid out anew from the track's own area at each Set: the bar, one mark for each
 * step, and the sign that moves up and down below the next step. With no steps the whole track is
 * switched off.
 */
#include "ui/pieces/StepTrack.h"

#include <algorithm>

#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::StepTrack)
COMPONENT(vyr::StepMark)

namespace vyr {

// A single step has no way to it: its bar is empty before, and full after it.
static float PartDone(int count, int done) {
    // The bar runs from the first mark to the last, so 5 steps have 4 ways between them: with 2
    // done it is 2 / 4 = 0.5, which ends at the next step's mark.
    return count > 1 ? float(done) / float(count - 1) : done > 0 ? 1.0f : 0.0f;
}

void StepTrack::Set(int count, int done) {
    constexpr float SignBelow = 48, SignWay = 9, MarkSize = 60;
    if (count < 1) return Off();
    On();
    Rect room = _room->Area();
    float scale = room.height / MarkSize, below = SignBelow * scale;
    float part = room.width / float(count), middle = room.y + room.height / 2;
    // The middle of the step's part: in a track 500 wide, 5 steps stand 50, 150, 250, 350 and 450
    // from its left edge.
    auto placeOf = [&](int index) { return glm::vec3(room.x + part * (float(index) + 0.5f), middle, 0); };
    float height = bar->Height();
    bar->SetArea({placeOf(0).x, middle - height / 2, part * float(std::max(1, count - 1)), height});
    bar->SetValue(PartDone(count, done));
    _marks.Show(*markPattern, count, [&](int i, StepMark& mark) {
        mark.Set(i + 1, i < done, i == done);
        mark.GetObject()->SetLocalPosition(placeOf(i));
        mark.GetObject()->SetLocalScale({scale, scale, 1});
    });

    // The tween of an earlier Set runs forever and would go on pulling the sign to its old height.
    Tween::CancelAll(nextSprite->GetObject());
    nextSprite->SetActive(done < count);
    if (done >= count) return;
    nextSprite->GetObject()->SetLocalPosition(placeOf(done) - glm::vec3(0, below, 0));
    TweenY(nextSprite->GetObject(), middle - below - SignWay, 0.25f).ThereAndBack(Tween::Forever);
}

void StepMark::Set(int number, bool isDone, bool isNext) {
    discSprite->SetName(isDone ? "kit/disc:mint check/F12C" : isNext ? "kit/disc:sun" : "kit/disc:grey");
    numberLabel->SetText(isDone ? "" : std::to_string(number));
}

}  // namespace vyr
