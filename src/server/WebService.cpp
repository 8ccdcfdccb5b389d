/*
 * Turns the text of a web message into the text of its answer. Answer sends plain JSON to the
 * switch in AnswerEntrance; other text goes to AnswerMessage, which decrypts it and looks up a
 * handler by message type. The constructor fills that table through On, so that a handler gets a
 * parsed message and returns a response, or throws WebRefusal to have an error code sent. A
 * player's own messages can be read only once IssueKey has made him a key, and until it expires.
 */
#include "server/WebService.h"

#include "core/common/CommonConsts.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"
#include "core/common/Utf8.h"
#include "net/ProtocolSettings.h"
#include "net/web/AccountMessages.h"
#include "net/web/ClanMessages.h"
#include "net/web/EntranceMessages.h"
#include "net/web/FriendMessages.h"
#include "net/web/MyRoomMessages.h"
#include "net/web/RankMessages.h"
#include "server/EmptyAnswer.h"
#include "server/LocalServer.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

// Data is a text inside the JSON: JSON again or, when UserId is not zero, JSON encrypted under
// that player's key.
struct Envelope {
    uint32_t UserId = 0;
    int32_t DataType = 0;
    std::string Data;
    NAMED_FIELDS(UserId, DataType, Data)
};
// ErrorCode zero means success, and Data then holds the response as JSON text.
struct Reply {
    int32_t ErrorCode = 0;
    std::string Data;
    NAMED_FIELDS(ErrorCode, Data)
};

constexpr size_t LongestAddress = 254;  // of a mailbox

std::string Refused(WebPacketResult code) { return ToJson(Reply{static_cast<int32_t>(code), ""}); }

}  // namespace

WebService::WebService(LocalServer& server) : _server(server) {
    // All checks come before Create, so that a refused request leaves no account behind. Create
    // has the last word on the name: it gives nothing if the name is taken, unless the device that
    // made the account asks again before its first login.
    On([this](uint32_t, const WebRequestAccountCreate& message) {
        AccountStore& accounts = _server.Accounts();
        bool isLinked = message.Platform != LoginPlatformType::None;
        if (!AccountStore::IsGoodName(message.Name.OrEmpty()) ||
            (isLinked && !accounts.IsSocialId(message.SocialId.OrEmpty())))
            throw WebRefusal{WebPacketResult::RequestError};
        if (isLinked && accounts.FindLinked(message.Platform, message.SocialId.OrEmpty()))
            throw WebRefusal{WebPacketResult::AccountSocialExist};
        if (Neighbours::IsName(message.Name.Get())) throw WebRefusal{WebPacketResult::DuplicateName};
        auto account = accounts.Create(message.Name.Get(), message.Adid.OrEmpty());
        if (!account) throw WebRefusal{WebPacketResult::DuplicateName};
        if (isLinked) accounts.Link(account->Id, message.Platform, message.SocialId.OrEmpty());
        return WebResponseAccountCreate{account->Id, account->IdKey};
    });
    On([this](uint32_t playerId, const WebRequestCustomerAsk& message) {
        // The text is measured in characters, the address in bytes.
        size_t length = CountCharacters(message.Text.OrEmpty());
        if (length == 0) throw WebRefusal{WebPacketResult::CustomerAskEmpty};
        if (length > CommonConsts::Mail::MaxCustomerAskLength ||
            message.EMail.OrEmpty().size() > LongestAddress)
            throw WebRefusal{WebPacketResult::CustomerAskTooLong};
        _server.Accounts().AddQuestion(playerId, message.EMail.OrEmpty(), message.Text.Get());
        return WebResponseCustomerAsk();
    });
    On([this](uint32_t playerId, const WebRequestMailGetLogs&) {
        WebResponseMailGetLogs answer;
        answer.MailList.Make();
        std::shared_ptr<PlayerAccount> account = _server.Accounts().Get(playerId, _server.Now());
        if (!account) throw WebRefusal{WebPacketResult::RequestError};
        for (const OldMail& old : account->OldMails) {
            auto mail = std::make_shared<LoggedMail>();
            // Assigning through the base class fills the MailInstance part of the new object and
            // leaves the stored mail alone. RewardDate is kept beside the mail, so it is added
            // separately.
            static_cast<MailInstance&>(*mail) = *old.Mail;
            mail->RewardDate = old.RewardDate;
            answer.MailList.push_back(mail);
        }
        return answer;
    });
    On([this](uint32_t playerId, const WebRequestLogGachaGet&) {
        WebResponseLogGachaGet answer;
        answer.LogGachaList.Make();
        std::shared_ptr<PlayerAccount> account = _server.Accounts().Get(playerId, _server.Now());
        if (!account) throw WebRefusal{WebPacketResult::RequestError};
        for (const DrawnLog& old : account->Bought->DrawnLogs) {
            auto log = std::make_shared<LogGachaRewardInstance>();
            log->GachaScheduleId = old.ScheduleId;
            log->GachaClassId = old.GachaClassId;
            log->BuyType = old.BuyType;
            log->LogDate = old.Date;
            for (const RewardGoodFixed& good : old.Results)
                log->ResultList.push_back({good.Type, good.TypeValue, good.TypeValue2});
            answer.LogGachaList.push_back(log);
        }
        return answer;
    });
    On([](uint32_t, const WebRequestServerGetAddress&) { return WebResponseServerGetAddress{"127.0.0.1"}; });
    AddEmptyAnswers();
}

// No game asks for these.
void WebService::AddEmptyAnswers() {
    AddEmpty<WebRequestFriendGetSocialList, WebResponseFriendGetSocialList>();
    AddEmpty<WebRequestMyRoomGetHelp, WebResponseMyRoomGetHelp>();
}

// Reply is the template's own parameter here, the response class, and hides the struct of that
// name above.
template <class Message, class Reply>
void WebService::AddEmpty() {
    On([](uint32_t, const Message&) {
        Reply reply;
        EmptyAnswer empty;
        reply.VisitFields(empty);
        return reply;
    });
}

// A new key takes the place of the player's earlier one. Use does not prolong it: a key issued at
// 10:00 still works at 11:00 exactly and is refused after that.
TempKeyInstance WebService::IssueKey(uint32_t playerId) {
    TempKeyInstance key;
    key.Key = AccountStore::MakeKey();
    key.ExpireDate = _server.Now().AddHours(1);
    return _keys.Set(playerId, key);
}

// An opening brace marks plain JSON; anything else, an empty text too, is taken as encrypted.
// WebRefusal is no std::exception and so needs a catch of its own, which keeps its code. Other
// errors, such as unreadable JSON, all become RequestError.
std::string WebService::Answer(const std::string& text) {
    try {
        return text.starts_with('{') ? AnswerEntrance(text) : AnswerMessage(text);
    } catch (const WebRefusal& refusal) {
        return Refused(refusal.Code);
    } catch (const std::exception& error) {
        Log::Warning(std::string("the server cannot read a web message: ") + error.what());
        return Refused(WebPacketResult::RequestError);
    }
}

std::string WebService::AnswerEntrance(const std::string& text) {
    using EntranceServer::WebPacketType;
    Envelope envelope;
    ReadJson(text, envelope);
    switch (static_cast<WebPacketType>(envelope.DataType)) {
        case WebPacketType::ServerOpenCheck: {
            EntranceServer::WebResponseServerOpenCheck answer;
            // Closed from _closedFrom up to, but not including, _closedUntil: with 10:00 and 12:00
            // it is closed at 10:00 and open at 12:00. Two equal times, as before the first
            // CloseGame, leave it open.
            answer.ServerOpen = _server.Now() < _closedFrom || _server.Now() >= _closedUntil;
            answer.StartTime = _closedFrom;
            answer.EndTime = _closedUntil;
            answer.ServerList = std::make_shared<EntranceServer::ServerListInstance>();
            answer.ServerList->GameServer = "127.0.0.1";
            answer.ServerList->GameServerTcpPort = _server.GamePort();
            std::string web = _server.WebAddress();
            // The last colon parts the host from the port, as an earlier one can belong to the
            // scheme. The web address must therefore end in a port.
            answer.ServerList->AccountServer = web.substr(0, web.rfind(':'));
            answer.ServerList->AccountPort = ParseInteger<int32_t>(web.substr(web.rfind(':') + 1));
            answer.ServerList->CdnAddress = web;
            return ToJson(Reply{0, ToJson(answer)});
        }
        case WebPacketType::GetNotice: {
            EntranceServer::WebRequestGetNotice order;
            ReadJson(envelope.Data, order);
            EntranceServer::WebResponseGetNotice answer;
            answer.NoticeList = _notices.List(_server.Now(), order.Language, _server.WebAddress());
            return ToJson(Reply{0, ToJson(answer)});
        }
        case WebPacketType::GetNoticeXmlText: {
            EntranceServer::WebRequestGetNoticeXmlText order;
            ReadJson(envelope.Data, order);
            EntranceServer::WebResponseGetNoticeXmlText answer;
            answer.XmlText =
                _notices.FindText(order.NoticeId, _server.Now(), order.Language, _server.WebAddress());
            // Leaves the switch for the NoticeNotFound below, where message types without a case
            // end too.
            if (answer.XmlText.IsNullOrEmpty()) break;
            return ToJson(Reply{0, ToJson(answer)});
        }
    }
    return ToJson(Reply{static_cast<int32_t>(EntranceServer::WebPacketResult::NoticeNotFound), ""});
}

std::string WebService::AnswerMessage(const std::string& text) {
    Envelope envelope;
    ReadJson(QzEncDec::DecryptToText(text, ProtocolSettings::BasicPass), envelope);
    std::string json = envelope.Data;
    // A message without a player has only the outer encryption, and its handler gets zero as the
    // player's id. For a player the key is checked before Data is decrypted, so a missing or
    // expired key gives EncryptError.
    if (envelope.UserId) {
        const TempKeyInstance* key = _keys.Find(envelope.UserId);
        if (!key || key->ExpireDate < _server.Now()) throw WebRefusal{WebPacketResult::EncryptError};
        json = QzEncDec::DecryptToText(json, key->Key.Get());
    }
    WebPacketType type = static_cast<WebPacketType>(envelope.DataType);
    if (const Handler* handler = _handlers.Find(type))
        return ToJson(Reply{0, (*handler)(envelope.UserId, json)});
    Log::Info("the server has no answer of its own to the web message " + EnumName(type));
    // A type without a handler still counts as a success, with an empty object as its response.
    return ToJson(Reply{0, "{}"});
}

}  // namespace vyr
