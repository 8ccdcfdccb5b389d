// Buttons whose words and colour follow the state of what they are for.
//
//   SetButtonLook(*studyButton, *studyBtnLabel, "mint button", LanguageKey::ClanBuffStudying);
#pragma once
#include "data/enums/LanguageKey.h"

namespace engine {
class Label;
class TouchBox;
}  // namespace engine

namespace vyr {

// The style is one of the kit's (engine/widgets/Styles.h).
void SetButtonLook(const engine::TouchBox& button, engine::Label& label, const char* style, LanguageKey text);

}  // namespace vyr
