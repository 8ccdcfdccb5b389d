/*
 * Shows the title picture of the typed id, beginning with id 1; the start, a submit and the button
 * all go through ClickShow.
 */
#include "tools/art/TitleImgEditorManager.h"

#include "app/start/StartManager.h"
#include "data/load/InfoManager.h"
#include "data/tables/TitleImgScheduleInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextInput.h"
#include "tools/ToolInterface.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::TitleImgEditorManager)

namespace vyr {

void TitleImgEditorManager::OnReady() {
    idInput->Submitted.Add(this, &TitleImgEditorManager::ClickShow);
    idInput->SetValue("1");
    ClickShow();
}

void TitleImgEditorManager::ClickShow() {
    int32_t id = IntIn(*idInput);
    // For 0 or an id without a row, the picture shown before stays.
    if (id == 0 || !InfoManager::TitleImgScheduleInfos().Find(id)) return;
    titleImgObj->SetName(StartManager::TitlePictureOf(id));
    titleImgObj->On();
}

}  // namespace vyr
