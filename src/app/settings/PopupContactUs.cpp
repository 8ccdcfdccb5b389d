/*
 * Sends a question and a mail address to the support. A change in either field runs CanSend again
 * and switches the send button, so ClickSend itself checks nothing. ResultAsk clears the text, but
 * leaves the address as it is.
 */
#include "app/settings/PopupContactUs.h"

#include "client/Ask.h"
#include "core/common/CommonConsts.h"
#include "core/common/Numbers.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "net/web/AccountMessages.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupContactUs)

namespace vyr {

constexpr size_t MinTextLength = 10;

// Somebody, an "@", and a host with a point in it.
bool IsMailAddress(std::string_view text) {
    size_t at = text.find('@');
    if (at == 0 || at == std::string_view::npos || text.find('@', at + 1) != std::string_view::npos)
        return false;
    if (text.find_first_of(" \t\r\n,;<>\"") != std::string_view::npos) return false;
    std::string_view host = text.substr(at + 1);
    size_t point = host.rfind('.');
    // At least two characters must follow the last point: the host "b.de" has it at 1, and 1 + 2 <
    // 4 holds, while "b.d" gives 3 < 3 and fails.
    return point != std::string_view::npos && point > 0 && point + 2 < host.size() &&
           !host.starts_with('.') && host.find("..") == std::string_view::npos;
}

void PopupContactUs::InitDetail() {
    textInput->SetMultiLine(true);
    textInput->SetLimit(CommonConsts::Mail::MaxCustomerAskLength);
    textInput->SetDefaultText(LanguageManager::GetText(LanguageKey::PopupContactUsTextTitle));
    mailInput->SetDefaultText(LanguageManager::GetText(LanguageKey::PopupContactUsEmail));
    for (TextInput* input : {mailInput.Get(), textInput.Get()}) input->Changed.Add([this] { RefreshSend(); });
    // Nothing has changed yet, so the button needs its first state from here.
    RefreshSend();
}

bool PopupContactUs::CanSend() const {
    // The address is trimmed as in ClickSend. The text is not, so spaces count towards its ten
    // characters.
    return IsMailAddress(Trim(mailInput->Value())) && CountCharacters(textInput->Value()) >= MinTextLength;
}
void PopupContactUs::RefreshSend() { sendButton->SetEnabled(CanSend()); }

void PopupContactUs::ClickSend() {
    WebRequestCustomerAsk order;
    order.Text = textInput->Value();
    order.EMail = std::string(Trim(mailInput->Value()));
    Ask(this, order, &PopupContactUs::ResultAsk);
}

void PopupContactUs::ResultAsk() {
    textInput->SetValue("");
    FrontUiManager::ShowNews(LanguageManager::GetText(LanguageKey::PopupContactUsNoticeText));
    Close();
}

}  // namespace vyr
