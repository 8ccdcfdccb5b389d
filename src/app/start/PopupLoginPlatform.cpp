#include "app/start/PopupLoginPlatform.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupLoginPlatform)

namespace vyr {

void PopupLoginPlatform::InitDetail() {
    nameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    nameInput->SetLimit(40);
    nameInput->Submitted.Add([this] { ClickOk(); });
}

void PopupLoginPlatform::ShowDetail() {
    _socialId.clear();
    titleLabel->SetText(EnumName(_values.platform));
}

void PopupLoginPlatform::ClickOk() {
    std::string name(Trim(nameInput->Value()));
    if (name.empty())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::PlatformLoginFail));
    _socialId = ToLower(EnumName(_values.platform)) + ":" + ToLower(name);
    Close();
}

void PopupLoginPlatform::AfterCloseDetail() {
    Values values = std::exchange(_values, {});
    if (!_socialId.empty())
        values.signedIn(_socialId);
    else if (values.cancelled)
        values.cancelled();
}

}  // namespace vyr
