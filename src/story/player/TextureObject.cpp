#include "story/player/TextureObject.h"

#include <algorithm>

#include "core/client/ToGlm.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Material.h"
#include "story/player/DialoguePicture.h"
#include "story/player/DialoguePictures.h"

COMPONENT(vyr::TextureObject)

namespace vyr {

namespace {

using ActionType = TextureObject::ActionType;

constexpr float usualWidth = 1920;

// The value of the picture's shader that an action changes.
std::string ShaderValue(ActionType type) {
    return type == ActionType::Invert ? "_InvertColor" : "_" + EnumName(type);
}

// Where a face lies on a picture: its lower left and upper right corner, as parts of the picture.
glm::vec4 FaceRect(const Texture& picture, const Texture& face, glm::vec2 fromMiddle) {
    glm::vec2 size(picture.Width(), picture.Height()), half(face.Width() / 2.0f, face.Height() / 2.0f);
    glm::vec2 middle = fromMiddle + size * 0.5f;
    glm::vec2 least = (middle - half) / size, most = (middle + half) / size;
    return {least.x, least.y, most.x, most.y};
}

}  // namespace

void TextureObject::OnWake() {
    _material = std::make_shared<Material>(Shader::Find("Custom/QzDialogueShader"));
    picture->SetMaterial(_material);
}

// Backgrounds are made for screens of 16:9.
void TextureObject::OnLateStep() {
    if (!IsBg || !picture->GetTexture()) return;
    float scale = std::max(picture->GetPanel()->Area().width / usualWidth, 1.0f);
    picture->GetObject()->SetLocalScale({scale, scale, 1});
}

void TextureObject::Set(const DialogueInfo::ImageData& data) {
    IsBg = data.IsBg;
    SetTexture(data.FileName, data.FaceId);
    GetObject()->SetLocalPosition(ToGlm(data.Pos));
    GetObject()->SetLocalScale(ToGlm(data.Scale));
    GetObject()->SetLocalAngles({0, 0, data.Rotation});
    SetColor(data.Color);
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
    DialoguePictures::Shown shown = DialoguePictures::Get(fileName, faceId);
    picture->SetPivot(Pivot::Center);
    picture->GetObject()->ResetPlace();
    picture->SetTexture(shown.Picture);
    picture->MakePixelPerfect();
    _material->SetTexture("_FaceTex", shown.Face);
    _material->SetVector("_FaceRect",
                         shown.Face ? FaceRect(*shown.Picture, *shown.Face, shown.FacePlace) : glm::vec4(0));
}

void TextureObject::SetColor(Color color) {
    _color = color;
    Color half{0.5f, 0.5f, 0.5f, 1};
    picture->SetColor(_isGray ? color * half : color);
}

void TextureObject::SetGray(bool isGray) {
    _isGray = isGray;
    SetColor(_color);
}

void TextureObject::SetDepth(int depth) {
    _depth = depth;
    picture->SetDepth(depth);
}

float TextureObject::GetActionStartValue(ActionType type) const {
    if (type == ActionType::Alpha) return Alpha();
    return _material->GetFloat(ShaderValue(type));
}

void TextureObject::SetActionValue(ActionType type, float value) {
    if (type == ActionType::Alpha) return SetAlpha(value);
    _material->SetFloat(ShaderValue(type), value);
}

}  // namespace vyr
