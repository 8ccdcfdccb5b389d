#include "ui/stat/CommonStatObj3.h"

#include "core/client/QzWidgetExtension.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonStatObj3)

namespace vyr {

void CommonStatObj3::Init(int depth, int width, bool isDrag) {
    QzWidgetExtension::SetDepth(*widget, depth);
    widget->SetWidth(float(width));
    collider->SetPassesDrag(isDrag);
}

void CommonStatObj3::Set(ShowStat showStat, int32_t originValue, int32_t updateValue) {
    static constexpr std::pair<const char*, LanguageKey> Looks[] = {
        {"", LanguageKey::None},
        {"kit/icon arrow-up-bold-circle/F05F", LanguageKey::Level},
        {"kit/icon sword/F4E5", LanguageKey::StatAttack},
        {"kit/icon shield/F498", LanguageKey::StatDefence},
        {"kit/icon chart-bar/F128", LanguageKey::Overall}};
    const auto& [sprite, name] = Looks[size_t(showStat)];
    iconSprite->SetName(sprite);
    nameLabel->SetText(LanguageManager::GetText(name));
    ShowValues(originValue, updateValue);
}

void CommonStatObj3::Set(StatType type, int32_t originValue, int32_t updateValue) {
    iconSprite->SetName("stat_icon_" + EnumName(type));
    nameLabel->SetText(GameTexts::GetStatName(type));
    ShowValues(originValue, updateValue);
}

void CommonStatObj3::ShowValues(int32_t originValue, int32_t updateValue) {
    constexpr Color Gain{0.486f, 1, 0.714f}, Same{1, 1, 1};
    originLabel->SetText(FormatText("{0:n0}", originValue));
    updateLabel->SetText(FormatText("{0:n0}", updateValue));
    updateLabel->SetColor(updateValue > originValue ? Gain : Same);
}

void CommonStatObj3::SetDummyContainerDimensions(int width, int height) {
    dummyContainer->SetSize(float(width), float(height));
}

}  // namespace vyr
