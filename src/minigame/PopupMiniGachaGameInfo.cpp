/*
 * Fills the labels with the lines of a single text, one rule each, and calls back whoever opened
 * the popup once it has closed.
 */
#include "minigame/PopupMiniGachaGameInfo.h"

#include <sstream>
#include <utility>

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::PopupMiniGachaGameInfo)

namespace vyr {

std::string PopupMiniGachaGameInfo::Rule(size_t line) {
    std::istringstream text(LanguageManager::GetText(LanguageKey::PopupMiniGameText));
    std::string rule;
    for (size_t i = 0; i <= line; i++) {
        if (!std::getline(text, rule)) return "";
    }
    return rule;
}

void PopupMiniGachaGameInfo::InitDetail() {
    for (int i = 0; i < infoLabels.Count(); i++) infoLabels[i].SetText(Rule(static_cast<size_t>(i)));
}

void PopupMiniGachaGameInfo::AfterCloseDetail() {
    // Taken out before the call, so one SetDetail leads to one call at most.
    if (auto close = std::exchange(_values.close, nullptr)) close();
}

}  // namespace vyr
