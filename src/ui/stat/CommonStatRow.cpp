/*
 * Lays out a row and fills its sign and name. Init places the parts for a given width, and derived
 * rows call ShowName before they set their own values.
 */
#include "ui/stat/CommonStatRow.h"

#include "core/client/QzWidgetExtension.h"
#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonStatRow)

namespace vyr {

void CommonStatRow::Init(int depth, int width, bool isDrag) {
    QzWidgetExtension::SetDepth(*widget, depth);
    collider->SetPassesDrag(isDrag);
    // Places count from the middle of the row: at a width of 400 the sign stands at -168, the name
    // at -138 and the numbers at 182.
    float half = float(width) / 2;
    widget->SetWidth(float(width));
    bgSprite->SetWidth(float(width));
    iconSprite->GetObject()->SetLocalPosition({-half + 32, 0, 0});
    nameLabel->GetObject()->SetLocalPosition({-half + 62, 0, 0});
    valueObj->SetLocalPosition({half - 18, 0, 0});
}

void CommonStatRow::SetBgSprite(std::string name) { bgSprite->SetName(std::move(name)); }

void CommonStatRow::SetDummyContainerDimensions(int width, int height) {
    dummyContainer->SetSize(float(width), float(height));
}

void CommonStatRow::ShowName(StatType type) {
    iconSprite->SetName("stat_icon_" + EnumName(type));
    nameLabel->SetText(GameTexts::GetStatName(type));
}

}  // namespace vyr
