/*
 * Shows a picture of the stage with its face, through a material whose values the actions change.
 * Set applies all that the script says; SetTexture within it chooses the file and starts the wait
 * for the next blink. ShowFace does the work for both the script's face and the shut eyes, without
 * touching the remembered face. Figures blink in OnStep, and backgrounds are fitted to wide
 * screens in OnLateStep.
 */
#include "story/player/TextureObject.h"

#include <algorithm>

#include "core/client/ToGlm.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Material.h"
#include "story/player/DialoguePicture.h"
#include "story/player/DialoguePictures.h"
#include "story/player/DialogueScenery.h"

COMPONENT(vyr::TextureObject)

namespace vyr {

namespace {

using ActionType = TextureObject::ActionType;

constexpr float usualWidth = 1920;
constexpr float leastUntilBlink = 3, mostUntilBlink = 5;  // seconds

// The value of the picture's shader that an action changes.
std::string ShaderValue(ActionType type) {
    // Blur becomes _Blur, and so on; Invert is the one whose name in the shader differs.
    return type == ActionType::Invert ? "_InvertColor" : "_" + EnumName(type);
}

// Where a face lies on a picture: its lower left and upper right corner, as parts of the picture.
glm::vec4 FaceRect(const Texture& picture, const Texture& face, glm::vec2 fromMiddle) {
    // In a picture of 1000 by 1000, a face of 200 by 100 placed at (0, 250) has its middle at
    // (500, 750) and reaches from (0.4, 0.7) to (0.6, 0.8).
    glm::vec2 size(picture.Width(), picture.Height()), half(face.Width() / 2.0f, face.Height() / 2.0f);
    glm::vec2 middle = fromMiddle + size * 0.5f;
    glm::vec2 least = (middle - half) / size, most = (middle + half) / size;
    return {least.x, least.y, most.x, most.y};
}

}  // namespace

void TextureObject::OnWake() {
    // Each object makes its own, or a blur on one picture would show on the others.
    _material = std::make_shared<Material>(Shader::Find("Custom/QzDialogueShader"));
    picture->SetMaterial(_material);
}

// Backgrounds are made for screens of 16:9.
void TextureObject::OnLateStep() {
    if (!IsBg || !picture->GetTexture()) return;
    // A panel 2400 wide gives 1.25. One below 1920 gives 1, so a background does not shrink.
    float scale = std::max(picture->GetPanel()->Area().width / usualWidth, 1.0f);
    picture->GetObject()->SetLocalScale({scale, scale, 1});
}

void TextureObject::Set(const DialogueInfo::ImageData& data) {
    // Must come before SetTexture, which looks for scenery only if this is a background.
    IsBg = data.IsBg;
    SetTexture(data.FileName, data.FaceId);
    GetObject()->SetLocalPosition(ToGlm(data.Pos));
    GetObject()->SetLocalScale(ToGlm(data.Scale));
    GetObject()->SetLocalAngles({0, 0, data.Rotation});
    SetColor(data.Color);
    // The material is kept when the object is used again, so these are written even when the
    // script leaves them at 0.
    SetActionValue(ActionType::Brightness, data.Brightness);
    SetActionValue(ActionType::Invert, data.InvertColor);
    SetActionValue(ActionType::Hue, data.Hue);
    SetActionValue(ActionType::Blur, data.Blur);
    SetActionValue(ActionType::Grayscale, data.Grayscale);
    SetActionValue(ActionType::WaterWave, data.WaterWave);
    SetAlpha(data.Alpha);
    SetDepth(data.Depth);
}

void TextureObject::SetTexture(const std::string& fileName, int32_t faceId) {
    _fileName = fileName;
    _faceId = faceId;
    _isBlinking = false;
    // The wait is random, so that figures shown together do not blink together.
    _untilBlink = Random::Between(leastUntilBlink, mostUntilBlink);
    picture->SetPivot(Pivot::Center);
    picture->GetObject()->ResetPlace();
    ShowFace(faceId);
    bool isPlace = IsBg && !fileName.empty();
    // Anything but a place gets none, which also removes the scenery of an earlier use.
    picture->SetScenery(isPlace ? std::make_shared<DialogueScenery>(fileName) : nullptr);
}

void TextureObject::ShowFace(int32_t faceId) {
    DialoguePictures::Shown shown = DialoguePictures::Get(_fileName, faceId);
    picture->SetTexture(shown.Picture);
    picture->MakePixelPerfect();
    // Written without a face too, or the last one would stay on the picture.
    _material->SetTexture("_FaceTex", shown.Face);
    _material->SetVector("_FaceRect",
                         shown.Face ? FaceRect(*shown.Picture, *shown.Face, shown.FacePlace) : glm::vec4(0));
}

// Those who look calm blink now and then.
void TextureObject::OnStep() {
    constexpr int32_t calm = 1, eyesShut = 13;
    constexpr float blinkSeconds = 0.12f;
    // Faces above 1 show a mood that a blink would break, so they keep still.
    if (IsBg || _fileName.empty() || _faceId > calm) return;
    _untilBlink -= Clock::Delta();
    if (_untilBlink > 0) return;
    _isBlinking = !_isBlinking;
    // The same timer serves both: 0.12 seconds shut, then 3 to 5 seconds open.
    _untilBlink = _isBlinking ? blinkSeconds : Random::Between(leastUntilBlink, mostUntilBlink);
    // Where no face 13 can be had, Get gives the plain picture, so a figure with face 0 looks
    // unchanged.
    ShowFace(_isBlinking ? eyesShut : _faceId);
}

void TextureObject::SetColor(Color color) {
    _color = color;
    Color half{0.5f, 0.5f, 0.5f, 1};
    // _color keeps the full colour, so that the gray can be taken back. (1, 0.8, 0.6) is shown as
    // (0.5, 0.4, 0.3), with the same alpha.
    picture->SetColor(_isGray ? color * half : color);
}

void TextureObject::SetGray(bool isGray) {
    _isGray = isGray;
    // Sets the same colour again to apply or lift the gray.
    SetColor(_color);
}

void TextureObject::SetDepth(int depth) {
    _depth = depth;
    picture->SetDepth(depth);
}

float TextureObject::GetActionStartValue(ActionType type) const {
    if (type == ActionType::Alpha) return Alpha();
    // The material is the one place where these values are kept, so an action starts from what was
    // last written there.
    return _material->GetFloat(ShaderValue(type));
}

void TextureObject::SetActionValue(ActionType type, float value) {
    if (type == ActionType::Alpha) return SetAlpha(value);
    // Every type but Alpha ends up as a name in the shader; StageActions deals with places, angles
    // and colours before it comes here.
    _material->SetFloat(ShaderValue(type), value);
}

}  // namespace vyr
