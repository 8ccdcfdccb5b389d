/*
 * Turns a friend token into a link to share, and a received link into a request to the web server.
 * SharedToken puts the prefix before the token, encrypts both and writes the result as link text
 * behind the mark; TokenOf takes the same steps backwards. A received link waits in InviteState
 * until ProcessReceivedToken takes it out.
 */
#include "app/FirebaseManager.h"

#include "app/GameManager.h"
#include "app/GameSession.h"
#include "client/ClientPlayerInstance.h"
#include "core/common/QzEncDec.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Device.h"
#include "net/HttpManager.h"
#include "net/ProtocolSettings.h"
#include "net/web/FriendMessages.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

// The mark starts with "&" because "?app=" comes before it in the link. The prefix is encrypted
// along with the token and shows after decryption that the text is an invitation.
constexpr std::string_view TokenMark = "&token=", Prefix = "friend:";

struct InviteState : Service {
    std::string ReceivedLink;
};

// In an address "+" and "/" mean something else.
std::string ToLinkText(std::string base64) {
    std::ranges::replace(base64, '+', '-');
    std::ranges::replace(base64, '/', '_');
    return base64;
}
std::string FromLinkText(std::string text) {
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    return text;
}

std::string TokenOf(const std::string& link) {
    size_t at = link.find(TokenMark);
    if (at == std::string::npos) return "";
    std::string token = link.substr(at + TokenMark.size());
    // Ends the token at the next parameter: "abc&x=1" becomes "abc". Without a "&" find gives
    // npos, and the smaller value is the token's own size.
    token.resize(std::min(token.size(), token.find('&')));
    try {
        token = QzEncDec::DecryptToText(FromLinkText(token), ProtocolSettings::InvitePass);
    } catch (const Error&) {
        return "";  // it was cut, or somebody made it up
    }
    // "friend:42" gives "42". Any other text gives an empty token, which the caller reports as a
    // wrong one.
    return token.starts_with(Prefix) ? token.substr(Prefix.size()) : "";
}

void TakeFriend(const WebResponseFriendAcceptToken& answer) {
    if (!answer.NewFriend) return;
    GameManager::MyPlayer()->AddFriend(FriendType::Normal, answer.NewFriend);
    FrontUiManager::ShowNews(LanguageManager::GetText(LanguageKey::SuccessAddFriend));
}

}  // namespace

void FirebaseManager::SharedToken(const std::string& token) {
    const auto* nation = InfoManager::NationInfo().GetNationData(InfoManager::BuildInfo().NationType());
    std::string text = QzEncDec::EncryptToText(std::string(Prefix) + token, ProtocolSettings::InvitePass);
    std::string link = nation->HomePageUrl + "/invite?app=" + nation->AosPackageName;
    Engine::Get<Device>().Share(LanguageManager::GetText(LanguageKey::CommonPopupDefaultTitle),
                                link + std::string(TokenMark) + ToLinkText(text));
}

void FirebaseManager::SetReceivedLink(std::string link) {
    Engine::Get<InviteState>().ReceivedLink = std::move(link);
}

void FirebaseManager::ProcessReceivedToken(std::function<void()> endAction) {
    // Taken out before anything else happens, so a link is tried once, even when the request
    // fails.
    std::string link = std::exchange(Engine::Get<InviteState>().ReceivedLink, "");
    if (link.empty()) return endAction();
    WebRequestFriendAcceptToken order;
    order.Token = TokenOf(link);
    // A link without a usable token sends no request; the player gets the message for
    // FriendTokenWrong at once.
    if (order.Token.IsNullOrEmpty())
        return HttpManager::GetInstance()->PlayErrorMessage(
            static_cast<int32_t>(WebPacketResult::FriendTokenWrong), endAction);
    HttpManager::GetInstance()->RequestToWebServer(
        order, InSession([endAction](int32_t error, const WebResponseFriendAcceptToken& answer) {
            if (error) return HttpManager::GetInstance()->PlayErrorMessage(error, endAction);
            TakeFriend(answer);
            endAction();
        }),
        false);
}

}  // namespace vyr
