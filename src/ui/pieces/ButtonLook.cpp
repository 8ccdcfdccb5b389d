/*
 * Dresses a button's ground and label from one named style and sets the translated words; the
 * style must exist, as value() throws otherwise, and the button needs a Sprite beside its
 * TouchBox.
 */
#include "ui/pieces/ButtonLook.h"

#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Styles.h"

namespace vyr {

void SetButtonLook(const engine::TouchBox& button, engine::Label& label, const char* style,
                   LanguageKey text) {
    const engine::Style look = engine::FindStyle(style).value();
    button.GetComponent<engine::Sprite>()->SetName(look.Ground);
    engine::Dress(label, look);
    label.SetText(LanguageManager::GetText(text));
}

}  // namespace vyr
