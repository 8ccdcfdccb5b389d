/*
 * Shows a unit's large picture over a faint copy of it and saves how the two lie. _values holds
 * what is shown: loading fills it, and each step reads the inputs back into it. So code that
 * changes _values has to call the controller's Show as well, or the old texts would win at the
 * next step.
 */
#include "tools/art/UnitBackEditorManager.h"

#include "app/GameManager.h"
#include "data/load/InfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/TextInput.h"
#include "engine/world/Material.h"
#include "tools/ClientTables.h"
#include "tools/art/UnitBackEditorController.h"
#include "ui/InterfaceCamera.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::UnitBackEditorManager)

namespace vyr {

void UnitBackEditorManager::OnReady() {
    UseOwnTables();
    _mat = std::make_shared<Material>(GameManager::GetShader("Custom/VyrUnitBack"));
    backTexture->SetMaterial(_mat);
    controller->imageId->Submitted.Add(this, &UnitBackEditorManager::ClickLoadButton);
    controller->imageId->SetValue(std::to_string(InfoManager::UnitBackInfos().begin()->first));
    ClickLoadButton();
}

void UnitBackEditorManager::OnStep() {
    // While a text is half typed, Read fails and the last good values stay on show.
    if (controller->Read(_values)) Refresh();
}

void UnitBackEditorManager::Refresh() {
    frontTexture->SetSize(static_cast<float>(_values.MainSize.x), static_cast<float>(_values.MainSize.y));
    frontTexture->GetObject()->SetLocalPosition(
        {static_cast<float>(_values.MainOffset.x), static_cast<float>(_values.MainOffset.y), 0});
    const Vec4& back = _values.BackOffset;
    _mat->SetVector("_Offset", {back.x, back.y, back.z, back.w});
    _mat->SetFloat("_Alpha", _values.Alpha);
    backTexture->SetUvRect({back.x, back.y, back.z, back.w});
}

void UnitBackEditorManager::ClickLoadButton() {
    int32_t imageId = controller->ImageId();
    imageText->SetText("IMAGE:" + std::to_string(imageId));
    messageLabel->SetText("");
    ResourceManager::SetUnitDetailImg(*frontTexture, imageId, UnitDetailImgType::None);
    // Taken from the front picture after its image was set, so that the back one shows the same
    // texture.
    std::shared_ptr<const Texture> picture = frontTexture->GetTexture();
    const UnitBackInfo* info = InfoManager::UnitBackInfos().Find(imageId);
    // With neither a row nor a real picture there is nothing to edit. _values keeps the former id,
    // so ClickSaveButton refuses this one.
    if (!info && (!picture || picture->IsPlaceholder())) return;
    if (info) {
        _values = *info;
    } else {
        // A picture without a row starts at its own size, with the whole of it behind at full
        // strength.
        _values = {};
        _values.ClassId = imageId;
        _values.MainSize = {picture->Width(), picture->Height()};
        _values.BackOffset = {0, 0, 1, 1};
        _values.Alpha = 1;
    }
    controller->Show(_values);
    backTexture->SetTexture(picture);
    _mat->SetMainTexture(picture);
    Refresh();
}

void UnitBackEditorManager::Fit(bool keepsWidth) {
    std::shared_ptr<const Texture> picture = frontTexture->GetTexture();
    if (!picture) return;
    int32_t width = picture->Width(), height = picture->Height();
    Vec2Int& size = _values.MainSize;
    // Keeps the shape of the picture. At 800 by 600, a typed width of 400 gives the height 400 *
    // 600 / 800 = 300, cut to a whole number. The product is taken in 64 bits so that it can't
    // overflow, and a side of 0 gives 0 instead of a division by it.
    if (keepsWidth)
        size.y = width == 0 ? 0 : static_cast<int32_t>(int64_t(size.x) * height / width);
    else
        size.x = height == 0 ? 0 : static_cast<int32_t>(int64_t(width) * size.y / height);
    controller->Show(_values);
}

// The id is compared first, so with another number typed Read doesn't run and _values stays as it
// was.
void UnitBackEditorManager::ClickSaveButton() {
    // Another number may have been typed since: its picture isn't the one on show.
    if (controller->ImageId() != _values.ClassId || !controller->Read(_values))
        return messageLabel->SetText("입력사항을 확인해주세요.");
    try {
        SaveClientTable<UnitBackInfo>("UnitBackInfos", InfoManager::UnitBackInfos(), {{_values.ClassId, _values}});
        messageLabel->SetText("저장 되었습니다.");
    } catch (const Error& error) {
        messageLabel->SetText(error.what());
    }
}

}  // namespace vyr
