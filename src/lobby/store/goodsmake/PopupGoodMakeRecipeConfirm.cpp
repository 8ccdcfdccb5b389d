/*
 * Shows the materials and runs the action on confirmation, taking it out first so that a second
 * tap finds nothing to run.
 */
#include "lobby/store/goodsmake/PopupGoodMakeRecipeConfirm.h"

#include "engine/input/TouchBox.h"
#include "lobby/character/popups/GoodsRow.h"

COMPONENT(vyr::PopupGoodMakeRecipeConfirm)

namespace vyr {

void PopupGoodMakeRecipeConfirm::SetDetail(const Values& values) {
    _ok = values.ok;
    useItemRow->Show(values.materials);
}

void PopupGoodMakeRecipeConfirm::ClickMakeBtn() {
    if (auto ok = std::exchange(_ok, nullptr)) ok();
    Close();
}

}  // namespace vyr
