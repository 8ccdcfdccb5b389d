/*
 * Builds the text for a purchase limit, with wording chosen by how often it resets.
 */
#include "lobby/store/LimitText.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

static LanguageKey LimitKeyOf(ResetType reset) {
    switch (reset) {
        case ResetType::Daily: return LanguageKey::LimitCountDaily;
        case ResetType::Weekly: return LanguageKey::LimitCountWeekly;
        case ResetType::Monthly: return LanguageKey::LimitCountMonthly;
        // Any other reset type is worded as a limit per player.
        default: return LanguageKey::LimitCountPlayer;
    }
}

std::string LimitText(ResetType reset, int32_t left, int32_t most) {
    // 2 left of 3 gives "[6effce]2/3[-]", which is passed to the text as its argument.
    return LanguageManager::GetText(LimitKeyOf(reset), FormatText("[6effce]{0}/{1}[-]", left, most));
}

}  // namespace vyr
