/*
 * Shows one cell of a texture at a time by scaling the material to the size of a cell and moving
 * its offset. Play resets the counters, with Init before the first run, and OnStep waits out the
 * delay and then adds up time until the current step is over. Advance picks the next step and
 * handles loops and turns; when it returns false, Finish hides the renderer or destroys the
 * object.
 */
#include "core/client/spare/QzArraySpriteAnimation.h"

#include "core/common/QzText.h"
#include "engine/Clock.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

COMPONENT(vyr::QzArraySpriteAnimation)

namespace vyr {

QzArraySpriteAnimation::QzArraySpriteAnimation() {
    SpriteArray = QzText::ParseIntArray(FindAuthored("spriteArray").value_or("")).Items();
    terms = QzText::ParseFloatArray(FindAuthored("terms").value_or("")).Items();
}

void QzArraySpriteAnimation::OnWake() {
    if (isAutoPlay) Play();
}

void QzArraySpriteAnimation::Init() {
    if (SpriteArray.empty()) {
        for (int cell = 0; cell < CountX * CountY; cell++) SpriteArray.push_back(cell);
    }
    // Play and OnStep read both lists without a check of their own, so a missing cell or time has
    // to be stopped here. Surplus times do no harm.
    if (SpriteArray.empty() || terms.size() < SpriteArray.size()) {
        throw ArgumentError("QzArraySpriteAnimation: each step needs a cell and a time");
    }
    _renderer = GetComponent<Renderer>();
    // It stays hidden until OnStep has waited out the delay and switches it on.
    _renderer->SetEnabled(false);
    _renderer->OwnMaterial().MainScale = {1.0f / static_cast<float>(CountX),
                                          1.0f / static_cast<float>(CountY)};
}

void QzArraySpriteAnimation::Play() {
    if (!_renderer) Init();
    isForward = isPlaying = true;
    playLoop = arrayNumber = 0;
    waitingTime = m_fWaitTime;
    playingTime = 0;
    ShowCell(SpriteArray[0]);
}

void QzArraySpriteAnimation::ShowCell(int cell) {
    Material& material = _renderer->OwnMaterial();
    // The row is counted one further because the offset is that of the cell's lower edge, measured
    // from the bottom. With 4 by 2 cells, cell 5 is in column 1 of the second row, and its offset
    // is (0.25, 1 - 0.5 * 2) = (0.25, 0).
    glm::vec2 place(cell % CountX, cell / CountX + 1);
    material.MainOffset = {material.MainScale.x * place.x, 1 - material.MainScale.y * place.y};
}

void QzArraySpriteAnimation::OnStep() {
    if (!isPlaying) return;
    if (waitingTime > 0) {
        waitingTime -= Clock::Delta();
        return;
    }
    _renderer->SetEnabled(true);
    playingTime += Clock::Delta();
    float term = terms[static_cast<size_t>(arrayNumber)];
    if (playingTime < term) return;
    // The time beyond the term counts towards the next step, so late frames do not add up to a
    // delay.
    playingTime -= term;
    if (Advance())
        ShowCell(SpriteArray[static_cast<size_t>(arrayNumber)]);
    else
        Finish();
}

bool QzArraySpriteAnimation::Advance() {
    int count = static_cast<int>(SpriteArray.size());
    arrayNumber += isForward ? 1 : -1;
    if (arrayNumber >= 0 && arrayNumber < count) return true;
    if (playtype == ePlayType::ePT_ONCE) return false;
    if (playtype == ePlayType::ePT_LOOP) {
        arrayNumber = 0;
    } else {  // the cell at the turn is shown twice
        arrayNumber = isForward ? count - 1 : 0;
        isForward = !isForward;
    }
    // Each turn of a ping-pong counts as a loop: three steps with a loopCount of 2 show 0, 1, 2,
    // 2, 1, 0 and then end.
    playLoop++;
    return loopCount <= 0 || playLoop < loopCount;
}

void QzArraySpriteAnimation::Finish() {
    isPlaying = false;
    if (isDestroyWhenFinish)
        GetObject()->Destroy();
    else
        _renderer->SetEnabled(false);
}

// Only the settings are taken over, not the renderer or the running state, so the copy goes
// through Init at its own first Play.
void QzArraySpriteAnimation::OnCopy(const Component& original) {
    const QzArraySpriteAnimation& from = static_cast<const QzArraySpriteAnimation&>(original);
    CountX = from.CountX;
    CountY = from.CountY;
    SpriteArray = from.SpriteArray;
    terms = from.terms;
    playtype = from.playtype;
    loopCount = from.loopCount;
    m_fWaitTime = from.m_fWaitTime;
    isAutoPlay = from.isAutoPlay;
    isDestroyWhenFinish = from.isDestroyWhenFinish;
}

}  // namespace vyr
