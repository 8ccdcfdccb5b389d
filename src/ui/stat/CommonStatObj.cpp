#include "ui/stat/CommonStatObj.h"

#include "core/client/QzWidgetExtension.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonStatObj)

namespace vyr {

void CommonStatObj::Init(int depth, int width, bool isDrag) {
    QzWidgetExtension::SetDepth(*widget, depth);
    widget->SetWidth(float(width));
    collider->SetPassesDrag(isDrag);
}

void CommonStatObj::Set(StatType type, float value) {
    iconSprite->SetName("stat_icon_" + EnumName(type));
    nameLabel->SetText(GameTexts::GetStatName(type));
    valueLabel->SetText(FormatText("{0:#,0.#}", value));
}

void CommonStatObj::SetBgSprite(std::string name) { bgSprite->SetName(std::move(name)); }

void CommonStatObj::SetDummyContainerDimensions(int width, int height) {
    dummyContainer->SetSize(float(width), float(height));
}

}  // namespace vyr
