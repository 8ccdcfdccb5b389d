/*
 * Shows one face key as a row and passes clicks back to whoever filled it. Set stores the index
 * with two callbacks, and the buttons call these with that index and the typed values, so the row
 * changes no key itself.
 */
#include "tools/unitviewer/VyrUnitFaceAniInfoObj.h"

#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/tables/EyeData.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "tools/ToolInterface.h"

COMPONENT(vyr::VyrUnitFaceAniInfoObj)

namespace vyr {

void VyrUnitFaceAniInfoObj::Set(int index, const EyeData& key, ChangeAction changeAction,
                                DeleteAction deleteAction) {
    _index = index;
    _changeAction = std::move(changeAction);
    _deleteAction = std::move(deleteAction);
    indexText->SetText(FormatText("No.{0}", index + 1));
    faceAniTimeText->SetText("Time : " + ToText(key.Time));
    faceAniIdText->SetText(FormatText("EyeId : {0}", key.EyeId));
}

// The inputs are read before they are emptied, as the callback redraws the rows.
void VyrUnitFaceAniInfoObj::ClickChange() {
    float time = FloatIn(*changeTimeInput);
    int32_t faceId = IntIn(*changeFaceIdInput);
    EmptyInputs();
    ChangeAction change = _changeAction;  // it may set this row anew
    change(_index, time, faceId);
}

void VyrUnitFaceAniInfoObj::ClickDelete() {
    EmptyInputs();
    // Copied as in ClickChange, because the call can lead back to Set, which replaces the stored
    // function while it runs.
    DeleteAction remove = _deleteAction;
    remove(_index);
}

void VyrUnitFaceAniInfoObj::EmptyInputs() {
    changeTimeInput->SetValue("");
    changeFaceIdInput->SetValue("");
}

}  // namespace vyr
