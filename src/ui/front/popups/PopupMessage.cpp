/*
 * Shows one message at a time and keeps the others in _waiting. A new one through SetDetail takes
 * the place of the one shown, which then waits; ShowLater lets the new one wait instead. Each
 * answer goes through End, which closes, runs the action and brings up the waiting message with
 * the highest order. A message whose owner has gone is dropped without an answer.
 */
#include "ui/front/popups/PopupMessage.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupMessage)

namespace vyr {

void PopupMessage::InitDetail() {
    Blind()->ClickAction = nullptr;  // it wants an answer
    _textColor = textLabel->GetColor();
    constexpr float IconScale = 0.3f;
    propertyIcon->Init(
        1, IconScale, [] { return true; }, false);  // its details would open below
    propertyLabel->SetText(LanguageManager::GetText(LanguageKey::HaveProperty));
}

static std::string TextOr(const std::string& text, LanguageKey key) {
    return text.empty() ? LanguageManager::GetText(key) : text;
}

// A message that never had an owner is not left over; only one whose owner was set and is now
// empty.
static bool IsLeftOver(const PopupMessage::Values& message) { return message.owner && !*message.owner; }

// The same news twice is read once.
static bool Join(PopupMessage::Values& known, const PopupMessage::Values& other) {
    // Owners are compared only by whether there is one, not by who it is. Questions with a cancel
    // button are never joined, as each needs its own answer.
    bool isSame = known.text == other.text && known.owner.has_value() == other.owner.has_value();
    if (known.hasCancel || other.hasCancel || !isSame) return false;
    known.order = std::max(known.order, other.order);
    if (!other.ok) return true;
    // One press then answers both, in the order in which they were joined. The first action may be
    // empty, the second was checked above.
    known.ok = [first = known.ok, second = other.ok] {
        if (first) first();
        second();
    };
    return true;
}

void PopupMessage::ShowLater(const Values& other) {
    if (Join(_values, other)) return;
    for (Values& waiting : _waiting) {
        if (Join(waiting, other)) return;
    }
    _waiting.push_back(other);
}

void PopupMessage::Withdraw(std::string_view text) {
    std::erase_if(_waiting, [text](const Values& waiting) { return waiting.text == text; });
    if (_values.text == text) End(nullptr);
}

void PopupMessage::SetDetail(const Values& values) {
    // Exchanged first, so that ShowLater compares the old message with the new one: if both say
    // the same, they become one and nothing waits.
    Values before = std::exchange(_values, values);
    if (IsShow()) ShowLater(before);
    titleLabel->SetText(TextOr(values.title, LanguageKey::CommonPopupDefaultTitle));
    textLabel->SetText(values.text);
    textLabel->SetColor(_textColor);
    okLabel->SetText(TextOr(values.okText, LanguageKey::Ok));
    cancelLabel->SetText(TextOr(values.cancelText, LanguageKey::Cancel));
    ShowProperty();
    cancelButton->SetActive(values.hasCancel);
    signSprite->SetName(values.sign.empty() ? "kit/disc:coral alert/F026" : values.sign);
    signSprite->SetActive(!values.hasCancel && values.ok);
    LayOutAgain(*GetObject());
}

void PopupMessage::ShowProperty() {
    bool isShown = _values.property != PropertyType::None && MyPlayer();
    property->SetActive(isShown);
    if (!isShown) return;
    int32_t type = int32_t(_values.property);
    propertyIcon->Set(GoodType::Property, type, 0, 0);
    propertyIcon->bgSprite->Off();
    int32_t count = MyPlayer()->GetGoodCount(GoodType::Property, type, 0);
    propertyCountLabel->SetText(FormatText("{0:n0}", count));
}

void PopupMessage::SetTextColor(Color color) { textLabel->SetColor(color); }

// Where there is only one button, it must not be waved away: it may restart the game.
void PopupMessage::PressBackKey() { _values.hasCancel ? ClickCancel() : ClickOk(); }

void PopupMessage::OnStep() {
    if (IsShow() && IsLeftOver(_values)) End(nullptr);
}

// Closed first: many actions open the next one.
void PopupMessage::End(std::function<void()> action) {
    FinalClose();
    // The action is a copy of its own, since it may open a message here that overwrites _values
    // and the function stored there.
    if (action) action();
    std::erase_if(_waiting, IsLeftOver);
    if (IsShow() || _waiting.empty()) return;  // it may have asked something itself
    // Among equals the first one wins: of the orders 1, 3, 3 it takes the second entry, so equal
    // messages come in the order they were added.
    auto next = std::ranges::max_element(_waiting, {}, &Values::order);
    // Moved out and erased before it is shown, because showing may add to _waiting and make the
    // iterator invalid.
    Values values = std::move(*next);
    _waiting.erase(next);
    FrontUiManager::ShowCommonPopup(std::move(values));
}

}  // namespace vyr
