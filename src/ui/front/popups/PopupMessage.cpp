#include "ui/front/popups/PopupMessage.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupMessage)

namespace vyr {

void PopupMessage::InitDetail() {
    Blind()->ClickAction = nullptr;  // it wants an answer
    _textColor = textLabel->GetColor();
    constexpr float IconScale = 0.2f;
    propertyIcon->Init(1, IconScale, nullptr, false);
    propertyLabel->SetText(LanguageManager::GetText(LanguageKey::HaveProperty));
    _text = AreaIn(*textLabel->GetObject(), GetObject());
    _ok = AreaIn(*okButton->GetObject(), GetObject());
}

static std::string TextOr(const std::string& text, LanguageKey key) {
    return text.empty() ? LanguageManager::GetText(key) : text;
}

void PopupMessage::SetDetail(const Values& values) {
    _values = values;
    titleLabel->SetText(TextOr(values.title, LanguageKey::CommonPopupDefaultTitle));
    textLabel->SetText(values.text);
    textLabel->SetColor(_textColor);
    okLabel->SetText(TextOr(values.okText, LanguageKey::Ok));
    cancelLabel->SetText(TextOr(values.cancelText, LanguageKey::Cancel));
    ShowProperty();
    // What is not there leaves its room to the others.
    auto take = [this](Object& object, Rect area, bool isAlone, Object& other) {
        object.GetComponent<Widget>()->SetArea(isAlone ? Unite(area, AreaIn(other, GetObject())) : area);
    };
    take(*okButton->GetObject(), _ok, !values.hasCancel, *cancelButton->GetObject());
    take(*textLabel->GetObject(), _text, !property->IsActiveSelf(), *property);
    cancelButton->SetActive(values.hasCancel);
}

void PopupMessage::ShowProperty() {
    bool isShown = _values.property != PropertyType::None && MyPlayer();
    property->SetActive(isShown);
    if (!isShown) return;
    int32_t type = int32_t(_values.property);
    propertyIcon->Set(GoodType::Property, type, 0, 0);
    int32_t count = MyPlayer()->GetGoodCount(GoodType::Property, type, 0);
    propertyCountLabel->SetText(FormatText("{0:n0}", count));
}

void PopupMessage::SetTextColor(Color color) { textLabel->SetColor(color); }

// Where there is only one button, it must not be waved away: it may restart the game.
void PopupMessage::PressBackKey() { _values.hasCancel ? ClickCancel() : ClickOk(); }

// Closed first: many actions open the next one.
void PopupMessage::End(std::function<void()> action) {
    _values.ok = _values.cancel = nullptr;  // whoever waits for the other one goes on
    FinalClose();
    if (action) action();
}

}  // namespace vyr
