/*
 * Hands out the pictures, texts and emoticons of the stage and lets the player drag the layer of
 * the pictures. Pictures and texts live in a list by number; taking one out does not pool it, so
 * it can finish fading before it is given back. Emoticons have no number, and one that has stopped
 * is used again. Dragging needs AllowDrag, then BeginDrag; from then on OnStep moves the layer
 * until it is released or stopped.
 */
#include "story/player/DialogueStage.h"

#include "core/client/QzInputManager.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "story/player/DialoguePicture.h"

COMPONENT(vyr::DialogueStage)

namespace vyr {

namespace {

// One that was used before, or a new one.
template <class T>
T& TakeFrom(std::vector<Ref<T>>& pool, const T* pattern, Object* parent) {
    if (pool.empty()) return *MakeInstance(pattern, parent);
    T& oldest = *pool.front();
    // This removes the reference from the pool and not the object, so oldest stays valid.
    pool.erase(pool.begin());
    oldest.On();
    return oldest;
}

template <class T>
T* TakeOut(Dict<int32_t, Ref<T>>& all, int32_t id) {
    const Ref<T>* found = all.Find(id);
    // The object is fetched before Remove, because found points into the list.
    T* taken = found ? found->Get() : nullptr;
    all.Remove(id);
    return taken;
}

}  // namespace

// ---- Pictures, texts and emoticons ----

TextureObject& DialogueStage::GetUiTexture(int32_t id) {
    if (const Ref<TextureObject>* found = _uiTextures.Find(id)) return **found;
    TextureObject& image = TakeFrom(_uiTexturePool, imagePattern.Get(), textureShakerObj.Get());
    // TextureObject::Set does not touch the gray, so a reused picture must lose it here.
    image.SetGray(false);
    _uiTextures.Add(id, &image);
    return image;
}

TextureObject* DialogueStage::TakeUiTexture(int32_t id) { return TakeOut(_uiTextures, id); }

void DialogueStage::AddUiTexturePool(TextureObject& image) {
    Tween::CancelAll(image.GetObject());  // what still moves it would move the next one
    image.SetTexture("");
    image.Off();
    _uiTexturePool.push_back(&image);
}

TextObject& DialogueStage::GetTextLabel(int32_t id) {
    if (const Ref<TextObject>* found = _textLabels.Find(id)) return **found;
    TextObject& text = TakeFrom(_textLabelPool, textPattern.Get(), textObj->GetObject());
    _textLabels.Add(id, &text);
    return text;
}

TextObject* DialogueStage::TakeTextLabel(int32_t id) { return TakeOut(_textLabels, id); }

void DialogueStage::AddTextLabelPool(TextObject& text) {
    // A tween still running would go on changing the text after it is handed out under another
    // number.
    Tween::CancelAll(text.GetObject());
    text.Off();
    _textLabelPool.push_back(&text);
}

EmoticonObject& DialogueStage::GetEmoticon() {
    for (const Ref<EmoticonObject>& emoticon : _emoticons) {
        // An endless emoticon stays taken until somebody stops it.
        if (!emoticon->IsPlaying()) return *emoticon;
    }
    return *_emoticons.emplace_back(MakeInstance(emoticonPattern.Get(), textureShakerObj.Get()));
}

void DialogueStage::ClearData() {
    // Texts and emoticons stay as they are.
    for (int32_t id : _uiTextures.Keys()) AddUiTexturePool(*TakeUiTexture(id));
}

// ---- The layer of the pictures ----

void DialogueStage::SetZoom(glm::vec2 position, float scale) {
    // A zoom that still runs would overwrite the new place at its next step.
    Tween::CancelAll(textureObj);
    textureObj->SetLocalPosition({position.x, position.y, 0});
    textureObj->SetLocalScale({scale, scale, scale});
}

void DialogueStage::AllowDrag(glm::vec2 least, glm::vec2 most) {
    // The range is for the local position of the layer, both ends included.
    _canDrag = true;
    _dragMinRange = least, _dragMaxRange = most;
}

void DialogueStage::BeginDrag() {
    // While one finger drags, a second one does not take over.
    if (!_canDrag || _isDragging) return;
    _isDragging = true;
    _finger = QzInputManager::GetTouchId();
}

void DialogueStage::OnStep() {
    if (!_isDragging) return;
    auto placeOf = [this](glm::vec2 point) { return Input::PlaceOn(*textureObj->Parent(), point); };
    // Taking away where zero falls leaves the way alone, in the units of the layer's parent.
    glm::vec2 way = placeOf(QzInputManager::GetMove(_finger)) - placeOf({0, 0});
    glm::vec2 moved = glm::vec2(textureObj->LocalPosition()) + way;
    // With a range from -100 to 100, a move to 130 ends at 100. Should the ends be swapped, the
    // least one wins.
    glm::vec2 place = glm::max(_dragMinRange, glm::min(moved, _dragMaxRange));
    textureObj->SetLocalPosition({place.x, place.y, textureObj->LocalPosition().z});
}

}  // namespace vyr
