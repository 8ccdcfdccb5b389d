/*
 * Runs the tutorial's talks on top of whatever screen is open. Three cameras show one layer each:
 * the dark ground, the controls lifted above it, and the talk. Play clears the last talk, sets up
 * ground and frame, then hands over to chatNormal or chatDialogue; the latter comes back here for
 * typing, voices and waiting. When a talk ends its picture stays, until Hide or the next Play
 * removes it.
 */
#include "story/tutorial/TutoChat.h"

#include <algorithm>

#include "data/enums/CameraLayer.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "story/player/DialoguePictures.h"
#include "story/player/TypedText.h"
#include "story/tutorial/TutoBlind.h"
#include "story/tutorial/TutoChatCommonPopup.h"
#include "story/tutorial/TutoChatDialogue.h"
#include "story/tutorial/TutoChatNormal.h"
#include "story/tutorial/TutoSceneManager.h"
#include "story/tutorial/TutoTouch.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::TutoChat)

namespace vyr {

static constexpr int BlindLayer = 17;                           // below the control that is meant
static constexpr float UsualBlind = 0.5f, HiddenBlind = 0.01f;  // it stops touches all the same

Ref<TutoChat> TutoChat::_instance;

TutoChat* TutoChat::GetInstance() {
    // The reference is empty before the first use and again once the object has gone, so a new one
    // is made then.
    if (!_instance) {
        TutoSceneManager::GetInstance();
        Object* object = Object::Create("TutoChat");
        object->SetLayer(static_cast<int>(CameraLayer::TutoChat));
        object->KeepAcrossScenes();
        _instance = object->AddComponent<TutoChat>();
    }
    return _instance;
}

void TutoChat::OnWake() {
    blind->GetObject()->SetLayerOfAll(BlindLayer);
    // Layers takes a mask of bits, not a layer's number, hence the shifts.
    blindCamera->Layers = 1u << BlindLayer;
    liftCamera->Layers = 1u << LiftLayer;
    chatCamera->Layers = LayerBit(CameraLayer::TutoChat);
    Hide();
}

void TutoChat::SetShown(bool isShown) {
    blind->SetActive(isShown);
    // Undoes a LetTouchesThrough of an earlier step, which would otherwise stay in force for the
    // next talk.
    blind->SetTouchable(true);
    for (Camera* camera : {blindCamera.Get(), liftCamera.Get(), chatCamera.Get()})
        camera->SetEnabled(isShown);
}

// The ground keeps its last hole and alpha; Play sets both anew after showing it.
void TutoChat::Hide() {
    ShowFrame({});
    chatNormal->Off();
    chatDialogue->Off();
    SetShown(false);
}

void TutoChat::SetClearRect(std::optional<Rect> area) {
    blind->SetClearRect(area);
    ShowFrame(area);
}

void TutoChat::LetTouchesThrough() { blind->SetTouchable(false); }

void TutoChat::SetBlindAlpha(float alpha) { blind->SetAlpha(std::max(alpha, HiddenBlind)); }
// Switching on brings back the cameras as well. Switching off takes away just the ground, so the
// talk and the lifted control stay visible.
void TutoChat::SetBlindEndAble(bool isEnabled) {
    if (isEnabled) SetShown(true);
    blind->SetActive(isEnabled);
}

void TutoChat::ShowFrame(std::optional<Rect> area) {
    constexpr float margin = 9;
    frameSprite->SetActive(area.has_value());
    if (!area) return;
    // The margin counts on both sides: an area of 100 by 40 gets a frame of 118 by 58, set on the
    // area's middle.
    frameSprite->SetSize(area->width + 2 * margin, area->height + 2 * margin);
    frameSprite->GetObject()->SetPosition({area->x + area->width / 2, area->y + area->height / 2, 0});
}

void TutoChat::ShowCommonPopup(const std::string& text, std::function<void()> ok) {
    PopupManager::ShowAddPopup<TutoChatCommonPopup>({.text = text, .ok = std::move(ok)});
}

// ---- A talk ----

// Places are told from the middle of the screen.
static std::optional<Rect> ClearRectOf(const TutorialInfo::TutoChatNormal* talk) {
    if (!talk || !talk->BlindRect) return std::nullopt;
    const auto& [place, size] = *talk->BlindRect;
    // The place is the middle of the rectangle, while a Rect starts at its lower left corner.
    // Place (0, 0) with size (200, 100) gives a corner at (-100, -50).
    return Rect{place.x - size.x / 2, place.y - size.y / 2, size.x, size.y};
}

// Hides the previous talk even when this one has no texts or is not due. The data is used across
// waits, so it must outlive the routine.
Routine TutoChat::Play(const TutorialInfo::TutoChatData* data, bool isBeforeButton, std::optional<Rect> clear,
                       float freeTop) {
    Hide();
    const auto* normal = data->To<TutorialInfo::TutoChatNormal>();
    if (data->ChatIds.empty() || (normal && !chatNormal->IsDue(*normal))) co_return;
    SetShown(true);
    SetClearRect(clear ? clear : ClearRectOf(normal));
    // Dialogues, too, ask for 0, which SetBlindAlpha raises to 0.01.
    SetBlindAlpha(normal && !normal->IsHideBlind ? UsualBlind : 0);
    if (normal)
        co_await chatNormal->Play(normal, isBeforeButton, freeTop);
    else
        co_await chatDialogue->Play(data->To<TutorialInfo::TutoChatDialogue>(), isBeforeButton);
}

void TutoChat::ShowPerson(Picture& picture, const std::string& fileName) {
    std::shared_ptr<const Texture> texture = ResourceManager::GetDialogueTexture(fileName);
    // A placeholder counts as no file, and the picture then comes from DialoguePictures.
    bool hasFile = texture && !texture->IsPlaceholder();
    picture.SetTexture(hasFile ? texture : DialoguePictures::Get(fileName).Picture);
}

void TutoChat::PlayTutoVoice(const TutorialInfo::TutoChatData& data, size_t index) {
    // The list of voices may be shorter than that of texts; a text beyond its end stays silent, as
    // does one with voice "0".
    if (index < data.VoiceIds.size() && data.VoiceIds[int(index)] != "0")
        SoundManager::PlayVoice(data.VoiceIds[int(index)]);
}

// Shows 32 more letters a second, starting with one, so 64 letters take about two seconds. A touch
// shows the rest at once. The text is taken by value because the routine runs on after the call,
// and the label is tested after each wait since it may go meanwhile.
Routine TutoChat::CoType(Ref<Label> label, std::string text) {
    constexpr float lettersASecond = 32;
    float shown = 1;
    co_await NextFrame();  // the touch that has led here is over
    while (label && !TutoTouch::Began()) {
        std::string part = FirstLettersOf(text, shown);
        label->SetText(part);
        if (part == text) co_return;
        co_await NextFrame();
        shown += lettersASecond * Clock::RealDelta();
    }
    if (label) label->SetText(text);
}

namespace {

// An arrow that swings as long as this lives, also when nobody waits for the touch any more.
class Swing {
  public:
    // Remembers where the arrow stood, so that the swing can be undone from any point of its way.
    explicit Swing(Object* arrow) : _arrow(arrow), _place(arrow->LocalPosition()) {
        constexpr float way = 9;
        arrow->On();
        _tween = TweenY(arrow, _place.y - way, 0.5f).ThereAndBack(Tween::Forever).RealTime();
    }
    ~Swing() {
        if (!_arrow) return;
        // Stopped first, or the tween could move the arrow again after it is put back.
        _tween.Cancel();
        _arrow->SetLocalPosition(_place);
        _arrow->Off();
    }
    // A copy would switch the arrow off at its own end while the other still swings.
    Swing(const Swing&) = delete;
    Swing& operator=(const Swing&) = delete;

  private:
    Ref<Object> _arrow;
    glm::vec3 _place;
    Tween _tween;
};

}  // namespace

Routine TutoChat::CoWaitForTouch(Ref<Object> nextArrow) {
    Swing swing(nextArrow);
    // The touch that cut the typing short still counts as begun in this frame. Without this wait
    // it would also skip the text.
    co_await NextFrame();
    while (!TutoTouch::Began()) co_await NextFrame();
}

}  // namespace vyr
