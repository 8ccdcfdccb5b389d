/*
 * Shows the player one fixed toast and logs what was asked for; the overloads for scenes and
 * popups only put a name together.
 */
#include "ui/NotOpenYet.h"

#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// The std::string argument selects the string_view overload below.
void NotOpenYet(SceneType scene) { NotOpenYet("the screen " + std::string(EnumName(scene))); }
void NotOpenYet(PopupType popup) { NotOpenYet("the popup " + std::string(EnumName(popup))); }

void NotOpenYet(std::string_view what) {
    Log::Info("Not open yet: " + std::string(what));
    FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::NotOpenContent));
}

}  // namespace vyr
