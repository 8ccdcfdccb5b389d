/*
 * Carries the values of a unit's picture between typed text and a DetailImgBackInfo. Show writes
 * them into the inputs and Read parses them back, in the same order. ImageId stands apart: neither
 * of the two touches it.
 */
#include "tools/art/UnitBackEditorController.h"

#include "core/common/Numbers.h"
#include "data/tables/DetailImgBackInfo.h"
#include "engine/widgets/TextInput.h"
#include "tools/ToolInterface.h"

COMPONENT(vyr::UnitBackEditorController)

namespace vyr {

int32_t UnitBackEditorController::ImageId() const { return IntIn(*imageId); }

bool UnitBackEditorController::Read(DetailImgBackInfo& info) const {
    // Turns false at the first text that doesn't parse and stays so; the 0 put in its place never
    // reaches info.
    bool isWhole = true;
    auto whole = [&](const TextInput& input) {
        std::optional<int32_t> value = TryParseInteger<int32_t>(input.Value());
        isWhole &= value.has_value();
        return value.value_or(0);
    };
    auto number = [&](const TextInput& input) {
        std::optional<float> value = TryParseFloat<float>(input.Value());
        isWhole &= value.has_value();
        return value.value_or(0);
    };
    Vec2Int size{whole(imageSize[0]), whole(imageSize[1])}, offset{whole(imageOffset[0]), whole(imageOffset[1])};
    Vec4 back{number(backOffset[0]), number(backOffset[1]), number(backOffset[2]), number(backOffset[3])};
    float strength = number(*alpha);
    // Everything was parsed into locals, so info gets all the new values or none. A caller can
    // pass the values it is showing.
    if (!isWhole) return false;
    info.MainSize = size;
    info.MainOffset = offset;
    info.BackOffset = back;
    info.Alpha = strength;
    return true;
}

void UnitBackEditorController::Show(const DetailImgBackInfo& info) {
    imageSize[0].SetValue(std::to_string(info.MainSize.x));
    imageSize[1].SetValue(std::to_string(info.MainSize.y));
    imageOffset[0].SetValue(std::to_string(info.MainOffset.x));
    imageOffset[1].SetValue(std::to_string(info.MainOffset.y));
    // The same order as in Read, x, y, z, w, or a shown value would come back as another one.
    const float parts[] = {info.BackOffset.x, info.BackOffset.y, info.BackOffset.z, info.BackOffset.w};
    for (int i = 0; i < 4; i++) backOffset[i].SetValue(ToText(parts[i]));
    alpha->SetValue(ToText(info.Alpha));
}

}  // namespace vyr
