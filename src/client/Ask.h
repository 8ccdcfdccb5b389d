// Asking the server. Whoever asks names what takes the answer, and nothing else:
//
//   RequestUnitRankUp order;
//   order.TargetId = _unitId;
//   Ask(this, order, &PopupCharacterRankUp::ResultUnitRankUp);
//
//   void PopupCharacterRankUp::ResultUnitRankUp(const ResponseUnitRankUp& answer, const Gains& gains) {
//       Refresh();              // the player has it all already: look the unit up by its id
//       ShowGains(gains.Goods);
//   }
//
// The screen is locked from the question to its end. Then the gains are listed, the player gets what the
// answer changes (see client/answers), the lock is released, and the handler is called if its screen still
// lives. A refusal or a lost connection ends in a popup with the text of its code, and no handler is called.
// Nothing needs to be unlocked, closed or applied by hand.
//
// A handler takes what it needs: (const ResponseX&, const Gains&), (const ResponseX&), (const Gains&) or ().
//
// Who must go on after a refusal names a second handler, and shows the text himself if he wants it:
//
//   Ask(this, order, &LobbySquad::ResultDeckEdit, &LobbySquad::RefusedDeckEdit);
//   void LobbySquad::RefusedDeckEdit(ResultCode code) { ShowRefusal(code, [this] { Close(); }); }
//
// Where the rules want a show first, the handler takes the answer Held: the player gets it with Take(), or
// when nobody holds it any more, so that nothing is lost with a screen that closes early.
//
//   void GachaShow::ResultGachaBuy(Held<ResponseGachaBuy> answer) { _answer = answer; ... }
//   ShowGains(_answer.Gains().Goods);  _answer.Take();
//
// Rules that belong to no screen leave it out: Ask(order, [end](const ResponseClanGetMine&) { end(); }). What
// such a function keeps must live as long as the session. Messages to the web service are asked in the same
// way; their refusals are numbers: (int32_t error). Tell(order) sends what has no answer.
#pragma once
#include "client/AskHandlers.h"
#include "data/enums/ResultCode.h"
#include "engine/Bound.h"
#include "net/WebPacketType.h"

namespace vyr {

struct RequestEventStageGetMyInfo;

template <class T>
concept GameOrder = std::derived_from<T, IPacketData>;
template <class T>
concept WebOrder = std::same_as<decltype(T::DataType), const WebPacketType>;
template <class T>
concept Order = GameOrder<T> || WebOrder<T>;

// ---- what Ask does, for handlers of one form ----

struct Question {
    PacketPtr Order;
    PacketType AnswerType{};
    AnswerHandler Result;
    std::function<void(ResultCode)> Refused;  // none: a popup with the text of the code
};
void AskServer(Question question);

struct WebQuestion {
    WebPacketType Type{};
    std::string Json;
    // Gets what is to be done first, with the error: 0 when there is an answer. False: that was all.
    std::function<WebCallback(std::function<bool(int32_t)> end)> MakeCallback;
    std::function<void(int32_t)> Refused;  // none: a popup with the text of the error
};
void AskServer(WebQuestion question);

// The answer has the type of its request, but for this one.
template <class T>
constexpr PacketType AnswerTypeOf = T::Type;
template <>
inline constexpr PacketType AnswerTypeOf<RequestEventStageGetMyInfo> = PacketType::PlayerLoadInstanceList;

// ---- asking ----

template <Order T, class Result, class Refused>
void AskWith(const T& order, Result result, Refused refused) {
    if constexpr (GameOrder<T>) {
        constexpr PacketType type = AnswerTypeOf<T>;
        AskServer(Question{std::make_shared<T>(order), type, AnswerHandler::Make<type>(std::move(result)),
                           MakeRefusalHandler<ResultCode>(std::move(refused))});
    } else {
        AskServer(WebQuestion{
            T::DataType, ToJson(order),
            [result](std::function<bool(int32_t)> end) { return MakeWebCallback(result, std::move(end)); },
            MakeRefusalHandler<int32_t>(std::move(refused))});
    }
}

// From a screen, or anything else that a Ref can point to: its handlers are called while it lives.
template <class Screen, Order T, class Result>
void Ask(Screen* screen, const T& order, Result result) {
    AskWith(order, Bound(screen, result), NoRefusalHandler());
}
template <class Screen, Order T, class Result, class Refused>
void Ask(Screen* screen, const T& order, Result result, Refused refused) {
    AskWith(order, Bound(screen, result), Bound(screen, refused));
}

// From rules that live as long as the session.
template <Order T>
void Ask(const T& order) {
    AskWith(order, std::function<void()>([] {}), NoRefusalHandler());
}
template <Order T, class Result>
void Ask(const T& order, Result result) {
    AskWith(order, std::function(std::move(result)), NoRefusalHandler());
}
template <Order T, class Result, class Refused>
void Ask(const T& order, Result result, Refused refused) {
    AskWith(order, std::function(std::move(result)), std::function(std::move(refused)));
}

// Sends what has no answer, or whose answer comes as a push.
void TellServer(PacketPtr order);
template <GameOrder T>
void Tell(const T& order) {
    TellServer(std::make_shared<T>(order));
}

// What somebody waits for was lost on its way: a new line ends every wait.
void RenewLine();

// The popup with the text of the code; then, when it is closed, what comes next.
void ShowRefusal(ResultCode code, std::function<void()> end = {});
void ShowRefusal(int32_t webError, std::function<void()> end = {});

}  // namespace vyr
