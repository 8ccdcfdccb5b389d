/*
 * Applies depth, scale, opacity, grey and touch settings to an icon's widget and touch area, and
 * fills the stars and bars that callers hand in. InitIcon sets the first values; OnWake links a
 * tap to the virtual ClickSelf, which derived icons override to react.
 */
#include "ui/icon/CommonIcon.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonIcon)

namespace vyr {

void CommonIcon::InitIcon(int depth, float scale, bool isDrag) {
    SetDepth(depth);
    SetScale(scale);
    collider->SetPassesDrag(isDrag);
}

void CommonIcon::SetScale(float scale) { GetObject()->SetLocalScale({scale, scale, 1}); }

void CommonIcon::SetDepth(int depth) {
    // One step for the whole tree keeps the gaps: with the ground at 5 and a part at 7, depth 30
    // moves the part by 25 to 32.
    int step = depth - widget->Depth();
    for (Widget* part : GetObject()->GetComponentsInChildren<Widget>(true))
        part->SetDepth(part->Depth() + step);
}

void CommonIcon::SetAlpha(float alpha) { widget->SetAlpha(alpha); }

void CommonIcon::SetGrey(bool isGrey) {
    _isGrey = isGrey;
    widget->SetGrey(isGrey);
}

void CommonIcon::OnWake() {
    collider->Clicked.Add([this](TouchBox&) { ClickSelf(); });
}

void CommonIcon::SetTouchable(bool isTouchable) {
    collider->SetGreysWhenOff(false);
    collider->SetEnabled(isTouchable);
}

void CommonIcon::ShowStars(const Children<Sprite>& stars, int32_t count) {
    constexpr float Step = 38;
    for (int i = 0; i < stars.Count(); ++i) {
        stars[i].SetActive(i < count);
        // Centres the shown stars: three stand at -38, 0 and 38, two at -19 and 19. The min keeps
        // the row centred when count exceeds the sprites.
        float place = (float(i) - float(std::min(count, stars.Count()) - 1) / 2) * Step;
        stars[i].GetObject()->SetLocalPosition({place, 0, 0});
    }
}

void CommonIcon::ShowHealth(ProgressBar& bar, int32_t health) {
    bar.SetValue(float(health) / 100);
    bar.SetTint(health > 30 ? LookTint::Mint : LookTint::Coral);
}

void CommonIcon::ShowPieces(ProgressBar& bar, Label& label, int32_t pieces, int32_t needed) {
    // A need of 0 or less fills the bar and avoids a division by zero.
    bar.SetValue(needed > 0 ? float(pieces) / float(needed) : 1);
    bar.SetTint(pieces >= needed ? LookTint::Sun : LookTint::Sky);
    label.SetText(needed > 0 ? FormatText("{0:n0}/{1:n0}", pieces, needed)
                             : LanguageManager::GetText(LanguageKey::Max));
}

}  // namespace vyr
